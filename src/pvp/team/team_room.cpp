/*
 * Draws the room where a team gathers before a fight, and the list from which the player picks the
 * heroes he brings. The parts work together through the shared team data: a hero slot stores its
 * index there and opens the list, the list writes the pick to chooseHeroDataList, and the room
 * redraws its places when it resumes. The team itself comes from showTeamDataMsg, which ShowTeam
 * turns into buttons, countdown and places. Until that data exists, the room works from the level
 * it was opened with.
 */
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "hero/hero_data_center.h"
#include "hero/hero_portrait.h"
#include "hero/ids.h"
#include "hero/lineup/my_formation.h"
#include "net/data_bus.h"
#include "net/player_names.h"
#include "player/ids.h"
#include "player/player_face.h"
#include "player/role_data_center.h"
#include "player/stamina.h"
#include "pvp/team/found_team.h"
#include "pvp/team/ids.h"
#include "pvp/team/team_fighting.h"
#include "pvp/team/team_polling.h"
#include "staticdata/battle/waves.h"
#include "ui/buttons.h"
#include "ui/countdown.h"
#include "ui/ids.h"
#include "ui/panel.h"
#include "ui/super_grid.h"

using namespace TeamFightingDataCenter;
using NorvikLocalization::Get;

namespace {
// One hero slot within a place of the team. It shows a hero, a button for adding one, or nothing
// if it is empty and the player may not choose here.
class UITeamFightingTeamAddHeroItemCtrl : public Component {
 public:
  CHILD(HeroPortraitCtrl, heroCtrl);
  CHILD(SceneObject, emptyAddBtn);
  SETTING(int, index, 0);

  void SetData(const Ptr<HeroAttributeBean>& hero, bool canChoose) {
    canChoose_ = canChoose;
    // A hero without a template row is treated like no hero: the portrait is hidden and, where
    // choosing is allowed, the add button appears.
    auto row = hero ? HeroTemplateVODataCenter::GetTemplateVO(hero->heroId) : nullptr;
    heroCtrl->Owner().SetActive(row.operator bool());
    if (row) heroCtrl->SetPortrait(row, hero.get());
    emptyAddBtn->SetActive(!row && canChoose);
  }
  void OnChooseHeroClick() {
    if (!canChoose_) return;
    // The list panel gets no argument. ChooseHeroItemCtrl reads this index when a hero is picked.
    team->curChooseIndex = static_cast<size_t>(index);
    OpenPanel(UIPanelDefine::ChooseHeroPanel);
  }

 private:
  bool canChoose_ = false;
};
COMPONENT(UITeamFightingTeamAddHeroItemCtrl, Component, OnChooseHeroClick);

// A place in the team: a member, the player who is about to join, or nobody.
class UITeamFightingTeamItemCtrl : public Component {
 public:
  CHILD(SceneObject, emptyObj);
  CHILD(SceneObject, memberObj);
  CHILD(PlayerFaceCtrl, player);
  CHILD(Label, lblFightValue);
  CHILD(SceneObject, headerObj);    // shown when the player leads the team
  CHILD(SceneObject, leaderTools);  // the buttons that only the leader has
  CHILD(SceneObject, prepareBtn);
  CHILDREN(UITeamFightingTeamAddHeroItemCtrl, addHeroCtrlList, 3);

  void SetEmpty() {
    memberObj->SetActive(false);
    emptyObj->SetActive(true);
  }
  // The leader's marks appear only in the player's own place, so another member who leads isn't
  // marked. Choosing is off, which also hides the prepare button.
  void SetMemberData(const TeamMemberInfo& member, bool isMe) {
    bool iLead = isMe && member.header > 0;
    Show({0, SystemDataCenter::CombineLadderPlayerName(member.name, member.serverId), member.image, 0, member.level,
          member.vipLevel},
         member.heroList, iLead, false);
    leaderTools->SetActive(iLead);
  }
  // Shows the player with the heroes picked so far, before he is a member. The leader's tools stay
  // hidden even if iLead is true, because he has no place in the team yet.
  void SetCanContrl(bool iLead) {
    auto& role = RoleDataCenter::Info();
    Show({0, role.name, role.image, role.headframeId, role.lv, role.vipLv, MemberOf(role)}, team->chooseHeroDataList, iLead,
         true);
    leaderTools->SetActive(false);
  }

 private:
  void Show(const PlayerFaceCtrl::Player& who, const std::vector<Ptr<HeroAttributeBean>>& heroes, bool iLead, bool canChoose) {
    memberObj->SetActive(true);
    emptyObj->SetActive(false);
    player->Show(who);
    headerObj->SetActive(iLead);
    prepareBtn->SetActive(canChoose);
    int64_t power = 0;
    // Goes over the slots, not the heroes, so that slots beyond the end of the list are cleared on
    // a redraw. With two heroes of 100 and 250 power, the third slot gets null and the label shows
    // 350.
    for (size_t i = 0; i < addHeroCtrlList.size(); ++i) {
      auto hero = i < heroes.size() ? heroes[i] : nullptr;
      addHeroCtrlList[i]->SetData(hero, canChoose);
      if (hero) power += hero->fightPower;
    }
    lblFightValue->SetText(power);
  }
};
COMPONENT(UITeamFightingTeamItemCtrl, Component);

// The room where a team gathers. Opened without arguments for the player's own team, with the level of a team that he joins, or
// with a level and true to create a team.
class UITeamFightingTeamPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, lblWaveName);
  CHILD(SceneObject, banMark);
  CHILD(UIButton3, startBtn);
  CHILD(SceneObject, countDownTips);
  CHILD(UICountDownTimer, dismissTimer);
  CHILDREN(UITeamFightingTeamItemCtrl, teamCtrlList, 3);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    levelId_ = args.Get<int>(0);
    polling_ = {};

    isJoining_ = args.size() > 1 && args.Get<bool>(1);
    // The found id is taken once and reset, so a later opening doesn't pick it up again. A new
    // team shows 0, else the found team goes before the player's own: with 42 found and 7 as his
    // own, 42 is shown.
    int64_t found = std::exchange(*foundTeamId, 0), shown = isJoining_ ? 0 : found > 0 ? found : OwnTeam();
    // The data of an earlier team.
    if (team->showTeamDataMsg && team->showTeamDataMsg->teamId != shown) team->showTeamDataMsg.reset();
    startBtn->SetState(false);
    countDownTips->SetActive(false);
    ShowMembers();
    Follow(EmDataType::TeamFightingShowTeamData, &UITeamFightingTeamPanel::ShowTeam);
    if (isJoining_ || found < 1) return;
    // Serves only as a sign that the panel is open. The condition below holds it weakly and uses
    // no member of the panel, so it can still be evaluated after the panel has let go of the
    // token; it then yields false.
    auto opening = std::make_shared<char>();
    WhileOpen(opening);
    // Only members can ask for a team's state.
    LookForNews([opening = std::weak_ptr(opening)] { return !opening.expired() && OwnTeam() < 1 && !IsFull(); });
  }
  void _OnResume() override {
    UIPanelCtrlBase::_OnResume();
    // Has to precede ShowMembers, which would otherwise draw heroes who are gone. The picks are
    // visible only while the player is joining; a member's place is drawn from the team data, so
    // that is asked for anew.
    FollowChosen();
    if (isJoining_) ShowMembers();
    if (OwnTeam() > 0) AskForTeam();
  }
  void _OnClose() override {
    team->chooseHeroDataList.clear();
    UIPanelCtrlBase::_OnClose();
  }
  void Step() override {
    // IsDue stays last because each call adds the frame's time and may count a request. Its clock
    // therefore stands still while the panel is inactive or the team is full. With an interval of
    // 5 seconds it is due as soon as any time has passed, then after 5, 10 and so on.
    if (isUIActive() && !IsFull() && OwnTeam() > 0 && polling_.IsDue()) AskForTeam();
  }

  void OnBanBtnClick() {
    // While a request is open further clicks are ignored, so the mark can't flip again before the
    // answer.
    if (!team->showTeamDataMsg || banning_.IsOpen()) return;
    banMark->SetActive(!banMark->ActiveSelf());  // shown at once; the server's answer may correct it
    banning_ = TeamServerCGMessage::CG_Set_Ban_On_Match(team->showTeamDataMsg->teamId, true);
    banning_.Then([] { TeamServerCGMessage::CG_Show_Team_Data(true); });
  }
  void OnPrepareBtnClick() {
    std::vector<int64_t> keys;
    for (auto& hero : team->chooseHeroDataList) keys.push_back(hero->key);
    auto& told = team->showTeamDataMsg;
    // Creating and joining use the same request. Without team data it carries the level from the
    // opening and team id 0, which is why _OnOpen drops the data of an earlier team.
    TeamServerCGMessage::CG_Prepare_Team(told ? told->modelId : levelId_, 0, told ? told->teamId : 0, keys, true);
  }
  void OnWorldTeamInviteBtnClick() { TeamServerCGMessage::CG_Invite_Team(TeamServerCGMessage::WorldTeam, true); }
  void OnClubInviteBtnClick() { TeamServerCGMessage::CG_Invite_Team(TeamServerCGMessage::ClubTeam, true); }
  void OnGoToFightBtnClick() {
    if (!team->showTeamDataMsg) return;
    auto level = TeamFightingTemplateVODataCenter::GetTemplateVO(team->showTeamDataMsg->modelId, true);
    auto wave = level ? BattleNormalSetVODataCenter::GetTemplateVO(level->battleId) : nullptr;
    if (level && !wave) Log::Error("TeamFighting BattleId is not in BattleNormalSetVO");
    if (!wave) return;
    // Strength equal to the cost is enough: with a cost of 6, a player with 5 is sent to the
    // purchase panel and one with 6 goes on to the check.
    if (RoleDataCenter::GetStrength().value < wave->powerCast) {
      OpenPanel(UIPanelDefine::StrengthEnergyBuyPanel, ItemKinds::Strength);
      return;
    }
    team->curTeamVO = level;
    TeamServerCGMessage::CG_Check_Fight(level->battleId, team->showTeamDataMsg->teamId, true);
  }

 private:
  // False as long as there is no team data, so a team whose state is still unknown keeps being
  // asked for.
  static bool IsFull() {
    auto& told = team->showTeamDataMsg;
    return told && told->memberList.size() >= startMemberCount;
  }
  // Removes chosen heroes who don't exist any more: while choosing, the player can also upgrade heroes, which may use up others.
  void FollowChosen() {
    // Takes the current server data of each hero, so upgrades show up as well. The order is kept
    // and gaps close: if B is gone from A, B, C, then C moves from index 2 to index 1.
    std::vector<Ptr<HeroAttributeBean>> present;
    for (auto& chosen : team->chooseHeroDataList)
      if (auto hero = HeroDataCenter::GetHeroDataByHeroKey(chosen->key)) present.push_back(hero->heroServerData);
    team->chooseHeroDataList = std::move(present);
  }
  void ShowTeam() {
    auto& told = team->showTeamDataMsg;
    if (!told) return;
    // Worked out anew from each message, so the flag turns false once the player appears among the
    // members. The start button below depends on it and must be set afterwards.
    isJoining_ = std::ranges::none_of(told->memberList, [&](auto& member) { return IsMe(member); });
    startBtn->SetState(told->memberList.size() == startMemberCount && !isJoining_);
    banMark->SetActive(told->status == 1);
    countDownTips->SetActive(true);
    dismissTimer->StartCountDown(told->time.Left());
    ShowMembers();
  }
  void ShowMembers() {
    auto& told = team->showTeamDataMsg;
    int id = told ? told->modelId : levelId_;
    auto level = id > 0 ? TeamFightingTemplateVODataCenter::GetTemplateVO(id, true) : nullptr;
    lblWaveName->SetText(level ? Str(Get(level->teamNameId1), "   -   ", Get(level->teamNameId2)) : "");
    size_t members = told ? told->memberList.size() : 0;
    // Members come first, then the joining player, then empty places. With one member and a player
    // who is joining, place 0 shows the member, place 1 the player and place 2 nobody. Without
    // team data a joining player takes place 0 and is shown as leader.
    for (size_t i = 0; i < teamCtrlList.size(); ++i)
      if (i < members)
        teamCtrlList[i]->SetMemberData(told->memberList[i], IsMe(told->memberList[i]));
      else if (i == members && isJoining_)
        teamCtrlList[i]->SetCanContrl(i == 0);
      else
        teamCtrlList[i]->SetEmpty();
  }
  // The team data carries the player's own user and server id, and both must match. It is
  // dereferenced unchecked, so call this only while showTeamDataMsg is set.
  static bool IsMe(const TeamMemberInfo& member) {
    return member.userId == team->showTeamDataMsg->userId && member.serverId == team->showTeamDataMsg->serverId;
  }
  int levelId_ = 0;
  Asked banning_;
  bool isJoining_ = false;  // the player isn't a member yet
  TeamPolling polling_;
};
COMPONENT(UITeamFightingTeamPanel, UIPanelCtrlBase, OnBanBtnClick, OnPrepareBtnClick, OnWorldTeamInviteBtnClick,
          OnClubInviteBtnClick, OnGoToFightBtnClick);
PANEL(UITeamFightingTeamPanel, UIPanelDefine::TeamFightingTeamPanel);

// One of the player's heroes, whom he can bring into the team.
class ChooseHeroItemCtrl : public UISuperGridCell<Ptr<HeroData>> {
 public:
  CHILD(HeroPortraitCtrl, portrait);
  CHILD(Label, labelName);
  CHILD(Label, powerValue);
  CHILD(SceneObject, inPVPMark);
  CHILD(SceneObject, stationMark);
  CHILD(SceneObject, canLevelUpMark);
  CHILD(SceneObject, chooseBtn);

  void Show() override {
    auto& hero = *data->heroServerData;
    portrait->SetPortrait(*data);
    labelName->SetText(Str(MUtils::GetHeroQualityColor(data->heroTmpl->star), Get(data->heroTmpl->nameType),
                           hero.stepLv > 0 ? Str('+', hero.stepLv) : "", "[-]"));
    powerValue->SetText(hero.fightPower);
    inPVPMark->SetActive(ArenaDataCenter::IsHeroInFormation(hero.key) != nullptr);
    // A hero at the player's own level gets no mark; at player level 30, the mark ends with hero
    // level 29.
    canLevelUpMark->SetActive(hero.lv < RoleDataCenter::Info().lv);
    // Compared by key, not by pointer, since fresh data for a hero may be another object. Hiding
    // the button for chosen heroes keeps one hero from being picked into two slots.
    bool isChosen = std::ranges::count(team->chooseHeroDataList, hero.key, &HeroAttributeBean::key) > 0;
    stationMark->SetActive(isChosen);
    chooseBtn->SetActive(!isChosen);
  }
  void OnChooseBtnClicked() {
    auto& chosen = team->chooseHeroDataList;
    // An index within the list replaces that pick; one beyond it appends, so the list has no gaps.
    // With one hero chosen, a click on slot 2 puts the new hero at index 1.
    if (team->curChooseIndex < chosen.size())
      chosen[team->curChooseIndex] = data->heroServerData;
    else if (chosen.size() < startMemberCount &&
             std::ranges::count(chosen, data->heroServerData->key, &HeroAttributeBean::key) == 0)
      chosen.push_back(data->heroServerData);
    UIPanelManagerLocal::instance->ClosePanel(UIPanelDefine::ChooseHeroPanel);
  }
};
COMPONENT(ChooseHeroItemCtrl, UISuperGridItemCtrl, OnChooseBtnClicked);

// Lists the player's heroes, strongest first as sorted by power. A click on a cell opens the
// hero's details; only the cell's own button picks the hero.
class UIChooseHeroPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, heroListGrid);
  TEMPLATE(ChooseHeroItemCtrl, heroCell);
  CHILD(SceneObject, emptyObj);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    heroListGrid->SetCallBackFunction(this, &UIChooseHeroPanel::OnHeroListItemClicked);
    Follow(EmDataType::HERO_DATA_LIST, &UIChooseHeroPanel::UpdateHeroes);
    ShowHeroes(true);
  }
  void OnHeroListItemClicked(ChooseHeroItemCtrl* item) {
    OpenPanel(UIPanelDefine::HeroInfoPanel, 0, item->data->heroServerData->key);
  }

 private:
  void UpdateHeroes() { ShowHeroes(false); }
  // fromTop is true on opening and false when hero data changes meanwhile, so that an update
  // doesn't throw the list back to its start.
  void ShowHeroes(bool fromTop) {
    auto heroes = HeroDataCenter::GetAllHero();
    HeroDataCenter::Sort(heroes, HeroListSortType::SortByPower);
    heroListGrid->SetInfoList(heroes, heroCell, false, fromTop);
    emptyObj->SetActive(heroes.empty());
  }
};
COMPONENT(UIChooseHeroPanel, UIPanelCtrlBase, OnHeroListItemClicked);
PANEL(UIChooseHeroPanel, UIPanelDefine::ChooseHeroPanel);
}  // namespace
