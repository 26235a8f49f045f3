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

static PerPlayer<Ptr<GC_Comeback_Role_Msg>> comebackRoleMsg;
static void Welcome() {
  auto& told = *comebackRoleMsg;
  auto* scene = UIPanelManagerLocal::instance.Get();
  if (!told || !scene || !Main::IsInCity()) return;
  if (told->status == 1) LevelManagerCity::ShowInTurn(UIPanelDefine::OperationComebackRolePanel);
  if (told->status == 0) scene->ClosePanel(UIPanelDefine::OperationComebackRolePanel);
}
void OperationActivityDataCenter::ReceiveComebackRole(Ptr<GC_Comeback_Role_Msg> message) {
  *comebackRoleMsg = std::move(message);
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
    if (auto& told = *comebackRoleMsg) awardGridCtrl->ShowAwards(told->bean.list);
  }
  void OnGetAwardClicked() {
    if (auto& told = *comebackRoleMsg) ActivityCGMessage::CG_Comeback_Role(told->bean.id, true);
  }
};
COMPONENT(UIOperationComebackRolePanel, UIPanelCtrlBase, OnGetAwardClicked);
PANEL(UIOperationComebackRolePanel, UIPanelDefine::OperationComebackRolePanel);
