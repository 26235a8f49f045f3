/*
 * Works out one part of a skill: where it acts, whom it reaches, and what damage, cure, buff or
 * summon results, with the counts kept in a war report. ActiveSkillEffect must succeed first,
 * since it sets posTarget and report, which the later steps use. After that, SkillAIBase::Play
 * calls ProcessSkillEffect for each hit, while ActiveBuffSkillEffect does a single hit at once. A
 * hit takes candidates in order from GetTargetList, drops those that fail CheckInRange and passes
 * the rest to ApplyTo, until enough have counted.
 */
#include "battle/skills/skill_effect.h"

#include "battle/actor/hero.h"
#include "battle/actor/monster.h"
#include "battle/level/level_manager_battle.h"
#include "battle/path/ground.h"
#include "battle/path/polygon_area.h"
#include "battle/scene/camera_shake.h"
#include "battle/skills/buff.h"
#include "core/localization.h"
#include "core/td_debug.h"
#include "engine/clock.h"
#include "engine/random.h"
#include "engine/world/camera.h"
#include "show/effect_data.h"
#include "staticdata/static_data_center.h"
#include "ui/audio_mgr.h"

using StaticDataCenter::GetPercent;
using enum SkillEffectPoint;

// The effect row must exist, and its member must be declared before attackProperty, which reads
// it. A missing target row makes ActiveSkillEffect refuse the cast; an unknown showId is only
// logged.
SkillEffectAI::SkillEffectAI(ActorAIBase& caster, const SkillManager& skill, const SkillPart& part, int showId, bool canShow)
    : myActor(&caster),
      skillTemp(skill.skillTemp),
      skillCtrlTemp(skill.skillCtrlTemp),
      skillEffectTemp(SkillEffectTemplateVODataCenter::GetTemplateVO(part.effectId)),
      skillTargetTemp(SkillTargetTemplateVODataCenter::GetTemplateVO(part.targetId, true)),
      skillType(skill.skillType),
      attackProperty(static_cast<AttackProperty>(skillEffectTemp->attribute)),
      buffId(part.buffId),
      startDelay(part.startTime),
      showEffectId(showId),
      canPlayShow(canShow) {
  if (!EffectTemplateVODataCenter::GetTemplateVO(showId))
    Log::Error(Str("EffectId=", showId, " isn't found in EffectTemplateVO, SkillId=", skillTemp->skillId,
                   " ActorId=", caster.actorInfo.myId));
}

// What can fail comes first, so a refused cast leaves the earlier state, posTarget included, as it
// was. Raising casts makes the Play routine of an older cast stop at its next step.
bool SkillEffectAI::ActiveSkillEffect(glm::vec3 pos, const Ptr<WarReportSkill>& skillReport) {
  if (!skillTargetTemp || !GetTargetPos(pos)) return false;
  reportSkill = skillReport;
  report = WaveRecord::GetSkillEffect(reportSkill, skillEffectTemp->effectId);
  report->type = static_cast<int16_t>(skillEffectTemp->type);
  skillTotalDamage = clearBuffCount_ = 0;
  ++casts;
  return isPlaying = true;
}
bool SkillEffectAI::LaunchReport(const Ptr<WarReportSkill>& skillReport) {
  bool isSpecificTarget = false;
  bool needsTarget = skillTargetTemp && skillTargetTemp->targetType != SkillTargetType::NoTarget;
  if ((needsTarget && GetTargetList(isSpecificTarget).empty()) || !ActiveSkillEffect(myActor->Position(), skillReport))
    return false;
  // No routine is started here, so isPlaying, which ActiveSkillEffect has just set, is cleared
  // again.
  isPlaying = false;
  if (canPlayShow) EffectController::PlayEffect(showEffectId, myActor, EffectPlayType::RELEASE, true);
  return true;
}
bool SkillEffectAI::ActiveBuffSkillEffect(const Ptr<WarReportSkill>& skillReport) {
  if (!LaunchReport(skillReport)) return false;
  // One hit at once: startDelay, amount and duration play no part.
  ProcessSkillEffect();
  return true;
}
void SkillEffectAI::ReportHit(bool isCrit, int value) {
  if (!report) return;
  ++report->hitCount;
  report->hitCritCount += isCrit;
  report->totalValue += value;
}

bool SkillEffectAI::IsDamage() const {
  auto type = skillEffectTemp->type;
  return type == Damage || type == GroundDamage || type == HpConvertDmg;
}
bool SkillEffectAI::IsSummon() const {
  auto type = skillEffectTemp->type;
  return type == Summon || type == SummonShadow || type == SummonShow;
}

// The centre of the skill's area.
bool SkillEffectAI::GetTargetPos(glm::vec3 pos) {
  switch (skillTargetTemp->castCenter) {
    case SkillRangeCenter::mine:
      pos = myActor->Position();
      break;
    case SkillRangeCenter::target:
      if (!myActor->attackTarget) return false;
      pos = myActor->attackTarget->Position();
      break;
    case SkillRangeCenter::enemyPath: {
      auto* monster = dynamic_cast<MonsterAI*>(myActor.Get());
      if (!monster || monster->isNpc) {  // allies may have no path
        Log::Error(Str(myActor->Owner().name, " is not a enemy to cast a enemy path skill effect: ", skillEffectTemp->effectId));
        return false;
      }
      // castAngle serves as a percentage of the path here: 25 on a path of 800 gives the point 200
      // along it.
      pos = monster->pathFinding.PointOnPath(monster->pathFinding.pathLength * static_cast<float>(skillTargetTemp->castAngle) /
                                             100);
      break;
    }
    default:
      // Keeps pos.y, because for skills across the screen it is a height on the screen.
      posTarget = pos;
      return true;
  }
  posTarget = {pos.x, 0, pos.z};
  return true;
}
glm::vec3 SkillEffectAI::GetRandomPosInTargetRange() const {
  auto away = Random::Decided().InCircle() * static_cast<float>(skillTargetTemp->castRadius);
  return posTarget + glm::vec3(away.x, 0, away.y);
}

// The actors that the skill may hit, in order. For some skills the target is certain; for others the actors must be inside the
// skill's area.
std::vector<ActorAIBase*> SkillEffectAI::GetTargetList(bool& isSpecificTarget) const {
  auto type = skillTargetTemp->targetType;
  isSpecificTarget = type == SkillTargetType::Mine || type == SkillTargetType::Target;
  if (type == SkillTargetType::Mine) return {myActor.Get()};
  if (type == SkillTargetType::Target)
    return myActor->attackTarget ? std::vector{myActor->attackTarget.Get()} : std::vector<ActorAIBase*>();
  // These ranges depend on the order of the SkillTargetType values: one inserted between the ends
  // joins that side. A type outside both gives an empty list.
  auto isBetween = [type](SkillTargetType first, SkillTargetType last) { return type >= first && type <= last; };
  auto* side = isBetween(SkillTargetType::EnemyAll, SkillTargetType::EnemyHpMin)         ? myActor->GetEnemyList()
               : isBetween(SkillTargetType::FriendAll, SkillTargetType::FriendHpMinLose) ? myActor->GetFriendList()
                                                                                         : nullptr;
  std::vector<ActorAIBase*> all;
  if (side)
    for (auto& actor : *side)
      if (actor) all.push_back(actor);
  // The sort is stable, so equal actors stay in the side's order. Negated values give a descending
  // order: HP of 300, 500 and 400 sorts as -500, -400, -300. The order matters when targetNum ends
  // a hit early.
  auto by = [&](auto value) { std::stable_sort(all.begin(), all.end(), [&](auto* a, auto* b) { return value(a) < value(b); }); };
  auto lost = [](ActorAIBase* actor) { return actor->actorInfo.maxHp - actor->actorInfo.curHp; };
  if (type == SkillTargetType::EnemyHpMax) by([](auto* actor) { return -actor->actorInfo.curHp; });
  if (type == SkillTargetType::EnemyHpMin) by([](auto* actor) { return actor->actorInfo.curHp; });
  if (type == SkillTargetType::FriendHpMaxLose) by([&](auto* actor) { return -lost(actor); });
  if (type == SkillTargetType::FriendHpMinLose) by(lost);
  if (skillTargetTemp->specialEffect == SkillSpecialEffect::ChainHeal) by([](auto* actor) { return actor->Position().x; });
  return all;
}

// Shows the caster's effect, which is scaled to the skill's distance. For a great skill it stays visible while the field is dark.
void SkillEffectAI::ShowRelease(const EffectTemplateVO& seen) const {
  constexpr float asMade = 460;
  auto* shown = canPlayShow ? EffectController::PlayEffect(showEffectId, myActor, EffectPlayType::RELEASE) : nullptr;
  if (!shown) return;
  float reach = std::sqrt(Ground::Distance2(myActor->Position(), posTarget));
  // At a distance of 230 the effect is halved, at 920 doubled. A distance of 0 is left out, as it
  // would shrink the effect to nothing.
  if (reach > 0 && seen.canResize == 1 && seen.hitDamage.empty()) shown->ScaleParticle(reach / asMade);
  if (auto* level = LevelManagerBattle::instance.Get(); level && skillType == SkillType::Active)
    level->SetCastSkillEffects(shown->Owner());
}
// An effect that covers the screen is placed at its middle.
glm::vec3 SkillEffectAI::ShownPlace() const {
  auto shape = skillTargetTemp->castRange;
  auto* camera = Camera::Tagged("MainCamera");
  if (!camera || (shape != SkillRangeType::ThroughScreen && shape != SkillRangeType::FullScreen)) return posTarget;
  // For ThroughScreen posTarget.y is a height on the screen, so the ray goes through the middle of
  // that line. If it finds no ground, posTarget itself serves.
  glm::vec2 middle(0, shape == SkillRangeType::ThroughScreen ? posTarget.y : 0);
  return camera->ScreenToRay(middle).OnGround().value_or(posTarget);
}
// A sector faces the same direction as its caster.
void SkillEffectAI::ShowPlacement() const {
  TDDebug::LogEffect(Str("SkillEffect: Place ", showEffectId, " Time=", Clock::GameTime()));
  bool turns =
      skillTargetTemp->castRange == SkillRangeType::Sector && skillTargetTemp->castCenter == SkillRangeCenter::worldPoint;
  EffectController::PlayEffectPlace(showEffectId, ShownPlace(), turns ? myActor->Owner().WorldRotation() : glm::quat(1, 0, 0, 0));
}

static float AngleBetween(glm::vec3 a, glm::vec3 b) {
  float lengths = glm::length(a) * glm::length(b);
  // Rounding can push the cosine just past 1, where acos gives NaN, hence the clamp. A zero vector
  // yields 0, so an actor exactly at the centre counts as straight ahead. The angle has no sign:
  // left and right are alike.
  return lengths > 0 ? glm::degrees(std::acos(std::clamp(glm::dot(a, b) / lengths, -1.f, 1.f))) : 0;
}
// Whether a place lies on one bar of an X, which is turned by 45 degrees.
static bool IsInBar(glm::vec3 way, float length, float width, float side) {
  // side chooses the bar. For way (3, 0, 3) and a bar 10 long and 2 wide, side 1 gives along 4.24
  // and across 0, which is inside; side -1 gives 0 and 4.24, which is outside.
  float along = (way.x + side * way.z) / std::numbers::sqrt2_v<float>,
        across = (way.z - side * way.x) / std::numbers::sqrt2_v<float>;
  return std::abs(along) <= length / 2 && std::abs(across) <= width / 2;
}
bool SkillEffectAI::CheckInRange(const ActorAIBase& targetActor) const {
  // Only dead actors can be revived.
  bool revives = skillEffectTemp->type == Revive;
  if (revives ? targetActor.curState != ActorStatus::Grave : !targetActor.IsAvaliable()) return false;
  auto& shape = *skillTargetTemp;
  auto* aim = myActor->attackTarget.Get();
  auto center = posTarget;
  // Read anew, so the area follows a caster that has moved since the cast.
  if (shape.castCenter == SkillRangeCenter::mine) center = myActor->Position();
  if (shape.castCenter == SkillRangeCenter::target && aim) {
    // The attack target itself is hit whatever the shape. Others are measured from it, or from the
    // caster for a sector; if there is no target any more, the place of the cast stays the centre.
    if (aim == &targetActor) return true;
    center = shape.castRange == SkillRangeType::Sector ? myActor->Position() : aim->Position();
  }
  using enum SkillRangeType;
  bool needsCenter = shape.castRange != ThroughScreen && shape.castRange != FullScreen && shape.castRange != RangeX;
  if (needsCenter && (shape.castCenter < SkillRangeCenter::mine || shape.castCenter > SkillRangeCenter::target))
    Log::Error(Str("Illegal Value: castCenter=", static_cast<int>(shape.castCenter), ", targetId=", shape.targetId,
                   " in skillId=", skillTemp->skillId));
  auto way = targetActor.Position() - center;
  float distance = glm::length(way), angle = AngleBetween(way, myActor->Forward());
  auto size = static_cast<float>(targetActor.actorInfo.colliderRadius), radius = static_cast<float>(shape.castRadius),
       width = static_cast<float>(shape.castAngle);
  switch (shape.castRange) {
    case SkillRangeType::Circle:
      // A radius of 0 means no limit. Otherwise the collider's edge counts: radius 100 and size 20
      // reach to 120.
      return radius == 0 || distance <= radius + size;
    case SkillRangeType::Sector:
      // castAngle is the full opening, so 90 allows 45 degrees on each side. The collider must lie
      // wholly outside minRadius.
      return distance <= radius + size && distance >= static_cast<float>(shape.minRadius) + size && angle <= width / 2;
    case SkillRangeType::Rectangle: {
      // Splits the way into parts along and across Forward: 100 at 30 degrees is 86.6 ahead and 50
      // aside. castAngle is a width here; with 100 and a size of 20, anything under 60 aside is
      // hit.
      float ahead = distance * std::cos(glm::radians(angle)), aside = distance * std::sin(glm::radians(angle));
      return ahead > 0 && ahead < radius + size && aside < (width + size) / 2;
    }
    case SkillRangeType::RangeX: {
      auto bar = targetActor.Position() - posTarget;
      // For the X, castRadius is the length of a bar and minRadius its width; the collider's size
      // doesn't count.
      auto across = static_cast<float>(shape.minRadius);
      return IsInBar(bar, radius, across, 1) || IsInBar(bar, radius, across, -1);
    }
    case SkillRangeType::ThroughScreen:
    case SkillRangeType::FullScreen: {
      auto* camera = Camera::Tagged("MainCamera");
      if (!camera) return false;
      auto seen = camera->WorldToScreen(targetActor.Position());
      if (shape.castRange == SkillRangeType::ThroughScreen) return std::abs(seen.y - posTarget.y) <= radius / 2;
      // Positions are relative to the middle of the screen and in design units, so the width
      // follows from the design height and the window's proportions.
      float high = Screen::designHeight, wide = high * static_cast<float>(Screen::Width()) / static_cast<float>(Screen::Height());
      return seen.z > 0 && std::abs(seen.x) <= wide / 2 && std::abs(seen.y) <= high / 2;
    }
    default:
      return false;
  }
}

void SkillEffectAI::ProcessSkillEffect() {
  ++report->effectCount;
  if (IsSummon()) return ProcessSummon();
  if (skillEffectTemp->type == ShiftShape) {
    if (auto* monster = dynamic_cast<MonsterAI*>(myActor.Get())) monster->ShiftShape();
    return;
  }
  bool isSpecificTarget = false;
  int hits = 0;
  for (auto* actor : GetTargetList(isSpecificTarget)) {
    if (!isSpecificTarget && !CheckInRange(*actor)) continue;
    auto isHit = ApplyTo(*actor);
    if (!isHit) return;
    // An actor that ApplyTo rejects doesn't use up targetNum: with 1 allowed, a first actor that
    // can't be taunted leaves the place to the next. A targetNum of 0 sets no limit.
    hits += *isHit;
    if (int most = skillTargetTemp->targetNum; most > 0 && hits >= most) break;
  }
  constexpr int buffsCleared = 1;
  // Comes after the loop, because clearBuffCount_ sums the buffs removed from all the actors, and
  // from earlier hits of the same cast.
  myActor->buffManager.CheckHaloActive(buffsCleared, clearBuffCount_);
}
// True counts towards targetNum, false passes over the actor, and nullopt ends the whole hit,
// since an unknown type would fail for the other actors too.
std::optional<bool> SkillEffectAI::ApplyTo(ActorAIBase& actor) {
  auto& row = *skillEffectTemp;
  // With a percentage that comes to 1.5 and a numberValue of 20, a whole of 200 gives 320.
  auto part = [&](double whole) {
    return static_cast<float>(whole) * GetPercent(row.percentValue) + static_cast<float>(row.numberValue);
  };
  switch (row.type) {
    case Damage:
    case GroundDamage:
    case HpConvertDmg:
      CameraMoveEffect::ShakeCamera(*skillCtrlTemp);
      CalculateSkillDamage(actor);
      return true;
    case Cure:
      actor.CalculateCure(std::trunc(part(myActor->AttackDamage())), *this);
      return true;
    case CurePrecent:
      // Cure goes by the caster's attack, this one by the target's own max HP.
      actor.CalculateCure(std::trunc(part(static_cast<double>(actor.actorInfo.maxHp))), *this);
      return true;
    case Buff:
      return ProcessBuff(actor);
    case Revive:
      if (!dynamic_cast<HeroAI*>(&actor)) return false;  // only heroes can be revived
      actor.ChangeState(ActorStatus::Reborn);
      break;
    case Taunt:
      if (actor.CannotAttack()) return false;
      actor.BeDizziness(0);
      actor.SetAttackTarget(myActor);
      break;
    case Attraction:
      if (!actor.IsAlive()) return false;  // the caster may have died since the cast
      actor.BeAttraction(posTarget, static_cast<float>(row.duration) / 1000);
      break;
    case ClearBuff:
      clearBuffCount_ += actor.buffManager.RemoveBuff(row.extraBuffId);
      break;
    case CalcBuff:
      actor.buffManager.CalcBuff(row.extraBuffId);
      break;
    default:
      Log::Error(Str("SkillId=", skillTemp->skillId, " SkillEffectId=", row.effectId,
                     " Unknown Effect Type=", static_cast<int>(row.type)));
      return std::nullopt;
  }
  ReportHit();
  return true;
}

void SkillEffectAI::CalculateSkillDamage(ActorAIBase& actorTo) {
  if (!myActor) return;
  AudioMgr::PlaySound(skillCtrlTemp->hitSoundID);
  skillTotalDamage += actorTo.CalculateSkillDamage(*myActor, *this);
  // Buffs come after the damage, so those added here don't affect this hit.
  AddBuffs(actorTo);
}
void SkillEffectAI::AddBuffs(ActorAIBase& actor) {
  if (buffId > 0) actor.buffManager.AddBuff(shared_from_this(), buffId);
  // Checked after buffId is added, so that buff can already meet the condition for the extra ones.
  if (actor.HasBuffByID(skillEffectTemp->targetBuffId))
    for (int extra : skillEffectTemp->extraBuffId)
      if (extra > 0) actor.buffManager.AddBuff(shared_from_this(), extra);
}
bool SkillEffectAI::ProcessBuff(ActorAIBase& actor) {
  AddBuffs(actor);
  ReportHit();
  return true;
}
float SkillEffectAI::GetDamage() const {
  if (!IsDamage() || !myActor) return 0;
  return static_cast<float>(myActor->AttackDamage()) * GetPercent(skillEffectTemp->percentValue) +
         static_cast<float>(skillEffectTemp->numberValue);
}
// Trades the caster's HP for damage, so each successful call costs HP. targetBuffId holds three
// percentages here. With max HP 1000, HP 850 and shares of 0.5, 0.1 and 0.2, the caster gives up
// 350, all that it has above half. That makes 3 full steps of a tenth, and an attack of 200 yields
// 3 * 200 * 0.2 = 120.
float SkillEffectAI::GetDamageBySkillEffect() {
  auto& shares = skillEffectTemp->targetBuffId;
  if (skillEffectTemp->type != HpConvertDmg || shares.size() != 3) return 0;
  auto most = static_cast<float>(myActor->actorInfo.maxHp);
  float given = static_cast<float>(myActor->actorInfo.curHp) - most * GetPercent(shares[0]);
  if (given <= 0 || shares[1] <= 0) return 0;
  myActor->Hurt(myActor, given);
  return std::trunc(given / most / GetPercent(shares[1])) * static_cast<float>(myActor->AttackDamage()) * GetPercent(shares[2]);
}
float SkillEffectAI::GetCure() const {
  auto& row = *skillEffectTemp;
  bool byHp = row.type == CurePrecent;
  if (!byHp && row.type != Cure && row.type != GroundCure) return 0;
  // With no target given, the caster's max HP stands in; ApplyTo uses the target's.
  auto whole = byHp ? static_cast<float>(myActor->actorInfo.maxHp) : static_cast<float>(myActor->AttackDamage());
  return whole * GetPercent(row.percentValue) + static_cast<float>(row.numberValue);
}

void SkillEffectAI::ProcessSummon() {
  ReportHit();
  if (auto* level = LevelManagerBattle::instance.Get()) {
    // An active skill summons where it was aimed, others at a random place around posTarget.
    if (skillEffectTemp->type != SummonShow)
      level->CreateSummon(*skillEffectTemp, skillType == SkillType::Active ? posTarget : GetRandomPosInTargetRange(), *myActor);
    else if (auto* friends = myActor->GetFriendList())
      for (auto& actor : *friends)  // drops the monster that the caster carries
        if (auto* monster = dynamic_cast<MonsterAI*>(actor.Get()); monster && monster->summoner == myActor) {
          monster->HangOver();
          break;
        }
  }
  // The buff goes to the caster, not to what was summoned.
  if (buffId > 0) myActor->buffManager.AddBuff(shared_from_this(), buffId);
}

int SkillEffectAI::GetPreCastTime() const {
  auto seen = EffectTemplateVODataCenter::GetTemplateVO(showEffectId);
  auto& control = *skillCtrlTemp;
  if (seen && !seen->flight.empty() && control.flyTime > 0) return control.releaseTime + control.flyTime;
  int placed = seen && !seen->placement.empty() ? std::max(control.placeTime, 0) : 0;
  // With a release at 200, placement 300, startDelay 100 and three hits 500 apart, the last hit
  // comes at 1600. A negative placeTime counts as 0, because Play skips that phase.
  return control.releaseTime + placed + startDelay + skillEffectTemp->duration * (skillEffectTemp->amount - 1);
}
ActorAIBase* SkillEffectAI::GetCastWarningTarget(float& range) const {
  auto& shape = *skillTargetTemp;
  bool hasCircle = shape.castRange == SkillRangeType::Circle && shape.castRadius != 0;
  // A radius of 0 stands for an unlimited circle, so there is none to show. range is written only
  // past this check, and then even if the result is null.
  if (!hasCircle || (skillEffectTemp->type != Damage && skillEffectTemp->type != GroundDamage)) return nullptr;
  range = static_cast<float>(shape.castRadius);
  if (shape.castCenter == SkillRangeCenter::mine) return myActor;
  return shape.castCenter == SkillRangeCenter::target ? myActor->attackTarget.Get() : nullptr;
}
void SkillEffectAI::SkillEffectTip(std::string& text) const {
  using NorvikLocalization::Get;
  text += "  ";
  if (IsSummon()) text += std::string(Get(skillEffectTemp->type == SummonShadow ? "pve_summon_shadow" : "pve_summon"));
  auto buff = buffId > 0 ? SkillBuffTemplateVODataCenter::GetTemplateVO(buffId, true) : nullptr;
  if (buff) text += "  " + BuffInfo::BuffTip(*buff, myActor->AttackDamage());
}
