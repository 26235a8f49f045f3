/*
 * Lays out a board of path points and moves a figure along it. Dotted roads are laid once at
 * creation. Each GoContinue call covers one step: it reads the template row of curPointId_ and
 * either starts a walk or shows flags, and a click on a flag then starts the walk. When the tween
 * ends, Arrive makes the target the current point and reports it through playOverCallBack, so the
 * owner decides whether to go on. The view is just the position of ground, which MoveTo keeps
 * within the edges.
 */
#include "commerce/mystery/mystery_map.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "resources/asset_bundle_loader.h"
#include "show/animation_controller.h"
#include "staticdata/battle/models.h"
#include "ui/anim_center.h"

COMPONENT(MysteryLandMapItem, Component);
COMPONENT(MysteryLandMap, Component, OnDrag, OnFlagClickChoosePath, OnFinalAwardClick, SetCameraAutoMove);

SceneObject* MysteryLandMap::GetItemByPointId(int pointId) const {
  for (auto* point : ground->AllBelow<MysteryLandMapItem>())
    if (point->pointId == pointId) return &point->Owner();
  Log::Error(Str("point id = ", pointId, " is not exist"));
  return nullptr;
}
void MysteryLandMap::LayRoads() {
  // Four equal parts need three dots, so i runs from 1 to 3: between x = 0 and x = 400 they lie at
  // 100, 200 and 300, and none covers a point itself.
  constexpr int dots = 4;
  for (auto* point : ground->AllBelow<MysteryLandMapItem>())
    if (auto row = MysteryLandPathTemplateVODataCenter::GetTemplateVO(point->pointId, true); row && !row->IsLast())
      for (int next : row->nextPointId)
        if (auto* to = GetItemByPointId(next))
          for (int i = 1; i < dots; ++i) {
            auto* dot = roadPoint->Owner().Clone(roadPoint->Owner().Parent());
            dot->position = glm::mix(point->Owner().position, to->position, static_cast<float>(i) / dots);
            dot->SetActive(true);
          }
}
void MysteryLandMap::SetWalker(int model) {
  auto asset = InstanceMarkManager::GetAssetBundleNameByResourseId(model, false);
  if (asset.empty() || model_ == model) return;
  // Set before the load begins, so that repeated calls with the same model return early instead of
  // loading it again.
  model_ = model;
  auto taken = Bound(this, [this, model](Ptr<const Asset> loaded) {
    // Loads may finish out of order. A model that is no longer the wanted one is dropped here.
    if (!loaded || model_ != model) return;
    auto* before = &figure->Owner();
    auto* body = loaded->Instantiate(moveToy);
    body->rotation = before->rotation;
    body->scale = before->scale;
    Destroy(before);
    figure = body->GetOrAdd<AnimationController>();
    figure->PlayAni(AniType::DaiJi01);
  });
  AssetBundleLoader::LoadAsset(asset, taken);
}
void MysteryLandMap::SetRolePos(int pointId) {
  // A walk still running would go on moving moveToy after it has been placed.
  Stop();
  curPointId_ = pointId;
  if (auto* point = GetItemByPointId(pointId)) moveToy->position = point->position;
}
void MysteryLandMap::GoContinue() {
  auto here = Here();
  if (!here || here->IsLast()) return;
  here->IsFork() ? ShowFork(*here) : WalkTo(here->nextPointId.at(0));
}
// The flags stand a little way into their branches.
void MysteryLandMap::ShowFork(const MysteryLandPathTemplateVO& here) {
  // The index of a flag is also the index of its branch, so the row of a fork must name at least
  // as many next points as there are flags.
  for (size_t way = 0; way < flags.size(); ++way) {
    int first = here.nextPointId[way];
    auto row = MysteryLandPathTemplateVODataCenter::GetTemplateVO(first, true);
    // If a branch starts at point 5 and 5 simply leads to 6, the flag stands at 6. If 5 is itself
    // a fork or the last point, the flag stays at 5.
    bool goesOn = row && !row->IsFork() && !row->IsLast();
    auto* point = GetItemByPointId(goesOn ? row->nextPointId.at(0) : first);
    flags[way]->SetActive(point);
    if (point) flags[way]->position = point->position;
  }
}
void MysteryLandMap::SetFlagOff() {
  for (auto& flag : flags) flag->SetActive(false);
}
void MysteryLandMap::OnFlagClickChoosePath(int way) {
  SetFlagOff();
  if (auto here = Here()) WalkTo(here->nextPointId.at(static_cast<size_t>(way)));
}
void MysteryLandMap::WalkTo(int pointId) {
  auto* to = GetItemByPointId(pointId);
  if (!to) return;
  auto way = to->position - moveToy->position;
  // With x before y, the angle counts from the board's upward direction: a way of (0, 1) gives 0
  // degrees and (1, 0) gives 90, applied as a turn about the vertical axis.
  figure->Owner().rotation = glm::angleAxis(std::atan2(way.x, way.y), glm::vec3(0, 1, 0));
  figure->PlayAni(AniType::PaoBu01);
  nextPointId_ = pointId;
  // Every step takes the same time, whatever its length. The tween belongs to this component and
  // scrolling belongs to ground, so either can be stopped without the other.
  UIAnimCenter::StartAnim(this, moveToy, to->position, CurveMethod::Pos_Linear, moveToyDuration,
                          Bound(this, &MysteryLandMap::Arrive));
}
void MysteryLandMap::Arrive() {
  // Must come before the callback, which may lead to GoContinue, and that starts from curPointId_.
  curPointId_ = nextPointId_;
  figure->PlayAni(AniType::DaiJi01);
  InitCameraPos();
  if (playOverCallBack) playOverCallBack(curPointId_);
}
void MysteryLandMap::Stop() {
  UIAnimCenter::StopAnim(this);
  SetFlagOff();
  figure->PlayAni(AniType::DaiJi01);
}
// The board moves opposite to the figure: with the figure at (300, -100), ground goes to (-300,
// 100), as far as the edges allow.
void MysteryLandMap::InitCameraPos() { MoveTo(-glm::vec2(moveToy->position), moveCameraDuration); }
void MysteryLandMap::MoveTo(glm::vec2 place, float seconds) {
  auto* view = Owner().Get<Widget>();
  // The board may shift by half of what doesn't fit: 1920 x 1080 in a view of 1280 x 720 gives 320
  // and 180. The lower bound of 0 keeps the clamp range valid when the view is larger than the
  // board.
  auto most =
      glm::max(glm::vec2(mapWidth - static_cast<float>(view->width), mapHeight - static_cast<float>(view->height)) / 2.f, 0.f);
  glm::vec3 to(glm::clamp(place, -most, most), 0);
  // Otherwise an earlier scroll would keep pulling the board away from the new place.
  UIAnimCenter::StopAnim(ground.Get());
  if (seconds > 0)
    UIAnimCenter::StartAnim(ground.Get(), ground, to, CurveMethod::Pos_EaseOut, seconds);
  else
    ground->position = to;
}
Routine MysteryLandMap::Sweep() {
  constexpr float corner = 1e6f;  // far outside the board
  MoveTo(glm::vec2(corner), 0);
  for (float to : {-corner, corner}) {
    MoveTo(glm::vec2(to), moveAutoDuration);
    // MoveTo only starts the scroll, so the routine waits as long as it lasts before it turns
    // back.
    co_await Seconds(moveAutoDuration);
  }
}
void MysteryLandMap::OnFinalAwardClick() { Tip("这是最终奖励"); }
