/*
 * Raises up to four values of a piece of equipment in three steps. A try rolls changes and stores
 * the best set as an offer, a confirmation adds the offer to the kept values, and a promotion
 * moves a piece whose values are all at their limits to the next stage. Each request builds a
 * Refined, which ties the piece to its table row and its stored refining data.
 */
#include "player/equip_refine.h"
#include "player/role_records.h"
#include "servers/game.h"
#include "servers/player/worn.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/static_data_center.h"

// Refining equipment.

namespace {
// The members are initialized in the order of their declaration, and row, info and the pointer
// arrays each depend on earlier ones, so the order must stay. Index i means the same attribute in
// kept, tried and row->attributes.
struct Refined {
  OwnedItems& owned;
  EquipBagInfo& piece;
  Row<SuccinctTemplateVO> row = SuccinctTemplateVODataCenter::GetTemplateVO(piece.equipId);
  EquipRefineInfo& info = owned.refined[piece.key];
  std::array<int32_t*, 4> kept{&info.equipFinishSuccinct.curValue1, &info.equipFinishSuccinct.curValue2,
                               &info.equipFinishSuccinct.curValue3, &info.equipFinishSuccinct.curValue4};
  std::array<int32_t*, 4> tried{&info.equipCurSuccinct.value1, &info.equipCurSuccinct.value2, &info.equipCurSuccinct.value3,
                                &info.equipCurSuccinct.value4};

  Refined(OwnedItems& owned, int64_t key) : owned(owned), piece(owned.Equip(key)) {
    if (!row) throw std::invalid_argument("this can't be refined");
    info.equipFinishSuccinct.key = info.equipCurSuccinct.key = key;
  }
  int Stage() const { return info.equipFinishSuccinct.grade; }
  // A stage without a row of its own leaves the basic limit. With a limit of 200 and a factor of
  // 1.25 the result is 250; fractions are cut off.
  int Limit(size_t i) const {
    auto stage = SuccinctslimitTemplateVODataCenter::GetTemplateVO(Stage());
    float factor = stage ? 1 + StaticDataCenter::GetPercent(stage->succinctStagelimit) : 1;
    return static_cast<int>(static_cast<float>(row->attributes[i].limit) * factor);
  }
  bool IsFull() const {
    for (size_t i = 0; i < kept.size(); ++i)
      if (*kept[i] < Limit(i)) return false;
    return true;
  }
};
}  // namespace

AT_LOGIN(OwnedItems& owned) { TellRefined(owned); }

// Makes one or several tries, and offers the best result. Values at their limit stay. If the player pays more than stones, no
// value sinks.
ON(EquipCGMessage::CG_Succinct_Equip, OwnedItems& owned, RoleInfoBean& role, int64_t key, int32_t type, int32_t times) {
  Refined refined(owned, key);
  auto cost = SuccinctIDTemplateVODataCenter::GetTemplateVO(type);
  auto vip = StaticDataCenter::GetVipPrivilegeTemplateVOByVipLv(role.vipLv);
  // One try is open to everyone, 5 or 10 depend on the VIP level, and any other number, including
  // 0 and negative ones, is turned down before payment.
  bool isAllowed = times == 1 || (vip && ((times == 5 && vip->times5) || (times == 10 && vip->times10)));
  if (!cost || !isAllowed) throw std::invalid_argument("refining isn't sold like that");
  for (auto& price : cost->items)
    if (price && !Pay(price, times)) throw std::runtime_error("the player can't pay the refining");
  constexpr int withGold = 2, withDiamonds = 3;
  // Starts at the lowest int so that the first try is taken even if it's a loss; on equal gains
  // the earlier try stays.
  int best = std::numeric_limits<int>::min();
  for (int i = 0; i < times; ++i) {
    std::array<int, 4> changes{};
    int gain = 0;  // scaled, because hundreds of hit points are worth as much as a little attack
    for (size_t at = 0; at < changes.size(); ++at) {
      // A step is at most a fifth of the limit. With a limit of 200 a value can rise by 40, and
      // sink by 20, by 10 with gold, or not at all with diamonds.
      int most = std::max(1, refined.Limit(at) / 5), now = *refined.kept[at];
      // Also keeps a limit of 0 away from the division below.
      if (now >= refined.Limit(at)) continue;
      int loss = type == withDiamonds ? 0 : type == withGold ? most / 4 : most / 2;
      // Stores the change that is left after clamping: at 190 of 200, a roll of 30 counts as 10,
      // and adds 10 * 1000 / 200 = 50 to the gain.
      changes[at] = std::clamp(now + Roll(-loss, most), 0, refined.Limit(at)) - now;
      gain += changes[at] * 1000 / refined.Limit(at);
    }
    if (gain <= best) continue;
    best = gain;
    // Overwrites an offer that wasn't confirmed; the kept values don't change yet.
    for (size_t at = 0; at < changes.size(); ++at) *refined.tried[at] = changes[at];
  }
  refined.info.equipCurSuccinct.succinctTimes += times;
  Reply(GC_Succinct_Equip_Msg{.equipCurSuccinct = refined.info.equipCurSuccinct});
}
ON(EquipCGMessage::CG_SuccinctConfirm_Equip, OwnedItems& owned, int64_t key) {
  Refined refined(owned, key);
  // The exchange empties the offer, so a second confirmation adds nothing.
  for (size_t i = 0; i < refined.kept.size(); ++i) *refined.kept[i] += std::exchange(*refined.tried[i], 0);
  Reply(GC_SuccinctConfirm_Equip_Msg{.equipFinishSuccinct = refined.info.equipFinishSuccinct});
}
ON(EquipCGMessage::CG_SuccinctPromotion_Equip, OwnedItems& owned, ReplacedCopies& replaced, RoleInfoBean& role, int64_t key) {
  Refined refined(owned, key);
  auto& kind = *EquipTemplateVODataCenter::GetTemplateVO(refined.piece.equipId, true);
  int stage = refined.Stage() + 1, id = refined.piece.equipId;
  auto next = SuccinctslimitTemplateVODataCenter::GetTemplateVO(stage);
  auto cost = StaticDataCenter::GetPromotionTempVOByGradeAndStage(kind.grade, stage, kind.isGold);
  // All conditions are checked before the first payment, since Pay takes things away.
  if (!refined.IsFull() || !next || !cost || role.lv < next->succinctLimitLv)
    throw std::invalid_argument("the piece isn't ready for the next stage");
  auto more = StaticDataCenter::GetPromotionAddVOByEqupId(id, stage);
  // A price with a count below 1 is free and counts as paid.
  auto pays = [](const RewardSlot& price) { return price.count < 1 || Pay(price); };
  bool hasCopies = pays({ItemKinds::EquipmentAndDebris, id, cost->equipNum});
  // The replacement is tried only if the copies couldn't be paid, so the player never gives both.
  bool isReplaced = !hasCopies && cost->replaceItem.count > 0 && Pay(cost->replaceItem);
  if (!(hasCopies || isReplaced) || !pays(cost->item) || (more && !pays(more->item)))
    throw std::runtime_error("the player can't pay the next stage");
  if (isReplaced) replaced.stages[key].insert(stage);
  // The copies were removed from the same list, so the piece must be searched again.
  Refined risen(owned, key);
  // The new stage starts from 0, and its values must be filled to the new limits before the next
  // promotion.
  for (auto* value : risen.kept) *value = 0;
  risen.info.equipFinishSuccinct.grade = stage;
  Reply(GC_SuccinctPromotion_Equip_Msg{.equipFinishSuccinct = risen.info.equipFinishSuccinct});
}
