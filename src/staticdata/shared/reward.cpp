/*
 * Turns a reward's kind and id into the table and key of the row that describes it, so that one id
 * field can point into many tables.
 */
#include "staticdata/shared/reward.h"

Table::Target RewardSlot::Target() const {
  switch (kind) {
    case EItemType::NormalItem:
    case EItemType::GoodieBag:
    case EItemType::ExpItem:
    case EItemType::HeroGiftBag:
    case EItemType::InstanceMaterial:
    case EItemType::TimeItem:
    case EItemType::LimitHeadFrame:
    case EItemType::LimitHeadIcon:
    case EItemType::YuhunGift:
      return {"ItemTemplateVO", id};
    case EItemType::EquipmentAndDebris:
      return {"EquipTemplateVO", id};
    case EItemType::HeroDebris:
    case EItemType::HeroDebrisNotSingle:
      return {"HeroFragmentTemplateVO", id};
    case EItemType::Hero:
      return {"HeroTemplateVO", id};
    case EItemType::ornaments:
      return {"OrnamentsTemplateVO", id};
    case EItemType::flag:
      return {"FlagTemplateVO", id};
    case EItemType::Artifact:
      return {"ArtifactTemplateVO", id};
    case EItemType::Yuhun:
      return {"SecStoneConfigureTemplateVO", id};
    // These have no row to point to. They must be listed, because the default would take them for
    // amounts with a row in coinTemplateVO.
    case EItemType::None:
    case EItemType::WarHighestJiFen:
    case EItemType::SyntheseItem:
    case EItemType::Skin:
    case EItemType::HeroAdvanceItem:
    case EItemType::Dice:
    case EItemType::ActivityCondition:
      return {};
    // The remaining kinds are keyed by the kind itself and the slot's id is ignored: kind 2 with
    // id 0 gives row 2. A new kind with a table of its own needs a case above.
    default:
      return {"coinTemplateVO", kind};
  }
}
