#pragma once
#include "player/player_face.h"
#include "player/rankings.h"
#include "ui/item_icon.h"
#include "ui/medal.h"
#include "ui/super_grid.h"

// A line of any ranking.
struct RankRow {
  int rank = 0;
  PlayerFaceCtrl::Player player;
  std::string value;  // the number by which players are ranked
  std::string note;   // additional text
  int heroId = 0;     // for rankings of heroes, with the hero's stars and power
  int heroStars = 0;
  int64_t heroPower = 0;
  int camp = 0;                   // for rankings of the heroes of a camp
  PlayerFaceCtrl::Player leader;  // for rankings of clubs
  std::string place;              // replaces the number of the place
  int medals = 3;                 // how many places show a medal; those after the third show bronze
};
int CampOf(ERankingType type);  // 0: the ranking isn't about a camp
RankRow RankRowOf(const RankInfo& info, std::string value, std::string note = "", int heroId = 0);

// Reads the rows of any ranking's message. Empty for other messages.
std::vector<RankRow> RankRowsOf(const Args& news);

class UIRankItemDetail : public UISuperGridCell<RankRow> {
 public:
  CHILD(Label, rankLabel);
  CHILD(Sprite, rankIcon);  // a medal for the first three
  CHILD(PlayerFaceCtrl, player);
  OPTIONAL_CHILD(SceneObject, clubFlag);  // shown instead of a portrait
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
