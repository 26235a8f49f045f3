#include "servers/hero/recruit.h"

#include "hero/recruit/recruit_data_center.h"
#include "player/role_records.h"
#include "servers/draw.h"
#include "servers/game.h"
#include "servers/guidance/tasks.h"
#include "servers/hero/heroes.h"
#include "servers/hero/origins.h"
#include "servers/player/bag.h"
#include "servers/promises.h"
#include "servers/refused.h"
#include "staticdata/battle/heroes.h"
#include "staticdata/commerce/gifts.h"
#include "staticdata/commerce/recruit.h"

COMES_UNASKED(GC_Hero_Recruit_Specially_Msg);

// Recruiting: which heroes come, the price, and the time of the next free recruit.

namespace {
struct Recruiting {
  std::map<int32_t, int32_t> draws;   // by the row of PubFreeTemplateVO
  std::map<int32_t, int64_t> freeAt;  // time of the next free recruit
};
int64_t WaitFor(int recruitId) { return recruitId == RecruitTypes::Junior ? 4 * hour : 24 * hour; }

// Chooses a hero or a fragment. Higher kinds of recruiting bring whole heroes more often; of ten recruits at least one is a whole
// hero, and recruiting for a camp always brings one. The very first recruit is a hero whom the player doesn't own. The best
// heroes also come with the senior recruit, but rarely.
RecruitHeroInfo DrawOne(const PubFreeTemplateVO& draw, int kind, bool surely, bool isFirst) {
  std::vector<int> pool;
  auto add = [&](int heroId, size_t times) {
    auto hero = HeroTemplateVODataCenter::GetTemplateVO(heroId);
    if (hero && (draw.campType == 0 || hero->campType == draw.campType)) pool.insert(pool.end(), times, heroId);
  };
  constexpr size_t often = 4, seldom = 1;
  constexpr int forTop = 3;
  for (auto* row : RecruityPreviewTemplateVODataCenter::Rows()) {
    auto isBest = [&](auto& one) { return one.recruitType == forTop && one.heroId == row->heroId; };
    bool isSeldom = kind != forTop && RecruityPreviewTemplateVODataCenter::First(isBest);
    if (row->recruitType == kind && !(isSeldom && isFirst)) add(row->heroId, isSeldom ? seldom : often);
  }
  for (auto* called : whoIsCalled)
    for (int heroId : isFirst ? std::vector<int32_t>() : called(draw.ID)) add(heroId, often);
  auto others = pool;
  std::erase_if(others, [](int hero) { return Me().Get<OwnedHeroes>().everOwned.contains(hero); });
  if (isFirst && !others.empty()) pool = others;
  if (pool.empty()) throw std::logic_error("the recruit preview is empty");
  int heroId = Draw(pool);
  if (surely || isFirst || Roll(1, 100) <= 15 * kind) {
    auto& owned = Me().Get<OwnedHeroes>();
    bool isNew = !owned.everOwned.contains(heroId);
    GrantHero(heroId, Origins::Recruited);
    return {.isFragment = 1, .heroId = heroId, .count = 1, .isNew = isNew};
  }
  int count = Roll(3, 8);
  Give({ItemKinds::HeroDebris, heroId * 100, count});
  return {.heroId = heroId * 100, .count = count};
}

// Adds recruit points. A full bar brings a reward. It is attached to one of the heroes, because a message of its own would cover
// them.
void GainPoints(RoleResBean& purse, std::vector<RecruitHeroInfo>& drawn) {
  constexpr int filled = 11, each = 10;
  auto goal = PubFreeTemplateVODataCenter::GetTemplateVO(filled);
  int32_t before = std::exchange(purse.pubscore, purse.pubscore + each * static_cast<int32_t>(drawn.size()));
  if (!goal || before >= goal->item.count || purse.pubscore < goal->item.count) return;
  auto with = std::ranges::find_if(drawn, [](auto& one) { return one.heroGift.rewardKind == 0; });
  if (with == drawn.end()) return GiveAndShow({goal->rewardItem});
  Give(goal->rewardItem);
  with->heroGift = Shown({goal->rewardItem})[0];
}

// Checks and pays the price. A player who expects a free recruit doesn't pay if it isn't free any more.
bool IsPaid(Recruiting& recruiting, const PubFreeTemplateVO& draw, bool isFree, bool isDiamond) {
  if (!isFree)
    return isDiamond ? draw.useDiamond > 0 && Pay({ItemKinds::Diamond, 0, draw.useDiamond})
                     : Pay(RecruitDataCenter::GetItemPrice(draw));
  auto& freeAt = recruiting.freeAt[draw.ID];
  if (draw.freeCD <= 0 || freeAt > Now()) return false;
  freeAt = Now() + WaitFor(draw.ID);
  return true;
}

void Tell(Recruiting recruiting) {
  GC_Show_Recruit_Msg overview;
  for (auto* row : PubFreeTemplateVODataCenter::Rows()) {
    if (RecruitTypes::IsCall(row->ID)) continue;
    int64_t wait = row->freeCD > 0 ? std::max<int64_t>(0, recruiting.freeAt[row->ID] - Now()) : 0;
    overview.recruitList.push_back({.recruitId = row->ID, .recruitCount = recruiting.draws[row->ID], .freeCdTime = wait});
  }
  Reply(overview);
}
}  // namespace

ON(RecruitCGMessage::CG_Show_Recruit, Recruiting& recruiting) { Tell(recruiting); }

ON(RecruitCGMessage::CG_Hero_Recruit, Recruiting& recruiting, RoleResBean& purse, int32_t recruitId, int32_t, int32_t isFree,
   int32_t isDiamond) {
  using namespace RecruitTypes;
  auto row = PubFreeTemplateVODataCenter::GetTemplateVO(recruitId);
  if (!row || !IsPaid(recruiting, *row, isFree, isDiamond))
    return Reply(GC_Hero_Recruit_Msg{.feedback = isFree      ? Refused::NotNow
                                                 : isDiamond ? Refused::TooFewDiamonds
                                                             : Refused::ItemMissing});
  GC_Hero_Recruit_Msg result;
  static const std::set<int> tens{
      Junior10, Senior10, Top10, LimitRecruitTen, Friendship10, DirectionRecruitA10, DirectionRecruitB10, DirectionRecruitC10};
  int count = tens.contains(recruitId) ? 10 : 1;
  enum { ForJuniors = 1, ForTop = 3 };  // values of the request's systemType; all others count as the senior recruit
  int kind = row->systemType == ForJuniors ? 1 : row->systemType == ForTop ? 3 : 2;
  bool isCall = row->campType > 0;
  bool isFirst = recruiting.draws.empty();
  for (int i = 0; i < count; ++i)
    result.recruitHeroList.push_back(DrawOne(*row, kind, isCall || (count == 10 && i == 0), isFirst && i == 0));
  ++recruiting.draws[recruitId];
  CountDeed(Deed::Recruit, count);
  for (auto* tell : whenRecruited) tell(recruitId, result);
  GainPoints(purse, result.recruitHeroList);
  Reply(result);
  if (kind == ForTop || isCall) Reply(GC_Hero_Recruit_Specially_Msg{});
}

// A gift that contains one of several heroes.
static void OpenHeroGift(const ItemTemplateVO& item, int count) {
  auto gift = giftTemplateVODataCenter::GetTemplateVO(item.useID, true);
  auto known = Me().Get<OwnedHeroes>().everOwned;
  GC_Hero_Recruit_Msg brought;
  for (int i = 0; i < count; ++i) {
    int id = Draw(gift->contents, [](auto& content) { return content.odds; }).item.id;
    bool isNew = known.insert(id).second;
    brought.recruitHeroList.push_back({.isFragment = 1, .heroId = id, .count = 1, .isNew = isNew});
  }
  Reply(brought);
  for (auto& hero : brought.recruitHeroList) GrantHero(hero.heroId, Origins::GiftBag);
}
AT_START { itemUses.emplace(ItemKinds::HeroGiftBag, OpenHeroGift); }
