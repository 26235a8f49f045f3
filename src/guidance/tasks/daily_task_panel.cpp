// The daily tasks, and the boxes that open with the points they give.
#include "core/localization.h"
#include "core/text.h"
#include "guidance/tasks/ids.h"
#include "guidance/tasks/points_box.h"
#include "guidance/tasks/task_messages.h"
#include "net/system_module.h"
#include "player/functions.h"
#include "player/go_to.h"
#include "player/role_data_center.h"
#include "scene/game_state.h"
#include "scene/ids.h"
#include "ui/awards.h"
#include "ui/ids.h"
#include "ui/panel.h"
#include "ui/panel_gate.h"
#include "ui/progress.h"
#include "ui/super_grid.h"
#include "ui/why_closed.h"

using NorvikLocalization::Get;

// A row of the list. Show fills it from its task, and the status decides which of the three
// buttons is visible, so there is at most one at a time.
class UIDailyTaskItem : public UISuperGridCell<DailyTaskData> {
 public:
  CHILD(Label, descLabel);
  CHILD(Label, progressLabel);
  CHILD(Label, integralLabel);
  CHILD(AwardGridCtrl, awardsCtrl);
  CHILD(SceneObject, goBtn);
  CHILD(SceneObject, deliverBtn);
  CHILD(SceneObject, gainedBtn);
  CHILD(Label, funcGOPrompt);

  void Show() override {
    auto& task = *data.tmpl;
    auto status = data.GetTaskStatus();
    descLabel->SetText(Get(task.descId));
    progressLabel->SetText(Str(data.taskDailyData.count, " / ", task.times));
    integralLabel->SetText(Str(task.points));
    awardsCtrl->ShowAwards(data.GetRewards());
    goBtn->SetActive(status == DailyTaskData::unfinish);
    deliverBtn->SetActive(status == DailyTaskData::finished);
    gainedBtn->SetActive(status == DailyTaskData::gained);
    // Independent of the status: an unfinished task of a closed function shows both the button to
    // go there and the reason why it is closed.
    bool isClosed = !RoleDataCenter::IsFunctionOpened(task.travelID);
    funcGOPrompt->Owner().SetActive(isClosed);
    if (isClosed) funcGOPrompt->SetText(whyClosed(task.travelID));
  }
  void OnGotoClick() {
    auto& task = *data.tmpl;
    // The button is also visible while the function is closed, so the tap has to be checked here.
    if (!RoleDataCenter::IsFunctionOpenedAndShowTips(task.travelID)) return;
    PanelNameParser link(task.travel);
    // Only the presence of parameters matters for a campaign link, as their values are replaced by
    // the wave below. A campaign link without parameters takes the ordinary way.
    bool isCampaign = link.panelName == UIPanelDefine::UIFbLevelPanel && !link.paramsLst.empty();
    int wave = RoleDataCenter::War().maxWaveEssence;  // opens the elite waves at the player's furthest one
    if (isCampaign)
      OpenPanel(link.panelName, wave, wave);
    else
      GoToPanel(task.travel, task.travelID);
  }
  void OnRewardClick() {
    auto& claim = DailyTaskDatacenter::day->claims[data.tmpl->id];
    // The request is kept by task id in the day's data, not in the row. While it is open, further
    // taps send nothing.
    if (!claim.IsOpen()) claim = TaskCGMessage::CG_TaskDaily_Reward(data.tmpl->id);
  }
};
COMPONENT(UIDailyTaskItem, UISuperGridItemCtrl, OnGotoClick, OnRewardClick);

// The list and the points are refreshed separately: a change of tasks leaves the boxes and the bar
// alone, and a change of points leaves the list alone.
class UIDailyTaskPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, superGrid);
  TEMPLATE(UIDailyTaskItem, item);
  CHILD(Label, integralLabel);
  CHILD(ProgressBar, progressSlider);
  CHILDREN(UIDailyTaskBox, taskBoxList, 4);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    constexpr int dailyTasks = 4;
    SystemCGMessage::CG_OpenPanle(dailyTasks, false);
    // Only the opening starts at the top. Later refreshes pass false, so that the list doesn't
    // jump while the player reads it.
    ShowTasks(true);
    for (auto type : {EmDataType::DailyTaskList, EmDataType::DailyTaskUpdate, EmDataType::DailyTaskReward})
      Follow(type, &UIDailyTaskPanel::RefreshTaskList);
    Follow(EmDataType::DailyTaskIntegral, &UIDailyTaskPanel::RefreshIntegral);
  }
  void RefreshTaskList() { ShowTasks(false); }
  void RefreshIntegral() {
    int points = DailyTaskDatacenter::day->integral, most = 0;
    for (size_t i = 0; i < taskBoxList.size(); ++i) {
      // Box ids start at 1, so the four places show boxes 1 to 4. A place without a template is
      // hidden.
      int id = static_cast<int>(i) + 1;
      auto box = dailychestTemplateVODataCenter::GetTemplateVO(id);
      taskBoxList[i]->Owner().SetActive(static_cast<bool>(box));
      if (box)
        taskBoxList[i]->SetInfo(box->code, DailyTaskDatacenter::GetBoxStatus(*box), box->rewards,
                                [id] { TaskCGMessage::CG_TaskDaily_IntegrationReward(id, true); });
    }
    // The highest code of all rows is the full length of the bar. With codes 30, 60 and 90 and 45
    // points, the label reads 45/90.
    for (auto* box : dailychestTemplateVODataCenter::Rows()) most = std::max(most, box->code);
    integralLabel->SetText(Str(points, "/", most));
    progressSlider->value = ShareOf(points, most);
  }

 private:
  void ShowTasks(bool fromTop) { superGrid->SetInfoList(DailyTaskDatacenter::GetDailyTaskList(), item, false, fromTop); }
};
COMPONENT(UIDailyTaskPanel, UIPanelCtrlBase);
PANEL(UIDailyTaskPanel, UIPanelDefine::UIDailyTaskPanel);
BELONGS_TO(UIPanelDefine::UIDailyTaskPanel, Functions::DailyTask);
