#pragma once
#include "engine/ui/widgets.h"

std::string ClubAffiche();  // the notice that the leaders have written for their members; a greeting when there is none
// Shows the club's rules to a player who has just joined it, once.
namespace ClubDataCenter {
void GreetNewMember();
}

// The announcement in the club's hall. It comes and goes by itself.
class ClubNoticeCtrl : public Component {
 public:
  SETTING(float, showTime, 3);  // seconds that it is seen, and that it isn't
  SETTING(float, hideTime, 10);
  SETTING(int, topMargin, 10);  // around the text, with which the board grows
  SETTING(int, bottomMargin, 30);
  CHILD(SceneObject, board);
  CHILD(Label, noticeText);
  CHILD(SceneObject, modifyBtn);

  static void ShowNotice();  // now, where there is one
  void OnModifyBtnClicked();
  void OnCreate() override;
  void OnDestroyed() override;
  void Step() override;

 private:
  void UpdateClubNoticeInfo(const Args&);
  void Show(bool show);
  void Fit();
  static inline Handle<ClubNoticeCtrl> instance;
  bool isShow_ = true;
  float timer_ = 0;
};
