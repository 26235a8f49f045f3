/*
 * Keeps what the server tells about daily fights in the player's record, informs the screens
 * through DynamicDataCenter, and carries a fight from its start to its report. SetInstance has to
 * choose the step first, because both the start in RecevieChallege and the report at the end read
 * curInstance. When the battle is over, the reportDaily hook picks the value to send by the game
 * mode. The functions at the end work out the day's kind of fight, the counts and the price of
 * another fight from the same record.
 */
#include "pve/daily/daily_instance_data_center.h"

#include "battle/actor/npc.h"
#include "battle/hud/level_panel.h"
#include "battle/level/battle_run.h"
#include "battle/level/level_manager_battle.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "hero/hero_data_center.h"
#include "hero/lent_heroes.h"
#include "hero/lineup/common_formation.h"
#include "hero/lineup/my_formation.h"
#include "net/data_bus.h"
#include "net/server_time.h"
#include "player/role_data_center.h"
#include "player/vip_privileges.h"
#include "pve/campaign/battle_field_data_center.h"
#include "pve/daily/ids.h"
#include "scene/game_state.h"
#include "staticdata/battle/campaign.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/gear/drops.h"
#include "staticdata/static_data_center.h"
#include "ui/panel.h"

using NorvikLocalization::Get;

using DailyInstanceDataCenter::daily;

namespace {
// The heroes' posts, which the campaign keeps. None until the server has told its own: the fight waits for them.
std::optional<std::vector<HeroXYInfo>> SavedPosts() {
  return daily->posts ? BattleFieldDataCenter::GetLevelInfo(Main::levelID, Main::waveID) : std::nullopt;
}
std::string StepName() { return daily->curInstance ? Get(daily->curInstance->instanceNameID2) : ""; }
const FightKind dailyFight{.battleType = Main::DAILY_BATTLE,
                           .hasOwnLineup = true,
                           .levelName = StepName,
                           .waveName = [] { return std::string(); },
                           .savedPosts = SavedPosts,
                           .savePosts = BattleFieldDataCenter::SavePosts};
// The reward that the score has earned so far, without the part that every fight gives.
std::optional<DailyGoal> Goal(int score) {
  // A missing step, rule or preview, or a battle of another kind, yields no goal. Otherwise the
  // first preview gives the kind and id of the reward, and a negative score counts as 0.
  auto step = daily->curInstance;
  auto rule = step ? RewardTemplateVODataCenter::GetTemplateVO(step->rewardType) : nullptr;
  auto all = step ? step->Pays() : std::vector<DailyInstanceTemplateVO::Preview>();
  if (!rule || all.empty() || Main::battleType != Main::DAILY_BATTLE) return std::nullopt;
  auto& pays = all[0];
  return DailyGoal{.target = Get(step->targetDes),
                   .kind = pays.kind,
                   .id = pays.id,
                   .earned = rule->CalculateScore(std::max(score, 0)),
                   .picture = step->monsterIcon,
                   .eachEarns = rule->item.count,
                   .earnedPicture = step->rewardIcon};
}
}  // namespace
ANSWERS(UIBattleLevelPanel::dailyGoal, Goal);

namespace WarDailyGCHandler {
static void ReportEnd(int value) {
  if (!daily->curInstance) return;
  // The id and the value are copied into the function, so the request still describes this fight
  // if another step is chosen before TellResult calls it.
  TellResult([told = WarDailyEnd{daily->curInstance->ID, value}] { return WarDailyCGMessage::CG_WarDaily_End(told, true); });
}
void CG_WarDaily_End_Kill() { ReportEnd(WaveRecord::GetScoreMonsterDead()); }
// An escort with half its hit points left reports 5000, and a missing one reports 0.
void CG_WarDaily_End_NPC(const ActorAIBase* npcAi) { ReportEnd(npcAi ? npcAi->actorInfo.hpPer10000() : 0); }
void CG_WarDaily_End_Boss(const ActorAIBase* bossAi) { ReportEnd(bossAi ? bossAi->actorInfo.hpPer10000() : 0); }
}  // namespace WarDailyGCHandler
ANSWERS(LevelManagerBattle::reportDaily, [](const LevelManagerBattle& level) {
  using namespace WarDailyGCHandler;
  // Modes other than these two are reported by the score of the fallen monsters.
  auto mode = battleRun.waveData.gameMode;
  if (mode == EBattleGameMode::DAILY_NPC) return CG_WarDaily_End_NPC(level.npcAI.Get());
  if (mode == EBattleGameMode::DAILY_BOSS) return CG_WarDaily_End_Boss(battleRun.curBossAI.Get());
  CG_WarDaily_End_Kill();
});
// One message carries both the counts of a kind and the list of waves, so it goes through two
// receivers, which inform the screens under separate data types.
static void GC_WarDaily_ChallengeTimes(const GC_WarDaily_ChallengeTimes_Msg& msg) {
  DailyInstanceDataCenter::ReceiveChallegeTimes(msg);
  DailyInstanceDataCenter::ReceiveWarDailyWaveInfoList(msg);
}
MESSAGES(WarDailyGCMessage);
void WarDailyGCMessage::CollectObservers() {
  using namespace DailyInstanceDataCenter;
  On(GC_WarDaily_ChallengeTimes);
  On(RecevieChallege);
  On(ReceiveHeroIn);
  On(ReceiveShowHero);
  On(ReceiveOpenStatus);
  On(UpdateWarDailyWaveInfoList);
}

namespace DailyInstanceDataCenter {
PerPlayer<Daily> daily;

void ReceiveChallegeTimes(const GC_WarDaily_ChallengeTimes_Msg& msg) {
  // Replaces the counts of this one kind and leaves those of the others as they are.
  daily->counts[msg.SubCustoms.customsId] = msg.SubCustoms;
  DynamicDataCenter::ReceiveData(EmDataType::DAILY_INSTANCE_CHALLEGE_TIME, msg);
}
void ReceiveWarDailyWaveInfoList(const GC_WarDaily_ChallengeTimes_Msg& msg) {
  daily->waves = msg.WaveInfoList;
  DynamicDataCenter::ReceiveData(EmDataType::DAILY_INSTANCE_IS_PASSED_PVP);
}
// Unlike the full list, which replaces everything, this changes a single wave: an unknown one is
// added, and a known one only takes over isPvp.
void UpdateWarDailyWaveInfoList(const GC_Update_WarDailyPvp_Msg& msg) {
  auto known = std::ranges::find(daily->waves, msg.WaveInfo.waveId, &WarDailyPvp::waveId);
  if (known == daily->waves.end())
    daily->waves.push_back(msg.WaveInfo);
  else
    known->isPvp = msg.WaveInfo.isPvp;
  DynamicDataCenter::ReceiveData(EmDataType::DAILY_INSTANCE_IS_PASSED_PVP);
}
void RecevieChallege(const GC_WarDaily_Challenge_Msg& msg) {
  // The list of helpers is emptied before the scene starts, so that none set earlier are carried
  // into this fight.
  HeroDataCenter::SetHeroHelpList({});
  if (daily->curInstance) Main::StartBattleScene(dailyFight, daily->curInstance->battleID);
  DynamicDataCenter::ReceiveData(EmDataType::DAILY_INSTANCE_CHALLEGE, msg);
}
void ReceiveHeroIn(const GC_WarDaily_Hero_In_Msg& msg) {
  DynamicDataCenter::ReceiveData(EmDataType::DAILY_INSTANCE_HERO_IN, msg);
}
void ReceiveShowHero(const GC_WarDaily_Show_Hero_Msg& msg) {
  // Creates an empty map even if the message lists no heroes, because SavedPosts takes a present
  // map as the sign that the server has answered. Posts from an earlier answer are dropped.
  daily->posts.emplace();
  for (auto& hero : msg.HeroXYInfoList) daily->posts->emplace(hero.key, hero);
}
void ReceiveOpenStatus(const GC_WarDaily_Info_Msg& msg) {
  daily->openTypes = msg.WarDailyTypes;
  daily->ends = msg.warDailyEnd;
  DynamicDataCenter::ReceiveData(EmDataType::DAILY_INSTANCE_INFO);
}

static const VipPrivilegeTemplateVO& Privileges() { return *RoleDataCenter::GetVipPrivilegeTemplateVo(); }

int GetCurrentInstanceType() {
  // Five hours in milliseconds. Taking them off the clock moves the change of day to five: Tuesday
  // 04:30 counts as Monday 23:30. The 0 that DayOfWeek can return is then passed on as 7.
  constexpr int64_t begins = 5 * 3'600'000;
  int day = SystemDataCenter::InServerZone(SystemDataCenter::Now() - begins).DayOfWeek();
  return DailyInstanceTemplateVO::TypeOfDay(day == 0 ? 7 : day);
}
// The pointer leads into daily->waves, which later messages replace or extend, so use it at once
// and don't keep it.
const WarDailyPvp* GetWarDailyWaveInfo(int waveid) {
  auto known = std::ranges::find(daily->waves, waveid, &WarDailyPvp::waveId);
  return known == daily->waves.end() ? nullptr : &*known;
}
// Until the server has answered, every kind counts as closed.
bool CheckDailyIsOpen(int type) { return daily->openTypes && std::ranges::count(*daily->openTypes, type) > 0; }
const SubCustomsCountData* GetSubCustomsCountData(int type) {
  auto at = daily->counts.find(type);
  return at == daily->counts.end() ? nullptr : &at->second;
}
int DailyInstanceAllTimes(int type) {
  auto* counts = GetSubCustomsCountData(type);
  // The purchases made are the allowed ones less those still left. With 2 fights included, 3 to
  // buy and 1 of these left, 2 were bought and the total is 4. Before the counts arrive, only the
  // included fights are given.
  return Privileges().dailyInstance + (counts ? Privileges().buyDailyInstance - counts->surplusBuyCount : 0);
}
// With none of 4 fights left this gives 0/4 in red; before the server has answered, the text is
// empty.
std::string TimesLeft(int type) {
  auto* counts = GetSubCustomsCountData(type);
  if (!counts) return "";
  auto text = Str(counts->surplusFightCount, "/", DailyInstanceAllTimes(type));
  return counts->surplusFightCount < 1 ? "[ff1800]" + text + "[-]" : text;
}
void BuyFight(int type) {
  auto* counts = GetSubCustomsCountData(type);
  if (!counts) return;
  if (counts->surplusBuyCount < 1) {
    // Below the highest VIP level the player gets a different tip from the one shown when the
    // level can't rise any further.
    bool canRise = RoleDataCenter::Info().vipLv < StaticDataCenter::GetConstVO()->role.vip;
    return Tip(canRise ? "DailyInstranceVipNotMax" : "DailyInstanceCannotBuy");
  }
  // The price is looked up for the coming purchase: if 3 are allowed and 2 are left, 1 was bought,
  // and the search uses 2.
  int bought = Privileges().buyDailyInstance - counts->surplusBuyCount;
  auto& prices =
      RowsBy<&BattleResetTemplateVO::battleType, &BattleResetTemplateVO::frequency>::All(BattleResetType::DailyBuy, bought + 1);
  // Nothing is bought yet: the screen calls this after its player has agreed and can pay. It
  // fetches the argument as a std::function, so the type is written out here.
  std::function<void()> buy = [=] { WarDailyCGMessage::CG_WarDaily_Buy(1, type, true); };
  OpenPanel(UIPanelDefine::DailyBuyChallege, prices.empty() ? 0 : prices.back()->useUp, counts->surplusBuyCount,
            Privileges().buyDailyInstance, buy);
}
void LoadXYHeroFromPlayerprefs(int type, bool isSendToServer) {
  auto lineup = CommonFormation::LoadFormation(CommonFormation::DailyInstanceTag);
  // Saved keys may belong to heroes that no longer have data. If none remain, the present line-up
  // stays and nothing is sent.
  std::erase_if(lineup, [](int64_t key) { return !HeroDataCenter::GetHeroDataByHeroKey(key); });
  if (lineup.empty()) return;
  if (!isSendToServer) return ArenaDataCenter::SetOtherMyFormation(lineup);
  std::vector<HeroXYInfo> heroes;
  auto known = daily->posts.value_or(std::map<int64_t, HeroXYInfo>());
  // A hero whose post the server hasn't told goes out with the key alone and default values for
  // the rest.
  for (int64_t key : lineup) heroes.push_back(known.contains(key) ? known.at(key) : HeroXYInfo{.key = key});
  WarDailyCGMessage::CG_WarDaily_Hero_In(type, heroes, true);
}
}  // namespace DailyInstanceDataCenter
