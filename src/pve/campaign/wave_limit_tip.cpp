/*
 * Fills the tip with a wave's conditions and shows either a countdown to the missing level or the
 * hint that the reward can be collected. Callers either open it without texts and then call
 * SetContent, or pass three texts, which hides the parts meant for waves. TimeOver swaps the
 * countdown for the hint.
 */
#include "pve/campaign/wave_limit_tip.h"

#include "pve/campaign/hang_up_data_center.h"
#include "pve/campaign/ids.h"

COMPONENT(UIFBTipsPanel, TipBox, TimeOver, OnClick);
PANEL(UIFBTipsPanel, UIPanelDefine::FbLockConditionPanel);
OVER_ANY_SCENE(UIPanelDefine::FbLockConditionPanel);

void UIFBTipsPanel::SetContent(const std::string& title, const std::string& conditions, SceneObject* anchor, int missingLevel) {
  titleLabel->SetText(title);
  bool isEarning = HangUpDataCenter::LeftTimeToFull() > 0;  // a full store earns no more experience
  // 0 means no countdown, whether no level was passed, the store is full or no time remains; the
  // hint below needs a level to tell these apart.
  auto left = missingLevel && isEarning ? HangUpDataCenter::GetLeftTimeToLevel(missingLevel) : 0;
  countTimer->Owner().SetActive(left > 0);
  expSpeed->Owner().SetActive(left > 0);
  if (left > 0) countTimer->StartCountDown(left, [this] { TimeOver(); });
  expSpeed->SetText(HangUpDataCenter::GetCurrentExpSpeed());
  getRewardToUnlock->Owner().SetActive(missingLevel && left == 0 && HangUpDataCenter::HangData());
  ShowText(conditions, anchor);
}
void UIFBTipsPanel::_OnOpen(const Args& args) {
  if (args.size() < 3) return;
  for (auto* ofWaves : {&countTimer->Owner(), &expSpeed->Owner(), &getRewardToUnlock->Owner()}) ofWaves->SetActive(false);
  titleLabel->SetText("");
  ShowText(Str(args.Get<std::string>(0), '\n', args.Get<std::string>(1), '\n', args.Get<std::string>(2)), nullptr);
}
void UIFBTipsPanel::TimeOver() {
  countTimer->Owner().SetActive(false);
  expSpeed->Owner().SetActive(false);
  getRewardToUnlock->Owner().SetActive(true);
}
void UIFBTipsPanel::OpenManually(const Args& args) {
  Owner().SetActive(true);
  _OnOpen(args);
  isOpenedManually = true;
}
// A tip shown by OpenManually is only hidden, so its owner can show it again.
void UIFBTipsPanel::OnClick() {
  if (!isOpenedManually) return CloseClick();
  isOpenedManually = false;
  Owner().SetActive(false);
}
