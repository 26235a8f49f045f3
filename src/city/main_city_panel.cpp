#include "net/data_bus.h"
#include "player/role_data_center.h"
#include "scene/level_manager.h"
#include "scene/game_state.h"
#include "ui/panel.h"

// The main screen over the city: who the player is, what they own, and the way to every feature.
class MainCityUIPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, lblName);
  CHILD(Label, lblLevel);
  CHILD(Label, lblGold);
  CHILD(Label, lblDiamond);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    DynamicDataCenter::RequestData(EmDataType::PLAYERINFO, Bound(this, &MainCityUIPanel::OnPlayerInfo));
  }
  void _OnClose() override {
    DynamicDataCenter::RemoveCallBack(EmDataType::PLAYERINFO, Bound(this, &MainCityUIPanel::OnPlayerInfo));
    UIPanelCtrlBase::_OnClose();
  }
  void OnHeroBtnClicked() { uimgr->OpenPanel(UIPanelDefine::HeroPanel); }
  void OnBagBtnClicked() { uimgr->OpenPanel(UIPanelDefine::BagPanel); }
  void OnRecruitBtnClicked() { uimgr->OpenPanel(UIPanelDefine::RecruitPanel); }

 private:
  void OnPlayerInfo(const Args&) {
    lblName->SetText(RoleDataCenter::Info().name);
    lblLevel->SetText(std::to_string(RoleDataCenter::Info().lv));
    lblGold->SetText(std::to_string(RoleDataCenter::Resources().gold));
    lblDiamond->SetText(std::to_string(RoleDataCenter::Resources().diamond));
  }
};
COMPONENT(MainCityUIPanel, UIPanelCtrlBase, OnHeroBtnClicked, OnBagBtnClicked, OnRecruitBtnClicked);
PANEL(MainCityUIPanel, UIPanelDefine::MainCityPanel);

class LevelManagerCity : public LevelManagerBase {
 public:
  void InitUIPanel() override { UIPanelManagerLocal::Release(); }
  void StartLevel() override { UIPanelManagerLocal::instance->OpenPanel(UIPanelDefine::MainCityPanel); }
};
COMPONENT(LevelManagerCity, LevelManagerBase);
LEVEL_MANAGER(LevelManagerCity, Main::GS_CITY, Main::GS_ARENA, Main::GS_ORNAMENT, Main::GS_LEVELMAP, Main::GS_LADDER_MATCH);
