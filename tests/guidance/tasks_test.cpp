/*
 * Plays tasks, daily tasks and their chests from both ends: a test changes the player's record on
 * the server through servers.As, sends a client message, lets some time run, and then reads the
 * client's data centers or screens. The client learns of a change only from what the server sends,
 * so a message and a Run stand between nearly every change and its check. StateOf does this for
 * ordinary tasks, while daily ones are read from DailyTaskDatacenter. Some tests hold back or
 * refuse answers, or replace table rows, to reach states that plain play seldom shows.
 */
#include "guidance/tasks/task_data_center.h"

#include "guidance/tasks/task_messages.h"
#include "hero/recruit/recruit_data_center.h"
#include "hero/recruit/recruit_messages.h"
#include "net/server_time.h"
#include "net/service.h"
#include "net/system_module.h"
#include "player/role_data_center.h"
#include "player/role_messages.h"
#include "pve/levelmap/level_map_panel.h"
#include "scene/game_state.h"
#include "scene/ids.h"
#include "servers/game.h"
#include "servers/guidance/tasks.h"
#include "servers/hero/heroes.h"
#include "social/mail/mail_data_center.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/shared/functions.h"
#include "tests/instead.h"
#include "tests/playing_screens.h"
#include "tests/touching.h"
#include "ui/countdown.h"
#include "ui/ids.h"
#include "ui/red_points.h"
#include "ui/super_grid.h"

namespace {
struct Tasks : PlayingScreens {
  // Fetches the list anew on every call, so it also serves to bring earlier changes to the client.
  // A task that isn't in the list counts as FINISH, whether it has been paid or hasn't been
  // offered yet: 990521 reads FINISH before 1004 is committed and RECEIVE afterwards.
  ETaskState StateOf(int id) {
    TaskCGMessage::CG_Task_OpenTaskPanel(true);
    Run(0.3);
    for (auto& task : TaskDataCenter::GetAllTaskList())
      if (task.serverData.taskId == id) return task.serverData.taskState;
    return ETaskState::FINISH;  // it is gone
  }
};

TEST_F(Tasks, ATaskPaysOnceAndOnlyWhenItIsDone) {
  constexpr int recruitThrice = 1004, inTheArena = 1005, recruitTenTimes = 990521;
  EXPECT_EQ(StateOf(inTheArena), ETaskState::CannotReceive);
  EXPECT_EQ(StateOf(recruitThrice), ETaskState::RECEIVE);
  // An early commit has to leave the task as it was. The same message pays it further down, once
  // three recruitments are counted.
  TaskCGMessage::CG_Task_CommitTask(recruitThrice, true);
  EXPECT_EQ(StateOf(recruitThrice), ETaskState::RECEIVE) << "it isn't done yet";
  servers.As(player, [] { CountDeed(Deed::Recruit, 3); });
  EXPECT_EQ(StateOf(recruitThrice), ETaskState::CANFINISH);
  EXPECT_FALSE(RedPointManager::eventDispatcher.GetData("TaskCanFinish").empty());
  EXPECT_EQ(StateOf(recruitTenTimes), ETaskState::FINISH) << "it comes after the other";
  TaskCGMessage::CG_Task_CommitTask(recruitThrice, true);
  EXPECT_EQ(StateOf(recruitThrice), ETaskState::FINISH);
  EXPECT_EQ(StateOf(recruitTenTimes), ETaskState::RECEIVE);
}

TEST_F(Tasks, TheCountToTheNextOnesGoesOnThoughItsTimeIsRefused) {
  auto* panel = OpenPanel(UIPanelDefine::UIDailyTaskPanel);
  auto* count = panel->Owner().Descendant("untilNew")->Get<UIRefreshTimeCountDownCtrl>();
  Run(1);
  EXPECT_GT(count->Left(), 0);
  // Refusals must begin before the count runs out, so that the request for the next tasks is the
  // one that fails.
  servers.Refuse(1);
  // The time is handed straight to the client with 1500 left, which passes within the next three
  // seconds. The count then stands at zero, as no new time gets through.
  SystemDataCenter::ServerTime({.feedback = 1000, .time = SystemDataCenter::Now(), .countDownTime = 1500, .timeZone = "+00:00"});
  Run(3);
  EXPECT_EQ(count->Left(), 0);
  servers.Refuse(0);
  // Nothing is pressed here, so a count above zero shows that the client asked again by itself
  // after the refusal.
  Run(10);
  EXPECT_GT(count->Left(), 0);
}

TEST_F(Tasks, ADoneTaskIsCommittedOnceThoughTheNewListIsLate) {
  servers.As(player, [] { CountDeed(Deed::Recruit, 3); });
  auto& panel = OpenPanel(UIPanelDefine::TASKPANEL)->Owner();
  Run(2);
  // Searches again for each use, as the cells may change in between. Only active buttons count,
  // since cells can keep hidden ones for their other states; finding none throws and ends the
  // test.
  auto done = [&]() -> SceneObject& {
    for (auto* one : panel.AllBelow<Button>())
      if (one->calls == "Commit" && one->Owner().Active()) return one->Owner();
    throw std::logic_error("nothing is done");
  };
  // The done task may lie outside the visible part of the list, where it couldn't be tapped, so
  // the list goes to it first.
  panel.GetBelow<UISuperGrid>()->SelectItem(done().GetInParents<UISuperGridItemCtrl>()->nDataIndex, true);
  Run(0.5);
  int commits = 0;
  // Counts the commits among the answered requests; any other message adds 0.
  Instead answered(NetService::screens::answered, [&](const MsgWriter& request, int64_t) {
    commits += request.messageID == TaskCGMessage::CG_Task_CommitTask.id;
  });
  // With the new list held back, the task still looks done after its commit, and its button
  // remains there for a second round of taps.
  servers.Fail(std::to_string(TaskCGMessage::CG_Task_OpenTaskPanel.id), Fault::Hold, 5);
  TapHastily(*this, done());
  Run(1);
  // Whatever the first commit brought up is put away, or it would catch the second taps and the
  // test would pass without trying anything.
  UIPanelManagerGlobal::instance->ClearPanel(false);
  panel.Descendant("result")->SetActive(false);
  TapHastily(*this, done());
  servers.LetGo();
  Run(1);
  EXPECT_EQ(commits, 1);
}

// While the player plays, the server tells of one task, and of the points, as they change.
TEST_F(Tasks, TheOpenDailyTasksFollowTheServersNews) {
  OpenPanel(UIPanelDefine::UIDailyTaskPanel);
  Run(0.5);
  // The id and the count are copied, and the task is looked up by id each time, because news may
  // change the list under a reference.
  auto& first = DailyTaskDatacenter::GetDailyTaskList().at(0);
  int32_t id = first.tmpl->id, times = first.tmpl->times;
  auto task = [=] { return *std::ranges::find(DailyTaskDatacenter::day->tasks, id, [](auto& one) { return one.tmpl->id; }); };
  ASSERT_EQ(task().GetTaskStatus(), DailyTaskData::unfinish);
  // These replies wait for the next answer to the player. Box 1 is listed as opened, while box 2
  // is merely reached by the 1000 points, so the two must differ.
  servers.As(player, [=] {
    Reply(GC_DailyTask_Info_Msg{.taskId = id, .count = times});
    Reply(GC_DailyTask_Integration_Msg{.integral = 1000, .boxids = "1"});
  });
  SystemCGMessage::CG_Sys_GetTime(false);  // whose answer brings it
  Run(0.5);
  EXPECT_EQ(task().GetTaskStatus(), DailyTaskData::finished);
  auto box = [](int number) { return DailyTaskDatacenter::GetBoxStatus(*dailychestTemplateVODataCenter::GetTemplateVO(number)); };
  EXPECT_EQ(box(1), BoxStaus::Opened);
  EXPECT_EQ(box(2), BoxStaus::CanOpen);
  // The count stays the same and only isgain changes, which alone must turn finished into gained.
  servers.As(player, [=] { Reply(GC_DailyTask_Info_Msg{.taskId = id, .count = times, .isgain = 1}); });
  SystemCGMessage::CG_Sys_GetTime(false);
  Run(0.5);
  EXPECT_EQ(task().GetTaskStatus(), DailyTaskData::gained);
}
TEST_F(Tasks, HeroesWhoHaveGoneCountStill) {
  constexpr int heroOfLevelTen = 1003;
  auto raise = [this](int lv) {
    servers.As(player, [lv] {
      for (auto& hero : Me().Get<OwnedHeroes>().heroes) hero.lv = lv;
    });
  };
  raise(9);
  EXPECT_EQ(StateOf(heroOfLevelTen), ETaskState::RECEIVE);
  raise(10);
  EXPECT_EQ(StateOf(heroOfLevelTen), ETaskState::CANFINISH);
  // A count taken from the present heroes would fall back to RECEIVE here. What has been reached
  // must outlast the heroes who reached it.
  servers.As(player, [] { Me().Get<OwnedHeroes>().heroes.clear(); });
  EXPECT_EQ(StateOf(heroOfLevelTen), ETaskState::CANFINISH);
}

TEST_F(Tasks, TheirScreenShowsTheRewardOfATask) {
  auto* panel = OpenPanel(UIPanelDefine::TASKPANEL);
  Rewards brought;
  brought.NewItem(ItemKinds::Diamond, 0, 30);
  EXPECT_TRUE(panel->Call("ShowTaskReward", Store(brought)));
  Run(0.5);
  auto* result = panel->Owner().Descendant("result");
  EXPECT_TRUE(result->Active());
  Touch(*this, "tap 0,-300\nseconds 0.5");
  EXPECT_FALSE(result->Active());
}

TEST_F(Tasks, ATaskForAnyWaveLeadsToThePlayersFurthestOne) {
  servers.As(player, [] { Me().Get<RoleWarBean>().maxWave = 10202; });
  RoleCGMessage::CG_Loading_Role(true);
  Main::ChangeGameState(Main::GS_CITY);
  Run(0.5);
  Table::LoadCsv("GotoTemplateVO", "gotoID,InterfaceID\n1,\"City/UIFbLevelPanel,10101\"\n");
  // A task for wave 10101 leads to level 101. With 0 any wave will do, so the player's furthest,
  // 10202, decides and leads to level 102, although the goto row itself names 10101.
  for (auto [wave, level] : {std::pair(10101, 101), {0, 102}}) {
    Table::LoadCsv("TaskTemplateVO", Str("taskID,conditions,value,value2,gotoID\n7,2,", wave, ",5,1\n"));
    OpenPanel(UIPanelDefine::TASKPANEL);
    Touch(*this, "click City/TaskPanel/taskTable/0/goBtn\nwait City/UIFbLevelPanel");
    EXPECT_EQ(FbLevelMapView::view->curLevelID, level) << wave;
    manager->ClosePanel(UIPanelDefine::UIFbLevelPanel);
  }
}

TEST_F(Tasks, TheirScreensBeginAtTheirTop) {
  auto& today = DailyTaskDatacenter::day->tasks;
  // The few tasks of a day would fit on the screen, so copies of the first one make the list long
  // enough to scroll.
  today.resize(20, today.at(0));
  for (auto* id : {UIPanelDefine::TASKPANEL, UIPanelDefine::UIDailyTaskPanel}) {
    // The pointer is used again after closing and reopening, so the panel has to survive being
    // closed. That is also why an old offset could remain.
    auto* list = OpenPanel(id)->Owner().GetBelow<UISuperGrid>();
    Run(0.5);
    ASSERT_GT(list->FarthestOffset(), 0) << id;
    list->SelectItem(list->Count() - 1);
    Run(0.5);
    EXPECT_GT(list->GetOffsetNow(), 0) << id;
    manager->ClosePanel(id);
    Run(0.5);
    OpenPanel(id);
    Run(0.5);
    EXPECT_EQ(list->GetOffsetNow(), 0) << id;
    manager->ClosePanel(id);
  }
}

TEST_F(Tasks, HigherLevelsHaveMoreDailyTasks) {
  // Gives the number of tasks at a level. Nine lies just below the first step, so 9 and 10
  // together pin down where the fourth task appears.
  auto tasksAt = [this](int lv) {
    servers.As(player, [lv] { Me().Get<RoleInfoBean>().lv = lv; });
    TaskCGMessage::CG_Task_OpenTaskPanel(true);  // brings the news
    Run(0.3);
    return DailyTaskDatacenter::GetDailyTaskList().size();
  };
  EXPECT_EQ(tasksAt(9), 3);
  EXPECT_EQ(tasksAt(10), 4) << "the arena";
  EXPECT_EQ(tasksAt(15), 5) << "the club";
}

TEST_F(Tasks, EveryBoxCanBeReachedOnTheFirstDay) {
  auto claimAll = [this](int lv) {
    servers.As(player, [lv] {
      Me().Get<RoleInfoBean>().lv = lv;
      for (auto deed : {Deed::WinWave, Deed::Recruit, Deed::RaiseHero, Deed::FightInArena, Deed::GiveToClub}) CountDeed(deed, 3);
    });
    TaskCGMessage::CG_Task_OpenTaskPanel(true);  // brings the news
    Run(0.3);
    // Goes through a copy, since each reward's answer may change the list during the loop. Tasks
    // gained in an earlier call are no longer finished and so aren't claimed twice.
    for (auto& task : std::vector(DailyTaskDatacenter::GetDailyTaskList())) {
      if (task.GetTaskStatus() == DailyTaskData::finished) TaskCGMessage::CG_TaskDaily_Reward(task.tmpl->id, true);
      Run(0.3);
    }
  };
  auto last = std::ranges::max(dailychestTemplateVODataCenter::Rows(), {}, &dailychestTemplateVO::code);
  // Even at the level where daily tasks open, with the fewest of them, the points must suffice for
  // the chest with the highest code.
  claimAll(NewFunctionTemplateVODataCenter::GetTemplateVO(Functions::DailyTask)->openLv);
  EXPECT_EQ(DailyTaskDatacenter::GetBoxStatus(*last), BoxStaus::CanOpen);
  claimAll(15);
  EXPECT_EQ(DailyTaskDatacenter::day->integral, last->code) << "more than that is of no use";
}

TEST_F(Tasks, PointsOfTheDayOpenBoxesUntilTheNext) {
  using namespace DailyTaskDatacenter;
  auto first = *dailychestTemplateVODataCenter::GetTemplateVO(1);
  servers.As(player, [] {
    CountDeed(Deed::Recruit);
    CountDeed(Deed::RaiseHero);
    CountDeed(Deed::WinWave, 2);
  });
  TaskCGMessage::CG_Task_OpenTaskPanel(true);  // brings the news
  Run(0.3);
  EXPECT_EQ(GetDailyTaskList()[0].GetTaskStatus(), DailyTaskData::finished);
  EXPECT_EQ(GetDailyTaskList()[2].GetTaskStatus(), DailyTaskData::unfinish) << "two waves of three";
  EXPECT_EQ(GetBoxStatus(first), BoxStaus::close);
  for (int id : {2, 3}) {
    TaskCGMessage::CG_TaskDaily_Reward(id, true);
    Run(0.3);
  }
  EXPECT_EQ(DailyTaskDatacenter::day->integral, 40);
  EXPECT_EQ(GetBoxStatus(first), BoxStaus::CanOpen);
  int before = RoleDataCenter::Resources().diamond;
  // The second request must pay nothing: 20 diamonds come in all, not 40.
  for (int times = 0; times < 2; ++times) {
    TaskCGMessage::CG_TaskDaily_IntegrationReward(1, true);
    Run(0.3);
  }
  EXPECT_EQ(RoleDataCenter::Resources().diamond, before + 20) << "once only";
  EXPECT_EQ(GetBoxStatus(first), BoxStaus::Opened);
  // A whole day crosses the daily change whatever the hour is now. The role is loaded afterwards
  // to bring the new day's points.
  Playing::Run(24 * 3600, 600);
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  EXPECT_EQ(DailyTaskDatacenter::day->integral, 0);
  EXPECT_EQ(GetBoxStatus(first), BoxStaus::close);
}

TEST_F(Tasks, UnclaimedDailyRewardsAreMailedTheNextDay) {
  servers.As(player, [] {
    Me().Get<RoleInfoBean>().lv = 10;
    CountDeed(Deed::Recruit);
    CountDeed(Deed::RaiseHero);
    CountDeed(Deed::WinWave, 2);  // of three
  });
  // This reward is taken by hand, so the mail mustn't contain it again.
  TaskCGMessage::CG_TaskDaily_Reward(2, true);
  Run(0.3);
  // The second day passes without any deeds. It must bring no further mail, neither an empty one
  // nor a repetition of the first.
  for (int days = 0; days < 2; ++days) {
    Playing::Run(24 * 3600, 600);
    RoleCGMessage::CG_Loading_Role(true);
    Run(0.5);
  }
  MailDataCenter::CheckMailList(true);
  Run(0.5);
  std::vector<Ptr<Email>> left;
  std::ranges::copy_if(*MailDataCenter::mails->mailList, std::back_inserter(left),
                       [](auto& mail) { return mail->title == "Function_DailyTask"; });
  ASSERT_EQ(left.size(), 1u);
  constexpr int book = 50001;
  auto& rewards = left[0]->rewardDataList;
  // Finds the first entry for the book only, so books from several sources must be added up in one
  // entry to make three.
  auto books = std::ranges::find(rewards, book, &RewardData::rewardId);
  ASSERT_NE(books, rewards.end());
  EXPECT_EQ(books->rewardCount, 2 + 1) << "the raised hero's, and the first box's";
}
}  // namespace
