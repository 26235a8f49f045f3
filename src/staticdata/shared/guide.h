#pragma once
#include "staticdata/table.h"

// What happens in the game that the beginners' guide waits for. An event carries one number.
enum class EmGuideEvent : int {
  None = 0,
  MountPointClicked = 1,  // mount point
  NewFunctionOpened = 2,  // function
  EnterInstance = 3,      // wave
  EnterCity = 4,
  BattleAccount = 5,     // wave whose result shows, 0 after a fight against a player
  StartBattle = 6,       // wave
  FinishGuide = 7,       // group
  MissionCompleted = 8,  // wave won
  PreStepFinished = 9,
  DialoguePlayStarted = 10,
  DialogueFinishAWord = 11,  // dialogue x 100 + line; dialogue x 10000 + line after a choice
  LoadingStart = 12,         // wave, or 1
  LoadingFinish = 13,
  GamePrologueFinished = 14,
  NameFinished = 15,
  MountPointAppear = 16,  // mount point
  ClosePanelViaClickScreenBlank = 17,
  BattleResourcesChanged = 18,       // the amount: at least that of the step
  MountPointAppearAndHaveHero = 19,  // mount point; the hero to own is openArgument2
  // The first of these opens a group of its own, once.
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
  Default = 0,        // a finger on the mount point, the rest of the screen masked
  SkillDragging = 1,  // a drag from the mount point to the next step's
  Empty = 2,          // only waits
  Tip = 3,            // plays a dialogue
};

// Where the tip stands beside the finger.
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

// What in a battle a mount point is laid over.
enum class EmGuideBindType : int {
  normal = 0,
  pathPoint = 1,  // argument: path x 100 + point
  towerMark = 2,  // argument: tower; 1000 the first empty one, 1001 the first whose hero can level up
};

// A step of the beginners' guide. Groups below 8000 are the forced guide and play in order, but those whose first step waits for
// the events 20 to 32 play when it comes. A group above 8000 is the optional guide of the function groupID - 8000.
struct BeginnersGuideTemplateVO {
  int ID = 0;
  int groupID = 0;
  int stepID = 0;    // orders the steps of a group
  int isForced = 0;  // 1: a tap beside the target doesn't end an optional group
  EmGuideEvent openEvent{};
  int triggerType = 0;
  int openArgument = 0;
  int openArgument2 = 0;  // milliseconds until it shows
  EmGuideEvent finishEvent{};
  int finishArgument = 0;   // also the mount point for the finger,
  int finishArgument2 = 0;  // which lies over something in the battle: EmGuideBindType x 10000 + argument
  EmGuidePresentation presentation{};
  int tipDialogID = 0;
  int isPause = 0;
  int stopGuideID = 0;  // the group that plays first when the player comes back here,
  int goOnID = 0;       // and where the guide goes on then: group x 100 + step, counted from 1
  int flySign = 0;      // the finger flies between steps of one mark
  int functionID = 0;
  int autoFocus = 0;
  int tipText = 0;
  std::string triggerToOpen;              // panel opened as the step shows: "City/HeroPanel,3"
  std::string panelToClose, panelToOpen;  // as it is completed
  int GuideTextPos = 0;
  int GuideText = 0;      // dialogue played with the step
  int MainUIMove = 0;     // where the city scrolls to, if not 0
  int FingerDelay = 0;    // milliseconds
  int ServerConfirm = 0;  // 1: it waits until the server has saved the step before
  EmGuideTipTextPos fingerTipsPos{};
  std::vector<int> fingerTipsOffset;  // x, y
  TextKey fingerTipsDes;
  std::string fingerTipsValue;
  int isPauseTime = 0;  // 1: the wait before a pausing step stands still while the game does
};
using BeginnersGuideTemplateVODataCenter = StaticTable<BeginnersGuideTemplateVO>;

// A ready-made hero that a wave's script puts on the field. Its skills are those of its hero at this level.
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
  int tier = 0;  // steps advanced
};
using GuideHeroTemplateVODataCenter = StaticTable<GuideHeroTemplateVO>;

struct GuideSpecialListTemplateVO {
  int ID = 0;
  int type = 0, value = 0;
  int setGroupID = 0, setStepID = 0;
  int isEffect = 0;
};
using GuideSpecialListTemplateVODataCenter = StaticTable<GuideSpecialListTemplateVO>;
