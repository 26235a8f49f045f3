/*
 * Sets the frame rate together with the matching frame time, and shows one lasting backdrop
 * between scenes.
 */
#include "scene/frames.h"

#include "engine/runner.h"
#include "engine/window.h"
#include "ui/panel.h"

void Main::ChangeFPS(bool low) {
  Runner::frameRate = low ? FPS_LOADING : FPS_DEFAULT;
  standardDeltaTime = 1.f / static_cast<float>(Runner::frameRate);
}
void Main::LockScreenOrientation(bool islock) { Screen::LockOrientation(islock); }
void Main::ShowLoadingBgCamera(bool show) {
  static Handle<SceneObject> loadingBgCamera;
  // Built at the first call, even one that hides it, and again if the object is gone.
  if (!loadingBgCamera) {
    loadingBgCamera = BuildView("Global/LoadingBackdrop", &ClassOf(typeid(Widget)), nullptr);
    loadingBgCamera->survivesSceneChange = true;
  }
  loadingBgCamera->SetActive(show);
}
