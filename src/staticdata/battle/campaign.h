#pragma once
#include "staticdata/battle/waves.h"

enum class ChapterType { Normal = 0, Elite = 1, Nightmare = 2 };
// A chapter. Those of the normal campaign are found by ID, the others by their type and number.
struct BattleChapterTemplateVO {
  int ID = 0;
  int levelID = 0;  // the chapter's number within its difficulty
  TextKey chapterInfoName;
  std::string chapterInfoDesc;
  Slots<StarBox, 3, "chapterGiftSet#", "starGift#"> boxes;
  ChapterType levelType{};
  std::string modelCoordinate;  // x,y of the chapter's dot on the globe; empty: it has no dot
  std::string chchapterInfoName;
};
using BattleChapterTemplateVODataCenter = StaticTable<BattleChapterTemplateVO>;

// What a hero who is stationed at a nightmare wave earns, and what each extension of his time adds.
struct BattleHardTemplateVO {
  struct Reward {
    RewardSlot item;
    std::string desc;
  };
  int battleID = 0;  // the wave
  Slots<Reward, 3, "item#Type", "item#ID", "item#Count", "item#Desc"> rewards;
  // For each extension; see BattleHardAddTemplateVO.
  Slots<Reward, 3, "itemAdd#Type", "itemAdd#ID", "itemAdd#Count", "itemAdd#Desc"> extra;
};
using BattleHardTemplateVODataCenter = StaticTable<BattleHardTemplateVO>;

// An extension of a hero's time at a nightmare wave.
struct BattleHardAddTemplateVO {
  int ID = 0;
  int addHour = 0;
  int addCost = 0;  // diamonds
  std::string addDesplay;
  TextKey addDesplayID;
};
using BattleHardAddTemplateVODataCenter = StaticTable<BattleHardAddTemplateVO>;

// Not used by the client.
struct BattleHardBuffTemplateVO {
  int iD = 0;
  int playerBattleNum = 0;
  int rewardBuff = 0;
};
using BattleHardBuffTemplateVODataCenter = StaticTable<BattleHardBuffTemplateVO>;

// The items that a wave may drop, as the screens show them.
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

// A gift for the stars that the player has won in all normal waves of a level together.
struct BattleStarRewardTemplateVO {
  int ID = 0;
  int levelID = 0;
  int chapterGiftSet1 = 0;  // the number of stars that each gift needs
  Slots<RewardSlot, 4, "starGiftType#", "starGiftID#", "starGiftNum#"> starGift;
  std::string starGiftIcon;
  std::vector<int> Effect;  // 1: the gift with this index is highlighted
  int waveShowID = 0;
};
using BattleStarRewardTemplateVODataCenter = StaticTable<BattleStarRewardTemplateVO>;

enum class BattleResetType { NormalReset = 1, EliteBuy = 2, DailyBuy = 3, EliteReset = 4, NightmareBuy = 5, NightmareReset = 6 };
// The price of resetting a wave, or of buying fights, for the n-th time.
struct BattleResetTemplateVO {
  int ID = 0;
  BattleResetType battleType{};
  int frequency = 0;  // n
  int useUp = 0;
};
using BattleResetTemplateVODataCenter = StaticTable<BattleResetTemplateVO>;

// A hint that is shown after a lost battle.
struct BattlefailureTemplateVO {
  int ID = 0;
  int Type = 0;  // 99: one of the three hints that this kind of battle always shows; 1: opens a panel
  int pictureId = 0;
  std::string InterfaceID;  // the panel
  std::string titleDes;
  TextKey describe1;
  TextKey describe2;
  std::vector<int> tipsLocation;  // x, y
  std::string closeOpenID;        // the panel that opens when the first one closes
  int battleType = 0;
  int functionID = 0;  // the function that must be open
  std::string chtitleDes;
  std::string chdescribe1;
  std::string chdescribe2;
};
using BattlefailureTemplateVODataCenter = StaticTable<BattlefailureTemplateVO>;

// A hint that is shown before a duel.
struct BattlefailurePvpTemplateVO {
  int ID = 0;
  int pictureId = 0;
  TextKey titleDes;
  Slots<TextKey, 2, "describe#"> describe;
  Slots<std::vector<int>, 2, "tipsLocation#"> tipsLocation;  // x, y
  Slots<std::string, 3, "chtitleDes#"> chtitleDes;
};
using BattlefailurePvpTemplateVODataCenter = StaticTable<BattlefailurePvpTemplateVO>;

// A duel that the player must win before he can enter the wave with the same id.
struct BattlePvPCheckTemplateVO {
  int ID = 0;
  int robotID = 0;
  TextKey descPvPCheck;
  TextKey bossName;
};
using BattlePvPCheckTemplateVODataCenter = StaticTable<BattlePvPCheckTemplateVO>;

// A wave's special reward, which the level map shows once the player has reached `waveID`.
struct waveShowTemplateVO {
  int ID = 0;
  int waveID = 0;
  Columns<RewardSlot, "GiftType", "GiftID", "GiftNum"> gift;
  std::vector<TextKey> DesID;  // captions that are shown in turn
  std::string langDesID1, chDesID1, langDesID2, chDesID2, langDesID3, chDesID3, langDesID4, chDesID4, langDesID5, chDesID5;
  std::string iconEffect;
  std::string boxEffect;
};
using waveShowTemplateVODataCenter = StaticTable<waveShowTemplateVO>;

// Not used by the client.
struct waveShowDesTemplateVO {
  int ID = 0;
  std::string DesID;
};
using waveShowDesTemplateVODataCenter = StaticTable<waveShowDesTemplateVO>;

// A time with faster mana in the wave with the same id. Times are in milliseconds, mana in ten-thousandths of a point.
struct RestoreMpVO {
  int ID = 0;
  int triggerTime = 0;
  int lastTime = 0;
  int highRestMpInterval = 0;
  int highRestMpNum = 0;
};
using RestoreMpVODataCenter = StaticTable<RestoreMpVO>;

// Used by the server only.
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
Row<BattleStarRewardTemplateVO> GetLastestFBStarIcon(int levelId);  // the level's first gift for stars
}
