/*
 * Keeps the state of the diamond bet for the edition that runs and works out whether it is still
 * offered. The handlers are templates, so the messages of both editions end up in one shared
 * state, and the info message also records which edition it came from. An open panel is told of
 * each change. From that state and the player's VIP level the functions below derive the plays
 * made and the end of the bet.
 */
#include "commerce/activity/games/betting.h"

#include "city/function_button.h"
#include "city/main_city_panel.h"
#include "commerce/activity/games/betting_panel.h"
#include "core/bounds.h"
#include "engine/clock.h"
#include "net/data_bus.h"
#include "player/role_data_center.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/static_data_center.h"
#include "ui/ids.h"

using namespace BettingLogic;

PerPlayer<BettingLogic::BettingState> BettingLogic::betting;

OFFERED(Functions::Betting, !IsAcivityEnd(mammon));
OFFERED(Functions::DiamondClone, !IsAcivityEnd(diamondclon));

namespace {
template <int function, class Message>
void OnBettingDataRecieved(const Message& message) {
  // Any other status leaves the state as it was, so an edition that doesn't run can't overwrite
  // the one that does.
  if (message.status != 1) return;
  betting->functionID = function;
  betting->bettingData = {.status = message.status,
                          .surplustime = message.surplustime,
                          .surpluscount = message.surpluscount,
                          .totaldiamond = message.totaldiamond};
  betting->ends = MUtils::FromNow(message.surplustime);
  MainCityUIPanel::RefreshOffers();
  if (auto* panel = BettingPanel::Shown()) panel->SetData();
}
template <class Message>
void OnPlayerBettingMsgListReceived(const Message& message) {
  // Reversed, as the panel lists the newest win first.
  betting->playerBettingMsgList.assign(message.mammonList.rbegin(), message.mammonList.rend());
  if (auto* panel = BettingPanel::Shown()) panel->SetData();
}
template <class Message>
void OnBettingDataUpdated(const Message& message) {
  if (auto* panel = BettingPanel::Shown()) panel->OnPlayRewardReceived(message.diamond);
}
int Allowed(int vipLevel) {
  auto row = StaticDataCenter::GetVipPrivilegeTemplateVOByVipLv(vipLevel);
  return row ? row->mammon : 0;
}
}  // namespace

MESSAGES(MammonGCMessage);
void MammonGCMessage::CollectObservers() {
  On<const GC_Mammon_Betting_Msg&>(OnBettingDataUpdated);
  On<const GC_Mammon_Broad_Msg&>(OnPlayerBettingMsgListReceived);
  On<const GC_Get_MammonInfo_Msg&>(OnBettingDataRecieved<mammon>);
}
MESSAGES(DiamondclonGCMessage);
void DiamondclonGCMessage::CollectObservers() {
  On<const GC_DiamondClon_Betting_Msg&>(OnBettingDataUpdated);
  On<const GC_DiamondClon_Broad_Msg&>(OnPlayerBettingMsgListReceived);
  On<const GC_Get_DiamondClonInfo_Msg&>(OnBettingDataRecieved<diamondclon>);
}

void BettingLogic::ChangeRoleDiamond(int changeValue) {
  RoleDataCenter::role->roleInfoData.roleResBean.diamond += changeValue;
  DynamicDataCenter::ReceiveData(EmDataType::PLAYERINFO);
}
// With 5 plays allowed and 2 left, 3 were made, and the panel looks up the price of play 4.
int BettingLogic::PlaysMade() { return Allowed(RoleDataCenter::Info().vipLv) - betting->bettingData.surpluscount; }
int BettingLogic::GetNextMoreMammonVip() {
  int now = RoleDataCenter::Info().vipLv;
  // Levels that add no plays are passed over: with 2 plays at levels 3 and 4 and 3 plays at level
  // 5, a player at level 3 gets 5. This relies on rows in rising order.
  for (auto* row : VipPrivilegeTemplateVODataCenter::Rows())
    if (row->vipLv > now && row->mammon > Allowed(now)) return row->vipLv;
  return 0;
}
bool BettingLogic::IsAcivityEnd(int functionID) {
  if (functionID != betting->functionID || betting->ends <= Clock::MonotonicMs()) return true;
  // Without plays the bet stays open as long as a higher VIP level would bring more.
  return betting->bettingData.surpluscount == 0 && GetNextMoreMammonVip() == 0;
}
