/*
 * Shows the rooms as a list that can be narrowed to one type of soul gems, and in a second panel
 * the rewards that a room may yield. The cells and the panel only send requests; they don't change
 * the rooms themselves. The answers alter the shared rooms record, whose event makes
 * ZudadevOnHookPanel build the list again. Opening a box takes a detour: the cell hands itself to
 * the panel above it, which blocks touches, plays the effect and asks for the reward afterwards.
 */
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "core/time.h"
#include "pve/dispatch/dispatch_rooms.h"
#include "pve/dispatch/ids.h"
#include "pve/dispatch/speed_up.h"
#include "pve/ids.h"
#include "pve/tavern/condition_item.h"
#include "staticdata/gear/soul_gems.h"
#include "ui/ask_until_told.h"
#include "ui/awards.h"
#include "ui/countdown.h"
#include "ui/help_panel.h"
#include "ui/images.h"
#include "ui/list_items.h"
#include "ui/panel.h"
#include "ui/particle_effects.h"
#include "ui/red_dots.h"

using namespace ZudadevOnHookDataCenter;
using NorvikLocalization::Get;
using TavernQuestDataCenter::ConditionInfo;

class ZudadevOnHookRoomItem;
// Declared ahead because the cell calls it, while its body needs the panel class that is defined
// further down.
static void OpenBox(ZudadevOnHookRoomItem& room);
// Dividing as float keeps the fraction: 2500 stands for 25 percent and 1250 for 12.5.
static std::string Percent(int hundredths) { return Str('+', static_cast<float>(hundredths) / 100, '%'); }

class ZudadevOnHookRoomItem : public UISuperGridCell<OneRoomData> {
 public:
  CHILD(UITextureCtrl, picture);
  CHILD(Label, nameLabel);
  CHILD(SceneObject, newSprite);
  CHILD(AwardGridCtrl, mainOutput);
  CHILD(Label, totalTimeLabel);
  CHILD(SceneObject, conditionTip);  // shown until heroes are sent
  CHILD(Label, starLabel);
  CHILD(UISuperGrid, conditionGrid);
  TEMPLATE(TavernConditionItem, conditionItem);
  CHILD(Label, notOpenLabel);
  CHILD(SceneObject, sendBtn);
  CHILD(SceneObject, cancelBtn);
  CHILD(SceneObject, boat);
  CHILD(UICountDownTimer, countDown);
  CHILD(Label, speedUpLabel);        // the speed-up that the heroes took along
  CHILD(SceneObject, speedUpGroup);  // shown if they took none: the speed-ups that there are
  CHILDREN(ZudadevOnHookSpeedUp, speedUps, 2);
  CHILD(UIRedPoint, redPoint);
  CHILD(SceneObject, box);
  CHILD(UIParticleEffect, boxEffect);

  // Fills in what depends on the table row alone, then leaves all that changes with time to
  // RefreshOnHookState, which the countdown can call again by itself.
  void Show() override {
    auto& row = *data.roomTemplateData;
    nameLabel->SetText(Get(row.houseName));
    newSprite->SetActive(rooms->NewOpenRoomList.contains(row.ID));
    // Star numbers are stored in units of 10000, so a total of 250000 is shown as 25.
    starLabel->SetText(Get("elegyAutoTips6", row.totalStarNum / 10000));
    totalTimeLabel->SetText(data.GetOnHookTotalTime());
    notOpenLabel->SetText(Get(row.unlockTips));
    mainOutput->ShowAwards(data.GetMainOutputItem());
    std::vector<ConditionInfo> conditions;
    for (int star : data.GetHeroStar()) conditions.push_back({ConditionInfo::CT_Star, star});
    conditionGrid->SetInfoList(conditions, conditionItem);
    RefreshOnHookState();
  }
  // An open room is in one of three states: unused (send button), heroes away (boat, cancel
  // button, countdown) or heroes back (box). The end of the countdown calls this again, and the
  // same tests then turn the boat into the box.
  void RefreshOnHookState() {
    auto& row = *data.roomTemplateData;
    auto& sent = data.roomDataByServer;
    // A room with heroes in it counts as open even if CanOnHook says no, so that it is never drawn
    // as locked while in use.
    bool isOpen = data.CanOnHook() || sent, isAway = data.IsOnHooking();
    constexpr Color dark{0.25f, 0.25f, 0.32f};
    picture->SetTexture(row.housePicture);
    picture->color = isOpen ? ParseColor(row.houseResourcesColorValue) : dark;
    notOpenLabel->Owner().SetActive(!isOpen);
    conditionTip->SetActive(!sent);
    sendBtn->SetActive(isOpen && !sent);
    box->SetActive(data.CanReward());
    boat->SetActive(isAway);
    cancelBtn->SetActive(isAway);
    countDown->Owner().SetActive(isAway);
    // isAway implies that sent is not null, so it has to be tested before useItemType is read.
    // Without a row for the speed-up the label stays empty.
    auto speedUp = isAway ? elegyAutoPayTemplateVODataCenter::GetTemplateVO(sent->useItemType) : nullptr;
    speedUpLabel->SetText(speedUp ? Percent(speedUp->mainSpeedUp) : "");
    speedUpGroup->SetActive(isAway && data.CanSpeedUp());
    for (auto& one : speedUps) one->Show(false);
    auto key = Str("ZudadevOnHook", row.ID);
    // The key carries the room's id, such as ZudadevOnHook3. A cell can be given another room when
    // the list is sorted anew, so it must drop the old key before it registers under the new one.
    if (redPoint->eventkey != key) {
      redPoint->UnRegister();
      redPoint->eventkey = key;
      redPoint->Register();
    }
    RedPointManager::Publish(key, data.CanReward());
    // A cell that ran a countdown for another room has to be stopped explicitly, or the old one
    // would go on.
    if (isAway)
      countDown->StartCountDown(data.TimeLeft(), Bound(this, &ZudadevOnHookRoomItem::RefreshOnHookState));
    else
      countDown->StopCountDown();
  }
  void OnClickOnHook() {
    // Only the number of rooms in use is checked here; which heroes suit the room is checked in
    // the formation panel.
    if (CanOnHookRoomNum() <= 0) return Tip("elegyAutoTipsClient1");
    OpenPanel(UIPanelDefine::UIZudadevOnHookFormationPanel, data.roomTemplateData->ID);
  }
  void OnClickBox() {
    if (hasRoomForGems())
      OpenBox(*this);
    else
      Tip("elegyAutoTipsClient10");
  }
  void OnClickCancel() {
    // Captures the id and not the cell: by the time the player confirms, the cell may show another
    // room. The room is looked up afresh for the same reason.
    auto callBack = [id = data.roomTemplateData->ID] {
      auto room = GetRoomDataByID(id);
      if (room && !room->CanReward())  // heroes who have come back meanwhile have rewards to collect instead
        ElegyCGMessage::CG_Elegy_Auto_Receieve_Reward(ElegyCGMessage::CallBack, id).IfRefused(LookAgain);
    };
    MUtils::ShowNotice(Get("elegyAutoTips33"), callBack, nullptr);
  }
  void OnClickCheck() { OpenPanel(UIPanelDefine::UIZudadevOnHookRewardTipPanel, data.roomTemplateData->ID); }
};
COMPONENT(ZudadevOnHookRoomItem, UISuperGridItemCtrl, OnClickOnHook, OnClickBox, OnClickCancel, OnClickCheck);

// A type of soul gems in the list of types; without data it stands for all types.
class ZudadevOnhookShowTypesItemCtrl : public UISuperGridCell<Row<SecStoneTypeTemplateVO>> {
 public:
  CHILD(UIImageCtrl, icon);
  CHILD(Label, nameLabel);
  void Show() override {
    icon->Owner().SetActive(static_cast<bool>(data));
    if (data) icon->SetImage(data->icon);
    nameLabel->SetText(data ? Get(data->typeName) : Get("elegyAutoTips18"));
  }
};
COMPONENT(ZudadevOnhookShowTypesItemCtrl, UISuperGridItemCtrl);

// All rooms, or those that yield the chosen type of soul gems.
class ZudadevOnHookPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, todayLabel);
  CHILD(Label, todayGain);        // how much more is found, beside the soul stones
  CHILD(SceneObject, todayGrid);  // the soul stones of which more is found today
  TEMPLATE(UIImageCtrl, todayIcon);
  CHILD(Label, freeRoomsLabel);
  CHILD(ZudadevOnhookShowTypesItemCtrl, chosenType);
  CHILD(SceneObject, typesTip);  // the list of types to choose from
  CHILD(UISuperGrid, typeGrid);
  TEMPLATE(ZudadevOnhookShowTypesItemCtrl, typeItem);
  CHILD(UISuperGrid, roomGrid);
  TEMPLATE(ZudadevOnHookRoomItem, roomItem);
  CHILD(SceneObject, mask);  // blocks touches while a box opens

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    typeGrid->SetCallBackFunction(this, &ZudadevOnHookPanel::OnSelectTypeCallback);
    typesTip->SetActive(false);
    roomGrid->StartAnew();
    // Clears the choice of the last visit. This has to come before RefreshPanel, because
    // ChosenRooms reads the chosen type.
    ShowType({});
    // OpenBox does nothing while the mask is active, so a mask left over from an earlier visit
    // would block the boxes.
    mask->SetActive(false);
    RedPointManager::Publish("ZudadevOnHookClient", 0);
    RefreshPanel();
    Follow(EmDataType::ZudadevOnHookRooms, &ZudadevOnHookPanel::RefreshPanel, false);
    AskUntilTold(*this, [] { return ElegyCGMessage::CG_Elegy_Auto_Init(); });
  }
  void OnTypesClicked() {
    std::vector<Row<SecStoneTypeTemplateVO>> types;
    for (auto* row : SecStoneTypeTemplateVODataCenter::Rows()) types.emplace_back(row);
    // The empty row at the end is the entry for all types; choosing it makes ChosenRooms fall back
    // to SortAllRoom.
    types.emplace_back();
    typesTip->SetActive(true);
    typeGrid->SetInfoList(types, typeItem);
  }
  void CloseTypes() { typesTip->SetActive(false); }
  void OnSelectTypeCallback(ZudadevOnhookShowTypesItemCtrl* type) {
    CloseTypes();
    ShowType(type->data);
    roomGrid->SetInfoList(ChosenRooms(), roomItem, false, true);
  }
  void OnHelpBtnClicked() { UIHelpPanel::Show(Get("elegyAutoTips20")); }
  // Remembers the room's id, because the list may be sorted anew before the box is open.
  void OpenBox(ZudadevOnHookRoomItem& room) {
    constexpr float opening = 1.4f;
    // One box at a time: opened_ holds a single id, and a second tap during the effect would
    // overwrite it.
    if (mask->ActiveSelf()) return;
    opened_ = room.data.roomTemplateData->ID;
    mask->SetActive(true);
    room.boxEffect->Play();
    CallLater(&ZudadevOnHookPanel::SendReward, opening);
  }
  void SendReward() {
    // The mask goes before the answer is known, so a refused request can't leave the panel
    // blocked. The box itself disappears when the reward message removes the room's entry.
    mask->SetActive(false);
    ElegyCGMessage::CG_Elegy_Auto_Receieve_Reward(ElegyCGMessage::Collect, opened_).IfRefused(LookAgain);
  }

 private:
  void ShowType(Row<SecStoneTypeTemplateVO> type) {
    chosenType->data = type;
    chosenType->Show();
  }
  std::vector<OneRoomData> ChosenRooms() const {
    return chosenType->data ? GetRoomDataBySortCondition(chosenType->data->ID) : SortAllRoom();
  }
  void RefreshPanel() {
    // The event also comes when only the first return time is known. Without the list each room
    // would look unused, so nothing is drawn until then.
    if (!rooms->isTold) return;
    // The number of free rooms can be negative, which is shown as 0.
    freeRoomsLabel->SetText(Get("elegyAutoTips5", std::max(CanOnHookRoomNum(), 0), GetCanOnHookRoomTotalNum()));
    roomGrid->SetInfoList(ChosenRooms(), roomItem);
    auto icons = GetTodaySecretStoneOutput();
    ShowToday(static_cast<int>(icons.size()));
    ProvideItems(todayIcons_, *todayGrid, todayIcon, static_cast<int>(icons.size()));
    for (size_t i = 0; i < todayIcons_.size(); ++i) {
      // Icons are kept between refreshes, so those beyond today's number must be hidden: with
      // three icons made and two needed, the third goes dark.
      todayIcons_[i]->Owner().SetActive(i < icons.size());
      if (i < icons.size()) todayIcons_[i]->SetImage(icons[i]);
    }
  }
  // Each soul stone moves the text before it further to the left.
  void ShowToday(int stones) {
    // With two soul stones the text stands at 532 - 2 * 70.8 = 390.4, with none at 600.
    constexpr float alone = 600, beside = 532, stone = 70.8f, line = -875;
    bool hasStones = stones > 0;
    todayLabel->SetText(GetTodayOutput());
    todayLabel->Owner().position = {hasStones ? beside - stone * static_cast<float>(stones) : alone, line, 0};
    todayGain->SetText(Percent(GetTodaySpeedUp()));
    for (auto* part : {&todayGain->Owner(), todayGrid.Get()}) part->SetActive(hasStones);
  }
  std::vector<Handle<UIImageCtrl>> todayIcons_;
  int opened_ = 0;
};
COMPONENT(ZudadevOnHookPanel, UIPanelCtrlBase, OnTypesClicked, CloseTypes, OnHelpBtnClicked);
static void OpenBox(ZudadevOnHookRoomItem& room) {
  // Does nothing for a cell that has no ZudadevOnHookPanel above it.
  if (auto* panel = room.Owner().GetInParents<ZudadevOnHookPanel>()) panel->OpenBox(room);
}
PANEL(ZudadevOnHookPanel, UIPanelDefine::UIZudadevOnHookPanel);

// The rewards that a room may yield. Opened with the room's id.
class ZudadevOnHookAwardTipPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, mainLabel);
  CHILD(AwardGridCtrl, mainGrid);
  CHILD(Label, viceLabel);
  CHILD(AwardGridCtrl, viceGrid);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    auto room = elegyAutoHouseTemplateVODataCenter::GetTemplateVO(args.Get<int>(0), true);
    if (!room) return;
    // The table's times are in milliseconds; whole minutes are shown, so 5400000 becomes 90 and
    // any rest is dropped.
    constexpr int minute = 60'000;
    mainGrid->ShowAwards(GetRoomMainOrAttachedOuputItem(room->ID, Main));
    viceGrid->ShowAwards(GetRoomMainOrAttachedOuputItem(room->ID, Attached));
    mainLabel->SetText(Get("elegyAutoTips31", room->mainTime / minute));
    viceLabel->SetText(Get("elegyAutoTips32", room->viceTime / minute));
  }
};
COMPONENT(ZudadevOnHookAwardTipPanel, UIPanelCtrlBase);
PANEL(ZudadevOnHookAwardTipPanel, UIPanelDefine::UIZudadevOnHookRewardTipPanel);
