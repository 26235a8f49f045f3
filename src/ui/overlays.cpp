// What stands over all screens: tips, and what covers them while the client waits.
#include <deque>

#include "core/notices.h"
#include "engine/clock.h"
#include "ui/ids.h"
#include "ui/overlay.h"

namespace {
// Tips lie above the covers so that they can be read while the client waits, and the click effect
// lies above both.
constexpr int coverDepth = 800, tipsDepth = 900, clickDepth = 1000;

class Tip : public Component {
 public:
  CHILD(Label, noticeST);
  OPTIONAL_CHILD(Sprite, noticeBg);
  void Show(const std::string& text, Color color) {
    constexpr int leastWidth = 500, leastHeight = 60, marginX = 40, marginY = 16;
    noticeST->SetText(text);
    noticeST->color = color;
    // Measured after the text is set. A text 300 wide gets the least background of 500, one 600
    // wide gets 640.
    auto printed = noticeST->PrintedSize();
    if (noticeBg)
      noticeBg->SetSize(std::max(leastWidth, static_cast<int>(printed.x) + marginX),
                        std::max(leastHeight, static_cast<int>(printed.y) + marginY));
  }
};
COMPONENT(Tip, Component);

class PopTips : public Component {
 public:
  CHILD(Tip, popTipsCtrl);
  TEMPLATE(Tip, flyTipsPrefab);
  static inline Handle<PopTips> instance;

  void Pop(const std::string& text, Color color) {
    popTipsCtrl->Show(text, color);
    // There is one tip object and one routine for it, so a new text takes over and grows from the
    // start.
    popping_ = Grow();
  }
  void Queue(const std::string& text, Color color) { waiting_.emplace_back(text, color); }
  void Step() override {
    // At most one tip leaves the queue in a step, and only after the one before has cleared the
    // way.
    if (!canFly_ || waiting_.empty()) return;
    auto [text, color] = waiting_.front();
    waiting_.pop_front();
    Fly(text, color);
  }

 private:
  // At this speed a tip rises its 200 units in about 0.67 seconds, and the next may follow after
  // 70 units, about 0.23 seconds.
  static constexpr float startY = -200, endY = 0, apart = 70, speed = 300;

  Routine Grow() {
    auto& tip = popTipsCtrl->Owner();
    tip.position = {0, startY, 0};
    tip.SetActive(true);
    constexpr float growSeconds = 0.5f, seconds = 2;
    for (float time = 0; time < growSeconds; time += Clock::UnscaledDeltaTime()) {  // in a paused game too
      tip.scale = glm::vec3(time / growSeconds);
      co_await NextFrame();
    }
    tip.scale = glm::vec3(1);
    // The growth counts towards the 2 seconds, so 1.5 remain at full size.
    co_await Seconds(seconds - growSeconds);
    tip.SetActive(false);
  }
  // The tip rises while the game is paused too. The next tip follows at a distance.
  Routine Fly(std::string text, Color color) {
    // Closes the way for the next tip. The text comes by value because Step's own copy is gone
    // once this routine has paused.
    canFly_ = false;
    Handle<SceneObject> tip = flyTipsPrefab->Owner().Clone(&Owner());
    tip->Get<Tip>()->Show(text, color);
    bool followed = false;
    for (float y = startY; y < endY; y += speed * Clock::UnscaledDeltaTime()) {
      tip->position = {0, y, 0};
      // Opens the way just once. Doing it in later frames too would undo the lock that the next
      // tip has set meanwhile.
      if (!followed && y > startY + apart) canFly_ = followed = true;
      co_await NextFrame();
    }
    // A long frame can jump over the stretch where the way is opened: 0.7 seconds move the tip by
    // 210 units and end the loop. Without this line the queue would then stand still for good.
    if (!followed) canFly_ = true;
    tip->position = {0, endY, 0};
    co_await RealSeconds(0.8f);
    Destroy(tip.Get());
  }

  std::deque<std::pair<std::string, Color>> waiting_;
  bool canFly_ = true;
  Routine popping_;
};
COMPONENT(PopTips, Component);

class WaitOverlay : public Component {
 public:
  CHILD(Label, lblShowStr);
  CHILD(SceneObject, objBg);  // only with a text
  static inline Handle<WaitOverlay> instance;
};
COMPONENT(WaitOverlay, Component);

// A reason to wait, and the text that the player reads meanwhile.
struct Wait {
  std::string text;
  double endsAt;  // real time; 0: when its holder lets it go
};
// Weak, so that a wait lives only as long as somebody keeps the Held that was returned for it.
std::vector<std::weak_ptr<const Wait>> waits;
double lingersUntil = 0;  // real time; the cover stays a moment after the last wait

// Drops waits that were let go or have run out, then returns the youngest. When that one ends, the
// text of an older wait that is still held comes back.
std::shared_ptr<const Wait> LatestWait() {
  std::erase_if(waits, [](auto& one) {
    auto wait = one.lock();
    return !wait || (wait->endsAt > 0 && Clock::RealTime() >= wait->endsAt);
  });
  return waits.empty() ? nullptr : waits.back().lock();
}
// Whether a message box waits for an answer. It holds back other touches itself, and the cover would hide it.
bool IsAsked() {
  auto& screens = UIPanelManagerGlobal::instance;
  return screens && (screens->IsPanelOpen(UIPanelDefine::UILogPanel) || screens->IsPanelOpen(UIPanelDefine::UIReconnectPanel));
}
void Block() {
  constexpr double lingers = 1;
  if (auto wait = LatestWait()) {
    lingersUntil = Clock::RealTime() + lingers;
    // A wait with its own end doesn't linger beyond it: with 0.4 seconds left, the cover stays 0.4
    // and not 1.
    if (wait->endsAt > 0) lingersUntil = std::min(lingersUntil, wait->endsAt);
    auto* overlay = Overlay(WaitOverlay::instance, "Global/WaitOverlay", coverDepth);
    if (!overlay) return;
    overlay->lblShowStr->SetText(wait->text);
    overlay->objBg->SetActive(!wait->text.empty());
  }
  // Reached without a wait too, so the cover doesn't flicker between two waits that follow each
  // other closely. It gives way at once to a box that wants an answer.
  if (WaitOverlay::instance) WaitOverlay::instance->Owner().SetActive(Clock::RealTime() < lingersUntil && !IsAsked());
}

// Holds back touches while requests wait for their replies. The sign appears only when that takes a moment.
class WaitSign : public Component {
 public:
  CHILD(SceneObject, sign);
  static inline Handle<WaitSign> instance;
  void OnEnabled() override {
    // Each switching on counts the patience anew, so a reply within 0.4 seconds shows no sign.
    since_ = Clock::RealTime();
    sign->SetActive(false);
  }
  void Step() override {
    constexpr double patience = 0.4;
    if (Clock::RealTime() > since_ + patience) sign->SetActive(true);
  }

 private:
  double since_ = 0;
};
COMPONENT(WaitSign, Component);
// All holders share one object, and the sign goes when the last of them lets go.
std::weak_ptr<const void> signIsHeld;

class ClickShine : public Component {
 public:
  static inline Handle<ClickShine> instance;
  void Play(glm::vec2 at) {
    Owner().SetActive(true);
    playing_ = Flash(at);
  }

 private:
  Routine Flash(glm::vec2 at) {
    constexpr float seconds = 0.35f;
    Owner().SetWorldPosition({at, 0});
    for (float time = 0; time < seconds; time += Clock::UnscaledDeltaTime()) {
      // Grows from 0.3 to about 1.3 of its size while it fades out.
      Owner().scale = glm::vec3(0.3f + time / seconds);
      Owner().Get<Widget>()->SetAlpha(1 - time / seconds);
      co_await NextFrame();
    }
    Owner().SetActive(false);
  }
  Routine playing_;
};
COMPONENT(ClickShine, Component);
}  // namespace

void UIPopTipsManager::PopText(const std::string& notice, bool bfly, const std::string& color) {
  if (notice.empty()) return;
  auto* tips = Overlay(PopTips::instance, "Global/PopTips", tipsDepth);
  if (!tips) return Log::Info(notice);
  // Flying tips queue up, so each gets its turn; the other kind replaces the text that is showing.
  bfly ? tips->Queue(notice, ParseColor(color)) : tips->Pop(notice, ParseColor(color));
}

Held ForceInputCtrl::ShowForceInputPanel(const std::string& showStr, float closeAuto) {
  // A closeAuto of 0.5 or less, so 0 and negatives too, sets no end, and the wait lasts until its
  // holder drops it.
  auto wait = std::make_shared<const Wait>(Wait{showStr, closeAuto > 0.5f ? Clock::RealTime() + closeAuto : 0});
  waits.push_back(wait);
  Block();
  // The caller has to keep this, because the list alone doesn't hold the wait.
  return wait;
}
void ForceInputCtrl::Hide() {
  // Cuts short only the lingering. If another wait is still held, the cover stays.
  if (!LatestWait()) lingersUntil = 0;
  Block();
}
bool ForceInputCtrl::IsActive() { return WaitOverlay::instance && WaitOverlay::instance->Owner().ActiveSelf(); }

Held UIPanelManagerGlobal::ShowFlower() {
  Held held = signIsHeld.lock();
  // The new object is stored before isFlower is asked, which would otherwise find nothing held.
  if (!held) signIsHeld = held = std::make_shared<char>();
  if (auto* sign = isFlower() ? Overlay(WaitSign::instance, "Global/WaitSign", coverDepth) : nullptr)
    sign->Owner().SetActive(true);
  return held;
}
bool UIPanelManagerGlobal::isFlower() { return !signIsHeld.expired() && !IsAsked(); }

void UIPanelManagerGlobal::Step() {
  Block();
  if (WaitSign::instance) WaitSign::instance->Owner().SetActive(isFlower());
  bool touched = Input::PointerHeld();
  // Only the step in which a touch begins counts, so a finger held down gives one flash.
  if (touched && !wasTouched_) Click(Screen::ToUi(Input::Pointer()));
  wasTouched_ = touched;
}
void UIPanelManagerGlobal::Click(glm::vec2 position) {
  // No flash while the game is paused, when the time scale is 0.
  if (!showsClicks_ || Clock::TimeScale() == 0) return;
  if (auto* shine = Overlay(ClickShine::instance, "Global/ClickShine", clickDepth)) shine->Play(position);
}
void UIPanelManagerGlobal::ClearClickEffect() {
  if (ClickShine::instance) ClickShine::instance->Owner().SetActive(false);
}

// Covers the screen for some seconds. It is a panel because links can only open panels.
class ForceInputPanel : public UIPanelCtrlBase {
 public:
  void _OnOpen(const Args& args) override {
    constexpr float seconds = 3;
    // The member keeps the wait alive after the panel has closed below, so the cover can last its
    // full time.
    blocked_ = ForceInputCtrl::ShowForceInputPanel(args.Get<std::string>(0), args.size() > 1 ? args.Get<float>(1) : seconds);
    ClosePanel();
  }

 private:
  Held blocked_;
};
COMPONENT(ForceInputPanel, UIPanelCtrlBase);
PANEL(ForceInputPanel, UIPanelDefine::ForceInputCtrl);
