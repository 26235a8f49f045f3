/*
 * Lists a hero's skins, previews the chosen one on the portrait and asks the server to put it on.
 * Opening the panel selects the worn skin and a tap selects another; both then run
 * UpdateHeroSkinUI, which fills the whole screen from the hero's data. The same method follows the
 * hero list, so the button only sends its request, and the screen changes when that list does. The
 * cells ask the panel through IsSelected whether to show their mark.
 */
#include "core/localization.h"
#include "core/text.h"
#include "hero/hero_messages.h"
#include "hero/hero_portrait.h"
#include "hero/hero_skins.h"
#include "hero/ids.h"
#include "player/role_data_center.h"
#include "staticdata/shared/attributes.h"
#include "staticdata/shared/role.h"
#include "ui/buttons.h"
#include "ui/collapsible_list.h"
#include "ui/panel.h"
#include "ui/text_effects.h"

using NorvikLocalization::Get;

// A skin. What it adds and where to get it can be unfolded below its name.
class HeroSkinItemCtrl : public UICollapsibleListItemCtrlBase {
 public:
  CHILD(Label, lblSkinName);
  CHILD(Label, lblSkinStatus);
  CHILDREN(Label, lblSkinAttribute, 3);
  CHILD(Label, lblSkinObtain);
  CHILD(SceneObject, selectBg);
  void SetData(int index, const Value& skins) override;
  // Kept by the cell so that OnSkinTabClick can tell which skin was tapped.
  HeroSkinInfo data;
};

// The skins of a hero. A tap shows one on the hero, and a button puts it on. Opened with the hero.
class HeroSkinChangePanel : public UIPanelCtrlBase {
 public:
  CHILD(HeroPortraitCtrl, bigPortraitCtrl);
  CHILD(UICollapsibleListCtrl, skinListCtrl);
  CHILD(UIButton3, btnDress);
  CHILD(NumberEffect, powerValue);  // counts up or down when a skin has changed it
  CHILD(Label, labelLevel);
  CHILD(SceneObject, emptyObj);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    herodata = args.Get<Ptr<HeroData>>(0);
    if (!herodata) return;
    auto skins = HeroDataCenter::GetHeroSkinInfoList(*herodata);
    int worn = HeroDataCenter::GetWearHeroSkinIndex(skins);
    // A negative index means that no skin is worn. Selection 0 then stands for the hero's look
    // without a skin.
    selected = worn < 0 ? 0 : skins[static_cast<size_t>(worn)].skinTemp->skinID;
    isNew = true;
    skinListCtrl->SetCallBackFunction(this, &HeroSkinChangePanel::OnSkinTabClick);
    Follow(EmDataType::HERO_DATA_LIST, &HeroSkinChangePanel::UpdateHeroSkinUI);
    UpdateHeroSkinUI();
  }
  void OnSkinTabClick(UICollapsibleListItemCtrlBase* item) {
    selected = dynamic_cast<HeroSkinItemCtrl&>(*item).data.skinTemp->skinID;
    UpdateHeroSkinUI();
  }
  void OnChangeSkinBtnClicked() { HeronewCGMessage::CG_Wear_Skin(selected, herodata->heroServerData->key, true); }
  bool IsSelected(int skin) const { return skin == selected; }

 private:
  void UpdateHeroSkinUI() {
    // The panel's own pointer outlives the hero's place in the list, so ownership is looked up by
    // key.
    if (!HeroDataCenter::GetHeroDataByHeroKey(herodata->heroServerData->key)) return CloseClick();  // used up meanwhile
    auto skins = HeroDataCenter::GetHeroSkinInfoList(*herodata);
    auto at = std::ranges::find(skins, selected, [](auto& skin) { return skin.skinTemp->skinID; });
    // Selection 0 normally matches no skin, so the list opens with all rows folded.
    int unfolded = at == skins.end() ? UICollapsibleListCtrl::allCollapsed : static_cast<int>(at - skins.begin());
    // Only the first filling chooses the unfolded row. Later ones leave the rows as the player set
    // them, though the whole list is filled again.
    skinListCtrl->Set(static_cast<int>(skins.size()), Store(skins), isNew ? unfolded : UICollapsibleListCtrl::asBefore);
    emptyObj->SetActive(skins.empty());
    btnDress->SetInteractable(at != skins.end() && !at->IsWorn());  // for a skin that the player lacks, the server says why not
    auto& told = *herodata->heroServerData;
    std::vector<HeroSkin> look;
    // A list made just for the portrait, so that a skin can be previewed without being owned or
    // worn. With selection 0 it stays empty.
    if (selected > 0) look = {{.skinId = selected, .status = 1}};
    bigPortraitCtrl->SetPortrait(herodata->heroTmpl, look, told.fightPower, told.stepLv, told.lv, told.key);
    powerValue->SetNum(told.fightPower);
    // On opening, the number goes straight to its end; counting is kept for later changes.
    if (isNew) {
      isNew = false;
      powerValue->SetNumEnd();
    }
    labelLevel->SetText(Str(told.lv, "/", RoleDataCenter::Info().lv));
  }
  Ptr<HeroData> herodata;
  int selected = 0;
  bool isNew = false;
};
COMPONENT(HeroSkinItemCtrl, UICollapsibleListItemCtrlBase);
COMPONENT(HeroSkinChangePanel, UIPanelCtrlBase, OnChangeSkinBtnClicked);
PANEL(HeroSkinChangePanel, UIPanelDefine::HeroSkinChangePanel);

// Stands below the panel because it calls IsSelected, which needs the panel's full definition.
void HeroSkinItemCtrl::SetData(int index, const Value& skins) {
  // An index outside the list throws here.
  data = Load<std::vector<HeroSkinInfo>>(skins).at(static_cast<size_t>(index));
  auto& row = *data.skinTemp;
  lblSkinName->SetText(Get(row.nameType));
  // Without a server record the skin isn't owned; this is tested before asking whether it is worn.
  lblSkinStatus->SetText(Get(!data.skinServer ? "HeroSkin_Not_Own" : data.IsWorn() ? "HeroSkin_Dressed" : "HeroSkin_Not_Dress"));
  for (size_t i = 0; i < lblSkinAttribute.size(); ++i) {
    auto bonus = valueTemplateVODataCenter::GetTemplateVO(row.valueID[i]);
    // Only the first line has a text for a missing bonus, so a skin without bonuses shows one
    // notice and two empty lines.
    std::string text = i == 0 ? Get("skin_attribute_no") : "";
    // A flat value goes before a percentage: 50 is shown as "+50", and only a value of 0 brings up
    // the percentage.
    if (bonus)
      text = Str(MUtils::GetHeroAttibuteName(static_cast<EmHeroAttributes>(bonus->attributeType), false), " +",
                 bonus->value != 0 ? Str(bonus->value) : MUtils::GetPercentString(static_cast<float>(bonus->percentage)));
    lblSkinAttribute[i]->SetText(text);
  }
  lblSkinObtain->SetText(Get(row.obtainTypeID));
  selectBg->SetActive(Owner().GetInParents<HeroSkinChangePanel>()->IsSelected(row.skinID));
}
