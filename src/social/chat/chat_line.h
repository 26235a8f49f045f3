#pragma once
#include "hero/hero_portrait.h"
#include "player/player_face.h"
#include "player/world_chat.h"
#include "ui/item_icon.h"
#include "ui/panel.h"
#include "ui/super_grid.h"

// What a chat line leads to: a hero, a club or a soul gem, named in a small plate beside its words.
class ChatLinkCtrl : public Component {
 public:
  CHILD(Sprite, background);
  CHILD(Label, nameLabel);
  CHILD(HeroStarQualityCtrl, heroStar);

  // Shows the line's link, or hides for a line without one. What is left of the line are the words beside it.
  std::string Show(const WorldOut& line);
  void OnClick();

 private:
  enum Kind { None, ShareHero, ClubJoin, ShareYuhun };
  bool Fill(const CommonParamBean& link);
  Kind kind_ = None;
  int64_t playerKey_ = 0, key_ = 0;
};

namespace SystemDataCenter {
// What a line says that a feature made: a request for fragments, or an invitation. Empty: a player wrote it.
std::string WordsOfFeature(const WorldOut& line);
}  // namespace SystemDataCenter

// One line in its bubble: on the right what the player said, on the left all others.
class UIUseHornListItem : public Component {
 public:
  CHILD(PlayerFaceCtrl, sender);
  CHILD(Sprite, contentBg);  // the bubble
  CHILD(ChatLinkCtrl, link);
  CHILD(Label, contentLabel);
  CHILD(Label, translateContent);
  CHILD(SceneObject, translateBtn);
  CHILD(SceneObject, clubDonationGoto);
  CHILD(SceneObject, lblTeamJoinIn);
  CHILD(SceneObject, objRedPacket);
  SETTING(int, mostWidth, 640);  // of the words
  SETTING(int, margin, 20);

  int SetInfo(const Ptr<WorldOutEx>& line);  // how high it is
  void OnRedPacketClicked();
  void OnClubDonationBtnClick();
  void OnTeamFightingJoin();
  void OnTranslateClick();

 private:
  Ptr<WorldOutEx> worldOutEx;
};

class UIUseHornItem : public UISuperGridCell<Ptr<WorldOutEx>> {
 public:
  CHILD(UIUseHornListItem, other);
  CHILD(UIUseHornListItem, mine);
  void Show() override;
};
