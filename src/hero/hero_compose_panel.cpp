/*
 * Presents a queue of heroes, the front of waiting_ being the one on screen. Begin fills in the
 * hero's data, hides what is to appear and starts the routine Present, which reveals the parts in
 * timed steps. A tap either cuts that routine short or moves on through OnClickOk until the queue
 * is empty and the panel closes. Rewards that arrive meanwhile collect in rewardCacheList, and
 * _OnClose hands them on.
 */
#include "hero/hero_compose_panel.h"

#include <numbers>

#include "core/localization.h"
#include "engine/random.h"
#include "hero/fates.h"
#include "hero/hero_sharing.h"
#include "player/granted_rewards.h"
#include "staticdata/static_data_center.h"
#include "ui/anim_center.h"
#include "ui/ids.h"
#include "ui/item_tips.h"
#include "ui/parts_animation.h"
#include "ui/reward_panel.h"

COMPONENT(UIHeroComposePanel, UIPanelCtrlBase, OnClick, OnClickOk, OnShare, OnClickArrtBtn);
PANEL(UIHeroComposePanel, UIPanelDefine::UIHeroComposePanel);

namespace {
constexpr float ShowCardTime = 0.8f, appearSeconds = 0.7f;  // the entrance may take longer
constexpr int legendary = 3;

PerPlayer<Rewards> rewardCacheList;  // other rewards, until the heroes have been presented
// Returns true when it has taken the rewards, which it does only while this panel is open.
// Otherwise the cache stays untouched.
bool HoldBack(const Rewards& rewards) {
  auto* panels = UIPanelManagerLocal::instance.Get();
  if (!panels || !panels->IsPanelOpen(UIPanelDefine::UIHeroComposePanel)) return false;
  rewardCacheList->insert(rewardCacheList->end(), rewards.begin(), rewards.end());
  return true;
}
ANSWERS(SystemGCHandler::waitForNewHeroes, HoldBack);
}  // namespace

void UIHeroComposePanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  for (auto* part : Owner().AllBelow<PartsAnimationCtrl>()) part->ResetAnimation();
  if (auto hero = args.Get<Ptr<HeroData>>(0)) waiting_.push_back({hero, args.size() > 1 && args.Get<bool>(1)});
  // Stored before the check for an empty queue, so that a close without a hero still has the
  // function to call.
  if (args.size() > 2) closed_.push_back(args.Get<VoidDelegate>(2));
  if (waiting_.empty()) return CloseClick();
  // Another hero that arrives during a presentation makes the queue longer than 1 and just waits;
  // calling Begin then would restart the current one.
  if (waiting_.size() == 1) Begin();
}
void UIHeroComposePanel::_OnClose() {
  enum { HeroComposed = 27 };
  UIPanelCtrlBase::_OnClose();
  presenting_.Stop();
  UIAnimCenter::StopAnim(this);
  waiting_.clear();
  HeroDataCenter::newGetHeroList->clear();
  // The list is emptied before the calls, so a function that opens this panel again can add to
  // closed_ without disturbing the loop.
  for (auto& call : std::exchange(closed_, {}))
    if (call) call();
  ShowRewards(std::exchange(*rewardCacheList, {}), {.source = HeroComposed});
}

void UIHeroComposePanel::Begin() {
  // A routine still waiting for the previous hero would otherwise go on and reveal the parts of
  // this one too early.
  presenting_.Stop();
  UIAnimCenter::StopAnim(this);
  auto& [hero, isWatched] = waiting_.front();
  heroGo->SetPortrait(*hero);
  resultHeroInfo->SetPortrait(*hero);
  heroDescription->SetText(NorvikLocalization::Get(hero->heroTmpl->typeID));
  newMark->SetActive(!isWatched);
  shareBtn->SetActive(!isWatched && hero->heroTmpl->star >= StaticDataCenter::GetConstVO()->hero.showShareButton);
  funcGo->Get<Grid>()->Reposition();
  auto light = hero->heroTmpl->heroQuality >= legendary ? Color{1, 0.82f, 0.4f} : Color{0.55f, 0.75f, 1};
  for (auto& part : {rays, flash}) part->Get<Widget>()->color = light;
  for (auto* part : {&heroGo->Owner(), heroNameObj.Get(), funcGo.Get()}) part->SetActive(false);
  presenting_ = Present();
}
Routine UIHeroComposePanel::Present() {
  GatherLight();
  co_await RealSeconds(ShowCardTime);
  float entrance = appearSeconds;
  entrance_ = 0;
  // Set before the hero becomes active, so that an entrance starting with the activation can
  // report its length. The frame's wait below gives it time to do so.
  if (heroGo->heroModel) heroGo->heroModel->onEntered = [this](float seconds) { entrance_ = seconds; };
  heroGo->Owner().SetActive(true);
  co_await NextFrame();
  // Without a report entrance_ is 0 and the 0.7 seconds stay. A reported 2 seconds gives 2, a
  // reported 0.4 still gives 0.7.
  entrance = std::max(entrance, entrance_);
  UIAnimCenter::StartAnim(this, &heroGo->Owner(), glm::vec3(0), glm::vec3(1), CurveMethod::Scale_Appear, appearSeconds);
  UIAnimCenter::StartAnim(this, rays, glm::vec3(1), glm::vec3(1), CurveMethod::Scale_Breath, 3);
  UIAnimCenter::StartAnim(this, flash, glm::vec3(0.2f), glm::vec3(5), CurveMethod::Scale_EastOut, 0.5f);
  UIAnimCenter::StartAnim(flash.Get(), flash, 0.8f, 0, CurveMethod::Alpha_EaseOut, 0.5f);
  // The name comes while the hero still moves, the buttons after that.
  auto untilName =
      static_cast<float>(StaticDataCenter::GetConstVO()->hero.heromodelshowtime) / CommonDefine::CALCULATE_DENOMINATOR;
  // The entrance is split in two: with a share of 0.6 and 2 seconds, the name comes after 1.2
  // seconds and the buttons 0.8 seconds later.
  co_await RealSeconds(entrance * untilName);
  ShowHeroInfo();
  UIAnimCenter::StartAnim(this, heroNameObj, glm::vec3(0), glm::vec3(1), CurveMethod::Scale_Appear, 0.4f);
  co_await RealSeconds(entrance * (1 - untilName));
  ShowEnd();
}
// Sparks fly in from all sides. ShowHeroInfo lets them fly out again.
void UIHeroComposePanel::GatherLight() {
  UIAnimCenter::StartAnim(this, rays, glm::vec3(0.1f), glm::vec3(1), CurveMethod::Scale_EastOut, ShowCardTime);
  for (size_t i = 0; i < sparks.size(); ++i) {
    // The 16 sparks stand 22.5 degrees apart, each shifted by up to 0.3 of that, so neighbours
    // keep at least 9 degrees between them.
    float turn = 2 * std::numbers::pi_v<float> * (static_cast<float>(i) + Random::Seen().Fraction(-0.3f, 0.3f)) / sparks.size();
    auto far = Random::Seen().Fraction(520, 900) * glm::vec3(std::cos(turn), std::sin(turn), 0);
    sparks[i]->SetActive(true);
    UIAnimCenter::StartAnim(this, sparks[i], far, far * 0.1f, CurveMethod::Pos_EaseIn, ShowCardTime);
    UIAnimCenter::StartAnim(sparks[i].Get(), sparks[i], 0.2f, 1, CurveMethod::Alpha_Linear, ShowCardTime);
  }
}
void UIHeroComposePanel::ShowHeroInfo() {
  heroNameObj->SetActive(true);
  for (auto& spark : sparks) {
    // GatherLight left the spark at a tenth of its starting distance, so 12 times that goes past
    // the start: 600 in, 60 at rest, 720 out.
    UIAnimCenter::StartAnim(this, spark, spark->position * 12.f, CurveMethod::Pos_EaseOut, 1);
    UIAnimCenter::StartAnim(spark.Get(), spark, 1, 0, CurveMethod::Alpha_EaseIn, 1);
  }
}
// Turns on all parts, even those Present has shown already, because a tap can skip ahead before
// any of them appeared.
void UIHeroComposePanel::ShowEnd() {
  heroGo->Owner().SetActive(true);
  heroNameObj->SetActive(true);
  funcGo->SetActive(true);
}
void UIHeroComposePanel::OnClick() {
  if (!presenting_.Running()) return OnClickOk();
  presenting_.Stop();
  UIAnimCenter::StopAnim(this);
  // Stopped sparks would hang where they are. GatherLight turns them on again for the next hero.
  for (auto& part : sparks) part->SetActive(false);
  flash->SetActive(false);
  ShowEnd();
}
void UIHeroComposePanel::OnClickOk() {
  if (!waiting_.empty()) waiting_.pop_front();
  waiting_.empty() ? CloseClick() : Begin();
}
void UIHeroComposePanel::OnShare() {
  if (waiting_.empty()) return;
  // The key is read first because closing clears waiting_.
  int64_t hero = waiting_.front().hero->heroServerData->key;
  if (SystemDataCenter::CanShare()) CloseClick();  // the chat would open behind this panel
  SystemDataCenter::ShareHeroInCity(hero, true);
}
void UIHeroComposePanel::OnClickArrtBtn() {
  if (!waiting_.empty()) MUtils::OpenOver(&Owner(), UIPanelDefine::HeroAttributePanel, Args::Of(2, waiting_.front().hero));
}
