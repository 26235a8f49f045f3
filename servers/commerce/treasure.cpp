/*
 * Runs draws from the treasure lotteries and fills a bar of luck with them. A draw picks a
 * weighted box from the lottery's pool, gives its contents and adds its luck; when the bar reaches
 * the value of the current prize, that prize is given, the winner enters a list shared by all
 * players, and the next prize is set. Free draws and the number of prize changes start again each
 * day, while luck lapses some time after the last draw. Asking for the winners' list also tops it
 * up with residents.
 */
#include "commerce/treasure/treasure_data_center.h"
#include "player/role_records.h"
#include "servers/draw.h"
#include "servers/promises.h"
#include "servers/refused.h"
#include "servers/social/residents.h"
#include "staticdata/commerce/gifts.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/static_data_center.h"

COMES_UNASKED(GC_Get_Lottery_BroadCast_Msg);
COMES_AT_LOGIN(GC_Show_Lottery_Msg);
COMES_WITH(GC_Show_Lottery_Msg, LotteryCGMessage::CG_Ref_Prop);
COMES_WITH(GC_Get_Luck_Prop_Id_Msg, LotteryCGMessage::CG_Lottery);

// The treasure hunt.

namespace {
struct TreasureHunt {
  int32_t luck = 0, prize = 1, changes = 0;
  int64_t luckAt = 0;
  std::map<int32_t, int32_t> freeLeft;  // free draws left today, by lottery
  std::map<int32_t, int64_t> freeAt;
};
// The players who have filled the bar of luck, latest first.
struct LuckyHunters {
  std::vector<LotteryBroadCastInfo> won;
  void Add(int prize, Player& player, int64_t at) {
    constexpr size_t most = 10;
    won.insert(won.begin(), {.msgId = prize, .roleName = player.Get<RoleInfoBean>().name, .msgTime = at});
    if (won.size() > most) won.pop_back();
  }
};
enum { Daily = 1, ByTime };
LotteryInfo InfoOf(TreasureHunt& hunt, const LotteryTemplateVO& lottery) {
  // The table's number is stored only if the lottery has no entry yet. So clearing the map once a
  // day is enough to restore the free draws.
  int32_t left = hunt.freeLeft.try_emplace(lottery.ID, lottery.freeNum).first->second;
  bool isOver = lottery.freeType == Daily && left < 1;  // no further free draw will come today
  // A lottery never drawn for free has the time 0 here, so the wait is 0 as well. A used-up daily
  // lottery also reports 0, so the wait alone doesn't prove that a draw is free.
  return {lottery.ID, left, isOver ? 0 : std::max<int64_t>(hunt.freeAt[lottery.ID] - Now(), 0)};
}
void Forget(TreasureHunt& hunt) {
  // Has to run before new luck is added and before luckAt moves to the present, or old luck would
  // never lapse.
  if (Now() > hunt.luckAt + StaticDataCenter::GetConstVO()->commerce.treasureHuntCountdown) hunt.luck = 0;
}
void Tell(TreasureHunt& hunt) {
  Forget(hunt);
  GC_Show_Lottery_Msg told{
      .luck = hunt.luck, .luckypropsid = hunt.prize, .luckypropcount = hunt.changes, .luckLastTime = hunt.luckAt};
  for (auto* row : LotteryTemplateVODataCenter::Rows()) told.lotteryList.push_back(InfoOf(hunt, *row));
  Reply(told);
}
auto PrizeOf(const TreasureHunt& hunt) { return luckyPropsTemplateVODataCenter::GetTemplateVO(hunt.prize, true); }
void ChangePrize(TreasureHunt& hunt) {
  int count = static_cast<int>(std::ssize(luckyPropsTemplateVODataCenter::Rows()));
  // Goes round the prizes from 1 to count: with 5 rows, 4 becomes 5, and 5 becomes 5 % 5 + 1 = 1.
  // An empty table gives prize 1 instead of a division by zero.
  hunt.prize = hunt.prize % std::max(count, 1) + 1;
}
}  // namespace

AT_LOGIN(TreasureHunt& hunt) { Tell(hunt); }
EVERY_DAY(TreasureHunt& hunt) {
  hunt.freeLeft.clear();
  hunt.changes = 0;
}

ON(LotteryCGMessage::CG_Show_Lottery, TreasureHunt& hunt) { Tell(hunt); }
// Residents also win a lucky prize every few hours.
ON(LotteryCGMessage::CG_Get_Lottery_BroadCast, Shared<LuckyHunters> hunters) {
  constexpr int64_t apart = 3 * hour;
  std::vector<Player*> residents;
  for (auto& [id, player] : Players())
    if (LivesHere(player)) residents.push_back(&player);
  size_t prizes = luckyPropsTemplateVODataCenter::Rows().size();
  // The newest entry is in front. After a long silence the list is continued from 20 hours ago,
  // which adds five entries at most: 17, 14, 11, 8 and 5 hours old.
  int64_t last = std::max(hunters->won.empty() ? 0 : hunters->won[0].msgTime, Now() - 20 * hour);
  for (int64_t at = last + apart; !residents.empty() && at <= Now() - 5 * hour; at += apart) {
    // Winner and prize follow from the time, not from chance, and both move on by one with each
    // turn. With 5 prizes and 4 residents, turn 12 gives prize 3 to resident 0.
    auto turn = static_cast<size_t>(at / apart);
    hunters->Add(static_cast<int>(turn % prizes) + 1, *residents[turn % residents.size()], at);
  }
  Reply(GC_Get_Lottery_BroadCast_Msg{.lotteryMsgList = hunters->won});
}
ON(LotteryCGMessage::CG_Lottery, TreasureHunt& hunt, Shared<LuckyHunters> hunters, int32_t id, int32_t times) {
  auto lottery = LotteryTemplateVODataCenter::GetTemplateVO(id, true);
  if (!lottery || (times != 1 && times != 10)) throw std::invalid_argument("there is no such draw");
  auto info = InfoOf(hunt, *lottery);
  // Ten draws are never free. Lotteries of the kind ByTime look only at the wait, daily ones also
  // at the number left.
  bool isFree = times == 1 && info.freeCdTime.told == 0 &&
                (lottery->freeType == ByTime || (lottery->freeType == Daily && info.leftTimes > 0));
  RewardSlot tickets = lottery->ticket;
  if (times > 1) tickets.count = lottery->itemTenNum;
  RewardSlot diamonds{ItemKinds::Diamond, 0, times > 1 ? lottery->tenNum : lottery->oneNum};
  // Tickets are tried first, and diamonds only where the lottery accepts them. A failed Pay takes
  // nothing, so trying both is harmless.
  if (!isFree && !(tickets && Pay(tickets)) && !(lottery->isDiamond == 1 && Pay(diamonds)))
    return Reply(GC_Lottery_Msg{.feedback = lottery->isDiamond == 1 ? Refused::TooFewDiamonds : Refused::ItemMissing});
  if (isFree) {
    // InfoOf has already created this entry, so the count goes down from the table's number and
    // not from 0.
    if (lottery->freeType == Daily) --hunt.freeLeft[id];
    hunt.freeAt[id] = Now() + lottery->freeCD * second;
  }

  Forget(hunt);
  GC_Lottery_Msg told{.id = id};
  std::vector<const LotteryBoxTemplateVO*> pool;
  for (auto* row : LotteryBoxTemplateVODataCenter::Rows())
    if (row->treasureType == lottery->treasureType) pool.push_back(row);
  for (int i = 0; i < times && !pool.empty(); ++i) {
    auto* drawn = Draw(pool, [](auto* row) { return row->boxOdds; });
    constexpr int chance = 8;
    int crit = Roll(1, chance) == 1;
    told.lotteryLuckList.push_back({drawn->luck * (crit ? 2 : 1), crit});
    hunt.luck += told.lotteryLuckList.back().luck;
    auto box = giftTemplateVODataCenter::GetTemplateVO(drawn->boxID, true);
    for (size_t j = 0; box && j < box->contents.size(); ++j) {
      auto& reward = box->contents[j].item;
      if (!reward) continue;
      Give(reward);
      told.lotteryRewardList.push_back({reward.kind, reward.id, reward.count});
    }
  }
  hunt.luckAt = Now();
  // Ten draws may fill the bar more than once.
  for (auto prize = PrizeOf(hunt); prize && prize->luckyValue > 0 && hunt.luck >= prize->luckyValue; prize = PrizeOf(hunt)) {
    // What exceeds the value stays in the bar for the next prize, whose value may differ. With 250
    // luck and values of 100 and 120, two prizes are won and 30 luck is left.
    hunt.luck -= prize->luckyValue;
    Give(prize->item);
    hunters->Add(hunt.prize, Me(), Now());
    Reply(GC_Get_Luck_Prop_Id_Msg{.luckyPropsId = hunt.prize});
    // Comes last, because the list and the message above name the prize just won.
    ChangePrize(hunt);
  }
  info = InfoOf(hunt, *lottery);
  told.leftTimes = info.leftTimes;
  told.freeCdTime = info.freeCdTime;
  told.luck = hunt.luck;
  told.luckypropsid = hunt.prize;
  Reply(told);
}
ON(LotteryCGMessage::CG_Ref_Prop, TreasureHunt& hunt, RoleInfoBean& role) {
  auto privilege = VipPrivilegeTemplateVODataCenter::GetTemplateVO(role.vipLv + 1);
  // Counts the change now asked for, less the free ones of the VIP level. With 2 free changes, the
  // third is the first paid one and costs what row 1 says; beyond the last row the price stays the
  // same.
  int paid = hunt.changes + 1 - (privilege ? privilege->treasureTimes : 0);
  int last = static_cast<int>(std::ssize(luckyRefreshTemplateVODataCenter::Rows()));
  auto row = paid > 0 ? luckyRefreshTemplateVODataCenter::GetTemplateVO(std::min(paid, last), true) : nullptr;
  if (row && !Pay({ItemKinds::Diamond, 0, row->cost})) return Reply(GC_Ref_Prop_Msg{.feedback = Refused::TooFewDiamonds});
  ++hunt.changes;
  hunt.luck = 0;
  ChangePrize(hunt);
  Reply(GC_Ref_Prop_Msg{.luckypropsid = hunt.prize});
  Tell(hunt);
}
