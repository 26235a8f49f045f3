/*
 * Lets players and residents wear down one shared boss and replaces it when it dies. Damage from
 * both goes through Strike, which lowers the hp, adds to the hurt map and, at zero, pays the
 * prizes and puts the next boss in place. Residents are simulated on demand: the boss list, the
 * current boss, an attack and the daily reset first call LetResidentsFight, which plays the rounds
 * due since struckAt. A reference to bosses.now survives a kill but then shows the next boss, so
 * anything needed of the old one must be read before Strike.
 */
#include "servers/world/world_boss.h"

#include "core/time.h"
#include "player/role_records.h"
#include "servers/club/clubs.h"
#include "servers/pvp/adornments.h"
#include "servers/pvp/duel.h"
#include "servers/refused.h"
#include "servers/social/mail.h"
#include "servers/social/rankings.h"
#include "servers/social/residents.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/static_data_center.h"
#include "world/boss/world_boss.h"

// The world boss. When one is killed, the next one appears after some time.

namespace {
// The free fights used and the extra ones bought are counted apart, because the free limit and the
// purchase limit are checked separately.
struct WorldBossFights {  // today
  int32_t fought = 0, bought = 0;
};
const WorldConstants& Rules() { return StaticDataCenter::GetConstVO()->world; }

void WakeNext(WorldBosses& bosses, int64_t when) {
  constexpr int64_t sleep = 60'000;
  constexpr size_t remembered = 4;
  // Takes the first row with a higher ID, or the table's first row when there is none, so the
  // bosses come round again: with IDs 1, 2, 3 the boss after 3 is 1. This relies on rows in rising
  // ID order.
  auto next = WorldBossTemplateVODataCenter::First([&](auto& row) { return row.ID > bosses.now.code; });
  if (!next) next = WorldBossTemplateVODataCenter::First([](auto&) { return true; });
  // The old boss is moved away with its hurt map, so its code must be read before this and now
  // must be filled again after it.
  bosses.earlier.push_back(std::move(bosses.now));
  if (bosses.earlier.size() > remembered) bosses.earlier.erase(bosses.earlier.begin());
  // Setting struckAt to the time of the kill makes the next round of residents fall one full
  // interval later.
  bosses.now = {.code = next->ID, .hp = next->hp, .wakesAt = when + sleep, .struckAt = when};
}
std::vector<BossRole> RankByHurt(const WorldBosses::One& boss) {
  std::vector<BossRole> ranks;
  // A player who is no longer in Players() is left out before the ranking, so takes up no place in
  // it.
  for (auto& [id, hurt] : boss.hurt)
    if (auto player = Players().find(id); player != Players().end()) {
      auto& role = player->second.Get<RoleInfoBean>();
      ranks.push_back({.rolekey = id, .nickname = role.name, .hurt = hurt, .image = role.image, .lv = role.lv});
      Adorn(ranks.back(), id);
    }
  RankBy(ranks, &BossRole::hurt, &BossRole::ranking);
  return ranks;
}
BossInfo InfoOf(const WorldBosses::One& boss) {
  BossInfo info{.code = boss.code, .bossRankList = RankByHurt(boss)};
  // The caller's own place is looked up before the list is cut to 20, so someone in place 35 still
  // learns it. Without an entry, ranking and hurt keep their defaults.
  for (auto& one : info.bossRankList)
    if (one.rolekey == Me().id) {
      info.ranking = one.ranking;
      info.hurt = one.hurt;
    }
  constexpr size_t leading = 20;
  if (info.bossRankList.size() > leading) info.bossRankList.resize(leading);
  return info;
}
// Gives the milliseconds left in the current double damage window, or 0 outside both. A window
// starting at 12:00 and lasting an hour gives 15 minutes at 12:45; its end no longer counts.
int64_t DoubleDamageLeft() {
  int64_t time = TimeOfRealm().Milliseconds() % day;
  for (int64_t begins : {Rules().worldbossDamageTime1, Rules().worldbossDamageTime2})
    if (time >= begins && time < begins + Rules().worldbossDamageFreeTime) return begins + Rules().worldbossDamageFreeTime - time;
  return 0;
}
void TellEarlier(const WorldBosses& bosses) {
  GC_Get_BossList_Msg list;
  for (auto& boss : bosses.earlier) list.bossList.push_back(InfoOf(boss));
  Reply(list);
}
void Tell(const WorldBosses& bosses, const WorldBossFights& fights) {
  auto& boss = bosses.now;
  auto info = InfoOf(boss);
  // A wake time in the past becomes 0, which also marks the boss as open to fight.
  int64_t sleeps = std::max<int64_t>(boss.wakesAt - Now(), 0);
  Reply(GC_Get_CrrBoss_Msg{.openBossBattle = sleeps > 0 ? GC_Get_CrrBoss_Msg::Sleeps : GC_Get_CrrBoss_Msg::IsFought,
                           .code = boss.code,
                           .hp = boss.hp,
                           .openCdTime = sleeps,
                           .hurt = info.hurt,
                           .ranking = info.ranking,
                           .surplustimes = Rules().worldBossBattleCount - fights.fought,
                           .vipbuytimes = fights.bought,
                           .doubleDamageCdTime = DoubleDamageLeft(),
                           .bossRankList = std::move(info.bossRankList)});
}
void SendPrizes(const WorldBosses::One& boss, const WorldBossTemplateVO& row, int64_t when) {
  for (auto& one : RankByHurt(boss)) {
    auto* player = AccountOf(one.rolekey);
    // The first row whose lower limit reaches the ranking wins, so the rows must go from the best
    // places to the worst. With limits 1, 3 and 10, place 2 gets the second row and place 11 gets
    // no mail.
    auto prize = WorldBossRewardTemplateVODataCenter::First([&](auto& range) { return one.ranking <= range.ranks.lowerLimit; });
    if (player && prize)
      SendMail(*player, {.title = "Mail_WorldBoss_Title",
                         .content = "Mail_WorldBoss",
                         .contentParamList = {"$" + std::string(row.bossNameId), std::to_string(one.ranking)},
                         .createtime = when,
                         .rewardDataList = Rewards(prize->ranks.items)});
  }
}
// Counts the damage. When the boss dies the prizes are paid, and the next one is prepared.
void Strike(WorldBosses& bosses, const WorldBossTemplateVO& row, int32_t who, int64_t hurt, int64_t when) {
  // Callers cap hurt at the remaining hp, so hp stops at exactly 0 and the ranking holds no damage
  // beyond what the boss had.
  auto& boss = bosses.now;
  boss.hp -= hurt;
  boss.hurt[who] += hurt;
  if (boss.hp > 0) return;
  // Prizes come first, because WakeNext moves this boss and its hurt map out of now.
  SendPrizes(boss, row, when);
  WakeNext(bosses, when);
}
// Residents make as many fights as a player has for free, spread over the day.
void LetResidentsFight(WorldBosses& bosses) {
  constexpr int64_t remembered = 30 * day;
  int64_t apart = day / std::max(Rules().worldBossBattleCount, 1);
  auto& boss = bosses.now;  // refers to the next boss after this one has been killed
  // A boss without an earlier round starts counting now, and a long gap is cut to 30 days, which
  // bounds the number of rounds to catch up on.
  boss.struckAt = boss.struckAt == 0 ? Now() : std::max(boss.struckAt, Now() - remembered);
  while (boss.struckAt + apart <= Now()) {
    // The round is dated when it was due, not now, so kills, mails and wake times fall where they
    // would have in a steady run. With four fights a day the rounds are six hours apart.
    int64_t when = boss.struckAt += apart;
    for (auto& [id, player] : Players()) {
      // Looked up again for each player, since the one before may have killed the boss. The next
      // boss wakes after this round's time, so the remaining residents skip it.
      auto row = WorldBossTemplateVODataCenter::GetTemplateVO(boss.code);
      if (!row || !LivesHere(player) || when < boss.wakesAt) continue;
      int64_t hurt = HurtIn(Fight(Duelist::Of(player), BossOf(*row, boss.hp)));
      Strike(bosses, *row, id, std::min(hurt, boss.hp), when);
    }
  }
}
bool TakeFight(WorldBossFights& fights) {
  if (fights.fought < Rules().worldBossBattleCount) {
    ++fights.fought;
    return true;
  }
  auto vip = StaticDataCenter::GetVipPrivilegeTemplateVOByVipLv(Me().Get<RoleInfoBean>().vipLv);
  auto purchase = WorldBossBuyDataCenter::GetTemplateVO(fights.bought + 1);
  // Pay stands last, so diamonds are asked for only when the VIP level allows another purchase and
  // a price exists for it. Prices go by purchase number: after two purchases, row 3 applies.
  if (!vip || fights.bought >= vip->bossBuyCount || !purchase || !Pay({ItemKinds::Diamond, 0, purchase->price})) return false;
  ++fights.bought;
  return true;
}
}  // namespace

EVERY_DAY(WorldBossFights& fights, Shared<WorldBosses> bosses) {
  LetResidentsFight(*bosses);
  // Clearing bought as well takes the price back to the first purchase.
  fights = {};
}
ON(BossCGMessage::CG_Get_BossList, Shared<WorldBosses> bosses) {
  LetResidentsFight(*bosses);
  TellEarlier(*bosses);
}
ON(BossCGMessage::CG_Get_CrrBoss, WorldBossFights& fights, Shared<WorldBosses> bosses) {
  LetResidentsFight(*bosses);
  Tell(*bosses, fights);
}
ON(BossCGMessage::CG_Get_BossRanking, Shared<WorldBosses> bosses, int32_t type) {
  if (type == BossCGMessage::Players) return Reply(GC_Get_BossRoleRanking_Msg{.roleRankList = RankByHurt(bosses->now)});
  // Damage is summed by the club a player is in now, and players without a club add nothing.
  std::map<int32_t, int64_t> hurtBy;
  for (auto& [id, hurt] : bosses->now.hurt)
    if (auto player = Players().find(id); player != Players().end())
      if (auto* club = ClubOf(player->second)) hurtBy[club->id] += hurt;
  GC_Get_BossClubRanking_Msg told;
  for (auto& club : Shared<Clubs>()->all)
    if (hurtBy.contains(club.id))
      told.clubList.push_back(
          {.id = club.id, .clubName = club.name, .lv = static_cast<int16_t>(club.lv), .hurt = hurtBy[club.id]});
  RankBy(told.clubList, &BossClubRank::hurt, &BossClubRank::rank);
  Reply(told);
}
ON(BossCGMessage::CG_Boss_battle, WorldBossFights& fights, Shared<WorldBosses> bosses, int32_t code) {
  LetResidentsFight(*bosses);
  auto& boss = bosses->now;
  auto row = WorldBossTemplateVODataCenter::GetTemplateVO(boss.code);
  bool isThere = row && code == boss.code && Now() >= boss.wakesAt;
  // TakeFight runs only if the boss is there, so an attack that comes too late costs neither a
  // fight nor diamonds.
  if (!isThere || !TakeFight(fights))  // for example because other players have killed the boss
    return Reply(GC_Boss_battle_Msg{.feedback = isThere ? Refused::NoFightsLeft : HasFallen});
  auto record = Fight(Duelist::Of(Me()), BossOf(*row, boss.hp));
  // The doubling comes before the cap, so a hit of 800 on a boss with 1000 hp counts as 1000 in
  // the window.
  int64_t hurt = std::min(HurtIn(record) * (DoubleDamageLeft() > 0 ? 2 : 1), boss.hp);
  constexpr int64_t forDamage = 10, mostGold = 50000;
  GC_Boss_battle_reward_Msg reward{.bossId = boss.code,
                                   .gold = static_cast<int32_t>(std::min(1000 + hurt / forDamage, mostGold)),
                                   .hurt = hurt,
                                   .lastkill = hurt == boss.hp};
  Give({ItemKinds::Silver, 0, reward.gold});
  if (reward.lastkill) Give({ItemKinds::GoodieBag, Rules().worldBossKillgift, 1});
  Strike(*bosses, *row, Me().id, hurt, Now());
  Reply(GC_Boss_battle_Msg{});
  Reply(reward);
  Reply(record);
}
