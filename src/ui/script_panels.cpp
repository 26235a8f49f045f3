/*
 * Answers script calls with the state of the panels.
 */
#include "core/notices.h"
#include "engine/script.h"
#include "ui/panel.h"
#include "ui/sight.h"

// Lets the scripts of tours open panels and see which are shown.
namespace {
bool Open(const std::string& id) {
  OpenPanel(id);
  // Tells whether there is a panel manager, not whether this panel opened.
  return UIPanelManagerLocal::instance;
}
std::vector<std::pair<std::string, SceneObject*>> Shown() {
  auto panels = Panel::All();
  // Topmost first: by greater depth, then by greater shown.
  std::sort(panels.begin(), panels.end(),
            [](auto* a, auto* b) { return std::pair(a->depth, a->shown) > std::pair(b->depth, b->shown); });
  std::vector<std::pair<std::string, SceneObject*>> shown;
  for (auto* panel : panels)
    if (auto* screen = panel->Owner().Get<UIPanelCtrlBase>(); screen && screen->isUIActive())
      shown.emplace_back(screen->_panelID, &screen->Owner());
  return shown;
}
bool Waits() { return ForceInputCtrl::IsActive() || UIPanelManagerGlobal::isFlower(); }
ANSWERS(Script::openPanel, Open);
ANSWERS(Script::shownPanels, Shown);
ANSWERS(Script::watchPanels, Sight::Watch);
ANSWERS(Script::isWaiting, Waits);
}  // namespace
