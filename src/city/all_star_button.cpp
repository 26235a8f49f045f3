#include "city/main_city_panel.h"
#include "core/timer_schedule.h"
#include "engine/clock.h"
#include "pvp/allstar/allstar.h"
#include "pvp/allstar/ids.h"
#include "staticdata/static_data_center.h"

// The tournament's button leads to what its time is about. Before the first edition it comes when that is near.
OFFERED(197, AllStarDataCenter::GetAllStarButtonIsOpen());
ANSWERS(MainCityUIPanel::allStarPanel, AllStarDataCenter::CurrentPanel);

// Stands on the button, and looks again when the tournament goes on.
class AllStarButton : public Component {
 public:
  void OnStart() override {
    DynamicDataCenter::RequestData(EmDataType::ALLSTAR_GETSTEP, Bound(this, &AllStarButton::OnStep), true);
  }

 private:
  void OnStep(const Args&) {
    constexpr const char* key = "AllStarIsOpen";
    MainCityUIPanel::RefreshOffers();
    TimerSchedule::RemoveSchedule(key);
    auto& allStar = AllStarDataCenter::allStar;
    int64_t wait = allStar->nextStepAt - Clock::MonotonicMs() - StaticDataCenter::GetAllStarVO()->entryDisplay;
    if (!AllStarDataCenter::GetAllStarButtonIsOpen() && wait > 0)
      TimerSchedule::AddSchedule(
          key, [] { MainCityUIPanel::RefreshOffers(); }, wait);
  }
};
COMPONENT(AllStarButton, Component);
