/*
 * Lets the player pick one thing from a gift and sends that choice for the gift's stack. A tap on
 * a cell goes through Choose, which keeps the stored index, the grid's mark, the counter and the
 * button in step. The sure button then sends the id found at that index, and the panel stays open
 * until a reply reports success.
 */
#include "core/format.h"
#include "core/localization.h"
#include "hero/bag/ids.h"
#include "net/data_bus.h"
#include "player/bag_messages.h"
#include "player/ids.h"
#include "staticdata/commerce/gifts.h"
#include "ui/awards.h"
#include "ui/panel.h"
#include "ui/super_grid.h"

using NorvikLocalization::Get;

// One thing in a gift. A tap on the icon shows its details, a tap beside it chooses it.
class GiftpackageChooseItem : public UISuperGridCell<RewardSlot> {
 public:
  CHILD(AwardCtrl, icon);
  CHILD(Label, nameLabel);
  CHILD(SceneObject, selectBox);
  CHILD(SceneObject, checkmark);  // in the box
  void Show() override {
    icon->SetRewardData({data.kind, data.id, data.count});
    nameLabel->SetText(GetCommonItemInfo(data.kind, data.id).myName);
  }
  void SetSelectedState(bool tf) override {
    UISuperGridItemCtrl::SetSelectedState(tf);
    checkmark->SetActive(tf);
  }
};

// A gift of which the player may keep one thing. Opened with the key of its stack and the row of the gift.
class GiftpackageChoosePanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, awardGridCtrl);
  TEMPLATE(GiftpackageChooseItem, awardTemp);
  CHILD(Label, titleLab);
  CHILD(Label, selectCountLab);
  CHILD(Button, sureBtn);
  SETTING(Color, normalColor, {});                  // of the count while nothing is chosen
  SETTING(Color, selectedColor, {0.3f, 1, 0.19f});  // and after that

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    // A row id below 1 can't name a gift, so the panel closes before it reads the key.
    if (args.size() < 2 || args.Get<int>(1) < 1) return CloseClick();
    itemKey = args.Get<int64_t>(0);
    std::vector<RewardSlot> contents;
    if (auto gift = giftTemplateVODataCenter::GetTemplateVO(args.Get<int>(1), true)) {
      titleLab->SetText(Get(gift->giftNameID));
      // Empty places are dropped before the grid is filled, so the chosen index counts only real
      // things. The sure button reads from this same shortened list.
      for (auto& content : gift->contents)
        if (content.item) contents.push_back(content.item);
    }
    awardGridCtrl->SetInfoList(contents, awardTemp, false, true);
    awardGridCtrl->SetCallBackFunction(this, &GiftpackageChoosePanel::OnContentClick);
    // Clears a choice left from an earlier opening, and disables the button until there is a new
    // one.
    Choose(-1);
    Follow(EmDataType::GiftpackageChooseCallBack, &GiftpackageChoosePanel::OnUseCallBack, false);
  }
  // This doesn't toggle: a tap on the chosen cell chooses it again.
  void OnContentClick(GiftpackageChooseItem* cell) { Choose(cell->nDataIndex); }
  void OnClickSureBtn() {
    // -1 means no choice, and must not reach the grid as an index.
    if (chosen >= 0) BagInfoCGMessage::CG_UseItem_GiveItem(itemKey, awardGridCtrl->GetBaseData<RewardSlot>(chosen).id, true);
  }

 private:
  // Any change of the choice has to go through here. A negative index shows 0 of 1, any other 1 of
  // 1.
  void Choose(int index) {
    chosen = index;
    if (index < 0)
      awardGridCtrl->ClearSelectState();
    else
      awardGridCtrl->SelectItem(index, false, false);
    selectCountLab->SetText(Get("GiftpackageChoosePanel_selectLab", index < 0 ? 0 : 1, 1));
    selectCountLab->color = index < 0 ? normalColor : selectedColor;
    sureBtn->SetInteractable(index >= 0);
  }
  void OnUseCallBack(const Args& args) {
    auto reply = args.Get<Ptr<GC_UseItem_GiveItem_Msg>>(0);
    // With another code, or without a reply, the panel stays open and keeps the choice, so the
    // player can try again.
    if (reply && reply->code == 1) CloseClick();
  }
  int64_t itemKey = 0;
  int chosen = -1;
};
COMPONENT(GiftpackageChooseItem, UISuperGridItemCtrl);
COMPONENT(GiftpackageChoosePanel, UIPanelCtrlBase, OnClickSureBtn);
PANEL(GiftpackageChoosePanel, UIPanelDefine::GiftpackageChoose);
