/*
 * Shows a hero's progress with four masters, which grant bonuses for strengthening and refining
 * equipment and ornaments, and pops up tips when a master's level is reached or lost. The selected
 * tab picks the master. Refresh then looks up the reached and the next level in the static table
 * and lists the worn pieces, each with its own level against the needed one. From a listed piece
 * the player can go to the screen that improves it. Data events about heroes, equipment and
 * ornaments run Refresh again while a tab is selected.
 */
#include "gear/strengthen_master.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/quality.h"
#include "core/text.h"
#include "gear/ornament/ornament_views.h"
#include "hero/hero_data_center.h"
#include "hero/ids.h"
#include "player/functions.h"
#include "player/ids.h"
#include "staticdata/shared/function_ids.h"
#include "ui/particle_effects.h"
#include "ui/progress.h"

using NorvikLocalization::Get;

COMPONENT(EquipmentStrengthenMasterItem, UISuperGridItemCtrl, OnGotoBtnClick);
COMPONENT(MasterLevelCtrl, Component);
COMPONENT(EquipmentStrengthenMaster, UIPanelCtrlBase, CheckTabCanSelected, OnTabSelected);
PANEL(EquipmentStrengthenMaster, UIPanelDefine::EquipmentStrengthenMaster);

namespace {
// Which level of a master a hero has reached; 0 for none.
int ReachedOf(const HeroAttributeBean& hero, EquipMasterType master) {
  switch (master) {
    case EquipMasterType::Strengthen:
      return hero.equipStrengId;
    case EquipMasterType::Refine:
      return hero.equipSuccinctId;
    case EquipMasterType::OrnamentStrengthen:
      return hero.ornamentsStrengId;
    case EquipMasterType::OrnamentRefine:
      return hero.ornamentsRefineId;
  }
  return 0;
}
// The level that comes after the one that was reached, or the first; none after the last.
Row<EquipMasterTemplateVO> NextLevel(EquipMasterType master, int reached) {
  // `reached` is a row ID, not a count, and the search relies on the IDs of one master rising with
  // its levels. If its rows were 11, 12 and 13, then 0 would find 11, 11 would find 12, and 13
  // would find nothing.
  return EquipMasterTemplateVODataCenter::First([&](auto& row) { return row.equipMasterType == master && row.ID > reached; });
}
// A percentage wins over a plain value if both are set. An empty result means there is no bonus,
// and callers use it to skip or hide the line.
std::string Amount(const EquipMasterTemplateVO::Bonus& bonus) {
  return bonus.percentage != 0 ? MUtils::GetPercentString(static_cast<float>(bonus.percentage))
         : bonus.value != 0    ? std::to_string(bonus.value)
                               : "";
}
enum class Master { Reached, Lost };
// A reached level is announced by its name, a lost one by a general text. The bonuses follow as
// separate tips in the same colour, with plus or minus; an ID without a row shows nothing.
void Tell(int masterId, Master what) {
  auto row = EquipMasterTemplateVODataCenter::GetTemplateVO(masterId, true);
  if (!row) return;
  bool isReached = what == Master::Reached;
  std::string colour = MUtils::GetHeroQualityColor(isReached ? 1 : 4);
  UIPopTipsManager::PopText(
      colour + (isReached ? Get(row->equipMasterNameId) + Get("EquipMaster_AlreadyActive") : Get("EquipMaster_EquipOff")));
  for (auto& bonus : row->bonus)
    if (auto amount = Amount(bonus); !amount.empty())
      UIPopTipsManager::PopText(colour + AttributeName(bonus.attribute) + (isReached ? "+" : "-") + amount);
}
bool IsOfRefining(EquipMasterType master) {
  return master == EquipMasterType::Refine || master == EquipMasterType::OrnamentRefine;
}
EquipGrowth WayTo(EquipMasterType master) { return IsOfRefining(master) ? Refining : Enhancing; }
const char* NameOfWay(EquipMasterType master) {
  // The names must stay in the order of EquipMasterType, whose values are used from 1: value 3
  // reads names[2], the strengthening of ornaments.
  constexpr const char* names[] = {"Equip_Strength", "EquipRefine_Wash", "Ornament_Strength", "Ornament_Refine"};
  return names[static_cast<size_t>(master) - 1];
}
}  // namespace

// An effect of the masters, which templates play.
class EquipmentMasterAnimEffect : public Component {
 public:
  CHILD(UIParticleEffect, masterEffect);
  void PlayMasterEffect() {
    // Stopping first lets the effect start over if it is still playing.
    masterEffect->Stop();
    masterEffect->Play();
  }
};
COMPONENT(EquipmentMasterAnimEffect, Component, PlayMasterEffect);

void EquipmentStrengthenMaster::SetMasterUpTip(int masterId) { Tell(masterId, Master::Reached); }
void EquipmentStrengthenMaster::SetMasterDownTip(int masterId) { Tell(masterId, Master::Lost); }

void MasterLevelCtrl::SetData(const EquipMasterTemplateVO& level) {
  levelName->SetText(Get(level.equipMasterNameId));
  // The level must have a bonus entry for each label in attDesList. Labels without an amount are
  // hidden, so a level with fewer bonuses leaves no stale lines from the one shown before.
  for (size_t i = 0; i < attDesList.size(); ++i) {
    auto& bonus = level.bonus[i];
    auto amount = Amount(bonus);
    attDesList[i]->Owner().SetActive(!amount.empty());
    attDesList[i]->SetText(Str("[ffd535]", AttributeName(bonus.attribute), "[-]     [0eed00]+", amount, "[-]"));
  }
}

void EquipmentStrengthenMasterItem::Show() {
  // Exactly one of ornamentInfo and equipInfo is set by Refresh, and a filled ornamentInfo decides
  // the branch here and in OnGotoBtnClick. The other branch reads equipInfo without a test.
  if (auto& ornament = data.ornamentInfo) {
    equipIcon->SetInfo(ornament->OrnamentBagInfo.itemId, ItemKinds::ornaments);
    equipName->SetText(OrnamentDataCenter::NameOf(*ornament->ornamentsTempVO));
    // Ornaments can be strengthened from here once refining them is open. The button for refining always shows, and OpenGrowth
    // tells the player if that function isn't open yet.
    gotoBtn->SetActive(IsOfRefining(data.master) || RoleDataCenter::IsFunctionOpened(Functions::OrnamentRefine));
  } else {
    auto& kind = *data.equipInfo->equipTemplateVO;
    equipIcon->SetInfo(kind.equipID, ItemKinds::EquipmentAndDebris);
    equipName->SetText(NameOf(kind));
    // Refining needs more than the open function: the kind of equipment must also have its own
    // entry in the refining table, or the button stays hidden.
    gotoBtn->SetActive(RoleDataCenter::IsFunctionOpened(WayTo(data.master)) &&
                       (!IsOfRefining(data.master) || SuccinctTemplateVODataCenter::CheckHasID(kind.equipID)));
  }
  equipMasterSlider->value = ShareOf(data.equipLv, data.needed, 1);
  equipMasterProcess->SetText(Str(data.equipLv, "/", data.needed));
  gotoLabel->SetText(Get(NameOfWay(data.master)));
}
void EquipmentStrengthenMasterItem::OnGotoBtnClick() {
  if (data.ornamentInfo)
    OpenGrowth(data.ornamentInfo, IsOfRefining(data.master));
  else
    OpenGrowth(data.equipInfo, WayTo(data.master));
}

void EquipmentStrengthenMaster::OnCreate() {
  // The tab order is fixed by the code below: index plus one is the EquipMasterType, and the first
  // two tabs belong to equipment, the last two to ornaments.
  tabs->SetTabs({{Get("EquipMaster_Tab_1")}, {Get("EquipMaster_Tab_2")}, {Get("EquipMaster_Tab_3")}, {Get("EquipMaster_Tab_4")}});
}
void EquipmentStrengthenMaster::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  curHeroAttributeBean = args.Get<Ptr<HeroAttributeBean>>(0);
  equipCount = args.Get<int>(1);
  ornamentCount = args.Get<int>(2);
  // The old selection is cleared because the panel may open for a hero with too few pieces.
  // Equipment goes first: 4 pieces and 2 ornaments open tab 0, 3 pieces and 2 ornaments open tab
  // 2, and 3 pieces with 1 ornament select none.
  tabs->CancleAllCheck();
  if (equipCount >= 4)
    tabs->SelectTab(0);
  else if (ornamentCount >= 2)
    tabs->SelectTab(2);
  for (auto type :
       {EmDataType::HERO_DATA_LIST, EmDataType::EQUIP_IN_SLOT, EmDataType::EQUIP_REFINE_DATA, EmDataType::ORNAMENT_IN_SLOT})
    Follow(type, &EquipmentStrengthenMaster::Refresh);
}
// The tab changes only through the SelectTab call at the end, so a refused tap gives a tip and
// leaves the present tab as it was.
void EquipmentStrengthenMaster::CheckTabCanSelected(int index) {
  bool isOfEquipment = index < 2;
  if (isOfEquipment && equipCount < 4) return Tip("EquipMaster_EquipFourEquip");
  if (!isOfEquipment && ornamentCount < 2) return Tip("EquipMaster_EquipTwoOrnament");
  tabs->SelectTab(index);
}

void EquipmentStrengthenMaster::Refresh() {
  if (!curHeroAttributeBean || tabs->curSelect < 0) return;
  // The hero's record is fetched anew before its levels are read, since the one passed at opening
  // may be out of date. If the hero isn't found, the last known record stays in use.
  if (auto hero = HeroDataCenter::GetHeroDataByHeroKey(curHeroAttributeBean->key)) curHeroAttributeBean = hero->heroServerData;
  auto master = static_cast<EquipMasterType>(tabs->curSelect + 1);
  int reached = ReachedOf(*curHeroAttributeBean, master);
  auto now = EquipMasterTemplateVODataCenter::GetTemplateVO(reached), next = NextLevel(master, reached);
  currentMasterLevel->Owner().SetActive(static_cast<bool>(now));
  noGroup->SetActive(!now);
  if (now) currentMasterLevel->SetData(*now);
  nextMasterLevel->Owner().SetActive(static_cast<bool>(next));
  masterFullLevel->SetActive(!next);
  if (next) nextMasterLevel->SetData(*next);

  std::vector<EquipMasterInfo> pieces;
  // Pieces are measured against the next level. After the last level its own requirement stays as
  // the target, so the list still has a number to show. If the next level asks for 20, a piece at
  // 15 shows 15/20.
  int needed = next ? next->parameter : now ? now->parameter : 0;
  int64_t hero = curHeroAttributeBean->key;
  if (master == EquipMasterType::Strengthen || master == EquipMasterType::Refine) {
    // Empty entries are skipped, so the list holds only worn pieces. The refining level of
    // equipment is looked up by the piece's key, while an ornament carries both of its levels in
    // its bag record.
    for (auto& piece : BagDataCenter::GetEquipsOnHero(hero))
      if (piece)
        pieces.push_back(
            {master, piece, nullptr,
             IsOfRefining(master) ? BagDataCenter::GetEquipRefineLev(piece->equipBagInfo.key) : piece->equipBagInfo.lv, needed});
  } else {
    for (auto& ornament : OrnamentDataCenter::GetOrnamentsOnHero(hero))
      if (ornament)
        pieces.push_back({master, nullptr, ornament,
                          IsOfRefining(master) ? ornament->OrnamentBagInfo.refinelv : ornament->OrnamentBagInfo.lv, needed});
  }
  masterGrid->SetInfoList(pieces, masterItem);
}
