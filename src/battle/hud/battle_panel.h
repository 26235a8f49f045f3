#pragma once
#include "battle/hud/battle_operation.h"
#include "battle/hud/changed.h"
#include "battle/hud/dynamic_panel.h"
#include "battle/hud/hero_list.h"
#include "battle/hud/level_panel.h"
#include "battle/hud/skill_bar.h"
#include "ui/panel.h"

// Before the fight: the names of the level, the titles of the heroes, and the ways out.
class UIBattlePostedPanel : public Component {
 public:
  CHILD(Label, waveNameLabel);
  CHILD(Label, waveNumLabel);
  TEMPLATE(UIHeroTitle, heroTitle);
  CHILD(SceneObject, heroTitleParent);
  CHILD(SceneObject, waysOut);
  CHILD(SceneObject, popPanel);  // how to place heroes
  void OnEnabled() override;
  void Step() override;
  void onBackBtnClick();
  void onMainCityBtnClick();
  void OnRecruitNow();
  void OnTaskBtnClick();
  void OnStarBtnClick();
  void onTipMarkBtnClick();
  void onPopCloseBtnClick() { popPanel->SetActive(false); }

 private:
  void ShowAllHeroTitles();
  std::vector<Handle<UIHeroTitle>> titles_;
};

// The screen of a tower-defence fight. Heroes are placed, the fight is started and led, and its end is announced.
class UIBattlePanel : public UIPanelCtrlBase {
 public:
  static inline Handle<UIBattlePanel> instance;
  SETTING(std::vector<std::string>, languageFonts, {});  // of the numbers over the field; see core/language_fonts.h
  CHILD(SceneObject, BattleUIContentRoot);
  CHILD(UIBattleHeroList, heroList);
  CHILD(UIBattlePostedPanel, postPanel);
  CHILD(UIBattleLevelPanel, levelPanel);
  CHILD(UIBattleDynamicPanel, dynamicPanel);
  CHILD(BattleOperation, battleOperation);
  CHILD(BattleSkillBar, skillBarGo);
  CHILD(SceneObject, effectFightBtn);  // shines once somebody stands on a post
  CHILD(SceneObject, curBociGo);       // which wave comes
  CHILD(SceneObject, pauseGameGo);
  CHILD(SceneObject, gameSpeedGo);
  CHILD(Label, labelGameSpeed);
  CHILD(SceneObject, clubFbPausePanel);
  CHILD(SceneObject, blackCover);
  CHILD(Label, banner);  // "Fight!", the last wave, the end
  CHILD(Label, tapToContinueResult);
  CHILD(Touchable, endTap);
  CHILD(SceneObject, campTipBtn);

  void _OnOpen(const Args& args) override;
  void Step() override;
  void CloseClick() override;  // the back key leaves the field, or halts the fight

  void ShowPostPanel();
  void StartFight();
  void ChallengeSuccees(const Value& result);  // of whatever had to be won first; 1 or nothing: it was
  void SetCancleSkillObjVisable(bool visable, const HeroAI& heroAi);
  void StartBattleEffect();
  void GameRealStart() { SetGameSpeed(1); }
  void PlayBattleEndEffect(bool isWin);
  bool isShowEndEffect() const { return isPlayEndEffect_; }  // the result must wait for it

  void onFightBtnClick();
  void OnHeroSellClick();  // of the selected post
  void OnGameSpeed();
  void OnPauseGame();
  void OnContinueGame();
  void OnRestartGame();
  void OnBackMainCity();
  void OnClickContinueShowResult();
  void OnClickCampTip();

  void StartBattleEffectOver();
  void StartBattle();
  void HideBanner();
  void ShowDmgInformation();
  void BattleEndEffectPlayEndWin();
  void BattleEndEffectPlayEndLose();
  void AutoContinueIn();

 private:
  // The heroes come for a post that is empty, and go when it is let go.
  void ShowSelectTower() { isListPutAway_ = false; }
  void HideSelectTower() { isListPutAway_ = true; }
  void SetFightBtnEffect(bool play);
  void ShowBlackCover(bool show) { blackCover->SetActive(show); }
  void SetGameSpeed(int speed);
  void ShowBanner(const char* key, float seconds, Color color);  // 0: it stays
  void PlaceBanner();                                            // clear of the buttons over a selected hero
  void PlayLastBoEffect();
  bool isPlayEndEffect_ = false, isLastWaveTold_ = false;
  bool isStarting_ = false, isOpened_ = false;  // the start is told, and then the controls come
  bool isEmptyPostTold_ = false;
  bool hasTower_ = false, isListPutAway_ = false;
  Changed<Handle<TowerCtrl>> selected_;
  int speed_ = 1, autoContinueTime_ = 5;
  Held pause_;                        // under a club's pause menu
  std::optional<float> bannerRests_;  // how high
};
