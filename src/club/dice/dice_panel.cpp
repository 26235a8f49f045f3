/*
 * Draws the dice game, its two rankings and the panel with the rank rewards. The buttons for
 * throwing, changing and taking the reward only send requests; the table changes when a ShakeData
 * event reaches SetShakeCubeBaseInfo, which sets the counters and buttons and then either clears
 * the table or starts the Reveal routine. Only one Reveal may run at a time, so the old one is
 * stopped before another begins. Rankings bypass the shared state: their handlers pass the rows to
 * the panel if it is open, and the panel keeps the clubs' list for later clicks.
 */
#include "club/dice/dice.h"
#include "club/dice/ids.h"
#include "club/ids.h"
#include "core/common_define.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/players_words.h"
#include "core/text.h"
#include "engine/clock.h"
#include "engine/random.h"
#include "player/rank_row.h"
#include "player/shops/combine_shops.h"
#include "staticdata/static_data_center.h"
#include "staticdata/world/club_dice.h"
#include "staticdata/world/clubs.h"
#include "ui/anim_center.h"
#include "ui/ask_until_told.h"
#include "ui/awards.h"
#include "ui/buttons.h"
#include "ui/counted.h"
#include "ui/help_panel.h"
#include "ui/ids.h"
#include "ui/medal.h"
#include "ui/panel_gate.h"
#include "ui/purse.h"

using namespace ClubShakeDiceDataCenter;
using NorvikLocalization::Get;

// Ranks the members of the player's club by the heroes that they have thrown.
class UIClubShakeCubeNumRankPage : public Component {
 public:
  CHILD(UISuperGrid, gridRank);
  TEMPLATE(UIRankItemDetail, rankItem);
  void OpenPanel(const std::vector<ClubDiceRoleBean>& members) {
    Owner().SetActive(true);
    std::vector<RankRow> rows;
    for (auto& one : members)
      rows.push_back(
          {one.rank, {one.roleKey, one.roleName, one.image, 0, one.roleLevel, one.roleVip}, Str('x', one.roleImageCount)});
    gridRank->SetInfoList(rows, rankItem);
  }
  void ClosePanel() { Owner().SetActive(false); }
};
COMPONENT(UIClubShakeCubeNumRankPage, Component, ClosePanel);

// The dice game, with the clubs' ranking beside it.
class UIClubShakeCubePanel : public UIPanelCtrlBase {
 public:
  CHILD(SceneObject, cup);
  CHILDREN(Sprite, shakeCubeResultLst, 6);  // dice that show the hero stand at the end of the list
  CHILD(SceneObject, objShakePanel);        // shown before a throw
  CHILD(Label, lblLeftFreeShakeTimes);
  CHILD(AwardGridCtrl, previewshakeBestResultList);
  CHILD(Label, lblBestPlayer);
  CHILD(SceneObject, objShakeResultpanel);  // shown after a throw
  CHILD(SceneObject, objResultAwardLst);
  CHILD(AwardGridCtrl, shakeResultAwardLst);
  CHILD(AwardGridCtrl, shakeNextAwardLst);  // the reward for one more hero
  CHILD(SceneObject, objResultBtnLblCollection);
  CHILD(UIButton3, objBtnChangeFree);
  CHILD(Label, lblLeftFreeChangeTimes2);
  CHILD(UIButton3, objBtnChangeUseDiamond);
  CHILD(Label, lblCostDiamond);
  CHILD(Toggle, toggleSkipAni);
  CHILD(UISuperGrid, leftGrid);
  TEMPLATE(UIRankItemDetail, leftRankItem);
  CHILD(UIClubShakeCubeNumRankPage, memberPage);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    auto best = ClubDodHeroTemplateVODataCenter::Rows();
    // The last row of the table is taken as the best reward, which relies on the rows being in
    // ascending order of heroes. An empty table gives an empty preview.
    previewshakeBestResultList->ShowAwards(best.empty() ? Rewards() : Counted(best.back()->rewards));
    leftGrid->SetCallBackFunction(this, &UIClubShakeCubePanel::OnClubOwnHeadClicked);
    memberPage->ClosePanel();
    ClearTable();
    // Must come before the request below: once the day is over, the mark of the old state has to
    // be gone for the server to be asked again.
    ForgetYesterday();
    Follow(EmDataType::ShakeData, &UIClubShakeCubePanel::SetShakeCubeBaseInfo, false);
    AskUntilTold(*this, [] { return ClubDiceCGMessage::CG_Club_Enter_Dice(true); });
    Follow(EmDataType::ShakeBestPlayer, &UIClubShakeCubePanel::ShowBestPlayer, false);
    // The colour of the price depends on the player's diamonds, so it is refreshed when the
    // player's data change.
    Follow(EmDataType::PLAYERINFO, &UIClubShakeCubePanel::ShowPriceOfChange, false);
    ShowBestPlayer();
    AskUntilTold(*this, [] { return ClubDiceCGMessage::CG_Club_Dice_Rank(true); });
    AskUntilTold(*this, [] { return ClubDiceCGMessage::CG_Club_Show_Image(true); });
  }
  void _OnClose() override {
    // A running Reveal would otherwise go on moving the dice of a closed panel.
    revealing_.Stop();
    UIPanelCtrlBase::_OnClose();
  }
  void OnBtnShakeClicked() {
    if (!dice->shakeDiceData) return LookAtTable();
    if (HasLeft(dice->shakeDiceData->gameTimes)) ClubDiceCGMessage::CG_Club_Start_Dice(true).IfRefused(LookAtTable);
  }
  void OnBtnFreeChangeAwardClicked() {
    if (dice->shakeDiceData && HasLeft(dice->shakeDiceData->changeShakeTimes))
      ClubDiceCGMessage::CG_Club_Change_Dice(1, true).IfRefused(LookAtTable);
  }
  void OnBtnDiamondChangeAwardClicked() {
    // A price of 0 means that no change can be bought, so it must not pass as a free one.
    int price = PriceOfChange();
    if (price > 0 && RoleDataCenter::Has({ItemKinds::Diamond, 0, price}))
      ClubDiceCGMessage::CG_Club_Change_Dice(0, true).IfRefused(LookAtTable);
  }
  void OnBtnGetAwardClicked() { ClubDiceCGMessage::CG_Club_Accounts_Dice(true).IfRefused(LookAtTable); }
  void OnBtnShakeDiceRankClicked() { OpenPanel(UIPanelDefine::ClubShakeDiceRankPanel, diceRankMsg_); }
  void OnBtnViewMyClubInnerHeadClicked() { ClubDiceCGMessage::CG_Club_Show_Image(true); }
  void OnClubOwnHeadClicked(UIRankItemDetail* item) {
    // The grid's index is used directly in diceRankMsg_, so both must hold the same clubs in the
    // same order; at() throws if the index is out of range. Clicks on other clubs do nothing.
    bool isOwn = diceRankMsg_.at(static_cast<size_t>(item->nDataIndex)).clubId == ClubDataCenter::ClubId();
    if (isOwn) OnBtnViewMyClubInnerHeadClicked();
  }
  void OnBtnGoToShopClicked() { OpenShop(CombineShopType::SHAKEDICESHOP); }
  void OnBtnHelpClicked() { UIHelpPanel::Show(Get("clubShakeDice_help")); }

  void ShowRankPanelInfo(const std::vector<ClubDiceRankBean>& clubs) {
    diceRankMsg_ = clubs;
    constexpr int longestName = 11;
    std::vector<RankRow> rows;
    for (auto& club : clubs)
      rows.push_back(
          {club.rank, {.name = MUtils::TruncateString(club.clubName, longestName, "...")}, Str('x', club.clubImageCount)});
    leftGrid->SetInfoList(rows, leftRankItem);
  }
  void RefreshRankGrid(const std::vector<ClubDiceRoleBean>& members) { memberPage->OpenPanel(members); }

 private:
  // Asks for the present state, also after a refused request: a new day may have begun, or the player has already thrown.
  static void LookAtTable() { ClubDiceCGMessage::CG_Club_Enter_Dice(true); }
  static bool HasLeft(int times) {
    if (times < 1) MUtils::ShowNoticeWithoutCancel(Get("Shake_LeftTimes_NotEnough"));
    return times > 0;
  }
  void SetShakeCubeBaseInfo(const Args& news) {
    auto& state = dice->shakeDiceData;
    if (!state) return;
    bool isFree = state->changeShakeTimes > 0, canBeBetter = state->imageCount < std::ssize(shakeCubeResultLst);
    lblLeftFreeShakeTimes->SetText(state->gameTimes);
    lblLeftFreeChangeTimes2->SetText(Str(state->changeShakeTimes, '/', StaticDataCenter::GetConstVO()->club.godherochangetime));
    ShowPriceOfChange();
    // While free changes are left, only the free button shows. With none left, the paid one shows
    // if there is a price. Both are disabled once all six dice show the hero, as a change can't
    // improve that.
    objBtnChangeFree->Owner().SetActive(isFree);
    objBtnChangeUseDiamond->Owner().SetActive(!isFree && PriceOfChange() > 0);
    objBtnChangeFree->SetState(canBeBetter);
    objBtnChangeUseDiamond->SetState(canBeBetter);
    constexpr int liesThere = 1;
    // This comes before either branch: an older Reveal, still between two waits, would otherwise
    // lay its dice over the new picture.
    revealing_.Stop();
    if (state->gameStatus != liesThere) return ClearTable();
    // Without a deed in the event, the dice were thrown before the panel was opened.
    revealing_ = news.empty() ? Reveal(Deed::None, 0) : Reveal(news.Get<Deed>(0), news.Get<int>(1));
  }
  void ShowPriceOfChange() {
    int price = PriceOfChange();
    lblCostDiamond->SetText(price);
    lblCostDiamond->color = RoleDataCenter::Has({ItemKinds::Diamond, 0, price}) ? Color{} : CommonDefine::insufficientColor;
  }
  void ShowBestPlayer() {
    auto& best = dice->shakeDiceBestPlayerData;
    lblBestPlayer->SetText(best ? Get("ClubDice_Best", MUtils::Literal(best->roleName), best->imageCount) : "");
  }
  void ClearTable() {
    // This is the quaternion for no rotation. A Reveal stopped while shaking leaves the cup
    // tilted, so it is set upright here.
    cup->rotation = {1, 0, 0, 0};
    for (auto& die : shakeCubeResultLst) die->Owner().SetActive(false);
    ShowResult(false);
  }
  // The award and the buttons are hidden in both states; ShowShakeAwardResult brings them back
  // once the shaking is over. The skip toggle is hidden during the shaking too.
  void ShowResult(bool isThere) {
    objShakePanel->SetActive(!isThere);
    objShakeResultpanel->SetActive(isThere);
    objResultAwardLst->SetActive(false);
    objResultBtnLblCollection->SetActive(false);
    toggleSkipAni->Owner().SetActive(!isThere);
  }
  // Shows the result of a throw. After a change, the heroes stay while the other dice are thrown again.
  Routine Reveal(Deed deed, int before) {
    constexpr float apart = 0.1f, shaking = 1;
    int all = static_cast<int>(std::ssize(shakeCubeResultLst));
    // The clamp keeps the counts within the list, as they decide which sprites are indexed below.
    int heroes = std::clamp(dice->shakeDiceData->imageCount, 0, all);
    // Example with six dice and a change from 2 heroes to 4: kept is 2 and flying is 4. Sprites 4
    // and 5 stay as heroes, sprites 3 to 0 are thrown again.
    int kept = deed == Deed::Change ? std::clamp(before, 0, all) : 0, flying = all - kept;
    ShowResult(true);
    for (int i = flying; i < all; ++i) Lay(*shakeCubeResultLst[i], hero);
    for (int i = flying; --i >= 0;) {
      shakeCubeResultLst[i]->Owner().SetActive(false);
      // After a change the dice are picked up one by one; otherwise they vanish at once.
      if (deed == Deed::Change) co_await Seconds(apart);
    }
    // Dice that were already lying there appear without shaking, as does a throw with the skip
    // toggle set. The sine swings the cup up to 0.4 radians to each side, almost five times in the
    // one second.
    if (deed != Deed::None && !toggleSkipAni->value)
      for (double end = Clock::GameTime() + shaking; Clock::GameTime() < end; co_await NextFrame())
        cup->rotation = glm::angleAxis(std::sin(static_cast<float>(Clock::GameTime()) * 30) * 0.4f, glm::vec3(0, 0, 1));
    cup->rotation = {1, 0, 0, 0};
    // The award and the buttons appear before the dice land. A new state that arrives during the
    // loop below stops it.
    ShowShakeAwardResult(heroes);
    for (int i = flying; --i >= 0; co_await Seconds(apart)) {
      // In the example, heroes - kept is 2: sprites 3 and 2 give 1 and 2 and show the hero,
      // sprites 1 and 0 give 3 and 4 and get a random face. The new heroes thus join the kept ones
      // at the end of the list.
      bool isHero = flying - i <= heroes - kept;
      auto& die = *shakeCubeResultLst[i];
      Lay(die, isHero ? hero : Random::Seen().Whole(1, hero));
      // Each die grows for 0.2 seconds while the next one starts after 0.1, so the movements
      // overlap.
      UIAnimCenter::StartAnim(this, &die.Owner(), glm::vec3(0.01f), glm::vec3(1), CurveMethod::Scale_EastOut, 2 * apart);
    }
  }
  static constexpr int hero = 6;  // the die's face with the hero
  static void Lay(Sprite& die, int face) {
    die.spriteName = Str("dice", face);
    die.Owner().SetActive(true);
  }
  void ShowShakeAwardResult(int heroes) {
    objResultBtnLblCollection->SetActive(true);
    toggleSkipAni->Owner().SetActive(true);
    // Row 1 stands for no heroes: 3 heroes use row 4, and the next reward is in row 5. If there is
    // no next row, the present reward is shown in both places. Without a row for the throw itself
    // the awards stay hidden, but the buttons remain.
    auto row = ClubDodHeroTemplateVODataCenter::GetTemplateVO(heroes + 1, true);
    objResultAwardLst->SetActive(static_cast<bool>(row));
    if (!row) return;
    auto next = ClubDodHeroTemplateVODataCenter::GetTemplateVO(heroes + 2);
    shakeResultAwardLst->ShowAwards(Counted(row->rewards));
    shakeNextAwardLst->ShowAwards(Counted((next ? next : row)->rewards));
  }
  std::vector<ClubDiceRankBean> diceRankMsg_;
  Routine revealing_;
};
COMPONENT(UIClubShakeCubePanel, UIPanelCtrlBase, OnBtnShakeClicked, OnBtnFreeChangeAwardClicked, OnBtnDiamondChangeAwardClicked,
          OnBtnGetAwardClicked, OnBtnShakeDiceRankClicked, OnBtnViewMyClubInnerHeadClicked, OnBtnGoToShopClicked,
          OnBtnHelpClicked);
PANEL(UIClubShakeCubePanel, UIPanelDefine::ShakeDicePanel);
BELONGS_TO(UIPanelDefine::ShakeDicePanel, Functions::Club);
BELONGS_TO_CLUB(UIPanelDefine::ShakeDicePanel, ClubFunctions::ShakeDice);

// The rankings aren't stored. They go straight to the open panel.
static UIClubShakeCubePanel* Shown() {
  // The result is null if there is no panel manager, if it has no such panel, or if the panel
  // isn't active. A ranking that arrives then is dropped.
  auto& screens = UIPanelManagerLocal::instance;
  auto* panel = screens ? screens->TryGetPanelCtrl<UIClubShakeCubePanel>(UIPanelDefine::ShakeDicePanel) : nullptr;
  return panel && panel->isUIActive() ? panel : nullptr;
}
namespace ClubDiceGCHandler {
static void GC_Club_Dice_Rank(const GC_Club_Dice_Rank_Msg& msg) {
  if (auto* panel = Shown()) panel->ShowRankPanelInfo(msg.clubDiceRankList);
}
static void GC_Club_Show_Image(const GC_Club_Show_Image_Msg& msg) {
  if (auto* panel = Shown()) panel->RefreshRankGrid(msg.clubDiceRoleList);
}
}  // namespace ClubDiceGCHandler
MESSAGES(ClubDiceRankGCMessage);
void ClubDiceRankGCMessage::CollectObservers() {
  On(ClubDiceGCHandler::GC_Club_Dice_Rank);
  On(ClubDiceGCHandler::GC_Club_Show_Image);
}

// The rewards for the members of a club at one rank.
class UIClubShakeCubeClubRankItem : public UISuperGridCell<Row<ClubDodHeroRankTemplateVO>> {
 public:
  CHILD(RankMedal, rankIcon);
  CHILD(Label, lblRank);  // for ranks without a medal
  CHILD(AwardGridCtrl, awardGrid);
  void Show() override {
    constexpr int medals = 3;
    rankIcon->Show(data->rank);
    // Ranks 1 to 3 get no text; from rank 4 on the label names the rank.
    lblRank->SetText(data->rank > medals ? Get("Impress_Result_Rank{0}", data->rank) : "");
    awardGrid->ShowAwards(data->rewards);
  }
};
COMPONENT(UIClubShakeCubeClubRankItem, UISuperGridItemCtrl);

// Rewards of all ranks. If the panel was opened from the clubs' ranking, it also shows the rank of the player's club.
class UIClubShakeCubeClubRankPage : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, grid);
  TEMPLATE(UIClubShakeCubeClubRankItem, item);
  CHILD(Label, lblMyClubRank);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    auto rows = ClubDodHeroRankTemplateVODataCenter::Rows();
    grid->SetInfoList(std::vector<Row<ClubDodHeroRankTemplateVO>>(rows.begin(), rows.end()), item, false, true);
    // The clubs' list counts as an argument even when it is empty, so the label then still
    // appears, without a rank.
    lblMyClubRank->Owner().SetActive(!args.empty());
    if (args.empty()) return;
    auto clubs = args.Get<std::vector<ClubDiceRankBean>>(0);
    auto own = std::ranges::find(clubs, ClubDataCenter::ClubId(), &ClubDiceRankBean::clubId);
    auto& mine = ClubDataCenter::club->clubInfo;
    // The name comes from the ranking if the club is in it, else from the club's own data, and is
    // empty if neither is there. Only the ranking can give a place.
    auto name = own != clubs.end() ? own->clubName : mine ? mine->clubName : "";
    auto place = own == clubs.end() ? Get("Impress_lable_NoRank") : Get("Impress_Result_Rank{0}", own->rank);
    lblMyClubRank->SetText(Str(MUtils::Literal(name), ": ", place));
  }
};
COMPONENT(UIClubShakeCubeClubRankPage, UIPanelCtrlBase);
PANEL(UIClubShakeCubeClubRankPage, UIPanelDefine::ClubShakeDiceRankPanel);
