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
// In the city they may be there with nothing to see: a lesson that another screen tells doesn't hold the player there.
bool IsInTheWay(const UIPanelCtrlBase& panel) {
  bool mayBeEmpty = keepers.contains(panel._panelID) && UIPanelManagerBase::isInCity && UIPanelManagerBase::isInCity();
  return !mayBeEmpty || std::ranges::any_of(WidgetsInOrder(), [&](auto& placed) {
    auto& object = placed.widget->Owner();
    return object.template Get<Touchable>() && object.template GetInParents<UIPanelCtrlBase>() == &panel;
  });
}
}  // namespace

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
