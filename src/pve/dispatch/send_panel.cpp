/*
 * Lets the player fill a room's places with heroes, by hand or automatically, add a speed-up and
 * send them off. The choice lives in sent_ and speedUp_ alone: each handler changes these and then
 * has the display rebuilt from them. The panel doesn't close itself after sending;
 * ReceiveOnHookOrUseItemData closes it when the server's answer arrives, so a refused request
 * leaves the choice standing.
 */
#include <numeric>

#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "core/time.h"
#include "hero/hero_item_info.h"
#include "hero/hero_queries.h"
#include "hero/lineup/choose_hero_item.h"
#include "player/role_data_center.h"
#include "pve/dispatch/dispatch_rooms.h"
#include "pve/dispatch/ids.h"
#include "pve/dispatch/speed_up.h"
#include "pve/tavern/condition_item.h"
#include "ui/panel.h"

using namespace ZudadevOnHookDataCenter;
using NorvikLocalization::Get;
using TavernQuestDataCenter::ConditionInfo;

// The choice of the heroes who go into a room. Opened with the room's id.
class ZudadevOnHookFormationPanel : public UIPanelCtrlBase {
 public:
  // The number of places drawn; how many of them can be used is the room's maximum, which is the
  // size of sent_.
  static constexpr int places = 8;
  CHILD(Label, starLabel);
  CHILD(Label, totalTimeLabel);
  CHILD(UISuperGrid, upGrid);
  TEMPLATE(UIChooseHeroItem, upItem);
  CHILD(UISuperGrid, conditionGrid);
  TEMPLATE(TavernConditionItem, conditionItem);
  CHILD(UISuperGrid, downGrid);
  TEMPLATE(UIChooseHeroItem, downItem);
  CHILDREN(ZudadevOnHookSpeedUp, speedUps, 2);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    room_ = elegyAutoHouseTemplateVODataCenter::GetTemplateVO(args.Get<int>(0), true);
    if (!room_) return;
    sent_.assign(static_cast<size_t>(room_->maximum), 0);
    speedUp_ = 0;
    totalTimeLabel->SetText(MUtils::GetHourMinuteSecondString(room_->totalTime));
    upGrid->SetCallBackFunction(this, &ZudadevOnHookFormationPanel::OnFormationUpClicked);
    downGrid->SetCallBackFunction(this, &ZudadevOnHookFormationPanel::OnFormationDownClicked);
    UpdateData(true);
  }
  void OnFormationUpClicked(UIChooseHeroItem* item) {
    if (item->data.heroKey == 0) return;
    // Leaves a gap instead of closing up, so the other heroes keep their places. Send fills the
    // first gap again.
    std::ranges::replace(sent_, item->data.heroKey, 0);
    UpdateData();
  }
  void OnFormationDownClicked(UIChooseHeroItem* item) {
    auto hero = HeroDataCenter::GetHeroDataByHeroKey(item->data.heroKey);
    if (!hero) return;
    if (!IsFree(*hero)) return Tip("elegyAutoTipsClient6");
    // A second tap takes the hero out again. The upper grid's handler can do it, because it needs
    // only the heroKey.
    if (IsSent(*hero)) return OnFormationUpClicked(item);
    if (!Send(*hero)) return Tip("Auto_battleTeamFull_tips");
    UpdateData();
  }
  void OnClickOneKeyDispatch() {
    auto before = sent_;
    std::ranges::fill(sent_, 0);
    auto heroes = MUtils::SortHeroList(HeroDataCenter::GetAllHero());
    // Busy heroes must go before the stars are collected, because WhoAnswers returns positions in
    // stars that are used as positions in heroes.
    std::erase_if(heroes, [](auto& hero) { return !IsFree(*hero); });
    std::vector<int> stars;
    for (auto& hero : heroes) stars.push_back(hero->heroTmpl->star);
    for (int hero : WhoAnswers(room_->heroStarNum, stars))
      if (hero >= 0) Send(*heroes[hero]);
    // Tops up in list order until the total is reached. The sum is taken anew for each hero, since
    // each Send changes it.
    for (auto& hero : heroes)
      if (auto has = Stars(); std::accumulate(has.begin(), has.end(), 0) < room_->totalStarNum && !IsSent(*hero)) Send(*hero);
    if (!WillDo(*room_, Stars())) {  // if any heroes are enough for the room, those with the most stars are
      // Example in whole stars: two places, one demand of 3, a total of 9 and heroes with 3, 5 and
      // 5. The first attempt takes the 3 and one 5, which makes 8 with no place left; the
      // strongest two make 10 and also meet the demand.
      std::ranges::fill(sent_, 0);
      std::ranges::stable_sort(heroes, std::greater<>(), [](auto& hero) { return hero->heroTmpl->star; });
      for (auto& hero : heroes) Send(*hero);
    }
    if (!WillDo(*room_, Stars())) {
      // Even the strongest heroes are not enough, so the player's own choice comes back.
      sent_ = before;
      Tip("elegyAutoTipsClient4");
    }
    UpdateData();
  }
  void OnClickOnHook() {
    if (!WillDo(*room_, Stars())) return Tip("elegyAutoTipsClient5");
    ElegyCGMessage::CG_Elegy_Auto_Start({.houseId = room_->ID, .heroIdList = sent_, .useItemType = speedUp_})
        .IfRefused(LookAgain);
  }
  // Rows count from 1 and the array from 0. Tapping the chosen row again removes it; another row
  // is set only when Choose calls back.
  void OnClickSpeedUp(int row) {
    if (speedUp_ == row) return SetSpeedUp(0);
    speedUps[static_cast<size_t>(row - 1)]->Choose([this, row] { SetSpeedUp(row); });
  }

 private:
  static bool IsFree(const HeroData& hero) { return hero.heroServerData->elegyAutoId == 0; }
  bool IsSent(const HeroData& hero) const { return std::ranges::count(sent_, hero.heroServerData->key) > 0; }
  // Doesn't look for duplicates, so callers must make sure that the hero isn't in sent_ yet. False
  // means that all places are taken.
  bool Send(const HeroData& hero) {
    auto place = std::ranges::find(sent_, 0);
    if (place == sent_.end()) return false;
    *place = hero.heroServerData->key;
    return true;
  }
  // Skips empty places and heroes who can't be found, so the result may be shorter than sent_ and
  // its positions are not places.
  std::vector<int> Stars() const {
    std::vector<int> stars;
    for (auto key : sent_)
      if (auto hero = key ? HeroDataCenter::GetHeroDataByHeroKey(key) : nullptr) stars.push_back(hero->heroTmpl->star);
    return stars;
  }
  void SetSpeedUp(int row) {
    speedUp_ = row;
    for (auto& one : speedUps) one->Show(one->payRow == row);
  }
  // Only opening the panel passes fromTop, so a tap on a hero doesn't ask the lower list to start
  // from the top.
  void UpdateData(bool fromTop = false) {
    SetSpeedUp(speedUp_);
    constexpr int star = 10000;
    auto stars = Stars();
    int sum = std::accumulate(stars.begin(), stars.end(), 0);
    starLabel->SetText(Str(sum / star, '/', room_->totalStarNum / star));
    // Compares the exact sums, not the rounded ones in the text: 245000 is shown as 24.
    starLabel->color = sum < room_->totalStarNum ? CommonDefine::insufficientColor : CommonDefine::sufficientColor;
    auto answers = WhoAnswers(room_->heroStarNum, stars);
    std::vector<ConditionInfo> conditions;
    for (size_t i = 0; i < answers.size(); ++i)
      conditions.push_back({ConditionInfo::CT_Star, room_->heroStarNum[i], answers[i] >= 0});
    conditionGrid->SetInfoList(conditions, conditionItem);

    std::vector<ItemInfo> up(places), down;
    for (size_t i = 0; i < up.size(); ++i) {
      // With a maximum of 5, the places 5 to 7 are drawn as not open.
      if (i >= sent_.size())
        up[i].heroType = ItemInfo::UnOpen;
      else if (sent_[i])
        up[i] = MUtils::MakeItemInfo(sent_[i]);
      up[i].ignoreLock = true;
    }
    upGrid->SetInfoList(up, upItem);
    for (auto& hero : MUtils::SortHeroList(HeroDataCenter::GetAllHero())) {
      down.push_back(MUtils::MakeItemInfo(hero->heroServerData->key));
      down.back().isOnFormation = IsSent(*hero);
      // Busy heroes stay in the list but grey; a tap on one only brings up a notice.
      down.back().isGrey = !IsFree(*hero);
      down.back().ignoreLock = true;
    }
    downGrid->SetInfoList(down, downItem, false, fromTop);
  }
  Row<elegyAutoHouseTemplateVO> room_;
  std::vector<int64_t> sent_;  // keys of the chosen heroes; 0: an empty place
  int speedUp_ = 0;            // the chosen row of elegyAutoPayTemplateVO; 0: none
};
COMPONENT(ZudadevOnHookFormationPanel, UIPanelCtrlBase, OnFormationUpClicked, OnFormationDownClicked, OnClickOneKeyDispatch,
          OnClickOnHook, OnClickSpeedUp);
PANEL(ZudadevOnHookFormationPanel, UIPanelDefine::UIZudadevOnHookFormationPanel);
