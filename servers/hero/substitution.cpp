/*
 * Offers a substitute for a hero and carries out the exchange on request. The info request pays,
 * draws the newcomer and keeps the offer in Substitution; the final request must name that same
 * hero and newcomer, and costs nothing more. Opening the window clears the offer, as does a
 * completed exchange.
 */
#include "hero/recruit/recruit_data_center.h"
#include "hero/recruit/recruit_messages.h"
#include "servers/commerce/activities.h"
#include "servers/draw.h"
#include "servers/game.h"
#include "servers/hero/fates.h"
#include "servers/hero/heroes.h"
#include "servers/hero/origins.h"
#include "servers/refused.h"

// Exchanges a hero for another one with the same star. The new hero keeps the level.

namespace {
// The key of the hero to be replaced and the id of the one drawn for him; zeros mean that there is
// no offer.
struct Substitution {
  int64_t hero = 0;
  int32_t offered = 0;
};
// Candidates have the same star but another baseheroID, and a substitution draw must exist for
// them too. The hero himself is thereby left out.
std::vector<int32_t> WhoMayCome(const HeroTemplateVO& hero, bool sameCamp) {
  std::vector<int32_t> all;
  for (auto* row : HeroTemplateVODataCenter::Rows())
    if (row->star == hero.star && row->baseheroID != hero.baseheroID && RecruitDataCenter::GetSubstitutionDraw(*row, false) &&
        (!sameCamp || row->campType == hero.campType))
      all.push_back(row->heroID);
  return all;
}
// Fates and equipment masters belonged to the old hero. They are calculated again for the new one.
void Become(HeroAttributeBean& hero, int32_t heroId) {
  hero.heroId = heroId;
  hero.finishFateIds.clear();
  for (auto* master : {&hero.equipStrengId, &hero.equipSuccinctId, &hero.ornamentsStrengId, &hero.ornamentsRefineId}) *master = 0;
  FollowTables(hero);
}
}  // namespace

ON(RecruitCGMessage::CG_Open_Substitution, Substitution& now) {
  now = {};
  Reply(GC_Open_Substitution_Msg{});
}
ON(RecruitCGMessage::CG_Hero_Substitution_Info, OwnedHeroes& owned, Substitution& now, int64_t key, int32_t type) {
  auto& hero = owned.Find(key);
  auto row = HeroTemplateVODataCenter::GetTemplateVO(hero.heroId);
  bool sameCamp = type == 2;
  auto draw = row ? RecruitDataCenter::GetSubstitutionDraw(*row, sameCamp) : nullptr;
  auto all = row ? WhoMayCome(*row, sameCamp) : std::vector<int32_t>();
  constexpr int nobodyElse = 52301;
  // This and the next check come before the payment, so the player doesn't pay when nobody can
  // come or the hero is busy.
  if (draw && all.empty()) return Reply(GC_Hero_Substitution_Info_Msg{.feedback = nobodyElse});
  if (hero.lockHero || hero.tavernQuestId != 0) return Reply(GC_Hero_Substitution_Info_Msg{.feedback = Refused::NotNow});
  if (!draw || !Pay(RecruitDataCenter::GetItemPrice(*draw)))
    return Reply(GC_Hero_Substitution_Info_Msg{.feedback = Refused::ItemMissing});
  now = {key, Draw(all)};
  // The preview is calculated in the place of the owned hero, who is put back from this copy by
  // the exchange below. With lastKey 40 the preview has key 41, but lastKey itself stays 40.
  auto given = hero;
  hero.key = owned.lastKey + 1;  // a key of its own, so that the offered hero is shown without the old one's equipment
  Become(hero, now.offered);
  FindFates(hero);
  auto offered = std::exchange(hero, given);
  Reply(GC_Hero_Substitution_Info_Msg{.heroKey = key, .newHeroId = now.offered});
  Reply(GC_Preview_HeroDetail_Msg{.showHeroDetailedList = Make<HeroAttributeBean>(offered)});
}
ON(RecruitCGMessage::CG_Hero_Substitution, OwnedHeroes& owned, Substitution& now, int64_t key, int32_t newHeroId) {
  // A cleared offer holds 0, so the test for 0 keeps a request with zeros from matching it.
  if (newHeroId == 0 || now.hero != key || now.offered != newHeroId) throw std::invalid_argument("this hero isn't offered");
  // A copy, because UseUp removes the original from the list.
  auto hero = owned.Find(key);
  if (hero.lockHero || hero.tavernQuestId != 0) return Reply(GC_Hero_Substitution_Msg{Refused::NotNow});
  // What was learnt is stored by key. It is fetched under the old key before UseUp and entered
  // again under the new one.
  auto learnt = owned.learnt[key];
  UseUp({key});
  hero.key = ++owned.lastKey;
  owned.learnt[hero.key] = learnt;
  hero.getTime = Now();
  hero.sourceId = Origins::Exchanged;
  Become(hero, newHeroId);
  hero.isNew = owned.everOwned.insert(newHeroId).second;
  TellHeroes({hero}, false);
  // The client has been told by now, so the stored hero doesn't carry the mark for new ones.
  hero.isNew = 0;
  owned.heroes.push_back(hero);
  now = {};
  CountForActivities(ActivityTypes::SUBSTITUTION);
  Reply(GC_Hero_Substitution_Msg{});
}
