/*
 * Shows the quests of the tavern as a list that can be filtered, with what the player can do to
 * each and to all of them. Buttons only send requests; the display changes when the data event
 * arrives and UpdateUI reads the list again. TavernQuestItem draws one quest and asks the server
 * to finish it when its countdown ends. TavernQuestPanel handles filters, tickets and refreshes,
 * and opens the choice of heroes when a quest is tapped.
 */
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "core/time.h"
#include "hero/bag/bottom_tabs.h"
#include "player/bag_data_center.h"
#include "player/bag_messages.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "player/vip_privileges.h"
#include "pve/tavern/ids.h"
#include "pve/tavern/tavern.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/static_data_center.h"
#include "ui/anim_center.h"
#include "ui/ask_until_told.h"
#include "ui/awards.h"
#include "ui/bars.h"
#include "ui/countdown.h"
#include "ui/ids.h"
#include "ui/panel.h"
#include "ui/panel_gate.h"
#include "ui/purse.h"
#include "ui/super_grid.h"
#include "ui/tabs.h"

using namespace TavernQuestDataCenter;
using NorvikLocalization::Get;

static int StarOf(const TavernQuestBean& quest) {
  auto row = TavernQuestTemplateVODataCenter::GetTemplateVO(quest.questID);
  // A quest without a row has grade 0, for which the picture functions return an empty name.
  return row ? row->questStar : 0;
}
static const CampaignConstants& Constants() { return StaticDataCenter::GetConstVO()->campaign; }
static void AskToPay(int diamonds, VoidDelegate pay) {
  // Checked before the question is shown, so a player with too few diamonds gets only the tip.
  if (!RoleDataCenter::Has({ItemKinds::Diamond, 0, diamonds})) return Tip("Tavern_DiamondNotenough");
  MUtils::ShowNotice(Get("Tavern_DiamondSpeedUp", diamonds), pay, nullptr);
}

class TavernQuestItem : public UISuperGridCell<TavernQuestBean> {
 public:
  CHILD(Sprite, lockStateSp);
  CHILD(Sprite, starNumSp);
  CHILD(Sprite, starNumBgSp);
  CHILD(Label, questNameLbl);
  CHILD(UISliderEx, progress);
  CHILD(UICountDownTimer, countDown);
  CHILD(SceneObject, needTimeObj);
  CHILD(Label, needTimeLbl);
  CHILD(AwardCtrl, rewardIcon);
  CHILD(Button, speedUpBtn);
  CHILD(Label, speedUpCostLbl);
  CHILD(Label, speedBtnLbl);
  CHILD(Button, cancelBtn);
  CHILD(Button, completeBtn);

  void Show() override {
    bool isReady = data.state == TQS_Ready, runs = data.state == TQS_Start;
    // Only a ready quest without a lock shows the open one; quests under way or complete look
    // locked.
    lockStateSp->spriteName = isReady && data.isLock != 1 ? "suo_open" : "suo_close";
    starNumSp->spriteName = GetQuestLevelStar(StarOf(data));
    starNumBgSp->spriteName = GetQuestLevelBg(StarOf(data));
    questNameLbl->SetText(Get("TavernQuestName", Get(data.nameOne), Get(data.nameTwo)));
    speedUpBtn->Owner().SetActive(runs);
    cancelBtn->Owner().SetActive(runs);
    completeBtn->Owner().SetActive(data.state == TQS_Complete);
    needTimeObj->SetActive(isReady);
    progress->Owner().SetActive(!isReady);
    needTimeLbl->SetText(MUtils::GetHour(Star() ? Star()->finishTime / 1000 : 0));
    speedUpCostLbl->SetText(Cost());
    speedBtnLbl->SetText(Get(Cost() > 0 ? "TavernQuestSpeedup" : "Tavern_RefreshFree"));
    if (runs)
      countDown->StartCountDown(data.endTime.Left(),
                                Bound(this, [this] { AskUntilTold(*this, [id = data.id] { return RequestFinishQuest(id); }); }));
    else {
      // Stopped first, so that a countdown left from the cell's former quest can't write over the
      // text.
      countDown->StopCountDown();
      countDown->SetText(Get("TavernFinished"));
    }
    if (auto reward = TavernRewardsTemplateVODataCenter::GetTemplateVO(data.rewardId, true))
      rewardIcon->SetRewardData({reward->item.kind, reward->item.id, reward->item.count});
    ShowProgress();
  }
  // Moves the bar on between data events, since the time left changes without any message.
  void Step() override { ShowProgress(); }

  void OnClickFinish() {
    constexpr int precious = 6;  // stars from which the player is asked first, because he may need room for the reward
    auto take = [id = data.id] { ReveieveQuest(id); };
    // Grades below 6 are collected at once, and so is a quest without a row, which counts as 0.
    StarOf(data) < precious ? take() : MUtils::ShowNotice(Get("TavernQuestConfirmTips"), take, nullptr);
  }
  void OnClickSpeedUp() {
    AskToPay(Cost(), [id = data.id] { SpeedUpQuest(id); });
  }
  void OnClickCancel() { CancelQuest(data.id); }
  void OnClickLockStateBtn() {
    if (data.state == TQS_Complete || data.state == TQS_Start) return Tip("Tavern_Locktips01");
    // Asks for the opposite of the present lock. The picture changes only once the server has sent
    // the quest back.
    SetLockQuest(data.id, data.isLock != 1);
  }

 private:
  Row<TavernStarTemplateVO> Star() const { return TavernStarTemplateVODataCenter::GetTemplateVO(data.starId); }
  int Cost() const { return Star() ? Star()->costDiamond : 0; }
  void ShowProgress() {
    auto star = Star();
    // With one hour left of four, left is 0.25 and the bar stands at 0.75. A quest that isn't
    // running, or has no usable duration, counts as having nothing left and fills the bar.
    float left = data.state == TQS_Start && star && star->finishTime > 0
                     ? static_cast<float>(data.endTime.Left()) / static_cast<float>(star->finishTime)
                     : 0;
    progress->value = 1 - std::clamp(left, 0.f, 1.f);
  }
};
COMPONENT(TavernQuestItem, UISuperGridItemCtrl, OnClickFinish, OnClickSpeedUp, OnClickCancel, OnClickLockStateBtn);

class TavernQuestPanel : public UIPanelCtrlBase {
 public:
  CHILD(UICountDownTimer, refreshCountDown);
  CHILD(Label, refreshQuestLbl);
  CHILD(Label, costNumLbl);
  CHILD(Label, normalItemNumLbl);
  CHILD(Label, advancedItemNumLbl);
  CHILD(UISuperGrid, grid);
  TEMPLATE(TavernQuestItem, gridItem);
  CHILD(UITabCtrl, tab);
  CHILD(SceneObject, emptyObj);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    // The order has to follow TavernQuestFilterType from TQFT_Star3 on, because OnTabSelected adds
    // the index to it: tab 0 gives 3, tab 5 gives 8 for completed and tab 6 gives 9 for ready.
    tab->SetTabs({{"3 ★"}, {"4 ★"}, {"5 ★"}, {"6 ★"}, {"7 ★"}, {Get("Tavern_Completed")}, {Get("Tavern_Ready")}});
    tab->CancleAllCheck();
    filter_ = TQFT_None;
    grid->SetCallBackFunction(this, &TavernQuestPanel::OnClickItem);
    Follow(EmDataType::TavernQuestData, &TavernQuestPanel::UpdateUI);
    Follow(EmDataType::ITEM_IN_SLOT, &TavernQuestPanel::UpdateItem);
    Follow(EmDataType::PLAYERINFO, &TavernQuestPanel::ShowCount);  // a higher VIP level allows more errands
    UpdateItem();
    // Hidden at first, because before the first answer nobody knows whether the list is empty.
    emptyObj->SetActive(false);
    if (tavern->quests) UpdateUI({});  // shows the last known errands until the server answers
    AskForQuests();
  }
  void OnClickFilterQuestBtn() { tab->Owner().SetActive(!tab->Owner().ActiveSelf()); }
  // Hands over a quest that the other panel reads as its first argument.
  void OnClickItem(TavernQuestItem* item) { OpenPanel(UIPanelDefine::TavernQuestFomationPanel, item->data); }
  void OnTabSelected(int index) {
    filter_ = ToggleFilter(*tab, filter_, index + TQFT_Star3);
    UpdateUI({});
  }
  void OnClickNormalTicketBtn() { Use(Constants().lowerQuestScroll, "Tavern_SpecialItemNotenough01"); }
  void OnClickAdvanceTicketBtn() { Use(Constants().seniorQuestScroll, "Tavern_SpecialItemNotenough02"); }
  void OnClickRefreshQuestBtn() {
    // Each ready quest without a lock adds the same price: three of them at 10 would cost 30. With
    // none to replace, nothing is sent.
    int price = CanRefreshCount() * Constants().firstPrice;
    if (CanRefreshCount() == 0) return Tip("Tavern_NoCost");
    // While the player decides, new errands may come and change the price; then he is asked again.
    AskToPay(price, Bound(this, [this, price] {
               // Price and count are worked out anew when the player agrees. Only if they still
               // give the price he saw does the request go out.
               CanRefreshCount() * Constants().firstPrice == price ? RefreshQuest() : OnClickRefreshQuestBtn();
             }));
  }

 private:
  void AskForQuests() { AskUntilTold(*this, TimeOverQuest); }
  static void Use(int itemId, const char* missing) {
    auto ticket = BagDataCenter::GetItemByID(itemId);
    if (!ticket) return Tip(missing);
    // Needs the key of the item in the bag, not the itemId by which it was found.
    BagInfoCGMessage::CG_UseItem_BagInfo(ticket->Key(), 1, true);
  }
  void UpdateItem() {
    normalItemNumLbl->SetText(Str(BagDataCenter::GetItemNumByID(Constants().lowerQuestScroll), "/1"));
    advancedItemNumLbl->SetText(Str(BagDataCenter::GetItemNumByID(Constants().seniorQuestScroll), "/1"));
  }
  void ShowCount() {
    auto vip = RoleDataCenter::GetVipPrivilegeTemplateVo();
    // Counts all quests, whatever the filter hides.
    refreshQuestLbl->SetText(Get("TavernQuestNum", GetTavernQuestData(TQFT_None).size(), vip ? vip->tavernQuestNum : 0));
  }
  void UpdateUI(const Args& news) {
    ShowCount();
    // When the time has already run out, no countdown starts, so redrawing doesn't set off another
    // request.
    if (int64_t left = tavern->refreshTimeLeft.Left(); left > 0)
      refreshCountDown->StartCountDown(left, Bound(this, &TavernQuestPanel::AskForQuests));
    costNumLbl->SetText(CanRefreshCount() * Constants().firstPrice);

    // What can be sent out, then what has come back, then what is away; the best ones first.
    auto quests = GetTavernQuestData(filter_);
    // Relies on the numbers of the states: ready is 0, complete 1 and start 2, so reordering the
    // enum would reorder the list. Unlocked quests precede locked ones, and the minus puts grade 7
    // before grade 3.
    std::ranges::stable_sort(quests, {},
                             [](auto& quest) { return std::tuple(quest.state, quest.isLock, -StarOf(quest), quest.starId); });
    auto newest = std::ranges::find(quests, tavern->newAddQuestID, &TavernQuestBean::id);
    bool isNew = newest != quests.end();
    if (isNew) {
      // Brings the newest quest to the front and keeps the order of the rest: {a, b, new, c}
      // becomes {new, a, b, c}.
      std::rotate(quests.begin(), newest, newest + 1);
      // Cleared only once the quest is in the list, so one that the filter hides still counts as
      // new later. The next update then neither moves it nor fades it in again.
      tavern->newAddQuestID = 0;
    }
    emptyObj->SetActive(quests.empty());
    // The data event brings an argument, while opening the panel and changing the filter pass
    // none. Only those two set the last flag, which is fromTop in the panel for choosing heroes.
    grid->SetInfoList(quests, gridItem, false, news.empty());
    constexpr float fadesIn = 1;
    // Has to come after SetInfoList, which gives the grid the list that index 0 refers to. The
    // result may be null, and then nothing fades in.
    if (auto* first = isNew ? grid->GetItemObjectByDataIndex(0) : nullptr)
      UIAnimCenter::StartAnim(this, first, 0.f, 1.f, CurveMethod::Alpha_Linear, fadesIn);
  }
  int filter_ = TQFT_None;
};
COMPONENT(TavernQuestPanel, UIPanelCtrlBase, OnTabSelected, OnClickFilterQuestBtn, OnClickNormalTicketBtn,
          OnClickAdvanceTicketBtn, OnClickRefreshQuestBtn);
PANEL(TavernQuestPanel, UIPanelDefine::TavernQuestPanel);
BELONGS_TO(UIPanelDefine::TavernQuestPanel, Functions::TavernQuest);
