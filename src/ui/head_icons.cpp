/*
 * Puts portraits, frames and their effects on images. The MUtils functions look up a picture and
 * an effect's name by id and pass the name to ShowEffect, which keeps one HeadIconEffectCtrl on
 * the image. That component builds a particle effect and a sprite of rays, and moves the rays in
 * Step. HeadIconFrameCtrl works apart from this and shows a frame for the first three places of a
 * ladder.
 */
#include "ui/head_icons.h"

#include "core/format.h"
#include "engine/clock.h"
#include "staticdata/shared/role.h"
#include "staticdata/static_data_center.h"
#include "staticdata/world/ladder.h"
#include "ui/panel.h"

COMPONENT(HeadIconFrameCtrl, Component);
COMPONENT(HeadIconEffectCtrl, Component);

void HeadIconEffectCtrl::LoadEffect(const std::string& effectName) {
  // The same name leaves the effect running, so refreshing a list cell doesn't restart it.
  if (effectName == name_) return;
  name_ = effectName;
  if (effect) Destroy(&effect->Owner());
  if (rays_) Destroy(&rays_->Owner());
  effect = nullptr;
  rays_ = nullptr;
  auto* picture = Owner().Get<Widget>();
  // An empty name gets this far to remove the old effect.
  if (name_.empty() || !picture) return;

  constexpr int around = 2;
  if (auto* parent = Owner().Parent()) {
    // The rays are the picture's sibling, not its child. They don't follow it or vanish with it by
    // themselves, which is why Step copies its place and size, SetSeen hides them and LoadEffect
    // destroys them separately.
    rays_ = SceneObject::Create("rays", parent)->Add<Sprite>();
    rays_->Owner().SetIndexInParent(Owner().IndexInParent());
    rays_->spriteName = "rays_" + name_;  // the name picks their colour
    rays_->SetSize(picture->width * around, picture->height * around);
    rays_->depth = picture->depth;
  }
  effect = SceneObject::Create("effect", &Owner())->Add<UIParticleEffect>();
  effect->uiEffectName = name_;
  effect->SetLayerWidget(picture);
  effect->Play();
  // A scale that was set earlier has to be applied to the new effect as well.
  SetScale(scale_);
}
void HeadIconEffectCtrl::SetSeen(bool seen) {
  if (rays_) rays_->Owner().SetActive(seen);
}
void HeadIconEffectCtrl::SetScale(float scale) {
  constexpr float usualWidth = 110;  // of the pictures for which the effects are made
  scale_ = scale;
  auto* picture = Owner().Get<Widget>();
  // A picture 55 wide with scale 1 gets its effect at half size. The width is read only here, so a
  // resized picture needs another call.
  if (effect && picture) effect->Owner().scale = glm::vec3(scale * static_cast<float>(picture->width) / usualWidth);
}
void HeadIconEffectCtrl::Step() {
  constexpr float turn = 0.7f, breath = 2.2f;  // radians a second
  if (!rays_) return;
  auto time = static_cast<float>(Clock::RealTime());
  rays_->Owner().position = Owner().position;
  rays_->Owner().scale = Owner().scale * scale_;
  // The angle follows from the clock and isn't summed up, so all rays turn in step, once in about
  // 9 seconds.
  rays_->Owner().rotation = glm::angleAxis(time * turn, glm::vec3(0, 0, 1));
  // The alpha swings between 0.6 and 1.
  rays_->SetAlpha(0.8f + 0.2f * std::sin(time * breath));
}

static void ShowEffect(UIImageCtrl& image, const std::string& name) {
  auto* shown = image.Owner().Get<HeadIconEffectCtrl>();
  // Images without an effect get no component, but one that is already there must receive the
  // empty name to clear itself.
  if (!shown && !name.empty()) shown = image.Owner().Add<HeadIconEffectCtrl>();
  if (shown) shown->LoadEffect(name);
}

namespace MUtils {
void SetHeadIcon(int headIconId, UIImageCtrl* image, bool loadEffect) {
  auto head = PlayerHeadPortraitTemplateVODataCenter::GetTemplateVO(headIconId);
  if (image) image->HideImage();  // a reused list cell still shows somebody else
  if (image && headIconId != 0) image->SetImage(head ? head->imageID : headIconId);  // a boss's id is its picture's
  if (image) ShowEffect(*image, head && loadEffect ? head->effectName : "");
}
void SetHeadIconFrame(int headFrameId, UIImageCtrl* image) {
  if (headFrameId == 0) headFrameId = StaticDataCenter::GetConstVO()->role.default_avatar_box;
  // Without an image no frame is looked up, so a frame found below implies that there is an image.
  auto frame = image ? HeadPortraitFrameTemplateVODataCenter::GetTemplateVO(headFrameId) : nullptr;
  if (image) image->HideImage();
  if (frame) image->SetImage(frame->pictureID);
  if (image) ShowEffect(*image, frame ? frame->effectname : "");
}
void SetArtifaceEffect(int grade, UIImageCtrl* image) {
  constexpr int first = 2, last = 6;
  if (!image) return;
  // Grade 2 gives the number 01 and grade 6 gives 05; other grades clear the effect.
  ShowEffect(*image,
             grade < first || grade > last ? "" : Format("ArtifactDetailsPanel_SpecialEffects_ShenqiBG{0:00}", grade - 1));
}
}  // namespace MUtils

void HeadIconFrameCtrl::SetHeadIconFrame(int64_t roleKey) {
  constexpr int ladder = 131, last = 3;
  auto& isOpen = UIPanelManagerBase::isFunctionOpen;
  // While no check is set, the ladder counts as open. A closed one gives place 0, which hides the
  // frame.
  int place = !isOpen || isOpen(ladder) ? ladderPlace(roleKey) : 0;
  auto frame = place >= 1 && place <= last ? StaticDataCenter::Get<RankPictureTemplateVO>(place) : nullptr;
  Owner().SetActive(static_cast<bool>(frame));
  if (frame) headIconFrame->SetImage(frame->rankPictureID);
}
