#pragma once
#include "player/ids.h"
#include "ui/panel.h"

// The tabs of the screen that holds most shops.
enum class CombineShopType {
  Arena,
  Mystery,
  Club,
  Contest,
  Dice,
  Roulette,
  Mine,
  Exploits,
  LadderMedals,
  Altar,
  VipGifts,
  Season,
  AllStar,
  SoulGems
};
inline void OpenShop(CombineShopType shop) {
  UIPanelManagerLocal::instance->OpenPanel(UIPanelDefine::CombineShopPanel, Args::Of(static_cast<int>(shop)));
}
