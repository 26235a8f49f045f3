#include "core/localization.h"
#include "core/quality.h"
#include "engine/clock.h"
#include "engine/input.h"
#include "hero/hero_notes.h"
#include "hero/ids.h"
#include "hero/recruit/recruit_data_center.h"
#include "hero/recruit/recruit_reveal.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "ui/ids.h"
#include "ui/panel.h"
#include "ui/reward_panel.h"

namespace {
constexpr float cardSeconds = 0.2f, gapSeconds = 0.1f;
constexpr float fullSeconds = 2;  // how long ten cards stay before the next ones are dealt
}  // namespace

// One result of a draw.
class UIRecruitPreviewItem : public Component {
 public:
  CHILD(UIIconCtrl, icon);
  CHILD(SceneObject, wholeMark);  // a hero, not fragments of one
  CHILD(Label, namelabel);
  CHILD(UIParticleEffect, backEffect);     // plays when the card is shown
  CHILD(UIParticleEffect, spacialEffect);  // plays instead for a hero of five stars
  void SetData(const RecruitHeroInfo& info) {
    bool isHero = RecruitDataCenter::IsHero(info.isFragment);
    icon->SetInfo(info.heroId, isHero ? ItemKinds::Hero : ItemKinds::HeroDebris, isHero ? 0 : info.count);
    auto row = HeroTemplateVODataCenter::GetTemplateVO(RecruitDataCenter::HeroOf(info));
    namelabel->SetText(row ? NorvikLocalization::Get(row->nameType) : "");
    if (row && icon->qualityBg) icon->qualityBg->spriteName = MUtils::GetQualityBgName(row->star / 10000, false);
    wholeMark->SetActive(isHero);
    hasFiveStars_ = row && row->star == 50000;
    for (auto* effect : {backEffect.Get(), spacialEffect.Get()}) effect->Stop();
  }
  void PlayEffect() { (hasFiveStars_ ? spacialEffect : backEffect)->Play(); }

 private:
  bool hasFiveStars_ = false;
};
COMPONENT(UIRecruitPreviewItem, Component);

// Shows the results of a draw: the cards appear one after another, and new heroes are presented alone. Opened with the reply, and
// whether another draw can follow.
class UIRecruitResultPanel : public UIPanelCtrlBase {
 public:
  CHILDREN(UIRecruitPreviewItem, gridItemList, 10);
  CHILD(SceneObject, cards);
  CHILD(UIRecruitResultShowHeroCtrl, showHeroCtrl);
  CHILD(SceneObject, btnGroup);
  CHILD(SceneObject, btnGroupOnlyOk);
  CHILD(UIIconCtrl, againIcon);
  CHILD(Label, againLabel);
  CHILD(UIIconCtrl, againDiamondIcon);
  CHILD(Label, againDiamondLabel);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    auto reply = args.Get<Ptr<GC_Hero_Recruit_Msg>>(0);
    if (!reply) return Log::Error("There is no GC_Hero_Recruit_Msg");
    isOpenForRecruit_ = args.size() < 2 || args.Get<bool>(1);
    for (auto& drawn : reply->recruitHeroList)
      if (drawn.isNew && RecruitDataCenter::IsHero(drawn.isFragment)) HeroDataCenter::TellPalace(drawn.heroId);
    showing_ = Show(reply);
  }
  void _OnClose() override {
    showing_.Stop();
    UIPanelCtrlBase::_OnClose();
  }
  // While the cards still appear this only skips them, so that gifts and fates are shown before the panel closes.
  void CloseClick() override {
    if (!showing_.Running()) return UIPanelCtrlBase::CloseClick();
    showHeroCtrl->IsShowing() ? showHeroCtrl->OnSkipClick() : OnSkipClick();
  }
  void OnSkipClick() { skipped_ = true; }
  void Step() override {
    bool isCovered = !isUIActive() || UIPanelManagerGlobal::instance->IsPanelOpen(UIPanelDefine::CommonRewardPanel);
    if (Input::PointerHeld() && (showing_.Running() || isCovered || IsHasty())) hurried_ = Clock::RealTime();
  }
  void OnAgainClick() {
    if (IsHasty()) return;
    if (auto again = RecruitDataCenter::recruit->againCallback) again(false);
  }
  void OnAgainDiamondClick() {
    if (IsHasty()) return;
    auto& state = *RecruitDataCenter::recruit;
    if (state.againTenCallback)
      state.againTenCallback(false);
    else if (state.againCallback)
      state.againCallback(true);
  }

 private:
  // True just after touches that skip heroes or close a window above. The last of them mustn't buy another draw by mistake.
  bool IsHasty() const {
    constexpr double pause = 0.5;
    return Clock::RealTime() < hurried_ + pause;
  }
  Routine Show(Ptr<GC_Hero_Recruit_Msg> reply) {
    auto& drawn = reply->recruitHeroList;
    skipped_ = false;
    btnGroup->SetActive(false);
    btnGroupOnlyOk->SetActive(false);
    showHeroCtrl->Hide();
    cards->SetActive(true);
    if (!firstPlace_) firstPlace_ = gridItemList[0]->Owner().position;
    gridItemList[0]->Owner().position = drawn.size() == 1 ? glm::vec3(0) : *firstPlace_;  // a single card is centred
    if (drawn.empty()) Deal({});                                                          // removes the cards of the last draw
    for (size_t i = 0; i < drawn.size(); ++i) {
      size_t place = i % gridItemList.size();
      if (place == 0) {
        if (i > 0) co_await RealSeconds(fullSeconds);
        skipped_ = false;  // a touch only skips the cards that lie there
        Deal(std::span(drawn).subspan(i));
      }
      auto row = HeroTemplateVODataCenter::GetTemplateVO(RecruitDataCenter::HeroOf(drawn[i]));
      constexpr int plain = 2;  // an isFragment that is never presented alone
      if (row && drawn[i].isNew == 1 && drawn[i].isFragment != plain && row->showBirthAction == 1 && !skipped_) {
        cards->SetActive(false);
        showHeroCtrl->Show(drawn[i]);
        while (showHeroCtrl->IsShowing()) co_await NextFrame();
        cards->SetActive(true);
      }
      auto& card = gridItemList[place]->Owner();
      for (float shown = 0; shown < cardSeconds && !skipped_; shown += std::min(Clock::UnscaledDeltaTime(), 0.04f)) {
        card.scale = glm::vec3(shown / cardSeconds);
        co_await NextFrame();
      }
      card.scale = glm::vec3(1);
      if (skipped_) continue;
      gridItemList[place]->PlayEffect();
      co_await RealSeconds(gapSeconds);
    }
    (isOpenForRecruit_ ? btnGroup : btnGroupOnlyOk)->SetActive(true);
    OfferAgain();
    if (!HeroDataCenter::heroes->newEnabledFateList.empty() && !RoleDataCenter::isGuided())
      OpenPanel(UIPanelDefine::UIFateTriggerPanel);
    if (auto gift = RecruitDataCenter::luckyGift(); gift && reply->luckGiftCount > 0)
      ShowRewards({{gift.kind, gift.id, gift.count * reply->luckGiftCount}});
  }
  void Deal(std::span<const RecruitHeroInfo> drawn) {
    for (size_t i = 0; i < gridItemList.size(); ++i) {
      auto& card = *gridItemList[i];
      card.Owner().SetActive(i < drawn.size());
      card.Owner().scale = glm::vec3(0);
      if (i < drawn.size()) card.SetData(drawn[i]);
    }
  }
  // The prices of the next draw: one more and ten more, or the same again for the item or for diamonds.
  void OfferAgain() {
    auto& state = *RecruitDataCenter::recruit;
    auto row = PubFreeTemplateVODataCenter::GetTemplateVO(state.curPlayRectuitID);
    if (!row) return;
    using namespace RecruitTypes;
    bool isTen = row->ID == Senior10 || row->ID == Top10 || row->ID == LimitRecruitTen;
    auto one = NorvikLocalization::Get("Recruit_button_ContinueOne"), ten = NorvikLocalization::Get("Recruit_button_ContinueTen");
    if (state.againTenCallback) {
      auto price = [](int id) { return RecruitDataCenter::GetItemPrice(*PubFreeTemplateVODataCenter::GetTemplateVO(id, true)); };
      auto once = price(state.curPlayRecruitOnceID), tenTimes = price(state.curPlayRecruitTenID);
      againIcon->SetInfo(once.id, once.kind, once.count);
      againLabel->SetText(one);
      againDiamondIcon->SetInfo(tenTimes.id, tenTimes.kind, tenTimes.count);
      againDiamondLabel->SetText(ten);
    } else {
      auto price = RecruitDataCenter::GetPrice(*row, false);
      againIcon->SetInfo(price.id, price.kind, price.count);
      againLabel->SetText(isTen ? ten : one);
      againDiamondIcon->SetInfo(0, ItemKinds::Diamond, row->useDiamond);
      againDiamondLabel->SetText(isTen ? ten : one);
    }
  }

  bool isOpenForRecruit_ = true, skipped_ = false;
  double hurried_ = -1;  // when the player last touched the screen so
  std::optional<glm::vec3> firstPlace_;
  Routine showing_;
};
COMPONENT(UIRecruitResultPanel, UIPanelCtrlBase, OnSkipClick, OnAgainClick, OnAgainDiamondClick);
PANEL(UIRecruitResultPanel, UIPanelDefine::RecruitResultPanel);
