#include "city/main_city_panel.h"

#include "battle/hud/ids.h"
#include "city/ids.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/td_debug.h"
#include "hero/ids.h"
#include "hero/lineup/ids.h"
#include "player/functions.h"
#include "player/go_to.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "pve/campaign/hang_up_data_center.h"
#include "pve/campaign/ids.h"
#include "pve/elegy/ids.h"
#include "pvp/allstar/allstar.h"
#include "pvp/ids.h"
#include "scene/ids.h"
#include "staticdata/shared/function_ids.h"
#include "ui/anim_center.h"
#include "ui/awards.h"
#include "ui/ids.h"

COMPONENT(MainCityUIPanel, UIPanelCtrlBase, OnRoleDetailBtnClicked, OnTopFoldBtnClicked, OnEquipmentOrnamentCombineBtnClicked,
          OnHeroBtnClicked, OnBagBtnClicked, OnClubBtnClicked, OnTaskBtnClicked, OnSignInClicked, OnMonthCardClick,
          OnEquipmentBtnClicked, OnEnterOrnamentBagClick, OnSetUpClicked, OnMailBtnClick, OnTreasureBtnClicked,
          OnBettingBtnClicked, OnGrowthFundBtnClicked, OnActivityBtnClicked, OnStoreBtnClicked, OnWorldBossBtnClicked,
          OnDailyTaskClick, OnGodBeastBtnClicked, OnEquipmentCompoundBtnClick, OnStarPacketClicked, OnSendPacketClicked,
          OnRouletteClicked, OnGoldenEggBtnClicked, OnLevelRecommendBtnClicked, OnStageGiftBtnClicked, OnLimitTimeOfferClicked,
          OnHappyGoClicked, OnChaosBelleBtnClicked, OnHugeAwardArriveBtnClick, OnEquipExchangeBtnClick, OnFeedbackBtnClicked,
          OnYearBossBtnClicked, OnSurveyBtnClicked, OnClickThorPowerActivity, OnNextNewFunctionBtnClicked,
          OnMysteryLandBtnClicked, OnEquipmentBagBtnClicked, OnArtifactBtnClick, OnRankingBtnClicked, OnFriendBtnClicked,
          OnFormationBtnClicked, OnGoldListRankingClicked, OnTalkBtnClick, OnClickClimbTower, OnOperationActivityBtnClick,
          OnClickLimitActivity, OnLevelPreferentialBtnClicked, OnLvRedPacketClicked, OnUseCenterBtnClick, OnInstanceBtnClicked,
          OnRechargeBtnClicked, OnFirstRechargeBtnClicked, OnMonthCardBtnClicked, OnVipBtnClicked, OnClickVip,
          OnCompetionBtnClicked, OnClickAllStar, OnArmyBtnClicked, OnClubWarBtnClicked, OnTimeLimitedActivityBtnClick,
          OnNewLimitRecruitBtnClick, OnExchangeBtnClicked, OnBestSellBtnClicked, OnQQGameGiftBtnClicked,
          OnQQBlueVipGiftBtnClicked, OnQQBlueVipRenewBtnClicked, OnQQYellowDiamondDailyGiftBtnClicked,
          OnQQYellowDiamondNewPlayerGiftBtnClicked, OnQQYellowDiamondLevelUpGiftBtnClicked, OnDirectionalRecruitBtnClicked,
          OnTestBtnHeroCompound, OnTestBtnHeroHandleBook, OnOperationLimitActivityBtnClick, OnFaceBookBtnClicked,
          OnTestBtnClicked, OnServiceBtnClick);
PANEL(MainCityUIPanel, UIPanelDefine::MainCityPanel);

ANSWERS(AwardCtrl::findBag, []() -> SceneObject* {
  auto* city = MainCityUIPanel::instance.Get();
  auto* button = city && city->isUIActive() ? city->GetFunctionBtn(Functions::Bag) : nullptr;
  return button ? &button->Owner() : nullptr;
});

void MainCityUIPanel::_OnOpen(const Args&) {
  instance = this;
  OnOpenedFunctionDataReceived();
  Follow(EmDataType::NEW_FUNCTION_OPEN, &MainCityUIPanel::OnOpenedFunctionDataReceived);
  Follow(EmDataType::PLAYERINFO, &MainCityUIPanel::TellLevelUp);
  Follow(EmDataType::OperationActivityShowList, &MainCityUIPanel::UpdateOperationActivity);
}
void MainCityUIPanel::TellLevelUp() {
  bool isSpeaking = UIPanelManagerGlobal::instance->IsPanelOpen(UIPanelDefine::DialoguePanel);
  if (!isSpeaking && uimgr->CheckIsMainSceneAndOnlyMainCityUI()) LevelUpNotePanel::TellLevelUp();
}
void MainCityUIPanel::_OnResume() {
  TellLevelUp();
  OnOpenedFunctionDataReceived();
}
void MainCityUIPanel::_OnClose() { instance = nullptr; }

void MainCityUIPanel::EnableFunctionBtn(int functionID, bool enable, bool show) {
  for (auto* group : Groups())
    if (group->EnableBtn(functionID, enable, show)) return;
}
void MainCityUIPanel::ShowFuncionBtn(int functionID, bool bShow) {
  for (auto* group : Groups())
    if (group->ShowBtn(functionID, bShow)) return;
}
void MainCityUIPanel::SetMailRedPoint(bool visiable) {
  EnableFunctionBtn(Functions::Mail, visiable, visiable);
  TDDebug::LogUI(Str("SetMailRedPoint", visiable));
}
FunctionBtnCtrl* MainCityUIPanel::GetFunctionBtn(int functionID) const {
  for (auto* group : Groups())
    if (auto* button = group->GetFunctionBtn(functionID)) return button;
  return nullptr;
}
FunctionBtnCtrl* MainCityUIPanel::GetFunctionBtnByName(const std::string& name) const {
  for (auto* group : Groups())
    if (auto* button = group->GetFunctionBtnByName(name)) return button;
  return nullptr;
}
void MainCityUIPanel::OnOpenedFunctionDataReceived() {
  for (auto* group : Groups()) group->SetBtnStatusWithOpenedFunctionData();
  CloseCombineBtnGroup();
}

void MainCityUIPanel::OnTopFoldBtnClicked() {
  topGroup->Flod(!topGroup->isFloded);
  topFoldBtnRotation->rotation = glm::angleAxis(topGroup->isFloded ? glm::pi<float>() : 0, glm::vec3(0, 0, 1));
}
void MainCityUIPanel::OnEquipmentOrnamentCombineBtnClicked() {
  glm::vec3 closed(0, 1, 1), open(1);
  bool opens = !equipOrnamnetGroup->Owner().ActiveSelf();
  equipOrnamnetGroup->Owner().SetActive(true);
  UIAnimCenter::StartAnim(this, launchAnimObj, opens ? closed : open, opens ? open : closed, CurveMethod::Scale_EastOut, 0.2f,
                          opens ? Callback<>() : Bound(this, &MainCityUIPanel::CloseCombineBtnGroup));
}

void MainCityUIPanel::OpenGated(int functionID, const char* panel) {
  if (RoleDataCenter::IsFunctionOpenedAndShowTips(functionID)) OpenPanel(panel);
}
void MainCityUIPanel::OpenWhileOffered(int functionID, const char* panel, const char* otherwise) {
  if (CityButtons::HasSomethingToShow(functionID))
    OpenPanel(panel);
  else
    Tip(otherwise);
}
#define OPENS(operation, panel) \
  void MainCityUIPanel::operation() { OpenPanel(UIPanelDefine::panel); }
OPENS(OnHeroBtnClicked, HeroPanel)
OPENS(OnBagBtnClicked, BagPanel)
OPENS(OnClubBtnClicked, RecruitPanel)
OPENS(OnTaskBtnClicked, TASKPANEL)
OPENS(OnSignInClicked, SignInPanel)
OPENS(OnMonthCardClick, UIMonthCardPanel)
OPENS(OnEquipmentBtnClicked, UIEquipListPanel)
OPENS(OnEnterOrnamentBagClick, OrnamentBagPanel)
OPENS(OnSetUpClicked, UIGameSetting)
OPENS(OnRoleDetailBtnClicked, CharacterDetailsInfoPanel)
OPENS(OnMailBtnClick, MailPanel)
OPENS(OnTreasureBtnClicked, TreasureUIPanel)
OPENS(OnBettingBtnClicked, BettingPanel)
OPENS(OnGrowthFundBtnClicked, UIGrowthFundPanel)
OPENS(OnActivityBtnClicked, ActivityPanel)
OPENS(OnStoreBtnClicked, UITotalShop)
OPENS(OnWorldBossBtnClicked, WorldBossUIPanel)
OPENS(OnDailyTaskClick, UIDailyTaskPanel)
OPENS(OnGodBeastBtnClicked, PetPanel)
OPENS(OnEquipmentCompoundBtnClick, EquipCompoundPanel)
OPENS(OnStarPacketClicked, UIRedPacket_star)
OPENS(OnSendPacketClicked, UIRedPacket_backmoney)
OPENS(OnRouletteClicked, RoulettePanel)
OPENS(OnGoldenEggBtnClicked, OperationGoldenEggPanel)
OPENS(OnLevelRecommendBtnClicked, OperationLevelRecommendedPanel)
OPENS(OnStageGiftBtnClicked, OperationSecondsKillPanel)
OPENS(OnLimitTimeOfferClicked, OperationLimitedTimeOffersPanel)
OPENS(OnHappyGoClicked, OperationHappyGoPanel)
OPENS(OnChaosBelleBtnClicked, OperationChaosBellePanel)
OPENS(OnHugeAwardArriveBtnClick, OperationHugeAwardArrivePanel)
OPENS(OnEquipExchangeBtnClick, OperationActivityEquipExchangePanel)
OPENS(OnFeedbackBtnClicked, OperationGreateFeedback)
OPENS(OnYearBossBtnClicked, OperationHitPlannnerPanel)
OPENS(OnSurveyBtnClicked, SurveyPanel)
OPENS(OnClickThorPowerActivity, UIThorPowerPanel)
OPENS(OnNextNewFunctionBtnClicked, NextNewFunctionPanel)
OPENS(OnMysteryLandBtnClicked, MysteryLandMainPanel)
OPENS(OnEquipmentBagBtnClicked, EquipBagPanel)
OPENS(OnArtifactBtnClick, ArtifactBagPanel)
OPENS(OnRankingBtnClicked, UIRankingEntrancePanel)
OPENS(OnFriendBtnClicked, FriendPanel)
OPENS(OnFormationBtnClicked, FormationPanel)
OPENS(OnGoldListRankingClicked, GoldListRankingSelectPanel)
OPENS(OnTalkBtnClick, TalkPanel)
OPENS(OnClickClimbTower, UILostBattleHymnPanel)
OPENS(OnOperationActivityBtnClick, OperationActivityPanel)
OPENS(OnClickLimitActivity, OperationLimitActivityPanel)
OPENS(OnLevelPreferentialBtnClicked, OperationLevelPreferentialPanel)
OPENS(OnLvRedPacketClicked, UIGetLevelCashRedPacketPanel)
OPENS(OnQQGameGiftBtnClicked, OperationTencentActivity)
OPENS(OnQQBlueVipGiftBtnClicked, BlueDiamondGiftBagPanel)
OPENS(OnQQBlueVipRenewBtnClicked, BlueDiamondRenewalPanel)
OPENS(OnQQYellowDiamondDailyGiftBtnClicked, YellowDiamondDailyGiftPanel)
OPENS(OnQQYellowDiamondNewPlayerGiftBtnClicked, YellowDiamondNewPlayerGiftPanel)
OPENS(OnQQYellowDiamondLevelUpGiftBtnClicked, YellowDiamondLvUpGiftPanel)
OPENS(OnDirectionalRecruitBtnClicked, DirectionalRecruitPanel)
OPENS(OnTestBtnHeroCompound, heroCompoundPanel)
OPENS(OnTestBtnHeroHandleBook, heroHandBookPanel)
#undef OPENS
void MainCityUIPanel::OnInstanceBtnClicked() { OpenPanel(UIPanelDefine::UIFbLevelPanel, HangUpDataCenter::WaveId()); }
void MainCityUIPanel::OnRechargeBtnClicked() { OpenGated(Functions::Recharge, UIPanelDefine::UIRechargePanel); }
void MainCityUIPanel::OnFirstRechargeBtnClicked() { OpenGated(Functions::FirstRecharge, UIPanelDefine::UIFirstRechargePanel); }
void MainCityUIPanel::OnMonthCardBtnClicked() { OpenGated(Functions::Privilege, UIPanelDefine::UIMonthCardPanel); }
void MainCityUIPanel::OnVipBtnClicked() {  // to what the next level brings
  OpenPanel(UIPanelDefine::UIRechargePanel, 2, RoleDataCenter::Info().vipLv + 1);
}
void MainCityUIPanel::OnClickVip() { OpenPanel(UIPanelDefine::UIRechargePanel, 1); }
void MainCityUIPanel::OnCompetionBtnClicked() { GoToPanel(UIPanelDefine::CompetitionPanel); }
void MainCityUIPanel::OnClickAllStar() { OpenPanel(AllStarDataCenter::CurrentPanel()); }
void MainCityUIPanel::OnArmyBtnClicked() { GoToClub(); }
void MainCityUIPanel::OnClubWarBtnClicked() { GoToClub(UIPanelDefine::ClubWarMainPanel); }
void MainCityUIPanel::OnUseCenterBtnClick() { RoleDataCenter::shopHooks::openCenter(); }
void MainCityUIPanel::OnTimeLimitedActivityBtnClick() {
  OpenWhileOffered(Functions::LimitRecruit, UIPanelDefine::LimitRecruitPanel, "limit_recruit_close");
}
void MainCityUIPanel::OnNewLimitRecruitBtnClick() {
  OpenWhileOffered(Functions::NewLimitRecruit, UIPanelDefine::OperationLimitGodHeroPanel, "limit_recruit_close");
}
void MainCityUIPanel::OnExchangeBtnClicked() {
  OpenWhileOffered(Functions::MaterialExchange, UIPanelDefine::OperationActivityInstanceMaterialExchangePanel,
                   "Exchange_is_over");
}
void MainCityUIPanel::OnBestSellBtnClicked() {
  OpenWhileOffered(Functions::BestSell, UIPanelDefine::BestSellPanel, "BestSell_OutOfDate");
}
