#include "ui/back_key.h"

#include <set>

#include "core/notices.h"
#include "ui/ids.h"
#include "ui/panel.h"

// On what closes a page that lies over its own screen, in the template: the back key touches it before it leaves the screen.
class BackKey : public Component {};
COMPONENT(BackKey, Component);

namespace {
// Of the topmost such page.
SceneObject* WayOutOfPage(const UIPanelCtrlBase& panel) {
  SceneObject* way = nullptr;
  for (auto& placed : WidgetsInOrder()) {
    auto& object = placed.widget->Owner();
    if (object.Get<BackKey>() && object.GetInParents<UIPanelCtrlBase>() == &panel) way = &object;
  }
  return way;
}

using Paths = std::set<std::string_view>;
// What lies under everything else.
const Paths grounds = {UIPanelDefine::MainCityPanel,        UIPanelDefine::SceneUIPanelCity, UIPanelDefine::SceneUIPanelClub,
                       UIPanelDefine::UISplashPanel,        UIPanelDefine::UILoginBgPanel,   UIPanelDefine::UILoginServerPanel,
                       UIPanelDefine::ChooseLoginTypePanel, UIPanelDefine::PvpPanel};
// What the player has to see to its end.
const Paths keepers = {UIPanelDefine::TreasureUIPanel,   UIPanelDefine::TreasureRewardPanel,
                       UIPanelDefine::UIReconnectPanel,  UIPanelDefine::BeginnersGuidePanel,
                       UIPanelDefine::DialoguePanel,     UIPanelDefine::UIUpdateVersionPanel,
                       UIPanelDefine::ProtectNoticePanel};
}  // namespace

bool ReturnUtil::AndroidReturnLogic() {
  if (ForceInputCtrl::IsActive() || UIPanelManagerGlobal::isFlower()) return true;  // the game waits for an answer
  auto* top = UIPanelManagerBase::Topmost([](auto&) { return true; });
  if (auto* way = top ? WayOutOfPage(*top) : nullptr) {
    way->Tell("OnClick");
    return true;
  }
  if (!top || grounds.contains(top->_panelID)) return false;
  if (!keepers.contains(top->_panelID)) top->CloseClick();
  return true;
}
