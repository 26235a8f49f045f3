#include "app/enter_game.h"

#include "app/download_manager.h"
#include "app/ids.h"
#include "app/login/login_attempt.h"
#include "app/return_to_login.h"
#include "app/set_up_info.h"
#include "core/localization.h"
#include "core/per_player.h"
#include "guidance/dialogue/ids.h"
#include "guidance/guide/beginners_guide.h"
#include "net/data_bus.h"
#include "net/ids.h"
#include "net/server_time.h"
#include "net/server_timer.h"
#include "scene/game_state.h"
#include "ui/panel.h"

static const std::string dayEnd = "checkTimeOnLoginOut";

void Main::EnterGame() {
  LoginAttempt::Succeed();
  DownloadManager::SetState(DownloadManager::STATE_INGAME);
  UIPanelManagerGlobal::instance->ClosePanel(UIPanelDefine::Announcement);  // the notices belong to the login
  if (BeginnersGuideLogic::IsNewbeWaveFinished())
    StartCityScene();
  else
    OpenPanel(UIPanelDefine::StorytellingPanel,  // which leads to the first fight
              Args::Of(NorvikLocalization::Get("Story_Prologue"), true));
  SetUpInfoManager::RequestSetupInfo();
  DynamicDataCenter::RequestData(
      EmDataType::SYSTEM_TIME, +[](const Args&) { CheckLoginOutOnTimeFive(); });
}

// Called whenever the server tells its time, which is when the end of the day is known.
void Main::CheckLoginOutOnTimeFive() {
  if (!SystemDataCenter::timeKnown) return;
  constexpr int64_t afterFive = (5 * 3'600 + 3) * 1'000;
  ServerTimer::AddExecuteTimeList(dayEnd, CheckLoginOutCallBack, SystemDataCenter::NextTimeOfDay(afterFive), 0, true);
}
void Main::CheckLoginOutCallBack(double time, const std::string&) {
  if (time > 0) return;
  ReturnTOLogin(false, false);
  // It couldn't return while a scene was loading: it tries again the next day.
  if (curState != GS_LOGIN) CheckLoginOutOnTimeFive();
}
AT_START {
  Session::AtLeave().push_back([] { ServerTimer::RemoveExecuteTimeKey(dayEnd); });
}
