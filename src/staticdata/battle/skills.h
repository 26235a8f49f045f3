#pragma once
#include "staticdata/table.h"

// The skills of heroes and monsters. Chances and shares are in parts of the constants' `chance`, times in milliseconds, mana in
// ten-thousandths of a point.

enum class SkillType { Normal = 0, Active = 1, Passive = 2, Buff = 3 };

// One of up to three things that a skill does.
struct SkillPart {
  int triggerId = 0;  // of the first part: what fires a passive skill; of the others: what must hold for the part to play
  int targetId = 0;
  int effectId = 0;  // 0 or less: the skill has no such part
  int buffId = 0;
  int startTime = 0;  // from the cast to the first hit
};
struct SkillTemplateVO {
  int skillId = 0;
  int iconId = 0;
  int effectId = 0;  // what is seen: a row of EffectTemplateVO
  std::string name;
  TextKey nameId;
  std::string desc;
  TextKey descId;
  SkillType skillType{};
  int actType = 0;  // the animation of the cast
  int consume = 0;
  int cooldown = 0;  // below 0: as long, and the battle starts with it
  Slots<SkillPart, 3, "triggerId#", "targetId#", "effectId#", "buffId#", "startTime#"> parts;
  int skillNum = 0;
  int helpPosition = 0;  // not 0: a helper casts it, from near (1) or far (2)
  int skillLv = 0;
  int pveUpgradeSkillId = 0;  // what a passive skill becomes once its hero has risen within a battle
  int pvpShowId = 0;
  int nextLevelSkillId = 0;
  int isDeathRelease = 0;
};
using SkillTemplateVODataCenter = StaticTable<SkillTemplateVO>;

// What fires a passive skill. The comments say what the trigger's `parameter` means; it is a chance for the others.
enum class SkillTriggerConditions {
  OnAttack = 1,
  BeDodge = 2,
  OnDodge = 3,
  BeCrit = 5,
  BeParry = 6,
  OnParry = 7,
  BeHpPercent = 8,  // a share of the target's hit points; fires once
  OnHppercent = 9,  // a share of its own hit points; fires once
  OnDie = 10,       // nothing
  OnKill = 11,      // a count
  OnAttackCount = 12,
  OnPressSkill = 13,
  Always = 14,
  BeAttack = 15,
  OnSomeOneHpNotEnough = 16,  // nothing
  BeAttackCount = 17,
  BeSkillAttack = 18,
  OnHit = 19,
  OnCastSkill = 20,    // the skill that was cast
  OnPathPercent = 21,  // a share of the path
  BeforeSkill = 22,    // the skill that is cast
  AttackTime = 23,     // a count, as for the next three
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
  SummonShadow = 13,  // goes with its summoner
  SummonShow = 15,    // stands from the start of the fight
  ShiftShape = 16,
  Attraction = 17,
  ClearBuff = 18,
  CalcBuff = 19,      // what is left of the buffs acts at once
  HpConvertDmg = 20,  // the caster gives hit points for damage
  CurePrecent = 21,   // by the caster's hit points
};
// What a part of a skill does to each target.
struct SkillEffectTemplateVO {
  int effectId = 0;
  SkillEffectPoint type{};
  int percentValue = 0;  // a share of the caster's attack, or of what `type` names
  int numberValue = 0;   // on top of that
  std::string numberValue2;
  int amount = 0;  // how often it hits
  int pvpEffectAmount = 0;
  int duration = 0;   // between two hits; how long a summoned unit stays or a pull lasts
  int attribute = 0;  // 0 physical, else magical; of a summon the monster that comes
  int blowToDepartment = 0;
  // A target that has one of the first buffs gets the second ones too, and `extraEffect` more damage for each stack.
  // HpConvertDmg has three shares instead: the hit points that it keeps, the step, and what a step adds to the damage.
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
  Target = 15,  // whom the caster attacks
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
// Whom a part of a skill reaches, and how.
struct SkillTargetTemplateVO {
  int targetId = 0;
  SkillTargetType targetType{};
  int targetNum = 0;
  SkillSpecialEffect specialEffect{};
  SkillRangeType castRange{};
  SkillRangeCenter castCenter{};
  int castRadius = 0;  // the length of a rectangle or an X; the height of a band across the screen; how far projectiles fly
  int castAngle = 0;   // in degrees; the width of a rectangle; on the enemies' path the place, in hundredths of its length
  int minRadius = 0;   // the inner radius of a sector; the width of an X
  int minAngle = 0;
  int bulletRadius = 0;
  int campType = 0;
};
using SkillTargetTemplateVODataCenter = StaticTable<SkillTargetTemplateVO>;

// The times, sounds and camera shake of the skill with the same id.
struct SkillControlTemplateVO {
  int skillId = 0;
  int blackTime = 0;  // how long the screen is dark
  int releaseTime = 0;
  int flyTime = 0;
  int placeTime = 0;
  int type = 0;  // of the shake; 0 means none
  int range = 0;
  int duration = 0;
  int damping = 0;
  int hitSoundID = 0;
  int SoundID = 0;
  int flyTimeSound = 0;  // from the cast to SoundID
};
using SkillControlTemplateVODataCenter = StaticTable<SkillControlTemplateVO>;

// How a hero's skill rises with the hero.
struct SkillUpTemplateVO {
  int SkillId1 = 0;               // the skill's first level
  std::vector<int> SkillUpLevel;  // hero levels; beyond the first the skill is open, beyond each other it is a level higher
  int LevelDescribeLock = 0;      // how many levels the skill book tells of
  TextKey LevelDescribe2, LevelDescribe3, LevelDescribe4, LevelDescribe5;

  bool IsOpenAt(int heroLv) const { return !SkillUpLevel.empty() && SkillUpLevel[0] < heroLv; }
};
using SkillUpTemplateVODataCenter = StaticTable<SkillUpTemplateVO>;

// What an artifact adds to a skill, told in words; the server does the rest.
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

// Nothing reads it.
struct SkillShowTemplateVO {
  int showId = 0;
  int showHeroId_1 = 0, pos_1 = 0, showHeroId_2 = 0, pos_2 = 0, showHeroId_3 = 0, pos_3 = 0;
  int showHeroType = 0, showManuaId = 0, showTargetId = 0, showTargetType = 0;
};
using SkillShowTemplateVODataCenter = StaticTable<SkillShowTemplateVO>;

namespace HeroDataCenter {
// The skill that a hero of that level has in place of `skillId`, its first level; that one too while it is closed.
int GetSkillIDByHeroLv(int skillId, int heroLv);
}  // namespace HeroDataCenter
