/*
 * Lets the player put heroes on the places of a quest and send them off. The choice lives in
 * heroKeys_: taps and the automatic choice change it, and UpdateUI then redraws the places, the
 * conditions and the list of heroes from it. For a quest that isn't ready, the places are filled
 * from the quest's own hero ids instead. Most methods read row_ without a check, so _OnOpen stops
 * early when the quest has no row.
 */
#include "core/localization.h"
#include "core/notices.h"
#include "core/quality.h"
#include "core/text.h"
#include "core/time.h"
#include "hero/bag/bottom_tabs.h"
#include "hero/hero_item_info.h"
#include "hero/lineup/choose_hero_item.h"
#include "pve/tavern/condition_item.h"
#include "pve/tavern/ids.h"
#include "ui/awards.h"
#include "ui/countdown.h"
#include "ui/panel.h"
#include "ui/tabs.h"

using namespace TavernQuestDataCenter;
using NorvikLocalization::Get;

// A place for a hero on a quest. A taken place has a background.
class UIChooseHeroItemForTavern : public UIChooseHeroItem {
 public:
  CHILD(SceneObject, heroIconBg);
  void Show() override {
    UIChooseHeroItem::Show();
    heroIconBg->SetActive(data.heroKey != 0);
  }
};
COMPONENT(UIChooseHeroItemForTavern, UIChooseHeroItem);

// The choice of the heroes who go on a quest. Opened with the quest; while it runs, only shows the heroes who are away.
class TavernQuestFomationPanel : public UIPanelCtrlBase {
 public:
  CHILD(UICountDownTimer, totalTimeLbl);
  CHILD(AwardCtrl, rewardIcon);
  CHILD(UISuperGrid, upFormationGrid);
  TEMPLATE(UIChooseHeroItemForTavern, upItem);
  CHILD(UISuperGrid, conditionGrid);
  TEMPLATE(TavernConditionItem, conditionItem);
  CHILD(SceneObject, beginBtn);
  CHILD(SceneObject, onkeyBtn);
  CHILD(SceneObject, downRoot);  // the heroes who can go; a tap on an empty place shows them
  CHILD(SceneObject, downTip);   // tells the player to tap, until the heroes are shown
  CHILD(UISuperGrid, downFormationGrid);
  TEMPLATE(UIChooseHeroItem, downItem);
  CHILD(UITabCtrl, tab);  // filters the heroes by camp

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    quest_ = args.Get<TavernQuestBean>(0);
    row_ = TavernQuestTemplateVODataCenter::GetTemplateVO(quest_.questID, true);
    rewardIcon->Owner().SetActive(static_cast<bool>(row_));
    if (!row_) return ShowNothing();
    if (auto reward = TavernRewardsTemplateVODataCenter::GetTemplateVO(quest_.rewardId, true))
      rewardIcon->SetRewardData({reward->item.kind, reward->item.id, reward->item.count});
    auto star = TavernStarTemplateVODataCenter::GetTemplateVO(quest_.starId, true);
    // A quest under way counts down to its end, while a ready one shows how long it would take.
    // finishTime is in milliseconds, hence the division.
    if (!IsReady())
      totalTimeLbl->StartCountDown(quest_.state == TQS_Complete ? 0 : quest_.endTime.Left());
    else
      totalTimeLbl->SetText(MUtils::GetHour(star ? star->finishTime / 1000 : 0));
    for (auto& button : {beginBtn, onkeyBtn}) button->SetActive(IsReady());
    // Has to be cleared before ShowHeroList, because the tip shown there depends on how full the
    // board is.
    heroKeys_ = {};
    ShowHeroList(false);
    std::vector<UITabCtrl::Tab> camps;
    for (int camp = 1; camp <= 5; ++camp) camps.push_back({MUtils::GetCampName(camp)});
    tab->SetTabs(camps);
    tab->CancleAllCheck();
    // 0 means that no camp is chosen, since the tabs stand for camps 1 to 5.
    camp_ = 0;
    upFormationGrid->SetCallBackFunction(this, &TavernQuestFomationPanel::OnFormationUpClicked);
    downFormationGrid->SetCallBackFunction(this, &TavernQuestFomationPanel::OnFormationDownClicked);
    UpdateUI(true);
  }
  void OnFormationUpClicked(UIChooseHeroItem* item) {
    if (!IsReady()) return;
    // An empty place opens or closes the list of heroes, and a taken one is freed below.
    if (item->data.heroKey == 0) return OnClickHeroListBtn();
    // The others keep their places: {11, 12, 13, 0} without 12 becomes {11, 0, 13, 0}, and the
    // next hero chosen goes into the gap.
    std::ranges::replace(heroKeys_, item->data.heroKey, 0);
    UpdateUI();
  }
  void OnFormationDownClicked(UIChooseHeroItem* item) {
    auto key = item->data.heroKey;
    // A hero can't be put on the board twice. While fewer than needHeroCount places are taken, the
    // first free one is always among those that are shown.
    if (BoardFull() || std::ranges::count(heroKeys_, key) > 0) return;
    *std::ranges::find(heroKeys_, 0) = key;
    UpdateUI();
  }
  void OnClickHeroListBtn() { ShowHeroList(!downRoot->ActiveSelf()); }
  void OnClickFilterCampBtn() { tab->Owner().SetActive(!tab->Owner().ActiveSelf()); }
  void OnTabSelected(int index) {
    camp_ = ToggleFilter(*tab, camp_, index + 1);
    UpdateMyHeros(true);
  }
  void OnClickOnKeyBtn() {
    if (!row_) return;
    // Replaces whatever the player had chosen. A choice that can't meet all conditions still stays
    // on the board, together with the tip.
    heroKeys_ = ChooseFor(*row_);
    UpdateUI();
    if (!CanGo()) Tip("TavernConditionNotEnough");
  }
  void OnClickBeginBtn() {
    if (!CanGo()) return Tip("TavernConditionNotEnough");
    AcceptQuest(quest_.id, {heroKeys_.begin(), heroKeys_.end()});
    CloseClick();
  }

 private:
  void ShowNothing() {  // for a quest that the tables don't know
    totalTimeLbl->StopCountDown();
    totalTimeLbl->SetText("");
    for (auto& part : {beginBtn, onkeyBtn, downRoot, downTip}) part->SetActive(false);
    upFormationGrid->SetInfoList(std::vector<ItemInfo>(), upItem);
    conditionGrid->SetInfoList(std::vector<ConditionInfo>(), conditionItem);
  }
  bool IsReady() const { return quest_.state == TQS_Ready; }
  void ShowHeroList(bool shows) {
    downRoot->SetActive(shows);
    ShowTip();
  }
  void ShowTip() { downTip->SetActive(!downRoot->ActiveSelf() && IsReady() && !BoardFull()); }
  bool BoardFull() const { return std::ssize(heroKeys_) - std::ranges::count(heroKeys_, 0) >= row_->needHeroCount; }
  // Both tests are needed: one hero can meet several conditions, so all may be met while places
  // are still free. Answer writes into a local copy here, so the grid doesn't change.
  bool CanGo() {
    auto conditions = ConditionsOf(*row_);
    return Answer(conditions, heroKeys_) && BoardFull();
  }
  // The quest only tells the kinds of its heroes, and the player may have several heroes of a kind.
  ItemInfo WhoIsAway(size_t place) const {
    // Finds the hero for one place by counting equal kinds before it. With kinds {7, 9, 7}, place
    // 2 has one earlier 7, so the first hero of kind 7 on this quest is passed over and the second
    // is returned.
    auto& kinds = quest_.tavernQuestHeroIdList;
    if (place >= kinds.size()) return {};
    auto before = std::count(kinds.begin(), kinds.begin() + static_cast<ptrdiff_t>(place), kinds[place]);
    for (auto& hero : HeroDataCenter::GetHerosByHeroId(kinds[place]))
      if (hero->heroServerData->tavernQuestId == quest_.id && before-- == 0)
        return MUtils::MakeItemInfo(hero->heroServerData->key);
    // If no hero of the player matches, the place shows the plain hero of that kind.
    return MUtils::MakeItemInfoByID(kinds[place], ItemKinds::Hero);
  }
  void UpdateUI(bool fromTop = false) {
    std::vector<ItemInfo> slots;
    for (int i = 0; i < std::min<int>(row_->needHeroCount, std::ssize(heroKeys_)); ++i) {
      slots.push_back(IsReady() ? MUtils::MakeItemInfo(heroKeys_[i]) : WhoIsAway(static_cast<size_t>(i)));
      slots.back().showType = ItemInfo::ST_All;
      slots.back().ignoreLock = true;
    }
    upFormationGrid->SetInfoList(slots, upItem);
    auto conditions = ConditionsOf(*row_);
    // Answer notes in each condition who meets it, so it has to run before the grid gets the list.
    // While the quest isn't ready, the keys stay 0.
    if (IsReady()) Answer(conditions, heroKeys_);
    conditionGrid->SetInfoList(conditions, conditionItem);
    ShowTip();
    UpdateMyHeros(fromTop);
  }
  void UpdateMyHeros(bool fromTop) {
    auto heroes = HeroDataCenter::GetHeroData(camp_);
    HeroDataCenter::Sort(heroes, HeroListSortType::SortByPower);
    std::vector<ItemInfo> items;
    for (auto& hero : heroes) {
      // Heroes who are away on any quest are left out, whereas those already on this board stay in
      // the list and are marked.
      if (hero->heroServerData->tavernQuestId > 0) continue;
      auto info = MUtils::MakeItemInfo(hero->heroServerData->key);
      info.isOnFormation = std::ranges::count(heroKeys_, info.heroKey) > 0;
      info.ignoreLock = true;
      info.showType = ItemInfo::ST_All;
      items.push_back(info);
    }
    downFormationGrid->SetInfoList(items, downItem, false, fromTop);
  }
  TavernQuestBean quest_;
  Row<TavernQuestTemplateVO> row_;
  // Keys in the order of the places, with 0 for a free one. It stays all zeros while the quest
  // isn't ready.
  Board heroKeys_{};
  int camp_ = 0;
};
COMPONENT(TavernQuestFomationPanel, UIPanelCtrlBase, OnFormationUpClicked, OnFormationDownClicked, OnClickHeroListBtn,
          OnClickFilterCampBtn, OnTabSelected, OnClickOnKeyBtn, OnClickBeginBtn);
PANEL(TavernQuestFomationPanel, UIPanelDefine::TavernQuestFomationPanel);
