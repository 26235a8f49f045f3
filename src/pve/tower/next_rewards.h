#pragma once
#include "ui/awards.h"

// The rewards of the next floors, which fold out beside the button that shows them.
class NextRewardsCtrl : public Component {
 public:
  static constexpr size_t most = 3;
  struct Floor {
    std::string name;
    Rewards rewards;
  };
  CHILDREN(SceneObject, rewardGroups, most);
  CHILDREN(Label, rewardLayers, most);
  CHILDREN(AwardGridCtrl, awardGridCtrls, most);
  void SetFloors(const std::vector<Floor>& floors);
  void Toggle();
  void Hide() { Owner().SetActive(false); }

 private:
  std::optional<glm::vec3> place_;
};
