#pragma once
#include "staticdata/table.h"

// A treasure box in a battle, to be tapped before it vanishes.
struct SceneBoxTemplateVO {
  int boxID = 0;
  std::string assetName;
  int resID = 0;     // model
  int value = 0;     // added to the battle's box score; may be negative
  int lifetime = 0;  // milliseconds
  int bornEffect = 0, awaitEffect = 0, clickEffect = 0;
};
using SceneBoxTemplateVODataCenter = StaticTable<SceneBoxTemplateVO>;

enum class SceneInteractiveTriggerType : int { None = 0, TriggerClick = 1, TriggerQTE = 2, TriggerCondition = 3 };

// Who must be near, or cast a skill. AI is a monster, Player a hero. The conditions from OnHaveAIDead on never come true.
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

// A thing in a battle scene that casts a skill, then rests. Times are for StaticDataCenter::GetTime.
struct SceneInteractiveTemplateVO {
  int sceneID = 0;
  std::string name;
  int showID = 0;        // model
  int BeginIsAbled = 0;  // 1: starts ready, else resting
  SceneInteractiveTriggerType triggerType{};
  SceneInteractiveTriggerConditions triggerCondition{};
  int castRange = 0;
  int triggerTimes = 0;  // casts until it is gone; 0 without end
  int cooldown = 0;
  int effectLastTime = 0;  // of a cast
  int useEffect = 0;
  int effect1 = 0, effect2 = 0;  // while resting, and while ready
  int skillId = 0;
  int dialogueID = 0;
};
using SceneInteractiveTemplateVODataCenter = StaticTable<SceneInteractiveTemplateVO>;
