/*
 * Fetches another player's public data and shows it. RequestOtherRole answers from seenRoles where
 * it can and asks the server if the entry is absent or too old. Held and new answers both arrive
 * as the same event, so the panel has a single path, UpdateData, and may run through it twice for
 * one opening. An answer is stored under the server, the role and the line-up type, which must
 * match the key used for asking.
 */
#include "player/other_player.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/per_player.h"
#include "core/text.h"
#include "player/functions.h"
#include "player/ids.h"
#include "player/role_messages.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/static_data_center.h"
#include "ui/head_icons.h"

COMPONENT(OtherHeroItemCtrl, UISuperGridItemCtrl);
COMPONENT(OtherPlayerInfoPanel, UIPanelCtrlBase, OnCheckHero, OnClickAddFriend, OnClickDeleteFriend);
PANEL(OtherPlayerInfoPanel, UIPanelDefine::OtherPlayerInfoPanel);

namespace {
struct Seen {
  Countdown staysGood;  // after this time the server is asked again
  Ptr<GC_Other_Role_Data_Msg> role;
};
// By server, role and line-up. They are kept when the player logs out.
std::map<std::tuple<int32_t, int64_t, int32_t>, Seen> seenRoles;
}  // namespace

// Which of the other player's line-ups is shown.
static int32_t InfoType(OtherPlayerInfoType from) {
  // Friend and Club have no case of their own and share the default line-up.
  switch (from) {
    case OtherPlayerInfoType::Mineral:
      return 1;
    case OtherPlayerInfoType::ArenaNew:
      return 3;
    case OtherPlayerInfoType::AllStar:
      return 4;
    default:
      return 2;
  }
}

Asked OtherPlayerDataCenter::RequestOtherRole(int64_t roleKey, OtherPlayerInfoType from) {
  int32_t infoType = InfoType(from);
  auto held = seenRoles.find({Session::serverID, roleKey, infoType});
  Asked asked;
  // An entry that is too old is still delivered below while the request is under way, so the
  // player sees the old data first and the new data when it comes. If the entry is fresh, nothing
  // is sent and a default Asked is returned.
  if (held == seenRoles.end() || held->second.staysGood.IsOver())
    asked = RoleCGMessage::CG_Requset_Other_Role_Data(roleKey, infoType, true);
  if (held != seenRoles.end()) DynamicDataCenter::ReceiveData(EmDataType::OtherPlayerDetailData, held->second.role);
  return asked;
}

namespace RoleGCHandler {
static void GC_Other_Role_Data(const Ptr<GC_Other_Role_Data_Msg>& message) {
  // The setting is in seconds: 60 becomes 60,000 ms. The factor is a long long, so the product is
  // computed in 64 bits.
  seenRoles[{Session::serverID, message->roleId, message->type}] = {
      StaticDataCenter::GetConstVO()->role.lookover_OtherPeople_CheckCD * 1000ll, message};
  DynamicDataCenter::ReceiveData(EmDataType::OtherPlayerDetailData, message);
}
}  // namespace RoleGCHandler

MESSAGES(OtherPlayerGCMessage);
void OtherPlayerGCMessage::CollectObservers() { On(RoleGCHandler::GC_Other_Role_Data); }

void OtherHeroItemCtrl::Show() {
  icon->SetInfo(data.heroModelId, ItemKinds::Hero);
  level->SetText(NorvikLocalization::Get("MainPlayerLv", data.level));
}

void OtherPlayerInfoPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  auto from = args.size() > 1 ? args.Get<OtherPlayerInfoType>(1) : OtherPlayerInfoType::Friend;
  otherUID = args.empty() ? 0 : args.Get<int64_t>(0);
  // Forgets the previous player. UpdateData takes null as the sign of a first fill, and the
  // handler for a refusal takes it as the sign that nothing is shown.
  data = nullptr;
  contentObj->SetActive(false);
  if (clubPanel) clubPanel->SetActive(false);
  playerNameLab->markup = playerGuideLab->markup = false;
  // In other places he may be a computer player, with a negative key.
  bool isPlayer = from == OtherPlayerInfoType::Friend || from == OtherPlayerInfoType::Club;
  // A key of 0 is refused from everywhere, a negative one only for friends and club members.
  if (otherUID == 0 || (isPlayer && otherUID < 0)) {
    Log::Error("OtherPlayerInfoPanel: none args");
    return CloseClick();
  }

  if (clubPanel) clubPanel->SetActive(from == OtherPlayerInfoType::Club);
  // The player can't befriend himself, so both buttons stay hidden on his own page.
  canBefriend = RoleDataCenter::IsFunctionOpened(Functions::Friend) && otherUID != Session::roleKey;
  ShowFriendship();
  if (canBefriend) Follow(EmDataType::FriendListData, &OtherPlayerInfoPanel::ShowFriendship);
  formationGrid->SetCallBackFunction(this, &OtherPlayerInfoPanel::OnHeroClick);
  // Follows the event before asking, because a held answer is raised inside RequestOtherRole
  // itself.
  Follow(EmDataType::OtherPlayerDetailData, &OtherPlayerInfoPanel::UpdateData);
  // If the server refuses, the panel closes only when it has nothing to show; held data stays
  // visible.
  OtherPlayerDataCenter::RequestOtherRole(otherUID, from).IfRefused(Bound(this, [this] {
    if (!data) CloseClick();
  }));
}

void OtherPlayerInfoPanel::ShowFriendship() {
  // At most one of the two buttons shows. This runs again when the friend list changes, so they
  // swap without reopening the panel.
  addFriendBtn->SetActive(canBefriend && !isMyFriend(otherUID));
  deleteFriendBtn->SetActive(canBefriend && isMyFriend(otherUID));
}
void OtherPlayerInfoPanel::UpdateData(const Args& args) {
  auto told = args.empty() ? nullptr : args.Get<Ptr<GC_Other_Role_Data_Msg>>(0);
  // The event may carry an answer about another player, so the role's key is compared before
  // anything is replaced.
  if (!told || told->roleId != otherUID) return;
  // Has to be read before data is assigned; the grid is told whether this is the first fill or a
  // refresh.
  bool isFirst = !data;
  data = told;
  contentObj->SetActive(true);
  playerIcon->HideImage();
  MUtils::SetHeadIcon(data->image, playerIcon, true);
  MUtils::SetHeadIconFrame(data->headFrameId, playerIconFrame);
  playerNameLab->SetText(data->name);
  playerIdLab->SetText(Str("ID ", otherUID));
  playerPowerLab->SetText(data->fight);
  auto guide = NorvikLocalization::Get("OtherPlayerInfo_guideName");
  playerGuideLab->SetText(data->guiderName.empty() ? "" : MUtils::Format(guide, data->guiderName));
  watchedTimes->SetText(NorvikLocalization::Get("OtherPlayerWatchedTimes", data->lookCount));
  formationGrid->SetInfoList(data->heroBeanList, hero, false, isFirst);
  // OnCheckHero takes the first hero without a check, so its button must stay hidden while the
  // list is empty.
  checkHeroBtn->SetActive(!data->heroBeanList.empty());
}

void OtherPlayerInfoPanel::OnHeroClick(OtherHeroItemCtrl* cell) {
  OpenPanel(UIPanelDefine::OtherPlayerHeroPanel, data, cell->data.heroKey);
}
void OtherPlayerInfoPanel::OnCheckHero() {
  OpenPanel(UIPanelDefine::OtherPlayerHeroPanel, data, data->heroBeanList.front().heroKey);
}
void OtherPlayerInfoPanel::OnClickAddFriend() {
  // Computer players have negative keys and can't become friends; the panel closes all the same.
  if (otherUID > 0) befriend(otherUID, true);
  CloseClick();
}
void OtherPlayerInfoPanel::OnClickDeleteFriend() {
  // Runs after the player confirms, so neither the removal nor the closing happens if he declines.
  auto then = Bound(this, [this] {
    if (otherUID > 0) befriend(otherUID, false);
    CloseClick();
  });
  MUtils::ShowNotice("OtherPlayerInfo_sureDeleteFriend", then, nullptr);
}
