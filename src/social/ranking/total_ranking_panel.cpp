/*
 * Shows all rankings of players and clubs under tabs, and in a second screen a single ranking of
 * players. In the first, each tab leads to Ask, which clears the screen, records the type in
 * showingRankType and sends the requests. The handlers compare their news with that type, because
 * an answer may arrive after the player has changed tabs. Rankings of players fill the list and
 * the own line by separate events, whereas one club message fills both. Whether clubIds_ is empty
 * decides if a tap opens a player or a club.
 */
#include "club/boss/club_boss_messages.h"
#include "club/boss/ids.h"
#include "club/hall/club_messages.h"
#include "club/hall/club_records.h"
#include "club/hall/ids.h"
#include "commerce/ids.h"
#include "core/localization.h"
#include "core/text.h"
#include "hero/hero_portrait.h"
#include "hero/opponents/opponent.h"
#include "player/functions.h"
#include "player/ids.h"
#include "player/rank_row.h"
#include "player/role_data_center.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/world/club_boss.h"
#include "staticdata/world/clubs.h"
#include "ui/ask_until_told.h"
#include "ui/ids.h"
#include "ui/panel.h"
#include "ui/panel_gate.h"
#include "ui/tabs.h"

using namespace Rankings;
using NorvikLocalization::Get;

// A line that can also show a hero with stars, or a club's leader.
class UIRankHeroItemDetail : public UIRankItemDetail {
 public:
  CHILD(HeroPortraitCtrl, heroPortrait);
  CHILD(PlayerFaceCtrl, leader);
  // The base class draws the line first. Its plain hero icon is then switched off, since the
  // portrait takes its place.
  void Show() override {
    UIRankItemDetail::Show();
    // Id 0 means that the line has no hero. The portrait also stays hidden if the id has no
    // template.
    auto hero = data.heroId != 0 ? HeroTemplateVODataCenter::GetTemplateVO(data.heroId, true) : nullptr;
    heroIcon->Owner().SetActive(false);
    heroPortrait->Owner().SetActive(bool(hero));
    if (hero) heroPortrait->SetPortrait(hero, {}, data.heroPower, 0, 0);
    if (hero && heroPortrait->heroStar) heroPortrait->heroStar->SetStar(data.heroStars);
    // Only lines of clubs fill in a leader, so an empty name hides the face on lines of players.
    leader->Owner().SetActive(!data.leader.name.empty());
    leader->Show(data.leader);
  }
};
COMPONENT(UIRankHeroItemDetail, UIRankItemDetail);

// All rankings, a tab for each. The first tab has the rankings within the player's tier. Can be opened with an ERankingType.
class UITotalRankingPanel : public UIPanelCtrlBase {
 public:
  CHILD(UITabCtrl, kinds);
  CHILD(UITabCtrl, tierKinds);
  CHILD(UISuperGrid, rankGrid);
  TEMPLATE(UIRankHeroItemDetail, rankItem);
  CHILD(SceneObject, emptyObj);
  CHILD(SceneObject, selfObj);  // the player's own line
  CHILD(Label, selftRankLabel);
  CHILD(Label, selftValueTitleLabel);
  CHILD(SceneObject, starImage);  // shown if the value is a number of stars in the tower
  CHILD(Label, selfValueLabel);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    using namespace EmDataType;
    for (auto type : {RANKING_SHOW, RANKING_HERO, RANKING_EQUIPMENT, RANKING_ORNAMNET})
      Follow(type, &UITotalRankingPanel::ShowList, false);
    Follow(RANKING_SELF, &UITotalRankingPanel::ShowSelf, false);
    Follow(CLUB_SHOW_RANK, &UITotalRankingPanel::ShowClubs, false);
    Follow(ARMY_BOSS_RANKING, &UITotalRankingPanel::ShowClubBosses, false);
    rankGrid->SetCallBackFunction(this, &UITotalRankingPanel::OnRankItemClick);
    // The order must match the array in OnTierKindSelected, which is read with the tab's index.
    tierKinds->SetTabs({{Get("Ranking_Power")},
                        {Get("Ranking_Stars")},
                        {Get("Ranking_Hero")},
                        {Get("Ranking_Gear")},
                        {Get("Ranking_Ornaments")},
                        {Get("Ranking_Arena")}});
    // Ask ignores the ranking already on show, so without this reset a reopened screen might not
    // ask for its first ranking again.
    showingRankType = None;
    constexpr int tower = 7;
    // The first tab is named after the player's tier and holds the tabs for the kinds of ranking
    // within it.
    std::vector<UITabCtrl::Tab> tabs{
        {Get(std::array{"Arena_RankTitle_L", "Arena_RankTitle_M", "Arena_RankTitle_H"}[Tier()]), &tierKinds->Owner()}};
    // None stands for the first tab. From here on, tabs and types_ must grow together, because the
    // index of a tab is used to look up its type.
    types_ = {None};
    for (auto* row : RankTemplateVODataCenter::Rows())
      if (row->rankTAG != 1 && (row->rankID != tower || RoleDataCenter::IsFunctionOpened(Functions::InfiniteTower))) {
        tabs.push_back({Get(row->rankNameID)});
        types_.push_back(row->rankType);
      }
    kinds->SetTabs(tabs);
    // Without an argument None is searched for, which is at index 0. A ranking that has no tab
    // also falls back to the first one.
    auto wanted = std::find(types_.begin(), types_.end(), args.empty() ? None : args.Get<ERankingType>(0));
    kinds->SelectTab(wanted == types_.end() ? 0 : static_cast<int>(wanted - types_.begin()));
  }
  // The first tab has no ranking of its own, so the choice passes to the tier tabs, whose handler
  // asks for the real type.
  void OnKindSelected(int index) { types_.at(index) == None ? tierKinds->SelectTab(0) : Ask(types_.at(index)); }
  void OnTierKindSelected(int index) {
    constexpr ERankingType lowest[] = {FightPowerLowRanking, PveStarsLowRanking, HeroFightLowRanking,
                                       EquipLowRanking,      OrnamentLowRanking, PvpLowRanking};
    // Relies on the three tiers of a kind being consecutive in ERankingType, the lowest first.
    // With rankLv 2, Tier() is 1, and the arena tab asks for PvpLowRanking + 1.
    Ask(static_cast<ERankingType>(lowest[index] + Tier()));
  }
  void OnRankItemClick(UIRankItemDetail* row) {
    // No club ids means that the lines are players. The hero's id goes along, so a ranking of
    // heroes can point to the hero concerned.
    if (clubIds_.empty()) return OtherPlayerDataCenter::RequireOtherPlayInfo(row->data.player.roleKey, row->data.heroId);
    ClubCGMessage::CG_Show_Club_Info(clubIds_.at(static_cast<size_t>(row->nDataIndex)), true);
  }

 private:
  // Gives 0 to 2, also for values outside the three tiers: rankLv 0 becomes 0, 3 becomes 2, and 5
  // becomes 2 as well. Both the array of titles and the offset into the types depend on this
  // range.
  static int Tier() { return std::clamp(RoleDataCenter::War().rankLv, 1, 3) - 1; }
  // The tests are upper bounds and depend on the order of ERankingType, so a new type has to be
  // placed with care. The tower is compared exactly and comes first, before the ranges.
  static const char* ValueTitle(ERankingType type) {
    if (type == TowerStarRanking) return "Ranking_MyStars";
    if (type <= PveStarsAdvanceRanking) return "RankingCurStar";
    if (type <= FightPowerAdvanceRanking) return "RankingSelfPower";
    return type <= HeroFightAdvanceRanking ? "Ranking_MyStrongestHeroPower" : "Ranking_MyScore";
  }

  void Ask(ERankingType type) {
    if (type == showingRankType) return;
    // Set before the requests, since they and the handlers check against it.
    showingRankType = type;
    rankGrid->SetInfoList(std::vector<RankRow>(), rankItem);
    emptyObj->SetActive(false);
    selfObj->SetActive(false);
    // Also makes OnRankItemClick treat lines as players until a list of clubs arrives.
    clubIds_.clear();
    auto askWhileShown = [&](Asked (*ask)(ERankingType)) {
      // When the player has moved to another ranking, an empty Asked is returned and nothing more
      // is sent for the old one. Type and ask are copied because the lambda outlives this call.
      AskUntilTold(*this, [this, type, ask] { return type == showingRankType ? ask(type) : Asked(); });
    };
    // No separate request for the own place is needed: the answer contains the place and name of
    // the player's club.
    if (type == ClubRanking) return askWhileShown([](ERankingType) { return ClubCGMessage::CG_Show_Club_Rank(true); });
    askWhileShown([](ERankingType type) {
      return type == ArmyBossRanking ? ClubbossCGMessage::CG_Show_Club_Boss_Rank(true) : RankCGMessage::CG_Show_Rank(type, true);
    });
    askWhileShown([](ERankingType type) { return RankCGMessage::CG_Self_Rank(type, true); });
  }
  // Rankings of clubs arrive by other events. Late answers to an earlier request for players are ignored.
  bool ShowsClubs() const { return showingRankType == ClubRanking || showingRankType == ArmyBossRanking; }
  void ShowList(const Args& args) {
    if (args.empty() || ShowsClubs()) return;
    auto rows = RankRowsOf(args);
    rankGrid->SetInfoList(rows, rankItem, false, true);
    emptyObj->SetActive(rows.empty());
  }
  // For rankings of clubs the own line is filled by ShowClubList instead.
  void ShowSelf(const Args& args) {
    if (args.empty() || ShowsClubs()) return;
    auto self = args.Get<Ptr<GC_Self_Rank_Msg>>(0);
    selfObj->SetActive(true);
    selftRankLabel->SetText(self->rank > 0 ? std::to_string(self->rank) : Get("RankingNoRank"));
    // The arena's rankings have places but no values.
    bool isArena = self->rankType >= PvpLowRanking && self->rankType <= PvpAdvanceRanking;
    selftValueTitleLabel->SetText(isArena ? "" : Get(ValueTitle(self->rankType)));
    selfValueLabel->SetText(isArena ? "" : std::to_string(self->rankValue));
    starImage->SetActive(self->rankType == TowerStarRanking);
  }
  void ShowClubs(const Args& args) {
    if (args.empty() || showingRankType != ClubRanking) return;
    auto told = args.Get<Ptr<GC_Show_Club_Rank_Msg>>(0);
    // The lines appear in the order of this list, so it is sorted by place first. The sort changes
    // the message itself, not a copy.
    std::ranges::stable_sort(told->clubRankList, {}, &ClubRankInfoBean::rank);
    ShowClubList(told->clubRankList, told->myClubRank, told->myClubName, [](auto& one, RankRow& row) {
      row.value = Members(one);
      row.note = Get("Ranking_Club_Exp", one.exp);
    });
  }
  void ShowClubBosses(const Args& args) {
    if (args.empty() || showingRankType != ArmyBossRanking) return;
    auto told = args.Get<Ptr<GC_Show_Club_Boss_Rank_Msg>>(0);
    ShowClubList(told->clubBossRankList, told->myClubRank, told->myClubName, [](auto& one, RankRow& row) {
      // An unknown boss level leaves the name empty, and the note then has only the members.
      auto floor = clubBossTemplateVODataCenter::GetTemplateVO(one.bossLv, true);
      row.value = MUtils::FormatNumber(one.hurt);
      row.note = Str(floor ? Get(floor->name) : "", "  ", Members(one));
    });
  }
  static std::string Members(auto& club) {
    auto row = ClubTemplateVODataCenter::GetTemplateVO(club.lv);
    // Without a template for the club's level the current number serves as the limit, so a club of
    // 12 shows 12 of 12.
    return Get("rank_club_menber_num", club.memberNum, row ? row->clubNum : club.memberNum);
  }
  // The part common to both rankings of clubs. The caller's tellMore adds the value and the note,
  // which come from fields that differ between the two kinds of record.
  template <class Club>
  void ShowClubList(const std::vector<Club>& clubs, int myRank, const std::string& myClub, auto tellMore) {
    clubIds_.clear();
    std::vector<RankRow> rows;
    for (auto& one : clubs) {
      rows.push_back({.rank = one.rank,
                      .player = {.name = one.clubName,
                                 .lv = one.lv,
                                 .tapped = [id = one.id] { ClubCGMessage::CG_Show_Club_Info(id, true); }},
                      .leader = {.name = one.leadName, .vip = one.leadVip, .member = MemberOf(one)}});
      // The reference to the last row is valid only until the next push_back, so tellMore must not
      // keep it.
      tellMore(one, rows.back());
      // Added in step with rows, since a tap uses the line's index to find the club.
      clubIds_.push_back(one.id);
    }
    rankGrid->SetInfoList(rows, rankItem, false, true);
    emptyObj->SetActive(rows.empty());
    selfObj->SetActive(true);
    starImage->SetActive(false);
    selftRankLabel->SetText(myRank > 0 ? std::to_string(myRank) : Get("RankingNoRank"));
    selftValueTitleLabel->SetText(Get("RankingSelfClub"));
    // The name of a club is free text, so markup is turned off and any tags in it appear as plain
    // characters. ShowSelf writes only numbers here and isn't affected.
    selfValueLabel->markup = false;
    selfValueLabel->SetText(myClub.empty() ? Get("RankingNoClub") : myClub);
  }
  ERankingType showingRankType = None;
  std::vector<ERankingType> types_;  // the ranking of each tab
  std::vector<int32_t> clubIds_;     // the club of each line, if the ranking lists clubs
};
COMPONENT(UITotalRankingPanel, UIPanelCtrlBase, OnKindSelected, OnTierKindSelected);
PANEL(UITotalRankingPanel, UIPanelDefine::UITotalRankPanel);
BELONGS_TO(UIPanelDefine::UITotalRankPanel, Functions::Ranking);

// A single ranking of players. Closing it returns to the arena.
class UIRankingPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, rankItemGrid);
  TEMPLATE(UIRankItemDetail, rankItemPerfab);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    // The ranking is fixed, and arguments passed on opening don't change it. As a constant it can
    // be used in the lambda without being captured.
    constexpr int RankTypeMatch = 1;
    rankItemGrid->SetCallBackFunction(this, &UIRankingPanel::OnRankItemClick);
    rankItemGrid->StartAnew();
    Follow(EmDataType::RANKING_SHOW, &UIRankingPanel::RankingShow, false);
    AskUntilTold(*this, [] { return RankCGMessage::CG_Show_Rank(static_cast<ERankingType>(RankTypeMatch), true); });
  }
  void OnRankItemClick(UIRankItemDetail* row) { OtherPlayerDataCenter::RequireOtherPlayInfo(row->data.player.roleKey); }
  // The base class closes this screen before the arena is opened.
  void CloseClick() override {
    UIPanelCtrlBase::CloseClick();
    OpenPanel(UIPanelDefine::ArenaPanel);
  }

 private:
  void RankingShow(const Args& args) {
    if (!args.empty()) rankItemGrid->SetInfoList(RankRowsOf(args), rankItemPerfab);
  }
};
COMPONENT(UIRankingPanel, UIPanelCtrlBase);
PANEL(UIRankingPanel, UIPanelDefine::ArenaRankingPanel);
