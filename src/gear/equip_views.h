#pragma once
#include "player/equip_refine.h"
#include "ui/images.h"

// Texts and attributes of equipment that several screens show.

// An attribute that a kind of equipment has from the start, and what each level adds.
struct EquipAttribute {
  EmHeroAttributes attribute{};
  int base = 0, up = 0;
  int At(int level) const { return base + up * level; }
};
// The attributes of a kind that fit into this number of lines. If there are more, the last line gets the last attribute.
std::vector<EquipAttribute> AttributesOf(const EquipTemplateVO& kind, size_t lines);

std::string NameOf(const EquipTemplateVO& kind);  // in the colour of its grade
std::string WearerOf(int64_t heroKey,
                     bool inOwnColor = false);  // "(Anna)" for a piece or an ornament; empty if nobody wears it
// Where lists have what a hero wears: that of awakened heroes comes first, then that of the strongest, and last what nobody
// wears.
std::tuple<bool, int64_t, int64_t> RankOfWearer(int64_t heroKey);
std::string AttributeName(EmHeroAttributes attribute);

// Opens the page on which a piece is enhanced or refined, if that function is open.
enum EquipGrowth { Enhancing = 11, Refining = 35 };
void OpenGrowth(const Ptr<EquipDataInfo>& piece, EquipGrowth function);

// Sorted for lists: by wearer, then by position, the best first.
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
// Fills the lines with the attributes of a kind at a level, and hides the lines that are left over.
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
