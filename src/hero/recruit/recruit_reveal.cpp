/*
 * Plays the timed reveal of a recruited hero: an effect, then the model, then name and stars. Show
 * fills the widgets and starts Play, a routine that compares the clock with a few moments each
 * frame and switches objects on when they are due. Play hands the name part to SetInfo, whose own
 * routine Appear staggers it. An object's active state doubles as the record of progress, so Show
 * has to switch the objects off before Play starts. Play ends with Hide, which a tap can also
 * call.
 */
#include "hero/recruit/recruit_reveal.h"

#include "core/format.h"
#include "core/localization.h"
#include "engine/clock.h"
#include "hero/hero_sharing.h"
#include "hero/recruit/recruit_data_center.h"
#include "player/functions.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/static_data_center.h"
#include "ui/anim_center.h"
#include "ui/audio_mgr.h"
#include "ui/panel.h"

using NorvikLocalization::Get;

COMPONENT(UIRecruitResultHeroInfo, Component);
COMPONENT(UIRecruitResultShowHeroCtrl, Component, OnSkipClick, OnShareClick);

namespace {
constexpr float effectSeconds = 0.8f;  // before the hero is seen
constexpr float usualEntrance = 2.5f, skipAfterSeconds = 1;
}  // namespace

void UIRecruitResultHeroInfo::SetInfo(int heroId) {
  auto row = HeroTemplateVODataCenter::GetTemplateVO(heroId);
  if (!row) return;
  constexpr const char* ribbons[] = {"", "jgyxzs_mingzibg_img", "jgyxzs_mingzibg_img1", "jgyxzs_mingzibg_img2"};
  bool isKnown = row->heroQuality >= 0 && row->heroQuality < std::ssize(ribbons);
  // A quality outside 0 to 3 takes entry 0, so the index stays inside the array. Appear reads this
  // sprite name and must start after it is set.
  qualityBg->spriteName = ribbons[isKnown ? row->heroQuality : 0];
  heroNameValue->SetText(MUtils::GetHeroQualityColor(0) + Get(row->nameType) + "[-]");
  MUtils::SetHeroCampIcon(row->campType, heroCamp);
  showing_ = Appear(row->star);
}
Routine UIRecruitResultHeroInfo::Appear(int star) {
  constexpr int fourStars = 40000;
  auto name = {&qualityBg->Owner(), &heroNameValue->Owner(), &heroCamp->Owner()};
  for (auto* part : name) part->SetActive(false);
  heroStar->Owner().SetActive(false);
  for (auto& light : {saoguang4star, saoguang5star, star4effect, star5effect}) light->Stop();
  // With 50000 the name comes after 0.2 + 0.5 = 0.7 seconds and the stars 0.3 later. Below 40000
  // nothing waits.
  if (star >= fourStars) {
    co_await RealSeconds(0.2f);
    (star == fourStars ? saoguang4star : saoguang5star)->Play();
    co_await RealSeconds(0.5f);
  }
  for (auto* part : name) part->SetActive(true);
  // Takes the ribbon back out when it has no picture, as the loop above switched on all three
  // parts.
  qualityBg->Owner().SetActive(!qualityBg->spriteName.empty());
  if (star >= fourStars) co_await RealSeconds(0.3f);
  heroStar->Owner().SetActive(true);
  heroStar->SetStar(star);
  if (star >= fourStars) (star == fourStars ? star4effect : star5effect)->Play();
}

void UIRecruitResultShowHeroCtrl::Show(const RecruitHeroInfo& info) {
  heroId = RecruitDataCenter::HeroOf(info);
  canSkip = isShared_ = false;
  auto row = HeroTemplateVODataCenter::GetTemplateVO(heroId);
  if (!row) return;
  heroModel->Owner().SetActive(false);
  Owner().SetActive(true);
  // The default goes in before the model is asked for, so that it can't overwrite a length
  // reported through onEntered.
  entrance_ = usualEntrance;
  heroModel->onEntered = [this](float seconds) { entrance_ = seconds; };
  heroModel->Show(row, 0, EmModelDisplayType::RecruitModelDisplayInfo);
  (row->heroQuality >= 3 ? rareEffect : normalEffect)->Play();
  shareBtn->SetActive(row->star >= StaticDataCenter::GetConstVO()->hero.showShareButton);
  clickToSkipTip->SetActive(false);
  resultHeroInfo->Owner().SetActive(false);
  activityObj->SetActive(info.heroGift.rewardKind != 0);
  if (info.heroGift.rewardKind != 0) {
    auto gift = GetCommonItemInfo(info.heroGift.rewardKind, info.heroGift.rewardId);
    activityTip->SetText(Str(Get("NewLimitHeroGetGiftTip", gift.myName), " x", info.heroGift.rewardCount));
    activityAward->SetInfo(info.heroGift.rewardId, info.heroGift.rewardKind, info.heroGift.rewardCount);
  }

  AudioMgr::PlaySound(AudioMgr::AUDIOID_RECRUIT_GETGREETONE);
  showing_ = Play();
}
void UIRecruitResultShowHeroCtrl::Hide() {
  showing_.Stop();
  Owner().SetActive(false);
}

Routine UIRecruitResultShowHeroCtrl::Play() {
  // Time is counted from the model's appearance: seen starts at -0.8 and reaches 0 when the effect
  // has had its time.
  double enters = Clock::RealTime() + effectSeconds;
  // A share of the entrance in ten-thousandths: 5000 gives 0.5, so with an entrance of 2.5 seconds
  // the name comes at 1.25.
  float untilName = static_cast<float>(StaticDataCenter::GetConstVO()->hero.heromodelshowtime) / 10000;
  // Reads entrance_ anew each frame, so a late report still counts. With 2.5 it ends 3.5 seconds
  // after the model appears, unless the hero was shared.
  for (double seen = -effectSeconds; isShared_ || seen < entrance_ + 1; seen = Clock::RealTime() - enters) {
    // The check for an inactive model makes this happen once, the sound included.
    if (seen >= 0 && !heroModel->Owner().ActiveSelf()) {
      heroModel->Owner().SetActive(true);
      DisplayModelManager::PlayHeroBornSound(heroId);
    }
    if (seen >= entrance_ * untilName && !resultHeroInfo->Owner().ActiveSelf()) {
      resultHeroInfo->Owner().SetActive(true);
      resultHeroInfo->SetInfo(heroId);
    }
    // Counted from the start of the effect: 1 second there is 0.2 seconds after the model appears.
    if (!canSkip && seen + effectSeconds > skipAfterSeconds) {
      canSkip = true;
      UIAnimCenter::StartAnim(this, clickToSkipTip, 0, 1, CurveMethod::Alpha_EaseIn, 0.3f);
    }
    co_await NextFrame();
  }
  Hide();
}

void UIRecruitResultShowHeroCtrl::OnShareClick() {
  auto hero = HeroDataCenter::GetHeroDataByHeroId(heroId);
  if (!hero) return;
  isShared_ = SystemDataCenter::CanShare();
  constexpr int depthOfScreens = 10;  // the results lie higher, and would cover the chat
  if (isShared_) Owner().GetInParents<UIPanelCtrlBase>()->panel()->depth = depthOfScreens;
  SystemDataCenter::ShareHero(hero->heroServerData->key, true);
}
