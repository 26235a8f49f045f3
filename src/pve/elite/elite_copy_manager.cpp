#include "pve/elite/elite_copy_manager.h"

#include "battle/actor/end_point.h"
#include "battle/duel/pvp_data_center.h"
#include "battle/level/level_manager_battle.h"
#include "battle/level/level_tower_hero.h"
#include "battle/level/tower.h"
#include "engine/random.h"
#include "hero/lent_heroes.h"
#include "hero/lineup/common_formation.h"
#include "hero/lineup/my_formation.h"
#include "net/data_bus.h"
#include "player/functions.h"
#include "pve/elite/ids.h"
#include "scene/game_state.h"
#include "scene/level_info.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/shared/guide.h"
#include "ui/red_points.h"

using enum EnumEliteCopyCardType;

namespace EliteCopyManager {
PerPlayer<Elite> elite;

static CheckpointBoxBean* Find(auto&& wanted) {
  auto& info = elite->EliteCopyInfoData;
  if (!info) return nullptr;
  auto card = std::ranges::find_if(info->checkpointBoxBean, wanted);
  return card == info->checkpointBoxBean.end() ? nullptr : &*card;
}
const CheckpointBoxBean* GetCheckPointBoxBean(int32_t boxId) {
  return Find([=](auto& card) { return card.boxId == boxId; });
}
const CheckpointBoxBean* GetBoxBeanByType(EnumEliteCopyCardType type) {
  return Find([=](auto& card) { return card.Is(type); });
}
int GetEliteSpecialEvent(EnumEliteCopySpecialEvent kind) {
  auto event = elite->EliteCopySpecialEventList.find(kind);
  return event == elite->EliteCopySpecialEventList.end() ? 0 : event->second->EventParameter;
}
bool IsBossBeaten() {
  auto* boss = GetBoxBeanByType(Boss);
  return boss && boss->isOpen == 1 && boss->isKill == CheckpointBoxBean::Beaten;
}

static const std::vector<CheckpointBoxBean>& Cards() {
  static const std::vector<CheckpointBoxBean> none;
  return elite->EliteCopyInfoData ? elite->EliteCopyInfoData->checkpointBoxBean : none;
}
static bool AreFightsWon() {
  return std::ranges::all_of(Cards(), [](auto& card) { return !card.IsFight() || card.isKill == CheckpointBoxBean::Beaten; });
}
bool CheckGetAllCard() {
  return std::ranges::all_of(Cards(), [](auto& card) { return card.isOpen == 1; });
}
bool CheckIsAllFinished() { return CheckGetAllCard() && AreFightsWon(); }
bool IsFinishAllBattle() {
  auto& info = elite->EliteCopyInfoData;
  auto row = info ? ChallengeBattleTemplateVODataCenter::GetTemplateVO(info->checkpointId) : nullptr;
  return row && AreFightsWon() && std::ranges::count(Cards(), EliteMonster, &CheckpointBoxBean::status) == row->MonsterNum &&
         std::ranges::count(Cards(), Boss, &CheckpointBoxBean::status) == row->BossNum;
}
bool IsHaveBattleCard() { return std::ranges::any_of(Cards(), &CheckpointBoxBean::IsFight); }
int GetKilldMonsterCount(EnumEliteCopyCardType type) {
  return static_cast<int>(
      std::ranges::count_if(Cards(), [=](auto& card) { return card.Is(type) && card.isKill == CheckpointBoxBean::Beaten; }));
}

// Of several events of a kind the last one holds.
static void SetEliteSpecialEvent() {
  auto& events = elite->EliteCopySpecialEventList;
  events.clear();
  for (int32_t id : elite->EliteCopyInfoData->specialId)
    if (auto row = ChallengeEventTemplateVODataCenter::GetTemplateVO(id, true)) events[row->EventType] = row;
}
static void MarkEvents(int32_t isKill) {
  for (int32_t boxId : elite->EliteCopyInfoData->boxId)
    if (auto* card = Find([=](auto& one) { return one.boxId == boxId && one.Is(SpecialEvent); })) card->isKill = isKill;
}

// Stamina to turn cards with, or a fight that waits.
static void SetEliteCopyRedPoint() {
  auto& info = *elite->EliteCopyInfoData;
  bool isToDo = info.tili > 0 || std::ranges::any_of(info.checkpointBoxBean, [](auto& card) {
                  return card.IsFight() && card.isKill == CheckpointBoxBean::NotYet;
                });
  for (auto* key : {"EliteInstanceHasPhysical", "EliteInstanceHasTili"}) RedPointManager::Publish(key, isToDo);
}

static void GC_Elisitcopy_Info(const GC_Elisitcopy_Info_Msg& told) {
  elite->EliteCopyInfoData = told;
  SetEliteSpecialEvent();
  SetEliteCopyRedPoint();
  DynamicDataCenter::ReceiveData(EmDataType::ELISITCOPY_INFODATA, told);
}
static void GC_Elisitcopy_open(const GC_Elisitcopy_open_Msg& told) {
  auto& info = elite->EliteCopyInfoData;
  if (!info) return;
  for (auto& card : told.checkpointBoxBean) {
    auto* known = Find([&](auto& one) { return one.boxId == card.boxId; });
    if (known)
      *known = card;
    else
      info->checkpointBoxBean.push_back(card);
  }
  MarkEvents(CheckpointBoxBean::Ended);
  info->specialId = told.specialId;
  info->boxId = told.boxId;
  MarkEvents(CheckpointBoxBean::NotYet);
  SetEliteSpecialEvent();
  info->tili = told.tili;
  info->keyFragmentNum = told.keyFragmentNum;
  SetEliteCopyRedPoint();
  DynamicDataCenter::ReceiveData(EmDataType::ELISITCOPY_OPEN, told);
}
static void GC_Elisitcopy_openBox(const GC_Elisitcopy_openBox_Msg& told) {
  if (!elite->EliteCopyInfoData) return;
  elite->EliteCopyInfoData->keyFragmentNum = told.keyFragmentNum;
  DynamicDataCenter::ReceiveData(EmDataType::ELISITCOPY_OPENBOX);
}

static void GC_Elisitcopy_finish(const GC_Elisitcopy_finish_Msg& told) {
  DynamicDataCenter::ReceiveData(EmDataType::ELISITCOPY_FINISH, told);
}

static const FightKind eliteFight{.battleType = Main::ELITE_BATTLE,
                                  .hasOwnLineup = true,
                                  .wayBack = Main::StartEliteCopyScene,
                                  .isLeftToOrigin = true,
                                  .isOpponentUnknown = true,
                                  .startLesson = EmGuideEvent::FirstEnterEliteCopyPVP,
                                  .skillLesson = EmGuideEvent::FirstEliteCopyPVPCastSkill};
void Fight(const CheckpointBoxBean& card) {
  elite->pointBoxId = card.boxId;
  elite->EliteBattleType = card.status;
  elite->challengBattleTemplate =
      ChallengeBattleTemplateVODataCenter::GetTemplateVO(elite->EliteCopyInfoData->checkpointId, true);
  if (card.fightType == CheckpointBoxBean::Duel) {
    PvpDataCenter::Await(eliteFight);
    return ElisitcopyCGMessage::CG_ElisitcopyPvp_Fight(card.boxId, true);
  }
  ArenaDataCenter::SetOtherMyFormation(CommonFormation::LoadFormation(CommonFormation::EliteCopyFormationTarget));
  HeroDataCenter::SetHeroHelpList({});
  Main::StartEliteCopyBattleScene(eliteFight, card.monsterId);
}

void PrepareFight(BattleRun& run) {
  auto& ratio = run.cardRatio.emplace();
  using enum EnumEliteCopySpecialEvent;
  if (auto& row = elite->challengBattleTemplate; row && elite->EliteBattleType == EliteMonster)
    ratio.ScaleBy({row->hpRatio, row->atkRatio, row->armorRatio, row->magicResRatio});
  else if (row && elite->EliteBattleType == Boss)
    ratio.ScaleBy({row->hpRatioB, row->atkRatioB, row->armorRatioB, row->magicResRatioB});
  if (int weak = GetEliteSpecialEvent(MonsterWeaken); weak > 0) ratio.left = weak;

  for (auto kind : {EndPointHpMinus, EndPointHpAdd})
    if (int hearts = GetEliteSpecialEvent(kind); hearts > 0) run.heart = run.maxHeart = hearts;
  std::vector<EnumEliteCopySpecialEvent> money;  // in the order in which they came: each step rounds down
  for (int32_t id : elite->EliteCopyInfoData->specialId)
    if (auto event = ChallengeEventTemplateVODataCenter::GetTemplateVO(id);
        event && (event->EventType == MoneyHalf || event->EventType == MoneyDouble) &&
        std::ranges::count(money, event->EventType) == 0)
      money.push_back(event->EventType);
  for (auto kind : money)
    if (int part = GetEliteSpecialEvent(kind); part > 0) run.heroRes = static_cast<int>(int64_t{run.heroRes} * part / 10000);
}

// The campaign's battle under the rules of the board.
class LevelManagerEliteCopy : public LevelManagerBattle {
 public:
  void InitLevelAttData() override {
    auto posts = levelInfo()->Owner().AllBelow<TowerCtrl>();
    std::erase_if(posts, [](auto* post) { return post->id <= 0; });
    if (GetEliteSpecialEvent(EnumEliteCopySpecialEvent::TowerReduce) > 0 && !posts.empty()) {
      auto& lost = *posts[static_cast<size_t>(Random::Decided().Whole(0, static_cast<int>(posts.size())))];
      lost.id = -lost.id;
    }
    LevelManagerBattle::InitLevelAttData();
  }

 protected:
  void BeginRun() override {
    LevelManagerBattle::BeginRun();
    PrepareFight(battleRun);
  }
  void SendReport() override {
    ElisitcopyCGMessage::CG_Elisitcopy_finish(elite->pointBoxId, battleRun.isBattleWin ? battleRun.heart : 0, true);
  }
};
COMPONENT(LevelManagerEliteCopy, LevelManagerBattle);
LEVEL_MANAGER(LevelManagerEliteCopy, Main::GS_ELITECOPY_PVE);

std::string GetCardIconName(EnumEliteCopyCardType status) {
  static const std::map<EnumEliteCopyCardType, int> faces = {{Box, 1},      {SpecialEvent, 4}, {EliteMonster, 2}, {Boss, 5},
                                                             {JokerBox, 5}, {HappinessBox, 8}, {LoseBox, 7},      {NullBox, 6}};
  auto face = faces.find(status);
  return face == faces.end() ? "" : Str("jingying_paimian0", face->second, "_img(1)");
}
std::string GetSpecialEventIconName(EnumEliteCopySpecialEvent kind) {
  constexpr const char* names[] = {
      "", "tmp_biao09_img", "tmp_biao07_img", "tmp_biao06_img", "tmp_biao08_img", "tmp_biao04_img", "tmp_biao10_img"};
  auto index = static_cast<size_t>(kind);
  return index < std::size(names) ? names[index] : "";
}
}  // namespace EliteCopyManager

using namespace EliteCopyManager;
MESSAGES(ElisitcopyGCMessage);
void ElisitcopyGCMessage::CollectObservers() {
  On(14401, GC_Elisitcopy_Info);
  On(14403, GC_Elisitcopy_open);
  On(14406, GC_Elisitcopy_openBox);
  On(14411, GC_Elisitcopy_finish);
  On(14415);
}
WHEN_OPENED(Functions::EliteCopyNew, ElisitcopyCGMessage::CG_Elisitcopy_Info(false));
