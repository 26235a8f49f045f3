#pragma once
#include "net/messages.h"
#include "net/reward_data.h"

// One kind of recruiting, with the player's state.
struct RecruitInfo {
  int32_t recruitId = 0;
  int32_t recruitCount = 0;  // draws so far
  int32_t recruitInfoId = 0;
  Countdown freeCdTime;  // until a draw is free
  Extension extension;
};
struct RecruitHeroInfo {
  int32_t isFragment = 0;  // 1: a whole hero, else fragments
  int32_t heroId = 0;      // for fragments, the fragments' id
  int32_t count = 0;
  int32_t isNew = 0;
  RewardData heroGift;  // comes with the hero; kind 0: nothing
  Extension extension;
};

struct GC_Show_Recruit_Msg {
  static constexpr int16_t wireId = 12801;
  int32_t feedback = 0;
  int32_t pubGeneralCount = 0, pubMiddleCount = 0, pubSpecialCount = 0;
  std::vector<RecruitInfo> recruitList;
  Extension extension;
};
struct GC_Hero_Recruit_Msg {
  static constexpr int16_t wireId = 12804, answers[] = {10207, 12803};
  int32_t feedback = 0;
  int32_t luckGiftCount = 0;
  std::vector<RecruitHeroInfo> recruitHeroList;
  Extension extension;
};
struct GC_Hero_Substitution_Info_Msg {
  static constexpr int16_t wireId = 12806;
  int64_t heroKey = 0;
  int32_t newHeroId = 0;
  int32_t feedback = 0;
  Extension extension;
};

// Replies that bring nothing but their result code.
using GC_Hero_Recruit_Specially_Msg = BareReply<12802>;
using GC_Hero_Substitution_Msg = BareReply<12808>;
using GC_Open_Substitution_Msg = BareReply<12810>;

class RecruitCGMessage : CGMessage {
 public:
  static constexpr Request<12800> CG_Show_Recruit{};
  static constexpr Request<12803, int32_t, int32_t, int32_t, int32_t> CG_Hero_Recruit{"recruitId", "recruitType", "isFree",
                                                                                      "isDiamond"};
  static constexpr Request<12805, int64_t, int32_t> CG_Hero_Substitution_Info{"heroKey", "substitutionType"};
  static constexpr Request<12807, int64_t, int32_t> CG_Hero_Substitution{"heroKey", "newHeroId"};
  static constexpr Request<12809> CG_Open_Substitution{};
};
