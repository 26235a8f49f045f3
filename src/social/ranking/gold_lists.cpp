/*
 * Shows the rankings of buyers and spenders, with a list for each tier and one for the day, and
 * the rewards for their places. The data centre turns server replies into bus events. The
 * selection screen opens the ranking screen with a kind, and that opens the reward screen with the
 * type of the list it shows. The ranking screen starts at the highest tier, uses the amounts in
 * the first answer to find the player's own tier, and ignores answers that no longer match its
 * tabs.
 */
#include <optional>

#include "city/function_button.h"
#include "city/ids.h"
#include "commerce/activity/operation_activity_data_center.h"
#include "core/localization.h"
#include "core/text.h"
#include "player/rank_row.h"
#include "player/role_data_center.h"
#include "social/ranking/gold_lists.h"
#include "social/ranking/ids.h"
#include "staticdata/shared/function_ids.h"
#include "ui/ask_until_told.h"
#include "ui/awards.h"
#include "ui/countdown.h"
#include "ui/help_panel.h"
#include "ui/panel.h"
#include "ui/tabs.h"

using NorvikLocalization::Get;

namespace GoldListRankingDataCenter {
struct Places {
  // Starting with the highest tier means that no tier is hidden on account of its rank until the
  // player is found in a list.
  int32_t chargeStage = TYPE_CHARGE_FINALIMPERIAL;  // the last list of buyers that contained the player
};
static PerPlayer<Places> places;

// The event of each list, in the order of GoldListRankingStageType.
static constexpr DataType news[] = {
    EmDataType::GoldListRanking_Charge_Day,           EmDataType::GoldListRanking_Consume_Day,
    EmDataType::GoldListRanking_Charge_FinalImperial, EmDataType::GoldListRanking_Charge_Metropolitan,
    EmDataType::GoldListRanking_Charge_Provincial,    EmDataType::GoldListRanking_Consume_FinalImperial,
    EmDataType::GoldListRanking_Consume_Metropolitan, EmDataType::GoldListRanking_Consume_Provincial};

static bool IsOfBuyers(int32_t type) {
  return type == TYPE_CHARGE_DAY || (type >= TYPE_CHARGE_FINALIMPERIAL && type <= TYPE_CHARGE_PROVINCIAL);
}
static void ReciveDataGoldListRanking(const Ptr<GC_Show_Caton_Data_Msg>& msg) {
  // Keeps the index into `news` within the array: type 4, for example, reads news[3]. Other types
  // are dropped without an event.
  if (msg->type < TYPE_CHARGE_DAY || msg->type > TYPE_CONSUME_PROVINCIAL) return;
  // Stored before the event goes out, because the screen calls ShowsAmounts while handling it.
  if (IsOfBuyers(msg->type) && std::ranges::count(msg->list, Session::roleKey, &CatonRankInfo::uid) > 0)
    places->chargeStage = msg->type;
  DynamicDataCenter::ReceiveData(news[msg->type - 1], msg);
}
// The tier that the player's amount belongs to; 0 is the highest. Players below all tiers see the highest one.
static int QueryStage(const GC_Show_Caton_Data_Msg& told) {
  if (told.value >= told.palace || told.value < told.provincial) return 0;
  return told.value >= told.metropolitan ? 1 : 2;
}
// The amounts of a higher tier are hidden from the player.
static bool ShowsAmounts(const GC_Show_Caton_Data_Msg& told) {
  // Lists of spenders and the buyers' list of the day show their amounts to everyone.
  if (!IsOfBuyers(told.type) || told.type == TYPE_CHARGE_DAY) return true;
  // Tier types grow from the highest tier to the lowest. With chargeStage at the metropolitan
  // list, that list and the provincial one show amounts and the final imperial one does not. A
  // player whose own amount is below 1 sees none.
  return told.value >= 1 && told.type >= places->chargeStage;
}
static void ReciveDataGoldListAward(const Ptr<GC_Show_Caton_Award_Msg>& msg) {
  DynamicDataCenter::ReceiveData(EmDataType::GoldListRanking_Award, msg);
}
static void ReceiveDataGoldListActivity(const Ptr<GC_Show_Caton_Open_Data_Msg>& msg) {
  DynamicDataCenter::ReceiveData(EmDataType::GoldListRanking_Open_Data, msg);
}
}  // namespace GoldListRankingDataCenter
OFFERED(Functions::GoldList, OperationActivityDataCenter::IsActivityOpen(ActivityTypes::CATON_RECHARGES));

MESSAGES(GoldListGCMessage);
void GoldListGCMessage::CollectObservers() {
  On(GoldListRankingDataCenter::ReciveDataGoldListRanking);
  On(GoldListRankingDataCenter::ReciveDataGoldListAward);
  On(GoldListRankingDataCenter::ReceiveDataGoldListActivity);
}

// The choice between the lists of buyers and of spenders.
class GoldListSelectPanel : public UIPanelCtrlBase {
 public:
  CHILD(SceneObject, chargeBtn);
  CHILD(SceneObject, consumeBtn);
  CHILD(SceneObject, emptyObj);  // shown if neither list is open
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    // Hidden until the answer arrives, so that the screen shows neither a button for a closed list
    // nor the empty notice too early.
    for (auto* part : {chargeBtn.Get(), consumeBtn.Get(), emptyObj.Get()}) part->SetActive(false);
    Follow(EmDataType::GoldListRanking_Open_Data, &GoldListSelectPanel::OnUpdateActivity, false);
    AskUntilTold(*this, [] { return GoldListCGMessage::CG_Show_Caton_Open_Data(true); });
  }
  void OnGoldListChargeRankingClick() { Open(GoldRankingType::CHARGE); }
  void OnGoldListConsumeRankingClick() { Open(GoldRankingType::CONSUME); }

 private:
  void Open(GoldRankingType type) { OpenPanel(UIPanelDefine::GoldListRankingPanel, type); }
  void OnUpdateActivity(const Args& args) {
    if (args.empty()) return;
    auto told = args.Get<Ptr<GC_Show_Caton_Open_Data_Msg>>(0);
    // A list counts as open at exactly 1; other values hide its button.
    chargeBtn->SetActive(told->recharge == 1);
    consumeBtn->SetActive(told->cost == 1);
    emptyObj->SetActive(told->recharge != 1 && told->cost != 1);
  }
};
COMPONENT(GoldListSelectPanel, UIPanelCtrlBase, OnGoldListChargeRankingClick, OnGoldListConsumeRankingClick);
PANEL(GoldListSelectPanel, UIPanelDefine::GoldListRankingSelectPanel);

// The lists of a season, one for each tier, and the one of the day. Opened with a GoldRankingType.
class GoldListRankingPanel : public UIPanelCtrlBase {
 public:
  CHILD(UITabCtrl, tabCtrl);
  CHILD(UITabCtrl, tiers);
  CHILD(UISuperGrid, rankingGrid);
  TEMPLATE(UIRankItemDetail, rankingItemGO);
  CHILD(SceneObject, emptyObj);
  CHILD(Label, rankingLabel);
  CHILD(Label, valueLabelTag);
  CHILD(Label, valueNum);
  CHILD(UICountDownTimer, goldLisCountDownTimer);

  void OnCreate() override {
    tiers->SetTabs({{Get("GoldListRanking_Tier_0")}, {Get("GoldListRanking_Tier_1")}, {Get("GoldListRanking_Tier_2")}});
    goldLisCountDownTimer->SetShowTimeFunc([](int64_t left) {
      // The time left is in milliseconds, and each remainder feeds the next unit: 93,780,000 gives
      // 1 day, 2 hours and 3 minutes. Left-over seconds are dropped.
      constexpr int64_t minute = 60'000, hour = 60 * minute, day = 24 * hour;
      return Get("GoldListRanking_CountDown_02", left / day, left % day / hour, left % hour / minute);
    });
  }
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    goldRankingType = args.empty() ? GoldRankingType::CHARGE : args.Get<GoldRankingType>(0);
    catonMsg = nullptr;
    // -1 matches neither a tab nor a list type, so the first selection below is not skipped as a
    // repeat by OnTabSelected or Ask. These resets therefore have to come before SelectTab.
    curSelectTab_ = asked_ = -1;
    rankingGrid->SetInfoList(std::vector<RankRow>(), rankingItemGO);
    emptyObj->SetActive(false);
    rankingLabel->SetText("");
    valueNum->SetText("");
    goldLisCountDownTimer->Owner().SetActive(false);
    tabCtrl->SetTabs({{Get(IsCharge() ? "GoldListRanking_Stage_ReCharge" : "GoldListRanking_Stage_Consume"), &tiers->Owner()},
                      {Get(IsCharge() ? "GoldListRanking_Day_ReCharge" : "GoldListRanking_Day_Consume")}});
    valueLabelTag->SetText(Get(IsCharge() ? "GoldListRanking_My_Charge" : "GoldListRanking_My_Consume"));
    // Follows the events of all lists, whatever the kind; UpdateRankingUI picks out the one that
    // matches the tabs.
    for (auto type : GoldListRankingDataCenter::news) Follow(type, &GoldListRankingPanel::UpdateRankingUI, false);
    tabCtrl->SelectTab(Season);
  }
  void OnTabSelected(int tab) {
    if (tab == curSelectTab_) return;
    curSelectTab_ = tab;
    tab == Season ? tiers->SelectTab(0) : Ask();
    // Set after SelectTab(0), because OnTierSelected clears the flag and would undo an earlier
    // setting. The day has no tiers, so there the flag is off.
    seeksTier_ = tab == Season;
  }
  void OnTierSelected() {
    seeksTier_ = false;  // the player has chosen a tier
    Ask();
  }
  void OnRankingAwardClick() {
    // Uses the type of the list on display, not of the chosen tab, whose answer may still be on
    // its way. Before the first list there is nothing to open.
    if (catonMsg) OpenPanel(UIPanelDefine::GoldListRankingAwardPanel, catonMsg->type);
  }
  void OnRankingHelpClick() {
    // The help text contains the limits of the tiers, which come with the list.
    if (!catonMsg) return;
    auto* text = IsCharge() ? "GoldRankingList_Charge_Help_Info" : "GoldRankingList_Consume_Help_Info";
    UIHelpPanel::Show(Get(text, catonMsg->palace, catonMsg->metropolitan));
  }

 private:
  // The values are positions in the tabs set by _OnOpen, so both must keep the same order.
  enum Tab { Season, Day };
  bool IsCharge() const { return goldRankingType == GoldRankingType::CHARGE; }
  int Type() const {
    if (tabCtrl->curSelect == Day) return IsCharge() ? TYPE_CHARGE_DAY : TYPE_CONSUME_DAY;
    // Relies on the three tier types of a kind being consecutive, highest tier first: tab 2 for
    // buyers gives TYPE_CHARGE_PROVINCIAL.
    return tiers->curSelect + (IsCharge() ? TYPE_CHARGE_FINALIMPERIAL : TYPE_CONSUME_FINALIMPERIAL);
  }
  void Ask() {
    // Choosing the list that was asked for last does not send a second request.
    if (asked_ == Type()) return;
    asked_ = Type();
    // The type is captured by value, so the request stays with this list even if the player
    // changes tabs.
    AskUntilTold(*this, [type = asked_] { return GoldListCGMessage::CG_Show_Caton_Data(type, true); });
  }
  // Draws the answer for the chosen list. An answer for a tab that the player has left in the
  // meantime is dropped here, so quick switching cannot put the wrong list under a tab.
  void UpdateRankingUI(const Args& args) {
    auto told = args.empty() ? nullptr : args.Get<Ptr<GC_Show_Caton_Data_Msg>>(0);
    if (!told || told->type != Type()) return;
    // The exchange uses up the flag with the first matching answer, so the screen moves to another
    // tier at most once for each choice of the season tab.
    int tier = std::exchange(seeksTier_, false) ? GoldListRankingDataCenter::QueryStage(*told) : 0;
    // For a player in tier 1 this answer is not drawn: selecting the tier asks for its list, and
    // that answer is drawn with the flag off. Tier 0 is already the right list and goes straight
    // on.
    if (tier != 0) return tiers->SelectTab(tier);
    catonMsg = told;
    // A rank below 1 means that the player is not in the list.
    rankingLabel->SetText(told->myRank >= 1 ? std::to_string(told->myRank) : Get("Gold_List_Not_Exist"));
    valueNum->SetText(told->value);
    goldLisCountDownTimer->Owner().SetActive(true);
    goldLisCountDownTimer->StartCountDown(told->lastTime);
    bool showsAmounts = GoldListRankingDataCenter::ShowsAmounts(*told);
    // The title goes together with the amounts; if they are hidden, both stay empty in every row.
    auto title = showsAmounts ? Get(IsCharge() ? "GoldListRanking_Charge" : "GoldListRanking_Consume") : "";
    std::vector<RankRow> rows;
    std::optional<int> own;
    for (auto& one : told->list) {
      // Taken before the row is added, so it is the index of the player's row: the third entry
      // gives index 2 and is shown as place 3. Places follow the order of the server's list.
      if (one.uid == Session::roleKey) own = static_cast<int>(rows.size());
      HallMember member{one.buleVipState, one.buleVipLevel, one.yellowVipState, one.yellowVipLevel};
      rows.push_back({static_cast<int>(rows.size()) + 1,
                      {one.uid, one.name, one.image, 0, one.level, one.vipLevel, member},
                      showsAmounts ? std::to_string(one.value) : "",
                      title});
    }
    rankingGrid->SetInfoList(rows, rankingItemGO, false, true);
    // Without the player in the list, no row is selected.
    if (own) rankingGrid->SelectItem(*own);
    emptyObj->SetActive(rows.empty());
  }
  GoldRankingType goldRankingType = GoldRankingType::CHARGE;
  Ptr<GC_Show_Caton_Data_Msg> catonMsg;  // the list that is shown
  int curSelectTab_ = -1;
  int asked_ = -1;          // the type of the list that was asked for last
  bool seeksTier_ = false;  // the first answer decides which tier the screen opens with
};
COMPONENT(GoldListRankingPanel, UIPanelCtrlBase, OnTabSelected, OnTierSelected, OnRankingAwardClick, OnRankingHelpClick);
PANEL(GoldListRankingPanel, UIPanelDefine::GoldListRankingPanel);

namespace {
struct GoldListAward {
  int min = 0, max = 0;  // places; -1: all that follow
  Rewards rewards;
};
}  // namespace
class GoldListRankingAwardItemCtrl : public UISuperGridCell<GoldListAward> {
 public:
  CHILD(Label, rankLabel);
  CHILD(Sprite, rankIcon);  // a medal for the first three places
  CHILD(AwardGridCtrl, rewards);
  void Show() override {
    // A single place shows as its number, places 4 to 10 as 4~10, and an open end through a text
    // that receives the first place.
    rankLabel->SetText(data.min == data.max ? std::to_string(data.min)
                       : data.max == -1     ? Get("GoldListRanking{0}after", data.min)
                                            : Str(data.min, "~", data.max));
    // A range passes 0 instead of its first place, so places 2~3 are not marked as place 2.
    ShowMedal(*rankIcon, data.min == data.max ? data.min : 0);
    rewards->ShowAwards(data.rewards);
  }
};
COMPONENT(GoldListRankingAwardItemCtrl, UISuperGridItemCtrl);

// The rewards for the places of a list. Opened with a GoldListRankingStageType.
class GoldListRankingAwardPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, rankingAwardGrid);
  TEMPLATE(GoldListRankingAwardItemCtrl, rankingAwardItemGO);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    rankingAwardGrid->SetInfoList(std::vector<GoldListAward>(), rankingAwardItemGO);  // the screen may still show another list
    Follow(EmDataType::GoldListRanking_Award, &GoldListRankingAwardPanel::UpdateAwardList, false);
    if (args.empty()) return;
    AskUntilTold(*this, [list = args.Get<int32_t>(0)] { return GoldListCGMessage::CG_Show_Caton_Award(list, true); });
  }

 private:
  void UpdateAwardList(const Args& args) {
    if (args.empty()) return;
    // A copy, so that sorting does not reorder the message, which is shared through its pointer.
    auto list = args.Get<Ptr<GC_Show_Caton_Award_Msg>>(0)->list;
    // Each range below ends just before the next entry's rank, which works only in ascending
    // order.
    std::stable_sort(list.begin(), list.end(), [](auto& a, auto& b) { return a.rank < b.rank; });
    std::vector<GoldListAward> awards;
    // The server names the first place of each reward. Ranks 1, 2 and 4 become 1 to 1, 2 to 3, and
    // 4 with -1 for all that follow. An empty list gives no rows.
    for (size_t i = 0; i < list.size(); ++i)
      awards.push_back({list[i].rank, i + 1 < list.size() ? list[i + 1].rank - 1 : -1, list[i].rewardList});
    rankingAwardGrid->SetInfoList(awards, rankingAwardItemGO, false, true);
  }
};
COMPONENT(GoldListRankingAwardPanel, UIPanelCtrlBase);
PANEL(GoldListRankingAwardPanel, UIPanelDefine::GoldListRankingAwardPanel);
OVER_ANY_SCENE(UIPanelDefine::GoldListRankingAwardPanel);
