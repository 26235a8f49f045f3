/*
 * Keeps the latest message about the comeback reward and presents it in a panel. Welcome is tried
 * when the message arrives and again through showWaitingGifts, since it does nothing outside the
 * city. The panel reads the stored message, and claiming sends back the id of its bean.
 */
#include "commerce/gifts/comeback.h"

#include "city/level_manager_city.h"
#include "commerce/activity/activity_requests.h"
#include "commerce/gifts/ids.h"
#include "commerce/gifts/stage_gift.h"
#include "core/per_player.h"
#include "player/new_offers.h"
#include "scene/game_state.h"
#include "ui/awards.h"
#include "ui/panel.h"

namespace {
struct Comeback {
  Ptr<GC_Comeback_Role_Msg> told;
  bool isShown = false;  // the reward is only presented once, even if the player doesn't take it
};
PerPlayer<Comeback> comeback;

void Welcome() {
  if (comeback->told && comeback->told->status == 1 && !comeback->isShown && Main::IsInCity())
    LevelManagerCity::ShowInTurn(UIPanelDefine::OperationComebackRolePanel);
}
}  // namespace
void OperationActivityDataCenter::ReceiveComebackRole(Ptr<GC_Comeback_Role_Msg> message) {
  *comeback = {std::move(message)};
  // A new message has also reset isShown. An open panel is refreshed in place, which closes it if
  // the status is now 0; otherwise the new reward may be presented.
  auto* scene = UIPanelManagerLocal::instance.Get();
  auto* panel = scene ? scene->TryGetPanel(UIPanelDefine::OperationComebackRolePanel) : nullptr;
  if (panel && panel->isUIActive())
    panel->Owner().Tell("SetAwardData");
  else
    Welcome();
}
ANSWERS(showWaitingGifts, [] {
  StageGifts::OfferAtLogin();
  Welcome();
});
MESSAGES(ComebackGCMessage);
void ComebackGCMessage::CollectObservers() { On(OperationActivityDataCenter::ReceiveComebackRole); }

class UIOperationComebackRolePanel : public UIPanelCtrlBase {
 public:
  CHILD(AwardGridCtrl, awardGridCtrl);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    SetAwardData();
  }
  void SetAwardData() {
    auto& told = comeback->told;
    // Set before the early return, so a panel that closes at once also counts as shown.
    comeback->isShown = true;
    if (!told || told->status == 0) return ClosePanel();  // the reward may have gone while the panel waited for its turn
    awardGridCtrl->ShowAwards(told->bean.list);
  }
  void OnGetAwardClicked() {
    if (auto& told = comeback->told) ActivityCGMessage::CG_Comeback_Role(told->bean.id, true);
  }
};
COMPONENT(UIOperationComebackRolePanel, UIPanelCtrlBase, SetAwardData, OnGetAwardClicked);
PANEL(UIOperationComebackRolePanel, UIPanelDefine::OperationComebackRolePanel);
