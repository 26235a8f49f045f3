#pragma once
#include "net/messages.h"

// A worship brings silver and the right to draw a numbered stick. The best sticks of the day win prizes.

struct GC_Show_Worship_Msg {
  static constexpr int16_t wireId = 11401;
  int32_t feedback = 0;
  int32_t useWorship = 0, canBallot = 0;  // today: worships made, sticks that can be drawn
  Extension extension;
};
struct GC_Worship_Msg {
  static constexpr int16_t wireId = 11403;
  int32_t feedback = 0;
  int32_t useWorship = 0, canBallot = 0;
  int32_t goldCount = 0;  // the silver that the worship has brought
  Extension extension;
};
// A stick that the player has drawn.
struct BallotBean {
  int32_t BallotCode = 0;
  int32_t rank = 0;  // place among today's sticks; 0: none
  int64_t time = 0;
  Extension extension;
};
struct GC_Show_Ballot_Msg {
  static constexpr int16_t wireId = 11405;
  int32_t feedback = 0;
  int32_t canBallot = 0, isBest = 0;
  std::vector<BallotBean> BallotsList;
  Extension extension;
};
struct GC_Ballot_Msg {
  static constexpr int16_t wireId = 11407;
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
  static constexpr int16_t wireId = 11409;
  int32_t feedback = 0;
  int32_t isBest = 0;  // 1: the ranking begins with the first prize, else with the second
  std::vector<BallotRankBean> BallotsList;
  Extension extension;
};

struct ImpressTemplateVO;
struct PlayerExpTemplateVO;
// The silver that a worship brings at this level; `used` is the number of today's earlier worships.
int32_t GoldOfWorship(const ImpressTemplateVO& worship, const PlayerExpTemplateVO& level, int used);

class ImpressCGMessage : CGMessage {
 public:
  static constexpr Request<11400> CG_Show_Worship{};
  static constexpr Request<11402> CG_Worship{};
  static constexpr Request<11404> CG_Show_Ballot{};
  static constexpr Request<11406, int32_t> CG_Ballot{"times"};
  static constexpr Request<11408> CG_Show_Ranks{};
};
