#include "city/scene_ui_panel.h"

#include "core/localization.h"
#include "engine/screen.h"
#include "player/functions.h"
#include "player/ids.h"
#include "pvp/contest/contest.h"
#include "scene/background_drag.h"
#include "scene/game_state.h"
#include "scene/screen_adaption.h"
#include "staticdata/shared/functions.h"
#include "ui/ids.h"

COMPONENT(SceneUIConnector, Component, OnPress, OnClick, OnDragStart, OnDrag, OnDragEnd, OnLocalize);
COMPONENT(SceneUIMsgToSceneBuilding, Component, OnPress, OnClick);
COMPONENT(SceneUIPanel, UIPanelCtrlBase);
PANEL(SceneUIPanel, UIPanelDefine::SceneUIPanelCity, UIPanelDefine::SceneUIPanelClub);

// The labels follow the buildings to their new places.
ANSWERS(ScreenAdaption::onScreenResolutionChanged, [] {
  if (SceneUIPanel::instance) SceneUIPanel::instance->RefreshStatus();
});

void SceneUIConnector::InitStatus() {
  if (!scenePosMark && LevelInfo::instance) scenePosMark = LevelInfo::instance->GetSceneUIPosMark(markId);
  if (!scenePosMark) return Log::Error(Str("Did not find SceneUIMark id = ", markId));
  sceneObject = scenePosMark->Owner().Get<IrregularObject>();
  CalculateScreenPos();
  SetFunctionOpenStatus();
}
// Makes a red dot for each key. They lie at the same place, so it is enough if one of them is lit.
void SceneUIConnector::MakeDots(const std::vector<std::string>& keys) {
  for (auto& key : keys) {
    auto* copy = dot->Owner().Clone(dots, true);
    copy->Get<UIRedPointServer>()->eventkey = key;
    copy->SetActive(true);
  }
}
void SceneUIConnector::CalculateScreenPos() {
  if (!scenePosMark) return;
  auto* building = scenePosMark->Owner().Get<Widget>();
  auto place = scenePosMark->Owner().WorldPosition();
  // At the building's foot, which stays in its place while the pressed building shrinks.
  if (building) place.y += building->LocalRect().bottom;
  Owner().SetWorldPosition(place);

  // The label fades out near the buttons at the sides of the city's panel, or near the edge of the screen in the club's hall.
  float buttons = Main::IsInClub() ? 0 : 140;
  float room = Screen::Size().x / 2 - buttons - std::abs(place.x);
  if (auto* area = Owner().Get<Widget>()) area->SetAlpha(std::clamp(2 * room / static_cast<float>(area->width), 0.f, 1.f));
}

void SceneUIConnector::SetFunctionOpenStatus() {
  int functionID = FunctionID();
  bool isClubs = Main::IsInClub();  // the club's functions have ids of their own
  bool isSwitchedOff = !isClubs && FunctionOpenMgr::CheckFunctionOffByGM(functionID);
  Owner().SetActive(!isSwitchedOff);
  if (isSwitchedOff) return;

  auto function = NewFunctionTemplateVODataCenter::GetTemplateVO(functionID);
  std::string name = scenePosMark->key;
  if (name.empty() && function) name = function->functionNameLang;
  funNameLab->SetText(NorvikLocalization::Get(name));
  bool isOpen = isClubs ? UIPanelManagerBase::isClubFunctionOpen(functionID) : RoleDataCenter::IsFunctionOpened(functionID);
  if (sceneObject) sceneObject->SetLockStatus(!isOpen);
  SetUIGropuGray(isOpen);
}
// The lock stands before the name, and the plate is as wide as both.
void SceneUIConnector::SetUIGropuGray(bool isOpen) {
  constexpr int gap = 2, margin = 22;
  funNameLab->FitContent();
  int lockWidth = isOpen ? 0 : lockSprite->width + gap;
  lockSprite->Owner().SetActive(!isOpen);
  funNameLab->Owner().position.x = static_cast<float>(lockWidth) / 2;
  lockSprite->Owner().position.x = -static_cast<float>(funNameLab->width + gap) / 2;
  funNameLab->color = isOpen ? Color{0.98f, 0.91f, 0.72f, 1} : Color{0.72f, 0.74f, 0.82f, 1};
  bgSprite->width = funNameLab->width + lockWidth + 2 * margin;
  if (auto* area = Owner().Get<Widget>()) area->width = bgSprite->width;
  dots->SetActive(isOpen);
  dots->position.x = static_cast<float>(bgSprite->width) / 2;
}

void SceneUIConnector::OnDragStart() {
  if (auto& drag = UIScreenBackgroundDrag::instance) drag->OnDragStart();
}
void SceneUIConnector::OnDrag(glm::vec2 delta) {
  if (auto& drag = UIScreenBackgroundDrag::instance) drag->OnDrag(delta);
}
void SceneUIConnector::OnDragEnd() {
  if (auto& drag = UIScreenBackgroundDrag::instance) drag->OnDragEnd();
}

void SceneUIPanel::_OnOpen(const Args&) {
  instance = this;
  for (auto& old : connectorList)
    if (old) Destroy(&old->Owner());
  connectorList.clear();
  if (!LevelInfo::instance) return Log::Error("The scene has no buildings");
  for (auto* mark : LevelInfo::instance->SceneUIPosMarks()) {
    auto* copy = label->Owner().Clone(label->Owner().Parent());
    connectorList.emplace_back(copy->Get<SceneUIConnector>());
    connectorList.back()->markId = mark->id;
    copy->name = std::to_string(mark->id);
    copy->SetActive(true);
    connectorList.back()->MakeDots(mark->dots);
  }
  Follow(EmDataType::NEW_FUNCTION_OPEN, &SceneUIPanel::RefreshStatus);
  RefreshStatus();
}
void SceneUIPanel::_OnResume() {
  if (LevelInfo::instance) LevelInfo::instance->SetSeen(true);
  RefreshStatus();
}
void SceneUIPanel::_OnPause() {
  if (LevelInfo::instance) LevelInfo::instance->SetSeen(false);
}
void SceneUIPanel::_OnClose() {
  instance = nullptr;
  if (LevelInfo::instance) LevelInfo::instance->SetSeen(true);
  UIPanelCtrlBase::_OnClose();
}

void SceneUIPanel::SynchronizePos() {
  for (auto& connector : connectorList)
    if (connector) connector->CalculateScreenPos();
}
// The champion's name arrives after the login, and can change while the panel is open.
void SceneUIPanel::ShowChampion() {
  auto& champion = CompetitionDataCenter::contest->topOne;
  competition_top1_title->SetActive(!champion.empty());
  competition_top1_name->SetText(champion);
}
void SceneUIPanel::RefreshStatus() {
  if (!isUIActive()) return;  // it is refreshed when it is seen again
  for (auto& connector : connectorList)
    if (connector) connector->InitStatus();
}
void SceneUIPanel::UnlockBuilding(int functionID) {
  for (auto& connector : connectorList)
    if (connector && connector->FunctionID() == functionID) connector->SetFunctionOpenStatus();
}
SceneUIConnector* SceneUIPanel::GetBuilding(int functionID) const {
  auto* building = LevelInfo::instance ? LevelInfo::instance->GetBuildingByFunctionID(functionID) : nullptr;
  auto* mark = building ? building->Owner().Get<SceneUIPosMark>() : nullptr;
  for (auto& connector : connectorList)
    if (mark && connector && connector->markId == mark->id) return connector;
  return nullptr;
}
