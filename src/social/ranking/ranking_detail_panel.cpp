/*
 * Shows one ranking together with its tasks, and in a second screen the first players to finish a
 * task. RankingDetailPanel clears what it showed before, follows the events and then asks for the
 * ranking. The answers fill three parts independently: the list, the player's own line and the
 * tasks. For the tasks, the finishers in the message are grouped by task id and joined with the
 * rows of the static table. Each task's line hands its group on to RankingWinnerPanel when the
 * player wants to see who finished.
 */
#include "core/localization.h"
#include "core/text.h"
#include "core/time.h"
#include "player/ids.h"
#include "player/other_player.h"
#include "player/rank_row.h"
#include "player/role_data_center.h"
#include "pve/ids.h"
#include "social/ranking/ids.h"
#include "ui/ask_until_told.h"
#include "ui/buttons.h"
#include "ui/panel.h"

using namespace Rankings;
using NorvikLocalization::Get;

namespace {
using Finishers = std::vector<RankTaskInfo>;  // the first ones to reach a task's score, the earliest first

std::string FinishedAt(int64_t time) {
  return Get("RankingNew_Detial_TaskTime", MUtils::GetTimeStringByJAVALong(time, "yyyy-MM-dd HH:mm:ss"));
}
// Shows another player with the line-up from the season arena.
void ShowPlayer(int64_t roleKey) { OpenPanel(UIPanelDefine::OtherPlayerInfoPanel, roleKey, OtherPlayerInfoType::ArenaNew); }
// The delegate copies only the key, so it stays valid after the finisher's record is gone.
PlayerFaceCtrl::Player PlayerOf(const RankTaskInfo& one) {
  return {.roleKey = one.roleKey,
          .name = one.name,
          .headIcon = one.image,
          .headFrame = one.headFrameId,
          .lv = one.lv,
          .vip = one.vip,
          .tapped = [key = one.roleKey] { ShowPlayer(key); }};
}
struct RankAwardData {
  Row<RankTaskRewardsTemplateVO> taskRewardTemp;
  Finishers topFiveDatas;
  // The state of a task is read from its first finisher, so the list must be sorted by time before
  // this is called. A task without finishers counts as Open.
  int Status() const { return topFiveDatas.empty() ? RankTaskInfo::Open : topFiveDatas[0].status; }
};
// Asks for the list and for the player's own place. Both the screen and a task's line use it, each
// passing itself as the component that asks. The type is captured by value because the requests
// can outlive this call.
void AskForRanking(Component& screen, ERankingType type) {
  AskUntilTold(screen, [type] { return RankCGMessage::CG_Show_Rank(type, true); });
  AskUntilTold(screen, [type] { return RankCGMessage::CG_Self_Rank(type, true); });
}
}  // namespace

// A score to reach, its reward, and the player who reached it first.
class RankingDetailPanelAwardItem : public UISuperGridCell<RankAwardData> {
 public:
  CHILD(Label, titleLab);
  CHILD(SceneObject, complateContent);  // somebody has reached it
  CHILD(SceneObject, unComppateContent);
  CHILD(PlayerFaceCtrl, player);
  CHILD(Label, complateTimeLab);
  CHILD(Label, complateDesLab);
  CHILD(UIIconCtrl, awardCtrl);
  CHILD(UIButton3, awardBtn);

  void Show() override {
    auto& task = *data.taskRewardTemp;
    auto& finishers = data.topFiveDatas;
    // The key of the text contains the number of the ranking, so each ranking with tasks needs a
    // text of its own. The score is filled into it.
    titleLab->SetText(Get(Str("RankingNew_Detial_TaskTitle", static_cast<int>(task.type)), task.minScore));
    complateContent->SetActive(!finishers.empty());
    unComppateContent->SetActive(finishers.empty());
    if (!finishers.empty()) {
      player->Show(PlayerOf(finishers[0]));
      complateTimeLab->SetText(FinishedAt(finishers[0].finishTime));
      // The label is emptied explicitly, since a grid cell can be shown again with other data.
      complateDesLab->SetText(data.Status() > RankTaskInfo::Open ? Get("RankingDetailPanel_firstPerson") : "");
    }
    // Only the first reward is displayed, and a task must have at least one.
    awardCtrl->SetInfo(task.rewards[0].id, task.rewards[0].kind, task.rewards[0].count);
    awardBtn->normalText = "RankingNew_Detial_TaskBtn2";
    // The button can be pressed only while the reward is Claimable. Otherwise it shows one of two
    // disabled texts, depending on whether the reward has been claimed or the task is still open.
    awardBtn->disabledText = data.Status() == RankTaskInfo::Claimed ? "RankingNew_Detial_TaskBtn3" : "RankingNew_Detial_TaskBtn1";
    awardBtn->SetState(data.Status() == RankTaskInfo::Claimable);
  }
  // The answer doesn't contain the tasks, so they are requested after it. Sent together, the two requests could arrive in the
  // wrong order.
  void OnClikAwardBtn() {
    // Copied before the request, so that the answer refreshes the ranking this task belonged to
    // even if the cell has received other data in the meantime.
    auto type = data.taskRewardTemp->type;
    RankCGMessage::CG_Rank_Task_Receive(data.taskRewardTemp->ID, type, true).Then(Bound(this, [this, type] {
      AskForRanking(*this, type);
    }));
  }
  void OnClickLook() {
    auto& task = *data.taskRewardTemp;
    OpenPanel(UIPanelDefine::UIRankingWinnerPanel, task.ID, task.type, data.topFiveDatas);
  }
};
COMPONENT(RankingDetailPanelAwardItem, UISuperGridItemCtrl, OnClikAwardBtn, OnClickLook);

// A ranking with its tasks. Opened with an ERankingType.
class RankingDetailPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, rankingTitleLab);
  CHILD(UISuperGrid, rankingGrid);
  TEMPLATE(UIRankItemDetail, rankingTemp);
  CHILD(UIRankItemDetail, seleRankCtrl);  // the player's own line
  CHILD(UISuperGrid, awardsGrid);
  TEMPLATE(RankingDetailPanelAwardItem, awardTemp);

  // The own line isn't part of the grid, so it needs its own connection to the handler that the
  // grid's lines get in _OnOpen.
  void OnCreate() override { seleRankCtrl->clicked = BoundToAny(this, &RankingDetailPanel::OnRankItemClick); }
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    rankType = args.empty() ? None : args.Get<ERankingType>(0);
    rankingGrid->SetInfoList(std::vector<RankRow>(), rankingTemp);  // the screen may still show another ranking
    awardsGrid->SetInfoList(std::vector<RankAwardData>(), awardTemp);
    // Hidden until the player's own place arrives, as it would otherwise show the data of the
    // previous ranking.
    seleRankCtrl->Owner().SetActive(false);
    rankingTitleLab->SetText("");
    // Without a ranking there is nothing to ask for. The screen stays cleared and follows no
    // events.
    if (rankType == None) return;
    Follow(EmDataType::RANKING_ELITECOPY, &RankingDetailPanel::OnReceive_Show_Ranks, false);
    Follow(EmDataType::RankingNew_GC_HeroCampShow_Rank, &RankingDetailPanel::OnReceive_Show_Ranks, false);
    Follow(EmDataType::RankingNew_GC_Rank_Task_Show, &RankingDetailPanel::OnReceive_Rank_Task_Detial_Show, false);
    Follow(EmDataType::RANKING_SELF, &RankingDetailPanel::OnReceive_Self_Rank, false);
    rankingGrid->SetCallBackFunction(this, &RankingDetailPanel::OnRankItemClick);
    rankingTitleLab->SetText(Get(Str("RankingDetailPanel_title", static_cast<int>(rankType))));
    AskForRanking(*this, rankType);
  }
  void OnRankItemClick(UIRankItemDetail* row) { ShowPlayer(row->data.player.roleKey); }

 private:
  void OnReceive_Show_Ranks(const Args& args) {
    if (args.empty()) return;
    auto rows = RankRowsOf(args);
    // A tap on the face does the same as a tap on the line: both open the player with the arena
    // line-up.
    for (auto& row : rows) row.player.tapped = [key = row.player.roleKey] { ShowPlayer(key); };
    rankingGrid->SetInfoList(rows, rankingTemp, false, true);
  }
  void OnReceive_Self_Rank(const Args& args) {
    if (args.empty()) return;
    auto self = args.Get<Ptr<GC_Self_Rank_Msg>>(0);
    auto& role = RoleDataCenter::Info();
    // The text depends on the ranking: a bare number such as 1200 goes through the last format
    // unchanged.
    auto* format = rankType == EliteCopyRanking    ? "RankingDetailPanel_elitecopy_lv"
                   : rankType == ClimbTowerRanking ? "爬塔层数：{0}"
                                                   : "{0}";
    seleRankCtrl->Owner().SetActive(true);
    // The message carries only the place and the value. Name, picture and level are taken from the
    // player's own role data.
    seleRankCtrl->Show({.rank = self->rank,
                        .player = {role.roleKey, role.name, role.image, role.headframeId, role.lv, role.vipLv, MemberOf(role),
                                   [key = role.roleKey] { ShowPlayer(key); }},
                        .value = Get(format, self->rankValue),
                        .camp = CampOf(rankType)});
  }

  void OnReceive_Rank_Task_Detial_Show(const Args& args) {
    if (args.empty()) return;
    auto told = args.Get<Ptr<GC_Rank_Task_Show_Msg>>(0);
    // A message with the type None is accepted and treated as news for the ranking on show.
    if (told->rankType != rankType && told->rankType != None) return;  // a task of another ranking has changed
    constexpr size_t most = 5;
    std::map<int32_t, Finishers> finishers;
    // At most five finishers are kept for a task, in the order of the message. If seven entries
    // have the task id 3, the last two are dropped.
    for (auto& one : told->rankInfoList)
      if (auto& all = finishers[one.taskId]; all.size() < most) all.push_back(one);
    // The static table decides which tasks are listed and in what order, so tasks nobody has
    // finished appear too.
    std::vector<RankAwardData> tasks;
    for (auto* row : RankTaskRewardsTemplateVODataCenter::Rows())
      if (row->type == rankType) {
        // For a task without finishers this creates an empty list, which makes its status Open.
        auto& all = finishers[row->ID];
        // Must come before the push, which copies the list. Status() and the task's line both take
        // element 0 as the earliest finisher.
        std::ranges::stable_sort(all, {}, &RankTaskInfo::finishTime);
        tasks.push_back({RankTaskRewardsTemplateVODataCenter::GetTemplateVO(row->ID), all});
      }
    awardsGrid->SetInfoList(tasks, awardTemp);
    // Brings the first claimable reward into selection. If it belongs to the third task, item 2 is
    // selected; if it belongs to the first task or there is none, the grid is left as it is.
    auto claimable =
        std::find_if(tasks.begin(), tasks.end(), [](auto& task) { return task.Status() == RankTaskInfo::Claimable; });
    if (claimable != tasks.end() && claimable != tasks.begin())
      awardsGrid->SelectItem(static_cast<int>(claimable - tasks.begin()), true);
  }
  ERankingType rankType = None;
};
COMPONENT(RankingDetailPanel, UIPanelCtrlBase);
PANEL(RankingDetailPanel, UIPanelDefine::UIRankingDetailPanel);

class RankingWinnerGridItem : public UISuperGridCell<RankTaskInfo> {
 public:
  CHILD(Label, rankNumLab);
  CHILD(Sprite, rankIcon);  // a medal for the first three places
  CHILD(PlayerFaceCtrl, player);
  CHILD(Label, complateTimeLab);
  void Show() override {
    // The place is the position in the list: index 0 is place 1. It is right only because the
    // panel sorts the finishers by time beforehand.
    rankNumLab->SetText(nDataIndex + 1);
    ShowMedal(*rankIcon, nDataIndex + 1);
    player->Show(PlayerOf(data));
    complateTimeLab->SetText(FinishedAt(data.finishTime));
  }
};
COMPONENT(RankingWinnerGridItem, UISuperGridItemCtrl);

// The first players who reached a task's score. Opened with the task's id, its ranking and these players.
class RankingWinnerPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, rankingGrid);
  TEMPLATE(RankingWinnerGridItem, rankingTemp);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    rankingGrid->SetCallBackFunction(this, &RankingWinnerPanel::OnClikItem);
    // The task's id and its ranking, arguments 0 and 1, aren't used here. Without the list of
    // players the grid isn't filled.
    if (!args.Has<Finishers>(2)) return;
    auto finishers = args.Get<Finishers>(2);
    // Sorts a local copy. Players with equal times keep the order in which they were handed over.
    std::ranges::stable_sort(finishers, {}, &RankTaskInfo::finishTime);
    rankingGrid->SetInfoList(finishers, rankingTemp, false, true);
  }
  void OnClikItem(RankingWinnerGridItem* row) { ShowPlayer(row->data.roleKey); }
};
COMPONENT(RankingWinnerPanel, UIPanelCtrlBase, OnClikItem);
PANEL(RankingWinnerPanel, UIPanelDefine::UIRankingWinnerPanel);
