#pragma once
#include "player/rank_row.h"
#include "ui/awards.h"

// Places in the races for levels and power. No server sends them yet.
namespace ActivityRankLogic {
inline std::vector<int> levelRank, powerRank;
inline void ReceivedLevelRank() { levelRank = {}; }
inline void ReceivedPowerRank() { powerRank = {}; }
}  // namespace ActivityRankLogic

// A place in a race, with its reward.
class UIRaceRankItem : public UIRankItemDetail {
 public:
  SETTING(int, race, 0);  // the activity's type
  CHILD(AwardGridCtrl, rankRewards);
  void Show() override;
};
