#pragma once
#include "staticdata/table.h"

// The events that the beginner's guide waits for. Each carries a number, which the comments explain.
enum class EmGuideEvent : int {
  None = 0,
  MountPointClicked = 1,  // the mount point
  NewFunctionOpened = 2,  // the function
  EnterInstance = 3,      // the wave
  EnterCity = 4,
  BattleAccount = 5,     // the wave whose result is shown; 0 after a fight against a player
  StartBattle = 6,       // the wave
  FinishGuide = 7,       // the group
  MissionCompleted = 8,  // the wave that was won
  PreStepFinished = 9,
  DialoguePlayStarted = 10,
  DialogueFinishAWord = 11,  // dialogue x 100 + line; after a choice dialogue x 10000 + line
  LoadingStart = 12,         // the wave, or 1
  LoadingFinish = 13,
  GamePrologueFinished = 14,
  NameFinished = 15,
  MountPointAppear = 16,  // the mount point
  ClosePanelViaClickScreenBlank = 17,
  BattleResourcesChanged = 18,       // the amount; the step needs at least this much
  MountPointAppearAndHaveHero = 19,  // the mount point; openArgument2 is the hero that the player must own
  // Each of the following events starts a group of its own, but only the first time.
  FirstBattleFiled = 20,
  FirstOpenFunction = 21,
  FirstGetEliteCopyPvp = 22,
  FirstEnterEliteCopyPVP = 23,
  FirstEliteCopyPVPCastSkill = 24,
  FirstCloseFunction = 25,
  EnterEliteCopyLevel = 26,
  NewFunctionOpenTips = 27,
  EnterClimbTowerLevel = 28,
  FirstEnterClimbTowerPVP = 29,
  FirstClimbTowerCastSkill = 30,
  ClickTriggerEvent = 31,
  ZudadevOnHookGuide = 32,
  NewFunctionOpenTipFinished = 33,
  LevelUpNotePanelOpened = 34,
  LevelUpNotePanelClosed = 35,
  DragFinished = 36,  // completes any step
  CameraAutoMoveFinished = 37,
  BgDragTipAnimationFinished = 38,
};

enum class EmGuidePresentation : int {
  Default = 0,        // a finger points at the mount point, and the rest of the screen is dark
  SkillDragging = 1,  // the finger shows how to drag from this mount point to that of the next step
  Empty = 2,          // shows nothing and waits
  Tip = 3,            // plays a dialogue
};

// The position of the tip next to the finger.
enum class EmGuideTipTextPos : int {
  None = 0,
  RightTop = 1,
  Right = 2,
  RightBottom = 3,
  Bottom = 4,
  LeftBottom = 5,
  Left = 6,
  LeftTop = 7,
  Top = 8
};

// The object of a battle that a mount point covers.
enum class EmGuideBindType : int {
  normal = 0,
  pathPoint = 1,  // argument: path x 100 + point
  towerMark = 2,  // argument: tower; 1000: the first empty one, 1001: the first one whose hero can level up
};

// A step of the beginner's guide. Groups below 8000 are compulsory and play in order, except those whose first step waits for one
// of the events 20 to 32. A group above 8000 is the optional guide of the function groupID - 8000.
struct BeginnersGuideTemplateVO {
  int ID = 0;
  int groupID = 0;
  int stepID = 0;    // position of the step in its group
  int isForced = 0;  // 1: tapping elsewhere doesn't end an optional group
  EmGuideEvent openEvent{};
  int triggerType = 0;
  int openArgument = 0;
  int openArgument2 = 0;  // milliseconds until the step is shown
  EmGuideEvent finishEvent{};
  int finishArgument = 0;   // also the mount point to which the finger points
  int finishArgument2 = 0;  // what this mount point covers in a battle: EmGuideBindType x 10000 + argument
  EmGuidePresentation presentation{};
  int tipDialogID = 0;
  int isPause = 0;
  int stopGuideID = 0;  // the group that plays first when the player continues here after a login
  int goOnID = 0;       // where the guide continues after that: group x 100 + step, counted from 1
  int flySign = 0;      // the finger flies from step to step if they have the same number
  int functionID = 0;
  int autoFocus = 0;
  int tipText = 0;
  std::string triggerToOpen;              // a panel that opens when the step begins: "City/HeroPanel,3"
  std::string panelToClose, panelToOpen;  // panels that close and open when the step is completed
  int GuideTextPos = 0;
  int GuideText = 0;      // the dialogue that plays with the step
  int MainUIMove = 0;     // position to which the city scrolls; 0: it doesn't scroll
  int FingerDelay = 0;    // milliseconds
  int ServerConfirm = 0;  // 1: waits until the server has saved the last step
  EmGuideTipTextPos fingerTipsPos{};
  std::vector<int> fingerTipsOffset;  // x, y
  TextKey fingerTipsDes;
  std::string fingerTipsValue;
  int isPauseTime = 0;  // 1: the wait before a pausing step stops while the game is paused
};
using BeginnersGuideTemplateVODataCenter = StaticTable<BeginnersGuideTemplateVO>;

// A prepared hero that the script of a wave puts on the field. The hero's skills are those of this level.
struct GuideHeroTemplateVO {
  int heroID = 0;
  int lv = 0;
  int exp = 0;
  int fightPower = 0;
  int traitLv = 0;
  int hp = 0;
  int attack = 0;
  int attackSpeed = 0;
  int armor = 0;
  int magicResistance = 0;
  int hit = 0, dodge = 0;
  int crit = 0, critDamage = 0;
  int tenacity = 0;
  int block = 0;
  int norvik = 0;
  int finishFateIds = 0;
  int skill1 = 0, skill2 = 0, skill3 = 0, skill4 = 0;
  int tier = 0;  // number of advancement steps
};
using GuideHeroTemplateVODataCenter = StaticTable<GuideHeroTemplateVO>;

struct GuideSpecialListTemplateVO {
  int ID = 0;
  int type = 0, value = 0;
  int setGroupID = 0, setStepID = 0;
  int isEffect = 0;
};
using GuideSpecialListTemplateVODataCenter = StaticTable<GuideSpecialListTemplateVO>;
