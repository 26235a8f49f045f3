/*
 * Fills the cells of the stick ranking and of its prize list, and moves the side list in and out
 * of view. The panel turns the server's entries into cell data once and gives the same data to the
 * short list and to the full page. Opening the page shows the prizes from the static table at once
 * and asks the server for fresh ranks.
 */
#include "social/worship/ballot_ranking.h"

#include "core/localization.h"
#include "core/text.h"
#include "engine/clock.h"

using NorvikLocalization::Get;

COMPONENT(ImpressBallotRankItem, UISuperGridItemCtrl);
COMPONENT(ImpressBallotRewardItem, UISuperGridItemCtrl);
COMPONENT(ImpressRankListHideEffect, Component, OnBtnClicked);
COMPONENT(ImpressBallotTodayRankPanel, Component, OpenBallotRankPanel, CloseBallotRankPanel);

void ImpressBallotRankItem::Show() {
  auto grade = LuckDrawTemplateVODataCenter::GetTemplateVO(data.rankRewardID, true);
  rankLabel->SetText(grade ? Get(grade->awardGradeTypeID) : "");
  // Players' names must appear literally, even if they contain markup characters.
  lblRoleName->markup = false;
  lblRoleName->SetText(data.data.name);
  lblBallotCode->SetText(data.data.BallotCode);
  for (size_t i = 0; i < RankingBG.size(); ++i) RankingBG[i]->SetActive(static_cast<int>(i) + 1 == data.rankRewardID);
}
void ImpressBallotRewardItem::Show() {
  lblRank->SetText(Get(data->awardGradeTypeID));
  lblQianNumber->SetText(MUtils::FormatNumber(data->award.count));
}

void ImpressRankListHideEffect::OnStart() {
  home_ = impressRankAndRewardList->position.x;
  // The list starts hidden. If it was already hidden before this call, another toggle would bring
  // it back.
  if (!isHide) OnBtnClicked();
}
void ImpressRankListHideEffect::OnBtnClicked() {
  isHide = !isHide;
  if (!isHide) ImpressCGMessage::CG_Show_Ranks(true);
  // A list on the left moves left to hide and right to return; the arrow then points the other
  // way.
  bool movesLeft = isLeft == isHide;
  hideMarkLeft->SetActive(!movesLeft);
  hideMarkRight->SetActive(movesLeft);
}
void ImpressRankListHideEffect::Step() {
  float& x = impressRankAndRewardList->position.x;
  float goal = home_ + (!isHide ? 0 : isLeft ? -listWidth : listWidth), way = hideSpeed * Clock::UnscaledDeltaTime();
  // Moves at most `way` and stops exactly at the goal: from 0 towards 100 with a way of 3, x
  // becomes 3.
  x = std::clamp(goal, x - way, x + way);
}

void ImpressBallotTodayRankPanel::ShowBallotRankRewards() {
  std::vector<Row<LuckDrawTemplateVO>> prizes;
  for (auto* row : LuckDrawTemplateVODataCenter::Rows()) prizes.push_back(row);
  gridRewards->SetInfoList(prizes, reward, false, true);
}
void ImpressBallotTodayRankPanel::ShowBallotRanks(const std::vector<BallotRankBean>& entries, int isBest) {
  std::vector<BallotRankBeanItemData> places;
  // Without a first prize the entry with rank 1 gets grade 2, rank 2 gets grade 3, and so on.
  for (auto& entry : entries) places.push_back({.rankRewardID = isBest == 1 ? entry.rank : entry.rank + 1, .data = entry});
  gridLeaders->SetInfoList(places, leader);
  gridCQRanks->SetInfoList(places, rank);
}
void ImpressBallotTodayRankPanel::OpenBallotRankPanel() {
  BallotRankPanel->SetActive(true);
  ShowBallotRankRewards();
  gridCQRanks->StartAnew();
  ImpressCGMessage::CG_Show_Ranks(true);
}
