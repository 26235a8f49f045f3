#pragma once
#include "player/ids.h"
#include "ui/panel.h"

// The tabs of the panel that combines most shops.
enum class CombineShopType {
  ARENASHOP,
  MYSTERSHOP,
  CLUBSHOP,
  COMPETITIONSHOP,
  SHAKEDICESHOP,
  ROULETTESHOP,
  MINESHOP,
  WUEXPLOITSHOP,
  LADDERMEDALSHOP,
  ALTARSHOP,
  VIPGIFTSHOP,
  ARENANEWSHOP,
  ALLSTARSHOP,
  YUHUNSHOP
};
enum CombineShopMysteryType { MYSTERY, BLACKMARKET };  // the pages of the mystery shop
inline void OpenShop(CombineShopType shop) { OpenPanel(UIPanelDefine::CombineShopPanel, static_cast<int>(shop)); }
