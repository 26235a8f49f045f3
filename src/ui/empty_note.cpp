#include "engine/clock.h"
#include "ui/super_grid.h"

// Says in a list that there is nothing in it, once that has been so for a moment: its items may still be on their way.
class EmptyNote : public Component {
 public:
  void OnEnabled() override { since_ = 0, Show(false); }
  void Step() override {
    auto* list = Owner().Parent()->GetBelow<UISuperGrid>();
    since_ = list && list->Count() > 0 ? 0 : since_ + Clock::DeltaTime();
    constexpr float aMoment = 0.6f;
    Show(since_ > aMoment);
  }

 private:
  void Show(bool shown) { Owner().Get<Label>()->SetAlpha(shown ? 1.0f : 0.0f); }
  float since_ = 0;
};
COMPONENT(EmptyNote, Component);
