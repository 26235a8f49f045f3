#pragma once
#include "staticdata/shared/reward.h"

enum class EmDialogueKind : int {
  Speaker = 0,
  Story = 1,  // full screen
  Tip = 2,
  Picture = 3,
  EliteCopy = 4,  // in that panel's own bubble
};
enum class EmDialogueChoiceType : int { None = 0, otherDlg = 1, enterWave = 2, finishCurDlg = 3 };

// A line of a dialogue, which is all rows with one dialogueID by rising ID.
struct DialogueTemplateVO {
  int ID = 0;
  int dialogueID = 0;
  TextKey speakerNameID;
  std::string speakerName;
  int speakerPhotoID = 0;  // Speaker: an image, 0 the standard figure, 1 nobody; Picture: a texture
  std::string textTypeID;
  TextKey textID;  // [a], any one letter in brackets, is the player's name
  EmDialogueKind dialogueType{};
  int position = 0;  // Tip: 0 left, 1 right
  // What the player can answer: EmDialogueChoiceType x 10000 + the dialogue or wave. 0 for none.
  int choiceA = 0;
  std::string choiceATextID;
  int choiceB = 0;
  std::string choiceBTextID;
  int choiceC = 0;
  std::string choiceCTextID;
  int backGroundID = 0;
  std::vector<int> displacementA;  // Tip: its place, x, y
  int loseTime = 0;                // Tip: milliseconds until the black behind it fades; 0 for no black
};
using DialogueTemplateVODataCenter = StaticTable<DialogueTemplateVO>;

// When the dialogues of a wave play.
enum class EmDialogueType : int {
  waveOpenDlg = 1,
  startBattleDlg = 2,
  battlingDlg = 3,
  battleWinDlg = 4,
  enterBattleDlg = 5,
  animEndDlg = 6
};

// The dialogues of a wave; it may have several rows.
struct WaveDialogueTemplateVO {
  int wave = 0;
  int waveStart = 0;        // once it is the player's furthest wave, at the next start of the city or a battle
  int enterWar = 0;         // on entering the battle,
  int warBegan = 0;         // when the fight begins,
  std::vector<int> waring;  // when a monster comes: monster, dialogue
  int warEnd = 0;           // after a victory,
  int animEnd = 0;          // and after the closing animation
  static constexpr bool keysRepeat = true;
};
using WaveDialogueTemplateVODataCenter = StaticTable<WaveDialogueTemplateVO>;

// What an actor may say of itself: one of the texts of its group.
struct BubbleTemplateVO {
  int ID = 0;
  int BubbleGroupID = 0;
  std::string textTypeID;
  TextKey textID;
};
using BubbleTemplateVODataCenter = StaticTable<BubbleTemplateVO>;

enum class BubbleDialogueOpenEvent : int { None = 0, StartBattle = 1, SendBattle = 2, PlaySkill = 3 };

// What is said in a wave: as the fight begins, or as the speaker is put on the field or casts a skill.
struct BubbleDialogueTemplateVO {
  int id = 0;
  int wave = 0;
  BubbleDialogueOpenEvent openEvent{};
  int openTime = 0;     // milliseconds later
  std::string speaker;  // "1_20001" a monster, "2_10010" a hero, "3" the nearest end point
  std::string showPos;
  TextKey textID;
  std::string chtextID;
};
using BubbleDialogueTemplateVODataCenter = StaticTable<BubbleDialogueTemplateVO>;

enum class EmAutoSendHeroToBattleType : int {
  Never = 0,
  EnterScene = 1,
  CreateMonster = 2,   // argument: the monster
  EnemyCloseToEn = 3,  // argument: its way left to the end point; the wave's first row decides for all
  TimeCountdown = 4,   // argument: milliseconds into the battle
};

// A hero that a wave brings along. Its values stand in GuideHeroTemplateVO.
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
  int speakID = 0;  // dialogue as it enters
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

// The lesson that a wave begins with.
struct BattleTipsTemplateVO {
  int ID = 0;         // the wave
  int pictureID = 0;  // a texture
  TextKey tipsID;
  std::string chtipsID;
};
using BattleTipsTemplateVODataCenter = StaticTable<BattleTipsTemplateVO>;
