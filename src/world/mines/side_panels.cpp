/*
 * The smaller panels around the mining map: applying for a side seat, the player's waiting times,
 * paying to end one of them, the battle reports and the rules. They read the stored map message
 * through MineralDataCenter and send their requests through it too. The panels with changing data
 * follow an event on the data-event bus and draw themselves anew when the server's answer has been
 * stored. The list of waiting times opens the paying panel, handing it the type of request to
 * send.
 */
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "core/time.h"
#include "player/role_data_center.h"
#include "pvp/entrance/ids.h"
#include "pvp/ids.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"
#include "ui/buttons.h"
#include "ui/countdown.h"
#include "ui/head_icons.h"
#include "ui/picture_story.h"
#include "world/mines/ids.h"
#include "world/mines/mining_map.h"

using namespace MineralDataCenter;
using NorvikLocalization::Get;

namespace {
// Both the list of waiting times and the paying panel use this, so they agree on whether there is
// anything to clear. It is 0 before the first map message.
int64_t UntilSeizingAgain() { return mining->told ? mining->told->endOccupSucTime.Left() : 0; }

// Asks the holder of a mine for a side seat. Opened with the mine's id.
class MineralApplyConfirmPanel : public UIPanelCtrlBase {
 public:
  CHILD(TextInput, content);
  CHILD(UIButton3, sendBtn);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    mineralId_ = args.Get<int>(0);
    content->value = Get("MineralRequestDefaultContent");
    // Whole seconds, rounded down: 2500 ms give 2, and 900 ms give 0, which makes the button ready
    // at once.
    auto left = static_cast<float>((mining->told ? mining->told->endApplyTime.Left() : 0) / 1000);
    SetReady(left <= 0);
    if (left > 0) CallLater(&MineralApplyConfirmPanel::Ready, left);
  }
  void _OnClose() override {
    // Drops a Ready that is still pending, so that it can't run after the panel has closed.
    CancelCalls();
    UIPanelCtrlBase::_OnClose();
  }
  void Ready() { SetReady(true); }
  void OnSend() {
    constexpr int most = 60;
    // The flag is checked besides the button's state, so a press that arrives during the wait gets
    // an explanation.
    if (!isReady_) return Tip("Mineral_RequestCoolDown");
    if (content->value.empty()) return;
    // Counts characters and not bytes: in UTF-8 the bytes after a character's first have the form
    // 10xxxxxx and are left out. A word of 3 letters, one of them two bytes long, counts as 3.
    // Exactly 60 characters still pass.
    if (std::ranges::count_if(content->value, [](char byte) { return (byte & 0xC0) != 0x80; }) > most)
      return Tip("MineralRequestTooManyCharactor");
    Request(mineralId_, content->value);
    // Closes without waiting for the server; Request itself shows the tip once the application is
    // taken.
    CloseClick();
  }

 private:
  void SetReady(bool ready) {
    isReady_ = ready;
    sendBtn->SetState(ready);
  }
  int mineralId_ = 0;
  bool isReady_ = true;
};
COMPONENT(MineralApplyConfirmPanel, UIPanelCtrlBase, Ready, OnSend);
PANEL(MineralApplyConfirmPanel, UIPanelDefine::MineralApplyConfirmPanel);
OVER_ANY_SCENE(UIPanelDefine::MineralApplyConfirmPanel);

// Something that the player has to wait for, or can still do today.
struct MineralMyInfo {
  std::string name, desc;
  int64_t timer = 0;  // 0: the description is shown
  RequestType rt = RT_None;
};
class MineralMyInfoItemCtrl : public UISuperGridCell<MineralMyInfo> {
 public:
  CHILD(Label, title);
  CHILD(UICountDownTimer, timer);
  CHILD(Label, times);
  CHILD(SceneObject, functionBtn);

  void Show() override {
    title->SetText(data.name);
    bool counts = data.timer > 0;
    timer->Owner().SetActive(counts);
    times->Owner().SetActive(!counts);
    times->SetText(data.desc);
    // A cell can be shown again with other data, so the old countdown is stopped before a new one
    // may start.
    timer->StopCountDown();
    // At the end of the wait the page is requested again; the answer publishes MineralData, and
    // the panel rebuilds its rows without this one.
    if (counts) timer->StartCountDown(data.timer, Bound(this, [this] { LookAgain(*this); }));
    // Holders of a side seat see the waiting time too, but only the holder of the main seat gets
    // the button.
    functionBtn->SetActive(data.rt != RT_None && MyMineral().IsMine());
  }
  void OnFunction() {
    if (!NextClear()) return Tip("Mineral_Cannot_ClearCD");
    // Hands over no function to call afterwards, so the paying panel just closes when it is done.
    OpenPanel(UIPanelDefine::MineralClearCDPanel, static_cast<int>(data.rt));
  }
};
COMPONENT(MineralMyInfoItemCtrl, UISuperGridItemCtrl, OnFunction);

class MineralMyInfoPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, myMineralInfo);
  CHILD(UIButton3, myMineralBtn);
  CHILD(UISuperGrid, grid);
  TEMPLATE(MineralMyInfoItemCtrl, item);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    Follow(EmDataType::MineralData, &MineralMyInfoPanel::Show);
    Show();
  }
  void OnMyMineral() {
    if (MyMineral().ID <= 0) return Tip("MineralPanel_mymine_tip");
    OpenPanel(UIPanelDefine::MineralInfoPanel, MyMineral());
  }

 private:
  void Show() {
    auto& mine = MyMineral();
    bool has = mine.HasPlayer();
    auto row = has ? MineralTemplateVODataCenter::GetTemplateVO(mine.templateId) : nullptr;
    myMineralBtn->SetState(has);
    myMineralInfo->SetText(row ? Get("MineralMyCityPanel_info", Get(row->mineralName)) : Get("MineralMyCityPanel_default"));
    std::vector<MineralMyInfo> rows;
    if (has) {
      // The empty mine that stands in before the first message has no holders, so has is true only
      // when told is filled.
      auto& told = *mining->told;
      // The names are keys for now; the loop at the end turns them into text, the daily row's
      // included.
      rows = {{"Mineral_SeizeFailedTime", "", told.endOccupFaiureTime.Left()},
              {"Mineral_GrabFailedTime", "", told.endlootFaiureTime.Left()},
              {"Mineral_SeizeSuccessTime", "", UntilSeizingAgain(), RT_ClearSeizeCoolDown},
              {"Mineral_RequestCD", "", told.endApplyTime.Left()},
              {"Mineral_InvincibleTimes", "", GetProtectLeftTime()},
              {"Mineral_OutTimes", "", LeftTimeToOff()}};
      // Must run before the daily row is added: that one has no timer and would be removed as
      // well.
      std::erase_if(rows, [](auto& one) { return one.timer <= 0; });
    }
    int daily = StaticDataCenter::GetConstVO()->world.mineralRobTimes, done = mining->told ? mining->told->lootTimes : 0;
    // With 5 grabs a day and 2 done it reads "3/5"; more than 5 done still give "0/5".
    rows.push_back({"Mineral_LootTimes", Str(std::max(daily - done, 0), "/", daily)});
    for (auto& one : rows) one.name = Get(one.name);
    grid->SetInfoList(rows, item);
  }
};
COMPONENT(MineralMyInfoPanel, UIPanelCtrlBase, OnMyMineral);
PANEL(MineralMyInfoPanel, UIPanelDefine::MineralMyInfoPanel);

// Lets the player pay diamonds to seize another mine at once. Opened with the request's type and a function to call afterwards.
class MineralClearCDPanel : public UIPanelCtrlBase {
 public:
  CHILD(UICountDownTimer, timer);
  CHILD(Label, costNum);
  CHILD(Label, remainNum);
  CHILD(UIButton3, sureBtn);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    type_ = static_cast<RequestType>(args.Get<int>(0));
    cleared_ = args.Has<std::function<void()>>(1) ? args.Get<std::function<void()>>(1) : nullptr;
    Follow(EmDataType::MineralInfo, &MineralClearCDPanel::Show, false);
    Show();
  }
  void OnSure() {
    // Looks the price up again at the press, because it depends on the number of clearings in the
    // latest map message. Having exactly the price is enough.
    auto price = NextClear();
    if (!price) return Tip("MineralRefreshCDTimesMax");
    if (RoleDataCenter::Resources().diamond < price->refreshCost) return Tip("MineralRefreshCostLess");
    if (type_ == RT_None) return;
    RequestByType(type_).IfTaken(Bound(this, [this] { GoOn(); }));
  }

 private:
  void GoOn() {
    // The panel stays open as long as the stored map still shows a waiting time.
    if (UntilSeizingAgain() > 0) return;
    // Takes the function out before closing, so it runs after the panel has closed and at most
    // once.
    auto cleared = std::exchange(cleared_, nullptr);
    CloseClick();
    if (cleared) cleared();
  }
  void Show() {
    int64_t left = UntilSeizingAgain();
    sureBtn->SetState(left > 0);
    // When the wait runs out by itself there is nothing left to pay for, so the button goes off.
    timer->StartCountDown(std::max<int64_t>(left, 0), [button = sureBtn] { button->BeDisabled(); });
    if (auto price = NextClear()) costNum->SetText(price->refreshCost);
    // Each row of the table is one possible clearing: 5 rows and 2 clearings leave 3.
    auto clears = static_cast<int>(MineralOccupyResfreshTemplateVODataCenter::Rows().size());
    remainNum->SetText(clears - (mining->told ? mining->told->clearSucCdTimes : 0));
  }
  RequestType type_ = RT_None;
  std::function<void()> cleared_;
};
COMPONENT(MineralClearCDPanel, UIPanelCtrlBase, OnSure);
PANEL(MineralClearCDPanel, UIPanelDefine::MineralClearCDPanel);

class MineralReportItemCtrl : public UISuperGridCell<RoleFightBean> {
 public:
  CHILD(UIImageCtrl, playerIcon);
  CHILD(UIImageCtrl, playerIconFrame);
  CHILD(Label, content1);
  CHILD(Label, content2);
  CHILD(Label, contentTime);

  void Show() override {
    // Indexed by status, so the order must match RoleFightBean::Outcome.
    static constexpr const char* outcomes[] = {"MineralReport_SeizeSuc", "MineralReport_SeizeFail", "MineralReport_GrabSuc",
                                               "MineralReport_GrabFail"};
    MUtils::SetHeadIcon(data.image, playerIcon);
    MUtils::SetHeadIconFrame(data.headFrameId, playerIconFrame);
    // A player's name is shown as it was typed; markup in it must not be carried out.
    content1->markup = false;
    content1->SetText(data.name);
    // A status outside 0 to 3 would read past the array, so it leaves the text empty.
    bool isKnown = data.status >= 0 && data.status < std::ssize(outcomes);
    content2->SetText(isKnown ? Get(outcomes[data.status], data.lootResource) : "");
    contentTime->SetText(MUtils::GetTimePass(data.createTime));
  }
  void OnWatch() { WatchBattleReport(data.battlefieId); }
  void OnRevenge() {
    // The answer opens the mine's panel, or a notice, by way of ReceivedPlayerBeanForRevenge;
    // meanwhile the report panel closes.
    Revenge(data.roleId);
    Owner().GetInParents<UIPanelCtrlBase>()->CloseClick();
  }
};
COMPONENT(MineralReportItemCtrl, UISuperGridItemCtrl, OnWatch, OnRevenge);

class MineralReportPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, grid);
  TEMPLATE(MineralReportItemCtrl, item);
  CHILD(SceneObject, emptyObj);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    // Follows the event before asking, so that the answer finds its listener.
    Follow(EmDataType::MineralBattleReportData, &MineralReportPanel::Show, false);
    AskUntilTold(*this, RequestBattleReport);
  }

 private:
  void Show(const Args& args) {
    auto reports = args.empty() ? std::vector<RoleFightBean>() : args.Get<std::vector<RoleFightBean>>(0);
    // createTime is the time since the attack, so ascending order puts the newest first: 60000
    // comes before 3600000. Equal times keep the server's order.
    std::ranges::stable_sort(reports, {}, &RoleFightBean::createTime);
    emptyObj->SetActive(reports.empty());
    grid->SetInfoList(reports, item, false, true);
  }
};
COMPONENT(MineralReportPanel, UIPanelCtrlBase);
PANEL(MineralReportPanel, UIPanelDefine::MineralBattleReportPanel);

// The rules as a picture story. When it closes, the map opens.
class MineralHelpPanel : public PictureStoryPanel {
 public:
  void _OnOpen(const Args& args) override {
    PictureStoryPanel::_OnOpen(args);
    // If the map is open already, as when the rules were called up from it, nothing more is
    // opened.
    if (!uimgr->IsPanelOpen(UIPanelDefine::MineralPanel)) OpenWhenClose(UIPanelDefine::MineralPanel);
  }
};
COMPONENT(MineralHelpPanel, PictureStoryPanel);
PANEL(MineralHelpPanel, UIPanelDefine::MineralHelpPanel);
}  // namespace
