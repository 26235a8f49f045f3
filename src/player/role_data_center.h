#pragma once
#include "core/per_player.h"
#include "engine/hook.h"
#include "player/role_records.h"

// The player's own role as the server last sent it. All features read it here; only the message handlers change it.
namespace RoleDataCenter {
struct RoleState {
  GC_Loading_Role_Msg roleInfoData;
  std::vector<RoleHeroBean> pveRoleHeroList, pvpRoleHeroList;  // the line-ups
  std::vector<LastTimeImageBean> lastTimeImageList;
  int64_t loginTime = 0;                // when the role was loaded, by the device's clock
  bool isNewUser = false;               // true until the role has entered the game for the first time
  bool isShowLevelUpPanel = false;      // the level has risen, but the player hasn't been told yet
  bool isNewSpecialWaveOpened = false;  // a new elite wave is open, which the level map shows
};
extern PerPlayer<RoleState> role;

inline const RoleInfoBean& Info() { return role->roleInfoData.roleInfoBean; }
inline const RoleResBean& Resources() { return role->roleInfoData.roleResBean; }
inline const RoleWarBean& War() { return role->roleInfoData.roleWarBean; }

inline int GetLevel() { return Info().lv; }
inline bool CheckDiamondEnough(int num) { return Resources().diamond >= num; }
inline bool CheckGoldEnough(int num) { return Resources().gold >= num; }
// The player's experience and level, to show later what he has gained since.
struct PlayerInfoSnap {
  int64_t playerExp = 0;
  int32_t playerLv = 0;
};
inline PlayerInfoSnap TakeSnap() { return {Info().curExp, Info().lv}; }
int32_t GetCurrentRoleImageIcon();  // the selected portrait, also if it is only lent

void SetRoleInfo(GC_Loading_Role_Msg message);
void UpdataRoleBaseMsg(const RoleInfoBean& told);
void UpdataRoleResourceMsg(const RoleResBean& told);
void UpdataRoleBattleMsg(const RoleWarBean& told);
void UpdateRoleName(const std::string& name);

// Sends a PLAYERINFO event when the protection of the player's ornament chips has ended.
void UpdateNoWarTime();

// Reports the role's progress to the shop that the game comes from.
enum class RoleEvent { FirstEntry = 1, Entry = 2, NewLevel = 3 };
namespace shopHooks {
inline Hook<void()> roleLoaded;
inline Hook<void(RoleEvent event)> tell;
inline Hook<void()> openCenter;  // the player's page in the shop, or else the players' forum
}  // namespace shopHooks

// Whether the beginner's guide is leading the player now. The guidance sets it.
inline Hook<bool()> isGuided;
// Called when the player's furthest wave lies in a new level. The guidance sets it.
inline Hook<void(int waveID)> reachedLevel;
}  // namespace RoleDataCenter
