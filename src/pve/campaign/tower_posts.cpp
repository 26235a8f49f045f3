#include <nlohmann/json.hpp>

#include "battle/level/level_manager_battle.h"
#include "core/player_prefer_entries.h"
#include "hero/lineup/common_formation_panel.h"
#include "player/role_data_center.h"
#include "pve/campaign/battle_field_data_center.h"

// Keeps for fights and line-ups which hero stood on which post, and tells whether a wave was won.

namespace BattleFieldDataCenter {
using Posts = std::vector<HeroXYInfo>;

// The device keeps the heroes' posts for each group of waves that shares them:
// [{"LevelId": 101, "HeroXYInfoList": [{"key": 7, "coordId": 2}]}]
static std::map<int, Posts> KeptPosts() {
  std::map<int, Posts> groups;
  auto text = PlayerPreferEntries::GetNormalBattleTowerHero();
  if (text.empty()) return groups;
  try {
    for (auto& group : nlohmann::json::parse(text))
      for (auto& post : group.at("HeroXYInfoList"))
        groups[group.at("LevelId").get<int>()].push_back({.key = post.at("key"), .coordId = post.at("coordId")});
  } catch (const nlohmann::json::exception& error) {
    Log::Warning(Str("the saved posts of the heroes can't be read: ", error.what()));
    groups.clear();
  }
  return groups;
}
static void KeepPosts(const std::map<int, Posts>& groups) {
  auto all = nlohmann::json::array();
  for (auto& [group, posts] : groups) {
    auto list = nlohmann::json::array();
    for (auto& post : posts) list.push_back({{"key", post.key}, {"coordId", post.coordId}});
    all.push_back({{"LevelId", group}, {"HeroXYInfoList", list}});
  }
  PlayerPreferEntries::SetNormalBattleTowerHero(all.dump());
}
static int GroupOf(int waveID) {
  auto wave = BattleNormalSetVODataCenter::GetTemplateVO(waveID, true);
  return wave ? wave->isSaveSquad : 0;
}

std::optional<Posts> GetLevelInfo(int levelID, int waveID) {
  if (RoleDataCenter::isGuided() && BattleLevelInfoVODataCenter::CheckHasID(levelID)) {
    if (!IsExistLevelInfo(levelID)) return std::nullopt;
    return campaign->levels[levelID].HeroXYInfoList;
  }
  int group = GroupOf(waveID);
  if (group > 0) return KeptPosts()[group];
  return waveID == Main::waveID ? battleRun.posts : Posts();  // when a fight is started again, the heroes keep their posts
}
void SetLevelInfo(int levelID, int waveID, const Posts& heroes) {
  if (RoleDataCenter::isGuided()) campaign->levels[levelID].HeroXYInfoList = heroes;
  int group = GroupOf(waveID);
  if (group <= 0) return;
  auto groups = KeptPosts();
  groups[group] = heroes;
  KeepPosts(groups);
}

// While the beginners' guide leads the player, the server keeps the posts too.
void SavePosts(const Posts& posts) {
  if (RoleDataCenter::isGuided()) WarCGMessage::CG_War_Hero_In(Main::levelID, Main::waveID, posts, false);
  SetLevelInfo(Main::levelID, Main::waveID, posts);
}
static bool IsWaveWon(int waveID) {
  auto row = BattleNormalSetVODataCenter::GetTemplateVO(waveID);
  auto* wave = row ? GetWaveState(*row) : nullptr;
  return wave && wave->star != 0;
}

const FightKind campaignFight{.savedPosts = [] { return GetLevelInfo(Main::levelID, Main::waveID); }, .savePosts = SavePosts};
ANSWERS(CommonFormationPanel::isWaveWon, IsWaveWon);
}  // namespace BattleFieldDataCenter
