#pragma once
#include "battle/war_messages.h"
#include "staticdata/commerce/idle_earning.h"

// The store of what heroes earn on one wave, the idle wave, while the player is away. The server keeps it; between two of its
// snapshots the client counts on.
namespace HangUpDataCenter {
// How much more a wave yields an hour than the one before it, as the map announces it.
struct Raise {
  RewardSlot now;
  int before = 0;
};
using Raises = std::vector<Raise>;
struct HangUp {
  bool isInit = false;  // a snapshot has come
  GC_On_Hook_Info_Msg told;
  Asked wait4Servmessage;  // the request for what was earned
  bool itemGap = false;    // whether the things that were found have just been asked for
  // The mark of the idle wave has yet to go from one wave of the map to another.
  int hangWaveIDBefore = 0, hangWaveIDAfter = 0;
  Raises raises;  // better earnings since the idle wave has moved last, perhaps during a fight
  // The player before the last collection, from where its screen counts up.
  struct {
    int playerLv = 0;
    int64_t playerExp = 0;
  } snap;
};
extern PerPlayer<HangUp> hangUp;

void AskAnew();  // the server tells of it only when it is asked
void Refresh(const GC_On_Hook_Info_Msg& snapshot);
void ChangeHangId(int waveId);  // asks for another idle wave
void SendFirst(int waveId);     // the same for heroes who are nowhere yet; they go by themselves, so it is asked until it is so
void GetRes();                  // asks for all that was earned
void GetItem();                 // asks for the things that were found, every ten seconds at most
bool HasItem();

inline int WaveId() { return hangUp->told.waveId; }
Row<IdleearnTemplateVO> HangData();  // the earnings of the idle wave; none without one
std::vector<RewardData> AwardRes();  // all that has been earned by now
bool HasRes();
int GetRewardCount(int rewardKind);
std::string GetCurrentExpSpeed();         // nothing without an idle wave
float CurrentPercent();                   // how full the store is
int64_t HasHangUpTime();                  // since the last collection, until it is full; ms
int64_t LeftTimeToFull();                 // ms
int64_t GetLeftTimeToLevel(int toLevel);  // until the experience in the store suffices; 0 when it does, or never will
}  // namespace HangUpDataCenter
