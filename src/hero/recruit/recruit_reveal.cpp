#include "hero/recruit/recruit_reveal.h"

#include "core/format.h"
#include "core/localization.h"
#include "engine/clock.h"
#include "hero/hero_sharing.h"
#include "hero/recruit/recruit_data_center.h"
#include "staticdata/static_data_center.h"
#include "ui/audio_mgr.h"

using NorvikLocalization::Get;

COMPONENT(UIRecruitResultHeroInfo, Component);
COMPONENT(UIRecruitResultShowHeroCtrl, Component, OnSkipClick, OnShareClick);

namespace {
constexpr float leastShowSeconds = 3, skipAfterSeconds = 1;
}  // namespace

void UIRecruitResultHeroInfo::SetInfo(int heroId) {
  auto row = HeroTemplateVODataCenter::GetTemplateVO(heroId);
  if (!row) return;
  constexpr const char* ribbons[] = {"", "jgyxzs_mingzibg_img", "jgyxzs_mingzibg_img1", "jgyxzs_mingzibg_img2"};
  bool isKnown = row->heroQuality >= 0 && row->heroQuality < std::ssize(ribbons);
  qualityBg->spriteName = ribbons[isKnown ? row->heroQuality : 0];
  qualityBg->Owner().SetActive(!qualityBg->spriteName.empty());
  heroNameValue->SetText(MUtils::GetHeroQualityColor(0) + Get(row->nameType) + "[-]");
  MUtils::SetHeroCampIcon(row->campType, heroCamp);
  star4effect->SetActive(row->star == 40000);
  star5effect->SetActive(row->star > 40000);
  showing_.Stop();
  showing_ = ShowStars(row->star);
}
Routine UIRecruitResultHeroInfo::ShowStars(int star) {
  heroStar->Owner().SetActive(false);
  if (star >= 40000) co_await RealSeconds(0.3f);
  heroStar->Owner().SetActive(true);
  heroStar->SetStar(star);
}

void UIRecruitResultShowHeroCtrl::Show(const RecruitHeroInfo& info) {
  heroId = RecruitDataCenter::HeroOf(info), canSkip = false;
  auto row = HeroTemplateVODataCenter::GetTemplateVO(heroId);
  if (!row) return;
  Owner().SetActive(true);
  showSeconds_ = leastShowSeconds;
  heroModel->onEntered = [this](float seconds) { showSeconds_ = std::max(leastShowSeconds, seconds); };
  heroModel->Show(row, 0, EmModelDisplayType::RecruitModelDisplayInfo);
  (row->heroQuality >= 3 ? rareEffect : normalEffect)->Play();
  shareBtn->SetActive(row->star >= StaticDataCenter::GetConstVO()->hero.showShareButton);
  clickToSkipTip->SetActive(false);
  resultHeroInfo->Owner().SetActive(false);
  activityObj->SetActive(info.heroGift.rewardKind != 0);
  if (info.heroGift.rewardKind != 0) {
    auto gift = GetCommonItemInfo(info.heroGift.rewardKind, info.heroGift.rewardId);
    activityTip->SetText(Str(MUtils::Format(Get("NewLimitHeroGetGiftTip"), gift.myName), " x", info.heroGift.rewardCount));
    activityAward->SetInfo(info.heroGift.rewardId, info.heroGift.rewardKind, info.heroGift.rewardCount);
  }

  AudioMgr::PlaySound(AudioMgr::AUDIOID_RECRUIT_GETGREETONE);
  showing_.Stop();
  showing_ = Play();
}
void UIRecruitResultShowHeroCtrl::Hide() {
  showing_.Stop();
  Owner().SetActive(false);
}

Routine UIRecruitResultShowHeroCtrl::Play() {
  double began = Clock::RealTime();
  float untilName = static_cast<float>(StaticDataCenter::GetConstVO()->hero.heromodelshowtime) / 10000;
  while (Clock::RealTime() - began < showSeconds_ + 1) {
    bool isNameDue = Clock::RealTime() - began >= showSeconds_ * untilName;
    if (isNameDue && !resultHeroInfo->Owner().ActiveSelf())
      resultHeroInfo->Owner().SetActive(true), resultHeroInfo->SetInfo(heroId);
    canSkip = Clock::RealTime() - began > skipAfterSeconds;
    clickToSkipTip->SetActive(canSkip);
    co_await NextFrame();
  }
  Hide();
}

void UIRecruitResultShowHeroCtrl::OnShareClick() {
  if (auto hero = HeroDataCenter::GetHeroDataByHeroId(heroId)) SystemDataCenter::ShareHero(hero->heroServerData->key, true);
}
