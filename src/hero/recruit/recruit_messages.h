#pragma once
#include "net/messages.h"
#include "net/reward_data.h"

// One way to recruit, as it stands for the player.
struct RecruitInfo {
  int32_t recruitId = 0;
  int32_t recruitCount = 0;  // draws so far
  int32_t recruitInfoId = 0;
  Countdown freeCdTime;  // until a draw is free
  Extension extension;
};
struct RecruitHeroInfo {
  int32_t isFragment = 0;  // 1: a whole hero, else fragments
  int32_t heroId = 0;      // of fragments, theirs
  int32_t count = 0;
  int32_t isNew = 0;
  RewardData heroGift;  // comes with the hero; kind 0: nothing
  Extension extension;
};

struct GC_Show_Recruit_Msg {
  int32_t feedback = 0;
  int32_t pubGeneralCount = 0, pubMiddleCount = 0, pubSpecialCount = 0;
  std::vector<RecruitInfo> recruitList;
  Extension extension;
};
struct GC_Hero_Recruit_Msg {
  int32_t feedback = 0;
  int32_t luckGiftCount = 0;
  std::vector<RecruitHeroInfo> recruitHeroList;
  Extension extension;
};
struct GC_Hero_Substitution_Info_Msg {
  int64_t heroKey = 0;
  int32_t newHeroId = 0;
  int32_t feedback = 0;
  Extension extension;
};

class RecruitCGMessage : CGMessage {
 public:
  static Asked CG_Show_Recruit(bool needWait);
  static Asked CG_Hero_Recruit(int32_t recruitId, int32_t recruitType, int32_t isFree, int32_t isDiamond, bool needWait);
  static Asked CG_Hero_Substitution_Info(int64_t heroKey, int32_t substitutionType, bool needWait);
  static Asked CG_Hero_Substitution(int64_t heroKey, int32_t newHeroId, bool needWait);
  static Asked CG_Open_Substitution(bool needWait);
};
