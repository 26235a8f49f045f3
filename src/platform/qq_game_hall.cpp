#include <nlohmann/json.hpp>

#include "city/main_city_panel.h"
#include "commerce/payment/ids.h"
#include "commerce/payment/recharge_manager.h"
#include "core/keys.h"
#include "core/notices.h"
#include "core/per_player.h"
#include "core/text.h"
#include "core/time.h"
#include "engine/runner.h"
#include "engine/web.h"
#include "host/web_page.h"
#include "platform/platform_manager.h"
#include "ui/panel.h"

using enum RechargeManager::Membership;

// The game hall starts the game for a player whom it knows, and shows its own pages for payments.
class QQGameHallSDK : public BasePlatform {
 public:
  QQGameHallSDK() : BasePlatform("ConnectQQGame") {}

  void pxPlatformInit() override {
    // "ID=10001,Key=...,PROCPARA=..."
    std::map<std::string, std::string, std::less<>> launch;
    auto told = sdk.CallMethodReturnString("GetLaunchParameters");
    for (auto item : MUtils::Split(told, ","))
      if (auto parts = MUtils::Split(item, "="); parts.size() > 1) launch[std::string(parts[0])] = parts[1];
    UIN = launch["ID"], key_ = launch["Key"];
    if (UIN.empty() || key_.empty() || launch["PROCPARA"].empty())
      return Log::Error("the hall didn't start the game"), Runner::Quit();
    isInit = true;
    if (int code = sdk.CallMethodReturnInt("ConnectQQGame", {launch["PROCPARA"]}))
      Log::Error(Str("connect qqgame fail! code:", code));
    RechargeManager::shop.canRenewMembership = [] { return Hall().IsCanBlueVipRenewal(); };
    RechargeManager::shop.buyMembership = [](auto kind) { Hall().BuyMembership(kind); };
  }
  void pxPlatformLogin() override { PlatformManager::roof.loginByPage("loginQQGame.py", UIN, key_); }
  void pxPlatformExit() override { sdk.CallMethodReturnInt("ReleaseQQGame"); }
  void pxPlatformPayRMB(const PlatformOrder& order) override {
    auto page = order.paramBillNo;  // of the order
    std::ranges::replace(page, '&', '~');
    OpenHall("buy|" + page);
    UIPanelManagerLocal::instance->OpenPanel(UIPanelDefine::RECHRGERESULTPANEL);
  }
  void pxSaveRoleInfo() override { SendBluevipInfoRequest(); }
  bool IsLoginDirectly() const override { return true; }

 private:
  static QQGameHallSDK& Hall() { return static_cast<QQGameHallSDK&>(*PlatformManager::activePlatform); }
  static void OpenHall(const std::string& param) {
    Host::OpenWebPage(Keys::Text("qq.hall") + "?appid=" + Keys::Text("qq.appId") + "&param=" + MUtils::UrlEncode(param));
  }

  // Asks a page of the login centre, which wants all values signed in their order.
  void Ask(const char* page, std::vector<std::pair<const char*, std::string>> values,
           std::function<void(const std::string&)> answered) {
    auto centre = RechargeManager::login();
    values.insert(values.begin(), {{"passportId", centre.userId}, {"sdkToken", key_}, {"sdkAppId", Keys::Text("qq.appId")}});
    std::string address = Str(centre.server, '/', page, '?'), proof;
    for (auto& [name, value] : values) address += Str(name, '=', MUtils::UrlEncode(value), '&'), proof += value;
    Web::Send({.url = address + "gameCode=" + Keys::gameCode + "&safeMd5=" + Keys::Sign(proof + Keys::gameCode)},
              [this, alive = Handle<QQGameHallSDK>(this), answered](const Web::Reply& reply) {
                if (alive && reply.error.empty()) answered(reply.body);
              });
  }

  // The blue diamond is the hall's membership.
  void SendBluevipInfoRequest() {
    Ask("qqGameBlueVip.py", {{"pf", "qqgame"}, {"renewState", "0"}}, [this](auto& reply) { ParseBlueVip(reply); });
  }
  void ParseBlueVip(const std::string& vipinfo) {
    auto record = nlohmann::json::parse(vipinfo, nullptr, false);
    if (!record.is_object()) return;
    Guard("the hall's membership", [&] {
      mIsBlueVip = record.value("isBlueVip", 0) != 0;
      mVipValidTime = record.value("vipValidTime", int64_t{0});
      mTimeDelta = record.value("serverTime", int64_t{0}) - MUtils::GetTimeStamp();
      MainCityUIPanel::RefreshOffers();
    });
  }
  bool IsCanBlueVipRenewal() const {
    constexpr int64_t threeDays = 259200;
    return mIsBlueVip && std::abs(mVipValidTime - MUtils::GetTimeStamp() - mTimeDelta) < threeDays;
  }
  void BuyMembership(RechargeManager::Membership kind) {
    auto askHowItWent = [] { UIPanelManagerLocal::instance->OpenPanel(UIPanelDefine::RECHRGERESULTPANEL, Args::Of(true)); };
    ForceInputCtrl::ShowForceInputPanel(false);
    if (kind == Renewal) return Renew(askHowItWent);
    if (kind == Month)
      OpenHall("openVip");
    else
      Host::OpenWebPage(MUtils::Format(Keys::Text("qq.yearPage"), Keys::Text("qq.appId")));
    askHowItWent();
  }
  void Renew(std::function<void()> askHowItWent) {
    auto action = Keys::Text("qq.renewalAction");
    Ask("qqGameToken.py",
        {{"serverId", std::to_string(Session::serverID)}, {"pf", "qqgame"}, {"discountid", action}, {"tokentype", "1"}},
        [=](auto& reply) {
          auto parts = MUtils::Split(reply, "&");
          constexpr int done = 20300;
          int code = MUtils::Parse<int>(parts[0]).value_or(0);
          if (code != done) return MUtils::ShowNoticeWithoutCancel(FaultOf(code));
          if (parts.size() < 2) return;
          OpenHall(Str("renewVip|", action, '|', parts[1]));
          askHowItWent();
        });
  }
  static std::string FaultOf(int code) {
    static constexpr const char* names[] = {"FAIL",
                                            "PASSPORTID_CANNOT_NULL",
                                            "SDKTOKEN_CANNOT_NULL",
                                            "SDKAPPID_CANNOT_NULL",
                                            "PF_CANNOT_NULL",
                                            "DISCOUNTID_CANNOT_NULL",
                                            "TOKENTYPE_CANNOT_NULL",
                                            "GAMECODE_CANNOT_NULL",
                                            "SAFEMD5_CANNOT_NULL",
                                            "SAFEMD5_ERROE",
                                            "PFKEY_EXCEPTION",
                                            "SERVERID_ERROE"};
    size_t at = code - 20301;
    return at < std::size(names) ? Str("QQGAMETOKEN_", names[at]) : std::to_string(code);
  }

  std::string key_;  // proves the player to the login centre
  bool mIsBlueVip = false;
  int64_t mVipValidTime = 0, mTimeDelta = 0;  // seconds; the hall's clock is ahead by so much
};
COMPONENT(QQGameHallSDK, BasePlatform);
CHANNEL(QQGameHallSDK, PlatformManager::PLATFORM_QQGAME_SDK);
