/*
 * Draws bars above actors, with an optional name over the bar. A bar is a child object of its
 * actor, found by its name "Hp" or "Cast", so an actor has at most one of either kind. The
 * functions of HpSliderMgr write the type, share and name into that child, and Draw reads them
 * whenever the canvas is painted. Hiding only switches the child off, so the next call to show it
 * finds the same object.
 */
#include "battle/hud/hp_slider.h"

#include "battle/hud/fight_font.h"
#include "battle/hud/level_panel.h"
#include "engine/ui/canvas.h"
#include "engine/ui/text.h"
#include "scene/background_drag.h"

namespace {
// A child of its owner, so it moves and disappears with it.
class HpSlider : public Visual {
 public:
  ESliderType type = ESliderType::SliderEnemyHp;
  float share = 1;
  std::string name;  // the text above the bar

  void Draw(Canvas& canvas, const View& view) override {
    auto over = Owner().WorldPosition();
    auto place = view.Find({over.x, 0, over.z});
    place.at.y += over.y * place.scale;  // the owner is drawn upright, so height isn't foreshortened
    if (place.scale <= 0) return;
    bool isLarge =
        type == ESliderType::SliderBossHp || type == ESliderType::SliderEndPointHp || type == ESliderType::SliderBossCastSkill;
    float zoom = UIScreenBackgroundDrag::curZoom;  // scales with the zoom of the field
    float half = (isLarge ? 62.f : 36.f) * zoom, high = (isLarge ? 14.f : 10.f) * zoom;
    constexpr float above = 20, wide = 140, size = 24, halfName = 80, apart = 3;
    // The box of the name, relative to the bar's lower edge, with y growing upwards. At zoom 1 a
    // large bar is 14 high, so the name's box reaches from 16 to 54.
    Canvas::Rect line{-wide * zoom, high + 2, wide * zoom, high + 2 * above * zoom};
    bool isUnderName = type == ESliderType::SliderBossCastSkill;  // stands below the boss's health bar
    if (auto* hud = UIBattleLevelPanel::instance.Get()) {         // keeps clear of the counters at the top
      // The boss's skill bar counts as named although it has no text: it then gets the same limit
      // as the named health bar, and the two stay together when the counters push them down.
      bool isNamed = isUnderName || !name.empty();
      float aside = isNamed ? halfName * zoom : half;
      float highest = hud->LowestFigure(place.at.x - aside, place.at.x + aside);
      place.at.y = std::min(place.at.y, highest - (isNamed ? line.top : high));
    }
    // At zoom 1 this is 14 + 3 = 17 below the place of the health bar, which leaves a gap of 3
    // between the two.
    if (isUnderName) place.at.y -= high + apart * zoom;
    // Fills the given part of the bar from the left, inside a margin. At zoom 1 a small bar with
    // margin 1.5 is 69 wide inside, so half of it is 34.5. A part of zero or less draws nothing.
    auto bar = [&](float part, Color color, float margin) {
      Canvas::Rect at{-half + margin, margin, -half + margin + (2 * half - 2 * margin) * part, high - margin};
      if (part > 0) canvas.Rounded(at.Moved(place.at), high / 2 - margin, color);
    };
    bar(1, {0.05f, 0.06f, 0.1f, 0.8f}, 0);
    bar(share, Fill(), 1.5f * zoom);
    if (name.empty()) return;
    auto font = FontOfFight();
    TextStyle style{.text = name,
                    .font = font,
                    .size = static_cast<int>(size * zoom),
                    .bold = true,
                    .color = {1, 0.9f, 0.7f},
                    .effect = TextStyle::Effect::Outline,
                    .effectColor = {0, 0, 0, 0.7f}};
    canvas.Text(line.Moved(place.at), Pivot::Center, style);
  }

 private:
  Color Fill() const {
    switch (type) {
      case ESliderType::SliderHeroHp:
      case ESliderType::SliderEndPointHp:
        return {0.35f, 0.85f, 0.35f};
      case ESliderType::SliderEnemyHp:
      case ESliderType::SliderBossHp:
        return {0.95f, 0.3f, 0.25f};
      default:
        return {1, 0.8f, 0.3f};
    }
  }
};
COMPONENT(HpSlider, Visual);

void Show(const char* name, SceneObject& owner, float share, float height, ESliderType type) {
  auto* object = owner.Child(name);
  if (!object) {
    object = SceneObject::Create(name, &owner);
    object->Add<HpSlider>()->order = 100;
  }
  // The object may have been hidden since the last call.
  object->SetActive(true);
  object->position = {0, height, 0};
  auto* slider = object->Get<HpSlider>();
  slider->type = type;
  slider->share = std::min(share, 1.f);  // a buff may have lowered the maximum below the present hit points
}
void Hide(const char* name, SceneObject& owner) {
  if (auto* object = owner.Child(name)) object->SetActive(false);
}
}  // namespace

namespace HpSliderMgr {
void ShowHpSlider(SceneObject& owner, float share, float height, ESliderType type) { Show("Hp", owner, share, height, type); }
void ShowBossHpSlider(SceneObject& owner, float share, float height, const std::string& name) {
  Show("Hp", owner, share, height, ESliderType::SliderBossHp);
  // The name is set after Show, which creates the child if it doesn't exist yet.
  owner.Child("Hp")->Get<HpSlider>()->name = name;
}
void HideBattleHpSlider(SceneObject& owner) { Hide("Hp", owner); }
void ShowCastSlider(SceneObject& owner, float progress, float height, ESliderType type) {
  // Lifts a skill bar above the health bar shown at the same height. The boss's bar isn't lifted,
  // as Draw places it below instead.
  float above = type == ESliderType::SliderBossCastSkill ? 0 : 22;
  Show("Cast", owner, progress, height + above, type);
}
void HideCastSlider(SceneObject& owner) { Hide("Cast", owner); }
}  // namespace HpSliderMgr
