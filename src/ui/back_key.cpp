#include "ui/back_key.h"

#include <set>

#include "core/notices.h"
#include "ui/ids.h"
#include "ui/panel.h"

// Marks in a template the button that closes a page lying over its own screen. The back key touches this button first, and
// closes the screen only when no such page is open.
class BackKey : public Component {};
COMPONENT(BackKey, Component);

namespace {
// The close button of the panel's topmost page, or null.
SceneObject* WayOutOfPage(const UIPanelCtrlBase& panel) {
  SceneObject* way = nullptr;
  for (auto& placed : WidgetsInOrder()) {
    auto& object = placed.widget->Owner();
    if (object.Get<BackKey>() && object.GetInParents<UIPanelCtrlBase>() == &panel) way = &object;
  }
  return way;
}

using Paths = std::set<std::string_view>;
// Screens that lie under all others. The back key doesn't close them.
const Paths grounds = {UIPanelDefine::MainCityPanel,        UIPanelDefine::SceneUIPanelCity, UIPanelDefine::SceneUIPanelClub,
                       UIPanelDefine::UISplashPanel,        UIPanelDefine::UILoginBgPanel,   UIPanelDefine::UILoginServerPanel,
                       UIPanelDefine::ChooseLoginTypePanel, UIPanelDefine::PvpPanel};
// Screens that the player must finish. The back key does nothing there.
const Paths keepers = {UIPanelDefine::TreasureUIPanel,   UIPanelDefine::TreasureRewardPanel,
                       UIPanelDefine::UIReconnectPanel,  UIPanelDefine::BeginnersGuidePanel,
                       UIPanelDefine::DialoguePanel,     UIPanelDefine::UIUpdateVersionPanel,
                       UIPanelDefine::ProtectNoticePanel};
// In the city one of the `keepers` may be open with nothing to touch, while another screen shows its lesson. The back key
// ignores it then.
bool IsInTheWay(const UIPanelCtrlBase& panel) {
  bool mayBeEmpty = keepers.contains(panel._panelID) && UIPanelManagerBase::isInCity && UIPanelManagerBase::isInCity();
  return !mayBeEmpty || std::ranges::any_of(WidgetsInOrder(), [&](auto& placed) {
    auto& object = placed.widget->Owner();
    return object.template Get<Touchable>() && object.template GetInParents<UIPanelCtrlBase>() == &panel;
  });
}
}  // namespace

bool ReturnUtil::IsSceneCovered(std::string_view except) {
  auto open = UIPanelManagerGlobal::instance->OpenPanels();
  return std::ranges::any_of(open, [&](auto* panel) { return panel->_panelID != except && IsInTheWay(*panel); });
}

bool ReturnUtil::AndroidReturnLogic() {
  if (ForceInputCtrl::IsActive() || UIPanelManagerGlobal::isFlower()) return true;  // the game waits for an answer
  auto* top = UIPanelManagerBase::Topmost(IsInTheWay);
  if (auto* way = top ? WayOutOfPage(*top) : nullptr) {
    way->Tell("OnClick");
    return true;
  }
  if (!top || grounds.contains(top->_panelID)) return false;
  if (!keepers.contains(top->_panelID)) top->CloseClick();
  return true;
}
