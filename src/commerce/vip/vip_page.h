#pragma once
#include "player/vip_widgets.h"
#include "ui/awards.h"
#include "ui/panel.h"
#include "ui/slide_message.h"

// How far the player is from the next VIP level.
class VipScoreCtrl : public Component {
 public:
  CHILD(UIVIPCtrl, curLevel);
  CHILD(UIVIPCtrl, nextLevel);
  CHILD(Label, vipScore);
  CHILD(Label, upgradeMoney);
  CHILD(ProgressBar, scoreSlider);
  void SetData();
};

// What a VIP level brings: its privileges, a reward for reaching it, a gift to buy once and one for each day. The player turns
// over from level to level.
class UIVipPage : public Component {
 public:
  CHILD(Label, privilegeTitle);
  CHILD(ScrollView, textScrollView);
  CHILD(Label, privileges);
  CHILD(AwardGridCtrl, reachAwards);
  CHILD(SceneObject, reachCaption);
  CHILD(Label, originPrice);  // of the gift that is sold once, and what it costs otherwise
  CHILD(Label, offPrice);
  CHILD(SceneObject, shopGift);  // gone where a level has none
  CHILD(AwardGridCtrl, shopGifAwardGrid);
  CHILD(SceneObject, dailyGift);
  CHILD(AwardGridCtrl, dailyGifAwardGrid);
  CHILD(Button, buyBtn);
  CHILD(SceneObject, notBuyBtn);  // in its place while the player hasn't reached the level: leads to where levels are had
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
