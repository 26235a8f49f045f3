#pragma once
#include "staticdata/shared/attributes.h"
#include "staticdata/shared/reward.h"

// Refining raises four more attributes of a piece of equipment, in five stages that each raise the caps.

struct SuccinctTemplateVO {
  struct Attribute {
    EmHeroAttributes succinct{};
    int limit = 0;  // the cap in the first stage

    int AtStage(int stage) const;  // what the stages that a piece has reached give of it, besides what was refined since
  };
  int equipID = 0;
  Slots<Attribute, 4, "succinct#", "limit#"> attributes;
};
using SuccinctTemplateVODataCenter = StaticTable<SuccinctTemplateVO>;

// What refining once costs, by mode (1 to 3): the first item, and as much as the second counts in silver (mode 2) or diamonds
// (3).
struct SuccinctIDTemplateVO {
  int succinctID = 0;
  Slots<RewardSlot, 2, "itemType#", "itemID#", "itemNum#"> items;
};
using SuccinctIDTemplateVODataCenter = StaticTable<SuccinctIDTemplateVO>;

// Nothing reads it.
struct SuccinctLibraryTemplateVO {
  int ID = 0;
  int liburaryID = 0, succinctID = 0, attack1 = 0, attack2 = 0, physicalDefense1 = 0, physicalDefense2 = 0, magicDefense1 = 0;
  int magicDefense2 = 0, hp1 = 0, hp2 = 0, realDamage1 = 0, realDamage2 = 0, finalReduction1 = 0, finalReduction2 = 0;
};
using SuccinctLibraryTemplateVODataCenter = StaticTable<SuccinctLibraryTemplateVO>;

// A stage, 1 to 5.
struct SuccinctslimitTemplateVO {
  int ID = 0;
  int succinctStagelimit = 0;  // what it adds to the caps, in parts of the constants' `chance`
  int succinctLimitLv = 0;     // the player's level that it takes
  int liburaryuseID = 0;

  // How often a piece's base caps count at a stage.
  static float Factor(int stage);
};
using SuccinctslimitTemplateVODataCenter = StaticTable<SuccinctslimitTemplateVO>;

// What raising a piece to a stage costs.
struct PromotionTemplateVO {
  int ID = 0;
  int equipType = 0;  // the grade of the piece
  int succinctStage = 0;
  Columns<RewardSlot, "itmeType1", "itmeID1", "itmeNum1"> item;
  int equipNum = 0;  // pieces of the same kind that are as new
  Columns<RewardSlot, "replaceItemType", "replaceItemID", "replaceItemNum"> replaceItem;  // what serves in their place
  int isGold = 0;
  Columns<RewardSlot, "itmeType2", "itmeID2", "itmeNum2"> unused;
};
using PromotionTemplateVODataCenter = StaticTable<PromotionTemplateVO>;

// What it costs some pieces besides.
struct PromotionadditionTemplateVO {
  int ID = 0;
  int equipID = 0;
  int succinctStage = 0;
  Columns<RewardSlot, "additioItemType", "additionItemID", "additionItemNum"> item;
};
using PromotionadditionTemplateVODataCenter = StaticTable<PromotionadditionTemplateVO>;
