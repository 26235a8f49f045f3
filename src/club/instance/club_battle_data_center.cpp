#include "club/instance/club_battle_data_center.h"

#include "battle/war_messages.h"
#include "club/instance/ids.h"
#include "core/text.h"
#include "net/data_bus.h"
#include "player/role_data_center.h"
#include "scene/game_state.h"

using namespace ClubBattleDataCenter;
using DynamicDataCenter::ReceiveData;
using namespace EmDataType;

namespace ClubBattleDataCenter {
static int SlotOf(int castleId) { return castleId % 10 - 1; }

bool IsFighting() { return battle->clubBattleStatus == CLUB_BATTLE_STATUS_FIGHTING; }
bool IsMyHeroHelped() { return battle->myCastleId >= 0; }
Ptr<ClubCastleInfo> GetCastleInfo(int castleId) {
  for (auto& castle : battle->clubCastleInfos)
    if (castle && castle->castleId == castleId) return castle;
  if (castleId > 0) Log::Error(Str("GetCastleInfo not find CastleID=", castleId));
  return nullptr;
}
Ptr<ClubCastleInfo> GetMyCastleInfo() { return GetCastleInfo(battle->myCastleId); }
int GetNextCastle(int castleId, bool revert) {
  auto& castles = battle->clubCastleInfos;
  int count = static_cast<int>(castles.size()), slot = SlotOf(castleId);
  for (int steps = 1; steps < count; ++steps) {
    slot = (slot + (revert ? count - 1 : 1)) % count;
    if (auto& castle = castles.at(static_cast<size_t>(slot))) return castle->castleId;
  }
  return castleId;
}
int CastleCount() {
  return static_cast<int>(std::ranges::count_if(battle->clubCastleInfos, [](auto& castle) { return castle != nullptr; }));
}
std::vector<Ptr<ClubHeroHelpInfo>> GetCastleHeroList(int castleId) {
  if (castleId < 0) castleId = battle->myCastleId;
  std::vector<Ptr<ClubHeroHelpInfo>> heroes;
  if (castleId < 0) return heroes;
  std::ranges::copy_if(battle->heroHelpInfos, std::back_inserter(heroes), [=](auto& lent) { return lent->castleId == castleId; });
  std::ranges::stable_sort(heroes, std::greater<>(), [](auto& lent) { return lent->heroDetailed->fightPower; });
  return heroes;
}
int GetHeroHelpNumber(int castleId) { return static_cast<int>(GetCastleHeroList(castleId).size()); }
int GetHeroPassNumber(int castleId) {
  return static_cast<int>(std::ranges::count(GetCastleHeroList(castleId), 1, [](auto& lent) { return lent->isComplete; }));
}
Ptr<ClubHeroHelpInfo> GetHeroInfo(int64_t roleKey) {
  for (auto& lent : battle->heroHelpInfos)
    if (lent->rolekey == roleKey) return lent;
  return nullptr;
}
std::string GetHeroRoleName(int64_t roleKey) {
  auto lent = GetHeroInfo(roleKey);
  return lent ? lent->roleName : "Error";
}

void SetMyCastlePveHero(const std::vector<HeroXYInfo>& infoList) {
  if (auto castle = GetMyCastleInfo()) castle->heroXYInfoPveList = infoList;
}
std::vector<HeroXYInfo> GetPvpHerosInList() {
  auto castle = GetMyCastleInfo();
  return castle ? castle->heroXYInfoPvpList : std::vector<HeroXYInfo>();
}
void SavePvpHerosInList(const std::vector<HeroXYInfo>& newList) {
  if (auto castle = GetMyCastleInfo()) castle->heroXYInfoPvpList = newList;
}

void RequestBattleStatus() { ClubBattleCGMessage::CG_Club_Battle_Status(ClubId(), true); }
void RequestEnterBattle() { ClubBattleCGMessage::CG_Club_Enter_Battle(ClubId(), true); }
void RequestEnterCastle(int castleId) {
  if (IsFighting())
    ClubBattleCGMessage::CG_Club_Battle_Show_Inspire(ClubId(), castleId, true);
  else
    ClubBattleCGMessage::CG_Club_Battle_Show_Help_Hero(ClubId(), false);
}
void RequestChallenge(WaveType type) { ClubBattleCGMessage::CG_Club_Battle_Challenge(ClubId(), battle->myCastleId, type, true); }
void RequestHeroInfo(int64_t roleKey) { ClubBattleCGMessage::CG_Club_Get_Help_Hero(ClubId(), roleKey, true); }
}  // namespace ClubBattleDataCenter

namespace ClubBattleGCHandler {
static bool IsMine(int64_t roleKey) { return roleKey == RoleDataCenter::Info().roleKey; }
static void TakeMyPlace(int castleId, int isComplete) {
  battle->myCastleId = castleId;
  battle->isMyBattlePassed = isComplete == 1;
}
static void Take(const ClubHeroHelpInfo& lent) {
  if (IsMine(lent.rolekey)) TakeMyPlace(lent.castleId, lent.isComplete);
  if (auto known = GetHeroInfo(lent.rolekey))
    *known = lent;
  else
    battle->heroHelpInfos.push_back(Make<ClubHeroHelpInfo>(lent));
}
// Of somebody who hasn't been heard of before, only the key is known until the server has told the rest.
static ClubHeroHelpInfo& CreateHeroHelpInfo(int64_t roleKey) {
  if (auto known = GetHeroInfo(roleKey)) return *known;
  RequestHeroInfo(roleKey);
  return *battle->heroHelpInfos.emplace_back(Make<ClubHeroHelpInfo>(ClubHeroHelpInfo{.rolekey = roleKey}));
}

static void GC_Club_Enter_Battle(const GC_Club_Enter_Battle_Msg& msg) {
  auto& castles = battle->clubCastleInfos = {};
  for (auto& castle : msg.clubCastleInfoList) {
    auto slot = static_cast<size_t>(SlotOf(castle.castleId));
    if (slot < castles.size())
      castles[slot] = Make<ClubCastleInfo>(castle);
    else
      Log::Error(Str("ReceiveEnterBattle Get Wrong CastleID=", castle.castleId));
  }
  ReceiveData(CLUB_BATTLE_ENTER);
}
static void GC_Club_Pvp_Rank(const GC_Club_Pvp_Rank_Msg& msg) {
  if (msg.clubId != ClubId()) return Log::Error(Str("ReceivePvpRank ClubID=", msg.clubId, " != ", ClubId()));
  if (auto castle = GetCastleInfo(msg.castleId)) castle->clubBattleRPvpRankInfoList = msg.clubBattleRPvpRankInfoList;
  ReceiveData(CLUB_BATTLE_PVP_RANK, msg.castleId);
}
static void GC_Club_BuyChallenge_Info(const GC_Club_BuyChallenge_Info_Msg& msg) {
  if (auto castle = GetCastleInfo(msg.castleId)) castle->challenge = msg.challenge;
  ReceiveData(CLUB_BATTLE_BUY_CHALLENGE, msg.challenge);
}
static void GC_Club_Level_Info(const GC_Club_Level_Info_Msg& msg) {
  battle->openLevel = msg.openLevel;
  battle->fightLevel = msg.activeLevel;
  battle->selectLevel = msg.selectLevel;
  ReceiveData(CLUB_BATTLE_SEL_LEVEL, msg.openLevel, msg.selectLevel);
}
static void GC_Club_Battle_Inspire(const GC_Club_Battle_Inspire_Msg& msg) {
  battle->myInspireCount = msg.clubHeroInspireInfo.inspireCount;
  ReceiveData(CLUB_BATTLE_MY_INSPIRE, msg);
}
static void GC_Club_Battle_InspireList(const GC_Club_Battle_InspireList_Msg& msg) {
  for (auto& one : msg.clubHeroInspireInfoList) CreateHeroHelpInfo(one.rolekey).insprieCount = one.inspireCount;
  ReceiveData(CLUB_BATTLE_ALL_INSPIRE);
}
static void GC_Club_HeroHelpList_Show(const GC_Club_HeroHelpList_Show_Msg& msg) {
  battle->heroHelpInfos.clear();
  battle->myInspireCount = 0;
  TakeMyPlace(-1, 0);
  for (auto& lent : msg.clubHeroHelpInfoList) Take(lent);
  ReceiveData(CLUB_BATTLE_HERO_UPDATE);
}
static void GC_Club_Help_Hero(const GC_Club_Help_Hero_Msg& msg) {
  Take(msg.clubHeroHelpInfo);
  IsMine(msg.clubHeroHelpInfo.rolekey) ? ReceiveData(CLUB_BATTLE_MY_HERO, true) : ReceiveData(CLUB_BATTLE_HERO_UPDATE);
}
static void GC_Club_Help_Hero_Update(const GC_Club_Help_Hero_Update_Msg& msg) {
  for (auto& change : msg.clubHeroHelpChangeList) {
    if (IsMine(change.rolekey)) TakeMyPlace(change.castleId, change.isComplete);
    auto& lent = CreateHeroHelpInfo(change.rolekey);
    lent.castleId = change.castleId;
    lent.isComplete = change.isComplete;
  }
  ReceiveData(CLUB_BATTLE_HERO_UPDATE);
}
static void GC_Club_Help_Hero_Delete(const GC_Club_Help_Hero_Delete_Msg& msg) {
  auto gone = std::erase_if(battle->heroHelpInfos, [&](auto& lent) { return lent->rolekey == msg.rolekey; });
  if (gone == 0) Log::Error(Str("ReceiveHeroDelete cannot find roleKey=", msg.rolekey));
  ReceiveData(CLUB_BATTLE_HERO_UPDATE);
}
// Says whether it has changed; the first one is no change.
static void GC_Club_Battle_Status(const GC_Club_Battle_Status_Msg& msg) {
  int before = std::exchange(battle->clubBattleStatus, msg.status);
  ReceiveData(CLUB_BATTLE_STATUS, before != CLUB_BATTLE_STATUS_INIT && before != msg.status);
}
static void GC_Club_Battle_Rank(const Ptr<GC_Club_Battle_Rank_Msg>& msg) { ReceiveData(CLUB_BATTLE_CLUB_RANK, msg); }
static void GC_Club_Battle_HeroIn(const GC_Club_Battle_HeroIn_Msg& msg) {
  if (msg.castleId == battle->myCastleId) return ReceiveData(CLUB_BATTLE_HERO_IN, msg.clubWaveType);
  Log::Error(Str("ReceiveBattleHeroIn: myCastleId=", battle->myCastleId, " msg.castleId=", msg.castleId));
}
static void GC_Club_Battle_Challenge(const GC_Club_Battle_HeroIn_Msg& msg) {  // the duel comes by itself
  if (msg.castleId != battle->myCastleId)
    Log::Error(Str("ReceiveBattleChallenge: CastldID", msg.castleId, " != myCastleID", battle->myCastleId));
}
static void GC_Club_Battle_FirstKill(const GC_Club_Battle_FirstKill_Msg& msg) {
  *firstKillMsg = msg;
  ReceiveData(CLUB_BATTLE_FIRST_KILL);
}
}  // namespace ClubBattleGCHandler

MESSAGES(ClubBattleGCMessage);
void ClubBattleGCMessage::CollectObservers() {
  using namespace ClubBattleGCHandler;
  On(21001, GC_Club_Enter_Battle);
  On(21002, GC_Club_Pvp_Rank);
  On(21004, GC_Club_BuyChallenge_Info);
  On(21006, GC_Club_Level_Info);
  On(21008, GC_Club_Battle_Inspire);
  On(21010, GC_Club_Battle_InspireList);
  On(21011, GC_Club_HeroHelpList_Show);
  On(21014, GC_Club_Help_Hero);
  On(21018, GC_Club_Help_Hero_Update);
  On(21019, GC_Club_Help_Hero_Delete);
  On(21021, GC_Club_Battle_Status);
  On(21023, GC_Club_Battle_Rank);
  On(21026, GC_Club_Battle_HeroIn);
  On(21028, GC_Club_Battle_Challenge);
  On(21031, GC_Club_Battle_FirstKill);
}

ENTERS(GS_CLUB_BATTLE, RequestBattleStatus());
