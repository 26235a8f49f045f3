#pragma once
#include "resources/asset_bundle_loader.h"
#include "show/model_sequence.h"
#include "staticdata/table.h"

// A part of an artifact that is shown by the artifact's grade: with 1 at every grade, with 0 only without an artifact, else
// only at just that grade.
class ArtifactGrade : public Component {
 public:
  SETTING(int, artifactGrade, 0);
  static void SetArtifactOnOffByGrade(SceneObject* obj, int tempGrade);  // for all parts below obj
};

// Objects of a model that are switched on and off with it, by their names.
class ModelParticleBanner : public Component {
 public:
  SETTING(std::vector<std::string>, controlObjects, {});
  void ShowInActive(bool show);
};

// A place for one model. Loads the model, plays its animations, and hangs artifacts and effects on it. Only the latest request
// counts.
class DisplayModelController : public Component {
 public:
  // The callback gets the seconds that the entrance takes.
  void LoadModel(int modelID, ModelDisplayInfo* texture2DInfo, bool niceModel = false, CheckModelAnimTime callback = {},
                 bool isPlayAni = true, bool tignoreTimeScale = false, bool showEffect = true);
  void LoadArtifactModel(int modelID, int grade, bool niceModel, ModelDisplayInfo* texture2DInfo);
  // The artifact that the next model holds, by the id of the artifact's own model. Grade -1: none.
  void SetArtifactInfo(int tempGrade, int tempId, bool tempIsLoad = false);
  void SetModelGray(bool isGray);
  void SetModelAlpha(float val);
  void SetAnimaArray(std::vector<ModelAnimation> steps);
  void AniReset();
  bool isPlayAni(const std::string& aniName) const { return modelAni && modelAni->IsPlaying(aniName); }
  void AddButterflyInMode(const SceneObject* butterflyObj);
  void Release();
  void Step() override;

  Handle<SceneObject> modelObj;
  bool ShowEffect = true;    // with the effects that the model brings
  bool isModelGray = false;  // holds for the next model too
  std::string resName;       // the model that was asked for last

 private:
  void OnModelLoaded(Ptr<const Asset> asset, const std::string& assetName);
  void CreateModel(const Asset& asset);
  void TellBirthTime();
  void LoadArtifact();
  void LoadWorldBossEffect();
  void Hang(const std::string& name, Handle<SceneObject>& as, Handle<SceneObject> on);

  std::string lastResName;  // of the model that is shown
  ModelDisplayInfo* textInfo = nullptr;
  CheckModelAnimTime checkModelAnimTime;
  Handle<Animation> modelAni;
  ModelSequence sequence;
  bool ignoreTimeScale = false, isShowEffect = true;
  bool isShownGray = false;  // whether the shown model is grey
  int artifactGrade = -1, uiModelArtifactGrade = -1;
  std::string artifactName;
  bool isLoadArtifact = false;
  Handle<SceneObject> artifactModelObj, worldBossEffectObj, ButterflyObj;
};
