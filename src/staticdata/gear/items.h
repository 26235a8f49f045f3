#pragma once
#include "staticdata/shared/reward.h"

// An item of the bag.
struct ItemTemplateVO {
  int itmeID = 0;
  std::string name;
  TextKey nameID;
  std::string display;
  TextKey displayID;  // the description
  EItemType type{};
  int piture = 0;
  int uppicture = 0;  // drawn over the icon
  int isAdd = 0;
  int addMax = 0;
  int batchUse = 0;  // 1: several can be used at once, up to openItemNub
  int use = 0;       // 1: has a use
  int useID = 0;     // what the use is about: the gift in a pack, the picture of a head
  int trait = 0;     // the quality
  int isSale = 0;
  int recyclingPrice = 0;
  int moneyType = 0;
  int cost = 0;
  int shopModel = 0;
  int purchaseQuantity = 0;
  int lasttime = 0;      // how long a timed item lasts
  std::string usePanel;  // the panel that the use opens, with a number for it after a comma; without one the server uses the item
  int usePanelID = 0;    // the function that must be open for that
  int statistics = 0;
  int uselevel = 0;
  int isGold = 0;          // 1: a gold frame
  int isDistribution = 0;  // 1: the club's leader can hand it out
  int sort = 0;            // the order in the bag, then by id
  int synthetic = 0;       // how many a synthesis takes
  int syntheticID = 0;
  int itemWay = 0;  // 2: handed out by the club war's list
  int itemUseNub = 0;
  int openItemNub = 0;
  int isOpen = 0;
  int displayBackpack = 0;
  int starLvl = 0;
};
using ItemTemplateVODataCenter = StaticTable<ItemTemplateVO>;

// An amount that the player has, by its kind (EItemType).
struct coinTemplateVO {
  int ID = 0;
  std::string name;
  TextKey nameID;
  std::string type;
  TextKey typeID;  // the description
  int piture = 0;
  int trait = 0;
};
using coinTemplateVODataCenter = StaticTable<coinTemplateVO>;

// An item that passes some time, by the item's id.
struct limitItemTemplateVO {
  int ID = 0;
  int Name = 0;  // how much time, as the icon shows it
  std::string chName;
  int maxRewards = 0;
  std::string itemType;
};
using limitItemTemplateVODataCenter = StaticTable<limitItemTemplateVO>;

// One of the things that a library offers.
struct ItemLibraryTemplateVO {
  int ID = 0;
  int libraryID = 0;
  Columns<RewardSlot, "itemType", "itemID", "itemNum"> item;
  int weight = 0;
  int isRecommend = 0;
  int message = 0;
  int isImportant = 0;
};
using ItemLibraryTemplateVODataCenter = StaticTable<ItemLibraryTemplateVO>;

// The fragment that can be exchanged for those of many heroes.
struct UniversalFragmentTemplateVO {
  int ID = 0;
  int star = 0;
  int universalFragmentID = 0;  // the item
  int isGold = 0;               // of heroes whose `reincarnation` is this
  TextKey explainID;
};
using UniversalFragmentTemplateVODataCenter = StaticTable<UniversalFragmentTemplateVO>;
