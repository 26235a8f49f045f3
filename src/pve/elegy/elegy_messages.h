#pragma once
#include "core/per_player.h"
#include "hero/lineup/lineup_messages.h"
#include "net/reward_data.h"

// The lost battle hymn, elegy in messages and tables: outposts to be won one after the other, and rooms into which heroes are
// sent.

struct ElegyHistoryBean {
  enum BoxState { Waits = 1, Taken };
  int32_t passId = 0;  // an outpost that was won
  int32_t state = 0;
  std::vector<RewardData> rewardList;
  Extension extension;
};
struct GC_Request_Elegy_Msg {
  int32_t feedback = 0;
  int32_t nowPassId = 0;
  std::vector<ElegyHistoryBean> elegyHistoryBeanList;
  MineralMaster monster;  // holds the present outpost; the name is a key
  Extension extension;
};
struct GC_Update_Elegy_Msg {
  int32_t feedback = 0;
  int32_t nowPassId = 0;
  ElegyHistoryBean elegyHistoryBean;
  MineralMaster monster;
  Extension extension;
};
struct ElegyVideoBean {
  int64_t roleId = 0;  // 0: nobody has done it
  int64_t passTime = 0;
  std::string name;
  int32_t headIcon = 0, headframeId = 0;
  int64_t fight = 0;
  int64_t videoId = 0;
  Extension extension;
};
struct GC_Elegy_Report_Msg {
  int32_t feedback = 0;
  int32_t passId = 0;
  ElegyVideoBean fastVideo, lowFightVideo;
  Extension extension;
};

// Heroes in a room.
struct ElegyAutoBean {
  int32_t houseId = 0;
  std::vector<int64_t> heroIdList;  // by keys; 0: an empty place
  Countdown cdTime;                 // until they are done
  int32_t useItemType = 0;          // a row of elegyAutoPayTemplateVO that makes them find more; 0: none
  int64_t startTime = 0;
  Extension extension;
};
struct GC_Elegy_Auto_Red_Cd_Msg {
  int32_t feedback = 0;
  Countdown cdTime;  // until the first are done; 0: nobody is away
  Extension extension;
};
struct GC_Elegy_Auto_Init_Msg {
  int32_t feedback = 0;
  std::vector<ElegyAutoBean> elegyAutoBeanList;
  Extension extension;
};
struct GC_Elegy_Auto_Start_Msg {
  int32_t feedback = 0;
  ElegyAutoBean elegyAutoBean;
  Extension extension;
};
struct GC_Elegy_Auto_Receieve_Reward_Msg {
  int32_t feedback = 0;
  int32_t type = 0, houseId = 0;
  std::vector<RewardData> mainRewardDataList, viceRewardDataList, extraRewardDataList;
  Extension extension;
};

class ElegyCGMessage : CGMessage {
 public:
  enum StateId { ShowAll = 1, OpenBox, Fight, ShowReport, Enter };
  enum ReceiveType { Collect = 2, CallBack };
  static Asked CG_Request_Elegy(int32_t stateId, int32_t passId = 0, bool needWait = true) {
    return Send(16100, needWait, stateId, passId);
  }
  static Asked CG_Elegy_Auto_Init(bool needWait = true) { return Send(16105, needWait); }
  static Asked CG_Elegy_Auto_Start(const ElegyAutoBean& elegyAutoBean, bool needWait = true) {
    return Send(16107, needWait, elegyAutoBean);
  }
  static Asked CG_Elegy_Auto_Receieve_Reward(int32_t type, int32_t houseId, bool needWait = true) {
    return Send(16109, needWait, type, houseId);
  }
};
