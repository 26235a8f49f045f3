/*
 * Finds the mark of a tower post by its id, and calls the next monsters at once when the escorted
 * ally stands on a trigger mark.
 */
#include "battle/actor/npc.h"
#include "battle/level/level_manager_battle.h"
#include "battle/level/tower.h"
#include "battle/scene/end_point_mark.h"
#include "battle/scene/path_entrance.h"
#include "scene/level_info.h"

COMPONENT(InstanceMark, Component);
COMPONENT(EndPointMark, InstanceMark);
COMPONENT(PathEntranceMark, InstanceMark);
COMPONENT(NpcMark, InstanceMark);
COMPONENT(InteractiveMark, InstanceMark);
COMPONENT(InteractiveSkillPoint, Component);
COMPONENT(BoxMark, InstanceMark);
COMPONENT(TriggerMark, InstanceMark);

InstanceMark* GetTowerMark(int id) {
  if (!LevelInfo::instance) return nullptr;
  // Other kinds of marks can use the same number, so only the exact type InstanceMark or a
  // TowerCtrl counts.
  for (auto* mark : LevelInfo::instance->Owner().AllBelow<InstanceMark>())
    if (mark->id == id && (typeid(*mark) == typeid(InstanceMark) || dynamic_cast<TowerCtrl*>(mark))) return mark;
  return nullptr;
}

void TriggerMark::Step() {
  auto* level = LevelManagerBattle::instance.Get();
  bool isHere = LevelManagerBattle::IsFighting() && level->npcAI && level->npcAI->IsOnPosition(Owner().WorldPosition());
  // Clearing the flag outside a fight arms the mark for the next one.
  if (!LevelManagerBattle::IsFighting()) isSetOff_ = false;
  if (isHere && !isSetOff_) {
    isSetOff_ = true;
    battleRun.waveSpawn.SpawnNow();
  }
}
