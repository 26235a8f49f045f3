#include "core/localization.h"
#include "core/notices.h"
#include "player/ids.h"
#include "player/stamina.h"
#include "ui/ask_until_told.h"
#include "ui/countdown.h"
#include "ui/panel.h"

// The free meals. Shows when the next meal is served, and lets the player eat it.
class UIStrengthRaisePanel : public UIPanelCtrlBase {
 public:
  CHILD(SceneObject, meal);  // visible while a meal is served
  CHILD(SceneObject, wait);
  CHILD(UICountDownTimer, countDown);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    meal->SetActive(false);
    wait->SetActive(false);
    Follow(EmDataType::STRENGTH_RAISE_FEEDBACK, &UIStrengthRaisePanel::StrengthRaiseFeedBack);
    Follow(EmDataType::STRENGTH_RAISE_COUNTDOWN, &UIStrengthRaisePanel::StrengthRaiseCountDown);
    AskUntilTold(*this, [] { return PhysicalCGMessage::CG_Get_Count_Down(0, true); });
  }
  void OnEatClick() {
    PhysicalCGMessage::CG_Free_Add_Physical(true).Then([] {
      // Asks for the next meal; this also clears the red dot when the player came too late.
      PhysicalCGMessage::CG_Get_Count_Down(0, true);
    });
  }

 private:
  void StrengthRaiseCountDown(const Args& args) {
    if (args.empty()) return;
    auto left = args.Get<Ptr<GC_Get_Count_Down_Msg>>(0)->countDown.Left();
    ShowMeal(left <= 0);
    if (left > 0) countDown->StartCountDown(left, Bound(this, [this] { ShowMeal(true); }));
  }
  void ShowMeal(bool isReady) {
    meal->SetActive(isReady);
    wait->SetActive(!isReady);
  }
  void StrengthRaiseFeedBack(const Args& args) {
    if (args.empty()) return;  // the event is an old one, from an earlier meal
    Tip("strengthRaisePrompt");
    CloseClick();
  }
};
COMPONENT(UIStrengthRaisePanel, UIPanelCtrlBase, OnEatClick);
PANEL(UIStrengthRaisePanel, UIPanelDefine::StrengthRaisePanel);
