/*
 * Keeps the player's elite copy board in step with the server, answers questions about it and
 * starts its fights. Messages from the server change the board and the table of events in force,
 * then set the red dot and are passed on to DynamicDataCenter. Fight notes card and checkpoint
 * through SetBattleData; PrepareFight and SendCurryFinish later rely on that note to adjust the
 * battle and report its outcome. The board is empty until the first info message comes, and only
 * some of the functions allow for that.
 */
#include "pve/elite/elite_copy_manager.h"

#include "battle/actor/end_point.h"
#include "battle/duel/pvp_data_center.h"
#include "battle/level/level_manager_battle.h"
#include "battle/level/level_tower_hero.h"
#include "battle/level/tower.h"
#include "core/text.h"
#include "engine/preferences.h"
#include "engine/random.h"
#include "hero/lent_heroes.h"
#include "hero/lineup/common_formation.h"
#include "hero/lineup/my_formation.h"
#include "net/data_bus.h"
#include "player/functions.h"
#include "player/role_data_center.h"
#include "pve/campaign/battle_field_data_center.h"
#include "pve/elite/ids.h"
#include "scene/game_state.h"
#include "scene/level_info.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/shared/guide.h"
#include "staticdata/shared/role.h"
#include "ui/ask_until_told.h"
#include "ui/red_points.h"

using enum EnumEliteCopyCardType;

namespace EliteCopyManager {
PerPlayer<Elite> elite;

// Returns the first match, or null without a board. The pointer leads into the board's own vector,
// so it mustn't be kept across UpdateInfo or SetInfoDataInfo, which can move or replace the cards.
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
// An event that is in force with a parameter of 0 looks the same as none, so callers test for a
// value above 0.
int GetEliteSpecialEvent(EnumEliteCopySpecialEvent kind) {
  auto event = elite->EliteCopySpecialEventList.find(kind);
  return event == elite->EliteCopySpecialEventList.end() ? 0 : event->second->EventParameter;
}
bool IsBossBeaten() {
  auto* boss = GetBoxBeanByType(Boss);
  return boss && boss->isOpen == 1 && boss->isKill == CheckpointBoxBean::Beaten;
}

// Stands in with an empty list until the board has come, so the questions below need no check of
// their own. Over no cards all_of is true and any_of is false.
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
// Needs a loaded board. The sum is made in 64 bits so that the highest possible ID can't overflow.
// From checkpoint 5 the result is 6 if the table has that row, else 0.
int32_t NextCheckpoint() {
  int64_t next = int64_t{elite->EliteCopyInfoData->checkpointId} + 1;
  auto row = ChallengeBattleTemplateVODataCenter::First([next](auto& board) { return board.ID == next; });
  return row ? row->ID : 0;
}
// Winning all known fights isn't enough, because the server doesn't tell what closed cards are.
// The numbers of known fights must also match the checkpoint's row: with a MonsterNum of 3 and
// only two monsters known, both beaten, the answer is still false.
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

// Works on the cards listed in the board's boxId at the time of the call. Numbers that match no
// known event card are skipped.
static void MarkEvents(int32_t isKill) {
  for (int32_t boxId : elite->EliteCopyInfoData->boxId)
    if (auto* card = Find([=](auto& one) { return one.boxId == boxId && one.Is(SpecialEvent); })) card->isKill = isKill;
}
// If several events of one kind are in force, the last one counts.
static void CollectEvents() {
  auto& events = elite->EliteCopySpecialEventList;
  events.clear();
  for (int32_t id : elite->EliteCopyInfoData->specialId)
    if (auto row = ChallengeEventTemplateVODataCenter::GetTemplateVO(id, true)) events[row->EventType] = row;
}
// The order matters: the old events are ended while the old list is still there, and those in the
// new list are then put back in force. If boxId goes from {2, 5} to {5, 7}, cards 2 and 5 are
// marked Ended, then 5 and 7 NotYet, so only 2 stays ended. The board must be loaded, and new
// cards must already be on it to be marked.
void SetEliteSpecialEvent(const std::vector<int32_t>& eventId, const std::vector<int32_t>& boxId) {
  MarkEvents(CheckpointBoxBean::Ended);
  elite->EliteCopyInfoData->specialId = eventId;
  elite->EliteCopyInfoData->boxId = boxId;
  MarkEvents(CheckpointBoxBean::NotYet);
  CollectEvents();
}
// Replaces the whole board, so the table of events has to be built anew. The cards keep the isKill
// that the message gives them.
void SetInfoDataInfo(const GC_Elisitcopy_Info_Msg& info) {
  elite->EliteCopyInfoData = info;
  CollectEvents();
}
// Needs a loaded board. A card seen for the first time is appended, so the list is in the order of
// arrival and not of boxId.
void UpdateInfo(const CheckpointBoxBean& bean) {
  if (auto* known = Find([&](auto& one) { return one.boxId == bean.boxId; }))
    *known = bean;
  else
    elite->EliteCopyInfoData->checkpointBoxBean.push_back(bean);
}
void SetTili(int32_t tili) {
  if (auto& info = elite->EliteCopyInfoData) info->tili = tili;
}
void SetkeyFragment(int32_t fragments) {
  if (auto& info = elite->EliteCopyInfoData) info->keyFragmentNum = fragments;
}

// Lights the red dot while there is stamina to turn cards or a fight to win, unless the last board is done.
static void SetEliteCopyRedPoint() {
  // The board must be loaded. Leftover stamina alone lights the dot, but not once every card is
  // turned, every fight is won and NextCheckpoint finds no further board. Both keys get the same
  // value.
  auto& info = *elite->EliteCopyInfoData;
  bool isToDo = info.tili > 0 || std::ranges::any_of(info.checkpointBoxBean, [](auto& card) {
                  return card.IsFight() && card.isKill == CheckpointBoxBean::NotYet;
                });
  bool isOver = CheckIsAllFinished() && NextCheckpoint() == 0;
  for (auto* key : {"EliteInstanceHasPhysical", "EliteInstanceHasTili"}) RedPointManager::Publish(key, isToDo && !isOver);
}

// The board is stored before the message is passed on, so whoever reacts to it already finds the
// new state.
static void GC_Elisitcopy_Info(const GC_Elisitcopy_Info_Msg& told) {
  SetInfoDataInfo(told);
  SetEliteCopyRedPoint();
  DynamicDataCenter::ReceiveData(EmDataType::ELISITCOPY_INFODATA, told);
}
// Without a board there is nothing to update, and the calls below would read an empty optional.
// The cards go in before the events, because SetEliteSpecialEvent can mark only cards that are on
// the board. The red dot comes after the stamina, which it depends on.
static void GC_Elisitcopy_open(const GC_Elisitcopy_open_Msg& told) {
  if (!elite->EliteCopyInfoData) return;
  for (auto& card : told.checkpointBoxBean) UpdateInfo(card);
  SetEliteSpecialEvent(told.specialId, told.boxId);
  SetTili(told.tili);
  SetkeyFragment(told.keyFragmentNum);
  SetEliteCopyRedPoint();
  DynamicDataCenter::ReceiveData(EmDataType::ELISITCOPY_OPEN, told);
}
static void GC_Elisitcopy_openBox(const GC_Elisitcopy_openBox_Msg& told) {
  SetkeyFragment(told.keyFragmentNum);
  DynamicDataCenter::ReceiveData(EmDataType::ELISITCOPY_OPENBOX, told);
}

static void GC_Elisitcopy_finish(const GC_Elisitcopy_finish_Msg& told) {
  DynamicDataCenter::ReceiveData(EmDataType::ELISITCOPY_FINISH, told);
}

// Shared by the duels and the battlefield fights of the elite copy. savedPosts is a function so
// that level and wave are read when it is called, not when this constant is made.
static const FightKind eliteFight{.battleType = Main::ELITE_BATTLE,
                                  .hasOwnLineup = true,
                                  .wayBack = Main::StartEliteCopyScene,
                                  .savedPosts = [] { return BattleFieldDataCenter::GetLevelInfo(Main::levelID, Main::waveID); },
                                  .isLeftToOrigin = true,
                                  .isOpponentUnknown = true,
                                  .startLesson = EmGuideEvent::FirstEnterEliteCopyPVP,
                                  .skillLesson = EmGuideEvent::FirstEliteCopyPVPCastSkill};
// Must run before the ratios are asked for and before a result is sent, since both use what is
// stored here. It stays in place until the next fight is set.
void SetBattleData(int32_t checkPointId, int32_t boxId, EnumEliteCopyCardType monsterType) {
  elite->pointBoxId = boxId;
  elite->EliteBattleType = monsterType;
  elite->challengBattleTemplate = ChallengeBattleTemplateVODataCenter::GetTemplateVO(checkPointId, true);
}
// A saved line-up is returned as it is. Otherwise the first heroes from GetAllHero are taken, as
// many as pvpPlayer allows at the player's level or fewer if there aren't enough. This choice
// isn't saved. Without a row for the level the result is empty.
std::vector<int64_t> GetEliteCopyFormationHeroData() {
  auto lineup = CommonFormation::LoadFormation(CommonFormation::EliteCopyFormationTarget);
  auto level = PlayerExpTemplateVODataCenter::GetTemplateVO(RoleDataCenter::Info().lv);
  if (!lineup.empty() || !level) return lineup;
  for (auto& hero : HeroDataCenter::GetAllHero() | std::views::take(level->pvpPlayer))
    lineup.push_back(hero->heroServerData->key);
  return lineup;
}
// Needs a loaded board. Any fightType other than Duel leads to the battlefield.
void Fight(const CheckpointBoxBean& card) {
  SetBattleData(elite->EliteCopyInfoData->checkpointId, card.boxId, card.status);
  if (card.fightType == CheckpointBoxBean::Duel) {
    // The kind of fight is announced before the request goes out, so it is in place when the
    // answer comes.
    PvpDataCenter::Await(eliteFight);
    ElisitcopyCGMessage::CG_ElisitcopyPvp_Fight(card.boxId, true);
    return;
  }
  ArenaDataCenter::SetOtherMyFormation(GetEliteCopyFormationHeroData());
  HeroDataCenter::SetHeroHelpList({});
  Main::StartEliteCopyBattleScene(eliteFight, card.monsterId);
}

// The percentage for an attribute of the monsters; the boss has one of its own.
static int RatioOf(int ChallengeBattleTemplateVO::*ofOthers, int ChallengeBattleTemplateVO::*ofBoss) {
  // Both columns are passed as pointers to members, so one function serves all four attributes.
  // With an hpRatio of 120 and an hpRatioB of 150, the boss gets 150 and an elite monster 120.
  // Without a row, or for any other card, it is 100, which changes nothing.
  auto& row = elite->challengBattleTemplate;
  if (row && elite->EliteBattleType == Boss) return (*row).*ofBoss;
  return row && elite->EliteBattleType == EliteMonster ? (*row).*ofOthers : 100;
}
int GetCurryHpRatio() { return RatioOf(&ChallengeBattleTemplateVO::hpRatio, &ChallengeBattleTemplateVO::hpRatioB); }
int GetCurryAtkRatio() { return RatioOf(&ChallengeBattleTemplateVO::atkRatio, &ChallengeBattleTemplateVO::atkRatioB); }
int GetCurryArmorRatio() { return RatioOf(&ChallengeBattleTemplateVO::armorRatio, &ChallengeBattleTemplateVO::armorRatioB); }
int GetCurryMagicResistanceRatio() {
  return RatioOf(&ChallengeBattleTemplateVO::magicResRatio, &ChallengeBattleTemplateVO::magicResRatioB);
}
// Walks through the events in order of arrival and answers at the first one that doubles: half,
// then double gives 1; double, then half gives 0. With only one of the two the result is 0 and the
// order makes no difference.
int GetSpecialMoneySort() {
  if (!elite->EliteCopyInfoData) return 0;
  using enum EnumEliteCopySpecialEvent;
  bool halves = false;
  for (int32_t id : elite->EliteCopyInfoData->specialId) {
    auto event = ChallengeEventTemplateVODataCenter::GetTemplateVO(id);
    if (event && event->EventType == MoneyDouble) return halves;
    halves |= event && event->EventType == MoneyHalf;
  }
  return 0;
}

// SetBattleData must have been called for this fight, and the run must already hold its starting
// money, which is scaled here.
void PrepareFight(BattleRun& run) {
  auto& ratio = run.cardRatio.emplace();
  using enum EnumEliteCopySpecialEvent;
  ratio.ScaleBy({GetCurryHpRatio(), GetCurryAtkRatio(), GetCurryArmorRatio(), GetCurryMagicResistanceRatio()});
  if (int weak = GetEliteSpecialEvent(MonsterWeaken); weak > 0) ratio.left = weak;

  // The parameter replaces the hearts and isn't added to them. If both events are in force,
  // EndPointHpAdd comes second and wins.
  for (auto kind : {EndPointHpMinus, EndPointHpAdd})
    if (int hearts = GetEliteSpecialEvent(kind); hearts > 0) run.heart = run.maxHeart = hearts;
  std::array money{MoneyDouble, MoneyHalf};  // in the order in which they came: each step rounds down
  if (GetSpecialMoneySort() == 1) std::swap(money[0], money[1]);
  // The parameter counts in parts of 10000. From 101, halving first gives 50 and then 100, while
  // doubling first gives 202 and then 101. The product is made in 64 bits because 300000 times
  // 20000 no longer fits in 32.
  for (auto kind : money)
    if (int part = GetEliteSpecialEvent(kind); part > 0) run.heroRes = static_cast<int>(int64_t{run.heroRes} * part / 10000);
}

void SendCurryFinish(int32_t endPointHP) {
  // The box is copied now, so the report still names this fight if another one is set before the
  // function runs.
  TellResult([=, box = elite->pointBoxId] { return ElisitcopyCGMessage::CG_Elisitcopy_finish(box, endPointHP, true); });
}

// The campaign's battle under the rules of the board.
class LevelManagerEliteCopy : public LevelManagerBattle {
 public:
  void InitLevelAttData() override {
    auto posts = levelInfo()->Owner().AllBelow<TowerCtrl>();
    std::erase_if(posts, [](auto* post) { return post->id <= 0; });
    // The size of the parameter doesn't matter: any value above 0 takes away exactly one post. Its
    // id turns negative, say from 4 to -4, so it no longer passes the filter above. This has to
    // happen before the base class sets up the level.
    if (GetEliteSpecialEvent(EnumEliteCopySpecialEvent::TowerReduce) > 0 && !posts.empty()) {
      auto& lost = *posts[static_cast<size_t>(Random::Decided().Whole(0, static_cast<int>(posts.size())))];
      lost.id = -lost.id;
    }
    LevelManagerBattle::InitLevelAttData();
  }

 protected:
  void InitWaveData() override {
    // The base class goes first, because PrepareFight scales and overwrites the values of the run
    // and would otherwise have its changes undone.
    LevelManagerBattle::InitWaveData();
    PrepareFight(battleRun);
  }
  // A lost battle is reported as 0 hearts, a won one with the hearts that are left.
  void SendReport() override { SendCurryFinish(battleRun.isBattleWin ? battleRun.heart : 0); }
};
COMPONENT(LevelManagerEliteCopy, LevelManagerBattle);
LEVEL_MANAGER(LevelManagerEliteCopy, Main::GS_ELITECOPY_PVE);

// Server and role are part of the key, so each character on a device has tips of its own. A tag of
// "x" for role 42 on server 3 becomes "3_42_x".
static std::string KeyOfTip(std::string_view tag) { return Str(Session::serverID, '_', Session::roleKey, '_', tag); }
int32_t GetEliteCopyTipState(std::string_view tag) { return Preferences::GetInt(KeyOfTip(tag), 0); }
void SetEliteCopyTipState(std::string_view tag, int32_t value) { Preferences::SetInt(KeyOfTip(tag), value); }

std::string GetCardIconName(EnumEliteCopyCardType status) {
  // The number goes behind a fixed 0, so type SpecialEvent gives "jingying_paimian04_img(1)". Boss
  // and JokerBox share a face. Types that aren't listed give an empty name.
  static const std::map<EnumEliteCopyCardType, int> faces = {{Box, 1},      {SpecialEvent, 4}, {EliteMonster, 2}, {Boss, 5},
                                                             {JokerBox, 5}, {HappinessBox, 8}, {LoseBox, 7},      {NullBox, 6}};
  auto face = faces.find(status);
  return face == faces.end() ? "" : Str("jingying_paimian0", face->second, "_img(1)");
}
std::string GetSpecialEventIconName(EnumEliteCopySpecialEvent kind) {
  constexpr const char* names[] = {
      "", "tmp_biao09_img", "tmp_biao07_img", "tmp_biao06_img", "tmp_biao08_img", "tmp_biao04_img", "tmp_biao10_img"};
  // The table is indexed by the enum's value, so its order must follow the enum. A negative value
  // becomes huge in the cast and ends up with the empty name, like any other value beyond the
  // table.
  auto index = static_cast<size_t>(kind);
  return index < std::size(names) ? names[index] : "";
}
}  // namespace EliteCopyManager

using namespace EliteCopyManager;
MESSAGES(ElisitcopyGCMessage);
void ElisitcopyGCMessage::CollectObservers() {
  On(GC_Elisitcopy_Info);
  On(GC_Elisitcopy_open);
  On(GC_Elisitcopy_openBox);
  On(GC_Elisitcopy_finish);
  // Has no handler, because this reply carries only a result code. The next board itself comes as
  // a GC_Elisitcopy_Info_Msg, which names the same request among those it answers.
  On<GC_Elisitcopy_nextIn_Msg>();
}
// The red dot needs the board. It is asked for only once, because later messages keep it up to date.
static void AskForBoard() {
  if (!elite->EliteCopyInfoData) AskUntilTold([] { return ElisitcopyCGMessage::CG_Elisitcopy_Info(false); });
}
WHEN_OPENED(Functions::EliteCopyNew, AskForBoard());
