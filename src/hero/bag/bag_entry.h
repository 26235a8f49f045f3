#pragma once
#include "hero/hero_data_center.h"
#include "player/bag_data_center.h"
#include "ui/rewards.h"

namespace BagDataCenter {
Ptr<EquipDataInfo> GetEquipByKey(std::pair<int64_t, int64_t> key);  // the key of the piece, and that of its wearer
}  // namespace BagDataCenter

// What the bag shows as one thing: a stack of items or fragments, or a piece of equipment.
struct BagEntry {
  RewardSlot thing;  // the entry's kind, id and number
  int64_t key = 0, heroKey = 0;
  int64_t goesBadAt = 0;     // 0: never
  Row<ItemTemplateVO> item;  // one of these three is set
  Row<HeroFragmentTemplateVO> fragments;
  Row<EquipTemplateVO> equip;  // also set for fragments that make a piece
  // The icon of a thing that has none of these rows, such as an artifact.
  std::optional<CommonItemInfoBundle> looks;
  int level = 0, refineLevel = 0;
  int price = 0;  // the server's price of a piece of equipment
  bool isToBeRaised = false;
  bool isGiftToOpen = false;
  bool isToBeSold = false;  // whether the player has chosen it to be sold with others

  BagEntry() = default;
  explicit BagEntry(const ItemDataInfo& stack);
  explicit BagEntry(const HeroDebrisData& stack);
  explicit BagEntry(const EquipDataInfo& piece);
  explicit BagEntry(const FragmentDataInfo& stack);

  explicit operator bool() const { return item || fragments || equip; }
  bool IsSame(const BagEntry& other) const {  // whatever its count is
    return key == other.key && thing.kind == other.thing.kind && thing.id == other.thing.id;
  }
  bool IsPiece() const { return equip && !IsFragment(); }
  BagEntry Now() const;              // as it lies in the bag; nothing when it is gone
  Ptr<EquipDataInfo> Piece() const;  // null if it isn't equipment
  bool IsFragment() const { return fragments || (equip && equip->fragment == 0); }
  int Needed() const;  // fragments for a hero or a piece; 0: it composes nothing
  // How many heroes or pieces the fragments make. If no number is needed, each fragment makes a piece.
  int Makes() const { return Needed() > 0 ? thing.count / Needed() : equip && IsFragment() ? thing.count : 0; }
  bool CanUse() const { return item ? item->use != 0 : Makes() > 0; }
  bool CanSell() const { return item ? item->isSale != 0 : equip && !IsFragment() && equip->sell > 0; }
  int Price() const;           // the price of a single one
  std::string Growth() const;  // "Lv.3 +1"; empty for a piece that was never raised

  // Uses one or composes something at once, asks how many, or opens the screen where it is used.
  void Use() const;
  void Use(int count) const;
  void Sell(int count) const;
};
