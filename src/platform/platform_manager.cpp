/*
 * Chooses the live channel at the start and passes the game's wishes for login, logout, payment
 * and role news on to it. Components enter their class names in a table before the start;
 * CreatePlatform asks the host for the build's type, attaches the matching ones and fills the
 * hooks through which the role and recharge code reach the shop. It must run before InitPlatform
 * and the other calls, which depend on activePlatform and platformType. Most questions fall back
 * to a fixed answer when there is no shop. One shared blocker covers the screen while a login or
 * logout is pending.
 */
#include "platform/platform_manager.h"

#include "city/function_button.h"
#include "commerce/payment/recharge_manager.h"
#include "core/analytics.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/per_player.h"
#include "core/text.h"
#include "engine/scene_object.h"
#include "host/android_intraction.h"
#include "host/application.h"
#include "host/web_page.h"
#include "host/web_view_manager.h"
#include "platform/analytics_services.h"
#include "platform/jieshen_pay.h"
#include "platform/publisher_kits.h"
#include "player/role_data_center.h"
#include "social/chat/talk_panel.h"

using NorvikLocalization::Get;

namespace PlatformManager {
namespace {
// The table lives inside a function because CHANNEL fills it while statics of other files are
// being initialised, in no fixed order between files. The first caller creates it.
std::multimap<int, const char*>& Channels() {
  static std::multimap<int, const char*> channels;
  return channels;
}
// Adds every component entered for the type. One that isn't a BasePlatform, such as a mere
// receiver of messages, leaves activePlatform as it was.
void Attach(SceneObject& to, int type) {
  for (auto [at, end] = Channels().equal_range(type); at != end; ++at)
    if (auto* platform = dynamic_cast<BasePlatform*>(to.Add(at->second))) activePlatform = platform;
}
void OnPaid(int64_t order) {
  SivaroSDK::SendRevenue(order);
  Guard("the statistics of sales", HalvardGameSDK::SendRevenue);
}
void OnRoleEvent(RoleDataCenter::RoleEvent event) {
  UpdateRoleInfoToSDK(static_cast<int>(event));
  if (event == RoleDataCenter::RoleEvent::FirstEntry) HalvardGameSDK::EventRegister("halvardChineseMainLand");
}
// The product is remembered before paying because OnPaid later gets only the order's number. The
// two SendRevenue calls there take the remembered product out again.
void Pay(const std::string& order, Row<ChargeTemplateVO> product) {
  SivaroSDK::SaveRevenue(product);
  HalvardGameSDK::SaveRevenue(product);
  if (!activePlatform && !UseJieShenPay()) return RechargeManager::PayWithoutShop(order, product);
  Recharge(order, product);
}
bool IsOfPhone(int type) { return type == PLATFORM_QUICKSDK_IOS || type == PLATFORM_XMLY_IOS; }
// Asks the live platform through a member pointer, so its override answers. Without a shop the
// caller gets `otherwise`, by default false or an empty string.
template <class T>
T Ask(T (BasePlatform::*question)() const, T otherwise = {}) {
  return activePlatform ? (activePlatform->*question)() : otherwise;
}
}  // namespace

// Keeps the bare pointer, so className must live as long as the program; CHANNEL passes a literal.
// The result only gives the macro a static to initialise.
bool EnterChannel(const char* className, std::initializer_list<int> types) {
  for (int type : types) Channels().emplace(type, className);
  return true;
}

void CreatePlatform(SceneObject& scriptsRootGo) {
  Host::receivers = &scriptsRootGo;
  platformType = AndroidIntraction::getPlatformType();
  Log::Info(Str("AndroidIntraction.getPlatformType() ", platformType));
  HalvardOpService::Init(platformType, roof::version(), roof::resources());
  // With a platform already live, a second call attaches nothing more and leaves the hooks alone.
  if (activePlatform) return;
  Attach(scriptsRootGo, platformType);
  Attach(scriptsRootGo, EVERY_PLATFORM);
  scriptsRootGo.GetOrAdd<WebViewManager>();
  // An error in the shop's code is only logged, and the player goes on.
  RoleDataCenter::shopHooks::roleLoaded = [] {
    // Only this step is inside the guard, so an error in it doesn't stop the question about open
    // orders.
    Guard("the shop hears of the role", SaveRoleInfo);
    RechargeManager::AskForOpenOrders();
  };
  RoleDataCenter::shopHooks::tell = [](auto event) { Guard("the shop hears of the role", [&] { OnRoleEvent(event); }); };
  RoleDataCenter::shopHooks::openCenter = OpenBBS;
  RechargeManager::shop = {
      .readOrder = ParseOrderId,
      .pay = Pay,
      .orderAddress = [](auto& product) { return activePlatform ? activePlatform->GetRequestOrdIDURL(product) : std::string(); },
      .player = GetSDKUin,
      .choosesPayWay = UseJieShenPay,
      .begin = ShowForceInputWhenStartCharge,
      .paid = OnPaid,
      .hasPayWays = [] { return platformType == PLATFORM_APPSTORE || platformType == PLATFORM_XMLY_IOS; }};
}
void InitPlatform() {
  if (activePlatform) Guard("the shop's start", [] { activePlatform->pxPlatformInit(); });
}

bool HasLogin() { return Ask(&BasePlatform::HasLogin); }
void LoginIn(LoginBy by) {
  // Only the default way falls back to the game's accounts. Facebook or another explicit choice
  // goes on even if the shop has no login.
  if (by == LoginBy::Shop && !HasLogin()) return roof::accountLogin();
  // The player may close the shop's own screen without the game being told, so the blocker ends after some seconds. Terrano
  // always tells. Kits on Apple's phones cover everything, and need no blocker.
  if (!IsOfPhone(platformType))
    awaitingShop = ForceInputCtrl::ShowForceInputPanel(Get("Call_Platform_login"), platformType == PLATFORM_TERRANO ? 0 : 3);
  if (by == LoginBy::Facebook)
    Host::receivers->Tell("FaceBookLogin");
  else if (activePlatform)
    activePlatform->pxPlatformLogin();
}
void ChangeAccount() {
  // The old account is forgotten before the kit is called. Switching is preferred to logging out,
  // and both tests are false without a shop, so the calls below them need no null check.
  if (activePlatform) activePlatform->ForgetAccount();
  if (IsSupportSwitchAccount())
    activePlatform->pxPlatformSwitchUser();
  else if (IsSupportLogout())
    activePlatform->pxPlatformLogout();
}
bool LogOut() {
  // HasLogin is true only with a live platform, so the pointer can be used below without a test.
  if (!HasLogin()) return false;
  constexpr float patience = 10;  // some hosts never answer; others ask the player first
  awaitingShop = UIPanelManagerGlobal::ShowFlower();
  // The timer is set before the logout is asked for, so that even an answer given during that call
  // finds a timer to cancel in LogOff.
  activePlatform->CallLater(&BasePlatform::LeaveUnanswered, patience);
  activePlatform->pxPlatformLogout();
  return true;
}
// Ends the wait: lifts the blocker and cancels the timer of LogOut, which would otherwise still
// call LeaveUnanswered when its 10 seconds are over.
void LogOff() {
  awaitingShop = nullptr;
  if (!activePlatform) return;
  activePlatform->CancelCalls(&BasePlatform::LeaveUnanswered);
  activePlatform->pxPlatformLogoff();
}
bool ShowExitDialog() { return activePlatform && activePlatform->ShowExitDialog(); }
void Exit() {
  if (activePlatform) activePlatform->pxPlatformExit();
}
void OpenBBS() {
  if (activePlatform)
    activePlatform->pxPlatformCenter();
  else
    Host::OpenWebPage(roof::forum());
}
void EnterUserCenter() {
  if (!IsSupportUserCenter()) return;
  SivaroSDK::SendAnalyticsEvt(SivaroSDK::UserCentre);
  OpenBBS();
}
void EnterServiceQuestion() {
  if (activePlatform) activePlatform->EnterServiceQuestion();
}
void UpdateRoleInfoToSDK(int type) {
  if (activePlatform) activePlatform->UpdateRoleInfo(type);
}
void SaveRoleInfo() {
  if (activePlatform) activePlatform->pxSaveRoleInfo();
}
bool OpenCustomerFeedback() {
  auto& role = RoleDataCenter::Info();
  constexpr int moneyOfALevel = 100;
  // The last argument is a sum derived from the VIP level: level 3 is sent as "300".
  return HalvardOpService::Open(RechargeManager::login().userId, roof::account(), std::to_string(Session::serverID),
                                std::to_string(role.roleKey), role.name, std::to_string(role.vipLv * moneyOfALevel));
}

void Recharge(const std::string& orderID, Row<ChargeTemplateVO> product) {
  Guard("payment", [&] {
    // These builds pay through the vendor even when a platform is live, so this test comes first.
    // For a platform the product must not be null, since its fields fill the order.
    if (UseJieShenPay()) return JieShenPayGameSdk::Pay(orderID, product);
    if (activePlatform)
      activePlatform->pxPlatformPayRMB({product->chargeRmb, orderID, Get(product->nameLangId), std::to_string(Session::roleKey),
                                        Session::serverID, product->appstoreType, product->awardNum,
                                        static_cast<int>(product->isMonthCard), product});
  });
}
// Reads the reply "1234". The game hall adds the address of a page to pay on: "1234&https://...".
std::optional<Order> ParseOrderId(const std::string& response) {
  auto end = platformType == PLATFORM_QQGAME_SDK ? response.find('&') : response.size();
  auto number = end == response.npos ? std::nullopt : MUtils::Parse<int32_t>(std::string_view(response).substr(0, end));
  if (!number) return std::nullopt;
  // Without a separate address, `url` holds the whole reply, "1234" in the example.
  return Order{*number, end == response.size() ? response : response.substr(end + 1)};
}
bool UseJieShenPay() {
  static constexpr std::string_view builds[] = {"ostrel_dalu_guanwang_android_zs001", "ostrel_dalu_guanwang_android_zs002",
                                                "ostrel_dalu_guanwang_android_zs003", "ostrel_dalu_guanwang_android_zs004",
                                                "ostrel_dalu_guanwang_android_zs005", "ostrel_dalu_guanwang_android_zs006",
                                                "ostrel_dalu_wandoujia_android_zs001"};
  // The branch number must match an entry exactly; a longer name that begins the same way doesn't
  // count.
  return std::ranges::count(builds, roof::branchNumber()) > 0;
}
// In the game hall the returned handle is empty, so no blocker is held while the order is asked
// for.
Held ShowForceInputWhenStartCharge() { return platformType == PLATFORM_QQGAME_SDK ? nullptr : RechargeManager::BlockScreen(); }
void InitChargeData() {
  if (activePlatform) activePlatform->InitChargeData();
}

std::string GetSDKUin() { return activePlatform ? activePlatform->UIN : ""; }
std::string GetBranchNum_byPlatform() { return Ask(&BasePlatform::GetBranchNum); }
std::string GetADChannelID() { return Ask(&BasePlatform::GetADChannelID, std::string("0")); }
std::string GetServerID() { return Ask(&BasePlatform::GetServerID, std::string("0")); }
std::string GetServiceCode() { return Ask(&BasePlatform::GetServiceCode); }

bool IsAllInOneSDK() { return Ask(&BasePlatform::IsAllInOneSDK); }
bool IsSupportSwitchAccount() { return Ask(&BasePlatform::IsSupportSwitchAccount); }
bool IsSupportUserCenter() { return Ask(&BasePlatform::IsSupportUserCenter); }
ANSWERS(UITalkPanel::openCustomerFeedback, OpenCustomerFeedback);
// Hides the forum only for an all-in-one kit that has no user centre.
ANSWERS(UITalkPanel::hasForum, [] { return !IsAllInOneSDK() || IsSupportUserCenter(); });
constexpr int ownCentre = -1;  // stands for the shop's button in the city, which belongs to no function
AT_START { CityButtons::EnterRule(ownCentre, IsSupportUserCenter); }
bool IsSupportLogout() { return Ask(&BasePlatform::IsSupportLogout); }
bool IsSupporQuickerUserLogin() { return !activePlatform || platformType == PLATFORM_JUHE || platformType == PLATFORM_APPSTORE; }
bool PlatformLoginDirectly() { return Ask(&BasePlatform::IsLoginDirectly); }
}  // namespace PlatformManager
