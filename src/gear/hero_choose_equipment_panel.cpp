/*
 * Lists what a hero could wear in one place and puts on or takes off the chosen thing. The panel
 * itself holds only the place, the hero and the identity of the selection; Page() picks the page
 * for the place, which supplies the items, shows the chosen one and sends the requests. A click on
 * a row and each change of the followed data end in UpdateUI, which builds everything anew. The
 * place and the hero must therefore be set before UpdateUI or Page() runs.
 */
#include "core/localization.h"
#include "core/text.h"
#include "gear/artifact/ids.h"
#include "gear/hero_choose_pages.h"
#include "gear/ornament/ornament_data_center.h"
#include "hero/hero_attributes.h"
#include "hero/ids.h"
#include "hero/lineup/formation_panel.h"
#include "player/ids.h"
#include "ui/super_grid.h"

using NorvikLocalization::Get;

// One of the things that the hero could wear.
class HeroChooseItemCtrl : public UISuperGridCell<Wearable> {
 public:
  CHILD(UIIconCtrl, iconctrl);
  CHILD(Label, lblName);
  CHILD(Label, lblEnhanceLev);
  CHILD(Label, lblStarLev);
  CHILD(SceneObject, objAlreadyEquip);
  CHILD(Label, lblEquipHeroDes);
  CHILD(SceneObject, qingYuanMark);  // one of the hero's fates needs it
  void Show() override {
    iconctrl->SetInfoWithJudge(data.look.info);
    lblName->SetText(data.name);
    lblEnhanceLev->SetText(Str("Lv.", data.look.lv));
    lblStarLev->SetText(data.look.refineLv);
    // A key of 0 stands for a thing that nobody wears.
    objAlreadyEquip->SetActive(data.heroKey != 0);
    lblEquipHeroDes->SetText(data.wearer);
    qingYuanMark->SetActive(data.isFated);
  }
};
COMPONENT(HeroChooseItemCtrl, UISuperGridItemCtrl);

// Shows what a hero wears in one place, and everything that could be there instead. Opened with the place, the worn thing, the
// hero, and true to scroll to the list's start.
class HeroChooseEquimentPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, titleLbl);
  CHILD(UISuperGrid, gridEquip);
  TEMPLATE(HeroChooseItemCtrl, equipListItemTemplate);
  CHILD(HeroChooseEquimentEquipPage, equipDetailPage);  // one of these shows the chosen thing
  CHILD(HeroChooseEquimentOrnamentPage, ornamentDetailPage);
  CHILD(HeroChooseEquimentArtifactPage, artifactDetailPage);
  CHILD(SceneObject, btnXieXia);
  CHILD(SceneObject, btnTiHUuan);
  CHILD(SceneObject, btnZhuangBei);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    // Argument 1, the worn thing, is required but not read: UpdateUI finds it in the list by its
    // wearer.
    if (args.size() < 3) return Log::Error("param error");
    equipPosition = args.Get<EmEquipPosition>(0);
    heroData = args.Get<Ptr<HeroData>>(2);
    isRepositonGrid = args.size() > 3 && args.Get<bool>(3);
    selected = {};  // UpdateUI then selects the first item
    titleLbl->SetText(Get(Str("equipment", static_cast<int>(equipPosition))));
    gridEquip->SetCallBackFunction(this, &HeroChooseEquimentPanel::SelectEquipDataItem);
    // Page() depends on equipPosition, which is set above. Exactly one of the three pages stays
    // active.
    for (HeroChoosePage* page : std::initializer_list<HeroChoosePage*>{equipDetailPage, ornamentDetailPage, artifactDetailPage})
      page->Owner().SetActive(page == &Page());
    bool isEquip = MUtils::IsEquip(equipPosition), isArtifact = equipPosition == EmEquipPosition::SHENQI;
    UpdateUI();
    // What is followed depends on the place: artifacts need only their own data, ornaments also
    // the list of heroes, and equipment the refining data on top of that.
    Follow(isArtifact ? EmDataType::ArtifactData
           : isEquip  ? EmDataType::EQUIP_IN_SLOT
                      : EmDataType::ORNAMENT_IN_SLOT,
           &HeroChooseEquimentPanel::UpdateUI, false);
    if (!isArtifact) Follow(EmDataType::HERO_DATA_LIST, &HeroChooseEquimentPanel::UpdateUI, false);
    if (isEquip) Follow(EmDataType::EQUIP_REFINE_DATA, &HeroChooseEquimentPanel::UpdateUI, false);
  }
  void _OnClose() override {
    UIPanelCtrlBase::_OnClose();
    if (FormationPanel::instance) FormationPanel::instance->OnChooseEquipmentPanelClosed();
  }
  void SelectEquipDataItem(HeroChooseItemCtrl* row) {
    // Keeps the identity and not the row, because UpdateUI fetches new items each time.
    selected = row->data.Id();
    UpdateUI();
  }
  void OnPutOnClick() {
    // Must come before the request. If the change fails, CloseWhenDone takes the announcement back
    // with EquipmentStays.
    HeroDataCenter::EquipmentWillChange(*heroData->heroServerData);
    changing_ = CloseWhenDone(Page().Dress(*heroData, selected.first));
  }
  void OnTakeOffClick() {
    HeroDataCenter::EquipmentWillChange(*heroData->heroServerData);
    changing_ = CloseWhenDone(Page().TakeOff(*heroData, selected.first));
  }

 private:
  HeroChoosePage& Page() const {
    if (MUtils::IsEquip(equipPosition)) return *equipDetailPage;
    if (equipPosition == EmEquipPosition::SHENQI) return *artifactDetailPage;
    return *ornamentDetailPage;
  }
  // Waits for the server's answer. Success closes the panel; failure leaves it open with the
  // selection as it was.
  Routine CloseWhenDone(Asked change) {
    bool isDone = co_await change;
    isDone ? CloseClick() : HeroDataCenter::EquipmentStays();
  }
  void UpdateUI() {
    auto items = Page().Items(*heroData, equipPosition);
    Page().Owner().SetActive(!items.empty());
    // Has to return here, since the code below reads items[0] and the last item. The grid still
    // gets the empty list, so that no old rows remain.
    if (items.empty()) {
      gridEquip->SetInfoList(items, equipListItemTemplate);
      for (auto& button : {btnXieXia, btnTiHUuan, btnZhuangBei}) button->SetActive(false);
      return;
    }
    int64_t hero = heroData->heroServerData->key;
    // Looking at the first item is enough, because each page puts what this hero wears at the
    // front. A page that sorted otherwise would bring up the wrong buttons.
    bool isDressed = items[0].heroKey == hero;
    auto shown = std::ranges::find(items, selected, &Wearable::Id);
    // Without a selection, as after opening, the first item is chosen. If a selected thing has
    // left the list, the last item takes its place.
    if (shown == items.end()) shown = selected.first == 0 ? items.begin() : std::prev(items.end());
    selected = shown->Id();
    // The exchange clears the flag, so only the first filled list after opening scrolls to the
    // start and later updates leave the position alone.
    gridEquip->SetInfoList(items, equipListItemTemplate, false, std::exchange(isRepositonGrid, false));
    gridEquip->SelectItem(static_cast<int>(shown - items.begin()), false, true);
    Page().Show(*shown, heroData);
    bool isWorn = shown->heroKey == hero;
    // If the hero wears nothing here, a piece of equipment worn by another hero still counts as a
    // replacement, but an ornament or artifact doesn't. Since replaces excludes isWorn, exactly
    // one of the three buttons shows.
    bool replaces = !isWorn && (isDressed || (shown->heroKey != 0 && MUtils::IsEquip(equipPosition)));
    btnXieXia->SetActive(isWorn);
    btnTiHUuan->SetActive(replaces);
    btnZhuangBei->SetActive(!isWorn && !replaces);
  }
  EmEquipPosition equipPosition{};
  Ptr<HeroData> heroData;
  std::pair<int64_t, int64_t> selected;
  bool isRepositonGrid = false;
  Routine changing_;  // runs until the server has changed what the hero wears
};
COMPONENT(HeroChooseEquimentPanel, UIPanelCtrlBase, OnPutOnClick, OnTakeOffClick);
PANEL(HeroChooseEquimentPanel, UIPanelDefine::HeroChooseEquimentPanel);
