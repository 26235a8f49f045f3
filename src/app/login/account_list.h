#pragma once
#include "ui/super_grid.h"

class UIItemChooseAccount : public UISuperGridCell<std::string> {
 public:
  CHILD(Label, lblAccountName);
  CHILD(Button, btnDelete);
  void Show() override;
  void OnBtnDeleteClick();
};

enum class EmArrowStatus { Up, Down };  // Up: the list is open

// A field for the account's name, with a list of the accounts that were used on this device.
class UIDropDownChooseList : public Component {
 public:
  CHILD(TextInput, inputAccount);
  CHILD(Sprite, spriteArrow);
  CHILD(SceneObject, downList);  // visible while the list is open
  CHILD(UISuperGrid, gridDownList);
  TEMPLATE(UIItemChooseAccount, prefabDownItem);
  void OnArrowDownClicked();  // opens or closes the list
  void SelectedOneItem(UIItemChooseAccount* item);
  void OnDeleteOneItem(UIItemChooseAccount* item);
  void OnArrowUpClicked() { Show(false); }
  EmArrowStatus ArrowDirectionStatus() const { return isOpen_ ? EmArrowStatus::Up : EmArrowStatus::Down; }
  void RefreshItemList(bool isRePosition);  // `isRePosition`: scrolls back to the top

 private:
  void Show(bool open);
  void Hide() { downList->SetActive(false); }
  bool isOpen_ = false;
};
