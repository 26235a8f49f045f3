#include <nlohmann/json.hpp>

#include "city/main_city_panel.h"
#include "commerce/payment/ids.h"
#include "commerce/payment/recharge_manager.h"
#include "core/keys.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/per_player.h"
#include "core/text.h"
#include "core/time.h"
#include "engine/files.h"
#include "engine/runner.h"
#include "engine/web.h"
#include "host/application.h"
#include "host/web_page.h"
#include "platform/platform_manager.h"
#include "staticdata/static_data_center.h"
#include "ui/panel.h"

using enum RechargeManager::Membership;

// The game hall starts the game for a player whom it knows, and shows its own pages for payments.
class QQGameHallSDK : public BasePlatform {
 public:
  QQGameHallSDK() : BasePlatform("ConnectQQGame") {}

  void pxPlatformInit() override {
    for (auto& argument : Host::launchArguments)
      if (argument.find("ID=") != argument.npos) ParseArgs(argument);
    UIN = GetValue("ID");
    if (UIN.empty() || GetValue("Key").empty() || GetValue("PROCPARA").empty()) {
      Log::Error("the hall didn't start the game");
      return Runner::Quit();
    }
    sessionStr = GetValue("Key");
    isInit = true;
    if (int code =
            sdk.CallMethodReturnInt("ConnectQQGame", {GetValue("PROCPARA"), Files::Data() + "/Plugins/QQGameProcMsgHelper.dll"}))
      Log::Error(Str("connect qqgame fail! code:", code));
    RechargeManager::shop.canRenewMembership = [] { return Hall().IsCanBlueVipRenewal(); };
    RechargeManager::shop.buyMembership = [](auto kind) {
      kind == Renewal ? Hall().PayBlueVipRenewal() : kind == Month ? Hall().PayBlueVip() : Hall().PayYearVip();
    };
  }
  void pxPlatformLogin() override { PlatformManager::roof::loginByPage("loginQQGame.py", UIN, GetValue("Key")); }
  void pxPlatformExit() override { sdk.CallMethodReturnInt("ReleaseQQGame"); }
  void pxPlatformPayRMB(const PlatformOrder& order) override {
    auto page = order.paramBillNo;  // the address of the order's payment page
    std::ranges::replace(page, '&', '~');
    OpenHall("buy|" + page);
    OpenPanel(UIPanelDefine::RECHRGERESULTPANEL);
  }
  // The hall needs the product's name, and its price in tenths.
  std::string GetRequestOrdIDURL(const ChargeTemplateVO& product) const override {
    auto name = MUtils::UrlEncode(NorvikLocalization::Get(product.nameLangId));
    auto icon = StaticDataCenter::GetIconImageData(product.iconID);
    return Address("qqGameBuyGoods.py", {{"serverId", std::to_string(Session::serverID)},
                                         {"pf", "qqgame"},
                                         {"productId", product.appstoreType},
                                         {"amount", std::to_string(static_cast<int>(product.chargeRmb * 10))},
                                         {"productName", name, false},
                                         {"productDesc", name, false},
                                         {"goodsurl", Keys::Text("qq.images") + (icon ? icon->imageName : "") + ".png"}});
  }
  void pxSaveRoleInfo() override { SendBluevipInfoRequest(false); }

  void PayBlueVip() {
    OpenHall("openVip");
    AskHowItWent();
  }
  void PayYearVip() {
    Host::OpenWebPage(MUtils::Format(Keys::Text("qq.yearPage"), Keys::Text("qq.appId")));
    AskHowItWent();
  }
  void PayBlueVipRenewal() {
    auto action = Keys::Text("qq.renewalAction");
    GetToken(action, "1", [action](auto& token) {
      OpenHall(Str("renewVip|", action, '|', token));
      AskHowItWent();
    });
  }
  bool IsLoginDirectly() const override { return true; }

  bool IsBlueVip() const { return mIsBlueVip && ServerNow() < mVipValidTime; }
  bool IsYearBlueVip() const { return mIsBlueYearVip && ServerNow() < mYearVipValidTime; }
  bool IsSuperBlueVip() const { return mIsSuperBlueVip && ServerNow() < mSuperVipValidTime; }
  bool IsCanBlueVipRenewal() const {
    constexpr int64_t threeDays = 259200;
    return mIsBlueVip && std::abs(mVipValidTime - ServerNow()) < threeDays;
  }

 private:
  static QQGameHallSDK& Hall() { return static_cast<QQGameHallSDK&>(*PlatformManager::activePlatform); }
  static void OpenHall(const std::string& param) {
    Host::OpenWebPage(Keys::Text("qq.hall") + "?appid=" + Keys::Text("qq.appId") + "&param=" + MUtils::UrlEncode(param));
  }

  void ParseArgs(const std::string& argument) {
    for (auto item : MUtils::Split(argument, ","))
      if (auto parts = MUtils::Split(item, "="); parts.size() > 1) mCmdLineArgs[std::string(parts[0])] = parts[1];
  }
  std::string GetValue(const std::string& name) const {
    auto at = mCmdLineArgs.find(name);
    return at == mCmdLineArgs.end() ? "" : at->second;
  }

  // The pages of the login centre that serve the hall want their values signed in their order.
  struct Field {
    const char* name;
    std::string value;
    bool isSigned = true;
  };
  std::string Address(const char* page, std::vector<Field> values) const {
    auto centre = RechargeManager::login();
    values.insert(values.begin(),
                  {{"passportId", centre.userId}, {"sdkToken", GetValue("Key")}, {"sdkAppId", Keys::Text("qq.appId")}});
    std::string address = Str(centre.server, page, '?'), proof;
    for (auto& field : values) {
      address += Str(field.name, '=', MUtils::UrlEncode(field.value), '&');
      if (field.isSigned) proof += field.value;
    }
    return address + "gameCode=" + Keys::gameCode + "&safeMd5=" + Keys::Sign(proof + Keys::gameCode);
  }
  void Ask(const std::string& address, std::function<void(const std::string&)> answered) {
    auto read = [answered](const Web::Reply& reply) {
      if (reply.error.empty()) answered(reply.body);
    };
    Web::Send({.url = address}, Bound(this, read));
  }

  // The blue diamond is the hall's membership.
  void SendBluevipInfoRequest(bool isRenewed) {
    Ask(Address("qqGameBlueVip.py", {{"pf", "qqgame"}, {"renewState", isRenewed ? "1" : "0"}}),
        [this](auto& reply) { ParseBlueVip(reply); });
  }
  void ParseBlueVip(const std::string& vipinfo) {
    auto record =
        nlohmann::json::parse(vipinfo.substr(std::min(vipinfo.find('{'), vipinfo.size())), nullptr, false);  // after a code
    if (!record.is_object()) return Log::Error("OnBluevipResponse resultStr = " + vipinfo);
    Guard("the hall's membership", [&] {
      mBlueVipLevel = record.value("blueVipLevel", 0);
      mIsBlueVip = record.value("isBlueVip", 0) != 0;
      mVipValidTime = record.value("vipValidTime", int64_t{0});
      mIsBlueYearVip = record.value("isBlueYearVip", 0) != 0;
      mYearVipValidTime = record.value("yearVipValidTime", int64_t{0});
      mIsSuperBlueVip = record.value("isSuperBlueVip", 0) != 0;
      mSuperVipValidTime = record.value("superVipValidTime", int64_t{0});
      mTimeDelta = record.value("serverTime", int64_t{0}) - MUtils::GetTimeStamp();
      MainCityUIPanel::RefreshOffers();
    });
  }
  int64_t ServerNow() const { return MUtils::GetTimeStamp() + mTimeDelta; }
  static void AskHowItWent() { OpenPanel(UIPanelDefine::RECHRGERESULTPANEL, true); }
  void GetToken(const std::string& action_id, const std::string& token_type,
                std::function<void(const std::string& token)> callback) {
    Ask(Address("qqGameToken.py", {{"serverId", std::to_string(Session::serverID)},
                                   {"pf", "qqgame"},
                                   {"discountid", action_id},
                                   {"tokentype", token_type}}),
        [=](auto& reply) {
          auto parts = MUtils::Split(reply, "&");
          constexpr int done = 20300;
          auto code = MUtils::Parse<int>(parts[0]);
          if (!code) return Log::Error("the hall's page for tokens answers without a code");
          if (code != done) return MUtils::ShowNoticeWithoutCancel(FaultOf(*code));
          if (parts.size() > 1 && !parts[1].empty()) callback(std::string(parts[1]));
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

  std::map<std::string, std::string> mCmdLineArgs;  // "Key" proves the player to the login centre
  int mBlueVipLevel = 0;
  bool mIsBlueVip = false, mIsBlueYearVip = false, mIsSuperBlueVip = false;
  // Seconds. mTimeDelta: how far the hall's clock is ahead.
  int64_t mVipValidTime = 0, mYearVipValidTime = 0, mSuperVipValidTime = 0, mTimeDelta = 0;
};
COMPONENT(QQGameHallSDK, BasePlatform);
CHANNEL(QQGameHallSDK, PlatformManager::PLATFORM_QQGAME_SDK);
