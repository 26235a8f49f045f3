#pragma once
#include "ui/super_grid.h"

class UIItemChooseAccount : public UISuperGridCell<std::string> {
 public:
  CHILD(Label, lblAccountName);
  CHILD(Button, btnDelete);
  void Show() override;
  void OnBtnDeleteClick();
};

enum class EmArrowStatus { Up, Down };  // open, folded

// Where the account is typed, or chosen among those that were used on this device.
class UIDropDownChooseList : public Component {
 public:
  CHILD(TextInput, inputAccount);
  CHILD(Sprite, spriteArrow);
  CHILD(SceneObject, downList);  // seen while it is open
  CHILD(UISuperGrid, gridDownList);
  TEMPLATE(UIItemChooseAccount, prefabDownItem);
  void OnArrowDownClicked();  // opens or folds it
  void SelectedOneItem(UIItemChooseAccount* item);
  void OnDeleteOneItem(UIItemChooseAccount* item);
  void OnArrowUpClicked() { Show(false); }
  EmArrowStatus ArrowDirectionStatus() const { return isOpen_ ? EmArrowStatus::Up : EmArrowStatus::Down; }
  void RefreshItemList(bool isRePosition);  // which goes back to its start

 private:
  void Show(bool open);
  void Hide() { downList->SetActive(false); }
  bool isOpen_ = false;
};
