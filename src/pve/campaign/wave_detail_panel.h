#pragma once
#include "pve/campaign/ids.h"
#include "pve/ids.h"
#include "pve/levelmap/chapter_view.h"
#include "pve/levelmap/important_item.h"
#include "pve/levelmap/star_gain.h"
#include "ui/ids.h"

// What heroes have earned on the idle wave, and the button that collects it.
class FbIdleCorner : public Component {
 public:
  CHILDREN(UIIconCtrl, awardCtrlArray, 3);
  CHILD(ProgressBar, idleWater);
  CHILD(SceneObject, hasResRedpoint);
  CHILD(UIParticleEffect, awardEffect);    // played when the earnings are collected
  CHILD(UIParticleEffect, awardRaiseUp);   // played when the earnings begin to grow faster
  CHILD(UIParticleEffect, idleFullWater);  // played while the store is full
  void Refresh();
  void OnGetHangAward();

 private:
  Routine Rise(float to);
  Routine rising_;
};

// A normal level over its map: the stars, the idle wave with its ways to fight and to sweep, and the way to the other levels.
// Opened with the level.
class FbWaveDetailPanel : public UIPanelCtrlBase {
 public:
  static inline Handle<FbWaveDetailPanel> instance;
  static inline Hook<int()> firstChargeStatus;  // 0 before the first purchase, 2 when its gifts were taken
  CHILD(SceneObject, waveMap);
  CHILD(SceneObject, downMapAnim);
  CHILD(FbChapterView, chapterView);  // takes the map's place when the player looks at all levels

  CHILD(FbStarBoxesCtrl, starBoxes);
  CHILD(SceneObject, allStarRedPoint);  // shown when a reward for stars waits on this level
  CHILD(UIParticleEffect, starEffect);  // played when such a reward waits on any level
  CHILD(FbGetMoreStarAnimation, getMoreStarAnima);
  CHILD(FbIdleCorner, idleCorner);
  CHILD(FbWaveImportentItem, importentItem);
  CHILD(SceneObject, returnMapEffect);  // shown when a new level or chapter waits elsewhere
  CHILD(SceneObject, firstRechargeBtn);

  CHILD(SceneObject, btnCenterGroup);
  CHILD(Label, lblWaveName);
  CHILD(SceneObject, objPTPVP);  // shown when another player's heroes defend the wave
  CHILD(Label, lblCanFightTimes);
  CHILD(Stack, waveButtons);  // holds those of the following buttons that are shown
  CHILD(SceneObject, enterBattleBtn);
  CHILD(SceneObject, alreadyPassBtn);
  CHILD(SceneObject, btnSaoDangTimes);
  CHILD(SceneObject, btnSaoDang5Times);
  CHILD(Label, lblSaoDang5Times);
  CHILD(SceneObject, btnPTReset);

  void _OnOpen(const Args& args) override;
  void _OnClose() override;
  void CloseClick() override;
  void PlayAnim(bool comes);  // the strip below the map rises into place, or sinks
  void ChangeHangUpWave(Row<BattleNormalSetVO> wave);
  static void PlayResGainEffect();             // called when the idle earnings are collected
  static void PlayRaiseUpInTime(float delay);  // called when the heroes begin to earn more

  void OpenWaveMap(bool isMap);
  void ShowChapter();
  void OnEnterLevel(int level);
  void SetWaveMap(int level);  // goes from the chapters to a level's map
  void OnReturnMap();
  void OnSelectLevel(int level);  // chooses a level of the chapter; OnEnterMap opens it and sends the idle heroes there
  void OnEnterMap();
  void OnNextChapterClick();
  void OnPreChapterClick();

  void OnBtnFightClicked();
  void OnBtnSaoDangClicked();
  void OnBtnSaoDang5TimesClicked();
  void OnPTResetBtnClicked();
  void OnBuZhengBtnClicked() { OpenPanel(UIPanelDefine::ArenaLineUpPanel); }
  void OnHeroBtnClicked() { OpenPanel(UIPanelDefine::HeroPanel); }
  void OnStarAward() { OpenPanel(UIPanelDefine::FbStarAwardPanel); }
  void OnItemAward() { OpenPanel(UIPanelDefine::FbIdleAwardPanel); }
  void OnFormationClicked();
  void OnGetMoreStarAnimaPlayEnd();
  void OnFirstRechargeClicked() { OpenPanel(UIPanelDefine::UIFirstRechargePanel); }

 private:
  void SetLevelInfo();
  void ShowStars();
  void ShowWave();
  void ShowImportentItem();
  Routine Offer();
  Routine LookAgain();  // shows the level again when the animation of its stars is over
  void OfferFirstGift();
  int level_ = 0, selectedLevel_ = 0;
  std::optional<glm::vec3> restingPlace_;  // of the strip that PlayAnim moves
  Row<BattleNormalSetVO> curWaveTmpl_;
  Routine offering_, looking_;
};
