#pragma once
#include "hero/hero_attribute_page.h"

// The page of one of the player's heroes. Opened with: tab, hero key, order, and the keys of the heroes to leaf through; without
// those it leafs through all.
class UIHeroInfoPanel : public UIPanelCtrlBase {
 public:
  CHILD(HeroInfoPanelAttributePage, attributePage);
  CHILD(SceneObject, btnPrev);
  CHILD(SceneObject, btnNext);
  CHILD(SceneObject, heroLockedObj);
  CHILD(SceneObject, heroUnLockObj);
  static inline Handle<UIHeroInfoPanel> instance;  // while it is open

  void _OnOpen(const Args& args) override;
  void _OnClose() override;
  void SetDataByHeroKey(int64_t heroKey);
  void OnHeroAdvanced(Ptr<HeroAttributeBean> before, Ptr<HeroAttributeBean> after);
  int64_t GetCurHeroKey() const { return curHeroData ? curHeroData->heroServerData->key : 0; }

  void OnPrevBtnClicked() { Leaf(-1); }
  void OnNextBtnClicked() { Leaf(1); }
  void OnHeroLockClick();

 private:
  int PlaceInList() const;
  void Leaf(int by);
  void OnHeroDataUpdated();
  void OnBagUpdated() { attributePage->RefreshCosts(); }
  void OnReceiveHeroAdvancePreviewData(const Args& args);
  Ptr<HeroData> curHeroData;
  std::vector<int64_t> heroListCache;
};
