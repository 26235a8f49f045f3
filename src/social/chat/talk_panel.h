#pragma once
#include "engine/hook.h"
#include "social/chat/chat_line.h"
#include "ui/tabs.h"

namespace SystemDataCenter {
// Cuts what is typed to so many characters, counted as the limits of texts do.
void LimitWords(TextInput& input, int maxWordNum);
// Sends what the player says, with the hero that was shared.
void Say(EmTalkMsgType channel, const std::string& words);
void ShareYuhun(int64_t yuhunKey, const std::string& content);  // shows all players a soul gem
}  // namespace SystemDataCenter

// The chat: a tab for each channel, its lines, and what the player says. Opened with a text, that stands in the input.
class UITalkPanel : public UIPanelCtrlBase {
 public:
  CHILD(UITabCtrl, tabCtrl);
  CHILD(UISuperGrid, grid);
  TEMPLATE(UIUseHornItem, line);
  CHILD(TextInput, inputWords);
  CHILD(SceneObject, canChatGroup);
  CHILD(SceneObject, cannotChatGroup);
  CHILD(Label, limitLv);  // when it will be open
  CHILD(SceneObject, bbsObj);

  void OnCreate() override;
  void _OnOpen(const Args& args) override;
  void OnTabSelected(int index);
  void OnItemClick();  // sends
  void OnHornClick();
  void OnBugBtnClick();
  void OnBBSBtnClick();
  void Step() override;

  static inline Hook<std::string()> bugReportAddress;  // the start-up installs it
  // The shop may have a page for faults, and a forum of its own or none.
  static inline Hook<bool()> openCustomerFeedback;
  static inline Hook<bool()> hasForum{[] { return true; }};

 private:
  EmTalkMsgType Channel() const { return static_cast<EmTalkMsgType>(tabCtrl->curSelect); }
  void ShowTabs();
  void OnReceiveWorldOut();
  void ShowLines();
  void OnTranslateCallBack(const Args& args);
  void RequestTimeEvent();
  void Sent();
  void CutWords() { SystemDataCenter::LimitWords(*inputWords, maxWordNum); }
  std::vector<Ptr<WorldOutEx>> shown_;  // lines
  std::string said_;                    // stands in the input until the server has taken it
  int maxWordNum = 0;
  Countdown pause_;  // until the player may say something again
  double refreshAt_ = 0;
};
