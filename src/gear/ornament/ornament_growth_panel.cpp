/*
 * Raises ornaments in a panel with two tabs, one for levels and one for refining, of which the
 * second is written here. The panel hands its ornament's key to the page of the selected tab and
 * refreshes that page when ornaments, items or the player's data change. A click on refining
 * checks the costs and only sends a request. Success is noticed later, when a refresh shows the
 * same ornament with a higher refining level. A small panel of its own tells how much of a missing
 * material the player has.
 */
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "gear/ornament/ids.h"
#include "gear/ornament/ornament_strength_page.h"
#include "hero/ids.h"
#include "player/functions.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/static_data_center.h"
#include "ui/ids.h"
#include "ui/panel.h"
#include "ui/purse.h"
#include "ui/slide_message.h"
#include "ui/tabs.h"

using NorvikLocalization::Get;

// Announces that refining has succeeded, and what it adds.
class OrnamentRefineSucessDlg : public Component {
 public:
  CHILDREN(UIIconCtrl, ornament, 2);  // before and after
  CHILDREN(Label, star, 2);
  CHILDREN(EquipAttributeCtrl, property, 3);
  // Takes the level just reached and compares it with the one before: for level 3 the stars read 2
  // and 3, and each attribute shows its value at 2, its value at 3 and the difference.
  void SetData(const OrnamentsTemplateVO& kind, int level) {
    for (int i = 0; i < 2; ++i) {
      auto side = static_cast<size_t>(i);
      ornament[side]->SetInfo(kind.ornamentsID, ItemKinds::ornaments);
      star[side]->SetText(level - 1 + i);
    }
    ShowStats(property, [&](auto& stat) {
      int now = stat.Refined(kind.ornamentsID, level - 1), next = stat.Refined(kind.ornamentsID, level);
      // An attribute that has nothing at the new level gets an empty text instead of a row of
      // zeros.
      if (next == 0) return std::string();
      return Str(OrnamentStat::Text(now, true), "  >  ", OrnamentStat::Text(next, true), "   [5eff19]+",
                 OrnamentStat::Text(next - now, true), "[-]");
    });
    Owner().SetActive(true);
  }
  void OnClick() { Owner().SetActive(false); }
};
COMPONENT(OrnamentRefineSucessDlg, Component, OnClick);

// Refines an ornament, which adds percentages to its attributes. That takes items, silver and, from some level on, other
// ornaments of the same kind that were never raised.
class OrnamentRefiningPanel : public OrnamentGrowthPage {
 public:
  CHILD(Label, lblrefiningLevNow);  // both with the highest level that the player can reach now
  CHILD(Label, lblrefiningLevNext);
  CHILDREN(EquipAttributeCtrl, property, 3);
  CHILD(SceneObject, objRefineNextAtt);  // one of these two is seen
  CHILD(SceneObject, objReachMaxLev);
  CHILDREN(PriceCtrl, costs, 3);
  CHILD(Label, lblNextRefineLev);  // the player's level that the next step takes
  CHILD(Button, btnRefining);
  CHILD(OrnamentRefineSucessDlg, refineSuccessDlg);

  void OnJingLianClicked() {
    // The first visible cost that falls short ends the click with its ShowWhere, and no request is
    // sent. Hidden costs don't count.
    for (size_t first : {2, 0, 1})  // silver first, then the materials
      if (auto& cost = *costs[first]; cost.Owner().ActiveSelf() && !cost.IsEnough()) return cost.ShowWhere();
    OrnamentCGMessage::CG_Refine_Ornaments(Key(), true);
  }

 private:
  bool IsFor(const OrnamentDataInfo& ornament) const override { return BagDataCenter::IsOrnamentCanRefine(ornament); }
  void Opened() override {
    refineSuccessDlg->Owner().SetActive(false);
    // Forgets the ornament shown before, so that the first one after opening is only remembered
    // and no old success is announced.
    shown_ = {};
  }
  void ShowOrnament(const OrnamentsInfo& told, const OrnamentsTemplateVO& kind) override {
    // Both conditions matter: another key means that the player has turned to another ornament,
    // and an equal level means that something else has changed. This has to come before shown_ is
    // overwritten.
    if (shown_.key == told.key && shown_.refinelv < told.refinelv) refineSuccessDlg->SetData(kind, told.refinelv);
    shown_ = told;
    int level = told.refinelv, playerLevel = RoleDataCenter::Info().lv;
    // Stays null at the highest refining level of the grade, and everything below takes that as
    // "no next step".
    auto cost = level < OrnamentDataCenter::MaxRefineLevel(kind.grade)
                    ? StaticDataCenter::GetRefineTemplateData(kind.grade, level + 1)
                    : nullptr;
    objReachMaxLev->SetActive(!cost);
    objRefineNextAtt->SetActive(static_cast<bool>(cost));
    // Never less than the level already reached, so that an ornament at 5 whose player could now
    // reach only 3 reads "5 / 5" and not "5 / 3".
    int reachable = std::max(level, OrnamentDataCenter::ReachableRefineLevel(kind.grade, playerLevel));
    lblrefiningLevNow->SetText(Str(level, " / ", reachable));
    lblrefiningLevNext->SetText(Str("[5eff19]", cost ? level + 1 : level, "[-] / ", reachable));
    ShowStats(property, [&](auto& stat) {
      // Without a next step both values are the same, which leaves a single number without an
      // arrow.
      int now = stat.Refined(kind.ornamentsID, level), next = cost ? stat.Refined(kind.ornamentsID, level + 1) : now;
      if (next == 0) return std::string();
      return next == now ? OrnamentStat::Text(now, true)
                         : Str(OrnamentStat::Text(now, true), "  >  [5eff19]", OrnamentStat::Text(next, true), "[-]");
    });
    if (!cost) return;
    // Leaves out the ornament on the page, which can't be material for itself.
    auto countOf = [&](int ornament) { return OrnamentDataCenter::GetJingLianCaiLiaoCountByID(ornament, told.key); };
    // The first material can be an ornament too. Then only those never raised count, so the number
    // is passed along with the price.
    cost->item.kind == ItemKinds::ornaments ? costs[0]->SetPrice(cost->item, countOf(cost->item.id))
                                            : costs[0]->SetPrice(cost->item);
    costs[1]->SetPrice({ItemKinds::ornaments, kind.ornamentsID, cost->ornaments}, countOf(kind.ornamentsID));
    costs[2]->SetPrice({ItemKinds::Silver, 0, cost->money});
    // The limit itself is enough: with a LimitLv of 30, a player at 29 sees the hint and a
    // disabled button, and one at 30 can refine.
    bool isTooEarly = playerLevel < cost->LimitLv;
    lblNextRefineLev->SetText(isTooEarly ? Get("OrnamentRefine_Get{0}Lev_CanContinue", cost->LimitLv) : "");
    btnRefining->SetInteractable(!isTooEarly);
  }
  // The state of the ornament at the last showing, against which the next one is compared to
  // notice a success.
  OrnamentsInfo shown_;
};
COMPONENT(OrnamentRefiningPanel, Component, OnPreEquipBtnClicked, OnNextEquipBtnClicked, OnJingLianClicked);

// Says which material is missing, and how much of it the player has.
class OrnamentRefiningMaterialNotEnoughPanel : public UIPanelCtrlBase {
 public:
  CHILD(UIIconCtrl, itemCtrl);
  CHILD(Label, lblName);
  CHILD(Label, lblNum);
  CHILD(Label, lblDes);
  void _OnOpen(const Args& args) override {  // the kind (EItemType) and the id
    UIPanelCtrlBase::_OnOpen(args);
    OpenAndSetData(args.Get<int>(0), args.Get<int>(1));
  }
  void OpenAndSetData(int type, int id) {
    itemCtrl->SetInfo(id, type);
    auto info = GetCommonItemInfo(type, id);
    lblName->SetText(MUtils::GetHeroQualityColor(info.grade) + info.myName + "[-]");
    lblDes->SetText(info.desc);
    // The key 0 leaves out no ornament, since here none is being refined. Other kinds are counted
    // by the player's data.
    int64_t count = type == ItemKinds::ornaments ? OrnamentDataCenter::GetJingLianCaiLiaoCountByID(id, 0)
                                                 : RoleDataCenter::GetMoneyNum(type, id);
    lblNum->SetText(count);
  }
};
COMPONENT(OrnamentRefiningMaterialNotEnoughPanel, UIPanelCtrlBase);
PANEL(OrnamentRefiningMaterialNotEnoughPanel, UIPanelDefine::OrnamentRefiningMaterialNotEnoughPanel);

// Where ornaments are raised: by levels on one page, by refining on the other. Opened with an ornament, and true for the page of
// refining. Without arguments the player's first ornament is shown.
class OrnamentStrengthAndRefiningPanel : public UIPanelCtrlBase {
 public:
  CHILD(UITabCtrl, tabCtrl);
  CHILD(OrnamentStrengthPanel, strengthPanel);
  CHILD(OrnamentRefiningPanel, refiningPanel);
  CHILD(SceneObject, emptyObj);

  void OnCreate() override {
    // The order is fixed: Page, CheckTabCanSelected and the flag in _OnOpen all take 0 for
    // strengthening and 1 for refining.
    tabCtrl->SetTabs({{Get("Equip_Strength"), &strengthPanel->Owner()}, {Get("EquipRefine_Wash"), &refiningPanel->Owner()}});
  }
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    auto ornament = args.empty() ? OrnamentDataCenter::GetFirstShiPingsInBagExcludeExp() : args.Get<Ptr<OrnamentDataInfo>>(0);
    // Has to be set before a tab is selected, because OnTabSelected opens the page with it.
    key_ = ornament ? ornament->Key() : 0;
    tabCtrl->SelectTab(args.Get<bool>(1));
    for (auto type : {EmDataType::ORNAMENT_IN_SLOT, EmDataType::PLAYERINFO, EmDataType::ITEM_IN_SLOT})
      Follow(type, &OrnamentStrengthAndRefiningPanel::Refresh);
  }
  void CheckTabCanSelected(int index) {
    // The first tab is open to everybody. The second is selected only once the player has the
    // function; otherwise the current tab stays.
    if (index == 0 || RoleDataCenter::IsFunctionOpenedAndShowTips(Functions::OrnamentRefine)) tabCtrl->SelectTab(index);
  }
  void OnTabSelected(int) {
    // Starts from the ornament with which the panel was opened, even if the player has moved on to
    // another one on the other page.
    Page().Open({key_, 0});
    emptyObj->SetActive(Page().Key() == 0);
  }
  void OnSlide(EmSlideDirection way) {
    // Sliding to the right goes back to the previous ornament, any other direction goes on to the
    // next.
    way == EmSlideDirection::right ? Page().OnPreEquipBtnClicked() : Page().OnNextEquipBtnClicked();
  }

 private:
  GrowthPage& Page() const {
    if (tabCtrl->curSelect == 0) return *strengthPanel;
    return *refiningPanel;
  }
  void Refresh() {
    Page().Refresh();
    // A refresh can leave the page without an ornament, so the notice for an empty page is decided
    // anew.
    emptyObj->SetActive(Page().Key() == 0);
  }
  int64_t key_ = 0;
};
COMPONENT(OrnamentStrengthAndRefiningPanel, UIPanelCtrlBase, CheckTabCanSelected, OnTabSelected, OnSlide);
PANEL(OrnamentStrengthAndRefiningPanel, UIPanelDefine::OrnamentStrengthAndRefiningPanel);
