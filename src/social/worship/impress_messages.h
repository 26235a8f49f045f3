#pragma once
#include "net/messages.h"

// Worship brings gold and a chance to draw a stick; the best sticks of the day win.

struct GC_Show_Worship_Msg {
  int32_t feedback = 0;
  int32_t useWorship = 0, canBallot = 0;  // today: worships made, sticks that can be drawn
  Extension extension;
};
struct GC_Worship_Msg {
  int32_t feedback = 0;
  int32_t useWorship = 0, canBallot = 0;
  int32_t goldCount = 0;  // that it brought
  Extension extension;
};
// A stick that the player has drawn.
struct BallotBean {
  int32_t BallotCode = 0;
  int32_t rank = 0;  // of today's; 0: none
  int64_t time = 0;
  Extension extension;
};
struct GC_Show_Ballot_Msg {
  int32_t feedback = 0;
  int32_t canBallot = 0, isBest = 0;
  std::vector<BallotBean> BallotsList;
  Extension extension;
};
struct GC_Ballot_Msg {
  int32_t feedback = 0;
  int32_t canBallot = 0, isBest = 0;
  int32_t curTimes = 0;  // sticks drawn just now
  std::vector<BallotBean> BallotsList;
  Extension extension;
};
struct BallotRankBean {
  std::string name;
  int32_t BallotCode = 0, rank = 0;
  Extension extension;
};
struct GC_Show_Ranks_Msg {
  int32_t feedback = 0;
  int32_t isBest = 0;  // 1: the ranking begins with the first prize, else with the second
  std::vector<BallotRankBean> BallotsList;
  Extension extension;
};

struct ImpressTemplateVO;
struct PlayerExpTemplateVO;
// The gold that a worship brings at this level, after so many of the day.
int32_t GoldOfWorship(const ImpressTemplateVO& worship, const PlayerExpTemplateVO& level, int used);

class ImpressCGMessage : CGMessage {
 public:
  static Asked CG_Show_Worship(bool needWait);
  static Asked CG_Worship(bool needWait);
  static Asked CG_Show_Ballot(bool needWait);
  static Asked CG_Ballot(int32_t times, bool needWait);
  static Asked CG_Show_Ranks(bool needWait);
};
