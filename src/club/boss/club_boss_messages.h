#pragma once
#include "hero/lineup/lineup_messages.h"
#include "net/messages.h"

// The messages between client and game server about the club's boss.

struct ClubBossBean {
  int32_t barrierId = 0;  // the floor's key in clubBossTemplateVO
  int64_t maxHp = 0, hp = 0;
  MineralMaster clubBossBattle;  // the boss as the line-up screen shows an opponent
  Extension extension;
};
struct ClubBossItem {
  int64_t key = 0;
  int32_t itemId = 0;
  int32_t count = 0;
  Extension extension;
};
// The damage that a member has done to the boss.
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
  static constexpr int16_t wireId = 22001;
  int32_t feedback = 0;
  int32_t nowBarrierId = 0;
  int32_t surplustimes = 0;  // fights left
  int32_t barrierId = 0;
  int32_t isReceieve = 0;      // the floor whose weekly reward waits for the player; 0: none does
  int32_t bossReliveTime = 0;  // milliseconds until a killed boss returns
  std::vector<int32_t> skillList;
  std::vector<ClubBossBean> clubBossBeanList;
  Extension extension;
};
struct GC_Get_Club_BossRanking_Msg {
  static constexpr int16_t wireId = 22003;
  int32_t feedback = 0;
  std::vector<BossHurtRank> roleList;
  Extension extension;
};
struct GC_ClubBoss_Show_BagInfo_List_Msg {
  static constexpr int16_t wireId = 22010;
  int32_t feedback = 0;
  int32_t issend = 0;  // 1: the player may give items to members
  std::vector<ClubBossItem> showClubBossBagList;
  Extension extension;
};
struct GC_ClubBoss_Send_Item_Msg {
  static constexpr int16_t wireId = 22012;
  int32_t feedback = 0;
  int64_t key = 0;
  Extension extension;
};
struct GC_Show_Club_Boss_Rank_Msg {
  static constexpr int16_t wireId = 22018;
  int32_t feedback = 0;
  std::string myClubName, clubFlag;
  int32_t myClubRank = 0;  // 0: none
  std::vector<ClubBossRankInfoBean> clubBossRankList;
  Extension extension;
};

// Replies that bring nothing but their result code.
using GC_ClubBoss_Buy_BattleCount_Msg = BareReply<22005>;
using GC_ClubBoss_battle_Msg = BareReply<22007>;
using GC_Get_ClubBoss_Lv_Reward_Msg = BareReply<22016>;

class ClubbossCGMessage : CGMessage {
 public:
  static constexpr Request<22000> CG_Get_Club_BossInfo{};
  static constexpr Request<22002> CG_Get_Club_BossRanking{};
  static constexpr Request<22004> CG_ClubBoss_Buy_BattleCount{};  // buys one more fight
  static constexpr Request<22006, int32_t> CG_ClubBoss_battle{"key"};
  static constexpr Request<22009> CG_ClubBoss_Show_BagInfo_List{};
  static constexpr Request<22011, int64_t, int32_t, int64_t> CG_ClubBoss_Send_Item{"key", "num", "uid"};
  static constexpr Request<22013> CG_ClubBoss_Lv_Reward_List{};
  // isfirst is 1 for the reward of the first victory over a boss of that level, 2 for a later victory. Two zeros take all
  // rewards.
  static constexpr Request<22015, int32_t, int32_t> CG_Get_ClubBoss_Lv_Reward{"lv", "isfirst"};
  static constexpr Request<22017> CG_Show_Club_Boss_Rank{};
  static constexpr Request<22019> CG_Club_Boss_reset{};
};
