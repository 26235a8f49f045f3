#pragma once
#include <string>

#include "engine/component.h"
#include "engine/hook.h"

// Changes the scene when the game state changes, a small step a frame, so that the picture keeps moving.
class LoadingManager : public Component {
 public:
  static bool IsLoading();
  static void StartLoad(const std::string& levelName);  // the old scene goes, the new one is loaded
  static void FastLoad(int where);                      // for states that are only panels: the scene goes, none comes
  static void FastSwitch();                             // between login and city, which share their scene
  static bool IsSameLevel(const std::string& levelName);
  static int loadingStep();

  void OnCreate() override;
  void OnDestroyed() override;
  void Step() override;

  static inline Hook<void()> onFailure;            // installed by the start-up: tells the player and returns to the login
  static inline Hook<void()> beginLoadMarkAssets;  // installed by the battle: marks in the scene name what else to load

 private:
  enum LoadState { LS_IDLE, LS_DESTROY_OLD, LS_LOAD_LEVEL, LS_LOAD_ASSETS, LS_FINISH, LS_FASTLOAD };
  static void Enter(LoadState state);
  static void End();
  static void UpdateLoadingProgress(float from, float to);
  void Begin();
  void DestroyOldLevel();
  void DestroyOld();
  void LoadLevel();
  void LoadAssets();
  void Finish();
  void Fail();
  void RunFast();

  static inline LoadState loadState = LS_IDLE;
  static inline int loadingStep_ = 0;
  static inline Handle<LoadingManager> instance_;
  bool isSameLevel_ = false, switching_ = false;
  std::string targetLevelName_;
  Handle<SceneObject> level_;
  double loadingStartTime_ = 0;
};
