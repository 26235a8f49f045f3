#pragma once
#include <string_view>

#include "staticdata/shared/attributes.h"

class Label;
class SceneObject;

namespace MUtils {
// Shows an attribute's icon on the first picture in or below the object, where a template has one; an unknown attribute has none.
void AddAttrIcon(SceneObject* parent, EmHeroAttributes attrType);
void AddAttrIcon(Label* parent, EmHeroAttributes attrType);
void AddAttrIcon(SceneObject* parent, std::string_view attrType_mlkey);  // by the key of its name: "propertyName3"
}  // namespace MUtils
