/*
 * Builds the map of one level or chapter and plays what changes on it. Open assigns waves to the
 * marks in order, lays the roads and then puts a running opening back on top. The opening lights
 * the road to a new wave point by point and holds back the arrow and the move of the idle mark,
 * which LightUp calls for at its end. Opening the same map again keeps its marks and routines;
 * another map goes through Close, which ends them.
 */
#include "pve/levelmap/level_map.h"

#include "engine/assets/templates.h"
#include "net/data_bus.h"
#include "pve/campaign/ids.h"
#include "pve/campaign/wave_detail_panel.h"
#include "pve/ids.h"
#include "pve/levelmap/path_util.h"
#include "staticdata/static_data_center.h"
#include "ui/anim_center.h"
#include "ui/panel_id.h"

using namespace FbLevelMapView;

COMPONENT(FbLevelMap, Component, ShowHangUpAdv, OnFight);

namespace {
constexpr Color openRoad{159 / 255.f, 190 / 255.f, 247 / 255.f, 1}, closedRoad{106 / 255.f, 121 / 255.f, 149 / 255.f, 1};

std::vector<int> WavesOf(int levelOrChapter, EmFbDifficulty difficulty) {
  switch (difficulty) {
    case EmFbDifficulty::Elite:
      return StaticDataCenter::GetBattleSpecialsInChapter(levelOrChapter);
    case EmFbDifficulty::Nightmare:
      return StaticDataCenter::GetBattleNightmaresInChapter(levelOrChapter);
    default:
      break;
  }
  std::vector<int> waves;
  // Level 3 gives 301, 302 and so on; the first missing id ends the list, so ids must have no
  // gaps.
  for (int wave = levelOrChapter * 100 + 1; BattleNormalSetVODataCenter::CheckHasID(wave); ++wave) waves.push_back(wave);
  return waves;
}
}  // namespace

void FbLevelMap::OnCreate() {
  instance = this;
  DynamicDataCenter::RequestData(EmDataType::HangUpRewardAdv, Bound(this, &FbLevelMap::SaveHangUpAdv));
}
void FbLevelMap::SaveHangUpAdv(const Args& args) {
  if (!args.Has<HangUpDataCenter::Raises>(0)) return;
  auto raises = args.Get<HangUpDataCenter::Raises>(0);
  // Raises whose counts are all as before are not worth showing.
  bool isChanged = std::ranges::any_of(raises, [](auto& raise) { return raise.now.count != raise.before; });
  if (isChanged && Owner().Active()) ShowHangUpAdv();
}
void FbLevelMap::ShowHangUpAdv() {
  auto& raises = HangUpDataCenter::hangUp->raises;
  if (raises.empty()) return;
  idleRaises->Show(raises);
  constexpr float after = 2.7f;
  FbWaveDetailPanel::PlayRaiseUpInTime(after);
}
void FbLevelMap::OnFight() {
  if (FbWaveDetailPanel::instance) FbWaveDetailPanel::instance->OnBtnFightClicked();
}

void FbLevelMap::Open(int levelOrChapter, EmFbDifficulty difficulty) {
  auto* set = difficulty == EmFbDifficulty::Normal  ? "FbLevel "
              : difficulty == EmFbDifficulty::Elite ? "FbLevelSpecial "
                                                    : "FbLevelNightmare ";
  auto name = Str(UIPanelDefine::PathPanelPrefab, "BattleLevel/", set, levelOrChapter);
  // The same map keeps its marks, so a refresh does not interrupt an opening or a moving idle
  // mark.
  if (name != marksName_ || !marks_) {
    Close();
    marks_ = Templates::Exists(name) ? Templates::Instantiate(name, waves) : nullptr;
    if (!marks_) return Log::Error("没有该关卡的资源: " + name);
    marksName_ = name;
  }
  // Normal level 3 is looked up as 3, elite or nightmare chapter 3 as 301.
  auto level = BattleLevelInfoVODataCenter::GetTemplateVO(difficulty == EmFbDifficulty::Normal ? levelOrChapter
                                                                                               : levelOrChapter * 100 + 1);
  if (level) background->pictureName = level->modelName;
  background->color = difficulty == EmFbDifficulty::Normal  ? Color{}
                      : difficulty == EmFbDifficulty::Elite ? Color{0.7f, 0.75f, 1, 1}
                                                            : Color{1, 0.55f, 0.55f, 1};
  auto waves = WavesOf(levelOrChapter, difficulty);
  auto items = Items();
  // Marks beyond the last wave get 0, which hides them.
  for (size_t i = 0; i < items.size(); ++i) items[i]->SetWave(i < waves.size() ? waves[i] : 0);
  raisesBtn->SetActive(difficulty == EmFbDifficulty::Normal && !HangUpDataCenter::hangUp->raises.empty());
  LayRoads();
  // Comes after SetWave and LayRoads, which draw the wave and its road as open already; this
  // closes them again while the opening runs.
  ShowOpening();
  PlayArrowEffect(view->curShowArrowWaveID);
}
void FbLevelMap::Close() {
  // Both routines stop before the marks and road points they work on are destroyed.
  opening_.Stop();
  moving_.Stop();
  openingWave_ = 0;
  effectArrow->SetActive(false);
  for (auto& [wave, points] : std::exchange(roadPoints_, {}))
    for (auto& point : points) Destroy(&point->Owner());
  Destroy(marks_.Get());
  marks_ = nullptr;
}

// Lays points between each wave and the next. Those to a closed wave are dull.
void FbLevelMap::LayRoads() {
  constexpr int most = 10;
  constexpr float apart = 70, margin = 20;  // so that no point lies under a wave
  std::vector<glm::vec3> places;
  std::vector<FbLevelNormalItem*> items;
  for (auto* item : Items())
    if (item->Owner().ActiveSelf()) {
      items.push_back(item);
      places.push_back(item->Owner().position);
    }
  PathUtil::InitPath(places);
  for (size_t i = 1; i < items.size(); ++i) {
    // Keyed by the wave the road leads to. Points are kept between refreshes and only missing ones
    // are cloned.
    auto& points = roadPoints_[items[i]->waveId];
    // The path lengths add up from the first wave, so a difference is the length of one road.
    float free = PathUtil::pathLengthList[i] - PathUtil::pathLengthList[i - 1] - 2 * margin;
    // A road of 300 leaves 260 free; 260 / 70 is cut to 3, less one makes 2 points, which then
    // stand about 107 and 193 along the road. Short roads still get one point, long ones at most
    // ten.
    int count = std::clamp(static_cast<int>(free / apart) - 1, 1, most);
    while (std::ssize(points) < count) points.emplace_back(roadPoint->Owner().Clone(roads)->Get<Sprite>());
    for (int k = 0; k < count; ++k) {
      float way = margin + free * static_cast<float>(k + 1) / static_cast<float>(count + 1);
      points[k]->Owner().position = PathUtil::GetPathPosition(static_cast<int>(i) - 1, way);
      points[k]->Owner().SetActive(true);
      points[k]->color = items[i]->IsOpen() ? openRoad : closedRoad;
    }
  }
}

FbLevelNormalItem* FbLevelMap::GetWaveItem(int waveId) const {
  auto items = Items();
  auto at = std::ranges::find(items, waveId, &FbLevelNormalItem::waveId);
  return at == items.end() ? nullptr : *at;
}
void FbLevelMap::PlayArrowEffect(int waveId) {
  auto* item = GetWaveItem(waveId);
  constexpr float over = 130, breath = 1.2f;
  bool isShown = item && item->IsOpen() && !openingWave_;
  bool wasShown = effectArrow->ActiveSelf();
  effectArrow->SetActive(isShown);
  if (isShown) effectArrow->position = item->Owner().position + glm::vec3(0, over, 0);
  // A visible arrow is only moved; its endless breathing is started just when it appears.
  if (!isShown || wasShown) return;
  UIAnimCenter::StartAnim(this, effectArrow, CurveMethod::Scale_Breath, breath, {}, true);
}

void FbLevelMap::OpenLevelStart(int waveId) {
  // One opening at a time: a second call is ignored until the first is over.
  if (openingWave_ || !GetWaveItem(waveId)) return;
  openingWave_ = waveId;
  litPoints_ = 0;
  effectArrow->SetActive(false);
  // Closes the wave and dulls its road at once, since LightUp waits a second before the first
  // point.
  ShowOpening();
  opening_ = LightUp();
}
void FbLevelMap::ShowOpening() {
  auto* item = openingWave_ ? GetWaveItem(openingWave_) : nullptr;
  if (!item) return;
  item->ShowClosed();
  auto& road = roadPoints_[openingWave_];
  // Starts at litPoints_, so points that are lit already stay lit when the map is refreshed
  // midway.
  for (size_t i = static_cast<size_t>(litPoints_); i < road.size(); ++i) road[i]->color = closedRoad;
}
Routine FbLevelMap::LightUp() {
  constexpr float before = 1, step = 0.2f;
  co_await Seconds(before);
  // The road is a copy, so a refresh that adds points to the stored list cannot disturb the loop
  // during its waits.
  for (auto road = roadPoints_[openingWave_]; litPoints_ < std::ssize(road);) {
    auto& point = road[litPoints_];
    point->color = openRoad;
    UIAnimCenter::StartAnim(this, &point->Owner(), CurveMethod::Scale_Appear, step);
    ++litPoints_;  // counted at once, so that a refresh of the map leaves this point lit
    co_await Seconds(step);
  }
  // Cleared before the calls below, because PlayArrowEffect and MoveIdleMark hold back while
  // openingWave_ is set.
  auto* item = GetWaveItem(std::exchange(openingWave_, 0));
  if (!item) co_return;
  // Draws the wave anew from its data, which undoes ShowClosed.
  item->SetWave(item->waveId);
  UIAnimCenter::StartAnim(this, &item->spriteButton->Owner(), CurveMethod::Scale_Appear, step);
  effectOpenLevel->Owner().position = item->Owner().position;
  effectOpenLevel->Play();
  PlayArrowEffect(item->waveId);
  MoveIdleMark();
}

void FbLevelMap::MoveIdleMark() {
  auto& move = *HangUpDataCenter::hangUp;
  // Does nothing when neither end of the move is on this map; the move then stays recorded for a
  // later call.
  if (moving_.Running() || openingWave_ || (!GetWaveItem(move.hangWaveIDBefore) && !GetWaveItem(move.hangWaveIDAfter))) return;
  moving_ = MoveMark();
}
// Moves the mark of the idle wave; the new wave shows none before it has arrived. The heroes may be sent on meanwhile.
Routine FbLevelMap::MoveMark() {
  auto& move = *HangUpDataCenter::hangUp;
  while (move.hangWaveIDAfter != 0) {
    // Taken out at once, so the old wave plays its farewell only once even if the loop runs again.
    auto* before = GetWaveItem(std::exchange(move.hangWaveIDBefore, 0));
    if (before) {
      before->MoveIdleMark(false);
      co_await Seconds(before->idleOutEffectTime);
    }
    // Read after the wait, so that a target changed meanwhile is used. From 101 to 102, changed to
    // 103 while 101 fades, the mark goes straight to 103.
    int to = move.hangWaveIDAfter;
    auto* now = GetWaveItem(to);
    // hangWaveIDAfter stays set, so the mark can still arrive when a map with that wave is shown.
    if (!now) co_return;
    now->MoveIdleMark(true);
    co_await Seconds(now->idleEnterEffectChangeSpTime);
    // A target that changed during the arrival is kept, and the loop moves the mark on.
    if (move.hangWaveIDAfter == to) move.hangWaveIDAfter = 0;
  }
}
