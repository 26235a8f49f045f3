#include "core/format.h"
#include "core/localization.h"
#include "core/notices.h"
#include "gear/enhance/growth_page.h"
#include "gear/ornament/ids.h"
#include "gear/ornament/ornament_views.h"
#include "hero/ids.h"
#include "player/functions.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "staticdata/static_data_center.h"
#include "ui/ids.h"
#include "ui/panel.h"
#include "ui/particle_effects.h"
#include "ui/price.h"
#include "ui/progress.h"
#include "ui/purse.h"
#include "ui/slide_message.h"
#include "ui/super_grid.h"
#include "ui/tabs.h"

using NorvikLocalization::Get;

// A page that raises an ornament.
class OrnamentGrowthPage : public GrowthPage {
 protected:
  virtual void ShowOrnament(const OrnamentsInfo& told, const OrnamentsTemplateVO& kind) = 0;
  std::vector<int64_t> Keys() const override {
    std::vector<int64_t> keys;
    for (auto& ornament : OrnamentDataCenter::GetShiPingsInBagExcludeExp())
      if (IsFor(*ornament)) keys.push_back(ornament->Key());
    return keys;
  }
  virtual bool IsFor(const OrnamentDataInfo&) const { return true; }

 private:
  void Show() override {
    auto ornament = OrnamentDataCenter::GetShiPingByKey(Key());
    if (!ornament) return;
    auto& told = ornament->OrnamentBagInfo;
    icon->SetInfo(told.itemId, ItemKinds::ornaments);
    lblName->SetText(OrnamentDataCenter::NameOf(*ornament->ornamentsTempVO) + OrnamentDataCenter::WearerOf(*ornament));
    lblLevel->SetText(Str("Lv.", told.lv));
    lblStarLev->SetText(std::to_string(told.refinelv));
    ShowOrnament(told, *ornament->ornamentsTempVO);
  }
};

// One that could be used up, or is chosen for it.
class UIOrnamentStrengthChooseItem : public UISuperGridCell<Ptr<OrnamentDataInfo>> {
 public:
  CHILD(UIIconCtrl, iconctrl);
  CHILD(Label, lblEnhanceLev);
  CHILD(Label, lblExp);
  void Show() override {
    iconctrl->SetInfo(data->OrnamentBagInfo.itemId, ItemKinds::ornaments);
    lblEnhanceLev->SetText(data->IsFresh() ? "" : Str("Lv.", data->OrnamentBagInfo.lv));
    lblExp->SetText(Str("+", data->ProvideExp()));
  }
};
COMPONENT(UIOrnamentStrengthChooseItem, UISuperGridItemCtrl);

// Other ornaments raise one by levels; what they teach is paid in silver too.
class OrnamentStrengthPanel : public OrnamentGrowthPage {
 public:
  static constexpr int most = 5;  // at once
  CHILD(Label, lbltOrnamentLev);  // over the limit
  CHILD(Label, lblOrnamentLevTo);
  CHILD(Label, lblOrnamentExp);
  CHILD(ProgressBar, expSlider);
  CHILDREN(EquipAttributeCtrl, property, 3);
  CHILD(UISuperGrid, useItems);  // all that could be used up, with marks on what will be
  TEMPLATE(UIOrnamentStrengthChooseItem, useItem);
  CHILD(Label, lblNoMaterial);
  CHILD(PriceCtrl, lblConsumeYinLiang);
  CHILD(Button, btnQiangHua);
  CHILD(Button, btnOneKeyAddMaterial);
  CHILD(UIParticleEffect, strengthEffect);

  void OnMaterialClick(UIOrnamentStrengthChooseItem* item) {
    int64_t key = item->data->Key();
    if (chosen_.erase(key) == 0) {
      if (std::ssize(chosen_) >= most) return UIPopTipsManager::PopText(Get("Ornament_MaxChoose_FiveItems"));
      chosen_.insert(key);
    }
    Refresh();
  }
  // What is good for nothing else.
  void OnAutoAddClicked() {
    chosen_.clear();
    for (auto& ornament : OrnamentDataCenter::GetShiPingsNotEquipExceptKey(Key()))
      if (std::ssize(chosen_) < most && (ornament->IsForExp() || ornament->ornamentsTempVO->grade <= 2))
        chosen_.insert(ornament->Key());
    if (chosen_.empty()) UIPopTipsManager::PopText(Get("Ornament_Strength_NoOrnaments"));
    Refresh();
  }
  void OnQiangHuaClicked() {
    if (chosen_.empty()) return UIPopTipsManager::PopText(Get("Ornament_Strength_NoMaterials"));
    if (CanPay({ItemKinds::Silver, 0, Gain()}))
      OrnamentCGMessage::CG_Streng_Ornaments(Key(), {chosen_.begin(), chosen_.end()}, true);
  }

 private:
  int Gain() const {
    int gain = 0;
    for (int64_t key : chosen_) gain += OrnamentDataCenter::GetShiPingByKey(key)->ProvideExp();
    return gain;
  }
  void Opened() override { chosen_.clear(), shown_ = {}; }
  void ShowOrnament(const OrnamentsInfo& told, const OrnamentsTemplateVO& kind) override {
    if (shown_.key == told.key && std::pair(shown_.lv, shown_.exp) != std::pair(told.lv, told.exp)) strengthEffect->Play();
    shown_ = told;
    auto all = OrnamentDataCenter::GetShiPingsNotEquipExceptKey(told.key);
    std::erase_if(chosen_, [&](int64_t key) {  // used up
      return std::none_of(all.begin(), all.end(), [&](auto& ornament) { return ornament->Key() == key; });
    });
    useItems->SetCallBackFunction(this, &OrnamentStrengthPanel::OnMaterialClick);
    useItems->SetInfoList(all, useItem);
    for (auto* cell : useItems->Cells())
      if (auto* item = dynamic_cast<UIOrnamentStrengthChooseItem*>(cell))
        item->SetSelectedState(chosen_.contains(item->data->Key()));
    lblNoMaterial->Owner().SetActive(all.empty());

    int playerLevel = RoleDataCenter::Info().lv, highest = OrnamentDataCenter::MaxLevel(kind.grade, playerLevel);
    auto after = OrnamentDataCenter::Grown(kind, told.lv, told.exp + Gain(), playerLevel);
    lbltOrnamentLev->SetText(Str(told.lv, " / ", highest));
    lblOrnamentLevTo->SetText(after.level > told.lv ? Str("+", after.level - told.lv) : "");
    lblOrnamentExp->SetText(after.needed > 0 ? Str(after.exp, "/", after.needed) : "");
    expSlider->value = ShareOf(after.exp, after.needed, 1);
    int levels = after.level - told.lv;
    ShowStats(property, [&](auto& stat) {
      int value = stat.At(kind, told.lv), gain = kind.*stat.up * levels;
      if (value == 0) return std::string();
      return gain == 0 ? stat.Text(value) : Str(stat.Text(value), " [5eff19]+ ", stat.Text(gain), "[-]");
    });
    lblConsumeYinLiang->SetPrice({ItemKinds::Silver, 0, Gain()});
    btnQiangHua->SetInteractable(told.lv < highest);
    btnOneKeyAddMaterial->SetInteractable(told.lv < highest);
  }
  std::set<int64_t> chosen_;
  OrnamentsInfo shown_;
};
COMPONENT(OrnamentStrengthPanel, Component, OnPreEquipBtnClicked, OnNextEquipBtnClicked, OnMaterialClick, OnAutoAddClicked,
          OnQiangHuaClicked);

// Tells that refining has succeeded, and what it gives.
class OrnamentRefineSucessDlg : public Component {
 public:
  CHILDREN(UIIconCtrl, ornament, 2);  // before and after
  CHILDREN(Label, star, 2);
  CHILDREN(EquipAttributeCtrl, property, 3);
  void SetData(const OrnamentsTemplateVO& kind, int level) {
    for (int i = 0; i < 2; ++i) {
      auto side = static_cast<size_t>(i);
      ornament[side]->SetInfo(kind.ornamentsID, ItemKinds::ornaments);
      star[side]->SetText(std::to_string(level - 1 + i));
    }
    ShowStats(property, RefinedOf(kind, level));
    Owner().SetActive(true);
  }
  void OnClick() { Owner().SetActive(false); }
};
COMPONENT(OrnamentRefineSucessDlg, Component, OnClick);

// Refining adds shares to what an ornament gives. It takes material, and from some level on fresh ones of the same kind.
class OrnamentRefiningPanel : public OrnamentGrowthPage {
 public:
  CHILD(Label, lblrefiningLevNow);
  CHILD(Label, lblrefiningLevNext);
  CHILDREN(EquipAttributeCtrl, property, 3);
  CHILD(SceneObject, objRefineNextAtt);  // one of these two is seen
  CHILD(SceneObject, objReachMaxLev);
  CHILDREN(PriceCtrl, costs, 3);
  CHILD(Label, lblNextRefineLev);  // the player's level that it takes
  CHILD(Button, btnRefining);
  CHILD(OrnamentRefineSucessDlg, refineSuccessDlg);

  void OnJingLianClicked() {
    for (auto& cost : costs)
      if (cost->Owner().ActiveSelf() && !cost->IsEnough()) return cost->ShowWhere();
    OrnamentCGMessage::CG_Refine_Ornaments(Key(), true);
  }

 private:
  bool IsFor(const OrnamentDataInfo& ornament) const override { return ornament.CanRefine(); }
  void Opened() override {
    refineSuccessDlg->Owner().SetActive(false);
    shown_ = {};
  }
  void ShowOrnament(const OrnamentsInfo& told, const OrnamentsTemplateVO& kind) override {
    if (shown_.key == told.key && shown_.refinelv < told.refinelv) refineSuccessDlg->SetData(kind, told.refinelv);
    shown_ = told;
    int level = told.refinelv;
    auto cost = level < OrnamentDataCenter::MaxRefineLevel(kind.grade)
                    ? StaticDataCenter::GetRefineTemplateData(kind.grade, level + 1)
                    : nullptr;
    objReachMaxLev->SetActive(!cost);
    objRefineNextAtt->SetActive(static_cast<bool>(cost));
    lblrefiningLevNow->SetText(std::to_string(level));
    lblrefiningLevNext->SetText(cost ? std::to_string(level + 1) : "");
    ShowStats(property, [&](auto& stat) {
      int now = stat.Refined(kind.ornamentsID, level), next = cost ? stat.Refined(kind.ornamentsID, level + 1) : now;
      if (next == 0) return std::string();
      return next == now ? OrnamentStat::Text(now, true)
                         : Str(OrnamentStat::Text(now, true), "  >  [5eff19]", OrnamentStat::Text(next, true), "[-]");
    });
    if (!cost) return;
    costs[0]->SetPrice(cost->item);
    costs[1]->SetPrice({ItemKinds::ornaments, kind.ornamentsID, cost->ornaments},
                       OrnamentDataCenter::GetJingLianCaiLiaoCountByID(kind.ornamentsID, told.key));
    costs[2]->SetPrice({ItemKinds::Silver, 0, cost->money});
    bool isTooEarly = RoleDataCenter::Info().lv < cost->LimitLv;
    lblNextRefineLev->SetText(isTooEarly ? MUtils::Format(Get("OrnamentRefine_Get{0}Lev_CanContinue"), cost->LimitLv) : "");
    btnRefining->SetInteractable(!isTooEarly);
  }
  OrnamentsInfo shown_;
};
COMPONENT(OrnamentRefiningPanel, Component, OnPreEquipBtnClicked, OnNextEquipBtnClicked, OnJingLianClicked);

// Where ornaments are raised: by levels on one page, by refining on the other. Opened with one, or nothing for the first, and
// whether it is to be refined.
class OrnamentStrengthAndRefiningPanel : public UIPanelCtrlBase {
 public:
  CHILD(UITabCtrl, tabCtrl);
  CHILD(OrnamentStrengthPanel, strengthPanel);
  CHILD(OrnamentRefiningPanel, refiningPanel);
  CHILD(SceneObject, emptyObj);

  void OnCreate() override {
    tabCtrl->SetTabs({{Get("Equip_Strength"), &strengthPanel->Owner()}, {Get("EquipRefine_Wash"), &refiningPanel->Owner()}});
  }
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    auto ornament = args.Get<Ptr<OrnamentDataInfo>>(0);
    key_ = ornament ? ornament->Key() : 0;
    tabCtrl->SelectTab(args.Get<bool>(1));
    for (auto type : {EmDataType::ORNAMENT_IN_SLOT, EmDataType::PLAYERINFO, EmDataType::ITEM_IN_SLOT})
      Follow(type, &OrnamentStrengthAndRefiningPanel::Refresh);
  }
  void CheckTabCanSelected(int index) {
    if (index == 0 || RoleDataCenter::IsFunctionOpenedAndShowTips(ornamentRefining)) tabCtrl->SelectTab(index);
  }
  void OnTabSelected(int) {
    Page().Open(key_);
    emptyObj->SetActive(Page().Key() == 0);
  }
  void OnSlide(EmSlideDirection way) {
    way == EmSlideDirection::right ? Page().OnPreEquipBtnClicked() : Page().OnNextEquipBtnClicked();
  }

 private:
  GrowthPage& Page() const {
    if (tabCtrl->curSelect == 0) return *strengthPanel;
    return *refiningPanel;
  }
  void Refresh() {
    Page().Refresh();
    emptyObj->SetActive(Page().Key() == 0);
  }
  int64_t key_ = 0;
};
COMPONENT(OrnamentStrengthAndRefiningPanel, UIPanelCtrlBase, CheckTabCanSelected, OnTabSelected, OnSlide);
PANEL(OrnamentStrengthAndRefiningPanel, UIPanelDefine::OrnamentStrengthAndRefiningPanel);
