#include <algorithm>

#include "engine/clock.h"
#include "ui/super_grid.h"

// Says that there is nothing in the list where it stands or, without a list, nothing beside it. It waits a moment: the items may
// still be on their way.
class EmptyNote : public Component {
 public:
  void OnEnabled() override {
    since_ = 0;
    Show(false);
  }
  void Step() override {
    auto* list = Owner().Parent()->GetBelow<UISuperGrid>();
    auto isOther = [this](auto& child) { return child.get() != &Owner() && child->ActiveSelf(); };
    bool isEmpty = list ? list->Count() == 0 : std::ranges::none_of(Owner().Parent()->Children(), isOther);
    since_ = isEmpty ? since_ + Clock::DeltaTime() : 0;
    constexpr float aMoment = 0.6f;
    Show(since_ > aMoment);
  }

 private:
  void Show(bool shown) { Owner().Get<Label>()->SetAlpha(shown ? 1.0f : 0.0f); }
  float since_ = 0;
};
COMPONENT(EmptyNote, Component);
