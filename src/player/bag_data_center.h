#pragma once
#include "core/per_player.h"
#include "net/asked.h"
#include "player/bag_records.h"
#include "staticdata/gear/equipment.h"
#include "staticdata/gear/items.h"

// The items, equipment and equipment fragments that the player owns, as the game server last told them. Only the replies'
// handlers change them.

struct ItemDataInfo {
  ItemBagInfo itemBagInfo;
  Row<ItemTemplateVO> itemTemplateVO;  // empty if the tables don't know the item

  explicit ItemDataInfo(ItemBagInfo told);
  int64_t Key() const { return itemBagInfo.key; }
  int64_t GoesBadAt() const;  // the server time at which it expires; 0: never
  bool IsGiftToOpen() const;  // a gift that can be opened and hasn't expired
};
struct FragmentDataInfo {
  ItemBagInfo fragmentBagInfo;
  Row<EquipTemplateVO> fragmentTemplateVO;  // empty if the tables don't know it

  explicit FragmentDataInfo(ItemBagInfo told);
  int64_t Key() const { return fragmentBagInfo.key; }
  bool CouldCompose() const { return fragmentTemplateVO && fragmentBagInfo.count >= fragmentTemplateVO->stack; }
};
struct EquipDataInfo {
  EquipBagInfo equipBagInfo;
  Row<EquipTemplateVO> equipTemplateVO;  // never empty

  explicit EquipDataInfo(EquipBagInfo told);
  // Some servers give several equal pieces one key. Together with the hero who wears it the key is unique.
  std::pair<int64_t, int64_t> Key() const { return {equipBagInfo.key, equipBagInfo.heroKey}; }
  bool IsWorn() const { return equipBagInfo.heroKey != 0; }
  int GetEquipPower() const { return equipTemplateVO->Power(equipBagInfo.lv); }
};

namespace BagDataCenter {
using ItemList = std::vector<Ptr<ItemDataInfo>>;
using FragmentList = std::vector<Ptr<FragmentDataInfo>>;
using EquipList = std::vector<Ptr<EquipDataInfo>>;

struct Bag {
  ItemList itemSlotInBag;
  FragmentList fragmentSlotInBag;
  EquipList equipSlotInBag;
  Asked heroGiftBag;                // the request to open a gift with heroes, who are presented like recruited ones
  int64_t equipmentChangedKey = 0;  // key of the piece whose level the player is raising
};
extern PerPlayer<Bag> bag;
// Called when that piece has changed. The equipment screens set it.
using EquipmentChanged = void (*)(const EquipBagInfo& before, const EquipBagInfo& after);
inline EquipmentChanged OnEquipmentEnhanceValueChanged = [](auto&, auto&) {};

// Convert the server's records. For equipment that the tables don't know the result is null.
Ptr<ItemDataInfo> TurnItemDataType(const ItemBagInfo& told);
Ptr<FragmentDataInfo> TurnFragmentDataType(const ItemBagInfo& told);
Ptr<EquipDataInfo> TurnEquipDataType(const EquipBagInfo& told);

void ReceiveItemOrFragmentInBag(const GC_Show_ItemBagInfo_List_Msg& message);
void ReceiveItemInBag(const GC_Show_ItemBagInfo_List_Msg& message);
void ReceiveFragmentInBag(const GC_Show_ItemBagInfo_List_Msg& message);
void ReceiveEquipInBag(const GC_Show_EquipBagInfo_List_Msg& message);
void UpdateItemOrFragmentInBag(const GC_UpDate_ItemBagInfo_List_Msg& message);
void UpdateItemInBag(const GC_UpDate_ItemBagInfo_List_Msg& message);
void UpdateFragmentInBag(const GC_UpDate_ItemBagInfo_List_Msg& message);
void UpdateEquipInBag(const GC_UpDate_EquipBagInfo_List_Msg& message);

inline const ItemList& GetItemsInBag() { return bag->itemSlotInBag; }
ItemList GetItemByType(int itemType);
ItemList GetGiftsToOpen();
Ptr<ItemDataInfo> GetItemByID(int id);  // the first stack of the item
int64_t GetItemNumByID(int id);         // in all stacks
inline int64_t GetItemNumLongByID(int id) { return GetItemNumByID(id); }
inline bool CheckItemIsEnough(int itemId, int64_t num) { return GetItemNumByID(itemId) >= num; }

inline const FragmentList& GetFragmentInBag() { return bag->fragmentSlotInBag; }
Ptr<FragmentDataInfo> GetFragmentDataByID(int id);
int GetFragmentDataCountByID(int id);

inline const EquipList& GetEquipsInBag() { return bag->equipSlotInBag; }
EquipList GetEquipsInBag(EmEquipPosition pos);       // worn pieces too
EquipList GetEquipsInBagByPos(EmEquipPosition pos);  // pieces for this place that no hero wears
EquipList GetEquipsNotInHero();
Ptr<EquipDataInfo> GetEquipByKey(int64_t key);
int GetEquipNumById(int id);
int GetEquipNumByIdNotInHero(int id);
int GetEquipCountNotInHero(int id);  // the same, for servers that put several pieces into one record
Ptr<EquipDataInfo> GetEquipsInHeroPosition(EmEquipPosition pos, int64_t heroKey);
std::array<Ptr<EquipDataInfo>, 4> GetEquipsOnHero(int64_t heroKey);  // weapon, hat, armour, shoes
// Pieces that no hero wears and that are better than the hero's own piece for this place.
EquipList GetStrongEquipsInHeroPosition(EmEquipPosition pos, int64_t heroKey);
}  // namespace BagDataCenter
