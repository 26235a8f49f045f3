/*
 * Gives the publishers' kits a common face, so that platform classes and statistics can call them
 * like ordinary functions. Many operations are made by two macros and only write a line to the
 * log; some questions have fixed answers. Only HalvardGameSDK calls the host here, through two
 * bridges. Its sales report works in two steps: the product is remembered when a payment begins
 * and taken out when the shop confirms it. The macros are undefined at the end and don't reach the
 * files that include this one.
 */
#pragma once
#include "core/analytics.h"
#include "core/common_define.h"
#include "core/keys.h"
#include "core/localization.h"
#include "engine/log.h"
#include "engine/screen.h"
#include "host/bridge.h"
#include "staticdata/commerce/products.h"
#include "staticdata/shared/social.h"

// What the kits of the publishers offer beside logins and payments. Their hosts begin most of it by themselves, so here it only
// leaves a line in the log.
#define SAYS(operation, line)          \
  template <class... A>                \
  inline void operation(const A&...) { \
    Log::Info(line);                   \
  }
// Builds the line from the operation's own name: ONLY_SAYS(SivaroPay) logs "Call:SivaroPay". The
// functions take any number of arguments of any type and ignore them, so calls can already pass
// what a payment or login would need.
#define ONLY_SAYS(operation) SAYS(operation, "Call:" #operation)

namespace SivaroSDK {
ONLY_SAYS(SivaroSDKInit)
ONLY_SAYS(SivaroLogin)
ONLY_SAYS(SivaroPay)
ONLY_SAYS(SivaroUserCenter)
ONLY_SAYS(SivaroLogout)
ONLY_SAYS(UploadUserInfo)
ONLY_SAYS(AddFloatingView)
ONLY_SAYS(RemoveFloatingView)
ONLY_SAYS(SendPayAnalytics)
// What is paid is counted once, when the shop has said that it went well.
void SaveRevenue(Row<ChargeTemplateVO> charge);
// Takes the product that SaveRevenue left; if there is none, nothing is sent.
void SendRevenue(int64_t orderId);
// SivaroPlatform calls this only after a login with the success code.
inline void SendAnalyticsLogin() { SendAnalyticsLog("custom6/login"); }
}  // namespace SivaroSDK

namespace VelloqGameSDK {
ONLY_SAYS(VelloqSDKInit)
ONLY_SAYS(VelloqLogin)
ONLY_SAYS(VelloqPay)
ONLY_SAYS(VelloqLogout)
ONLY_SAYS(VelloqTrackEventForLevel)
ONLY_SAYS(VelloqPayTrack)
inline void VelloqTrackTutorial() {}
}  // namespace VelloqGameSDK

namespace RuvelGameSDK {
// Each namespace has functions of its own, so the same operation name, such as UploadUserInfo, can
// appear in several kits.
ONLY_SAYS(RuvelInit)
ONLY_SAYS(RuvelLogin)
ONLY_SAYS(RuvelPay)
ONLY_SAYS(RuvelLogout)
ONLY_SAYS(UploadUserInfo)
ONLY_SAYS(OpenFaceBookForum)
inline void RuvelTrack(const std::string& trackName) { Log::Info("Call:RuvelTrack-->" + trackName); }
inline void RuvelDeviceInfo() {}
inline void RuvelFinishDownloadResource() {}
}  // namespace RuvelGameSDK

namespace CorvaleGameSdk {
inline bool isOpenUserCenterSupport() { return true; }
inline bool IsSupportBind() { return true; }
inline std::string getChannelID() { return ""; }
ONLY_SAYS(UserLogin)
ONLY_SAYS(GotoUserCenter)
ONLY_SAYS(UpdateUserInfo)
ONLY_SAYS(OnExit)
ONLY_SAYS(Logout)
ONLY_SAYS(SwitchUser)
ONLY_SAYS(BindUser)
ONLY_SAYS(GooglePlaySDKInit)
ONLY_SAYS(OneStoreSDKInit)
ONLY_SAYS(CulturelandSDKInit)
ONLY_SAYS(GooglePlayPay)
ONLY_SAYS(OneStorePay)
ONLY_SAYS(CulturelandPay)
SAYS(CorvalePayForIOS, "Call:CorvaleIOSPay")
ONLY_SAYS(FaceBookShare)
inline VoidDelegate facebooksharecallback;
// The callback is taken out before it runs. It therefore fires once per share, and may itself set
// a new one without that being wiped afterwards.
inline void FaceBookShareCallback() {
  auto callback = std::exchange(facebooksharecallback, nullptr);
  if (callback) callback();
}
// Saves a picture of the screen.
inline void ScreenShot(const std::string& file) {
  // The outcome goes to the log only: the path if the picture was saved, an error line if not. The
  // caller gets no result.
  Log::Info(Screen::Save(file) ? "imagePath:" + file : "ScreenCaptrueError:" + file);
}
}  // namespace CorvaleGameSdk

namespace TerranoGameSdk {
// Must be set before the kit reports the share, since SendServerShareResult takes the task's ID
// from it and does nothing while it is null. Sending doesn't clear it.
inline Row<ShareTemplateVO> shareTemplateVO;  // what the player shares there
void SendServerShareResult();
std::string Halvard_GetChannelId(const std::string& serviceId);  // "0" for one that the settings don't name
// SAYS is used directly here because these lines have another form than "Call:" and the name.
SAYS(Halvard_Init, "call Halvard_Init....")
SAYS(Halvard_Login, "call Halvard_Login....")
SAYS(Halvard_GoCenter, "call Halvard_GoCenter....")
SAYS(Halvard_SwitchAccount, "call Halvard_SwitchAccount....")
SAYS(Halvard_Logout, "call Halvard_Logout....")
SAYS(EnterServiceQuestion, "call EnterServiceQuestion....")
inline void Halvard_SetGameInfo(int type) { Log::Info("call Halvard_SetGameInfo...." + std::to_string(type)); }
SAYS(Halvard_Pay, "call Halvard_Pay....")
SAYS(FaceBook_Share, "call FaceBook_Share....")
SAYS(FaceBook_GetFriendList, "call FaceBook_GetFriendList....")
SAYS(FaceBook_GetFriendList_invitable, "call FaceBook_GetFriendList_invitable....")
SAYS(FaceBook_GetFriendList_next, "call FaceBook_GetFriendList_next....")
SAYS(FaceBook_GetFriendList_previous, "call FaceBook_GetFriendList_previous....")
SAYS(FaceBook_Friend_Invitation, "call FaceBook_Friend_Invitation....")
// The kit has no data about the player or its service.
inline bool isOpenUserCenterSupport() { return true; }
inline bool isopenSwitchAccountSupport() { return false; }
inline bool isopenUserLogoutSupport() { return false; }
inline std::string getUID() { return ""; }
inline std::string getUserName() { return ""; }
inline std::string getSessionID() { return ""; }
inline std::string getServiceId() { return ""; }
inline std::string getToken() { return ""; }
}  // namespace TerranoGameSdk

namespace HalvardLogUtil {
inline double purchaseAmount = 0;
// Replaces the amount and doesn't add to it: after 6 and then 30 the value is 30.
inline void RecordChargeInfo(double purchase) { purchaseAmount = purchase; }
ONLY_SAYS(logAchievedLevelEvent)
ONLY_SAYS(logAddedToCartEvent)
ONLY_SAYS(logCompletedRegistrationEvent)
ONLY_SAYS(logCompletedTutorialEvent)
ONLY_SAYS(logUnlockedAchievementEvent)
ONLY_SAYS(logLoginEvent)
ONLY_SAYS(logUpdateEvent)
ONLY_SAYS(logPurchase)
}  // namespace HalvardLogUtil

// The publisher's customer service, which has no page here.
namespace HalvardOpService {
inline void Init(int, const std::string&, const std::string&) {}
inline bool Open(const std::string&, const std::string&, const std::string&, const std::string&, const std::string&,
                 const std::string&) {
  // False makes PlatformManager::OpenCustomerFeedback report to its caller that no page was
  // opened.
  return false;
}
}  // namespace HalvardOpService

namespace HalvardGameSDK {
// Two bridges to two Java classes: the first serves account, pages and role data, the second
// events and sales. Being inline, each is one object shared by all files that include this header.
inline const GameCallJavaBridge bridge("com.calderwyn.halvard.HalvardGameSDK");
inline const GameCallJavaBridge bridge_Ranger("com.calderwyn.halvard.RangersAppLogSDK");
inline bool isInitRangerSDK = false;
inline void Init(const std::string& gameType, const std::string& gameVer, const std::string& gameResVer) {
  bridge.CallMethodReturnVoid("HalvardInit", {gameType, gameVer, gameResVer});
}
inline void OpenUserCenter() { bridge.CallMethodReturnVoid("HalvardGoCenter"); }
void SetGameInfo(int type);  // a RoleDataCenter::RoleEvent
inline void OpenServiceQuestion() { bridge.CallMethodReturnVoid("HalvardEnterServiceQuestion"); }
inline std::string GetGameCode() { return bridge.CallMethodReturnString("GetGameCode"); }
inline void RangerAppLog_Init(const std::string& channelName) {
  bridge_Ranger.CallMethodReturnVoid("RangersAppLogInit", {Keys::Text("halvard.rangerAppId"), channelName});
  // Set once the call has been made; no answer of the kit is waited for.
  isInitRangerSDK = true;
}
inline void EventRegister(const std::string& registerType) {
  bridge_Ranger.CallMethodReturnVoid("EventRegister", {registerType});
}
inline void RangerAppLogChargeSuccess(const std::string& itemType, const std::string& itemName, const std::string& itemId,
                                      const std::string& payChannel, const std::string& correncieType, float money) {
  // The kit reads these by position. The 1 and the true are the same for every sale, and only the
  // money at the end is sent as a number that depends on the product.
  bridge_Ranger.CallMethodReturnVoid("EventCharge", {itemType, itemName, itemId, 1, payChannel, correncieType, true, money});
}
// PlatformManager::Pay fills this through SaveRevenue before a payment starts. It holds one
// product, so a later payment replaces the earlier one.
inline Row<ChargeTemplateVO> _charge;  // what the player pays just now
inline void SaveRevenue(Row<ChargeTemplateVO> charge) { _charge = charge; }
inline void SendRevenue() {
  // Taking the product out and emptying the field in one step means that a second report of the
  // same payment finds nothing and sends nothing.
  auto charge = std::exchange(_charge, {});
  if (charge)
    RangerAppLogChargeSuccess(std::to_string(charge->chargeType), NorvikLocalization::Get(charge->nameLangId),
                              std::to_string(charge->ID), "jiexin", "rmb", charge->chargeRmb);
}
}  // namespace HalvardGameSDK
#undef ONLY_SAYS
#undef SAYS
