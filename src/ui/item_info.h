#pragma once
#include <cstdint>
#include <string>

// An entry of the lists in which the player picks heroes, items or gear.
struct ItemInfo {
  enum HeroType { HeroNone, Formation, UnSplit, Stationed, Locked, UnOpen, UnUse };  // why a hero can't be picked
  enum EquipType { EquipNone, Equip, Ornament };
  enum ShowType { ST_None, ST_Job, ST_Camp, ST_All };  // the marks on a hero
  enum StanceType { StanceNone, BossStance, HeroStance, HeroListStance };

  int64_t key = 0;
  int itemType = 0;  // an EItemType
  int itemId = 0;
  int count = 0;
  int itemLv = 0;
  int heroQuality = 0;
  int64_t sortValue = 0;
  bool isCheck = false;
  std::string checkMarkSpriteName;
  bool canBeCompoundMaterial = false;
  int compoundMaterialIndex = -1;
  int maxCount = 0;
  int grade = 0;
  bool isGrey = false;
  ShowType showType = ST_Camp;
  bool isGoldPurpleHero = false;
  bool isOnFormation = false;
  std::string customTips, customLockTips;
  bool instantTween = false;
  bool ignoreLock = false;
  int64_t tavernQuestId = 0;
  HeroType heroType = HeroNone;
  EquipType equipType = EquipNone;
  StanceType stanceType = StanceNone;
  int64_t heroKey = 0;

  void SetEmpty() {  // makes this an empty slot of the same kind
    key = heroKey = tavernQuestId = 0;
    itemId = count = itemLv = maxCount = grade = 0;
    isCheck = isGrey = isGoldPurpleHero = canBeCompoundMaterial = false;
    instantTween = true;
    checkMarkSpriteName.clear();
    compoundMaterialIndex = -1;
  }
  bool operator<(const ItemInfo& other) const { return sortValue < other.sortValue; }
};
