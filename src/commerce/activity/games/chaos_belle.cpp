/*
 * Shows the goals of the activity as boxes and lets the player take their rewards. The server's
 * list travels through the data center to RefreshChaosBelleInfo, which puts the goal that asks for
 * both purchases and spending in the middle, those for purchases on the left and those for
 * spending on the right. The goals reached on each side decide where its guest stands. The buttons
 * act on one chosen box, so whatever changes a goal has to end with Choose to bring them up to
 * date.
 */
#include "commerce/activity/games/chaos_belle.h"

#include "city/function_button.h"
#include "city/ids.h"
#include "commerce/activity/games/ids.h"
#include "commerce/activity/operation_activity_data_center.h"
#include "core/localization.h"
#include "core/text.h"
#include "core/time.h"
#include "net/data_bus.h"
#include "player/granted_rewards.h"
#include "staticdata/shared/function_ids.h"
#include "ui/ask_until_told.h"
#include "ui/awards.h"
#include "ui/buttons.h"
#include "ui/help_panel.h"
#include "ui/ids.h"
#include "ui/panel.h"

using NorvikLocalization::Get;

OFFERED(Functions::ChaosBelle, OperationActivityDataCenter::IsActivityOpen(ActivityTypes::CHAOSBELLE));

namespace {
void GC_Show_Belles(Ptr<GC_Show_Belles_Msg> message) { DynamicDataCenter::ReceiveData(EmDataType::ChaosBelleInfo, message); }
void GC_Get_Belles_Award(const GC_Get_Belles_Award_Msg& message) {
  DynamicDataCenter::ReceiveData(EmDataType::ChaosBelleReceive, message.id);
}
}  // namespace
MESSAGES(BellesGCMessage);
void BellesGCMessage::CollectObservers() {
  On(GC_Show_Belles);
  On(GC_Get_Belles_Award);
}

class UIOperationChaosBelleBoxCtrl : public Component {
 public:
  CHILD(Label, lblNeedNum);
  CHILD(SceneObject, alreadyObj);
  CHILD(SceneObject, openObj);  // shown if the reward can be taken
  // Id 0: the goal isn't known yet.
  bool IsReached() const { return goal.id > 0 && paid_ >= goal.recharge && spent_ >= goal.cost; }
  void SetInfo(const BellesAwardInfo& info, int paid, int spent) {
    goal = info;
    paid_ = paid;
    spent_ = spent;
    bool isForBoth = goal.recharge > 0 && goal.cost > 0;
    // A goal of one kind has 0 in the other field, so the sum is its amount: 500 + 0 shows 500.
    lblNeedNum->SetText(isForBoth ? Get("ChaosBelle_ChargeNum", goal.recharge) + "\n" + Get("ChaosBelle_ConsumeNum", goal.cost)
                                  : Get("ChaosBelle_NeedNum", goal.recharge + goal.cost));
    Owner().SetActive(true);
    UpdateStatus();
  }
  void UpdateStatus() {
    alreadyObj->SetActive(goal.status == 1);
    openObj->SetActive(goal.status == 0 && IsReached());
  }
  BellesAwardInfo goal;

 private:
  int paid_ = 0, spent_ = 0;
};
COMPONENT(UIOperationChaosBelleBoxCtrl, Component);

class UIOperationChaosBellePanel : public UIPanelCtrlBase {
 public:
  static constexpr int track = 3;
  CHILD(Label, lblActivityTime);
  CHILD(Label, lblCurChargeNum);
  CHILD(Label, lblCurConsumeNum);
  CHILD(SceneObject, leftBoy);
  CHILD(SceneObject, rightBelles);
  CHILD(SceneObject, kissEffect);
  CHILD(AwardGridCtrl, curAwardDetailGrid);  // rewards of the box that the player has touched
  CHILD(SceneObject, touchedMark);           // marks the touched box
  CHILD(AwardGridCtrl, finalAwardGrid);      // rewards of the box in the middle
  CHILD(UIButton3, receiveBtn);
  CHILD(SceneObject, receivedBtn);
  CHILD(UIOperationChaosBelleBoxCtrl, centerBox);
  CHILDREN(UIOperationChaosBelleBoxCtrl, leftBoxList, track);  // from the outside in
  CHILDREN(UIOperationChaosBelleBoxCtrl, rightBoxList, track);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    Follow(EmDataType::ChaosBelleInfo, &UIOperationChaosBellePanel::RefreshChaosBelleInfo);
    Follow(EmDataType::ChaosBelleReceive, &UIOperationChaosBellePanel::GetReceiveInfo);
    kissEffect->SetActive(false);
  }
  void _OnResume() override {
    // Asked on each return, as the player may come back from the recharge screen with new
    // purchases.
    AskUntilTold(*this, [] { return BellesCGMessage::CG_Show_Belles(); });
  }
  void OnChaosBelleItemClick(Component* pressed) {
    if (auto* box = pressed->Owner().Get<UIOperationChaosBelleBoxCtrl>()) Choose(*box);
  }
  void OnReceiveBtnClick() {
    // After a refusal the list is asked for again, so that the boxes match the server.
    if (chosen_) BellesCGMessage::CG_Get_Belles_Award(chosen_->goal.id).IfRefused([] { BellesCGMessage::CG_Show_Belles(); });
  }
  void OnChargeBtnClick() { OpenPanel(UIPanelDefine::UIRechargePanel); }
  void OnHelpBtnClick() { UIHelpPanel::Show(Get("ChaosBelle_Help")); }

 private:
  void RefreshChaosBelleInfo(const Args& args) {
    if (args.empty()) return;
    auto info = args.Get<Ptr<GC_Show_Belles_Msg>>(0);
    lblCurChargeNum->SetText(Get("ChaosBelle_CurChargeNum", info->recharge));
    lblCurConsumeNum->SetText(Get("ChaosBelle_CurConsumeNum", info->cost));
    lblActivityTime->SetText(Str(MUtils::GetTime(info->beginTime), " - ", MUtils::GetTime(info->endTime)));

    // Hides all boxes, as there may be fewer goals now.
    for (auto* box : Owner().AllBelow<UIOperationChaosBelleBoxCtrl>()) box->Owner().SetActive(false);
    auto isForBoth = [](auto& goal) { return goal.recharge > 0 && goal.cost > 0; };
    // Only the first goal that asks for both gets a box; further ones are dropped below.
    if (auto middle = std::ranges::find_if(info->list, isForBoth); middle != info->list.end()) {
      centerBox->SetInfo(*middle, info->recharge, info->cost);
      finalAwardGrid->ShowAwards(middle->rewardList);
    }
    // A copy, so that the message keeps all its goals and their order.
    auto goals = info->list;
    std::erase_if(goals, isForBoth);
    // By rising amount, so that the smallest goal of each side gets the outermost box.
    std::ranges::stable_sort(goals, {}, [](auto& goal) { return goal.recharge + goal.cost; });
    size_t left = 0, right = 0, reachedLeft = 0, reachedRight = 0;
    for (auto& goal : goals) {
      bool isPaid = goal.recharge > 0;
      // A goal beyond the third on its side, or one that asks for nothing, gets no box.
      auto* box = isPaid && left < track                      ? leftBoxList[left++].Get()
                  : !isPaid && goal.cost > 0 && right < track ? rightBoxList[right++].Get()
                                                              : nullptr;
      if (!box) continue;
      box->SetInfo(goal, info->recharge, info->cost);
      // As the amounts rise, the reached goals come first and their count is the index of the next
      // box: with goals of 100, 300 and 500 and purchases of 350 it is 2.
      if (box->IsReached()) ++(isPaid ? reachedLeft : reachedRight);
    }
    Stand(*leftBoy, leftBoxList, reachedLeft, -60);
    Stand(*rightBelles, rightBoxList, reachedRight, 60);
    kissEffect->SetActive(reachedLeft >= track && reachedRight >= track);
    // Comes last, as Choose reads the goal and the visibility set above. The player's choice
    // outlives a refresh; before any choice the middle box is taken.
    Choose(chosen_ ? *chosen_ : *centerBox);
  }
  // Places a guest above the next goal, or beside the middle if all are reached.
  void Stand(SceneObject& guest, const Handles<UIOperationChaosBelleBoxCtrl, track>& boxes, size_t reached, float aside) {
    constexpr float above = 130;
    // At the end the guests stand 60 to the left and to the right of the middle box, so 120 apart.
    auto place = reached < track ? boxes[reached]->Owner().position : centerBox->Owner().position + glm::vec3(aside, 0, 0);
    guest.position = place + glm::vec3(0, above, 0);
  }
  void Choose(UIOperationChaosBelleBoxCtrl& box) {
    chosen_ = &box;
    touchedMark->position = box.Owner().position;
    curAwardDetailGrid->ShowAwards(box.goal.rewardList);
    bool isTaken = box.goal.status == 1;
    receivedBtn->SetActive(isTaken);
    receiveBtn->Owner().SetActive(!isTaken);
    // A hidden box keeps the goal of an earlier answer, so being reached isn't enough to enable
    // the button.
    receiveBtn->SetState(!isTaken && box.Owner().ActiveSelf() && box.IsReached());
  }
  // The answer names only the goal, so its box is marked as taken here without asking for the
  // whole list again.
  void GetReceiveInfo(const Args& args) {
    if (args.empty() || !chosen_) return;
    for (auto* box : Owner().AllBelow<UIOperationChaosBelleBoxCtrl>()) {
      if (box->goal.id != args.Get<int>(0)) continue;
      box->goal.status = 1;
      box->UpdateStatus();
      SystemGCHandler::ShowGranted(box->goal.rewardList);
    }
    // Switches the buttons if the chosen box is the one just taken.
    Choose(*chosen_);
  }
  // Empty until the first list arrives or a box is touched.
  Handle<UIOperationChaosBelleBoxCtrl> chosen_;
};
COMPONENT(UIOperationChaosBellePanel, UIPanelCtrlBase, OnChaosBelleItemClick, OnReceiveBtnClick, OnChargeBtnClick,
          OnHelpBtnClick);
PANEL(UIOperationChaosBellePanel, UIPanelDefine::OperationChaosBellePanel);
