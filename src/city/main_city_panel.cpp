/*
 * Runs the main screen over the city, whose buttons sit in five groups and are looked up by
 * function id or by name. A tap reaches either a method listed in COMPONENT or an operation
 * entered from the table screenOf, which just opens a panel. Opening the screen sets instance,
 * restores the fold of the top group, refreshes the buttons and follows two kinds of data that
 * refresh them again later. Static helpers reach the screen through instance, which is null once
 * it has closed. Buttons that need a check make it at the tap, through OpenGated or
 * OpenWhileOffered.
 */
#include "city/main_city_panel.h"

#include "battle/hud/ids.h"
#include "city/ids.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/per_player.h"
#include "core/td_debug.h"
#include "engine/operations.h"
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
#include "scene/guide_event.h"
#include "scene/ids.h"
#include "staticdata/shared/function_ids.h"
#include "ui/anim_center.h"
#include "ui/awards.h"
#include "ui/ids.h"
#include "ui/text_effects.h"

// A button's template calls an operation by name, so a method that handles a tap must be listed
// here. Operations that just open a fixed panel need no method and get their names from screenOf
// instead.
COMPONENT(MainCityUIPanel, UIPanelCtrlBase, OnTopFoldBtnClicked, OnEquipmentOrnamentCombineBtnClicked, OnUseCenterBtnClick,
          OnInstanceBtnClicked, OnRechargeBtnClicked, OnFirstRechargeBtnClicked, OnMonthCardBtnClicked, OnVipBtnClicked,
          OnClickVip, OnCompetionBtnClicked, OnClickAllStar, OnArmyBtnClicked, OnClubWarBtnClicked, OnTimeLimitedActivityBtnClick,
          OnNewLimitRecruitBtnClick, OnExchangeBtnClicked, OnBestSellBtnClicked, OnLevelPreferentialBtnClicked,
          OnOperationLimitActivityBtnClick, OnFaceBookBtnClicked, OnTestBtnClicked, OnServiceBtnClick);
PANEL(MainCityUIPanel, UIPanelDefine::MainCityPanel);

// The panels for buttons whose templates call an operation. New buttons name their panel directly, with "opens".
constexpr std::pair<const char*, const char*> screenOf[] = {
    {"OnHeroBtnClicked", UIPanelDefine::HeroPanel},
    {"OnBagBtnClicked", UIPanelDefine::BagPanel},
    {"OnClubBtnClicked", UIPanelDefine::RecruitPanel},
    {"OnTaskBtnClicked", UIPanelDefine::TASKPANEL},
    {"OnSignInClicked", UIPanelDefine::SignInPanel},
    {"OnMonthCardClick", UIPanelDefine::UIMonthCardPanel},
    {"OnEquipmentBtnClicked", UIPanelDefine::UIEquipListPanel},
    {"OnEnterOrnamentBagClick", UIPanelDefine::OrnamentBagPanel},
    {"OnSetUpClicked", UIPanelDefine::UIGameSetting},
    {"OnRoleDetailBtnClicked", UIPanelDefine::CharacterDetailsInfoPanel},
    {"OnMailBtnClick", UIPanelDefine::MailPanel},
    {"OnTreasureBtnClicked", UIPanelDefine::TreasureUIPanel},
    {"OnBettingBtnClicked", UIPanelDefine::BettingPanel},
    {"OnGrowthFundBtnClicked", UIPanelDefine::UIGrowthFundPanel},
    {"OnActivityBtnClicked", UIPanelDefine::ActivityPanel},
    {"OnStoreBtnClicked", UIPanelDefine::UITotalShop},
    {"OnWorldBossBtnClicked", UIPanelDefine::WorldBossUIPanel},
    {"OnDailyTaskClick", UIPanelDefine::UIDailyTaskPanel},
    {"OnGodBeastBtnClicked", UIPanelDefine::PetPanel},
    {"OnEquipmentCompoundBtnClick", UIPanelDefine::EquipCompoundPanel},
    {"OnStarPacketClicked", UIPanelDefine::UIRedPacket_star},
    {"OnSendPacketClicked", UIPanelDefine::UIRedPacket_backmoney},
    {"OnRouletteClicked", UIPanelDefine::RoulettePanel},
    {"OnGoldenEggBtnClicked", UIPanelDefine::OperationGoldenEggPanel},
    {"OnLevelRecommendBtnClicked", UIPanelDefine::OperationLevelRecommendedPanel},
    {"OnStageGiftBtnClicked", UIPanelDefine::OperationSecondsKillPanel},
    {"OnLimitTimeOfferClicked", UIPanelDefine::OperationLimitedTimeOffersPanel},
    {"OnHappyGoClicked", UIPanelDefine::OperationHappyGoPanel},
    {"OnChaosBelleBtnClicked", UIPanelDefine::OperationChaosBellePanel},
    {"OnHugeAwardArriveBtnClick", UIPanelDefine::OperationHugeAwardArrivePanel},
    {"OnEquipExchangeBtnClick", UIPanelDefine::OperationActivityEquipExchangePanel},
    {"OnFeedbackBtnClicked", UIPanelDefine::OperationGreateFeedback},
    {"OnYearBossBtnClicked", UIPanelDefine::OperationHitPlannnerPanel},
    {"OnSurveyBtnClicked", UIPanelDefine::SurveyPanel},
    {"OnClickThorPowerActivity", UIPanelDefine::UIThorPowerPanel},
    {"OnNextNewFunctionBtnClicked", UIPanelDefine::NextNewFunctionPanel},
    {"OnMysteryLandBtnClicked", UIPanelDefine::MysteryLandMainPanel},
    {"OnEquipmentBagBtnClicked", UIPanelDefine::EquipBagPanel},
    {"OnArtifactBtnClick", UIPanelDefine::ArtifactBagPanel},
    {"OnRankingBtnClicked", UIPanelDefine::UIRankingEntrancePanel},
    {"OnFriendBtnClicked", UIPanelDefine::FriendPanel},
    {"OnFormationBtnClicked", UIPanelDefine::FormationPanel},
    {"OnGoldListRankingClicked", UIPanelDefine::GoldListRankingSelectPanel},
    {"OnTalkBtnClick", UIPanelDefine::TalkPanel},
    {"OnClickClimbTower", UIPanelDefine::UILostBattleHymnPanel},
    {"OnOperationActivityBtnClick", UIPanelDefine::OperationActivityPanel},
    {"OnClickLimitActivity", UIPanelDefine::OperationLimitActivityPanel},
    {"OnLvRedPacketClicked", UIPanelDefine::UIGetLevelCashRedPacketPanel},
    {"OnQQGameGiftBtnClicked", UIPanelDefine::OperationTencentActivity},
    {"OnQQBlueVipGiftBtnClicked", UIPanelDefine::BlueDiamondGiftBagPanel},
    {"OnQQBlueVipRenewBtnClicked", UIPanelDefine::BlueDiamondRenewalPanel},
    {"OnQQYellowDiamondDailyGiftBtnClicked", UIPanelDefine::YellowDiamondDailyGiftPanel},
    {"OnQQYellowDiamondNewPlayerGiftBtnClicked", UIPanelDefine::YellowDiamondNewPlayerGiftPanel},
    {"OnQQYellowDiamondLevelUpGiftBtnClicked", UIPanelDefine::YellowDiamondLvUpGiftPanel},
    {"OnDirectionalRecruitBtnClicked", UIPanelDefine::DirectionalRecruitPanel},
    {"OnTestBtnHeroCompound", UIPanelDefine::heroCompoundPanel},
    {"OnTestBtnHeroHandleBook", UIPanelDefine::heroHandBookPanel},
};
template <size_t... I>
static void EnterScreens(std::index_sequence<I...>) {
  auto enter = [](const char* name, auto open) { EnterOperation(component_MainCityUIPanel, name, {open, true}); };
  (enter(screenOf[I].first, [](Component&, const Value&) { OpenPanel(screenOf[I].second); }), ...);
}
// The number of indices comes from the table itself, so adding a row is enough to enter a new
// operation.
AT_START { EnterScreens(std::make_index_sequence<std::size(screenOf)>()); }

// The answer is null when the city's panel is closed or not active, or when no group holds the bag
// button, so whoever asks must check for null.
ANSWERS(AwardCtrl::findBag, []() -> SceneObject* {
  auto* city = MainCityUIPanel::instance.Get();
  auto* button = city && city->isUIActive() ? city->GetFunctionBtn(Functions::Bag) : nullptr;
  return button ? &button->Owner() : nullptr;
});

static PerPlayer<bool> isTopFolded;  // the city opens as the player left it

void MainCityUIPanel::_OnOpen(const Args&) {
  instance = this;
  // Sets the field directly instead of going through Flod. This must come before TurnFoldArrow,
  // which reads the field to place the arrow.
  topGroup->isFloded = *isTopFolded;
  TurnFoldArrow();
  OnOpenedFunctionDataReceived();
  Follow(EmDataType::NEW_FUNCTION_OPEN, &MainCityUIPanel::OnOpenedFunctionDataReceived);
  Follow(EmDataType::OperationActivityShowList, &MainCityUIPanel::UpdateOperationActivity);
  // Comes last, so that instance, the fold and the buttons' states are in place when this runs.
  replayGuideEvents();
}
void MainCityUIPanel::UpdateOperationActivity() {
  // Refreshes this one button, and in the top group only.
  ResetTopBtnByFunctionID(Functions::OperationActivity);
  RoleDataCenter::AskForFunctions({Functions::NewLimitRecruit});  // this activity may have started just now
}
void MainCityUIPanel::_OnResume() {
  // Catches up with changes made while the panel was paused. It also hides the equipment and
  // ornament group, because OnOpenedFunctionDataReceived ends with that.
  OnOpenedFunctionDataReceived();
  if (auto* fadeIn = Owner().Get<UIFadeInCtrl>()) fadeIn->SetEnabled(true);
}
// From here on RefreshOffers does nothing. The fold needs no saving, because each tap on the fold
// button has already stored it.
void MainCityUIPanel::_OnClose() { instance = nullptr; }

// Asks the groups in the order of Groups(): top, bottom, right, left, then equipment and
// ornaments. It stops at the first that reports success, so a button that stands in several groups
// is changed in one of them only. An id that no group accepts changes nothing.
void MainCityUIPanel::EnableFunctionBtn(int functionID, bool enable, bool show) {
  for (auto* group : Groups())
    if (group->EnableBtn(functionID, enable, show)) return;
}
void MainCityUIPanel::ShowFuncionBtn(int functionID, bool bShow) {
  for (auto* group : Groups())
    if (group->ShowBtn(functionID, bShow)) return;
}
// Acts on the mail button itself: the one flag goes in as both `enable` and `show`.
void MainCityUIPanel::SetMailRedPoint(bool visiable) {
  EnableFunctionBtn(Functions::Mail, visiable, visiable);
  TDDebug::LogUI(Str("SetMailRedPoint", visiable));
}
// Returns the first match in the order of Groups(), or null if no group has the button, so callers
// must check the result.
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
// Runs on opening, on resuming and whenever NEW_FUNCTION_OPEN data arrives. The combined group is
// hidden after the refresh, so it ends up hidden whatever the refresh did. If the player has it
// open when such data arrives, it closes.
void MainCityUIPanel::OnOpenedFunctionDataReceived() {
  for (auto* group : Groups()) group->SetBtnStatusWithOpenedFunctionData();
  CloseCombineBtnGroup();
}

void MainCityUIPanel::OnTopFoldBtnClicked() {
  // The new state is read back from the group afterwards, so the saved choice and the arrow agree
  // with what the group really did.
  topGroup->Flod(!topGroup->isFloded);
  *isTopFolded = topGroup->isFloded;
  TurnFoldArrow();
}
// Sets an absolute angle about the z axis, a half turn when folded and zero otherwise, so a
// repeated call doesn't turn the arrow further.
void MainCityUIPanel::TurnFoldArrow() {
  topFoldBtnRotation->rotation = glm::angleAxis(topGroup->isFloded ? glm::pi<float>() : 0, glm::vec3(0, 0, 1));
}
void MainCityUIPanel::OnEquipmentOrnamentCombineBtnClicked() {
  // Closed means zero width at full height, so the object grows and shrinks sideways.
  glm::vec3 closed(0, 1, 1), open(1);
  // Must be read before the next line activates the group; afterwards each tap would count as
  // closing.
  bool opens = !equipOrnamnetGroup->Owner().ActiveSelf();
  equipOrnamnetGroup->Owner().SetActive(true);
  // Opening scales from (0, 1, 1) to (1, 1, 1) and needs no follow-up. Closing runs the other way
  // and hides the group only in the callback; hiding it at once would make it vanish before the
  // animation has played.
  UIAnimCenter::StartAnim(this, launchAnimObj, opens ? closed : open, opens ? open : closed, CurveMethod::Scale_EastOut, 0.2f,
                          opens ? Callback<>() : Bound(this, &MainCityUIPanel::CloseCombineBtnGroup));
}

// The check shows its own tip when the function is still closed, so that case needs no branch
// here.
void MainCityUIPanel::OpenGated(int functionID, const char* panel) {
  if (RoleDataCenter::IsFunctionOpenedAndShowTips(functionID)) OpenPanel(panel);
}
// Asks at the moment of the tap, since the event may have ended while its button was still on the
// screen. In that case no panel opens and the player gets the tip `otherwise`.
void MainCityUIPanel::OpenWhileOffered(int functionID, const char* panel, const char* otherwise) {
  if (CityButtons::HasSomethingToShow(functionID))
    OpenPanel(panel);
  else
    Tip(otherwise);
}
void MainCityUIPanel::OnInstanceBtnClicked() { OpenPanel(UIPanelDefine::UIFbLevelPanel, HangUpDataCenter::WaveId()); }
void MainCityUIPanel::OnRechargeBtnClicked() {
  looksForRecharge();
  OpenGated(Functions::Recharge, UIPanelDefine::UIRechargePanel);
}
void MainCityUIPanel::OnFirstRechargeBtnClicked() {
  looksForFirstRecharge();
  OpenGated(Functions::FirstRecharge, UIPanelDefine::UIFirstRechargePanel);
}
// Asks about Functions::Privilege first. The operation OnMonthCardClick in screenOf opens the same
// panel without this check.
void MainCityUIPanel::OnMonthCardBtnClicked() { OpenGated(Functions::Privilege, UIPanelDefine::UIMonthCardPanel); }
void MainCityUIPanel::OnVipBtnClicked() {  // opens the page of the next VIP level
  // The last argument is one above the player's level: at VIP 0 it is 1, at VIP 5 it is 6.
  OpenPanel(UIPanelDefine::UIRechargePanel, 2, RoleDataCenter::Info().vipLv + 1);
}
void MainCityUIPanel::OnClickVip() { OpenPanel(UIPanelDefine::UIRechargePanel, 1); }
void MainCityUIPanel::OnCompetionBtnClicked() { GoToPanel(UIPanelDefine::CompetitionPanel); }
void MainCityUIPanel::OnLevelPreferentialBtnClicked() { GoToPanel(UIPanelDefine::OperationLevelPreferentialPanel); }
// Which panel opens is decided at each tap by AllStarDataCenter.
void MainCityUIPanel::OnClickAllStar() { OpenPanel(AllStarDataCenter::CurrentPanel()); }
void MainCityUIPanel::OnArmyBtnClicked() { GoToClub(); }
void MainCityUIPanel::OnClubWarBtnClicked() { GoToClub(UIPanelDefine::ClubWarMainPanel); }
void MainCityUIPanel::OnUseCenterBtnClick() { RoleDataCenter::shopHooks::openCenter(); }
void MainCityUIPanel::OnTimeLimitedActivityBtnClick() {
  OpenWhileOffered(Functions::LimitRecruit, UIPanelDefine::LimitRecruitPanel, "limit_recruit_close");
}
void MainCityUIPanel::OnNewLimitRecruitBtnClick() {
  // Shares its tip with the LimitRecruit button but asks about its own function id.
  OpenWhileOffered(Functions::NewLimitRecruit, UIPanelDefine::OperationLimitGodHeroPanel, "limit_recruit_close");
}
void MainCityUIPanel::OnExchangeBtnClicked() {
  OpenWhileOffered(Functions::MaterialExchange, UIPanelDefine::OperationActivityInstanceMaterialExchangePanel,
                   "Exchange_is_over");
}
void MainCityUIPanel::OnBestSellBtnClicked() {
  OpenWhileOffered(Functions::BestSell, UIPanelDefine::BestSellPanel, "BestSell_OutOfDate");
}
