#include "commerce/gifts/gift_bag.h"

#include "staticdata/commerce/gifts.h"
#include "staticdata/gear/items.h"

Rewards InGiftBag(int item) {
  auto row = item > 0 ? ItemTemplateVODataCenter::GetTemplateVO(item, true) : nullptr;
  auto gift = row && row->useID > 0 ? giftTemplateVODataCenter::GetTemplateVO(row->useID, true) : nullptr;
  return gift ? Rewards(gift->contents) : Rewards();
}
