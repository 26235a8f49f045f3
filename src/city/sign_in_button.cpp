#include "city/sign_in_button.h"

COMPONENT(MainCityUIPanelSigninBtn, Component);

void MainCityUIPanelSigninBtn::SetIcon() {
  auto now = days ? days() : Days();
  thirtyDaysIcon->SetActive(!now.isSevenDays);
  sevenDayBefore2Icon->SetActive(now.isSevenDays && now.signedDays < 2);
  sevenDayAfter2Icon->SetActive(now.isSevenDays && now.signedDays > 1);
}
