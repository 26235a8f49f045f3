#pragma once
#include "staticdata/shared/attributes.h"
#include "staticdata/shared/reward.h"

// Refining raises four additional attributes of a piece of equipment. It has five stages, and each stage raises the attributes'
// limits.

struct SuccinctTemplateVO {
  struct Attribute {
    EmHeroAttributes succinct{};
    int limit = 0;  // the highest value in the first stage

    int AtStage(int stage) const;  // the value that the stages reached so far have given, without the refining since then
  };
  int equipID = 0;
  Slots<Attribute, 4, "succinct#", "limit#"> attributes;
};
using SuccinctTemplateVODataCenter = StaticTable<SuccinctTemplateVO>;

// The price of one try of refining, by mode (1 to 3): the first item, and the second one's count in silver (mode 2) or diamonds
// (mode 3).
struct SuccinctIDTemplateVO {
  int succinctID = 0;
  Slots<RewardSlot, 2, "itemType#", "itemID#", "itemNum#"> items;
};
using SuccinctIDTemplateVODataCenter = StaticTable<SuccinctIDTemplateVO>;

// Not used by the client.
struct SuccinctLibraryTemplateVO {
  int ID = 0;
  int liburaryID = 0, succinctID = 0, attack1 = 0, attack2 = 0, physicalDefense1 = 0, physicalDefense2 = 0, magicDefense1 = 0;
  int magicDefense2 = 0, hp1 = 0, hp2 = 0, realDamage1 = 0, realDamage2 = 0, finalReduction1 = 0, finalReduction2 = 0;
};
using SuccinctLibraryTemplateVODataCenter = StaticTable<SuccinctLibraryTemplateVO>;

// A refining stage, from 1 to 5.
struct SuccinctslimitTemplateVO {
  int ID = 0;
  int succinctStagelimit = 0;  // how much it adds to the limits, in parts of the constants' `chance`
  int succinctLimitLv = 0;     // the level that the player must have
  int liburaryuseID = 0;

  // The factor by which a stage multiplies a piece's basic limits.
  static float Factor(int stage);
};
using SuccinctslimitTemplateVODataCenter = StaticTable<SuccinctslimitTemplateVO>;

// The price of raising a piece to the next refining stage.
struct PromotionTemplateVO {
  int ID = 0;
  int equipType = 0;  // the grade of the piece
  int succinctStage = 0;
  Columns<RewardSlot, "itmeType1", "itmeID1", "itmeNum1"> item;
  int equipNum = 0;  // number of equal, unrefined pieces that are used up
  Columns<RewardSlot, "replaceItemType", "replaceItemID", "replaceItemNum"> replaceItem;  // can be used instead of these pieces
  int isGold = 0;
  Columns<RewardSlot, "itmeType2", "itmeID2", "itmeNum2"> unused;
};
using PromotionTemplateVODataCenter = StaticTable<PromotionTemplateVO>;

// An additional price for certain pieces.
struct PromotionadditionTemplateVO {
  int ID = 0;
  int equipID = 0;
  int succinctStage = 0;
  Columns<RewardSlot, "additioItemType", "additionItemID", "additionItemNum"> item;
};
using PromotionadditionTemplateVODataCenter = StaticTable<PromotionadditionTemplateVO>;
