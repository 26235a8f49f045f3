#include "core/localization.h"
#include "player/rank_row.h"
#include "pvp/contest/contest.h"
#include "ui/awards.h"
#include "ui/panel.h"
#include "ui/tabs.h"

using namespace Rankings;
using NorvikLocalization::Get;

namespace {
// What a range of ranks wins each day.
class CompetitionRewardItem : public UISuperGridCell<Row<CompetitionRankRewardTemplateVO>> {
 public:
  CHILD(Label, rankLabel);
  CHILD(UIImageCtrl, rankImage);  // of the three best ranges
  CHILD(AwardGridCtrl, awardGrid);

  void Show() override {
    constexpr int medals[] = {9003003, 9003004, 9003005};
    bool hasMedal = data->ID >= 1 && data->ID <= static_cast<int>(std::size(medals));
    rankImage->Owner().SetActive(hasMedal);
    if (hasMedal) rankImage->SetImage(medals[data->ID - 1]);
    rankLabel->SetText(data->topLimit == data->lowerLimit ? std::to_string(data->topLimit) : Str(data->topLimit, "~", data->lowerLimit));
    awardGrid->ShowAwards(data->items);
  }
};
COMPONENT(CompetitionRewardItem, UISuperGridItemCtrl);

class CompetitionRankingPanel : public UIPanelCtrlBase {
 public:
  CHILD(UITabCtrl, tabCtrl);
  CHILD(SceneObject, rankPage);
  CHILD(SceneObject, rewardPage);
  CHILD(UISuperGrid, rankCompetitionGrid);
  TEMPLATE(UIRankItemDetail, rankItem);
  CHILD(Label, myRankLabel);
  CHILD(UISuperGrid, rewardCompetitionGrid);
  TEMPLATE(CompetitionRewardItem, rewardItem);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    Follow(EmDataType::RANKING_SHOW, &CompetitionRankingPanel::ShowCompetitionRank, false);
    Follow(EmDataType::RANKING_SELF, &CompetitionRankingPanel::ShowMyRank, false);
    tabCtrl->SetTabs({{Get("Competition_Ranking"), &*rankPage}, {Get("Competition_RankRewards"), &*rewardPage}});
    std::vector<Row<CompetitionRankRewardTemplateVO>> rows;
    for (auto* row : CompetitionRankRewardTemplateVODataCenter::Rows()) rows.push_back(row);
    rewardCompetitionGrid->SetInfoList(rows, rewardItem);
    tabCtrl->SelectTab(0);
  }
  void OnTabSelected(int index) {
    if (index != 0) return;
    RankCGMessage::CG_Show_Rank(CompetitionRanking, true);
    RankCGMessage::CG_Self_Rank(CompetitionRanking, true);
  }

 private:
  void ShowCompetitionRank(const Args& args) {
    if (!args.empty()) rankCompetitionGrid->SetInfoList(RankRowsOf(args), rankItem, false, true);
  }
  void ShowMyRank(const Args& args) {
    if (args.empty()) return;
    int rank = args.Get<Ptr<GC_Self_Rank_Msg>>(0)->rank;
    myRankLabel->SetText(rank > 0 ? std::to_string(rank) : Get("RankingNew_NoRank"));
  }
};
COMPONENT(CompetitionRankingPanel, UIPanelCtrlBase, OnTabSelected);
PANEL(CompetitionRankingPanel, UIPanelDefine::CompetitionRankingPanel);
}  // namespace
