/*
 * Fills the shared ranking and prize screen with the contest's data. The list and the player's own
 * rank are requested separately, and each is drawn by its own event handler, so they may arrive in
 * either order.
 */
#include "player/ids.h"
#include "pvp/contest/contest.h"
#include "pvp/contest/ids.h"
#include "pvp/rank_prizes.h"
#include "ui/ask_until_told.h"

using namespace Rankings;

namespace {
class CompetitionRankingPanel : public RankPrizesPanel {
 public:
  void _OnOpen(const Args& args) override {
    RankPrizesPanel::_OnOpen(args);
    Follow(EmDataType::RANKING_SHOW, &CompetitionRankingPanel::ShowCompetitionRank, false);
    Follow(EmDataType::RANKING_SELF, &CompetitionRankingPanel::ShowMyRank, false);
  }

 private:
  void Ask() override {
    AskUntilTold(*this, [] { return RankCGMessage::CG_Show_Rank(CompetitionRanking, true); });
    AskUntilTold(*this, [] { return RankCGMessage::CG_Self_Rank(CompetitionRanking, true); });
  }
  std::vector<RankPrize> Prizes() override {
    std::vector<RankPrize> prizes;
    // Each row becomes one band of ranks, from topLimit to lowerLimit, with the items for it.
    for (auto* row : CompetitionRankRewardTemplateVODataCenter::Rows())
      prizes.push_back({row->topLimit, row->lowerLimit, row->items, row->ID});
    return prizes;
  }
  void ShowCompetitionRank(const Args& args) {
    // An event without arguments brings no list, so the rows stay as they are.
    if (!args.empty()) rankGrid->SetInfoList(RankRowsOf(args), rankItem);
  }
  void ShowMyRank(const Args& args) {
    if (args.empty()) return;
    auto mine = args.Get<Ptr<GC_Self_Rank_Msg>>(0);
    ShowMine(mine->rank, mine->rankValue);
  }
};
COMPONENT(CompetitionRankingPanel, RankPrizesPanel);
PANEL(CompetitionRankingPanel, UIPanelDefine::CompetitionRankingPanel);
}  // namespace
