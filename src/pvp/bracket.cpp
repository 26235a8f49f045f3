/*
 * Fills one place of a bracket with an entrant, or shows it as empty, and colours the lines
 * between rounds. Show and ShowNobody set the same two objects to opposite states, so either may
 * follow the other on a reused place.
 */
#include "pvp/bracket.h"

#include "ui/head_icons.h"

COMPONENT(BracketPlaceCtrl, Component, ClickInfo);

void BracketPlaceCtrl::Show(const Entrant& entrant, Result result) {
  roleEmpty->SetActive(false);
  roleFill->SetActive(true);
  roleImage->SetImage(entrant.image);
  MUtils::SetHeadIconFrame(entrant.headFrame, roleHeadFrame);
  sprIconBg->grey = roleImage->grey = result == Lost;
  roleNameLabel->SetText(entrant.name);
  UIBlueDiamondCtrl::ShowBefore(*roleNameLabel, entrant.member);
  roleLvLabel->SetText(entrant.note);
  rolePowerLabel->SetText(entrant.power);
  vipCtrl->SetVIP(entrant.vip);
  winMark->SetActive(result == Won);
}
void BracketPlaceCtrl::ShowNobody() {
  roleEmpty->SetActive(true);
  roleFill->SetActive(false);
}

void Paint(SceneObject& line, BracketLine look) {
  // Indexed by the value of BracketLine, so the order must stay Faint, Plain, Gold.
  static const Color colors[] = {ParseColor("4a5678"), ParseColor("7f93c4"), ParseColor("ffc94d")};
  for (auto* part : line.AllBelow<Sprite>()) part->color = colors[static_cast<int>(look)];
}
