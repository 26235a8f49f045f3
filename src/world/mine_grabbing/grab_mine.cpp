/*
 * Requests mine pages and single mines, works out what a mine costs and yields, and passes the
 * server's replies on to the panels. A reply goes from its handler in MineGCHandler to a function
 * of GrabMineDataCenter, which publishes it on the data-event bus. Of these messages only the page
 * is also stored, because MineIn and AskForOwnMines read it later. A won mine is remembered in one
 * flag: AwaitDuel clears it before a fight, the end of the duel or an occupy reply sets it, and
 * CelebrateOn uses it up.
 */
#include "world/mine_grabbing/grab_mine.h"

#include "battle/duel/pvp_data_center.h"
#include "core/localization.h"
#include "net/data_bus.h"
#include "player/functions.h"
#include "player/role_data_center.h"
#include "player/stamina.h"
#include "pvp/replay/pvp_result.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/static_data_center.h"
#include "ui/ids.h"
#include "ui/money_bar.h"
#include "ui/particle_effects.h"
#include "world/mine_grabbing/ids.h"

using namespace GrabMineDataCenter;

namespace GrabMineDataCenter {
PerPlayer<Grabbing> grabbing;

Asked GetOnePageMineDataFromServer(int pageNum, MineAreaType areaType) {
  return MineCGMessage::CG_Tab_Data(pageNum, static_cast<int>(areaType));
}
Asked GetSingleMineDataFromServer(int mineId) { return MineCGMessage::CG_Mine_Data(mineId, true); }
void AskForOwnMines() {
  // The tab and area come from the stored page, not from what a panel shows now. Before the first
  // page has arrived there is nothing to repeat, so no request is sent.
  if (auto& page = grabbing->CurrentMineMsg) MineCGMessage::CG_Tab_Data(page->tab, page->areaId, true);
}
std::string AreaName(MineAreaType area) {
  return NorvikLocalization::Get(area == MineAreaType::NormalArea ? "GrabMine_NormalAreaName" : "GrabMine_GoldAreaName");
}
int CheckClubUpCondition(int members) {
  // The number must match a row exactly. A number without a row gives 0, not the bonus of the next
  // lower row.
  auto row = mineClubAddTemplateVODataCenter::First([&](auto& one) { return one.num == members; });
  return row ? row->add : 0;
}
// The entries of infoList don't name their area, so it is looked up in the static table; ids
// without a row are skipped. Before the first page has arrived the answer is 0 too.
int MineIn(MineAreaType area) {
  if (grabbing->CurrentMineMsg)
    for (auto& mine : grabbing->CurrentMineMsg->infoList)
      if (auto row = mineTemplateVODataCenter::GetTemplateVO(mine.mineId); row && row->areaid == area) return mine.mineId;
  return 0;
}
// Checks only strength and diamonds; other kinds of cost pass. Having exactly the price is enough,
// and nothing is deducted here. A failed check can open a panel, so this belongs in the answer to
// a click.
bool CanTake(const mineTemplateVO& mine) {
  if (mine.cost.kind == ItemKinds::Strength && RoleDataCenter::GetStrength().value < mine.cost.count) {
    OpenPanel(UIPanelDefine::StrengthEnergyBuyPanel, ItemKinds::Strength);
    return false;
  }
  if (mine.cost.kind != ItemKinds::Diamond || RoleDataCenter::Resources().diamond >= mine.cost.count) return true;
  if (RoleDataCenter::IsFunctionOpenedAndShowTips(Functions::Recharge)) OpenPanel(UIPanelDefine::UIRechargePanel);
  return false;
}
int64_t Weakened(int64_t power, const produceTemplateVO& hour) {
  // Multiplies before dividing, since the integer quotient alone would be 0 for any fatigue above
  // 0. With a denominator of 10000, a power of 8000 and a fatigue of 2500 give 8000 * 7500 / 10000
  // = 6000.
  return power * (CommonDefine::CALCULATE_DENOMINATOR - hour.fatigue) / CommonDefine::CALCULATE_DENOMINATOR;
}
int OutputOf(const mineTemplateVO& mine, int base, int helpers, int addition, int clubBonus, int timeAddition) {
  constexpr double whole = CommonDefine::CALCULATE_DENOMINATOR, each = 0.1;
  if (helpers == 0 && addition == 0 && timeAddition == 0) clubBonus = 0;  // the club's bonus only increases other bonuses
  // The bonuses multiply each other. With base 100, a ratio of 10000, 2 helpers, addition 5000 and
  // clubBonus 1000, this is 1.1 * 1.5 * 1.2 * 100 = 198. The cast cuts off decimals, so the tiny
  // summand keeps a product such as 197.9999999 from becoming 197.
  return static_cast<int>((1 + clubBonus / whole) * (1 + addition / whole) * (1 + helpers * each) * base * mine.ratio / whole +
                          1e-6);
}
void ShowPurse(UIPanelCtrlBase& panel) {
  UIMoneyPanel::ShowMoney(&panel, {{ItemKinds::Diamond}, {ItemKinds::Strength}, {ItemKinds::Mineral}});
}
void AwaitDuel() {
  // A win that hasn't been celebrated yet must not survive into this duel, or the effect would
  // play even after a defeat.
  grabbing->IsGrabPvpSuccess = false;
  PvpDataCenter::Await({.whenOver = [](bool isWon) { grabbing->IsGrabPvpSuccess = isWon; }});
}
void CelebrateOn(UIParticleEffect& effect) {
  if (grabbing->IsGrabPvpSuccess) {
    // Cleared at once, because both the detail panel and the page panel call this: the first one
    // plays the effect, the other finds nothing left.
    grabbing->IsGrabPvpSuccess = false;
    effect.Play();
  }
}

using DynamicDataCenter::ReceiveData;
void GetCurrentMinePageData(const GC_Tab_Data_Msg& page) {
  // Must be stored before it is published: the page panel's receiver calls MineIn, which reads the
  // stored page and would otherwise still find the previous one.
  grabbing->CurrentMineMsg = page;
  ReceiveData(EmDataType::GetOnePageMineData, page);
}
void GetSingleMineData(const GC_Mine_Data_Msg& mine) { ReceiveData(EmDataType::GetOneMine_Data, mine); }
void KickMinePlayerSuccess(const GC_Mine_Kick_Msg& done) { ReceiveData(EmDataType::Mine_KickPlayer, done); }
void OccupyMineSuccess(const GC_Mine_Occupy_Msg& done) { ReceiveData(EmDataType::OccupyMineSuccess, done); }
void HelpMineSuccess(const GC_Mine_Help_Msg& done) { ReceiveData(EmDataType::HelpMineSuccess, done); }
void GiveupMineSuccess(const GC_Mine_GiveUp_Msg& done) { ReceiveData(EmDataType::GiveUpMine, done); }
void HelperGiveupMineSuccess(const GC_Mine_Helper_GiveUp_Msg& done) { ReceiveData(EmDataType::HelperGiveUpMine, done); }
void SetGrabMineTimeSuccess(const GC_Mine_SetTime_Msg& done) { ReceiveData(EmDataType::GrabMineSettime, done); }
void ReceiveGrabMineMsg(const GC_Mine_MyLog_Msg& log) {
  ReceiveData(log.type == MineCGMessage::Mine ? EmDataType::GrabMyMail : EmDataType::GrabOtherMail, log);
}
}  // namespace GrabMineDataCenter

namespace MineGCHandler {
static void GC_Tab_Data(const GC_Tab_Data_Msg& msg) { GetCurrentMinePageData(msg); }
static void GC_Mine_Data(const GC_Mine_Data_Msg& msg) { GetSingleMineData(msg); }
static void GC_Mine_Occupy(const GC_Mine_Occupy_Msg& msg) {
  // A free mine is taken without a duel, so AwaitDuel's callback can't set the flag for it. It has
  // to be set before the event goes out, since the detail panel calls CelebrateOn when it receives
  // that.
  grabbing->IsGrabPvpSuccess = true;
  OccupyMineSuccess(msg);
}
static void GC_Mine_Help(const GC_Mine_Help_Msg& msg) { HelpMineSuccess(msg); }
static void GC_Mine_Kick(const GC_Mine_Kick_Msg& msg) { KickMinePlayerSuccess(msg); }
static void GC_Mine_SetTime(const GC_Mine_SetTime_Msg& msg) { SetGrabMineTimeSuccess(msg); }
static void GC_Mine_GiveUp(const GC_Mine_GiveUp_Msg& msg) { GiveupMineSuccess(msg); }
static void GC_Mine_MyLog(const GC_Mine_MyLog_Msg& msg) { ReceiveGrabMineMsg(msg); }
static void GC_Mine_Helper_GiveUp(const GC_Mine_Helper_GiveUp_Msg& msg) { HelperGiveupMineSuccess(msg); }
}  // namespace MineGCHandler

MESSAGES(MineGCMessage);
void MineGCMessage::CollectObservers() {
  using namespace MineGCHandler;
  On(GC_Tab_Data);
  On(GC_Mine_Data);
  On(GC_Mine_Occupy);
  On(GC_Mine_Help);
  On(GC_Mine_Kick);
  On(GC_Mine_SetTime);
  On(GC_Mine_GiveUp);
  On<GC_Mine_Loot_Msg>();
  On<GC_Mine_BeatBack_Msg>();  // sent when the server refuses a fight for a mine
  On(GC_Mine_MyLog);
  On(GC_Mine_Helper_GiveUp);
}
