/*
 * Presents a recruitment event with a list of its heroes, their gifts, a lucky gift and a page for
 * one hero at a time. The server's message is stored and then announced, and both panels read it
 * through the functions of LimitGodHeroDataCenter. It is requested once the activity and its
 * function are both open, and again when the list panel opens. A tap on a hero in the list passes
 * the hero's id to the page, which from then on moves through the same list by index.
 */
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
#include "net/server_time.h"
#include "player/functions.h"
#include "player/go_to.h"
#include "pvp/replay/pvp_result.h"
#include "scene/game_state.h"
#include "show/display_model_manager.h"
#include "staticdata/battle/heroes.h"
#include "staticdata/battle/skills.h"
#include "staticdata/shared/function_ids.h"
#include "ui/ask_until_told.h"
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
  // The event carries no data, so the message must be stored before it.
  DynamicDataCenter::ReceiveData(EmDataType::OperationActivity_NEWLIMITRECRUIT);
}
// Checks both conditions at the time of the question, as the stored message can outlast the event.
// Otherwise the slot is empty.
ANSWERS(RecruitDataCenter::luckyGift, [] {
  auto& gift = GetLuckGiftReward();
  return IsOpen() && RoleDataCenter::IsFunctionOpened(Functions::NewLimitRecruit)
             ? RewardSlot{static_cast<EItemType>(gift.rewardKind), gift.rewardId, gift.rewardCount}
             : RewardSlot();
});
}  // namespace

int64_t GetCountDownTime() { return detail->limitGodHeroMsg.endTime - SystemDataCenter::GetServerTime(); }
const std::string& GetActivityDes() { return detail->limitGodHeroMsg.dec; }
const RewardData& GetLuckGiftReward() { return detail->limitGodHeroMsg.luckGiftReward; }
const std::vector<NewLimitRecruitHeroBean>& GetNewLimitHeroList() { return detail->limitGodHeroMsg.nsewLimitRecruitHeroList; }
// Indexes just outside the list are expected: SetHeroData uses the null result to find both ends.
// The pointer leads into the stored message, which the next one overwrites, so keep the index
// rather than the pointer.
const NewLimitRecruitHeroBean* GetRecruitHeroBeanByIndex(int index) {
  auto& heroes = GetNewLimitHeroList();
  return index >= 0 && index < std::ssize(heroes) ? &heroes[static_cast<size_t>(index)] : nullptr;
}
int GetHeroBeanIndexByHeroId(int heroId) {
  auto& heroes = GetNewLimitHeroList();
  auto hero = std::ranges::find(heroes, heroId, &NewLimitRecruitHeroBean::heroId);
  // The result 0 is also the index of the first hero, so callers can't tell an unknown id from it.
  // In an empty list even 0 leads to no hero.
  return hero == heroes.end() ? 0 : static_cast<int>(hero - heroes.begin());
}
}  // namespace LimitGodHeroDataCenter
using namespace LimitGodHeroDataCenter;

OFFERED(Functions::NewLimitRecruit, LimitGodHeroDataCenter::IsOpen());
LEADS_TO(UIPanelDefine::OperationLimitGodHeroPanel,
         [](const Args&) { return LimitGodHeroDataCenter::IsOpen() && OpenPanel(UIPanelDefine::OperationLimitGodHeroPanel); });
// The results of any recruitment show the activity's lucky gift, so its data are requested at once.
static void AskWhileOpen() {
  if (LimitGodHeroDataCenter::IsOpen() && RoleDataCenter::IsFunctionOpened(Functions::NewLimitRecruit))
    ActivityCGMessage::CG_Show_NewLimitRecruitDetail(false);
}
// The function and the activity can open in either order. Both hooks run the same check, so the
// request goes out when the second condition is met. A closing activity also runs it, but fails
// the check.
WHEN_OPENED(Functions::NewLimitRecruit, AskWhileOpen());
AT_START {
  OperationActivityDataCenter::whenActivityChanges.emplace(ActivityTypes::NEWLIMIT_RECRUIT, [](bool) { AskWhileOpen(); });
}
MESSAGES(GodRecruitGCMessage);
void GodRecruitGCMessage::CollectObservers() { On(LimitGodHeroDataCenter::RecievemsgData); }

class UILimitRecruitGodItem : public UISuperGridCell<NewLimitRecruitHeroBean> {
 public:
  CHILD(HeroPortraitCtrl, heroPortraitCtrl);
  CHILD(AwardCtrl, awardCtrl);
  void Show() override {
    auto row = HeroTemplateVODataCenter::GetTemplateVO(data.heroId);
    if (!row) return Log::Error("heroId is Wrong!");
    heroPortraitCtrl->SetPortrait(row, nullptr);
    awardCtrl->SetRewardData(data.heroGiftReward);
  }
  void OnHeroPortraitIconClick() { OpenPanel(UIPanelDefine::OperationLimitGodHeroInfoPanel, data.heroId); }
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
    // Follows before asking, so that the answer finds a listener.
    Follow(EmDataType::OperationActivity_NEWLIMITRECRUIT, &UILimitRecruitGodPanel::RefreshPanel);
    AskUntilTold(*this, [] { return ActivityCGMessage::CG_Show_NewLimitRecruitDetail(); });
  }
  void OnGoToRecruitBtnClick() { OpenPanel(UIPanelDefine::RecruitPanel); }

 private:
  void RefreshPanel() {
    luckyAwardCtrl->SetRewardData(GetLuckGiftReward());
    // The description from the server is a localization key, not the text itself.
    lblOperationTitle->SetText(Get(GetActivityDes()));
    godHeroGrid->SetInfoList(GetNewLimitHeroList(), godHero, false, true);
    remainTimeCtrl->StartCountDown(GetCountDownTime());
  }
};
COMPONENT(UILimitRecruitGodPanel, UIPanelCtrlBase, OnGoToRecruitBtnClick);
PANEL(UILimitRecruitGodPanel, UIPanelDefine::OperationLimitGodHeroPanel);

// Shows one of the activity's heroes with skills and gift. Buttons lead to the other heroes. Opened with a hero's id.
class UILimitRecruitGodHeroInfoPanel : public UIPanelCtrlBase {
 public:
  CHILD(HeroModelView, stage);
  CHILD(Label, lblHeroName);
  CHILD(HeroStarQualityCtrl, heroStar);
  CHILD(Sprite, attackTypeSprite);
  CHILD(UISuperGrid, upgradeGrid);  // the hero's skills
  TEMPLATE(HeroSkillDesCtrl, heroSkillDesCtrl);
  CHILD(SceneObject, preBtn);
  CHILD(SceneObject, nextBtn);
  CHILD(Label, rightGiftName);
  CHILD(AwardGridCtrl, awardGrid);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    // An id that isn't in the list opens the page on the first hero.
    SetHeroData(GetHeroBeanIndexByHeroId(args.Get<int>(0)));
  }
  // Needs no check of the range, because SetHeroData ignores an index without a hero.
  void OnPrevBtnClicked() { SetHeroData(index_ - 1); }
  void OnNextBtnClicked() { SetHeroData(index_ + 1); }
  void OnViewBtnClick() {
    constexpr int ofThisEvent = 2;
    auto* one = GetRecruitHeroBeanByIndex(index_);
    if (!one) return Log::Error("curHeroTmpl is null");
    // Has to precede the request, so that the wait is set up before an answer can come.
    PvpDataCenter::Await({});
    ActivityCGMessage::CG_Activity_Pvp(one->heroId, ofThisEvent);
  }

 private:
  void SetHeroData(int index) {
    auto* one = GetRecruitHeroBeanByIndex(index);
    if (!one) return;
    // Set only after the hero was found, so a step past either end keeps the current page.
    index_ = index;
    // Each arrow shows only if there is a hero on its side. With three heroes, index 0 hides the
    // left one and index 2 the right one.
    preBtn->SetActive(GetRecruitHeroBeanByIndex(index - 1));
    nextBtn->SetActive(GetRecruitHeroBeanByIndex(index + 1));
    auto hero = HeroTemplateVODataCenter::GetTemplateVO(one->heroId);
    // The arrows are already set here, so the player can still move on from a hero without a
    // template.
    if (!hero) return Log::Error("heroId is Wrong!");
    lblHeroName->SetText(Get(hero->nameType));
    heroStar->SetStar(hero->star);
    stage->Show(hero);
    // Only the last digit of the type chooses the icon: 23 counts as 3.
    MUtils::GetHeroTypeIconName(hero->heroType % 10, attackTypeSprite);
    std::vector<HeroSkillInfo> skills;
    // A hero without a row of skills gets an empty list, and ids of 0 or less are skipped.
    if (auto known = HeroSkillTemplateVODataCenter::GetTemplateVO(hero->heroID))
      for (int id : known->skillPVP)
        if (id > 0) skills.push_back(HeroSkillInfo::OfSkill(id));
    upgradeGrid->SetInfoList(skills, heroSkillDesCtrl, true, true);
    auto& gift = one->heroGiftReward;
    auto contents = InGiftBag(gift.rewardId);
    rightGiftName->SetText(GetCommonItemInfo(gift).myName);
    // A gift that is a bag is shown as its contents, under the bag's own name. Any other gift has
    // no contents and is shown as itself.
    awardGrid->ShowAwards(contents.empty() ? Rewards{gift} : contents);
  }
  int index_ = 0;
};
COMPONENT(UILimitRecruitGodHeroInfoPanel, UIPanelCtrlBase, OnPrevBtnClicked, OnNextBtnClicked, OnViewBtnClick);
PANEL(UILimitRecruitGodHeroInfoPanel, UIPanelDefine::OperationLimitGodHeroInfoPanel);
