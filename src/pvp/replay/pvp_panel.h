#pragma once
#include "hero/lineup/ids.h"
#include "pvp/replay/pvp_side.h"
#include "ui/buttons.h"
#include "ui/panel.h"

// The screen over a replayed duel.
class PvpPanel : public UIPanelCtrlBase {
 public:
  SETTING(std::vector<std::string>, languageFonts, {});  // fonts of the numbers over the field; see core/language_fonts.h
  CHILD(PvpPanelInfo, leftPvpInfo);
  CHILD(PvpPanelInfo, rightPvpInfo);
  CHILD(PvpBuffDetails, buffDetailsObj);
  CHILD(SceneObject, sprCastSkillBlack);
  // The name of a skill, beside its hero. An active one slides in.
  CHILD(UIFollowMainCam, activitySkillFollow);
  CHILD(SceneObject, activitySkillRoatTrans);
  CHILD(Label, activitySkillName);
  CHILD(UIImageCtrl, activitySkillIcon);
  CHILD(UIParticleEffect, activitySkillEffect);
  CHILD(UIFollowMainCam, passiveSkillFollow);
  CHILD(Label, passiveSkillName);
  CHILD(UIImageCtrl, passiveSkillIcon);
  // What a boss says.
  CHILD(UIFollowMainCam, plannnerTalkObj);
  CHILD(Label, lblPlannerTalk);
  CHILD(BattleBehaviorPlannnerTalk, behaviorPlannnerTalk);
  CHILD(UIButton3, skipBtn);
  CHILD(Label, skipBtnLab);  // seconds until the duel can be skipped
  CHILD(SceneObject, speedBtn);
  CHILD(Label, labelSpeed);
  CHILD(UIParticleEffect, FightEffect);      // played when the duel begins
  CHILD(Label, banner);                      // tells the result at the end
  CHILD(SceneObject, effectEndVictory_obj);  // shown with the banner after a victory
  CHILD(SceneObject, effectEndFaile_obj);
  CHILD(Sprite, myAuroraSp);
  CHILD(Sprite, oppoAuroraSp);
  CHILD(SceneObject, bottomRoot);  // slides in once all heroes are there
  CHILD(SceneObject, actorBars);
  TEMPLATE(HpAndMpSlider_PVP, actorBar);
  TEMPLATE(PvpBuffStackCtrl, buffStackItem);

  PvpPanelInfo* Side(bool isLeft) { return isLeft ? leftPvpInfo : rightPvpInfo; }
  void _OnClose() override;
  void CloseClick() override {}  // can't be closed, since it belongs to the scene
  void Step() override;

  void Init();
  void InitPlayers();
  void InitAurora(Sprite& badge, const PvpPlayerInfo& player, int side);
  void ShowBottomHeroInfos();
  void ResetBottomHeroInfos() { bottomRoot->SetActive(false); }
  void ShowBeginEffect() { FightEffect->Play(); }
  void ClearHeroList();
  void PlayEndEffect(std::function<void()> done);

  void ShowSkillName(PvpActorAI& caster, const std::string& name, int iconId, bool isActive);
  void EnableAllSkillShow();  // hides the names of skills
  void ShowPlannnerTalk(PvpActorAI& boss, const std::string& words);
  void ShowCastSkillBlack(bool show) { sprCastSkillBlack->SetActive(show); }
  void ShowHpAndMpSlikder_Pvp(PvpActorAI& actor);
  void HideHpAndMpSlikder_Pvp(const PvpActorAI& actor);
  void HideHpAndMpAllSlikder_Pvp();
  void ShowBuffStack(bool isLeft, size_t place, int count, BuffType type, PvpActorAI& actor);
  void ClearBuffStack(bool isLeft, size_t place);
  void ClearAllBuffStack();

  void OnPlaySpeed();
  void OnSkipPlay();
  void OnBuffTipsClick() { buffDetailsObj->Owner().SetActive(false); }
  void ShowMyAuroraPanel() { OpenPanel(UIPanelDefine::UIAuroraPanel, 1); }
  void ShowOppoAuroraPanel() { OpenPanel(UIPanelDefine::UIAuroraPanel, 2); }

 private:
  void InitSkipBtn();
  void PlaySpeed(float speed, bool save);
  Routine ShowEnd(std::function<void()> done);
  float canSkipTime_ = 0, usualSpeed_ = 1;
  std::optional<glm::vec3> speedPlace_;
  static inline float lastPlaySpeed_ = 1;
  std::vector<Handle<HpAndMpSlider_PVP>> bars_;
  std::vector<Handle<PvpBuffStackCtrl>> stacks_;                                          // used again and again
  std::map<std::pair<bool, size_t>, std::vector<Handle<PvpBuffStackCtrl>>> shownStacks_;  // by side and place
  Routine ending_;
};
