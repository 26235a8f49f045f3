/*
 * Keeps the player's view of the all-star tournament and carries the traffic with the server.
 * Functions in AllStarDataCenter send challenges and bets and choose the panel that suits the
 * present stage. Answers reach the handlers in AllstarGCHandler, many of which store them in the
 * shared `allStar` and then announce a data type for the panels to redraw. Others pass a message
 * straight to a panel or show a tip. The step of the tournament is unknown until its first message
 * arrives, so the functions that choose panels and buttons allow for its absence.
 */
#include "pvp/allstar/allstar.h"

#include "battle/duel/pvp_data_center.h"
#include "core/localization.h"
#include "core/notices.h"
#include "hero/opponents/opponent.h"
#include "net/data_bus.h"
#include "net/messages.h"
#include "player/city_buttons.h"
#include "player/functions.h"
#include "player/ids.h"
#include "player/other_player.h"
#include "player/shops/combine_shops.h"
#include "pvp/allstar/edition.h"
#include "pvp/allstar/ids.h"
#include "pvp/ids.h"
#include "pvp/replay/pvp_result.h"
#include "scene/game_state.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/static_data_center.h"
#include "ui/panel.h"
#include "ui/red_points.h"

using NorvikLocalization::Get;

namespace AllStarDataCenter {
PerPlayer<AllStar> allStar;

// The first edition has nothing before it, so a rest with sortId 1 doesn't count, while one with
// sortId 2 does. An unknown step gives false.
bool IsBetweenEditions() {
  auto& step = allStar->allStarIsOpen;
  return step && step->stage == GC_AllStar_GetStep_Msg::Rest && step->sortId > 1;
}
const char* CurrentPanel() {
  auto& step = allStar->allStarIsOpen;
  // The last ranking is skipped if GC_AllStar_EightStrong has found it empty during this stage.
  // The choice then falls through to the warm-up panel.
  if (IsBetweenEditions() && allStar->stepWithoutBest != step->stage) return UIPanelDefine::UIAllStarLastRankPanel;
  return step && step->stage > GC_AllStar_GetStep_Msg::WarmUp ? UIPanelDefine::AllStarChampionBattlePanel
                                                              : UIPanelDefine::UIAllStarPreheatPanel;
}
bool GetAllStarButtonIsOpen() {
  auto& step = allStar->allStarIsOpen;
  // True only if the step is known, which is what lets the next line read its countdown. With an
  // unknown step the button counts as open.
  bool isFirstRest = step && step->sortId == 1 && step->stage == GC_AllStar_GetStep_Msg::Rest;
  return !isFirstRest || step->countDown.Left() <= StaticDataCenter::GetAllStarVO()->entryDisplay;
}
// The call inside needs its leading `::`, because the bare name would find this function, which
// takes no argument.
void OpenShop() {
  if (RoleDataCenter::IsFunctionOpened(Functions::Shop))
    ::OpenShop(CombineShopType::ALLSTARSHOP);
  else
    Tip("ArenaNew_shopNotOpen");
}
std::string StageName(int stage) { return Get(AllStarStage::Name(stage)); }
std::string GetCurFightstateDes(int stage) { return Get(Str("allstarstage", stage)); }
// Rank 0 or below reads as unranked, 1000 is still written out, and 1001 becomes "1000+".
std::string PlaceText(int rank) {
  constexpr int told = 1000;
  if (rank < 1) return Get("RankingNew_NoRank");
  return rank > told ? "1000+" : std::to_string(rank);
}

void Challenge(const ArenaInfo& opponent) {
  constexpr int64_t second = 1000;
  // With no battle left, the player is offered more and nothing is sent or remembered.
  if (allStar->allstarData.leftBattleNum == 0) {
    OpenPanel(UIPanelDefine::UIAllStarBuyChallege);
    return;
  }
  auto& duel = *PvpDataCenter::duel;
  duel.enemyPower = opponent.fightPower;
  duel.enemyRank = opponent.rank;
  allStar->rival = opponent;
  // The kind of the fight, with its way back to AllStarPanel, is set before the request goes out,
  // so it is in place when the answer comes.
  PvpDataCenter::Await(DuelFrom(UIPanelDefine::AllStarPanel));
  auto asked = AllstarCGMessage::CG_Challenge_AllStar(opponent.rank, true);
  asked.IfRefused([] { AllstarCGMessage::CG_Show_AllStar(true); });  // another stage may have begun
  asked.IfTaken([] {
    // The setting is in seconds and is stored in milliseconds, so 3 becomes 3000.
    allStar->untilFight = StaticDataCenter::GetAllStarVO()->arenaFightingCD * second;
    // GC_Show_AllStar clears the rival, so it may be gone by the time the challenge is accepted.
    if (!allStar->rival) return;
    // Another player may have taken that place since the list was sent.
    auto& met = PvpDataCenter::duel->rightInfo;
    allStar->rival->name = met.name;
    allStar->rival->lv = met.level;
  });
}

void StartCityAllStarEnterScene() {
  // The player may have left the all-star scene by now, and then nothing must pull them out of
  // where they are.
  if (Main::curState != Main::GS_ALLSTAR) return;
  Main::SetChangeScenePanel(UIPanelDefine::AllStarEnterPanel);
  Main::StartCityScene();
}
// Returns an action for later instead of opening the panel now. The key is copied into it, so the
// caller's variable may go away.
std::function<void()> LineUpOf(int64_t roleKey) {
  return [roleKey] { OpenPanel(UIPanelDefine::OtherPlayerInfoPanel, roleKey, OtherPlayerInfoType::AllStar); };
}
// Copies the fields that both kinds of player message share. The others keep their defaults, and
// ReceiveChampionOthers adds the club flag and the two VIP states afterwards.
template <class Bean>
static ArenaInfo InfoOf(const Bean& player) {
  return {.roleKey = player.roleKey,
          .name = player.roleName,
          .image = player.image,
          .lv = player.roleLevel,
          .vipLevel = player.roleVip,
          .clubName = player.clubName,
          .godBeast = player.godBeast,
          .moduleInfos = player.moduleInfos,
          .arenaHeroList = player.heroInfoList};
}
void ReceiveChampionOthers(const AllStarRoleInfo& player) {
  auto info = InfoOf(player);
  info.clubFlag = player.clubFlag;
  info.showBuleVipState = player.showBuleVipState;
  info.showBuleVipLevel = player.showBuleVipLevel;
  info.showYellowVipState = player.showYellowVipState;
  info.showYellowVipLevel = player.showYellowVipLevel;
  OtherPlayerDataCenter::ShowLineup(info, true);
}
void ReceiveEightStrong(const AllStarEightStrongBean& player) { OtherPlayerDataCenter::ShowLineup(InfoOf(player), true); }
// The hero with the highest power, the first of them on a tie, or null for an empty list. The
// pointer leads into the player's own list, so it is good only as long as that list lives
// unchanged.
const ArenaHeroInfo* GetAllStarEightStrongArenaHeroInfo(const AllStarEightStrongBean& player) {
  auto best = std::ranges::max_element(player.heroInfoList, {}, &ArenaHeroInfo::fightPower);
  return best == player.heroInfoList.end() ? nullptr : &*best;
}

constexpr int knockout = 1;  // the only stage on which players can bet
// Remembers the pairing, because both betting functions below read it from `allStar`. It must have
// two players, since `at` throws for a shorter list.
void RequestGuessInfo(const AllstarBattleInfo& pairing) {
  allStar->curGuessBattle = pairing;
  auto& players = pairing.allStarRoleList;
  AllstarCGMessage::CG_AllStar_BetInfo(knockout, pairing.group, pairing.round, players.at(0).roleKey, players.at(1).roleKey,
                                       true);
}
// A bet on a player whom the caller names. The result and the amount, which BetOnOutcome takes as
// parameters, are fixed here at 0 and 1.
void GuessToServer(AllStarBet betType, int64_t betPlayer) {
  auto& pairing = allStar->curGuessBattle;
  if (pairing.allStarRoleList.size() < 2) return;  // no pairing was chosen
  AllstarCGMessage::CG_AllStar_Bet(knockout, pairing.group, pairing.round, betPlayer, pairing.allStarRoleList[1].roleKey,
                                   static_cast<int32_t>(betType), 0, 1, true);
}
void BetOnOutcome(int32_t betType, int32_t betResult, int32_t betNum) {
  constexpr int onTheScore = 1, guestWins = 2;
  auto& pairing = allStar->curGuessBattle;
  auto& players = pairing.allStarRoleList;
  if (players.size() < 2) return;
  auto score = betType == onTheScore ? AllStarScoreTemplateVODataCenter::GetTemplateVO(betResult) : nullptr;
  // Works out which player the bet backs. A score of 1 to 2 backs the guest, while 2 to 1 or a
  // draw backs the first player. For other types of bet, result 2 means the guest. The answer is
  // then used as an index, false for players[0] and true for players[1].
  bool isOnGuest = score ? score->scoreLeft < score->scoreRight : betResult == guestWins;
  AllstarCGMessage::CG_AllStar_Bet(knockout, pairing.group, pairing.round, players[isOnGuest].roleKey, players[1].roleKey,
                                   betType, betResult, betNum, true);
}
Row<AllstarBettingTemplateVO> GetBetData(AllStarBet betType) {
  auto& game = allStar->allStarChampionGameData;
  // Until the data of the championship has arrived, no row matches.
  return AllstarBettingTemplateVODataCenter::First(
      [&](auto& row) { return game && row.BettingRotation == game->curRound && row.bettingType == static_cast<int>(betType); });
}

FightKind DuelFrom(const char* panel) {
  return {.battleType = Main::ALLSRAR_BATTLE, .pvpType = EmPVPType::Arena, .wayBack = Main::BackTo(panel), .showDuelResult = [] {
            Main::LeaveFight();
            return true;
          }};  // a replay ends without a screen for its result
}

// Lights the tournament's red dot once in each run of the game. Buttons that are created later don't light up.
static void DispatchAllStarRedPoint() {
  static bool AllStarRedPointFlag = false;
  // The exchange sets the flag and returns its old value, so only the first call gets past this
  // line.
  if (std::exchange(AllStarRedPointFlag, true)) return;
  // Reads the step without a check, so it must be stored before this function is called, as
  // GC_AllStar_GetStep does.
  int stage = allStar->allStarIsOpen->stage;
  RedPointManager::Publish(
      "AllStarOpen", stage >= GC_AllStar_GetStep_Msg::WarmUp && stage <= std::ssize(StaticDataCenter::GetAllStarVO()->stages));
  RedPointManager::eventDispatcher.DeleteKey("AllStarOpen");
}
// Before the first edition, the city's button only appears shortly before it begins.
OFFERED(Functions::AllStar, GetAllStarButtonIsOpen());
}  // namespace AllStarDataCenter

namespace AllstarGCHandler {
using namespace AllStarDataCenter;
static void GC_Show_AllStar(const GC_Show_AllStar_Msg& message) {
  // Must be taken before the old data is overwritten. Going from rank 120 to 95 gives 25, and a
  // positive number means the player rose.
  auto places = int64_t{allStar->allstarData.rank} - message.rank;
  int now = allStar->allStarIsOpen ? allStar->allStarIsOpen->sortId : 0;
  // Stores the present edition and compares it with the one of the last ranks in a single step.
  // Ranks from two editions can't be compared, so a change between them isn't told as a rise.
  bool isSameEdition = std::exchange(edition->ofRanks, now) == now;
  allStar->allstarData = message;
  // A new rank of 0 means no rank. Without that check, falling from 50 to 0 would look like a rise
  // of 50 places.
  if (places > 0 && message.rank > 0 && isSameEdition) {
    allStar->rankUp = static_cast<int>(places);
    OpenPanel(UIPanelDefine::AllStarRankUpPanel);
  }
  // The opponent was picked from the list that this message replaces.
  allStar->rival.reset();
  DynamicDataCenter::ReceiveData(EmDataType::ALLSTAR_DETAIL);
}
static void GC_Update_AllStarLoseCdTime(const GC_Update_AllStarLoseCdTime_Msg& message) {
  allStar->allstarData.loseCdTime = message.loseCdTime;
  DynamicDataCenter::ReceiveData(EmDataType::ALLSTAR_DETAIL);
}
// Like its neighbours, replaces only the part that the message brings and keeps the rest of
// allstarData. They announce the same data type as the full message, so listeners need no separate
// path.
static void GC_Update_AllStarList(const GC_Update_AllStarList_Msg& message) {
  allStar->allstarData.arenaInfoList = message.arenaInfoList;
  DynamicDataCenter::ReceiveData(EmDataType::ALLSTAR_DETAIL);
}
static void GC_AllStar_BuyBattle(const GC_AllStar_BuyBattle_Msg& message) {
  allStar->allstarData.leftBattleNum = message.leftBattleNum;
  allStar->allstarData.buyNum = message.buyNum;
  DynamicDataCenter::ReceiveData(EmDataType::ALLSTAR_DETAIL);
}
// Taken by value, so that the lists can be sorted in place and then moved into storage. Editions
// run from the highest sortId down, while stages and ranks run upwards. Equal entries keep the
// server's order.
static void GC_AllStar_Rank_List(GC_AllStar_Rank_List_Msg message) {
  std::ranges::stable_sort(message.allStarList, std::greater<>(), &AllStarGameBean::sortId);
  // Within the loop `edition` is the loop's own variable and hides the global one that
  // GC_Show_AllStar uses.
  for (auto& edition : message.allStarList) {
    std::ranges::stable_sort(edition.allStarLevelList, {}, &AllStarLevelBean::rankType);
    for (auto& stage : edition.allStarLevelList) std::ranges::stable_sort(stage.rankList, {}, &AllStarRankBean::rank);
  }
  allStar->allStarRankData = std::move(message);
  DynamicDataCenter::ReceiveData(EmDataType::ALLSTAR_RANKING);
}
static void GC_AllStar_ChampionGame(GC_AllStar_ChampionGame_Msg message) {
  std::ranges::stable_sort(message.championGameList, {}, &AllstarBattleInfo::group);
  // In the groups listed here the two players change sides. A pairing without exactly two players
  // is left as it is. A group listed twice would be swapped back.
  for (int group : StaticDataCenter::GetAllStarVO()->locationSwitching)
    for (auto& pairing : message.championGameList)
      if (pairing.group == group && pairing.allStarRoleList.size() == 2)
        std::swap(pairing.allStarRoleList[0], pairing.allStarRoleList[1]);
  allStar->allStarChampionGameData = std::move(message);
  DynamicDataCenter::ReceiveData(EmDataType::ALLSTAR_CHAMPION_DETAIL);
}
static void GC_AllStar_Entrance(const GC_AllStar_Entrance_Msg& message) {
  allStar->entranceData = message;
  DynamicDataCenter::ReceiveData(EmDataType::ALLSTAR_ENTERINFO);
}
static void GC_AllStar_BetLog(GC_AllStar_BetLog_Msg message) {
  // The latest bets come first.
  std::ranges::stable_sort(message.betLogList, std::greater<>(), &AllStarBetLog::time);
  allStar->allStarBetLogData = std::move(message);
  DynamicDataCenter::ReceiveData(EmDataType::ALLSTAR_GUESSHISTORY);
}
static void GC_AllStar_EightStrong(GC_AllStar_EightStrong_Msg message) {
  std::ranges::stable_sort(message.rankList, {}, &AllStarEightStrongBean::rank);
  allStar->lastBest = std::move(message.rankList);
  bool isKnown = !allStar->lastBest.empty();
  // An empty list marks the present stage as having no best players, which turns CurrentPanel away
  // from the last ranking. A filled list clears the mark with 0.
  allStar->stepWithoutBest = isKnown || !allStar->allStarIsOpen ? 0 : allStar->allStarIsOpen->stage;
  if (isKnown) return DynamicDataCenter::ReceiveData(EmDataType::ALLSTAR_EIGHTSTRONG);
  // Reached only with an empty list: the ranking panel would have nothing to show, so the warm-up
  // panel takes its place.
  UIPanelManagerLocal::instance->ClosePanel(UIPanelDefine::UIAllStarLastRankPanel);
  OpenPanel(UIPanelDefine::UIAllStarPreheatPanel);
}
static void GC_AllStar_GetStep(const GC_AllStar_GetStep_Msg& message) {
  // The mark of an empty ranking holds for one stage only. When another stage begins, the ranking
  // may be asked for and shown again.
  if (message.stage != allStar->stepWithoutBest) allStar->stepWithoutBest = 0;
  allStar->allStarIsOpen = message;
  DynamicDataCenter::ReceiveData(EmDataType::ALLSTAR_GETSTEP, message);
  // Comes after the step is stored, because the red dot is worked out from it.
  DispatchAllStarRedPoint();
}
// The message travels with the event and isn't kept in `allStar`, so code that needs it later
// can't read it from there. GC_AllStar_SelfWar works the same way.
static void GC_AllStar_War_Info(const GC_AllStar_War_Info_Msg& message) {
  DynamicDataCenter::ReceiveData(EmDataType::ALLSTAR32_WARINFO, message);
}
static void GC_AllStar_SelfWar(const GC_AllStar_SelfWar_Msg& message) {
  DynamicDataCenter::ReceiveData(EmDataType::ALLSTAR32_SELFWARINFO, message);
}
// The betting panel opens when the details arrive, not when they are asked for, so it has its data
// from the start.
static void GC_AllStar_BetInfo(const GC_AllStar_BetInfo_Msg& message) { OpenPanel(UIPanelDefine::AllStarGuessPanel, message); }
static void GC_AllStar_GroupLog(const GC_AllStar_GroupLog_Msg& message) {
  OpenPanel(UIPanelDefine::UIAllStarViewFightPanel, message);
}
static void GC_AllStar_Worship() { Tip("AllStar32_WorshipSuccess"); }
static void GC_AllStar_Bet() { Tip("allstar_bets_success"); }
}  // namespace AllstarGCHandler

MESSAGES(AllstarGCMessage);
void AllstarGCMessage::CollectObservers() {
  using namespace AllstarGCHandler;
  On(GC_Show_AllStar);
  On(GC_Update_AllStarLoseCdTime);
  On(GC_Update_AllStarList);
  On(GC_AllStar_Rank_List);
  On(GC_AllStar_War_Info);
  // This handler takes no parameter from which the message type could be read, so the type is
  // named explicitly. The same goes for GC_AllStar_Bet.
  On<GC_AllStar_Worship_Msg>(GC_AllStar_Worship);
  On(GC_AllStar_SelfWar);
  On(GC_AllStar_BetInfo);
  On<GC_AllStar_Bet_Msg>(GC_AllStar_Bet);
  On(GC_AllStar_BetLog);
  On(GC_AllStar_ChampionGame);
  On(GC_AllStar_Entrance);
  On(GC_AllStar_BuyBattle);
  On(GC_AllStar_GroupLog);
  On(GC_AllStar_EightStrong);
  On(GC_AllStar_GetStep);
}
