/*
 * Shows the club's castles on a map and opens the one that the player clicks. A click doesn't open
 * anything by itself: the panel remembers the castle, asks the server for the status and goes on
 * when the reply arrives as an event. If the phase has changed, the castles are requested as well
 * before the castle opens. All that is drawn comes from the shared battle state, and events about
 * castles, heroes, levels and first victories make the panel draw it anew.
 */
#include "club/instance/club_battle_data_center.h"
#include "club/instance/ids.h"
#include "core/localization.h"
#include "core/text.h"
#include "scene/game_state.h"
#include "staticdata/static_data_center.h"
#include "staticdata/world/clubs.h"
#include "ui/ask_until_told.h"
#include "ui/help_panel.h"
#include "ui/ids.h"
#include "ui/panel_gate.h"

using namespace ClubBattleDataCenter;
using NorvikLocalization::Get;

class UIClubFbEntrancePanel;

// A castle on the map: its gate, or its boss once the gate is taken.
class UIClubFbCastle : public Component {
 public:
  CHILD(Sprite, sprPve);
  CHILD(Label, labelPve);
  CHILD(SceneObject, sprPass);
  CHILD(Label, labelHelp);
  CHILD(SceneObject, helpedGo);   // the player's hero is here
  CHILD(SceneObject, kaizhanGo);  // the player's hero is here and hasn't fought yet
  CHILD(SceneObject, bubble);     // asks the player for a hero
  CHILD(Label, labelHelpTips);
  // Called again at each redraw, possibly with another castle or none. An empty slot hides the
  // whole object and returns before anything reads the castle.
  void Init(const Ptr<ClubCastleInfo>& info) {
    castleInfo = info;
    Owner().SetActive(info != nullptr);
    if (!info) return;
    auto row = ClubBattleTemplateVODataCenter::GetTemplateVO(info->castleId, true);
    bool isGateOpen = info->isCompletePve != 0;
    constexpr int high = 300, narrow = 188;
    sprPve->spriteName = isGateOpen ? "town_tower" : "town_gate";
    sprPve->SetSize(isGateOpen ? narrow : high, high);
    // The text key is made from the row's nameID and the stage: a nameID of castle_a would give
    // castle_a_pve, and castle_a_pvp once the gate is taken.
    labelPve->SetText(row ? Get(row->nameID + (isGateOpen ? "_pvp" : "_pve")) : "");
    sprPass->SetActive(info->isFinishPvp == 1);
    UpdateHeroHelp();
  }
  void OnCastlePVE();
  void HideBubbleTips() { bubble->SetActive(false); }
  Ptr<ClubCastleInfo> castleInfo;

 private:
  void UpdateHeroHelp() {
    constexpr Color missing{1, 0.35f, 0.3f};
    constexpr float speaks = 5;
    auto rules = StaticDataCenter::GetClubConstVO();
    int count = GetHeroHelpNumber(castleInfo->castleId), passed = GetHeroPassNumber(castleInfo->castleId);
    // Help is asked for only before the fights and below clubFbHelpTipNum: if that were 3, a
    // castle with two heroes would ask and one with three wouldn't. The label shows helpNum
    // instead, which is a separate number.
    bool isMine = castleInfo->castleId == battle->myCastleId, asksForHelp = !IsFighting() && count < rules->clubFbHelpTipNum;
    labelHelp->SetText(IsFighting() ? Get("clubfb_passnum", passed, count) : Get("club_help_num", count, rules->helpNum));
    labelHelp->color = asksForHelp ? missing : Color{};
    helpedGo->SetActive(isMine && !IsFighting());
    kaizhanGo->SetActive(isMine && IsFighting() && !battle->isMyBattlePassed);
    // A player who has lent his hero to any castle, or whose hero still waits for a place, sees no
    // bubble.
    bubble->SetActive(asksForHelp && !IsMyHeroHelped());
    labelHelpTips->SetText(Get("clubfb_helptips"));
    // Drops the timer of an earlier redraw. Otherwise a redraw after four seconds would leave the
    // bubble only one second instead of five.
    CancelCalls();
    if (bubble->ActiveSelf()) CallLater(&UIClubFbCastle::HideBubbleTips, speaks);
  }
};
COMPONENT(UIClubFbCastle, Component, OnCastlePVE);

class UIClubFbEntrancePanel : public UIPanelCtrlBase {
 public:
  // The number must match the slots in battle->clubCastleInfos, since ShowCastleInfo uses one
  // index for both.
  CHILDREN(UIClubFbCastle, castleUIArray, 4);
  CHILD(Label, labelLevelName);
  CHILD(Label, labelFirstKillClub);
  CHILD(Label, labelFirstKillName);
  CHILD(Label, labelTips);  // what to do next

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    // A click from an earlier opening must not open a castle now.
    clicked_ = 0;
    isTimeForFights_ = IsTimeForFights();
    // These labels show names that players have chosen, so markup characters in them must appear
    // as plain text.
    labelFirstKillClub->markup = labelFirstKillName->markup = false;
    for (auto type : {EmDataType::CLUB_BATTLE_HERO_UPDATE, EmDataType::CLUB_BATTLE_MY_HERO, EmDataType::CLUB_BATTLE_FIRST_KILL,
                      EmDataType::CLUB_BATTLE_SEL_LEVEL})
      Follow(type, &UIClubFbEntrancePanel::ShowCastleInfo, false);
    // This event is both the reply to a request for the castles and the moment when a remembered
    // click can go on.
    Follow(EmDataType::CLUB_BATTLE_ENTER, &UIClubFbEntrancePanel::GoOn, false);
    Follow(EmDataType::CLUB_BATTLE_PVP_RANK, &UIClubFbEntrancePanel::AskForCastles, false);  // a castle may have been taken
    Follow(EmDataType::CLUB_BATTLE_STATUS, &UIClubFbEntrancePanel::UpdateCastleStatus, false);
    // Draws what is already known, so the map isn't left blank until the replies arrive.
    ShowCastleInfo();
    if (args.empty()) AskUntilTold(*this, RequestEnterBattle);  // with arguments, the castles have just arrived
    AskForStatus();
  }
  void Step() override {
    constexpr float grace = 1;  // the server's clock may be a little behind
    if (std::exchange(isTimeForFights_, IsTimeForFights()) != isTimeForFights_)
      CallLater(&UIClubFbEntrancePanel::AskForStatus, grace);
  }
  void AskForStatus() { AskUntilTold(*this, RequestBattleStatus); }
  void CloseClick() override {
    UIPanelCtrlBase::CloseClick();
    if (!ClubDataCenter::club->clubInfo) return Main::StartCityScene();  // the player isn't in the club any more
    // The club scene is started only when the player isn't already in the club; otherwise closing
    // the panel is enough.
    if (!Main::IsInClub()) Main::StartClubScene();
  }
  // Asks the server for the present phase first, because it may have changed.
  void Enter(int castleId) {
    // Remembered before the request, as the reply finds the castle only through this field. A
    // second click before the reply replaces the first.
    clicked_ = castleId;
    RequestBattleStatus().IfRefused(Bound(this, [this] { Forget(); }));
  }
  void OnBtnRank() { OpenPanel(UIPanelDefine::ClubFBRankPanel); }
  void OnBtnTomorrow() { OpenPanel(UIPanelDefine::ClubFBSelectedLevelPanel); }
  void OnBtnHelp() { UIHelpPanel::Show(Get("clubbattle_help")); }

 private:
  void AskForCastles() { RequestEnterBattle(); }
  void ShowCastleInfo() {
    auto level = ClubLevelTemplateVODataCenter::GetTemplateVO(battle->fightLevel);
    labelLevelName->SetText(level ? Get(level->levelName) : "");
    for (size_t i = 0; i < castleUIArray.size(); ++i) castleUIArray[i]->Init(battle->clubCastleInfos[i]);
    // During the fights the tip depends on whether the player has taken his gate, before them on
    // whether he has lent a hero.
    labelTips->SetText(Get(IsFighting()       ? battle->isMyBattlePassed ? "clubfb_alreadypass" : "clubfb_notpass"
                           : IsMyHeroHelped() ? "clubfb_alreadyhelp"
                                              : "clubfb_nothelp"));
    auto& first = *firstKillMsg;
    // An empty club name means that no first victory is known. It decides both labels, so a lord's
    // name is never shown without a club.
    labelFirstKillClub->SetText(first.clubName.empty() ? Get("clubfb_firstkillclub_none") : first.clubName);
    labelFirstKillName->SetText(first.clubName.empty() ? Get("clubfb_firstkilllord_none") : first.clubLordName);
  }
  void UpdateCastleStatus(const Args& args) {
    bool hasChanged = !args.empty() && args.Get<bool>(0);
    // After a change the stored castles may be those of the old phase, so they are requested first
    // and CLUB_BATTLE_ENTER calls GoOn. Without a change GoOn runs at once. If the request is
    // refused, the click is dropped.
    hasChanged ? RequestEnterBattle().IfRefused(Bound(this, [this] { Forget(); })) : GoOn();
  }
  void Forget() { clicked_ = 0; }  // otherwise the castle would open later, at news about other members
  void GoOn() {
    ShowCastleInfo();
    // The click is used up here, so later events only redraw. With no click, 0 leads to slot -1
    // and no castle. The search goes by slot because the level may have changed since: a click on
    // castle 12 opens castle 22 if that one is now in the slot.
    auto castle = CastleInPlaceOf(std::exchange(clicked_, 0));
    if (!castle) return;
    // The boss screen needs both the fighting phase and a taken gate; in all other cases the
    // screen with the lent heroes opens.
    bool isAtBoss = IsFighting() && castle->isCompletePve == 1;
    OpenPanel(isAtBoss ? UIPanelDefine::ClubFbPVPPanel : UIPanelDefine::ClubFbHelpHeroPanel, castle->castleId);
  }
  bool isTimeForFights_ = false;
  int clicked_ = 0;  // the castle that opens when the reply arrives; 0: none
};
COMPONENT(UIClubFbEntrancePanel, UIPanelCtrlBase, OnBtnRank, OnBtnTomorrow, OnBtnHelp);
PANEL(UIClubFbEntrancePanel, UIPanelDefine::ClubFbEntrancePanel);
BELONGS_TO(UIPanelDefine::ClubFbEntrancePanel, Functions::Club);
BELONGS_TO_CLUB(UIPanelDefine::ClubFbEntrancePanel, ClubFunctions::Instance);

// Defined down here because the call to Enter needs the complete panel class. It passes the id and
// not the record, since the records may be replaced before the reply comes.
void UIClubFbCastle::OnCastlePVE() {
  if (castleInfo) Owner().GetInParents<UIClubFbEntrancePanel>()->Enter(castleInfo->castleId);
}
