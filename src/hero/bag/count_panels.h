#pragma once
#include "hero/bag/bag_entry.h"
#include "ui/item_icon.h"
#include "ui/panel.h"

// Asks how many of a thing. Opened with the entry.
class UICountPanel : public UIPanelCtrlBase {
 public:
  CHILD(UIIconCtrl, iconCtrl);
  CHILD(Label, nameLabel);
  CHILD(Label, ownNum);
  CHILD(TextInput, numberInput);
  CHILD(Label, noteLabel);  // what the number means

  void _OnOpen(const Args& args) override;
  void AddCount(int by) { Choose(sellNum + by); }
  void OnInputChange();
  void OnConfirmClick();
  void OnCancelClick() { CloseClick(); }

 protected:
  virtual int Most() const { return entry.thing.count; }
  virtual std::string Note() const { return ""; }
  virtual void Confirm() {}
  void Choose(int count);
  BagEntry entry;
  int sellNum = 1;
};

// Several items to use, or heroes to compose.
class UIBagBatchUse : public UICountPanel {
  int Most() const override;
  std::string Note() const override;
  void Confirm() override { entry.Use(sellNum); }
};
class UIBagMulSell : public UICountPanel {
  std::string Note() const override;
  void Confirm() override { entry.Sell(sellNum); }
};
// Makes one thing of several.
class UISynthesePanel : public UICountPanel {
  int Most() const override;
  std::string Note() const override;
  void Confirm() override { entry.Use(sellNum); }
};
