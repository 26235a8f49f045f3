#pragma once
#include "player/equip_refine.h"
#include "ui/images.h"

// What all equipment screens say of a piece.

// An attribute that a kind of equipment has from the start, and what each level adds.
struct EquipAttribute {
  EmHeroAttributes attribute{};
  int base = 0, up = 0;
  int At(int level) const { return base + up * level; }
};
// For so many lines: the main one first, and the last one in the last line when there are more.
std::vector<EquipAttribute> AttributesOf(const EquipTemplateVO& kind, size_t lines);

std::string NameOf(const EquipTemplateVO& kind);  // as lists and cards write it
std::string WearerOf(int64_t heroKey,
                     bool inOwnColor = false);  // "(Anna)", of equipment and ornaments; empty when nobody wears it
std::string AttributeName(EmHeroAttributes attribute);

// Where a piece is enhanced or refined, when the function is open.
enum EquipGrowth { Enhancing = 11, Refining = 35 };
void OpenGrowth(const Ptr<EquipDataInfo>& piece, EquipGrowth function);

// As the lists show them: what the strongest heroes wear first, then by position, and the best first.
BagDataCenter::EquipList InListOrder(BagDataCenter::EquipList pieces);

// One attribute: its icon, its name and how much there is of it.
class EquipAttributeCtrl : public Component {
 public:
  OPTIONAL_CHILD(UIImageCtrl, icon);
  CHILD(Label, lblAtt);
  CHILD(Label, lblValue);
  void Show(EmHeroAttributes attribute, const std::string& value);
};
// What refining gives a piece of one attribute.
class EquipRefiningAtt : public EquipAttributeCtrl {
 public:
  void SetData(const SuccinctTemplateVO::Attribute& attribute, int curValue, int grade);
};
// The first of them get the attributes of a kind, at a level; the others hide.
void ShowAttributes(std::span<Handle<EquipAttributeCtrl>> lines, const EquipTemplateVO& kind, int level, bool withGrowth = false);

// A cell for what another player wears, for templates to lay out; no screen fills one.
class UIOtherEquipCtrl : public Component {
 public:
  CHILD(UIImageCtrl, iconImg);
  CHILD(SceneObject, star);
  CHILD(Label, level);
  CHILD(Label, lv);
  CHILD(Label, ename);
  CHILD(Sprite, qualitySprite);
};
