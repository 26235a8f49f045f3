/*
 * Repeats refused requests with growing pauses for as long as they are wanted. Both AskUntilTold
 * functions send the first request and hand it to KeepAsking with a test of whether to go on. The
 * list `again` takes the repeats but not that first request, which is how IsAskedAgain tells them
 * apart.
 */
#include "ui/ask_until_told.h"

#include "core/per_player.h"
#include "ui/panel.h"

static std::vector<Asked> again;  // repeated requests that are still open

static Routine KeepAsking(Asked asked, std::function<Asked()> ask, std::function<bool()> isWanted) {
  // The pauses are 5, 10, 20, 40 and then 60 seconds.
  constexpr float first = 5, longest = 60;
  for (float wait = first;; wait = std::min(2 * wait, longest)) {
    bool isTold = co_await asked;
    std::erase_if(again, [](auto& one) { return !one.IsOpen(); });
    if (isTold || !asked.WasRefused()) co_return;
    co_await RealSeconds(wait);
    // The screen may have closed or the role changed during the pause, so the test comes after it.
    if (!isWanted()) co_return;
    asked = ask();
    again.push_back(asked);
  }
}

// Whether the player has this part of the screen before him, not another page.
static bool IsPageShown(const Component& part, const UIPanelCtrlBase& panel) {
  auto* at = &part.Owner();
  while (at != &panel.Owner() && at->ActiveSelf()) at = at->Parent();
  return at == &panel.Owner();
}

void AskUntilTold(Component& part, std::function<Asked()> ask) {
  Handle<UIPanelCtrlBase> panel(part.Owner().GetInParents<UIPanelCtrlBase>());
  if (!panel || !panel->uimgr || !panel->uimgr->IsPanelOpen(panel->_panelID)) return;
  auto opening = std::make_shared<char>();  // ends when the panel closes or opens anew
  panel->WhileOpen(opening);
  // Holds the token weakly, since a strong copy in here would keep it from expiring.
  auto isWanted = [panel, part = Handle(&part), opening = std::weak_ptr(opening)] {
    return !opening.expired() && panel && part && panel->uimgr->IsPanelOpen(panel->_panelID) && IsPageShown(*part, *panel);
  };
  KeepAsking(ask(), ask, isWanted);
}
Asked AskUntilTold(std::function<Asked()> ask) {
  Asked first = ask();
  KeepAsking(first, std::move(ask), [role = Session::roleKey] { return role == Session::roleKey; });
  return first;
}
bool IsAskedAgain() { return std::ranges::any_of(again, &Asked::IsBeingAnswered); }
