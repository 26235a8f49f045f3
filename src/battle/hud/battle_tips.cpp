#include "battle/hud/battle_tips.h"

#include "battle/actor/actor.h"
#include "core/localization.h"
#include "engine/clock.h"
#include "engine/ui/widgets.h"
#include "engine/world/camera.h"

namespace {
struct Look {
  Color color;
  int size;
  float rise = 90, seconds = 0.8f;
};
constexpr Look damageLook{{1, 1, 1}, 34}, critLook{{1, 0.75f, 0.15f}, 52, 120, 1}, parryLook{{0.65f, 0.75f, 0.9f}, 32},
    cureLook{{0.45f, 1, 0.45f}, 34}, wordLook{{0.85f, 0.9f, 1}, 32}, goldLook{{1, 0.85f, 0.3f}, 36}, nameLook{{1, 0.9f, 0.6f}, 40, 60, 1.4f};

// Starts where its place is seen, grows in, rises and fades.
class BattleTip : public Component {
 public:
  Look look{};
  void Step() override {
    time_ += Clock::DeltaTime();
    float share = time_ / look.seconds;
    if (share >= 1) return Destroy(&Owner());
    if (!from_) from_ = Owner().position;
    Owner().position = *from_ + glm::vec3(0, look.rise * (1 - (1 - share) * (1 - share)), 0);
    Owner().scale = glm::vec3(std::min(0.6f + share * 4, 1.f));
    Owner().Get<Label>()->SetAlpha(std::min((1 - share) * 3, 1.f));
  }

 private:
  float time_ = 0;
  std::optional<glm::vec3> from_;
};
COMPONENT(BattleTip, Component);

Handle<SceneObject> layer;
void Show(glm::vec3 at, std::string text, const Look& look) {
  auto* camera = Camera::Tagged("MainCamera");
  if (!camera) return;
  if (!layer) {
    layer = SceneObject::Create("BattleTips");
    layer->Add<Panel>()->depth = -10;
  }
  auto* tip = SceneObject::Create("Tip", layer);
  auto seen = camera->WorldToScreen(at);
  tip->position = {seen.x, seen.y, 0};
  auto* label = tip->Add<Label>();
  label->SetSize(400, 60);
  label->SetText(std::move(text));
  label->fontSize = look.size;
  label->color = look.color;
  label->effect = "outline";
  label->bold = true;
  tip->Add<BattleTip>()->look = look;
}
std::string Signed(int64_t value) { return (value > 0 ? "+" : "") + std::to_string(value); }
}  // namespace

namespace BattleTipsMgr {
void ShowDamage(glm::vec3 at, int64_t damage) { Show(at, std::to_string(damage), damageLook); }
void ShowCrit(glm::vec3 at, int64_t damage) { Show(at, std::to_string(damage), critLook); }
void ShowParry(glm::vec3 at, int64_t damage) { Show(at, NorvikLocalization::Get("Battle_Parry") + " " + std::to_string(damage), parryLook); }
void ShowCure(glm::vec3 at, int64_t amount) { Show(at, Signed(amount), cureLook); }
void ShowDodge(glm::vec3 at) { Show(at, NorvikLocalization::Get("Battle_Dodge"), wordLook); }
void ShowCastInterrupt(glm::vec3 at) { Show(at, NorvikLocalization::Get("Battle_Interrupted"), wordLook); }
void ShowResource(glm::vec3 at, int value) { Show(at, Signed(value), goldLook); }
void ShowScore(glm::vec3 at, int value) { Show(at, Signed(value), goldLook); }
void ShowTotalDamage(glm::vec3 at, int damage) { Show(at, std::to_string(damage), critLook); }
void ShowSkillName(const ActorAIBase& caster, const std::string& name) {
  Show(caster.Position() + glm::vec3(0, caster.actorHeight, 0), name, nameLook);
}
void HideTipObjects() { Destroy(layer.Get()); }
}  // namespace BattleTipsMgr
