/*
 * Shows the levels of a chapter as a ring that can be turned. FbChapterView passes the chapter and
 * level named in view to UI3DGrid, which fills pooled items and lets Place compute their look from
 * turned_ and arrived_; a change to either shows only after Place has run. Drags arrive through
 * the message handler as Scroll and end in TurnTo, as do taps on items at the side. The ring
 * reports upwards by name: OnSelectLevel after a turn, SetWaveMap when the level in front is
 * entered.
 */
#include "pve/levelmap/chapter_view.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/player_prefer_entries.h"
#include "engine/clock.h"
#include "pve/campaign/hang_up_data_center.h"
#include "pve/levelmap/level_map_view.h"
#include "pve/levelmap/map_camera.h"
#include "ui/anim_center.h"
#include "ui/list_items.h"

using namespace BattleFieldDataCenter;
using FbLevelMapView::view;
using NorvikLocalization::Get;

PerPlayer<FbLevelMapView::State> FbLevelMapView::view;

COMPONENT(UI3DGridItem, Component, OnClick);
COMPONENT(UI3DGrid, Component, OnItemClicked);
COMPONENT(FbWaveDetailPanelMessageHandler, Component, OnDragStartEvent, OnDragEvent, OnDragEndEvent);
COMPONENT(FbChapterView, Component);

bool UI3DGridItem::IsOpen() const { return levelID <= LevelOf(RoleDataCenter::War().maxWave); }
void UI3DGridItem::SetData(int level) {
  levelID = level;
  auto row = BattleLevelInfoVODataCenter::GetTemplateVO(level, true);
  picture->pictureName = row ? row->modelName : "";
  picture->grey = !IsOpen();
  levelName->SetText(row ? Get(row->levelInfoName) : "");
  levelStarNum->SetText(Str(GetNormalLevelStar(level), " / ", GetNormalLevelTotalStar(level)));
  lock->Owner().SetActive(!IsOpen());
  idleBoat->SetActive(level == LevelOf(HangUpDataCenter::WaveId()));
  rewardDot->SetActive(HasGiftAmong(level, level));
  constexpr int firstAfterTheGuided = 102;
  if (guidePoint) guidePoint->SetActive(level == firstAfterTheGuided);
}
void UI3DGridItem::PlayUnLock() {
  constexpr float fading = 0.5f, flowing = 1;
  picture->grey = false;
  flowEffect->Play(flowing, nullptr);
  UIAnimCenter::StartAnim(this, &lock->Owner(), 1.f, 0.f, CurveMethod::Alpha_Linear, fading);
}

void UI3DGrid::SetChapter(int chapter, int selectedLevel) {
  auto levels = GetLevelByChapterID(chapter);
  ProvideItems(pool_, Owner(), item, static_cast<int>(levels.size()));
  // items_ is the used part of the pool: with 12 pooled items and 8 levels it holds the first 8,
  // and the other 4 are hidden below.
  items_.assign(pool_.begin(), pool_.begin() + std::ssize(levels));
  for (size_t i = 0; i < pool_.size(); ++i) {
    pool_[i]->Owner().SetActive(i < levels.size());
    if (i < levels.size()) pool_[i]->SetData(levels[i]);
  }
  auto at = std::ranges::find(levels, selectedLevel);
  // A level that isn't in this chapter selects the first one.
  selected_ = at == levels.end() ? 0 : static_cast<int>(at - levels.begin());
  turned_ = static_cast<float>(selected_);
  // A turn still running would go on writing turned_ with an index of the previous chapter.
  turning_.Stop();
  showing_.Stop();
  arriving_ = Arrive();
  if (auto* camera = Owner().Get<FbLevelMapCameraControl>()) camera->EnableMapDrag(true);
  // The player watches how a level opens that was just reached.
  auto fresh = std::ranges::find_if(
      levels, [](int level) { return IsNewNormalLevel(level) && !PlayerPreferEntries::getAlreadyPlayedLevel(level); });
  if (fresh != levels.end() && HasNewNormalLevel()) showing_ = UnLock(static_cast<int>(fresh - levels.begin()));
}
// Moves the items from the middle to their places.
Routine UI3DGrid::Arrive() {
  constexpr float duration = 0.5f;
  for (float time = 0; time < duration; time += Clock::DeltaTime()) {
    arrived_ = time / duration;
    Place();
    co_await NextFrame();
  }
  // The loop ends at the first frame past the duration, so the exact end value is set here.
  arrived_ = 1;
  Place();
}
Routine UI3DGrid::UnLock(int index) {
  constexpr float before = 0.5f, turning = 1.2f;
  auto fresh = items_.at(static_cast<size_t>(index));
  // SetData may already have drawn the level as open, so it is locked again for the player to see
  // it open.
  fresh->lock->Owner().SetActive(true);
  fresh->picture->grey = true;
  co_await Seconds(before);
  TurnTo(index);
  // Longer than the 0.4 seconds of Turn, so the level rests in front before its lock fades.
  co_await Seconds(turning);
  fresh->PlayUnLock();
}

// Places the items on a circle that is seen from a little above: those behind are small, high and dark.
void UI3DGrid::Place() {
  constexpr float twoPi = 6.2831853f, smallest = 0.45f, lift = 150;
  std::vector<std::pair<float, SceneObject*>> byDepth;
  for (size_t i = 0; i < items_.size(); ++i) {
    // With 8 items and turned_ at 2, item 2 has angle 0 and stands in front at full size; item 6
    // is half a circle away, at scale 0.45 and lifted by 150.
    float angle = (static_cast<float>(i) - turned_) * twoPi / static_cast<float>(Count());
    float near = (std::cos(angle) + 1) / 2;  // 1: in front
    auto& object = items_[i]->Owner();
    object.position = arrived_ * glm::vec3(std::sin(angle) * radius, (1 - near) * lift, 0);
    object.Get<Widget>()->SetAlpha(arrived_);
    object.scale = glm::vec3(smallest + (1 - smallest) * near);
    items_[i]->picture->color = Color{0.45f + 0.55f * near, 0.45f + 0.55f * near, 0.5f + 0.5f * near, 1};
    byDepth.emplace_back(near, &object);
  }
  std::ranges::stable_sort(byDepth, {}, &std::pair<float, SceneObject*>::first);
  // Goes from the farthest to the nearest and makes each the last child in turn, so the one in
  // front ends up last.
  for (auto& [near, object] : byDepth) object->SetIndexInParent(static_cast<int>(Owner().Children().size()) - 1);
}
void UI3DGrid::TurnTo(int index) { turning_ = Turn(index); }
Routine UI3DGrid::Turn(int index) {
  constexpr float duration = 0.4f;
  auto count = static_cast<float>(Count());
  // From item 7 to item 0 of 8 the difference is -7, which remainder turns into 1: one step on
  // instead of seven back.
  float from = turned_, way = std::remainder(static_cast<float>(index) - from, count);  // the short way round
  // Adding the count before the second modulo handles negative indices: -1 of 8 gives 7.
  selected_ = (index % Count() + Count()) % Count();
  for (float time = 0; time < duration; time += Clock::DeltaTime()) {
    turned_ = from + way * glm::smoothstep(0.f, 1.f, time / duration);
    Place();
    co_await NextFrame();
  }
  // Brings turned_ back into the range of the items, for example from 8 to 0 on a ring of 8, which
  // looks the same.
  turned_ = static_cast<float>(selected_);
  Place();
  auto& front = *items_.at(static_cast<size_t>(selected_));
  // A closed level is reported as 0, so the receiver can tell that it can't be entered.
  CallAbove(*this, "OnSelectLevel", Store(front.IsOpen() ? front.levelID : 0));
}
// Counts from selected_, which Scroll leaves alone, so a swipe moves by one level however far the
// finger has already turned the ring.
void UI3DGrid::SelectNext(bool order) { TurnTo(selected_ + (order ? 1 : -1)); }
void UI3DGrid::Scroll(float increase) {
  if (arriving_.Running()) return;
  constexpr float circle = 360;
  turning_.Stop();
  // Turns degrees into items: a drag of 100 at 0.2 degrees makes 20 degrees, or about 0.44 of an
  // item on a ring of 8.
  turned_ += increase * _rotSpeed * static_cast<float>(Count()) / circle;
  Place();
}
void UI3DGrid::FitClosest() { TurnTo(static_cast<int>(std::lround(turned_))); }

void FbWaveDetailPanelMessageHandler::OnCreate() {
  if (auto* camera = Owner().Get<FbLevelMapCameraControl>()) camera->evtReceiver = &Owner();
}
void FbWaveDetailPanelMessageHandler::OnDragStartEvent() { started_ = Clock::GameTime(); }
void FbWaveDetailPanelMessageHandler::OnDragEvent(glm::vec2 delta) { Owner().Get<UI3DGrid>()->Scroll(last_ = delta.x); }
void FbWaveDetailPanelMessageHandler::OnDragEndEvent() {
  constexpr double _swipConfirmGap = 0.2;
  auto& ring = *Owner().Get<UI3DGrid>();
  // A drag of up to 0.2 seconds counts as a swipe, and its last movement gives the direction.
  Clock::GameTime() - started_ > _swipConfirmGap ? ring.FitClosest() : ring.SelectNext(last_ > 0);
}

void UI3DGrid::OnItemClicked(UI3DGridItem* clicked) {
  if (arriving_.Running()) return;
  auto index = static_cast<int>(std::ranges::find(items_, Handle(clicked)) - items_.begin());
  // The first tap on an item at the side only brings it to the front; it takes another to enter.
  if (index != selected_) return TurnTo(index);
  if (!clicked->IsOpen()) return Tip("fb_close_prev");
  showing_ = Enter(clicked);
}
Routine UI3DGrid::Enter(Handle<UI3DGridItem> item) {
  constexpr float growing = 0.2f;
  UIAnimCenter::StartAnim(this, &item->Owner(), glm::vec3(1), glm::vec3(2), CurveMethod::Scale_EastOut, growing);
  co_await Seconds(growing);
  // Returns the item from double size to its scale on the ring before the map is asked for.
  Place();
  CallAbove(*this, "SetWaveMap", Store(item->levelID));
}

void FbChapterView::OnEnabled() {
  constexpr float rising = 0.3f, depth = 60;
  auto at = chapterBall->position;
  UIAnimCenter::StartAnim(this, chapterBall, at - glm::vec3(0, depth, 0), at, CurveMethod::Pos_EaseOut, rising);
}
void FbChapterView::Show() {
  int chapter = view->curChapterID;
  auto row = BattleChapterTemplateVODataCenter::GetTemplateVO(chapter, true);
  chapterName->SetText(row ? Get(row->chapterInfoName) : "");
  chapterStarNum->SetText(Str(GetNormalStarTotalNumberByChapterID(chapter), " / ", GetTotalChapterStarNum(chapter)));
  ShowWays();
  levelList->SetChapter(chapter, view->curLevelID);
}
void FbChapterView::ShowWays() {
  // The effect for a new chapter needs this too, as it points to a button that is hidden
  // otherwise.
  bool isNextOpen = view->curChapterID < view->maxChapterID;
  nextChapterBtn->Owner().SetActive(isNextOpen);
  preChapterBtn->Owner().SetActive(view->curChapterID > 1);
  newChapterEffect->SetActive(HasNewNormalChapter() && isNextOpen);
}
