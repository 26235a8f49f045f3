/*
 * Puts a player's pet on the field and runs it through its short part in the duel. Init must
 * succeed first, since the cast reads petTemp_; InitAtt leaves the pet hidden until StartBorn
 * shows it. From there StepFrame drives it from Born to CastSkill to Idle, and during the cast it
 * tells the level to give its side the buff.
 */
#include "pvp/replay/pvp_pet.h"

#include "pvp/replay/level_manager_pvp.h"
#include "show/effect_data.h"
#include "staticdata/static_data_center.h"

COMPONENT(PvpPetAI, Component);

bool PvpPetAI::Init(bool me, const RolePet& rolePet, glm::vec3 standPos) {
  thisRolePet = rolePet;
  thisStandPos = standPos;
  isCampHero = me;
  petTemp_ = PetTemplateVODataCenter::GetTemplateVO(rolePet.petId, true);
  if (!petTemp_) {
    Log::Error(Str("PvpPetAI.Init Error: PetTemplateVO is null for ID=", rolePet.petId));
    return false;
  }
  Owner().layer = me ? "Hero" : "Enemy";
  Owner().SetActive(true);
  SetPosition(standPos);
  TurnTowards({me ? 1 : -1, 0, 0});
  InitData(0);
  actorInfo.myId = rolePet.petId;
  actorInfo.curHp = actorInfo.maxHp = 1;  // not used, since nobody attacks it
  actorHeight = 200;
  actorSize = 100;
  if (auto skill = SkillBuffTemplateVODataCenter::GetTemplateVO(petTemp_->technicalSkill))
    for (int effect : {skill->showId, skill->showEndId}) EffectController::PreloadEffect(this, effect, true);
  auto coat = PetDataCenter::GetPetTempVO(rolePet.petId, rolePet.dressId);
  // Without a row for this dress the pet wears the model of its own template.
  LoadActorAsset(coat ? coat->model : petTemp_->model);
  return true;
}
void PvpPetAI::InitAtt() {
  ActorAIBase::InitAtt();
  for (auto* visual : Owner().AllBelow<Visual>()) visual->Owner().layer = Owner().layer;
  Owner().SetActive(false);
}
void PvpPetAI::StepFrame() {
  if (!canUpdate) return;
  UpdateTimer();
  UpdateState();
}
void PvpPetAI::StartBorn() {
  Owner().SetActive(true);
  ChangeState(ActorStatus::Born);
}
void PvpPetAI::UpdateBorn() {
  if (IsStateOver()) ChangeState(ActorStatus::CastSkill);
}
void PvpPetAI::EnterCastSkill() {
  PlayFor(AniType::JiNeng01);
  EffectController::PlayEffect(petTemp_->effectId, this, EffectPlayType::RELEASE, true);
  buffTime_ = StaticDataCenter::GetTime(petTemp_->buffTime);
}
void PvpPetAI::UpdateCastSkill() {
  if (stateTimer < buffTime_) return;
  if (buffTime_ > 0) {
    buffTime_ = 0;
    LevelManagerPVP::instance->PetBuff(isCampHero);
  }
  if (IsStateOver()) ChangeState(ActorStatus::Idle);
}
