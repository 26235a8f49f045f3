#pragma once
#include "staticdata/shared/reward.h"

// The mining map that players share. A mine has a main slot and some at its side.

// A page of the map.
struct MineralMapTemplateVO {
  int ID = 0;
  int phaseID = 0;
  int type = 0;  // 2: the player may have its mines changed
  int count = 0;
  std::string mineralIdArray, mineralPosArray;
  int mapID = 0;      // the page's number, from 1
  int mapName = 0;    // texture
  int mapEffect = 0;  // which of the panel's, from 1
};
using MineralMapTemplateVODataCenter = StaticTable<MineralMapTemplateVO>;

// A kind of mine.
struct MineralTemplateVO {
  int ID = 0;
  int mineralType = 0;  // 3: special, can't be grabbed
  int mineralTier = 0;
  TextKey mineralName;
  int productMaxTime = 0;
  int initRobot = 0, idleRobot = 0, idleTime = 0;
  int prop = 0;
  std::string robotIdArray;
  int mineralRewardId = 0;  // what the main slot brings: MineralRewardItemTemplateVO
  int accessoryMineralCount = 0;
  int accessoryMineralIRewardId = 0;  // what one at the side brings
  std::vector<int> buffArray;
  int mineralIcon = 0;
  int iconSize = 0;  // ten-thousandths
  std::string chmineralName;
};
using MineralTemplateVODataCenter = StaticTable<MineralTemplateVO>;

// What a slot brings each time.
struct MineralRewardItemTemplateVO {
  int id = 0;
  int rewardTime = 0;  // ms
  int rewardItemArray = 0;
  int clientDisplay = 0;  // how much
};
using MineralRewardItemTemplateVODataCenter = StaticTable<MineralRewardItemTemplateVO>;

// What a mine carries, by MineralBuffTemplateVO::buffType.
enum class MineralBuff {
  Output = 1,  // more for the main slot by each player at the side
  Weak = 2,
  Protection = 3,
  Leaving = 4,  // tells when the main player leaves
};
struct MineProperty {
  int property = 0, type = 0, value = 0;
};
struct MineralBuffTemplateVO {
  int ID = 0;
  MineralBuff buffType{};
  TextKey buffName;
  std::string buffIcon;  // sprite
  TextKey buffDes;
  std::string buffValueGroup;
  int buffDelayTime = 0, buffLastingTime = 0;
  std::string buffKeyEffect;
  std::string buffValueEffect;  // Output: a number, the part that each adds, of the constants' chance
  Slots<MineProperty, 3, "pro#", "type#", "value#"> properties;
  std::string buffLayerTime;
  int buffLimitTime = 0;  // Output: how many count
  int buffSort = 0;
  std::string chbuffName, chbuffDes;
};
using MineralBuffTemplateVODataCenter = StaticTable<MineralBuffTemplateVO>;

// Where a mine can lie on its page.
struct MineralPosTemplateVO {
  int ID = 0;
  std::vector<float> posID;  // x and y
};
using MineralPosTemplateVODataCenter = StaticTable<MineralPosTemplateVO>;

// What being able to seize again at once costs in diamonds, by how often a day. There are no more than these.
struct MineralOccupyResfreshTemplateVO {
  int ID = 0;
  int refreshCost = 0;
};
using MineralOccupyResfreshTemplateVODataCenter = StaticTable<MineralOccupyResfreshTemplateVO>;

// What happens to the map, in the order of its time.
struct MineralWorldTemplateVO {
  int ID = 0;
  TextKey name;
  std::string mineralMapArray;
  int updateTime = 0;  // ms since the map began
  std::string chname;
};
using MineralWorldTemplateVODataCenter = StaticTable<MineralWorldTemplateVO>;

// The rest is how the server fills the map.
struct MineralRandomTemplateVO {
  int ID = 0;
  int phaseID = 0;
  std::string iDArray, idProbRandom, templateIdArray, rangdomArray;
  int mapID = 0;
};
using MineralRandomTemplateVODataCenter = StaticTable<MineralRandomTemplateVO>;

struct MineralSpecialRandomTemplateVO {
  int ID = 0;
  int templateId = 0;
  int number = 0;
  std::string randomTabArray, specialPosArray;
  int timeInterval = 0;
};
using MineralSpecialRandomTemplateVODataCenter = StaticTable<MineralSpecialRandomTemplateVO>;

struct MineralUpdateMapTemplateVO {
  int indexID = 0;
  int phaseID = 0;
  int nextFreshTime = 0;
  int growType = 0, growCount = 0;
};
using MineralUpdateMapTemplateVODataCenter = StaticTable<MineralUpdateMapTemplateVO>;
