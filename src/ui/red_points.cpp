/*
 * Keeps the points that the server has lit and publishes them under string keys, which the dots
 * follow. A message first changes the stored lists, then publishes the lists of the types it
 * named. The client's own points are built as such messages and take the same path, so they add to
 * or remove from the same lists. Rules that features declare are gathered here as well, for others
 * to read through RedPointRule::All. Leaving a session clears the dispatcher and the listeners for
 * closing panels.
 */
#include "ui/red_points.h"

#include "core/per_player.h"
#include "ui/panel.h"

namespace {
// Rules are meant to be static objects in other files and may be built before this file's own
// statics, so the list is made at its first use.
std::vector<const RedPointRule*>& Rules() {
  static std::vector<const RedPointRule*> rules;
  return rules;
}

// The server's types from 1 on; some have no name.
constexpr const char* names[] = {"TaskCanFinish",
                                 "OperationActivity",
                                 "ClubRedPoint",
                                 "ClimbTowerHaveReward",
                                 "MailHaveNew",
                                 "GrowthFundCanAward",
                                 "PriceShopUpdate",
                                 "ShareRedPont",
                                 "InviteActive",
                                 "Recruit",
                                 "Lottery",
                                 "TaskDaily",
                                 "VipDailyGift",
                                 "Betting",
                                 "BattleLevelStar",
                                 "EliteLevelStar",
                                 "MysteryShopFreeOpen",
                                 "MonthCardCanAward",
                                 "DailyInstance",
                                 "",
                                 "",
                                 "drawphysical",
                                 "BlackMarket",
                                 "LadderMatchReward",
                                 "ChaosBelle",
                                 "TeamFightingReward",
                                 "GUAJI_COPY",
                                 "SignInCanSign",
                                 "GOLDMETALLURGY",
                                 "EliteInstanceHasTili",
                                 "MineralBuilding",
                                 "MineralReport",
                                 "Friend",
                                 "FriendApply",
                                 "LEVEL_GOAL",
                                 "LOGIN_GOAL",
                                 "RANKING",
                                 "RANKING_HEROCAMP1",
                                 "RANKING_HEROCAMP2",
                                 "RANKING_HEROCAMP3",
                                 "RANKING_ELITECOPY",
                                 "ClimbTowerRank",
                                 "ClimbTower",
                                 "AllStar",
                                 "ArenaFreeTimes",
                                 "ActivityRecruit",
                                 "CampRecruit",
                                 "HeroMiracleActivity",
                                 "CLUB_JOB_REWARD",
                                 "CLUB_BOSS",
                                 "CLUB_CONTRIBUTE",
                                 "",
                                 "LostBattleHymn",
                                 "CLUB_APPLY",
                                 "ZudadevOnHook",
                                 "",
                                 "ThorPowerActivity",
                                 "LostBattleHymnLeftPage",
                                 "LostBattleHymnRightPage",
                                 "LostBattleHymnLevel",
                                 "AllStarOpen",
                                 "ZudadevOnHookClient",
                                 "MainCityBag",
                                 "FlagBeastCanUnlock",
                                 "BattleFieldCanGetStar",
                                 "RecruitCanFree",
                                 "OrnementCanComposite",
                                 "EquipmentCanComposite",
                                 "HeroHasStrongEquip",
                                 "BattleFiledEliteCanFight",
                                 "HeroHasNewPurple",
                                 "TreasureHaveFree",
                                 "FirstRechargeCanGet",
                                 "RewardShopCanBuy",
                                 "PvpHaveStrongHero",
                                 "CanStrengthRaise",
                                 "NewFunctionOpen",
                                 "DailyTaskCanDo",
                                 "BattleWaveSpacialCanFight",
                                 "OperationActiviyModeExchange",
                                 "BattleWaveNightmareCanFight",
                                 "GodBeastSoulCanCompound",
                                 "GodBeastHigherSoulToEquip",
                                 "FormationHeroCouldUpgrade",
                                 "FormationHeroCouldAdvance",
                                 "FormationCouldSendHero",
                                 "FormationHeroHasBetterEquip",
                                 "FormationHeroCouldAwaken",
                                 "FormationHeroCouldStrength",
                                 "LevelRedPacket",
                                 "GrowthFoundation",
                                 "LevelRecommend",
                                 "Survey",
                                 "HeadIcon",
                                 "EliteInstanceHasPhysical",
                                 "TavernQuestHasCompleted",
                                 "TavernQuestCanTavern",
                                 "HeroCanLevelUp",
                                 "HeroCanStepUp",
                                 "MysteryShop",
                                 "UIBagPanelTab0",
                                 "MainCityHeroRedPoint",
                                 "MainCityPrivilegeNoBuy"};
// The position in the table is the type, so a lost or added entry would move all later names to
// wrong types. This catches a changed length, but not two names that were swapped.
static_assert(std::size(names) == 103);

// A key that was looked up but never lit holds a null list here, which the code below tells apart
// from a list that has become empty.
PerPlayer<std::map<std::string, RedPointInfos>> redPointDic;  // what the server has lit

AT_START {
  Session::AtLeave().push_back([] { RedPointManager::RemoveAllData(false); });
}
void OnPanelClose(const Args& id) {
  std::erase_if(RedPointManager::panelCloseDelegate, [](auto& listener) { return !listener; });  // its component is gone
  // The loop runs over a copy because a listener may register or unregister a dot, which changes
  // the list and would break the iteration.
  for (auto& listener : std::vector(RedPointManager::panelCloseDelegate)) Guard("red dots", [&] { listener(id); });
}
ANSWERS(UIPanelCtrlBase::panelCloseDelegate, OnPanelClose);
}  // namespace

RedPointRule::RedPointRule(std::string key, std::vector<DataType> data, Ask ask, RedPointReminder reminder)
    : key(std::move(key)), data(std::move(data)), ask(std::move(ask)), reminder(std::move(reminder)) {
  // The list keeps a bare pointer and nothing takes it out again, so a rule has to live as long as
  // the list is read. This is also why rules can't be copied.
  Rules().push_back(this);
}
const std::vector<const RedPointRule*>& RedPointRule::All() { return Rules(); }

namespace RedPointManager {
bool HasServerPoints(const std::string& key) {
  auto told = eventDispatcher.GetData(key);
  // A list whose points have all gone out counts as no points, so a count may then take its place.
  return told.Has<RedPointInfos>(0) && !told.Get<RedPointInfos>(0)->empty();
}
bool IsShowRedPoint() {
  constexpr int redDots = 199;
  return UIPanelManagerBase::isFunctionOpen(redDots);
}
// Type 1 is names[0], "TaskCanFinish". Type 20 has an empty name and type 104 lies past the table,
// so their keys are the plain numbers "20" and "104". A type below 1 becomes its number too.
std::string KeyOf(int type) {
  bool isNamed = type >= 1 && type <= std::ssize(names) && *names[type - 1];
  return isNamed ? names[type - 1] : std::to_string(type);
}

// Merges the told points into the lists of their keys. A message carries changes, not the whole
// state: points that it doesn't mention stay lit.
void HandleRedPointMessage(const GC_Red_Point_Msg& msg) {
  auto& told = msg.redPointsList;
  for (auto& point : told) {
    auto& lit = (*redPointDic)[KeyOf(point.type)];
    // Nothing is lit under this key yet, so there is nothing to put out and no list is made.
    if (!lit && point.isLight < 1) continue;
    if (!lit) lit = Make<std::vector<RedPointInfo>>();
    // Within a key the five parameters identify a point. Putting one out therefore takes the same
    // five values with which it was lit.
    auto at = std::find_if(lit->begin(), lit->end(), [&](auto& one) { return one.Params() == point.Params(); });
    // The other two cases need no change: an unlit point that isn't listed, and a lit one that is.
    // The latter keeps the isLight and extension with which it first came.
    if (point.isLight < 1 && at != lit->end())
      lit->erase(at);
    else if (point.isLight >= 1 && at == lit->end())
      lit->push_back(point);
  }
  for (size_t i = 0; i < told.size(); ++i) {  // points of one type that follow each other are published once
    // Types 3, 3, 24 publish twice, once for each type. Types 3, 24, 3 publish three times, which
    // repeats work but does no harm, since the first loop has already brought all lists up to
    // date.
    if (i + 1 < told.size() && told[i + 1].type == told[i].type) continue;
    auto key = KeyOf(told[i].type);
    // An empty list is published too, because that is how dots learn that the last point went out.
    // A null one means that nothing was ever lit under this key, so it is passed over.
    if (auto lit = (*redPointDic)[key]) eventDispatcher.DispatchEvent(key, Args::Of(lit));
  }
}
// Sends the last payload of each key again without changing it, so that handlers which ask
// IsShowRedPoint decide anew. It covers types 1 to 103, those without a name under their numbers;
// keys outside the table aren't repeated.
void DispatcherAllRedPoint() {
  for (int type = 1; type <= std::ssize(names); ++type)
    if (auto last = eventDispatcher.GetData(KeyOf(type)); !last.empty()) eventDispatcher.DispatchEvent(KeyOf(type), last);
}
// Clears the listeners for closing panels whatever cleanFunc says; the flag is handed on to the
// dispatcher alone. The stored points in redPointDic aren't touched here, as they are kept for
// each player.
void RemoveAllData(bool cleanFunc) {
  eventDispatcher.Clean(cleanFunc);
  panelCloseDelegate.clear();
}

// Type 2 is published under "OperationActivity". For activity 7 the point's parameters are 7, 0,
// 0, 0, 0, so putting it out leaves alone any point of that activity whose other parameters aren't
// 0.
void OperationActiviyModeExchange(int activityId, bool isLight) {
  HandleRedPointMessage({.redPointsList = {{.type = 2, .isLight = isLight, .param1 = activityId}}});
}
// Type 3 is "ClubRedPoint". Just the point with param1 2 and zeros after it changes, so the dot of
// that key can stay lit through other points.
void ClubContributClicked(bool isLight) {
  HandleRedPointMessage({.redPointsList = {{.type = 3, .isLight = isLight, .param1 = 2}}});
}
// Type 24 is "LadderMatchReward"; its point has all five parameters at 0.
void LadderMatchGetReward(bool isLight) { HandleRedPointMessage({.redPointsList = {{.type = 24, .isLight = isLight}}}); }
}  // namespace RedPointManager
