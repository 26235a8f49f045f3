#include "commerce/gifts/gift_bag.h"

#include "staticdata/commerce/gifts.h"
#include "staticdata/gear/items.h"

Rewards InGiftBag(int item) {
  auto row = item > 0 ? ItemTemplateVODataCenter::GetTemplateVO(item, true) : nullptr;
  auto gift = row ? giftTemplateVODataCenter::GetTemplateVO(row->useID, row->useID > 0) : nullptr;
  Rewards shown = gift ? Rewards(gift->contents) : Rewards();
  constexpr size_t most = 10;
  if (shown.size() > most) shown.resize(most);
  return shown;
}
