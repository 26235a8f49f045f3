#pragma once
#include "battle/hud/battle_operation.h"
#include "battle/hud/changed.h"
#include "battle/hud/dynamic_panel.h"
#include "battle/hud/hero_list.h"
#include "battle/hud/level_panel.h"
#include "battle/hud/skill_bar.h"
#include "ui/panel.h"

// The screen before the fight: the level's name, the heroes' names, and the buttons to leave.
class UIBattlePostedPanel : public Component {
 public:
  CHILD(Label, waveNameLabel);
  CHILD(Label, waveNumLabel);
  TEMPLATE(UIHeroTitle, heroTitle);
  CHILD(SceneObject, heroTitleParent);
  CHILD(SceneObject, waysOut);
  CHILD(SceneObject, popPanel);  // a hint how to place heroes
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

// The screen of a tower-defence fight. The player places heroes, starts the fight and controls it here.
class UIBattlePanel : public UIPanelCtrlBase {
 public:
  static inline Handle<UIBattlePanel> instance;
  SETTING(std::vector<std::string>, languageFonts, {});  // fonts of the texts over the field; see core/language_fonts.h
  CHILD(SceneObject, BattleUIContentRoot);
  CHILD(UIBattleHeroList, heroList);
  CHILD(UIBattlePostedPanel, postPanel);
  CHILD(UIBattleLevelPanel, levelPanel);
  CHILD(UIBattleDynamicPanel, dynamicPanel);
  CHILD(BattleOperation, battleOperation);
  CHILD(BattleSkillBar, skillBarGo);
  CHILD(SceneObject, effectFightBtn);  // shines when at least one hero stands on a post
  CHILD(SceneObject, curBociGo);       // the number of the wave
  CHILD(SceneObject, pauseGameGo);
  CHILD(SceneObject, gameSpeedGo);
  CHILD(Label, labelGameSpeed);
  CHILD(SceneObject, clubFbPausePanel);
  CHILD(SceneObject, blackCover);
  CHILD(Label, banner);  // shows "Fight!", the last wave, and the end
  CHILD(Label, tapToContinueResult);
  CHILD(Touchable, endTap);
  CHILD(SceneObject, campTipBtn);

  void _OnOpen(const Args& args) override;
  void Step() override;
  void CloseClick() override;  // leaves the preparation, or pauses the fight

  void ShowPostPanel();
  void StartFight();
  // Called after a duel that had to be won before the fight; 1 or nothing: it was won.
  void ChallengeSuccees(const Value& result);
  void SetCancleSkillObjVisable(bool visable, const HeroAI& heroAi);
  void StartBattleEffect();
  void GameRealStart() { SetGameSpeed(1); }
  void PlayBattleEndEffect(bool isWin);
  bool isShowEndEffect() const { return isPlayEndEffect_; }  // while true, the result isn't shown yet

  void onFightBtnClick();
  void OnHeroSellClick();  // takes back the hero on the selected post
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
  // The list of heroes opens when an empty post is selected, and closes when it no longer is.
  void ShowSelectTower() { isListPutAway_ = false; }
  void HideSelectTower() { isListPutAway_ = true; }
  void SetFightBtnEffect(bool play);
  void ShowBlackCover(bool show) { blackCover->SetActive(show); }
  void SetGameSpeed(int speed);
  void ShowBanner(const char* key, float seconds, Color color);  // 0: stays until the next one
  void PlaceBanner();                                            // moves the banner away from the buttons of a selected hero
  void PlayLastBoEffect();
  bool isPlayEndEffect_ = false, isLastWaveTold_ = false;
  bool isStarting_ = false, isOpened_ = false;  // the start is being announced; after that the controls appear
  bool isEmptyPostTold_ = false;
  bool hasTower_ = false, isListPutAway_ = false;
  Changed<std::pair<Handle<TowerCtrl>, bool>> chosen_;  // the post, and whether a card is held
  int speed_ = 1, autoContinueTime_ = 5;
  Held pause_;                        // for the pause menu of club fights
  std::optional<float> bannerRests_;  // the banner's normal height
};
