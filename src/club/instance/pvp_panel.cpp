/*
 * Shows one castle's boss, its ranking and the player's fights and inspirations, and starts the
 * fight or sells more of either. Opening asks for the castle's data until it is told; the followed
 * events then lead to Refresh, which redraws everything from the shared club battle data. The
 * buttons change nothing locally: they check the conditions, send a request and leave the display
 * to the next event. The boss model belongs to a shared display manager, so it is shown again on
 * resume and released on close.
 */
#include "battle/duel/pvp_data_center.h"
#include "club/instance/club_battle_data_center.h"
#include "club/instance/ids.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "player/role_data_center.h"
#include "player/vip_privileges.h"
#include "pvp/replay/pvp_result.h"
#include "scene/game_state.h"
#include "show/display_model_manager.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"
#include "ui/buttons.h"
#include "ui/money_bar.h"
#include "ui/purse.h"
#include "ui/super_grid.h"

using namespace ClubBattleDataCenter;
using NorvikLocalization::Get;

class ClubPVPBattleResultRankCtrl : public UISuperGridCell<ClubBattlePvpRankInfo> {
 public:
  CHILD(Label, rankNumLabel);
  CHILD(Label, playerNameLabel);
  CHILD(Label, remainHpLabel);
  void Show() override {
    rankNumLabel->SetText(data.rank);
    // Set before the text, so that a player's name is shown as plain characters.
    playerNameLabel->markup = false;
    playerNameLabel->SetText(data.roleName);
    remainHpLabel->SetText(Get("club_pvpresult_remainHp", data.percentageHp));
  }
};
COMPONENT(ClubPVPBattleResultRankCtrl, UISuperGridItemCtrl);

// A castle's boss, and the members who have fought against it.
class UIClubFbPVPPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, panelName);
  CHILD(Label, castleDesLabel);
  CHILD(SceneObject, isFinishClub);
  CHILD(UISuperGrid, rankGrid);
  TEMPLATE(ClubPVPBattleResultRankCtrl, rankItem);
  CHILD(SceneObject, emptyObj);
  CHILD(SceneObject, arrowLeft);
  CHILD(SceneObject, arrowRight);
  CHILD(Label, lblTodayCanFightTimes);
  CHILD(Label, inspireTimes);
  CHILD(Label, inspirePercentage);
  CHILD(UIButton3, inspireBtn);
  CHILD(UIButton3, fightBtn);
  CHILD(Label, fightLabel);
  CHILD(SceneObject, btnChangeTeam);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    castleId_ = args.Get<int>(0);
    // No castle has the id 0 here, so the first ranking after opening starts at the top.
    shownRanks_ = 0;
    for (auto type : {EmDataType::CLUB_BATTLE_ENTER, EmDataType::CLUB_BATTLE_PVP_RANK, EmDataType::CLUB_BATTLE_MY_INSPIRE,
                      EmDataType::CLUB_BATTLE_ALL_INSPIRE, EmDataType::CLUB_BATTLE_BUY_CHALLENGE})
      Follow(type, &UIClubFbPVPPanel::Refresh, false);
    Follow(EmDataType::CLUB_BATTLE_STATUS, &UIClubFbPVPPanel::CloseAfterFights, false);
    // The lambda reads castleId_ on each call, so a repeated request follows the castle shown at
    // that moment.
    AskUntilTold(*this, [this] { return RequestEnterCastle(castleId_); });
  }
  void _OnResume() override {
    UIPanelCtrlBase::_OnResume();
    // Makes Refresh show the model again even for the same boss, since another panel may have used
    // the shared display in the meantime.
    shownBoss_ = 0;
    Refresh();
  }
  void _OnClose() override {
    DisplayModelManager::Release();
    UIPanelCtrlBase::_OnClose();
  }
  void OnBtnLeft() {
    castleId_ = GetNextCastle(castleId_, true);
    Refresh();
  }
  void OnBtnRight() {
    castleId_ = GetNextCastle(castleId_, false);
    Refresh();
  }
  void OnChangeTeamBtnClicked() { OpenPanel(UIPanelDefine::ClubFbPvpLineUpPanel); }
  void OnFightBtnClicked() {
    auto castle = GetCastleInfo(castleId_);
    if (!castle) return;
    // The order decides what the player is led to: first a missing line-up, then a reason that
    // rules the fight out, and only then the purchase of a fight. Anything else would let him pay
    // before he learns that he can't fight.
    if (castle->heroXYInfoPvpList.empty()) return OnChangeTeamBtnClicked();
    if (!MayFight(*castle)) return;
    if (castle->challenge == 0) return OnBuyFightTimesClicked();
    // The duel's type and the way back to the castles are set before the request goes out, so that
    // they are in place when the answer comes.
    PvpDataCenter::Await({.battleType = Main::CLUB_BATTLE, .pvpType = EmPVPType::ClubBoss, .wayBack = ReturnToCastles});
    RequestChallenge(CLUB_BATTLE_TYPE_PVP);
  }
  void OnBuyFightTimesClicked() {
    auto castle = GetCastleInfo(castleId_);
    // Nothing is sold while fights are left. MayFight comes last because it shows a message; when
    // called from the fight button it has already passed, so no message appears twice.
    if (!castle || castle->challenge > 0 || !MayFight(*castle)) return;
    int price = StaticDataCenter::GetClubConstVO()->clubBattleCost;
    if (CanPay({ItemKinds::Diamond, 0, price}))
      UIMoneyTipsPanel::ShowPanel(UIMoneyTipsPanel::GoldEnough, price, [id = castleId_] {
        ClubBattleCGMessage::CG_Club_BuyChallenge_Info(ClubId(), id, true).IfRefused(LookAgain);
      });
  }
  void OnInspireBtnClick() {
    // Looks up the row of the next inspiration, which holds its price. After two inspirations that
    // is row 3; if there is none, the general limit is reached. Only then does the VIP limit
    // count: with a clubInspire of 2, the third is refused with the VIP message. A missing VIP row
    // is treated as that limit too.
    auto next = ClubInspirePVPTemplateVODataCenter::GetTemplateVO(battle->myInspireCount + 1);
    if (!next) return Tip("club_battle_pvp_inspire_count_max");
    auto vip = RoleDataCenter::GetVipPrivilegeTemplateVo();
    if (!vip || battle->myInspireCount >= vip->clubInspire) return Tip("club_battle_pvp_inspire_count_max_vip");
    if (CanPay({ItemKinds::Diamond, 0, next->cost}))
      UIMoneyTipsPanel::ShowPanel(UIMoneyTipsPanel::GoldEnough, next->cost,
                                  [] { ClubBattleCGMessage::CG_Club_Battle_Inspire(ClubId(), true).IfRefused(LookAgain); });
  }

 private:
  void CloseAfterFights(const Args& args) {
    if (!HaveFightsEnded(args)) return;
    Tip("Club_FightIsOver");
    ClosePanel();
  }
  // Whether the player can fight the boss. If not, a message tells why, so that he doesn't buy fights that he can't use.
  static bool MayFight(const ClubCastleInfo& castle) {
    // The first reason that applies wins. For another castle the message is about the castle, even
    // if its PVE part isn't complete either; the boss comes after the PVE part, and a finished
    // boss fight rules out another.
    const char* why = castle.castleId != battle->myCastleId ? "clubbattle_pve_posted_canotfight_noheroin"
                      : castle.isCompletePve == 0           ? "club_battle_pve_uncomplatetoday"
                      : castle.isCompletePvP == 1           ? "club_battle_pvp_complatetoday"
                                                            : nullptr;
    if (why) Tip(why);
    return !why;
  }
  void Refresh() {
    auto castle = CastleInPlaceOf(castleId_);
    // Until the castle's data is there, the display stays as it is.
    if (!castle) return;
    castleId_ = castle->castleId;
    auto row = ClubBattleTemplateVODataCenter::GetTemplateVO(castleId_, true);
    panelName->SetText(row ? Get(row->nameID + "_pvp") : "");
    castleDesLabel->SetText(row ? Get(row->PVPLevelDes) : "");
    for (auto* arrow : {arrowLeft.Get(), arrowRight.Get()}) arrow->SetActive(battle->castleCount > 1);
    // Sorts a local list, and the stable sort leaves members with equal ranks in the order they
    // came in.
    auto ranks = castle->clubBattleRPvpRankInfoList;
    std::ranges::stable_sort(ranks, {}, &ClubBattlePvpRankInfo::rank);
    // Another castle's ranking starts at the top. An event for the same castle finds its id in
    // shownRanks_ and leaves the scroll position alone.
    rankGrid->SetInfoList(ranks, rankItem, false, std::exchange(shownRanks_, castleId_) != castleId_);
    emptyObj->SetActive(ranks.empty());

    bool isMine = castleId_ == battle->myCastleId;
    isFinishClub->SetActive(castle->isFinishPvp == 1);
    // With int{}, a count held in a char-sized type is still written as a number.
    lblTodayCanFightTimes->SetText(Str(int{castle->challenge}, '/', StaticDataCenter::GetClubConstVO()->clubBattleNum));
    lblTodayCanFightTimes->Owner().SetActive(castle->isCompletePvP != 1);
    for (auto* own : {&fightBtn->Owner(), btnChangeTeam.Get()}) own->SetActive(isMine);
    // The label follows the same test as OnFightBtnClicked: without a line-up the button leads to
    // choosing one instead of to the fight.
    fightLabel->SetText(Get(castle->heroXYInfoPvpList.empty() ? "OrnamentPick_doubtful" : "WorldBoss_Button_Fight"));
    inspireBtn->SetState(castle->isCompletePvP == 0);
    auto inspired = ClubInspirePVPTemplateVODataCenter::GetTemplateVO(battle->myInspireCount);
    inspireTimes->SetText(Get("club_battle_pvp_inspire_count", battle->myInspireCount));
    // An attribute of 1500 is shown as 15. A count without a row gives 0.
    inspirePercentage->SetText(Get("club_battle_pvp_inspire_percent", inspired ? inspired->attribute / 100 : 0));

    auto boss = HeroTemplateVODataCenter::GetTemplateVO(castle->bossId);
    // Refresh runs on many events, and the model is only loaded when the boss changes. This return
    // must stay last, because everything above has to be redrawn each time.
    if (shownBoss_ == castle->bossId) return;
    shownBoss_ = castle->bossId;
    if (!boss) {
      // Without a template there is nothing to show, and the boss of the castle seen before must
      // not remain on display.
      DisplayModelManager::Release();
    } else {
      DisplayModelManager::ShowModel(boss->model, false, EmModelDisplayType::WorldBossModelDisplayInfo);
    }
  }
  // shownRanks_: the castle whose ranking is shown; it keeps its scroll position
  int castleId_ = 0, shownBoss_ = 0, shownRanks_ = 0;
};
COMPONENT(UIClubFbPVPPanel, UIPanelCtrlBase, OnBtnLeft, OnBtnRight, OnChangeTeamBtnClicked, OnFightBtnClicked,
          OnBuyFightTimesClicked, OnInspireBtnClick);
PANEL(UIClubFbPVPPanel, UIPanelDefine::ClubFbPVPPanel);
