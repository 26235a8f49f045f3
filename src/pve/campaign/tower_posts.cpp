#include "battle/level/level_manager_battle.h"
#include "battle/level/level_tower_hero.h"
#include "hero/lineup/common_formation_panel.h"
#include "pve/campaign/battle_field_data_center.h"

// What fights and line-ups ask of the campaign: who stood where in a level, and what was won.

static std::vector<HeroXYInfo>& PostsOf(GC_War_Info_Msg& level) {
  return EnumCollection::IsElite(battleRun.waveData) ? level.eliteHeroXYInfoList : level.HeroXYInfoList;
}
static std::optional<std::vector<HeroXYInfo>> SavedPosts() {
  if (!BattleLevelInfoVODataCenter::CheckHasID(Main::levelID)) return std::vector<HeroXYInfo>();
  if (!BattleFieldDataCenter::IsExistLevelInfo(Main::levelID)) return std::nullopt;
  return PostsOf(BattleFieldDataCenter::campaign->levels[Main::levelID]);
}
static void SavePosts(const std::vector<HeroXYInfo>& posts) {
  PostsOf(BattleFieldDataCenter::campaign->levels[Main::levelID]) = posts;
  WarCGMessage::CG_War_Hero_In(Main::levelID, Main::waveID, posts, false);
}
static bool IsWaveWon(int waveID) {
  auto wave = BattleFieldDataCenter::GetWaveStateInfo(waveID);
  return wave && wave->star != 0;
}

const FightKind BattleFieldDataCenter::campaignFight{.savedPosts = SavedPosts, .savePosts = SavePosts};
ANSWERS(CommonFormationPanel::isWaveWon, IsWaveWon);
