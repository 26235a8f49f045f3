#include "pve/campaign/wave_limit_tip.h"

#include "pve/campaign/hang_up_data_center.h"
#include "pve/campaign/idle_earnings.h"

COMPONENT(UIFBTipsPanel, TipBox, TimeOver);
PANEL(UIFBTipsPanel, UIPanelDefine::FbLockConditionPanel);

void UIFBTipsPanel::SetContent(const std::string& title, const std::string& level, const std::string& wayThere,
                               const std::string& power, SceneObject* anchor, int unlockLevel) {
  titleLabel->SetText(title);
  auto isMet = [](const std::string& line) { return line.find("[-]") == line.npos; };
  bool waits = !isMet(level) && isMet(wayThere);
  auto left = waits ? HangUpDataCenter::GetLeftTimeToLevel(unlockLevel) : 0;
  auto yield = HangUpDataCenter::HangData();
  countTimer->Owner().SetActive(left > 0);
  expSpeed->Owner().SetActive(left > 0);
  if (left > 0) countTimer->StartCountDown(left, [this] { TimeOver(); });
  if (yield) expSpeed->SetText(Str('+', IdleEarnings::PerHour(yield->fixed[1].count), " /H"));
  getRewardToUnlock->Owner().SetActive(waits && left == 0 && yield);
  ShowText(level + "\n" + wayThere + "\n" + power, anchor);
}
void UIFBTipsPanel::TimeOver() {
  countTimer->Owner().SetActive(false);
  expSpeed->Owner().SetActive(false);
  getRewardToUnlock->Owner().SetActive(true);
}
