#pragma once
#include <optional>

#include "commerce/payment/recharge_manager.h"
#include "engine/hook.h"
#include "platform/base_platform.h"
#include "staticdata/commerce/products.h"

// The game's door to the shop or publisher that this build came from. Every build holds all channels; the host says which one is
// live. Most builds of our own have none.
namespace PlatformManager {
enum PlatformType {
  EVERY_PLATFORM = -1,  // for components that every build has
  PLATFORM_NOPLATFORM = 0,
  PLATFORM_APPSTORE = 8,
  PLATFORM_JUHE = 23,
  PLATFORM_GOOGLEPLAY = 25,
  PLATFORM_QUICKSDK = 31,
  PLATFORM_QUICKSDK_IOS = 35,
  PLATFORM_YIJIE = 36,
  PLATFORM_CORVALE = 37,
  PLATFORM_XMLY_IOS = 38,
  PLATFORM_VELLOQ = 39,
  PLATFORM_QQGAME_SDK = 40,
  PLATFORM_RUVEL = 41,
  PLATFORM_PLAYIOS = 42,
  PLATFORM_TERRANO = 68,
  PLATFORM_YAYAWAN_ANDROID = 70,
  PLATFORM_SIVARO = 72,
  PLATFORM_HALVARD = 76
};
inline int platformType = PLATFORM_NOPLATFORM;
inline Handle<BasePlatform> activePlatform;  // null when there is no shop
inline Held awaitingShop;                    // the screen is blocked until the shop says how its login or logout went

// Called at the start. Adds the channel, and all others that receive messages of the host, to the object that the host
// addresses.
void CreatePlatform(SceneObject& scriptsRootGo);
void InitPlatform();
inline BasePlatform* GetCurrentPlatformController() { return activePlatform; }

inline bool bUsePlatformOrAppStore() { return bool(activePlatform); }
bool HasLogin();  // false: players have accounts of the game
void LoginIn(LoginBy by = LoginBy::Shop);
void ChangeAccount();
bool LogOut();  // false: there is no shop to leave
void LogOff();
bool ShowExitDialog();
void Exit();
void OpenBBS();                      // the player's page at the shop, or the players' forum
void EnterUserCenter();              // opens that page if the shop has one
bool OpenCustomerFeedback();         // false: there is no page for it
void EnterServiceQuestion();         // where the publisher answers questions
void SaveRoleInfo();                 // called once the role is loaded
void UpdateRoleInfoToSDK(int type);  // a RoleDataCenter::RoleEvent

void Recharge(const std::string& orderID, Row<ChargeTemplateVO> chargeTemp);  // pays an order of the game server
using RechargeManager::Order;                                                 // its `url` is for Recharge
std::optional<Order> ParseOrderId(const std::string& response);               // none: it can't be read
bool UseJieShenPay();
Held ShowForceInputWhenStartCharge();
void InitChargeData();  // finishes payments that were left open the last time
// A build could ask for logins and orders by addresses of its own; none does. False: the address is as it was.
inline bool PlatformCustomLoginUrl(std::string&, const std::vector<std::string>&) { return false; }
inline bool PlatformCustomOrderIdUrl(std::string&, const ChargeTemplateVO&) { return false; }
inline void OnLoginCenterServer() {}  // the login centre has let the player in

// How the servers know the player and the build.
std::string GetSDKUin();
std::string GetBranchNum_byPlatform();
std::string GetADChannelID();
std::string GetServerID();
std::string GetServiceCode();

// What the shop can do; screens show their buttons by it.
bool IsAllInOneSDK();
bool IsSupportSwitchAccount();
bool IsSupportUserCenter();
bool IsSupportLogout();
bool PlatformLoginDirectly();
inline bool IsNeedRegistUser() { return platformType != PLATFORM_QQGAME_SDK; }
bool IsSupporQuickerUserLogin();  // as a guest

// What the channels need of the login, which stands on a higher floor.
namespace roof {
inline Hook<void()> accountLogin;                                         // with an account of the game
inline Hook<void(const std::string& request, LoginBy by)> loginAtCentre;  // asks the login centre to check the shop's proof
inline Hook<void(const std::string& page, const std::string& uin, const std::string& proof)> loginByPage;
inline Hook<void()> chooseLogin;  // lets the player choose how to log in
inline Hook<void(bool switchUser)> returnToLogin;
inline Hook<std::string()> branchNumber;  // as the settings say
inline Hook<std::string()> forum;
inline Hook<std::string()> serverName;
inline Hook<std::string()> version;    // the client's version
inline Hook<std::string()> resources;  // the resources' version
inline Hook<std::string()> account;    // the name of the player's account of the game
}  // namespace roof

bool EnterChannel(const char* className, std::initializer_list<int> types);
}  // namespace PlatformManager

// Names the builds that a component belongs to; of those derived from BasePlatform, a build has one.
#define CHANNEL(T, ...) [[maybe_unused]] static const bool channel_##T = PlatformManager::EnterChannel(#T, {__VA_ARGS__})
