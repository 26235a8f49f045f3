#pragma once
#include "staticdata/shared/reward.h"

// The mystery land. A hero follows a path by throwing dice, and meets events.

// A point of the path.
struct MysteryLandPathTemplateVO {
  int pointID = 0;               // 1 is the start
  std::vector<int> nextPointId;  // two at a fork, the left one first; 0 at the end of the path
  std::vector<int> eventBoxId;   // events that can happen here
  Columns<RewardSlot, "awardType", "awardId", "awardNum"> award;

  bool IsLast() const { return nextPointId == std::vector{0}; }
  bool IsFork() const { return nextPointId.size() > 1; }
};
using MysteryLandPathTemplateVODataCenter = StaticTable<MysteryLandPathTemplateVO>;

enum class EmMysteryLandEvent {
  Rob = 1,  // the player pays, or plays rock, paper, scissors; all other events are simple choices
  GoodLuck = 2,
  Investment = 3,
  Knowledge = 4,
  Identification = 5,
  HelpOldMan = 6,
  RescueGirls = 7,
  PickUpSomething = 8,
};

struct IncidentChoice {
  int behaviorType = 0;
  TextKey label;
  RewardSlot cost;
  RewardSlot take;
  // The speaker's answer; after rock, paper, scissors the answer of choice 2 is for a victory, 3 for a defeat and 4 for a draw.
  TextKey endDesc;
};
// An event on the path.
struct MysteryLandEventTemplateVO {
  int eventId = 0;
  EmMysteryLandEvent eventType{};
  int proportion = 0;
  int head = 0;  // picture of the speaker
  TextKey headName;
  TextKey headDesc;
  TextKey eventDesc;
  Slots<IncidentChoice, 4, "behaviorType#", "behaviorDesc_#", "costType#", "costID#", "costNum#", "takeType#", "takeID#",
        "takenum#", "endDesc#">
      choices;

  int ChoiceCount() const;
  bool IsDuel(int choice) const { return eventType == EmMysteryLandEvent::Rob && choice == 2; }
  const RewardSlot& CostOf(int choice) const;  // `choice` counts from 1
};
using MysteryLandEventTemplateVODataCenter = StaticTable<MysteryLandEventTemplateVO>;

// The strength of a hero with this star.
struct MysteryLandHeroTemplateVO {
  int heroTrait = 0;
  int lifeNum = 0;
  int maxRandom = 0;
};
using MysteryLandHeroTemplateVODataCenter = StaticTable<MysteryLandHeroTemplateVO>;

// The price in diamonds of starting again, by how often.
struct MysteryLandBuyTemplateVO {
  int ID = 0;
  int resetNum = 0;
  int price = 0;

  static int PriceOf(int time);  // after the last row the price stays the same
};
using MysteryLandBuyTemplateVODataCenter = StaticTable<MysteryLandBuyTemplateVO>;
