#include "commerce/gifts/comeback.h"

#include "commerce/activity/activity_requests.h"
#include "commerce/gifts/ids.h"
#include "ui/awards.h"
#include "ui/panel.h"

static void GC_Comeback_Role(Ptr<GC_Comeback_Role_Msg> message) {
  auto* scene = UIPanelManagerLocal::instance.Get();
  if (!scene) return;
  if (message->status == 1)
    scene->OpenPanel(UIPanelDefine::OperationComebackRolePanel, Args::Of(message));
  else
    scene->ClosePanel(UIPanelDefine::OperationComebackRolePanel);
}
MESSAGES(ComebackGCMessage);
void ComebackGCMessage::CollectObservers() { On(10070, GC_Comeback_Role); }

class UIOperationComebackRolePanel : public UIPanelCtrlBase {
 public:
  CHILD(AwardGridCtrl, awardGridCtrl);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    told_ = args.Get<Ptr<GC_Comeback_Role_Msg>>(0);
    if (told_) awardGridCtrl->ShowAwards(told_->bean.list);
  }
  void OnReceiveBtnClick() {
    if (told_) ActivityCGMessage::CG_Comeback_Role(told_->bean.id, true);
  }

 private:
  Ptr<GC_Comeback_Role_Msg> told_;
};
COMPONENT(UIOperationComebackRolePanel, UIPanelCtrlBase, OnReceiveBtnClick);
PANEL(UIOperationComebackRolePanel, UIPanelDefine::OperationComebackRolePanel);
