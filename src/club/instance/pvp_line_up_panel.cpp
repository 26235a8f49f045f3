/*
 * Edits a line-up as a local list of role keys, lineup_, and sends it when the player saves. Each
 * edit ends in RefreshList, which redraws both grids and compares the list with Saved() to set the
 * save button. A save changes the stored line-up only after the server's answer reaches
 * OnHeroInSucess. Closing with a difference asks first, and the fights' end closes the panel
 * without asking.
 */
#include "club/instance/ids.h"
#include "club/instance/lent_hero_item.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "ui/buttons.h"
#include "ui/panel.h"

using namespace ClubBattleDataCenter;
using NorvikLocalization::Get;

// The line-up against a castle's boss, chosen from the heroes lent to the player's castle.
class UIClubFbPvpLineUpPanel : public UIPanelCtrlBase {
 public:
  static constexpr size_t MAX_HERO_IN_COUNT = 8;
  CHILD(UISuperGrid, heroInGrid);
  TEMPLATE(ClubFbHeroItem, heroIn);
  CHILD(UISuperGrid, heroListGrid);
  TEMPLATE(ClubFbHeroItem, heroFree);
  CHILD(Label, totalCount);  // free places
  CHILD(UIButton3, saveBtn);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    isClosing_ = false;
    lineup_ = Saved();
    heroInGrid->SetCallBackFunction(this, &UIClubFbPvpLineUpPanel::OnHeroInItemClicked);
    heroListGrid->SetCallBackFunction(this, &UIClubFbPvpLineUpPanel::OnHeroFreeItemClicked);
    Follow(EmDataType::CLUB_BATTLE_HERO_IN, &UIClubFbPvpLineUpPanel::OnHeroInSucess, false);
    Follow(EmDataType::CLUB_BATTLE_HERO_UPDATE, &UIClubFbPvpLineUpPanel::ForgetWhoLeft, false);
    Follow(EmDataType::CLUB_BATTLE_STATUS, &UIClubFbPvpLineUpPanel::CloseAfterFights, false);
    RefreshList(true);
  }
  void CloseClick() override {
    // The comparison includes the order, since a hero's place follows from it: the same heroes in
    // another order count as a change.
    if (lineup_ == Saved()) return UIPanelCtrlBase::CloseClick();
    MUtils::ShowNotice(Get("Arena_SaveOrNot"), Bound(this, &UIClubFbPvpLineUpPanel::SaveAndClose),
                       Bound(this, &UIClubFbPvpLineUpPanel::CloseUnsaved));
  }
  void OnHeroInItemClicked(ClubFbHeroItem* slot) {
    if (slot->data) {
      // The heroes behind the removed one move up: taking the second of three out gives the third
      // place 2.
      std::erase(lineup_, slot->data->rolekey);
      RefreshList();
    }
  }
  void OnHeroFreeItemClicked(ClubFbHeroItem* slot) {
    if (lineup_.size() < MAX_HERO_IN_COUNT) {
      lineup_.push_back(slot->data->rolekey);
      RefreshList();
    }
  }
  void OnAutomaticSelectBtnClicked() {
    lineup_.clear();
    // Takes the first eight heroes in the order of the castle's list and replaces whatever was
    // chosen. Nothing is saved yet.
    for (auto& lent : GetCastleHeroList(battle->myCastleId))
      if (lineup_.size() < MAX_HERO_IN_COUNT) lineup_.push_back(lent->rolekey);
    RefreshList();
  }
  void OnRemoveAllBtnClicked() {
    lineup_.clear();
    RefreshList();
  }
  void OnSaveBtnClicked() {
    if (lineup_ != Saved()) SaveFormation();
  }

 private:
  void SaveFormation() {
    // An empty line-up is never sent; the player gets a message instead.
    if (lineup_.empty()) return Tip("Id_Arena_FormationCannotBeEmpty");
    ClubBattleCGMessage::CG_Club_Battle_Pvp_HeroIn(ClubId(), battle->myCastleId, Places(), true).IfRefused(LookAgain);
  }
  void SaveAndClose() {
    isClosing_ = true;
    SaveFormation();
  }
  void CloseAfterFights(const Args& args) {
    if (HaveFightsEnded(args)) ClosePanel();
  }
  // Calls the base class directly, because this class's CloseClick would ask the same question
  // again.
  void CloseUnsaved() { UIPanelCtrlBase::CloseClick(); }
  // False for a hero who is no longer known and also for one who now stands in another castle.
  static bool IsHere(int64_t lender) {
    auto lent = GetHeroInfo(lender);
    return lent && lent->castleId == battle->myCastleId;
  }
  // Leaves out heroes who are gone, as ForgetWhoLeft does with lineup_. Because both use the same
  // test, a hero's departure alone doesn't look like an unsaved change.
  static std::vector<int64_t> Saved() {
    std::vector<int64_t> lenders;
    for (auto& place : GetPvpHerosInList())
      if (IsHere(place.key)) lenders.push_back(place.key);
    return lenders;
  }
  void ForgetWhoLeft() {  // removes heroes whose owner has left the club
    std::erase_if(lineup_, [](int64_t lender) { return !IsHere(lender); });
    RefreshList();
  }
  std::vector<HeroXYInfo> Places() const {
    std::vector<HeroXYInfo> places;
    // The size is read before the entry is added, so the places count from 1: the first hero gets
    // 1, the third gets 3.
    for (int64_t lender : lineup_) places.push_back({.key = lender, .coordId = static_cast<int32_t>(places.size()) + 1});
    return places;
  }
  void OnHeroInSucess(const Args& args) {
    if (args.empty()) return;
    if (int type = args.Get<int>(0); type != CLUB_BATTLE_TYPE_PVP)
      return Log::Error(Str("OnHeroInSucess Error: type(", type, ") != 2"));
    // Must come before RefreshList, which compares lineup_ with the stored line-up to set the save
    // button.
    SavePvpHerosInList(Places());
    Tip("Id_General_SaveSucceed");
    isClosing_ ? UIPanelCtrlBase::CloseClick() : RefreshList();
  }
  void RefreshList(bool fromTop = false) {
    LentHeroes in, free;
    for (int64_t lender : lineup_) in.push_back(GetHeroInfo(lender));
    for (auto& lent : GetCastleHeroList(battle->myCastleId))
      if (std::ranges::count(lineup_, lent->rolekey) == 0) free.push_back(lent);
    // Null entries fill the row up to eight places. The list of free heroes gets none, so a click
    // there always has data.
    in.resize(MAX_HERO_IN_COUNT);
    heroInGrid->SetInfoList(in, heroIn);
    heroListGrid->SetInfoList(free, heroFree, false, fromTop);
    // Three chosen heroes give 5/8. The subtraction is unsigned, so lineup_ must not grow beyond
    // eight.
    totalCount->SetText(Str(MAX_HERO_IN_COUNT - lineup_.size(), '/', MAX_HERO_IN_COUNT));
    saveBtn->SetState(lineup_ != Saved());
  }
  std::vector<int64_t> lineup_;  // role keys of the heroes' owners
  bool isClosing_ = false;       // the panel closes when the line-up is saved
};
COMPONENT(UIClubFbPvpLineUpPanel, UIPanelCtrlBase, OnAutomaticSelectBtnClicked, OnRemoveAllBtnClicked, OnSaveBtnClicked);
PANEL(UIClubFbPvpLineUpPanel, UIPanelDefine::ClubFbPvpLineUpPanel);
