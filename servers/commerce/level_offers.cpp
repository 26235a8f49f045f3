/*
 * Sends the recommendation state of the player's level at login, and afterwards only when it
 * changes. A payment adds points and, the first time at a level that has a table row, gives that
 * row's four items. With the points a player can get the row's offer again, once per level in each
 * week.
 */
#include "commerce/gifts/level_offers.h"

#include "player/role_records.h"
#include "servers/commerce/payments.h"
#include "servers/game.h"
#include "servers/player/bag.h"
#include "servers/promises.h"
#include "servers/refused.h"
#include "staticdata/commerce/activities.h"

COMES_UNASKED(GC_Update_Level_Recommend_Msg);
COMES_AT_LOGIN(GC_Show_Recommend_Preferential_Msg);

// Buying an offer at a certain level also brings the level's recommended items. Each purchase gives points, which can be
// exchanged.

namespace {
constexpr int64_t week = 7 * 86'400'000LL;
struct LevelOffer {
  std::vector<int32_t> recommended;  // levels whose recommended items were given
  std::vector<int32_t> taken;        // levels whose exchange was made since the offer began
  int64_t ends = 0;
  int32_t told = 0;  // the state of the present level that was last sent
};
// LvRecommend_Cannot is the state of a level that has a row whose items weren't given yet, and a
// payment gives them only in this state.
LevelOffers::Recommendation StateOf(const LevelOffer& offer, int32_t level) {
  if (!LevelRecommendTemplateVODataCenter::CheckHasID(level)) return LevelOffers::LvRecommend_None;
  return std::ranges::count(offer.recommended, level) > 0 ? LevelOffers::LvRecommend_Already : LevelOffers::LvRecommend_Cannot;
}
void TellChange(LevelOffer& offer, int32_t level) {
  auto state = StateOf(offer, level);
  // Stores the new state while comparing it with the old one, so changes of the role that leave
  // the state alone send nothing.
  if (std::exchange(offer.told, state) != state) Reply(GC_Update_Level_Recommend_Msg{.lvRecommend = state});
}
// Also starts a new week and forgets the exchanges if the old one is over, so it must be called
// before taken is read. The recommended levels are kept.
int64_t TimeLeft(LevelOffer& offer) {
  if (offer.ends <= Now()) {
    offer.ends = Now() + week;
    offer.taken.clear();
  }
  return offer.ends - Now();
}
}  // namespace

AT_LOGIN(LevelOffer& offer, const RoleInfoBean& role) {
  auto state = StateOf(offer, role.lv);
  offer.told = state;
  Reply(GC_Show_Recommend_Preferential_Msg{.lvRecommend = state, .lvPreferential = 1});
}
CHANGED(RoleInfoBean& role, LevelOffer& offer) { TellChange(offer, role.lv); }
WHEN_PAID(const ChargeTemplateVO& product) {
  auto& offer = Me().Get<LevelOffer>();
  int32_t level = Me().Get<RoleInfoBean>().lv;
  // Comes before the return, so a payment gives points even at a level without a row.
  Me().Get<RoleResBean>().lvPreferential += product.getVIPExp;
  if (StateOf(offer, level) != LevelOffers::LvRecommend_Cannot) return;
  auto row = LevelRecommendTemplateVODataCenter::GetTemplateVO(level);
  offer.recommended.push_back(level);
  GiveAndShow({row->offer, row->second, row->third, row->fourth});
  TellChange(offer, level);
}

ON(LevelOfferCGMessage::CG_Show_Level_Preferential, LevelOffer& offer, const RoleInfoBean& role) {
  GC_Show_Level_Preferential_Msg told{.preferentialTime = TimeLeft(offer), .preferentialLv = role.lv};
  for (int32_t level : offer.taken) told.list.push_back({.lv = level, .status = 1});
  Reply(told);
}
ON(LevelOfferCGMessage::CG_Reward_Level_Preferential, LevelOffer& offer, const RoleInfoBean& role, RoleResBean& purse,
   int32_t level) {
  auto row = LevelRecommendTemplateVODataCenter::GetTemplateVO(level);
  int64_t left = TimeLeft(offer);
  bool isOffered = row && level <= role.lv && std::ranges::count(offer.taken, level) == 0;
  // Without a row isOffered is false and the test ends there, so row->value isn't read.
  if (!isOffered || purse.lvPreferential < row->value)
    return Reply(GC_Reward_Level_Preferential_Msg{.feedback = Refused::AlreadyTaken});
  purse.lvPreferential -= row->value;
  offer.taken.push_back(level);
  GiveAndShow({row->offer});
  Reply(GC_Reward_Level_Preferential_Msg{.preferentialTime = left, .lvPreferential = {.lv = level, .status = 1}});
}
