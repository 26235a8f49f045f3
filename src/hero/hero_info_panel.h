#pragma once
#include "hero/hero_attribute_page.h"
#include "hero/hero_awaken_page.h"
#include "hero/hero_growth_pages.h"
#include "hero/hero_places.h"
#include "hero/hero_upgrade_page.h"
#include "ui/slide_message.h"
#include "ui/tabs.h"

// The page of one of the player's heroes. Opened with: tab, hero key, order, and the keys of the heroes to leaf through; without
// those it leafs through all.
class UIHeroInfoPanel : public UIPanelCtrlBase {
 public:
  enum Tab { AttributePage, EquipmentPage, YuhunPage, UpgradePage, AwakenPage };
  CHILD(UITabCtrl, tabCtrl);
  CHILD(HeroInfoPanelAttributePage, attributePage);
  CHILD(HeroInfoPanelEquipmentPage, equipmentPage);
  CHILD(HeroPlacesPage, yuhunPage);  // soul gems
  CHILD(HeroInfoPanelUpgradePage, upgradePage);
  CHILD(HeroInfoPanelAwakenPage, awakenPage);
  CHILD(SceneObject, btnPrev);
  CHILD(SceneObject, btnNext);
  CHILD(SceneObject, heroLockedObj);
  CHILD(SceneObject, heroUnLockObj);
  CHILD(SceneObject, equipmentRedPoint);
  CHILD(SceneObject, heroSpecialLvUpRedPoint);
  CHILD(SceneObject, upgradeRedPoint);                 // on the tab of the next star
  CHILD(SceneObject, awakenRedPoint);                  // on the tab for awakening
  CHILD(SceneObject, strengthenRedPoint);              // the pool holds enough for a level
  CHILD(HeroInfoPanelStrengthenPage, strengthenPage);  // raises the hero by that
  CHILD(HeroInfoPanelAdvancePage, advancePage);        // shown instead when a step is next
  static inline Handle<UIHeroInfoPanel> instance;      // while it is open

  void OnCreate() override;
  void _OnOpen(const Args& args) override;
  void _OnClose() override;
  void SetDataByHeroKey(int64_t heroKey);
  void OnHeroAdvanced(Ptr<HeroAttributeBean> before, Ptr<HeroAttributeBean> after);
  void HeroStarUped(Ptr<HeroAttributeBean> before, Ptr<HeroAttributeBean> after);
  int64_t GetCurHeroKey() const { return curHeroData ? curHeroData->heroServerData->key : 0; }

  void OnPrevBtnClicked() { Leaf(-1); }
  void OnNextBtnClicked() { Leaf(1); }
  void OnHeroLockClick();
  void OnClickHelpBtn();
  void OnClickShareBtn();
  void OnClickRoomBtn();
  void CheckTabCanSelected(int index);
  void OnTabSelected(int index);
  void SelectPage(int pageIndex) { tabCtrl->SelectTab(pageIndex); }
  void OnSlide(EmSlideDirection way);  // a swipe over the hero leafs too
  void OnStrengthenClick();
  void OnStepsClick();  // changes between strengthenPage and advancePage
  void OnFatesClick();

 private:
  bool HasPage(int page) const;
  void EnableTabCtrl(int index, bool enable);
  int PlaceInList() const;
  void Leaf(int by);
  void OnHeroDataUpdated();
  void OnBagUpdated();
  void ShowPages();
  void OnReceiveHeroAdvancePreviewData(const Args& args);
  void OnAdvancePanelOpenLockSkill(const Args& args) { attributePage->OnAdvancePanelOpenLockSkill(args); }
  void OnAdvancePanelClose() { attributePage->OnAdvancePanelClose(); }
  void ShowGrowth(const Component* page);
  Ptr<HeroData> curHeroData;
  HeroListSortType CurrySortType = HeroListSortType::SortByPower;  // stays the same if the next opening names none
  std::vector<int64_t> heroListCache;
};
