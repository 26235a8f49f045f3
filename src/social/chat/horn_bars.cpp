#include "core/format.h"
#include "core/localization.h"
#include "core/per_player.h"
#include "core/players_words.h"
#include "engine/clock.h"
#include "player/horns.h"
#include "scene/game_state.h"
#include "social/chat/ids.h"
#include "staticdata/static_data_center.h"
#include "ui/anim_center.h"
#include "ui/overlay.h"

// Horns are messages to all players. They cross the top of the screen one after another. Each repeats at intervals until its time
// is over.

class TopHornNotice : public Component {
 public:
  CHILD(Label, label);
  SETTING(float, moveSpeed, 100);  // units a second
  SETTING(float, standsFor, 0);    // if above 0, the notice stands still for this many seconds, then rises and fades out
  void SetInfo(const Broadcast& notice) {
    std::vector<std::string> words;
    for (auto& param : notice.paramList) words.push_back(MUtils::Literal(param.param));
    label->SetText(NorvikLocalization::Get(notice.triggerid, words));
    label->FitContent();
  }
};
COMPONENT(TopHornNotice, Component);

class UIHornPanelBase : public UIPanelCtrlBase {
 public:
  CHILD(Widget, backBg);  // the bar that the notices cross
  TEMPLATE(TopHornNotice, notice);
  SETTING(bool, unfoldsDown, false);  // false: it unfolds to the sides

  void _OnOpen(const Args& args) override {
    Hide();
    if (auto told = args.Get<Ptr<Broadcast>>(0)) Queue(told);
  }
  void _OnClose() override {}
  void CloseClick() override {}

  void AddTVNoticeToPool(const Ptr<Broadcast>& told) {
    constexpr int64_t usualInterval = 5'000;
    if (told->intervaltime <= 0) told->intervaltime = usualInterval;
    int64_t lifetime = told->invalidtime - told->createtime;
    if (told->type != byPlayer && lifetime < 0) return;  // already expired
    Repeated one{.notice = told, .next = Clock::RealTime()};
    if (told->type == byPlayer)
      one.left = std::max(told->count, 1);
    else if (lifetime > 0)
      one.ends = Clock::RealTime() + static_cast<double>(lifetime) / 1000;
    // The server sends notices without an end repeatedly. A new one replaces the equal one before it.
    auto isSame = [&](auto& other) {
      return other.IsEndless() && other.notice->triggerid == told->triggerid &&
             std::ranges::equal(other.notice->paramList, told->paramList, {}, &BroadcastParam::param, &BroadcastParam::param);
    };
    auto known = one.IsEndless() ? std::ranges::find_if(noticePoolLst, isSame) : noticePoolLst.end();
    if (known != noticePoolLst.end())
      known->notice = told;
    else
      noticePoolLst.push_back(one);
  }
  void Step() override {
    if (Main::IsInBattle()) return Hide();
    double now = Clock::RealTime();
    for (auto& one : noticePoolLst)
      if (one.next <= now && one.left > 0 && one.ends > now) {
        one.next = now + static_cast<double>(one.notice->intervaltime) / 1000;
        --one.left;
        Queue(one.notice);
      }
    std::erase_if(noticePoolLst, [&](auto& one) { return one.left <= 0 || one.ends <= now; });
    if (playingNotice)
      playingNotice->standsFor > 0 ? Stand() : Move();
    else if (now >= nextAt_)
      ShowNext();
  }

 protected:
  static constexpr int byPlayer = 1, ofRedPacket = 3;
  // A subclass can give each type of notice its own label and background.
  virtual TopHornNotice& FormOf(int) { return *notice; }
  virtual Widget& GroundOf(int) { return *backBg; }

 private:
  struct Repeated {
    Ptr<Broadcast> notice;
    double next = 0;
    double ends = std::numeric_limits<double>::infinity();
    int left = std::numeric_limits<int>::max();  // how many times it still shows
    bool IsEndless() const { return notice->type != byPlayer && std::isinf(ends); }
  };

  SceneObject& Ground() { return GroundOf(playingType_).Owner(); }
  void Hide() { Ground().SetActive(false); }
  // Queues a notice by priority. If the queue is too long, the oldest notice of the lowest priority is dropped.
  void Queue(const Ptr<Broadcast>& told) {
    constexpr size_t MESSAGE_POOL_MAX_COUNT = 5;
    auto isLess = [](auto& a, auto& b) { return a->priority < b->priority; };
    waitingLst.push_back(told);
    if (waitingLst.size() > MESSAGE_POOL_MAX_COUNT)
      waitingLst.erase(std::min_element(waitingLst.begin(), waitingLst.end(), isLess));
    std::stable_sort(waitingLst.begin(), waitingLst.end(), [&](auto& a, auto& b) { return isLess(b, a); });
    if (!playingNotice) nextAt_ = 0;  // the pause is only kept between two notices
  }
  void ShowNext() {
    if (waitingLst.empty()) return;
    auto told = waitingLst.front();
    waitingLst.erase(waitingLst.begin());
    Hide();
    playingType_ = told->type;
    Ground().SetActive(true);
    UIAnimCenter::StartAnim(this, &Ground(), Folded(), glm::vec3(1), CurveMethod::Scale_Linear, 0.2f);
    auto& form = FormOf(told->type).Owner();
    playingNotice = form.Clone(form.Parent())->Get<TopHornNotice>();
    playingNotice->Owner().SetActive(true);
    playingNotice->SetInfo(*told);
    shownFor_ = 0;
    if (playingNotice->standsFor <= 0) playingNotice->Owner().position.x = -Way() * Farthest();
  }
  glm::vec3 Folded() const { return unfoldsDown ? glm::vec3(1, 0, 1) : glm::vec3(0, 1, 1); }
  // In Arabic a notice moves to the right, so that its beginning comes first there too. Red packets always move to the left.
  float Way() const { return NorvikLocalization::curLanguage == "Arabic" && playingType_ != ofRedPacket ? 1.f : -1.f; }
  float Farthest() {  // distance from the middle at which the notice is outside the bar
    return static_cast<float>(GroundOf(playingType_).width + playingNotice->label->width) / 2;
  }
  void Move() {
    Ground().SetActive(true);
    auto& x = playingNotice->Owner().position.x;
    x += Way() * playingNotice->moveSpeed * Clock::UnscaledDeltaTime();
    if (Way() * x >= Farthest()) OnOneNoticeFinished();
  }
  void Stand() {
    constexpr float leaves = 0.3f, rise = 80, rises = 0.2f, fades = 0.15f;
    Ground().SetActive(true);
    float before = std::exchange(shownFor_, shownFor_ + Clock::UnscaledDeltaTime()), end = playingNotice->standsFor;
    auto* shown = &playingNotice->Owner();
    if (before < end && shownFor_ >= end) {
      UIAnimCenter::StartAnim(shown, shown, {0, rise, 0}, CurveMethod::Pos_Linear, rises);
      UIAnimCenter::StartAnim(shown, shown, 1, 0, CurveMethod::Alpha_Linear, fades);
    }
    if (shownFor_ >= end + leaves) OnOneNoticeFinished();
  }
  void OnOneNoticeFinished() {
    Destroy(&playingNotice->Owner());
    playingNotice = nullptr;
    UIAnimCenter::StartAnim(this, &Ground(), glm::vec3(1), Folded(), CurveMethod::Scale_Linear, 0.1f,
                            Bound(this, &UIHornPanelBase::Hide));
    nextAt_ = Clock::RealTime() + StaticDataCenter::GetConstVO()->social.hornintervaltime / 1000.;
  }

  std::vector<Repeated> noticePoolLst;
  std::vector<Ptr<Broadcast>> waitingLst;
  Handle<TopHornNotice> playingNotice;
  int playingType_ = 0;
  float shownFor_ = 0;  // seconds
  double nextAt_ = 0;
};
class UIPlayerHornPanel : public UIHornPanelBase {
 public:
  CHILD(Widget, redpacketBackBg);
  TEMPLATE(TopHornNotice, redPacketNotice);

 protected:
  TopHornNotice& FormOf(int type) override { return type == ofRedPacket ? *redPacketNotice : *notice; }
  Widget& GroundOf(int type) override { return type == ofRedPacket ? *redpacketBackBg : *backBg; }
};
class UISystemHornPanel : public UIHornPanelBase {};
// Notices of players and of the server in one bar, where each stands for a while.
class UICombineHornPanel : public UIHornPanelBase {};
COMPONENT(UIHornPanelBase, UIPanelCtrlBase);
COMPONENT(UIPlayerHornPanel, UIHornPanelBase);
COMPONENT(UISystemHornPanel, UIHornPanelBase);
COMPONENT(UICombineHornPanel, UIHornPanelBase);
PANEL(UICombineHornPanel, UIPanelDefine::UICombineHornPanel);
PANEL(UIPlayerHornPanel, UIPanelDefine::UIPlayerHornPanel);
PANEL(UISystemHornPanel, UIPanelDefine::UISystemHornPanel);

ANSWERS(RoleDataCenter::showHorn, [](const Ptr<Broadcast>& notice) {
  constexpr int bySystem = 2;  // horns of players and red packets have other types
  auto* screens = UIPanelManagerGlobal::instance.Get();
  if (!screens) return;
  auto* id = notice->type == bySystem ? UIPanelDefine::UISystemHornPanel : UIPanelDefine::UIPlayerHornPanel;
  auto* bar = screens->TryGetPanelCtrl<UIHornPanelBase>(id);
  if (!bar) bar = dynamic_cast<UIHornPanelBase*>(screens->OpenPanelIndependent(id));
  if (bar) bar->AddTVNoticeToPool(notice);
});
