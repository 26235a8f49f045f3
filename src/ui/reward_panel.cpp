/*
 * Shows queued batches of rewards one after another, and a plain list of awards in a second panel.
 * The front of showings_ is the batch on screen: Begin starts it, either as pages turned by taps
 * or as a routine that lets rewards rise singly, and End removes it and goes on to the next or
 * closes the panel. shown_ counts the progress through the front batch and is reset only by Begin.
 */
#include "ui/reward_panel.h"

#include "core/localization.h"
#include "engine/clock.h"
#include "net/data_bus.h"
#include "ui/anim_center.h"
#include "ui/ids.h"

COMPONENT(CommonRewardPanel, UIPanelCtrlBase, OnOkBtnClick, OnClick);
COMPONENT(CommonAwardShowPanel, UIPanelCtrlBase, OnClick);
PANEL(CommonRewardPanel, UIPanelDefine::CommonRewardPanel);
PANEL(CommonAwardShowPanel, UIPanelDefine::UICommonAwardShow);

void ShowRewards(const Rewards& rewards, RewardShow how) {
  // With nothing to show no panel opens, but the callback still runs, so callers can rely on it to
  // continue.
  if (rewards.empty()) return how.closed ? how.closed() : void();
  OpenPanel(UIPanelDefine::CommonRewardPanel, rewards, std::move(how));
}

void CommonRewardPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  if (args.empty()) {
    Log::Error("CommonRewardPanel: no open parameters");
    return ClosePanel();
  }
  Showing showing{args.Get<Rewards>(0), args.Get<RewardShow>(1)};
  // A hero for whom there was no room isn't the player's yet, so nothing is shown. A composed hero always is.
  enum { HeroComposed = 27, HeroesComposed = 38 };
  bool composed = showing.how.source == HeroComposed || showing.how.source == HeroesComposed;
  bool stayedOutside = !composed && std::any_of(showing.rewards.begin(), showing.rewards.end(), [](auto& reward) {
    return reward.rewardKind == ItemKinds::Hero && !hasRoomForHero(reward.rewardId);
  });
  // Only the rewards are cleared. The showing is still queued, so Begin passes it straight to End
  // and its closed callback runs.
  if (stayedOutside) showing.rewards.clear();
  if (titleEffect) titleEffect->Play();
  showings_.push_back(std::move(showing));
  // A batch that arrives while another is shown just waits in the queue; End will begin it.
  if (showings_.size() == 1) Begin();
}
void CommonRewardPanel::_OnClose() {
  enum GuideEvent { ClosePanelViaClickScreenBlank = 17 };
  floating_.Stop();
  UIAnimCenter::StopAnim(this);
  if (titleEffect) titleEffect->Stop();
  // The queue is emptied before any callback runs, so a callback that shows new rewards doesn't
  // mix them with the old ones.
  auto unseen = std::exchange(showings_, {});
  UIPanelCtrlBase::_OnClose();
  if (tryOpenGuide) tryOpenGuide(ClosePanelViaClickScreenBlank, 0);
  if (closeMsgReceiver) closeMsgReceiver->Tell(closeMsgHandleFunc, {});
  DynamicDataCenter::ReceiveSubData(EmDataType::CommonRewardPanelClose);
  for (auto& showing : unseen)
    if (showing.how.closed) showing.how.closed();
}

void CommonRewardPanel::Begin() {
  auto& [rewards, how] = showings_.front();
  shown_ = 0;
  shownAt_ = Clock::RealTime();
  allRewardsContent->SetActive(!how.oneByOne);
  oneByOneRewardContent->SetActive(how.oneByOne);
  if (auto* touch = Owner().Get<Touchable>()) touch->SetEnabled(!how.oneByOne);
  if (rewards.empty()) return End();
  if (how.oneByOne)
    floating_ = FloatUp();
  else
    ShowPage();
}
void CommonRewardPanel::End() {
  // The callback is moved out because pop_front destroys the showing that holds it. It is called
  // last, when the queue has already moved on.
  auto closed = std::move(showings_.front().how.closed);
  showings_.pop_front();
  showings_.empty() ? ClosePanel() : Begin();
  if (closed) closed();
}

void CommonRewardPanel::ShowPage() {
  constexpr size_t pageSize = 8;
  constexpr float seconds = 0.2f;
  auto& [rewards, how] = showings_.front();
  auto end = std::min(shown_ + pageSize, rewards.size());
  Rewards page;
  page.assign(rewards.begin() + static_cast<ptrdiff_t>(shown_), rewards.begin() + static_cast<ptrdiff_t>(end));
  // exchange returns the old count, which is 0 for the first page, so only later pages scale in.
  // With 20 rewards shown_ goes 8, 16, 20.
  bool isTurned = std::exchange(shown_, end) > 0;
  lblTitle->SetText(how.title.empty() ? NorvikLocalization::Get("CommonReward_Title") : how.title);
  UIAnimCenter::StopAnim(this);
  awardCtrl->ShowAwards(page);
  auto& cells = awardCtrl->Owner();
  if (isTurned) UIAnimCenter::StartAnim(this, &cells, glm::vec3(0), cells.scale, CurveMethod::Scale_EastOut, seconds);
}
void CommonRewardPanel::OnClick() {
  constexpr double quick = 0.3;
  if (Clock::RealTime() > shownAt_ + quick) OnOkBtnClick();
}
void CommonRewardPanel::OnOkBtnClick() {
  if (showings_.empty()) return ClosePanel();
  if (showings_.front().how.oneByOne) return;
  shown_ < showings_.front().rewards.size() ? ShowPage() : End();
}

Routine CommonRewardPanel::FloatUp() {
  while (shown_ < showings_.front().rewards.size()) {
    Rise(showings_.front().rewards[shown_++]);
    co_await RealSeconds(oneByOneShowDelayTime);
  }
  // With the default settings the last reward has 0.45 + 1.4 = 1.85 seconds, just more than the
  // 1.8 that Rise takes. If another batch waits, it begins without this pause.
  if (showings_.size() == 1) co_await RealSeconds(oneByeOneDelayClosePanel);
  End();
}
Routine CommonRewardPanel::Rise(RewardData reward) {
  constexpr float seconds = 1.8f, from = -150, speed = 280, fades = 0.25f;  // fades: the last part of the time
  Handle<SceneObject> cell = oneByOneTemp->Owner().Clone(oneByOneRewardContent);
  cell->Get<AwardCtrl>()->SetRewardData(reward, true);
  for (float time = 0; time < seconds && cell; time += Clock::UnscaledDeltaTime()) {
    cell->position.y = from + speed * time;
    // Opaque until a quarter of the time is left: at 1.35 seconds alpha is still 1, at 1.575 it is
    // 0.5.
    if (auto* all = cell->Get<Widget>()) all->SetAlpha(std::min(1.f, (1 - time / seconds) / fades));
    co_await NextFrame();
  }
  Destroy(cell.Get());
}

void CommonAwardShowPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  awardGrid->ShowAwards(args.Get<Rewards>(0));
  lblGetAward->SetText(args.Get<std::string>(1));
}
