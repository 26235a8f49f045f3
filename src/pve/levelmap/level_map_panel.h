#pragma once
#include "pve/campaign/star_boxes.h"
#include "pve/levelmap/level_map.h"
#include "ui/anim_tabs.h"
#include "ui/ids.h"
#include "ui/panel.h"

// The tabs of the difficulties. A closed tab tells why it is closed, and the panel may refuse a change.
class FbLevelSwithDifficultyCtrl : public Component {
 public:
  CHILD(UIAnimTabCtrl, uiTabCtrl);
  void Init(FbLevelMapView::EmFbDifficulty difficulty);
  void ShowOpen();  // greys the tabs that can't be opened yet
  void CheckTabCanSelected(int index);
  void OnTabSelected(int index);
  void OnBtnGoToNormalClicked() { OnTabSelected(0); }
  void OnBtnGoToSpecialClicked() { OnTabSelected(1); }
  void OnBtnGoToNightmareClicked() { OnTabSelected(2); }
};

// The campaign's map: the waves of a level, or the elite or nightmare waves of a chapter, and the buttons to other chapters. The
// screen of the chosen wave stands over it. Opened with the wave to show and the one to point at, both optional.
class UIFbLevelPanel : public UIPanelCtrlBase {
 public:
  static inline Handle<UIFbLevelPanel> instance;
  CHILD(Label, lblName);
  CHILD(Label, lblBattleNumber);
  CHILD(FbLevelMap, levelMap);
  CHILD(FbLevelSwithDifficultyCtrl, switchDifficultyCtrl);
  CHILD(SceneObject, eliteDot);       // the red dot of the elite tab; hidden where the tab can't be opened
  CHILD(FbStarBoxesCtrl, starBoxes);  // shown for elite and nightmare chapters
  CHILD(Button, btnNextUnit);
  CHILD(Button, btnPreUnit);
  CHILD(SceneObject, nextBoxDot);  // shown when a box waits in a later chapter
  CHILD(SceneObject, preBoxDot);
  CHILD(SceneObject, totalFightTimesObj);  // offers more elite or nightmare fights for diamonds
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
  void ScanWave(int wave);  // marks the wave to which heroes were just sent
  static void ClearScanWave() { FbLevelMapView::view->scanWaveID = 0; }
  void OnSelectedDifficultyChanged(FbLevelMapView::EmFbDifficulty difficulty);
  void OnSpecialWaveClicked(int wave);

  void OnClickBack() { CloseClick(); }
  // Opens no other screen: the city's own one lies below, or comes with the city's scene.
  void OnBtnCloseClicked() { CloseClick(); }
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

  static std::string GetChapterNumber(int number);  // in words or figures, depending on the language
  static int GetMaxNormalChapterID();               // the last open chapter; the next one opens with its last wave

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
