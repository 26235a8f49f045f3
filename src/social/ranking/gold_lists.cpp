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
#include "ui/awards.h"
#include "ui/countdown.h"
#include "ui/help_panel.h"
#include "ui/panel.h"
#include "ui/tabs.h"

using NorvikLocalization::Get;

void GoldListCGMessage::CG_Show_Caton_Data(int32_t type, bool needWait) { Send(10619, needWait, type); }
void GoldListCGMessage::CG_Show_Caton_Award(int32_t type, bool needWait) { Send(10621, needWait, type); }
void GoldListCGMessage::CG_Show_Caton_Open_Data(bool needWait) { Send(10623, needWait); }

namespace GoldListRankingDataCenter {
static void ReciveDataGoldListRanking(const Ptr<GC_Show_Caton_Data_Msg>& msg) {
  DynamicDataCenter::ReceiveData(EmDataType::GoldListRanking_Charge_Day, msg);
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
  On(10620, GoldListRankingDataCenter::ReciveDataGoldListRanking);
  On(10622, GoldListRankingDataCenter::ReciveDataGoldListAward);
  On(10624, GoldListRankingDataCenter::ReceiveDataGoldListActivity);
}

// Whether it is about buying or about spending.
class GoldListSelectPanel : public UIPanelCtrlBase {
 public:
  CHILD(SceneObject, chargeBtn);
  CHILD(SceneObject, consumeBtn);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    chargeBtn->SetActive(false);
    consumeBtn->SetActive(false);
    Follow(EmDataType::GoldListRanking_Open_Data, &GoldListSelectPanel::OnUpdateActivity, false);
    GoldListCGMessage::CG_Show_Caton_Open_Data(true);
  }
  void OnGoldListChargeRankingClick() { Open(GoldRankingType::CHARGE); }
  void OnGoldListConsumeRankingClick() { Open(GoldRankingType::CONSUME); }

 private:
  void Open(GoldRankingType type) { uimgr->OpenPanel(UIPanelDefine::GoldListRankingPanel, Args::Of(type)); }
  void OnUpdateActivity(const Args& args) {
    if (args.empty()) return;
    auto told = args.Get<Ptr<GC_Show_Caton_Open_Data_Msg>>(0);
    chargeBtn->SetActive(told->recharge == 1);
    consumeBtn->SetActive(told->cost == 1);
  }
};
COMPONENT(GoldListSelectPanel, UIPanelCtrlBase, OnGoldListChargeRankingClick, OnGoldListConsumeRankingClick);
PANEL(GoldListSelectPanel, UIPanelDefine::GoldListRankingSelectPanel);

// A list by its tiers, and the one of the day. Opened with a GoldRankingType.
class GoldListRankingPanel : public UIPanelCtrlBase {
 public:
  CHILD(UITabCtrl, tabCtrl);
  CHILD(UISuperGrid, rankingGrid);
  TEMPLATE(UIRankItemDetail, rankingItemGO);
  CHILD(SceneObject, emptyObj);
  CHILD(Label, rankingLabel);
  CHILD(Label, valueLabelTag);
  CHILD(Label, valueNum);
  CHILD(UICountDownTimer, goldLisCountDownTimer);

  void OnCreate() override {
    tabCtrl->SetTabs({{Get("GoldListRanking_Tier_0")},
                      {Get("GoldListRanking_Tier_1")},
                      {Get("GoldListRanking_Tier_2")},
                      {Get("GoldListRanking_Day_ReCharge")}});
    goldLisCountDownTimer->SetShowTimeFunc([](int64_t left) {
      constexpr int64_t minute = 60'000, hour = 60 * minute, day = 24 * hour;
      return MUtils::Format(Get("GoldListRanking_CountDown_02"), left / day, left % day / hour, left % hour / minute);
    });
  }
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    goldRankingType = args.empty() ? GoldRankingType::CHARGE : args.Get<GoldRankingType>(0);
    catonMsg = nullptr;
    seeksTier_ = true;
    valueLabelTag->SetText(Get(IsCharge() ? "GoldListRanking_My_Charge" : "GoldListRanking_My_Consume"));
    Follow(EmDataType::GoldListRanking_Charge_Day, &GoldListRankingPanel::UpdateRankingUI, false);
    tabCtrl->SelectTab(0);
  }
  void OnTabSelected(int index) { GoldListCGMessage::CG_Show_Caton_Data(TypeOf(index), true); }
  void OnRankingAwardClick() {
    if (catonMsg) UIPanelManagerGlobal::instance->OpenPanel(UIPanelDefine::GoldListRankingAwardPanel, Args::Of(catonMsg->type));
  }
  void OnRankingHelpClick() {
    if (!catonMsg) return;
    auto* text = IsCharge() ? "GoldRankingList_Charge_Help_Info" : "GoldRankingList_Consume_Help_Info";
    UIHelpPanel::Show(MUtils::Format(Get(text), catonMsg->palace, catonMsg->metropolitan));
  }

 private:
  bool IsCharge() const { return goldRankingType == GoldRankingType::CHARGE; }
  int TypeOf(int tab) const {
    constexpr int dayTab = 3, chargeTiers = 3, consumeTiers = 6;  // the servers' types
    if (tab == dayTab) return static_cast<int>(goldRankingType);
    return tab + (IsCharge() ? chargeTiers : consumeTiers);
  }
  // Of the player: 0 the palace.
  static int TierOf(const GC_Show_Caton_Data_Msg& told) {
    if (told.value >= told.palace || told.value < told.provincial) return 0;
    return told.value >= told.metropolitan ? 1 : 2;
  }
  // What others have paid in a higher tier is not the player's business.
  static bool ShowsAmounts(const GC_Show_Caton_Data_Msg& told) {
    constexpr int palace = 3, province = 5;
    return told.type < palace || told.type > province || (told.value >= 1 && told.type >= palace + TierOf(told));
  }
  void UpdateRankingUI(const Args& args) {
    auto told = args.empty() ? nullptr : args.Get<Ptr<GC_Show_Caton_Data_Msg>>(0);
    if (!told || told->type != TypeOf(tabCtrl->curSelect)) return;
    bool seeksTier = std::exchange(seeksTier_, false);
    if (seeksTier && TierOf(*told) != 0) return tabCtrl->SelectTab(TierOf(*told));
    catonMsg = told;
    rankingLabel->SetText(told->myRank >= 1 ? std::to_string(told->myRank) : Get("Gold_List_Not_Exist"));
    valueNum->SetText(std::to_string(told->value));
    goldLisCountDownTimer->StartCountDown(told->lastTime);
    std::vector<RankRow> rows;
    std::optional<int> own;
    for (auto& one : told->list) {
      if (one.uid == Session::roleKey) own = static_cast<int>(rows.size());
      HallMember member{one.buleVipState, one.buleVipLevel, one.yellowVipState, one.yellowVipLevel};
      rows.push_back({static_cast<int>(rows.size()) + 1,
                      {one.uid, one.name, one.image, 0, one.level, one.vipLevel, member},
                      ShowsAmounts(*told) ? std::to_string(one.value) : ""});
    }
    rankingGrid->SetInfoList(rows, rankingItemGO, false, true);
    if (own) rankingGrid->SelectItem(*own);
    emptyObj->SetActive(rows.empty());
  }
  GoldRankingType goldRankingType = GoldRankingType::CHARGE;
  Ptr<GC_Show_Caton_Data_Msg> catonMsg;  // the list that is shown
  bool seeksTier_ = false;               // the first answer says which tier is the player's
};
COMPONENT(GoldListRankingPanel, UIPanelCtrlBase, OnTabSelected, OnRankingAwardClick, OnRankingHelpClick);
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
  CHILD(Sprite, rankIcon);  // of the three best
  CHILD(AwardGridCtrl, rewards);
  void Show() override {
    rankLabel->SetText(data.min == data.max ? std::to_string(data.min)
                       : data.max == -1     ? MUtils::Format(Get("GoldListRanking{0}after"), data.min)
                                            : Str(data.min, "~", data.max));
    ShowMedal(*rankIcon, data.min == data.max ? data.min : 0);
    rewards->ShowAwards(data.rewards);
  }
};
COMPONENT(GoldListRankingAwardItemCtrl, UISuperGridItemCtrl);

// What the places of a list win. Opened with its type.
class GoldListRankingAwardPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, rankingAwardGrid);
  TEMPLATE(GoldListRankingAwardItemCtrl, rankingAwardItemGO);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    Follow(EmDataType::GoldListRanking_Award, &GoldListRankingAwardPanel::UpdateAwardList, false);
    if (!args.empty()) GoldListCGMessage::CG_Show_Caton_Award(args.Get<int32_t>(0), true);
  }

 private:
  void UpdateAwardList(const Args& args) {
    if (args.empty()) return;
    auto list = args.Get<Ptr<GC_Show_Caton_Award_Msg>>(0)->list;
    std::stable_sort(list.begin(), list.end(), [](auto& a, auto& b) { return a.rank < b.rank; });
    std::vector<GoldListAward> awards;
    for (size_t i = 0; i < list.size(); ++i)
      awards.push_back({list[i].rank, i + 1 < list.size() ? list[i + 1].rank - 1 : -1, list[i].rewardList});
    rankingAwardGrid->SetInfoList(awards, rankingAwardItemGO, false, true);
  }
};
COMPONENT(GoldListRankingAwardPanel, UIPanelCtrlBase);
PANEL(GoldListRankingAwardPanel, UIPanelDefine::GoldListRankingAwardPanel);
