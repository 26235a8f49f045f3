#pragma once
#include "staticdata/shared/reward.h"

// The mystery land: a hero walks a path by dice and meets incidents.

// A point of the path.
struct MysteryLandPathTemplateVO {
  int pointID = 0;               // 1 is the start
  std::vector<int> nextPointId;  // two at a fork, left first; 0 at the end
  std::vector<int> eventBoxId;   // the incidents that may wait here
  Columns<RewardSlot, "awardType", "awardId", "awardNum"> award;

  bool IsLast() const { return nextPointId == std::vector{0}; }
  bool IsFork() const { return nextPointId.size() > 1; }
};
using MysteryLandPathTemplateVODataCenter = StaticTable<MysteryLandPathTemplateVO>;

enum class EmMysteryLandEvent {
  Rob = 1,  // either pay or play rock, paper, scissors; the others are plain choices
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
  TextKey endDesc;  // what the speaker says then; after a duel choice 2 for a win, 3 for a loss and 4 for a draw
};
// An incident.
struct MysteryLandEventTemplateVO {
  int eventId = 0;
  EmMysteryLandEvent eventType{};
  int proportion = 0;
  int head = 0;  // the speaker
  TextKey headName;
  TextKey headDesc;
  TextKey eventDesc;
  Slots<IncidentChoice, 4, "behaviorType#", "behaviorDesc_#", "costType#", "costID#", "costNum#", "takeType#", "takeID#",
        "takenum#", "endDesc#">
      choices;

  int ChoiceCount() const;
  bool IsDuel(int choice) const { return eventType == EmMysteryLandEvent::Rob && choice == 2; }
  const RewardSlot& CostOf(int choice) const;  // choices count from 1
};
using MysteryLandEventTemplateVODataCenter = StaticTable<MysteryLandEventTemplateVO>;

// The strength of a hero of that star.
struct MysteryLandHeroTemplateVO {
  int heroTrait = 0;
  int lifeNum = 0;
  int maxRandom = 0;
};
using MysteryLandHeroTemplateVODataCenter = StaticTable<MysteryLandHeroTemplateVO>;

// What starting anew costs in diamonds, by how often.
struct MysteryLandBuyTemplateVO {
  int ID = 0;
  int resetNum = 0;
  int price = 0;

  static int PriceOf(int time);  // after the last row its price stays
};
using MysteryLandBuyTemplateVODataCenter = StaticTable<MysteryLandBuyTemplateVO>;
