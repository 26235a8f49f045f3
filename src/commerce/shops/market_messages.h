#pragma once
#include "net/messages.h"

// Shops with changing offers: the mystery shop, the black market and the special prices.

// An offer; its row is in the shop's own table.
struct MysteryShopInfo {
  int32_t shopId = 0;
  int32_t isBuy = 0;  // above 0: the player has bought it
  Extension extension;
};
struct GC_Show_MysteryShop_Msg {
  static constexpr int16_t wireId = 12102, answers[] = {12100, 12101};
  int32_t feedback = 0;
  int32_t refreshTimes = 0;  // refreshes that are left today; the first freeRefreshTimes are free
  int32_t freeRefreshTimes = 0;
  int64_t freecdTime = 0;  // ms until the next free refresh
  Extension extension;
};
struct GC_MysteryShop_List_Msg {
  static constexpr int16_t wireId = 12103, answers[] = {12100, 12101};
  int32_t feedback = 0;
  std::vector<MysteryShopInfo> MysteryShopInfoList;
  Extension extension;
};
struct GC_Buy_MysteryShop_Msg {
  static constexpr int16_t wireId = 12105;
  int32_t feedback = 0;
  int32_t shopid = 0;
  Extension extension;
};
class MysteryShopCGMessage : CGMessage {
 public:
  static constexpr Request<12100> CG_Show_MysteryShop{};
  static constexpr Request<12101> CG_Refresh_MysteryShop{};
  static constexpr Request<12104, int32_t> CG_Buy_MysteryShop{"shopId"};
};

struct GC_Show_BlackMarketeer_Msg {
  static constexpr int16_t wireId = 12108, answers[] = {12106, 12107};
  int32_t feedback = 0;
  int32_t refreshTimes = 0;
  int32_t freeRefreshTimes = 0;
  int64_t freecdTime = 0;
  uint8_t blackMarketeerResident = 0;  // not 0: the black market stays open
  int64_t blackMarketeercdTime = 0;    // ms until it closes
  Extension extension;
};
struct GC_BlackMarketeer_List_Msg {
  static constexpr int16_t wireId = 12109, answers[] = {12106, 12107};
  int32_t feedback = 0;
  std::vector<MysteryShopInfo> BlackMarketeerInfoList;
  Extension extension;
};
struct GC_Buy_BlackMarketeer_Msg {
  static constexpr int16_t wireId = 12111;
  int32_t feedback = 0;
  int32_t shopid = 0;
  Extension extension;
};
class BlackMarketeerCGMessage : CGMessage {
 public:
  static constexpr Request<12106> CG_Show_BlackMarketeer{};
  static constexpr Request<12107> CG_Refresh_BlackMarketeer{};
  static constexpr Request<12110, int32_t> CG_Buy_BlackMarketeer{"shopId"};
};

// An offer at a special price; its row is in OnSaleShopTemplateVO.
struct SpecialPriceShopInfo {
  int32_t shopId = 0;
  int32_t isBuy = 0;
  int32_t count = 0;  // stock left for all players
  Extension extension;
};
struct GC_Show_SpecialPriceShop_Msg {
  static constexpr int16_t wireId = 13302, answers[] = {13300, 13301};
  int32_t feedback = 0;
  int32_t shopType = 0;
  int64_t reFreshcdTime = 0;  // ms until the offers change
  std::vector<SpecialPriceShopInfo> specialPriceShopInfoList;
  Extension extension;
};
struct GC_Buy_SpecialPriceShop_Msg {
  static constexpr int16_t wireId = 13304;
  int32_t feedback = 0;
  int32_t shopType = 0;
  SpecialPriceShopInfo specialPriceShopInfo;
  Extension extension;
};
class SpecialPriceShopCGMessage : CGMessage {
 public:
  static constexpr Request<13300, int32_t> CG_Show_SpecialPriceShop{"shopType"};
  static constexpr Request<13301, int32_t> CG_Refresh_SpecialPriceShop{"shopType"};
  static constexpr Request<13303, int32_t, int32_t> CG_Buy_SpecialPriceShop{"shopId", "shopType"};
};
Ptr<GC_Show_SpecialPriceShop_Msg> NewestSpecialPrices(int shopType);  // null until the server has sent them
