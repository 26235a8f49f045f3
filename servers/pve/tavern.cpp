/*
 * Keeps a player's tavern quests and carries out the operations he requests on them. A quest goes
 * from ready to started when heroes are sent, to complete when its time is up or diamonds end it,
 * and it is erased when its reward is taken. No timer runs here: FinishInTime compares the clock
 * with doneAt when a request comes, so it has to run before a state is judged or told. The heroes
 * themselves carry the id of their quest, and the list sent to the client is rebuilt from them.
 * Replies pass through Told and Tell, which turn moments into remaining times.
 */
#include "pve/tavern/tavern.h"

#include "core/text.h"
#include "player/role_records.h"
#include "servers/draw.h"
#include "servers/hero/heroes.h"
#include "servers/player/bag.h"
#include "servers/promises.h"
#include "servers/refused.h"
#include "staticdata/battle/heroes.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/static_data_center.h"

COMES_UNASKED(GC_Tavern_Info_Msg);

// The tavern's quests. The VIP level determines their number, and new ones come every eight hours.

using namespace TavernQuestDataCenter;

namespace {
struct Errand {
  TavernQuestBean quest;
  // The moment at which a started quest ends. It has a meaning only in the state TQS_Start;
  // CallBack leaves the old value standing.
  int64_t doneAt = 0;
};
struct Errands {
  // `last` is the id given out most recently. Add raises it before use, so ids begin at 1 and 0
  // can mean "on no quest" in a hero. A refreshAt of 0 makes the first refresh due at once.
  int64_t last = 0, refreshAt = 0;
  std::vector<Errand> all;
};

// The returned reference points into the vector, so it holds only until the next quest is added or
// erased.
Errand& Add(Errands& errands, int32_t star) {
  auto* quest = Draw(TavernQuestTemplateVODataCenter::Rows(), [=](auto* row) { return row->questStar == star; });
  auto* reward = Draw(TavernRewardsTemplateVODataCenter::Rows(),
                      [=](auto* row) { return row->rewardIdType == quest->rewardIdType ? row->rewardProb : 0; });
  // The two halves of the name are drawn separately and can come from different rows.
  return errands.all.emplace_back(Errand{{.id = ++errands.last,
                                          .starId = quest->starId,
                                          .questID = quest->ID,
                                          .rewardId = reward->ID,
                                          .nameOne = Draw(TavernNameTemplateVODataCenter::Rows())->adjectiveNameID,
                                          .nameTwo = Draw(TavernNameTemplateVODataCenter::Rows())->nounNameID}});
}
// Touches nothing but started quests, so repeated calls do no harm.
void FinishInTime(Errand& errand) {
  if (errand.quest.state == TQS_Start && Now() >= errand.doneAt) errand.quest.state = TQS_Complete;
}
TavernQuestBean Told(const Errand& errand) {
  auto quest = errand.quest;
  // The client gets the time left, not the moment: 5000 if doneAt is 5000 ahead, and 0 if it has
  // passed.
  quest.endTime = quest.state == TQS_Start ? std::max<int64_t>(errand.doneAt - Now(), 0) : 0;
  quest.tavernQuestHeroIdList.clear();
  for (auto& hero : Me().Get<OwnedHeroes>().heroes)  // reads the heroes again, since they may have changed their form meanwhile
    if (hero.tavernQuestId == quest.id) quest.tavernQuestHeroIdList.push_back(hero.heroId);
  return quest;
}
void Tell(const Errands& errands, const std::vector<TavernQuestBean>& changed) {
  Reply(GC_Tavern_Info_Msg{.tavernEndTime = std::max<int64_t>(errands.refreshAt - Now(), 0), .TavernQuestBeanList = changed});
}
// Replaces quests that are neither locked nor started, until there are `count` quests.
std::vector<TavernQuestBean> Renew(Errands& errands, size_t count) {
  std::vector<TavernQuestBean> changed;
  // The condition also records what it removes. erase_if tests each element once, so each removed
  // quest is reported once, as a copy in the state TQS_Delete.
  std::erase_if(errands.all, [&](auto& errand) {
    if (errand.quest.state != TQS_Ready || errand.quest.isLock) return false;
    changed.push_back(errand.quest);
    changed.back().state = TQS_Delete;
    return true;
  });
  // With two locked quests, three idle ones and a count of 6, three are removed and four drawn. If
  // the kept quests already reach the count, none is added.
  while (errands.all.size() < count) {
    auto* star = Draw(TavernStarTemplateVODataCenter::Rows(), [](auto* row) { return row->refreshProb; });
    changed.push_back(Told(Add(errands, star->ID)));
  }
  return changed;
}
size_t OfferedAnew() {
  auto vip = StaticDataCenter::GetVipPrivilegeTemplateVOByVipLv(Me().Get<RoleInfoBean>().vipLv);
  return static_cast<size_t>(vip ? vip->tavernQuestNum : 0);
}
// Whether the heroes fulfil all requirements. A requirement that occurs twice needs two heroes, but one hero can fulfil several
// different requirements.
bool AnswerTo(const TavernQuestTemplateVO& quest, const std::vector<HeroAttributeBean*>& heroes) {
  constexpr int jobs = 10;
  using Hero = const HeroTemplateVO&;
  auto areMet = [&](const std::string& demands, bool (*meets)(Hero, int)) {
    auto wanted = MUtils::SplitToIntList(demands, "=");
    // For "3=3=5" the value 3 needs two matching heroes and 5 needs one. Each value is counted by
    // itself, which is why one hero can serve several values.
    return std::ranges::all_of(wanted, [&](int value) {
      return std::ranges::count(wanted, value) <= std::ranges::count_if(heroes, [&](auto* hero) {
               return meets(*HeroTemplateVODataCenter::GetTemplateVO(hero->heroId), value);
             });
    });
  };
  // A hero with more stars than demanded also counts. Of the types only the last decimal digit is
  // compared, so 12 meets a demand for 2.
  return areMet(quest.heroCamp, [](Hero hero, int camp) { return hero.campType == camp; }) &&
         areMet(quest.heroStar, [](Hero hero, int star) { return hero.star >= star; }) &&
         areMet(quest.heroType, [](Hero hero, int job) { return hero.heroType % jobs == job % jobs; });
}
void SendHeroes(Errand& errand, const std::vector<int64_t>& keys) {
  auto quest = TavernQuestTemplateVODataCenter::GetTemplateVO(errand.quest.questID);
  auto& owned = Me().Get<OwnedHeroes>();
  std::vector<HeroAttributeBean*> heroes;
  for (auto key : keys)
    if (key) heroes.push_back(&owned.Find(key));
  // All checks come before the first change, so a refused request leaves the quest and the heroes
  // as they were.
  bool isFree = std::ranges::none_of(heroes, [](auto* hero) { return hero->tavernQuestId != 0; });
  // A repeated key yields the same pointer twice, and the set keeps it once: three heroes with one
  // repeated make a set of two.
  bool isAnybodyTwice = std::set(heroes.begin(), heroes.end()).size() < heroes.size();
  if (errand.quest.state != TQS_Ready || !isFree || isAnybodyTwice || std::ssize(heroes) != quest->needHeroCount ||
      !AnswerTo(*quest, heroes))
    throw std::runtime_error("these heroes can't go");
  for (auto* hero : heroes) {
    hero->tavernQuestId = static_cast<int32_t>(errand.quest.id);
    UpdateHero(*hero);
  }
  errand.quest.state = TQS_Start;
  errand.doneAt = Now() + TavernStarTemplateVODataCenter::GetTemplateVO(errand.quest.starId)->finishTime;
}
// Serves both a cancelled quest, which can then be started again, and a rewarded one, which is
// erased right afterwards.
void CallBack(Errand& errand) {
  for (auto& hero : Me().Get<OwnedHeroes>().heroes)
    if (hero.tavernQuestId == errand.quest.id) {
      hero.tavernQuestId = 0;
      UpdateHero(hero);
    }
  errand.quest.state = TQS_Ready;
}
void UseLetter(const ItemTemplateVO& item, int count) {
  auto& errands = Me().Get<Errands>();
  std::vector<TavernQuestBean> added;
  for (int i = 0; i < count; ++i) {
    auto* brought = Draw(TavernItemreFreshProbTemplateVODataCenter::Rows(),
                         [&](auto* row) { return row->itemID == item.itmeID ? row->refreshProb : 0; });
    // The next Add may move the vector's elements, so the quest is locked and copied within this
    // pass.
    auto& errand = Add(errands, brought->questStar);
    errand.quest.isLock = 1;  // locked, because the player has paid for it with a letter
    added.push_back(Told(errand));
  }
  Tell(errands, added);
}
constexpr int plainLetter = 50151, sealedLetter = 50152;  // the letters' ids in the constants
AT_START {
  itemUses.emplace(plainLetter, UseLetter);
  itemUses.emplace(sealedLetter, UseLetter);
}
}  // namespace

ON(TavernCGMessage::CG_Tavern_Operate, Errands& errands, int64_t id, int32_t what, std::vector<int64_t> heroKeys) {
  if (what == TQS_DayRefresh) {
    // After a login the client knows no quests, so it gets all of them.
    constexpr int64_t rest = 8 * 3'600'000;
    std::vector<TavernQuestBean> changed;
    // Without this, overdue quests would be told as started with no time left.
    std::ranges::for_each(errands.all, FinishInTime);
    if (Now() >= errands.refreshAt) {
      changed = Renew(errands, OfferedAnew());
      // Counts from now, not from the moment that was due: whoever returns a day late gets one
      // renewal and waits another eight hours.
      errands.refreshAt = Now() + rest;
    }
    // Renew also lists the new quests. The loop below tells every quest that exists, so only the
    // removals are kept here, or new ones would be sent twice.
    std::erase_if(changed, [](auto& quest) { return quest.state != TQS_Delete; });
    for (auto& errand : errands.all) changed.push_back(Told(errand));
    return Tell(errands, changed);
  }
  if (what == TQS_Update) {
    // Counts by the same condition by which Renew removes, so three idle quests cost three times
    // firstPrice.
    auto price = StaticDataCenter::GetConstVO()->campaign.firstPrice *
                 std::ranges::count_if(errands.all, [](auto& one) { return one.quest.state == TQS_Ready && !one.quest.isLock; });
    if (!Pay({ItemKinds::Diamond, 0, static_cast<int>(price)}))
      return Reply(GC_Tavern_Info_Msg{.feedback = Refused::TooFewDiamonds});
    return Tell(errands, Renew(errands, errands.all.size()));  // one new quest for each one that he has paid for
  }
  auto errand = std::ranges::find_if(errands.all, [=](auto& one) { return one.quest.id == id; });
  // The quests may have been replaced while the player chose his heroes.
  if (errand == errands.all.end()) return Reply(GC_Tavern_Info_Msg{.feedback = Refused::NothingLeft});
  auto& quest = errand->quest;
  auto star = TavernStarTemplateVODataCenter::GetTemplateVO(quest.starId);
  switch (what) {
    case TQS_Start:
      SendHeroes(*errand, heroKeys);
      break;
    case TQS_Complete:
      FinishInTime(*errand);
      break;
    case TQS_SpeedComplete:
      FinishInTime(*errand);
      if (quest.state != TQS_Start) break;  // the quest has ended meanwhile, so he needn't pay any more
      if (!Pay({ItemKinds::Diamond, 0, star->costDiamond})) return Reply(GC_Tavern_Info_Msg{.feedback = Refused::TooFewDiamonds});
      quest.state = TQS_Complete;
      break;
    case TQS_Delete:
      // If the time ran out before the cancellation arrived, the quest becomes complete and its
      // reward stays available.
      FinishInTime(*errand);
      if (quest.state == TQS_Start) CallBack(*errand);
      break;
    case TQS_Lock:
    case TQS_Unlock:
      quest.isLock = what == TQS_Lock;
      break;
    case TQS_Reveieve: {
      // Looks at the stored state without consulting the clock, so an earlier request must have
      // completed the quest.
      if (quest.state != TQS_Complete) throw std::runtime_error("it isn't done");
      CallBack(*errand);
      GiveAndShow({TavernRewardsTemplateVODataCenter::GetTemplateVO(quest.rewardId)->item});
      // `quest` refers to the element erased below, so the reply needs a copy.
      auto gone = quest;
      gone.state = TQS_Delete;
      errands.all.erase(errand);
      return Tell(errands, {gone});
    }
    default:
      throw std::runtime_error("the tavern doesn't do that");
  }
  Tell(errands, {Told(*errand)});
}
