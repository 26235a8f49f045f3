#pragma once
#include <array>
#include <functional>
#include <optional>
#include <string>
#include <vector>

enum class EmGuideEvent : int;
struct DuelPoints;
struct GC_War_End_Msg;
struct HeroXYInfo;
struct TowerHeroData;

enum class EmPVPType { None, Arena, Grab, Tower, PVE, WorldBoss, ClubBoss, HitPlannner };

namespace Main {
enum BattleType {
  NORMAL_BATTLE,
  DAILY_BATTLE,
  CLUB_BATTLE,
  WARHIGHEST_BATTLE,
  TEAMFIGHTING_BATTLE,
  ELITE_BATTLE,
  MINERAL_BATTLE,
  ARENANEW_BATTLE,
  CLIMBTOWER_BATTLE,
  ALLSRAR_BATTLE,
  LOSTBATTLEHYMN,
  CLUBBOSS_BATTLE
};
enum BattleXtreme { NORMAL, NORMAL_BOSS, CLUB, ELITE, NIGHTMARE, BOX };
}  // namespace Main

// How a boss looks in a duel; its power is -1.
struct BossLook {
  int model = 0;
  float scale = 1;
  int high = 0;
  // For a boss whom many players fight at the same time: its picture, the part of its hit points that is left, and its faces.
  int portrait = 0;
  float hpLeft = 1;
  std::array<int, 4> faces{};
};

// All that the game asks about a kind of fight. The feature that has such fights says it once, and hands it over where one
// begins:
//   static const FightKind siege{.battleType = Main::CLUB_BATTLE, .wayBack = Main::StartClubBattleScene, .heroes = LentHeroes};
//   Main::StartClubPVEScene(siege, waveID);
// What it leaves out is done as in the campaign.
struct FightKind {
  Main::BattleType battleType = Main::NORMAL_BATTLE;
  EmPVPType pvpType{};                      // of a duel
  bool hasOwnLineup = false;                // the heroes are chosen for this kind of fight alone
  std::function<void()> wayBack = nullptr;  // to where the fight was chosen; none: to the level map, after duels to the city
  std::string scene;                        // empty: the wave's scene, or the usual one of duels

  // Fights with heroes on posts.
  std::string (*levelName)() = nullptr;
  std::string (*waveName)() = nullptr;
  std::vector<TowerHeroData> (*heroes)() = nullptr;  // who can be posted; none: the line-up, and heroes that others lend
  std::optional<std::vector<HeroXYInfo>> (*savedPosts)() = nullptr;  // none: the server hasn't told yet
  void (*savePosts)(const std::vector<HeroXYInfo>& posts) = nullptr;
  void (*showResult)(const GC_War_End_Msg& result) = nullptr;  // on a screen of its own
  bool isLeftToOrigin = false;  // leaving from the pause takes wayBack too; else it leads to the city

  // Duels.
  BossLook (*bossLook)() = nullptr;
  bool isOpponentUnknown = false;  // neither level nor power is shown
  bool maySkip = true;
  EmGuideEvent startLesson{}, skillLesson{};               // lessons of the beginners' guide at the first such fight
  bool (*showDuelResult)() = nullptr;                      // on a screen of its own; false: there is nothing to show there
  std::optional<DuelPoints> (*changedPoints)() = nullptr;  // in place of rewards
  void (*whenOver)(bool isWon) = nullptr;                  // once its result is shown
};

namespace Main {
// The present fight. It is complete from the moment in which its scene is asked for until that scene is gone. In the city there
// is none.
struct Fight {
  FightKind kind{};
  int waveID = 0, levelID = 0;
  BattleXtreme isXtreme = NORMAL;
  int gameMode = 0;
};
namespace Present {
inline Fight fight;
}
inline const Fight& fight = Present::fight;
inline const BattleType& battleType = Present::fight.kind.battleType;
inline const BattleXtreme& isXtreme = Present::fight.isXtreme;
inline const int &waveID = Present::fight.waveID, &levelID = Present::fight.levelID, &gameMode = Present::fight.gameMode;

void BeginFight(Fight next);
void EndFight();  // when the scene has been left for one without a fight
}  // namespace Main
