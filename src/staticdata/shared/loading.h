#pragma once
#include "staticdata/table.h"

// What the loading screen may show. Rows 1 to 7 belong to the first guided waves, the rest is drawn by weight.
struct LoadingShowTemplateVO {
  int ID = 0;
  int tipID = 0;
  int advertisingID = 0;  // the large picture, a texture
  int weight = 0;
  int levelMin = 0, levelMax = 0;
  int signinTimesMin = 0, signinTimesMax = 0;
  int vipMax = 0;
  int hasnotRecharged = 0;
  int WaveMin = 0, WaveMax = 0;  // the player's highest wave, both included; a negative WaveMin keeps the row out of the draw
  int modeType = 0;              // 2: to and from a fight against a player, 1: all else
};
using LoadingShowTemplateVODataCenter = StaticTable<LoadingShowTemplateVO>;

struct LoadingTipsTemplateVO {
  int ID = 0;
  int textureID = 0;
  TextKey desID;
};
using LoadingTipsTemplateVODataCenter = StaticTable<LoadingTipsTemplateVO>;

// A notice that the device shows while the game isn't running: 1 idle rewards full, 2 mining, 3 sign-in, each after a time that
// its feature counts; 4 and 5 at the row's own.
struct notificationTemplateVO {
  int Id = 0;
  int type = 0;  // 1: waits for the end of the night
  int64_t parameter = 0;
  int checkinnum = 0;
  int round = 0;
  std::string title;
  TextKey titleid;
  std::string content;
  TextKey contentid;
  int pushMinTime = 0, pushMaxTime = 0;  // hours in which a player who is here isn't notified; both 0 for none
};
using notificationTemplateVODataCenter = StaticTable<notificationTemplateVO>;
