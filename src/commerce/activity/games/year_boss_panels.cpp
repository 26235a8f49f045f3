#include "battle/hud/result_animations.h"
#include "commerce/activity/activity_requests.h"
#include "commerce/activity/games/year_boss.h"
#include "core/localization.h"
#include "core/text.h"
#include "engine/clock.h"
#include "net/data_bus.h"
#include "pvp/replay/level_manager_pvp.h"
#include "scene/game_state.h"
#include "show/display_model_manager.h"
#include "staticdata/battle/skills.h"
#include "ui/awards.h"
#include "ui/countdown.h"
#include "ui/head_icons.h"
#include "ui/help_panel.h"
#include "ui/panel.h"
#include "ui/super_grid.h"

using namespace HitPlannnerDataCenter;
using NorvikLocalization::Get;

class HitPlannnerRankItem : public UISuperGridCell<HitPlannnerRank> {
 public:
  CHILD(Label, rankLbl);
  CHILD(UIImageCtrl, headIcon);
  CHILD(Label, nameLbl);
  CHILD(Label, hurtLbl);
  void Show() override {
    rankLbl->SetText(std::to_string(data.ranking));
    MUtils::SetHeadIcon(data.image, headIcon);
    nameLbl->SetText(data.nickname);
    hurtLbl->SetText(MUtils::FormatNumber(data.hurt));
  }
};
COMPONENT(HitPlannnerRankItem, UISuperGridItemCtrl);

// What a range of places wins.
class UIHitPlannnerAwardItemCtrl : public UISuperGridCell<Row<anniversaryRewardTemplateVO>> {
 public:
  CHILD(Label, lblRank);
  CHILD(AwardGridCtrl, awardGrid);
  CHILDREN(SceneObject, medal, 3);
  void Show() override {
    auto& ranks = data->ranks;
    lblRank->SetText(ranks.topLimit == ranks.lowerLimit
                         ? MUtils::Format(Get("WorldBossAwardRank01"), ranks.lowerLimit)
                         : MUtils::Format(Get("WorldBossAwardRank02"), ranks.topLimit, ranks.lowerLimit));
    for (size_t i = 0; i < medal.size(); ++i) medal[i]->SetActive(ranks.ID == static_cast<int>(i) + 1);
    Rewards rewards;
    for (auto& item : ranks.items)
      if (item) rewards.push_back({item.kind, item.id, item.count});
    awardGrid->ShowAwards(rewards);
  }
};
COMPONENT(UIHitPlannnerAwardItemCtrl, UISuperGridItemCtrl);

class UIHitPlannnerPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, lblBossName);
  CHILD(Label, lblBossLev);
  CHILD(ProgressBar, hpSlider);
  CHILD(Label, lblCurHp);
  CHILD(Label, lblSkillName);
  CHILD(Label, lblSkillShow);
  CHILD(Label, lblFightDuration);
  CHILD(UICountDownTimer, countDownTimer);  // to the hour when it can be fought
  CHILD(SceneObject, tomorrowObj);
  CHILD(HitPlannnerFights, fights);
  CHILD(Label, lblMyRank);
  CHILD(Label, lblCurrentHarm);
  CHILD(UISuperGrid, gridRank);
  TEMPLATE(HitPlannnerRankItem, rankItem);
  CHILD(SceneObject, objNoRank);
  CHILD(SceneObject, awardPanel);
  CHILD(UISuperGrid, gridAward);
  TEMPLATE(UIHitPlannnerAwardItemCtrl, awardItem);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    ClosePanel();
    Follow(EmDataType::HITPLANNNER_INFO, &UIHitPlannnerPanel::SetBossBaseInfo);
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
    if (endsAt_ > 0 && Clock::MonotonicMs() >= endsAt_) endsAt_ = 0, TimeOver();
  }
  void OnHelpBtnClicked() { UIHelpPanel::Show(Get("HitPlannner_Help")); }
  void OnChangeTeamBtnClicked() { uimgr->OpenPanel(UIPanelDefine::FormationPanel); }
  void OnHarmRankBtnClicked() {
    awardPanel->SetActive(true);
    auto rows = anniversaryRewardTemplateVODataCenter::Rows();
    gridAward->SetInfoList(std::vector<Row<anniversaryRewardTemplateVO>>(rows.begin(), rows.end()), awardItem);
  }
  void ClosePanel() { awardPanel->SetActive(false); }

 private:
  static void TimeOver() { ActivityCGMessage::CG_Show_Year_World_Boss_Data(); }
  void ShowHp() {
    auto boss = GetCurPlannnerVO();
    float hp = boss ? GetCurBossHp(boss->stage) : 1;
    hpSlider->value = hp;
    lblCurHp->SetText(MUtils::Format("{0:F2}%", hp * 100));
  }
  void SetBossBaseInfo() {
    auto& info = yearBoss->curPlannnerInfo;
    auto boss = GetCurPlannnerVO();
    if (!info || !boss) return;
    if (auto skill = SkillTemplateVODataCenter::GetTemplateVO(boss->skill1)) {
      lblSkillName->SetText(Get(skill->nameId));
      lblSkillShow->SetText(Get(skill->descId));
    }
    lblBossName->SetText(Get(boss->bossNameId));
    lblBossLev->SetText(Str("Lv. ", boss->bossLv));
    DisplayModelManager::ShowModel(boss->uiModel, true, EmModelDisplayType::HitPlannner);
    lblFightDuration->SetText(Str(info->beginHour, ":00 ~ ", info->endHour, ":00"));
    lblCurrentHarm->SetText(MUtils::FormatNumber(info->myHurt));
    constexpr int lastShown = 100;
    lblMyRank->SetText(info->myRank > 0 && info->myRank <= lastShown ? std::to_string(info->myRank)
                                                                     : Get("WorldBoss_Rank_Up100"));
    std::ranges::sort(info->bossRankList, {}, &HitPlannnerRank::ranking);
    objNoRank->SetActive(info->bossRankList.empty());
    gridRank->SetInfoList(info->bossRankList, rankItem);
    int64_t toBegin = GetCountDownMilliseconds(true), toEnd = GetCountDownMilliseconds(false);
    fights->Show(toBegin <= 0 && toEnd > 0);
    countDownTimer->Owner().SetActive(toBegin > 0);
    if (toBegin > 0) countDownTimer->StartCountDown(toBegin, TimeOver);
    tomorrowObj->SetActive(toEnd <= 0);
    endsAt_ = toEnd > 0 ? Clock::MonotonicMs() + toEnd : 0;
  }
  int64_t endsAt_ = 0;
};
COMPONENT(UIHitPlannnerPanel, UIPanelCtrlBase, OnHelpBtnClicked, OnChangeTeamBtnClicked, OnHarmRankBtnClicked, ClosePanel);
PANEL(UIHitPlannnerPanel, UIPanelDefine::OperationHitPlannnerPanel);

// The end of a fight: what it has brought, and the next one.
class UIHitPlannnerResultPanel : public UIPanelCtrlBase {
 public:
  CHILD(SceneObject, awardRoot);
  CHILD(AwardGridCtrl, awardGrid);
  CHILD(FbJieSuanWinAwardGridAnimation, awardGridAnimation);
  CHILD(Label, lblHarm);
  CHILD(FbJieSuanWinBtnAnimation, okBtnAnimation);
  CHILD(FbJieSuanWinBtnAnimation, replayBtnAnimation);
  CHILD(HitPlannnerFights, fights);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    for (auto* hidden : {awardRoot.Get(), &okBtnAnimation->Owner(), &replayBtnAnimation->Owner(), &fights->Owner()})
      hidden->SetActive(false);
    auto& result = yearBoss->result;
    if (!result) return Log::Error("There is no worldBoss battle resutl");
    Rewards rewards;
    if (result->gold > 0) rewards.push_back({ItemKinds::Silver, 0, result->gold});
    if (result->diamond > 0) rewards.push_back({ItemKinds::Diamond, 0, result->diamond});
    awardRoot->SetActive(true);
    awardGrid->ShowAwards(rewards);
    lblHarm->SetText(Str(Get("WorldBossResult_HarmValue"), ' ', result->hurt));
    awardGridAnimation->Play(Bound(this, &UIHitPlannnerResultPanel::ShowLogicBtn));
  }
  void CloseClick() override {}  // every way out changes the scene
  void OnBtnReplayClicked() {
    UIPanelCtrlBase::ClosePanel();
    LevelManagerPVP::instance->Replay();
  }
  void OnBtnOKClicked() {
    yearBoss->result.reset();
    Main::SetChangeScenePanel(UIPanelDefine::OperationHitPlannnerPanel);
    Main::StartCityScene();
  }

 private:
  void ShowLogicBtn() {
    okBtnAnimation->Play(), replayBtnAnimation->Play();
    fights->Owner().SetActive(true);
    fights->Show(true);
  }
};
COMPONENT(UIHitPlannnerResultPanel, UIPanelCtrlBase, OnBtnReplayClicked, OnBtnOKClicked);
PANEL(UIHitPlannnerResultPanel, UIPanelDefine::OperationHitPlannnerResultPanel);
[[maybe_unused]] static const bool endsDuels = (PvpDataCenter::resultScreens.push_back([] {
  if (!yearBoss->result) return false;
  UIPanelManagerLocal::instance->OpenPanel(UIPanelDefine::OperationHitPlannnerResultPanel);
  return true;
}),
                                                true);
