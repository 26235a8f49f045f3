#pragma once
#include "battle/actor/actor.h"
#include "player/role_records.h"
#include "staticdata/gear/pets.h"

// A player's god beast: it appears before the fight, gives its buff, and looks on.
class PvpPetAI : public ActorAIBase {
 public:
  bool Init(bool me, const RolePet& rolePet, glm::vec3 standPos);  // false: the tables don't know this beast
  void InitAtt() override;
  void StepFrame() override;
  void StartBorn() override;
  void StopMyAction() { actorAnim->PauseAnimation(); }
  void ContinueMyActoin() { actorAnim->ResumeAnimation(); }
  void EnterBorn() override { PlayFor(AniType::ChuSheng01); }
  void UpdateBorn() override;
  void EnterCastSkill() override;
  void UpdateCastSkill() override;

  RolePet thisRolePet;
  glm::vec3 thisStandPos{0};

 private:
  Row<PetTemplateVO> petTemp_;
  float buffTime_ = 0;  // seconds until the pet gives its buff; 0: it has, or won't
};
