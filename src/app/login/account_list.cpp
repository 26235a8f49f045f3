/*
 * Drops down a list of remembered account names below a text field. A tap on a row copies its name
 * into the field and folds the list again. A row's delete button reports upwards to the list,
 * which has LevelManagerLogin forget the account and then rebuilds the rows from what is left.
 */
#include "app/login/account_list.h"

#include "app/login/level_manager_login.h"
#include "core/text.h"
#include "ui/anim_center.h"

COMPONENT(UIItemChooseAccount, UISuperGridItemCtrl, OnBtnDeleteClick);
COMPONENT(UIDropDownChooseList, Component, OnArrowDownClicked, OnArrowUpClicked, OnDeleteOneItem);

void UIItemChooseAccount::Show() {
  // Only the label is shortened; data keeps the whole name, which selecting and deleting use.
  constexpr int most = 12;
  lblAccountName->markup = false;
  lblAccountName->text = MUtils::GetCharactorCount(data) > most ? MUtils::TruncateString(data, most, "...") : data;
}
void UIItemChooseAccount::OnBtnDeleteClick() { CallAbove(*this, "OnDeleteOneItem", Store(this)); }

void UIDropDownChooseList::Show(bool open) {
  constexpr float seconds = 0.2f;
  constexpr glm::vec3 folded(1, 0, 1), unfolded(1);
  spriteArrow->spriteName = open ? "arrow_up" : "arrow_down";
  // Show(true) also runs after a deletion, when the list is already open: then the rows are
  // refreshed without a new animation or scrolling.
  bool changes = std::exchange(isOpen_, open) != open;
  if (changes) {
    downList->SetActive(true);
    UIAnimCenter::StartAnim(this, downList, open ? folded : unfolded, open ? unfolded : folded, CurveMethod::Scale_EastOut,
                            seconds, open ? Callback<>() : Bound(this, &UIDropDownChooseList::Hide));
  }
  if (open) RefreshItemList(changes);
}
void UIDropDownChooseList::RefreshItemList(bool isRePosition) {
  gridDownList->SetCallBackFunction(this, &UIDropDownChooseList::SelectedOneItem);
  gridDownList->SetInfoList(LevelManagerLogin::everLoginAccountLst, prefabDownItem, false, isRePosition);
}
void UIDropDownChooseList::OnArrowDownClicked() { Show(!isOpen_); }
void UIDropDownChooseList::SelectedOneItem(UIItemChooseAccount* item) {
  inputAccount->value = item->data;
  OnArrowUpClicked();
}
void UIDropDownChooseList::OnDeleteOneItem(UIItemChooseAccount* item) {
  auto account = item->data;
  LevelManagerLogin::RemoveAccount(account);
  if (inputAccount->value == account) inputAccount->value = LevelManagerLogin::GetLastAccount();
  Show(true);
}
