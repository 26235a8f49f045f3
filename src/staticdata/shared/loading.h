#pragma once
#include "staticdata/table.h"

// A picture and a tip for the loading screen. Rows 1 to 7 belong to the first guided waves; the others are chosen at random by
// weight.
struct LoadingShowTemplateVO {
  int ID = 0;
  int tipID = 0;
  int advertisingID = 0;  // a texture
  int weight = 0;
  int levelMin = 0, levelMax = 0;
  int signinTimesMin = 0, signinTimesMax = 0;
  int vipMax = 0;
  int hasnotRecharged = 0;
  // The player's highest wave must lie in this range; with a negative WaveMin the row is never chosen at random.
  int WaveMin = 0, WaveMax = 0;
  int modeType = 0;  // 2: for fights against players, 1: for everything else
};
using LoadingShowTemplateVODataCenter = StaticTable<LoadingShowTemplateVO>;

struct LoadingTipsTemplateVO {
  int ID = 0;
  int textureID = 0;
  TextKey desID;
};
using LoadingTipsTemplateVODataCenter = StaticTable<LoadingTipsTemplateVO>;

// A notification of the device while the game isn't running. 1: idle rewards are full, 2: mining, 3: sign-in, each after a time
// that the feature calculates; 4 and 5: at the times in the row.
struct notificationTemplateVO {
  int Id = 0;
  int type = 0;  // 1: a notification at night waits until the morning
  int64_t parameter = 0;
  int checkinnum = 0;
  int round = 0;
  std::string title;
  TextKey titleid;
  std::string content;
  TextKey contentid;
  // A player who is usually online at these hours gets no notification; both 0: every player gets it.
  int pushMinTime = 0, pushMaxTime = 0;
};
using notificationTemplateVODataCenter = StaticTable<notificationTemplateVO>;
