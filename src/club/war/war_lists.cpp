// Lists of the club war: line-ups, attacks, clubs by contribution, and the members who can receive items.
#include "battle/duel/pvp_data_center.h"
#include "club/boss/club_boss_data_center.h"
#include "club/ids.h"
#include "club/war/club_war.h"
#include "club/war/ids.h"
#include "club/war/war_stars.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/players_words.h"
#include "core/text.h"
#include "core/time.h"
#include "hero/hero_portrait.h"
#include "player/player_face.h"
#include "player/vip_widgets.h"
#include "staticdata/gear/pets.h"
#include "staticdata/static_data_center.h"
#include "staticdata/world/clubs.h"
#include "ui/ask_until_told.h"
#include "ui/help_panel.h"
#include "ui/medal.h"
#include "ui/panel.h"
#include "ui/super_grid.h"
#include "ui/tabs.h"

using namespace ClubWarDataCenter;
using NorvikLocalization::Get;

namespace {
// One defender's row, with a second grid inside it for the heroes of his line-up.
class ClubWarDefensiveFormationItemCtrl : public UISuperGridCell<ClubFightMemberDetailInfo> {
 public:
  CHILD(Label, posLabel);
  CHILD(Label, playerNameLabel);
  CHILD(UIVIPCtrl, vipCtrl);
  CHILD(Label, lvLabel);
  CHILD(Label, fightPowerLabel);
  CHILD(SceneObject, selfMark);
  CHILD(UIImageCtrl, petCtrl);
  CHILD(UISuperGrid, heroGrid);
  TEMPLATE(ClubWarCityHeroCtrl, heroItem);
  void Show() override {
    posLabel->SetText(data.position);
    // The name is a player's own text, so it is shown as it was typed and not read as markup.
    playerNameLabel->markup = false;
    playerNameLabel->SetText(data.Name);
    UIBlueDiamondCtrl::ShowBefore(*playerNameLabel, MemberOf(data));
    vipCtrl->SetVIP(data.vipLv);
    lvLabel->SetText(Str("Lv.", data.lv));
    fightPowerLabel->SetText(data.Battle);
    selfMark->SetActive(data.Uid == Session::roleKey);
    auto pet = PetTemplateVODataCenter::GetTemplateVO(data.petId);
    // A member without a pet has no row in the table and gets image 0.
    petCtrl->SetImage(pet ? pet->headIcon : 0);
    heroGrid->SetInfoList(data.heroList, heroItem, false, true);
  }
};
COMPONENT(ClubWarDefensiveFormationItemCtrl, UISuperGridItemCtrl);

// Shows the line-ups from the server's reply, which is passed in when the panel opens. Nothing is
// requested here, and later news doesn't refresh it.
class ClubWarDefensiveFormationPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, listGrid);
  TEMPLATE(ClubWarDefensiveFormationItemCtrl, itemPrefab);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    auto members = args.Get<GC_Club_Fight_Member_Detail_Info_Msg>(0).ClubMemberInfo;
    // Members are ordered by their city's position and the heroes of each by their place in the
    // line-up. The cells show what they are given, so both orders must be settled before the grid
    // gets the list. Equal places keep the server's order.
    std::ranges::stable_sort(members, {}, &ClubFightMemberDetailInfo::position);
    for (auto& member : members) std::ranges::stable_sort(member.heroList, {}, &ClubFightCityHeroInfo::pvpIndex);
    listGrid->SetInfoList(members, itemPrefab, false, true);
  }
  void OnHelpBtnClicked() { UIHelpPanel::Show(Get("ClubWarDefensiveFormationPanel_Help")); }
};
COMPONENT(ClubWarDefensiveFormationPanel, UIPanelCtrlBase, OnHelpBtnClicked);
PANEL(ClubWarDefensiveFormationPanel, UIPanelDefine::ClubWarDefensiveFormationPanel);

// A member who can receive an item, with the stars that he has won.
class ClubWarAllotItem : public UISuperGridCell<ClubMemberInfoBean> {
 public:
  CHILD(PlayerFaceCtrl, player);
  CHILD(Label, lblPosition);
  CHILD(Label, lblRecord);
  CHILD(Label, lblFightNum);
  void Show() override {
    player->Show({data.uid, data.roleName, data.headIcon, data.headFrameId, data.roleLv, data.vipLv, MemberOf(data)});
    auto job = JobTemplateVODataCenter::GetTemplateVO(data.title, true);
    // The title is blank if the table has no row for the member's job.
    lblPosition->SetText(job ? Get(job->nameID) : "");
    lblRecord->SetText(data.clubFightStar);
    lblFightNum->SetText(data.fightPower);
  }
};
COMPONENT(ClubWarAllotItem, UISuperGridItemCtrl);

// Gives an item of the club's warehouse to a member. Opened with the count and the item's key.
class ClubWarAllotPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, allotGrid);
  TEMPLATE(ClubWarAllotItem, allotItem);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    count_ = args.Get<int>(0);
    key_ = args.Get<int64_t>(1);
    allotGrid->SetCallBackFunction(this, &ClubWarAllotPanel::OnClubMemberItemBtnClick);
    // Drops the list from an earlier visit. Until the new answer arrives, ShowMembers finds
    // nothing and returns, so old star counts aren't offered for a choice. The panel follows the
    // news before it asks, so that the answer finds it listening.
    war->clubWarFightMemberInfo.reset();
    Follow(EmDataType::ClubStarMembers, &ClubWarAllotPanel::ShowMembers);
    AskUntilTold(*this, RequestClubWarMemberData);
  }
  void OnClubMemberItemBtnClick(ClubWarAllotItem* item) {
    // The uid is copied at the click, so the player confirms the member he chose, whatever the
    // cell holds by then. The item is sent only in this callback, after which the panel closes.
    auto then = Bound(this, [this, uid = item->data.uid] {
      ClubBossDataCenter::SendItem(key_, count_, uid);
      CloseClick();
    });
    // The member's name goes into the notice as literal text, so nothing in it can act as part of
    // the message's format.
    MUtils::ShowNotice(Get("ClubWar_AllotConfirm", MUtils::Literal(item->data.roleName)), then, nullptr);
  }

 private:
  void ShowMembers() {
    if (!war->clubWarFightMemberInfo) return;
    // If no member has won stars, there is nobody to choose. The check has already told the player
    // why, so the panel just closes.
    if (!CheckMemberCountAndShowTips()) return CloseClick();
    // Works on a copy, so the stored answer keeps the server's order.
    auto members = war->clubWarFightMemberInfo->clubMemberList;
    std::ranges::stable_sort(members, {}, &ClubMemberInfoBean::clubFightStar);
    allotGrid->SetInfoList(members, allotItem, false, true);
  }
  int count_ = 0;
  int64_t key_ = 0;
};
COMPONENT(ClubWarAllotPanel, UIPanelCtrlBase);
PANEL(ClubWarAllotPanel, UIPanelDefine::ClubWarAllotPanel);

class ClubWarRankingItem : public UISuperGridCell<ClubWarRankInfo> {
 public:
  CHILD(RankMedal, rankIcon);
  CHILD(Label, rankLabel);
  CHILD(Label, nameLabel);
  CHILD(Label, lvLabel);
  CHILD(Label, leaderLabel);
  CHILD(UIVIPCtrl, leaderVip);
  CHILD(Label, lblContribute);
  void Show() override {
    rankIcon->Show(data.clubRank);
    rankLabel->SetText(data.clubRank);
    // Both names are written by players and are shown without markup.
    nameLabel->markup = leaderLabel->markup = false;
    nameLabel->SetText(data.clubName);
    lvLabel->SetText(Str("Lv.", data.clubLevel));
    leaderLabel->SetText(data.leaderName);
    UIBlueDiamondCtrl::ShowBefore(*leaderLabel, MemberOf(data));
    leaderVip->SetVIP(data.vipLevel);
    lblContribute->SetText(data.contribute);
  }
};
COMPONENT(ClubWarRankingItem, UISuperGridItemCtrl);

// The clubs ranked by their members' contributions, of this week or the last one.
class ClubWarRankingPanel : public UIPanelCtrlBase {
 public:
  CHILD(UITabCtrl, tabCtrl);
  CHILD(UISuperGrid, rankGrid);
  TEMPLATE(ClubWarRankingItem, clubWarRankItem);
  CHILD(Label, lblMyRank);
  CHILD(Label, lblMyContribute);
  CHILD(SceneObject, emptyObj);
  CHILD(SceneObject, noRankObj);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    Follow(EmDataType::ClubWarRank, &ClubWarRankingPanel::RefreshTabRank);
    // No tab has the number -1, so choosing tab 0 counts as a change. Had the field kept 0,
    // OnTabSelected would return at once and nothing would be requested.
    week_ = -1;
    tabCtrl->SetTabs({{Get("ClubWar_ThisWeek")}, {Get("ClubWar_LastWeek")}});
    tabCtrl->SelectTab(0);
  }
  void OnTabSelected(int week) {
    // Stores the new tab and compares it with the old one in a single step. Choosing the open tab
    // again neither clears the list nor asks the server.
    if (std::exchange(week_, week) == week) return;
    // The other week's clubs are removed at once, and both notes stay hidden until the answer
    // shows whether they apply.
    rankGrid->SetInfoList(std::vector<ClubWarRankInfo>(), clubWarRankItem);
    emptyObj->SetActive(false);
    noRankObj->SetActive(false);
    // Each choice of a tab starts its own asking, which may still be repeating when the player
    // moves on. From tab 0 to tab 1, the asking for week 0 finds that 0 isn't week_ and sends
    // nothing more.
    AskUntilTold(*this,
                 [this, week] { return week == week_ ? ClubfightCGMessage::CG_Show_Week_Contribute_Rank(week, true) : Asked(); });
  }

 private:
  void RefreshTabRank() {
    // An answer for the other tab can arrive late. Its rankType then differs from week_, and it is
    // ignored.
    if (!war->clubWarRankInfo || war->clubWarRankInfo->rankType != week_) return;
    auto& told = *war->clubWarRankInfo;
    auto mine = std::ranges::find_if(told.rankList, [](auto& club) { return IsMyClub(club.clubId); });
    bool isRanked = mine != told.rankList.end();
    lblMyRank->SetText(isRanked ? std::to_string(mine->clubRank) : "");
    // The contribution comes from the message itself and not from the club's row, so it is shown
    // even when the club isn't in the list. The rank is left blank in that case.
    lblMyContribute->SetText(told.contribute);
    // An empty list turns on both notes, since the player's club can't be in it either.
    noRankObj->SetActive(!isRanked);
    emptyObj->SetActive(told.rankList.empty());
    rankGrid->SetInfoList(told.rankList, clubWarRankItem, false, true);
  }
  // The chosen tab, which is also the rankType of the request: 0 for this week, 1 for the last
  // one.
  int week_ = 0;
};
COMPONENT(ClubWarRankingPanel, UIPanelCtrlBase, OnTabSelected);
PANEL(ClubWarRankingPanel, UIPanelDefine::ClubWarRankingPanel);

// An attack, and whether it comes from the club that is shown on the left.
struct ClubWarAttack {
  FightInfo fight;
  bool isFromLeft = false;
};
// One side of an attack. The row has two of these and decides which of them gets the attacker.
class ClubWarFighterCtrl : public Component {
 public:
  CHILD(Label, nameLabel);
  CHILD(UIVIPCtrl, vipCtrl);
  CHILD(Label, lvLabel);
  CHILD(Label, powerLabel);
  CHILD(SceneObject, winMark);
  CHILD(SceneObject, attackMark);
  void SetData(const std::string& name, int vip, int lv, int64_t power, bool isWinner, bool attacked) {
    nameLabel->markup = false;
    nameLabel->SetText(name);
    lvLabel->SetText(Str("Lv.", lv));
    powerLabel->SetText(power);
    vipCtrl->SetVIP(vip);
    winMark->SetActive(isWinner);
    attackMark->SetActive(attacked);
  }
};
COMPONENT(ClubWarFighterCtrl, Component);
class ClubWarSituationItemCtrl : public UISuperGridCell<ClubWarAttack> {
 public:
  CHILD(ClubWarFighterCtrl, left);
  CHILD(ClubWarFighterCtrl, right);
  CHILD(ClubWarStarCtrl, starCtrl);
  CHILD(Label, timeLabel);
  void Show() override {
    auto& fight = data.fight;
    // There are no draws: with any result but 1, the defender gets the win mark.
    bool isWon = fight.result == 1;
    (data.isFromLeft ? left : right)->SetData(fight.name, fight.vipLv, fight.lv, fight.fightPower, isWon, true);
    (data.isFromLeft ? right : left)->SetData(fight.uName, fight.uVipLv, fight.uLv, fight.UFightPower, !isWon, false);
    // A won attack adds the last of the stars. With 2 stars after a win, firstNew is 1: the first
    // star has the old colour and the second the new one. After a defeat no star is new, so all
    // that are lit have the old colour.
    starCtrl->SetStar(fight.star, isWon ? fight.star - 1 : fight.star);
    timeLabel->SetText(MUtils::GetTimeStringByJAVALong(fight.time, "HH:mm:ss"));
  }
  void OnReviewBtnClicked() { WatchAgain(data.fight.reportId); }
};
COMPONENT(ClubWarSituationItemCtrl, UISuperGridItemCtrl, OnReviewBtnClicked);

// A match with all its attacks. The player's club is shown on the left.
class ClubWarSituationPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, myClubName);
  CHILD(Label, myClubStar);
  CHILD(SceneObject, selfMark);
  CHILD(Label, enemyClubName);
  CHILD(Label, enemyClubStar);
  CHILD(SceneObject, emptyObj);
  CHILD(UISuperGrid, situdationGrid);
  TEMPLATE(ClubWarSituationItemCtrl, situationItemPrefab);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    auto told = args.Get<GC_Club_Fight_Info_Msg>(0);
    auto& match = told.matchInfos;
    // Each field that exists once per club must change sides together with the others, or a name
    // would stand beside the other club's stars. The winner is stored as a club id and needs no
    // swap. If neither club is the player's, the server's order stays and selfMark is hidden.
    if (IsMyClub(match.clubId2)) {
      std::swap(match.clubId1, match.clubId2);
      std::swap(match.clubName1, match.clubName2);
      std::swap(match.star1, match.star2);
      std::swap(match.clubFlag1, match.clubFlag2);
    }
    myClubName->markup = enemyClubName->markup = false;
    myClubName->SetText(match.clubName1);
    enemyClubName->SetText(match.clubName2);
    myClubStar->SetText(match.star1);
    enemyClubStar->SetText(match.star2);
    selfMark->SetActive(IsMyClub(match.clubId1));
    // The latest attacks come first.
    std::ranges::stable_sort(told.fightInfo, std::greater<>(), &FightInfo::time);
    std::vector<ClubWarAttack> attacks;
    // The comparison needs clubId1 as it is after the swap. If the player's club 7 came second in
    // the message, it is clubId1 by now, and attacks with cludId 7 are placed on the left.
    for (auto& fight : told.fightInfo) attacks.push_back({fight, fight.cludId == match.clubId1});
    situdationGrid->SetInfoList(attacks, situationItemPrefab, false, true);
    emptyObj->SetActive(attacks.empty());
  }
  void OnHelpBtnClicked() { UIHelpPanel::Show(Get("ClubWarSituationPanel_Help")); }
};
COMPONENT(ClubWarSituationPanel, UIPanelCtrlBase, OnHelpBtnClicked);
PANEL(ClubWarSituationPanel, UIPanelDefine::ClubWarSituationDetailsPanel);
}  // namespace
