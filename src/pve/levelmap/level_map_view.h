#pragma once
#include "player/role_data_center.h"
#include "pve/campaign/battle_field_data_center.h"

// What the level map shows just now. The panel decides it; the screens over the map read it.
namespace FbLevelMapView {
using BattleFieldDataCenter::EmFbDifficulty;
struct State {
  int curChapterID = 0, curLevelID = 0, curWaveID = 0;
  int curShowArrowWaveID = 0;  // the wave that the player should fight next
  int scanWaveID = 0;          // the wave that is being scouted; 0: none
  int maxChapterID = 0;        // the last chapter that the player can reach in this difficulty
  EmFbDifficulty curDifficulty = EmFbDifficulty::Normal;
};
extern PerPlayer<State> view;
inline bool isNormal() { return view->curDifficulty == EmFbDifficulty::Normal; }
inline bool isElite() { return view->curDifficulty == EmFbDifficulty::Elite; }
inline bool isNightmare() { return view->curDifficulty == EmFbDifficulty::Nightmare; }

// The furthest wave of a difficulty that is open.
inline int Progress(EmFbDifficulty difficulty = view->curDifficulty) {
  auto& war = RoleDataCenter::War();
  return difficulty == EmFbDifficulty::Normal  ? war.maxWave
         : difficulty == EmFbDifficulty::Elite ? war.maxWaveEssence
                                               : war.maxHardWave;
}
inline Row<BattleChapterTemplateVO> Chapter() {
  auto type = isNormal() ? ChapterType::Normal : isElite() ? ChapterType::Elite : ChapterType::Nightmare;
  return BattleFieldDataCenter::GetBattleChapterTemplateVO(view->curChapterID, type);
}
}  // namespace FbLevelMapView
