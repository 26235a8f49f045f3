#pragma once
#include "show/display_model_controller.h"
#include "show/ids.h"
#include "ui/panel.h"

class ArGameManager;

// Puts the model where the player touches the ground.
class ArModelHit : public Component {
 public:
  Handle<SceneObject> hitTransform;  // the model, while there is one
  void Step() override;
  void OnClick();

 private:
  void TouchScreen(glm::vec2 position);
};

// Shows a hero in the player's own room. He stands where the player touches the ground, and can be told to enter again. A
// picture of a room takes the place of what a camera would see.
//   ArGameManager::OpenGame(row->model, true, row->heroID);
class ArGameManager : public UIPanelCtrlBase {
 public:
  static inline bool isInArGame = false;
  CHILD(Label, promptText);
  CHILD(DisplayModelController, modelController);
  CHILD(ArModelHit, arModelHit);
  bool isModelInBorn = false;  // the model plays its entrance
  std::vector<std::function<void(glm::vec2 screenPos)>> arClickEvent;

  static ArGameManager* GetInstance() { return instance_; }
  static void OpenGame(int modelId, bool niceModel, int heroId);
  static void OnPause(bool isPaused);

  void _OnOpen(const Args& args) override;  // id of the model, whether to take its detailed version, and id of the hero
  void _OnClose() override;
  void ShowArModel(int modelId, bool niceModel);
  void RePlayModelAnimation();
  void onTestClick() { RePlayModelAnimation(); }
  void close() { CloseClick(); }
  void ModelBornOver() { isModelInBorn = false; }
  void ShowText(const std::string& content);
  void hideText() { promptText->Owner().SetActive(false); }
  void OnClick();

 private:
  void OnModelLoaded(float time);
  static inline Handle<ArGameManager> instance_;
  int heroId_ = 0;
  float modelBornTime_ = 0;
};
