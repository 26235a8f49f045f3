/*
 * Computes the gold of the three types, turns the server's two replies into data events and shows
 * them in a panel. Opening the panel asks for the state, and its reply fills the panel. After a
 * take, whether accepted or refused, the panel asks again, so the buttons and the timer follow
 * what the server says and not a local count.
 */
#include "commerce/metallurgy/gold_metallurgy.h"

#include "commerce/metallurgy/ids.h"
#include "core/localization.h"
#include "core/text.h"
#include "net/data_bus.h"
#include "player/role_data_center.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/shared/role.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"
#include "ui/buttons.h"
#include "ui/countdown.h"
#include "ui/ids.h"
#include "ui/panel.h"
#include "ui/purse.h"

// The entries are in the order of the request types: free, first, second. An unknown level gives
// three zeros, while an unknown VIP level only loses the bonus.
std::array<int64_t, 3> GoldOf(int level, int vipLevel) {
  auto row = PlayerExpTemplateVODataCenter::GetTemplateVO(level);
  if (!row) return {};
  auto vip = StaticDataCenter::GetVipPrivilegeTemplateVOByVipLv(vipLevel);
  // The bonus is in ten-thousandths: a base of 500 with a bonus of 2000 gives 500 + 100 = 600.
  // Multiplying first matters, as 2000 / 10000 alone would be 0 in whole numbers.
  auto with = [](int64_t base, int bonus) { return base + base * bonus / 10000; };
  return {with(row->getGold1, vip ? vip->gold1RewardRatio : 0), with(row->getGold2, vip ? vip->gold2RewardRatio : 0),
          with(row->getGold3, vip ? vip->gold3RewardRatio : 0)};
}

static void GC_Show_Goldmetallurgy(const GC_Show_Goldmetallurgy_Msg& told) {
  DynamicDataCenter::ReceiveSubData(EmDataType::Show_GoldmetallurgyData, told);
}
static void GC_Receive_Goldmetallurgy() { DynamicDataCenter::ReceiveSubData(EmDataType::Receive_GoldmetallurgyData); }
MESSAGES(GoldmetallurgyGCMessage);
void GoldmetallurgyGCMessage::CollectObservers() {
  On(GC_Show_Goldmetallurgy);
  // The handler takes no parameter, so the message type has to be named here.
  On<GC_Receive_Goldmetallurgy_Msg>(GC_Receive_Goldmetallurgy);
}

// Makes gold: a small amount for free from time to time, larger ones for diamonds.
class UIGoldMetallurgyPanel : public UIPanelCtrlBase {
 public:
  CHILD(SceneObject, uiContents);  // hidden until the server answers
  CHILDREN(Label, gold, 3);
  CHILDREN(UIButton3, buttons, 3);
  CHILDREN(Label, needDiamond, 2);
  CHILD(UICountDownTimer, timer);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    uiContents->SetActive(false);
    // Followed before Ask, so the reply finds its handler in place.
    Follow(EmDataType::Show_GoldmetallurgyData, &UIGoldMetallurgyPanel::OnReceiveShowGoldmetallurgy, false);
    Follow(EmDataType::Receive_GoldmetallurgyData, &UIGoldMetallurgyPanel::Ask, false);
    Follow(EmDataType::PLAYERINFO, &UIGoldMetallurgyPanel::ShowAmounts);  // a higher VIP level brings more
    Ask();
  }
  void OnFreeGoldClick() { Take(GoldmetallurgyCGMessage::Free); }
  void OnDiamondGold1Click() { Buy(GoldmetallurgyCGMessage::First, Prices()[0]); }
  void OnDiamondGold2Click() { Buy(GoldmetallurgyCGMessage::Second, Prices()[1]); }

 private:
  void Buy(GoldmetallurgyCGMessage::Type type, int price) {
    // Without enough diamonds the panel closes and nothing is sent.
    if (!CanPay({ItemKinds::Diamond, 0, price})) return CloseClick();
    Take(type);
  }
  void Take(GoldmetallurgyCGMessage::Type type) {
    GoldmetallurgyCGMessage::CG_Receive_Goldmetallurgy(type, true).IfRefused(Bound(this, &UIGoldMetallurgyPanel::Ask));
  }
  void Ask() {
    AskUntilTold(*this, [] { return GoldmetallurgyCGMessage::CG_Show_Goldmetallurgy(true); });
  }
  // Despite their names, these two rules are used as the diamond prices of the two larger amounts:
  // Buy checks them and needDiamond shows them.
  static std::array<int, 2> Prices() {
    auto& rules = StaticDataCenter::GetConstVO()->commerce;
    return {rules.freeGold1Num, rules.freeGold2Num};
  }
  void ShowAmounts() {
    auto amounts = GoldOf(RoleDataCenter::Info().lv, RoleDataCenter::Info().vipLv);
    // Text keys count from 1, so gold[0] uses the key that ends in 01.
    for (size_t i = 0; i < amounts.size(); ++i)
      gold[i]->SetText(NorvikLocalization::Get(Str("GoldHandUIpanel_tittle0", i + 1)) + MUtils::Format(" +{0}", amounts[i]));
  }
  void OnReceiveShowGoldmetallurgy(const Args& args) {
    auto told = args.Get<GC_Show_Goldmetallurgy_Msg>(0);
    uiContents->SetActive(true);
    ShowAmounts();
    for (size_t i = 0; i < needDiamond.size(); ++i) needDiamond[i]->SetText(Prices()[i]);
    // In button order. With 5000 ms left the free button is shut and the timer runs; at 0 the
    // button is open and the timer hidden.
    const bool open[] = {told.surplusTime <= 0, told.domondTimes2 > 0, told.domondTimes3 > 0};
    for (size_t i = 0; i < buttons.size(); ++i) buttons[i]->SetState(open[i]);
    timer->Owner().SetActive(told.surplusTime > 0);
    // The end of the countdown doesn't open the button itself but asks the server for the new
    // state.
    if (told.surplusTime > 0) timer->StartCountDown(told.surplusTime, Bound(this, &UIGoldMetallurgyPanel::Ask));
  }
};
COMPONENT(UIGoldMetallurgyPanel, UIPanelCtrlBase, OnFreeGoldClick, OnDiamondGold1Click, OnDiamondGold2Click);
PANEL(UIGoldMetallurgyPanel, UIPanelDefine::SystemGoldMetallurgyPanel);
