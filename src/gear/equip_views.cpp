/*
 * Turns a kind of equipment and a level into attribute lines, names pieces and wearers in colour,
 * ranks pieces for lists and opens the page for enhancing or refining. ShowAttributes gets its
 * entries from AttributesOf and hands each to EquipAttributeCtrl::Show, while InListOrder builds
 * on RankOfWearer. Wearers and refining levels are looked up at each call, so a sorted list is
 * right only for the data of that moment.
 */
#include "gear/equip_views.h"

#include "core/bounds.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "gear/ids.h"
#include "hero/hero_data_center.h"
#include "player/functions.h"
#include "ui/attribute_icon.h"
#include "ui/panel.h"

using NorvikLocalization::Get;

COMPONENT(EquipAttributeCtrl, Component);
COMPONENT(EquipRefiningAtt, EquipAttributeCtrl);
COMPONENT(UIOtherEquipCtrl, Component);

std::vector<EquipAttribute> AttributesOf(const EquipTemplateVO& kind, size_t lines) {
  std::vector<EquipAttribute> all{{HeroAttributes::Attack, kind.attack, kind.attackUp},
                                  {HeroAttributes::MagDefense, kind.magicResistance, kind.magicResistanceUp},
                                  {HeroAttributes::PhyDefense, kind.armor, kind.armorUp},
                                  {HeroAttributes::HP, kind.hp, kind.hpUp}};
  // An attribute with a base of 0 is dropped even if its growth per level isn't 0.
  std::erase_if(all, [](auto& one) { return one.base == 0; });
  // Cuts from the middle: with Attack, MagDefense, PhyDefense and HP for 2 lines, the two defences
  // go and Attack and HP stay. Here lines must be at least 1, or the range would start before the
  // first element.
  if (all.size() > lines) all.erase(all.begin() + static_cast<std::ptrdiff_t>(lines) - 1, all.end() - 1);
  return all;
}

std::string NameOf(const EquipTemplateVO& kind) { return MUtils::GetHeroQualityColor(kind.grade) + Get(kind.nameID) + "[-]"; }
std::string WearerOf(int64_t heroKey, bool inOwnColor) {
  auto hero = HeroDataCenter::GetHeroDataByHeroKey(heroKey);
  if (!hero) return "";
  return Str(MUtils::GetHeroQualityColor(inOwnColor ? hero->heroTmpl->star : 0), "(", Get(hero->heroTmpl->nameType), ")[-]");
}
// Made for ascending order: false sorts before true, so heroes whose reincarnation isn't 0 lead.
// The key at the end keeps the things of one hero together when two heroes have equal power.
std::tuple<bool, int64_t, int64_t> RankOfWearer(int64_t heroKey) {
  auto hero = HeroDataCenter::GetHeroDataByHeroKey(heroKey);
  if (!hero) return {true, 0, 0};
  return {hero->heroTmpl->reincarnation == 0, MUtils::Falling(hero->heroServerData->fightPower), heroKey};
}
std::string AttributeName(EmHeroAttributes attribute) { return Get(Str("propertyName", static_cast<int>(attribute))); }

void OpenGrowth(const Ptr<EquipDataInfo>& piece, EquipGrowth function) {
  // The values of EquipGrowth double as the function numbers that are checked here, which is why
  // they differ from the panel's page numbers below.
  if (!RoleDataCenter::IsFunctionOpenedAndShowTips(function)) return;
  if (function == Refining && !BagDataCenter::IsEquipCanRefine(*piece))
    return MUtils::ShowNoticeWithoutCancel(Get("EquipRefine_LevNotReach"));
  constexpr int enhancing = 1, refining = 2;  // pages of the panel
  OpenPanel(UIPanelDefine::EquipEnhanceAndRefiningPanel, function == Refining ? refining : enhancing, piece);
}

BagDataCenter::EquipList InListOrder(BagDataCenter::EquipList pieces) {
  // The minus signs put high values first in an ascending sort: grades 4 and 3 become -4 and -3.
  // Position stays ascending. Pieces that are equal in everything keep their order, as the sort is
  // stable.
  auto place = [](const EquipDataInfo& piece) {
    auto& told = piece.equipBagInfo;
    auto& kind = *piece.equipTemplateVO;
    return std::tuple(RankOfWearer(told.heroKey), kind.equipType, -kind.grade, -BagDataCenter::GetEquipRefineLev(told.key),
                      -told.lv, -told.equipId);
  };
  std::stable_sort(pieces.begin(), pieces.end(), [&](auto& a, auto& b) { return place(*a) < place(*b); });
  return pieces;
}

void EquipAttributeCtrl::Show(EmHeroAttributes attribute, const std::string& value) {
  Owner().SetActive(true);
  if (icon) MUtils::AddAttrIcon(&icon->Owner(), attribute);
  lblAtt->SetText(AttributeName(attribute));
  lblValue->SetText(value);
}
void EquipRefiningAtt::SetData(const SuccinctTemplateVO::Attribute& attribute, int curValue, int grade) {
  // Adds the progress within the current stage to what the stage itself gives: 30 and 120 are
  // shown as "+150".
  Show(attribute.succinct, Str("+", curValue + attribute.AtStage(grade)));
}
void ShowAttributes(std::span<Handle<EquipAttributeCtrl>> lines, const EquipTemplateVO& kind, int level, bool withGrowth) {
  auto all = AttributesOf(kind, lines.size());
  for (size_t i = 0; i < lines.size(); ++i) {
    lines[i]->Owner().SetActive(i < all.size());
    if (i >= all.size()) continue;
    auto value = MUtils::FormatNumber(all[i].At(level));
    // With base 100, up 10 and level 5, withGrowth gives "150 [5eff19]+ 10[-]", so the gain of the
    // next level stands in its own colour.
    lines[i]->Show(all[i].attribute, withGrowth ? Str(value, " [5eff19]+ ", all[i].up, "[-]") : value);
  }
}
