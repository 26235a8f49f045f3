#pragma once
#include "staticdata/shared/reward.h"

// A place to go to is a panel's id, often with a number for it: "City/UIFbLevelPanel,10101".

// A task of the main road or an achievement.
struct TaskTemplateVO {
  int taskID = 0;
  int level = 0;  // the role's, from which it can be done
  std::string depict;
  TextKey depictID;
  int type = 0;
  int conditions = 0;  // what to do: 1 and 2 clear the wave `value`
  int value = 0;
  int value2 = 0;  // how often; a VIP task's level
  int value3 = 0;
  int open = 0, openValue = 0, open2 = 0, openValue2 = 0;
  Slots<RewardSlot, 3, "rewardType#", "rewardID#", "reward#"> rewards;
  int gotoID = 0;
  TextKey tipsID;
  int guideID = 0;
  int priority = 0;  // higher ones stand first
};
using TaskTemplateVODataCenter = StaticTable<TaskTemplateVO>;

struct dailytaskTemplateVO {
  int id = 0;
  std::string desc;
  TextKey descId;
  int icon = 0;
  int times = 0;
  int points = 0;  // of activity
  Slots<RewardSlot, 2, "rewardType#", "rewardID#", "rewardNum#"> rewards;
  std::string travel;  // where its button leads,
  int travelID = 0;    // and the function that must be open
  int openlv = 0;
  int changesence = 0;  // 0: the panel opens in place, else the way may change the scene
  int showserial = 0;   // lower ones stand first
  int playerExp = 0;
  int rewardPara = 0;
};
using dailytaskTemplateVODataCenter = StaticTable<dailytaskTemplateVO>;

// Where a task leads.
struct GotoTemplateVO {
  int gotoID = 0;
  std::string InterfaceID;
  int arrow = 0, arrowX = 0, arrowY = 0, directionOfArrow = 0;
};
using GotoTemplateVODataCenter = StaticTable<GotoTemplateVO>;

// What an empty list shows, and where it sends the player.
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

// A way to get an item.
struct ObtainWay {
  std::string obtain;
  std::string obtainType;
  std::string goTo, goToArgument;
  int picture = 0;
};
// Where an item comes from. The key is the id of hero fragments and artifacts, else the kind + the id x 100.
struct obtainTemplateVO {
  int ID = 0;
  int itmeType = 0, itmeID = 0;
  std::string name;
  std::string wayOfObtaining;
  Slots<ObtainWay, 6, "obtain#", "obtainType#", "goTo#", "goTo#Argument", "picture#"> ways;

  static int KeyOf(EItemType kind, int id);
};
using obtainTemplateVODataCenter = StaticTable<obtainTemplateVO>;
