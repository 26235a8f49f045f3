#pragma once
#include "hero/hero_data_center.h"
#include "player/bag_data_center.h"
#include "ui/rewards.h"

namespace BagDataCenter {
Ptr<EquipDataInfo> GetEquipByKey(std::pair<int64_t, int64_t> key);  // also of who wears it
}  // namespace BagDataCenter

// What the bag shows as one thing: a stack of items or fragments, or a piece of equipment.
struct BagEntry {
  RewardSlot thing;  // the entry's kind, id and number
  int64_t key = 0, heroKey = 0;
  int64_t goesBadAt = 0;     // 0: never
  Row<ItemTemplateVO> item;  // one of these
  Row<HeroFragmentTemplateVO> fragments;
  Row<EquipTemplateVO> equip;  // also of the fragments that compose one
  // Of a piece that grows by itself.
  std::optional<CommonItemInfoBundle> looks;
  int level = 0, refineLevel = 0;
  int price = 0;  // as the server says
  bool isToBeRaised = false;
  bool isGiftToOpen = false;
  bool isToBeSold = false;  // whether the player has chosen it to be sold with others

  BagEntry() = default;
  explicit BagEntry(const ItemDataInfo& stack);
  explicit BagEntry(const HeroDebrisData& stack);
  explicit BagEntry(const EquipDataInfo& piece);
  explicit BagEntry(const FragmentDataInfo& stack);

  explicit operator bool() const { return item || fragments || equip; }
  bool IsSame(const BagEntry& other) const {  // however many are left of it
    return key == other.key && thing.kind == other.thing.kind && thing.id == other.thing.id;
  }
  bool IsPiece() const { return equip && !IsFragment(); }
  BagEntry Now() const;              // as it lies in the bag; nothing when it is gone
  Ptr<EquipDataInfo> Piece() const;  // of equipment
  bool IsFragment() const { return fragments || (equip && equip->fragment == 0); }
  int Needed() const;  // fragments for a hero or a piece; 0: it composes nothing
  // A piece that needs none can always be made.
  int Makes() const { return Needed() > 0 ? thing.count / Needed() : equip && IsFragment() ? thing.count : 0; }
  bool CanUse() const { return item ? item->use != 0 : Makes() > 0; }
  bool CanSell() const { return item ? item->isSale != 0 : equip && !IsFragment() && equip->sell > 0; }
  int Price() const;           // the price of a single one
  std::string Growth() const;  // "Lv.3 +1", which tells alike pieces apart; nothing for one that is as it was made

  // Uses one or composes something at once, asks how many, or opens the screen where it is used.
  void Use() const;
  void Use(int count) const;
  void Sell(int count) const;
};
