/*
 * Fills up to three groups with the rewards of coming floors, and folds the list out with a fade
 * and a short rise or hides it again.
 */
#include "pve/tower/next_rewards.h"

#include "ui/anim_center.h"

COMPONENT(NextRewardsCtrl, Component, Hide);

void NextRewardsCtrl::SetFloors(const std::vector<Floor>& floors) {
  for (size_t i = 0; i < most; ++i) {
    rewardGroups[i]->SetActive(i < floors.size());
    if (i >= floors.size()) continue;
    rewardLayers[i]->SetText(floors[i].name);
    awardGridCtrls[i]->ShowAwards(floors[i].rewards);
  }
}
void NextRewardsCtrl::Toggle() {
  constexpr float rises = 14, seconds = 0.2f;
  if (Owner().ActiveSelf()) return Hide();
  // Remembered once, before the first slide. Read again during a slide, the position would let the
  // list drift.
  if (!place_) place_ = Owner().position;
  Owner().SetActive(true);
  UIAnimCenter::StartAnim(this, &Owner(), 0.f, 1.f, CurveMethod::Alpha_Linear, seconds);
  UIAnimCenter::StartAnim(rewardLayers[0], &Owner(), *place_ - glm::vec3(0, rises, 0), *place_, CurveMethod::Pos_EaseOut,
                          seconds);
}
