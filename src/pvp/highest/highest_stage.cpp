/*
 * Runs the lobby's ring of bosses and the scene around it. The scene opens the overlay, which
 * calls ShowBosses when the week's levels are there; models then load one by one into their
 * places. A swipe changes `center_` at once and restarts the timer, and Step lets the drawn turn,
 * `turned_`, follow until both agree. Each choice goes through Select, which keeps the overlay's
 * texts and the light in step with the place in front. A click on that place opens its waves.
 */
#include "pvp/highest/highest_stage.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "engine/clock.h"
#include "engine/input.h"
#include "engine/screen.h"
#include "engine/world/camera.h"
#include "engine/world/shapes.h"
#include "pvp/highest/highest_panel.h"
#include "pvp/highest/ids.h"
#include "resources/asset_bundle_loader.h"
#include "scene/game_state.h"
#include "scene/level_manager.h"
#include "show/model_pose.h"
#include "show/model_sequence.h"
#include "staticdata/battle/models.h"
#include "staticdata/battle/monsters.h"
#include "ui/audio_mgr.h"

using namespace WarhighestDataCenter;

COMPONENT(EnhanceShow, Component, OnDragStart, OnDrag, OnDragEnd, OnMouseClickEvent);

void EnhanceShow::OnCreate() {
  instance = this;
  constexpr int beams = 3;
  constexpr float radius = 150, wide = 50;
  for (size_t i = 0; i < places; ++i) {
    // Each pedestal is a child of its place, so it moves with the ring and is hidden with it.
    pedestals_[i] = SceneObject::Create("Pedestal", stages[i]);
    for (int beam = 0; beam < beams; ++beam) {
      auto* light = SceneObject::Create("Beam", pedestals_[i])->Add<Mesh>();
      light->order = -1;
      light->MakeSector(radius, wide, {1, 0.88f, 0.5f, 0.3f});
      // Spreads the beams evenly around the circle: with three they stand at 0, 120 and 240
      // degrees.
      light->Owner().rotation = glm::angleAxis(glm::two_pi<float>() * static_cast<float>(beam) / beams, glm::vec3(0, 1, 0));
    }
  }
}
void EnhanceShow::SpinPedestals() {
  // The time is capped, so that after a long frame the light moves on by at most 24 * 0.05 = 1.2
  // degrees instead of jumping.
  auto turn = glm::angleAxis(glm::radians(stageRotateSpeed) * std::min(Clock::DeltaTime(), 0.05f), glm::vec3(0, 1, 0));
  for (auto& pedestal : pedestals_) pedestal->rotation = turn * pedestal->rotation;
}
// Can be called again at any time: the old bosses go first, and the new number makes loads from
// earlier calls drop their result. Without it, a late model could stand in the same place as a new
// one.
void EnhanceShow::ShowBosses() {
  ++placings_;
  for (int i = 0; i < places; ++i) {
    auto& boss = bosses_[static_cast<size_t>(i)];
    Destroy(boss.Get());
    boss = nullptr;
    // A week with fewer than seven levels leaves the remaining places empty.
    auto* level = GetWarhighestLevelDataByIndex(i);
    auto row = level ? MonsterTemplateVODataCenter::GetTemplateVO(level->bossId) : nullptr;
    auto name = row ? InstanceMarkManager::GetAssetBundleNameByResourseId(row->model, false) : "";
    if (name.empty()) continue;
    // `isOpen` is copied because the list that `level` points into may have been replaced when the
    // asset arrives. In the callback `alive` is tested first, as the later tests read members of
    // this object.
    AssetBundleLoader::LoadAsset(name, [this, i, isOpen = level->isOpen == 1, placing = placings_,
                                        alive = Handle<EnhanceShow>(this)](Ptr<const Asset> asset) {
      if (!alive || !asset || placing != placings_) return;
      auto* model = asset->Instantiate(stages[static_cast<size_t>(i)]);
      if (!model) return;
      bosses_[static_cast<size_t>(i)] = model;
      model->scale = glm::vec3(2);
      ShowGrey(*model, !isOpen);
      // Bosses of closed levels stand still as well as grey.
      if (isOpen) model->GetOrAdd<ModelPose>()->StartModelPos('A');
    });
  }
  // A level that is still set means that the player returns from a battle. Its id counts from 1
  // and the places from 0, so id 3 brings place 2 to the front, and its waves are opened again.
  bool comesBack = highest->curEnterLevelID > 0;
  ReSetPosition(comesBack ? highest->curEnterLevelID - 1 : center_);
  if (comesBack) ClickOneLevel();
}
void EnhanceShow::ReSetPosition(int center) {
  turned_ = from_ = static_cast<float>(center);
  // A full timer tells Step that no movement is under way.
  timer_ = rotateTime;
  Select(center);
  SetPosition();
}
void EnhanceShow::Show(bool isShown) {
  for (auto& stage : stages) stage->SetActive(isShown);
}
void EnhanceShow::Select(int center) {
  // Wraps around the ring: -1 becomes 6 and 7 becomes 0. Adding `places` keeps the remainder from
  // being negative for one step to the left.
  center_ = (center + places) % places;
  if (auto& panel = WarhighestPveUIpanel::instance) panel->SetCurLevelInfo(GetWarhighestLevelDataByIndex(center_));
  LightCenter();
}
// Removes the old light at once, while the new one appears when its asset is loaded. By then
// another place may be in front, so the callback compares it with the place it was asked for.
void EnhanceShow::LightCenter() {
  Destroy(light_.Get());
  light_ = nullptr;
  if (selectedEffect.empty()) return;
  auto show = Bound(this, [this, place = center_](Ptr<const Asset> asset) {
    if (!asset || center_ != place) return;
    // Two loads for the same place can both arrive if the ring was turned away and back, so a
    // light that is already there is replaced.
    Destroy(light_.Get());
    light_ = asset->Instantiate(stages[static_cast<size_t>(place)]);
  });
  AssetBundleLoader::LoadAsset(selectedEffect, show);
}
// Arranges the places in a ring; the one in front is nearest to the camera.
void EnhanceShow::SetPosition() {
  for (int i = 0; i < places; ++i) {
    // With turned_ = 0, place 0 stands at (0, 0, -620), and place 1, a seventh of the circle
    // further, at about x = 485, z = -387.
    float angle = (static_cast<float>(i) - turned_) / places * glm::two_pi<float>();
    stages[static_cast<size_t>(i)]->position = {radius * std::sin(angle), 0, -radius * std::cos(angle)};
  }
}
EnhanceShow::RotatePoint EnhanceShow::GetNearestRotate(float rotate) const {
  RotatePoint nearest{.length = std::numeric_limits<float>::max()};
  for (int i = 0; i < places; ++i) {
    constexpr float front = 270, whole = 360;
    // Adding a whole circle keeps the value positive before fmod. With turned_ = 0 and a direction
    // of 300, place 0 lies at 270 and place 1 at about 321.4, so the answer is index 1, signal 1,
    // length 21.4.
    float polar = std::fmod(front + whole + whole * (static_cast<float>(i) - turned_) / places, whole), way = polar - rotate;
    if (std::abs(way) < nearest.length) nearest = {i, way > 0 ? 1 : -1, std::abs(way)};
  }
  return nearest;
}
void EnhanceShow::Step() {
  SpinPedestals();
  if (timer_ >= rotateTime) return;
  timer_ += std::min(Clock::DeltaTime(), 0.05f);
  float share = std::min(timer_ / rotateTime, 1.f), way = static_cast<float>(center_) - from_;
  // From place 6 to place 0 the way is -6, which becomes 1; from 0 to 6 it is 6, which becomes -1.
  if (way > 1) way -= places;  // the short way around
  if (way < -1) way += places;
  // Starts fast and slows down toward the end: after half of the time, three quarters of the way
  // are done.
  turned_ = from_ + way * (1 - (1 - share) * (1 - share));
  SetPosition();
  // After a turn past the last place the value can be 7 or -1. The same position is written as 0
  // or 6 here, so it stays in the range of the places.
  if (share >= 1) turned_ = static_cast<float>(center_);
}

void EnhanceShow::OnDragStart() {
  drag_ = {};
  dragStart_ = Clock::RealTime();
  // Decided at the start, as the pointer will have moved on by the end of the drag.
  isBehind_ = TouchesBackHalf();
}
bool EnhanceShow::TouchesBackHalf() const {
  if (Camera::All().empty()) return false;
  auto at = Screen::ToUi(Input::Pointer());
  constexpr glm::vec3 chest{0, 90, 0};
  auto distance = [&](SceneObject* stage) {
    return glm::distance(at, glm::vec2(Camera::All()[0]->WorldToScreen(stage->WorldPosition() + chest)));
  };
  SceneObject* nearest = stages[0];
  for (auto& stage : stages)
    if (distance(stage) < distance(nearest)) nearest = stage;
  constexpr float wide = 90;
  // The front place has a negative z, so the back half is positive. A touch further than this from
  // the nearest boss counts as one on the front.
  return nearest->position.z > 0 && distance(nearest) < wide;
}
void EnhanceShow::OnDragEnd() {
  constexpr double longest = 0.3;
  constexpr float least = 50, level = 0.9f;
  // A swipe is short, long enough and nearly level. A drag of (80, 20) counts, as 80 exceeds 0.9 *
  // 82.5; one of (80, 50) doesn't, as 0.9 * 94.3 is more than 80.
  bool isSwipe =
      Clock::RealTime() - dragStart_ <= longest && std::abs(drag_.x) >= least && std::abs(drag_.x) > level * glm::length(drag_);
  // While the ring still turns, a swipe is ignored, so each movement begins at a whole place.
  if (!isSwipe || timer_ < rotateTime) return;
  // Must be taken before Select changes the centre.
  from_ = static_cast<float>(center_);
  timer_ = 0;
  // A drag to the left brings the next place to the front. On a boss at the back it brings the
  // previous one, so the boss follows the finger.
  Select(center_ + ((drag_.x < 0) != isBehind_ ? 1 : -1));
}
// Only the boss in front can be chosen, not those that can be seen beside it.
void EnhanceShow::OnMouseClickEvent() {
  if (Camera::All().empty()) return;
  auto place = [&](float height) {
    return glm::vec2(
        Camera::All()[0]->WorldToScreen(stages[static_cast<size_t>(center_)]->WorldPosition() + glm::vec3(0, height, 0)));
  };
  // The boss's width is measured by its height on screen: if 380 units of the world appear 200
  // high, a click up to 60 to either side of the feet counts.
  constexpr float tall = 380, slim = 0.3f;
  auto at = Screen::ToUi(Input::Pointer()), feet = place(0);
  bool isBeside = std::abs(at.x - feet.x) > slim * (place(tall).y - feet.y);
  if (!isBeside || at.y < feet.y) ClickOneLevel();  // nobody else stands below his feet
}
// Also used by ShowBosses on the way back from a battle. The panel gets the place in the week, not
// the level's id.
void EnhanceShow::ClickOneLevel() {
  auto* level = GetWarhighestLevelDataByIndex(center_);
  if (!level) return;
  if (level->isOpen == 1)
    OpenPanel(UIPanelDefine::WarHighestChoosePanel, center_);
  else
    UIPopTipsManager::PopText(OpenTips(level->levelId));
}

class LevelManagerWarhighest : public LevelManagerBase {
 public:
  void InitUIPanel() override {
    if (UIPanelManagerLocal::instance) UIPanelManagerLocal::Release();
  }
  // Opening the overlay sets everything else going: it follows the list of levels and has the
  // stage filled from it.
  void StartLevel() override {
    AudioMgr::PlayBackGround(AudioMgr::MUSIC_PVPCITY);
    OpenPanel(UIPanelDefine::WarHighestPVEPanel);
  }
};
COMPONENT(LevelManagerWarhighest, LevelManagerBase);
LEVEL_MANAGER(LevelManagerWarhighest, Main::GS_WARHIGHEST);
