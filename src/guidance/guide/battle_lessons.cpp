// Lessons in battles: what is new in a wave, and facts about monsters that appear for the first time.
#include "battle/hud/hero_list.h"
#include "battle/hud/ids.h"
#include "battle/level/level_manager_battle.h"
#include "core/localization.h"
#include "core/player_prefer_entries.h"
#include "guidance/guide/beginners_guide.h"
#include "guidance/guide/ids.h"
#include "guidance/guide/mount_point.h"
#include "show/display_model_manager.h"
#include "staticdata/battle/monsters.h"
#include "staticdata/battle/skills.h"
#include "ui/images.h"
#include "ui/panel.h"

using NorvikLocalization::Get;

// Shows the lesson of the current wave and pauses the fight. Any screen of the battle can contain it.
class BattleTutorialCtrl : public Component {
 public:
  CHILD(Label, tipText);
  OPTIONAL_CHILD(UITextureCtrl, tipTexture);
  void ShowTutorial() {
    auto lesson = BattleTipsTemplateVODataCenter::GetTemplateVO(Main::waveID);
    Owner().SetActive(lesson.operator bool());
    if (!lesson) return;
    tipText->SetText(Get(lesson->tipsID));
    if (tipTexture) tipTexture->SetTexture(lesson->pictureID);
    pause_ = Main::Pause();
  }
  void OnClick() { Owner().SetActive(false); }
  void OnDisabled() override { pause_ = nullptr; }

 private:
  Held pause_;
};
COMPONENT(BattleTutorialCtrl, Component, ShowTutorial, OnClick);

// The lesson of the current wave as a screen of its own.
class BattleTutorialPanel : public UIPanelCtrlBase {
 public:
  CHILD(BattleTutorialCtrl, lesson);
  void _OnOpen(const Args&) override {
    lesson->ShowTutorial();
    if (!lesson->Owner().ActiveSelf()) ClosePanel();
  }
  void _OnPause() override {  // closes, as a screen above it may end the pause
    if (uimgr->IsPanelOpen(_panelID)) ClosePanel();
  }
  void _OnClose() override { lesson->OnClick(); }
  void OnClick() { ClosePanel(); }
};
COMPONENT(BattleTutorialPanel, UIPanelCtrlBase, OnClick);
PANEL(BattleTutorialPanel, UIPanelDefine::UIBattleTutorialPanel);

// Facts about a monster. Opened with the monster's id.
class BattleTutorialMonster : public UIPanelCtrlBase {
 public:
  CHILD(Label, monsterName);
  CHILD(Label, monsterSpecials);
  CHILD(Label, lifeAttr);
  CHILD(Label, speedAttr);
  CHILD(Label, damageAttr);
  CHILD(Label, skill1Desc);
  CHILD(Label, skill2Desc);
  CHILD(SceneObject, isBoss);

  void _OnOpen(const Args& args) override {
    auto monster = MonsterTemplateVODataCenter::GetTemplateVO(args.Get<int>(0), true);
    if (!monster) return ClosePanel();
    constexpr float percent = 0.01f;
    float scale = monster->showScale == 0 ? 1 : static_cast<float>(monster->showScale) * percent;
    ModelDisplayInfo::SetMonsterInfo(static_cast<float>(monster->showY), static_cast<float>(monster->showDirection), scale);
    DisplayModelManager::ShowModel(monster->model, true, EmModelDisplayType::MonsterModelDisplayInfo, nullptr, false, nullptr,
                                   true, true);
    monsterName->SetText(Get(monster->nameID));
    monsterSpecials->SetText(Get(monster->special));
    lifeAttr->SetText(Get(monster->hpGrade));
    speedAttr->SetText(Get(monster->speedGrade));
    damageAttr->SetText(Str(monster->damage));
    std::vector<std::string> told;
    for (int id : {monster->skill[1], monster->skill[2]})
      if (auto skill = id != 0 ? SkillTemplateVODataCenter::GetTemplateVO(id) : nullptr) told.push_back(Get(skill->descId));
    if (told.empty()) told.push_back(Get("NoneSkill"));
    skill1Desc->SetText(told[0]);
    skill2Desc->SetText(told.size() > 1 ? told[1] : "");
    isBoss->SetActive(monster->boss == 1);
    WhileOpen(Main::Pause());
  }
  void _OnClose() override { DisplayModelManager::Release(); }
  void OnClick() { ClosePanel(); }
};
COMPONENT(BattleTutorialMonster, UIPanelCtrlBase, OnClick);
PANEL(BattleTutorialMonster, UIPanelDefine::MonsterTutorial);

ANSWERS(LevelManagerBattle::guideStep, [](bool next) {
  if (!BeginnersGuideLogic::guide->isOpen) return BeginnersGuideLogic::GuideStep();
  return next ? BeginnersGuideLogic::GetNextGuideTemplate() : BeginnersGuideLogic::GetCurGuideTemplate();
});
ANSWERS(UIBattleHeroList::isPointedAt, [](const SceneObject& card) {
  auto step = BeginnersGuideLogic::GetCurGuideTemplate();
  auto* mount = step ? BeginnersGuideLogic::GetMountPoint(step->finishArgument) : nullptr;
  return mount && mount->Target() == &card;
});

// Shows the lesson of a wave once. Players who skipped the guide don't see it.
void BeginnersGuideLogic::TeachWave(int waveID) {
  auto told = Str("BattleTip", waveID);
  if (HasSkippedGuide() || !BattleTipsTemplateVODataCenter::CheckHasID(waveID) || PlayerPreferEntries::GetInt(told, 0) != 0)
    return;
  PlayerPreferEntries::SetInt(told, 1);
  OpenPanel(UIPanelDefine::UIBattleTutorialPanel);
}
