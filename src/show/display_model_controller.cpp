/*
 * Turns a model id into an object on the screen. LoadModel notes the request and asks for the
 * asset, OnModelLoaded checks that the answer still fits, and CreateModel makes the object and
 * puts grade, grey, effects and artifact on it. Two names keep this in order: resName is wanted,
 * lastResName stands there. An asset can come late, so what callers set meanwhile waits in fields
 * until the object exists. After that Step gives the sequence its time and plays the step it
 * returns.
 */
#include "show/display_model_controller.h"

#include "core/scene_helpers.h"
#include "engine/clock.h"
#include "engine/world/particles.h"
#include "show/attachment_points.h"
#include "show/display_model_manager.h"
#include "staticdata/battle/models.h"

COMPONENT(ArtifactGrade, Component);
COMPONENT(ModelParticleBanner, Component);
COMPONENT(DisplayModelController, Component, Release);

namespace {
constexpr const char *layer = "RenderTexture", *worldbossEffectName = "tongyong_boss_mohua";
}

void ArtifactGrade::SetArtifactOnOffByGrade(SceneObject* obj, int tempGrade) {
  if (!obj) return;
  // With grade 3 the parts marked 1 and 3 are on and those marked 0 and 2 are off; with grade 0
  // only those marked 0 are on.
  for (auto* part : obj->AllBelow<ArtifactGrade>())
    part->Owner().SetActive(part->artifactGrade == tempGrade || (part->artifactGrade == 1 && tempGrade > 0));
}
void ModelParticleBanner::ShowInActive(bool show) {
  for (auto& name : controlObjects)
    if (auto* object = Owner().Descendant(name)) object->SetActive(show);
}
void DisplayModelController::LoadModel(int modelID, ModelDisplayInfo* texture2DInfo, bool niceModel, CheckModelAnimTime callback,
                                       bool isPlayAni, bool tignoreTimeScale, bool showEffect) {
  // Another screen may show the same model at another size and without what hangs on it here, so it loads the model anew.
  bool isOfThisScreen = textInfo == texture2DInfo;
  isShowEffect = showEffect;
  textInfo = texture2DInfo;
  checkModelAnimTime = std::move(callback);
  ignoreTimeScale = tignoreTimeScale;
  if (textInfo) sequence.steps = textInfo->animationArray;
  uiModelArtifactGrade = -1;
  if (modelID < 1) {
    Release();
    return resName.clear();
  }
  auto name = InstanceMarkManager::GetAssetBundleNameByResourseId(modelID, niceModel);
  if (name.empty()) return;
  resName = name;
  if (modelObj && lastResName == name && isOfThisScreen) {
    TellBirthTime();
    if (isPlayAni) {
      AniReset();
      modelObj->SetActive(false);
      modelObj->SetActive(true);
    }
    SetModelGray(isModelGray);
    LoadWorldBossEffect();
    // An artifact hangs here, but the new request names none. Grade 0 lets LoadArtifact remove it
    // and also switch the model's parts; with a grade of -1 it would return before it reaches the
    // parts.
    bool isTakenOff = artifactModelObj && artifactName.empty();
    if (isTakenOff) artifactGrade = 0;
    if (isTakenOff || isLoadArtifact) LoadArtifact();
    return;
  }
  Release();
  auto loaded = Bound(this, &DisplayModelController::OnModelLoaded);
  AssetBundleLoader::LoadAsset(
      name, [=](Ptr<const Asset> asset) { loaded(asset, name); }, AssetBundleLoader::TemporaryAssetType::Model);
}
void DisplayModelController::LoadArtifactModel(int modelID, int grade, bool niceModel, ModelDisplayInfo* texture2DInfo) {
  auto name = InstanceMarkManager::GetAssetBundleNameByResourseId(modelID, niceModel);
  if (modelObj && !name.empty() && lastResName == name) {
    AniReset();
    return ArtifactGrade::SetArtifactOnOffByGrade(modelObj, grade);
  }
  LoadModel(modelID, texture2DInfo, niceModel, checkModelAnimTime);
  // LoadModel sets this field to -1, so the grade is stored after the call. If the model is there
  // by then, the next line applies the grade; if it comes later, CreateModel does.
  uiModelArtifactGrade = grade;
  ArtifactGrade::SetArtifactOnOffByGrade(modelObj, grade);
}

void DisplayModelController::OnModelLoaded(Ptr<const Asset> asset, const std::string& assetName) {
  // The screen may want another model by now, or be closed.
  bool isWanted = asset && assetName == resName && textInfo && DisplayModelManager::IsShown(textInfo->displayType);
  // Two requests for one model can bring two answers: the first makes the object, the second finds
  // it standing and is dropped.
  if (!isWanted || (modelObj && lastResName == resName)) return;
  Release();
  CreateModel(*asset);
}
void DisplayModelController::CreateModel(const Asset& asset) {
  modelObj = asset.Instantiate(&Owner(), true);
  if (!modelObj) return;
  // The new object starts ungreyed whatever the last one was; SetModelGray below greys it if
  // isModelGray still holds.
  isShownGray = false;
  lastResName = asset.name;
  MUtils::SetAllChildLayer(modelObj, layer);
  modelObj->position = {};
  modelObj->scale = textInfo->modelScale;
  modelObj->rotation = glm::quat(glm::radians(textInfo->modelRotate));
  modelAni = modelObj->GetBelow<Animation>();
  modelObj->SetActive(true);
  AniReset();
  TellBirthTime();
  SetModelGray(isModelGray);
  LoadWorldBossEffect();
  if (uiModelArtifactGrade != -1) ArtifactGrade::SetArtifactOnOffByGrade(modelObj, uiModelArtifactGrade);
  if (auto* banner = modelObj->GetBelow<ModelParticleBanner>()) banner->ShowInActive(isShowEffect && ShowEffect);
  if (isLoadArtifact && !asset.IsTemporary()) LoadArtifact();
  Step();  // so that no frame shows the model in its first pose
}

void DisplayModelController::TellBirthTime() {
  // A model without an Animation brings no call, so the callback can't serve as a sign that the
  // model has arrived.
  if (modelAni && checkModelAnimTime) checkModelAnimTime(sequence.BirthTime(*modelAni));
}

void DisplayModelController::SetArtifactInfo(int tempGrade, int tempId, bool tempIsLoad) {
  artifactGrade = tempGrade;
  isLoadArtifact = tempIsLoad;
  artifactName = tempId > 0 ? InstanceMarkManager::GetAssetBundleNameByResourseId(tempId, true) : "";
}
void DisplayModelController::LoadArtifact() {
  isLoadArtifact = false;
  Destroy(artifactModelObj.Get());
  artifactModelObj = nullptr;
  if (artifactGrade < 0) return;
  ArtifactGrade::SetArtifactOnOffByGrade(modelObj, artifactGrade);
  auto* point = modelObj->GetBelow<WeaponPoint>();
  if (artifactGrade == 0 || artifactName.empty() || !point) return;
  Hang(artifactName, artifactModelObj, &point->Owner());
}
void DisplayModelController::LoadWorldBossEffect() {
  if (textInfo && textInfo->displayType == EmModelDisplayType::WorldBossModelDisplayInfo)
    Hang(worldbossEffectName, worldBossEffectObj, modelObj);
}
// Loads an asset and hangs it on a part of the model, if that part is still there.
void DisplayModelController::Hang(const std::string& name, Handle<SceneObject>& as, Handle<SceneObject> on) {
  AssetBundleLoader::LoadEffectAsset(name, [this, &as, name, on, alive = Handle<Component>(this)](Ptr<const Asset> asset) {
    bool isLate = &as == &artifactModelObj && name != artifactName;  // another artifact is wanted by now
    if (!alive || !on || !asset || as || isLate) return;
    as = asset->Instantiate(on);
    if (!as) return;
    MUtils::SetAllChildLayer(as, layer);
    // The grade is used up here. With -1 left behind, a later LoadArtifact stops early until a new
    // grade has been set.
    if (&as == &artifactModelObj) ArtifactGrade::SetArtifactOnOffByGrade(as, std::exchange(artifactGrade, -1));
  });
}

void DisplayModelController::SetModelGray(bool isGray) {
  isModelGray = isGray;
  if (!modelObj || (!isGray && !isShownGray)) return;
  isShownGray = isGray;
  ShowGrey(*modelObj, isGray);
  if (!isGray && modelAni && !modelAni->IsPlaying()) modelAni->Play();
  // The one-off entrance is dropped, so it isn't played when the colour returns: ChuSheng01,
  // DaiJi01, ZhanDouDaiJi01 becomes DaiJi01, ZhanDouDaiJi01. A single step stays, or the list
  // would be empty.
  if (isGray && sequence.steps.size() > 1 && sequence.steps[0].isOnce) sequence.steps.erase(sequence.steps.begin());
}
void DisplayModelController::SetModelAlpha(float val) {
  if (!modelObj) return;
  for (auto* part : modelObj->AllBelow<Visual>()) part->sharedMaterial->color.a = val;
}

void DisplayModelController::SetAnimaArray(std::vector<ModelAnimation> steps) {
  sequence.steps = std::move(steps);
  AniReset();
}
void DisplayModelController::AniReset() {
  if (modelAni) modelAni->Stop();
  sequence.Restart();
}
void DisplayModelController::Step() {
  // A grey model gets no time, so its sequence stays where it is until the colour returns.
  auto* step = modelAni && !isModelGray ? sequence.Advance(Clock::DeltaTime(), *modelAni) : nullptr;
  if (!step) return;
  ModelSequence::Play(*modelAni, *step);
  if (ignoreTimeScale) AnimationExtensions::Play(modelAni, step->animtion, false, nullptr);
}

void DisplayModelController::AddButterflyInMode(const SceneObject* butterflyObj) {
  if (!butterflyObj) return;
  Destroy(ButterflyObj.Get());
  ButterflyObj = butterflyObj->Clone(&Owner());
  ButterflyObj->SetActive(true);
  ButterflyObj->position = {};
  ButterflyObj->scale = glm::vec3(1);
  MUtils::SetAllChildLayer(ButterflyObj, layer);
}
// Leaves resName alone, so a load under way still counts. LoadModel relies on this, as it notes
// the new name before it calls here. To call a load off, resName has to be cleared too.
void DisplayModelController::Release() {
  Destroy(modelObj.Get());
  Destroy(ButterflyObj.Get());  // what hangs on the model goes with it
  // The handle may still be set after Destroy. The old model is then hidden at once, so it isn't
  // seen beside the next.
  if (modelObj) modelObj->SetActive(false);
  modelObj = artifactModelObj = worldBossEffectObj = ButterflyObj = nullptr;
  modelAni = nullptr;
  lastResName.clear();
}
