#pragma once
#include "staticdata/table.h"

// The settings that the designers change and that belong to no other table. They stand in row 1 and are read with
// StaticDataCenter::GetConstVO(). The groups only help to find a column; the table has none. Unless a comment says otherwise, ids
// are of items, ratios in ten-thousandths and times in milliseconds. Waves are compared with the highest wave that the player has
// cleared.

// A fight that the client plays: towers, heroes and waves.
struct BattleConstants {
  int angle = 0;                                   // degrees; targets within this angle count as in front of the fighter
  int angularVelocity = 0;                         // degrees a second
  int critChance = 0, dodge = 0, parryChance = 0;  // the highest chances that count
  int interruptCast = 0;                           // in units of GetTime; monsters cast skills with a shorter preparation at once
  int nextWaveReward = 0;                          // the share of a wave's bonus that calling it early gives, in thousandths
  int resGrowth = 0;                               // points for posting heroes that come by themselves
  int resGrowthRate = 0;                           // seconds between two of these gains
  int battleSellPercent = 0;
  int artifactenhanceitemid = 0;  // divided by chance: factor for a hero's attack at a level-up in battle
  int standbyApplication01 = 0;   // the same for the hero's ranges
  int eliteBattleTimeStar2 = 0, eliteBattleTimeStar3 = 0;  // positions of the second and third star on their bar
  // Chance of a hint how to win three stars, after two stars and after one.
  int standbyApplication07 = 0, standbyApplication08 = 0;
  int maxFormationSize = 0;  // heroes in a line-up
};

// The replay of a fight against a player.
struct PvpConstants {
  int pvpBattleHeroSize = 0;  // heroes on each side
  int mpMax = 0;
  int pvpBattlefieldDefaultSpeed = 0;
  std::vector<int> pVPBattleSkip;  // up to this level of the role the skip button appears after a delay, in seconds
  // When heroes appear, last one first: ten-thousandths of a second, and the hero's place.
  std::vector<std::vector<int>> pVPBattleShowTime;
  int pVPBattleShowTimeEnding = 0;  // ten-thousandths of a second after the last hero has appeared
  // Effects shown in a round.
  int suppressionSkillsEffect = 0;
  int suckBloodEffect = 0, strikeBackEffect = 0, doubleHitEffect = 0, restoredEnergyEffect = 0, releaseAgainBuffEffect = 0;
};

// The weight of each attribute in a hero's power. The sum is divided by fightpowercorrect.
struct PowerConstants {
  int64_t atkcorrect = 0, pdefcorrect = 0, mdefcorrect = 0, hpdefcorrect = 0;
  int64_t critcorrect = 0, tenacitycorrect = 0;
  int64_t criticaldamagecorrect = 0;  // for critical damage above 15000; divided by chance
  int64_t hitcorrect = 0, dodgecorrect = 0, blockcorrect = 0, norvikcorrect = 0;
  int64_t damcorrect = 0, undamcorrect = 0;  // for real damage, and for avoiding it
  Divisor<int64_t, 1> fightpowercorrect;
};

struct RoleConstants {
  int refreshTime = 0;                                 // hour at which a day of the game begins
  int playerEnd = 0;                                   // highest level of the role
  int vip = 0;                                         // highest VIP level
  int physicalRecoverTime = 0, energyRecoverTime = 0;  // minutes until a point of stamina or energy is regained
  int energyConsumption = 0;                           // price in energy of an arena fight or of an attempt to snatch a chip
  int energyCode = 0;                                  // an item that can pay for these fights instead
  int player_name_max = 0;                             // longest name; wide characters count 2
  int default_avatar_box = 0;                          // frame of portraits without a chosen one, and of heroes
  int bindAccountRoleLev = 0;                          // from this level on guests are asked to create an account
  int lvupbanlevel = 0;                 // while the player's wave is lower, the city doesn't announce a new level of the role
  std::vector<int> auditServiceID_IOS;  // ids of the game servers for a store's reviewers
  std::string mutiLanguages;            // languages that the player can choose: "English,Korean"
  // Heroes of other players.
  int lookover_OtherPeople_CheckCD = 0;                   // seconds until the data of another player is requested again
  int lookover_OtherPeople_auroraOpenWave = 0;            // the wave from which on the halo's sign is shown
  int aurora_dark_attValue = 0, aurora_dark_hpValue = 0;  // bonus for each hero of the dark halo
};

// The beginner's guide, and hints for players who don't know what to do. Names with "big step" mean a group of the guide, "small
// step" a step of that group.
struct GuideConstants {
  // The new hero isn't presented at these steps.
  int beginerStepSpecial01 = 0, greenHeroGrowUp = 0, beginerStep01 = 0;
  int standbyApplication02 = 0, standbyApplication03 = 0;  // the group and the step after which the player is free
  std::vector<int> waveShow_BeginnerStepID;                // the group and the step that highlight a wave's reward
  // Function and group: the function opens without an announcement once the group is finished.
  std::vector<std::vector<int>> beginnersguide_special_functionID;
  int longTimeNoOperate = 0;                           // time without a touch after which the city shows a hint
  int longTimeNoOperate_LevelMax = 0;                  // the highest level of the role for the hint about instances
  int operateBuildingId = 0, operateBuildingId01 = 0;  // mount points for the two hints
  int guideSecStone_GroupID = 0;
  // Waves.
  int trainingRedTime = 0;        // from this wave on red dots mark heroes who can be raised
  int firstGift_PopUp = 0;        // the first gift is offered at this wave
  int idelFirstRechargeShow = 0;  // the first recharge is offered from this wave on
};

// The campaign, its idle rewards, the elite dungeon and the towers.
struct CampaignConstants {
  int eliteBattle = 0, hardBattle = 0;  // free fights in elite and in nightmare waves
  int maxChapterNum = 0;                // number of chapters with elite waves
  int idleTime = 0;                     // time until the next idle reward
  int idleMustTime = 0;                 // the longest time that is counted for idle rewards
  // The red dot of the idle rewards appears after (number of collections ^ A) x B, but after CMax at most. At most DMax
  // collections count.
  int idleTimeRedPointA = 0, idleTimeRedPointB = 0, idleTimeRedPointCMax = 0, idleTimeRedPointDMax = 0;
  int vipBattlestart = 0;                           // VIP level required for some of the daily instances
  int eliteBattleShowBoss = 0;                      // the checkpoint from which on the boss's card shakes
  Divisor<int, 1> lokiTrickKey;                     // number of fragments that make a key
  int mysticalLayer = 0;                            // id of the function that the infinite tower's first special floor announces
  int helheim_abyss_blessing = 0;                   // the dice for the dice tower
  int lowerQuestScroll = 0, seniorQuestScroll = 0;  // items for new quests in the tavern
  int firstPrice = 0;                               // price in diamonds of refreshing one quest
  int mysteryLandCostLife = 0;                      // price of a throw in the mystery land, in strength
  int mysteryLandBuyLifeCost = 0, mysteryLandBuyLifeNum = 0;  // price of more strength in diamonds, and how much the player gets
};

// Stars have the same values as in HeroTemplateVO.
struct HeroConstants {
  int growupAdvanceLimit = 0;
  int greenHeroID = 0, blueHeroID = 0, purpleHeroID1 = 0, purpleHeroID2 = 0;  // heroes that represent the grades of recruits
  int showShareButton = 0;                                                    // new heroes with at least this star can be shared
  int heromodelshowtime = 0;       // share of the presentation's animation after which the texts appear
  int oneKeyCompoundHeroStar = 0;  // star of the heroes that can be compounded all at once
  int resolveHeroStar = 0;         // star of the heroes that can be split all at once
  int resetHeroConsume = 0;        // price of resetting a hero, in diamonds
  int altarSellID = 0;             // the item that splitting heroes gives
  int generalCardPurple = 0, generalCardRed = 0, generalCardGold = 0;  // items that represent any hero of grade 3, 4 or 5
  std::vector<int> item_DirectionalRecruit;  // kind and id of the item that unlocks recruiting for a chosen camp
  int levelConfine_FunctionOpenLevel = 0;
  int averageLevel_tipsMaxLevel = 0;
};

struct GearConstants {
  // The items whose sources are shown for an empty place.
  int pretermissionWeapon = 0, pretermissionHeadpiece = 0, pretermissionCuirass = 0, pretermissionShoes = 0;
  int pretermissionTrump = 0, pretermissionphylactery = 0;
  // Ornaments.
  int upperLimit = 0;                            // highest level of strengthening
  int refiningLimit = 0, bluerefiningLimit = 0;  // highest level of refining
  int mianzhan1 = 0, mianzhan2 = 0;              // items that protect chips from being snatched
  int ornamentobtain = 0;                        // the ornament whose sources are shown when chips are missing
  // Artifacts.
  int artifact_Unlock_Star = 0;  // star of a legendary hero that unlocks artifacts
  int artifact_max_advance = 0;
  // Price of strengthening once, 10 times and 100 times.
  int artifactenhanceitemcost = 0, artifactenhanceitemcost2 = 0, artifactenhanceitemcost3 = 0;
  int artifactSuccinctOpen = 0;    // the grade from which on artifacts can be refined
  int artifactsuccinctitemid = 0;  // the item needed for refining
  int artifactsuccinctprompt = 0;  // refining asks for confirmation if an attribute of this grade or higher would be lost
  int exclusiveValue = 0;          // number that stands for the exclusive attribute
  int petEssenceID = 0;
};

struct SoulGemConstants {
  int triggerLvl = 0;      // level of the hero
  int bagMaximumNum = 0;   // room for gems without a VIP level
  int triggerTipsNum = 0;  // a hero's page warns when the bag has room for fewer gems than this
  int yuhunLevelLimit = 0, yuhunMaxStar = 0;
  std::vector<int> yuhunUnlockPro;  // levels at which a gem gets another attribute
  int yuHunStrengthOnceUseMax = 0;
  int gemstoneShopInitialSelectStarLevel = 0;
  int secStoneRandomMaterialID = 0, secStoneRandomMaterialQuantity = 0;      // item and price of a random gem
  int secStoneAdvancedMaterialID = 0, secStoneAdvancedMaterialQuantity = 0;  // item and price of a chosen gem
};

struct CommerceConstants {
  int firstRecharge = 0;  // the gift for the first purchase
  // Products, by their statusID.
  int shouchonglibao = 0, moneyTreeStatusId = 0, heroSendGiftStatusId = 0;
  int blueDiamondGiftId = 0;
  int chargeFeeClose = 0;                                 // the level from which on the red packets for purchases are hidden
  int onSaleShopTime = 0;                                 // minutes
  int arenaNew_CurrencyItemId = 0, goldenLeafItemID = 0;  // currencies of shops
  std::vector<int> club_shop_useitem;                     // kind and id
  // The hammer, the number of refreshes, and their price in diamonds.
  int goldenEggItemId = 0, goldenEggRefreshTime = 0, goldenEggRefreshCost = 0;
  int happyGOItemId = 0, happyGOFreeTime = 0;  // the ticket, and the number of free plays
  int freeGold1Num = 0, freeGold2Num = 0;      // prices of gold in diamonds
  int treasureHuntCountdown = 0;
  int settlementTime1 = 0;  // hour
  int invitegift = 0;       // the gift for invited players
  int impress5 = 0;         // VIP level for drawing five ballots at once
};

// Horns are items with which players send notices to all.
struct SocialConstants {
  int worldoutid = 0;                       // the horn
  int worldoutmax = 0, cluboutmax = 0;      // longest message to all players, and to the club
  int hornLengthMax = 0;                    // longest message in the window with a single line
  int useHornCount = 0, clubHornCount = 0;  // number of messages that are kept
  int freetalknum = 0;                      // number of free messages a day; 0: none
  int hornintervaltime = 0;
  // Time until the notices are requested again, and until the first request after the login.
  int hornrequesttime = 0, hornloginrequesttime = 0;
  int talkspacetime = 0;
  int talkrefreshspacetime = 0;  // seconds
  int chargefeeintervaltime = 0;
  int maxfriendnum = 0, maxfriendshipnum = 0, maxsendhart = 0;
  int friendMaxLastLoginDay = 0;                                     // days; a longer absence is shown as this number
  int notificationavoidbegintime = 0, notificationavoidendtime = 0;  // hours at which the night begins and ends
  int sendmsgtimeGap = 0;                                            // replies that take longer are logged
};

struct ClubConstants {
  // Wide characters count 2; `symbol` is the sign on the club's flag.
  int club_name_max = 0, club_name_symbol_max = 0, club_name_notice_max = 0;
  int club_mail_text_max = 0;
  int64_t club_recruit_CD = 0;
  int bagCap = 0;                                // room in the warehouse of the club's boss
  int armyBOSSNum = 0, clubWarChallengeNum = 0;  // number of fights
  int godherochangetime = 0;                     // free new throws in the dice game
  int squad_max_num = 0, squad_club_limit_num = 0;
};

// The arena, the mining map, team fights and bosses.
struct WorldConstants {
  int worshipReward = 0;
  int worldBossBattleCount = 0;
  int worldBossKillgift = 0;
  int worldbossDamageTime1 = 0, worldbossDamageTime2 = 0;  // times of day at which double damage begins
  int worldbossDamageFreeTime = 0;                         // how long double damage lasts
  int anniversaryBossBattleCount = 0;
  // Interval in seconds, and the share of its hit points that the boss then loses.
  int anniversaryBossHPTime = 0, anniversaryBossHP = 0;
  int anniversaryBoss_attack_chance = 0, anniversaryBoss_attack_cd = 0;  // how often the boss says something
  int anniversaryBoss_hide_chance = 0, anniversaryBoss_hide_cd = 0;
  int mineralRobTimes = 0;
  // With a longer waiting time no further attempt is possible.
  int mineralOccupFaiureTime_UpperLimit = 0, minerallootFaiureTime_UpperLimit = 0;
  int64_t mineralFirstyear = 0;
  int nameColorHarder = 0, nameColorLoser = 0;  // from this difference in power on, the opponent's name is coloured
  int helpproduce = 0;                          // the share of a helper
  int bonusNum = 0;
  int teamInvite = 0;
};

struct constantTemplateVO {
  int id = 0;
  Divisor<int, 1000> time;  // how many units of the tables' times make a second
  Divisor<int, 30> frameRate;
  Divisor<int, 10000> chance;  // the number that ratios and probabilities are parts of
  BattleConstants battle;
  PvpConstants pvp;
  PowerConstants power;
  RoleConstants role;
  GuideConstants guide;
  CampaignConstants campaign;
  HeroConstants hero;
  GearConstants gear;
  SoulGemConstants soulGem;
  CommerceConstants commerce;
  SocialConstants social;
  ClubConstants club;
  WorldConstants world;
};
using constantTemplateVODataCenter = StaticTable<constantTemplateVO>;
