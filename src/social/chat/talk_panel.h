#pragma once
#include "engine/hook.h"
#include "social/chat/chat_line.h"
#include "ui/tabs.h"

namespace SystemDataCenter {
// Cuts the input to this many characters, as MUtils::GetCharactorCount counts them.
void LimitWords(TextInput& input, int maxWordNum);
// Sends a chat line, with a link to the hero that the player has chosen to share.
void Say(EmTalkMsgType channel, const std::string& words);
void ShareYuhun(int64_t yuhunKey, const std::string& content);  // sends a link to a soul gem to all players
}  // namespace SystemDataCenter

// The chat: a tab for each channel, its lines and an input. A text that it is opened with is put into the input.
class UITalkPanel : public UIPanelCtrlBase {
 public:
  CHILD(UITabCtrl, tabCtrl);
  CHILD(UISuperGrid, grid);
  TEMPLATE(UIUseHornItem, line);
  CHILD(TextInput, inputWords);
  CHILD(SceneObject, canChatGroup);
  CHILD(SceneObject, cannotChatGroup);
  CHILD(Label, limitLv);  // says when the chat opens for the player
  CHILD(SceneObject, bbsObj);

  void OnCreate() override;
  void _OnOpen(const Args& args) override;
  void OnTabSelected(int index);
  void OnItemClick();  // sends the input
  void OnHornClick();
  void OnBugBtnClick();
  void OnBBSBtnClick();
  void Step() override;

  static inline Hook<std::string()> bugReportAddress;  // set at start-up
  // Some platforms have their own page for bug reports, and some have no forum.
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
  std::vector<Ptr<WorldOutEx>> shown_;  // the lines on the screen
  std::string said_;                    // sent text that stays in the input until the server has accepted it
  int maxWordNum = 0;
  Countdown pause_;  // until the player may say something again
  double refreshAt_ = 0;
};
