/*
 * Lists the player's gear in two panels: one with all equipment and its fragments, the other with
 * unworn equipment and the artifacts. In both, tab changes and data updates meet in a Fill method
 * that builds the entries anew from the data centers; a tab change fills from the start, an update
 * doesn't. The bag panel also keeps the chosen entry, which selling uses and each Fill drops, so
 * nothing stays chosen after a change. Choosing a cell there fills one of two detail cards, whose
 * buttons lead back to Refresh.
 */
#include "city/ids.h"
#include "core/localization.h"
#include "gear/artifact/artifact_data_center.h"
#include "gear/equip_detail.h"
#include "gear/equip_list_rows.h"
#include "gear/ids.h"
#include "guidance/guide/beginners_guide.h"
#include "hero/bag/bag_panel.h"
#include "hero/bag/ids.h"
#include "hero/hero_queries.h"
#include "hero/ids.h"
#include "player/functions.h"
#include "player/ids.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/static_data_center.h"
#include "ui/ids.h"
#include "ui/panel_gate.h"
#include "ui/tabs.h"

using NorvikLocalization::Get;

// All equipment, and the fragments that make more of it.
class UIEquipListPanel : public UIPanelCtrlBase {
 public:
  CHILD(UITabCtrl, tabCtrl);
  CHILD(SceneObject, equipPage);
  CHILD(UISuperGrid, grid);
  TEMPLATE(EquipListItemCtrl, equipItem);
  CHILD(SceneObject, fragmentPage);
  CHILD(UISuperGrid, fragmentGrid);
  TEMPLATE(EquipFragmentListItemCtrl, fragmentItem);
  CHILD(SceneObject, emptyObj);

  void OnCreate() override {
    tabCtrl->SetTabs({{Get("Bag_tab_Equip"), equipPage}, {Get("Bag_tab_EquipFragment"), fragmentPage}});
  }
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    DynamicDataCenter::RemoveDataMark(EmDataType::BAG_COMPOSE_EQUIP);  // forgets what was composed before the list opened
    Follow(EmDataType::BAG_COMPOSE_EQUIP, &UIEquipListPanel::ShowComposed, false);
    for (auto type : {EmDataType::EQUIP_REFINE_DATA, EmDataType::EQUIP_IN_SLOT, EmDataType::FRAGMENT_IN_SLOT})
      Follow(type, &UIEquipListPanel::UpdateGridUI);
    tabCtrl->SelectTab(0);
  }
  void OnTabSelected(int) { Fill(true); }

 private:
  void ShowComposed(const Args& args) {
    // Only the id is passed on, so the details show the kind that was made and not the player's
    // own piece. Without a message nothing opens.
    if (auto made = args.Get<Ptr<GC_Compose_BagInfo_Msg>>(0)) OpenPanel(UIPanelDefine::UIEquipDetailPanel, made->itemId);
  }
  void UpdateGridUI() { Fill(false); }
  void Fill(bool fromTheStart) {
    bool isFragments = tabCtrl->curSelect == 1;
    if (isFragments)
      fragmentGrid->SetInfoList(BagDataCenter::GetFragmentInBag(), fragmentItem, false, fromTheStart);
    else
      ShowPieces(InListOrder(BagDataCenter::GetEquipsInBag()), fromTheStart);
    // This reads the count of the grid that was just filled, so it has to come after SetInfoList.
    emptyObj->SetActive((isFragments ? fragmentGrid : grid)->Count() == 0);
  }
  void ShowPieces(const BagDataCenter::EquipList& pieces, bool fromTheStart) {
    grid->SetInfoList(pieces, equipItem, false, fromTheStart);
    // The guide explains refining by the first piece that can be refined.
    if (BeginnersGuideLogic::GetCurNoneForcementGuideFunctionID() != Functions::EquipRefine) return;
    auto first = std::find_if(pieces.begin(), pieces.end(), [](auto& piece) { return BagDataCenter::IsEquipCanRefine(*piece); });
    // The position in pieces serves as the grid's index because the grid was given this same list
    // in the same order. If no piece can be refined, the selection isn't touched.
    if (first != pieces.end()) grid->SelectItem(static_cast<int>(first - pieces.begin()));
  }
};
COMPONENT(UIEquipListPanel, UIPanelCtrlBase, OnTabSelected);
PANEL(UIEquipListPanel, UIPanelDefine::UIEquipListPanel);
BELONGS_TO(UIPanelDefine::UIEquipListPanel, Functions::EquipList);

// The equipment that nobody wears, filtered by quality, and the artifacts. Equipment can be sold here.
class UIEquipBagPanel : public UIPanelCtrlBase {
 public:
  CHILD(UITabCtrl, tabs);
  CHILD(UISuperGrid, bagItemGrid);
  TEMPLATE(UIBagItemDetail, itemTemplate);
  CHILD(UIBagBottomTabCtr, bottom);
  CHILD(EquipmentDetailPanel, itemDetail);  // one of these two shows the chosen thing
  CHILD(ArtifactCard, artifactDetail);
  CHILD(SceneObject, emptyObj);
  CHILD(SceneObject, noArtifactTip);

  void OnCreate() override { tabs->SetTabs({{Get("Bag_tab_Equip")}, {Get("Function_Artifact")}}); }
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    bagItemGrid->SetCallBackFunction(this, &UIEquipBagPanel::onBagItemClick);
    // After a card's button has been used, Refresh hides both cards and reads the lists again,
    // since the shown thing may have left them.
    itemDetail->handle = artifactDetail->handle = Bound(this, &UIEquipBagPanel::Refresh);
    tabs->SelectTab(Equipment);
    Follow(EmDataType::EQUIP_IN_SLOT, &UIEquipBagPanel::Refresh);
    for (auto type : {EmDataType::ArtifactData, EmDataType::HERO_DATA_LIST})
      Follow(type, &UIEquipBagPanel::CheckArtifactFunction);
    CheckArtifactFunction();
  }
  void OnRightTabClick(int index) {
    // A tap on the tab that is already open keeps the chosen thing and its card.
    if (tabs->isAgain) return;
    bottom->ShowBottom(index == Equipment);  // ShowBottom also fills the grid
    if (index != Equipment) Fill(true);
  }
  void OnBottomTabClick(int) { Fill(true); }
  void onBagItemClick(UIBagItemDetail* cell) {
    bagItemGrid->SelectItem(cell->nDataIndex, false, false);
    // Kept for onSellClick, which has no cell to ask.
    currentSelectItem = cell->data;
    bool isArtifact = tabs->curSelect == Artifacts;
    itemDetail->Owner().SetActive(!isArtifact);
    artifactDetail->Owner().SetActive(isArtifact);
    // No hero is passed, so the equipment card shows no portrait. OfTemplate lies outside the
    // actions that SetButton binds: the first button shows with the handler it already has, and
    // the second stays hidden.
    if (isArtifact)
      artifactDetail->RefreshDetail(ArtifactDataCenter::GetArtifactByKey(cell->data.key), nullptr);
    else
      itemDetail->RefreshDetail(cell->data.Piece(), nullptr, EquipmentDetailPanel::OfTemplate, EquipmentDetailPanel::None);
  }
  void onSellClick() {
    if (!currentSelectItem.CanSell()) return;
    // Only the card is hidden here; the choice itself lasts until the next Fill.
    itemDetail->Owner().SetActive(false);
    OpenPanel(UIPanelDefine::BagMulSell, currentSelectItem);
  }

 private:
  enum Tab { Equipment, Artifacts };
  // The tab of artifacts shows once the player has one, or a hero who could wear one.
  void CheckArtifactFunction() {
    bool hasUse = !ArtifactDataCenter::GetServerArtifactList().empty() ||
                  HeroDataCenter::HasHeroAboveStarAndIsLegendary(StaticDataCenter::GetConstVO()->gear.artifact_Unlock_Star);
    // Both conditions must hold: a player who owns an artifact still doesn't see the tab until the
    // function is opened.
    tabs->SetBtnVisable(Artifacts, hasUse && RoleDataCenter::IsFunctionOpened(Functions::Artifact));
    Refresh();
  }
  void Refresh() { Fill(false); }
  void Fill(bool fromTheStart) {
    // The old choice goes before the new list arrives, because after a sale or a change of tab its
    // index could point to another thing.
    itemDetail->Owner().SetActive(false);
    artifactDetail->Owner().SetActive(false);
    bagItemGrid->ClearSelectState();
    currentSelectItem = {};
    std::vector<BagEntry> entries;
    if (tabs->curSelect == Artifacts) {
      for (auto& artifact : ArtifactDataCenter::GetServerArtifactList())
        entries.push_back(ArtifactDataCenter::EntryOf(*artifact));
    } else {
      // Bottom tab 0 lets every quality through; another tab shows the grade equal to its own
      // number, so tab 3 lists grade 3 alone.
      for (auto& piece : BagDataCenter::GetEquipsNotInHero())
        if (bottom->currentTab == 0 || piece->equipTemplateVO->grade == bottom->currentTab) entries.emplace_back(*piece);
      // Pieces of one kind come to stand together, and the stable sort keeps their order from the
      // bag: ids 30, 10, 30 become 10, 30, 30 with the two 30s not swapped. Artifacts keep the
      // order of their list.
      std::stable_sort(entries.begin(), entries.end(), [](auto& a, auto& b) { return a.thing.id < b.thing.id; });
    }
    bagItemGrid->SetInfoList(entries, itemTemplate, false, fromTheStart);
    bool isForArtifacts = tabs->curSelect == Artifacts;
    // Each tab has its own note for an empty list, so at most one of the two shows.
    emptyObj->SetActive(entries.empty() && !isForArtifacts);
    noArtifactTip->SetActive(entries.empty() && isForArtifacts);
  }
  BagEntry currentSelectItem;
};
COMPONENT(UIEquipBagPanel, UIPanelCtrlBase, OnRightTabClick, OnBottomTabClick, onSellClick);
PANEL(UIEquipBagPanel, UIPanelDefine::EquipBagPanel);
