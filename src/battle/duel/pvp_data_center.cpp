#include "battle/duel/pvp_data_center.h"

#include "core/format.h"
#include "core/localization.h"
#include "player/role_data_center.h"
#include "scene/game_state.h"
#include "staticdata/static_data_center.h"

DuelOutcome DuelOutcome::Of(int status) {
  static const std::map<int, DuelOutcome> outcomes = {{1, {Arena, true}},
                                                      {2, {Arena, false}},
                                                      {11, {Grab, false}},
                                                      {12, {Grab, true}},
                                                      {13, {Grab, false}},
                                                      {14, {Grab, false}},
                                                      {15, {Grab, false}},
                                                      {21, {Tower, true}},
                                                      {22, {Tower, false}},
                                                      {23, {Check, true}},
                                                      {24, {Check, false}},
                                                      {31, {WorldBoss, true}},
                                                      {32, {WorldBoss, false}},
                                                      {33, {LimitRecruit, true}},
                                                      {34, {LimitRecruit, false}},
                                                      {35, {None, true}},
                                                      {37, {ArmyBoss, true}},
                                                      {38, {ArmyBoss, false}},
                                                      {39, {GrabMine, true}},
                                                      {40, {GrabMine, false}},
                                                      {41, {GrabMine, true}},
                                                      {42, {GrabMine, false}},
                                                      {43, {ClubWar, true}},
                                                      {44, {ClubWar, false}},
                                                      {45, {NewLimitRecruit, true}},
                                                      {46, {NewLimitRecruit, false}},
                                                      {47, {LadderMatch, true}},
                                                      {48, {LadderMatch, false}},
                                                      {50, {Mineral, true}},
                                                      {51, {Mineral, false}},
                                                      {52, {EliteCopy, true}},
                                                      {53, {EliteCopy, false}},
                                                      {54, {ClubBoss, true}},
                                                      {55, {ClubBoss, false}},
                                                      {56, {ArenaNew, true}},
                                                      {57, {ArenaNew, false}},
                                                      {58, {ClimbTower, true}},
                                                      {59, {ClimbTower, false}},
                                                      {60, {AllStar, true}},
                                                      {61, {AllStar, true}},
                                                      {62, {LostBattleHymn, true}},
                                                      {63, {LostBattleHymn, false}}};
  auto at = outcomes.find(status);
  return at == outcomes.end() ? DuelOutcome() : at->second;
}
int64_t PvpPlayerInfo::Power() const {
  int64_t power = 0;
  for (auto& hero : heroBeanList) power += hero.fightCap;
  return power;
}

namespace PvpDataCenter {
void SetPvpBattleInfo(const GC_PVP_Battle_Msg& msg) {
  using NorvikLocalization::Get;
  auto named = [](const std::string& name, bool mayBeKey) {
    if (name.starts_with('$')) return Get(name.substr(1));
    return mayBeKey && !name.empty() ? Get(name) : name;
  };
  auto& role = RoleDataCenter::Info();
  duel->result = msg.iswin;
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
  if (IsOthers()) duel->leftInfo.showBuleVipLevel = duel->leftInfo.showYellowVipLevel = 0;  // theirs aren't told
  duel->pvpBattleList = msg.battleInfoList;
  if (!duel->isSkipped || !Main::IsInTower()) Main::StartPvpBattleScene();
}
int MostMana() { return std::min(StaticDataCenter::GetConstVO()->pvp.mpMax, 200); }
bool IsWon() { return duel->pvpBattleResult ? DuelOutcome::Of(duel->pvpBattleResult->status).isWon : duel->result == 1; }
bool IsOthers() { return duel->leftInfo.name.find(RoleDataCenter::Info().name) == std::string::npos; }
std::string Ending() {
  using NorvikLocalization::Get;
  if (!IsOthers()) return Get(IsWon() ? "Battle_Victory" : "Battle_Defeat");
  return MUtils::Format(Get("Battle_WonBy"), (duel->result == 1 ? duel->leftInfo : duel->rightInfo).name);
}
}  // namespace PvpDataCenter

void PvpCGMessage::CG_PVP_Battle(int64_t roleId, bool needWait) { Send(12600, needWait, roleId); }
void PvpCGMessage::CG_PVP_Battle_Report(int32_t pvpType, int64_t pvpBattleId, bool needWait) {
  Send(12602, needWait, pvpType, pvpBattleId);
}
void PvpCGMessage::CG_PVP_Battle_Report_Other(int64_t otherUid, int32_t pvpType, int64_t pvpBattleId, bool needWait) {
  Send(12603, needWait, otherUid, pvpType, pvpBattleId);
}

namespace PvpGCHandler {
static void GC_Grab_Result(const GC_Grab_Result_Msg& result) {
  constexpr int none = 49;
  if (auto told = PvpDataCenter::toldResults.find(result.status); told != PvpDataCenter::toldResults.end())
    return told->second(result);
  if (result.status != none) PvpDataCenter::duel->pvpBattleResult = result;
}
}  // namespace PvpGCHandler

MESSAGES(PvpGCMessage);
void PvpGCMessage::CollectObservers() {
  On(12601, PvpDataCenter::SetPvpBattleInfo);
  On(12419, PvpGCHandler::GC_Grab_Result);
}
