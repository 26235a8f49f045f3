#pragma once
#include "player/vip_widgets.h"
#include "ui/awards.h"
#include "ui/panel.h"
#include "ui/slide_message.h"

// Shows the player's progress to the next VIP level.
class VipScoreCtrl : public Component {
 public:
  CHILD(UIVIPCtrl, curLevel);
  CHILD(UIVIPCtrl, nextLevel);
  CHILD(Label, vipScore);
  CHILD(Label, upgradeMoney);
  CHILD(ProgressBar, scoreSlider);
  void SetData();
};

// The advantages of a VIP level: its privileges, a reward for reaching it, a gift to buy once, and a gift for each day. The
// player can switch to other levels.
class UIVipPage : public Component {
 public:
  CHILD(Label, privilegeTitle);
  CHILD(ScrollView, textScrollView);
  CHILD(Label, privileges);
  CHILD(AwardGridCtrl, reachAwards);
  CHILD(SceneObject, reachCaption);
  CHILD(Label, originPrice);  // price of the gift that is sold once; offPrice is the price without the discount
  CHILD(Label, offPrice);
  CHILD(SceneObject, shopGift);  // hidden if the level has no such gift
  CHILD(AwardGridCtrl, shopGifAwardGrid);
  CHILD(SceneObject, dailyGift);
  CHILD(AwardGridCtrl, dailyGifAwardGrid);
  CHILD(Button, buyBtn);
  // Shown instead while the player hasn't reached the level; leads to the screen where levels are reached.
  CHILD(SceneObject, notBuyBtn);
  CHILD(Button, getBtn);
  CHILD(Label, getLabel);
  CHILD(SceneObject, prevBtn);
  CHILD(SceneObject, nextBtn);

  void Begin(int level);
  void OnPreBtnCliced() { Show(displayingLevel - 1); }
  void OnNextBtnCliced() { Show(displayingLevel + 1); }
  void OnSlide(EmSlideDirection way) { Show(displayingLevel + (way == EmSlideDirection::left ? 1 : -1)); }
  void OnBuyBtnClicked();
  void OnNotBuyBtnClicked();
  void OnGetBtnClicked();
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void Show(int level);
  void OnNews(const Args&) { Show(displayingLevel); }
  int displayingLevel = 0;
};
