#pragma once
#include "hero/hero_growth.h"
#include "hero/hero_portrait.h"
#include "ui/panel.h"
#include "ui/red_points.h"
#include "ui/super_grid.h"
#include "ui/tabs.h"

class HeroListItemCtrl : public UISuperGridCell<Ptr<HeroData>> {
 public:
  CHILD(HeroPortraitCtrl, portrait);
  OPTIONAL_CHILD(SceneObject, hasStrongArtifactOrEquip);  // something can be done for the hero
  void Show() override {
    portrait->SetPortrait(*data);
    if (hasStrongArtifactOrEquip)
      hasStrongArtifactOrEquip->SetActive(RedPointManager::IsShowRedPoint() && HeroDataCenter::IsToBeRaised(*data));
  }
  void OnChooseBtnClicked() { CallAbove(*this, "OnHeroChosen", Store(this)); }  // in lists with a button for choosing
};

// All heroes that the player owns: by camp, in one of four orders. Opened with true it offers nothing but the heroes.
class UIHeroPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, heroListGrid);
  TEMPLATE(HeroListItemCtrl, heroCell);
  CHILD(UITabCtrl, tableCtrl);  // a tab for each camp; the one that is on takes all camps back when it is touched
  CHILD(SceneObject, emptyObj);
  CHILD(SceneObject, RetrieveBtn);
  CHILD(SceneObject, BookBtn);
  CHILD(SceneObject, BagAddBtn);
  CHILD(SceneObject, SortListObj);
  CHILDREN(SceneObject, select, 4);  // marks the order
  CHILD(Label, SortLab);
  CHILD(Label, HeroBagNumLab);

  void _OnOpen(const Args& args) override;
  void OnTabSelected(int index);
  void OnClickSortListBtn();
  void OnClickSortBtn(int order);
  void OnHeroListItemClicked(HeroListItemCtrl* item);
  void OpenUIRetrievePanel();
  void OnClickHandBookBtn();
  void OnClickAddBagNum();

 private:
  void RefreshHeroList();
  void RefreshHeroBagNum();
  int SelectCamp = 0;  // 0: all
  HeroListSortType CurrySortType = HeroListSortType::SortByPower;
  HeroDataCenter::HeroList curryDataList;
};
