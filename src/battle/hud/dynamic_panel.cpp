/*
 * Each frame the panel reads the state of the current wave and makes the marks for entrances and
 * end points agree with it, hiding those it has no use for. Skill names, damage numbers and hero
 * icons come from outside instead, through static functions that reach the panel by the instance
 * set in OnCreate. The widgets are kept and used again, and after a call they place themselves,
 * time themselves out or move apart in their own Step and LateStep.
 */
#include "battle/hud/dynamic_panel.h"

#include "battle/actor/end_point.h"
#include "battle/actor/hero.h"
#include "battle/hud/battle_panel.h"
#include "battle/hud/battle_tips.h"
#include "battle/hud/ids.h"
#include "battle/level/level_manager_battle.h"
#include "battle/path/pathfinding_center.h"
#include "battle/scene/end_point_mark.h"
#include "battle/scene/path_entrance.h"
#include "engine/clock.h"
#include "engine/world/camera.h"
#include "staticdata/battle/monsters.h"
#include "ui/anim_center.h"
#include "ui/list_items.h"

COMPONENT(UIMonsterSpawnCtrl, Component, OnClick);
COMPONENT(UIEndPointSpawnCtrl, Component);
COMPONENT(UISkillName, UIFollowMainCam);
COMPONENT(BattleTipSkill, Component);
COMPONENT(UIHeroSkillIcon, UIFollowMainCam);
COMPONENT(UIBattleDynamicPanel, Component, OnTutorialMonster, OnTutorialMonster2);

static void Breathe(const Component& mark, SceneObject* part) {
  constexpr float seconds = 1;
  UIAnimCenter::StartAnim(&mark, part, CurveMethod::Scale_Breath, seconds);
}
void UIMonsterSpawnCtrl::OnEnabled() { Breathe(*this, transBreath); }
void UIEndPointSpawnCtrl::OnEnabled() { Breathe(*this, transBreath); }
// The mark stands at SpawmPos if the entrance has one, else at the entrance itself. The arrow
// points to the entrance in both cases.
void UIMonsterSpawnCtrl::SetEntrance(PathEntranceMark& mark) {
  pointToCam->SetPoint(mark.SpawmPos ? mark.SpawmPos.Get() : &mark.Owner(), &mark.Owner());
}
void UIEndPointSpawnCtrl::SetEntrance(EndPointAI& endPoint) {
  auto* mark = endPoint.Owner().GetInParents<EndPointMark>();
  pointToCam->SetPoint(mark && mark->SpawmPos ? mark->SpawmPos.Get() : &endPoint.Owner(), &endPoint.Owner());
  SetHpText(battleRun.heart);
}
// Passes the ground under the button, not the entrance: at the edge of the screen the two are far
// apart.
void UIMonsterSpawnCtrl::OnClick() { LevelManagerBattle::instance->SpawnEnemyClicked(pointToCam->GetWorldPos()); }

// Starts from the place over the caster, lets the level panel shift it, and gives way to the
// banner last, so that nothing moves the name back over the banner.
void UISkillName::LateStep() {
  UIFollowMainCam::LateStep();
  if (!UIBattleLevelPanel::instance) return;
  // RoomForWords gets a point half a text height below the widget's centre, and the same half is
  // added to its answer.
  auto size = Owner().GetBelow<Label>()->PrintedSize();
  glm::vec3 half(0, size.y / 2, 0);
  auto place = UIBattleLevelPanel::instance->RoomForWords(Owner().WorldPosition() - half, size) + half;
  auto& announced = UIBattlePanel::instance->banner;  // the banner is more important than the skill's name
  auto apart = place - announced->Owner().WorldPosition();
  auto room = (announced->PrintedSize() + size) / 2.f;
  // Only an overlap in both directions counts. With the banner at y 200, heights of 60 and 40 and
  // the name at y 190, room.y is 50 and apart.y is -10, so the name drops by 40 to 150, just below
  // the banner.
  if (announced->Owner().Active() && std::abs(apart.x) < room.x && std::abs(apart.y) < room.y) place.y -= apart.y + room.y;
  Owner().SetWorldPosition(place);
}

// A second call while the number is still visible replaces it and starts the time again.
void BattleTipSkill::ShowTotalDamage(int damage, glm::vec3 at) {
  constexpr float seconds = 1.5f;
  auto* camera = Camera::Tagged("MainCamera");
  if (!camera) return;
  Owner().SetWorldPosition(glm::vec3(glm::vec2(SeenUpright(*camera, at)), 0));
  damageNum->SetText(Str(damage));
  showTime_ = seconds;
  Owner().SetActive(true);
}
void BattleTipSkill::Step() {
  showTime_ -= Clock::DeltaTime();
  if (showTime_ <= 0) HideTotalDamage();
}

// An actor without a first skill leaves the icon as it was, so an unused icon stays unused.
// SetFollow also places the icon, so it is in position before it becomes visible.
void UIHeroSkillIcon::SetActor(ActorAIBase* actor) {
  auto* skill = actor && actor->skillAI ? actor->skillAI->skill1.get() : nullptr;
  if (!skill) return;
  actorFollow = actor;
  skillIcon->SetImage(skill->skillTemp->iconId);
  SetFollow(&actor->Owner(), {0, ICON_OFFSET_Y, 0});
  Owner().SetActive(true);
}
void UIHeroSkillIcon::SetGray(bool gray) {
  skillIcon->grey = gray;
  if (effect) effect->SetActive(!gray);
}
// The empty actorFollow is what lets ShowHeroSkillIcon give this icon to another hero.
void UIHeroSkillIcon::Clear() {
  actorFollow = nullptr;
  SetFollow(nullptr);
  Owner().SetActive(false);
}
// Two icons that cover each other move apart, and move back when they no longer touch.
void UIHeroSkillIcon::Step() {
  // Angles change per frame, not per second. Icons less than 57.6 apart turn away from each other,
  // and those outside the box of 64 turn back. In between the angle is kept, since with a single
  // limit the icons would tremble.
  constexpr float size = 64, apart = 57.6f, perFrame = 2;
  UIHeroSkillIcon* other = nullptr;
  // If several icons overlap this one, the last in the list of children decides.
  for (auto& icon : Owner().Parent()->Children())
    if (auto* each = icon->Get<UIHeroSkillIcon>(); each && each != this && each->actorFollow)
      if (glm::all(glm::lessThan(glm::abs(glm::vec2(icon->position - Owner().position)), glm::vec2(size)))) other = each;
  if (!other) {
    // An angle smaller than one step becomes 0 at once; otherwise it would swing around 0 for
    // ever.
    offetAngle = std::abs(offetAngle) < perFrame ? 0 : offetAngle - std::copysign(perFrame, offetAngle);
    return;
  }
  if (glm::distance(other->Owner().position, Owner().position) >= apart) return;
  // With equal x both icons would turn the same way and never part. One unit of difference gives
  // them opposite directions.
  if (other->Owner().position.x == Owner().position.x) other->Owner().position.x += 1;
  // The icon hangs below its hero, so a growing angle swings it to the right, away from a
  // neighbour on the left.
  offetAngle += other->Owner().position.x <= Owner().position.x ? perFrame : -perFrame;
}

void UIBattleDynamicPanel::OnCreate() {
  instance = this;
  Init();
}
void UIBattleDynamicPanel::Init() {
  uiSkillName->Owner().SetActive(false);
  battleTipSkill->HideTotalDamage();
  HideSpawnCD();
  HideSpawnEndPoint();
  for (auto* button : MonsterButtons()) button->SetActive(false);
}
// A button and its monster share an index, and ShowMonster relies on that. Buttons already visible
// are left alone, and a monster without a row in the table gets none.
void UIBattleDynamicPanel::InitTutorialMonster(int monsterID) {
  if (!instance) return;
  auto& monsters = battleRun.waveData.newMonsterID;
  auto buttons = instance->MonsterButtons();
  // With more new monsters than buttons, none is shown.
  if (monsters.size() > buttons.size()) return;
  for (size_t i = 0; i < monsters.size(); ++i) {
    if (monsters[i] != monsterID || buttons[i]->ActiveSelf()) continue;
    auto row = MonsterTemplateVODataCenter::GetTemplateVO(monsterID);
    if (row) buttons[i]->GetBelow<UIImageCtrl>()->SetImage(row->pictureID);
    buttons[i]->SetActive(bool(row));
  }
}
// The button appears again with the next monster of this kind.
void UIBattleDynamicPanel::ShowMonster(size_t which) {
  MonsterButtons().at(which)->SetActive(false);
  OpenPanel(UIPanelDefine::MonsterTutorial, battleRun.waveData.newMonsterID.at(which));
}
void UIBattleDynamicPanel::Step() {
  if (!LevelManagerBattle::instance) return;
  bool isFirstFight = Main::waveID == LevelManagerBattle::newbieWave;
  auto coming = battleRun.waveSpawn.GetComing();
  if (coming.pathIDs && LevelManagerBattle::IsFormationOrFighting() && !isFirstFight) {
    // The marks must exist before ShowSpawnCD, which writes to those in spawns_.
    ShowSpawnEnemy(*coming.pathIDs);
    ShowSpawnCD(coming.elapsed, coming.total);
  } else {
    HideSpawnCD();
  }
  if (LevelManagerBattle::IsFighting() && !isFirstFight)
    ShowEndPointSpawn(LevelManagerBattle::instance->endPointList);
  else
    HideSpawnEndPoint();
}
// The list of marks can be longer than the list of end points, as after a call with an empty list,
// so the loop runs over the marks and hides the surplus.
void UIBattleDynamicPanel::ShowEndPointSpawn(const std::vector<Handle<EndPointAI>>& endPointList) {
  ProvideItems(endPoints_, *spawnList, endPoint, static_cast<int>(endPointList.size()));
  for (size_t i = 0; i < endPoints_.size(); ++i) {
    bool isDefended = i < endPointList.size() && endPointList[i]->IsAlive();
    endPoints_[i]->Owner().SetActive(isDefended);
    if (isDefended) endPoints_[i]->SetEntrance(*endPointList[i]);
  }
}
void UIBattleDynamicPanel::ShowSpawnEnemy(const std::vector<int>& pathIDs) {
  std::vector<PathEntranceMark*> entrances;  // several paths may have the same entrance
  // Paths without an entrance, or with one whose id is negative, get no mark. Two paths through
  // the same entrance give one mark.
  for (int path : pathIDs)
    if (auto* entrance = PathfindingCenter::GetEntrance(path);
        entrance && entrance->id >= 0 && std::ranges::find(entrances, entrance) == entrances.end())
      entrances.push_back(entrance);
  ProvideItems(spawns_, *spawnList, spawn, static_cast<int>(entrances.size()));
  for (size_t i = 0; i < spawns_.size(); ++i) {
    spawns_[i]->Owner().SetActive(i < entrances.size());
    if (i < entrances.size()) spawns_[i]->SetEntrance(*entrances[i]);
  }
}
void UIBattleDynamicPanel::ShowSpawnCD(int time, int duration) {
  // The share of the time that is left: 3 of 12 gives 0.75. Without a duration the mark is full,
  // which also avoids a division by zero.
  float left = duration > 0 ? 1 - static_cast<float>(time) / static_cast<float>(duration) : 1;
  for (auto& mark : spawns_) mark->ShowSpawnCD(left);
}

void UIBattleDynamicPanel::ShowSkillName(const ActorAIBase& caster, const std::string& name) {
  constexpr float SHOW_SKILL_NAME_DURATION = 2, above = 145;  // `above`: leaves room for the button that raises the caster
  if (!instance) return;
  instance->labelSkillName->SetText(name);
  instance->uiSkillName->SetFollow(&caster.Owner(), {0, caster.actorHeight + above, 0});
  // Set anew for each name, so a name that replaces another gets its full time.
  instance->uiSkillName->SetDeactiveTime(SHOW_SKILL_NAME_DURATION);
  instance->uiSkillName->Owner().SetActive(true);
}
void UIBattleDynamicPanel::ShowBattleTips(int damage, glm::vec3 at) {
  if (instance) instance->battleTipSkill->ShowTotalDamage(damage, at);
}
// Looks for the hero's own icon first, then for an unused one, and only then makes another, so a
// hero never gets a second icon.
void UIBattleDynamicPanel::ShowHeroSkillIcon(ActorAIBase& actor, bool skillReady) {
  if (!instance) return;
  auto& icons = instance->heroSkillIconList_;
  auto own = std::ranges::find_if(icons, [&](auto& icon) { return icon->actorFollow == Handle(&actor); });
  if (own == icons.end()) own = std::ranges::find_if(icons, [](auto& icon) { return !icon->actorFollow; });
  if (own == icons.end()) {
    ProvideItems(icons, *instance->heroSkillIconParent, instance->heroSkillIcon, static_cast<int>(icons.size()) + 1);
    own = icons.end() - 1;
  }
  // An icon that already follows the hero isn't set again, because SetFollow would put its angle
  // back to 0 and make it jump.
  if (!(*own)->actorFollow) (*own)->SetActor(&actor);
  (*own)->SetGray(!skillReady);
}
void UIBattleDynamicPanel::ShowAllHeroSkillIcon() {
  for (auto& actor : LevelManagerBattle::instance->heroList)
    if (dynamic_cast<HeroAI*>(actor.Get())) ShowHeroSkillIcon(*actor, true);
}
// The icon stays in the list for the next hero.
void UIBattleDynamicPanel::HideHeroSkillIcon(const ActorAIBase& actor) {
  if (!instance) return;
  for (auto& icon : instance->heroSkillIconList_)
    if (icon->actorFollow.Get() == &actor) return icon->Clear();
}
