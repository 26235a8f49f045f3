#pragma once
#include "staticdata/shared/reward.h"

enum class EmDialogueKind : int {
  Speaker = 0,
  Story = 1,  // fills the screen
  Tip = 2,
  Picture = 3,
  EliteCopy = 4,  // a bubble in the elite copy's panel
};
enum class EmDialogueChoiceType : int { None = 0, otherDlg = 1, enterWave = 2, finishCurDlg = 3 };

// A line of a dialogue. A dialogue consists of all rows with the same dialogueID, in the order of their ID.
struct DialogueTemplateVO {
  int ID = 0;
  int dialogueID = 0;
  TextKey speakerNameID;
  std::string speakerName;
  int speakerPhotoID = 0;  // for Speaker a picture (0: the standard figure, 1: nobody), for Picture a texture
  std::string textTypeID;
  TextKey textID;  // any one letter in square brackets, like [a], stands for the player's name
  EmDialogueKind dialogueType{};
  int position = 0;  // for Tip: 0 left, 1 right
  // The player's possible answers: EmDialogueChoiceType x 10000 + the dialogue or wave; 0: none.
  int choiceA = 0;
  std::string choiceATextID;
  int choiceB = 0;
  std::string choiceBTextID;
  int choiceC = 0;
  std::string choiceCTextID;
  int backGroundID = 0;
  std::vector<int> displacementA;  // for Tip: its position, x and y
  int loseTime = 0;                // for Tip: milliseconds until the black background fades; 0: there is none
};
using DialogueTemplateVODataCenter = StaticTable<DialogueTemplateVO>;

// The moments at which a wave's dialogues play.
enum class EmDialogueType : int {
  waveOpenDlg = 1,
  startBattleDlg = 2,
  battlingDlg = 3,
  battleWinDlg = 4,
  enterBattleDlg = 5,
  animEndDlg = 6
};

// The dialogues of a wave. A wave may have several rows.
struct WaveDialogueTemplateVO {
  int wave = 0;
  int waveStart = 0;        // at the next start of the city or a battle, once this is the player's furthest wave
  int enterWar = 0;         // when the player enters the battle
  int warBegan = 0;         // when the fight begins
  std::vector<int> waring;  // when a monster appears: monster, dialogue
  int warEnd = 0;           // after a victory
  int animEnd = 0;          // after the closing animation
  static constexpr bool keysRepeat = true;
};
using WaveDialogueTemplateVODataCenter = StaticTable<WaveDialogueTemplateVO>;

// A remark of a fighter, chosen at random from its group.
struct BubbleTemplateVO {
  int ID = 0;
  int BubbleGroupID = 0;
  std::string textTypeID;
  TextKey textID;
};
using BubbleTemplateVODataCenter = StaticTable<BubbleTemplateVO>;

enum class BubbleDialogueOpenEvent : int { None = 0, StartBattle = 1, SendBattle = 2, PlaySkill = 3 };

// A remark in a wave: when the fight begins, when the speaker appears, or when he casts a skill.
struct BubbleDialogueTemplateVO {
  int id = 0;
  int wave = 0;
  BubbleDialogueOpenEvent openEvent{};
  int openTime = 0;     // delay in milliseconds
  std::string speaker;  // "1_20001": a monster, "2_10010": a hero, "3": the nearest end point
  std::string showPos;
  TextKey textID;
  std::string chtextID;
};
using BubbleDialogueTemplateVODataCenter = StaticTable<BubbleDialogueTemplateVO>;

enum class EmAutoSendHeroToBattleType : int {
  Never = 0,
  EnterScene = 1,
  CreateMonster = 2,   // argument: the monster
  EnemyCloseToEn = 3,  // argument: the distance left to the end point; the wave's first row counts for all
  TimeCountdown = 4,   // argument: milliseconds since the battle began
};

// A hero that a wave provides. The hero's attributes stand in GuideHeroTemplateVO.
struct GMTemplateVO {
  int ID = 0;
  int wave = 0;
  int lv = 0;
  EItemType itemType{};
  int itemID = 0;
  int itemNum = 0;
  int isTemporary = 0;
  int deleteWave = 0;
  EmAutoSendHeroToBattleType heroAutoEnterBattleType{};
  int heroAutoEnterBattleArg = 0;
  int speakID = 0;  // the dialogue that plays when the hero enters
  int towerID = 0;
  int bubbleGroupID = 0;
  int frequencyTem = 0, cycleTem = 0;
};
using GMTemplateVODataCenter = StaticTable<GMTemplateVO>;

struct SpeakTemplateVO {
  int speakID = 0;
  int speakType = 0;
  std::string dialogue;
};
using SpeakTemplateVODataCenter = StaticTable<SpeakTemplateVO>;

// A picture that explains something at the start of a wave.
struct BattleTipsTemplateVO {
  int ID = 0;         // the wave
  int pictureID = 0;  // a texture
  TextKey tipsID;
  std::string chtipsID;
};
using BattleTipsTemplateVODataCenter = StaticTable<BattleTipsTemplateVO>;
