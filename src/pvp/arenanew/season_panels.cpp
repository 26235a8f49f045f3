/*
 * Runs the season arena's screens: the main panel with its ranking and countdowns, the choice of a
 * rival, the purchase of tickets and the list of past fights. Panels send a request and redraw
 * when the matching news arrives. They share season->ArenaNewData, which the main panel empties on
 * opening, so readers must expect it to be missing. Fights start through Fight, from a rival's
 * cell or from a report; a replay first leaves its points in season->challengeBattleInfo. Ticket
 * prices sit in the cells and are refreshed together, because season data and player data change
 * them too.
 */
#include "battle/duel/pvp_data_center.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "engine/clock.h"
#include "hero/bag/count_panels.h"
#include "hero/lineup/common_formation.h"
#include "net/server_time.h"
#include "player/functions.h"
#include "player/ids.h"
#include "player/membership_badge.h"
#include "player/other_player.h"
#include "player/role_data_center.h"
#include "player/shops/combine_shops.h"
#include "pvp/arena/arena_data_center.h"
#include "pvp/arenanew/ids.h"
#include "pvp/arenanew/season_arena.h"
#include "pvp/ids.h"
#include "scene/game_state.h"
#include "staticdata/shared/function_ids.h"
#include "ui/ask_until_told.h"
#include "ui/buttons.h"
#include "ui/head_icons.h"
#include "ui/help_panel.h"
#include "ui/ids.h"
#include "ui/medal.h"
#include "ui/panel.h"
#include "ui/particle_effects.h"
#include "ui/purse.h"
#include "ui/super_grid.h"

using NorvikLocalization::Get;
using namespace ArenaNewDataCenter;

namespace {
// The price of a fight, on the button that starts it.
class TicketPrice : public Component {
 public:
  CHILD(UIIconCtrl, ticketIcon);
  CHILD(Label, ticketsNeedLab);
  void Show() {
    auto ticket = Ticket();
    // A free fight hides the icon and shows a text instead of the number. The icon is only set
    // when the ticket is known.
    ticketIcon->Owner().SetActive(!IsFree());
    if (ticket) ticketIcon->SetInfo(ticket.id, ticket.kind);
    ticketsNeedLab->SetText(IsFree() ? Get("ArenaNew_fightTicketFree") : std::to_string(ticket.count));
  }
};
COMPONENT(TicketPrice, Component);
// Refreshes all prices: the season's data may come after the fights that are shown, and a higher VIP level has more free fights.
void ShowPrices(UIPanelCtrlBase& panel) {
  // Searches everything below the panel, so it reaches the prices in grid cells and in fixed cells
  // alike without the panel having to keep track of them.
  for (auto* price : panel.Owner().AllBelow<TicketPrice>()) price->Show();
}

// A place of the ranking, or a rival.
class ArenaPanel_new_RankGridItem : public UISuperGridCell<ArenanewRankInfo> {
 public:
  CHILD(RankMedal, rankIcon);
  OPTIONAL_CHILD(UIParticleEffect, particleEffect);  // played on a medal
  CHILD(Label, rankNumLab);
  CHILD(UIImageCtrl, icon);
  CHILD(UIImageCtrl, iconFrame);
  CHILD(Label, levelLab);
  CHILD(Label, nameLab);
  CHILD(Label, powerLab);
  CHILD(Label, scoreLab);
  // Rows of the ranking and rivals share this class, so parts that only some layouts have are
  // optional and are checked before use.
  OPTIONAL_CHILD(Label, winPointChange);
  OPTIONAL_CHILD(TicketPrice, price);

  void Show() override {
    auto& player = data.player;
    rankIcon->Show(player.rank);
    // Read after the medal has been shown, because the medal's object tells whether this rank has
    // one; the plain number takes its place if not.
    bool hasMedal = rankIcon->Owner().ActiveSelf();
    rankNumLab->Owner().SetActive(!hasMedal);
    // The same cell is filled again with another player, for instance when new rivals arrive, so
    // the effect has to be stopped as well as started.
    if (particleEffect) hasMedal ? particleEffect->PlayLoop() : particleEffect->Stop();
    rankNumLab->SetText(player.rank);
    MUtils::SetHeadIcon(player.image, icon, true);
    MUtils::SetHeadIconFrame(player.headFrameId, iconFrame);
    // Names are chosen by players, so the label must take them literally and not read parts of
    // them as formatting.
    nameLab->markup = false;
    levelLab->SetText(Get("Role_Lv_show", player.lv));
    nameLab->SetText(player.name);
    UIBlueDiamondCtrl::ShowBefore(*nameLab, MemberOf(player));
    powerLab->SetText(player.fightPower);
    scoreLab->SetText(data.point);
    if (winPointChange) winPointChange->SetText(Get("ArenaNew_winAddScore", data.winPoint));
    if (price) price->Show();
  }
  void OnClikItem() { OpenPanel(UIPanelDefine::OtherPlayerInfoPanel, data.player.roleKey, OtherPlayerInfoType::ArenaNew); }
  // A rival is identified by his role key, whereas a revenge passes the id of the past fight.
  void OnClickFight() { Fight(data.otherMaster, data.player.roleKey, Rival); }
};
COMPONENT(ArenaPanel_new_RankGridItem, UISuperGridItemCtrl, OnClikItem, OnClickFight);

class ArenaPanel_new : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, rankGrid);
  TEMPLATE(ArenaPanel_new_RankGridItem, rankItem);
  CHILD(UIImageCtrl, selfIcon);
  CHILD(UIImageCtrl, selfIconFrame);
  CHILD(Label, selfLevelLab);
  CHILD(Label, selfPowerLab);
  CHILD(Label, selfRankingLab);
  CHILD(Label, selfIntergeralLab);
  CHILD(UIIconCtrl, ticketsIcon);
  CHILD(Label, ticketsNum);
  CHILD(Label, seasonEndTimeLab);
  CHILD(Label, jiesuanCDLab);  // time until the next season
  CHILD(UIButton3, fightBtn);
  CHILD(UIButton3, recordBtn);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    *season = {};
    // Makes the first answer count as the first one and not as a change of season, which would ask
    // for the ranking a second time.
    shownUntil_ = 0;
    rankGrid->StartAnew();
    // The handlers are registered before the requests go out, so that no answer can arrive
    // unheard.
    Follow(EmDataType::ArenaNew_CG_Show_Arenanew, &ArenaPanel_new::ShowSeason);
    Follow(EmDataType::RANKING_ARENANEW, &ArenaPanel_new::OnReceiveRanking);
    Follow(EmDataType::ITEM_IN_SLOT, &ArenaPanel_new::RefreshTicktes);
    AskForRanking();
    AskForSeason();
    // The number of tickets is known locally, so it is drawn right away and needs no answer from
    // the arena.
    RefreshTicktes();
  }
  void CloseClick() override {
    UIPanelCtrlBase::CloseClick();
    // After a fight, the screen from which this one was opened is gone, so it is opened again.
    auto isOpen = [this](const char* panel) { return uimgr->IsPanelOpen(panel); };
    if (!isOpen(UIPanelDefine::PVPEntranceUIpanel) && !isOpen(UIPanelDefine::UIAllStarArenaRankPanel))
      OpenPanel(UIPanelDefine::PVPEntranceUIpanel, 1);
  }
  // Drives both countdowns while the panel is visible. If one runs out while the panel is hidden,
  // that is noticed at the next visible step.
  void Step() override {
    if (!season->ArenaNewData || !isUIActive()) return;
    int64_t now = SystemDataCenter::Now();
    constexpr int64_t day = 86'400'000;
    if (countsToEnd_) {
      int64_t left = season->ArenaNewData->endTime - now;
      // Days are rounded up: 25 hours are 90,000,000 ms and give 2, and the last millisecond still
      // counts as 1 day.
      seasonEndTimeLab->SetText(left > 0 ? Get("ArenaNew_seasonEndTimeDay", (left + day - 1) / day)
                                         : Left(left, "ArenaNew_seasonEndTime"));
      AskWhenOver(countsToEnd_, left);
    }
    if (countsToStart_) {
      int64_t left = season->ArenaNewData->startTime - now;
      jiesuanCDLab->SetText(Left(left, "ArenaNew_seasonClearingTime"));
      AskWhenOver(countsToStart_, left);
    }
  }

  void OnClickFightBtn() { OpenPanel(UIPanelDefine::ArenaPanelNewChooseRival); }
  void OnClickAddTicketBtn() { OpenPanel(UIPanelDefine::ArenaPanelNewBuyPanel); }
  void OnClickAwardBtn() { OpenPanel(UIPanelDefine::ArenaPanelNewAward); }
  void OnClickIntegeralAwardBtn() { OpenPanel(UIPanelDefine::ArenaPanelIntegralAward); }
  void OnClickWarReportBtn() { OpenPanel(UIPanelDefine::ArenaPanelNewCombatRecord); }
  // The work after saving is bound to this panel and done by ShowDefence, which brings the power
  // and the ranking up to date.
  void OnClickDefineBtn() {
    CommonFormation::Edit(CommonFormation::PVPFormationTag_ArenaNewDefense, [show = Bound(this, [this] { ShowDefence(); })] {
      Tip("PvpFormationSaveSuccess");
      show();
    });
  }
  void OnClickShopBtn() {
    if (RoleDataCenter::IsFunctionOpened(Functions::Shop))
      OpenShop(CombineShopType::ARENANEWSHOP);
    else
      Tip("ArenaNew_shopNotOpen");
  }
  void OnClickHelpBtn() { UIHelpPanel::Show(Get("Help_ArenaPanelNew")); }

 private:
  // The new power is also written into the shared season data, because the choice of rivals reads
  // it there and ShowSeason would otherwise put the old value back.
  void ShowDefence() {
    RankCGMessage::CG_Show_Rank(Rankings::ArenaNewRanking, true);
    int64_t power = CommonFormation::GetFormationPower(CommonFormation::PVPFormationTag_ArenaNewDefense);
    selfPowerLab->SetText(power);
    if (season->ArenaNewData) season->ArenaNewData->fightPower = power;
  }
  // Asks only once for each countdown, because the time in the server's answer may be over again.
  void AskWhenOver(bool& counts, int64_t left) {
    if (left > 0) return;
    // Cleared before asking, so that the next steps don't send the request again. ShowSeason sets
    // it once more only if the new time lies in the future.
    counts = false;
    AskForSeason();
  }
  void AskForRanking() {
    AskUntilTold(*this, [] { return RankCGMessage::CG_Show_Rank(Rankings::ArenaNewRanking, true); });
  }
  // Hides the function of the same name in ArenaNewDataCenter, so calls within this class come
  // here.
  void AskForSeason() {
    AskUntilTold(*this, [] { return ArenanewCGMessage::CG_Show_Arenanew(true); });
  }
  // Splits milliseconds into hours, minutes and seconds: 3,725,000 ms give 1, 2 and 5. Hours
  // aren't cut at 24, so 90,000,000 ms give 25, and a time that is already over gives zeros.
  static std::string Left(int64_t ms, const char* key) {
    int64_t seconds = std::max<int64_t>(ms, 0) / 1000;
    return Get(key, seconds / 3600, seconds / 60 % 60, seconds % 60);
  }
  void ShowSeason() {
    if (!season->ArenaNewData) return;
    auto& told = *season->ArenaNewData;
    auto& role = RoleDataCenter::Info();
    // Another end time than the one shown means that a new season has begun, and then the ranking
    // on the screen is the old one. The first answer is excepted, as _OnOpen has already asked for
    // the ranking.
    bool isNext = shownUntil_ > 0 && shownUntil_ != told.endTime;
    if (isNext) AskForRanking();
    shownUntil_ = told.endTime;
    // Both flags can be set at once, since between two seasons the next start and the next end
    // both lie ahead. The labels below then show only the time until the start.
    countsToEnd_ = told.endTime > SystemDataCenter::Now();
    countsToStart_ = told.startTime > SystemDataCenter::Now();
    // Fights and reports are switched off until the season starts; the answer that AskWhenOver
    // requests at that moment switches them on.
    fightBtn->SetState(!countsToStart_);
    recordBtn->SetState(!countsToStart_);
    jiesuanCDLab->Owner().SetActive(countsToStart_);
    seasonEndTimeLab->Owner().SetActive(!countsToStart_);
    selfLevelLab->SetText(role.lv);
    selfPowerLab->SetText(told.fightPower);
    selfRankingLab->SetText(told.rank);
    selfIntergeralLab->SetText(told.point);
    MUtils::SetHeadIcon(role.image, selfIcon, true);
    MUtils::SetHeadIconFrame(role.headframeId, selfIconFrame);
  }
  void OnReceiveRanking(const Args& args) {
    // News without the message in its arguments leaves the grid as it is.
    if (!args.Has<GC_ArenanewShow_Rank_Msg>(0)) return;
    rankGrid->SetInfoList(args.Get<GC_ArenanewShow_Rank_Msg>(0).rankInfoList, rankItem);
  }
  void RefreshTicktes() {
    auto ticket = Ticket();
    // Without a known ticket the old icon and number stay.
    if (!ticket) return;
    ticketsIcon->SetInfo(ticket.id, ticket.kind);
    ticketsNum->SetText(RoleDataCenter::GetMoneyNum(ticket.kind, ticket.id));
  }
  // Each is true while its countdown runs and its end has yet to trigger a request.
  bool countsToEnd_ = false, countsToStart_ = false;
  int64_t shownUntil_ = 0;  // end of the season whose ranking is shown; 0: not told yet
};
COMPONENT(ArenaPanel_new, UIPanelCtrlBase, OnClickFightBtn, OnClickAddTicketBtn, OnClickAwardBtn, OnClickIntegeralAwardBtn,
          OnClickWarReportBtn, OnClickDefineBtn, OnClickShopBtn, OnClickHelpBtn);
PANEL(ArenaPanel_new, UIPanelDefine::ArenaPanelNew);

// Three rivals: one stronger, one as strong, one weaker.
class ArenaPanel_new_ChooseRival : public UIPanelCtrlBase {
 public:
  // Their order must match the order of the lists in OnReceiveArenaRivalMsg: stronger, equal,
  // weaker.
  CHILDREN(ArenaPanel_new_RankGridItem, rivals, 3);
  CHILD(Label, selfPowerLab);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    ShowSeason();
    for (auto news : {EmDataType::ArenaNew_CG_Show_Arenanew, EmDataType::PLAYERINFO})
      Follow(news, &ArenaPanel_new_ChooseRival::ShowSeason, false);
    Follow(EmDataType::ArenaNew_CG_Update_Arenanew, &ArenaPanel_new_ChooseRival::OnReceiveArenaRivalMsg, false);
    // Hidden until the rivals are known, so that no fight can be started from a cell without a
    // player in it.
    for (auto& rival : rivals) rival->Owner().SetActive(false);
    AskUntilTold(*this, [] { return ArenanewCGMessage::CG_Update_Arenanew(true); });
  }
  // The present rivals stay visible and can still be chosen until the answer replaces them.
  void OnClickRefresh() { ArenanewCGMessage::CG_Update_Arenanew(true); }

 private:
  void ShowSeason() {
    selfPowerLab->SetText(season->ArenaNewData ? season->ArenaNewData->fightPower : 0);
    ShowPrices(*this);
  }
  void OnReceiveArenaRivalMsg(const Args& args) {
    if (!args.Has<GC_Update_Arenanew_Msg>(0)) return;
    auto told = args.Get<GC_Update_Arenanew_Msg>(0);
    size_t i = 0;
    // Each list belongs to one fixed cell, and only its first entry is used. An empty list hides
    // its cell without moving the others: with no equal rival, the middle place stays vacant.
    for (auto* list : {&told.arenanewRankInfoHighList, &told.arenanewRankInfoNormalList, &told.arenanewRankInfoLowList}) {
      auto& rival = *rivals[i++];
      rival.Owner().SetActive(!list->empty());
      if (!list->empty()) {
        rival.data = list->front();
        rival.Show();
      }
    }
  }
};
COMPONENT(ArenaPanel_new_ChooseRival, UIPanelCtrlBase, OnClickRefresh);
PANEL(ArenaPanel_new_ChooseRival, UIPanelDefine::ArenaPanelNewChooseRival);

class ArenaPanel_new_BuyPanel : public UICountPanel {
 public:
  void _OnResume() override {  // the player may have bought diamonds
    UICountPanel::_OnResume();
    if (auto ticket = Ticket()) Ask(ticket, RoleDataCenter::GetMoneyNum(ticket.kind, ticket.id), 1);
  }

 private:
  // Only an increase is checked against the diamonds. With 8 chosen and 10 affordable, adding 5
  // would make 13, so the player gets the tip and the count stays at 8.
  void AddCount(int by) override {
    if (by > 0 && sellNum + by > Most()) return Tip("ArenaNew_buyTicketOverDiamond");
    UICountPanel::AddCount(by);
  }
  int Most() const override {
    auto diamonds = RoleDataCenter::GetMoneyNum(ItemKinds::Diamond);
    // With 250 diamonds and a price of 20 this gives 12. A price of 0 is raised to 1 to avoid
    // dividing by zero, and the limit is applied in 64 bits, so that a large fortune can't
    // overflow the int.
    return static_cast<int>(std::min<int64_t>(diamonds / std::max(PriceOfTickets(1), 1), 9999));
  }
  std::string Note() const override {
    return Get("Shop_Costs", MUtils::FormatNumber(PriceOfTickets(sellNum)), GetCommonItemInfo(ItemKinds::Diamond, 0).myName);
  }
  // This has a side effect although it is const: when the diamonds don't suffice, it opens the
  // panel that tells where to get them. Don't call it merely to find out. It checks the price of
  // the whole count, whereas Most goes by the price of one ticket.
  bool CanConfirm() const override {
    bool can = RoleDataCenter::Has({ItemKinds::Diamond, 0, PriceOfTickets(sellNum)});
    if (!can) OpenPanel(UIPanelDefine::MaterialOriginPanel, 0, ItemKinds::Diamond);
    return can;
  }
  void Confirm() override {
    // The tip waits for the server's consent, so a refused purchase is never reported as done.
    ArenanewCGMessage::CG_BuyChallange_Arenanew(sellNum, true).IfTaken([] { Tip("ArenaPanel_new_BuyPanel_buyTip"); });
  }
};
COMPONENT(ArenaPanel_new_BuyPanel, UICountPanel);
PANEL(ArenaPanel_new_BuyPanel, UIPanelDefine::ArenaPanelNewBuyPanel);

// A past fight: the player can watch it again, or take revenge for a defeat.
class ArenaPanel_new_CombatRecordGridItem : public UISuperGridCell<ArenanewReportInfo> {
 public:
  CHILD(UIImageCtrl, icon);
  CHILD(UIImageCtrl, iconFrame);
  CHILD(Label, levelLab);
  CHILD(Label, nameLab);
  CHILD(Label, powerLab);
  CHILD(Label, scoreLab);
  CHILD(SceneObject, winObj);
  CHILD(SceneObject, loseObj);
  CHILD(Label, battleTimeLab);
  CHILD(SceneObject, fightBtn);
  CHILD(TicketPrice, price);
  void Show() override {
    auto& fight = data.arenanewBattleInfo;
    auto& other = data.arenanewRankInfo.player;
    // Icon and frame come from the record of the fight, while level, name and power come from the
    // rival's ranking data.
    MUtils::SetHeadIcon(fight.otherHeadIcon, icon, true);
    MUtils::SetHeadIconFrame(fight.otherHeadFrameId, iconFrame);
    nameLab->markup = false;
    levelLab->SetText(Get("Role_Lv_show", other.lv));
    nameLab->SetText(other.name);
    UIBlueDiamondCtrl::ShowBefore(*nameLab, MemberOf(other));
    powerLab->SetText(other.fightPower);
    // A fall from 1200 to 1185 shows "-15" and the way back "+15". Only a gain needs its sign
    // added; a negative number brings its own, and 0 has none.
    int change = fight.myAfterPoint - fight.myBefoPoint;
    scoreLab->SetText(Str(change > 0 ? "+" : "", change));
    // Both marks are set separately, so a status other than 0 or 1 shows neither.
    winObj->SetActive(data.status == 1);
    loseObj->SetActive(data.status == 0);
    battleTimeLab->SetText(Ago(SystemDataCenter::Now() - data.createTime));
    fightBtn->SetActive(data.isRevenge == 0);
    price->Show();
  }
  void OnClickReplayBtn() {
    constexpr int seasonFights = 56;
    // Set before the replay starts, so that the shared data already holds the points of this past
    // fight and marks it as a replay.
    season->isReplayReport = true;
    season->challengeBattleInfo = data.arenanewBattleInfo;
    PvpDataCenter::Watch(seasonDuel, seasonFights, data.videoId);
  }
  void OnClickFightBtn() {
    // Both times are in milliseconds of server time. Whole seconds are compared, so with 5,500 ms
    // left the player is told 5, and with less than one second left the revenge goes ahead.
    int64_t seconds = (data.revengeCD - SystemDataCenter::Now()) / 1000;
    if (data.revengeCD > 0 && seconds > 0) return Tip("Arena_revenge_time", seconds);
    Fight(data.arenanewRankInfo.otherMaster, data.videoId, Revenge);
  }
  void OnClikItem() {
    OpenPanel(UIPanelDefine::OtherPlayerInfoPanel, data.arenanewRankInfo.player.roleKey, OtherPlayerInfoType::ArenaNew);
  }

 private:
  // Uses the largest unit that fits, rounded down: 90 minutes give 1 hour. The least is 1 minute,
  // which also covers a fight of a few seconds ago and a time slightly ahead of the clock.
  static std::string Ago(int64_t ms) {
    constexpr int64_t minute = 60'000, hour = 60 * minute, day = 24 * hour;
    if (ms >= day) return Get("Friend_friendOfflineDays", ms / day);
    if (ms >= hour) return Get("Friend_friendOfflineHours", ms / hour);
    return Get("Friend_friendOfflineMinutes", std::max<int64_t>(ms / minute, 1));
  }
};
COMPONENT(ArenaPanel_new_CombatRecordGridItem, UISuperGridItemCtrl, OnClickReplayBtn, OnClickFightBtn, OnClikItem);

class ArenaPanel_new_CombatRecord : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, contentGrid);
  TEMPLATE(ArenaPanel_new_CombatRecordGridItem, gridItem);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    Follow(EmDataType::ArenaNew_CG_ReportAll_Arenanew, &ArenaPanel_new_CombatRecord::OnReceiveArenaReportMsg, false);
    // Only the prices depend on this news, so the cells are left alone and the list keeps its
    // place.
    for (auto news : {EmDataType::ArenaNew_CG_Show_Arenanew, EmDataType::PLAYERINFO})
      Follow(news, &ArenaPanel_new_CombatRecord::ShowSeason, false);
    AskUntilTold(*this, [] { return ArenanewCGMessage::CG_ReportAll_Arenanew(true); });
  }

 private:
  void ShowSeason() { ShowPrices(*this); }
  void OnReceiveArenaReportMsg(const Args& args) {
    if (!args.Has<GC_ReportAll_Arenanew_Msg>(0)) return;
    // A copy, because the list is sorted here and the message may have other readers.
    auto reports = args.Get<GC_ReportAll_Arenanew_Msg>(0).arenanewReportInfoList;
    // Newest first; reports with the same time keep the order in which the server sent them.
    std::ranges::stable_sort(reports, std::greater(), &ArenanewReportInfo::createTime);
    contentGrid->SetInfoList(reports, gridItem, false, true);
  }
};
COMPONENT(ArenaPanel_new_CombatRecord, UIPanelCtrlBase);
PANEL(ArenaPanel_new_CombatRecord, UIPanelDefine::ArenaPanelNewCombatRecord);
}  // namespace
