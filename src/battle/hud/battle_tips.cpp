#include "battle/hud/battle_tips.h"

#include "battle/actor/actor.h"
#include "battle/hud/followers.h"
#include "core/localization.h"
#include "engine/clock.h"
#include "engine/ui/widgets.h"
#include "engine/world/camera.h"

namespace {
struct Look {
  Color color;
  int size;
  float seconds = 1;
};
constexpr Look damageLook{{1, 1, 1}, 34}, critLook{{1, 0.75f, 0.15f}, 48}, skillLook{{1, 0.55f, 0.3f}, 42},
    parryLook{{0.65f, 0.75f, 0.9f}, 32}, cureLook{{0.45f, 1, 0.45f}, 34}, wordLook{{0.85f, 0.9f, 1}, 32},
    goldLook{{1, 0.85f, 0.3f}, 36}, nameLook{{1, 0.9f, 0.6f}, 40, 2};

// Springs up, stands for a moment, drifts up and fades, in the player's own time: however fast the fight goes, it can be read.
class BattleTip : public Component {
 public:
  void Start(glm::vec2 from, std::string text, const Look& look) {
    from_ = from, look_ = look, time_ = lift_ = 0;
    auto* label = Owner().GetOrAdd<Label>();
    label->SetSize(400, 60);
    label->SetText(std::move(text));
    label->fontSize = look.size;
    label->color = look.color;
    label->effect = "outline";
    label->bold = true;
    Owner().SetActive(true);
    Show();
  }
  // A newer one at the same place pushes it up.
  void MakeRoomFor(const BattleTip& newer) {
    constexpr glm::vec2 near{80, 40};
    if (glm::all(glm::lessThan(glm::abs(newer.from_ - from_), near))) lift_ += static_cast<float>(newer.look_.size) * 0.85f;
  }
  void Step() override {
    time_ += Clock::UnscaledDeltaTime();
    time_ < look_.seconds ? Show() : Owner().SetActive(false);
  }

 private:
  void Show() {
    constexpr float stands = 0.66f, drift = 30;
    constexpr std::pair<float, float> sizes[] = {{0.033f, 1.4f}, {0.066f, 2}, {0.1f, 1.2f}};  // until then
    auto size = std::ranges::find_if(sizes, [this](auto& step) { return time_ < step.first; });
    Owner().scale = glm::vec3(size == std::end(sizes) ? 1 : size->second);
    float share = time_ / look_.seconds;
    Owner().position = {from_.x, from_.y + lift_ + drift * std::max(share - stands, 0.f), 0};
    Owner().Get<Label>()->SetAlpha(std::min(2 - 2 * share, 1.f));
  }
  Look look_{};
  glm::vec2 from_{0};
  float time_ = 0, lift_ = 0;
};
COMPONENT(BattleTip, Component);

Handle<SceneObject> layer;
void Show(glm::vec3 at, std::string text, const Look& look) {
  auto* camera = Camera::Tagged("MainCamera");
  if (!camera) return;
  if (!layer) {
    constexpr int ofScreens = 10;
    layer = SceneObject::Create("BattleTips");
    auto* panel = layer->Add<Panel>();
    panel->depth = ofScreens;  // over the screen of the fight, and under what opens later
    panel->Raise();
  }
  BattleTip* free = nullptr;
  auto all = layer->AllBelow<BattleTip>();
  for (auto* tip : all)
    if (!tip->Owner().ActiveSelf()) free = tip;
  if (!free) free = SceneObject::Create("Tip", layer)->Add<BattleTip>();
  free->Start(SeenUpright(*camera, at), std::move(text), look);
  for (auto* tip : all)
    if (tip != free && tip->Owner().ActiveSelf()) tip->MakeRoomFor(*free);
}
std::string Signed(int64_t value) { return (value > 0 ? "+" : "") + std::to_string(value); }
}  // namespace

namespace BattleTipsMgr {
void ShowDamage(glm::vec3 at, int64_t damage) { Show(at, std::to_string(damage), damageLook); }
void ShowCrit(glm::vec3 at, int64_t damage) { Show(at, std::to_string(damage), critLook); }
void ShowParry(glm::vec3 at, int64_t damage) {
  Show(at, NorvikLocalization::Get("Battle_Parry") + " " + std::to_string(damage), parryLook);
}
void ShowCritAndBlock(glm::vec3 at, int64_t damage) {
  Show(at, NorvikLocalization::Get("Battle_Parry") + " " + std::to_string(damage), critLook);
}
void ShowSkillDamage(glm::vec3 at, int64_t damage) { Show(at, std::to_string(damage), skillLook); }
void ShowCure(glm::vec3 at, int64_t amount) { Show(at, Signed(amount), cureLook); }
void ShowDodge(glm::vec3 at) { Show(at, NorvikLocalization::Get("Battle_Dodge"), wordLook); }
void ShowCastInterrupt(glm::vec3 at) { Show(at, NorvikLocalization::Get("Battle_Interrupted"), wordLook); }
void ShowResource(glm::vec3 at, int value) { Show(at, Signed(value), goldLook); }
void ShowScore(glm::vec3 at, int value) { Show(at, Signed(value), goldLook); }
void ShowTotalDamage(glm::vec3 at, int damage) { Show(at, std::to_string(damage), critLook); }
void ShowSkillName(const ActorAIBase& caster, const std::string& name) {
  Show(caster.Position() + glm::vec3(0, caster.actorHeight + 40, 0), name, nameLook);
}
void HideTipObjects() { Destroy(layer.Get()); }
}  // namespace BattleTipsMgr
