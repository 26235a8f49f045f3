#include "ui/head_icons.h"

#include "core/format.h"
#include "staticdata/shared/role.h"
#include "staticdata/static_data_center.h"
#include "staticdata/world/ladder.h"
#include "ui/panel.h"

COMPONENT(HeadIconFrameCtrl, Component);

static void ShowEffect(const std::string& name) {
  if (!name.empty()) NotBuiltYet("AssetBundleLoader.LoadEffectAsset");
}

namespace MUtils {
void SetHeadIcon(int headIconId, UIImageCtrl* image, bool loadEffect) {
  auto head = image && headIconId != 0 ? StaticDataCenter::Get<PlayerHeadPortraitTemplateVO>(headIconId) : nullptr;
  if (!head) return;
  image->SetImage(head->imageID);
  if (loadEffect) ShowEffect(head->effectName);
}
void SetHeadIconFrame(int headFrameId, UIImageCtrl* image) {
  if (headFrameId == 0) headFrameId = StaticDataCenter::GetConstVO()->role.default_avatar_box;
  auto frame = image ? HeadPortraitFrameTemplateVODataCenter::GetTemplateVO(headFrameId) : nullptr;
  if (!frame) return;
  image->SetImage(frame->pictureID);
  ShowEffect(frame->effectname);
}
void SetArtifaceEffect(int grade, UIImageCtrl* image) {
  if (image && grade >= 2 && grade <= 6) ShowEffect(Format("ArtifactDetailsPanel_SpecialEffects_ShenqiBG{0:00}", grade - 1));
}
}  // namespace MUtils

void HeadIconFrameCtrl::SetHeadIconFrame(int64_t roleKey) {
  constexpr int ladder = 131, last = 3;
  auto& gate = UIPanelManagerBase::functionGate;
  int place = !gate.isOpen || gate.isOpen(ladder) ? ladderPlace(roleKey) : 0;
  auto frame = place >= 1 && place <= last ? StaticDataCenter::Get<RankPictureTemplateVO>(place) : nullptr;
  Owner().SetActive(static_cast<bool>(frame));
  if (frame) headIconFrame->SetImage(frame->rankPictureID);
}
