#pragma once
#include "staticdata/battle/waves.h"

enum class ChapterType { Normal = 0, Elite = 1, Nightmare = 2 };
// A chapter. Those of the normal campaign are found by ID, the others by their type and number.
struct BattleChapterTemplateVO {
  int ID = 0;
  int levelID = 0;  // the number within the difficulty
  TextKey chapterInfoName;
  std::string chapterInfoDesc;
  Slots<StarBox, 3, "chapterGiftSet#", "starGift#"> boxes;
  ChapterType levelType{};
  std::string modelCoordinate;  // its dot on the globe: x,y; without it there is none
  std::string chchapterInfoName;
};
using BattleChapterTemplateVODataCenter = StaticTable<BattleChapterTemplateVO>;

// What a hero earns that is stationed on a nightmare wave, and what each extra time adds.
struct BattleHardTemplateVO {
  struct Reward {
    RewardSlot item;
    std::string desc;
  };
  int battleID = 0;  // the wave
  Slots<Reward, 3, "item#Type", "item#ID", "item#Count", "item#Desc"> rewards;
  Slots<Reward, 3, "itemAdd#Type", "itemAdd#ID", "itemAdd#Count", "itemAdd#Desc"> extra;  // by the row of BattleHardAddTemplateVO
};
using BattleHardTemplateVODataCenter = StaticTable<BattleHardTemplateVO>;

// Extra time for a stationed hero.
struct BattleHardAddTemplateVO {
  int ID = 0;
  int addHour = 0;
  int addCost = 0;  // diamonds
  std::string addDesplay;
  TextKey addDesplayID;
};
using BattleHardAddTemplateVODataCenter = StaticTable<BattleHardAddTemplateVO>;

// Nothing reads it.
struct BattleHardBuffTemplateVO {
  int iD = 0;
  int playerBattleNum = 0;
  int rewardBuff = 0;
};
using BattleHardBuffTemplateVODataCenter = StaticTable<BattleHardBuffTemplateVO>;

// What a wave may drop, as the screens show it.
struct BattleSpoilsTemplateVO {
  struct Spoil {
    RewardSlot item;
    std::string desc;
    int weight = 0;
  };
  int spoilsID = 0;
  std::string spoilsDesc;
  int randType = 0;
  Slots<Spoil, 10, "item#Type", "item#ID", "item#Count", "item#Desc", "item#Weight"> spoils;
};
using BattleSpoilsTemplateVODataCenter = StaticTable<BattleSpoilsTemplateVO>;

// What the stars of a level's normal waves give, together.
struct BattleStarRewardTemplateVO {
  int ID = 0;
  int levelID = 0;
  int chapterGiftSet1 = 0;  // the stars
  Slots<RewardSlot, 4, "starGiftType#", "starGiftID#", "starGiftNum#"> starGift;
  std::string starGiftIcon;
  std::vector<int> Effect;  // 1: the gift at this place shines
  int waveShowID = 0;
};
using BattleStarRewardTemplateVODataCenter = StaticTable<BattleStarRewardTemplateVO>;

enum class BattleResetType { NormalReset = 1, EliteBuy = 2, DailyBuy = 3, EliteReset = 4, NightmareBuy = 5, NightmareReset = 6 };
// The price of the n-th reset or purchase of fights.
struct BattleResetTemplateVO {
  int ID = 0;
  BattleResetType battleType{};
  int frequency = 0;  // n
  int useUp = 0;
};
using BattleResetTemplateVODataCenter = StaticTable<BattleResetTemplateVO>;

// A hint after a lost battle.
struct BattlefailureTemplateVO {
  int ID = 0;
  int Type = 0;  // 99: one of the three that a kind of battle always shows; 1: leads to a panel
  int pictureId = 0;
  std::string InterfaceID;  // the panel
  std::string titleDes;
  TextKey describe1;
  TextKey describe2;
  std::vector<int> tipsLocation;  // x, y
  std::string closeOpenID;        // opens when that panel closes
  int battleType = 0;
  int functionID = 0;  // must be open
  std::string chtitleDes;
  std::string chdescribe1;
  std::string chdescribe2;
};
using BattlefailureTemplateVODataCenter = StaticTable<BattlefailureTemplateVO>;

// A hint before a duel.
struct BattlefailurePvpTemplateVO {
  int ID = 0;
  int pictureId = 0;
  TextKey titleDes;
  Slots<TextKey, 2, "describe#"> describe;
  Slots<std::vector<int>, 2, "tipsLocation#"> tipsLocation;  // x, y
  Slots<std::string, 3, "chtitleDes#"> chtitleDes;
};
using BattlefailurePvpTemplateVODataCenter = StaticTable<BattlefailurePvpTemplateVO>;

// A duel that must be won before the wave of the same id.
struct BattlePvPCheckTemplateVO {
  int ID = 0;
  int robotID = 0;
  TextKey descPvPCheck;
  TextKey bossName;
};
using BattlePvPCheckTemplateVODataCenter = StaticTable<BattlePvPCheckTemplateVO>;

// The reward that a wave of the level map is noted for. Shows once the player has come as far as `waveID`.
struct waveShowTemplateVO {
  int ID = 0;
  int waveID = 0;
  Columns<RewardSlot, "GiftType", "GiftID", "GiftNum"> gift;
  std::vector<TextKey> DesID;  // captions that take turns
  std::string langDesID1, chDesID1, langDesID2, chDesID2, langDesID3, chDesID3, langDesID4, chDesID4, langDesID5, chDesID5;
  std::string iconEffect;
  std::string boxEffect;
};
using waveShowTemplateVODataCenter = StaticTable<waveShowTemplateVO>;

// Nothing reads it.
struct waveShowDesTemplateVO {
  int ID = 0;
  std::string DesID;
};
using waveShowDesTemplateVODataCenter = StaticTable<waveShowDesTemplateVO>;

// A while of faster mana in the wave of the same id. Times are in milliseconds, mana in ten-thousandths of a point.
struct RestoreMpVO {
  int ID = 0;
  int triggerTime = 0;
  int lastTime = 0;
  int highRestMpInterval = 0;
  int highRestMpNum = 0;
};
using RestoreMpVODataCenter = StaticTable<RestoreMpVO>;

// The server's; nothing reads them.
struct SettlementRewardTemplateVO {
  int ID = 0;
  Slots<RewardSlot, 6, "type#", "itemID#", "itemNum#"> rewards;
};
using SettlementRewardTemplateVODataCenter = StaticTable<SettlementRewardTemplateVO>;
struct KillRewardTemplateVO {
  int ID = 0;
  Slots<RewardSlot, 6, "type#", "itemID#", "itemNum#"> rewards;
};
using KillRewardTemplateVODataCenter = StaticTable<KillRewardTemplateVO>;

namespace BattleFieldDataCenter {
// A chapter by its number within a difficulty.
Row<BattleChapterTemplateVO> GetBattleChapterTemplateVO(int chapterID, ChapterType type);
}  // namespace BattleFieldDataCenter
namespace MUtils {
Row<BattleStarRewardTemplateVO> GetLastestFBStarIcon(int levelId);  // the first thing that a level's stars give
}
