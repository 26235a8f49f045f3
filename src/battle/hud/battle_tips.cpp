/*
 * Shows short texts over the field, such as damage, healing, gains and the last words of the
 * dying. Show turns a place in the world into one on the screen, keeps the text clear of the
 * edges, the counters and a skill's name, and takes an idle tip or makes a new one. Other visible
 * tips then move up to make room. Each tip is driven by a behavior for its kind of flow, and
 * FlowEnd hides it so that it can be used again. All tips lie in one layer, which is made when
 * first needed.
 */
#include "battle/hud/battle_tips.h"

#include "battle/actor/actor.h"
#include "battle/hud/battle_panel.h"
#include "battle/hud/fight_font.h"
#include "battle/hud/followers.h"
#include "core/game_settings.h"
#include "core/localization.h"
#include "engine/clock.h"
#include "engine/random.h"
#include "engine/screen.h"
#include "engine/ui/widgets.h"
#include "engine/world/camera.h"
#include "ui/panel.h"

COMPONENT(BattleTip, Component);

void BattleTip::ShowTips(glm::vec2 screen, const std::string& text, const Look& look) {
  // The starting place is stored because the behavior may move the tip afterwards, and MakeRoomFor
  // compares starting places.
  shownAt_ = screen;
  size_ = look.size;
  sizeScale = look.scale;
  auto* label = Owner().GetOrAdd<Label>();
  label->SetSize(400, 60);
  label->SetText(text);
  label->font = FontOfFight();
  label->fontSize = static_cast<int>(static_cast<float>(look.size) * look.scale);
  label->color = look.color;
  label->effect = "outline";
  label->bold = true;
  Owner().position = glm::vec3(screen, 0);
  // Tips are used again, so turning, scale and colour must be set afresh or the new text would
  // inherit them from the old one.
  Owner().rotation = {1, 0, 0, 0};
  Owner().scale = glm::vec3(1);
  Owner().SetActive(true);
  // The behavior is kept if the kind of flow is the same, and Init starts it over. Without a
  // behavior the text simply stays where it is until someone hides it.
  if (!behavior_ || behavior_->type != look.flowType) behavior_ = BattleTipBehaviorMgr::GetBehaviour(look.flowType);
  if (behavior_) behavior_->Init(*this);
}
// The highest place for a text. Above it stand the counters of the fight.
static float Highest() {
  constexpr float figures = 116, halfText = 24;
  auto* panel = UIBattlePanel::instance.Get();
  // Without the fight's panel a fixed distance is used. On a screen 1080 high this gives 540 - 116
  // - 24 = 400.
  return (panel ? panel->levelPanel->LowestFigure() : Screen::Size().y / 2 - figures) - halfText;
}
void BattleTip::MakeRoomFor(const BattleTip& newer) {
  constexpr glm::vec2 near{130, 46};
  constexpr float line = 1.2f, edge = 40;
  auto& high = Owner().position.y;
  // Only tips that started within 130 by 46 of the new one move. A new text of size 34 lifts them
  // by 40.8, but not beyond 40 below the upper edge. Tips without a behavior stay in place.
  if (behavior_ && glm::all(glm::lessThan(glm::abs(newer.shownAt_ - shownAt_), near)))
    high = std::min(high + static_cast<float>(newer.size_) * line, Screen::Size().y / 2 - edge);
}
void BattleTip::FlowEnd() { Owner().SetActive(false); }
void BattleTip::SetAlpha(float alpha) { Owner().Get<Label>()->SetAlpha(alpha); }
void BattleTip::Step() {
  // Unscaled time keeps the texts readable at double speed.
  if (behavior_) behavior_->Update(Clock::UnscaledDeltaTime());
}

namespace {
constexpr Color gold{1, 0.85f, 0.3f}, green{0.4f, 1, 0.165f}, red{1, 0.165f, 0.165f};
constexpr BattleTip::Look damageLook{{1, 1, 1}, 34}, critLook{{1, 0.75f, 0.15f}, 48}, skillLook{{1, 0.55f, 0.3f}, 42},
    parryLook{{0.65f, 0.75f, 0.9f}, 32}, cureLook{{0.45f, 1, 0.45f}, 34}, wordLook{{0.85f, 0.9f, 1}, 32}, goldLook{gold, 36},
    gainLook{green, 36}, lossLook{red, 36}, deadLook{{1, 1, 1}, 34, BehaviorType::DeadWord},
    stillLook{{1, 1, 1}, 40, BehaviorType::None};

Handle<SceneObject> layer;
// These also lie in the layer but are counted separately, so that numbers neither use them nor
// push them away.
std::vector<Handle<BattleTip>> words;  // last words of dying actors

BattleTip* NewTip() {
  // The layer may have been destroyed by HideTipObjects. It is then built again, and the list of
  // last words is emptied because its tips went with the old layer.
  if (!layer) {
    constexpr int ofScreens = 10;
    layer = SceneObject::Create("BattleTips");
    auto* panel = layer->Add<Panel>();
    panel->depth = ofScreens;
    panel->Raise();
    auto* screens = UIPanelManagerLocal::instance.Get();  // above the fight's panel and below panels opened from it
    if (auto open = screens ? screens->OpenPanels() : std::vector<UIPanelCtrlBase*>(); !open.empty())
      panel->shown = open.front()->panel()->shown + 1;
    words.clear();
  }
  return SceneObject::Create("Tip", layer)->Add<BattleTip>();
}
// A text that would cross the name of a great skill starts above it.
float AboveSkillName(glm::vec2 at) {
  auto* screen = UIBattleDynamicPanel::instance.Get();
  if (!screen || !screen->uiSkillName->Owner().Active()) return at.y;
  constexpr float wide = 50, high = 26, rises = 120;
  auto name = screen->labelSkillName->WorldRect();
  auto half = screen->labelSkillName->PrintedSize().x / 2 + wide;
  // The zone reaches below the name because texts rise into it. With the name between 260 and 300,
  // a text starting between 140 and 326 is moved to 326.
  bool crosses = std::abs(at.x - name.Center().x) < half && at.y < name.top + high && at.y > name.bottom - rises;
  return crosses ? name.top + high : at.y;
}
// Moves the text so that it fits on the screen as a whole. Empty if the place isn't visible.
std::optional<glm::vec2> OnScreen(glm::vec2 at) {
  constexpr float halfText = 110;
  auto half = Screen::Size() / 2.f;
  if (std::abs(at.x) > half.x || std::abs(at.y) > half.y) return std::nullopt;
  // Places outside the screen give nothing, while those near the edge are moved inwards. On a
  // screen 1920 wide, x stays within -850 and 850. Only the upper limit applies to the height.
  return glm::vec2(std::clamp(at.x, halfText - half.x, half.x - halfText), std::min(at.y, Highest()));
}
BattleTip* Show(glm::vec3 at, const std::string& text, const BattleTip::Look& look) {
  auto* camera = Camera::Tagged("MainCamera");
  auto seen = camera ? OnScreen(glm::vec2(SeenUpright(*camera, at))) : std::nullopt;
  if (!seen) return nullptr;
  auto all = layer ? layer->AllBelow<BattleTip>() : std::vector<BattleTip*>();
  // Last words are removed from the candidates before the search for an idle tip.
  std::erase_if(all, [](auto* tip) { return std::ranges::count(words, Handle(tip)) > 0; });
  auto free = std::ranges::find_if(all, [](auto* tip) { return !tip->Owner().ActiveSelf(); });
  auto* shown = free == all.end() ? NewTip() : *free;
  shown->ShowTips({seen->x, AboveSkillName(*seen)}, text, look);
  // The list was collected before a new tip could be made, so the comparison with shown matters
  // when an idle tip was taken from it.
  for (auto* tip : all)
    if (tip != shown && tip->Owner().ActiveSelf()) tip->MakeRoomFor(*shown);
  return shown;
}
// Shows damage or healing, unless the player has turned the numbers off.
void ShowNumber(glm::vec3 at, const std::string& text, const BattleTip::Look& look) {
  if (GameSettingData::showBattleNumberType == ShowBattleNumberType::SHOW) Show(at, text, look);
}
// Gives "+5" for 5 and "-3" for -3, whose sign to_string already writes. Zero has no sign.
std::string Signed(int64_t value) { return (value > 0 ? "+" : "") + std::to_string(value); }
std::string Parried(int64_t damage) { return NorvikLocalization::Get("Battle_Parry") + " " + std::to_string(damage); }
}  // namespace

namespace BattleTipsMgr {
void ShowDamage(glm::vec3 at, int64_t damage) { ShowNumber(at, std::to_string(damage), damageLook); }
void ShowCrit(glm::vec3 at, int64_t damage) { ShowNumber(at, std::to_string(damage), critLook); }
void ShowParry(glm::vec3 at, int64_t damage) { ShowNumber(at, Parried(damage), parryLook); }
// A blow that is both critical and parried has the words of a parry in the colour and size of a
// critical hit.
void ShowCritAndBlock(glm::vec3 at, int64_t damage) { ShowNumber(at, Parried(damage), critLook); }
void ShowDamageSkill(glm::vec3 at, int64_t damage) { ShowNumber(at, std::to_string(damage), skillLook); }
void ShowCure(glm::vec3 at, int64_t amount) { ShowNumber(at, Signed(amount), cureLook); }
void ShowDodge(glm::vec3 at) { Show(at, NorvikLocalization::Get("Battle_Dodge"), wordLook); }
void ShowCastInterrupt(glm::vec3 at) { Show(at, NorvikLocalization::Get("Battle_Interrupted"), wordLook); }
void ShowResource(glm::vec3 at, int value) { Show(at, Signed(value), goldLook); }
void ShowScore(glm::vec3 at, int value) { Show(at, Signed(value), value > 0 ? gainLook : lossLook); }

// If several actors die in the same frame, every second one says nothing.
void ShowDeadWord(glm::vec3 at) {
  constexpr size_t most = 3;
  static int lastFrame = -1;
  auto* camera = Camera::Tagged("MainCamera");
  if (!camera) return;
  if (lastFrame == Clock::FrameCount()) {
    // Setting the number back makes the next call in this frame differ again. In frame 10 the
    // first actor speaks and stores 10, the second is silent and stores 9, and the third speaks.
    --lastFrame;
    return;
  }
  lastFrame = Clock::FrameCount();
  std::erase_if(words, [](auto& tip) { return !tip; });
  auto free = std::ranges::find_if(words, [](auto& tip) { return !tip->Owner().ActiveSelf(); });
  // At most three last words exist at a time. If all of them are still visible, this actor dies
  // silently.
  if (free == words.end() && words.size() >= most) return;
  if (free == words.end()) {
    auto* made = NewTip();
    free = words.insert(words.end(), made);
  }
  auto text = NorvikLocalization::Get(Str("Battle_DeadWord", Random::Seen().Whole(1, 8)));
  (*free)->ShowTips(glm::vec2(SeenUpright(*camera, at)), text, deadLook);
}

// The caller keeps the returned object and passes it in again, so that the same tip counts down
// instead of a new one appearing each second. The result is null if the place can't be seen when a
// tip is first needed.
SceneObject* ShowRebornTime(glm::vec3 at, int seconds, SceneObject* tip) {
  auto* shown = tip ? tip->Get<BattleTip>() : nullptr;
  auto* camera = Camera::Tagged("MainCamera");
  if (!shown || !camera) {
    shown = Show(at, std::to_string(seconds), stillLook);
    return shown ? &shown->Owner() : nullptr;
  }
  shown->ShowTips(glm::vec2(SeenUpright(*camera, at)), std::to_string(seconds), stillLook);
  return tip;
}
void HideRebornTime(SceneObject* tip) {
  if (tip) tip->SetActive(false);
}
// The tips are children of the layer and go with it. NewTip makes another layer when the next text
// is shown.
void HideTipObjects() { Destroy(layer.Get()); }
}  // namespace BattleTipsMgr
