/*
 * Runs the year boss from the server's messages: remaining fights, opening hours, falling health,
 * purchases and what the boss says in a duel. The data message fills curPlannnerInfo, from which
 * the other functions work; until it arrives they report no boss, no fights and a closed offer. A
 * purchase updates the counts there and leads straight into Fight(). Fight() first tells the duel
 * side what to expect and then sends the request, and the stored result is later shown through
 * ShowResult().
 */
#include "commerce/activity/games/year_boss.h"

#include "battle/duel/pvp_data_center.h"
#include "city/function_button.h"
#include "commerce/activity/activity_requests.h"
#include "commerce/activity/games/ids.h"
#include "commerce/activity/operation_activity_data_center.h"
#include "core/localization.h"
#include "core/text.h"
#include "engine/random.h"
#include "net/data_bus.h"
#include "net/server_time.h"
#include "pvp/replay/level_manager_pvp.h"
#include "pvp/replay/pvp_actor.h"
#include "pvp/replay/pvp_panel.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/static_data_center.h"

using NorvikLocalization::Get;

namespace HitPlannnerDataCenter {
PerPlayer<YearBoss> yearBoss;

namespace {
constexpr int64_t hour = 3'600'000, day = 24 * hour;
// ms that have passed since the given hour of the day; below 0 before it.
int64_t Since(const DateTime& time, int hours) { return time.Milliseconds() % day - hours * hour; }

void ReceivePlannnerInfo(const Ptr<GC_Show_Year_World_Boss_Data_Msg>& info) {
  // A copy is stored, so later changes to the counts don't alter the message that is passed on
  // below.
  yearBoss->curPlannnerInfo = *info;
  DynamicDataCenter::ReceiveData(EmDataType::HITPLANNNER_INFO, info);
}
void ReceivePlannnerBuyInfo(const Ptr<GC_Buy_Fight_Boss_Msg>& message) {
  // The counts are updated before anyone is told, so that GetCanFightCount() already includes the
  // purchase. If no data has arrived, Fight() returns without doing anything.
  if (auto& info = yearBoss->curPlannnerInfo) {
    info->buNum = message->buNum;
    info->fightNum = message->fightNum;
  }
  DynamicDataCenter::ReceiveData(EmDataType::HITPLANNNER_BUYINFO, message);
  Fight();  // a bought fight begins at once
}
void ReceiveResult(const GC_Fight_Year_World_Boss_Msg& result) { yearBoss->result = result; }
}  // namespace

Row<anniversaryBossTemplateVO> GetCurPlannnerVO() {
  auto& info = GetPlannnerInfo();
  return info ? anniversaryBossTemplateVODataCenter::GetTemplateVO(info->bossId, true) : nullptr;
}
int GetCanFightCount() {
  auto& info = GetPlannnerInfo();
  // With 3 daily fights, 2 bought and 4 made, 1 is left. The result doesn't go below 0.
  return info ? std::max(info->buNum + StaticDataCenter::GetConstVO()->world.anniversaryBossBattleCount - info->fightNum, 0) : 0;
}
int64_t GetCountDownMilliseconds(bool isStartTime) {
  auto& info = GetPlannnerInfo();
  // With hours 10 to 20 and a server time of 13:00, the start gives -3 hours and the end 7 hours,
  // in ms. Both hours are taken on the same day, so the window can't run past midnight.
  return info ? -Since(SystemDataCenter::InServerZone(info->nowTime), isStartTime ? info->beginHour : info->endHour) : 0;
}
float GetCurBossHp(int curStage) {
  constexpr float quarter = 25, nearly = 24.9f;
  auto& info = GetPlannnerInfo();
  auto& constants = StaticDataCenter::GetConstVO()->world;
  auto now = SystemDataCenter::GetRemoteServerDateTime();
  float seconds = info ? static_cast<float>(std::max<int64_t>(Since(now, info->beginHour), 0)) / 1000 : 0;
  // Stage 1 starts at 100 percent, stage 2 at 75, and so on. With anniversaryBossHP 50 and
  // anniversaryBossHPTime 60, 1200 seconds after the start lost is 0.5 * 1200 / 60 = 10, so stage
  // 2 stands at 0.65.
  float top = curStage >= 1 && curStage <= 4 ? quarter * static_cast<float>(5 - curStage) : 0;
  float lost = static_cast<float>(constants.anniversaryBossHP) / 100 * seconds /
               static_cast<float>(std::max(constants.anniversaryBossHPTime, 1));
  // A boss loses no more than its own quarter. Until the end hour it keeps a last 0.1 percent, so
  // its bar can't run out while it can still be fought.
  if (lost >= quarter) lost = info && now.hour < info->endHour ? nearly : quarter;
  return (top - lost) / 100;
}
std::string GetPopTip(EmHitPlannnerPopType type) {
  auto boss = GetCurPlannnerVO();
  auto libraries = boss ? anniversarSpeakdeployTemplateVODataCenter::GetTemplateVO(boss->speakLibraryID, true) : nullptr;
  if (!libraries) return "";
  int library = type == DODGE ? libraries->speakLibrary2 : libraries->speakLibrary1;
  // This refers to the player's stored pool, so lines removed here stay removed for later calls. A
  // library used for the first time gets an empty pool and is filled like one that has run out.
  auto& left = yearBoss->speakDic[library];
  if (left.empty())
    for (auto* row : anniversarySpeakTemplateVODataCenter::Rows())
      if (row->speakLibrary == library) left.push_back(row);
  int total = 0;
  for (auto& line : left) total += line->chance;
  // A weighted draw: with chances 30, 50 and 20, a draw of 60 falls to 30 after the first line and
  // to -20 after the second, which is then said.
  int drawn = total > 0 ? Random::Seen().Whole(0, total) : 0;
  for (auto line = left.begin(); line != left.end(); ++line) {
    drawn -= (*line)->chance;
    if (drawn >= 0) continue;
    // Copied out first, because erase() invalidates the iterator.
    auto said = *line;
    left.erase(line);
    return Get(said->speakID);
  }
  return "";
}
static BossLook LookOfBoss() {
  auto boss = GetCurPlannnerVO();
  if (!boss) {
    Log::Info("hitPlannnerVO is null");
    return {};
  }
  // The scale is given in ten-thousandths: 15000 makes 1.5, and 0 or less means normal size.
  return {.model = boss->model,
          .scale = boss->scale > 0 ? static_cast<float>(boss->scale) / 10000 : 1,
          .high = boss->high,
          .portrait = boss->headPortrait,
          .hpLeft = GetCurBossHp(boss->stage),
          .faces = {boss->faceID1, boss->faceID2, boss->faceID3, boss->faceID4}};
}
static bool ShowResult() {
  if (yearBoss->result) OpenPanel(UIPanelDefine::OperationHitPlannnerResultPanel);
  return yearBoss->result.has_value();
}
void Fight() {
  auto& info = GetPlannnerInfo();
  if (!info) return;
  // The duel is announced before the request goes out, so the answer finds it prepared. LookOfBoss
  // and ShowResult are handed over as functions, not as values computed now.
  PvpDataCenter::Await({.pvpType = EmPVPType::HitPlannner, .bossLook = LookOfBoss, .showDuelResult = ShowResult});
  // The result message doesn't touch fightNum, so the data is requested again to bring the counts
  // up to date.
  ActivityCGMessage::CG_Fight_Year_World_Boss(info->bossId).Then([] { ActivityCGMessage::CG_Show_Year_World_Boss_Data(); });
}
BossFightsCtrl::Offer Offer() {
  auto& info = GetPlannnerInfo();
  int bought = info ? info->buNum : 0, most = 0;
  // The last row decides, so the table must be in ascending order of buyNum.
  for (auto* row : anniversaryBuyTemplateVODataCenter::Rows()) most = row->buyNum;
  // The row of the next purchase holds its price. After 2 purchases out of 5 that is row 3; after
  // the fifth there is no row 6, and the price becomes -1.
  auto purchase = anniversaryBuyTemplateVODataCenter::GetTemplateVO(bought + 1);
  return {
      .isOpen = GetCountDownMilliseconds(true) <= 0 && GetCountDownMilliseconds(false) > 0,
      .left = GetCanFightCount(),
      .daily = StaticDataCenter::GetConstVO()->world.anniversaryBossBattleCount,
      .purchases = std::max(most - bought, 0),
      .mostPurchases = most,
      .price = purchase ? purchase->price : -1,
      .reminder = EMPTYPROMPTTYPE::HitPlannnerBuyFightTimes,
      .fight = Fight,
      .buy = [] { ActivityCGMessage::CG_Buy_Fight_Boss().IfRefused([] { ActivityCGMessage::CG_Show_Year_World_Boss_Data(); }); }};
}
}  // namespace HitPlannnerDataCenter

using namespace HitPlannnerDataCenter;
OFFERED(Functions::YearBoss, OperationActivityDataCenter::IsActivityOpen(ActivityTypes::HITPLANNNER_YEARBOSS));
MESSAGES(YearBossGCMessage);
void YearBossGCMessage::CollectObservers() {
  On(ReceivePlannnerInfo);
  On(ReceiveResult);
  On(ReceivePlannnerBuyInfo);
}

// During the duel the boss sometimes says something.
static void ShowPlannnerTalk(LevelManagerPVP::Talk talk) {
  // One rest for hits and one for dodges, indexed by isDodge. They are static, so a rest carries
  // over into the next duel.
  static Countdown rests[2];
  bool isDodge = talk == LevelManagerPVP::Talk::Dodge;
  auto& constants = StaticDataCenter::GetConstVO()->world;
  int chance = isDodge ? constants.anniversaryBoss_hide_chance : constants.anniversaryBoss_attack_chance;
  auto& level = LevelManagerPVP::instance;
  auto* boss = level ? level->Fighter(false) : nullptr;
  // A missing level also leaves boss null, so the first test protects the access to pvpPanel. The
  // draw comes last and is made when all else permits talk; with a chance of 2500 about a quarter
  // of the occasions pass. A failed draw starts no rest.
  if (!boss || !level->pvpPanel || !rests[isDodge].IsOver() || Random::Seen().Whole(0, 10000) >= chance) return;
  rests[isDodge] = isDodge ? constants.anniversaryBoss_hide_cd : constants.anniversaryBoss_attack_cd;
  level->pvpPanel->ShowPlannnerTalk(*boss, GetPopTip(isDodge ? DODGE : TAKEDAMAGE));
}
ANSWERS(LevelManagerPVP::showBossTalk, ShowPlannnerTalk);
