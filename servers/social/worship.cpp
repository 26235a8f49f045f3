/*
 * Each worship pays silver and earns one stick. Drawing a stick rolls a number that is stored
 * twice, in the player's own Worships and in the DrawnBallots that everybody shares. The shared
 * list has to stay sorted, because ranks, the table of leaders and the prizes are all read from
 * positions in it. When the daily reset finds a new day, the leaders are paid by mail, the list is
 * emptied and residents draw for the new day.
 */
#include "player/role_records.h"
#include "servers/player/bag.h"
#include "servers/realm.h"
#include "servers/social/mail.h"
#include "servers/social/residents.h"
#include "social/worship/impress_messages.h"
#include "staticdata/commerce/mini_games.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/shared/role.h"
#include "staticdata/shared/social.h"
#include "staticdata/static_data_center.h"

// Worshipping players, and the sticks that players may draw for it. The highest numbers of a day win.

namespace {
struct Worships {
  int32_t used = 0, ballots = 0;  // today: number of worships, and sticks that can still be drawn
  std::vector<BallotBean> drawn;
};
struct DrawnBallots {
  struct One {
    int64_t roleKey = 0;
    int32_t code = 0;
  };
  int64_t day = 0;
  std::vector<One> all;  // highest first
};
constexpr int lowest = 100'000, highest = 999'999;
// Stable, so of two equal numbers the one drawn earlier stays ahead, as new sticks are appended at
// the end.
void Sort(DrawnBallots& ballots) { std::ranges::stable_sort(ballots.all, std::greater<>(), &DrawnBallots::One::code); }
// Sends the prizes to the winners.
void PayPrizes(DrawnBallots& ballots) {
  auto one = ballots.all.begin();
  for (auto* prize : LuckDrawTemplateVODataCenter::Rows()) {
    if (one == ballots.all.end()) break;
    // Moves on before the check for residents, so a resident's place uses up its prize instead of
    // passing it to the next player.
    auto [winner, code] = *one++;
    auto& player = Players().at(static_cast<int32_t>(winner));
    if (LivesHere(player)) continue;
    Email mail{.title = "Mail_Ballot_Title",
               .content = "Mail_Ballot",
               .contentParamList = {std::to_string(code), "$" + std::string(prize->awardGradeTypeID)}};
    mail.rewardDataList = Shown({prize->award});
    SendMail(player, mail);
  }
  ballots.all.clear();
}
// Residents use all their draws early in the day. Otherwise a single player would win most of the prizes.
void LetResidentsDraw(DrawnBallots& ballots) {
  // A generator of its own, so that the players' random numbers don't change.
  std::mt19937 luck(static_cast<uint32_t>(ballots.day));
  size_t sticks = ImpressTemplateVODataCenter::Rows().size();
  // The remainder of a division by 899999 is 0 to 899998, so residents draw 100000 to 999998.
  for (auto& [id, player] : Players())
    for (size_t i = 0; LivesHere(player) && i < sticks; ++i)
      ballots.all.push_back({id, static_cast<int32_t>(lowest + luck() % (highest - lowest))});
  Sort(ballots);
}
// Ranks are worked out anew for each reply, because sticks drawn by others can push a player's own
// down.
std::vector<BallotBean> Ranked(Worships& worships, const DrawnBallots& ballots) {
  size_t prizes = LuckDrawTemplateVODataCenter::Rows().size();
  for (auto& own : worships.drawn) {
    auto place = std::find_if(ballots.all.begin(), ballots.all.end(),
                              [&](auto& one) { return one.roleKey == Me().id && one.code == own.BallotCode; });
    auto rank = static_cast<size_t>(place - ballots.all.begin()) + 1;
    // With 3 prizes, the stick at index 2 has rank 3, and the one at index 3 gets 0.
    own.rank = rank <= prizes ? static_cast<int32_t>(rank) : 0;
  }
  return worships.drawn;
}
}  // namespace

EVERY_DAY(Worships& worships, Shared<DrawnBallots> ballots) {
  worships = {};
  if (!Realm::Running().NewDays(ballots->day).empty()) {
    // This has to come first: it empties the list, and would otherwise wipe out the residents' new
    // sticks.
    PayPrizes(*ballots);
    LetResidentsDraw(*ballots);
  }
}

ON(ImpressCGMessage::CG_Show_Worship, const Worships& worships) {
  Reply(GC_Show_Worship_Msg{.useWorship = worships.used, .canBallot = worships.ballots});
}
ON(ImpressCGMessage::CG_Worship, Worships& worships, RoleInfoBean& role) {
  enum { NotAllowed = -1, NoDiamonds = -3 };
  auto privileges = StaticDataCenter::GetVipPrivilegeTemplateVOByVipLv(role.vipLv);
  auto row = ImpressTemplateVODataCenter::GetTemplateVO(worships.used + 1);
  auto level = PlayerExpTemplateVODataCenter::GetTemplateVO(role.lv);
  if (!privileges || !row || !level || worships.used >= privileges->impress) return Reply(GC_Worship_Msg{.feedback = NotAllowed});
  // The last check, so nobody pays for a worship that is then refused. A row with 0 gold is free.
  if (row->gold > 0 && !Pay({ItemKinds::Diamond, 0, row->gold})) return Reply(GC_Worship_Msg{.feedback = NoDiamonds});
  // Uses the count before this worship, so it must precede the increment.
  int32_t gain = GoldOfWorship(*row, *level, worships.used);
  ++worships.used;
  ++worships.ballots;
  Give({ItemKinds::Silver, 0, gain});
  Reply(GC_Worship_Msg{.useWorship = worships.used, .canBallot = worships.ballots, .goldCount = gain});
}
ON(ImpressCGMessage::CG_Show_Ballot, Worships& worships, Shared<DrawnBallots> ballots) {
  Reply(GC_Show_Ballot_Msg{.canBallot = worships.ballots, .BallotsList = Ranked(worships, *ballots)});
}
ON(ImpressCGMessage::CG_Ballot, Worships& worships, Shared<DrawnBallots> ballots, int32_t times) {
  enum { NoSticks = -11407 };
  // Without this, -5 would pass the next check, and the subtraction below would add 5 sticks.
  if (times < 1) throw BadData("that is no number of sticks");
  if (times > worships.ballots) return Reply(GC_Ballot_Msg{.feedback = NoSticks});
  for (int i = 0; i < times; ++i) {
    // Adding i gives sticks drawn together different times.
    worships.drawn.push_back({.BallotCode = Roll(lowest, highest), .time = Now() + i});
    ballots->all.push_back({Me().id, worships.drawn.back().BallotCode});
  }
  Sort(*ballots);
  worships.ballots -= times;
  Reply(GC_Ballot_Msg{.canBallot = worships.ballots, .curTimes = times, .BallotsList = Ranked(worships, *ballots)});
}
ON(ImpressCGMessage::CG_Show_Ranks, Shared<DrawnBallots> ballots) {
  GC_Show_Ranks_Msg told{.isBest = 1};
  for (auto& one : ballots->all) {
    if (told.BallotsList.size() >= LuckDrawTemplateVODataCenter::Rows().size()) break;
    auto& name = Players().at(static_cast<int32_t>(one.roleKey)).Get<RoleInfoBean>().name;
    told.BallotsList.push_back({name, one.code, static_cast<int32_t>(told.BallotsList.size()) + 1});
  }
  Reply(told);
}
