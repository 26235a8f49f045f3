/*
 * Runs the first stage of the tournament on the client: the list of rivals with its waits, the
 * purchase of further fights, the exchange of ranks after a win, and the rewards of a stage. The
 * panels read the shared allStar state; the main one draws it on opening, asks the server, and
 * draws again on ALLSTAR_DETAIL. The end of its countdown asks once more, which carries it from
 * one period to the next. Step keeps the two short waits up to date between those messages.
 */
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "hero/lineup/ids.h"
#include "hero/opponents/opponent.h"
#include "net/player_names.h"
#include "player/ids.h"
#include "player/level_up_panel.h"
#include "player/pet_icon.h"
#include "player/player_face.h"
#include "player/role_data_center.h"
#include "pvp/allstar/edition.h"
#include "pvp/allstar/ids.h"
#include "pvp/rank_up_panel.h"
#include "scene/game_state.h"
#include "ui/ask_until_told.h"
#include "ui/awards.h"
#include "ui/buttons.h"
#include "ui/countdown.h"
#include "ui/help_panel.h"
#include "ui/medal.h"
#include "ui/panel.h"
#include "ui/purse.h"
#include "ui/super_grid.h"

using NorvikLocalization::Get;
using namespace AllStarDataCenter;

// The first stage: players of one server fight for its ten best places.

namespace {
// Takes milliseconds and rounds down: 4999 is shown as 4.
std::string Seconds(int64_t left) { return Str(left / 1000, Get("Id_General_Time_Sceond")); }

// A player who can be challenged; before the stage begins, an empty place.
class UIAllStarPlayerItem : public UISuperGridCell<ArenaInfo> {
 public:
  CHILD(SceneObject, stepOneObj);
  CHILD(SceneObject, stepTwoObj);
  CHILD(Label, labelRankOrWarship);
  CHILD(PlayerFaceCtrl, player);
  CHILD(Label, labelPower);
  CHILD(BeastIconCtrl, beastIcon);
  CHILD(UIButton3, challengeBtn);

  // A roleKey of 0 marks an empty place and switches the cell to its other layout.
  void Show() override {
    bool isKnown = data.roleKey != 0, runs = allStar->allstarData.period == GC_Show_AllStar_Msg::Runs;
    stepOneObj->SetActive(!isKnown);
    stepTwoObj->SetActive(isKnown);
    labelRankOrWarship->SetText(data.rank);
    player->Show({data.roleKey, SystemDataCenter::CombineClubAndName(data.name, data.clubFlag), data.image, 0, data.lv,
                  data.vipLevel, MemberOf(data)});
    labelPower->SetText(data.fightPower);
    beastIcon->SetIcon(data.godBeast);
    // Nobody can challenge himself, and there are no challenges outside the running stage.
    challengeBtn->Owner().SetActive(runs && data.roleKey != Session::roleKey);
    // The cell doesn't watch the wait itself. UIAllStarPanel::Step redraws the shown cells when
    // the wait begins or ends, which brings this line up to date.
    challengeBtn->SetState(allStar->untilFight.IsOver());
  }
  void OnChallengeBtnClicked() { Challenge(data); }
  void OnViewBtnClicked() { OtherPlayerDataCenter::RequireOtherPlayInfo(data.roleKey); }
};
COMPONENT(UIAllStarPlayerItem, UISuperGridItemCtrl, OnChallengeBtnClicked, OnViewBtnClicked);

class UIAllStarPanel : public UIPanelCtrlBase {
 public:
  CHILD(UIButton3, refreshBtn);
  CHILD(Label, refreshCDLabel);
  CHILD(SceneObject, objFightCD);  // shown during the wait after a challenge
  CHILD(Label, fightCDLabel);
  CHILD(SceneObject, objactivityCD);
  CHILD(UICountDownTimer, activityCD);
  CHILD(Label, lblactivityCDDes);
  CHILD(SceneObject, objactivityfinished);
  CHILD(UISuperGrid, playerGrid);
  TEMPLATE(UIAllStarPlayerItem, playerItem);
  CHILD(Label, lblRank);
  CHILD(SceneObject, objTodayFightTimes);
  CHILD(Label, lblTodayFightTimes);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    activityCD->SetShowTimeFunc(TimeWithDays);
    // Draws the stored data from the top of the list at once. The answer is drawn by RefreshUI,
    // which leaves the list where the player has scrolled it.
    Show(true);
    Follow(EmDataType::ALLSTAR_DETAIL, &UIAllStarPanel::RefreshUI, false);
    Ask();
  }
  void CloseClick() override {
    UIPanelCtrlBase::CloseClick();
    Main::StartCityScene();
  }
  void OnRefreshBtnClicked() {
    // Milliseconds. The wait starts with the request and not with its answer, so Step disables the
    // button without waiting for the server.
    allStar->untilRefresh = 5000;
    AllstarCGMessage::CG_Update_AllStarList(true);
  }
  void OnRankBtnClicked() { OpenPanel(UIPanelDefine::AllStarRankingPanel); }
  void OnFormationBtnClicked() { OpenPanel(UIPanelDefine::FormationPanel); }
  void OnRuleBtnClicked() { UIHelpPanel::Show(Get("AllStarHelp")); }
  void OnOpenRankRewardPanel() { OpenPanel(UIPanelDefine::UIAllStarAwardPanel, AllStarStage::STATUS_TOP10_ING); }
  void OnOpenBuyFightTimesPanel() { OpenPanel(UIPanelDefine::UIAllStarBuyChallege); }

  // Turns the two waits into button states and texts. The waits live in allStar, so they go on
  // when the panel is closed and opened again.
  void Step() override {
    int64_t refresh = allStar->untilRefresh.Left(), fight = allStar->untilFight.Left();
    refreshBtn->SetState(refresh == 0);
    refreshCDLabel->SetText(refresh > 0 ? Seconds(refresh) : "");
    bool runs = allStar->allstarData.period == GC_Show_AllStar_Msg::Runs;
    objFightCD->SetActive(runs && fight > 0);
    fightCDLabel->SetText(Seconds(fight));
    // Redraws the cells just when the wait begins or ends, not with every change of the remaining
    // seconds.
    if (rests_ != (fight > 0)) {
      rests_ = fight > 0;
      playerGrid->RefreshShowingItem();
    }
  }

 private:
  void Ask() {
    AskUntilTold(*this, [] { return AllstarCGMessage::CG_Show_AllStar(true); });
  }
  void RefreshUI() { Show(false); }
  // Distinguishes four cases by the period: not known yet (0), known but not begun, running, and
  // over. The countdown leads to the start or to the end of the stage and is hidden in the first
  // and last case.
  void Show(bool fromTop) {
    constexpr size_t waiting = 8;  // places that are shown before the stage
    auto& data = allStar->allstarData;
    bool runs = data.period == GC_Show_AllStar_Msg::Runs, isOver = data.period == GC_Show_AllStar_Msg::IsOver;
    bool isKnown = data.period != 0;
    constexpr int64_t leastWait = 1000;  // the server may still send 0
    // If 0 is left, the countdown takes 1000 ms. Otherwise it would end at once and call Ask,
    // whose answer could again carry 0, and so on without a pause.
    int64_t left = std::max(data.periodCountdown.Left(), leastWait);
    objactivityCD->SetActive(isKnown && !isOver);
    if (isKnown && !isOver) activityCD->StartCountDown(left, Bound(this, &UIAllStarPanel::Ask));
    lblactivityCDDes->SetText(Get(runs ? "AllStar_ActivityEndTimes" : "AllStar_ActivityStartTimes"));
    for (auto* shown : {&refreshBtn->Owner(), objTodayFightTimes.Get()}) shown->SetActive(runs);
    objactivityfinished->SetActive(isOver);
    lblRank->SetText(isKnown ? PlaceText(data.rank) : "");
    lblTodayFightTimes->SetText(data.leftBattleNum);
    // Before the stage the grid gets eight default entries, which the cells draw as empty places.
    // It gets none when the stage is over or nothing is known.
    playerGrid->SetInfoList(runs ? data.arenaInfoList : std::vector<ArenaInfo>(isOver || !isKnown ? 0 : waiting), playerItem,
                            false, fromTop);
  }
  bool rests_ = false;
};
COMPONENT(UIAllStarPanel, UIPanelCtrlBase, OnRefreshBtnClicked, OnRankBtnClicked, OnFormationBtnClicked, OnRuleBtnClicked,
          OnOpenRankRewardPanel, OnOpenBuyFightTimesPanel);
PANEL(UIAllStarPanel, UIPanelDefine::AllStarPanel);

// Offers one more fight. The price depends on how many the player has bought already.
class UIAllStarBuyChallege : public UIPanelCtrlBase {
 public:
  CHILD(Label, noticeLeft);
  CHILD(Label, noticeRight);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    // After two purchases this looks up the third. If there is no such row, the price is shown as
    // 0 and OnOkClick buys nothing.
    next_ = AllStarBuyTemplateVO::OfPurchase(allStar->allstarData.buyNum + 1);
    noticeLeft->SetText(Get("AllStarBuyChallegeNoticeLeft", next_ ? next_->price : 0));
    noticeRight->SetText(Get("AllStarBuyChallegeNoticeRight"));
  }
  void OnOkClick() {
    // The request isn't sent unless the price can be paid; the panel closes in either case.
    if (next_ && CanPay({ItemKinds::Diamond, 0, next_->price})) AllstarCGMessage::CG_AllStar_BuyBattle(true);
    CloseClick();
  }

 private:
  Row<AllStarBuyTemplateVO> next_;
};
COMPONENT(UIAllStarBuyChallege, UIPanelCtrlBase, OnOkClick);
PANEL(UIAllStarBuyChallege, UIPanelDefine::UIAllStarBuyChallege);

class UIAllStarRankUpPanel : public RankUpPanel {
 public:
  void _OnOpen(const Args& args) override {
    RankUpPanel::_OnOpen(args);
    // The rank is the one after the fight; rankUp and rival, stored with it, supply the rest of
    // the exchange.
    ShowExchange(allStar->allstarData.rank, allStar->rankUp, allStar->rival);
  }
  void OnOkBtnClicked() {
    // The fight may have raised the player's level.
    if (RoleDataCenter::role->isShowLevelUpPanel) OpenPanel(UIPanelDefine::LevelUpNotePanel);
    CloseClick();
  }
};
COMPONENT(UIAllStarRankUpPanel, RankUpPanel, OnOkBtnClicked);
PANEL(UIAllStarRankUpPanel, UIPanelDefine::AllStarRankUpPanel);

// The rewards for the places of a stage.
class UIAllStarAwardItemCtrl : public UISuperGridCell<Row<AllStarRewardTemplateVO>> {
 public:
  CHILD(Label, lblRank);
  CHILD(RankMedal, medal);
  CHILD(AwardGridCtrl, awardGrid);
  void Show() override {
    lblRank->SetText(Get(data->depictID));
    medal->Show(data->ID);
    awardGrid->ShowAwards(data->items);
  }
};
COMPONENT(UIAllStarAwardItemCtrl, UISuperGridItemCtrl);
// Opened with the stage whose rewards it shows.
class UIAllStarAwardPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, gridAward);
  TEMPLATE(UIAllStarAwardItemCtrl, awardItem);
  CHILD(SceneObject, myrank);
  CHILD(Label, lblmyRank);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    int stage = args.Get<int>(0);
    // The player's own place belongs to the first stage, so it is left out for the rewards of
    // these two stages.
    myrank->SetActive(stage != AllStarStage::STATUS_TOP32_ING && stage != AllStarStage::STATUS_CHAMPION_ING);
    lblmyRank->SetText(PlaceText(allStar->allstarData.rank));
    // Keeps the order of the reward table. A stage without rows gives an empty grid.
    std::vector<Row<AllStarRewardTemplateVO>> rows;
    for (auto* row : AllStarRewardTemplateVODataCenter::Rows())
      if (row->activeStage == stage) rows.push_back(row);
    gridAward->SetInfoList(rows, awardItem, false, true);
  }
};
COMPONENT(UIAllStarAwardPanel, UIPanelCtrlBase);
PANEL(UIAllStarAwardPanel, UIPanelDefine::UIAllStarAwardPanel);
}  // namespace
