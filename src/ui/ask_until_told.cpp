#include "ui/ask_until_told.h"

#include "core/per_player.h"
#include "ui/panel.h"

static std::vector<Asked> again;  // what is being asked not for the first time

static Routine KeepAsking(std::function<Asked()> ask, std::function<bool()> isWanted) {
  constexpr float first = 5, longest = 60;
  for (float wait = first; isWanted(); wait = std::min(2 * wait, longest)) {
    Asked asked = ask();
    if (wait > first) again.push_back(asked);
    bool isTold = co_await asked;
    std::erase_if(again, [](auto& one) { return !one.IsOpen(); });
    if (isTold || !asked.WasRefused()) co_return;
    co_await RealSeconds(wait);
  }
}

void AskUntilTold(Component& screen, std::function<Asked()> ask) {
  Handle<UIPanelCtrlBase> panel(screen.Owner().GetInParents<UIPanelCtrlBase>());
  if (!panel) return;
  auto opening = std::make_shared<char>();  // opened again it shows something else, and asks for that
  panel->WhileOpen(opening);
  KeepAsking(std::move(ask), [panel, opening = std::weak_ptr(opening)] {
    return !opening.expired() && panel && panel->uimgr && panel->uimgr->IsPanelOpen(panel->_panelID);
  });
}
void AskUntilTold(std::function<Asked()> ask) {
  KeepAsking(std::move(ask), [role = Session::roleKey] { return role == Session::roleKey; });
}
bool IsAskedAgain() { return std::ranges::any_of(again, &Asked::IsBeingAnswered); }
