/*
 * Leads the screen of a fight from the preparation through the announced start and the fight to
 * its end. Step derives most of the visibility from the level's phase, the selected post and a few
 * flags, while the timed parts are chains of CallLater. ShowPostPanel resets flags and pending
 * calls for a new preparation. StartBattleEffect runs the opening and hands over to the level, and
 * PlayBattleEndEffect runs the ending and lets the level continue to the result. Because Step sets
 * many objects anew, switching one of them elsewhere has no lasting effect.
 */
#include "battle/hud/battle_panel.h"

#include "battle/actor/hero.h"
#include "battle/hud/fight_font.h"
#include "battle/hud/ids.h"
#include "battle/level/level_manager_battle.h"
#include "battle/level/tower.h"
#include "battle/war_messages.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/player_prefer_entries.h"
#include "core/text.h"
#include "player/functions.h"
#include "player/role_data_center.h"
#include "scene/game_state.h"
#include "scene/guide_event.h"
#include "scene/ids.h"
#include "show/effect_data.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/static_data_center.h"
#include "ui/anim_center.h"
#include "ui/ids.h"
#include "ui/list_items.h"

COMPONENT(UIBattlePostedPanel, Component, onBackBtnClick, onMainCityBtnClick, OnRecruitNow, OnTaskBtnClick, OnStarBtnClick,
          onTipMarkBtnClick, onPopCloseBtnClick);
COMPONENT(UIBattlePanel, UIPanelCtrlBase, onFightBtnClick, OnHeroSellClick, ChallengeSuccees, OnGameSpeed, OnPauseGame,
          OnContinueGame, OnRestartGame, OnBackMainCity, OnClickContinueShowResult, OnClickCampTip);
PANEL(UIBattlePanel, UIPanelDefine::BattlePanel);

using NorvikLocalization::Get;

// The preparation before the fight.
void UIBattlePostedPanel::OnEnabled() {
  auto wave = StaticDataCenter::GetBattleNormalTemplate(Main::waveID);
  auto level = BattleLevelInfoVODataCenter::GetTemplateVO(Main::levelID);
  // A kind of fight can supply its own name. Otherwise the name comes from the table, and a
  // missing row gives an empty text instead of an error.
  auto name = [](auto* own, auto& row) { return own ? own() : row ? Get(row->levelInfoName) : ""; };
  waveNameLabel->SetText(name(Main::fight.kind.levelName, level));
  waveNumLabel->SetText(name(Main::fight.kind.waveName, wave));
  // If the fight has only one name, it stands larger in the middle.
  constexpr float above = 20, large = 1.4f;
  // Only the second label is tested, so this must follow the lines that set both texts.
  bool isAlone = waveNumLabel->text.empty();
  waveNameLabel->Owner().position.y = isAlone ? 0 : above;
  waveNameLabel->Owner().scale = glm::vec3(isAlone ? large : 1);
  popPanel->SetActive(false);
}
void UIBattlePostedPanel::Step() {
  ShowAllHeroTitles();
  // The player has understood the hint, and the post's buttons need the space.
  if (TowerCtrl::selectedTower) popPanel->SetActive(false);
}
void UIBattlePostedPanel::ShowAllHeroTitles() {
  std::vector<HeroAI*> named;  // heroes who can be raised have a button there instead
  for (auto& tower : LevelManagerBattle::towerCtrlList)
    if (tower->myHero && tower != TowerCtrl::selectedTower && !BattleOperation::CanBeRaisedNow(*tower->myHero))
      named.push_back(tower->myHero);
  // The titles are a pool that is filled from the front. Titles beyond the number of named heroes
  // get a null hero.
  ProvideItems(titles_, *heroTitleParent, heroTitle, static_cast<int>(named.size()));
  for (size_t i = 0; i < titles_.size(); ++i) {
    auto* hero = i < named.size() ? named[i] : nullptr;
    // Titles whose hero hasn't changed are skipped, which keeps this cheap enough to run in every
    // step.
    if (titles_[i]->Hero() == hero) continue;
    if (UIHeroTitle::ReachMaxDepth()) {
      UIHeroTitle::ResetDepth();
      // After the numbering restarts, all titles take their depth again. Otherwise older titles
      // would keep values from before the restart and mix with the new ones.
      for (auto& shown : titles_) shown->SetDepth();
    }
    titles_[i]->SetActor(hero);
  }
}
void UIBattlePostedPanel::onTipMarkBtnClick() {
  // The selection has to go first, because Step closes the hint as soon as a post is selected.
  TowerCtrl::ClearSelectTower();
  popPanel->SetActive(true);
}
void UIBattlePostedPanel::onBackBtnClick() { Main::LeaveFight(); }
void UIBattlePostedPanel::onMainCityBtnClick() { Main::StartCityScene(); }
static void GoTo(const char* panel) {
  // The panel to open is registered before the change of scene begins.
  Main::SetChangeScenePanel(panel, "", {});
  Main::StartCityScene();
}
void UIBattlePostedPanel::OnRecruitNow() { GoTo(UIPanelDefine::RecruitPanel); }
void UIBattlePostedPanel::OnTaskBtnClick() { GoTo(UIPanelDefine::TASKPANEL); }
void UIBattlePostedPanel::OnStarBtnClick() { GoTo(UIPanelDefine::UIFbLevelPanel); }

void UIBattlePanel::_OnOpen(const Args&) {
  instance = this;
  fontsOfFight = languageFonts;
  bool mayTell = !RoleDataCenter::isGuided();  // during the guide a story plays, which the tip would disturb
  campTipBtn->SetActive(RoleDataCenter::IsFunctionOpenedAndShowTips(Functions::CampTip, false, mayTell));
  ShowPostPanel();
}
// Closes the topmost thing first: the pause menu, then the end of the fight, and only then does it
// pause the fight or leave the preparation. While the start is being announced it does nothing, so
// the player can't leave halfway.
void UIBattlePanel::CloseClick() {
  if (RoleDataCenter::isGuided()) return;
  if (clubFbPausePanel->ActiveSelf()) return OnContinueGame();
  if (endTap->Owner().ActiveSelf()) return OnClickContinueShowResult();
  if (LevelManagerBattle::IsFighting()) return OnPauseGame();
  if (LevelManagerBattle::IsFormation() && !isStarting_) postPanel->onBackBtnClick();
}
void UIBattlePanel::ShowPostPanel() {
  // Calls still waiting from an earlier fight would otherwise start a battle or hide a banner in
  // the new preparation.
  CancelCalls();
  isPlayEndEffect_ = isStarting_ = isOpened_ = isLastWaveTold_ = isEmptyPostTold_ = hasTower_ = isListPutAway_ = false;
  banner->Owner().SetActive(false);
  tapToContinueResult->Owner().SetActive(false);
  endTap->Owner().SetActive(false);
  clubFbPausePanel->SetActive(false);
  // Dropping the handle ends a pause that is still held from the club menu.
  pause_ = nullptr;
  ShowBlackCover(false);
  BattleUIContentRoot->SetActive(true);
  dynamicPanel->Init();
  levelPanel->battleInfo->flyBallManager->Clear();
  bool isFirstFight = Main::waveID == LevelManagerBattle::newbieWave;  // the first fight has no resource to spend and no way out
  levelPanel->battleInfo->goldTran->SetActive(!isFirstFight);
  postPanel->waysOut->SetActive(!isFirstFight);
  skillBarGo->energyBalls->Clear();
}
// During the fight the skills are shown. The heroes replace them only while an empty post is selected.
void UIBattlePanel::Step() {
  auto* level = LevelManagerBattle::instance.Get();
  if (!level) return;
  // The announcement still belongs to the level's formation phase, so isStarting_ is needed to
  // tell it from the preparation.
  bool isForming = LevelManagerBattle::IsFormation() && !isStarting_, isFighting = LevelManagerBattle::IsFighting();
  auto* tower = TowerCtrl::selectedTower.Get();
  bool hasFree = std::ranges::any_of(LevelTowerHero::heroList, [](auto& hero) { return hero.isFree; });
  // Without free heroes the cards would only cover the skills.
  bool hasCards = hasFree || (isForming && UIBattleHeroList::KeepsPosted());
  bool isHeld = UIHeroTowerOnItem::IsHeld();  // then the list stays, even if the post is no longer selected
  // A hero is being chosen if a card is held or the selected post is empty. A post with a hero
  // shows the buttons of BattleOperation instead.
  bool choosesHero = hasCards && (isHeld || (tower && !tower->myHero));
  bool hasControls = isFighting || isOpened_;
  postPanel->Owner().SetActive(isForming);
  curBociGo->SetActive(!isForming);
  // The list is put away only in the step in which the selection disappears. OnHeroSellClick
  // clears hasTower_ to keep this from happening after a sale.
  bool hadTower = std::exchange(hasTower_, tower != nullptr);
  if (choosesHero)
    ShowSelectTower();
  else if (hadTower && !tower)
    HideSelectTower();
  // In the preparation the list stays until it is put away. In the fight it appears only while a
  // hero is chosen, because it takes the place of the skills.
  heroList->Owner().SetActive(Main::waveID != LevelManagerBattle::newbieWave && hasCards &&
                              ((isForming && !isListPutAway_) || (isFighting && choosesHero)));
  // The recommended heroes depend on the post. While a card is held, the list stays as it is.
  if (chosen_.Is({TowerCtrl::selectedTower, isHeld})) UIBattleHeroList::RefreshHeroGrid();
  // hasControls is already true when isOpened_ is set, so the skills and the buttons for speed and
  // pause appear half a second before the fight begins.
  skillBarGo->Owner().SetActive(hasControls && !choosesHero);
  SetFightBtnEffect(isForming && level->HeroNumOnTower() > 0);
  pauseGameGo->SetActive(hasControls && RoleDataCenter::IsFunctionShowed(Functions::Pause));
  gameSpeedGo->SetActive(hasControls && RoleDataCenter::IsFunctionOpened(Functions::SpeedButton) &&
                         RoleDataCenter::IsFunctionShowed(Functions::PvpSpeed2));
  // Two causes share one cover, the first part of the opening and the screen effect of a skill.
  // They are combined here so that the end of one doesn't remove the cover of the other.
  ShowBlackCover((isStarting_ && !isOpened_) || battleRun.inCastSkillScreenEffect);
  // The place is found anew in each step, since the buttons may appear, move or vanish while the
  // banner is shown.
  if (banner->Owner().ActiveSelf()) PlaceBanner();
  if (isFighting && !isLastWaveTold_ && battleRun.waveSpawn.IsLastMonsterGroup()) PlayLastBoEffect();
}
void UIBattlePanel::SetFightBtnEffect(bool play) { effectFightBtn->SetActive(play && !RoleDataCenter::isGuided()); }

// Starting the fight.
void UIBattlePanel::onFightBtnClick() {
  if (isStarting_) return;
  if (LevelManagerBattle::instance->HeroNumOnTower() == 0) return MUtils::ShowNoticeWithoutCancel(Get("NoneHeroONTower"));
  auto isEmpty = [](auto& tower) { return !tower->isLockOrHide && !tower->myHero; };
  bool hasLost = PlayerPreferEntries::GetInt(Str("PveLoseTip", Main::waveID), 0) > 0;
  // The reminder needs an earlier defeat in this wave, an open post without a hero, room for
  // another hero and a fight that lets heroes in. It is given once per preparation, so a second
  // press starts the fight.
  bool mayHelp = hasLost && battleRun.canSendInHero && std::ranges::any_of(LevelManagerBattle::towerCtrlList, isEmpty) &&
                 !UIBattleHeroList::IsReachMaxPveCount() && !RoleDataCenter::isGuided();
  if (!mayHelp || isEmptyPostTold_) return StartFight();
  isEmptyPostTold_ = true;
  OpenPanel(UIPanelDefine::FbEmptyTowerTip);
}
void UIBattlePanel::StartFight() {
  Owner().SetActive(true);  // an opening scene may have hidden the panel
  LevelManagerBattle::instance->StartPrepare();
}
void UIBattlePanel::ChallengeSuccees(const Value& result) {
  int type = result.has_value() ? Load<int>(result) : 1;
  type == 1 ? StartFight() : Log::Error(Str("ChallengeSuccees Wrong Type=", type));
}
void UIBattlePanel::SetCancleSkillObjVisable(bool visable, const HeroAI& heroAi) {
  auto* skill = heroAi.skillAI ? heroAi.skillAI->skill1.get() : nullptr;
  // For a hero without a first skill the object keeps its state, also when it is meant to be
  // hidden.
  if (skill) skillBarGo->cancleSkillObj->SetActive(visable);
}
void UIBattlePanel::StartBattleEffect() {
  // The opening runs on two timers. At 3 seconds the controls return, half a second later
  // StartBattle hands over to the level, and at 4.3 seconds the banner goes. The banner is thus
  // still visible for the first 0.8 seconds of the fight.
  constexpr float covered = 3, told = 4.3f;
  isStarting_ = true;
  SetGameSpeed(1);
  TowerCtrl::ClearSelectTower();
  BattleUIContentRoot->SetActive(false);
  ShowBanner("Battle_Start", told, {1, 0.85f, 0.4f});
  CallLater(&UIBattlePanel::StartBattleEffectOver, covered);
}
void UIBattlePanel::StartBattleEffectOver() {
  constexpr float pause = 0.5f;
  BattleUIContentRoot->SetActive(true);
  isOpened_ = true;
  CallLater(&UIBattlePanel::StartBattle, pause);
}
void UIBattlePanel::StartBattle() {
  // The flags are cleared before the level is told, so that code run by that call already finds
  // the opening finished.
  isStarting_ = isOpened_ = false;
  LevelManagerBattle::WhenBattleEffectFinished();
}
void UIBattlePanel::PlayLastBoEffect() {
  // This is set before the early return, because Step would otherwise call again in each frame of
  // the last wave.
  isLastWaveTold_ = true;
  // These fights belong to the first lessons.
  if (Main::battleType == Main::DAILY_BATTLE || Main::waveID == 10101 || Main::waveID == 10102) return;
  constexpr float seconds = 3;
  Main::isXtreme == Main::NORMAL_BOSS ? ShowBanner("Battle_Boss", seconds, {1, 0.35f, 0.3f})
                                      : ShowBanner("Battle_LastWave", seconds, {1, 0.7f, 0.3f});
}
void UIBattlePanel::ShowBanner(const char* key, float seconds, Color color) {
  constexpr float appearing = 0.35f;
  banner->Owner().SetActive(true);
  banner->SetText(Get(key));
  banner->color = color;
  UIAnimCenter::StartAnim(this, &banner->Owner(), CurveMethod::Scale_ElasticAppear, appearing);
  // A hiding call left from the previous banner would remove the new one too early. With 0 seconds
  // no new call is made.
  CancelCalls(&UIBattlePanel::HideBanner);
  if (seconds > 0) CallLater(&UIBattlePanel::HideBanner, seconds);
}
void UIBattlePanel::PlaceBanner() {
  constexpr float step = 40, lowest = -200;
  auto& high = banner->Owner().position.y;
  // The normal height is remembered once, before the banner is moved for the first time. Each
  // search starts from it, so the banner rises again when the buttons are gone.
  if (!bannerRests_) bannerRests_ = high;
  // From a normal height of 100 the search tries 60, 20 and so on in steps of 40. It ends at the
  // first free place or at the first height not above -200, which is -220 in this case.
  high = *bannerRests_;
  auto half = banner->PrintedSize() / 2.f;
  while (high > lowest && battleOperation->Covers(glm::vec2(banner->Owner().WorldPosition()), half)) high -= step;
}
void UIBattlePanel::HideBanner() { banner->Owner().SetActive(false); }

void UIBattlePanel::OnHeroSellClick() {
  auto* tower = TowerCtrl::selectedTower.Get();
  if (!tower || !tower->myHero) return;
  // The check above matters here, since HeroOut gets a post that must have a hero.
  LevelTowerHero::HeroOut(*tower);
  hasTower_ = false;  // the post is no longer selected, but the list stays open, since the hero is in it again
  ShowSelectTower();
  ++battleRun.report.sellHeroNum;
}

// Speed and pause.
void UIBattlePanel::SetGameSpeed(int speed) {
  speed_ = speed;
  labelGameSpeed->SetText(Str("x", speed));
  Main::SetGameSpeed(static_cast<float>(speed));
}
void UIBattlePanel::OnGameSpeed() {
  // Returning to normal speed is possible without a check. Only doubling it asks whether the
  // function is open, and that call also tells the player if it isn't.
  if (speed_ != 1) return SetGameSpeed(1);
  if (RoleDataCenter::IsFunctionOpenedAndShowTips(Functions::PveSpeed)) SetGameSpeed(2);
}
void UIBattlePanel::OnPauseGame() {
  if (!LevelManagerBattle::IsFighting() || !RoleDataCenter::IsFunctionOpenedAndShowTips(Functions::Pause)) return;
  if (!Main::IsInClubPveBattle()) {
    OpenPanel(UIPanelDefine::UIBattlePausePanel);
    return;
  }
  clubFbPausePanel->SetActive(true);
  // The fight stands still as long as this handle is held. Continuing, restarting, leaving or a
  // new preparation releases it by assigning null.
  pause_ = Main::Pause();
}
void UIBattlePanel::OnContinueGame() {
  pause_ = nullptr;
  clubFbPausePanel->SetActive(false);
}
void UIBattlePanel::OnRestartGame() {
  // The pause is released first, so that the restarted level doesn't begin with time standing
  // still.
  pause_ = nullptr;
  LevelManagerBattle::instance->Restart();
}
void UIBattlePanel::OnBackMainCity() {
  pause_ = nullptr;
  EffectPoolManager::StopAllEffect();
  // Effects and the level are stopped before the scene changes. The kind of fight decides whether
  // the player returns to where he came from or to the city.
  LevelManagerBattle::instance->StopLevel();
  Main::fight.kind.isLeftToOrigin ? Main::LeaveFight() : Main::StartCityScene();
}
void UIBattlePanel::OnClickCampTip() { OpenPanel(UIPanelDefine::PvePanelCampTip); }

// The end of the fight. After a victory the ranking of the heroes is shown until the player taps or some seconds have passed.
void UIBattlePanel::PlayBattleEndEffect(bool isWin) {
  constexpr float ranking = 2, winning = 4, losing = 3;
  // Drops whatever is still scheduled, such as the hiding of an earlier banner. It must come
  // before the new calls below, or it would cancel them too.
  CancelCalls();
  isPlayEndEffect_ = true;
  BattleUIContentRoot->SetActive(false);
  bool isTrial = Main::battleType == Main::DAILY_BATTLE;  // daily fights reward what was reached, also after a defeat
  const char* lost = isTrial ? "Battle_TrialOver" : "Battle_Defeat";
  ShowBanner(isWin ? "Battle_Victory" : lost, 0, isWin ? Color{1, 0.85f, 0.4f} : Color{0.7f, 0.75f, 0.9f});
  // After a victory the ranking opens at 2 seconds and the line for tapping at 4. A defeat has
  // neither and goes on to the result after 3 seconds.
  if (isWin) CallLater(&UIBattlePanel::ShowDmgInformation, ranking);
  CallLater(isWin ? &UIBattlePanel::BattleEndEffectPlayEndWin : &UIBattlePanel::BattleEndEffectPlayEndLose,
            isWin ? winning : losing);
}
void UIBattlePanel::ShowDmgInformation() {
  constexpr int rows = 3;
  OpenPanel(UIPanelDefine::PveDamageRankSmall, battleRun.totalDamageDic, rows);
}
void UIBattlePanel::BattleEndEffectPlayEndWin() {
  autoContinueTime_ = 5;
  tapToContinueResult->Owner().SetActive(true);
  endTap->Owner().SetActive(true);
  AutoContinueIn();
}
void UIBattlePanel::AutoContinueIn() {
  // The line shows 5, 4, 3, 2 and 1 for a second each. The call that writes 0 brings the counter
  // to -1 and continues at once, so without a tap the screen closes 5 seconds after the line
  // appears.
  tapToContinueResult->SetText(MUtils::Format("{0}({1}s)", Get("Tap_To_Continue"), autoContinueTime_));
  --autoContinueTime_;
  if (autoContinueTime_ < 0)
    OnClickContinueShowResult();
  else
    CallLater(&UIBattlePanel::AutoContinueIn, 1);
}
void UIBattlePanel::OnClickContinueShowResult() {
  // Without this a tap would leave the next tick waiting, and the fight could be continued a
  // second time.
  CancelCalls(&UIBattlePanel::AutoContinueIn);
  UIPanelManagerLocal::instance->ClosePanel(UIPanelDefine::PveDamageRankSmall);
  ClosePanel();
  // The flag has to fall before the level continues, because the result isn't shown while
  // isShowEndEffect is true.
  isPlayEndEffect_ = false;
  LevelManagerBattle::ContinuePlayBattleRecord();
}
void UIBattlePanel::BattleEndEffectPlayEndLose() {
  HideBanner();
  isPlayEndEffect_ = false;
  LevelManagerBattle::ContinuePlayBattleRecord();
}
