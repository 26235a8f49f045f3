/*
 * Fills the grid cells for pieces of equipment and for their fragments, and answers the buttons on
 * them. Show turns the cell's data into texts, icons and active or hidden objects. The click
 * handlers read the same data later and pass it on to a panel, a notice or a server request, so
 * they rely on the cell still holding its item.
 */
#include "gear/equip_list_rows.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "hero/ids.h"
#include "player/bag_messages.h"
#include "staticdata/gear/refining.h"
#include "ui/panel.h"
#include "ui/purse.h"
#include "ui/red_dots.h"

using NorvikLocalization::Get;

COMPONENT(EquipListItemCtrl, UISuperGridItemCtrl, OnBtnStrengthClicked, OnBtnRefineClicked);
COMPONENT(EquipFragmentListItemCtrl, UISuperGridItemCtrl, OnComposeClick, OnGoTraceClick);

static int64_t StackOf(const EquipFragmentListItemCtrl& item) { return item.data ? item.data->Key() : 0; }
class UIRedPointEquipFragment : public UIRedPointOf<EquipFragmentListItemCtrl, StackOf> {};
COMPONENT(UIRedPointEquipFragment, UIRedPointOfItem);

void EquipListItemCtrl::Show() {
  auto& kind = *data->equipTemplateVO;
  int64_t key = data->equipBagInfo.key;
  int level = data->equipBagInfo.lv;
  iconctrl->SetInfo(kind.equipID, ItemKinds::EquipmentAndDebris);
  // The lambda keeps its own pointer, so a click opens the piece that this Show drew, even if data
  // has been set anew since.
  iconctrl->SetOnClickFunc([piece = data](auto&) { OpenPanel(UIPanelDefine::UIEquipDetailPanel, piece); });
  lblName->SetText(NameOf(kind));
  lblLevel->SetText(Str("Lv.", level));
  lblStarLev->SetText(BagDataCenter::GetEquipRefineLev(key));
  lblEquipHeroDes->SetText(WearerOf(data->equipBagInfo.heroKey));
  objRefineBtn->SetActive(BagDataCenter::IsEquipCanRefine(*data));

  auto all = AttributesOf(kind, lblProperty.size());
  auto refined = SuccinctTemplateVODataCenter::GetTemplateVO(kind.equipID);
  auto info = BagDataCenter::GetEquipRefineInfoByKey(key);
  for (size_t i = 0; i < lblProperty.size(); ++i) {
    lblProperty[i]->Owner().SetActive(i < all.size());
    if (i >= all.size()) continue;
    // With base 100, up 10, level 5 and 20 from refining, the line shows 100 + 10 * 5 + 20 = 170.
    auto value = all[i].At(level) + BagDataCenter::GetEquipmentRefineAttValue(refined, info, all[i].attribute);
    lblProperty[i]->Show(all[i].attribute, MUtils::FormatNumber(value));
  }
}
void EquipListItemCtrl::OnBtnStrengthClicked() { OpenGrowth(data, Enhancing); }
void EquipListItemCtrl::OnBtnRefineClicked() { OpenGrowth(data, Refining); }

void EquipFragmentListItemCtrl::Show() {
  auto kind = data->fragmentTemplateVO;
  // A fragment without a template row hides its whole cell, and the return keeps the lines below
  // from reading a null kind.
  Owner().SetActive(static_cast<bool>(kind));
  if (!kind) return;
  iconCtrl->SetInfo(kind->equipID, ItemKinds::EquipmentAndDebris);
  nameLabel->SetText(NameOf(*kind));
  bool isEnough = data->CouldCompose();
  // Only the count is coloured: 12 fragments where 20 are needed give "[ff1800]12[-]/20".
  progressLabel->SetText(Str(isEnough ? "[5eff19]" : "[ff1800]", data->fragmentBagInfo.count, "[-]/", kind->stack));
  // The fragment's ID without its last two digits is the piece's ID: 1234501 / 100 gives 12345.
  awardCtrl->SetInfo(kind->equipID / 100, ItemKinds::EquipmentAndDebris);
  objComposeBtn->SetActive(isEnough);
  objCanNotComposeBtn->SetActive(!isEnough);
  redPoint->SetActive(isEnough);
}
void EquipFragmentListItemCtrl::OnComposeClick() {
  // Asks again at the click, so a count that has dropped since Show leads to a notice and not to a
  // request.
  if (!data->CouldCompose()) return MUtils::ShowNoticeWithoutCancel(Get("Compose_Fragment_NotEnough"));
  BagInfoCGMessage::CG_Compose_BagInfo(data->Key(), true);
}
void EquipFragmentListItemCtrl::OnGoTraceClick() { ShowWhereToGet(ItemKinds::EquipmentAndDebris, data->fragmentBagInfo.itemId); }
