// What stands over all screens: tips, and what covers them while the client waits.
#include <deque>

#include "core/notices.h"
#include "engine/clock.h"
#include "ui/ids.h"
#include "ui/overlay.h"

namespace {
constexpr int coverDepth = 800, tipsDepth = 900, clickDepth = 1000;

class Tip : public Component {
 public:
  CHILD(Label, noticeST);
  OPTIONAL_CHILD(Sprite, noticeBg);
  void Show(const std::string& text, Color color) {
    constexpr int leastWidth = 500, leastHeight = 60, marginX = 40, marginY = 16;
    noticeST->SetText(text);
    noticeST->color = color;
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
    popping_.Stop();
    popTipsCtrl->Show(text, color);
    popping_ = Grow();
  }
  void Queue(const std::string& text, Color color) { waiting_.emplace_back(text, color); }
  void Step() override {
    if (!canFly_ || waiting_.empty()) return;
    auto [text, color] = waiting_.front();
    waiting_.pop_front();
    Fly(text, color);
  }

 private:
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
    co_await Seconds(seconds - growSeconds);
    tip.SetActive(false);
  }
  // Rises while the game is paused too; the next one follows at a distance.
  Routine Fly(std::string text, Color color) {
    canFly_ = false;
    Handle<SceneObject> tip = flyTipsPrefab->Owner().Clone(&Owner());
    tip->Get<Tip>()->Show(text, color);
    bool followed = false;
    for (float y = startY; y < endY; y += speed * Clock::UnscaledDeltaTime()) {
      tip->position = {0, y, 0};
      if (!followed && y > startY + apart) canFly_ = followed = true;
      co_await NextFrame();
    }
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

// Stands while anybody keeps a blocker; the last one says what is waited for.
class WaitOverlay : public Component {
 public:
  CHILD(Label, lblShowStr);
  CHILD(SceneObject, objBg);  // only with a text
  static inline Handle<WaitOverlay> instance;
  ForceInputCtrl::Blocker shown;  // by who only shows and hides it

  void Add(const ForceInputCtrl::Blocker& blocker) {
    kept_.push_back(blocker);
    Owner().SetActive(true);
    Step();
  }
  ForceInputCtrl::Blocker Last() {
    std::erase_if(kept_, [](auto& one) {
      auto blocker = one.lock();
      return !blocker || (blocker->endsAt > 0 && Clock::RealTime() >= blocker->endsAt);
    });
    return kept_.empty() ? nullptr : kept_.back().lock();
  }
  void Step() override {
    auto last = Last();
    Owner().SetActive(bool(last));
    if (!last) return;
    lblShowStr->SetText(last->text);
    objBg->SetActive(!last->text.empty());
  }

 private:
  std::vector<std::weak_ptr<const ForceInputCtrl::Cover>> kept_;
};
COMPONENT(WaitOverlay, Component);

// Requests wait for their replies. Touches are held back at once; the sign shows only when it takes long enough to wonder.
class WaitSign : public Component {
 public:
  CHILD(SceneObject, sign);
  static inline Handle<WaitSign> instance;
  void OnEnabled() override {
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

class ClickShine : public Component {
 public:
  static inline Handle<ClickShine> instance;
  void Play(glm::vec2 at) {
    playing_.Stop();
    Owner().SetActive(true);
    playing_ = Flash(at);
  }

 private:
  Routine Flash(glm::vec2 at) {
    constexpr float seconds = 0.35f;
    Owner().SetWorldPosition({at, 0});
    for (float time = 0; time < seconds; time += Clock::UnscaledDeltaTime()) {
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
  bfly ? tips->Queue(notice, ParseColor(color)) : tips->Pop(notice, ParseColor(color));
}

ForceInputCtrl::Blocker ForceInputCtrl::Block(const std::string& showStr, float closeAuto) {
  auto blocker = std::make_shared<const Cover>(Cover{showStr, closeAuto > 0.5f ? Clock::RealTime() + closeAuto : 0});
  if (auto* overlay = Overlay(WaitOverlay::instance, "Global/WaitOverlay", coverDepth)) overlay->Add(blocker);
  return blocker;
}
void ForceInputCtrl::ShowForceInputPanel(bool isShow, const std::string& showStr, float closeAuto) {
  constexpr float lingers = 1;
  auto shown = WaitOverlay::instance ? WaitOverlay::instance->shown : nullptr;
  bool endsAnyway = !shown || (shown->endsAt > 0 && shown->endsAt < Clock::RealTime() + lingers);
  if (!isShow && endsAnyway) return;
  auto blocker = isShow ? Block(showStr, closeAuto) : Block(shown->text, lingers);
  if (WaitOverlay::instance) WaitOverlay::instance->shown = blocker;
}
void ForceInputCtrl::Hide() {
  if (WaitOverlay::instance) WaitOverlay::instance->shown = nullptr;
}
bool ForceInputCtrl::IsActive() { return WaitOverlay::instance && WaitOverlay::instance->Last(); }

void UIPanelManagerGlobal::ShowFlower() {
  if (auto* sign = isFlower() ? nullptr : Overlay(WaitSign::instance, "Global/WaitSign", coverDepth))
    sign->Owner().SetActive(true);
}
void UIPanelManagerGlobal::HideFlower() {
  if (isFlower()) WaitSign::instance->Owner().SetActive(false);
}
bool UIPanelManagerGlobal::isFlower() { return WaitSign::instance && WaitSign::instance->Owner().ActiveSelf(); }

void UIPanelManagerGlobal::Step() {
  bool touched = Input::PointerHeld();
  if (touched && !wasTouched_) Click(Screen::ToUi(Input::Pointer()));
  wasTouched_ = touched;
}
void UIPanelManagerGlobal::Click(glm::vec2 position) {
  if (!showsClicks_ || Clock::TimeScale() == 0) return;
  if (auto* shine = Overlay(ClickShine::instance, "Global/ClickShine", clickDepth)) shine->Play(position);
}
void UIPanelManagerGlobal::ClearClickEffect() {
  if (ClickShine::instance) ClickShine::instance->Owner().SetActive(false);
}

// Links can only name panels.
class ForceInputPanel : public UIPanelCtrlBase {
 public:
  void _OnOpen(const Args& args) override {
    constexpr float seconds = 3;
    ForceInputCtrl::ShowForceInputPanel(true, args.Get<std::string>(0), args.size() > 1 ? args.Get<float>(1) : seconds);
    ClosePanel();
  }
};
COMPONENT(ForceInputPanel, UIPanelCtrlBase);
PANEL(ForceInputPanel, UIPanelDefine::ForceInputCtrl);
