#include "battle/actor/npc.h"
#include "battle/level/level_manager_battle.h"
#include "battle/scene/end_point_mark.h"
#include "battle/scene/path_entrance.h"

COMPONENT(InstanceMark, Component);
COMPONENT(EndPointMark, InstanceMark);
COMPONENT(PathEntranceMark, InstanceMark);
COMPONENT(NpcMark, InstanceMark);
COMPONENT(InteractiveMark, InstanceMark);
COMPONENT(InteractiveSkillPoint, Component);
COMPONENT(BoxMark, InstanceMark);
COMPONENT(TriggerMark, InstanceMark);

void TriggerMark::Step() {
  auto* level = LevelManagerBattle::instance.Get();
  bool isHere = LevelManagerBattle::IsFighting() && level->npcAI && level->npcAI->IsOnPosition(Owner().WorldPosition());
  if (!LevelManagerBattle::IsFighting()) isSetOff_ = false;
  if (isHere && !std::exchange(isSetOff_, true)) battleRun.waveSpawn.SpawnNow();
}
