#pragma once
#include "staticdata/table.h"

// Where the model of an id lies. Monsters, heroes and marks of scenes name their models so.
struct InstanceMarkTemplateVO {
  int instanceID = 0;
  std::string assetBundleName;      // for builds with small pictures
  std::string hdAssetBundleName;    // for this one
  std::string niceAssetBundleName;  // for close looks
  int change = 0;                   // a variant in other colours; 1 is grey in battle
  std::string name;
};
using InstanceMarkTemplateVODataCenter = StaticTable<InstanceMarkTemplateVO>;

namespace InstanceMarkManager {
std::string GetAssetBundleNameByResourseId(int id, bool niceModel);  // of a model; empty for an unknown one
int GetModelChangeByResourseId(int id);                              // its variant
}  // namespace InstanceMarkManager
