#include "pvp/replay/pvp_result.h"

#include "core/localization.h"
#include "core/text.h"
#include "pve/campaign/battle_field_data_center.h"
#include "pvp/ids.h"
#include "pvp/replay/ids.h"
#include "pvp/replay/level_manager_pvp.h"
#include "scene/guide_event.h"
#include "ui/head_icons.h"

COMPONENT(DuelPointsCtrl, Component);
COMPONENT(PVPResultPanel, UIPanelCtrlBase, OnBtnOKClicked, OnBtnReturnToCityClicked);
PANEL(PVPResultPanel, UIPanelDefine::PVPResultPanel);

using NorvikLocalization::Get;

void DuelPointsCtrl::Show(const DuelPoints& points) {
  for (size_t i = 0; i < playerName.size(); ++i) {
    auto& side = i == 0 ? points.left : points.right;
    int change = side.after - side.before;
    playerName[i]->markup = false;
    playerName[i]->SetText(side.name);
    MUtils::SetHeadIcon(side.image, icon[i], true);
    MUtils::SetHeadIconFrame(side.frame, iconFrame[i]);
    scoreChange[i]->SetText(
        MUtils::Format(Get("ArenaNew_battleResultIntegralChange"), side.after, Str(change > 0 ? "+" : "", change)));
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
  outcome_ = DuelOutcome::Of(result.status);
  for (auto* tell : whenOver) tell(outcome_);
  bool isOthers = PvpDataCenter::IsOthers();
  watchedPanel->SetActive(isOthers);
  winPanel->SetActive(outcome_.isWon && !isOthers);
  losePanel->SetActive(!outcome_.isWon && !isOthers);
  winnerLabel->markup = false;
  winnerLabel->SetText(PvpDataCenter::Ending());
  players->SetData(PvpDataCenter::duel->result == 1);
  auto changed = Main::battleType == Main::ARENANEW_BATTLE ? pointsOfLastDuel() : std::nullopt;
  points->Owner().SetActive(changed.has_value());
  if (changed) points->Show(*changed);
  awardRoot->SetActive(false);
  hints->Owner().SetActive(!outcome_.isWon && !changed);
  if (isOthers) return;
  if (outcome_.isWon)
    showing_ = ShowWin(result);
  else if (!changed)
    hints->SetInfo();
}
Routine PVPResultPanel::ShowWin(GC_Grab_Result_Msg result) {
  constexpr float apart = 0.3f;
  constexpr int all = 3;
  continueAnimation->Owner().SetActive(false);
  areStarsShown_ = false;
  starAnimation->Play(all, [this] { areStarsShown_ = true; });
  co_await Until([this] { return areStarsShown_; });
  co_await Seconds(apart);
  if (!points->Owner().ActiveSelf()) {
    awardRoot->SetActive(true);
    Rewards rewards;
    if (!result.rewardsList.empty())
      for (auto& reward : result.rewardsList[0].rewardDataList) rewards.push_back(reward);
    awardGrid->ShowAwards(rewards);
    awardGridAnimation->Play();
    lblNotGetExtraAward->Owner().SetActive(rewards.empty());
    lblNotGetExtraAward->SetText(Get(outcome_.mode == DuelOutcome::LostBattleHymn ? "elegyTips004"
                                     : result.result == 1                         ? "Pve_Record_Finished"
                                                                                  : "Pve_Result_No_Extra_Reward"));
  }
  continueAnimation->Play();
}

void PVPResultPanel::OnBtnOKClicked() {
  static const std::map<DuelOutcome::Mode, std::pair<const char*, Args>> panels = {
      {DuelOutcome::Mineral, {UIPanelDefine::MineralPanel, Args::Of(1)}},
      {DuelOutcome::ArenaNew, {UIPanelDefine::ArenaPanelNew, {}}},
      {DuelOutcome::ClimbTower, {"City/ClimbEntercePanel", {}}},
      {DuelOutcome::AllStar, {UIPanelDefine::AllStarChampionBattlePanel, {}}},
      {DuelOutcome::LostBattleHymn, {"City/LostBattleHymnEntranceUIpanel", {}}},
      {DuelOutcome::ClubBoss, {"Club/ClubWorldBossUIPanel", {}}}};
  PvpDataCenter::duel->pvpBattleResult.reset();
  if (outcome_.mode == DuelOutcome::EliteCopy) return Main::StartEliteCopyScene();
  if (auto way = waysBack.find(outcome_.mode); way != waysBack.end()) return way->second();
  if (auto panel = panels.find(outcome_.mode); panel != panels.end())
    Main::SetChangeScenePanel(panel->second.first, panel->second.second);
  Main::StartCityScene();
}
void PVPResultPanel::OnBtnReturnToCityClicked() {
  PvpDataCenter::duel->pvpBattleResult.reset();
  Main::StartCityScene();
}
