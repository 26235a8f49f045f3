#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "gear/equip_views.h"
#include "gear/ids.h"
#include "hero/ids.h"
#include "player/equip_refine.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "player/shops/shop_data_center.h"
#include "ui/help_panel.h"
#include "ui/ids.h"
#include "ui/item_icon.h"
#include "ui/panel_gate.h"
#include "ui/particle_effects.h"
#include "ui/progress.h"
#include "ui/purse.h"
#include "ui/super_grid.h"
#include "ui/tabs.h"
#include "ui/text_effects.h"

using NorvikLocalization::Get;

using BagDataCenter::GetNoRefineAndStrengthEquipCountByID;

static constexpr int needed = 3;  // pieces that one higher piece takes

static bool CanBeMade(const Row<EquipTemplateVO>& kind) {
  return GetNoRefineAndStrengthEquipCountByID(kind->originalID) >= needed;
}
// The kinds that can be made for a position, whether or not the player has enough pieces for them.
static std::vector<Row<EquipTemplateVO>> KindsFor(EmEquipPosition position) {
  std::vector<Row<EquipTemplateVO>> kinds;
  for (auto* row : EquipTemplateVODataCenter::Rows())
    if (row->originalID > 0 && row->order > 0 && row->equipType == position) kinds.emplace_back(row);
  std::stable_sort(kinds.begin(), kinds.end(), [](auto& a, auto& b) { return a->order < b->order; });
  return kinds;
}

class UICompoundEquipDetail : public UISuperGridCell<Row<EquipTemplateVO>> {
 public:
  CHILD(UIIconCtrl, iconCtrl);
  CHILD(SceneObject, redPoint);
  void Show() override {
    iconCtrl->SetInfo(data->equipID, ItemKinds::EquipmentAndDebris);
    redPoint->SetActive(CanBeMade(data));
  }
};
COMPONENT(UICompoundEquipDetail, UISuperGridItemCtrl);

// Makes one higher piece of three equal ones. The player chooses which kind, and how many.
class EquipCompoundPanel : public UIPanelCtrlBase {
 public:
  CHILD(UITabCtrl, rightTabs);        // the positions
  CHILDREN(SceneObject, tabDots, 4);  // on the tabs with a kind that can be made now
  CHILD(UISuperGrid, equipGrid);
  TEMPLATE(UICompoundEquipDetail, equipItem);
  CHILD(UIIconCtrl, evolveIcon);
  CHILD(Label, evolveName);
  CHILD(UIIconCtrl, originalIcon);
  CHILD(TextInput, lblEvolveCount);
  CHILD(Label, lblOwnedCount);
  CHILD(ProgressBar, evolveSlider);
  CHILD(Label, costMoney);
  CHILD(UIParticleEffect, compoundEffect);
  CHILD(SceneObject, zhezhao);  // blocks touches while the server makes the pieces

  void OnCreate() override {
    rightTabs->SetTabs({{Get("equipment1")}, {Get("equipment2")}, {Get("equipment3")}, {Get("equipment4")}});
    lblEvolveCount->changed = Bound(this, &EquipCompoundPanel::OnInputChange);
  }
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    zhezhao->SetActive(false);
    equipGrid->SetCallBackFunction(this, &EquipCompoundPanel::EquipSelected);
    shown_ = {};
    if (!current_) rightTabs->ReSelect();  // otherwise the last choice stays
    UpdataEquipInfo();
    Follow(EmDataType::EQUIP_IN_SLOT, &EquipCompoundPanel::UpdataEquipInfo);
    Follow(EmDataType::PLAYERINFO, &EquipCompoundPanel::SetCostMoney);
    Follow(EmDataType::EquipCompoundData, &EquipCompoundPanel::UpdateEquipCompoundInfo, false);
  }
  void CloseClick() override {
    if (!zhezhao->ActiveSelf()) UIPanelCtrlBase::CloseClick();  // this panel still has to tell what was made
  }
  void TabSelected(int index) {
    if (rightTabs->isAgain) return;
    auto kinds = KindsFor(PositionOf(index));
    equipGrid->SetInfoList(kinds, equipItem, false, true);
    Select(kinds.empty() ? -1 : 0);
  }
  void EquipSelected(UICompoundEquipDetail* cell) { Select(cell->nDataIndex); }

  void AddClick() { Choose(count_ + 1); }
  void SubtractClick() { Choose(count_ - 1); }
  void OnInputChange() { Choose(MUtils::PraseInt(lblEvolveCount->value, 0)); }
  void CompoundClick() {
    if (count_ < 1) return Tip(Most() > 0 ? "EquipmentBuildPanel_buildtips" : "EquipmentBuildPanel_tips");
    if (!CanPay({ItemKinds::Silver, 0, static_cast<int>(std::min<int64_t>(GetCostMoney(), std::numeric_limits<int>::max()))}))
      return;
    compoundEffect->Stop();
    compoundEffect->Play();
    zhezhao->SetActive(true);
    made_ = Get("EquipmentBuildPanel_made", NameOf(*current_), count_);
    asked_ = {ItemKinds::EquipmentAndDebris, current_->originalID, count_};  // the choice may change until Send runs
    CallLater(&EquipCompoundPanel::Send, 1);
  }
  void Send() {
    EquipCGMessage::CG_Compose_Equip(asked_.id, asked_.count, true).Then(Bound(this, [this] { zhezhao->SetActive(false); }));
  }
  void UpdateEquipCompoundInfo(const Args& args) {
    if (!args.empty()) UIPopTipsManager::PopText(made_);
  }
  void OnOriginalIconClick() {
    if (current_) ShowKind(current_->originalID);
  }
  void OnEvolveIconClick() {
    if (current_) ShowKind(current_->equipID);
  }
  void OnEmHelpBtnClicked() { UIHelpPanel::Show(Get("Help_EquipmentBuildPanel")); }

 private:
  int Most() const { return current_ ? GetNoRefineAndStrengthEquipCountByID(current_->originalID) / needed : 0; }
  int64_t GetCostMoney() const {
    auto original = current_ ? EquipTemplateVODataCenter::GetTemplateVO(current_->originalID, true) : nullptr;
    return original ? int64_t{count_} * original->spendMoney : 0;
  }
  static EmEquipPosition PositionOf(int tab) { return static_cast<EmEquipPosition>(tab + 1); }
  static void ShowKind(int id) {  // shows the kind, not one of the player's pieces
    OpenPanel(UIPanelDefine::UIEquipDetailPanel, id);
  }
  void UpdataEquipInfo() {
    for (int tab = 0; tab < std::ssize(tabDots); ++tab)
      tabDots[static_cast<size_t>(tab)]->SetActive(std::ranges::any_of(KindsFor(PositionOf(tab)), CanBeMade));
    equipGrid->RefreshShowingItem();
    UpdateCompoundArea();
  }
  void Select(int index) {
    if (index >= 0) equipGrid->SelectItem(index);
    current_ = equipGrid->GetBaseData<Row<EquipTemplateVO>>(index);
    UpdateCompoundArea();
  }
  void UpdateCompoundArea() {
    evolveName->SetText(current_ ? NameOf(*current_) : "");
    current_ ? evolveIcon->SetInfo(current_->equipID, ItemKinds::EquipmentAndDebris) : evolveIcon->SetNone();
    current_ ? originalIcon->SetInfo(current_->originalID, ItemKinds::EquipmentAndDebris) : originalIcon->SetNone();
    int owned = current_ ? GetNoRefineAndStrengthEquipCountByID(current_->originalID) : 0;
    bool isAnother = shown_ != std::pair(current_, owned);  // if nothing has changed, the chosen count stays
    shown_ = {current_, owned};
    lblOwnedCount->SetText(Str(owned, " / ", needed));
    evolveSlider->value = ShareOf(owned, needed);
    Choose(isAnother ? Most() : count_);
  }
  void Choose(int count) {
    count_ = std::clamp(count, 0, Most());
    ShowAmount(*lblEvolveCount, count_);
    SetCostMoney();
  }
  void SetCostMoney() {
    auto cost = GetCostMoney();
    costMoney->SetText(Str(cost > RoleDataCenter::Resources().gold ? "[FF6060FF]" : "", MUtils::FormatNumber(cost)));
  }
  Row<EquipTemplateVO> current_;
  std::pair<Row<EquipTemplateVO>, int> shown_;  // the kind, and how many pieces for it the player had
  int count_ = 0;
  RewardSlot asked_;  // what Send asks for: the pieces to use up, and how many higher ones to make
  std::string made_;  // tells the player what was made
};
COMPONENT(EquipCompoundPanel, UIPanelCtrlBase, TabSelected, AddClick, SubtractClick, CompoundClick, Send, OnOriginalIconClick,
          OnEvolveIconClick, OnEmHelpBtnClicked);
PANEL(EquipCompoundPanel, UIPanelDefine::EquipCompoundPanel);
BELONGS_TO(UIPanelDefine::EquipCompoundPanel, Functions::Smithy);
