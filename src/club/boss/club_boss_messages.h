#pragma once
#include "hero/lineup/lineup_messages.h"
#include "net/messages.h"

// What the client and the game server say about the club's boss.

struct ClubBossBean {
  int32_t barrierId = 0;  // clubBossTemplateVO: its floor
  int64_t maxHp = 0, hp = 0;
  MineralMaster clubBossBattle;  // as line-ups show it
  Extension extension;
};
struct ClubBossItem {
  int64_t key = 0;
  int32_t itemId = 0;
  int32_t count = 0;
  Extension extension;
};
// What a member has done to the boss.
struct BossHurtRank {
  int64_t rolekey = 0;
  std::string nickname;
  int32_t ranking = 0;
  int64_t hurt = 0;
  int32_t image = 0, headFrameId = 0, lv = 0, vip = 0, fightPower = 0;
  Extension extension;
};
struct ClubBossRankInfoBean {
  int32_t id = 0;
  int16_t rank = 0;
  std::string clubName, clubFlag;
  int16_t lv = 0;
  std::string leadName;
  int32_t bossLv = 0, hurt = 0;
  int32_t leadVip = 0, memberNum = 0;
  int32_t showBuleVipState = 0, showBuleVipLevel = 0, showYellowVipState = 0, showYellowVipLevel = 0;
  Extension extension;
};

struct GC_Get_Club_BossInfo_Msg {
  int32_t feedback = 0;
  int32_t nowBarrierId = 0;
  int32_t surplustimes = 0;  // fights left
  int32_t barrierId = 0;
  int32_t isReceieve = 0;      // the floor whose weekly reward waits for the player; 0: none does
  int32_t bossReliveTime = 0;  // milliseconds until the boss that fell rises again
  std::vector<int32_t> skillList;
  std::vector<ClubBossBean> clubBossBeanList;
  Extension extension;
};
struct GC_Get_Club_BossRanking_Msg {
  int32_t feedback = 0;
  std::vector<BossHurtRank> roleList;
  Extension extension;
};
struct GC_ClubBoss_Show_BagInfo_List_Msg {
  int32_t feedback = 0;
  int32_t issend = 0;  // 1: the player may hand things out
  std::vector<ClubBossItem> showClubBossBagList;
  Extension extension;
};
struct GC_ClubBoss_Send_Item_Msg {
  int32_t feedback = 0;
  int64_t key = 0;
  Extension extension;
};
struct GC_Show_Club_Boss_Rank_Msg {
  int32_t feedback = 0;
  std::string myClubName, clubFlag;
  int32_t myClubRank = 0;  // 0: none
  std::vector<ClubBossRankInfoBean> clubBossRankList;
  Extension extension;
};

class ClubbossCGMessage : CGMessage {
 public:
  static Asked CG_Get_Club_BossInfo(bool needWait) { return Send(22000, needWait); }
  static Asked CG_Get_Club_BossRanking(bool needWait) { return Send(22002, needWait); }
  static Asked CG_ClubBoss_Buy_BattleCount(bool needWait) { return Send(22004, needWait); }  // one more fight
  static Asked CG_ClubBoss_battle(int32_t key, bool needWait) { return Send(22006, needWait, key); }
  static Asked CG_ClubBoss_Show_BagInfo_List(bool needWait) { return Send(22009, needWait); }
  static Asked CG_ClubBoss_Send_Item(int64_t key, int32_t num, int64_t uid, bool needWait) {
    return Send(22011, needWait, key, num, uid);
  }
  static Asked CG_ClubBoss_Lv_Reward_List(bool needWait) { return Send(22013, needWait); }
  // 1: for the first fall of that level, 2: for a later one. Zeros: all that wait.
  static Asked CG_Get_ClubBoss_Lv_Reward(int32_t lv, int32_t isfirst, bool needWait) {
    return Send(22015, needWait, lv, isfirst);
  }
  static Asked CG_Show_Club_Boss_Rank(bool needWait) { return Send(22017, needWait); }
  static Asked CG_Club_Boss_reset(bool needWait) { return Send(22019, needWait); }
};
