/*
 * Receives the record of a duel, turns it into the two sides that the replay shows, and starts the
 * replay. Await stores the coming fight and clears the last result, so it belongs before the
 * request; SetPvpBattleInfo then fills the shared duel and uses up that fight. The rewards come in
 * a message of their own, which either goes to a handler in toldResults or is kept in the duel,
 * where IsWon prefers it to the record's result.
 */
#include "battle/duel/pvp_data_center.h"

#include "battle/war_messages.h"
#include "core/format.h"
#include "core/localization.h"
#include "core/players_words.h"
#include "hero/hero_data_center.h"
#include "player/role_data_center.h"
#include "scene/game_state.h"
#include "staticdata/static_data_center.h"

int64_t PvpPlayerInfo::Power() const {
  int64_t power = 0;
  for (auto& hero : heroBeanList) power += hero.fightCap;
  return power;
}

namespace PvpDataCenter {
PerPlayer<Duel> duel;

void SetPvpBattleInfo(const GC_PVP_Battle_Msg& msg) {
  using NorvikLocalization::Get;
  // Get hands back the key itself if it finds no text; then the full name stays, with its $. Only
  // the opponent's name may also be a key without $.
  auto named = [](const std::string& name, bool mayBeKey) {
    if (name.starts_with('$')) {
      auto key = name.substr(1), text = Get(key);
      return text == key ? name : text;  // players' names may begin like this, too
    }
    return mayBeKey && !name.empty() ? Get(name) : name;
  };
  auto& role = RoleDataCenter::Info();
  duel->result = msg.iswin;
  // The message carries memberships for the opponent alone, so the player's come from his role
  // data. This side must be filled before IsOthers is called below, which reads its name and
  // heroes.
  duel->leftInfo = {named(msg.myName, false),
                    msg.myLv,
                    msg.myImage,
                    msg.myHeadFrameId,
                    msg.myGodBeast,
                    msg.myHeroList,
                    role.showBuleVipState,
                    role.showBuleVipLevel,
                    role.showYellowVipState,
                    role.showYellowVipLevel};
  duel->rightInfo = {named(msg.enemyName, true), msg.enemyLv,           msg.enemyImage,       msg.otherHeadFrameId,
                     msg.enemyGodBeast,          msg.enemyHeroList,     msg.showBuleVipState, msg.showBuleVipLevel,
                     msg.showYellowVipState,     msg.showYellowVipLevel};
  // The record has no memberships for other players.
  if (IsOthers()) duel->leftInfo.showBuleVipLevel = duel->leftInfo.showYellowVipLevel = 0;
  duel->pvpBattleList = msg.battleInfoList;
  // Takes the announced fight and leaves an empty one, so a later record can't reuse it.
  auto fight = std::exchange(duel->next, {});
  if (!duel->isSkipped || !Main::IsInTower()) Main::StartPvpBattleScene(fight);
}
void Await(FightKind kind, int waveID) {
  duel->next = {.kind = std::move(kind), .waveID = waveID};
  duel->isWatched = false;
  // IsWon would otherwise judge the new duel by the old status.
  duel->pvpBattleResult.reset();  // the result of the last duel
  BattleFieldDataCenter::battleJieSuanMsg->reset();
}
void Watch(FightKind kind, int recordKind, int64_t id, int64_t ofPlayer) {
  Await(std::move(kind));
  // Must follow Await, which sets the flag to false.
  duel->isWatched = true;
  ofPlayer == 0 ? PvpCGMessage::CG_PVP_Battle_Report(recordKind, id, true)
                : PvpCGMessage::CG_PVP_Battle_Report_Other(ofPlayer, recordKind, id, true);
}
// The limit of 255 is the most that the one-byte mana fields of a round can hold.
int MostMana() { return std::min(StaticDataCenter::GetConstVO()->pvp.mpMax, 255); }
bool IsWon(int status) {
  constexpr std::array won = {1, 12, 21, 23, 31, 33, 35, 37, 39, 41, 43, 45, 47, 50, 52, 54, 56, 58, 60, 61, 62};
  return std::ranges::count(won, status) > 0;
}
bool IsWon() { return duel->pvpBattleResult ? IsWon(duel->pvpBattleResult->status) : duel->result == 1; }
// Compares the heroes too, because the player may have changed his name since the duel.
bool IsOthers() {
  // One hero of the player's own is enough to make the duel his. If the left side has no heroes,
  // the name alone decides.
  auto isOwn = [](auto& hero) { return HeroDataCenter::GetHeroDataByHeroKey(hero.heroKey) != nullptr; };
  return duel->isWatched && duel->leftInfo.name != RoleDataCenter::Info().name &&
         std::ranges::none_of(duel->leftInfo.heroBeanList, isOwn);
}
std::string Ending() {
  using NorvikLocalization::Get;
  if (!IsOthers()) return Get(IsWon() ? "Battle_Victory" : "Battle_Defeat");
  // Uses the record's result directly, since it tells which side won: 1 means the left one.
  return Get("Battle_WonBy", MUtils::Literal((duel->result == 1 ? duel->leftInfo : duel->rightInfo).name));
}
}  // namespace PvpDataCenter

namespace PvpGCHandler {
static void GC_PVP_Battle(const GC_PVP_Battle_Msg& msg) { PvpDataCenter::SetPvpBattleInfo(msg); }
static void GC_Grab_Result(const GC_Grab_Result_Msg& result) {
  constexpr int none = 49;
  // A result with a handler isn't stored, so IsWon goes on using what the duel already holds. The
  // lookup comes before the test for `none`, so a handler could be entered for that status too.
  if (auto told = PvpDataCenter::toldResults.find(result.status); told != PvpDataCenter::toldResults.end())
    return told->second(result);
  if (result.status != none) PvpDataCenter::duel->pvpBattleResult = result;
}
}  // namespace PvpGCHandler

MESSAGES(PvpGCMessage);
void PvpGCMessage::CollectObservers() {
  On(PvpGCHandler::GC_PVP_Battle);
  On(PvpGCHandler::GC_Grab_Result);
}
