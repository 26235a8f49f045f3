#pragma once
#include "core/per_player.h"
#include "engine/hook.h"
#include "player/role_records.h"

// The player's own role, as the game server last told it. Every feature reads it here; only the replies' handlers write it.
namespace RoleDataCenter {
struct RoleState {
  GC_Loading_Role_Msg roleInfoData;
  std::vector<RoleHeroBean> pveRoleHeroList, pvpRoleHeroList;  // the lineups
  std::vector<LastTimeImageBean> lastTimeImageList;
  int64_t loginTime = 0;                // when the role was loaded, by the device's clock
  bool isNewUser = false;               // until the role has first entered the game
  bool isShowLevelUpPanel = false;      // the level has changed, and nobody has told the player
  bool isNewSpecialWaveOpened = false;  // an elite wave: for the level map
};
extern PerPlayer<RoleState> role;

inline const RoleInfoBean& Info() { return role->roleInfoData.roleInfoBean; }
inline const RoleResBean& Resources() { return role->roleInfoData.roleResBean; }
inline const RoleWarBean& War() { return role->roleInfoData.roleWarBean; }

inline int GetLevel() { return Info().lv; }
inline bool CheckDiamondEnough(int num) { return Resources().diamond >= num; }
inline bool CheckGoldEnough(int num) { return Resources().gold >= num; }
// For who wants to tell what the player has gained since.
struct PlayerInfoSnap {
  int64_t playerExp = 0;
  int32_t playerLv = 0;
};
inline PlayerInfoSnap TakeSnap() { return {Info().curExp, Info().lv}; }
int32_t GetCurrentRoleImageIcon();  // the portrait that is worn, also when it is lent

void SetRoleInfo(GC_Loading_Role_Msg message);
void UpdataRoleBaseMsg(const RoleInfoBean& told);
void UpdataRoleResourceMsg(const RoleResBean& told);
void UpdataRoleBattleMsg(const RoleWarBean& told);
void UpdateRoleName(const std::string& name);

// Tells by a PLAYERINFO event when the time is over for which the player's ornament chips were safe.
void UpdateNoWarTime();

// The shop that the game came from hears what becomes of the role.
enum class RoleEvent { FirstEntry = 1, Entry = 2, NewLevel = 3 };
namespace shopHooks {
inline Hook<void()> roleLoaded;
inline Hook<void(RoleEvent event)> tell;
inline Hook<void()> openCenter;  // the player's page there, or the players' forum
}  // namespace shopHooks

// Whether the beginners' guide leads the player just now; the guidance installs it.
inline Hook<bool()> isGuided;
// The player's furthest wave lies in another level; the guidance installs it.
inline Hook<void(int waveID)> reachedLevel;
}  // namespace RoleDataCenter
