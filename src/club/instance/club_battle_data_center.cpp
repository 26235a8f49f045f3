/*
 * Answers questions about the castles and lent heroes held in the shared battle state, and sends
 * the player's requests to the server. Castles are found by id or by slot, and the heroes of a
 * castle are filtered from one common list on each call. The only parts of the state written here
 * are the hero positions at the player's own castle. Some requests are chained: a refused
 * challenge asks for the status and then for the castles, so that the state can be brought up to
 * date.
 */
#include "club/instance/club_battle_data_center.h"

#include "core/text.h"
#include "net/server_time.h"
#include "scene/game_state.h"
#include "staticdata/static_data_center.h"

namespace ClubBattleDataCenter {
// Castle 23 is in slot 2. An id that ends in 0 gives -1, which turns into a huge number when cast
// to size_t and so fails the bounds check in CastleInPlaceOf.
int SlotOf(int castleId) { return castleId % 10 - 1; }

bool IsFighting() { return battle->clubBattleStatus == CLUB_BATTLE_STATUS_FIGHTING; }
bool IsTimeForFights() {
  auto rules = StaticDataCenter::GetClubConstVO();
  constexpr int64_t day = 86'400'000;
  // The remainder is the time since midnight in milliseconds; 01:00 is 3'600'000. The two limits
  // in the table are compared with it directly, so they need the same unit. At closeTime itself
  // the fights are already over.
  int64_t time = SystemDataCenter::GetRemoteServerDateTime().Milliseconds() % day;
  return time >= rules->battleTime && time < rules->closeTime;
}
// The status is stored before its event goes out, so IsFighting already speaks of the new phase
// here.
bool HaveFightsEnded(const Args& news) { return !news.empty() && news.Get<bool>(0) && !IsFighting(); }
// Castle 0 counts too: the hero is lent, though not placed yet.
bool IsMyHeroHelped() { return battle->myCastleId >= 0; }
Ptr<ClubCastleInfo> GetCastleInfo(int castleId) {
  for (auto& castle : battle->clubCastleInfos)
    if (castle && castle->castleId == castleId) return castle;
  // Ids of 0 and below stand for no castle or no place yet, which is an ordinary state, so they
  // return empty without an error in the log.
  if (castleId > 0) Log::Error(Str("GetCastleInfo not find CastleID=", castleId));
  return nullptr;
}
Ptr<ClubCastleInfo> GetMyCastleInfo() { return GetCastleInfo(battle->myCastleId); }
Ptr<ClubCastleInfo> CastleInPlaceOf(int castleId) {
  auto slot = static_cast<size_t>(SlotOf(castleId));
  return slot < battle->clubCastleInfos.size() ? battle->clubCastleInfos[slot] : nullptr;
}
int GetNextCastle(int castleId, bool revert) {
  auto& castles = battle->clubCastleInfos;
  int count = static_cast<int>(castles.size()), slot = SlotOf(castleId);
  for (int steps = 1; steps < count; ++steps) {
    // Going back is a step of count - 1 round the ring: with four slots, slot 0 leads to (0 + 3) %
    // 4 = 3. Empty slots are passed over, and if no other castle is found, the given id comes
    // back.
    slot = (slot + (revert ? count - 1 : 1)) % count;
    if (auto& castle = castles.at(static_cast<size_t>(slot))) return castle->castleId;
  }
  return castleId;
}
std::vector<Ptr<ClubHeroHelpInfo>> GetCastleHeroList(int castleId) {
  if (castleId < 0) castleId = battle->myCastleId;
  std::vector<Ptr<ClubHeroHelpInfo>> heroes;
  // Still negative means that the player has no castle. Without this return, the filter would
  // collect the records whose castleId is -1, those of members without a lent hero.
  if (castleId < 0) return heroes;
  std::ranges::copy_if(battle->heroHelpInfos, std::back_inserter(heroes), [=](auto& lent) { return lent->castleId == castleId; });
  // Heroes of equal power keep their order from heroHelpInfos, so lists don't reshuffle between
  // calls.
  std::ranges::stable_sort(heroes, std::greater<>(), [](auto& lent) { return lent->heroDetailed->fightPower; });
  return heroes;
}
int GetHeroHelpNumber(int castleId) { return static_cast<int>(GetCastleHeroList(castleId).size()); }
int GetHeroPassNumber(int castleId) {
  return static_cast<int>(
      std::ranges::count(GetCastleHeroList(castleId), BATTLE_PASSED, [](auto& lent) { return lent->isComplete; }));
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

void ReturnToCastles() { ClubDataCenter::club->clubInfo ? Main::StartClubBattleScene() : Main::StartCityScene(); }
Asked RequestBattleStatus() { return ClubBattleCGMessage::CG_Club_Battle_Status(ClubId(), true); }
Asked RequestEnterBattle() { return ClubBattleCGMessage::CG_Club_Enter_Battle(ClubId(), true); }
// Before the fights castleId plays no part: the request then covers the lent heroes of the whole
// club.
Asked RequestEnterCastle(int castleId) {
  return IsFighting() ? ClubBattleCGMessage::CG_Club_Battle_Show_Inspire(ClubId(), castleId, true)
                      : ClubBattleCGMessage::CG_Club_Battle_Show_Help_Hero(ClubId(), false);
}
// The castles are requested only if the status request was taken; a refusal ends the chain.
void LookAgain() { RequestBattleStatus().IfTaken(RequestEnterBattle); }
void RequestChallenge(WaveType type) {
  ClubBattleCGMessage::CG_Club_Battle_Challenge(ClubId(), battle->myCastleId, type, true).IfRefused(LookAgain);
}
void RequestHeroInfo(int64_t roleKey) { ClubBattleCGMessage::CG_Club_Get_Help_Hero(ClubId(), roleKey, true); }
}  // namespace ClubBattleDataCenter

ENTERS(GS_CLUB_BATTLE, ClubBattleDataCenter::RequestBattleStatus());
