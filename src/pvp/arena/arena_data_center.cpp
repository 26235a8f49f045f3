/*
 * Holds the player's view of the arena and sends his requests. Answers with the list pass through
 * OnArenaDataReceived, which merges the players, notes a gain in rank, rebuilds the player's own
 * entry and then publishes ARENA_DATA. A challenge stores the rival first and asks for the list
 * afterwards, so that a better rank can be shown together with the player it was taken from. The
 * own entry exists twice, as myArenaInfo and inside the sorted list, and UpdateMyArenaInfo brings
 * both together.
 */
#include "pvp/arena/arena_data_center.h"

#include "battle/duel/pvp_data_center.h"
#include "core/localization.h"
#include "core/notices.h"
#include "hero/hero_data_center.h"
#include "hero/lineup/ids.h"
#include "net/data_bus.h"
#include "player/functions.h"
#include "player/go_to.h"
#include "player/own_pet.h"
#include "player/role_data_center.h"
#include "scene/game_state.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"
#include "ui/ids.h"
#include "ui/panel.h"
#include "ui/purse.h"

using NorvikLocalization::Get;

namespace ArenaDataCenter {
PerPlayer<Arena> arena;

namespace {
ENTERS(GS_ARENA, RequestArenaList(true));
WHEN_OPENED(Functions::Arena, RequestArenaList(false));
// Players who haven't unlocked the arena send no request.
FETCH(ARENA_DATA, if (RoleDataCenter::IsFunctionOpened(Functions::Arena)) ArenaCGMessage::CG_Show_Arena(true));
AT_START {
  EnterLead(UIPanelDefine::ArenaPanel, [](const Args&) {
    Open();
    return true;
  });
}
// Another line-up may have another strongest hero, so the player's entry is rebuilt before the
// listeners are told.
ANSWERS(showMyFormation, [] {
  UpdateMyArenaInfo();
  DynamicDataCenter::ReceiveData(EmDataType::ARENA_DATA);
});

// Needs a list that is sorted by rank and keeps it so. An equal rank goes behind those already
// there: a new 5 in 3, 5, 9 lands between 5 and 9.
void AddArenaInfo(const ArenaInfo& info) {
  auto& list = arena->arenaInfoList;
  list.insert(std::ranges::upper_bound(list, info.rank, {}, &ArenaInfo::rank), info);
}
// Updates the list. Later messages say less about players who are known already, so the rest is kept.
void UpdatePlayerList(const std::vector<ArenaInfo>& told) {
  auto& list = arena->arenaInfoList;
  for (auto& info : told) {
    auto known = std::ranges::find(list, info.roleKey, &ArenaInfo::roleKey);
    if (known == list.end()) {
      AddArenaInfo(info);
      continue;
    }
    // Copied first, because erasing ends the life of the entry. It is inserted anew since its rank
    // may have changed, say from 7 to 4, and would then break the order.
    auto player = *known;
    list.erase(known);
    player.name = info.name;
    player.image = info.image;
    player.lv = info.lv;
    player.fightPower = info.fightPower;
    player.rank = info.rank;
    // An empty hero list means that nothing was said about the heroes, so the known ones stay.
    if (!info.arenaHeroList.empty()) player.arenaHeroList = info.arenaHeroList;
    AddArenaInfo(player);
  }
  // Whoever isn't in the message leaves the list, except the player himself, whose entry
  // UpdateMyArenaInfo looks after.
  std::erase_if(list, [&](auto& player) {
    return player.roleKey != Session::roleKey && std::ranges::find(told, player.roleKey, &ArenaInfo::roleKey) == told.end();
  });
}
// The first obstacle ends the check and tells the player about it; a lack of energy opens the
// purchase panel instead of showing a text.
bool MayFight(const ArenaInfo& rival, bool isDuel) {
  auto refuse = [](const std::string& text) {
    UIPopTipsManager::PopText(text);
    return false;
  };
  if (IsFailureCDing()) return refuse(Get("Arena_ChallengeCding"));
  if (isDuel && rival.roleKey == Session::roleKey) return refuse("Cannot challenge yourself!");
  if (RoleDataCenter::GetMoneyNum(ItemKinds::Energy, 0) < StaticDataCenter::GetConstVO()->role.energyConsumption) {
    OpenPanel(UIPanelDefine::StrengthEnergyBuyPanel, ItemKinds::Energy);
    return false;
  }
  // refuse returns false, so the result is false without a hero, and the text appears in that case
  // alone.
  return HasHeroInFormation() || refuse(Get("NoneHeroONTower"));
}
}  // namespace

void AskForList(bool wait) {
  // Remembers the request in news, from which Open takes it.
  AskUntilTold([wait] { return arena->news = ArenaCGMessage::CG_Show_Arena(wait); });
}
bool HasArenaInfo() { return arena->myArenaInfo.has_value(); }
int GetMyRank() { return HasArenaInfo() ? arena->myArenaInfo->rank : 0; }
void RequestArenaList(bool wait) {
  RequestArenaEmbattle(wait);
  AskForList(wait);
}
void Open() {
  // Read before the request, so that it tells what was known when the player tapped.
  bool isKnown = HasArenaInfo();
  AskForList(true);
  if (isKnown)
    OpenPanel(UIPanelDefine::ArenaPanel);
  else
    arena->opening = arena->news;
}
void Refresh() {
  arena->refreshRest = 5000;
  AskForList(true);
}

// Updates the player's own entry. The strongest hero of his line-up represents him.
void UpdateMyArenaInfo() {
  auto& role = RoleDataCenter::Info();
  auto& mine = arena->myArenaInfo;
  // Before the first list there is no entry to update. The rank, club flag and worship count come
  // from that message and aren't touched here.
  if (!mine) return;
  mine->roleKey = role.roleKey;
  mine->name = role.name;
  mine->image = role.image;
  mine->lv = role.lv;
  mine->vipLevel = role.vipLv;
  mine->fightPower = role.fightpower;
  mine->showBuleVipState = role.showBuleVipState;
  mine->showBuleVipLevel = role.showBuleVipLevel;
  mine->showYellowVipState = role.showYellowVipState;
  mine->showYellowVipLevel = role.showYellowVipLevel;
  mine->godBeast = ownPet();
  // The entry carries one hero at most, and none if no slot of the line-up holds a known hero. Of
  // two equally strong heroes the earlier slot wins.
  mine->arenaHeroList.clear();
  Ptr<HeroData> best;
  for (auto& slot : GetMyFormation())
    if (auto hero = HeroDataCenter::GetHeroDataByHeroKey(slot.heroKey);
        hero && (!best || hero->heroServerData->fightPower > best->heroServerData->fightPower))
      best = hero;
  if (best) {
    auto& hero = *best->heroServerData;
    mine->arenaHeroList.push_back({.key = hero.key,
                                   .heroId = hero.heroId,
                                   .lv = hero.lv,
                                   .traitLv = best->heroTmpl->star,
                                   .fightPower = hero.fightPower,
                                   .skinList = hero.skinList});
  }
  // Removes the old copy by its key and inserts the new one, because the rank may have changed and
  // the list must stay sorted.
  std::erase_if(arena->arenaInfoList, [&](auto& player) { return player.roleKey == mine->roleKey; });
  AddArenaInfo(*mine);
}
void OnArenaDataReceived(const GC_Show_Arena_Msg& msg) {
  auto& now = *arena;
  now.arenaLv = msg.arenaLv;
  now.isNewEnter = msg.isNewEnter;
  now.appleStatus = msg.applyStatus;
  now.isOffered = msg.applyStatus == CanApply;
  now.rest = msg.loseCdTime;
  now.warshipList = {msg.isWorship.begin(), msg.isWorship.end()};
  UpdatePlayerList(msg.arenaInfoList);
  // Has to be read before the new rank is stored below. It is 0 with the first message.
  int before = GetMyRank();
  if (!now.myArenaInfo) now.myArenaInfo.emplace();
  now.myArenaInfo->clubFlag = msg.clubFlag;
  now.myArenaInfo->worshipNum = msg.myWorshipNum;
  now.myArenaInfo->rank = msg.rank;
  // A change from 8 to 5 gives 3. The first list, a rank of 0 and a loss of rank count as no gain
  // and leave an earlier gain that is still to be shown.
  if (before > 0 && msg.rank > 0 && msg.rank < before) now.rankUp = before - msg.rank;
  if (now.rankUp == 0) now.rival.reset();
  UpdateMyArenaInfo();
  // Opens the panel for the request that Open is waiting for; a list that answers another request
  // leaves it closed.
  if (now.opening.IsBeingAnswered()) OpenPanel(UIPanelDefine::ArenaPanel);
  DynamicDataCenter::ReceiveData(EmDataType::ARENA_DATA);
}

void OnRecordBroken(const GC_Arena_History_Msg& msg) { arena->breakRecordAward = msg; }

int64_t LoseCdLeft() { return arena->rest.Left(); }
bool IsFailureCDing() { return LoseCdLeft() > 0; }
int64_t RefreshCdLeft() { return arena->refreshRest.Left(); }
void Challenge(const ArenaInfo& rival) {
  auto& duel = *PvpDataCenter::duel;
  duel.enemyPower = rival.fightPower;
  duel.enemyRank = rival.rank;
  if (!MayFight(rival, true)) return;
  // Stored before the request, since the list that follows the fight decides whether the rival is
  // still needed.
  arena->rival = rival;
  PvpDataCenter::Await({.pvpType = EmPVPType::Arena});
  ArenaCGMessage::CG_Challenge_Arena(rival.roleKey, true).Then([] { AskForList(false); });
}
void ChallengeFiveTimes(const ArenaInfo& rival) {
  // Five fights at once are for rivals of a worse rank: rank 5 may pick 9, but neither 3 nor
  // himself.
  if (GetMyRank() >= rival.rank) return Log::Info("your rank is not higher than the choose one");
  if (!MayFight(rival, false)) return;
  // The player may have to wait after a defeat.
  ArenaCGMessage::CG_Challenge_Arena_Sweep(rival.roleKey, true).IfRefused([] { AskForList(false); });
}

Row<ArenaRewardTemplateVO> GetArenaAwardTemplateByRank(int rank) { return ArenaRewardTemplateVO::OfRank(rank, arena->arenaLv); }
bool HasWarshiped(int rank) { return arena->warshipList.contains(rank); }
bool IsAllWarship() { return std::ssize(arena->warshipList) == bestRanks; }
bool CanWorship(int rank) { return rank >= 1 && rank <= bestRanks && !HasWarshiped(rank); }
// Marks the rank and changes the player's count by 1 or -1, so a second call with the opposite
// sign takes the first one back.
static void CountWorship(int64_t roleKey, int rank, int by) {
  by > 0 ? void(arena->warshipList.insert(rank)) : void(arena->warshipList.erase(rank));
  for (auto& player : arena->arenaInfoList)
    if (player.roleKey == roleKey) player.worshipNum += by;
}
void Worship(int rank) {
  // Collected before anything is counted, because CountWorship changes the set that CanWorship
  // reads. The keys also find the players again if the list has changed by the time of a refusal.
  std::vector<std::pair<int64_t, int>> worshipped;  // keys and ranks
  for (auto& player : arena->arenaInfoList)
    if (CanWorship(player.rank) && (rank == 0 || rank == player.rank)) worshipped.emplace_back(player.roleKey, player.rank);
  if (worshipped.empty()) return;
  // Captures a copy, since a refusal arrives after Worship has returned.
  auto count = [worshipped](int by) {
    for (auto& [roleKey, place] : worshipped) CountWorship(roleKey, place, by);
    DynamicDataCenter::ReceiveData(EmDataType::ARENA_DATA);
  };
  // Shows the worship at once instead of waiting for the server; a refusal undoes the same players
  // and publishes the data again.
  count(1);
  ArenaCGMessage::CG_Arena_Worship(rank, true).IfRefused([count] { count(-1); });
}
}  // namespace ArenaDataCenter

using namespace ArenaDataCenter;
namespace ArenaGCHandler {
// Tells the player of the success and any gold; Worship has already done the counting.
static void GC_Arena_Worship(const GC_Arena_Worship_Msg& message) {
  Tip("Arena_WarshipSuccess");
  if (message.gold >= 1) UIPopTipsManager::PopText(Str(Get("OrnamentResult_GetGold"), " ", message.gold));
}
}  // namespace ArenaGCHandler

MESSAGES(ArenaGCMessage);
void ArenaGCMessage::CollectObservers() {
  On(OnArenaDataReceived);
  On(OnRecordBroken);
  On(ArenaGCHandler::GC_Arena_Worship);
  On<GC_Update_ArenaLoseCdTime_Msg>();
  On<GC_Arena_Apply_Msg>();
  On<GC_Arena_Enter_New_Msg>();
  On<GC_Arena_Not_Apply_Msg>();
}
