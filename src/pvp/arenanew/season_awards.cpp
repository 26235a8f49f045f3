// What the season arena gives: for ranks, for points, and for a victory.
#include "core/localization.h"
#include "core/text.h"
#include "pvp/arenanew/ids.h"
#include "pvp/arenanew/season_arena.h"
#include "staticdata/shared/function_ids.h"
#include "ui/awards.h"
#include "ui/buttons.h"
#include "ui/medal.h"
#include "ui/panel.h"
#include "ui/particle_effects.h"
#include "ui/super_grid.h"
#include "ui/tabs.h"

using NorvikLocalization::Get;
using namespace ArenaNewDataCenter;

namespace {
// A range of one rank is written as the bare number, so 3 to 3 gives "3", while 4 to 10 passes
// both ends to the localized text.
std::string RanksOf(const SeasonRankReward& row) {
  int from = row.seasonRankMinLevel, to = row.seasonRankMaxLevel;
  return from == to ? std::to_string(to) : Get("ArenaNew_ranks", from, to);
}
// The rewards for a range of ranks.
class ArenaPanel_new_AwardGridItem : public UISuperGridCell<SeasonRankReward> {
 public:
  CHILD(RankMedal, rankIcon);
  CHILD(Label, rankNumLab);
  CHILD(AwardGridCtrl, rewardGrid);
  void Show() override {
    // A row for one rank asks for that rank's medal, a range asks for 0. This has to run before
    // the next line, which reads from the medal's object whether a number is needed in its place.
    rankIcon->Show(data.seasonRankMinLevel == data.seasonRankMaxLevel ? data.seasonRankMaxLevel : 0);
    rankNumLab->Owner().SetActive(!rankIcon->Owner().ActiveSelf());
    // The number is the end of the range: a row for ranks 4 to 10 shows 10.
    rankNumLab->SetText(data.seasonRankMaxLevel);
    rewardGrid->ShowAwards(data.rewards);
  }
};
COMPONENT(ArenaPanel_new_AwardGridItem, UISuperGridItemCtrl);

class ArenaPanel_new_AwardPanel : public UIPanelCtrlBase {
 public:
  CHILD(UITabCtrl, tabs);
  CHILD(Label, curryRankLab);
  CHILD(AwardGridCtrl, myAwards);  // the daily rewards for the player's rank
  CHILD(UISuperGrid, awardGrid);
  TEMPLATE(ArenaPanel_new_AwardGridItem, awardItem);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    // The order counts, because OnTabSelected takes index 0 for the daily rewards and any other
    // index for the season's.
    tabs->SetTabs({{Get("ArenaNew_Tab_Daily")}, {Get("ArenaNew_Tab_Season")}});
    // The list comes from static tables, so it can be filled before the server has told the
    // player's rank. ShowMine copes with the missing data and runs again when the season's news
    // arrives.
    OnTabSelected(0);
    Follow(EmDataType::ArenaNew_CG_Show_Arenanew, &ArenaPanel_new_AwardPanel::ShowMine, false);
  }
  void OnTabSelected(int index) {
    isDaily_ = index == 0;
    std::vector<SeasonRankReward> rows;
    if (isDaily_)
      for (auto* row : ArenaDailyRewardTemplateVODataCenter::Rows()) rows.push_back(row->ranks);
    else
      for (auto* row : ArenaSeasonRewardTemplateVODataCenter::Rows()) rows.push_back(row->ranks);
    awardGrid->SetInfoList(rows, awardItem, false, true);
    ShowMine();
  }

 private:
  // Shows what the player's own rank brings. On the daily tab that is the rewards and their range
  // of ranks, on the season tab only the rank itself. Until the season's data is there, both tabs
  // leave the text empty.
  void ShowMine() {
    auto& told = season->ArenaNewData;
    auto mine = isDaily_ && told ? GetArenaDailyRewardByRank(told->rank) : nullptr;
    // The row is empty on the season tab, before the data has come, and when no row is found for
    // the rank. The grid is hidden then, so that rewards from the other tab don't stay visible.
    myAwards->Owner().SetActive(static_cast<bool>(mine));
    if (mine) myAwards->ShowAwards(mine->ranks.rewards);
    curryRankLab->SetText(mine                ? Get("ArenaNew_curryRankDaily", RanksOf(mine->ranks))
                          : isDaily_ || !told ? ""
                                              : Get("ArenaNew_curryRankSeason", told->rank));
  }
  bool isDaily_ = true;
};
COMPONENT(ArenaPanel_new_AwardPanel, UIPanelCtrlBase, OnTabSelected);
PANEL(ArenaPanel_new_AwardPanel, UIPanelDefine::ArenaPanelNewAward);

// The reward for a number of points, which the player gets once.
class ArenaPanel_new_IntegralAwardItem : public UISuperGridCell<Row<ArenaTaskTemplateVO>> {
 public:
  CHILD(Sprite, levelBgSprite);
  CHILD(Label, levelNameLab);
  CHILD(Label, needScoreLab);
  CHILD(Label, shotrNeedScoreLab);
  CHILD(AwardGridCtrl, rewardGrid);
  CHILD(UIButton3, awardBtn);
  void Show() override {
    // Until the season's data has arrived, the player counts as having 0 points.
    int state = GetIntegralAwardState(data->ID), points = season->ArenaNewData ? season->ArenaNewData->point : 0;
    rewardGrid->ShowAwards(data->rewards);
    levelBgSprite->spriteName = data->nameIcon;
    levelNameLab->SetText(Get(data->levelName));
    // The limit in the table must be exceeded, not just reached, hence the 1: a taskLevel of 999
    // is shown as 1000, and a player with 950 points is told that 50 are missing.
    needScoreLab->SetText(data->taskLevel + 1);
    shotrNeedScoreLab->Owner().SetActive(state != ArenanewTaskBean::Claimed && points < data->taskLevel);
    shotrNeedScoreLab->SetText(Get("ArenaNew_needScoreToAward", data->taskLevel + 1 - points));
    bool canClaim = state == ArenanewTaskBean::Reached && points > data->taskLevel;  // a defeat may have taken the points again
    // A claimed reward keeps its button, but in the off state; a reward that can't be claimed yet
    // has no button at all.
    awardBtn->Owner().SetActive(canClaim || state == ArenanewTaskBean::Claimed);
    awardBtn->SetState(canClaim);
  }
  // A refusal means that the state shown here may be out of date, so the season is asked for again
  // and the panel redraws from the answer.
  void OnClikReward() { ArenanewCGMessage::CG_PointReward_Arenanew(data->ID, true).IfRefused(AskForSeason); }
};
COMPONENT(ArenaPanel_new_IntegralAwardItem, UISuperGridItemCtrl, OnClikReward);

class ArenaPanel_new_IntegralAward : public UIPanelCtrlBase {
 public:
  CHILD(Label, tLabask_MyIntegral);
  CHILD(UISuperGrid, task_AwardGrid);
  TEMPLATE(ArenaPanel_new_IntegralAwardItem, task_AwardItem);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    Show(true);
    for (auto news : {EmDataType::ArenaNew_CG_PointReward_Arenanew, EmDataType::ArenaNew_CG_Show_Arenanew})
      Follow(news, &ArenaPanel_new_IntegralAward::Refresh, false);
  }

 private:
  // Redraws without going back to the top, so that a player who claims a reward far down the list
  // keeps his place.
  void Refresh() { Show(false); }
  void Show(bool fromTop) {
    std::vector<Row<ArenaTaskTemplateVO>> rows;
    for (auto* row : ArenaTaskTemplateVODataCenter::Rows()) rows.emplace_back(row);
    task_AwardGrid->SetInfoList(rows, task_AwardItem, false, fromTop);
    tLabask_MyIntegral->SetText(Get("ArenaNew_curryIntegral", season->ArenaNewData ? season->ArenaNewData->point : 0));
  }
};
COMPONENT(ArenaPanel_new_IntegralAward, UIPanelCtrlBase);
PANEL(ArenaPanel_new_IntegralAward, UIPanelDefine::ArenaPanelIntegralAward);

// A card that the player may turn.
class awardCard : public Component {
 public:
  CHILD(SceneObject, cardBg);
  CHILD(AwardCtrl, awardCtrl);
  CHILD(UIParticleEffect, bgeffect);  // played while the card can be turned
  CHILD(UIParticleEffect, clickEffect);
  OPTIONAL_CHILD(SceneObject, ownMark);  // marks the card whose reward the player gets
  // Puts the card face down again. The turn is stopped first: one that still waits for its delay
  // from an earlier opening would otherwise uncover the new card by itself.
  void InitObjs() {
    appearing_.Stop();
    bgeffect->PlayLoop();
    cardBg->SetActive(true);
    awardCtrl->Owner().SetActive(false);
    if (ownMark) ownMark->SetActive(false);
  }
  // The effects change at once, while the reward appears only after the delay. The routine is kept
  // in appearing_ so that InitObjs can stop it.
  void RefreshObjs(const RewardData& reward, float delay, bool isChosen) {
    isChosen ? clickEffect->Play() : bgeffect->Stop();
    appearing_ = Turn(reward, delay, isChosen);
  }
  // The card doesn't turn itself. The panel above decides, since only it knows whether a card has
  // been turned already and which reward belongs on which card.
  void OnClick() { CallAbove(*this, "OnClickCard", Store(this)); }

 private:
  // The reward is taken by value because the routine goes on after its caller has returned; a
  // reference could be dangling once the delay is over.
  Routine Turn(RewardData reward, float delay, bool isChosen) {
    co_await Seconds(delay);
    cardBg->SetActive(false);
    awardCtrl->Owner().SetActive(true);
    awardCtrl->SetRewardData(reward);
    if (ownMark) ownMark->SetActive(isChosen);
  }
  Routine appearing_;
};
COMPONENT(awardCard, Component, OnClick);

// Whichever card the player turns, it shows the reward that he has won; then the other cards show what else there was. Opened
// with the function that gives the reward, and the reward.
class UIRondomAwardPanel : public UIPanelCtrlBase {
 public:
  CHILDREN(awardCard, awardCtrls, 3);
  CHILD(SceneObject, returnBtn);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    for (auto& card : awardCtrls) card->InitObjs();
    bool hasReward = args.Get<int>(0) == Functions::ArenaNew && args.Has<RewardData>(1);
    // Without a reward the cards count as turned, so clicks on them do nothing, and the return
    // button is there at once. Otherwise the player could not leave, since CloseClick waits for
    // that button.
    isTurned_ = !hasReward;
    returnBtn->SetActive(!hasReward);
    if (!hasReward) return Log::Info("OpenUIRondomAwardPanel params: reward is null");
    reward_ = args.Get<RewardData>(1);
    Log::Info(Str("OpenUIRondomAwardPanel params: reward.rewardKind:", reward_.rewardKind, " rewardId:", reward_.rewardId,
                  " rewardCount:", reward_.rewardCount));
  }
  void CloseClick() override {  // the back key also has to wait until the player has seen his reward
    if (returnBtn->ActiveSelf()) UIPanelCtrlBase::CloseClick();
  }
  void OnClickCard(awardCard* chosen) {
    // Seconds, all counted from the click and not from one another: the chosen card opens at 0.7,
    // the others at 1.2, and the button follows at 1.3. Keep the last one the longest, or the
    // panel can be closed before all is shown.
    constexpr float first = 0.7f, others = 1.2f, last = 1.3f;
    if (isTurned_) return;
    isTurned_ = true;
    if (!season->challengeBattleInfo) Log::Error("ArenaNewDataCenter.Instance.challengeBattleInfo is null");
    // The points after the fight decide what else is offered, and the reward just won is passed
    // along to be left out. If the fight's points are missing, 0 is used, so the cards still turn.
    auto rest = makeRewardsFromArenaCardReward(season->challengeBattleInfo ? season->challengeBattleInfo->myAfterPoint : 0,
                                               reward_.rewardKind, reward_.rewardId);
    // Advances only for cards that weren't chosen. If the middle card is chosen, the first gets
    // rest[0] and the third rest[1]; when rest runs out, the remaining cards stay face down.
    size_t next = 0;
    for (auto& card : awardCtrls)
      if (card == Handle(chosen))
        card->RefreshObjs(reward_, first, true);
      else if (next < rest.size())
        card->RefreshObjs(rest[next++], others, false);
    CallLater(&UIRondomAwardPanel::DelayShowReturnBtn, last);
  }
  void DelayShowReturnBtn() { returnBtn->SetActive(true); }

 private:
  RewardData reward_;
  bool isTurned_ = false;
};
COMPONENT(UIRondomAwardPanel, UIPanelCtrlBase, OnClickCard);
PANEL(UIRondomAwardPanel, UIPanelDefine::UIRondomAwardPanel);
}  // namespace
