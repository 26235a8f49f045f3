#pragma once
#include "battle/hud/followers.h"
#include "engine/ui/widgets.h"
#include "ui/images.h"

class ActorAIBase;
class EndPointAI;
class PathEntranceMark;

// Where the next monsters come from, and how long until then. A tap calls them at once, for what the time is worth.
class UIMonsterSpawnCtrl : public Component {
 public:
  CHILD(SceneObject, transBreath);
  CHILD(UIPointToMainCam, pointToCam);
  CHILD(Sprite, sprSpwanEnemyCD);
  void SetEntrance(PathEntranceMark& mark);
  void ShowSpawnCD(float left) { sprSpwanEnemyCD->fillAmount = left; }
  void OnEnabled() override;
  void OnClick();
};

// Where an end point is, and how many hearts are left.
class UIEndPointSpawnCtrl : public Component {
 public:
  CHILD(SceneObject, transBreath);
  CHILD(UIPointToMainCam, pointToCam);
  CHILD(Label, hpText);
  void SetEntrance(EndPointAI& endPoint);
  void SetHpText(int hp) { hpText->SetText(Str(hp)); }
  void OnEnabled() override;
};

// The name of a skill over its caster.
class UISkillName : public UIFollowMainCam {
 public:
  void LateStep() override;
};

// What a great skill did to all together.
class BattleTipSkill : public Component {
 public:
  CHILD(Label, damageNum);
  void ShowTotalDamage(int damage, glm::vec3 at);
  void HideTotalDamage() { Owner().SetActive(false); }
  void Step() override;

 private:
  float showTime_ = 0;
};

// The skill of a hero under its feet, grey while it can't be cast. Two that lie over each other turn aside.
class UIHeroSkillIcon : public UIFollowMainCam {
 public:
  static constexpr float ICON_OFFSET_Y = -140;
  CHILD(UIImageCtrl, skillIcon);
  OPTIONAL_CHILD(SceneObject, effect);  // while it can be cast
  Handle<ActorAIBase> actorFollow;      // null: it is free
  void SetActor(ActorAIBase* actor);
  void SetGray(bool gray);
  void Clear();
  void Step() override;
};

// Marks on the battlefield.
class UIBattleDynamicPanel : public Component {
 public:
  static inline Handle<UIBattleDynamicPanel> instance;
  TEMPLATE(UIMonsterSpawnCtrl, spawn);
  CHILD(SceneObject, spawnList);
  TEMPLATE(UIEndPointSpawnCtrl, endPoint);
  CHILD(BattleTipSkill, battleTipSkill);
  CHILD(UISkillName, uiSkillName);
  CHILD(Label, labelSkillName);
  TEMPLATE(UIHeroSkillIcon, heroSkillIcon);
  CHILD(SceneObject, heroSkillIconParent);
  CHILD(SceneObject, tutorialMonsterBtn);  // explains the one or two monsters that are new in a wave
  CHILD(SceneObject, tutorialMonsterBtn2);
  void Init();  // before each fight
  void OnCreate() override;
  void Step() override;
  void OnTutorialMonster() { ShowMonster(0); }
  void OnTutorialMonster2() { ShowMonster(1); }

  static void InitTutorialMonster(int monsterID);  // shows the button of a monster that is new to the player
  // The name goes with whoever casts, and on to the next one. Without a screen nothing is shown.
  static void ShowSkillName(const ActorAIBase& caster, const std::string& name);
  static void ShowBattleTips(int damage, glm::vec3 at);
  static void ShowHeroSkillIcon(ActorAIBase& actor, bool skillReady);
  static void ShowAllHeroSkillIcon();
  static void HideHeroSkillIcon(const ActorAIBase& actor);

 private:
  std::array<SceneObject*, 2> MonsterButtons() const { return {tutorialMonsterBtn, tutorialMonsterBtn2}; }
  void ShowMonster(size_t which);
  void ShowSpawnEnemy(const std::vector<int>& pathIDs);  // where these begin
  void ShowSpawnCD(int time, int duration);
  void HideSpawnCD() { ShowSpawnEnemy({}); }
  void ShowEndPointSpawn(const std::vector<Handle<EndPointAI>>& endPointList);  // marks the end points that still stand
  void HideSpawnEndPoint() { ShowEndPointSpawn({}); }
  std::vector<Handle<UIEndPointSpawnCtrl>> endPoints_;
  std::vector<Handle<UIMonsterSpawnCtrl>> spawns_;
  std::vector<Handle<UIHeroSkillIcon>> heroSkillIconList_;
};
