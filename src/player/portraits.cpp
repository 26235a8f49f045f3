/*
 * Keeps the player's portraits in step with the server and lets the player pick one. A server
 * message changes the dictionary, sets the timer for the next expiry and then sends an event, on
 * which an open panel rebuilds its grid from the static rows and the dictionary. Choosing an owned
 * portrait sends a request and closes the panel; the portrait worn is read from the role's info.
 */
#include "player/portraits.h"

#include "core/per_player.h"
#include "core/player_prefer_entries.h"
#include "core/timer_schedule.h"
#include "engine/preferences.h"
#include "net/messages.h"
#include "net/server_time.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "player/role_messages.h"
#include "scene/game_state.h"
#include "staticdata/shared/role.h"
#include "ui/head_icons.h"

COMPONENT(HeroIconItemCtrl, UISuperGridItemCtrl);
COMPONENT(UIChangeIconPanel, UIPanelCtrlBase, OnHeroItemClicked);
PANEL(UIChangeIconPanel, UIPanelDefine::ChangeIconPanel);

namespace {
struct HeadIcons {
  std::map<int32_t, HeadBean> playerHeadDic;
};
PerPlayer<HeadIcons> heads;

// An id without a row counts as not lent.
bool IsLent(int32_t headId) {
  auto row = PlayerHeadPortraitTemplateVODataCenter::GetTemplateVO(headId);
  return row && row->isLimit == 1;
}
// The server removes expired portraits. The client asks when the next one expires, and again every minute until it is gone.
void CheckLimitHead() {
  int64_t next = 0;
  // Finds the earliest end among the lent portraits. next stays 0 until the first is found, and an
  // endTime of 0 takes no part.
  for (auto& [id, head] : heads->playerHeadDic)
    if (IsLent(id) && head.endTime > 0 && (next == 0 || head.endTime < next)) next = head.endTime;
  if (next == 0) return TimerSchedule::RemoveSchedule("UpdateLimitHead");
  constexpr int64_t second = 1000, patience = 60 * second;
  auto left = next - SystemDataCenter::GetServerTime();
  // Times are in milliseconds. With 5000 left the timer waits 6000, so the request goes out after
  // the expiry. If the portrait is still listed when its time is over, left is 0 or less and the
  // wait is 60000.
  TimerSchedule::AddSchedule(
      "UpdateLimitHead",
      [] {
        if (heads->playerHeadDic.empty()) return;  // the player has logged out
        // As long as the answer is outstanding, CheckLimitHead still finds the expired portrait
        // and chooses the one-minute wait.
        RoleCGMessage::CG_Update_Head(false);
        CheckLimitHead();
      },
      left > 0 ? left + second : patience);
}
}  // namespace

const HeadBean* RoleDataCenter::GetHeadBeadData(int32_t headId) {
  auto head = heads->playerHeadDic.find(headId);
  return head == heads->playerHeadDic.end() ? nullptr : &head->second;
}

void RoleDataCenter::AddToHeadDic(int32_t headId, const HeadBean& head) { heads->playerHeadDic[headId] = head; }
void RoleDataCenter::RemoveFromHeadDic(int32_t headId) { heads->playerHeadDic.erase(headId); }
void RoleDataCenter::OnReceiveHeroHeadIconMsg(const GC_Update_Head_Msg& message) {
  // Any other status leaves the dictionary as it is.
  for (auto& head : message.headBeanList)
    if (message.status == 1 || message.status == 2)
      AddToHeadDic(head.headId, head);
    else if (message.status == 3)
      RemoveFromHeadDic(head.headId);
  CheckLimitHead();
}

namespace RoleGCHandler {
static void GC_Update_Head(const GC_Update_Head_Msg& message) {
  // The dictionary must change before the event, because the panel's Refresh reads it.
  RoleDataCenter::OnReceiveHeroHeadIconMsg(message);
  DynamicDataCenter::ReceiveData(EmDataType::HeroHeadIcon_Reveive_GC_Update_Head);
}
}  // namespace RoleGCHandler

MESSAGES(HeadIconsGCMessage);
void HeadIconsGCMessage::CollectObservers() { On(RoleGCHandler::GC_Update_Head); }

void HeroIconItemCtrl::Show() {
  // An endTime of 0 or one in the past counts as not limited, so no countdown shows.
  bool isLimited = data.endTime > SystemDataCenter::GetServerTime();
  MUtils::SetHeadIconFrame(0, qualityBg);
  MUtils::SetHeadIcon(data.heroPic, heroImg, isLimited);
  heroNotHaveImg->SetActive(!data.isRoleHave);
  redpoint->SetActive(data.isNewGained);
  countDownCtrl->Owner().SetActive(isLimited);
  if (isLimited) countDownCtrl->CountDownTo(data.endTime);
}

void UIChangeIconPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  // seen_ stays as it was at opening, while Refresh saves the longer list. New portraits therefore
  // keep their red dot through every Refresh until the panel is opened again.
  seen_ = PlayerPreferEntries::getAlreadyHadHeadIcon();
  heroListGrid->SetCallBackFunction(this, &UIChangeIconPanel::OnHeroItemClicked);
  heroListGrid->StartAnew();
  Refresh();
  Follow(EmDataType::HeroHeadIcon_Reveive_GC_Update_Head, &UIChangeIconPanel::Refresh);
}

void UIChangeIconPanel::_OnClose() {
  UIPanelCtrlBase::_OnClose();
  // None of the portraits counts as new now, so its listeners update.
  DynamicDataCenter::ReceiveSubData(EmDataType::HeroHeadIcon_Reveive_GC_Update_Head);
}

void UIChangeIconPanel::Refresh() {
  std::vector<HeroIconData> icons;
  auto seen = seen_;
  for (auto* row : PlayerHeadPortraitTemplateVODataCenter::Rows()) {
    HeroIconData icon{.heroPic = row->imageID};
    if (auto* head = RoleDataCenter::GetHeadBeadData(row->imageID)) {
      icon.isRoleHave = true;
      if (IsLent(row->imageID)) icon.endTime = head->endTime;
      icon.isNewGained = std::find(seen_.begin(), seen_.end(), row->imageID) == seen_.end();
      if (icon.isNewGained) seen.push_back(row->imageID);
    }
    icons.push_back(icon);
  }
  // Stable, so both groups keep the order of the rows. The code in TurnDeveloper counts positions
  // in this sorted list, so they shift when the player gains or loses a portrait.
  std::stable_partition(icons.begin(), icons.end(), [](auto& icon) { return icon.isRoleHave; });
  heroListGrid->SetInfoList(icons, heroIcon);
  auto worn = std::find_if(icons.begin(), icons.end(), [](auto& icon) { return icon.heroPic == RoleDataCenter::Info().image; });
  if (worn != icons.end()) heroListGrid->SelectItem(static_cast<int>(worn - icons.begin()), false, false);
  PlayerPreferEntries::setAlreadyHadHeadIcon(seen);
}

// Choosing portraits in the order of the secret code turns the developers' controls on; the fourth portrait ends the code.
// Without the code it turns them off.
bool UIChangeIconPanel::TurnDeveloper(int position) {
  constexpr int last = 3;
  if (position < last) {
    // Taps on positions 0, 2 and 1 make "021", which the tap on position 3 compares with
    // developersCode. Returning false lets the tap choose its portrait as usual.
    chosen_ += static_cast<char>('0' + position);
    return false;
  }
  // A tap on the fourth portrait or a later one empties the collected code, so the next try starts
  // anew.
  auto chosen = std::exchange(chosen_, "");
  // With a wrong code the fourth portrait goes on only if the controls are on, in order to turn
  // them off.
  if (position > last || (chosen != developersCode && Main::myIcon == 0)) return false;
  bool isDeveloper = !developersCode.empty() && chosen == developersCode;
  Main::myIcon = isDeveloper;
  isDeveloper ? Preferences::SetInt("MyIcon", 1) : Preferences::Delete("MyIcon");
  return isDeveloper;
}

void UIChangeIconPanel::OnHeroItemClicked(HeroIconItemCtrl* item) {
  // Ownership is tested first, so taps on portraits that the player lacks don't enter the code.
  if (!item->data.isRoleHave || TurnDeveloper(item->nDataIndex)) return;
  RoleCGMessage::CG_Change_HeadIcon(item->data.heroPic, true);
  CloseClick();
}
