/*
 * Shows the world boss screen with its side panels for rankings and rewards, and the screen for
 * the result of a fight. Events on the bus only tell these screens to redraw, and the data itself
 * is read from worldBoss. The main screen lists the earlier bosses with the present one last, and
 * ShowBoss draws the selected entry. Countdowns, health and the offer to fight are shown only for
 * the present boss. When a countdown ends, the server is asked again, and its reply leads to the
 * next redraw.
 */
#include "battle/duel/pvp_data_center.h"
#include "battle/hud/result_animations.h"
#include "core/localization.h"
#include "core/text.h"
#include "core/time.h"
#include "hero/lineup/ids.h"
#include "net/data_bus.h"
#include "net/server_time.h"
#include "show/display_model_manager.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"
#include "ui/countdown.h"
#include "ui/help_panel.h"
#include "ui/ids.h"
#include "ui/panel_gate.h"
#include "world/boss/ids.h"
#include "world/boss/world_boss.h"

using namespace WorldBossDataCenter;
using NorvikLocalization::Get;

// Rankings for the present boss: players by their damage, and clubs by the damage of all their members.
class WorldBossRankPanel : public Component {
 public:
  CHILD(UISuperGrid, gridRoleRank);
  TEMPLATE(UIRankItemDetail, roleItem);
  CHILD(Label, lblRoleNoRank);
  CHILD(UISuperGrid, gridClubRank);
  TEMPLATE(UIRankItemDetail, clubItem);
  CHILD(Label, lblClubNoRank);

  // Registers for both rankings before it asks for them, so the replies find their callbacks.
  // ClosePanel has to remove the same two.
  void OpenThisPanel() {
    Owner().SetActive(true);
    // Hidden until the server has sent an empty ranking.
    for (auto& note : {lblRoleNoRank, lblClubNoRank}) note->Owner().SetActive(false);
    DynamicDataCenter::RequestData(EmDataType::WORLDBOSS_ROLERANKINFO, Bound(this, &WorldBossRankPanel::SetBossRole));
    DynamicDataCenter::RequestData(EmDataType::WORLDBOSS_CLUBRANK_INFO, Bound(this, &WorldBossRankPanel::SetBossClubRank));
    // A request names a single rank type, so players and clubs are asked for separately.
    for (auto type : {BossCGMessage::Players, BossCGMessage::Clubs})
      AskUntilTold(*this, [type] { return BossCGMessage::CG_Get_BossRanking(type, true); });
  }
  // The main screen also calls this when it opens, before anything is registered, and again when
  // it closes, so that the bus keeps no callback to a panel that is gone.
  void ClosePanel() {
    Owner().SetActive(false);
    DynamicDataCenter::RemoveCallBack(EmDataType::WORLDBOSS_ROLERANKINFO, Bound(this, &WorldBossRankPanel::SetBossRole));
    DynamicDataCenter::RemoveCallBack(EmDataType::WORLDBOSS_CLUBRANK_INFO, Bound(this, &WorldBossRankPanel::SetBossClubRank));
  }

 private:
  void SetBossRole(const Args&) {
    auto rows = RankRowsOf(worldBoss->roleRankList);
    lblRoleNoRank->Owner().SetActive(rows.empty());
    gridRoleRank->SetInfoList(rows, roleItem, false, true);
  }
  void SetBossClubRank(const Args&) {
    // This is a reference, so the stored list itself is sorted. Clubs with equal ranks keep their
    // order, and sorting again on the next call changes nothing.
    auto& clubs = worldBoss->clubRankList;
    std::ranges::stable_sort(clubs, {}, &BossClubRank::rank);
    std::vector<RankRow> rows;
    for (auto& club : clubs) rows.push_back({club.rank, {.name = club.clubName, .lv = club.lv}, MUtils::FormatNumber(club.hurt)});
    lblClubNoRank->Owner().SetActive(rows.empty());
    gridClubRank->SetInfoList(rows, clubItem, false, true);
  }
};
COMPONENT(WorldBossRankPanel, Component, ClosePanel);

// The rewards of the ranks, and the one for killing the boss.
class WorldBossAwardPanel : public Component {
 public:
  CHILD(AwardCtrl, awardCtrl);
  CHILD(UISuperGrid, gridAward);
  TEMPLATE(WorldBossAwardItemCtrl, awardItem);

  // Both kinds of reward come from the static tables, so nothing is requested and ClosePanel has
  // no callbacks to remove.
  void OpenPanel() {
    Owner().SetActive(true);
    awardCtrl->SetRewardData({ItemKinds::NormalItem, StaticDataCenter::GetConstVO()->world.worldBossKillgift, 0}, true);
    gridAward->SetInfoList(RankRewardsOf<WorldBossRewardTemplateVODataCenter>(), awardItem, false, true);
  }
  void ClosePanel() { Owner().SetActive(false); }
};
COMPONENT(WorldBossAwardPanel, Component, ClosePanel);

class WorldBossTabItemCtrl : public UISuperGridCell<BossInfo> {
 public:
  CHILD(Label, lblBossName);
  void Show() override {
    // A boss without a table row keeps its tab, with an empty name, so the tabs still match the
    // indexes of the list.
    auto row = WorldBossTemplateVODataCenter::GetTemplateVO(data.code, true);
    lblBossName->SetText(row ? Get(row->bossNameId) : "");
  }
};
COMPONENT(WorldBossTabItemCtrl, UISuperGridItemCtrl);

class WorldBossUIPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, gridWorldBoss);  // earlier bosses, then the present one
  TEMPLATE(WorldBossTabItemCtrl, bossTab);
  CHILD(UIImageCtrl, imgBossType);
  CHILD(Label, lblBossName);
  CHILD(Label, lblBossLev);
  CHILD(Label, lblCurrentHarm);
  CHILD(Label, lblMyRank);
  CHILD(UISuperGrid, gridRank);
  TEMPLATE(UIRankItemDetail, rankItem);
  CHILD(SceneObject, objNoRank);
  CHILD(SceneObject, objHide);  // shown while the boss can be fought
  CHILD(ProgressBar, varSlider);
  CHILD(Label, lblRemainBlood);
  CHILD(BossFightsCtrl, fights);
  CHILD(UICountDownTimer, countDownTimer);  // until the boss can be fought
  CHILD(Label, lblNextDoubleTime);
  CHILD(UICountDownTimer, doubleCountDown);
  CHILD(WorldBossRankPanel, rankPanel);
  CHILD(WorldBossAwardPanel, awardPanel);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    rankPanel->ClosePanel();
    awardPanel->ClosePanel();
    // Hidden until a boss is shown.
    for (auto* ofBoss : {objHide.Get(), objNoRank.Get(), &fights->Owner()}) ofBoss->SetActive(false);
    gridWorldBoss->SetCallBackFunction(this, &WorldBossUIPanel::OnBossTabItemClicked);
    countDownTimer->SetShowTimeFunc(TimeWithDays);
    // The list is put together from both messages. They can arrive in either order, and each one
    // rebuilds it from what is stored so far.
    Follow(EmDataType::WORLDBOSS_INFO, &WorldBossUIPanel::ShowTabWordBossItem, false);
    Follow(EmDataType::WORLDBOSS_PRE_INFO, &WorldBossUIPanel::ShowTabWordBossItem, false);
    AskUntilTold(*this, [] { return BossCGMessage::CG_Get_BossList(true); });
    // No countdown has ended yet. This is called for its request, which fetches the present boss.
    TimeOver();
  }
  void _OnResume() override {
    UIPanelCtrlBase::_OnResume();
    // Forgets the model, so that ShowBoss calls ShowModel again on return even if the boss is the
    // same.
    shown_ = {};
    gridWorldBoss->selectedIndex < 0 ? ShowTabWordBossItem() : ShowBoss();  // after a fight the list may still be empty
    AskWhetherItWoke();
  }
  void _OnClose() override {
    // Takes the ranking callbacks off the bus. The reward panel registers none, so it needs no
    // such step.
    rankPanel->ClosePanel();
    DisplayModelManager::Release();
    UIPanelCtrlBase::_OnClose();
  }
  void OnBossTabItemClicked(WorldBossTabItemCtrl* ctrl) {
    // The selection has to change first, because ShowBoss draws whatever index is selected.
    gridWorldBoss->SelectItem(ctrl->nDataIndex);
    ShowBoss();
    AskWhetherItWoke();
  }
  void OnBtnLastRankClicked() { rankPanel->OpenThisPanel(); }
  void OnHarmRankBtnClicked() { awardPanel->OpenPanel(); }
  void OnHelpBtnClicked() { UIHelpPanel::Show(Get("WorldBossHelp")); }
  void OnChangeTeamBtnClicked() { OpenPanel(UIPanelDefine::FormationPanel); }

 private:
  // Serves as the callback of both countdowns. The reply arrives as WORLDBOSS_INFO, which this
  // screen follows, so nothing is drawn here.
  void TimeOver() {
    AskUntilTold(*this, [] { return BossCGMessage::CG_Get_CrrBoss(true); });
  }
  // The countdown doesn't run while it is hidden. If it would have ended, asks the server for the boss.
  void AskWhetherItWoke() {
    auto& now = worldBoss->curWorldBossInfo;
    bool isSeen = gridWorldBoss->selectedIndex == gridWorldBoss->Count() - 1;
    // A wait above 0 means that the boss was asleep at the last news. If it was to wake in 60
    // seconds and the player returns after 90, the server is asked. A boss that was already awake
    // causes no request.
    if (now && isSeen && now->openCdTime.told > 0 && now->openCdTime.IsOver()) TimeOver();
  }
  void ShowTabWordBossItem() {
    std::vector<BossInfo> bosses;
    if (auto& earlier = worldBoss->preWorldBossInfo) bosses = earlier->bossList;
    // A code of 0 means that there is no boss, so no entry is added. The present boss is turned
    // into the same type as the earlier ones, so ShowBoss can draw them alike.
    if (auto& now = worldBoss->curWorldBossInfo; now && now->code > 0)
      bosses.push_back({now->code, now->ranking, now->hurt, now->bossRankList});
    // Before the first useful reply the screen stays as _OnOpen left it, with the boss's parts
    // hidden.
    if (bosses.empty()) return;
    gridWorldBoss->SetInfoList(bosses, bossTab);
    // Each rebuild selects the last entry, which is the present boss if there is one. A player who
    // was looking at an earlier boss is taken there too.
    gridWorldBoss->SelectItem(static_cast<int>(bosses.size()) - 1);
    ShowBoss();
  }
  void ShowBoss() {
    int selected = gridWorldBoss->selectedIndex;
    if (selected < 0 || selected >= gridWorldBoss->Count()) return;
    auto boss = gridWorldBoss->GetBaseData<BossInfo>(selected);
    lblCurrentHarm->SetText(MUtils::FormatNumber(boss.hurt));
    lblMyRank->SetText(BossPlace(boss.ranking));
    objNoRank->SetActive(boss.bossRankList.empty());
    gridRank->SetInfoList(RankRowsOf(boss.bossRankList), rankItem, false, true);
    auto row = WorldBossTemplateVODataCenter::GetTemplateVO(boss.code, true);
    // Damage, rank and ranking come from the entry itself and are already drawn. The rest needs
    // the table row.
    if (!row) return;
    imgBossType->SetImage(row->bosstype);
    lblBossName->SetText(Get(row->bossNameId));
    lblBossLev->SetText(Str("Lv. ", row->bossLv));
    // A boss can appear several times in the list. Only the last entry is the present one.
    auto& now = worldBoss->curWorldBossInfo;
    bool isNow = now && now->code > 0 && selected == gridWorldBoss->Count() - 1;
    // ShowBoss runs after every reply, so the model is passed on only when something about it
    // changed. The second half of the pair matters because an earlier boss can have the same model
    // as the present one, yet ShowModel gets a different last argument for it.
    if (std::pair model{row->model, isNow}; shown_ != model) {
      shown_ = model;
      DisplayModelManager::ShowModel(row->model, true, EmModelDisplayType::WorldBossModelDisplayInfo, nullptr, !isNow);
    }
    objHide->SetActive(isNow && CanBeFought());
    // Stays 0 for an earlier boss or one that can be fought. If the wait has run out but the
    // server hasn't said that the boss is awake, no time is left either and the countdown is
    // hidden. AskWhetherItWoke handles that case on resume and on a tab click.
    int64_t sleeps = isNow && !CanBeFought() ? now->openCdTime.Left() : 0;
    countDownTimer->Owner().SetActive(sleeps > 0);
    if (sleeps > 0) countDownTimer->StartCountDown(sleeps, Bound(this, &WorldBossUIPanel::TimeOver));
    fights->Owner().SetActive(isNow && CanBeFought());
    fights->Show(Offer());
    DoubleTimeLogic(isNow);
    if (!isNow) return;
    lblRemainBlood->SetText(Str(PercentOf(now->hp, row->hp), '%'));
    // Without the casts, whole-number division would give 0 for any health below the maximum. The
    // bar shows the exact share and the text a rounded one: 5 of 1000 fills 0.005 of the bar but
    // reads 1%.
    varSlider->value = row->hp > 0 ? static_cast<float>(now->hp) / static_cast<float>(row->hp) : 0;
  }
  // Shows a countdown while double damage lasts, and otherwise the hours of the next period. For
  // an earlier boss both are hidden.
  void DoubleTimeLogic(bool isNow) {
    // The present boss's information can be read without a check, because ShowBoss passes true
    // only when it is there.
    int64_t left = isNow ? worldBoss->curWorldBossInfo->doubleDamageCdTime.Left() : 0;
    lblNextDoubleTime->Owner().SetActive(isNow && left <= 0);
    doubleCountDown->Owner().SetActive(left > 0);
    if (left > 0) return doubleCountDown->StartCountDown(left, Bound(this, &WorldBossUIPanel::TimeOver));
    constexpr int hour = 3'600'000;
    auto& times = StaticDataCenter::GetConstVO()->world;
    int now = SystemDataCenter::GetRemoteServerDateTime().hour;
    // The times are milliseconds since midnight, cut down to whole hours. With starts at 12:00 and
    // 20:00, 10 o'clock gives the first period, 15 the second, and 21 the first again, for the
    // next day. Within the hour of 12 itself the second one is already named.
    bool isFirstNext = now < times.worldbossDamageTime1 / hour || now >= times.worldbossDamageTime2 / hour;
    int begins = isFirstNext ? times.worldbossDamageTime1 : times.worldbossDamageTime2;
    auto text = [](int64_t time) { return DateTime::At(time).Text("HH:mm"); };
    lblNextDoubleTime->SetText(Get("WorldBoss_DoubleTime", Str(text(begins), '-', text(begins + times.worldbossDamageFreeTime))));
  }
  std::pair<int, bool> shown_;  // the model, and whether it is the present boss
};
COMPONENT(WorldBossUIPanel, UIPanelCtrlBase, OnBtnLastRankClicked, OnHarmRankBtnClicked, OnHelpBtnClicked,
          OnChangeTeamBtnClicked);
PANEL(WorldBossUIPanel, UIPanelDefine::WorldBossUIPanel);
BELONGS_TO(UIPanelDefine::WorldBossUIPanel, Functions::WorldBoss);

// The result of a fight with the world boss. If the fight killed him, the panel has another title,
// adds the gift for the kill and offers no further fight.
class WorldBossResultPanel : public BossResultPanel {
 public:
  CHILD(SceneObject, killTitle);
  CHILD(SceneObject, rewardTitle);
  CHILD(Label, lblLeftBlood);

  void _OnOpen(const Args& args) override {
    // Has to come first, because it hides the OK button that is shown again below after an
    // ordinary fight.
    BossResultPanel::_OnOpen(args);
    AskUntilTold(*this, [] { return BossCGMessage::CG_Get_CrrBoss(true); });  // for the boss's health after this fight
    auto& result = worldBoss->worldBossBattleResult;
    killTitle->SetActive(result && result->lastkill != 0);
    rewardTitle->SetActive(result && result->lastkill == 0);
    lblLeftBlood->SetText("");
    okBtnAnimation->Owner().SetActive(result && result->lastkill == 0);  // after an ordinary fight the player can leave at once
    if (!result) return Log::Error("There is no worldBoss battle resutl");
    Rewards rewards{{ItemKinds::Silver, 0, result->gold}};
    if (result->lastkill != 0)
      rewards.push_back({ItemKinds::GoodieBag, StaticDataCenter::GetConstVO()->world.worldBossKillgift, 1});
    // The share is of the boss's full health from the table, not of what he had left. Damage of
    // 2500 to a boss with 100000 reads "2% (2500)".
    auto harm = Str(PercentOf(result->hurt, WholeHealth(*result)), "% (", result->hurt, ')');
    ShowResult(rewards, Str(Get("WorldBossResult_HarmValue"), ' ', harm));
  }
  void OnBtnOKClicked() override {
    // Cleared only when the player leaves with OK. The replay button keeps the result stored.
    worldBoss->worldBossBattleResult.reset();
    BackTo(UIPanelDefine::WorldBossUIPanel);
  }

 private:
  static int64_t WholeHealth(const GC_Boss_battle_reward_Msg& result) {
    // Looks up the boss of this result, since another may be present by now. Without a row the
    // health is 0, and PercentOf then gives 0 as well.
    auto row = WorldBossTemplateVODataCenter::GetTemplateVO(result.bossId, true);
    return row ? row->hp : 0;
  }
  // Begins to follow only when the buttons are due. News that came earlier would otherwise bring
  // up the fight controls during the title and reward animations.
  void ShowFights() override { Follow(EmDataType::WORLDBOSS_INFO, &WorldBossResultPanel::UpdateBossDetailInfo); }
  void UpdateBossDetailInfo() {
    auto& result = worldBoss->worldBossBattleResult;
    auto& boss = worldBoss->curWorldBossInfo;
    if (boss && result && result->lastkill == 0) {
      int64_t left = boss->code == result->bossId ? boss->hp : 0;  // others may have killed it since, and the next boss is here
      lblLeftBlood->SetText(Get("WorldBossResult_LeftBlood", PercentOf(left, WholeHealth(*result))));
    }
    // Checked again with each piece of news, so the controls disappear if the boss can no longer
    // be fought while the panel is open.
    fights->Owner().SetActive(CanBeFought() && result && result->lastkill == 0);
    fights->Show(Offer());
  }
};
COMPONENT(WorldBossResultPanel, BossResultPanel);
PANEL(WorldBossResultPanel, UIPanelDefine::WorldBossResultPanel);
