#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/hook.h"

// What the publisher's statistics count. The events are formed and can be read in the log; this client sends them nowhere.
namespace SivaroSDK {
using Arguments = std::vector<std::pair<std::string, std::string>>;
enum AnalyticsEvent {
  SplashBegins = 1,
  FirstLogin,
  DownloadBegins,
  InitializeBegins,
  ChannelLogin,
  ToLogin = 7,
  LoginBegins,
  NoticesOpen,
  NoticesClose,
  UserCentre,
  OldNoticesOpen = 13,
  OldNoticesClose,
  GameServerAccepts,
  WaveDetail,
  NewRoleEnters,
  NewVipLevel = 19,
  IdleRewards,
  MysteryShopGold,
  RecruitOnce,
  RecruitTenTimes,
  SevenDaysSignIn,
  TaskDone,
  Renamed,
  OnlineReward,
  FightBegins,
  FightEnds,
  TerranoLogout = 18,
  SignInOpens = 52
};
void SendAnalyticsEvt(int id, const Arguments& args = {});  // an AnalyticsEvent, or the number that a table has for it
void SendAnalyticsLevel(int level);
void SendAnalyticsLog(const std::string& logKey, Arguments args = {});
void ChangePlayerLevel(int level);
void ChangePlayerName(const std::string& playerName);

// What is added to every event once a game server is chosen. The login installs it.
inline Hook<Arguments()> commonArgs;
}  // namespace SivaroSDK

// The events of activities that are opened; see GetTerranoLogSpot.
namespace CommonDefine {
inline constexpr int TerranoActivityLogSpot_Gift_FirstRecharge = 53, TerranoActivityLogSpot_Gift_Level = 54,
                     TerranoActivityLogSpot_Gift_Wave = 55, TerranoActivityLogSpot_Gift_Growth = 56,
                     TerranoActivityLogSpot_Gift_PriceOff = 57, TerranoActivityLogSpot_WonderfulActivity_Login = 61,
                     TerranoActivityLogSpot_WonderfulActivity_Level = 62, TerranoActivityLogSpot_WonderfulActivity_Gift = 63,
                     TerranoActivityLogSpot_WonderfulActivity_Recall = 64,
                     TerranoActivityLogSpot_WonderfulActivity_FixedRecall = 65,
                     TerranoActivityLogSpot_WonderfulActivity_LimitedGod = 66,
                     TerranoActivityLogSpot_WonderfulActivity_WeekGift = 67,
                     TerranoActivityLogSpot_WonderfulActivity_MonthGift = 68, TerranoActivityLogSpot_Gift_Growth2 = 156;
}  // namespace CommonDefine

// Another publisher's log of what players do. It isn't sent either.
namespace TerranoGameSdk {
enum class Halvard_Log {
  BeginSplash = 101,
  BeginArea = 201,
  EndAmerica,
  EndEurope,
  EndFirstLoad = 302,
  BeginSecondLoad = 401,
  EndSecondLoad,
  BeginLogin = 501,
  EndLogin,
  BeginAnnouncement = 601,
  EndAnnouncement,
  CustumEnterSdk = 701,
  CustumEnterArea,
  CustumEnterAnnouncement,
  CustumEndAnnouncement,
  EnterGame = 801,
  BeginnerGuide = 901,
  CommondUI = 1001,
  NetMessageTimeCost = 8080  // also the function that switches it off
};
void SendGameLog(Halvard_Log log, const std::string& actName);
}  // namespace TerranoGameSdk
