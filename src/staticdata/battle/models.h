#pragma once
#include "staticdata/table.h"

// The file of a model. Monsters, heroes and scene marks name models by these ids.
struct InstanceMarkTemplateVO {
  int instanceID = 0;
  std::string assetBundleName;      // for builds with low-resolution pictures
  std::string hdAssetBundleName;    // for this build
  std::string niceAssetBundleName;  // for screens that show the model large
  int change = 0;                   // a colour variant; 1 is grey in battle
  std::string name;
};
using InstanceMarkTemplateVODataCenter = StaticTable<InstanceMarkTemplateVO>;

namespace InstanceMarkManager {
std::string GetAssetBundleNameByResourseId(int id, bool niceModel);  // empty: the id is unknown
int GetModelChangeByResourseId(int id);                              // the model's colour variant
}  // namespace InstanceMarkManager
