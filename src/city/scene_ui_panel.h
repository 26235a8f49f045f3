#pragma once
#include "scene/building.h"
#include "scene/level_info.h"
#include "ui/panel.h"
#include "ui/red_dots.h"

// A building's name on the screen, with a lock while its function is closed. Touching it is touching the building.
class SceneUIConnector : public Component {
 public:
  SETTING(int, markId, 0);  // the mark of the building that the name follows
  CHILD(Sprite, bgSprite);
  CHILD(Sprite, lockSprite);
  CHILD(Label, funNameLab);
  CHILD(SceneObject, dots);
  TEMPLATE(UIRedPointServer, dot);  // the template of these dots

  void InitStatus();
  void MakeDots(const std::vector<std::string>& keys);
  void CalculateScreenPos();
  void SetFunctionOpenStatus();
  int FunctionID() const { return sceneObject ? sceneObject->functionID : 0; }

  void OnPress(bool down) {
    if (sceneObject) sceneObject->OnPress(down);
  }
  void OnClick() {
    if (sceneObject) sceneObject->OnClick();
  }
  void OnDragStart();  // the city can be dragged by its labels too
  void OnDrag(glm::vec2 delta);
  void OnDragEnd();
  void OnLocalize() {
    if (scenePosMark) SetFunctionOpenStatus();
  }

 private:
  void SetUIGropuGray(bool isOpen);
  Handle<SceneUIPosMark> scenePosMark;
  Handle<IrregularObject> sceneObject;
};

// For other objects over the scene: touching them counts as touching the building with this name.
class SceneUIMsgToSceneBuilding : public Component {
 public:
  SETTING(EmBuildingName, buildingName, EmBuildingName::None);
  void OnPress(bool down) {
    if (auto* building = Building()) building->OnPress(down);
  }
  void OnClick() {
    if (auto* building = Building()) building->OnClick();
  }

 private:
  IrregularObject* Building() const {
    return LevelInfo::instance ? LevelInfo::instance->GetBuildingByBuildingName(buildingName) : nullptr;
  }
};

// The labels over the buildings of a scene: one for each mark that the scene has.
class SceneUIPanel : public UIPanelCtrlBase {
 public:
  static inline Handle<SceneUIPanel> instance;  // while it is open
  TEMPLATE(SceneUIConnector, label);
  CHILD(SceneObject, competition_top1_title);
  CHILD(Label, competition_top1_name);  // the player who won the daily contest

  void _OnOpen(const Args& args) override;
  void _OnResume() override;
  void _OnPause() override;
  void _OnClose() override;
  void CloseClick() override {}  // can't be closed, since it belongs to the scene
  void LateStep() override {
    SynchronizePos();  // the scene has moved by then
    ShowChampion();
  }

  void SynchronizePos();
  void RefreshStatus();
  void UnlockBuilding(int functionID);
  SceneUIConnector* GetBuilding(int functionID) const;

 private:
  void ShowChampion();
  std::vector<Handle<SceneUIConnector>> connectorList;
};
