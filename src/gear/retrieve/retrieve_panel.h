#pragma once
#include "gear/retrieve/retrieve_ways.h"
#include "ui/awards.h"
#include "ui/panel.h"
#include "ui/super_grid.h"
#include "ui/tabs.h"

// A thing that could go on the altar. The chosen ones are marked.
class UIChooseEquipItem : public UISuperGridCell<ItemInfo> {
 public:
  CHILD(UIIconCtrl, iconCtrl);
  CHILD(Label, labelName);
  CHILD(Label, labelLevel);
  CHILD(Label, refineLv);
  CHILD(SceneObject, equipFlag);      // a hero wears it, or something else keeps it from being chosen
  CHILD(SceneObject, exploringMark);  // a hero is away in a dispatch room
  CHILD(SceneObject, toggle);
  void Show() override;
};

// A place on the altar. A tap takes away what is there.
class UIRetrieveItem : public Component {
 public:
  CHILD(UIIconCtrl, iconCtrl);
  CHILD(SceneObject, add);  // shown while the place is empty
  CHILD(Label, lv);         // empty for fragments
  void SetBaseData(std::optional<ItemInfo> item);
  void OnClick() { CallAbove(*this, "OnItemDeleteBtnClick", Store(this)); }
  std::optional<ItemInfo> itemInfo;
};

// The altar, where the player breaks up heroes and gear, or resets them. Opened with the index of a tab (0 if there is none).
class UIRetrievePanel : public UIPanelCtrlBase {
 public:
  CHILD(UITabCtrl, tabCtrl);
  CHILD(UITabCtrl, tabCtrlCamp);  // for heroes: all, and those of a camp
  CHILDREN(UIRetrieveItem, useList, 6);
  CHILD(UISuperGrid, grid);
  TEMPLATE(UIChooseEquipItem, chooseItem);
  CHILD(SceneObject, emptyObj);
  CHILD(Label, countLabel);
  CHILD(Label, heroCountLbl);  // how many heroes can be chosen, and how many the player has
  CHILD(Label, nullRoot);      // explains this way until the player has chosen something
  CHILD(AwardGridCtrl, resetGainGrid);
  CHILD(SceneObject, costObj);
  CHILD(Label, costLabel);
  CHILD(UIIconCtrl, herosoulIcon);  // the main thing that is gained, and below how much of it the player has
  CHILD(Label, herosoulLabel);
  CHILD(SceneObject, AltarShopBtn);

  void _OnOpen(const Args& args) override;
  void _OnClose() override;
  void OnTabSelected(int index);
  void OnCampTypeSelect(int index);
  void OnItemCheckClick(UIChooseEquipItem* cell);
  void OnItemDeleteBtnClick(UIRetrieveItem* place);
  void OnAddBtnClick();
  void OnDoBtnClick();
  void OnHelpClick();
  void OnJumpClick();
  void AddEquip(int64_t equipKey);  // puts the piece into the first place
  void Clear();

 private:
  const RetrieveWay& Way() const { return RetrieveWays()[static_cast<size_t>(std::max(0, tabCtrl->curSelect))]; }
  std::vector<ItemInfo> Chosen() const;
  int Cost() const;
  RewardSlot Gained() const;
  bool UsesHeroes() const;
  int64_t CountUnchosen() const;  // how many things in the list aren't chosen
  bool SplitsEquipment() const { return Way().itemType == ERetrieveItemType::Equip && Way().type == ERetrieveType::Split; }
  // Identifies a thing in the lists. The server may give equal pieces one key, whether heroes wear them or not.
  using Thing = std::pair<int64_t, int64_t>;  // the thing's key and that of the hero who wears it
  static Thing ThingOf(const ItemInfo& item) { return {item.key, item.heroKey}; }
  std::span<std::optional<Thing>> Places() { return std::span(places_).first(static_cast<size_t>(Way().most)); }
  bool IsChosen(const Thing& thing) const { return std::ranges::count(places_, thing) > 0; }
  void Choose(const Thing& thing);    // for the first free place
  bool Unchoose(const Thing& thing);  // false: it wasn't there
  void Refresh() { Fill(false); }
  void Fill(bool fromTheStart);
  void PlaceFirst();
  std::array<std::optional<Thing>, 6> places_;  // the chosen things; one that is taken away leaves its place free
  int camp_ = 0;                                // 0: all
};

// Shows what will come back, and asks whether to go on. Opened with a title, an ERetrieveType, an ERetrieveItemType, the things
// and what it costs in diamonds.
class UIRetrieveResultPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, title);
  CHILD(AwardGridCtrl, awardGrid);
  CHILD(Label, costLabel);
  CHILD(SceneObject, confirmGroup);  // asks the player a second time before something precious is given up
  CHILD(Toggle, confirmToggle);
  CHILD(Button, btnConfirm);

  void _OnOpen(const Args& args) override;
  void OnConfirmClick();
  void OnToggle(bool agrees) { btnConfirm->SetInteractable(agrees); }

 private:
  void ShowRewards(const Args& args);
  void OnDone(const Args& args);
  ERetrieveType type = ERetrieveType::Split;
  ERetrieveItemType itemType = ERetrieveItemType::Hero;
  std::vector<SmelterInfo> smelterList;
  int costNum = 0;
  Asked asked_;  // the request to break up or reset the things
};
