#pragma once
#include "battle/war_messages.h"
#include "staticdata/commerce/idle_earning.h"

// The store of what heroes earn on one wave, the idle wave, while the player is away. The server keeps it; between two of its
// snapshots the client calculates what was added.
namespace HangUpDataCenter {
// The hourly rate of one reward on the new idle wave, and its rate on the wave before. The map shows both.
struct Raise {
  RewardSlot now;
  int before = 0;
};
using Raises = std::vector<Raise>;
struct HangUp {
  bool isInit = false;  // a snapshot has come
  GC_On_Hook_Info_Msg told;
  Asked wait4Servmessage;  // the request for what was earned
  bool itemGap = false;    // true for ten seconds after the found items were asked for
  // The waves between which the map has yet to move the mark of the idle wave; 0: none.
  int hangWaveIDBefore = 0, hangWaveIDAfter = 0;
  Raises raises;  // rates that changed when the idle wave was last changed
  // The player's level before the last collection; the screen of the rewards counts up from there.
  struct {
    int playerLv = 0;
    int64_t playerExp = 0;
  } snap;
};
extern PerPlayer<HangUp> hangUp;

void AskAnew();  // asks the server for a new snapshot; it sends none by itself
void Refresh(const GC_On_Hook_Info_Msg& snapshot);
void ChangeHangId(int waveId);  // asks the server to move the heroes to another wave
void SendFirst(int waveId);     // sends heroes who earn nowhere yet to a wave; repeated until the server agrees
void GetRes();                  // asks for all that was earned
void GetItem();                 // asks for the things that were found, every ten seconds at most
bool HasItem();

inline int WaveId() { return hangUp->told.waveId; }
Row<IdleearnTemplateVO> HangData();  // the earnings of the idle wave; none without an idle wave
std::vector<RewardData> AwardRes();  // all that has been earned by now
bool HasRes();
int GetRewardCount(int rewardKind);
std::string GetCurrentExpSpeed();  // experience an hour; empty without an idle wave
float CurrentPercent();            // how full the store is
int64_t HasHangUpTime();           // ms since the last collection, at most until the store is full
int64_t LeftTimeToFull();          // ms
// Ms until the earned experience is enough for that level; 0 if it is already, or never will be.
int64_t GetLeftTimeToLevel(int toLevel);
}  // namespace HangUpDataCenter
