#pragma once
#include "net/updates.h"

// The bag in the server's messages.

enum class BagKind : int32_t { Equip, Fragment, Item };

// A stack of items, or of equipment fragments.
struct ItemBagInfo {
  int64_t key = 0;
  int32_t itemId = 0;  // a row of ItemTemplateVO, or of EquipTemplateVO for fragments
  int32_t count = 0;
  int64_t getTime = 0;
  UpdateKind statusType{};  // in an update
  Extension extension;
};
// A piece of equipment.
struct EquipBagInfo {
  int64_t key = 0;
  int32_t equipId = 0;
  int32_t lv = 0;
  int64_t heroKey = 0;  // the hero who wears it; 0: none
  int32_t price = 0;
  int32_t count = 0;
  Extension extension;
};
struct SellBagInfo {
  BagKind bagType{};
  int64_t key = 0;
  int32_t count = 0;
  Extension extension;
};

struct GC_Show_EquipBagInfo_List_Msg {
  static constexpr int16_t wireId = 10201;
  int32_t feedback = 0;
  BagKind bagType = BagKind::Equip;
  std::vector<EquipBagInfo> showEquipBagList;
  Extension extension;
};
struct GC_Show_ItemBagInfo_List_Msg {
  static constexpr int16_t wireId = 10202, answers[] = {10200};
  int32_t feedback = 0;
  BagKind bagType = BagKind::Item;
  std::vector<ItemBagInfo> showItemBagList;
  Extension extension;
};
struct GC_UpDate_EquipBagInfo_List_Msg {
  static constexpr int16_t wireId = 10205;
  int32_t feedback = 0;
  BagKind bagType = BagKind::Equip;
  UpdateKind statusType{};  // applies to all listed pieces
  std::vector<EquipBagInfo> updateEquipBagList;
  Extension extension;
};
struct GC_UpDate_ItemBagInfo_List_Msg {
  static constexpr int16_t wireId = 10206;
  int32_t feedback = 0;
  BagKind bagType = BagKind::Item;
  int32_t itemType = 0;  // the kind of the changed items, an EItemType
  int32_t itemId = 0;
  int32_t itemNum = 0;
  std::vector<ItemBagInfo> updateItemBagList;
  Extension extension;
};
struct GC_Compose_BagInfo_Msg {
  static constexpr int16_t wireId = 10209;
  int32_t feedback = 0;
  int32_t itemId = 0;  // the piece that was made
  Extension extension;
};
struct GC_UseItem_GiveItem_Msg {
  static constexpr int16_t wireId = 10211;
  int32_t feedback = 0;
  int32_t code = 0;  // 1: given
  Extension extension;
};
