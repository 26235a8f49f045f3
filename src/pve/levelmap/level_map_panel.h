#pragma once
#include "pve/campaign/star_boxes.h"
#include "pve/levelmap/level_map.h"
#include "ui/anim_tabs.h"
#include "ui/ids.h"
#include "ui/panel.h"

// The tabs of the difficulties. Closed ones say why, and the panel may refuse a change.
class FbLevelSwithDifficultyCtrl : public Component {
 public:
  CHILD(UIAnimTabCtrl, uiTabCtrl);
  void Init(FbLevelMapView::EmFbDifficulty difficulty);
  void ShowOpen();  // which tabs can be opened by now
  void CheckTabCanSelected(int index);
  void OnTabSelected(int index);
  void OnBtnGoToNormalClicked() { OnTabSelected(0); }
  void OnBtnGoToSpecialClicked() { OnTabSelected(1); }
  void OnBtnGoToNightmareClicked() { OnTabSelected(2); }
};

// The campaign's map: a level's waves, or a chapter's elite or nightmare ones, and the ways from there. The screen of the chosen
// wave stands over it. Opened with the wave to show and the one to point at, both optional.
class UIFbLevelPanel : public UIPanelCtrlBase {
 public:
  static inline Handle<UIFbLevelPanel> instance;
  CHILD(Label, lblName);
  CHILD(Label, lblBattleNumber);
  CHILD(FbLevelMap, levelMap);
  CHILD(FbLevelSwithDifficultyCtrl, switchDifficultyCtrl);
  CHILD(SceneObject, eliteDot);       // only where its tab can be opened
  CHILD(FbStarBoxesCtrl, starBoxes);  // of elite and nightmare chapters
  CHILD(Button, btnNextUnit);
  CHILD(Button, btnPreUnit);
  CHILD(SceneObject, nextBoxDot);  // a box waits in a chapter that lies there
  CHILD(SceneObject, preBoxDot);
  CHILD(SceneObject, totalFightTimesObj);  // more elite or nightmare fights, for diamonds
  CHILD(Label, labelTotalFightTimes);
  CHILD(SceneObject, rankBtn);
  CHILD(SceneObject, heroBtn);
  CHILD(SceneObject, taskBtn);
  CHILD(Label, lblStrength);
  CHILD(SceneObject, emHelpBtnObj);
  CHILD(SceneObject, btnNightmareAllGet);
  CHILD(SceneObject, btnNightmareSendHero);

  void _OnOpen(const Args& args) override;
  void _OnClose() override;
  void CloseClick() override;
  void RefreshData();  // shows the same map again
  void ChangeWaveMap(int level);
  void ScanWave(int wave);  // marks it as the one that heroes have just gone to
  static void ClearScanWave() { FbLevelMapView::view->scanWaveID = 0; }
  void OnSelectedDifficultyChanged(FbLevelMapView::EmFbDifficulty difficulty);
  void OnSpecialWaveClicked(int wave);

  void OnClickBack() { CloseClick(); }
  void OnBtnCloseClicked() { CloseClick(); }  // the city's own screen lies below, or comes with its scene
  void OnBtnNextUnitClicked() { StepChapter(1); }
  void OnBtnPreUnitClicked() { StepChapter(-1); }
  void OnOpenHeroPanel() { OpenPanel(UIPanelDefine::HeroPanel, true); }
  void OnTaskBtnClicked() { OpenPanel(UIPanelDefine::TASKPANEL); }
  void OnStrengthClick() { OpenPanel(UIPanelDefine::StrengthEnergyBuyPanel, ItemKinds::Strength); }
  void OnJYOrEMBuyFightTimesBtnClicked();
  void OnOpenRank();
  void OnEmHelpBtnClicked();
  void OnNightmareAllGetClick() { WarCGMessage::CG_QuickIncome_StationedInfo(true); }
  void OnOneKeySendHeroBtnClick() { WarCGMessage::CG_QuickGarrison_StationedInfo(true); }

  static std::string GetChapterNumber(int number);  // in words or figures, as the language has it
  static int GetMaxNormalChapterID();               // the next one opens with the last wave of the one before

 private:
  void ChooseWave(const Args& args);
  void ShowOpenFunctions();
  void ShowFightTimes();
  void OpenWaveDetailPanel();
  void StepChapter(int by);
  void TellNewWaves();
  Routine TellOfMarket();
  Routine telling_;
};
