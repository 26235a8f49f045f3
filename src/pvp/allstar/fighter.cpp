/*
 * Fills in one side of a listed fight, for the lists of the knockout and the points stage.
 */
#include "pvp/allstar/fighter.h"

COMPONENT(AllStarFighterCtrl, Component);
void AllStarFighterCtrl::Show(const std::string& name, const std::string& note, int64_t power, bool hasWon, int vip) {
  // Must precede SetText, so that markup characters in a player's name appear as plain text.
  lblName->markup = false;
  lblName->SetText(name);
  lblNote->SetText(note);
  lblPower->SetText(power);
  winMark->SetActive(hasWon);
  vipCtrl->SetVIP(vip);
}
