#pragma once
#include "hero/hero_data_center.h"
#include "player/bag_data_center.h"

// What the bag shows as one thing: a stack of items, or of hero fragments.
struct BagEntry {
  RewardSlot thing;  // its kind, id and number
  int64_t key = 0;
  Row<ItemTemplateVO> item;  // one of these
  Row<HeroFragmentTemplateVO> fragments;

  BagEntry() = default;
  explicit BagEntry(const ItemDataInfo& stack);
  explicit BagEntry(const HeroDebrisData& stack);

  // How many heroes the fragments make.
  int Heroes() const { return fragments && fragments->synthesis > 0 ? thing.count / fragments->synthesis : 0; }
  bool CanUse() const { return item ? item->use != 0 : Heroes() > 0; }
  bool CanSell() const { return item && item->isSale != 0; }

  // Uses one or composes a hero at once, asks how many, or opens the screen where it is used.
  void Use() const;
  void Use(int count) const;
};
