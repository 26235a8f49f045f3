#pragma once
#include "hero/hero_portrait.h"
#include "player/player_face.h"
#include "player/world_chat.h"
#include "ui/item_icon.h"
#include "ui/panel.h"
#include "ui/super_grid.h"

// The link of a chat line: a small plate with the name of a hero, a club or a soul gem. A tap opens it.
class ChatLinkCtrl : public Component {
 public:
  CHILD(Sprite, background);
  CHILD(Label, nameLabel);
  CHILD(HeroStarQualityCtrl, heroStar);

  // Shows the line's link, or hides if the line has none. Returns the rest of the line, the text beside the link.
  std::string Show(const WorldOut& line);
  void OnClick();

 private:
  enum Kind { None, ShareHero, ClubJoin, ShareYuhun };
  bool Fill(const CommonParamBean& link);
  Kind kind_ = None;
  int64_t playerKey_ = 0, key_ = 0;
};

namespace SystemDataCenter {
// The text of a line that a feature has made: a request for fragments, or an invitation. Empty for lines that players wrote.
std::string WordsOfFeature(const WorldOut& line);
}  // namespace SystemDataCenter

// A chat line in its bubble. The player's own lines stand on the right, all others on the left.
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
  SETTING(int, mostWidth, 640);  // greatest width of the text
  SETTING(int, margin, 20);

  int SetInfo(const Ptr<WorldOutEx>& line);  // returns the height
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
