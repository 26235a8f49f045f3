/*
 * Draws the knockout of the best eight from a list of fights, for today as well as for yesterday's
 * review. SetData stores the fights first, since the other methods look them up by group through
 * Fight. A fight that isn't in the list yet leaves its places empty and its mark hidden.
 */
#include "pvp/contest/contest_bracket.h"

#include "battle/duel/pvp_data_center.h"
#include "core/localization.h"
#include "hero/opponents/ids.h"
#include "ui/panel.h"

using NorvikLocalization::Get;
using namespace CompetitionDataCenter;

COMPONENT(CompetitionRoleCtrl, BracketPlaceCtrl);
COMPONENT(CompetionTop8Ctrl, Component, ClickView);

void CompetitionRoleCtrl::SetData(const ContestRoleInfo* role, Result result) {
  role_ = role ? *role : ContestRoleInfo();
  // The key 0 marks an empty place; the copy above makes ClickInfo ignore taps on it.
  if (role_.roleKey == 0) return ShowNobody();
  Show({.name = role_.roleName,
        .note = Str("LV.", role_.roleLevel),
        .image = role_.image,
        .power = role_.battlevalue,
        .member = MemberOf(role_),
        .vip = role_.roleVip},
       result);
}
void CompetitionRoleCtrl::ClickInfo() {
  if (role_.roleKey != 0) OpenPanel(UIPanelDefine::RankingOwnHeroPanel, role_.Card());
}

void CompetionTop8Ctrl::SetData(const std::vector<ContestBattleInfo>& fights, bool isReview) {
  fights_ = fights;
  lblTitle->SetText(isReview ? Get("Competition_yesterdayReview") : GetCurFightstateDes());
  lblTitle2->Owner().SetActive(!isReview && Status() != EmCompetitionStatus::CONTEST_STATUS_SIGNUP_END);
  lblTitle2->SetText(Get("Competition_knockoutBattle_Doing"));
  lblTime->Owner().SetActive(!isReview);
  // Counts down to the next question about the status, so it includes the short wait after the
  // phase's end.
  if (!isReview) lblTime->CountDownTo(contest->nextCheckAt);

  for (int group = 1; group < ContestBattleInfo::SemiFinals; ++group) ShowPair(group);
  for (int group = 1; group <= ContestBattleInfo::Final; ++group)
    marks[static_cast<size_t>(group - 1)]->SetActive(Fight(group) && Fight(group)->battleinfoid > 0);
  auto* final = Fight(ContestBattleInfo::Final);
  for (auto& line : finalLines) Paint(*line, final ? BracketLine::Gold : BracketLine::Faint);
  championRoleCtrl->SetData(final ? final->Winner() : nullptr, BracketPlaceCtrl::Champion);
}
// The pointer leads into fights_ and is valid until the next SetData.
const ContestBattleInfo* CompetionTop8Ctrl::Fight(int group) const {
  auto fight = std::ranges::find(fights_, group, &ContestBattleInfo::group);
  return fight == fights_.end() ? nullptr : &*fight;
}
void CompetionTop8Ctrl::ShowPair(int group) {
  using enum BracketLine;
  // Two neighbouring pairs meet in one semi-final: (group - 1) / 2 is 0 for groups 1 and 2, and 1
  // for groups 3 and 4.
  auto *fight = Fight(group), *next = Fight(ContestBattleInfo::SemiFinals + (group - 1) / 2);
  int64_t winner = fight ? fight->winuid : 0;
  bool wonBoth = winner != 0 && next && next->winuid == winner;
  for (size_t side = 0; side < 2; ++side) {
    auto* role = fight && side < fight->contestRoleList.size() ? &fight->contestRoleList[side] : nullptr;
    bool hasWon = role && winner != 0 && role->roleKey == winner;
    // Each group owns two places in a row: group 3 has the places 4 and 5.
    size_t place = static_cast<size_t>(group - 1) * 2 + side;
    places[place]->SetData(role, winner == 0 ? BracketPlaceCtrl::Open : hasWon ? BracketPlaceCtrl::Won : BracketPlaceCtrl::Lost);
    // Only the winner's line is lit, and it turns gold once he has won the semi-final too.
    Paint(*lines[place], !hasWon ? Faint : wonBoth ? Gold : Plain);
  }
  Paint(*ways[static_cast<size_t>(group - 1)], wonBoth ? Gold : next && next->winuid != 0 ? Plain : Faint);
}
void CompetionTop8Ctrl::ClickView(int group) {
  auto* fight = Fight(group);
  // The same condition hides the mark in SetData: without a battleinfoid there is no replay.
  if (!fight || fight->battleinfoid <= 0) return;
  PvpDataCenter::Watch({}, 0, fight->battleinfoid);
}
