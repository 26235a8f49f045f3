#pragma once
#include "core/common_define.h"
#include "engine/hook.h"
#include "staticdata/shared/reward.h"
#include "ui/buttons.h"
#include "ui/images.h"
#include "ui/panel.h"
#include "ui/particle_effects.h"

// How much the player owns of something, always up to date.
class UIMoneyCtrl : public Component {
 public:
  CHILD(UIImageCtrl, moneyIcon);
  CHILD(Label, moneyNum);
  CHILD(UIButton3, moneyAddButton);  // leads to where more can be had

  void InitMoney(int type, int itemId = 0);  // an EItemType
  void Reset();                              // shows nothing
  void OnAddBtnClicked();
  void OnShowMoneyTips();
  void OnClick() { OnShowMoneyTips(); }

  int moneyType = 0, itemID = 0;

  // The amount up to which energy refills by itself. The player's role installs it.
  static inline Hook<int()> energyCap;

 private:
  void ShowMoney(const Args&);
};

// The money bar over the topmost panel that asks for it: silver, diamonds and the panel's own currency.
class UIMoneyPanel : public Component {
 public:
  TEMPLATE(UIMoneyCtrl, slot);
  CHILD(Grid, slots);
  CHILD(UIParticleEffect, yuanBaoEffect);  // bursts on the slot into which something flies
  CHILD(UIParticleEffect, yinLiangEffect);
  CHILD(SceneObject, diamondGainEffect);  // glints on a slot each time it is switched on
  CHILD(SceneObject, coinGainEffect);

  // Changes the money that an open panel shows. At first its template says it, with showMoney and moneyType.
  static void ShowMoney(UIPanelCtrlBase* panel, int thirdType = 0, int itemId = 0) {
    ShowMoney(panel, KindsWith(thirdType, itemId));
  }
  static void ShowMoney(UIPanelCtrlBase* panel, std::vector<MoneyKind> kinds);
  // Up to three kinds in place of silver and diamonds; 0 is none.
  static void ShowMoneyCustom(UIPanelCtrlBase* panel, int firstType, int firstItemId, int secondType, int secondItemId,
                              int thirdType, int thirdItemId);
  static void HideMoney(UIPanelCtrlBase* panel);
  static void Follow();  // called whenever panels open or close

  // Diamonds and silver burst on their slot and fly into it.
  static void PlayYuanBaoEffect() { PlayGain(ItemKinds::Diamond); }
  static void PlayYinLiangEffect() { PlayGain(ItemKinds::Silver); }
  // Only the flight, without the burst before it.
  static void PlayYuanBaoMoveEffect() { PlayMove(ItemKinds::Diamond); }
  static void PlayYinLiangMoveEffect() { PlayMove(ItemKinds::Silver); }
  static void HideAllEffect();  // bursts and glints
  // Only a glint on the slot.
  static void PlayDiamondEffect() { PlayGlint(ItemKinds::Diamond); }
  static void PlayCoinEffect() { PlayGlint(ItemKinds::Silver); }

 private:
  static std::vector<MoneyKind> KindsWith(int thirdType, int itemId = 0);
  static UIMoneyCtrl* SlotOf(int type);  // null while it isn't seen
  static void PlayGain(int type);
  static void PlayMove(int type);
  static void PlayGlint(int type);
  void Show(const std::vector<MoneyKind>& kinds);
  static inline Handle<UIMoneyPanel> instance;
  Handle<UIPanelCtrlBase> shownFor_;
  std::vector<Handle<UIMoneyCtrl>> slots_;
};

// Asks whether to spend, or where to go for more.
class UIMoneyTipsPanel : public UIPanelCtrlBase {
 public:
  enum ENoticType { CoinLess = 1, GoldLess, CoinEnough, GoldEnough };  // Coin is silver, Gold is diamonds
  static void ShowPanel(ENoticType noticType, int costNum, VoidDelegate sure = nullptr, bool showCheckBtn = false);

  CHILD(Label, contentLabel);
  CHILD(Toggle, checkButton);
  CHILD(Label, okLabel);
  void _OnOpen(const Args& args) override;
  void Sure();
  void Cancel() { CloseClick(); }

 private:
  ENoticType kind_ = CoinLess;
  VoidDelegate sure_;
};
