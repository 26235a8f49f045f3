#pragma once
#include "staticdata/shared/reward.h"

// Links to panels are a panel's id, often with a number: "City/UIFbLevelPanel,10101".

// A task of the main story, or an achievement.
struct TaskTemplateVO {
  int taskID = 0;
  int level = 0;  // the level of the role that the task requires
  std::string depict;
  TextKey depictID;
  int type = 0;
  int conditions = 0;  // kind of the task; for 1 and 2 the player must clear the wave `value`
  int value = 0;
  int value2 = 0;  // how often; for VIP tasks the VIP level
  int value3 = 0;
  int open = 0, openValue = 0, open2 = 0, openValue2 = 0;
  Slots<RewardSlot, 3, "rewardType#", "rewardID#", "reward#"> rewards;
  int gotoID = 0;
  TextKey tipsID;
  int guideID = 0;
  int priority = 0;  // sorting number; higher ones come first
};
using TaskTemplateVODataCenter = StaticTable<TaskTemplateVO>;

struct dailytaskTemplateVO {
  int id = 0;
  std::string desc;
  TextKey descId;
  int icon = 0;
  int times = 0;
  int points = 0;  // activity points
  Slots<RewardSlot, 2, "rewardType#", "rewardID#", "rewardNum#"> rewards;
  std::string travel;  // link for the task's button
  int travelID = 0;    // the function that must be open for that link
  int openlv = 0;
  int changesence = 0;  // 0: the panel opens over the present screen, else the scene may change
  int showserial = 0;   // sorting number; lower ones come first
  int playerExp = 0;
  int rewardPara = 0;
};
using dailytaskTemplateVODataCenter = StaticTable<dailytaskTemplateVO>;

// The link of a task.
struct GotoTemplateVO {
  int gotoID = 0;
  std::string InterfaceID;
  int arrow = 0, arrowX = 0, arrowY = 0, directionOfArrow = 0;
};
using GotoTemplateVODataCenter = StaticTable<GotoTemplateVO>;

// The text and picture for an empty list, and a link to where the missing items can be obtained.
struct EmptyGoToTemplateVO {
  int ID = 0;
  int imageID = 0;  // a texture
  std::string textID;
  TextKey textContent;
  std::string gotoId;
  std::string goTo1Argument;  // the function that must be open
  std::string chtextID, chtextContent;
};
using EmptyGoToTemplateVODataCenter = StaticTable<EmptyGoToTemplateVO>;

// A source of an item.
struct ObtainWay {
  std::string obtain;
  std::string obtainType;
  std::string goTo, goToArgument;
  int picture = 0;
};
// The sources of an item. For hero fragments and artifacts the key is their id, for everything else kind + id x 100.
struct obtainTemplateVO {
  int ID = 0;
  int itmeType = 0, itmeID = 0;
  std::string name;
  std::string wayOfObtaining;
  Slots<ObtainWay, 6, "obtain#", "obtainType#", "goTo#", "goTo#Argument", "picture#"> ways;

  static int KeyOf(EItemType kind, int id);
};
using obtainTemplateVODataCenter = StaticTable<obtainTemplateVO>;
