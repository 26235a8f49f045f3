#pragma once
#include "player/player_face.h"
#include "player/rankings.h"
#include "ui/item_icon.h"
#include "ui/medal.h"
#include "ui/super_grid.h"

// A line of any ranking: the place, who holds it, and by what.
struct RankRow {
  int rank = 0;
  PlayerFaceCtrl::Player player;
  std::string value;  // the number by which players are ranked
  std::string note;   // more about it
  int heroId = 0;     // of rankings of heroes, with his stars and his power,
  int heroStars = 0;
  int64_t heroPower = 0;
  int camp = 0;                   // or of a camp of theirs
  PlayerFaceCtrl::Player leader;  // of rankings of clubs
  std::string place;              // in words, instead of the number
  int medals = 3;                 // so many wear one; behind the third in bronze, too
};
int CampOf(ERankingType type);  // 0: it isn't one of a camp
RankRow RankRowOf(const RankInfo& info, std::string value, std::string note = "", int heroId = 0);

// The rows of whichever list the message brings; none when it is no ranking.
std::vector<RankRow> RankRowsOf(const Args& news);

class UIRankItemDetail : public UISuperGridCell<RankRow> {
 public:
  CHILD(Label, rankLabel);
  CHILD(Sprite, rankIcon);  // of the three best
  CHILD(PlayerFaceCtrl, player);
  OPTIONAL_CHILD(SceneObject, clubFlag);  // stands where players have their portrait
  CHILD(UIIconCtrl, heroIcon);
  CHILD(Sprite, heroCampSprite);
  CHILD(Label, valueLabel);
  CHILD(Label, noteLabel);
  void Show() override;
  void Show(const RankRow& row) {
    data = row;
    Show();
  }
};
