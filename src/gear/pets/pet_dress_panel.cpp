/*
 * Lets the player look through the pet's dresses, put on or take off an owned one, and unlock one
 * for items. curUnrealBeastID is the selection: a touched cell sets it, and InitData redraws the
 * panel from it and from PetDataCenter. ChangeBeastUnreal only sends requests and changes nothing
 * here. The reply makes PetDataCenter ask for the pet again, and the BeastData event then brings
 * the panel up to date.
 */
#include "core/localization.h"
#include "core/text.h"
#include "gear/pets/ids.h"
#include "gear/pets/pet_data_center.h"
#include "net/data_bus.h"
#include "player/ids.h"
#include "show/display_model_manager.h"
#include "ui/item_icon.h"
#include "ui/panel.h"
#include "ui/purse.h"
#include "ui/super_grid.h"

using NorvikLocalization::Get;
using PetDataCenter::pet;

static bool IsOwned(int dress) { return std::ranges::find(pet->ownPetUnrealList, dress) != pet->ownPetUnrealList.end(); }

class PetUnrealItem : public UISuperGridCell<int> {
 public:
  CHILD(UIImageCtrl, headImage);
  CHILD(SceneObject, lockObj);
  CHILD(SceneObject, wornObj);
  void Show() override {
    auto row = PetTemplateVODataCenter::GetTemplateVO(data, true);
    headImage->SetImage(row ? row->headIcon : 0);
    lockObj->SetActive(!IsOwned(data));
    wornObj->SetActive(IsOwned(data) && data == pet->curUnrealID);
  }
};
COMPONENT(PetUnrealItem, UISuperGridItemCtrl);

// The dresses that the pet can wear.
class PetUnrealPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, grid);
  TEMPLATE(PetUnrealItem, item);
  CHILD(Label, dressName);
  CHILD(SceneObject, changeBtn);  // hidden for a dress that still waits for a stage of the pet
  CHILD(Label, condition);
  CHILD(SceneObject, costGroup);
  CHILD(UIIconCtrl, costItem);
  CHILD(Label, costCount);
  CHILD(Label, levelLabel);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    auto dresses = PetDataCenter::SetUnrealList();
    // Everything below needs a first dress to select.
    if (dresses.empty()) return CloseClick();
    curUnrealBeastID = dresses[0];
    grid->SetCallBackFunction(this, &PetUnrealPanel::ClickBeastUnrealItem);
    Follow(EmDataType::BeastData, &PetUnrealPanel::InitData);
    // New items change just the numbers of the price, so the grid and the model are left as they
    // are.
    Follow(EmDataType::ITEM_IN_SLOT, &PetUnrealPanel::ShowPrice, false);
    InitData();
  }
  void _OnResume() override { ShowModel(); }
  void _OnClose() override {
    UIPanelCtrlBase::_OnClose();
    DisplayModelManager::Release();
  }
  void ClickBeastUnrealItem(PetUnrealItem* dress) {
    curUnrealBeastID = dress->data;
    InitData();
  }
  void ChangeBeastUnreal() {
    auto row = Dress();
    if (!row) return;
    if (IsOwned(row->ID)) {
      // One button serves both ways: for the dress that is worn it sends 0, for another owned one
      // its ID.
      PetCGMessage::CG_Pet_Change_Dress(row->ID == pet->curUnrealID ? 0 : row->ID, true);
      return;
    }
    // A dress that waits for a stage sends nothing, and one for items is asked for only if the
    // price can be paid.
    if (row->unlock == byItem && CanPay(Price(*row))) PetCGMessage::CG_Pet_Unlock_Dress(row->ID, true);
  }

 private:
  static constexpr int byItem = 1;
  // Holds just for dresses whose unlock is byItem: there parameter1 is the item and parameter2 the
  // count. For the others parameter1 is the PetTemplateVO of the stage that opens them.
  static RewardSlot Price(const PetTemplateVO& dress) { return {ItemKinds::NormalItem, dress.parameter1, dress.parameter2}; }
  Row<PetTemplateVO> Dress() const { return PetTemplateVODataCenter::GetTemplateVO(curUnrealBeastID, true); }
  void ShowModel() {
    if (auto row = Dress()) DisplayModelManager::ShowModel(row->model, false, EmModelDisplayType::PetModelDisplayInfo);
  }
  void InitData() {
    auto dresses = PetDataCenter::SetUnrealList();
    grid->SetInfoList(dresses, item);
    // The list has just been set anew, so the place of the selected dress is looked up again.
    grid->SelectItem(static_cast<int>(std::ranges::find(dresses, curUnrealBeastID) - dresses.begin()));
    auto row = Dress();
    if (!row) return;
    bool isOwned = IsOwned(row->ID), isWorn = isOwned && row->ID == pet->curUnrealID, isForItems = row->unlock == byItem;
    dressName->SetText(Get(row->sacredNameID));
    condition->SetText(Get(isWorn ? "pet_remove_Unreal" : isOwned ? "pet_Unreal" : "pet_NotUnlock"));
    changeBtn->SetActive(isOwned || isForItems);
    costGroup->SetActive(!isOwned && isForItems);
    levelLabel->Owner().SetActive(!isForItems);
    ShowPrice();
    if (auto stage = isForItems ? nullptr : PetTemplateVODataCenter::GetTemplateVO(row->parameter1, true))
      levelLabel->SetText(Get("Pet_Unreal_UnlockLevel", stage->sacredLv));
    ShowModel();
  }
  void ShowPrice() {
    auto row = Dress();
    // ITEM_IN_SLOT calls this whatever is selected, so a dress without a price in items has to be
    // turned away here.
    if (!row || row->unlock != byItem) return;
    auto price = Price(*row);
    costItem->SetInfo(price.id, price.kind);
    // The price comes before what is owned: 30 needed and 12 at hand read 30/12.
    costCount->SetText(Str(price.count, "/", RoleDataCenter::GetMoneyNum(price.kind, price.id)));
  }
  int curUnrealBeastID = 0;
};
COMPONENT(PetUnrealPanel, UIPanelCtrlBase, ChangeBeastUnreal);
PANEL(PetUnrealPanel, UIPanelDefine::PetUnrealPanel);
