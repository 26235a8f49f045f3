/*
 * Keeps one ranking by points for players and computer players, and answers the client's requests
 * about it. LadderPoints is shared by all, while LadderPlayer holds one player's rivals, fights,
 * medals and claimed rewards. Handlers that rank, refresh or fight call Enter first: it settles a
 * finished week through BeginWeek, gives the player his points and makes sure that rivals were
 * drawn, which the helpers below depend on. A victory raises points and medals, and these unlock
 * rewards that the player claims himself. What he leaves unclaimed is sent by PayLeft, for medals
 * when his day changes and for dans when the week does.
 */
#include "servers/pvp/ladder.h"

#include "pvp/ladder/ladder.h"
#include "servers/gear/gains.h"
#include "servers/guidance/red_points.h"
#include "servers/hero/heroes.h"
#include "servers/player/bag.h"
#include "servers/promises.h"
#include "servers/pvp/adornments.h"
#include "servers/pvp/favourites.h"
#include "servers/realm.h"
#include "servers/social/mail.h"
#include "servers/social/residents.h"
#include "staticdata/battle/heroes.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/static_data_center.h"
#include "staticdata/world/robots.h"

COMES_AT_LOGIN(GC_LastWeek_Rank_Data_Msg);

// The ladder. A player gets three rivals at a time and can beat each once. It starts again each week, with lower dans for all
// players.

namespace {
constexpr int32_t fightsADay = 10;

// Replaces the rivals with up to three random neighbours from the ranking, at most eight places
// above or below the player. The first of the ranking has index 0, so he draws from indices 1 to
// 8. The player must already have points, because his place is the centre of the range.
void DrawRivals(const LadderPoints& ladder, LadderPlayer& player) {
  constexpr int reach = 8;
  auto order = OrderOf(ladder.points);
  int at = PlaceOf(ladder.points, Me().id) - 1, first = std::max(at - reach, 0),
      last = std::min(at + reach, static_cast<int>(order.size()) - 1);
  std::vector<int64_t> near;
  for (int i = first; i <= last; ++i)
    if (i != at) near.push_back(order[static_cast<size_t>(i)]);
  constexpr size_t wanted = 3;
  // Clearing is part of the loop's start. The loop also ends when the neighbours run out, so a
  // small ladder gives fewer than three rivals. Each drawn one is erased from the candidates and
  // can't be drawn twice.
  for (player.rivals.clear(); player.rivals.size() < wanted && !near.empty();) {
    auto one = near.begin() + Roll(0, static_cast<int>(near.size()) - 1);
    player.rivals[*one] = false;
    near.erase(one);
  }
}
// Honour rows compare the medals of the day, Promotion rows the dan. Better dans have smaller ids,
// so a row with condition 4 is reached in dan 3 or 4 but not in dan 5. Rows of other kinds are
// never reached here, so they can't be claimed by hand; PayWeek pays those for places and dans.
bool IsReached(int32_t points, const LadderPlayer& player, const RankRewardTemplateVO& row) {
  if (row.rewardType == LadderReward::Honour) return player.medals >= row.rewardConditions;
  return row.rewardType == LadderReward::Promotion && LadderDanTemplateVO::OfPoints(points)->ladderID <= row.rewardConditions;
}
// Sends rewards that the player has reached but not taken, before they expire.
void PayLeft(Player& to, int32_t points, LadderReward kind) {
  // Nothing is marked as claimed here. The caller has to reset the medals, the claims or the week
  // afterwards, or the same rewards would be sent again.
  auto& player = to.Get<LadderPlayer>();
  std::vector<RewardSlot> left;
  for (auto* row : RankRewardTemplateVODataCenter::Rows())
    if (row->rewardType == kind && IsReached(points, player, *row) && !player.claimed.contains(row->ladderRewardID))
      for (auto& reward : row->rewards) AddTo(left, reward);
  SendLeft(to, "Function_Ladder", left);
}
// Pays the week's rewards for places and dans.
void PayWeek(const LadderPoints& ladder) {
  // Counts computer players too, although they get no mail. If one of them is second, the player
  // behind him is still paid for place 3.
  int32_t place = 0;
  for (int64_t key : ladder.lastWeek) {
    ++place;
    auto player = Players().find(key);
    if (player == Players().end()) continue;
    auto dan = LadderDanTemplateVO::OfPoints(ladder.points.at(key));
    Rewards prizes;
    // Adds only the first row that fits. For places this needs rows sorted from the best place
    // down: with conditions 1, 3 and 10, place 2 takes the row for 3, though it would also fit the
    // row for 10.
    auto add = [&](LadderReward kind, auto isMeant) {
      auto row = RankRewardTemplateVODataCenter::First(
          [&](auto& one) { return one.rewardType == kind && isMeant(one.rewardConditions); });
      if (!row) return;
      for (auto& reward : row->rewards) prizes.AddItem(reward.kind, reward.id, reward.count);
    };
    add(LadderReward::Rank, [&](int last) { return place <= last; });
    add(LadderReward::Dan, [&](int id) { return id == dan->ladderID; });
    SendPay(player->second, {.title = "Mail_Ladder_Title",
                             .content = "Mail_Ladder",
                             .contentParamList = {std::to_string(place), "$" + std::string(dan->ladderNameID)},
                             .rewardDataList = prizes});
    // The end of the week serves as its identity. It still has the value of the finished week
    // here, because BeginWeek moves it only after paying.
    if (player->second.Get<LadderPlayer>().season == ladder.ends)  // he has played this week
      PayLeft(player->second, ladder.points.at(key), LadderReward::Promotion);
  }
}
// Does nothing until the week has ended, so it can be called before any use of the ladder. The
// order matters: the ranking is saved first, then paid from the old points, and only then are the
// points lowered and the end moved. An end of 0 means that no week has run yet, so there is
// nothing to pay.
void BeginWeek(LadderPoints& ladder) {
  if (ladder.ends > Now()) return;
  if (ladder.ends != 0) {
    ladder.lastWeek = OrderOf(ladder.points);
    PayWeek(ladder);
    for (auto& [key, has] : ladder.points)
      if (AccountOf(key)) has = LadderDanTemplateVO::OfPoints(has)->ladderReset;  // residents wouldn't win their points back
  }
  // Writes the robots' points from the table again each week, which also undoes what they lost in
  // fights.
  for (auto* robot : ArenanewRobotTemplateVODataCenter::Rows()) ladder.points[SeasonRobot(robot->ID)] = robot->point;
  ladder.ends = Now() + Realm::Running().UntilNextWeek();
}
// Each day every resident worships one of the three best players.
void WorshipTheBest(LadderPoints& ladder) {
  // Skipping the first three also keeps the index valid: the loop body only runs if there are at
  // least four in the order. With three favourites, key 6 chooses index 0, key 7 gives 7 % 2 = 1,
  // and key 8 gives 8 % 3 = 2.
  constexpr int podium = 3;
  auto order = OrderOf(ladder.points);
  for (int64_t key : order | std::views::drop(podium))
    if (!AccountOf(key)) ++ladder.worshipped[order[FavouriteOf(key, podium)]];
}
void Enter(LadderPoints& ladder, LadderPlayer& player) {
  // Must come first, so that a newcomer isn't ranked in the week that has just ended and the
  // season is compared with the current end.
  BeginWeek(ladder);
  // Leaves existing points alone. A newcomer starts with the points of the last dan in the table.
  ladder.points.emplace(Me().id, LadderDanTemplateVODataCenter::Rows().back()->ladderIntegral);
  if (player.season != ladder.ends) {
    // A season of 0 means that he has never entered, so a first visit isn't announced as a new
    // week. Tell reports the flag once and clears it.
    player.isNewWeek = player.season != 0;
    player.season = ladder.ends;
    player.rivals.clear();
  }
  if (player.rivals.empty()) DrawRivals(ladder, player);
}
bool IsClosed() { return !LadderDataCenter::IsOpenAt(TimeOfRealm()); }

// Half the points that a victory would bring, rounded down, but at least one medal: 25 points give
// 12 medals, 1 point gives 1.
RewardData Prize(int32_t mine, int32_t other) {
  return {.rewardKind = ItemKinds::LadderMatchMedal, .rewardCount = std::max(PointsFor(mine, other) / 2, 1)};
}
std::vector<LadderMathRivalInfo> RivalsOf(const LadderPoints& ladder, const LadderPlayer& player) {
  std::vector<LadderMathRivalInfo> rivals;
  for (auto [key, isBeaten] : player.rivals) {
    auto one = DuelistOf(key);
    // Reads the present points, not those at the time of the draw, so the prize shown can change
    // while a rival waits.
    int32_t has = ladder.points.at(key);
    rivals.push_back({.roleKey = key,
                      .name = one.name,
                      .integral = has,
                      .image = one.image,
                      .lv = one.lv,
                      .fightPower = one.Power(),
                      .status = isBeaten ? LadderMathRivalInfo::Beaten : LadderMathRivalInfo::Open,
                      .rewardList = {Prize(ladder.points.at(Me().id), has)}});
    Adorn(rivals.back(), key);
  }
  return rivals;
}
// Updates the red dot for waiting rewards. It is off while the ladder is closed, because they can't be taken then.
void LightRewards(const LadderPoints& ladder, const LadderPlayer& player) {
  constexpr int rewards = 24;
  auto waits = RankRewardTemplateVODataCenter::First([&](auto& row) {
    return IsReached(ladder.points.at(Me().id), player, row) && !player.claimed.contains(row.ladderRewardID);
  });
  SetRedPoint(rewards, !IsClosed() && waits);
}
void Tell(const LadderPoints& ladder, LadderPlayer& player) {
  int64_t me = Me().id;
  LightRewards(ladder, player);
  Reply(GC_Show_Ladder_Match_Info_Msg{.integral = ladder.points.at(me),
                                      .ranking = PlaceOf(ladder.points, me),
                                      .surplusChallengeTime = fightsADay - player.fights,
                                      .surplusTime = Realm::Running().UntilNextDay(),
                                      .refTime = player.refreshes,
                                      .medalDay = player.medals,
                                      .medalTotal = Me().Get<RoleResBean>().medalTotal,
                                      .state = std::exchange(player.isNewWeek, false),
                                      .rivalInfo = RivalsOf(ladder, player)});
}
}  // namespace

EVERY_DAY(LadderPlayer& player, Shared<LadderPoints> ladder) {
  BeginWeek(*ladder);
  // The ladder is shared, but this handler runs for each player. The check on the ladder's own day
  // keeps residents from worshipping again with every one of them. Several missed days still count
  // as one round.
  if (!Realm::Running().NewDays(ladder->day).empty()) WorshipTheBest(*ladder);
  // Has to run before the medals and claims are reset below, since it reads both. The points are 0
  // because Honour rows don't look at them.
  PayLeft(Me(), 0, LadderReward::Honour);  // medals only count for one day
  player.fights = player.refreshes = player.medals = 0;
  player.worshipped.clear();
  bool isNewWeek = player.season != ladder->ends;
  // Within a week, claims for dans must stay, or the player could take those rewards again each
  // day. Claims for medals go daily, as do ids that the table no longer has.
  std::erase_if(player.claimed, [=](int32_t id) {
    auto row = RankRewardTemplateVODataCenter::GetTemplateVO(id);
    return isNewWeek || !row || row->rewardType == LadderReward::Honour;
  });
  if (!ladder->points.contains(Me().id)) return;
  // Rewards may have expired with the day, and a new week has new ones.
  LightRewards(*ladder, player);
}
AT_LOGIN(const LadderPlayer& player, Shared<LadderPoints> ladder) {
  Reply(GC_LastWeek_Rank_Data_Msg{.uid = ladder->lastWeek});
  if (ladder->points.contains(Me().id)) LightRewards(*ladder, player);  // the ladder may have opened since this morning
}

ON(LadderMatchCGMessage::CG_Show_Ladder_Match_Info, LadderPlayer& player, Shared<LadderPoints> ladder) {
  Enter(*ladder, player);
  Tell(*ladder, player);
}
ON(LadderMatchCGMessage::CG_Ladder_Match_Show_Reward, LadderPlayer& player) {
  Reply(GC_Ladder_Match_Show_Reward_Msg{.rewardInfos = {player.claimed.begin(), player.claimed.end()}});
}
ON(LadderMatchCGMessage::CG_Ladder_Match_Get_Reward, LadderPlayer& player, Shared<LadderPoints> ladder,
   std::vector<int32_t> ids) {
  Enter(*ladder, player);
  GC_Ladder_Match_Get_Reward_Msg given;
  for (int32_t id : ids) {
    auto row = RankRewardTemplateVODataCenter::GetTemplateVO(id);
    // The insertion comes last, so an id is only marked as claimed when its row exists and is
    // reached. It fails for an id that was claimed before or is listed twice, and so nothing is
    // paid twice.
    if (!row || !IsReached(ladder->points.at(Me().id), player, *row) || !player.claimed.insert(id).second) continue;
    for (auto& reward : row->rewards)
      if (reward) Give(reward);
    given.id.push_back(id);
  }
  if (given.id.empty())  // the day or the week may have ended
    return Reply(GC_Ladder_Match_Get_Reward_Msg{.feedback = TooLate});
  Reply(given);
  LightRewards(*ladder, player);
}
ON(LadderMatchCGMessage::CG_Show_Ladder_Match_Rank, LadderPlayer& player, Shared<LadderPoints> ladder) {
  Enter(*ladder, player);
  constexpr size_t shown = 50;
  auto order = OrderOf(ladder->points);
  // The player's own place is told even if he is below the 50 that are listed.
  GC_Show_Ladder_Match_Rank_Msg told{.rank = PlaceOf(ladder->points, Me().id),
                                     .isWorship = {player.worshipped.begin(), player.worshipped.end()}};
  for (size_t i = 0; i < std::min(order.size(), shown); ++i) {
    auto one = DuelistOf(order[i]);
    told.ladderMatchRankList.push_back({.ranking = static_cast<int32_t>(i) + 1,
                                        .rolekey = order[i],
                                        .name = one.name,
                                        .integral = ladder->points[order[i]],
                                        .image = one.image,
                                        .lv = one.lv,
                                        .fightPower = one.Power(),
                                        .kneelNum = ladder->worshipped[order[i]]});
    Adorn(told.ladderMatchRankList.back(), order[i]);
  }
  Reply(told);
}
ON(LadderMatchCGMessage::CG_Kneel, LadderPlayer& player, Shared<LadderPoints> ladder, int64_t key, int32_t, std::string) {
  // The key is checked before it is stored, so an unknown one leaves no trace. The player's list
  // is emptied daily, so he can worship the same person again the next day, while the total keeps
  // growing.
  if (!ladder->points.contains(key) || !player.worshipped.insert(key).second)
    throw std::runtime_error("the player has worshipped him already");
  Reply(GC_Kneel_Msg{.keenlNum = ++ladder->worshipped[key], .uid = key});
}
ON(LadderMatchCGMessage::CG_Refresh_Rival, LadderPlayer& player, Shared<LadderPoints> ladder) {
  if (IsClosed()) return Reply(GC_Refresh_Rival_Msg{.feedback = TooLate});  // the week may have ended while he was looking
  Enter(*ladder, player);
  auto vip = StaticDataCenter::GetVipPrivilegeTemplateVOByVipLv(Me().Get<RoleInfoBean>().vipLv);
  // Zero or less once the free refreshes are used up, which then numbers the paid ones. With 2
  // free and 2 used it is 0 and the price is that of the first paid refresh; after 3 it is -1 and
  // the price that of the second. Without a VIP row all are paid.
  int free = (vip ? vip->ladderResetNub : 0) - player.refreshes;
  if (free < 1 && !Pay({ItemKinds::Diamond, 0, RepeatPrice<LadderDanChangeTemplateVO>(1 - free)}))
    return Reply(GC_Refresh_Rival_Msg{.feedback = TooFewDiamonds});
  ++player.refreshes;
  DrawRivals(*ladder, player);
  Reply(GC_Refresh_Rival_Msg{.refTime = player.refreshes, .rivalInfo = RivalsOf(*ladder, player)});
}
ON(LadderMatchCGMessage::CG_Ladder_Challenge, LadderPlayer& player, Shared<LadderPoints> ladder, int64_t key, int32_t) {
  if (IsClosed()) return Reply(GC_Ladder_Challenge_Msg{.feedback = TooLate});
  Enter(*ladder, player);
  auto rival = player.rivals.find(key);
  if (rival == player.rivals.end() || rival->second)  // a new week has brought other rivals
    return Reply(GC_Ladder_Challenge_Msg{.feedback = TooLate});
  if (player.fights >= fightsADay) return Reply(GC_Ladder_Challenge_Msg{.feedback = NoFightsLeft});
  // Counted before the result is known, so a defeat uses up a fight too. The rival then stays open
  // and can be challenged again.
  ++player.fights;
  auto record = Fight(Duelist::Of(Me()), DuelistOf(key));
  bool isWon = record.iswin == 1;
  auto &mine = ladder->points[Me().id], &other = ladder->points[key];
  constexpr int32_t won = 47;
  std::vector<RewardData> prizes;
  if (isWon) {
    // Must be calculated before the points change, so that it matches the prize shown in the list.
    // For a gain of 25 the player gets 12 medals, and a robot loses 12 points but never falls
    // below 0.
    auto& prize = prizes.emplace_back(Prize(mine, other));
    int32_t gain = PointsFor(mine, other);
    mine += gain;
    // Only computer players lose points, and only until next week; players wouldn't understand the loss.
    if (key >= firstRobot) other = std::max(other - gain / 2, 0);
    // The daily count decides which Honour rewards are reached. The medals themselves are given
    // separately, so the daily reset doesn't take them away.
    player.medals += prize.rewardCount;
    Give({ItemKinds::LadderMatchMedal, 0, prize.rewardCount});
    rival->second = true;
    // The points have already risen, so the new rivals are neighbours of his new place. The draw
    // clears the old rivals, and the iterator to the beaten one mustn't be used after it.
    if (std::ranges::all_of(player.rivals, [](auto& one) { return one.second; })) DrawRivals(*ladder, player);
  }
  ShowDuel(record, won, prizes);
  Reply(GC_Ladder_Challenge_Msg{.uid = key, .serverID = AdornmentsOf(key).server.id, .result = isWon});
  LightRewards(*ladder, player);
}
ON(LadderMatchCGMessage::CG_Show_Ladder_HeroInfo, int64_t key, int32_t) {
  auto one = DuelistOf(key);
  GC_Show_Ladder_HeroInfo_Msg told{
      .uid = key, .info = {.roleKey = key, .name = one.name, .image = one.image, .lv = one.lv, .fightPower = one.Power()}};
  Adorn(told.info, key);
  auto owner = Players().find(key);
  for (auto& hero : one.heroes) {
    auto artifact = one.ArtifactOf(hero.key);
    // The position in the fight is taken from the list before the hero is added, so it counts from
    // 1.
    told.info.heroList.push_back({.key = hero.key,
                                  .heroId = hero.heroId,
                                  .lv = hero.lv,
                                  .startLv = HeroTemplateVODataCenter::GetTemplateVO(hero.heroId, true)->star,
                                  .fightPower = hero.fightPower,
                                  .pvpbattle = static_cast<uint8_t>(told.info.heroList.size() + 1),
                                  .artifactcode = artifact.templateId,
                                  .artifactquality = artifact.traitLv,
                                  .baseAttack = hero.attack,
                                  .baseArmor = hero.armor,
                                  .baseMagicResistance = hero.magicResistance,
                                  .baseHp = hero.hp,
                                  .finishFateIds = hero.finishFateIds,
                                  .skinList = hero.skinList});
    // Only real players have an entry to read gear from; the heroes of computer players are sent
    // without it.
    if (owner != Players().end()) told.info.heroList.back().equipList = GearOf(owner->second, hero.key);
  }
  Reply(told);
}
ON(LadderMatchCGMessage::CG_LastWeek_Rank_Data, Shared<LadderPoints> ladder) {
  Reply(GC_LastWeek_Rank_Data_Msg{.uid = ladder->lastWeek});
}
