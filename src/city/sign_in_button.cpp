/*
 * Picks which sign-in icon is visible and fills the day counter; it runs at start and after each
 * arrival of sign-in data.
 */
#include "city/sign_in_button.h"

COMPONENT(MainCityUIPanelSigninBtn, Component);

void MainCityUIPanelSigninBtn::SetIcon() {
  // With no hook installed, the default Days shows the month's icon and hides the counter.
  auto now = days ? days() : Days();
  thirtyDaysIcon->SetActive(!now.isSevenDays);
  sevenDayBefore2Icon->SetActive(now.isSevenDays && now.signedDays < 2);
  sevenDayAfter2Icon->SetActive(now.isSevenDays && now.signedDays > 1);
  constexpr int firstDays = 7;
  countdownLabel->Owner().SetActive(now.isSevenDays && now.signedDays < firstDays);
  countdownLabel->SetText(Str(now.signedDays, " / ", firstDays));
}
