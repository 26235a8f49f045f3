#pragma once
#include "core/per_player.h"
#include "hero/lineup/lineup_messages.h"
#include "net/reward_data.h"

// The lost battle hymn, which messages and tables call elegy: outposts that are won one after the other, and rooms into which
// heroes are sent.

struct ElegyHistoryBean {
  enum BoxState { Waits = 1, Taken };
  int32_t passId = 0;  // an outpost that was won
  int32_t state = 0;
  std::vector<RewardData> rewardList;
  Extension extension;
};
struct GC_Request_Elegy_Msg {
  static constexpr int16_t wireId = 16101;
  int32_t feedback = 0;
  int32_t nowPassId = 0;
  std::vector<ElegyHistoryBean> elegyHistoryBeanList;
  MineralMaster monster;  // the defender of the present outpost; roleName is the key of a text
  Extension extension;
};
struct GC_Update_Elegy_Msg {
  static constexpr int16_t wireId = 16102, answers[] = {16100};
  int32_t feedback = 0;
  int32_t nowPassId = 0;
  ElegyHistoryBean elegyHistoryBean;
  MineralMaster monster;
  Extension extension;
};
struct ElegyVideoBean {
  int64_t roleId = 0;  // 0: nobody has won the outpost yet
  int64_t passTime = 0;
  std::string name;
  int32_t headIcon = 0, headframeId = 0;
  int64_t fight = 0;
  int64_t videoId = 0;
  Extension extension;
};
struct GC_Elegy_Report_Msg {
  static constexpr int16_t wireId = 16103, answers[] = {16100};
  int32_t feedback = 0;
  int32_t passId = 0;
  ElegyVideoBean fastVideo, lowFightVideo;
  Extension extension;
};

// Heroes in a room.
struct ElegyAutoBean {
  int32_t houseId = 0;
  std::vector<int64_t> heroIdList;  // keys of the heroes; 0: an empty place
  Countdown cdTime;                 // time until they come back
  int32_t useItemType = 0;          // a row of elegyAutoPayTemplateVO that makes them find more; 0: none
  int64_t startTime = 0;
  Extension extension;
};
struct GC_Elegy_Auto_Red_Cd_Msg {
  static constexpr int16_t wireId = 16104;
  int32_t feedback = 0;
  Countdown cdTime;  // time until the first heroes come back; 0: nobody is away
  Extension extension;
};
struct GC_Elegy_Auto_Init_Msg {
  static constexpr int16_t wireId = 16106;
  int32_t feedback = 0;
  std::vector<ElegyAutoBean> elegyAutoBeanList;
  Extension extension;
};
struct GC_Elegy_Auto_Start_Msg {
  static constexpr int16_t wireId = 16108;
  int32_t feedback = 0;
  ElegyAutoBean elegyAutoBean;
  Extension extension;
};
struct GC_Elegy_Auto_Receieve_Reward_Msg {
  static constexpr int16_t wireId = 16110;
  int32_t feedback = 0;
  int32_t type = 0, houseId = 0;
  std::vector<RewardData> mainRewardDataList, viceRewardDataList, extraRewardDataList;
  Extension extension;
};

class ElegyCGMessage : CGMessage {
 public:
  enum StateId { ShowAll = 1, OpenBox, Fight, ShowReport, Enter };
  enum ReceiveType { Collect = 2, CallBack };
  static constexpr Request<16100, int32_t, int32_t> CG_Request_Elegy{"stateId", "passId"};
  static constexpr Request<16105> CG_Elegy_Auto_Init{};
  static constexpr Request<16107, ElegyAutoBean> CG_Elegy_Auto_Start{"elegyAutoBean"};
  static constexpr Request<16109, int32_t, int32_t> CG_Elegy_Auto_Receieve_Reward{"type", "houseId"};
};
