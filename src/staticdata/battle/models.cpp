/*
 * Both lookups turn a missing row into a neutral value, an empty name or variant 0, so callers
 * never handle a null row.
 */
#include "staticdata/battle/models.h"

TABLE(InstanceMarkTemplateVO);

std::string InstanceMarkManager::GetAssetBundleNameByResourseId(int id, bool niceModel) {
  auto row = InstanceMarkTemplateVODataCenter::GetTemplateVO(id, id > 0);
  return !row ? "" : niceModel ? row->niceAssetBundleName : row->hdAssetBundleName;
}
int InstanceMarkManager::GetModelChangeByResourseId(int id) {
  auto row = InstanceMarkTemplateVODataCenter::GetTemplateVO(id);
  return row ? row->change : 0;
}
