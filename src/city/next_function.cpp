/*
 * Announces the next function to open, on a button in the city and in a panel with details. Both
 * take their row from GetNextNewFunciton, which compares the player's wave and level with the
 * template rows on each call, so no result is kept. The button fills itself once the player's data
 * has arrived, and again when the language changes.
 */
#include "city/next_function.h"

#include "city/function_button.h"
#include "city/ids.h"
#include "core/localization.h"
#include "core/text.h"
#include "player/role_data_center.h"
#include "scene/ids.h"
#include "staticdata/battle/waves.h"
#include "staticdata/shared/function_ids.h"
#include "ui/ids.h"

using NorvikLocalization::Get;

COMPONENT(MainCityUIPanelNextNewFunctionBtn, Component, OnLocalize);
COMPONENT(NextNewFunctionPanel, UIPanelCtrlBase, OnGoToBtnClicked);
PANEL(NextNewFunctionPanel, UIPanelDefine::NextNewFunctionPanel);
OFFERED(Functions::NextNewFunction, NextNewFunctionPanel::GetNextNewFunciton());

void MainCityUIPanelNextNewFunctionBtn::OnStart() {
  DynamicDataCenter::RequestData(EmDataType::PLAYERINFO, Bound(this, &MainCityUIPanelNextNewFunctionBtn::OnPlayerInfoReceived),
                                 true);
}
void MainCityUIPanelNextNewFunctionBtn::SetIcon() {
  auto next = NextNewFunctionPanel::GetNextNewFunciton();
  // Only the effect stops; the icon and the text keep their last content.
  if (!next) return effect->Stop();
  effect->Play();
  imageCtrl->SetImage(next->picture);
  // The wave text depends on the row having a range of waves, not on which range matched.
  auto wave =
      next->promptWave > 0 && next->promptCloseWave > 0 ? BattleNormalSetVODataCenter::GetTemplateVO(next->openWave) : nullptr;
  // For this type the text names the wave after openWave. If no wave is found, the level text
  // below is tried.
  if (wave && next->openWaveType == 1) wave = BattleNormalSetVODataCenter::GetTemplateVO(wave->nextWaveID);
  if (wave)
    functionName->SetText(Get("playerWave", Get(wave->levelInfoName)));
  else if (next->promptLv > 0 && next->promptCloseLv > 0)
    functionName->SetText(Get("playerLvUp", next->openLv));
}

// Finds the function to announce. The first row whose range of waves holds the player's wave wins; otherwise the last row whose
// range of levels holds his level.
Row<NewFunctionTemplateVO> NextNewFunctionPanel::GetNextNewFunciton() {
  // The upper end is excluded: a range from 10 to 20 holds 10 and 19 but not 20. A bound of 0
  // switches the range off.
  auto holds = [](int from, int to, int value) { return from > 0 && to > 0 && from <= value && value < to; };
  Row<NewFunctionTemplateVO> byLevel;
  for (auto* row : NewFunctionTemplateVODataCenter::Rows()) {
    // Returns at once, even if an earlier row has already matched by level.
    if (holds(row->promptWave, row->promptCloseWave, RoleDataCenter::War().maxWave)) return row;
    if (holds(row->promptLv, row->promptCloseLv, RoleDataCenter::Info().lv)) byLevel = row;
  }
  return byLevel;
}
void NextNewFunctionPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  auto next = GetNextNewFunciton();
  if (!next) return CloseClick();
  functionIcon->SetImage(next->picture);
  functionName->SetText(Get(next->functionNameLang));
  funcionDesc->SetText(Get(next->prompt));
}
void NextNewFunctionPanel::OnGoToBtnClicked() {
  OpenPanel(UIPanelDefine::UIFbLevelPanel);
  CloseClick();
}
