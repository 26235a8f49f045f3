#pragma once
#include "battle/hud/tip_behaviors.h"
#include "engine/color.h"

// A number or word over the battlefield. Its behaviour moves it; without one it stands still.
class BattleTip : public Component {
 public:
  struct Look {
    Color color;
    int size;
    BehaviorType flowType = BehaviorType::BlowOut;
    float scale = 1;
  };
  void ShowTips(glm::vec2 screen, const std::string& text, const Look& look);
  void MakeRoomFor(const BattleTip& newer);  // moves up to make room for a newer one
  void FlowEnd();
  void SetAlpha(float alpha);
  void Step() override;
  float sizeScale = 1;

 private:
  std::unique_ptr<BattleTipBehaviorBase> behavior_;
  glm::vec2 shownAt_{0};
  int size_ = 0;
};

// Numbers and words that rise over places of the battlefield.
namespace BattleTipsMgr {
void ShowDamage(glm::vec3 at, int64_t damage);
void ShowCrit(glm::vec3 at, int64_t damage);
void ShowParry(glm::vec3 at, int64_t damage);
void ShowCritAndBlock(glm::vec3 at, int64_t damage);
void ShowDamageSkill(glm::vec3 at, int64_t damage);  // damage by a skill; its parried and critical hits look like others
inline void ShowCritSkill(glm::vec3 at, int64_t damage) { ShowCrit(at, damage); }
inline void ShowParrySkill(glm::vec3 at, int64_t damage) { ShowParry(at, damage); }
void ShowCure(glm::vec3 at, int64_t amount);
void ShowDodge(glm::vec3 at);
void ShowCastInterrupt(glm::vec3 at);
void ShowResource(glm::vec3 at, int value);
void ShowScore(glm::vec3 at, int value);  // green for a gain, red for a loss
void ShowDeadWord(glm::vec3 at);          // last words of a dying actor; at most three are visible
// Shows the seconds until a revival, until HideRebornTime is called. Pass the returned object to change the number.
SceneObject* ShowRebornTime(glm::vec3 at, int seconds, SceneObject* tip = nullptr);
void HideRebornTime(SceneObject* tip);
void HideTipObjects();
}  // namespace BattleTipsMgr
