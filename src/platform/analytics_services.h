#pragma once
#include <string>

#include "core/keys.h"
#include "staticdata/commerce/products.h"

// Four services for statistics. Nothing is sent to them; core/analytics.h reports what is counted.
#define SENDS_NOTHING(operation) \
  template <class... A>          \
  static void operation(const A&...) {}

class DataEyeUtil {
 public:
  static constexpr const char* DATAEYE_SDK_JAVA_CLASS = "com.calderwyn.qmvd.DataEyeUtil";
  static DataEyeUtil& GetInstance() {
    static DataEyeUtil one;
    return one;
  }
  std::string orderId, productId, currencyType = "CNY", zhifuType = "UNKNOW";
  double currencyAmount = 0;
  Row<ChargeTemplateVO> chargeTemp;

  SENDS_NOTHING(DataEyeInit)
  SENDS_NOTHING(DataEyeLogin)
  SENDS_NOTHING(DataEyeLogout)
  SENDS_NOTHING(DataEyeRoleGameServer)
  SENDS_NOTHING(DataEyeRoleLeve)
  SENDS_NOTHING(DataEyeLevelBegin)
  SENDS_NOTHING(DataEyeLevelComplete)
  SENDS_NOTHING(DataEyeLevelFail)
  SENDS_NOTHING(DataEyeTaskComplete)
  SENDS_NOTHING(DataEyeItemBuy)
  SENDS_NOTHING(DataEyeItemGet)
  SENDS_NOTHING(DataEyeItemConsume)
  SENDS_NOTHING(DataEyeSetCoin)
  SENDS_NOTHING(DataEyeCoinNum)
  SENDS_NOTHING(DataEyeCoinGain)
  SENDS_NOTHING(DataEyeCoinLost)
  SENDS_NOTHING(DataEyeRecordPay)
  SENDS_NOTHING(DataEyePay)
  SENDS_NOTHING(DataEyeRecordCharge)
};

class ReyunUtil {
 public:
  static constexpr const char* CREATE_ROLE_EVENT = "create_role";
  static std::string IOS_APP_KEY() { return Keys::Text("reyun.appKey"); }
  SENDS_NOTHING(Init)
  SENDS_NOTHING(RegisterAccount)
  SENDS_NOTHING(LoginAccount)
  SENDS_NOTHING(CreateRole)
  SENDS_NOTHING(StartPayment)
  SENDS_NOTHING(ExitSDK)
};

class AdjustUtil {
 public:
  static constexpr const char *ADJUST_SDK_JAVA_CLASS = "com.calderwyn.pranic.TerranoApplication", *Login = "af_login",
                              *Purchase = "af_purchase", *ReachLevel = "af_level_achieved", *GuideOver = "af_tutorial_completion",
                              *OpenApp = "af_openApp", *Registration = "", *reachLv10 = "", *reachLv20 = "";
  static AdjustUtil& GetInstance() {
    static AdjustUtil one;
    return one;
  }
  std::string EvtName, OrderId, unit = "USD";
  float Amount = 0;

  SENDS_NOTHING(TrackEvent)
  SENDS_NOTHING(SaveRevenue)
  SENDS_NOTHING(TrackRevenue)
  static void RoleLvUp(int pre, int cur) {
    if (pre <= 9 && cur > 9) TrackEvent(reachLv10);
    if (pre <= 19 && cur > 19) TrackEvent(reachLv20);
  }
};

class AdWordsUtil {
 public:
  static constexpr const char* ADWORDS_SDK_JAVA_CLASS = "com.calderwyn.kelvz.AdWordsUtil";
  static AdWordsUtil& GetInstance() {
    static AdWordsUtil one;
    return one;
  }
  SENDS_NOTHING(AdWordsPayTrack)
};
#undef SENDS_NOTHING
