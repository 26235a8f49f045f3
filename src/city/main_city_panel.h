#pragma once
#include "city/function_button.h"
#include "player/level_up_panel.h"
#include "player/role_summary.h"
#include "ui/panel.h"

// The main screen over the city: who the player is, and the way to every feature.
class MainCityUIPanel : public UIPanelCtrlBase {
 public:
  static inline Handle<MainCityUIPanel> instance;  // while it is open

  CHILD(FunctionBtnGroupCtrl, topGroup);
  CHILD(FunctionBtnGroupCtrl, bottomGroup);
  CHILD(FunctionBtnGroupCtrl, leftGrup);
  CHILD(FunctionBtnGroupCtrl, rightGroup);
  CHILD(UIRoleAttInfoCtrl, role);

  void _OnOpen(const Args& args) override;
  void _OnResume() override;
  void _OnClose() override;
  void CloseClick() override {}  // nothing stands below it

  // Each tries the groups in turn.
  void EnableFunctionBtn(int functionID, bool enable, bool show);
  void ShowFuncionBtn(int functionID, bool show);
  FunctionBtnCtrl* GetFunctionBtn(int functionID) const;
  void OnOpenedFunctionDataReceived();
  void ResetTopBtnGroup() { topGroup->SetBtnStatusWithOpenedFunctionData(); }
  void ResetTopBtnByFunctionID(int functionID) { topGroup->SetBtnStatusWithOpenedFunctionDataByFunctionID(functionID); }
  void ResetBottomGroup() { bottomGroup->SetBtnStatusWithOpenedFunctionData(); }
  void SetMailRedPoint(bool visible) { EnableFunctionBtn(19, visible, visible); }
  void TellLevelUp() { LevelUpNotePanel::TellLevelUp(); }
  void OnTopFoldBtnClicked() { topGroup->Flod(!topGroup->isFloded); }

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
  OPENS(OnArtifactBtnClick, ArtifactBagPanel)
  OPENS(OnRankingBtnClicked, UIRankingEntrancePanel)
  OPENS(OnFriendBtnClicked, FriendPanel)
  OPENS(OnFormationBtnClicked, FormationPanel)
  OPENS(OnTalkBtnClick, TalkPanel)
  OPENS(OnInstanceBtnClicked, UIFbLevelPanel)
  OPENS(OnTestBtnHeroCompound, heroCompoundPanel)
  OPENS(OnEquipmentCompoundBtnClick, EquipCompoundPanel)
#undef OPENS
};
