// The ranking of the climbers, the prizes for its places, and the rewards for reaching a floor.
#include "core/localization.h"
#include "core/text.h"
#include "hero/opponents/opponent.h"
#include "net/data_bus.h"
#include "net/player_names.h"
#include "player/rank_row.h"
#include "pve/tower/ids.h"
#include "pve/tower/infinite_tower.h"
#include "ui/ask_until_told.h"
#include "ui/awards.h"
#include "ui/buttons.h"
#include "ui/panel.h"
#include "ui/tabs.h"

using namespace InfiniteTowerDataCenter;
using NorvikLocalization::Get;

class UIClimbRewardItemDetail : public UISuperGridCell<Row<ChallengeRankingTemplateVO>> {
 public:
  CHILD(RankMedal, rankIcon);
  CHILD(Label, rankLabel);
  CHILD(AwardGridCtrl, awardGrid);
  void Show() override {
    // The row's ID serves as the number for the medal, so changing IDs in the table changes the
    // medals too.
    rankIcon->Show(data->ID);
    rankLabel->SetText(Get(data->depictID));
    awardGrid->ShowAwards(data->items);
  }
};
COMPONENT(UIClimbRewardItemDetail, UISuperGridItemCtrl);

// One floor reward, with exactly one of its three buttons shown. The two static checks are shared
// with the ranking panel, which uses them to find the row to scroll to.
class UIClimbAttainFloorRewardCtrl : public UISuperGridCell<Row<LayerRewardTemplateVO>> {
 public:
  CHILD(Label, labelFloor);
  CHILD(AwardGridCtrl, awardGrid);
  CHILD(SceneObject, gotBtn);
  CHILD(SceneObject, getBtn);
  CHILD(SceneObject, substandardBtn);  // shown when the player hasn't reached the floor

  // Reaching the floor exactly is enough: a best of 20 satisfies a reward for floor 20.
  static bool IsReached(const LayerRewardTemplateVO& row) { return tower->climbInfo.historymaxpass >= row.reachLayer; }
  static bool HasRewardGot(const LayerRewardTemplateVO& row) {
    return std::ranges::count(tower->climbInfo.passrewardids, row.ID) > 0;
  }
  void Show() override {
    labelFloor->SetText(Get("InfiniteTower_AttainCondition", data->reachLayer));
    awardGrid->ShowAwards(data->items);
    // For a reward at floor 20, a best of 19 shows substandardBtn. A best of 25 shows gotBtn if
    // the row's ID is among the taken rewards, and getBtn otherwise.
    bool isReached = IsReached(*data), isTaken = HasRewardGot(*data);
    substandardBtn->SetActive(!isReached);
    gotBtn->SetActive(isReached && isTaken);
    getBtn->SetActive(isReached && !isTaken);
  }
  // Only sends the request. The buttons change when the panel rebuilds its rows on
  // INFINITE_TOWER_INFO.
  void OnGetBtnClicked() { ClimbCGMessage::CG_Pass_Reward(data->ID, true); }
};
COMPONENT(UIClimbAttainFloorRewardCtrl, UISuperGridItemCtrl, OnGetBtnClicked);

// Three tabs with different sources. The prizes come from static data and are filled in once on
// opening, the ranking waits for the server's answer, and the floor rewards are rebuilt whenever
// the tower's state arrives.
class UIClimbRankingPanel : public UIPanelCtrlBase {
 public:
  CHILD(UITabCtrl, tabCtrl);
  CHILD(SceneObject, rankPage);
  CHILD(UISuperGrid, rankGrid);
  TEMPLATE(UIRankItemDetail, rankPerfab);
  CHILD(SceneObject, rewardPage);
  CHILD(UISuperGrid, rewardGrid);
  TEMPLATE(UIClimbRewardItemDetail, rewardPerfab);
  CHILD(SceneObject, attainPage);
  CHILD(UISuperGrid, attainRewardGrid);
  TEMPLATE(UIClimbAttainFloorRewardCtrl, attainPerfab);
  CHILD(Label, labelMaxFloor);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    rankGrid->SetCallBackFunction(this, &UIClimbRankingPanel::OnRankItemClick);
    rewardGrid->SetInfoList(AllOf<ChallengeRankingTemplateVO>(), rewardPerfab);
    tabCtrl->SetTabs({{Get("InfiniteTower_Tab_Ranking"), rankPage},
                      {Get("InfiniteTower_Tab_Prizes"), rewardPage},
                      {Get("InfiniteTower_Tab_Floors"), attainPage}});
    tabCtrl->SelectTab(0);
    // Follows the ranking before asking for it, so that the answer finds a listener.
    Follow(EmDataType::CLIMB_RANK_SHOW, &UIClimbRankingPanel::ShowRanking, false);
    Follow(EmDataType::INFINITE_TOWER_INFO, &UIClimbRankingPanel::ShowAttainReward, false);
    AskUntilTold(*this, [] { return ClimbCGMessage::CG_Get_ClimbRanking(true); });
    ShowAttainReward();
  }
  void OnRankItemClick(UIRankItemDetail* item) { OtherPlayerDataCenter::RequireOtherPlayInfo(item->data.player.roleKey); }

 private:
  // Keeps the order of the table, which decides what ShowAttainReward takes for the first open
  // reward.
  template <class T>
  static std::vector<Row<T>> AllOf() {
    std::vector<Row<T>> all;
    for (auto* row : StaticTable<T>::Rows()) all.emplace_back(row);
    return all;
  }
  void ShowRanking(const Args& args) {
    // An event without a message brings no list, so the rows already shown stay.
    if (args.empty()) return;
    std::vector<RankRow> rows;
    for (auto& role : args.Get<GC_Get_ClimbRanking_Msg>(0).roleAttList)
      rows.push_back(
          {role.ranking,
           {role.rolekey, SystemDataCenter::CombineClubAndName(role.nickname, role.clubFlag), role.headpic, 0, role.lv, role.vip},
           Get("Ranking_Stars_Value", role.star)});
    rankGrid->SetInfoList(rows, rankPerfab);
  }
  // Scrolls to the first reward that isn't taken.
  void ShowAttainReward() {
    labelMaxFloor->SetText(Get("InfiniteTower_TotalMaxFloor", tower->climbInfo.historymaxpass));
    auto rows = AllOf<LayerRewardTemplateVO>();
    attainRewardGrid->SetInfoList(rows, attainPerfab, false, true);
    // Finds the first row that isn't both reached and taken. That may be a reward ready to be
    // taken or a floor still out of reach.
    auto next = std::ranges::find_if(rows, [](auto& row) {
      return !UIClimbAttainFloorRewardCtrl::IsReached(*row) || !UIClimbAttainFloorRewardCtrl::HasRewardGot(*row);
    });
    // If everything is taken, the list goes back to its start.
    int index = next == rows.end() ? 0 : static_cast<int>(next - rows.begin());
    // Selects two rows further on where the list is long enough. With 10 rows, index 3 becomes 5
    // and 7 becomes 9, but 8 stays 8. The signed size keeps the comparison right for lists of
    // fewer than two rows, where the limit is negative.
    attainRewardGrid->SelectItem(index < std::ssize(rows) - 2 ? index + 2 : index);
  }
};
COMPONENT(UIClimbRankingPanel, UIPanelCtrlBase);
PANEL(UIClimbRankingPanel, UIPanelDefine::ClimbRankingPanel);
