#pragma once
#include "staticdata/table.h"

// A treasure box that appears in a battle. The player must tap it before it vanishes.
struct SceneBoxTemplateVO {
  int boxID = 0;
  std::string assetName;
  int resID = 0;     // model
  int value = 0;     // points for the battle's box score; may be negative
  int lifetime = 0;  // milliseconds
  int bornEffect = 0, awaitEffect = 0, clickEffect = 0;
};
using SceneBoxTemplateVODataCenter = StaticTable<SceneBoxTemplateVO>;

enum class SceneInteractiveTriggerType : int { None = 0, TriggerClick = 1, TriggerQTE = 2, TriggerCondition = 3 };

// Which fighter has to come near, or cast a skill. AI: a monster, Player: a hero. The conditions from OnHaveAIDead on are never
// fulfilled.
enum class SceneInteractiveTriggerConditions : int {
  None = 0,
  OnHaveAI = 1,
  OnHavePlayer = 2,
  OnHaveAIOrPlayer = 3,
  OnHaveAIAndPlayer = 4,
  OnHaveAICastMagic = 5,
  OnHavePlayerCastMagic = 6,
  OnHaveAIOrPlayerCastMagic = 7,
  OnHaveAIAndPlayerCastMagic = 8,
  OnHaveAIDead = 9,
  OnHavePlayerDead = 10,
  OnHaveAIOrPlayerDead = 11,
  OnHaveAIAndPlayerDead = 12,
  OnPlayerCastSelfSkill = 13,
};

// An object in a battle scene that casts a skill and then rests. Times are in units of StaticDataCenter::GetTime.
struct SceneInteractiveTemplateVO {
  int sceneID = 0;
  std::string name;
  int showID = 0;        // model
  int BeginIsAbled = 0;  // 1: is ready at the start, else it rests first
  SceneInteractiveTriggerType triggerType{};
  SceneInteractiveTriggerConditions triggerCondition{};
  int castRange = 0;
  int triggerTimes = 0;  // number of casts until it disappears; 0: it stays
  int cooldown = 0;
  int effectLastTime = 0;  // duration of a cast
  int useEffect = 0;
  int effect1 = 0, effect2 = 0;  // effects while it rests and while it is ready
  int skillId = 0;
  int dialogueID = 0;
};
using SceneInteractiveTemplateVODataCenter = StaticTable<SceneInteractiveTemplateVO>;
