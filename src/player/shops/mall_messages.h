#pragma once
#include "net/messages.h"

// How a good of a shop stands for the player.
struct MallInfo {
  int32_t shopId = 0;             // its row of PvPshopTemplateVO
  int32_t mallType = 0;           // the shop
  int32_t buyCount = 0;           // purchases that count against the limit,
  int32_t incrementBuyCount = 0;  // and those that raise the price
  int32_t isHotSale = 0;
  int32_t isDiscount = 0;
  int32_t discount = 0;  // the part of the price to pay, of 10000
  Extension extension;
};
// When a shop begins anew.
struct MallEndTimeBean {
  int32_t shopId = 0;
  Countdown endTime;
  Extension extension;
};
struct GC_Show_Mall_List_Msg {
  int32_t feedback = 0;
  std::vector<MallInfo> mallInfoList;
  std::vector<MallEndTimeBean> mallEndTimeBeanList;
  Extension extension;
};
struct GC_Buy_Mall_Msg {
  int32_t feedback = 0;
  MallInfo mallInfo;
  Extension extension;
};

class MallCGMessage : CGMessage {
 public:
  static Asked CG_Buy_Mall(int32_t mallType, int32_t shopId, int32_t count, bool needWait);
  static Asked CG_Request_Mall_List(bool needWait);
};
