#include <algorithm>

#include "engine/clock.h"
#include "net/service.h"
#include "ui/super_grid.h"

// A label that says that its list is empty or, without a list, that nothing stands beside it. It appears only after a moment
// without open requests: the items may still be on their way, or have been refused. A short wait for another answer doesn't
// make it blink.
class EmptyNote : public Component {
 public:
  void OnEnabled() override {
    certainty_ = 0;
    Show(false);
  }
  void Step() override {
    auto* list = Owner().Parent()->GetBelow<UISuperGrid>();
    auto isOther = [this](auto& child) { return child.get() != &Owner() && child->ActiveSelf(); };
    bool isEmpty = list ? list->Count() == 0 : std::ranges::none_of(Owner().Parent()->Children(), isOther);
    constexpr float aMoment = 0.6f;
    bool mayStillCome = NetService::AwaitsAnswer() || NetService::WasRefused();
    float passed = mayStillCome ? -Clock::DeltaTime() : Clock::DeltaTime();
    certainty_ = isEmpty ? std::clamp(certainty_ + passed, 0.0f, 2 * aMoment) : 0;
    Show(certainty_ > aMoment);
  }

 private:
  void Show(bool shown) { Owner().Get<Label>()->SetAlpha(shown ? 1.0f : 0.0f); }
  float certainty_ = 0;  // seconds
};
COMPONENT(EmptyNote, Component);
