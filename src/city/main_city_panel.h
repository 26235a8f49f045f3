#pragma once
#include "city/function_button.h"
#include "city/ids.h"
#include "engine/hook.h"
#include "hero/ids.h"
#include "hero/lineup/ids.h"
#include "player/ids.h"
#include "player/level_up_panel.h"
#include "player/role_summary.h"
#include "pve/campaign/ids.h"
#include "pve/elegy/ids.h"
#include "pvp/ids.h"
#include "ui/ids.h"
#include "ui/panel.h"

// The main screen over the city: who the player is, and the way to every feature.
class MainCityUIPanel : public UIPanelCtrlBase {
 public:
  static inline Handle<MainCityUIPanel> instance;  // while it is open

  CHILD(FunctionBtnGroupCtrl, topGroup);
  CHILD(FunctionBtnGroupCtrl, bottomGroup);
  CHILD(FunctionBtnGroupCtrl, leftGrup);
  CHILD(FunctionBtnGroupCtrl, rightGroup);
  CHILD(FunctionBtnGroupCtrl, equipOrnamnetGroup);  // away until its button opens it
  CHILD(SceneObject, launchAnimObj);                // what grows then
  CHILD(SceneObject, topFoldBtnRotation);           // the arrow that turns as the top group folds
  CHILD(UIRoleAttInfoCtrl, role);

  void _OnOpen(const Args& args) override;
  void _OnResume() override;
  void _OnClose() override;
  void CloseClick() override {}  // nothing stands below it

  // Each tries the groups in turn.
  void EnableFunctionBtn(int functionID, bool enable, bool show);
  void ShowFuncionBtn(int functionID, bool bShow);  // its place stays empty
  FunctionBtnCtrl* GetFunctionBtn(int functionID) const;
  FunctionBtnCtrl* GetFunctionBtnByName(const std::string& name) const;
  void OnOpenedFunctionDataReceived();
  // After news of what a button leads to.
  static void RefreshOffers() {
    if (instance) instance->ResetTopBtnGroup();
  }
  void ResetTopBtnGroup() {
    for (auto* group : Groups()) group->SetBtnStatusWithOpenedFunctionData();  // some events stand in the others
  }
  void ResetTopBtnByFunctionID(int functionID) { topGroup->SetBtnStatusWithOpenedFunctionDataByFunctionID(functionID); }
  void ResetBottomGroup() { bottomGroup->SetBtnStatusWithOpenedFunctionData(); }
  void ResetLeftBtnGroup() { rightGroup->SetBtnStatusWithOpenedFunctionData(); }  // the names say where its buttons once stood
  void ResetRightBtnGroup() { leftGrup->SetBtnStatusWithOpenedFunctionData(); }
  void ResetEquipOrnamentGroup() { equipOrnamnetGroup->SetBtnStatusWithOpenedFunctionData(); }
  void SetMailRedPoint(bool visiable);

  void OnTopFoldBtnClicked();
  void OnEquipmentOrnamentCombineBtnClicked();
  void CloseCombineBtnGroup() { equipOrnamnetGroup->Owner().SetActive(false); }

  // What the buttons call; most only open a screen.
#define OPENS(operation, panel) \
  void operation() { uimgr->OpenPanel(UIPanelDefine::panel); }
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
  OPENS(OnDirectionalRecruitBtnClicked, DirectionalRecruitPanel)
  OPENS(OnTestBtnHeroCompound, heroCompoundPanel)
  OPENS(OnTestBtnHeroHandleBook, heroHandBookPanel)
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
#undef OPENS
  void OnInstanceBtnClicked();
  void OnRechargeBtnClicked();
  void OnFirstRechargeBtnClicked();
  void OnMonthCardBtnClicked();
  void OnVipBtnClicked();
  void OnClickVip();
  void OnCompetionBtnClicked();
  void OnClickAllStar();
  void OnArmyBtnClicked();
  void OnClubWarBtnClicked();
  void OnUseCenterBtnClick();
  // Only while their events run.
  void OnTimeLimitedActivityBtnClick();
  void OnNewLimitRecruitBtnClick();
  void OnExchangeBtnClicked();
  void OnBestSellBtnClicked();

  // The all-star tournament has a screen for each of its times; it installs which.
  static inline Hook<const char*()> allStarPanel{[] { return UIPanelDefine::AllStarChampionBattlePanel; }};

 private:
  std::array<FunctionBtnGroupCtrl*, 5> Groups() const {
    return {topGroup, bottomGroup, rightGroup, leftGrup, equipOrnamnetGroup};
  }
  void OpenGated(int functionID, const char* panel);
  void OpenWhileOffered(int functionID, const char* panel, const char* otherwise);
  void UpdateOperationActivity() { ResetTopBtnByFunctionID(46); }
  void TellLevelUp();
};
