#pragma once
#include "battle/hud/tip_behaviors.h"
#include "engine/color.h"

// One number or word over the battlefield. What moves it is its behaviour; without one it stands still.
class BattleTip : public Component {
 public:
  struct Look {
    Color color;
    int size;
    BehaviorType flowType = BehaviorType::BlowOut;
    float scale = 1;
  };
  void ShowTips(glm::vec2 screen, const std::string& text, const Look& look);
  void MakeRoomFor(const BattleTip& newer);  // which pushes it up
  void FlowEnd();
  void SetAlpha(float alpha);
  void Step() override;
  float sizeScale = 1;

 private:
  std::unique_ptr<BattleTipBehaviorBase> behavior_;
  glm::vec2 shownAt_{0};
  int size_ = 0;
};

// Numbers and words that rise from places of the battlefield.
namespace BattleTipsMgr {
void ShowDamage(glm::vec3 at, int64_t damage);
void ShowCrit(glm::vec3 at, int64_t damage);
void ShowParry(glm::vec3 at, int64_t damage);
void ShowCritAndBlock(glm::vec3 at, int64_t damage);
void ShowDamageSkill(glm::vec3 at, int64_t damage);  // a skill's; its other blows look like anybody's
inline void ShowCritSkill(glm::vec3 at, int64_t damage) { ShowCrit(at, damage); }
inline void ShowParrySkill(glm::vec3 at, int64_t damage) { ShowParry(at, damage); }
void ShowCure(glm::vec3 at, int64_t amount);
void ShowDodge(glm::vec3 at);
void ShowCastInterrupt(glm::vec3 at);
void ShowResource(glm::vec3 at, int value);
void ShowScore(glm::vec3 at, int value);  // green when it is won, else red
void ShowDeadWord(glm::vec3 at);          // the last words of an actor that dies; no more than three are seen at once
// Stands there until it is hidden. Give back what the first call returned, and the number changes.
SceneObject* ShowRebornTime(glm::vec3 at, int seconds, SceneObject* tip = nullptr);
void HideRebornTime(SceneObject* tip);
void HideTipObjects();
}  // namespace BattleTipsMgr
