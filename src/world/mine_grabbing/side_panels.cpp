/*
 * Draws the mine log, one list for the player's own events and one for other players', and lets
 * the player choose how many hours to keep a mine. In the log panel, choosing a tab requests that
 * tab's log; the answer comes over the data bus to ShowOwn or ShowOthers, and Fill sorts it and
 * hands it to the grid, whose cells turn the entries into text. A cell can also start a
 * counterattack or replay a fight. The time panel works out the fewest hours it offers from the
 * mine's data, lets two buttons change the number, and sends it when the player confirms.
 */
#include "battle/duel/pvp_data_center.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/players_words.h"
#include "core/text.h"
#include "net/server_time.h"
#include "staticdata/gear/items.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"
#include "ui/buttons.h"
#include "ui/images.h"
#include "ui/panel.h"
#include "ui/super_grid.h"
#include "ui/tabs.h"
#include "world/mine_grabbing/grab_mine.h"
#include "world/mine_grabbing/ids.h"

using namespace GrabMineDataCenter;
using NorvikLocalization::Get;

namespace {
// The name of what mines produce.
std::string CurrencyName() {
  // Row 1 is read whatever the mine. A missing row, coin or item gives an empty name, so the log
  // texts still appear without the currency.
  auto hour = StaticDataCenter::GetProduceDataByID(1);
  if (!hour) return "";
  // produceunittimeid picks the table and produceunittimetype is the key in it: 0 means a coin,
  // other values mean an item.
  if (hour->produceunittimeid == 0) {
    auto coin = coinTemplateVODataCenter::GetTemplateVO(hour->produceunittimetype, true);
    return coin ? Get(coin->nameID) : "";
  }
  auto item = ItemTemplateVODataCenter::GetTemplateVO(hour->produceunittimetype, true);
  return item ? Get(item->nameID) : "";
}

// Something that has happened to the player at a mine.
class GrabMineMessageMyItem : public UISuperGridCell<MineLogData> {
 public:
  CHILD(Label, lblTime);
  CHILD(Label, lblTitle);
  CHILD(Label, lblContent);
  CHILD(SceneObject, fightBtn);
  CHILD(SceneObject, viewBtn);

  void Show() override {
    row_ = mineTemplateVODataCenter::GetTemplateVO(data.mineId, true);
    // An entry whose mine isn't in the static table hides its cell. OwnText and OnFightBtnClicked
    // dereference row_ without a test and rely on this.
    Owner().SetActive(static_cast<bool>(row_));
    if (!row_) return;
    // The fight button needs all three: another player attacked, the player owned the mine, and
    // the result isn't 0. OwnText words result 0 as a failed attack, so there is nothing to win
    // back then.
    bool wasRobbed =
        data.status == MineLogData::STATUES_PICK_BE_PICKED && data.type == MineLogData::TYPE_OWNER && data.result != 0;
    lblTime->SetText(MUtils::GetTimeDesc(data.createTime));
    lblTitle->SetText(Get(Str("GrabMain_Mail_Status", data.status)));
    lblContent->SetText(OwnText());
    fightBtn->SetActive(wasRobbed);
    viewBtn->SetActive(data.videoId > 0);
  }
  void OnViewVideoBtnClicked() { PvpDataCenter::Watch({}, 0, data.videoId); }
  void OnFightBtnClicked() {
    if (!CanTake(*row_)) return;
    if (MineIn(row_->areaid) != 0) return Tip("GrabMain_Mail_FightBack_Tips");
    // This comes before the request, so the wait for the duel is already set up when the server
    // answers.
    AwaitDuel();
    MineCGMessage::CG_Mine_BeatBack(data.mineId, data.handelUid, true);
  }

 private:
  // The order of values differs between the texts and has to fit the text of each key: the failed
  // attack names the attacker first, while the successful one starts with the area.
  std::string OwnText() const {
    auto area = AreaName(row_->areaid), mine = Get(row_->name), currency = CurrencyName();
    auto other = MUtils::Literal(data.handelName);
    int page = row_->tab;
    auto text = [](const char* key, const auto&... values) { return Get(key, values...); };
    bool isOwner = data.type != MineLogData::TYPE_HELPER;
    switch (data.status) {
      case MineLogData::STATUES_PICK_BE_PICKED:
        if (!isOwner) return text("GrabMain_Mail_Helper_Pick_Others", area, page, mine, other, data.income, currency);
        if (data.result == 0) return text("GrabMain_Mail_Pick_Others_fail", other, area, page, mine);
        // currency goes in twice, once after the loot and once after the income. With oneHour at 1
        // or more, a space and the sentence about lessened income follow.
        return text("GrabMain_Mail_Owner_Pick_Others", area, page, mine, other, data.loot, currency, data.income, currency) +
               (data.oneHour >= 1 ? Str(" ", Get("GrabMain_Mail_Pick_Others_lessIncome")) : "");
      case MineLogData::STATUES_PICK_OTHERS:
        return text("GrabMain_Mail_Pick_Others", MUtils::Literal(data.eventName), area, page, mine, data.income, currency);
      case MineLogData::STATUES_PICK_EMPTY:
        return text("GrabMain_Mail_Pick_Empty", area, page, mine);
      case MineLogData::STATUES_PICK_GIVEUP:
        // A helper gets the owner's wording too if handelUid is his own key, that is, if the entry
        // is about himself.
        if (isOwner || data.handelUid == Session::roleKey)
          return text("GrabMain_Mail_GiveUp_Owner", area, page, mine, data.income, currency);
        return text("GrabMain_Mail_GiveUp_Helper", area, page, mine, other, data.income, currency);
      case MineLogData::STATUES_PICK_ABANDON_OTHERS:
        return text("GrabMain_Mail_Abandon_Others", area, page, other, data.income, currency);
      default:
        return "";
    }
  }
  Row<mineTemplateVO> row_;
};
COMPONENT(GrabMineMessageMyItem, UISuperGridItemCtrl, OnViewVideoBtnClicked, OnFightBtnClicked);

// Something that has happened to other players at mines.
class GrabMineMessageOtherItem : public UISuperGridCell<MineLogData> {
 public:
  CHILD(Label, lblTime);
  CHILD(Label, lblContent);

  void Show() override {
    auto row = mineTemplateVODataCenter::GetTemplateVO(data.mineId, true);
    Owner().SetActive(static_cast<bool>(row));
    if (!row) return;
    lblTime->SetText(MUtils::GetTimeDesc(data.createTime));
    lblContent->SetText(Get("GrabMain_Mail_OtherMsg", MUtils::Literal(data.handelName), MUtils::Literal(data.eventName),
                            AreaName(row->areaid), row->tab, Get(row->name)));
  }
};
COMPONENT(GrabMineMessageOtherItem, UISuperGridItemCtrl);

class GrabMineMessagePanel : public UIPanelCtrlBase {
 public:
  CHILD(UITabCtrl, uitabCtrl);
  CHILD(SceneObject, myMsgPage);
  CHILD(SceneObject, otherMsgPage);
  CHILD(UISuperGrid, grid);
  TEMPLATE(GrabMineMessageMyItem, item);
  CHILD(UISuperGrid, otherGrid);
  TEMPLATE(GrabMineMessageOtherItem, otherItem);
  CHILD(SceneObject, tipsObj);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    Follow(EmDataType::GrabMyMail, &GrabMineMessagePanel::ShowOwn, false);
    Follow(EmDataType::GrabOtherMail, &GrabMineMessagePanel::ShowOthers, false);
    uitabCtrl->SetTabs({{Get("GrabMain_Mail_Mine"), myMsgPage}, {Get("GrabMain_Mail_Others"), otherMsgPage}});
    uitabCtrl->SelectTab(0);
    AskForOwnMines();  // the log lets the player fight back if he has lost a mine
  }
  void OnTabSelected(int index) {
    // The notice for an empty log stays hidden until Fill knows whether the new tab's log has
    // entries.
    tipsObj->SetActive(false);
    AskUntilTold(*this, [this, index] {
      // The request may be repeated after the player has moved to the other tab. It then returns a
      // default Asked instead of sending anything for the old tab.
      if (uitabCtrl->curSelect != index) return Asked();
      return MineCGMessage::CG_Mine_LogData(index == 0 ? MineCGMessage::Mine : MineCGMessage::Others, true);
    });
  }

 private:
  void ShowOwn(const Args& args) { Fill(args, *grid, item); }
  void ShowOthers(const Args& args) { Fill(args, *otherGrid, otherItem); }
  template <class Cell>
  void Fill(const Args& args, UISuperGrid& to, const Handle<Cell>& cell) {
    auto log = args.Get<GC_Mine_MyLog_Msg>(0).logList;
    // Newest first; entries with equal times keep the order in which they came. The list is a
    // copy, so the sort doesn't touch the message.
    std::ranges::stable_sort(log, std::greater<>(), &MineLogData::createTime);
    tipsObj->SetActive(log.empty());
    to.SetInfoList(log, cell, false, true);
  }
};
COMPONENT(GrabMineMessagePanel, UIPanelCtrlBase, OnTabSelected);
PANEL(GrabMineMessagePanel, UIPanelDefine::GrabMineMessagePanel);

// Sets for how many hours the player keeps a mine. Opened with the mine's data and its picture.
class GrabMineSetTimePanel : public UIPanelCtrlBase {
 public:
  CHILD(UIImageCtrl, imgCtrl);
  CHILD(Sprite, ReduceBtnUsp);
  CHILD(Sprite, AddBtnUsp);
  CHILD(Label, TimeLabel);
  CHILD(SceneObject, statusSetted);
  CHILD(SceneObject, statusNotSetted);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    constexpr int hour = 3600, usual = 5;
    auto mine = args.Get<GC_Mine_Data_Msg>(0);
    mineId_ = mine.mineId;
    // The fewest hours to choose, from mine.time in seconds: below 7,200 it is 1, and from there
    // on it is the full hours plus one. A time of 9,000 gives 9,000 / 3,600 + 1 = 3.
    least_ = mine.time < 2 * hour ? 1 : mine.time / hour + 1;
    // A mine without a set time starts at 5 hours, unless least_ is higher: with setTime 0 and
    // least_ 7 the panel opens at 7.
    hours_ = std::max(mine.setTime < 1 ? usual : mine.setTime, least_);
    imgCtrl->SetImage(args.Get<int>(1));
    statusSetted->SetActive(mine.setTime > 0);
    statusNotSetted->SetActive(mine.setTime == 0);
    Show();
  }
  void OnLessTimeBtnClick() {
    if (hours_ > least_) --hours_;
    Show();
  }
  void OnPlusTimeBtnClick() {
    if (hours_ < day) ++hours_;
    Show();
  }
  void OnSetReceiveMineBtnClick() {
    // The panel closes right after sending, so the callback captures the mine's id by value and
    // not the panel. On a refusal it fetches the mine's data again.
    MineCGMessage::CG_Mine_SetTime(mineId_, hours_, true).IfRefused([mine = mineId_] { GetSingleMineDataFromServer(mine); });
    CloseClick();
  }

 private:
  static constexpr int day = 24;
  void Show() {
    TimeLabel->SetText(hours_);
    ReduceBtnUsp->SetAlpha(hours_ > least_ ? 1 : 0.5f);
    AddBtnUsp->SetAlpha(hours_ < day ? 1 : 0.5f);
  }
  int mineId_ = 0, hours_ = 0, least_ = 1;
};
COMPONENT(GrabMineSetTimePanel, UIPanelCtrlBase, OnLessTimeBtnClick, OnPlusTimeBtnClick, OnSetReceiveMineBtnClick);
PANEL(GrabMineSetTimePanel, UIPanelDefine::GrabMineSetTimePanel);
}  // namespace
