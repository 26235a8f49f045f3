// What skills can do, one kind after the other. The rows are made here, so that each differs in just one thing.
#include "battle/actor/npc.h"
#include "battle/actor/scene_actors.h"
#include "battle/path/pathfinding_center.h"
#include "battle/skills/projectile.h"
#include "engine/world/camera.h"
#include "show/effect_data.h"
#include "tests/battle/playing_battles.h"
#include "tests/errors.h"

namespace {
using enum SkillEffectPoint;

// Tries skills and buffs on a hero who does only what he is told and on monsters that neither walk
// nor strike, and checks what has changed in them. Skill() and Row() add rows to the static tables
// under ids that keep rising through the whole run, so no test meets the rows of another. A test
// then casts or gives a buff, lets time pass with Run() and reads hit points, attributes, states
// or the report of the effect. Buffs builds on Skills and adds a skill that serves as the origin
// of the buffs it gives. Some tests take ids from the loaded tables instead.
struct Skills : QuietFight {
  std::vector<MonsterAI*> monsters;

  // Also remembers the monster for Wounded(). The pointers are bare, so a test that destroys its
  // monsters must empty the list too, or stand them through QuietFight::Stand().
  MonsterAI* Stand(float x, float z) { return monsters.emplace_back(QuietFight::Stand(x, z)); }
  int Wounded() const {
    return static_cast<int>(
        std::ranges::count_if(monsters, [](auto* one) { return one->actorInfo.curHp < one->actorInfo.maxHp; }));
  }
  // Writes one row into each of the tables that a skill is made from here, under the same new id,
  // and creates the skill for the hero. Only the first part is filled. The caller owns the result;
  // the rows stay, so another caster can be given the same skill by its skillId.
  std::unique_ptr<SkillManager> Skill(SkillType type, SkillTargetTemplateVO target, SkillEffectTemplateVO effect, int seen = 0,
                                      int buffId = 0, int flyTime = 0) {
    static int id = 7000000;
    // Has to come before the creation below, where a skill without a visual logs this error.
    if (seen == 0) ExpectError("EffectId=0 isn't found in EffectTemplateVO");
    target.targetId = effect.effectId = ++id;
    SkillTargetTemplateVODataCenter::AddTemplateVO(id, target);
    SkillEffectTemplateVODataCenter::AddTemplateVO(id, effect);
    SkillControlTemplateVODataCenter::AddTemplateVO(id, {.skillId = id, .blackTime = 100, .flyTime = flyTime});
    SkillTemplateVO skill{.skillId = id, .effectId = seen};
    skill.parts[0] = {.targetId = id, .effectId = id, .buffId = buffId};
    SkillTemplateVODataCenter::AddTemplateVO(id, skill);
    return SkillManager::CreateSkill(*hero, type, id);
  }
};

TEST_F(Skills, HitTheEnemiesWithinTheirShape) {
  using enum SkillRangeType;
  auto* monster = Stand(0, 0);
  constexpr int size = 35;
  ASSERT_EQ(monster->actorInfo.colliderRadius, size);
  struct Case {
    SkillRangeType shape;
    int radius, angle, minRadius;
    glm::vec2 in, out;
  };
  // The places lie on either side of an edge, and the monster's own radius of 35 counts too: a
  // circle of 300 reaches to 335, so 334 is in and 336 out, and a least radius of 100 becomes 135.
  // A sector of 90 degrees has 45 on either side of the hero's view along z, so (200, 201) is in
  // and (201, 200) out.
  for (auto& [shape, radius, angle, minRadius, in, out] : std::initializer_list<Case>{
           {Circle, 300, 0, 0, {0, -334}, {0, -336}},
           {Circle, 0, 0, 0, {0, 2000}, {-2000, 0}},  // everybody
           {Sector, 300, 90, 0, {200, 201}, {201, 200}},
           {Sector, 300, 90, 100, {0, 136}, {0, 134}},
           {Rectangle, 300, 100, 0, {66, 334}, {68, 200}},
           {Rectangle, 300, 100, 0, {0, 1}, {0, -1}},
           {RangeX, 400, 0, 40, {130, 130}, {130, 0}},
           {RangeX, 400, 0, 40, {-130, 130}, {150, 150}},
       }) {
    auto skill = Skill(SkillType::Passive,
                       {.targetType = SkillTargetType::EnemyAll,
                        .castRange = shape,
                        .castCenter = SkillRangeCenter::mine,
                        .castRadius = radius,
                        .castAngle = angle,
                        .minRadius = minRadius},
                       {.type = Damage});
    auto& effect = *skill->effects[0];
    // Activated once, where the hero stands. After that only the monster is moved, so different
    // answers can come from its place alone.
    ASSERT_TRUE(effect.ActiveSkillEffect(hero->Position(), Make<WarReportSkill>()));
    auto reaches = [&](glm::vec2 place) {
      monster->SetPosition(hero->Position() + glm::vec3(place.x, 0, place.y));
      return effect.CheckInRange(*monster);
    };
    EXPECT_TRUE(reaches(in)) << static_cast<int>(shape) << " " << in.x << " " << in.y;
    // A radius of 0 sets no limit, so there even the second place has to be reached.
    EXPECT_EQ(reaches(out), radius == 0) << static_cast<int>(shape) << " " << out.x << " " << out.y;
  }
}

// An ally who stands still has no path, and the fight must begin all the same.
TEST_F(Skills, OnlyEnemiesCastSkillsOnTheEnemiesPath) {
  auto& escort = *SceneObject::Create("Npc")->Add<NpcAI>();
  escort.Init(20001, -1);
  // Only the id is kept of this skill. The two below are made from its rows and differ in nothing
  // but their caster.
  auto id = Skill(SkillType::Passive, {.castCenter = SkillRangeCenter::enemyPath, .castAngle = 50}, {.type = Damage})
                ->skillTemp->skillId;
  ExpectError("is not a enemy to cast a enemy path skill effect");
  EXPECT_FALSE(SkillManager::CreateSkill(escort, SkillType::Passive, id)->StartSkillEffects({}));
  EXPECT_TRUE(SkillManager::CreateSkill(*Stand(0, 200), SkillType::Passive, id)->StartSkillEffects({}));
}

// Three monsters stand in a row before the hero.
TEST_F(Skills, FlyInTheirOwnWays) {
  using enum SkillSpecialEffect;
  constexpr int arrow = 101;
  struct Case {
    SkillSpecialEffect flight;
    int targetNum, amount, wounded, flyTime = 0;
  };
  // A targetNum of 0 sets no limit, so all three are wounded, while 2 leaves one of them whole.
  // The arrows of MultiShot fly side by side, and of monsters in a row only one is in their way.
  for (auto& [flight, targetNum, amount, wounded, flyTime] : std::initializer_list<Case>{
           {None, 0, 1, 3},
           {None, 2, 1, 2},
           {Bounce, 3, 1, 3},
           {Bounce, 2, 1, 2},
           {ChainLightning, 2, 1, 2},
           {MultiShot, 3, 1, 1},      // the arrows beside it miss
           {MultiShot, 3, 1, 3, -1},  // no arrows at all: the skill itself hits everybody
           {Penetrate, 0, 1, 3},
           {Penetrate, 2, 1, 2},
           {Ground, 0, 8, 3},  // for longer than its visual has in the table
           {Screen, 0, 1, 3},
           {ChainHeal, 2, 1, 2},
           {Follow, 2, 1, 2},
       }) {
    // The list is emptied along with the field, so that Wounded() counts just the three new ones
    // and follows no pointer to a destroyed monster.
    for (auto* monster : std::exchange(monsters, {})) LevelManagerBattle::DestroyMonster(*monster);
    for (float z : {250, 350, 450}) Stand(0, z);
    Run(0.1);
    hero->skillAI->skill1 = Skill(SkillType::Active,
                                  {.targetType = SkillTargetType::EnemyAll,
                                   .targetNum = targetNum,
                                   .specialEffect = flight,
                                   .castRange = SkillRangeType::Circle,
                                   .castCenter = SkillRangeCenter::worldPoint,
                                   .castRadius = 600,
                                   .castAngle = 120,
                                   .bulletRadius = 30},
                                  {.type = Damage, .percentValue = 10000, .amount = amount, .duration = 200}, arrow, 0, flyTime);
    // Aimed at the middle one of the three, at 250, 350 and 450. The radius of 600 takes in the
    // others as well, so it's the flight and targetNum that decide who is hit.
    ASSERT_TRUE(hero->skillAI->PlayHeroSkill(hero->Position() + glm::vec3(0, 0, 350)));
    Run(4);
    EXPECT_EQ(Wounded(), wounded) << static_cast<int>(flight) << " at " << targetNum;
    EXPECT_FALSE(hero->skillAI->skill1->IsPlaying()) << static_cast<int>(flight);
    EXPECT_GE(hero->skillAI->skill1->effects[0]->report->effectCount, amount) << static_cast<int>(flight);
  }
}

TEST_F(Skills, HitAtOnceWhenTheirEffectCantCarryThem) {
  constexpr int arrow = 101;
  auto* monster = Stand(0, 300);
  auto skill = Skill(SkillType::Passive,
                     {.targetType = SkillTargetType::EnemyAll,
                      .specialEffect = SkillSpecialEffect::Follow,
                      .castRange = SkillRangeType::Circle,
                      .castCenter = SkillRangeCenter::mine},
                     {.type = Damage, .numberValue = 10});
  auto& effect = skill->effects[0];
  ASSERT_TRUE(effect->ActiveSkillEffect(hero->Position(), Make<WarReportSkill>()));
  auto* seen = EffectController::PlayEffect(arrow, hero, EffectPlayType::FLIGHT);
  ASSERT_TRUE(seen);
  // No time runs between the shot and the next line, so the wound must come from within this call,
  // although it returns false.
  EXPECT_FALSE(AttackAIBase::ShootBullet(*seen, *hero, monster, effect));
  EXPECT_LT(monster->actorInfo.curHp, monster->actorInfo.maxHp);
}

// Effects are used again, and one may still hold the component of a former skill's projectile.
TEST_F(Skills, AReusedEffectDoesntCauseItsFormerSkillsHit) {
  constexpr int pebble = 109;
  auto* monster = Stand(0, 300);
  auto skill = Skill(SkillType::Passive,
                     {.targetType = SkillTargetType::EnemyAll,
                      .specialEffect = SkillSpecialEffect::Ground,
                      .castRange = SkillRangeType::Circle,
                      .castCenter = SkillRangeCenter::mine},
                     {.type = Damage, .numberValue = 10});
  ASSERT_TRUE(skill->effects[0]->ActiveSkillEffect(hero->Position(), Make<WarReportSkill>()));
  auto* seen = EffectController::PlayEffect(pebble, hero, EffectPlayType::FLIGHT);
  ASSERT_TRUE(seen);
  // This shot carries a skill effect and flies. The next one uses the same visual without any and
  // must return false, even if the projectile of the first is still attached.
  ASSERT_TRUE(AttackAIBase::ShootBullet(*seen, *hero, monster, skill->effects[0]));
  EXPECT_FALSE(AttackAIBase::ShootBullet(*seen, *hero, monster));
}

// The last cast had more hits to come.
TEST_F(Skills, ANewCastReplacesTheHitsThatTheLastOneHadLeft) {
  auto* monster = Stand(0, 100);
  auto skill =
      Skill(SkillType::Passive,
            {.targetType = SkillTargetType::EnemyAll, .castRange = SkillRangeType::Circle, .castCenter = SkillRangeCenter::mine},
            {.type = Damage, .numberValue = 10, .amount = 3, .duration = 1000});
  // The hits come at 0, 1 and 2 seconds, so after 1.5 two have been counted. The new cast adds
  // three to the same report, 2 + 3 = 5; with the old third hit still pending it would be 6.
  auto& passive = hero->skillAI->passiveSkills[0] = std::move(skill);
  ASSERT_TRUE(hero->skillAI->PlayPassiveSkilll(*passive));
  Run(1.5);
  EXPECT_EQ(passive->effects[0]->report->effectCount, 2);
  ASSERT_TRUE(hero->skillAI->PlayPassiveSkilll(*passive));
  Run(5);
  EXPECT_EQ(passive->effects[0]->report->effectCount, 5);
  EXPECT_LT(monster->actorInfo.curHp, monster->actorInfo.maxHp);
}

// Gives buffs directly, without a cast. AddBuff() takes a skill effect as their origin, and source
// supplies one of the hero's. It can be made only after the base's SetUp(), which finds the hero.
struct Buffs : Skills {
  // Percent values are mostly in ten-thousandths, 5000 for a half, and times in milliseconds. A
  // buffId set by the caller is overwritten.
  int Row(SkillBuffTemplateVO row) {
    static int id = 7500000;
    row.buffId = ++id;
    SkillBuffTemplateVODataCenter::AddTemplateVO(id, row);
    return id;
  }
  void Give(ActorAIBase& actor, int buffId) { actor.buffManager.AddBuff(source->effects[0], buffId); }
  std::unique_ptr<SkillManager> source;
  void SetUp() override {
    Skills::SetUp();
    source = Skill(SkillType::Passive, {.castCenter = SkillRangeCenter::mine}, {.type = Buff});
  }
};

// Borrumgar's strike at its best: it dazes, makes him quicker, and heals him when he needs it.
TEST_F(Skills, HaveFurtherPartsThatMayWaitForTheirTime) {
  constexpr int strike = 30015, dazed = 40001, bleeding = 40007, quicker = 40002;
  auto* foe = Stand(60, 0);
  auto skill = SkillManager::CreateSkill(*hero, SkillType::Active, strike);
  // Sets his hit points, casts, and tells whether he has more of them 1.5 seconds later. At 60
  // percent the healing part must stay out, at 10 it must come.
  auto healsAt = [&](int64_t hp) {
    hero->actorInfo.curHp = hp;
    EXPECT_TRUE(skill->StartSkillEffects(foe->Position()));
    Run(1.5);
    return hero->actorInfo.curHp > hp;
  };
  auto most = hero->actorInfo.maxHp;
  EXPECT_FALSE(healsAt(most * 6 / 10));
  EXPECT_LT(foe->actorInfo.curHp, foe->actorInfo.maxHp);
  for (int buff : {dazed, bleeding}) EXPECT_GT(foe->buffManager.HasBuff(buff), 0) << buff;
  EXPECT_GT(hero->buffManager.HasBuff(quicker), 0);
  EXPECT_TRUE(healsAt(most / 10));
}

// What heroes learn at level 30 holds monsters back and shelters friends, and wears off.
TEST_F(Skills, AtTheirNextLevelChangeWhoTheyReach) {
  auto* foe = Stand(60, 0);
  // The back-up gets the round numbers as well, since it's what the attributes start from under a
  // buff and return to afterwards.
  for (ActorAIBase* actor : {static_cast<ActorAIBase*>(foe), static_cast<ActorAIBase*>(hero)}) {
    auto& without = actor->actorInfoBackUp;
    without.moveSpeed = 1, without.armor = 1000, without.attack = 1000, without.maxHp = 1000000;
    actor->actorInfo = without;
    actor->actorInfo.curHp = 500000;
  }
  struct Case {
    int skill;
    ActorAIBase* who;
    double moveSpeed;
    int armor, attack;
  };
  // Skill 30024 takes 30 percent of the armor, 1000 to 700, and 40 percent of the speed, while
  // 30021 must leave the foe's attributes as they were. They are read after 2 seconds, when the
  // buffs hold, and again after 9, when they must have worn off.
  for (auto& [skill, who, moveSpeed, armor, attack] : std::initializer_list<Case>{
           {30021, foe, 1, 1000, 1000},
           {30024, foe, 0.6, 700, 1000},
           {30034, foe, 1, 1000, 700},
           {30074, hero, 1, 1300, 1000},
       }) {
    auto cast = SkillManager::CreateSkill(*hero, SkillType::Active, skill);
    ASSERT_TRUE(cast->StartSkillEffects(foe->Position()));
    Run(2);
    auto& now = who->actorInfo;
    EXPECT_NEAR(now.moveSpeed, moveSpeed, 0.001) << skill;
    EXPECT_EQ(now.armor, armor) << skill;
    EXPECT_EQ(now.attack, attack) << skill;
    Run(7);
    EXPECT_NEAR(now.moveSpeed, 1, 0.001) << skill;
    EXPECT_EQ(now.armor, 1000) << skill;
    EXPECT_EQ(now.attack, 1000) << skill;
  }
}

// By the sample world's tables, for every caster and every level.
TEST_F(Skills, EverySkillOfTheTablesCanHitSomebody) {
  std::map<ActorAIBase*, std::set<int>> skills;
  std::function<void(ActorAIBase*, int)> add = [&](ActorAIBase* caster, int id) {
    auto row = id > 0 ? SkillTemplateVODataCenter::GetTemplateVO(id) : nullptr;
    // The set also ends the recursion: an id met before returns at once, so rows that lead back to
    // each other can't loop.
    if (!row || !skills[caster].insert(id).second) return;
    add(caster, row->nextLevelSkillId);
    add(caster, row->pveUpgradeSkillId);
  };
  for (auto* kind : HeroSkillTemplateVODataCenter::Rows())
    for (int id : kind->skill) add(hero, id);
  auto* foe = Stand(150, 40);
  for (auto* kind : MonsterTemplateVODataCenter::Rows())
    for (int id : kind->skill) add(foe, id);
  for (auto& [caster, ids] : skills)
    for (int id : ids) {
      // Buffs, states and wounds from the former skill would change the outcome of the next, so
      // both are reset for each. Half the hit points leave room for harm and for healing.
      for (ActorAIBase* actor : {static_cast<ActorAIBase*>(hero), static_cast<ActorAIBase*>(foe)}) {
        actor->buffManager.ClearBuff();
        actor->BeInvisible(false);
        actor->BeTempted(0);
        actor->actorInfo = actor->actorInfoBackUp;
        actor->actorInfo.maxHp = 1000000;
        actor->actorInfo.curHp = 500000;
      }
      foe->SetPosition(hero->Position() + glm::vec3(150, 0, 40));
      caster->TurnTowards((caster == hero ? 1.f : -1.f) * (foe->Position() - hero->Position()));
      caster->SetAttackTarget(caster == hero ? static_cast<ActorAIBase*>(foe) : hero);
      auto skill = SkillManager::CreateSkill(*caster, SkillType::Passive, id);
      ASSERT_TRUE(skill) << id;
      // Such a skill gets its aim in screen coordinates, the others in those of the world.
      bool crosses = skill->effects[0]->skillTargetTemp->castRange == SkillRangeType::ThroughScreen;
      auto at = crosses ? Camera::Tagged("MainCamera")->WorldToScreen(foe->Position()) : foe->Position();
      ASSERT_TRUE(skill->StartSkillEffects(at)) << id;
      Run(4);
      // An effect that changes shape counts as one hit once it has a report, whatever its
      // hitCount. Empty parts, and those without a report, are passed over.
      int hits = 0;
      for (auto& effect : skill->effects)
        if (effect && effect->report) hits += effect->report->hitCount + (effect->skillEffectTemp->type == ShiftShape);
      EXPECT_GT(hits, 0) << id;
    }
}

// Who is struck again and again must not go on preparing the same skill for ever.
TEST_F(Skills, KeepNoMonsterBusyForLong) {
  auto& level = *LevelManagerBattle::instance;
  // One level serves for all the rows, at up to 25 seconds each, so its time limit must not end it
  // on the way.
  battleRun.limitTime = 10000;
  for (auto* row : MonsterTemplateVODataCenter::Rows()) {
    auto* monster = level.CreateMonster(row->monsterID, 1, 0, {}, 0);
    monster->actorInfo.curHp = monster->actorInfo.maxHp = 100'000'000;
    battleRun.heart = 1000;  // some arrive
    float longest = 0;
    for (int i = 0; i < 100 && !monster->hasLeft; ++i) {
      // A blow at every fourth step, which is once a second. What counts is the longest unbroken
      // stay in a casting state, and five seconds are already too long.
      if (i % 4 == 0) monster->CalculateAttackDamage(*hero, 0);
      Run(0.25);
      if (monster->IsInCastSkillState()) longest = std::max(longest, monster->stateTimer);
    }
    EXPECT_LT(longest, 5) << row->monsterID;
    level.DestroyAllEnmey();
  }
}

// A blow takes as long as its movement: a hero who rests longer than that between blows isn't made any quicker.
TEST_F(Buffs, LetHeroesStrikeMoreOften) {
  constexpr int quicker = 40002;
  hero->targetType = ActorAIBase::TargetBoth;
  hero->SetAttackTarget(Stand(60, 0));
  hero->ChangeState(ActorStatus::Attack);
  // Both measurements take the same four seconds. The first has to be done before the buff is
  // given, as it's what the second is compared with.
  auto blows = [&] {
    int before = hero->report->hitCount;
    Run(4);
    return hero->report->hitCount - before;
  };
  int usual = blows();
  Give(*hero, quicker);
  EXPECT_GE(blows(), usual + 2);
}

// A blow that heals all friends around would wake who is about to go, and he would fall a second time.
TEST_F(Buffs, HealNobodyWhoHasFallen) {
  constexpr int friendsNear = 1;
  auto *hurt = Stand(60, 0), *fallen = Stand(90, 0), *wounded = Stand(120, 0);
  Give(
      *hurt,
      Row({.type = BuffType::BeDamageTransform, .percentValue = 5000, .stack = 1, .auraTarget = friendsNear, .auraRadius = 400}));
  // No time runs from here to the end of the test, so the fallen one is still on the field when
  // the healing looks for friends nearby.
  fallen->Hurt(hero, 2000000);
  wounded->actorInfo.curHp = 1;
  // With dodge at 0 the blow can't miss; a miss would leave no damage to turn into healing.
  hurt->actorInfo.dodge = 0;
  EXPECT_GT(hurt->CalculateAttackDamage(*hero, 0), 0);
  EXPECT_GT(wounded->actorInfo.curHp, 1);
  EXPECT_EQ(fallen->actorInfo.curHp, 0);
}

TEST_F(Buffs, ChangeAttributesWhileTheyLast) {
  using enum BuffType;
  auto* monster = Stand(0, 200);
  auto& now = monster->actorInfo;
  monster->actorInfoBackUp = now = {.moveSpeed = 0,
                                    .range = 200,
                                    .warning = 300,
                                    .attack = 100,
                                    .attackCd = 2,
                                    .armor = 40,
                                    .magicResistance = 60,
                                    .dodge = 10,
                                    .curHp = 1000,
                                    .maxHp = 1000};
  struct Case {
    BuffType type;
    int percent, number;
    std::function<double()> value;
    double with, after;
  };
  // MaxHP gains 50 percent, 1000 to 1500. Attack gains 20 percent and then 5, so 120 + 5 = 125.
  // AttackSpeed doubled halves the wait between blows from 2 to 1. Dodge isn't scaled like these,
  // for 20000 makes 12 out of 10. Attack_WarningRage halves the range for good: it's still 100
  // when the buff has gone.
  for (auto& [type, percent, number, value, with, after] : std::initializer_list<Case>{
           {MaxHP, 5000, 0, [&] { return static_cast<double>(now.maxHp); }, 1500, 1000},
           {Attack, 2000, 5, [&] { return now.attack; }, 125, 100},
           {AttackSpeed, 10000, 0, [&] { return now.attackCd; }, 1, 2},
           {AttackRange, 5000, 0, [&] { return now.range; }, 300, 200},
           {Armor, -5000, 0, [&] { return now.armor; }, 20, 40},
           {MagicDef, 0, 30, [&] { return now.magicResistance; }, 90, 60},
           {Dodge, 20000, 0, [&] { return now.dodge; }, 12, 10},
           {Attack_WarningRage, 5000, 0, [&] { return now.range; }, 100, 100},
       }) {
    int id = Row({.type = type, .percentValue = percent, .numberValue = number, .stack = 1});
    Give(*monster, id);
    // The buff gets a moment to act but its removal gets none: the value after it must be there as
    // soon as RemoveBuff() returns.
    Run(0.1);
    EXPECT_DOUBLE_EQ(value(), with) << static_cast<int>(type);
    EXPECT_EQ(monster->buffManager.RemoveBuff({id}), 1);
    EXPECT_DOUBLE_EQ(value(), after) << static_cast<int>(type);
  }
}

// Several stacks can take more than 100 percent. A monster that walked backwards, or lived on without hit points, would never
// leave the field.
TEST_F(Buffs, NeverLowerAnAttributeBelowZero) {
  using enum BuffType;
  auto* monster = Stand(0, 200);
  monster->actorInfoBackUp.moveSpeed = 100;
  monster->actorInfoBackUp.maxHp = 1000;
  // Two layers of -60 percent make -120, so a speed of 100 would come to -20. It has to stop at 0,
  // and maxHp at 1.
  for (auto type : {MoveSpeed, MaxHP, Attack, AttackRange}) {
    int id = Row({.type = type, .percentValue = -6000, .stack = 2});
    for (int layer = 0; layer < 2; ++layer) Give(*monster, id);
  }
  Run(0.1);
  auto& now = monster->actorInfo;
  EXPECT_EQ(now.moveSpeed, 0);
  EXPECT_EQ(now.maxHp, 1);
  EXPECT_EQ(now.attack, 0);
  EXPECT_EQ(now.range, 0);
  monster->BeRepel({0, 0, 1}, 100);
  Run(0.2);
  EXPECT_NE(monster->curState, ActorStatus::Repel) << "who can't be moved doesn't wait for it";
}

// A buff that is given again begins anew. One without stacks changes nothing, one without an end can't be shortened, and in a
// pause they all wait.
TEST_F(Buffs, ActAsOftenAsTheirTableSays) {
  using enum BuffType;
  auto* monster = Stand(0, 200);
  auto& now = monster->actorInfo;
  auto hits = [&](double seconds) {
    int before = monster->report->beSkillCount;
    Run(seconds, 0.05);
    return monster->report->beSkillCount - before;
  };
  // Acts at 0.5, 1.5 and 2.5 seconds and lasts 0.5 + 3 * 1 = 3.5. Two seconds show two hits. Given
  // again it starts over, so the next 3.4 show three and it's still there; 0.3 more bring its end
  // without another hit.
  int wound = Row({.type = CurHP, .percentValue = -10000, .startTime = 500, .interval = 1000, .amount = 3, .stack = 1});
  for (double seconds : {2.0, 3.4}) {
    Give(*monster, wound);
    EXPECT_EQ(hits(seconds), seconds < 3 ? 2 : 3);
    EXPECT_TRUE(monster->buffManager.HasBuff(wound));
  }
  EXPECT_EQ(hits(0.3), 0);
  EXPECT_FALSE(monster->buffManager.HasBuff(wound));

  monster->actorInfoBackUp.armor = now.armor = 40;
  for (int stack : {0, -1}) {
    int id = Row({.type = Armor, .percentValue = 5000, .stack = stack});
    Give(*monster, id);
    Run(0.1);
    EXPECT_EQ(now.armor, 40) << stack;
    EXPECT_FALSE(monster->buffManager.HasBuff(id)) << stack;
  }
  // Without an amount it has no end: in 8.5 seconds it acts at 0, 1 and so on up to 8, nine times.
  // The next hit is due at 9, so the 0.3 seconds after BuffReduce, which end at 8.8, must show
  // none.
  int poison = Row({.type = CurHP, .percentValue = -10000, .interval = 1000, .stack = 1});
  Give(*monster, poison);
  EXPECT_EQ(hits(8.5), 9);
  Give(*monster, Row({.type = BuffReduce, .percentValue = 5000, .stack = 1, .offsetGain = {poison}}));
  EXPECT_EQ(hits(0.3), 0) << "it doesn't act again for the time that has passed";
  EXPECT_EQ(monster->buffManager.RemoveBuff({poison, poison}), 2) << "twice in the list";

  int burns = Row({.type = CurHP, .percentValue = -10000, .stack = 1});
  Give(*monster, Row({.type = Halo, .stack = 1, .auraRadius = 300, .auraBuff = {burns}}));
  EXPECT_GT(hits(0.5), 0);
  auto pause = Main::Pause();
  EXPECT_EQ(hits(2), 0);
}

// Effects that reach a dying fighter don't bring him back.
TEST_F(Buffs, DontKeepAFighterWhoHasFallenOrExpired) {
  // Confusion for 30 * 0.3 = 9 seconds, given to a summon who lasts only one. If the buff could
  // hold him, he would still be there when the 5 seconds are over.
  int strays = Row({.type = BuffType::Confusion, .interval = 300, .amount = 30, .stack = 1});
  auto& heroes = LevelManagerBattle::instance->heroList;
  auto& foes = LevelManagerBattle::instance->monsterList;
  LevelManagerBattle::instance->CreateSummon({.type = Summon, .duration = 1000, .attribute = 20001}, hero->Position(), *hero);
  Run(0.5);
  Give(*heroes.back(), strays);
  Run(5);
  EXPECT_EQ(heroes.size(), 1);

  for (auto type : {Revive, Attraction}) {  // of its own, as it falls
    auto skill = Skill(SkillType::Passive, {.targetType = SkillTargetType::Mine, .castCenter = SkillRangeCenter::mine},
                       {.type = type, .duration = 500});
    auto* monster = Stand(0, 200);
    ExpectError("EffectId=0 isn't found in EffectTemplateVO");
    auto& its = monster->skillAI->passiveSkills[0] =
        SkillManager::CreateSkill(*monster, SkillType::Passive, skill->skillTemp->skillId);
    // The blow takes more than the million hit points he has, and the skill is played after it, so
    // the effect reaches one who has already fallen.
    monster->Hurt(hero, 2e6f);
    EXPECT_TRUE(monster->skillAI->PlayPassiveSkilll(*its));
    Run(6);
    EXPECT_TRUE(foes.empty()) << static_cast<int>(type);
  }

  constexpr int theAttacker = 4;  // who pays for each blow here
  auto *guarded = Stand(0, 200), *attacker = Stand(0, 300);
  // The damage goes back to the attacker, who has one hit point and so falls by his own blow; only
  // the guarded one is left.
  Give(*guarded, Row({.type = BuffType::BeDamageTransform, .percentValue = -10000, .stack = 1, .auraTarget = theAttacker}));
  guarded->actorInfo.dodge = 0;
  attacker->actorInfo.curHp = 1;
  guarded->CalculateAttackDamage(*attacker, 0);
  Run(6);
  EXPECT_EQ(foes.size(), 1);
}

TEST_F(Buffs, TakeControlOfFightersAndReturnIt) {
  using enum BuffType;
  struct Case {
    BuffType type;
    std::function<bool(MonsterAI&)> holds;
  };
  for (auto& [type, holds] : std::initializer_list<Case>{
           {Dizziness, [](auto& one) { return one.curState == ActorStatus::Dizziness; }},
           {Silence, [](auto& one) { return one.CannotCastSkill(); }},
           {Confusion, [](auto& one) { return one.curState == ActorStatus::Confusion; }},
           {Temptation, [](auto& one) { return one.isCampHero; }},
           {Banish, [](auto& one) { return !one.IsAvaliable(); }},
       }) {
    auto* monster = Stand(100, 200);
    monster->Hurt(nullptr, 1);
    // The health bar has to follow IsAvaliable(): hidden while he is banished, shown under the
    // other buffs. They last one second, so the look at 0.5 falls within it and the one at 1.5
    // after it.
    auto showsHealth = [&] { return monster->Owner().Child("Hp")->Active(); };
    Give(*monster, Row({.type = type, .interval = 1000, .amount = 1, .stack = 1}));
    Run(0.5);
    EXPECT_TRUE(holds(*monster)) << static_cast<int>(type);
    EXPECT_EQ(showsHealth(), monster->IsAvaliable()) << static_cast<int>(type);
    Run(1);
    EXPECT_TRUE(showsHealth()) << static_cast<int>(type);
    EXPECT_FALSE(holds(*monster)) << static_cast<int>(type);
    EXPECT_TRUE(monster->IsAvaliable()) << static_cast<int>(type);
  }
}

// Else nobody could wake him.
TEST_F(Buffs, LetATemptedHeroComeBackWhenHeFalls) {
  auto& heroes = LevelManagerBattle::instance->heroList;
  Give(*hero, Row({.type = BuffType::Temptation, .interval = 5000, .amount = 1, .stack = 1}));
  Run(0.2);
  ASSERT_EQ(std::ranges::count(heroes, Handle<ActorAIBase>(hero)), 0);
  // Only 0.2 of the buff's 5 seconds have passed, and 0.2 more follow, so his return to the list
  // comes from his fall and not from the end of the buff.
  hero->Hurt(nullptr, 1e6f);
  Run(0.2);
  EXPECT_EQ(std::ranges::count(heroes, Handle<ActorAIBase>(hero)), 1);
}

// A tempted hero looks for a way to another hero, who stands beside the road. The other one goes on fighting.
TEST_F(Buffs, LetATemptedHeroStopNobodyBesideTheRoad) {
  auto& post = *LevelManagerBattle::towerCtrlList[1];
  ASSERT_TRUE(LevelTowerHero::HeroIn(post, LevelTowerHero::heroList[1]));
  Run(1);
  auto* archer = post.myHero.Get();
  archer->SetPosition({-560, 0, 440});
  ASSERT_FALSE(PathfindingCenter::IsPointInRoadArea(archer->Position()));
  hero->targetType = ActorAIBase::TargetBoth;
  // Tempted for two seconds of the four that run, so he is back on his side before the archer is
  // put to the test with a monster beside him.
  Give(*hero, Row({.type = BuffType::Temptation, .interval = 2000, .amount = 1, .stack = 1}));
  Run(4);
  ASSERT_TRUE(hero->isCampHero);
  auto* monster = Stand(0, 0);
  monster->SetPosition(archer->Position() + glm::vec3(0, 0, 100));
  Run(4);
  EXPECT_LT(monster->actorInfo.curHp, monster->actorInfo.maxHp);
}

// With the boss of a fight for his life all other monsters fall, but nobody whom they have tempted over.
TEST_F(Buffs, LetATemptedHeroOutliveTheBoss) {
  auto *boss = Stand(0, 300), *other = Stand(100, 300);
  // These three lines make the boss the one whose fall wins the wave. The temptation lasts a
  // minute, far longer than the 10 seconds allowed for the end, so the hero is still on the
  // monsters' side when they fall.
  boss->isBoss = true;
  battleRun.curBossAI = boss;
  battleRun.waveData.isBossToWin = 1;
  Give(*hero, Row({.type = BuffType::Temptation, .interval = 60000, .amount = 1, .stack = 1}));
  Run(0.2);
  ASSERT_FALSE(hero->isCampHero);
  boss->Hurt(nullptr, 1e9f);
  for (int i = 0; i < 100 && !LevelManagerBattle::IsEnd(); ++i) Run(0.1);
  EXPECT_TRUE(battleRun.isBattleWin);
  EXPECT_FALSE(other->IsAlive());
  EXPECT_TRUE(hero->IsAlive());
}

// Linked fighters share damage, a halo moves with its carrier, and a charge blocks a hit.
TEST_F(Buffs, LinksAndHalosAffectFightersNearby) {
  using enum BuffType;
  // The first two are 100 apart, within the aura of 300. The third is 1300 away from the first and
  // must be touched by neither link nor halo.
  auto *one = Stand(0, 200), *other = Stand(100, 200), *far = Stand(0, 1500);
  constexpr int brief = 1;  // less than a second, by its table
  int link = Row({.showId = brief, .type = Connection, .stack = 1, .auraRadius = 300});
  for (auto* linked : {one, other}) Give(*linked, link);
  // Longer than the visual lasts by its own table, so a link that is still active must be kept up
  // by the buff.
  Run(1);
  auto seen = one->buffManager.Find(Connection)->links.at(0);
  EXPECT_TRUE(seen->Owner().Active()) << "the two are linked still";
  one->CalculateAttackDamage(*hero, 0);
  EXPECT_EQ(one->actorInfo.curHp, other->actorInfo.curHp);
  EXPECT_LT(other->actorInfo.curHp, other->actorInfo.maxHp);
  EXPECT_EQ(far->actorInfo.curHp, far->actorInfo.maxHp);
  auto* late = Stand(-100, 200);
  Give(*late, link);
  Run(0.2);
  one->CalculateAttackDamage(*hero, 0);
  EXPECT_LT(late->actorInfo.curHp, late->actorInfo.maxHp) << "who comes later joins them";

  int slow = Row({.type = MoveSpeed, .percentValue = -5000, .stack = 1});
  int halo = Row({.type = Halo, .stack = 1, .auraRadius = 300, .auraBuff = {slow}});
  Give(*one, halo);
  Run(0.2);
  EXPECT_TRUE(other->buffManager.HasBuff(slow));
  EXPECT_FALSE(far->buffManager.HasBuff(slow));
  other->canUpdate = false;  // it would go back to its road
  other->SetPosition(far->Position());
  Run(0.2);
  EXPECT_FALSE(other->buffManager.HasBuff(slow));

  // Two charges: the first two blows do no harm and the third one hurts.
  Give(*far, Row({.type = Invincible, .amount = 2, .stack = 1}));
  EXPECT_EQ(far->CalculateAttackDamage(*hero, 0), 0);
  far->CalculateAttackDamage(*hero, 0);
  EXPECT_GT(far->CalculateAttackDamage(*hero, 0), 0);
}

TEST_F(Buffs, AreClearedSettledAndGivenByEffects) {
  ExpectError("Id=-1 isn't found in MonsterTemplateVO");
  SkillTargetTemplateVO around{.targetType = SkillTargetType::EnemyAll,
                               .castRange = SkillRangeType::Circle,
                               .castCenter = SkillRangeCenter::mine,
                               .castRadius = 300};
  auto* monster = Stand(0, 200);
  // The skill is destroyed when the lambda returns, so what it has given must go on without it.
  auto apply = [&](SkillEffectTemplateVO effect, SkillTargetTemplateVO target, int buffId = 0) {
    auto skill = Skill(SkillType::Passive, target, effect, 0, buffId);
    EXPECT_TRUE(skill->effects[0]->ActiveBuffSkillEffect(Make<WarReportSkill>()));
  };
  auto lost = [](ActorAIBase* one) { return one->actorInfo.maxHp - one->actorInfo.curHp; };

  int burns = Row({.type = BuffType::CurHP, .percentValue = -10000, .startTime = 500, .interval = 1000, .amount = 4, .stack = 1});
  apply({.type = SkillEffectPoint::Buff}, around, burns);
  EXPECT_EQ(monster->buffManager.HasBuff(burns), 1);
  // No time has passed since the buff was given, so its four hits are still due and fall at once.
  // Taking 1 from the attack leaves room for rounding.
  apply({.type = CalcBuff, .extraBuffId = {burns}}, around);
  EXPECT_FALSE(monster->buffManager.HasBuff(burns));
  EXPECT_GE(lost(monster), 4 * (hero->actorInfo.attack - 1)) << "all that it had still to do";
  apply({.type = SkillEffectPoint::Buff}, around, burns);
  apply({.type = ClearBuff, .extraBuffId = {burns}}, around);
  EXPECT_FALSE(monster->buffManager.HasBuff(burns));

  // He may take targets only for the taunt, and gets a speed only for the attraction. Both are
  // taken back, and one more second lets the attraction run out before the exact sums below.
  monster->targetType = ActorAIBase::TargetBoth;
  apply({.type = Taunt}, around);
  EXPECT_EQ(monster->attackTarget, Handle<ActorAIBase>(hero));
  monster->targetType = ActorAIBase::TargetNone;
  monster->actorInfo.moveSpeed = 300;
  apply({.type = Attraction, .duration = 1000}, around);
  Run(0.3);
  EXPECT_LT(glm::distance(monster->Position(), hero->Position()), 50);
  monster->actorInfo.moveSpeed = 0;
  Run(1);

  // Half of the caster's life for five times a fifth of its attack.
  hero->actorInfo.curHp = hero->actorInfo.maxHp = 1000;
  hero->actorInfo.attack = 100;
  // With these at 0 the sum is exact. Half the life is five steps of 10 percent, each worth a
  // fifth of the attack, 5 * 20 = 100; the whole attack from percentValue brings it to 200.
  hero->actorInfo.crit = hero->actorInfo.realDamage = 0;
  monster->actorInfo.block = monster->actorInfo.realAvoid = 0;
  monster->actorInfo.curHp = monster->actorInfo.maxHp;
  apply({.type = HpConvertDmg, .percentValue = 10000, .targetBuffId = {5000, 1000, 2000}}, around);
  EXPECT_EQ(hero->actorInfo.curHp, 500);
  EXPECT_EQ(lost(monster), 200);
  // 10 percent of 1000 and 5 more lift 500 to 605. The percentage alone would end at 600 and fail
  // the check.
  apply({.type = CurePrecent, .percentValue = 1000, .numberValue = 5},
        {.targetType = SkillTargetType::Mine, .castCenter = SkillRangeCenter::mine});
  EXPECT_GT(hero->actorInfo.curHp, 600);

  size_t side = LevelManagerBattle::instance->heroList.size();
  apply({.type = Summon, .attribute = -1}, {.castCenter = SkillRangeCenter::mine});
  EXPECT_EQ(LevelManagerBattle::instance->heroList.size(), side) << "nobody whom the tables don't know";
  // The shadow would last a minute, so if it's gone within seconds, that is due to the hero's
  // fall.
  apply({.type = SummonShadow, .percentValue = 1000, .duration = 60000, .attribute = 20001},
        {.castCenter = SkillRangeCenter::mine});
  EXPECT_EQ(LevelManagerBattle::instance->heroList.size(), side + 1);
  Run(1);
  hero->Hurt(nullptr, 1e6f);
  Run(3);
  EXPECT_LE(LevelManagerBattle::instance->heroList.size(), side) << "a shadow goes with who called it";
}

TEST_F(Skills, AreSetOffByWhatHappens) {
  using enum SkillTriggerConditions;
  struct Case {
    SkillTriggerConditions event;
    int parameter, tooFew, enough;
  };
  // A -1 leaves that half of the check out. Most events need their parameter reached, such as 3
  // kills, or 2500 for 25 percent of the way. For OnDodge it's a chance: 10000 is certain and 0 is
  // none.
  for (auto& [event, parameter, tooFew, enough] : std::initializer_list<Case>{
           {OnKill, 3, 2, 3},
           {AttackCount, 5, 4, 5},
           {AttackTime, 5, 4, 7},
           {OnPathPercent, 2500, 24, 75},
           {OnCastSkill, 77, 76, 77},
           {RemoveBuffCount, 2, 1, 2},
           {OnDodge, 10000, -1, 0},
           {OnDodge, 0, 0, -1},  // no chance
       }) {
    static int id = 7900000;
    SkillTriggerTemplateVODataCenter::AddTemplateVO(++id, {.triggerId = id, .condition = event, .parameter = parameter});
    auto passive = Skill(SkillType::Passive, {.castCenter = SkillRangeCenter::mine}, {.type = Damage});
    passive->skillTriggerTemp = SkillTriggerTemplateVODataCenter::GetTemplateVO(id);
    // The other slots are emptied first, so that an answer from Fire() can only come from the new
    // skill.
    for (auto& other : hero->skillAI->passiveSkills) other = nullptr;
    hero->skillAI->passiveSkills[1] = std::move(passive);
    Run(0.1);
    if (tooFew >= 0) { EXPECT_FALSE(hero->Fire(event, tooFew)) << static_cast<int>(event); }
    if (enough >= 0) {
      // Comes after the check with too few: a skill that has fired doesn't fire again in the same
      // frame, and that would hide a wrong answer there.
      EXPECT_TRUE(hero->Fire(event, enough)) << static_cast<int>(event);
      EXPECT_FALSE(hero->Fire(event, enough)) << static_cast<int>(event) << " twice in a frame";
    }
    Run(2);
  }
}

// A bowl on the field flares by itself, by who is near.
TEST_F(Skills, OfThingsWaitForWhomTheyMean) {
  using enum SceneInteractiveTriggerConditions;
  for (auto [condition, byMonster, byHero, byBoth] : {std::tuple(OnHaveAI, true, false, true),
                                                      {OnHavePlayer, false, true, true},
                                                      {OnHaveAIOrPlayer, true, true, true},
                                                      {OnHaveAIAndPlayer, false, false, true}}) {
    // Loaded anew for each condition, before any bowl reads its row by the id 2. The range is 200,
    // so 50 counts as near, while 900 and 2000 don't.
    Table::LoadCsv(
        "SceneInteractiveTemplateVO",
        Str("sceneID,showID,BeginIsAbled,triggerType,triggerCondition,castRange,cooldown,effectLastTime,skillId\n2,64,1,3,",
            static_cast<int>(condition), ",200,12000,1000,30202\n"));
    for (bool monster : {false, true})
      for (bool heroIsNear : {false, true}) {
        glm::vec3 at = hero->Position() + glm::vec3(heroIsNear ? 0 : 900, 0, 0);
        // Placed through QuietFight, since it's destroyed at the end of the round and its pointer
        // must not stay in monsters.
        auto* other = QuietFight::Stand(at.x - hero->Position().x + (monster ? 50.f : 2000.f), 0);
        auto* bowl = SceneObject::Create("Bowl", hero->Owner().Parent())->Add<InteractiveAI>();
        bowl->Init(2);
        bowl->SetPosition(at);
        bowl->StartBattle();
        bowl->canUpdate = true;
        Run(0.2);
        // With nobody near, none of the conditions may be met; the cases have no column for that.
        bool flares = monster ? (heroIsNear ? byBoth : byMonster) : heroIsNear && byHero;
        EXPECT_EQ(bowl->curState == ActorStatus::TriggerCast, flares)
            << static_cast<int>(condition) << " monster " << monster << " hero " << heroIsNear;
        Destroy(&bowl->Owner());
        LevelManagerBattle::DestroyMonster(*other);
        Run(0.1);
      }
  }
}
TEST_F(Skills, OfThingsAnswerThoseOfHeroes) {
  auto* bowl = SceneObject::Create("Bowl", hero->Owner().Parent())->Add<InteractiveAI>();
  bowl->Init(3);
  bowl->SetPosition(hero->Position());
  bowl->StartBattle();
  bowl->canUpdate = true;
  Run(0.5);
  EXPECT_EQ(bowl->curState, ActorStatus::TriggerReady) << "he only stands there";
  hero->skillAI->PlayActiveSkill(hero->Position() + glm::vec3(0, 0, 100));
  // Looks every 0.05 seconds, for one second at most, and stops at the first change, as the state
  // might have passed by the end of a longer wait.
  for (int i = 0; i < 20 && bowl->curState == ActorStatus::TriggerReady; ++i) Run(0.05);
  EXPECT_EQ(bowl->curState, ActorStatus::TriggerCast);
}
}  // namespace
