#include <deque>

#include "city/function_button.h"
#include "city/ids.h"
#include "city/main_city_panel.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/per_player.h"
#include "core/players_words.h"
#include "core/text.h"
#include "host/android_intraction.h"
#include "player/functions.h"
#include "player/player_face.h"
#include "player/role_data_center.h"
#include "scene/arrival.h"
#include "social/red_packets/ids.h"
#include "social/red_packets/red_packets.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"
#include "ui/panel.h"
#include "ui/red_points.h"
#include "ui/rolling_list.h"

using NorvikLocalization::Get;

namespace {
struct LevelPacket {
  GC_FeeLv_Info_Msg told;
};
PerPlayer<LevelPacket> packet;
OFFERED(Functions::LevelRedPacket,
        packet->told.isOpen == 1 && RoleDataCenter::Info().lv < StaticDataCenter::GetConstVO()->commerce.chargeFeeClose);
WHEN_OPENED(Functions::LevelRedPacket, AskUntilTold([] { return ChargefeeCGMessage::CG_FeeLv_Info(false); }));

void ShowLevelRedPacket(const GC_FeeLv_Info_Msg& message) {
  packet->told = message;
  MainCityUIPanel::RefreshOffers();
  auto* panel = UIPanelManagerLocal::instance
                    ? UIPanelManagerLocal::instance->TryGetPanel(UIPanelDefine::UIGetLevelCashRedPacketPanel)
                    : nullptr;
  bool isSeen = panel && panel->isUIActive(), isWaiting = message.isOpen == 1 && !message.feeCode.empty() && !isSeen;
  if (isSeen) panel->Owner().Tell("Show");
  RedPointManager::Publish("LevelRedPacket", isWaiting);
  if (isWaiting)  // lights the dots of the activities too, unless the server has lit them
    for (auto* key : {"OperationActivity", "OperationActivity2603", "OperationActivity2605", "OperationActivity2607"})
      if (!RedPointManager::HasServerPoints(key)) RedPointManager::Publish(key, 1);
}
// Codes that the player hasn't seen. Each is worth money and is sent only once, so it is kept until the player has closed it.
PerPlayer<std::deque<Ptr<GC_FeeRmb_Info_Msg>>> codes;
void ShowCodes() {
  WhenArrived([] {
    if (!codes->empty()) OpenPanel(UIPanelDefine::UIGetCashRedPacketPanel, true);
  });
}
// Waits a frame, as a scene change first closes all screens and only then counts as one.
Routine ShowCodesAgain() {
  co_await NextFrame();
  ShowCodes();
}
void GC_FeeRmb_Info(const Ptr<GC_FeeRmb_Info_Msg>& message) {
  codes->push_back(message);
  ShowCodes();
}
}  // namespace
MESSAGES(CashPacketGCMessage);
void CashPacketGCMessage::CollectObservers() {
  On(GC_FeeRmb_Info);
  On(ShowLevelRedPacket);
}

class UIRedPacketOpenItemName : public UICirculationRollingListItemBase {
 public:
  CHILD(Label, nameLabel);
  void SetData(int index, const Value& list) override {
    auto& one = std::any_cast<const std::vector<RoleFeeLvBean>&>(list)[static_cast<size_t>(index)];
    nameLabel->markup = false;
    auto cash = MUtils::Format("{0:0.00}", one.feeRoleCast / 100.);
    nameLabel->SetText(Str(one.feeRoleName, "   ", Get("Cash_LevelCurrencyNum", cash)));
  }
};
COMPONENT(UIRedPacketOpenItemName, UICirculationRollingListItemBase);

// Shows a code for real money, or what the player still needs for it. Opened with true it shows the codes from other players'
// purchases one after another, otherwise the code for the player's level.
class UIRedPacketOpenCashPanel : public UIPanelCtrlBase {
 public:
  CHILD(PlayerFaceCtrl, giver);
  CHILD(Label, ownName);
  CHILD(SceneObject, goCDKGroup);
  CHILD(Label, cashCDKey);
  CHILD(SceneObject, goLevelLimitTip);
  CHILD(Label, levelRedPacketTips);
  CHILD(Label, levelRedPacketCount);
  CHILD(UICirculationRollingList, rollList);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    isGiven_ = args.Get<bool>(0);
    if (!isGiven_) AskUntilTold(*this, [] { return ChargefeeCGMessage::CG_FeeLv_Info(true); });
    Show();
  }
  void CloseClick() override {
    if (isGiven_ && !codes->empty()) codes->pop_front();
    isGiven_ && !codes->empty() ? Show() : UIPanelCtrlBase::CloseClick();
  }
  void _OnClose() override {
    UIPanelCtrlBase::_OnClose();
    if (isGiven_ && !codes->empty()) ShowCodesAgain();  // a scene change has closed the screen, so it opens again
  }
  void Show() {
    given_ = isGiven_ && !codes->empty() ? codes->front() : nullptr;
    auto& code = Code();
    goCDKGroup->SetActive(!code.empty());
    goLevelLimitTip->SetActive(code.empty());
    cashCDKey->SetText(code);
    giver->Owner().SetActive(given_ != nullptr);
    if (given_) giver->Show({given_->uid, given_->roleName, given_->headIcon, 0, given_->lv, given_->vipLv});
    ownName->SetText(given_ ? Get("RedPacket_Receive_Tip", MUtils::Literal(given_->roleName)) : "");
    levelRedPacketTips->SetText(given_ ? Get("Charge_Cash_InputToReceive")
                                       : Get("Cash_InputToReceive", StaticDataCenter::GetConstVO()->commerce.chargeFeeClose));
    levelRedPacketCount->SetText(given_ ? "" : Get("Cash_Receivers", packet->told.feeRoleNum));
    rollList->SetList(given_ ? std::vector<RoleFeeLvBean>() : packet->told.roleFeeLvList);
  }
  void CopyAndGoToWeChat() {
    AndroidIntraction::CopyText(Code());
    Tip("RoleDetail_button_CopyUID_OK");
    AndroidIntraction::OpenWeiXin();
  }

 private:
  const std::string& Code() const { return given_ ? given_->feeCode : packet->told.feeCode; }
  bool isGiven_ = false;
  Ptr<GC_FeeRmb_Info_Msg> given_;
};
COMPONENT(UIRedPacketOpenCashPanel, UIPanelCtrlBase, Show, CopyAndGoToWeChat);
PANEL(UIRedPacketOpenCashPanel, UIPanelDefine::UIGetCashRedPacketPanel, UIPanelDefine::UIGetLevelCashRedPacketPanel);
