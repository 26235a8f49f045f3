#pragma once
#include "staticdata/table.h"

// The numbers that the designers tune and that no other table owns. Row 1 holds them, and everybody reads it through
// StaticDataCenter::GetConstVO(); the groups are for finding a column, the data knows none. Ids are of items, ratios in
// ten-thousandths and times in milliseconds where a comment doesn't say otherwise. A wave that something starts with is the
// player's highest cleared one.

// A fight that the client plays: towers, heroes and waves.
struct BattleConstants {
  int angle = 0;                                   // a target counts as in front within so many degrees
  int angularVelocity = 0;                         // degrees a second
  int critChance = 0, dodge = 0, parryChance = 0;  // the highest chances that count
  int interruptCast = 0;                           // for GetTime; monsters' skills with a shorter wind-up are cast at once
  int nextWaveReward = 0;                          // thousandths of a wave's early-call value that calling it early gives
  int resGrowth = 0;                               // what pays for heroes on posts comes by itself,
  int resGrowthRate = 0;                           // every so many seconds
  int battleSellPercent = 0;
  int artifactenhanceitemid = 0;                           // over chance: what a level-up in the battle makes of a hero's attack,
  int standbyApplication01 = 0;                            // and of its ranges
  int eliteBattleTimeStar2 = 0, eliteBattleTimeStar3 = 0;  // places of the stars on their bar
  int standbyApplication07 = 0, standbyApplication08 = 0;  // chance of a hint for three stars after winning two, and one
  int maxFormationSize = 0;                                // heroes in a lineup
};

// The replay of a fight against a player.
struct PvpConstants {
  int pvpBattleHeroSize = 0;  // heroes a side
  int mpMax = 0;
  int pvpBattlefieldDefaultSpeed = 0;
  std::vector<int> pVPBattleSkip;                   // up to this level of the role, the skip button waits so many seconds
  std::vector<std::vector<int>> pVPBattleShowTime;  // how the heroes appear, last entry first: ten-thousandths of a second, place
  int pVPBattleShowTimeEnding = 0;                  // ten-thousandths of a second after the last one
  // Effects of a round
  int suppressionSkillsEffect = 0;
  int suckBloodEffect = 0, strikeBackEffect = 0, doubleHitEffect = 0, restoredEnergyEffect = 0, releaseAgainBuffEffect = 0;
};

// What each attribute of a hero adds to its power; the sum is divided by fightpowercorrect.
struct PowerConstants {
  int64_t atkcorrect = 0, pdefcorrect = 0, mdefcorrect = 0, hpdefcorrect = 0;
  int64_t critcorrect = 0, tenacitycorrect = 0;
  int64_t criticaldamagecorrect = 0;  // over chance, for critical damage above 15000
  int64_t hitcorrect = 0, dodgecorrect = 0, blockcorrect = 0, norvikcorrect = 0;
  int64_t damcorrect = 0, undamcorrect = 0;  // real damage, and its avoidance
  Divisor<int64_t, 1> fightpowercorrect;
};

struct RoleConstants {
  int refreshTime = 0;                                 // hour at which the game's day begins
  int playerEnd = 0;                                   // highest level,
  int vip = 0;                                         // and highest VIP level
  int physicalRecoverTime = 0, energyRecoverTime = 0;  // minutes for a point of stamina, and of energy
  int energyConsumption = 0;                           // of an arena fight or a snatch of ornament chips,
  int energyCode = 0;                                  // which this item also pays for
  int player_name_max = 0;                             // wide characters count two
  int default_avatar_box = 0;                          // the head frame of players who chose none, and of heroes
  int bindAccountRoleLev = 0;                          // from this level a guest is asked to bind the account
  int lvupbanlevel = 0;                                // below this wave a level-up isn't announced in the city
  std::vector<int> auditServiceID_IOS;                 // game servers for the store's reviewers
  std::string mutiLanguages;                           // offered to the player: "English,Korean"
  // Other players' heroes
  int lookover_OtherPeople_CheckCD = 0;                   // seconds that what was seen of them stays good
  int lookover_OtherPeople_auroraOpenWave = 0;            // wave from which the aurora mark shows
  int aurora_dark_attValue = 0, aurora_dark_hpValue = 0;  // bonus for each hero of the dark aurora
};

// The beginners' guide, and the hints for players who don't know what to do. A big step is a group, a small one its step.
struct GuideConstants {
  // The new hero isn't revealed at these steps.
  int beginerStepSpecial01 = 0, greenHeroGrowUp = 0, beginerStep01 = 0;
  int standbyApplication02 = 0, standbyApplication03 = 0;           // the big and small step behind which the player is free
  std::vector<int> waveShow_BeginnerStepID;                         // big and small step that highlight a wave's reward
  std::vector<std::vector<int>> beginnersguide_special_functionID;  // function, group: opens quietly once that guide is done
  int longTimeNoOperate = 0;                                        // without a touch, then the city shows a hint,
  int longTimeNoOperate_LevelMax = 0;                               // up to this level for the instances
  int operateBuildingId = 0, operateBuildingId01 = 0;               // the mount points of the two hints
  int guideSecStone_GroupID = 0;
  // Waves
  int trainingRedTime = 0;        // from here red dots show heroes to raise
  int firstGift_PopUp = 0;        // the first gift is offered here,
  int idelFirstRechargeShow = 0;  // and the first recharge from here on
};

// The campaign, its idle rewards, the elite dungeon and the towers.
struct CampaignConstants {
  int eliteBattle = 0, hardBattle = 0;  // free fights in elite and nightmare waves
  int maxChapterNum = 0;                // of the elite waves
  int idleTime = 0;                     // until the next idle reward,
  int idleMustTime = 0;                 // and the longest time that earns any
  // The red dot of the idle rewards waits (times collected ^ A) x B, at most CMax; more than DMax times don't count.
  int idleTimeRedPointA = 0, idleTimeRedPointB = 0, idleTimeRedPointCMax = 0, idleTimeRedPointDMax = 0;
  int vipBattlestart = 0;                                     // VIP level for the daily instances that ask for one
  int eliteBattleShowBoss = 0;                                // checkpoint from which the boss card shakes
  Divisor<int, 1> lokiTrickKey;                               // fragments for a key
  int mysticalLayer = 0;                                      // function presented with the infinite tower's first special floor
  int helheim_abyss_blessing = 0;                             // the dice of the climb tower
  int lowerQuestScroll = 0, seniorQuestScroll = 0;            // of the tavern,
  int firstPrice = 0;                                         // and the diamonds to refresh one of its quests
  int mysteryLandCostLife = 0;                                // of a throw on the dice board
  int mysteryLandBuyLifeCost = 0, mysteryLandBuyLifeNum = 0;  // diamonds for one, and how many are bought at once
};

// A hero's star is meant as HeroTemplateVO has it.
struct HeroConstants {
  int growupAdvanceLimit = 0;
  int greenHeroID = 0, blueHeroID = 0, purpleHeroID1 = 0, purpleHeroID2 = 0;  // heroes that stand for a recruit grade
  int showShareButton = 0;                                                    // star from which a new hero can be shared
  int heromodelshowtime = 0;                                           // part of the reveal's clip after which the texts come
  int oneKeyCompoundHeroStar = 0;                                      // composed together
  int resolveHeroStar = 0;                                             // split together
  int resetHeroConsume = 0;                                            // diamonds
  int altarSellID = 0;                                                 // what split heroes become
  int generalCardPurple = 0, generalCardRed = 0, generalCardGold = 0;  // stand for a hero of grade 3, 4 or 5
  std::vector<int> item_DirectionalRecruit;  // kind and id of the item that opens the designated recruit
  int levelConfine_FunctionOpenLevel = 0;
  int averageLevel_tipsMaxLevel = 0;
};

struct GearConstants {
  // What an empty place leads to
  int pretermissionWeapon = 0, pretermissionHeadpiece = 0, pretermissionCuirass = 0, pretermissionShoes = 0;
  int pretermissionTrump = 0, pretermissionphylactery = 0;
  // Ornaments
  int upperLimit = 0;                            // of strengthening,
  int refiningLimit = 0, bluerefiningLimit = 0;  // and refining
  int mianzhan1 = 0, mianzhan2 = 0;              // protect from snatching
  int ornamentobtain = 0;                        // an ornament: where chips come from
  // Artifacts
  int artifact_Unlock_Star = 0;  // of a legendary hero
  int artifact_max_advance = 0;
  int artifactenhanceitemcost = 0, artifactenhanceitemcost2 = 0, artifactenhanceitemcost3 = 0;  // for 1, 10 and 100 times
  int artifactSuccinctOpen = 0;    // grade from which they can be refined,
  int artifactsuccinctitemid = 0;  // with this,
  int artifactsuccinctprompt = 0;  // and a warning for attributes from this grade on
  int exclusiveValue = 0;          // attribute type of the exclusive one
  int petEssenceID = 0;
};

struct SoulGemConstants {
  int triggerLvl = 0;      // hero level
  int bagMaximumNum = 0;   // without VIP
  int triggerTipsNum = 0;  // places left when a hero's page begins to warn
  int yuhunLevelLimit = 0, yuhunMaxStar = 0;
  std::vector<int> yuhunUnlockPro;  // levels that bring another attribute
  int yuHunStrengthOnceUseMax = 0;
  int gemstoneShopInitialSelectStarLevel = 0;
  int secStoneRandomMaterialID = 0, secStoneRandomMaterialQuantity = 0;      // a draw,
  int secStoneAdvancedMaterialID = 0, secStoneAdvancedMaterialQuantity = 0;  // and an advanced one
};

struct CommerceConstants {
  int firstRecharge = 0;  // gift
  // Products, by their status
  int shouchonglibao = 0, moneyTreeStatusId = 0, heroSendGiftStatusId = 0;
  int blueDiamondGiftId = 0;
  int chargeFeeClose = 0;                                 // level from which the recharge red packets are hidden
  int onSaleShopTime = 0;                                 // minutes
  int arenaNew_CurrencyItemId = 0, goldenLeafItemID = 0;  // currencies of shops
  std::vector<int> club_shop_useitem;                     // kind, id
  int goldenEggItemId = 0, goldenEggRefreshTime = 0, goldenEggRefreshCost = 0;  // hammer, refreshes, diamonds
  int happyGOItemId = 0, happyGOFreeTime = 0;                                   // ticket, free plays
  int freeGold1Num = 0, freeGold2Num = 0;                                       // diamonds for gold
  int treasureHuntCountdown = 0;
  int settlementTime1 = 0;  // hour
  int invitegift = 0;       // gift
  int impress5 = 0;         // VIP level for five ballots at once
};

// Horns are broadcasts that players write.
struct SocialConstants {
  int worldoutid = 0;                       // the horn
  int worldoutmax = 0, cluboutmax = 0;      // characters to all, and to the club
  int hornLengthMax = 0;                    // characters in the one-line window
  int useHornCount = 0, clubHornCount = 0;  // messages kept
  int freetalknum = 0;                      // 0: none is free
  int hornintervaltime = 0;
  int hornrequesttime = 0, hornloginrequesttime = 0;  // until the server is asked for them again, and after the login
  int talkspacetime = 0;
  int talkrefreshspacetime = 0;  // seconds
  int chargefeeintervaltime = 0;
  int maxfriendnum = 0, maxfriendshipnum = 0, maxsendhart = 0;
  int friendMaxLastLoginDay = 0;                                     // longer absences are told as this
  int notificationavoidbegintime = 0, notificationavoidendtime = 0;  // the night, in hours
  int sendmsgtimeGap = 0;                                            // slower replies are reported
};

struct ClubConstants {
  int club_name_max = 0, club_name_symbol_max = 0, club_name_notice_max = 0;  // wide characters count two; symbol: its flag
  int club_mail_text_max = 0;
  int64_t club_recruit_CD = 0;
  int bagCap = 0;                                // of the boss's warehouse
  int armyBOSSNum = 0, clubWarChallengeNum = 0;  // fights
  int godherochangetime = 0;                     // free changes in the hero dice
  int squad_max_num = 0, squad_club_limit_num = 0;
};

// Arena, mining map, team fights and bosses.
struct WorldConstants {
  int worshipReward = 0;
  int worldBossBattleCount = 0;
  int worldBossKillgift = 0;
  int worldbossDamageTime1 = 0, worldbossDamageTime2 = 0;  // of the day, when double damage begins,
  int worldbossDamageFreeTime = 0;                         // and how long it lasts
  int anniversaryBossBattleCount = 0;
  int anniversaryBossHPTime = 0, anniversaryBossHP = 0;  // every so many seconds it loses this part of its hit points
  int anniversaryBoss_attack_chance = 0, anniversaryBoss_attack_cd = 0;  // what it says
  int anniversaryBoss_hide_chance = 0, anniversaryBoss_hide_cd = 0;
  int mineralRobTimes = 0;
  int mineralOccupFaiureTime_UpperLimit = 0, minerallootFaiureTime_UpperLimit = 0;  // longer penalties forbid the next try
  int64_t mineralFirstyear = 0;
  int nameColorHarder = 0, nameColorLoser = 0;  // difference in power from which an opponent is marked
  int helpproduce = 0;                          // a helper's share
  int bonusNum = 0;
  int teamInvite = 0;
};

struct constantTemplateVO {
  int id = 0;
  Divisor<int, 1000> time;  // units of the tables' times in a second
  Divisor<int, 30> frameRate;
  Divisor<int, 10000> chance;  // what ratios and probabilities are out of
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
