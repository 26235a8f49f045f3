#pragma once
#include "engine/ui/widgets.h"

// What some tabs stand for, whatever their place in the strip.
enum class EmTabIndices {
  None,
  ArenaShop = 100,
  ArenaJuniorShop,
  ArenaSeniorShop,
  ArenaTopShop,
  MysteriousShop = 200,
  ClubShop = 300,
  ClubRecom = 501,
  ClubCreate,
  ClubSearch
};

// One tab. It shows its page while it is selected.
class UITabCellCtrl : public Component {
 public:
  SETTING(EmTabIndices, cellIndex, EmTabIndices::None);
  OPTIONAL_CHILD(SceneObject, imgNormal);
  OPTIONAL_CHILD(SceneObject, imgSelected);
  OPTIONAL_CHILD(SceneObject, attachedPage);
  OPTIONAL_CHILD(Label, title);
  int index = 0;
  void Select(bool bBeSelected);
  void OnClick();
};

// A strip of tabs: its children, from a template or named by the panel, which hears of each choice:
//
//   CHILD(UITabCtrl, tabs);
//   ...
//   tabs->SetTabs({{"Heroes", heroPage}, {"Skins", skinPage}});
//   void OnTabSelected(int index);    // an operation; only if the panel has more to do than show the page
class UITabCtrl : public Component {
 public:
  OPTIONAL_CHILD(SceneObject, _HandleObj);  // is told; without one, the nearest component above that has the operation
  SETTING(std::string, _HandleFunName, "OnTabSelected");
  SETTING(std::string, _CheckFunName, "CheckTabCanSelected");
  SETTING(bool, bConditionTab, false);  // a tap only calls _CheckFunName, whose handler may call SelectTab
  SETTING(bool, InitSelected, true);    // the first tab is on at the start; nobody is told
  TEMPLATE(UITabCellCtrl, tab);         // for SetTabs

  struct Tab {
    std::string title;
    SceneObject* page = nullptr;
  };
  void SetTabs(const std::vector<Tab>& tabs);

  void SelectTab(int index);
  void ReSelect() { SelectTab(curSelect); }
  void CancleAllCheck();
  void SetBtnVisable(int index, bool isShow);
  int GetCellStringIndex(int index) const;
  void OnCellClicked(int index);
  void OnCreate() override;

  std::vector<Handle<UITabCellCtrl>> cellList;
  int curSelect = -1;
  bool isAgain = false;  // the last choice was a touch on the tab that was on already; most panels ignore that

 protected:
  bool Has(int index) const { return index >= 0 && index < static_cast<int>(cellList.size()); }
  virtual void ShowSelected(int) {}  // for looks beyond the tabs' own; gets the index that was selected before

 private:
  void Select(int index, bool again);
  void Tell(const std::string& operation, int index);
  void Start();
  void Arrange();
};
