#include "commerce/gifts/god_recruit.h"

#include "battle/duel/pvp_data_center.h"
#include "city/function_button.h"
#include "city/ids.h"
#include "commerce/activity/activity_requests.h"
#include "commerce/activity/activity_views.h"
#include "commerce/gifts/gift_bag.h"
#include "commerce/gifts/ids.h"
#include "core/localization.h"
#include "core/per_player.h"
#include "core/quality.h"
#include "core/text.h"
#include "hero/hero_list_items.h"
#include "hero/hero_portrait.h"
#include "hero/recruit/recruit_data_center.h"
#include "net/data_bus.h"
#include "player/functions.h"
#include "player/go_to.h"
#include "pvp/replay/pvp_result.h"
#include "scene/game_state.h"
#include "show/display_model_manager.h"
#include "staticdata/battle/heroes.h"
#include "staticdata/battle/skills.h"
#include "staticdata/shared/function_ids.h"
#include "ui/ids.h"
#include "ui/panel.h"

using NorvikLocalization::Get;

namespace LimitGodHeroDataCenter {
namespace {
struct Detail {
  GC_Show_NewLimitRecruitDetail_Msg limitGodHeroMsg;
};
PerPlayer<Detail> detail;
bool IsOpen() { return OperationActivityDataCenter::IsActivityOpen(ActivityTypes::NEWLIMIT_RECRUIT); }

void RecievemsgData(const GC_Show_NewLimitRecruitDetail_Msg& message) {
  detail->limitGodHeroMsg = message;
  DynamicDataCenter::ReceiveData(EmDataType::OperationActivity_NEWLIMITRECRUIT);
}
[[maybe_unused]] const bool tellsGift = (
    RecruitDataCenter::luckyGift =
        [] {
          auto& gift = detail->limitGodHeroMsg.luckGiftReward;
          return IsOpen() ? RewardSlot{static_cast<EItemType>(gift.rewardKind), gift.rewardId, gift.rewardCount} : RewardSlot();
        },
    true);
}  // namespace
}  // namespace LimitGodHeroDataCenter
using LimitGodHeroDataCenter::detail;

OFFERED(Functions::NewLimitRecruit, LimitGodHeroDataCenter::IsOpen());
LEADS_TO(UIPanelDefine::OperationLimitGodHeroPanel, [](const Args&) {
  return LimitGodHeroDataCenter::IsOpen() && UIPanelManagerLocal::instance->OpenPanel(UIPanelDefine::OperationLimitGodHeroPanel);
});
WHEN_OPENED(Functions::NewLimitRecruit, ActivityCGMessage::CG_Show_NewLimitRecruitDetail(false));
MESSAGES(GodRecruitGCMessage);
void GodRecruitGCMessage::CollectObservers() { On(10033, LimitGodHeroDataCenter::RecievemsgData); }

class UILimitRecruitGodItem : public UISuperGridCell<NewLimitRecruitHeroBean> {
 public:
  CHILD(HeroPortraitCtrl, heroPortraitCtrl);
  CHILD(AwardCtrl, awardCtrl);
  void Show() override {
    if (auto row = HeroTemplateVODataCenter::GetTemplateVO(data.heroId)) heroPortraitCtrl->SetPortrait(row, nullptr);
    awardCtrl->SetRewardData(data.heroGiftReward);
  }
  void OnHeroPortraitIconClick() {
    UIPanelManagerLocal::instance->OpenPanel(UIPanelDefine::OperationLimitGodHeroInfoPanel, Args::Of(data.heroId));
  }
};
COMPONENT(UILimitRecruitGodItem, UISuperGridItemCtrl, OnHeroPortraitIconClick);

class UILimitRecruitGodPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, godHeroGrid);
  TEMPLATE(UILimitRecruitGodItem, godHero);
  CHILD(UICountDownTimer, remainTimeCtrl);
  CHILD(Label, lblOperationTitle);
  CHILD(AwardCtrl, luckyAwardCtrl);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    Follow(EmDataType::OperationActivity_NEWLIMITRECRUIT, &UILimitRecruitGodPanel::RefreshPanel);
    ActivityCGMessage::CG_Show_NewLimitRecruitDetail();
  }
  void OnGoToRecruitBtnClick() { uimgr->OpenPanel(UIPanelDefine::RecruitPanel); }

 private:
  void RefreshPanel() {
    auto& told = detail->limitGodHeroMsg;
    luckyAwardCtrl->SetRewardData(told.luckGiftReward);
    lblOperationTitle->SetText(Get(told.dec));
    godHeroGrid->SetInfoList(told.nsewLimitRecruitHeroList, godHero);
    remainTimeCtrl->SetShowTimeFunc(UIOperationActivityTemplate::ShowTimeLabel);
    remainTimeCtrl->CountDownTo(told.endTime);
  }
};
COMPONENT(UILimitRecruitGodPanel, UIPanelCtrlBase, OnGoToRecruitBtnClick);
PANEL(UILimitRecruitGodPanel, UIPanelDefine::OperationLimitGodHeroPanel);

// One of the heroes after the other: who it is, what it can, and what comes with it. Opened with the first one's id.
class UILimitRecruitGodHeroInfoPanel : public UIPanelCtrlBase {
 public:
  CHILD(HeroModelView, stage);
  CHILD(Label, lblHeroName);
  CHILD(HeroStarQualityCtrl, heroStar);
  CHILD(Sprite, attackTypeSprite);
  CHILD(UISuperGrid, upgradeGrid);  // its skills
  TEMPLATE(HeroSkillDesCtrl, heroSkillDesCtrl);
  CHILD(SceneObject, preBtn);
  CHILD(SceneObject, nextBtn);
  CHILD(Label, rightGiftName);
  CHILD(AwardGridCtrl, awardGrid);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    auto& heroes = Heroes();
    auto wanted = std::ranges::find(heroes, args.Get<int>(0), &NewLimitRecruitHeroBean::heroId);
    SetHeroData(wanted == heroes.end() ? 0 : wanted - heroes.begin());
  }
  void OnPrevBtnClicked() { SetHeroData(index_ - 1); }
  void OnNextBtnClicked() { SetHeroData(index_ + 1); }
  void OnViewBtnClick() {
    constexpr int ofThisEvent = 2;
    if (Heroes().empty()) return;
    PvpDataCenter::Await({.wayBack = Main::BackTo(UIPanelDefine::OperationLimitGodHeroPanel)});
    ActivityCGMessage::CG_Activity_Pvp(Heroes()[static_cast<size_t>(index_)].heroId, ofThisEvent);
  }

 private:
  static const std::vector<NewLimitRecruitHeroBean>& Heroes() { return detail->limitGodHeroMsg.nsewLimitRecruitHeroList; }
  void SetHeroData(std::ptrdiff_t index) {
    if (index < 0 || index >= std::ssize(Heroes())) return;
    index_ = index;
    preBtn->SetActive(index > 0);
    nextBtn->SetActive(index + 1 < std::ssize(Heroes()));
    auto& one = Heroes()[static_cast<size_t>(index)];
    auto hero = HeroTemplateVODataCenter::GetTemplateVO(one.heroId);
    if (!hero) return;
    lblHeroName->SetText(Get(hero->nameType));
    heroStar->SetStar(hero->star);
    stage->Show(hero);
    MUtils::GetHeroTypeIconName(hero->heroType % 10, attackTypeSprite);
    std::vector<HeroSkillInfo> skills;
    if (auto known = HeroSkillTemplateVODataCenter::GetTemplateVO(hero->heroID))
      for (int id : known->skillPVP)
        if (id > 0) skills.push_back({.skillId = id});
    upgradeGrid->SetInfoList(skills, heroSkillDesCtrl, true, true);
    auto& gift = one.heroGiftReward;
    auto contents = InGiftBag(gift.rewardId);
    rightGiftName->SetText(GetCommonItemInfo(gift).myName);
    awardGrid->ShowAwards(contents.empty() ? Rewards{gift} : contents);
  }
  std::ptrdiff_t index_ = 0;
};
COMPONENT(UILimitRecruitGodHeroInfoPanel, UIPanelCtrlBase, OnPrevBtnClicked, OnNextBtnClicked, OnViewBtnClick);
PANEL(UILimitRecruitGodHeroInfoPanel, UIPanelDefine::OperationLimitGodHeroInfoPanel);
