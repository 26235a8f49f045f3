/*
 * Shows beast souls on the pet, in a list to choose from and in a details panel. A tap on a place
 * opens the list with the worn soul and the position, and the list gets its content from SoulsFor.
 * Confirming a choice asks the server to install it, and once that is taken Carry changes the
 * shared pet. The views keep no copy of the pet, so they show its state as of their last SetData
 * or opening.
 */
#include "gear/beast_souls/beast_soul_views.h"

#include "core/localization.h"
#include "core/quality.h"
#include "engine/clock.h"
#include "gear/beast_souls/ids.h"
#include "ui/panel.h"
#include "ui/super_grid.h"

using namespace GodBeastDataCenter;
using NorvikLocalization::Get;

COMPONENT(BeastSoulIconCtrl, Component);
COMPONENT(GodBeastEquipSoulCtrl, BeastSoulIconCtrl, OnClick);

// An id that the tables don't know is treated like 0: the icon is hidden and the text emptied. The
// number on the icon is the soul's level, not a count.
void BeastSoulIconCtrl::SetInfo(int soulID) {
  auto row = FlagTemplateVODataCenter::GetTemplateVO(soulID);
  iconCtrl->Owner().SetActive(row != nullptr);
  if (row) iconCtrl->SetInfo(soulID, ItemKinds::flag, row->flagLv);
  attributeLabel->SetText(row ? AttributeOf(*row) : "");
}
// The position must lie between 1 and 5, or at() throws. An empty place gives 0, which hides the
// icon and shows unequipMark instead.
void GodBeastEquipSoulCtrl::SetData() {
  int worn = souls->pet.Souls().at(static_cast<size_t>(position - 1));
  SetInfo(worn);
  unequipMark->SetActive(worn == 0);
  betterMark->SetActive(IsThereHigherLvSoulToEquip(position));
}
void GodBeastEquipSoulCtrl::OnClick() {
  OpenPanel(UIPanelDefine::ChooseBeastSoulPanel, souls->pet.Souls().at(static_cast<size_t>(position - 1)), position);
}

// A light that wanders from one object to the next, for ever.
class GodBeastLineEffect : public Component {
 public:
  CHILDREN(SceneObject, movePointArray, 5);
  CHILD(SceneObject, effectTrans);
  SETTING(float, moveSpeed, 160);  // units a second
  // Puts the light back on the last point it reached, so after being switched off halfway it
  // begins that stretch again.
  void OnEnabled() override { effectTrans->SetWorldPosition(movePointArray[curPoint_]->WorldPosition()); }
  void Step() override {
    size_t next = (curPoint_ + 1) % movePointArray.size();
    auto at = effectTrans->WorldPosition(), way = movePointArray[next]->WorldPosition() - at;
    // A long frame counts as 0.04 seconds at most, so at a speed of 160 the light moves no more
    // than 6.4 units in one step and doesn't jump after a stall.
    float step = std::min(Clock::DeltaTime(), 0.04f) * moveSpeed, left = glm::length(way);
    // The last bit of the way is taken whole, so the light lands exactly on the point. This also
    // avoids dividing by zero when two points lie in the same place.
    effectTrans->SetWorldPosition(left > step ? at + way * (step / left) : at + way);
    if (left <= step) curPoint_ = next;
  }

 private:
  size_t curPoint_ = 0;  // the last point that the light has reached
};
COMPONENT(GodBeastLineEffect, Component);

class ChooseBeastSoulItemCtrl : public UISuperGridCell<BeastSoulData> {
 public:
  CHILD(UIIconCtrl, iconCtrl);
  CHILD(Label, nameLabel);
  CHILD(Label, attributeLabel);
  CHILD(SceneObject, equipedMark);
  void Show() override {
    auto& row = *data.tmpl;
    iconCtrl->SetInfo(row.ID, ItemKinds::flag, row.flagLv);
    // The quality colour opens a colour tag in the text, and "[-]" closes it.
    nameLabel->SetText(MUtils::GetItemQualityColor(row.grade) + Get(row.flagNameID) + "[-]");
    attributeLabel->SetText(AttributeOf(row));
    equipedMark->SetActive(IsBeastSoulEquiped(row.ID));
  }
};
COMPONENT(ChooseBeastSoulItemCtrl, UISuperGridItemCtrl);

// Lists the beast souls that the pet could carry at a position. Opened with the soul that is there now, and the position.
class ChooseBeastSoulPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, listGrid);
  TEMPLATE(ChooseBeastSoulItemCtrl, item);
  CHILD(SceneObject, emptyObj);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    // Brought into the range of the pet's places, since SoulsFor throws for a position outside it:
    // 0 becomes 1, and 6 becomes 5.
    position_ = std::clamp(args.Get<int>(1), 1, static_cast<int>(souls->pet.Souls().size()));
    auto choice = SoulsFor(position_);
    listGrid->SetCallBackFunction(this, &ChooseBeastSoulPanel::OnItemChoosed);
    listGrid->SetInfoList(choice, item, false, true);
    // Nothing is chosen at first, so confirming needs a tap on a soul before it.
    listGrid->ClearSelectState();
    emptyObj->SetActive(choice.empty());
  }
  void OnItemChoosed(ChooseBeastSoulItemCtrl* chosen) { listGrid->SelectItem(chosen->nDataIndex); }
  void OnOkBtnClicked() {
    auto chosen = listGrid->GetBaseData<BeastSoulData>(listGrid->selectedIndex);
    // Without a choice, or with a soul that the pet already carries, nothing is sent and the panel
    // just closes. The id and position are copied into the callback because the panel closes right
    // after the request, before the answer needs them.
    if (chosen.tmpl && !IsBeastSoulEquiped(chosen.tmpl->ID))
      FlagCGMessage::CG_Install_Flag(chosen.tmpl->ID, position_, true).IfTaken([id = chosen.tmpl->ID, position = position_] {
        Carry(id, position);
      });
    CloseClick();
  }

 private:
  int position_ = 0;
};
COMPONENT(ChooseBeastSoulPanel, UIPanelCtrlBase, OnOkBtnClicked);
PANEL(ChooseBeastSoulPanel, UIPanelDefine::ChooseBeastSoulPanel);

// Details of a beast soul. Opened with its id.
class BeastSoulDetailPanel : public UIPanelCtrlBase {
 public:
  CHILD(UIIconCtrl, iconCtrl);
  CHILD(Label, nameLabel);
  CHILD(Label, attributeLabel);
  CHILD(Label, descLabel);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    auto row = FlagTemplateVODataCenter::GetTemplateVO(args.Get<int>(0), true);
    // An id without a row leaves nothing to show, so the panel closes before the row is read.
    if (!row) return CloseClick();
    iconCtrl->SetInfo(row->ID, ItemKinds::flag, row->flagLv);
    nameLabel->SetText(MUtils::GetItemQualityColor(row->grade) + Get(row->flagNameID) + "[-]");
    attributeLabel->SetText(AttributeOf(*row));
    descLabel->SetText(Get(row->flagInfoID));
  }
};
COMPONENT(BeastSoulDetailPanel, UIPanelCtrlBase);
PANEL(BeastSoulDetailPanel, UIPanelDefine::BeastSoulDetailPanel);
