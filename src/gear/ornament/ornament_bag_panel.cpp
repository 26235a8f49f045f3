/*
 * Shows the player's ornaments in a bag list, in a window with the details of one ornament, and in
 * the FABAO and HUFU slots of hero pages. List cells and slots reach the window through
 * OpenDetails, which hands over the ornament's shared pointer rather than an id. Raising an
 * ornament goes through OpenGrowth, while putting on and taking off are requests to the server.
 * The list changes only when the data bus brings ORNAMENT_IN_SLOT or PLAYERINFO. Slots and reward
 * details are registered at start-up.
 */
#include "core/localization.h"
#include "gear/fated_heroes.h"
#include "gear/ids.h"
#include "gear/ornament/ids.h"
#include "gear/ornament/ornament_views.h"
#include "guidance/guide/mount_point.h"
#include "hero/hero_attributes.h"
#include "hero/hero_places.h"
#include "hero/ids.h"
#include "staticdata/static_data_center.h"
#include "ui/ids.h"
#include "ui/item_tips.h"
#include "ui/panel.h"
#include "ui/panel_gate.h"
#include "ui/purse.h"
#include "ui/super_grid.h"

using NorvikLocalization::Get;

// OrnamentInBag tells the window to read the second argument as an ornament pointer. Without a
// hero the window offers no putting on, replacing or taking off.
void OpenDetails(const Ptr<OrnamentDataInfo>& ornament, const Ptr<HeroData>& hero) {
  OpenPanel(UIPanelDefine::OrnamentDetailPanel, OrnamentInBag, ornament, hero);
}

// One of the player's ornaments in the bag, with the ways to raise it.
class OrnamentDetailedItemCtrl : public UISuperGridCell<Ptr<OrnamentDataInfo>> {
 public:
  CHILD(UIIconCtrl, equipIcon);
  CHILD(Label, lblName);
  CHILD(Label, lblLevel);
  CHILD(Label, lblRefineLv);
  CHILD(Label, lblEquipHeroDes);
  CHILDREN(EquipAttributeCtrl, property, 3);
  CHILD(SceneObject, refineInfoObj);
  CHILDREN(EquipAttributeCtrl, refineProperty, 3);
  CHILD(SceneObject, btnJinLian);
  void Show() override {
    auto& told = data->OrnamentBagInfo;
    auto& kind = *data->ornamentsTempVO;
    equipIcon->SetInfo(told.itemId, ItemKinds::ornaments);
    equipIcon->SetOnClickFunc([ornament = data](auto&) { OpenDetails(ornament); });
    lblName->SetText(OrnamentDataCenter::NameOf(kind));
    lblLevel->SetText(Str("Lv.", told.lv));
    lblRefineLv->SetText(told.refinelv);
    lblEquipHeroDes->SetText(WearerOf(told.heroKey));
    // A stat that doesn't grow with the level gets an empty text, even if its base value isn't 0.
    ShowStats(property, [&](auto& stat) { return kind.*stat.up == 0 ? "" : stat.Text(stat.At(kind, told.lv)); });
    refineInfoObj->SetActive(BagDataCenter::IsOrnamentCanRefine(*data));
    ShowStats(refineProperty, RefinedOf(kind, told.refinelv));
    btnJinLian->SetActive(BagDataCenter::IsOrnamentCanRefine(*data));
  }
  void OnBtnQiangHuaClicked() { OpenGrowth(data, false); }
  void OnBtnJingLianClicked() { OpenGrowth(data, true); }
};
COMPONENT(OrnamentDetailedItemCtrl, UISuperGridItemCtrl, OnBtnQiangHuaClicked, OnBtnJingLianClicked);

class UIOrnamentBagPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, grid);
  TEMPLATE(OrnamentDetailedItemCtrl, ornamentItem);
  CHILD(SceneObject, emptyObj);
  CHILD(GuideMountPointCtrl, refineMountPointer);  // on the first ornament that can be refined

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    // Set before the data is followed, so that whichever update comes first finds it true.
    isFresh_ = true;
    for (auto type : {EmDataType::ORNAMENT_IN_SLOT, EmDataType::PLAYERINFO}) Follow(type, &UIOrnamentBagPanel::UpdateGridUI);
  }
  void OnChipsClick() { OpenPanel(UIPanelDefine::UIOrnamentPickPanel); }

 private:
  void UpdateGridUI() {
    auto all = OrnamentDataCenter::GetShiPingsInBagExcludeExp();
    grid->SetInfoList(all, ornamentItem, false, isFresh_);
    emptyObj->SetActive(all.empty());
    auto first = std::ranges::find_if(all, [](auto& ornament) { return BagDataCenter::IsOrnamentCanRefine(*ornament); });
    // If nothing can be refined, this is one past the last entry, for example 5 in a list of 5.
    // The check of first below keeps such an index from being selected.
    int index = static_cast<int>(first - all.begin());
    if (isFresh_ && first != all.end()) grid->SelectItem(index);  // also scrolls there
    // Turns false with the first list that isn't empty, so the selection jumps once per opening
    // and later updates leave it alone.
    isFresh_ &= all.empty();                                      // the server may still send them
    // Looked up after the grid has been filled and scrolled, because both can change its rows.
    // There may be no row object for the index, and then the guide's mount point is unbound and
    // hidden.
    auto* row = grid->GetItemObjectByDataIndex(index);
    refineMountPointer->bindOjbect = row ? row->Descendant("btnJinLian") : nullptr;
    refineMountPointer->Owner().SetActive(row != nullptr);
  }
  bool isFresh_ = false;
};
COMPONENT(UIOrnamentBagPanel, UIPanelCtrlBase, OnChipsClick);
PANEL(UIOrnamentBagPanel, UIPanelDefine::OrnamentBagPanel);
BELONGS_TO(UIPanelDefine::OrnamentBagPanel, Functions::Ornament);

// Details of an ornament, over any scene. Opened with an OrnamentShown, what that asks for, and the hero who wears it or could.
class OrnamentDetailPanel : public UIPanelCtrlBase {
 public:
  CHILD(Sprite, spriteBG);
  CHILD(Stack, ornamentGrid);       // puts the texts below each other
  CHILD(SceneObject, ObjGetAward);  // the ornament was just made
  CHILD(UIIconCtrl, icon);
  CHILD(Label, lblName);
  CHILD(Label, lblPosition);
  CHILD(Label, lblLv);
  CHILD(Label, equipedHero);
  CHILDREN(EquipAttributeCtrl, curProperty, 3);
  CHILD(SceneObject, ObjRefineAtt);
  CHILD(Label, lblRefineLv);
  CHILDREN(EquipAttributeCtrl, refineProperty, 3);
  CHILD(SceneObject, objfatedHero);  // heroes whose fates need the ornament
  CHILD(UISuperGrid, fatedHeroGrid);
  TEMPLATE(EquipmentFatedHeroCtrl, fatedHero);
  CHILD(Label, description);
  CHILD(SceneObject, buttons);  // holds the buttons that follow
  CHILD(SceneObject, strengthBtn);
  CHILD(SceneObject, btnRefine);
  CHILD(SceneObject, putOnBtn);
  CHILD(SceneObject, replaceBtn);
  CHILD(SceneObject, takeOffBtn);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    auto mode = args.Get<OrnamentShown>(0);
    // The mode fixes the type of the second argument, so it must be read first. For an id, a
    // temporary ornament that isn't in the bag is built around it, and the code below can then
    // treat both cases alike. isHeld hides the level and the buttons that make sense only for a
    // real ornament.
    bool isHeld = mode == OrnamentInBag || mode == ComposeAwardOrnament;
    ornamentDataInfo =
        isHeld ? args.Get<Ptr<OrnamentDataInfo>>(1) : Make<OrnamentDataInfo>(OrnamentsInfo{.itemId = args.Get<int>(1)});
    hero = args.Get<Ptr<HeroData>>(2);
    // An id without a template row leaves ornamentsTempVO empty. The window closes here, before
    // kind is dereferenced.
    if (!ornamentDataInfo || !ornamentDataInfo->ornamentsTempVO) return CloseClick();
    auto& told = ornamentDataInfo->OrnamentBagInfo;
    auto& kind = *ornamentDataInfo->ornamentsTempVO;
    ObjGetAward->SetActive(mode == ComposeAwardOrnament);
    icon->SetInfo(kind.ornamentsID, ItemKinds::ornaments);
    lblName->SetText(OrnamentDataCenter::TitleOf(kind));
    lblPosition->SetText(Get(Str("equipment", static_cast<int>(kind.equipType))));
    lblLv->SetText(isHeld ? Str("Lv.", told.lv) : "");
    equipedHero->SetText(WearerOf(told.heroKey, true));
    ShowStats(curProperty, StatsOf(kind, told.lv));
    auto fated = FatedHeroesOf(kind.ornamentsID);
    objfatedHero->SetActive(!fated.empty());
    fatedHeroGrid->SetInfoList(fated, fatedHero, false, true);
    description->SetText(Get(kind.ornamentsTypeID));

    // isWorn means worn by the hero that the window was opened for, whereas IsWorn() knows nothing
    // of that hero. An ornament on another hero therefore gets neither the put-on button nor the
    // take-off button.
    bool canRefine = isHeld && BagDataCenter::IsOrnamentCanRefine(*ornamentDataInfo),
         isWorn = hero && told.heroKey == hero->heroServerData->key;
    ObjRefineAtt->SetActive(canRefine);
    lblRefineLv->SetText(told.refinelv);
    ShowStats(refineProperty, RefinedOf(kind, told.refinelv));
    strengthBtn->SetActive(isHeld && !ornamentDataInfo->IsForExp());
    btnRefine->SetActive(canRefine);
    putOnBtn->SetActive(isHeld && hero && !ornamentDataInfo->IsWorn());
    takeOffBtn->SetActive(isWorn);
    replaceBtn->SetActive(isWorn);
    // Must come last, since it measures the texts and buttons as they were just set.
    Arrange();
  }
  void onEnhanceClick() { Grow(false); }
  void onRefineClick() { Grow(true); }
  void OnPutOnClick() { Change(OrnamentCGMessage::CG_Dress_Ornaments); }
  void OnTakeOffClick() { Change(OrnamentCGMessage::CG_Unsnatch_Ornaments); }
  void OnReplaceClick() {
    // The hero can't be null here, because this button is shown only if isWorn holds.
    OpenPanel(UIPanelDefine::ChooseEquipmentPanel, ornamentDataInfo->ornamentsTempVO->equipType, nullptr, hero);
    CloseClick();
  }

 private:
  // Makes the window as high as its texts and buttons.
  void Arrange() {
    // replaceBtn needs no test of its own: _OnOpen shows it exactly when it shows takeOffBtn.
    bool hasButtons = std::ranges::any_of(std::array{strengthBtn, btnRefine, putOnBtn, takeOffBtn},
                                          [](auto& button) { return button->ActiveSelf(); });
    buttons->SetActive(hasButtons);
    ornamentGrid->Reposition();
    constexpr int whole = 800, head = 176, edge = 44;
    auto& last = hasButtons ? *buttons : description->Owner();
    // The bottom is negative below the origin, so subtracting it adds height. A bottom of -380
    // gives 176 + 380 + 44 = 600, and the parent then moves to (600 - 800) / 2 = -100. At the full
    // 800 it sits at 0.
    spriteBG->height = head - static_cast<int>(BoundsOf(last)->bottom) + edge;
    spriteBG->Owner().Parent()->position.y = static_cast<float>(spriteBG->height - whole) / 2;
  }
  void Grow(bool isRefining) {
    // If the growth screen doesn't open, the details stay on screen.
    if (OpenGrowth(ornamentDataInfo, isRefining)) CloseClick();
  }
  void Change(const auto& request) {
    // Announced before the request goes out, and taken back through EquipmentStays if the server
    // refuses. The windows close without waiting for the answer. The hero is dereferenced
    // unchecked, which holds because the buttons leading here are shown only with a hero.
    HeroDataCenter::EquipmentWillChange(*hero->heroServerData);
    request(hero->heroServerData->key, ornamentDataInfo->Key()).IfRefused(HeroDataCenter::EquipmentStays);
    UIPanelManagerLocal::instance->ClosePanel(UIPanelDefine::ChooseEquipmentPanel);  // the choice is made
    CloseClick();
  }
  Ptr<OrnamentDataInfo> ornamentDataInfo;
  Ptr<HeroData> hero;
};
COMPONENT(OrnamentDetailPanel, UIPanelCtrlBase, onEnhanceClick, onRefineClick, OnPutOnClick, OnTakeOffClick, OnReplaceClick);
PANEL(OrnamentDetailPanel, UIPanelDefine::OrnamentDetailPanel);

// A reward has only an id, so the window shows its kind, with no level and no buttons.
DETAILS(ornaments, [](auto& reward, auto* source) {
  MUtils::OpenOver(source, UIPanelDefine::OrnamentDetailPanel, Args::Of(OrnamentID, reward.rewardId));
});

// The slots for ornaments on the pages of heroes.
static void ShowWhereToGet(EmEquipPosition position) {
  auto& usual = StaticDataCenter::GetConstVO()->gear;
  ShowWhereToGet(ItemKinds::ornaments,
                 position == EmEquipPosition::FABAO ? usual.pretermissionTrump : usual.pretermissionphylactery);
}
static WornThing LooksOf(const Value& thing) {
  auto* told = ToldOf(thing, &OrnamentDataInfo::OrnamentBagInfo);
  if (!told) return {};
  return {.info = GetCommonItemInfo(ItemKinds::ornaments, told->itemId), .lv = told->lv, .refineLv = told->refinelv};
}
// The position is a template parameter, so the lambdas need no captures.
template <EmEquipPosition position>
static GearPlace PlaceFor() {
  return {
      .worn = [](auto& hero) -> Value {
        return OrnamentDataCenter::GetShiPingInHeroPosition(position, hero.heroServerData->key);
      },
      .looks = LooksOf,
      .canImprove =
          [](auto& hero) { return !OrnamentDataCenter::GetStrongShiPinsInBagByType(position, hero.heroServerData->key).empty(); },
      .open =
          [](auto& hero) {
            auto worn = OrnamentDataCenter::GetShiPingInHeroPosition(position, hero->heroServerData->key);
            if (worn) return OpenDetails(worn, hero);
            // ChooseEquipmentPanel only offers ornaments that nobody wears.
            if (OrnamentDataCenter::GetStrongShiPinsInBagByType(position, hero->heroServerData->key).empty())
              return ShowWhereToGet(position);
            OpenPanel(UIPanelDefine::ChooseEquipmentPanel, position, nullptr, hero);
          },
      .choose =
          [](auto& hero) {
            // Unlike open, this doesn't compare with what the hero wears: the test takes the
            // position alone. The page is also given the worn ornament, which may be null for an
            // empty slot.
            auto worn = OrnamentDataCenter::GetShiPingInHeroPosition(position, hero->heroServerData->key);
            if (!OrnamentDataCenter::HasOrnamenttInBagByType(position)) return ShowWhereToGet(position);
            OpenPanel(UIPanelDefine::HeroChooseEquimentPanel, position, worn, hero, true);
          }};
}
AT_START {
  EquipSlotCtrl::Others()[static_cast<int>(EmEquipPosition::FABAO)] = PlaceFor<EmEquipPosition::FABAO>();
  EquipSlotCtrl::Others()[static_cast<int>(EmEquipPosition::HUFU)] = PlaceFor<EmEquipPosition::HUFU>();
}
