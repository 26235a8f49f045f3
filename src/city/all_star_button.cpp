#include "city/main_city_panel.h"
#include "core/timer_schedule.h"
#include "engine/clock.h"
#include "pvp/allstar/edition.h"
#include "staticdata/static_data_center.h"

// The tournament's button leads to what its time is about. Before the first edition it comes shortly before that.
OFFERED(197, AllStarDataCenter::GetAllStarButtonIsOpen());
ANSWERS(MainCityUIPanel::allStarPanel, AllStarDataCenter::CurrentPanel);

static void OnStep() {
  constexpr const char* timer = "AllStarIsOpen";
  MainCityUIPanel::RefreshOffers();
  TimerSchedule::RemoveSchedule(timer);
  if (AllStarDataCenter::GetAllStarButtonIsOpen()) return;
  int64_t left = AllStarDataCenter::allStar->nextStepAt - Clock::MonotonicMs();
  TimerSchedule::AddSchedule(timer, MainCityUIPanel::RefreshOffers, left - StaticDataCenter::GetAllStarVO()->entryDisplay + 1);
}
ANSWERS(AllStarDataCenter::tellStep, OnStep);
