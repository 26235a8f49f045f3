#pragma once
#include "staticdata/table.h"

// The skills of heroes and monsters. Chances and shares are in parts of the constants' `chance`, times in milliseconds, mana in
// ten-thousandths of a point.

enum class SkillType { Normal = 0, Active = 1, Passive = 2, Buff = 3 };

// One of up to three parts of a skill.
struct SkillPart {
  int triggerId = 0;  // for the first part: what triggers a passive skill; for the others: a condition for this part
  int targetId = 0;
  int effectId = 0;  // 0 or less: the skill has no such part
  int buffId = 0;
  int startTime = 0;  // from the start of the cast to the first hit
};
struct SkillTemplateVO {
  int skillId = 0;
  int iconId = 0;
  int effectId = 0;  // the visible effect, a row of EffectTemplateVO
  std::string name;
  TextKey nameId;
  std::string desc;
  TextKey descId;
  SkillType skillType{};
  int actType = 0;  // animation of the caster
  int consume = 0;
  int cooldown = 0;  // negative: the same length, but the battle begins with the cooldown running
  Slots<SkillPart, 3, "triggerId#", "targetId#", "effectId#", "buffId#", "startTime#"> parts;
  int skillNum = 0;
  int helpPosition = 0;  // not 0: a helper casts the skill, from nearby (1) or from afar (2)
  int skillLv = 0;
  int pveUpgradeSkillId = 0;  // replaces a passive skill when its hero has risen within a battle
  int pvpShowId = 0;
  int nextLevelSkillId = 0;
  int isDeathRelease = 0;
};
using SkillTemplateVODataCenter = StaticTable<SkillTemplateVO>;

// What triggers a passive skill. The comments explain the trigger's `parameter`; where there is no comment it is the chance.
enum class SkillTriggerConditions {
  OnAttack = 1,
  BeDodge = 2,
  OnDodge = 3,
  BeCrit = 5,
  BeParry = 6,
  OnParry = 7,
  BeHpPercent = 8,  // a share of the target's hit points; triggers only once
  OnHppercent = 9,  // a share of the fighter's own hit points; triggers only once
  OnDie = 10,       // not used
  OnKill = 11,      // number of kills
  OnAttackCount = 12,
  OnPressSkill = 13,
  Always = 14,
  BeAttack = 15,
  OnSomeOneHpNotEnough = 16,  // not used
  BeAttackCount = 17,
  BeSkillAttack = 18,
  OnHit = 19,
  OnCastSkill = 20,    // id of the skill
  OnPathPercent = 21,  // share of the path covered
  BeforeSkill = 22,    // id of the skill
  AttackTime = 23,     // a number of times, as for the next three
  AttackCount = 24,
  CalcBuffCount = 25,
  RemoveBuffCount = 26,
  HasBuff = 27,
  NonOfUse = 28,
};
struct SkillTriggerTemplateVO {
  int triggerId = 0;
  SkillTriggerConditions condition{};
  int parameter = 0;
  int storyId = 0;
  int increase = 0;
  std::vector<int> buffType;
};
using SkillTriggerTemplateVODataCenter = StaticTable<SkillTriggerTemplateVO>;

enum class SkillEffectPoint {
  Damage = 1,
  Cure = 2,
  Vampire = 3,
  Counterattack = 4,
  Summon = 5,
  GroundDamage = 6,
  Buff = 7,
  Aura = 8,
  ChangeId = 9,
  GroundCure = 10,
  Revive = 11,
  Taunt = 12,
  SummonShadow = 13,  // moves with its summoner
  SummonShow = 15,    // is there from the start of the fight
  ShiftShape = 16,
  Attraction = 17,
  ClearBuff = 18,
  CalcBuff = 19,      // applies the rest of the target's buffs at once
  HpConvertDmg = 20,  // the caster loses hit points and deals more damage
  CurePrecent = 21,   // heals by a share of the caster's hit points
};
// The effect that a part of a skill has on each target.
struct SkillEffectTemplateVO {
  int effectId = 0;
  SkillEffectPoint type{};
  int percentValue = 0;  // a share of the caster's attack, or of the value that `type` changes
  int numberValue = 0;   // a fixed amount, added to that share
  std::string numberValue2;
  int amount = 0;  // number of hits
  int pvpEffectAmount = 0;
  int duration = 0;   // time between two hits; for summons and pulls the duration
  int attribute = 0;  // 0: physical, else magical; for summons the monster's id
  int blowToDepartment = 0;
  // A target that already has one of the `targetBuffId` also gets the `extraBuffId`, and `extraEffect` more damage for each
  // stack. For HpConvertDmg `targetBuffId` holds three shares: the hit points that the caster keeps, the size of a step, and the
  // damage that a step adds.
  std::vector<int> targetBuffId;
  std::vector<int> extraBuffId;
  int extraEffect = 0;
  int limit = 0;
  int limitAttribute = 0;
  int limitPercentValue = 0;
  int isDodge = 0;
};
using SkillEffectTemplateVODataCenter = StaticTable<SkillEffectTemplateVO>;

enum class SkillTargetType {
  NoTarget = 0,
  EnemyAll = 1,
  EnemyHpMax = 2,
  EnemyHpMin = 3,
  FriendAll = 9,
  FriendHpMaxLose = 10,
  FriendHpMinLose = 11,
  Mine = 14,
  Target = 15,  // the fighter whom the caster is attacking
};
enum class SkillSpecialEffect {
  None = 0,
  Bounce = 1,
  ChainLightning = 2,
  MultiShot = 3,
  Penetrate = 4,
  ChainHeal = 5,
  Follow = 6,
  Ground = 7,
  Screen = 8,
  ScrAuto = 9,
};
enum class SkillRangeType {
  Null = 0,
  Circle = 1,
  Sector = 2,
  Rectangle = 3,
  Line = 4,
  ThroughScreen = 5,
  FullScreen = 6,
  RangeX = 7,
};
enum class SkillRangeCenter { mine = 1, worldPoint = 2, target = 3, enemyPath = 4 };
// The targets of a part of a skill, and how the skill reaches them.
struct SkillTargetTemplateVO {
  int targetId = 0;
  SkillTargetType targetType{};
  int targetNum = 0;
  SkillSpecialEffect specialEffect{};
  SkillRangeType castRange{};
  SkillRangeCenter castCenter{};
  int castRadius = 0;  // length of a rectangle or an X; height of a band across the screen; range of projectiles
  int castAngle = 0;   // in degrees; for a rectangle the width; for the enemies' path the position, in hundredths of its length
  int minRadius = 0;   // the inner radius of a sector; the width of an X
  int minAngle = 0;
  int bulletRadius = 0;
  int campType = 0;
};
using SkillTargetTemplateVODataCenter = StaticTable<SkillTargetTemplateVO>;

// Timing, sounds and camera shake of the skill with the same id.
struct SkillControlTemplateVO {
  int skillId = 0;
  int blackTime = 0;  // how long the screen darkens
  int releaseTime = 0;
  int flyTime = 0;
  int placeTime = 0;
  int type = 0;  // kind of camera shake; 0: none
  int range = 0;
  int duration = 0;
  int damping = 0;
  int hitSoundID = 0;
  int SoundID = 0;
  int flyTimeSound = 0;  // time from the cast to SoundID
};
using SkillControlTemplateVODataCenter = StaticTable<SkillControlTemplateVO>;

// How a hero's skill improves with the hero's level.
struct SkillUpTemplateVO {
  int SkillId1 = 0;  // the skill's first level
  // The first number is the hero's level that unlocks the skill; each further one raises the skill by a level.
  std::vector<int> SkillUpLevel;
  int LevelDescribeLock = 0;  // number of levels described in the skill book
  TextKey LevelDescribe2, LevelDescribe3, LevelDescribe4, LevelDescribe5;

  bool IsOpenAt(int heroLv) const { return !SkillUpLevel.empty() && SkillUpLevel[0] < heroLv; }
};
using SkillUpTemplateVODataCenter = StaticTable<SkillUpTemplateVO>;

// What an artifact adds to a skill. The client only shows the text; the server applies the effect.
struct SkillAddEffectTemplateVO {
  int ID = 0;
  TextKey nameId;
  TextKey descId;
  int triggerId = 0;
  int targetId = 0;
  int effectId = 0;
  int buffId = 0;
  int startTime = 0;
};
using SkillAddEffectTemplateVODataCenter = StaticTable<SkillAddEffectTemplateVO>;

// Not used by the client.
struct SkillShowTemplateVO {
  int showId = 0;
  int showHeroId_1 = 0, pos_1 = 0, showHeroId_2 = 0, pos_2 = 0, showHeroId_3 = 0, pos_3 = 0;
  int showHeroType = 0, showManuaId = 0, showTargetId = 0, showTargetType = 0;
};
using SkillShowTemplateVODataCenter = StaticTable<SkillShowTemplateVO>;

namespace HeroDataCenter {
// The skill that a hero of this level has. `skillId` is the skill's first level, which is also returned while the skill is
// locked.
int GetSkillIDByHeroLv(int skillId, int heroLv);
}  // namespace HeroDataCenter
