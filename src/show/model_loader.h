#pragma once
#include <deque>

#include "engine/scene_object.h"
#include "show/display_model_controller.h"

// What is asked of a loader; ids are those of models, 0 is none.
struct ArtifactLoadInfo {
  int artifactGrade = 0;
  std::vector<int> artifactIdList;
};
struct WarHorseLoadInfo {
  int modelId = 0, harnessId = 0;
  bool isUseHd = false;  // has all the poses and stands where the hero does; else it stands aside, ready to fight
};
struct LoadDisplayModelInfoData {
  int key = 0, modelID = 0;
  bool isGray = false, isShowShadow = false;
  int suitEffectId = 0;  // a row of EffectTemplateVO
  ArtifactLoadInfo artifactLoadInfo;
  WarHorseLoadInfo warHorseLoadInfo;
  std::vector<ModelAnimation> animationArray;
};

// Builds a shown hero out of its parts, in whatever order they arrive: the body, artifacts in its hands, the shine of its suit, a
// mount with its harness, a shadow. Its object carries them all; a new request keeps what stays the same.
class LoadDisplayModelController : public Component {
 public:
  using Finished = std::function<void(LoadDisplayModelController& loader)>;
  void LoadModel(LoadDisplayModelInfoData infoData, Finished createFinishCallback = {});
  void SetBornAnimCallback(CheckModelAnimTime callback) { bornAnimCallback = std::move(callback); }
  void SetModelGray(bool isGray);
  void ReleaseModel() { Owner().SetActive(false); }  // out of sight, ready for the next request
  const LoadDisplayModelInfoData& InfoData() const { return infoData; }
  SceneObject* Body() const { return baseModel.object; }
  void Step() override;

 private:
  struct Piece {
    std::string resName;  // asked for last
    Handle<SceneObject> object;
  };
  using Arrived = void (LoadDisplayModelController::*)(Piece& piece);  // called even if the piece's asset is missing
  void Load(Piece& piece, const std::string& name, SceneObject* on, Arrived arrived, bool isEffect = false);
  void OnModelLoaded(Piece& piece);
  void OnArtifactLoaded(Piece& piece);
  void OnSuitEffectLoaded(Piece& piece);
  void OnMountLoaded(Piece& piece);
  LoadDisplayModelInfoData infoData;
  Finished createFinishCallback;
  CheckModelAnimTime bornAnimCallback;
  Piece baseModel, suitEffect, warHorse, harness;
  std::deque<Piece> artifacts;  // one for each weapon point, from the first
  ModelSequence sequence;
  bool isShownGray = false;  // whether the shown body is grey
};
