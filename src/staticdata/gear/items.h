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
  int uppicture = 0;  // a small picture drawn over the icon
  int isAdd = 0;
  int addMax = 0;
  int batchUse = 0;  // 1: several can be used at once, at most openItemNub
  int use = 0;       // 1: can be used
  int useID = 0;     // what using it gives or opens: the id of the gift in a bag, or of a portrait
  int trait = 0;     // the quality
  int isSale = 0;
  int recyclingPrice = 0;
  int moneyType = 0;
  int cost = 0;
  int shopModel = 0;
  int purchaseQuantity = 0;
  int lasttime = 0;  // the time after which the item expires
  // The panel that opens when the item is used, optionally with a number after a comma; empty: the server uses the item.
  std::string usePanel;
  int usePanelID = 0;  // the function that must be open to use it
  int statistics = 0;
  int uselevel = 0;
  int isGold = 0;          // 1: shown in a gold frame
  int isDistribution = 0;  // 1: the club's leader can give it to members
  int sort = 0;            // sorting number in the bag; items with the same number are sorted by id
  int synthetic = 0;       // number needed for one synthesis
  int syntheticID = 0;
  int itemWay = 0;  // 2: distributed by the list of the club war
  int itemUseNub = 0;
  int openItemNub = 0;
  int isOpen = 0;
  int displayBackpack = 0;
  int starLvl = 0;
};
using ItemTemplateVODataCenter = StaticTable<ItemTemplateVO>;

// Something that the player has an amount of, such as silver. ID is its EItemType.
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

// An item that shortens a waiting time. ID is the item's id.
struct limitItemTemplateVO {
  int ID = 0;
  int Name = 0;  // the time as the icon shows it
  std::string chName;
  int maxRewards = 0;
  std::string itemType;
};
using limitItemTemplateVODataCenter = StaticTable<limitItemTemplateVO>;

// An item that a library offers.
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

// A fragment that can be exchanged for the fragments of many heroes.
struct UniversalFragmentTemplateVO {
  int ID = 0;
  int star = 0;
  int universalFragmentID = 0;  // the item's id
  int isGold = 0;               // for heroes whose `reincarnation` has this value
  TextKey explainID;
};
using UniversalFragmentTemplateVODataCenter = StaticTable<UniversalFragmentTemplateVO>;
