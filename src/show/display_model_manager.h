#pragma once
#include "engine/hook.h"
#include "engine/world/camera.h"
#include "engine/world/shapes.h"
#include "show/display_model_controller.h"
#include "staticdata/battle/heroes.h"
#include "ui/particle_effects.h"

// Shows heroes, pets and monsters as living models within the screens. A screen's template has a place for them,
//   {"style": "model view", "size": [600, 700]}
// and the screen asks when it opens or changes its hero, and lets go when it closes (for a hero HeroModelView does it all):
//   DisplayModelManager::ShowModel(row->model, true, EmModelDisplayType::HeroPanelHeroDisplayInfo, nullptr, false, row);
//   DisplayModelManager::Release();
class DisplayModelManager : public Component {
 public:
  static inline Handle<DisplayModelManager> instance;  // made when the first model is shown
  CHILD(Camera, renderCamera);
  CHILD(DisplayModelController, showModelCtrl);
  CHILD(DisplayModelController, showModelCtrl1);  // the second model of some screens
  CHILD(Billboard, bgRender);
  CHILD(SceneObject, highQualityModelScene);  // the light behind the model, and its stage
  CHILD(UIParticleEffect, heroLevelUpEffect);
  CHILD(UIParticleEffect, recruitEffect);
  CHILD(UIParticleEffect, heroEquipEffect);

  // A modelID below 1 shows only the background. The callback gets the length of the entrance. heroData says whether the
  // hero enters or just stands.
  static void ShowModel(int modelID, bool niceModel, EmModelDisplayType displayType, CheckModelAnimTime callback = {},
                        bool isModelGray = false, Row<HeroTemplateVO> heroData = {}, bool isPlayAni = true,
                        bool ignoreTimeScale = false);
  // Shows a second model beside the first one, with the same camera.
  static void ShowSecondModel(int modelID, bool niceModel, EmModelDisplayType displayType, Row<HeroTemplateVO> heroData = {});
  // Show an artifact with the parts of its grade, and the next artifact beside it.
  static void ShowArtifactModel(int modelID, int grade, bool niceModel, EmModelDisplayType displayType);
  static void ShowModelNextArtifact(int modelID, int grade, bool niceModel, EmModelDisplayType displayType);
  static void Release();
  static void DestoryModel();
  static void HideModel();
  static void ClearLoadingResName();  // models that are still loading won't be shown

  static void SetArtifactInfo(int tempGrade, int tempId = -1, bool tempLoad = true);  // for the next model
  static void SetModelGray(bool isGray);
  static void SetModelAlpha(float val);
  static void SetBgColor(Color clr);
  static void SetLoginBgName(const std::string& bgName);
  static void PlayHeroBornSound(int heroID);  // at most once in ten seconds

  static ModelDisplayInfo* GetDisplayInfo(EmModelDisplayType displayType);  // null for a type without a layout
  static void SetDisplayInfo(ModelDisplayInfo* displayInfo);
  static EmModelDisplayType CurryDisplayType() { return curryDisplayType; }
  static int CurryShowModelId() { return curryShowModelId; }
  static bool IsShown(EmModelDisplayType type) {
    return type != EmModelDisplayType::None && (type == curryDisplayType || type == secondDisplayType);
  }

  void OnCreate() override { instance = this; }
  void OnDestroyed() override { Release(); }

 private:
  static DisplayModelManager& Get();
  static bool Enters(EmModelDisplayType displayType, Row<HeroTemplateVO> heroData);
  void SetModel_Stage_Camera_Pos(const ModelDisplayInfo& displayInfo);
  void LoadBackground(const ModelDisplayInfo& displayInfo);
  void LoadBackgroundEffect(const std::string& name);
  void ReleaseBackground();

  friend class HeroModelView;
  // There is room for one model only. While a HeroModelView shows its hero, another screen's request waits; returns whether it
  // does.
  static bool WaitsBelow(std::function<void()> request);
  static inline std::function<void()> asked, below;
  static inline ModelDisplayInfo* modelDisplayInfo = nullptr;  // the layout in use
  static inline EmModelDisplayType curryDisplayType{}, secondDisplayType{};
  static inline int curryShowModelId = 0, isShowBirthAction = 1;
  static inline std::map<int, bool> soundPlayList;  // heroes whose voice was heard in the last ten seconds
  Handle<SceneObject> highQualityModelStandStage, bgEffectGo;
};

// The artifact that a hero holds, as its model shows it.
struct HeldArtifact {
  int grade = -1;  // counted from the artifact's first one; below 1: the hero holds none
  int model = -1;
  bool operator==(const HeldArtifact&) const = default;
};

// Shows a hero, which enters, stands there and turns with a drag. Of several views on the screen only the last one shows its
// hero.
//   {"name": "model", "style": "HeroModelView", "size": [600, 700]}     model->Show(row);
class HeroModelView : public WorldView {
 public:
  void Show(Row<HeroTemplateVO> row, int model = 0,  // a skin has another model
            EmModelDisplayType type = EmModelDisplayType::HeroPanelHeroDisplayInfo, HeldArtifact artifact = {});
  static inline Hook<HeldArtifact(int64_t heroKey)> heldBy;  // what any player's hero holds; the artifacts' feature answers
  void SetGrey(bool grey);
  void SetAlpha(float alpha);    // of this hero
  CheckModelAnimTime onEntered;  // gets the seconds that a hero's entrance takes
  void Draw(Canvas& canvas) override;
  void OnEnabled() override;
  void OnDisabled() override;
  void Step() override;

 private:
  void Take();
  void LetGo();
  friend class DisplayModelManager;
  friend class ScreenModelView;
  bool IsSeen() const;
  static inline Handle<HeroModelView> current;  // the view that shows its hero; null while a screen shows a model without a view
  Row<HeroTemplateVO> row_;
  int model_ = 0;
  EmModelDisplayType type_{};
  HeldArtifact artifact_;
  float alpha_ = 1;
};

// Draws a model that a screen shows without a HeroModelView, as long as no such view shows a hero.
class ScreenModelView : public WorldView {
 public:
  void Draw(Canvas& canvas) override;
};
