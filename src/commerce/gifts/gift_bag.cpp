/*
 * Looks up the item, then the gift named by its useID, and returns at most giftTemplateVO::seen
 * entries.
 */
#include "commerce/gifts/gift_bag.h"

#include "staticdata/commerce/gifts.h"
#include "staticdata/gear/items.h"

Rewards InGiftBag(int item) {
  auto row = item > 0 ? ItemTemplateVODataCenter::GetTemplateVO(item, true) : nullptr;
  auto gift = row ? giftTemplateVODataCenter::GetTemplateVO(row->useID, row->useID > 0) : nullptr;
  return gift ? Rewards(gift->contents | std::views::take(giftTemplateVO::seen)) : Rewards();
}
