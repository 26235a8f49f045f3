#pragma once
#include "staticdata/shared/reward.h"

// The mining map, which all players share. A mine has a main place and some side places.

// A page of the map.
struct MineralMapTemplateVO {
  int ID = 0;
  int phaseID = 0;
  int type = 0;  // 2: players may ask for other mines on this page
  int count = 0;
  std::string mineralIdArray, mineralPosArray;
  int mapID = 0;      // number of the page, from 1
  int mapName = 0;    // a texture
  int mapEffect = 0;  // number of one of the panel's effects, from 1
};
using MineralMapTemplateVODataCenter = StaticTable<MineralMapTemplateVO>;

// A kind of mine.
struct MineralTemplateVO {
  int ID = 0;
  int mineralType = 0;  // 3: a special mine, which can't be taken from its holder
  int mineralTier = 0;
  TextKey mineralName;
  int productMaxTime = 0;
  int initRobot = 0, idleRobot = 0, idleTime = 0;
  int prop = 0;
  std::string robotIdArray;
  int mineralRewardId = 0;  // yield of the main place, a row of MineralRewardItemTemplateVO
  int accessoryMineralCount = 0;
  int accessoryMineralIRewardId = 0;  // yield of a side place
  std::vector<int> buffArray;
  int mineralIcon = 0;
  int iconSize = 0;  // in ten-thousandths
  std::string chmineralName;
};
using MineralTemplateVODataCenter = StaticTable<MineralTemplateVO>;

// What a place in a mine yields at a time.
struct MineralRewardItemTemplateVO {
  int id = 0;
  int rewardTime = 0;  // milliseconds
  int rewardItemArray = 0;
  int clientDisplay = 0;  // the amount that is shown
};
using MineralRewardItemTemplateVODataCenter = StaticTable<MineralRewardItemTemplateVO>;

// The buffs of a mine, by MineralBuffTemplateVO::buffType.
enum class MineralBuff {
  Output = 1,  // each player in a side place raises the yield of the main place
  Weak = 2,
  Protection = 3,
  Leaving = 4,  // announces when the player in the main place will leave
};
struct MineProperty {
  int property = 0, type = 0, value = 0;
};
struct MineralBuffTemplateVO {
  int ID = 0;
  MineralBuff buffType{};
  TextKey buffName;
  std::string buffIcon;  // a sprite
  TextKey buffDes;
  std::string buffValueGroup;
  int buffDelayTime = 0, buffLastingTime = 0;
  std::string buffKeyEffect;
  std::string buffValueEffect;  // for Output: how much each player adds, in parts of the constants' `chance`
  Slots<MineProperty, 3, "pro#", "type#", "value#"> properties;
  std::string buffLayerTime;
  int buffLimitTime = 0;  // for Output: the highest number of players that count
  int buffSort = 0;
  std::string chbuffName, chbuffDes;
};
using MineralBuffTemplateVODataCenter = StaticTable<MineralBuffTemplateVO>;

// A position for a mine on its page.
struct MineralPosTemplateVO {
  int ID = 0;
  std::vector<float> posID;  // x and y
};
using MineralPosTemplateVODataCenter = StaticTable<MineralPosTemplateVO>;

// The price in diamonds of ending the wait before the next mine can be taken, by how often a day. After the last row it can't be
// bought.
struct MineralOccupyResfreshTemplateVO {
  int ID = 0;
  int refreshCost = 0;
};
using MineralOccupyResfreshTemplateVODataCenter = StaticTable<MineralOccupyResfreshTemplateVO>;

// The events on the map, in the order of their time.
struct MineralWorldTemplateVO {
  int ID = 0;
  TextKey name;
  std::string mineralMapArray;
  int updateTime = 0;  // milliseconds since the map began
  std::string chname;
};
using MineralWorldTemplateVODataCenter = StaticTable<MineralWorldTemplateVO>;

// The tables below are not used by the client: how the server fills the map.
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
