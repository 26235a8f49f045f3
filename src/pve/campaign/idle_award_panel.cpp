#include "core/localization.h"
#include "core/text.h"
#include "core/time.h"
#include "engine/clock.h"
#include "engine/routine.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "pve/campaign/hang_up_data_center.h"
#include "pve/campaign/idle_earnings.h"
#include "pve/campaign/ids.h"
#include "pve/campaign/wave_detail_panel.h"
#include "scene/guide_event.h"
#include "staticdata/shared/role.h"
#include "ui/money_bar.h"

using NorvikLocalization::Get;

// What was collected from the idle wave, what it yields, and how far the experience lifts the player's level. Opened with the
// collected rewards, or without any to look at the rates and at what waits there.
class FbIdleAwardPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, totalTimeLbl);
  CHILDREN(UIIconCtrl, rewardRewards, 3);
  CHILDREN(Label, rewardRewardsUnit, 3);
  CHILD(UIIconCtrl, lvUpGain);  // the diamonds that new levels bring
  CHILD(Label, playerLv);
  CHILD(ProgressBar, playerExpBar);
  CHILD(Label, playerExpLbl);
  CHILD(AwardGridCtrl, awardGrid);
  CHILD(UIParticleEffect, titleEffect);

  void _OnOpen(const Args& args) override {
    isCollected_ = args.Has<std::vector<RewardData>>(0);
    awardGrid->ShowAwards(isCollected_ ? args.Get<std::vector<RewardData>>(0) : HangUpDataCenter::AwardRes());
    auto row = HangUpDataCenter::HangData();
    for (size_t i = 0; i < rewardRewards.size(); ++i) {
      auto slot = row ? row->fixed[i] : RewardSlot();
      rewardRewards[i]->Owner().SetActive(bool(slot));
      if (slot) rewardRewards[i]->SetInfo(slot.id, slot.kind);
      rewardRewardsUnit[i]->SetText(slot ? Str(IdleEarnings::PerHour(slot.count), " /H") : "");
    }
    totalTimeLbl->SetText(MUtils::GetHourMinSecond(static_cast<int>(HangUpDataCenter::HasHangUpTime() / 1000)));
    lvUpGain->Owner().SetActive(false);
    auto& snap = HangUpDataCenter::hangUp->snap;
    bool wasTaken = !args.empty() && snap.playerLv > 0;
    lv_ = wasTaken ? snap.playerLv : RoleDataCenter::Info().lv;
    exp_ = wasTaken ? snap.playerExp : RoleDataCenter::Info().curExp;
    diamonds_ = 0;
    ShowLevel(exp_);
    counting_.Stop();
    opening_ = Begin();
  }
  void _OnClose() override { opening_.Stop(); }
  void OnGetAward() {
    CloseClick();
    if (!isCollected_) return;
    FbWaveDetailPanel::PlayResGainEffect();
    UIMoneyPanel::PlayCoinEffect();
  }

 private:
  Row<PlayerExpTemplateVO> Level() const { return PlayerExpTemplateVODataCenter::GetTemplateVO(lv_); }
  void ShowLevel(int64_t exp) {
    auto level = Level();
    int64_t whole = level ? level->exp : 0;
    playerLv->SetText(Get("Mineral_Lv", lv_));
    playerExpBar->value = whole > 0 ? static_cast<float>(exp) / static_cast<float>(whole) : 1;
    playerExpLbl->SetText(Str(exp, " / ", whole));
  }
  Routine Begin() {
    constexpr float titleAfter = 0.7f, before = 0.5f;
    co_await Seconds(titleAfter);
    titleEffect->Play();
    co_await Seconds(before);
    Follow(EmDataType::PLAYERINFO, &FbIdleAwardPanel::LevelUp);  // the experience may come after the rewards
  }
  void LevelUp() {
    if (!counting_.Running()) counting_ = CountUp();
  }
  // Fills the experience bar level by level, up to the player's present level.
  Routine CountUp() {
    constexpr float step = 0.3f;
    while (Level()) {
      auto& role = RoleDataCenter::Info();
      bool risesOn = lv_ < role.lv;
      int64_t from = exp_, to = risesOn ? Level()->exp : role.curExp;
      for (float time = 0; from != to && time < step; time += Clock::DeltaTime()) {
        ShowLevel(from + static_cast<int64_t>(static_cast<float>(to - from) * time / step));
        co_await NextFrame();
      }
      ShowLevel(exp_ = to);
      if (!risesOn) co_return;
      ++lv_;
      exp_ = 0;
      if (auto level = Level()) diamonds_ += level->getDiamond;
      lvUpGain->Owner().SetActive(diamonds_ > 0);
      if (diamonds_ > 0) lvUpGain->SetInfo(0, ItemKinds::Diamond, diamonds_);
    }
  }
  bool isCollected_ = false;
  int lv_ = 0, diamonds_ = 0;
  int64_t exp_ = 0;
  Routine opening_, counting_;
};
COMPONENT(FbIdleAwardPanel, UIPanelCtrlBase, OnGetAward);
PANEL(FbIdleAwardPanel, UIPanelDefine::FbIdleAwardPanel, UIPanelDefine::FbIdleRewardPanel);

// Shows rewards, with the currencies in a list of their own. Opened with the rewards, a text below them, and an object with the
// name of its operation that is called when the screen closes; all but the rewards are optional.
class IdleRewardPanel : public UIPanelCtrlBase {
 public:
  CHILD(AwardGridCtrl, awardCtrl);
  CHILD(AwardGridCtrl, currencyAwards);
  CHILD(Label, labelTipText);
  void _OnOpen(const Args& args) override {
    if (args.empty()) Log::Error("IdleRewardPanel: no open parameters");
    Rewards items, currencies;
    for (auto& reward : args.Get<std::vector<RewardData>>(0))
      if (StandsApart(reward))
        currencies.AddItem(reward.rewardKind, reward.rewardId, reward.rewardCount);
      else
        items.push_back(reward);
    awardCtrl->ShowAwards(items);
    currencyAwards->ShowAwards(currencies);
    labelTipText->SetText(args.Get<std::string>(1));
    receiver_ = args.Get<SceneObject*>(2);
    function_ = args.Get<std::string>(3);
  }
  void _OnClose() override {
    auto receiver = std::exchange(receiver_, nullptr);
    if (receiver) receiver->Tell(function_);
    TellGuide(EmGuideEvent::ClosePanelViaClickScreenBlank);
  }
  void OnClick() { OnCloseClick(); }
  void OnCloseClick() { CloseClick(); }

 private:
  static bool StandsApart(const RewardData& reward) {
    constexpr int heroExperience = 1001;  // the item that gives heroes experience
    return reward.rewardKind == ItemKinds::Silver || reward.rewardKind == ItemKinds::PlayerExp ||
           reward.rewardId == heroExperience;
  }
  Handle<SceneObject> receiver_;
  std::string function_;
};
COMPONENT(IdleRewardPanel, UIPanelCtrlBase, OnClick, OnCloseClick);
PANEL(IdleRewardPanel, UIPanelDefine::IdleRewardPanel);
