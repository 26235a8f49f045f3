/*
 * Takes the server's news about the castles into the shared battle state and announces it on the
 * event bus. The state is written before the event goes out, because followers read it from there
 * when they redraw. Lent heroes are kept as one record for each role key; news about an unknown
 * member creates a bare record and requests the rest. What concerns the player himself is also
 * copied into fields of its own, such as myCastleId, which must stay in step with his record.
 * Leaving the club clears the castles, heroes and status.
 */
#include "club/instance/club_battle_news.h"

#include "club/instance/ids.h"
#include "core/text.h"
#include "net/data_bus.h"
#include "player/role_data_center.h"

using DynamicDataCenter::ReceiveData;
using namespace EmDataType;

namespace ClubBattleDataCenter {
void ReceiveEnterBattle(const GC_Club_Enter_Battle_Msg& msg) {
  // The old castles go first, so one that the message doesn't contain leaves an empty slot.
  auto& castles = battle->clubCastleInfos = {};
  battle->castleCount = 0;
  for (auto& castle : msg.clubCastleInfoList) {
    auto slot = static_cast<size_t>(SlotOf(castle.castleId));
    if (slot < castles.size()) {
      // The castle gets a new record. A pointer taken earlier still shows the old one, so screens
      // must fetch theirs again at CLUB_BATTLE_ENTER.
      castles[slot] = Make<ClubCastleInfo>(castle);
      ++battle->castleCount;
    } else {
      Log::Error(Str("ReceiveEnterBattle Get Wrong CastleID=", castle.castleId));
    }
  }
  ReceiveData(CLUB_BATTLE_ENTER);
}
void ReceivePvpRank(const GC_Club_Pvp_Rank_Msg& msg) {
  // A ranking for another club is dropped without an event, for instance one that arrives after
  // the player has changed clubs.
  if (msg.clubId != ClubId()) return Log::Error(Str("ReceivePvpRank ClubID=", msg.clubId, " != ", ClubId()));
  // For an unknown castle nothing is stored, yet the event still goes out with its id.
  if (auto castle = GetCastleInfo(msg.castleId)) castle->clubBattleRPvpRankInfoList = msg.clubBattleRPvpRankInfoList;
  ReceiveData(CLUB_BATTLE_PVP_RANK, msg.castleId);
}
void ReceiveBuyChallenge(const GC_Club_BuyChallenge_Info_Msg& msg) {
  if (auto castle = GetCastleInfo(msg.castleId)) castle->challenge = msg.challenge;
  ReceiveData(CLUB_BATTLE_BUY_CHALLENGE, msg.challenge);
}
void ReceiveLevelInfo(const GC_Club_Level_Info_Msg& msg) {
  battle->openLevel = msg.openLevel;
  battle->fightLevel = msg.activeLevel;
  battle->selectLevel = msg.selectLevel;
  ReceiveData(CLUB_BATTLE_SEL_LEVEL, msg.openLevel, msg.selectLevel);
}
void ReceiveBattleMyInspire(const GC_Club_Battle_Inspire_Msg& msg) {
  battle->myInspireCount = msg.clubHeroInspireInfo.inspireCount;
  ReceiveData(CLUB_BATTLE_MY_INSPIRE, msg);
}
// The event tells whether the status has changed. The first status after login doesn't count as a change.
void ReceiveBattleStatus(int32_t status) {
  // The new status is in place from here on, so IsFighting in the next line judges the new phase,
  // while before keeps the old one for the comparison.
  int before = std::exchange(battle->clubBattleStatus, status);
  if (!IsFighting()) battle->myInspireCount = 0;  // encouragements last until the day's fights are over
  // From 1 to 2 the event carries true; from 0 to 2, or from 2 to 2, it carries false.
  ReceiveData(CLUB_BATTLE_STATUS, before != CLUB_BATTLE_STATUS_INIT && before != status);
}
void ReceiveBattleRank(const Ptr<GC_Club_Battle_Rank_Msg>& msg) {
  battle->clubBattleRankInfoList = msg->clubBattleRankInfoList;
  ReceiveData(CLUB_BATTLE_CLUB_RANK, msg);
}
void ReceiveBattleHeroIn(const GC_Club_Battle_HeroIn_Msg& msg) {
  // Only a reply about the player's present castle reaches the screens; any other is logged and
  // sends no event.
  if (msg.castleId == battle->myCastleId) return ReceiveData(CLUB_BATTLE_HERO_IN, msg.clubWaveType);
  Log::Error(Str("ReceiveBattleHeroIn: myCastleId=", battle->myCastleId, " msg.castleId=", msg.castleId));
}
void ReceiveBattleChallenge(const GC_Club_Battle_Challenge_Msg& msg) {  // the duel's own message follows
  if (msg.castleId != battle->myCastleId)
    Log::Error(Str("ReceiveBattleChallenge: CastldID", msg.castleId, " != myCastleID", battle->myCastleId));
}
void ReceiveFirstKill(const GC_Club_Battle_FirstKill_Msg& msg) {
  *firstKillMsg = msg;
  ReceiveData(CLUB_BATTLE_FIRST_KILL);
}

static bool IsMine(int64_t roleKey) { return roleKey == RoleDataCenter::Info().roleKey; }
// The player's castle and his success there belong together, so they are set in one place.
static void TakeMyPlace(int castleId, int isComplete) {
  battle->myCastleId = castleId;
  battle->isMyBattlePassed = isComplete == BATTLE_PASSED;
}
// Looks for a record before it adds one, which keeps role keys unique in the list. A new record
// has castleId -1, so it counts for no castle until more is known.
Ptr<ClubHeroHelpInfo> CreateHeroHelpInfo(int64_t roleKey) {
  if (auto known = GetHeroInfo(roleKey)) return known;
  return battle->heroHelpInfos.emplace_back(Make<ClubHeroHelpInfo>(ClubHeroHelpInfo{.rolekey = roleKey}));
}
// The record of a member's lent hero. For an unknown member it only holds his key, and the rest is requested.
static ClubHeroHelpInfo& KnownOrAskedFor(int64_t roleKey) {
  // This check must come before the record is created. Afterwards GetHeroInfo would find the bare
  // record, and the rest would never be requested. For the same reason, further news about this
  // member sends no second request.
  if (!GetHeroInfo(roleKey)) RequestHeroInfo(roleKey);
  // The reference points to the record that the Ptr holds, not to the element of the vector, so it
  // stays valid when the list grows.
  return *CreateHeroHelpInfo(roleKey);
}
void ReceiveBattleInspire(const GC_Club_Battle_InspireList_Msg& msg) {
  for (auto& one : msg.clubHeroInspireInfoList) {
    KnownOrAskedFor(one.rolekey).insprieCount = one.inspireCount;
    if (IsMine(one.rolekey)) battle->myInspireCount = one.inspireCount;
  }
  ReceiveData(CLUB_BATTLE_ALL_INSPIRE);
}
void ReceiveHeroInfo(const ClubHeroHelpInfo& info) {
  if (IsMine(info.rolekey)) TakeMyPlace(info.castleId, info.isComplete);
  *CreateHeroHelpInfo(info.rolekey) = info;
}
void ReceiveAllHeroInfo(const GC_Club_HeroHelpList_Show_Msg& msg) {
  // Members who aren't in the new list disappear. If the player isn't in it either, he is left
  // without a castle, since only his own entry sets it again.
  ClearHelpHero();
  for (auto& lent : msg.clubHeroHelpInfoList) ReceiveHeroInfo(lent);
  ReceiveData(CLUB_BATTLE_HERO_UPDATE);
}
void ReceiveMyHeroInfo(const ClubHeroHelpInfo& info) {
  ReceiveHeroInfo(info);
  // The message can answer the player's own lending or a request for another member's hero, so the
  // role key decides which event fits.
  IsMine(info.rolekey) ? ReceiveData(CLUB_BATTLE_MY_HERO, true) : ReceiveData(CLUB_BATTLE_HERO_UPDATE);
}
void ReceiveHeroUpdate(const GC_Club_Help_Hero_Update_Msg& msg) {
  for (auto& change : msg.clubHeroHelpChangeList) {
    if (IsMine(change.rolekey)) TakeMyPlace(change.castleId, change.isComplete);
    // For an unknown member the castle and the result are filled in at once; his name and hero
    // follow with the requested reply.
    auto& lent = KnownOrAskedFor(change.rolekey);
    lent.castleId = change.castleId;
    lent.isComplete = change.isComplete;
  }
  ReceiveData(CLUB_BATTLE_HERO_UPDATE);
}
void ReceiveHeroDelete(int64_t roleKey) {
  auto gone = std::erase_if(battle->heroHelpInfos, [=](auto& lent) { return lent->rolekey == roleKey; });
  // A missing record is only logged; the screens are told to redraw in either case.
  if (gone == 0) Log::Error(Str("ReceiveHeroDelete cannot find roleKey=", roleKey));
  ReceiveData(CLUB_BATTLE_HERO_UPDATE);
}
void ClearHelpHero() {
  battle->heroHelpInfos.clear();
  TakeMyPlace(-1, BATTLE_NOTPASSED);
}

void RemoveAllData() {
  ClearHelpHero();
  battle->myInspireCount = 0;
  battle->castleCount = 0;
  battle->clubCastleInfos = {};
  battle->clubBattleRankInfoList.clear();
  // Back to the initial status, so that the first status from another club doesn't count as a
  // change.
  battle->clubBattleStatus = CLUB_BATTLE_STATUS_INIT;
}
// Registered as a callback: whatever reports the leaving of a club needs no knowledge of the
// castles.
AT_START { ClubDataCenter::AtLeavingClub(RemoveAllData); }
}  // namespace ClubBattleDataCenter
