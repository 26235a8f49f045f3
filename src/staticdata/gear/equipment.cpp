/*
 * Sets up the equipment tables and the columns that hold ids of other rows, then rates a piece and
 * looks up what a level costs.
 */
#include "staticdata/gear/equipment.h"

TABLE(EquipTemplateVO);
TABLE(EquipMoneyTemplateVO);
TABLE(EquipMasterTemplateVO);
TABLE(EquipScoreTemplateVO);
TABLE(EquipExchangeTemplateVO);
TABLE(SuitTemplateVO);
TABLE(advanceTemplateVO);

REFERENCE(EquipTemplateVO, evolveID, EquipTemplateVO);
REFERENCE(EquipTemplateVO, originalID, EquipTemplateVO);
REFERENCE(SuitTemplateVO, equipid, EquipTemplateVO);
REFERENCE(advanceTemplateVO, equipID, EquipTemplateVO);
REFERENCE(EquipTemplateVO, piture, ImageResData);

// Weighs attack by 10, each defence by 2.5 and hit points by 1. Multiplying by 5 before halving
// keeps the fraction until the end: an armor of 3 counts as 7, not 6.
int EquipTemplateVO::Power(int level) const {
  return (armor + armorUp * level) * 5 / 2 + (attack + attackUp * level) * 10 +
         (magicResistance + magicResistanceUp * level) * 5 / 2 + hp + hpUp * level;
}

// Scans the rows in order, pairing each position with its own columns; the first match wins.
int EquipMoneyTemplateVO::Of(EmEquipPosition position, int grade, int level) {
  for (auto* row : EquipMoneyTemplateVODataCenter::Rows())
    for (auto& [at, cost] : {std::pair<EmEquipPosition, const Cost&>(EmEquipPosition::WUQI, row->weapon),
                             {EmEquipPosition::TOUKUI, row->hat},
                             {EmEquipPosition::KAIJIA, row->armor},
                             {EmEquipPosition::XIEZI, row->shoes}})
      if (at == position && cost.grade == grade && cost.level == level) return cost.money;
  // Ornaments and the artifact end here too, since no columns are paired with them.
  return 0;
}
