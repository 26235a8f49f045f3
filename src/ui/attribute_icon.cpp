/*
 * Puts an attribute's icon on a picture; the overloads for a label and a name key both end in the
 * first one, which does nothing without an object or a picture.
 */
#include "ui/attribute_icon.h"

#include "core/text.h"
#include "engine/scene_object.h"
#include "ui/images.h"

namespace MUtils {
void AddAttrIcon(SceneObject* parent, EmHeroAttributes attrType) {
  auto* image = parent ? parent->GetBelow<UIImageCtrl>() : nullptr;
  if (image) image->SetImage(GetAttributeIcon(attrType));
}
void AddAttrIcon(Label* parent, EmHeroAttributes attrType) { AddAttrIcon(parent ? &parent->Owner() : nullptr, attrType); }
void AddAttrIcon(SceneObject* parent, std::string_view attrType_mlkey) {
  constexpr std::string_view name = "propertyName";
  constexpr int towerAttack = 13;  // in the keys of names; the attribute's own number is another
  // "propertyName3" gives 3; a key with another beginning or no readable number gives 0.
  int number = attrType_mlkey.starts_with(name) ? Parse<int>(attrType_mlkey.substr(name.size())).value_or(0) : 0;
  AddAttrIcon(parent, number == towerAttack ? EmHeroAttributes::TDAttack : static_cast<EmHeroAttributes>(number));
}
}  // namespace MUtils
