#pragma once
#include "net/messages.h"

// The player's purchases of one offer in a shop.
struct MallInfo {
  int32_t shopId = 0;             // a row of PvPshopTemplateVO
  int32_t mallType = 0;           // the shop's type
  int32_t buyCount = 0;           // purchases that count towards the limit
  int32_t incrementBuyCount = 0;  // purchases that raise the price
  int32_t isHotSale = 0;
  int32_t isDiscount = 0;
  int32_t discount = 0;  // the percentage to pay, in hundredths of a percent
  Extension extension;
};
// The time until a shop's limits are reset.
struct MallEndTimeBean {
  int32_t shopId = 0;
  Countdown endTime;
  Extension extension;
};
struct GC_Show_Mall_List_Msg {
  static constexpr int16_t wireId = 11800, answers[] = {11803};
  int32_t feedback = 0;
  std::vector<MallInfo> mallInfoList;
  std::vector<MallEndTimeBean> mallEndTimeBeanList;
  Extension extension;
};
struct GC_Buy_Mall_Msg {
  static constexpr int16_t wireId = 11802;
  int32_t feedback = 0;
  MallInfo mallInfo;
  Extension extension;
};
using GC_War_BlackMarketeer_Msg = BareReply<12112>;  // sent when a fight has opened the black market

class MallCGMessage : CGMessage {
 public:
  static constexpr Request<11801, int32_t, int32_t, int32_t> CG_Buy_Mall{"mallType", "shopId", "count"};
  static constexpr Request<11803> CG_Request_Mall_List{};
};
