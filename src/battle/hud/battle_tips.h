#pragma once
#include <cstdint>
#include <glm/glm.hpp>
#include <string>

class ActorAIBase;

// Numbers and words that rise from places of the battlefield.
namespace BattleTipsMgr {
void ShowDamage(glm::vec3 at, int64_t damage);
void ShowCrit(glm::vec3 at, int64_t damage);
void ShowParry(glm::vec3 at, int64_t damage);
void ShowCritAndBlock(glm::vec3 at, int64_t damage);
void ShowSkillDamage(glm::vec3 at, int64_t damage);
void ShowCure(glm::vec3 at, int64_t amount);
void ShowDodge(glm::vec3 at);
void ShowCastInterrupt(glm::vec3 at);
void ShowResource(glm::vec3 at, int value);
void ShowScore(glm::vec3 at, int value);
void ShowTotalDamage(glm::vec3 at, int damage);  // of a whole skill
void ShowSkillName(const ActorAIBase& caster, const std::string& name);
void HideTipObjects();
}  // namespace BattleTipsMgr
