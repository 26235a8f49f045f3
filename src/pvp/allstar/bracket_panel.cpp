/*
 * Draws the knockout bracket, lets a player draw his place in it, and lists the fights of a
 * pairing for replay. Changes in the championship data reach
 * UIAllStarChampionBattlePanel::OnChampionData, which decides whether the draw page is up and
 * which tab opens; ShowTree then fills the page of the current tab. That page hands the shared
 * allStarChampionGameData down to its pairings, which fill their two player places and return a
 * winner for the centre. A drawn place arrives separately through GC_AllStar_Draw. Returning from
 * a replay sets a mark in allStar that the next opening of the bracket consumes.
 */
#include "pvp/allstar/bracket_panel.h"

#include "battle/duel/pvp_data_center.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "hero/lineup/common_formation.h"
#include "net/player_names.h"
#include "player/ids.h"
#include "player/other_player.h"
#include "pvp/allstar/fighter.h"
#include "pvp/allstar/ids.h"
#include "pvp/allstar/step_panel.h"
#include "pvp/ids.h"
#include "show/display_model_manager.h"
#include "ui/ask_until_told.h"
#include "ui/buttons.h"
#include "ui/help_panel.h"
#include "ui/shake.h"
#include "ui/stick_cup.h"
#include "ui/tabs.h"

using NorvikLocalization::Get;
using namespace AllStarDataCenter;

COMPONENT(UIAllStarChampionFightRoleCtrl, BracketPlaceCtrl);
// A null info and a record whose roleKey is 0 both count as an empty place. Pairings rely on this,
// since they pass pointers to blank records instead of null.
void UIAllStarChampionFightRoleCtrl::SetData(const AllStarRoleInfo* info, Result result) {
  roleKey_ = info ? info->roleKey : 0;
  if (roleKey_ == 0) return ShowNobody();
  if (servernameLabel) servernameLabel->SetText(serverOfPlayers(info->serverId));
  Show({info->roleName, Str("LV.", info->roleLevel), info->image, info->headframeId, info->battlevalue, MemberOf(*info),
        info->roleVip},
       result);
}
void UIAllStarChampionFightRoleCtrl::ClickInfo() {
  // Taps on an empty place do nothing, because SetData left the key at 0.
  if (roleKey_ != 0) OpenPanel(UIPanelDefine::OtherPlayerInfoPanel, roleKey_, OtherPlayerInfoType::AllStar);
}

namespace {
constexpr int finalGroup = 15;
// Pairings are numbered through the whole knockout: 1 to 8 are round 1, 9 to 12 round 2, 13 and 14
// round 3, and 15 is the final in round 4.
int RoundOf(int group) { return group <= 8 ? 1 : group <= 12 ? 2 : group < finalGroup ? 3 : 4; }

// A pairing of the knockout: two players, the lines to the next round, and a button to bet before the fights or to watch them
// afterwards.
class UIAllStarChampionFightCouple : public Component {
 public:
  SETTING(int, group, 0);  // the number in the upper half of the bracket; the same place in the lower half has the next number
  CHILDREN(UIAllStarChampionFightRoleCtrl, roleCtrls, 2);
  CHILDREN(SceneObject, lines, 2);
  CHILD(SceneObject, lineSpecial);  // the line to the next round
  CHILD(SceneObject, xiazhuMark);   // the button to bet
  CHILD(SceneObject, endMark);      // the button to watch the fights
  CHILD(Label, endLabelMark);

  // Returns the winner, or null.
  const AllStarRoleInfo* SetData(const GC_AllStar_ChampionGame_Msg& game, bool isLowerHalf) {
    // The bool counts as 0 or 1, so a pairing set to group 3 shows number 3 in the upper half and
    // 4 in the lower. The round has to be taken from this shifted number.
    int shown = group + isLowerHalf, round = RoundOf(shown);
    auto found = std::ranges::find(game.championGameList, shown, &AllstarBattleInfo::group);
    // A pairing that isn't in the list, or whose round is still to come, is shown from a blank
    // record. The copy is kept because the two click handlers send it later.
    battleinfo_ = found == game.championGameList.end() || round > game.curRound ? AllstarBattleInfo() : *found;
    auto& players = battleinfo_.allStarRoleList;
    // Guarantees that both sides can be indexed below, even when the record is blank or names just
    // one player.
    players.resize(2);
    bool isNow = round == game.curRound, isComplete = players[0].roleKey != 0 && players[1].roleKey != 0;
    // In the current round a winner counts only when the status is no longer Fights, so the result
    // stays hidden while the fights are going on. In past rounds winuid alone decides.
    bool isDecided = battleinfo_.winuid != 0 && (!isNow || game.championStatus != GC_AllStar_ChampionGame_Msg::Fights);
    // The colour for lines without a winner: plain once the round is past or the pairing decided,
    // faint before. The winner's line and the one to the next round turn gold instead.
    auto line = round < game.curRound || isDecided ? BracketLine::Plain : BracketLine::Faint;
    const AllStarRoleInfo* winner = nullptr;
    for (size_t i = 0; i < players.size(); ++i) {
      bool hasWon = isDecided && players[i].roleKey == battleinfo_.winuid;
      if (hasWon) winner = &players[i];
      roleCtrls[i]->SetData(&players[i], !isDecided ? BracketPlaceCtrl::Open
                                         : hasWon   ? BracketPlaceCtrl::Won
                                                    : BracketPlaceCtrl::Lost);
      Paint(*lines[i], hasWon ? BracketLine::Gold : line);
    }
    Paint(*lineSpecial, winner ? BracketLine::Gold : line);
    // In the current round, with both players known and no winner, championBttleNum 0 offers the
    // bet and 1 offers the view together with the combat text. With a winner already recorded,
    // number 1 still offers the view for the final, but not for other pairings.
    bool isAhead = isNow && isComplete && battleinfo_.winuid == 0, hasBegun = isNow && isComplete && game.championBttleNum == 1;
    bool canBeSeen = round < game.curRound ? isComplete && isDecided : hasBegun && (isAhead || shown == finalGroup);
    xiazhuMark->SetActive(isAhead && game.championBttleNum == 0);
    endMark->SetActive(canBeSeen);
    endLabelMark->SetText(isAhead && hasBegun ? Get("allstarInCombat") : "");
    // Points into battleinfo_, so it holds until the next SetData of this pairing. Callers should
    // use it at once and not store it.
    return winner;
  }
  void ClickView() { AllstarCGMessage::CG_AllStar_GroupLog(battleinfo_.group, true); }
  void ClickXiaZhu() { RequestGuessInfo(battleinfo_); }

 private:
  AllstarBattleInfo battleinfo_;
};
COMPONENT(UIAllStarChampionFightCouple, Component, ClickView, ClickXiaZhu);

// A part of the bracket, with its winner in the centre.
class UIAllStarChampionCtrl : public Component {
 public:
  CHILD(UIAllStarChampionFightRoleCtrl, championRoleCtrl);
  OPTIONAL_CHILD(HeroModelView, championModel);  // the winner's strongest hero
  // Needs allStarChampionGameData to be present; ShowTree checks that before calling. Each pairing
  // overwrites winner, so the centre shows the result of the last one visited. The pairing that
  // concludes this part must therefore come last among the objects below.
  void SetData(bool isLowerHalf) {
    const AllStarRoleInfo* winner = nullptr;
    for (auto* couple : Owner().AllBelow<UIAllStarChampionFightCouple>())
      winner = couple->SetData(*allStar->allStarChampionGameData, isLowerHalf);
    championRoleCtrl->SetData(winner, BracketPlaceCtrl::Champion);
    if (!championModel) return;
    // Without a winner the list is empty, so max_element returns end and the model is hidden. The
    // same happens when the hero has no template row.
    auto heroes = winner ? winner->heroInfoList : std::vector<ArenaHeroInfo>();
    auto best = std::ranges::max_element(heroes, {}, &ArenaHeroInfo::fightPower);
    auto row = best == heroes.end() ? nullptr : HeroTemplateVODataCenter::GetTemplateVO(best->heroId);
    championModel->Owner().SetActive(static_cast<bool>(row));
    if (row) championModel->Show(row, 0, EmModelDisplayType::AllStarMainPanel);
  }
};
COMPONENT(UIAllStarChampionCtrl, Component);

// Lets a player who has reached the knockout draw his place in it, by the button or by shaking the phone.
class UIAllStarCQPanel : public Component {
 public:
  CHILD(StickCup, aniQianTong);
  CHILD(UIButton3, btnCQ);
  // Shaking the phone runs the same handler as the button, which is why that handler has to check
  // the button's state itself.
  void OnStart() override { Owner().GetOrAdd<Shake>()->SetHandler(Bound(this, &UIAllStarCQPanel::OnBallotClicked)); }
  void OnEnabled() override { btnCQ->BeNormal(); }
  void OnBallotClicked() {
    if (!btnCQ->isEnabled()) return;
    // Blocks a second draw while the first is under way. The button comes back when the request is
    // refused, when ShowResult has finished rattling, or when the page is enabled again.
    btnCQ->BeDisabled();
    AllstarCGMessage::CG_AllStar_Draw(true).IfRefused(Bound(this, [this] { btnCQ->BeNormal(); }));
  }
  void OnHelpClick() { UIHelpPanel::Show(Get("UIAllStar_CQHelp")); }
  void OnLaterClick() {  // hides the page until the player opens the bracket again
    isPutOff = true;
    Owner().SetActive(false);
  }
  // Read by the bracket panel whenever championship data arrive, and cleared each time that panel
  // opens.
  bool isPutOff = false;
  // Keeping the routine lets IsShowing hold the page open while the result is played, even if new
  // data say that the player no longer has to draw.
  void SetBallotResult(int position) { showing_ = ShowResult(position); }
  bool IsShowing() const { return showing_.Running(); }

 private:
  // Lets the cup rattle to its end before anything is revealed, then asks for the bracket anew and
  // names the drawn place in a notice.
  Routine ShowResult(int position) {
    static const std::array parts = {"AllStar_UpTab", "AllStar_DownTab", "AllStar_Tab4", "AllStar_Tab5"};
    constexpr int places = 8;  // in each part
    aniQianTong->Rattle();
    co_await Until([this] { return !aniQianTong->IsRattling(); });
    btnCQ->BeNormal();
    AllstarCGMessage::CG_AllStar_ChampionGame(true);
    auto row = AllStarKnockoutGroupTemplateVODataCenter::GetTemplateVO(position, true);
    if (!row) co_return;  // the bracket shows the player's place anyway
    // Turns the row into a part and a place within it. For allStarGroup 2 and ID 11, part is 1,
    // the name is that of AllStar_DownTab, and the place is 11 - 8 * 1 = 3. A group outside 1 to 4
    // gives an empty name.
    int part = row->allStarGroup - 1;
    auto where = part >= 0 && part < std::ssize(parts) ? Get(parts[static_cast<size_t>(part)]) : "";
    MUtils::ShowNoticeWithoutCancel(Get("AllStar_CQResult", where, row->ID - places * part));
  }
  Routine showing_;
};
COMPONENT(UIAllStarCQPanel, Component, OnBallotClicked, OnHelpClick, OnLaterClick);

class UIAllStarChampionBattlePanel : public AllStarStepPanel {
 public:
  CHILD(UITabCtrl, tabCtrl);
  CHILD(UIAllStarChampionCtrl, championPage);
  CHILD(UIAllStarChampionCtrl, eightToOnePage);  // shows the upper or the lower half
  CHILD(Label, playerHasAppearedLabel);
  CHILD(SceneObject, betRecordGo);
  CHILD(UIButton3, formationGo);
  CHILD(UIAllStarCQPanel, drawPage);

  void _OnOpen(const Args& args) override {
    // Takes the mark and clears it, so it applies to one opening only. It is read before the base
    // class opens the panel because Stays depends on isPlayback_.
    isPlayback_ = std::exchange(allStar->OpenAllStarPanelMark, false);
    // No page is visible until championship data have come; OnChampionData and ShowTree switch on
    // what is needed.
    for (auto* page : {&championPage->Owner(), &eightToOnePage->Owner(), &drawPage->Owner()}) page->SetActive(false);
    playerHasAppearedLabel->SetText("");
    betRecordGo->SetActive(!isPlayback_);
    formationGo->Owner().SetActive(!isPlayback_);
    formationGo->SetState(false);
    drawPage->isPutOff = false;
    // The order has to match the enum Tab, as the selected index is compared with its values.
    tabCtrl->SetTabs({{Get("AllStar_ChampionTab")}, {Get("AllStar_UpTab")}, {Get("AllStar_DownTab")}});
    Follow(EmDataType::ALLSTAR_CHAMPION_DETAIL, &UIAllStarChampionBattlePanel::OnChampionData, false);
    AllStarStepPanel::_OnOpen(args);
  }
  void OnTabSelected(int) { ShowTree(); }
  void OnHelpClicked() { UIHelpPanel::Show(Get("allstarExplain1")); }
  void OnOpenRankRewardPanel() { OnClickShop(); }  // the rewards are spent in the shop
  void OnClickBetRecord() { OpenPanel(UIPanelDefine::AllStarGuessHistoryPanel); }
  void OnClickRanking() { OpenPanel(UIPanelDefine::AllStarRankingPanel); }
  void OnClickDefineButton() {
    CommonFormation::Edit(CommonFormation::AllStarFormationTag, [] {
      Tip("PvpFormationSaveSuccess");
      AllstarCGMessage::CG_AllStar_ChampionGame(true);  // the bracket shows the power of the line-up
    });
  }
  void ShowDrawn(int place) { drawPage->SetBallotResult(place); }

 private:
  enum Tab { Champions, UpperHalf, LowerHalf };
  void Ask() override {
    // Makes the next data count as a new round, so that the fitting tab is opened again.
    shownRound_ = 0;
    AllStarStepPanel::Ask();
    AskUntilTold(*this, [] { return AllstarCGMessage::CG_AllStar_ChampionGame(true); });
  }
  // A bracket reopened from a replay between editions stays for as long as that pause lasts, not
  // by the usual rule for steps.
  bool Stays() const override { return isPlayback_ ? IsBetweenEditions() : AllStarStepPanel::Stays(); }
  // When a new round begins, opens the page on which it is fought.
  void OnChampionData() {
    constexpr int semiFinals = 3;
    auto& game = *allStar->allStarChampionGameData;
    // The player has to draw only while the first round isn't past and none of the listed pairings
    // contains him.
    bool draws = game.isDraw == 1 && game.stage <= GC_AllStar_GetStep_Msg::FirstRound && !OwnPairing();
    drawPage->Owner().SetActive((draws && !drawPage->isPutOff) || drawPage->IsShowing());
    // Data within the same round only redraw the tree, which leaves the player on the tab he
    // chose. A new round selects a tab instead, and OnTabSelected draws it: rounds 1 and 2 open
    // the upper half, later ones the champions.
    if (shownRound_ == game.curRound) return ShowTree();
    shownRound_ = game.curRound;
    tabCtrl->SelectTab(game.curRound < semiFinals ? UpperHalf : Champions);
  }
  void ShowTree() {
    // Tabs can be selected before the first data arrive, and everything below reads them without a
    // check.
    if (!allStar->allStarChampionGameData) return;
    int tab = tabCtrl->curSelect;
    championPage->Owner().SetActive(tab == Champions);
    // One page serves both halves. SetData(true) moves its pairings on to the lower half's
    // numbers; the champions' page gets false and keeps its own.
    eightToOnePage->Owner().SetActive(tab != Champions);
    (tab == Champions ? championPage : eightToOnePage)->SetData(tab == LowerHalf);
    formationGo->SetState(CanChangeFormation());
    playerHasAppearedLabel->SetText(NewsOf(tab));
  }
  static std::string NewsOf(int tab) {
    constexpr int lastOfHalves = 14;
    auto& game = *allStar->allStarChampionGameData;
    if (tab != Champions)
      return game.stage > lastOfHalves || game.stage == GC_AllStar_GetStep_Msg::Rest ? Get("allstarOutgoingLine") : "";
    // A recorded winner of pairing 15 counts only while the final's round is the current one.
    bool hasChampion = RoundOf(finalGroup) == game.curRound && std::ranges::any_of(game.championGameList, [](auto& one) {
                         return one.group == finalGroup && one.winuid > 0;
                       });
    return hasChampion ? Get("AllStarChampionBattlePanel_title_4top") : "";
  }
  // The last pairing that the player has reached, or null.
  static const AllstarBattleInfo* OwnPairing() {
    const AllstarBattleInfo* last = nullptr;
    for (auto& pairing : allStar->allStarChampionGameData->championGameList)
      if (std::ranges::count(pairing.allStarRoleList, Session::roleKey, &AllStarRoleInfo::roleKey) > 0) last = &pairing;
    return last;
  }
  // Players who are still in the knockout can change their line-up before each round.
  static bool CanChangeFormation() {
    constexpr int steps[] = {2, 3, 9, 15, 21};
    auto* own = OwnPairing();
    // He is still in if his last pairing is undecided or he won it. Without any pairing he has no
    // line-up to change here.
    bool isIn = own && (own->winuid == 0 || own->winuid == Session::roleKey);
    return isIn && std::ranges::count(steps, allStar->allStarChampionGameData->stage) > 0;
  }
  bool isPlayback_ = false;
  int shownRound_ = 0;
};
COMPONENT(UIAllStarChampionBattlePanel, AllStarStepPanel, OnTabSelected, OnHelpClicked, OnOpenRankRewardPanel, OnClickBetRecord,
          OnClickRanking, OnClickDefineButton);
PANEL(UIAllStarChampionBattlePanel, UIPanelDefine::AllStarChampionBattlePanel);

// A fight of a pairing, which has up to three.
class UIAllStarFightHistoryItem : public UISuperGridCell<WarLogBean> {
 public:
  CHILD(Label, roundLabel);
  CHILDREN(AllStarFighterCtrl, sides, 2);  // the opponent stands first
  void Show() override {
    static const std::map<int, const char*> rounds = {
        {1, "allstarFirstMatch"}, {2, "allstarSecondMatch"}, {3, "allstarThirdMatch"}};
    // A round number outside the map leaves the label empty.
    auto round = rounds.find(data.round);
    roundLabel->SetText(round == rounds.end() ? "" : Get(round->second));
    static const auto note = [](int lv, int points) { return Str("lv.", lv, "  ", Get("AllStar32_Score", points)); };
    // Result 1 marks the opponent as the winner and 0 the other player; any other value marks
    // neither.
    sides[0]->Show(data.targetName, note(data.targetLv, data.targetScore), data.targetFightPower, data.result == 1);
    sides[1]->Show(data.name, note(data.lv, data.score), data.fightPower, data.result == 0);
  }
  void OnViewClicked() {
    constexpr int allStarDuel = 60;
    auto duel = DuelFrom(UIPanelDefine::AllStarChampionBattlePanel);
    // Wraps the usual way back, which is captured before being replaced. Whether the tournament is
    // between editions is checked on return, not when the replay starts, since that may change
    // while the player watches. The mark must be set before goBack, because the bracket reads it
    // on opening.
    duel.wayBack = [goBack = duel.wayBack] {
      allStar->OpenAllStarPanelMark = IsBetweenEditions();
      goBack();
    };
    PvpDataCenter::Watch(duel, allStarDuel, data.logId, data.roleKey);
  }
};
COMPONENT(UIAllStarFightHistoryItem, UISuperGridItemCtrl, OnViewClicked);
class UIAllStarViewFightPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, gridHistory);
  TEMPLATE(UIAllStarFightHistoryItem, historyItem);
  CHILD(Label, tipLabel);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    auto fights = args.Get<GC_AllStar_GroupLog_Msg>(0).warLogList;
    // The tip stands in for the list when there are no fights.
    tipLabel->Owner().SetActive(fights.empty());
    gridHistory->SetInfoList(fights, historyItem, false, true);
  }
};
COMPONENT(UIAllStarViewFightPanel, UIPanelCtrlBase);
PANEL(UIAllStarViewFightPanel, UIPanelDefine::UIAllStarViewFightPanel);

void GC_AllStar_Draw(const GC_AllStar_Draw_Msg& message) {
  // When the bracket isn't open there is nothing to animate, and the result is dropped here.
  if (auto* panel =
          UIPanelManagerLocal::instance->TryGetPanelCtrl<UIAllStarChampionBattlePanel>(UIPanelDefine::AllStarChampionBattlePanel))
    panel->ShowDrawn(message.location);
}
MESSAGES(AllstarDrawGCMessage);
void AllstarDrawGCMessage::CollectObservers() { On(GC_AllStar_Draw); }
}  // namespace
