/*
 * Shows how a duel ended and leads out of it. _OnOpen hands the stored result to SetData, which
 * picks one of three panels: watched, won or lost. A victory then runs ShowWin, a routine that
 * waits for the stars before it fills in the rewards. Where the kind of duel reports changed
 * points, these take the place of the players, the rewards and the hints. The level is released
 * once the result has been read.
 */
#include "pvp/replay/pvp_result.h"

#include "battle/duel/pvp_data_center.h"
#include "core/localization.h"
#include "core/text.h"
#include "pve/campaign/battle_field_data_center.h"
#include "pvp/ids.h"
#include "pvp/replay/ids.h"
#include "pvp/replay/level_manager_pvp.h"
#include "scene/game_state.h"
#include "scene/guide_event.h"
#include "staticdata/battle/flip_cards.h"
#include "ui/head_icons.h"

COMPONENT(DuelPointsCtrl, Component);
COMPONENT(PVPResultPanel, UIPanelCtrlBase, OnBtnOKClicked, OnBtnReturnToCityClicked);
PANEL(PVPResultPanel, UIPanelDefine::PVPResultPanel);

using NorvikLocalization::Get;

void DuelPointsCtrl::Show(const DuelPoints& points) {
  for (size_t i = 0; i < playerName.size(); ++i) {
    auto& side = i == 0 ? points.left : points.right;
    // From 1200 to 1185 gives -15; a gain of 15 gets a plus sign, and no change is a bare 0.
    int change = side.after - side.before;
    playerName[i]->markup = false;
    playerName[i]->SetText(side.name);
    MUtils::SetHeadIcon(side.image, icon[i], true);
    MUtils::SetHeadIconFrame(side.frame, iconFrame[i]);
    scoreChange[i]->SetText(Get("ArenaNew_battleResultIntegralChange", side.after, Str(change > 0 ? "+" : "", change)));
  }
}

void PVPResultPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  auto& result = PvpDataCenter::duel->pvpBattleResult;
  if (!args.empty() && args.Get<bool>(0)) result ? SetData(*result) : Log::Error("There is no battle resutl");
  BattleFieldDataCenter::campaign->CurPVPCheckWaveID = 0;
  TellGuide(EmGuideEvent::BattleAccount, Main::waveID);
  if (auto* level = Main::GetLevelManager(Main::curState)) level->Release(false);
}
void PVPResultPanel::SetData(const GC_Grab_Result_Msg& result) {
  auto& kind = Main::fight.kind;
  bool isOthers = PvpDataCenter::IsOthers(), isWon = PvpDataCenter::IsWon(result.status);
  if (kind.whenOver) kind.whenOver(isWon);
  watchedPanel->SetActive(isOthers);
  winPanel->SetActive(isWon && !isOthers);
  losePanel->SetActive(!isWon && !isOthers);
  winnerLabel->SetText(PvpDataCenter::Ending());
  auto changed = kind.changedPoints ? kind.changedPoints() : std::nullopt;
  // The winner's mark follows the duel's own result for the left side, not isWon.
  players->SetData(PvpDataCenter::duel->result == 1);
  players->Owner().SetActive(!changed);
  points->Owner().SetActive(changed.has_value());
  if (changed) points->Show(*changed);
  awardRoot->SetActive(false);
  hints->Owner().SetActive(!isWon && !changed);
  // For a duel of others neither rewards nor hints are filled in.
  if (isOthers) return;
  if (isWon)
    showing_ = ShowWin(result);
  else if (!changed)
    hints->SetInfo();
}
// Takes the message by value, since the routine goes on after SetData has returned and a reference
// might not outlive the waits.
Routine PVPResultPanel::ShowWin(GC_Grab_Result_Msg result) {
  constexpr int all = 3;
  continueAnimation->Owner().SetActive(false);
  // Reset before Play, so that a callback that comes at once isn't lost.
  areStarsShown_ = false;
  starAnimation->Play(all, [this] { areStarsShown_ = true; });
  co_await Until([this] { return areStarsShown_; });
  co_await Seconds(showSecondBgTime + showRewardTime);
  // SetData has already shown the points if the duel changed them; then the rewards are left out.
  if (!points->Owner().ActiveSelf()) {
    awardRoot->SetActive(true);
    Rewards rewards;
    if (!result.rewardsList.empty()) {
      auto& won = result.rewardsList[0];
      for (auto& reward : won.rewardDataList) rewards.push_back(reward);
      // A cardId of 0 or an unknown card adds nothing, and the other rewards still show.
      if (auto card = won.cardId > 0 ? CardTemplateVODataCenter::GetTemplateVO(won.cardId, true) : nullptr)
        rewards.NewItem(card->item.kind, card->item.id, card->item.count);
    }
    awardGrid->ShowAwards(rewards);
    awardGridAnimation->Play();
    lblNotGetExtraAward->Owner().SetActive(rewards.empty());
    constexpr int hymn = 62;
    lblNotGetExtraAward->SetText(Get(result.status == hymn ? "elegyTips004"
                                     : result.result == 1  ? "Pve_Record_Finished"
                                                           : "Pve_Result_No_Extra_Reward"));
  }
  continueAnimation->Play();
}

void PVPResultPanel::OnBtnOKClicked() { Main::LeaveFight(); }
void PVPResultPanel::OnBtnReturnToCityClicked() { Main::StartCityScene(); }
