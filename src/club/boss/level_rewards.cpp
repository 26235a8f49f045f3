/*
 * Builds gift lists for the boss levels from the reward table and the player's reward state in
 * clubRewardInfo, and answers questions about one level. Gifts makes the full list for one column,
 * and the functions for a single level filter or search it. Nothing is cached, so every call reads
 * the state as it is then.
 */
#include "club/boss/level_rewards.h"

#include "ui/rewards.h"

namespace ClubBossDataCenter {
// One gift for each boss level, from the given column of the table. `waiting` lists the levels whose gift the player can take.
static std::vector<ArmyBossRewardData> Gifts(int ArmyBossRewardTemplateVO::*gift, bool isNew,
                                             const std::vector<int32_t>& waiting) {
  std::vector<ArmyBossRewardData> gifts;
  for (auto* row : ArmyBossRewardTemplateVODataCenter::Rows()) {
    auto info = GetCommonItemInfo(ItemKinds::GoodieBag, row->*gift);
    // With waiting = {3, 5}, the rows for levels 3 and 5 become EReward_CanGet and the others
    // EReward_NotCanGet. EReward_HadGet is not set here, so a gift already taken looks the same as
    // one not yet earned.
    bool isWaiting = std::ranges::count(waiting, row->bossLv) > 0;
    gifts.push_back({.giftID = row->*gift,
                     .lv = row->bossLv,
                     .isNew = isNew,
                     .rwType = isWaiting ? EReward_CanGet : EReward_NotCanGet,
                     .itemType = info.itemType,
                     .iconID = info.iconID});
  }
  return gifts;
}
std::vector<ArmyBossRewardData> FirstKillRewards() {
  return Gifts(&ArmyBossRewardTemplateVO::firstKill, true, clubRewardInfo->fist);
}
std::vector<ArmyBossRewardData> ReKillRewards() {
  return Gifts(&ArmyBossRewardTemplateVO::repeatKill, false, clubRewardInfo->repetition);
}
std::vector<ArmyBossRewardData> GetCurLvRewards(int lv, bool isFirst) {
  auto gifts = isFirst ? FirstKillRewards() : ReKillRewards();
  std::erase_if(gifts, [lv](auto& gift) { return gift.lv != lv; });
  return gifts;
}

// A level without an entry in boxInfos gives 0. If several entries match, the last one wins.
int32_t GetClubBossRewardAlreadyCount(int lv) {
  int32_t taken = 0;
  for (auto& box : clubRewardInfo->boxInfos)
    if (box.lv == lv) taken = box.num;
  return taken;
}
bool HasCanGetFirstKillReward(int lv) {
  return std::ranges::any_of(GetCurLvRewards(lv, true), [](auto& gift) { return gift.rwType == EReward_CanGet; });
}
bool HasNewRewardByLv(int lv) {
  return HasCanGetFirstKillReward(lv) ||
         std::ranges::any_of(GetCurLvRewards(lv, false), [](auto& gift) { return gift.rwType == EReward_CanGet; });
}
}  // namespace ClubBossDataCenter
