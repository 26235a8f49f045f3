/*
 * Shows a boss that can be fought at set hours, and the result panel after a fight. The main panel
 * first draws the data already at hand, then redraws in SetBossBaseInfo when HITPLANNNER_INFO
 * brings an answer. Between answers Step updates the health and notices when the end time passes.
 * The result panel reads yearBoss->result, which has to be filled before it opens and is dropped
 * when the player confirms. Both pass Offer() to their fights control.
 */
#include "battle/hud/result_animations.h"
#include "city/ids.h"
#include "commerce/activity/activity_requests.h"
#include "commerce/activity/games/ids.h"
#include "commerce/activity/games/year_boss.h"
#include "core/localization.h"
#include "core/text.h"
#include "hero/lineup/ids.h"
#include "net/data_bus.h"
#include "pvp/replay/level_manager_pvp.h"
#include "scene/game_state.h"
#include "show/display_model_manager.h"
#include "staticdata/battle/skills.h"
#include "ui/ask_until_told.h"
#include "ui/awards.h"
#include "ui/countdown.h"
#include "ui/head_icons.h"
#include "ui/help_panel.h"
#include "ui/panel.h"
#include "ui/super_grid.h"

using namespace HitPlannnerDataCenter;
using NorvikLocalization::Get;

class UIHitPlannnerPanel : public UIPanelCtrlBase {
 public:
  CHILD(UIImageCtrl, imgBossType);
  CHILD(Label, lblBossName);
  CHILD(Label, lblBossLev);
  CHILD(ProgressBar, hpSlider);
  CHILD(Label, lblCurHp);
  CHILD(Label, lblSkillName);
  CHILD(Label, lblSkillShow);
  CHILD(Label, lblFightDuration);
  CHILD(UICountDownTimer, countDownTimer);  // until the hour when the boss can be fought
  CHILD(SceneObject, tomorrowObj);
  CHILD(BossFightsCtrl, fights);
  CHILD(Label, lblMyRank);
  CHILD(Label, lblCurrentHarm);
  CHILD(UISuperGrid, gridRank);
  TEMPLATE(UIRankItemDetail, rankItem);
  CHILD(SceneObject, objNoRank);
  CHILD(SceneObject, awardPanel);
  CHILD(UISuperGrid, gridAward);
  TEMPLATE(WorldBossAwardItemCtrl, awardItem);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    ClosePanel();
    gridRank->StartAnew();
    Follow(EmDataType::HITPLANNNER_INFO, &UIHitPlannnerPanel::SetBossBaseInfo);
    Follow(EmDataType::HITPLANNNER_BUYINFO, &UIHitPlannnerPanel::ShowFights, false);
    SetBossBaseInfo();  // shows the last known state until the answer arrives
  }
  void _OnResume() override {
    UIPanelCtrlBase::_OnResume();
    TimeOver();
  }
  void _OnClose() override {
    DisplayModelManager::Release();
    UIPanelCtrlBase::_OnClose();
  }
  void Step() override {
    UIPanelCtrlBase::Step();
    ShowHp();
    if (untilEnd_ && untilEnd_->IsOver()) {
      // Cleared before asking, so that the following steps don't ask again while the answer is on
      // its way; SetBossBaseInfo sets it anew.
      untilEnd_.reset();
      TimeOver();
    }
  }
  void OnHelpBtnClicked() { UIHelpPanel::Show(Get("HitPlannner_Help")); }
  void OnChangeTeamBtnClicked() { OpenPanel(UIPanelDefine::FormationPanel); }
  void OnHarmRankBtnClicked() {
    awardPanel->SetActive(true);
    gridAward->SetInfoList(RankRewardsOf<anniversaryRewardTemplateVODataCenter>(), awardItem, false, true);
  }
  void ClosePanel() { awardPanel->SetActive(false); }

 private:
  void ShowFights() { fights->Show(Offer()); }
  // Serves three moments: the panel resumes, the countdown to the start runs out, or Step sees the
  // end pass. Nothing is changed here; the answer does that through SetBossBaseInfo.
  void TimeOver() {
    AskUntilTold(*this, [] { return ActivityCGMessage::CG_Show_Year_World_Boss_Data(); });
  }
  void ShowHp() {
    // Without a current boss hp_ keeps its last value, so the bar doesn't jump. It is a share of
    // the whole: 0.4567 goes to the bar as it is and is written as 45.67%.
    if (auto boss = GetCurPlannnerVO()) hp_ = GetCurBossHp(boss->stage);
    hpSlider->value = hp_;
    lblCurHp->SetText(MUtils::Format("{0:F2}%", hp_ * 100));
  }
  void ShowBoss(const Row<anniversaryBossTemplateVO>& boss) {
    if (auto skill = SkillTemplateVODataCenter::GetTemplateVO(boss->skill1)) {
      lblSkillName->SetText(Get(skill->nameId));
      lblSkillShow->SetText(Get(skill->descId));
    }
    imgBossType->SetImage(boss->bosstype);
    lblBossName->SetText(Get(boss->bossNameId));
    lblBossLev->SetText(Str("Lv.", boss->bossLv));
    DisplayModelManager::ShowModel(boss->uiModel, true, EmModelDisplayType::HitPlannner);
  }
  void SetBossBaseInfo() {
    // Comes before the check for info, so the fights are shown even if no boss data has arrived
    // yet.
    ShowFights();
    auto& info = GetPlannnerInfo();
    if (!info) return;
    if (auto boss = GetCurPlannnerVO()) ShowBoss(boss);
    lblFightDuration->SetText(Str(info->beginHour, ":00 ~", info->endHour, ":00"));
    lblCurrentHarm->SetText(MUtils::FormatNumber(info->myHurt));
    lblMyRank->SetText(BossPlace(info->myRank));
    objNoRank->SetActive(info->bossRankList.empty());
    gridRank->SetInfoList(RankRowsOf(info->bossRankList), rankItem);
    // The two times give three states. Before the start both are positive and the countdown runs.
    // Between start and end only toEnd is positive, and neither the countdown nor tomorrowObj
    // shows. From the end on toEnd is zero or less and tomorrowObj shows.
    int64_t toBegin = GetCountDownMilliseconds(true), toEnd = GetCountDownMilliseconds(false);
    countDownTimer->Owner().SetActive(toBegin > 0);
    if (toBegin > 0) countDownTimer->StartCountDown(toBegin, Bound(this, &UIHitPlannnerPanel::TimeOver));
    tomorrowObj->SetActive(toEnd <= 0);
    untilEnd_.reset();
    // Set only for an end that lies ahead: a countdown that is already over would make Step ask
    // again at once, and again after each answer.
    if (toEnd > 0) untilEnd_ = toEnd;
  }
  std::optional<Countdown> untilEnd_;
  float hp_ = 1;  // health of the last known boss
};
COMPONENT(UIHitPlannnerPanel, UIPanelCtrlBase, OnHelpBtnClicked, OnChangeTeamBtnClicked, OnHarmRankBtnClicked, ClosePanel);
PANEL(UIHitPlannnerPanel, UIPanelDefine::OperationHitPlannnerPanel);

class UIHitPlannnerResultPanel : public BossResultPanel {
 public:
  void _OnOpen(const Args& args) override {
    BossResultPanel::_OnOpen(args);
    auto& result = yearBoss->result;
    if (!result) return Log::Error("There is no worldBoss battle resutl");
    for (auto news : {EmDataType::HITPLANNNER_INFO, EmDataType::HITPLANNNER_BUYINFO})
      Follow(news, &UIHitPlannnerResultPanel::Recount, false);
    Rewards rewards;
    if (result->gold > 0) rewards.push_back({ItemKinds::Silver, 0, result->gold});
    if (result->diamond > 0) rewards.push_back({ItemKinds::Diamond, 0, result->diamond});
    ShowResult(rewards, Str(Get("WorldBossResult_HarmValue"), ' ', result->hurt));
  }
  void OnBtnOKClicked() override {
    yearBoss->result.reset();
    BackTo(UIPanelDefine::OperationHitPlannnerPanel);
  }

 private:
  void Recount() {
    if (fights->Owner().ActiveSelf()) ShowFights();  // hidden while the rewards still show
  }
  void ShowFights() override {
    // Switching the object on is also what lets Recount through from now on; until then news about
    // the fights changes nothing visible.
    fights->Owner().SetActive(true);
    fights->Show(Offer());
  }
};
COMPONENT(UIHitPlannnerResultPanel, BossResultPanel);
PANEL(UIHitPlannnerResultPanel, UIPanelDefine::OperationHitPlannnerResultPanel);
