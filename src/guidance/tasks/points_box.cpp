/*
 * Draws a points box in its current state and, on a tap, opens a panel that lists its contents.
 * SetInfo packs the rewards, the status and the claim callback into opens_, and _OnOpen reads them
 * back by position, so the order 0, 1, 2 must stay the same on both sides.
 */
#include "guidance/tasks/points_box.h"

#include "core/localization.h"
#include "guidance/tasks/ids.h"
#include "ui/awards.h"

COMPONENT(UIDailyTaskBox, Component, OnBoxClick);

void UIDailyTaskBox::SetInfo(int points, BoxStaus status, const Rewards& rewards, VoidDelegate claim) {
  awardedObj->SetActive(status == BoxStaus::Opened);
  canReceivedEffect->SetActive(status == BoxStaus::CanOpen);
  // Compares with the status of the previous call, so status_ may only be updated after this line.
  // A box that is Opened at its first SetInfo plays nothing, because status_ starts as none.
  if (status_ == BoxStaus::CanOpen && status == BoxStaus::Opened) openEffect->Play();
  status_ = status;
  numLabel->SetText(points);
  reward->Owner().SetActive(!rewards.empty());
  if (!rewards.empty()) {
    auto& first = rewards.front();
    reward->SetInfo(first.rewardId, first.rewardKind, first.rewardCount);
    if (!reward->lblNumber->text.empty()) reward->lblNumber->SetText("x" + reward->lblNumber->text);
  }
  opens_ = Args::Of(rewards, status, std::move(claim));
}
void UIDailyTaskBox::OnBoxClick() { OpenPanel(UIPanelDefine::DailyTaskBoxAwardPanel, opens_); }

// Shows the contents of a box that opens with points, and a button to claim them. Opened with the Rewards, a BoxStaus, and a
// VoidDelegate that claims them.
class UIDailyTaskBoxAwardPanel : public UIPanelCtrlBase {
 public:
  CHILD(SceneObject, btnGetAward);
  CHILD(Label, lblCanNotGetAward);  // says why the box can't be claimed
  CHILD(AwardGridCtrl, awardGrid);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    auto status = args.Get<BoxStaus>(1);
    claim_ = args.Get<VoidDelegate>(2);
    btnGetAward->SetActive(status == BoxStaus::CanOpen);
    lblCanNotGetAward->Owner().SetActive(status == BoxStaus::Opened || status == BoxStaus::close);
    lblCanNotGetAward->SetText(NorvikLocalization::Get(status == BoxStaus::Opened ? "FB_Award_AlreadyGet" : "FB_Award_NotReach"));
    awardGrid->ShowAwards(args.Get<Rewards>(0));
  }
  void OnBtnGetAwardClick() {
    // The callback may be empty; the panel closes either way.
    if (claim_) claim_();
    CloseClick();
  }

 private:
  VoidDelegate claim_;
};
COMPONENT(UIDailyTaskBoxAwardPanel, UIPanelCtrlBase, OnBtnGetAwardClick);
PANEL(UIDailyTaskBoxAwardPanel, UIPanelDefine::DailyTaskBoxAwardPanel);
