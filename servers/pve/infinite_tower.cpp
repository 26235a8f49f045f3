/*
 * Lets a player fight through floors of guarded passes, earn stars by the chosen difficulty and
 * spend them on bonuses for later fights. TowerClimb holds this progress. A fight runs through
 * Climb and is judged by Meets; Win then grants the rewards, moves on to the next pass or floor
 * and prepares new offers, a hidden boss or a trader. A lost pass or the top ends the climb until
 * a paid restart or the next day. TellFloor and TellClimb report the state to the client.
 */
#include "pve/tower/infinite_tower.h"

#include "core/text.h"
#include "player/role_records.h"
#include "servers/draw.h"
#include "servers/player/bag.h"
#include "servers/promises.h"
#include "servers/pvp/cards.h"
#include "servers/pvp/opponents.h"
#include "servers/realm.h"
#include "servers/refused.h"
#include "servers/social/mail.h"
#include "servers/social/rankings.h"
#include "staticdata/battle/growth.h"
#include "staticdata/battle/heroes.h"
#include "staticdata/battle/robots.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/gear/drops.h"
#include "staticdata/static_data_center.h"
#include "staticdata/world/hidden_floors.h"

COMES_UNASKED(GC_Climb_ExpandInfo_Msg);
// Choosing a bonus and buying from the trader both change the climb, so when they succeed, their
// handlers send this message after their own answer.
COMES_WITH(GC_Climb_Info_Msg, ClimbCGMessage::CG_Select_Att, ClimbCGMessage::CG_Buy_Precious);

// The infinite tower. Each player climbs alone and starts again every day.

namespace {
using InfiniteTowerDataCenter::passes;
// Three passes with at most three stars each. It has to change together with passes, because Win
// counts a floor as perfect on exactly this sum.
constexpr int allStars = 9;

// Holds values with three lifetimes: Begin resets those of one climb, BeginDay also those of the
// day, while best, highest, perfect and rewarded outlast both.
struct TowerClimb {
  // After the last pass of the top floor, pass stays one above passes. Nothing reads a row with
  // it, since hasEnded is set by then.
  int32_t floor = 1, pass = 1;
  // Set by a lost pass or at the top. Until the next Begin it blocks passes and sweeps, but not
  // the hidden boss.
  bool hasEnded = false;
  std::vector<PassStar> stars, cleared;  // stars of this floor, and of the last one until the client has been told
  // Bonuses are paid from toSpend, while ofClimb never shrinks during a climb and is the value
  // that the ranking uses.
  int32_t toSpend = 0, ofClimb = 0;      // stars that can be spent, and all stars of this climb
  // The most stars of one climb ever and today, and the highest floor that was ever cleared.
  int32_t best = 0, bestToday = 0, highest = 0;
  int32_t resets = 0;         // today
  std::set<int32_t> perfect;  // floors that were won with all stars
  // Rows of LayerRewardTemplateVO that were already taken, so that each is given once.
  std::set<int32_t> rewarded;
  // The bonuses to choose from now, and those that help in the fights of this climb.
  std::vector<AddAtt> offers, bonuses;
  // Ids of table rows. A hidden of 0 means that no boss waits. The trader's row stays in precious
  // after a sale or a new day, so preciousStatus alone tells whether he still sells.
  int32_t hidden = 0, precious = 0, preciousStatus = 0;

  // Leaves the hidden boss and the trader alone, so both are still there after a paid restart.
  void Begin() {
    floor = pass = 1;
    hasEnded = false;
    stars.clear();
    cleared.clear();
    offers.clear();
    bonuses.clear();
    toSpend = ofClimb = 0;
  }
  void End() {
    hasEnded = true;
    offers.clear();  // a bonus would help nobody any more
  }
};
// Looks for the row of difficulty 1 and takes it as a sign that the pass exists.
bool HasPass(int floor, int pass) {
  return EndlessDekaronTemplateVODataCenter::CheckHasID(EndlessDekaronTemplateVO::IDOf(floor, pass, 1));
}
// Missing rows throw, so callers can use the reference without a check. It points into the table
// and stays usable when the climb moves on.
const EndlessDekaronTemplateVO& RowOf(int floor, int pass, int difficulty) {
  auto row = EndlessDekaronTemplateVODataCenter::GetTemplateVO(EndlessDekaronTemplateVO::IDOf(floor, pass, difficulty), true);
  return row ? *row : throw std::runtime_error("the tower ends here");
}
// The heroes who guard a pass. They are the same for each difficulty, only stronger. Higher floors have heroes with more stars.
std::vector<int> HeroesOf(const EndlessDekaronTemplateVO& row) {
  // The hero table counts stars in steps of 10000, the tower's rows in whole stars.
  constexpr int perStar = 10000;
  std::vector<int> all, team;
  for (auto* hero : RobotHeroTemplateVODataCenter::Rows())
    if (hero->heroLv == row.heroLv && HeroTemplateVODataCenter::GetTemplateVO(hero->heroID, true)->star <= row.heroStar * perStar)
      all.push_back(hero->iD);
  // Neighbouring heroes are taken from a start that depends on floor and pass, not on difficulty.
  // With layer 5, wave 2 and four candidates the start is 9 % 4 = 1, so three heroes are numbers
  // 1, 2 and 3. With fewer candidates than heroNum some appear twice, and with none the team stays
  // empty.
  for (int i = 0; i < row.heroNum && !all.empty(); ++i)
    team.push_back(all[static_cast<size_t>(row.layer + 2 * row.wave + i) % all.size()]);
  return team;
}
// The guard gets the level of the tower's row and the name of his first hero. Without heroes the
// name isn't set here.
Duelist GuardOf(const EndlessDekaronTemplateVO& row) {
  auto guard = TeamOf(HeroesOf(row));
  guard.lv = row.heroLv;
  if (!guard.heroes.empty()) guard.name = "$" + HeroTemplateVODataCenter::GetTemplateVO(guard.heroes[0].heroId, true)->nameType;
  return guard;
}
// Gives the rewards and returns them in the client's form. Empty slots, which the tables may
// contain, are left out of both.
std::vector<RewardData> Grant(auto&& rewards) {
  std::vector<RewardData> given;
  for (const RewardSlot& reward : rewards)
    if (reward) {
      Give(reward);
      given.push_back({reward.kind, reward.id, reward.count});
    }
  return given;
}

// Describes the guards with the rows of difficulty 1, so the levels shown are the lowest choice.
// The call of at(0) throws for a guard without heroes, so the tables must supply one for each
// existing pass.
void TellFloor(const TowerClimb& climb) {
  GC_Climb_StepsInfo_Msg floor{.steps = climb.floor};
  for (int pass = 1; pass <= passes && HasPass(climb.floor, pass); ++pass) {
    auto guard = GuardOf(RowOf(climb.floor, pass, 1));
    Pass told{.pass = pass, .passRole = guard.heroes.at(0).heroId};
    for (auto& hero : guard.heroes) told.passHeroList.push_back({hero.lv});
    floor.passRoleList.push_back(told);
  }
  Reply(floor);
}
// Not const, because the stars of the cleared floor are handed over once: std::exchange empties
// them, and the next message shows none.
void TellClimb(TowerClimb& climb) {
  Reply(GC_Climb_ExpandInfo_Msg{.hiddenpassstatus = climb.hidden > 0,
                                .hiddenpass = climb.hidden,
                                .preciousstatus = climb.preciousStatus,
                                .precious = climb.precious});
  auto vip = StaticDataCenter::GetVipPrivilegeTemplateVOByVipLv(Me().Get<RoleInfoBean>().vipLv);
  Reply(GC_Climb_Info_Msg{.pass = climb.pass,
                          .historymaxstar = climb.best,
                          .historymaxpass = climb.highest,
                          .todaymaxstar = climb.bestToday,
                          .currentroundstar = climb.ofClimb,
                          .currentstar = climb.toSpend,
                          .resetcount = std::max(vip->endlessCount - climb.resets, 0),
                          .lastresult = !climb.hasEnded,
                          .status = climb.offers.empty(),
                          .threeStepList = {climb.perfect.begin(), climb.perfect.end()},
                          .passrewardids = {climb.rewarded.begin(), climb.rewarded.end()},
                          .passStarList = climb.stars,
                          .upPassStarList = std::exchange(climb.cleared, {}),
                          .selectAttList = climb.offers,
                          .addAttList = climb.bonuses});
}

void Tell(TowerClimb& climb) {
  TellFloor(climb);
  TellClimb(climb);
}

// Replaces the old offers, so a bonus that wasn't chosen on the last floor is lost.
void OfferBonuses(TowerClimb& climb) {
  auto rows = AttributeBonusTemplateVODataCenter::Rows();
  climb.offers.clear();
  // Draws again when an attribute type is already on offer, so the table needs at least as many
  // different types as are wanted.
  for (size_t wanted = std::min<size_t>(passes, rows.size()); climb.offers.size() < wanted;)
    if (auto* row = Draw(rows); std::ranges::count(climb.offers, row->attributeType, &AddAtt::atttype) == 0)
      climb.offers.push_back({row->ID, row->attributeType, row->attribute});
}
// Some floors hide a boss, who gets stronger with the floor, others a trader.
void MeetSomebody(TowerClimb& climb) {
  // Floor 3 leads to the first boss, floor 6 to the second. Floors beyond the table's end get the
  // last boss. A new boss replaces one who wasn't beaten.
  constexpr int apart = 3;
  if (climb.floor % apart == 0) {
    auto hidden = MysticalTemplateVODataCenter::Rows();
    climb.hidden = hidden[std::min<size_t>(static_cast<size_t>(climb.floor / apart), hidden.size()) - 1]->ID;
  }
  // Floor 6 is a multiple of both 2 and 3 and brings boss and trader together. The trader's item
  // is drawn by weight.
  if (climb.floor % 2 == 0) {
    climb.precious = Draw(TreasureTemplateVODataCenter::Rows(), [](auto* row) { return row->weight; })->ID;
    climb.preciousStatus = GC_Climb_ExpandInfo_Msg::OnSale;
  }
}
// Gives the rewards of a won pass. After the third pass the floor is cleared and its box opens.
std::vector<RewardData> Win(TowerClimb& climb, int difficulty, bool isSwept = false) {
  auto won = Grant(RowOf(climb.floor, climb.pass, difficulty).rewards);
  climb.stars.push_back({difficulty});
  climb.toSpend += difficulty;
  climb.ofClimb += difficulty;
  climb.bestToday = std::max(climb.bestToday, climb.ofClimb);
  // Only a new record changes the ranking, so the score there never falls when a later climb goes
  // worse.
  if (climb.ofClimb > climb.best) SetRankScore(Me(), Rankings::TowerStarRanking, climb.best = climb.ofClimb);
  ++climb.pass;
  // The floor goes on, and its stars stay until the last pass is won.
  if (climb.pass <= passes) return won;
  int all = 0;
  for (auto& pass : climb.stars) all += pass.starcount;
  // The first box always opens, the second from 6 stars and the third from 9. With 2 + 2 + 3 = 7
  // stars two boxes open. Their contents aren't part of the returned list, which holds just the
  // rewards of the pass.
  for (int pass = 1; pass <= passes; ++pass)
    if (pass == 1 || all >= pass * 3) Grant(RowOf(climb.floor, pass, passes).box);
  if (all == allStars) climb.perfect.insert(climb.floor);
  climb.highest = std::max(climb.highest, climb.floor);
  if (!isSwept) climb.cleared = climb.stars;  // the reply to a sweep already holds the stars
  if (!HasPass(climb.floor + 1, 1)) {         // the top is reached, and nothing is left until the next restart
    climb.End();
    return won;
  }
  // Has to come after the sum and the copy to cleared, which both need the stars.
  climb.stars.clear();
  climb.pass = 1;
  OfferBonuses(climb);
  // Must run before the floor is raised, because it goes by the floor that was just cleared.
  MeetSomebody(climb);
  ++climb.floor;
  return won;
}

// A won fight isn't enough if the row sets a condition. Other values of condition than these three
// demand nothing more. With HeroesLeft and a conditionType of 3, a team of five may lose two
// duels.
bool Meets(const EndlessDekaronTemplateVO& row, const GC_PVP_Battle_Msg& record) {
  enum { HeroesLeft = 2, FewDuels, FewLosses };
  auto duels = static_cast<int>(record.battleInfoList.size());
  auto lost = static_cast<int>(std::ranges::count(record.battleInfoList, PVPBattleInfo::BATTLE_LOSE, &PVPBattleInfo::win));
  // Each lost duel costs one hero, so the survivors follow from the list of duels.
  int left = static_cast<int>(record.myHeroList.size()) - lost;
  return record.iswin == 1 && (row.condition != HeroesLeft || left >= row.conditionType) &&
         (row.condition != FewDuels || duels <= row.conditionType) && (row.condition != FewLosses || lost <= row.conditionType);
}
// Adds the bonuses to the player's side before each fight, for passes and hidden bosses alike. It
// leaves the climb unchanged; the callers decide what a defeat means.
GC_PVP_Battle_Msg Climb(const TowerClimb& climb, const Duelist& guard) {
  auto mine = Duelist::Of(Me());
  if (mine.heroes.empty()) throw std::runtime_error("the player has no line-up");
  for (auto& bonus : climb.bonuses) mine.Raise(static_cast<EmHeroAttributes>(bonus.atttype), bonus.attvalue);
  return Fight(mine, guard);
}
// A card is turned for victories only. The result goes out before the record of the fight.
void TellDuel(GC_PVP_Battle_Msg record, bool isWon, const std::vector<RewardData>& rewards) {
  enum { Won = 21, Lost = 22 };
  GC_Grab_Result_Msg result{.status = isWon ? Won : Lost};
  if (isWon) result.rewardsList = {{.cardId = TurnCard(), .rewardDataList = rewards}};
  Reply(result);
  Reply(std::move(record));
}

struct TowerDay {
  int64_t day = 0;
};
// The ranking holds the best climb ever, so bestToday is checked to leave out those who earned no
// star on the day that is paid.
void PayPlaces() {
  for (auto& place : RankListOf(Rankings::TowerStarRanking)) {
    auto player = Players().find(place.roleKey);
    // Both ends of the range count: a row from 4 to 10 covers the places 4 and 10 too.
    auto row = ChallengeRankingTemplateVODataCenter::First(
        [&](auto& one) { return one.rankedCap <= place.rank && place.rank <= one.rankedBottom; });
    if (!row || player == Players().end() || player->second.Get<TowerClimb>().bestToday == 0) continue;
    Email mail{.title = "Mail_Tower_Title", .content = "Mail_Tower", .contentParamList = {std::to_string(place.rank)}};
    for (auto& item : row->items)
      if (item) mail.rewardDataList.push_back({item.kind, item.id, item.count});
    SendMail(player->second, mail);
  }
}
void BeginDay(TowerClimb& climb) {
  // Comes first, since it would otherwise remove the bonus that is given below.
  climb.Begin();
  if (climb.bestToday > 0)  // players who have climbed before get a bonus at the start
    if (auto* row = Draw(AttributeBonusTemplateVODataCenter::Rows()))
      climb.bonuses = {{row->ID, row->attributeType, row->attribute}};
  // Has to follow the check of bestToday above. The boss and the trader of the last day are gone
  // with it.
  climb.bestToday = climb.resets = climb.hidden = climb.preciousStatus = 0;
}
}  // namespace

// When the first player comes on a new day, the last day's ranking is rewarded, and all players start again at the first floor.
EVERY_DAY(Shared<TowerDay> last) {
  if (Realm::Running().NewDays(last->day).empty()) return;
  // Reads bestToday, which BeginDay sets to 0 for everybody, so the order matters.
  PayPlaces();
  for (auto& [id, player] : Players()) BeginDay(player.Get<TowerClimb>());
}
ON(ClimbCGMessage::CG_Get_ClimbInfo, TowerClimb& climb) { Tell(climb); }
ON(ClimbCGMessage::CG_Get_ClimbRanking) {
  GC_Get_ClimbRanking_Msg told;
  for (auto& place : RankListOf(Rankings::TowerStarRanking))
    told.roleAttList.push_back({.rolekey = place.roleKey,
                                .headpic = place.image,
                                .lv = place.lv,
                                .vip = place.vip,
                                .nickname = place.name,
                                .star = place.star,
                                .ranking = place.rank});
  Reply(told);
}
// The trader sells once: the status changes to Bought as soon as the diamonds are paid, and a
// second request finds nothing left.
ON(ClimbCGMessage::CG_Buy_Precious, TowerClimb& climb) {
  auto row = TreasureTemplateVODataCenter::GetTemplateVO(climb.precious);
  if (climb.preciousStatus != GC_Climb_ExpandInfo_Msg::OnSale || !row)
    return Reply(GC_Buy_Precious_Msg{.feedback = Refused::NothingLeft});
  if (!Pay({ItemKinds::Diamond, 0, row->agioPrice})) return Reply(GC_Buy_Precious_Msg{.feedback = Refused::TooFewDiamonds});
  climb.preciousStatus = GC_Climb_ExpandInfo_Msg::Bought;
  GiveAndShow({row->item});
  Reply(GC_Buy_Precious_Msg{});
  TellClimb(climb);
}
// Wins the rest of the floor without fights, if it was once won with all stars. Passes that were
// already won keep their stars: after a first pass with 1 star the sweep brings 1 + 3 + 3 = 7, and
// the third box stays closed.
ON(ClimbCGMessage::CG_Sweep_Steps, TowerClimb& climb) {
  if (climb.hasEnded || !climb.perfect.contains(climb.floor)) return Reply(GC_Sweep_Steps_Msg{.feedback = Refused::NotNow});
  // Counts with its own variable, because Win sets climb.pass back to 1 after the last pass and
  // the loop would otherwise run on into the next floor.
  for (int pass = climb.pass; pass <= passes; ++pass) Win(climb, passes, true);
  Reply(GC_Sweep_Steps_Msg{});
  Tell(climb);
}
ON(ClimbCGMessage::CG_Reset_Climb, TowerClimb& climb) {
  auto vip = StaticDataCenter::GetVipPrivilegeTemplateVOByVipLv(Me().Get<RoleInfoBean>().vipLv);
  // The rows are numbered by restart, so the first one of the day reads row 1. Without a row no
  // further restart is possible.
  auto price = RestartCostTemplateVODataCenter::GetTemplateVO(climb.resets + 1);
  // A new day may have begun since the player was asked. Then he is already at the first floor.
  if (!climb.hasEnded || climb.resets >= vip->endlessCount || !price)
    return Reply(GC_Reset_Climb_Msg{.feedback = Refused::NotNow});
  // Paying comes after the other checks, so a refused restart costs nothing.
  if (!Pay({ItemKinds::Diamond, 0, price->cost})) return Reply(GC_Reset_Climb_Msg{.feedback = Refused::TooFewDiamonds});
  ++climb.resets;
  climb.Begin();
  Reply(GC_Reset_Climb_Msg{});
  Tell(climb);
}
ON(ClimbCGMessage::CG_Select_Att, TowerClimb& climb, int32_t id) {
  auto offer = std::ranges::find(climb.offers, id, &AddAtt::attid);
  auto row = AttributeBonusTemplateVODataCenter::GetTemplateVO(id);
  if (offer == climb.offers.end() || !row)
    return Reply(GC_Select_Att_Msg{.feedback = Refused::NotNow});  // for example because a new day has begun
  int price = climb.toSpend == 0 ? 0 : row->useStar;               // free for players without any stars
  // With 5 stars and a price of 3, 2 stars remain. With 2 stars the same bonus is refused, though
  // it would be free with 0.
  if (climb.toSpend < price) return Reply(GC_Select_Att_Msg{.feedback = Refused::ItemMissing});
  climb.toSpend -= price;
  // The offer is copied before the list is emptied, since the iterator points into that list.
  // Emptying it limits the choice to one bonus per floor.
  climb.bonuses.push_back(*offer);
  climb.offers.clear();
  Reply(GC_Select_Att_Msg{});
  TellClimb(climb);
}
ON(ClimbCGMessage::CG_Dekaron_HiddenPass, TowerClimb& climb) {
  auto row = MysticalTemplateVODataCenter::GetTemplateVO(climb.hidden);
  if (!row) return Reply(GC_Dekaron_HiddenPass_Msg{.feedback = Refused::NotNow});
  HeroAttributeBean boss{.heroId = row->heroID, .lv = row->lv};
  // The row's own values are set after this call, so they are the ones that count in the fight.
  FollowTables(boss);
  boss.hp = row->hp;
  boss.attack = row->attack;
  boss.armor = row->armor;
  boss.magicResistance = row->magicResistance;
  auto hero = HeroTemplateVODataCenter::GetTemplateVO(row->heroID, true);
  auto record = Climb(climb, {.name = "$" + hero->nameType, .lv = row->lv, .image = hero->piture, .heroes = {boss}});
  bool isWon = record.iswin == 1;
  // A defeat leaves the boss where he is and doesn't end the climb, so he can be challenged again.
  if (isWon) climb.hidden = 0;
  TellDuel(record, isWon, isWon ? Grant(row->rewards) : std::vector<RewardData>());
  Reply(GC_Dekaron_HiddenPass_Msg{});
}
// A fight that was won without meeting the row's condition counts as lost and ends the climb as
// well.
ON(ClimbCGMessage::CG_Dekaron_Pass, TowerClimb& climb, int32_t difficulty) {
  if (climb.hasEnded || difficulty < 1 || difficulty > passes) throw std::runtime_error("the climb has ended");
  auto& row = RowOf(climb.floor, climb.pass, difficulty);
  auto record = Climb(climb, GuardOf(row));
  bool isWon = Meets(row, record);
  if (!isWon) climb.End();  // Win ends it on the last floor
  // Win runs before TellDuel starts, as its argument, so the climb has already moved on when the
  // client hears of the result.
  TellDuel(record, isWon, isWon ? Win(climb, difficulty) : std::vector<RewardData>());
  Reply(GC_Dekaron_Pass_Msg{});
}
ON(ClimbCGMessage::CG_Pass_Reward, TowerClimb& climb, int32_t id) {
  auto row = LayerRewardTemplateVODataCenter::GetTemplateVO(id);
  // The insertion stands last, so an id is remembered only if the row exists and its floor was
  // reached. It fails for a reward that was taken before.
  if (!row || climb.highest < row->reachLayer || !climb.rewarded.insert(id).second)
    return Reply(GC_Pass_Reward_Msg{.feedback = Refused::AlreadyTaken});
  Grant(row->items);
  Reply(GC_Pass_Reward_Msg{.rewardid = id});
}
