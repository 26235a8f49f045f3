/*
 * Fills a panel of two tabs, ranking and prizes, for which derived classes supply the prizes, ask
 * for the ranking and report the player's own place.
 */
#include "pvp/rank_prizes.h"

#include "core/localization.h"

using NorvikLocalization::Get;

COMPONENT(RankPrizeItem, UISuperGridItemCtrl);
COMPONENT(RankPrizesPanel, UIPanelCtrlBase, OnTabSelected);

void RankPrizeItem::Show() {
  medal->Show(data.medal);
  // Read after medal->Show, which may change whether the medal is active. Places 4 to 10 read
  // "4~10"; a single place with a medal shows its number only there.
  bool hasMedal = medal->Owner().ActiveSelf(), isRange = data.first != data.last;
  medalLabel->Owner().SetActive(hasMedal);
  medalLabel->SetText(data.medal);
  rankLabel->Owner().SetActive(isRange || !hasMedal);
  rankLabel->SetText(isRange ? Str(data.first, "~", data.last) : std::to_string(data.first));
  awardGrid->ShowAwards(data.prizes);
}

void RankPrizesPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  tabCtrl->SetTabs({{Get("RankPrizes_Ranking"), &*rankPage}, {Get("RankPrizes_Prizes"), &*prizePage}});
  rankGrid->StartAnew();
  prizeGrid->SetInfoList(Prizes(), prizeItem, false, true);
  tabCtrl->SelectTab(0);
}
void RankPrizesPanel::ShowMine(int rank, int64_t score) {
  myRankLabel->SetText(rank > 0 ? std::to_string(rank) : Get("RankingNew_NoRank"));
  myScoreLabel->SetText(score);
}
