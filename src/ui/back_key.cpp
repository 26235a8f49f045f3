#include "ui/back_key.h"

#include <set>

#include "core/notices.h"
#include "ui/ids.h"
#include "ui/panel.h"

namespace {
using Paths = std::set<std::string_view>;
// What lies under everything else.
const Paths grounds = {UIPanelDefine::MainCityPanel,      UIPanelDefine::SceneUIPanelCity,     UIPanelDefine::SceneUIPanelClub,
                       UIPanelDefine::ClubMainUIPanel,    UIPanelDefine::UISplashPanel,        UIPanelDefine::UILoginBgPanel,
                       UIPanelDefine::UILoginServerPanel, UIPanelDefine::ChooseLoginTypePanel, UIPanelDefine::PvpPanel};
// What the player has to see to its end.
const Paths keepers = {UIPanelDefine::TreasureUIPanel,   UIPanelDefine::TreasureRewardPanel,
                       UIPanelDefine::UIReconnectPanel,  UIPanelDefine::BeginnersGuidePanel,
                       UIPanelDefine::DialoguePanel,     UIPanelDefine::UIUpdateVersionPanel,
                       UIPanelDefine::ProtectNoticePanel};
}  // namespace

bool ReturnUtil::AndroidReturnLogic() {
  if (ForceInputCtrl::IsActive() || UIPanelManagerGlobal::isFlower()) return true;  // the game waits for an answer
  auto* top = UIPanelManagerBase::Topmost([](auto&) { return true; });
  if (!top || grounds.contains(top->_panelID)) return false;
  if (!keepers.contains(top->_panelID)) top->CloseClick();
  return true;
}
