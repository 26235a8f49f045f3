/*
 * Keeps the last map message in mining->told and derives from it the times left, the colours and
 * the mine behind an id. Requests go out through Operate, which doesn't touch that copy; the
 * server's next map message replaces it whole in UpdateMineralMap, which then wakes the listeners
 * on the data-event bus. Until the first message told is empty, and the readers fall back to an
 * empty mine, 0 or null. Battle reports aren't kept but travel with their event.
 */
#include "world/mines/mining_map.h"

#include "battle/duel/pvp_data_center.h"
#include "core/localization.h"
#include "core/notices.h"
#include "engine/clock.h"
#include "hero/lineup/common_formation.h"
#include "hero/lineup/common_formation_panel.h"
#include "net/data_bus.h"
#include "player/notification_manager.h"
#include "pvp/ids.h"
#include "scene/game_state.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"
#include "world/mines/ids.h"

using namespace MineralDataCenter;

// An empty main seat has roleId 0, so without IsHeld it would match a roleKey of 0.
bool MineralBean::IsMine() const { return IsHeld() && mainMineralMaster.roleId == Session::roleKey; }
bool MineralBean::HasPlayer() const {
  return IsMine() || std::ranges::count(subMineralMasterList, Session::roleKey, &MineralMaster::roleId) > 0;
}
const MineralBuffBean* MineralBean::Buff(MineralBuff type) const {
  for (auto& buff : buffList)
    if (auto row = MineralBuffTemplateVODataCenter::GetTemplateVO(buff.ID); row && row->buffType == type) return &buff;
  return nullptr;
}

namespace MineralDataCenter {
PerPlayer<Mining> mining;

// The reference leads into told, so the next map message changes what it shows; copy the mine to
// keep it.
const MineralBean& MyMineral() {
  static const MineralBean none;
  return mining->told ? mining->told->MyMineralBean : none;
}
int64_t LeftTimeToOff() { return MyMineral().ID == 0 ? 0 : MyMineral().getOutTime.Left(); }
int64_t GetProtectLeftTime() {
  auto* buff = MyMineral().ID > 0 ? MyMineral().Buff(MineralBuff::Protection) : nullptr;
  return buff ? buff->endTime.Left() : 0;
}
// With a rewardTime of 3600000 and 600000 worked, 3000000 are left. All side seats of a mine share
// one clock, and a missing row gives 0.
int64_t GetNextCoinTime(const MineralBean& mine, bool mainSeat) {
  auto row = MineralTemplateVODataCenter::GetTemplateVO(mine.templateId, true);
  auto reward =
      row ? MineralRewardItemTemplateVODataCenter::GetTemplateVO(mainSeat ? row->mineralRewardId : row->accessoryMineralIRewardId)
          : nullptr;
  auto& worked = mainSeat ? mine.occupyTime : mine.accessorOccupyTime;
  return reward ? std::max<int64_t>(reward->rewardTime - worked.Passed(), 0) : 0;
}
bool IsMyPage(int page) { return mining->told && MyMineral().ID != 0 && mining->told->mapId == page; }
const MineralBean* FindBean(int mineralID) {
  if (!mining->told) return nullptr;
  auto& mines = mining->told->MineralMapBeanList.MineralList;
  auto mine = std::ranges::find(mines, mineralID, &MineralBean::ID);
  return mine == mines.end() ? nullptr : &*mine;
}
// After 2 clearings it looks up row 3. Past the end of the table there is no row, which callers
// take as the limit.
Row<MineralOccupyResfreshTemplateVO> NextClear() {
  return MineralOccupyResfreshTemplateVODataCenter::GetTemplateVO((mining->told ? mining->told->clearSucCdTimes : 0) + 1);
}
Strength GetFightBasedType(int64_t opponentFight) {
  using namespace CommonFormation;  // without a line-up for mines, the player would fight with his main one
  if (std::ranges::none_of(LoadFormation(PVPFormaionTag_Mineral), [](int64_t key) { return key > 0; }))
    LoadFormation(BattleFormationTag);
  // TotalPower isn't told which line-up to count, so the loading above has to come first.
  return GetFightBasedTypeDynamic(opponentFight, TotalPower());
}
// Strength serves as an index, so its values must stay within 0 to 2, in the order of these
// colours. The player's own name skips the comparison, and with it the loading of a line-up.
Color GetColorByFight(bool ismy, int64_t opponentFight) {
  static constexpr const char* colors[] = {"ab3434", "8c5611", "2a640d"};
  return ParseColor(ismy ? "fbedce" : colors[static_cast<int>(GetFightBasedType(opponentFight))]);
}

static Asked Operate(RequestType what, int page, int mineralID = 0, const std::string& param = "") {
  return MineralCGMessage::CG_Mineral_Operate(page, mineralID, param, what);
}
Asked Refresh(int pageID) {
  // Asking for a definite page drops the mark of a new mine; page 0 leaves it standing.
  if (pageID != 0) mining->newMineralGet = false;
  return Operate(RT_Refresh, pageID);
}
void LookAgain(Component& screen) {
  // The page is fixed at the time of the call: once the player has turned to another, nothing more
  // is requested for the old one.
  AskUntilTold(screen, [page = mining->curPage] { return page == mining->curPage ? Refresh(page) : Asked(); });
}
// After a refusal the shown page may be out of date, so it is requested again.
static void SeeWhoWasFaster() { Refresh(mining->curPage); }
void Seize(int mineralID, bool hasMan) {
  Operate(RT_Seize, mining->curPage, mineralID, hasMan ? "1" : "0").IfRefused(SeeWhoWasFaster);
}
void Grab(int mineralID) { Operate(RT_Grab, mining->curPage, mineralID).IfRefused(SeeWhoWasFaster); }
void Request(int mineralID, const std::string& words) {
  auto asked = Operate(RT_Request, mining->curPage, mineralID, words);
  asked.IfTaken([] { Tip("MineralRequestSuccess"); });
  asked.IfRefused(SeeWhoWasFaster);
}
void Kick(int mineralID, int64_t roleId) {
  Operate(RT_Kick, mining->curPage, mineralID, std::to_string(roleId)).IfRefused(SeeWhoWasFaster);
}
void RemoveApply(int64_t roleId) {
  if (mining->told) std::erase_if(mining->told->MyMineralBean.applications, [&](auto& one) { return one.roleId == roleId; });
}
// Takes the applicant off the local list at once, without waiting for the server's answer.
static void Answer(RequestType acceptOrRefuse, int64_t roleId) {
  RemoveApply(roleId);
  Operate(acceptOrRefuse, mining->curPage, 0, std::to_string(roleId));
}
void Accept(int64_t roleId) { Answer(RT_Accept, roleId); }
void Refuse(int64_t roleId) { Answer(RT_Refuse, roleId); }
Asked RequestByType(RequestType type) { return Operate(type, 0); }
Asked RequestBattleReport() { return RequestByType(RT_ReportList); }
const FightKind mineDuel{.battleType = Main::MINERAL_BATTLE, .wayBack = Main::BackTo(UIPanelDefine::MineralPanel, Args::Of(1))};
void WatchBattleReport(int64_t battleReportId) {
  constexpr int miningFight = 50;
  PvpDataCenter::Watch(mineDuel, miningFight, battleReportId);
}
void Revenge(int64_t roleId) {
  // Has to be set before the answer comes, as ReceivedPlayerBeanForRevenge compares it with the
  // holder of the main seat.
  mining->revengeRoleId = roleId;
  MineralCGMessage::CG_Requset_Mineral_Data(roleId, true);
}

void UpdateMineralMap(const GC_MineralMap_Init_Msg& map) {
  // Compares with the old map, so it must stand before told is replaced. The first message has
  // nothing to compare with and sets no mark.
  if (mining->told && MyMineral().ID != map.MyMineralBean.ID) mining->newMineralGet = true;
  mining->told = map;
  if (auto page = MineralMapTemplateVODataCenter::GetTemplateVO(map.MineralMapBeanList.ID, true)) mining->curPage = page->mapID;
  // Listeners read mining, so they are called only when told and curPage are up to date.
  DynamicDataCenter::ReceiveData(EmDataType::MineralData);
  DynamicDataCenter::ReceiveData(EmDataType::MineralInfo);
  NotificationManager::SetMineralNotify(LeftTimeToOff());
}
// The attacker whom the player looks for may have lost the main seat meanwhile; the player is told so before the mine is shown.
void ReceivedPlayerBeanForRevenge(const MineralBean& mine) {
  // Holds a copy of the mine, since the notice may call this after the message is gone.
  auto open = [mine] { OpenPanel(UIPanelDefine::MineralInfoPanel, mine); };
  if (mine.mainMineralMaster.roleId == mining->revengeRoleId) return open();
  if (mine.ID == 0) return Tip("MineralRevenge_HasNone");
  MUtils::ShowNoticeWithoutCancel(NorvikLocalization::Get("MineralRevengeWarning"), open);
}
void ReceivedBattleReport(const std::vector<RoleFightBean>& reports) {
  DynamicDataCenter::ReceiveData(EmDataType::MineralBattleReportData, reports);
}
ANSWERS(CommonFormationPanel::mineDefenceSaved, [] { Refresh(mining->curPage); });
}  // namespace MineralDataCenter

namespace MineralGCHandler {
static void GC_MineralMap_Init(const GC_MineralMap_Init_Msg& msg) { UpdateMineralMap(msg); }
static void GC_Requset_Mineral_Data(const GC_Requset_Mineral_Data_Msg& msg) { ReceivedPlayerBeanForRevenge(msg.MyMineralBean); }
static void GC_Role_Fight_Data(const GC_Role_Fight_Data_Msg& msg) { ReceivedBattleReport(msg.roleFightBeanList); }
}  // namespace MineralGCHandler

MESSAGES(MineralGCMessage);
void MineralGCMessage::CollectObservers() {
  using namespace MineralGCHandler;
  On(GC_MineralMap_Init);
  On(GC_Requset_Mineral_Data);
  On(GC_Role_Fight_Data);
}
