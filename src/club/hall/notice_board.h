#pragma once
#include "engine/ui/widgets.h"

std::string ClubAffiche();  // the notice that the leaders have written for the members, or a default text
// Shows the club's rules to a player who has just joined it, once.
namespace ClubDataCenter {
void GreetNewMember();
}

// The board with the notice in the club's hall. It appears for some seconds from time to time.
class ClubNoticeCtrl : public Component {
 public:
  SETTING(float, showTime, 3);  // seconds for which the board is visible, and hidden
  SETTING(float, hideTime, 10);
  SETTING(int, topMargin, 10);  // space around the text; the board is as high as the text needs
  SETTING(int, bottomMargin, 30);
  CHILD(SceneObject, board);
  CHILD(Label, noticeText);
  CHILD(SceneObject, modifyBtn);

  static void ShowNotice();  // shows the board at once, if the scene has one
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
