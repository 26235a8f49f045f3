/*
 * Fills a player's line and answers taps on the portrait. Show stores the key and the list's own
 * action, and OnClickIcon tries that action before it opens the info panel.
 */
#include "player/player_face.h"

#include "core/localization.h"
#include "core/text.h"
#include "player/function_switches.h"
#include "player/ids.h"
#include "ui/item_tips.h"

COMPONENT(PlayerFaceCtrl, Component, OnClickIcon);

void PlayerFaceCtrl::Show(const Player& player) {
  roleKey_ = player.roleKey;
  tapped_ = player.tapped;
  headImage->HideImage();
  MUtils::SetHeadIcon(player.headIcon, headImage, true);
  MUtils::SetHeadIconFrame(player.headFrame, headImageFrame);
  headImageFrame->Owner().SetActive(player.headIcon != 0 || player.roleKey != 0);  // clubs have no portrait
  if (headFrameCtrl) headFrameCtrl->SetHeadIconFrame(player.roleKey);
  // A name can hold text like [00ff00], which would otherwise be read as a colour tag.
  nameLabel->markup = false;
  nameLabel->SetText(player.name);
  UIBlueDiamondCtrl::ShowBefore(*nameLabel, player.member);
  lvLbl->SetText(player.lv > 0 ? NorvikLocalization::Get("Role_Lv_show", player.lv) : "");
  if (vipCtrl) vipCtrl->SetVIP(player.vip);
}
void PlayerFaceCtrl::OnClickIcon() {
  if (tapped_) return tapped_();
  // With a key of 0 there is no player to open.
  if (roleKey_ == 0) return;
  MUtils::OpenOver(&Owner(), UIPanelDefine::OtherPlayerInfoPanel, Args::Of(roleKey_));
}
