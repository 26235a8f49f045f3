/*
 * Sets up the soul gem tables and answers lookups by star, level and suit.
 */
#include "staticdata/gear/soul_gems.h"

TABLE(SecStoneConfigureTemplateVO);
TABLE(SecStoneTypeTemplateVO);
TABLE(SecStoneLvlTemplateVO);
TABLE(SecStoneMainProTemplateVO);
TABLE(SecStoneAssistantProTemplateVO);
TABLE(SecStoneDropTemplateVO);

REFERENCE(SecStoneConfigureTemplateVO, typeID, SecStoneTypeTemplateVO);

Row<SecStoneLvlTemplateVO> YuHunDataCenter::GetSecStoneLvTmpl(int star, int lv) {
  return RowsBy<&SecStoneLvlTemplateVO::starLv, &SecStoneLvlTemplateVO::lv>::First(star, lv);
}

// Takes the whole suit first, then removes other stars from this local list; a starLv of 0 skips
// the removal.
std::vector<Row<SecStoneConfigureTemplateVO>> YuHunDataCenter::GetSecStoneConfigTmpl(int type, int starLv) {
  auto kinds = RowsBy<&SecStoneConfigureTemplateVO::typeID>::All(type);
  if (starLv != 0) std::erase_if(kinds, [&](auto& kind) { return kind->starLv != starLv; });
  return kinds;
}

// Adds a single entry, not a running sum: level 3 gives base plus add[2]. The checks come first,
// so an empty row or a level outside the 15 entries is never read.
int YuHunDataCenter::GetSecStoneMainProTempLevelProperty(Row<SecStoneMainProTemplateVO> attribute, int level) {
  return attribute && level >= 1 && level <= 15 ? attribute->base.value + attribute->add[level - 1] : 0;
}
