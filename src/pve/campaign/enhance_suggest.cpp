/*
 * Opens or locks a button by the state of one function, and on a click sets the screen to show and
 * starts the city scene. The state is read whenever the component is enabled or GetAndSetOpenState
 * is called.
 */
#include "pve/campaign/enhance_suggest.h"

#include "core/localization.h"
#include "core/text.h"
#include "hero/ids.h"
#include "player/functions.h"
#include "scene/game_state.h"
#include "staticdata/shared/functions.h"
#include "ui/ids.h"

COMPONENT(FbEnhanceSuggestCtrl, Component, OnBtnGotoClicked);

bool FbEnhanceSuggestCtrl::GetAndSetOpenState() {
  bool isOpen = RoleDataCenter::IsFunctionOpened(functionType);
  auto row = NewFunctionTemplateVODataCenter::GetTemplateVO(functionType);
  button->SetInteractable(isOpen);
  lblOpenDes->Owner().SetActive(!isOpen);
  // Without a row for the function the label keeps the text it had.
  if (!isOpen && row) lblOpenDes->SetText(Str(NorvikLocalization::Get("Requires Lv."), row->openLv));
  lblName->Owner().SetActive(true);
  return isOpen;
}
void FbEnhanceSuggestCtrl::OnBtnGotoClicked() {
  static const std::map<int, std::string> screens = {{Functions::Hero, UIPanelDefine::HeroPanel},
                                                     {Functions::TreeOfProphet, UIPanelDefine::DirectionalRecruitPanel},
                                                     {Functions::Smithy, UIPanelDefine::EquipCompoundPanel},
                                                     {Functions::CreationArray, UIPanelDefine::heroCompoundPanel}};
  // A function in the table overrides the goToPanel setting; for others the setting stays as it
  // is.
  if (auto screen = screens.find(functionType); screen != screens.end()) goToPanel = screen->second;
  Main::SetChangeScenePanel(goToPanel);
  Main::StartCityScene();
}
