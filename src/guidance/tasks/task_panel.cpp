// The main tasks: progress, rewards, and a button that leads to the place where each is done.
#include "core/analytics.h"
#include "core/localization.h"
#include "core/text.h"
#include "guidance/tasks/ids.h"
#include "guidance/tasks/task_data_center.h"
#include "guidance/tasks/task_messages.h"
#include "net/system_module.h"
#include "player/functions.h"
#include "player/go_to.h"
#include "player/ids.h"
#include "player/role_messages.h"
#include "pvp/ids.h"
#include "scene/ids.h"
#include "staticdata/battle/waves.h"
#include "staticdata/shared/function_ids.h"
#include "ui/ask_until_told.h"
#include "ui/awards.h"
#include "ui/ids.h"
#include "ui/panel.h"
#include "ui/panel_gate.h"
#include "ui/super_grid.h"

using NorvikLocalization::Get;

// Opens the place where a task is done. If the task asks for a certain wave, it opens that wave.
static void GoTrace(const TaskTemplateVO& task) {
  auto target = GotoTemplateVODataCenter::GetTemplateVO(task.gotoID, true);
  if (!target) return;
  auto panel = PanelNameParser(target->InterfaceID).panelName;
  bool asksForWave = panel == UIPanelDefine::UIFbLevelPanel && (task.conditions == TaskConditionDefine::TASK_CLEARBATTLE_FIXID ||
                                                                task.conditions == TaskConditionDefine::TASK_CLEARBATTLE_TIMES);
  auto wave = asksForWave ? BattleNormalSetVODataCenter::GetTemplateVO(task.value) : nullptr;
  if (panel == UIPanelDefine::RenamePanel) {
    UIPanelManagerLocal::instance->ClosePanel(UIPanelDefine::TASKPANEL);
    RoleCGMessage::CG_ReFreshname(true);  // the new name in the answer opens the panel
    return;
  }
  int gate = panel == UIPanelDefine::ArenaPanelNew ? int{Functions::ArenaNew} : 0;  // the arena's panel names no function itself
  if (!wave) {  // any wave will do, so the map opens at the player's furthest one
    GoToPanel(asksForWave ? panel : target->InterfaceID, gate);
    return;
  }
  if (!EnumCollection::IsElite(*wave) || RoleDataCenter::IsFunctionOpenedAndShowTips(Functions::EliteWave))
    OpenPanel(panel, wave->waveID, wave->waveID, true);
}

class UITaskListItemCtrl : public UISuperGridCell<UITaskInfoData> {
 public:
  CHILD(Label, taskNameLabel);
  CHILD(Label, taskProgressLabel);
  CHILD(ProgressBar, progressSlider);
  CHILD(Label, taskConditionLabel);
  CHILD(Label, taskTipsLabel);
  CHILD(Button, goBtn);
  CHILD(Button, commitBtn);
  CHILD(AwardGridCtrl, awardGrid);

  void Show() override {
    auto& task = *data.templetaData;
    auto state = data.serverData.taskState;
    taskNameLabel->SetText(Get(task.depictID));
    taskTipsLabel->SetText(Get(task.tipsID));
    int shown = data.serverData.count, target = task.value2;
    if (task.conditions == TaskConditionDefine::TASK_ARENA_RANK) {  // a lower rank is better, so the progress is only 0 or 1
      shown = shown < target;
      target = 1;
    }
    taskProgressLabel->SetText(Str(shown, " / ", target));
    progressSlider->value = std::clamp(static_cast<float>(shown) / static_cast<float>(std::max(target, 1)), 0.f, 1.f);
    taskConditionLabel->Owner().SetActive(state == ETaskState::CannotReceive);
    taskConditionLabel->SetText(Get("Id_TASK_CONDITION_LEVEL", task.level));
    awardGrid->ShowAwards(task.rewards);
    goBtn->Owner().SetActive(state != ETaskState::CANFINISH && task.gotoID > 0);
    goBtn->SetInteractable(state == ETaskState::RECEIVE);
    commitBtn->Owner().SetActive(state == ETaskState::CANFINISH);
  }
  void Commit() {
    if (data.serverData.taskState != ETaskState::CANFINISH) return;
    SivaroSDK::SendAnalyticsEvt(SivaroSDK::TaskDone, {{"task", Str(data.serverData.taskId)}});
    TaskCGMessage::CG_Task_CommitTask(data.serverData.taskId, true).Then([] { TaskCGMessage::CG_Task_OpenTaskPanel(); });
  }
  void GoTrace() { ::GoTrace(*data.templetaData); }
};
COMPONENT(UITaskListItemCtrl, UISuperGridItemCtrl, Commit, GoTrace);

// Shows the rewards of a task over the list.
class TaskResultPanel : public Component {
 public:
  CHILD(AwardGridCtrl, awardCtrl);
  void SetContent(const Rewards& rewards) { awardCtrl->ShowAwards(rewards); }
  void CloseResultPanel() { Owner().SetActive(false); }
};
COMPONENT(TaskResultPanel, Component, CloseResultPanel);

class UITaskPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, taskTable);
  TEMPLATE(UITaskListItemCtrl, task);
  CHILD(SceneObject, nothingLeft);
  CHILD(TaskResultPanel, result);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    taskTable->StartAnew();
    constexpr int tasks = 3;
    SystemCGMessage::CG_OpenPanle(tasks, false);
    Follow(EmDataType::PLAYER_ALL_TASK, &UITaskPanel::ShowTaskList, false);
    Follow(EmDataType::PLAYERINFO, &UITaskPanel::UpdateTaskData);
    ShowTaskList();
    nothingLeft->SetActive(false);  // unknown until the server answers
  }
  void _OnResume() override { UpdateTaskData(); }
  void UpdateTaskData() {  // called at many changes, as each may have advanced a task
    AskUntilTold(*this, [] { return TaskCGMessage::CG_Task_OpenTaskPanel(true); });
  }
  void ShowTaskReward(const Rewards& rewards) {
    result->Owner().SetActive(true);
    result->SetContent(rewards);
  }
  void ShowTaskList() {
    auto all = TaskDataCenter::GetAllTaskList();
    taskTable->SetInfoList(all, task, false, true);
    nothingLeft->SetActive(all.empty());
  }
};
COMPONENT(UITaskPanel, UIPanelCtrlBase, ShowTaskReward);
PANEL(UITaskPanel, UIPanelDefine::TASKPANEL);
BELONGS_TO(UIPanelDefine::TASKPANEL, Functions::Task);
