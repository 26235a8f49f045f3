#pragma once
#include "net/messages.h"

// The shops whose range changes: the mystery shop, the black market and the special prices.

// An offer; its row is in the shop's own table.
struct MysteryShopInfo {
  int32_t shopId = 0;
  int32_t isBuy = 0;  // above 0: the player has bought it
  Extension extension;
};
struct GC_Show_MysteryShop_Msg {
  int32_t feedback = 0;
  int32_t refreshTimes = 0;  // left today, and how many of them cost nothing
  int32_t freeRefreshTimes = 0;
  int64_t freecdTime = 0;  // ms to the next free one
  Extension extension;
};
struct GC_MysteryShop_List_Msg {
  int32_t feedback = 0;
  std::vector<MysteryShopInfo> MysteryShopInfoList;
  Extension extension;
};
struct GC_Buy_MysteryShop_Msg {
  int32_t feedback = 0;
  int32_t shopid = 0;
  Extension extension;
};
class MysteryShopCGMessage : CGMessage {
 public:
  static Asked CG_Show_MysteryShop(bool needWait);
  static Asked CG_Refresh_MysteryShop(bool needWait);
  static Asked CG_Buy_MysteryShop(int32_t shopId, bool needWait);
};

struct GC_Show_BlackMarketeer_Msg {
  int32_t feedback = 0;
  int32_t refreshTimes = 0;
  int32_t freeRefreshTimes = 0;
  int64_t freecdTime = 0;
  uint8_t blackMarketeerResident = 0;  // not 0: it stays
  int64_t blackMarketeercdTime = 0;    // ms until it closes
  Extension extension;
};
struct GC_BlackMarketeer_List_Msg {
  int32_t feedback = 0;
  std::vector<MysteryShopInfo> BlackMarketeerInfoList;
  Extension extension;
};
struct GC_Buy_BlackMarketeer_Msg {
  int32_t feedback = 0;
  int32_t shopid = 0;
  Extension extension;
};
class BlackMarketeerCGMessage : CGMessage {
 public:
  static Asked CG_Show_BlackMarketeer(bool needWait);
  static Asked CG_Refresh_BlackMarketeer(bool needWait);
  static Asked CG_Buy_BlackMarketeer(int32_t shopId, bool needWait);
};

// An offer at a special price; its row is in OnSaleShopTemplateVO.
struct SpecialPriceShopInfo {
  int32_t shopId = 0;
  int32_t isBuy = 0;
  int32_t count = 0;  // left for everybody
  Extension extension;
};
struct GC_Show_SpecialPriceShop_Msg {
  int32_t feedback = 0;
  int32_t shopType = 0;
  int64_t reFreshcdTime = 0;  // ms until the offers change
  std::vector<SpecialPriceShopInfo> specialPriceShopInfoList;
  Extension extension;
};
struct GC_Buy_SpecialPriceShop_Msg {
  int32_t feedback = 0;
  int32_t shopType = 0;
  SpecialPriceShopInfo specialPriceShopInfo;
  Extension extension;
};
class SpecialPriceShopCGMessage : CGMessage {
 public:
  static Asked CG_Show_SpecialPriceShop(int32_t shopType, bool needWait);
  static Asked CG_Refresh_SpecialPriceShop(int32_t shopType, bool needWait);
  static Asked CG_Buy_SpecialPriceShop(int32_t shopId, int32_t shopType, bool needWait);
};
