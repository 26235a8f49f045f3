#pragma once
#include "hero/bag/bag_entry.h"
#include "ui/item_icon.h"
#include "ui/panel.h"

// Asks for a number of things.
class UICountPanel : public UIPanelCtrlBase {
 public:
  OPTIONAL_CHILD(Label, chooseLabel);  // the question
  CHILD(UIIconCtrl, iconCtrl);
  CHILD(Label, nameLabel);
  CHILD(Label, ownNum);
  CHILD(TextInput, numberInput);
  CHILD(Label, noteLabel);  // explains the number

  void OnAddClick() { AddCount(1); }
  void OnAddTenClick() { AddCount(10); }
  void OnReduceClick() { AddCount(-1); }
  void OnReduceTenClick() { AddCount(-10); }
  // A button that is held down repeats its step, faster and faster.
  void OnPressAddClick(bool isPress) { Hold(isPress, 1); }
  void OnPressAddTenClick(bool isPress) { Hold(isPress, 10); }
  void OnPressReduceClick(bool isPress) { Hold(isPress, -1); }
  void OnPressReduceTenClick(bool isPress) { Hold(isPress, -10); }
  virtual void OnMaxClick() { Choose(Most()); }
  void Step() override;
  void OnInputChange();
  void OnConfirmClick();
  void OnCancelClick() { CloseClick(); }
  void OnCloseClick() { CloseClick(); }
  void OnClick() { CloseClick(); }

 protected:
  virtual void AddCount(int by) { Choose(sellNum + by); }
  void Ask(const RewardSlot& thing, int64_t owned, int first);
  virtual std::string NameOf(const CommonItemInfoBundle& thing) const;
  virtual std::string AskedFor(const CommonItemInfoBundle& thing) const { return NameOf(thing); }  // its name in the question
  void AskToBuy(const RewardSlot& thing, int first);  // thing.count: how many one purchase brings
  virtual int Most() const { return 0; }
  virtual std::string Note() const { return ""; }
  virtual bool CanConfirm() const { return true; }  // false: the player was told why, and the panel stays
  virtual void Confirm() {}
  void Choose(int count);
  int sellNum = 1;

 private:
  void Hold(bool isPress, int by);
  int pressOperateNum_ = 0;
  std::optional<double> pressedAt_;
};

// The same for a thing in the bag. Opened with its BagEntry.
class UIBagCountPanel : public UICountPanel {
 public:
  void _OnOpen(const Args& args) override;

 protected:
  virtual int64_t Owned() const { return entry.thing.count; }
  std::string NameOf(const CommonItemInfoBundle& thing) const override { return thing.myName; }
  int Most() const override { return entry.thing.count; }
  BagEntry entry;
};

// Asks how many items to use, or how many heroes to compose.
class UIBagBatchUse : public UIBagCountPanel {
  std::string AskedFor(const CommonItemInfoBundle& thing) const override {
    return entry.fragments ? thing.myName : UICountPanel::NameOf(thing);
  }
  int MaxUseNum() const;  // how many the player may use at a time
  int Most() const override;
  std::string Note() const override;
  bool CanConfirm() const override;
  void Confirm() override;
};
class UIBagMulSell : public UIBagCountPanel {
  std::string Note() const override;
  void Confirm() override { entry.Sell(sellNum); }
};
// Makes new things, each of several equal ones.
class UISynthesePanel : public UIBagCountPanel {
  std::string NameOf(const CommonItemInfoBundle& thing) const override { return UICountPanel::NameOf(thing); }
  std::string AskedFor(const CommonItemInfoBundle& thing) const override;
  int64_t Owned() const override { return BagDataCenter::GetItemNumByID(entry.thing.id); }  // in all stacks
  int Most() const override;
  std::string Note() const override;
  void Confirm() override { entry.Use(sellNum); }
};
