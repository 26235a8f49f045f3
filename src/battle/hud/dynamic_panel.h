#pragma once
#include "battle/hud/followers.h"
#include "engine/ui/widgets.h"
#include "ui/images.h"

class ActorAIBase;
class EndPointAI;
class PathEntranceMark;

// Marks the entrance of the next monsters and shows the time until they come. A tap calls them at once and gives a bonus for the
// time saved.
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

// Marks an end point and shows the remaining hearts.
class UIEndPointSpawnCtrl : public Component {
 public:
  CHILD(SceneObject, transBreath);
  CHILD(UIPointToMainCam, pointToCam);
  CHILD(Label, hpText);
  void SetEntrance(EndPointAI& endPoint);
  void SetHpText(int hp) { hpText->SetText(Str(hp)); }
  void OnEnabled() override;
};

// The name of a skill, shown over its caster.
class UISkillName : public UIFollowMainCam {
 public:
  void LateStep() override;
};

// The total damage or healing of a great skill.
class BattleTipSkill : public Component {
 public:
  CHILD(Label, damageNum);
  void ShowTotalDamage(int damage, glm::vec3 at);
  void HideTotalDamage() { Owner().SetActive(false); }
  void Step() override;

 private:
  float showTime_ = 0;
};

// A hero's skill, shown below the hero; grey while it can't be cast. Icons that overlap move apart.
class UIHeroSkillIcon : public UIFollowMainCam {
 public:
  static constexpr float ICON_OFFSET_Y = -140;
  CHILD(UIImageCtrl, skillIcon);
  OPTIONAL_CHILD(SceneObject, effect);  // visible while the skill can be cast
  Handle<ActorAIBase> actorFollow;      // null: the icon isn't used
  void SetActor(ActorAIBase* actor);
  void SetGray(bool gray);
  void Clear();
  void Step() override;
};

// The marks that lie over the battlefield.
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
  CHILD(SceneObject, tutorialMonsterBtn);  // explain the monsters that are new in this wave, two at most
  CHILD(SceneObject, tutorialMonsterBtn2);
  void Init();  // called before each fight
  void OnCreate() override;
  void Step() override;
  void OnTutorialMonster() { ShowMonster(0); }
  void OnTutorialMonster2() { ShowMonster(1); }

  static void InitTutorialMonster(int monsterID);  // shows the button for a monster that is new to the player
  // The name follows the caster. The next skill's name replaces it.
  static void ShowSkillName(const ActorAIBase& caster, const std::string& name);
  static void ShowBattleTips(int damage, glm::vec3 at);
  static void ShowHeroSkillIcon(ActorAIBase& actor, bool skillReady);
  static void ShowAllHeroSkillIcon();
  static void HideHeroSkillIcon(const ActorAIBase& actor);

 private:
  std::array<SceneObject*, 2> MonsterButtons() const { return {tutorialMonsterBtn, tutorialMonsterBtn2}; }
  void ShowMonster(size_t which);
  void ShowSpawnEnemy(const std::vector<int>& pathIDs);  // marks the entrances of these paths
  void ShowSpawnCD(int time, int duration);
  void HideSpawnCD() { ShowSpawnEnemy({}); }
  void ShowEndPointSpawn(const std::vector<Handle<EndPointAI>>& endPointList);  // marks the end points that still exist
  void HideSpawnEndPoint() { ShowEndPointSpawn({}); }
  std::vector<Handle<UIEndPointSpawnCtrl>> endPoints_;
  std::vector<Handle<UIMonsterSpawnCtrl>> spawns_;
  std::vector<Handle<UIHeroSkillIcon>> heroSkillIconList_;
};
