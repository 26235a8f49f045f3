/*
 * Assembles a shown hero from separately loaded parts and drives its animation. LoadModel stores
 * the request before it asks for the body; once that is there, OnModelLoaded requests artifacts,
 * suit effect, mount and harness, which have handlers of their own. Load keeps what is already
 * present, so a repeated request changes just the differences. Step then plays the sequence on
 * body and mount.
 */
#include "show/model_loader.h"

#include "core/scene_helpers.h"
#include "engine/clock.h"
#include "show/attachment_points.h"
#include "staticdata/battle/models.h"

COMPONENT(LoadDisplayModelController, Component, ReleaseModel);

// Without a name the old object goes and arrived isn't called. With the same name and a living
// object it is called at once, before Load returns.
void LoadDisplayModelController::Load(Piece& piece, const std::string& name, SceneObject* on, Arrived arrived, bool isEffect) {
  if (piece.object && piece.resName == name) return (this->*arrived)(piece);
  Destroy(piece.object.Get());
  piece = {name, nullptr};
  if (name.empty()) return;
  // The reference to the piece outlasts the wait: pieces are members or lie in a deque that grows
  // at its end, which leaves references valid. The alive handle covers the loader itself.
  auto take = [this, name, &piece, arrived, alive = Handle<Component>(this),
               on = Handle<SceneObject>(on)](Ptr<const Asset> asset) {
    if (!alive || !on || piece.resName != name) return;        // another asset is wanted by now
    if (!asset && piece.object) return piece.resName.clear();  // the stand-in stays, and the next request asks again
    Destroy(piece.object.Get());
    piece.object = asset ? asset->Instantiate(on) : nullptr;
    if (piece.object) MUtils::SetAllChildLayer(piece.object, "RenderTexture");
    (this->*arrived)(piece);
  };
  if (isEffect) return AssetBundleLoader::LoadEffectAsset(name, take);
  using enum AssetBundleLoader::TemporaryAssetType;
  AssetBundleLoader::LoadAsset(name, take, &piece == &baseModel ? Model : Null);
}

void LoadDisplayModelController::LoadModel(LoadDisplayModelInfoData data, Finished finished) {
  infoData = std::move(data);
  createFinishCallback = std::move(finished);
  sequence.steps = infoData.animationArray;
  sequence.overlap = 0.2f;
  Owner().SetActive(true);
  Load(baseModel, InstanceMarkManager::GetAssetBundleNameByResourseId(infoData.modelID, true), &Owner(),
       &LoadDisplayModelController::OnModelLoaded);
}

void LoadDisplayModelController::OnModelLoaded(Piece&) {
  using Self = LoadDisplayModelController;
  if (!baseModel.object) return;
  auto& body = *baseModel.object;
  if (auto* shadow = body.Child("shadow")) shadow->SetActive(infoData.isShowShadow);
  auto points = body.AllBelow<WeaponPoint>();
  auto& ids = infoData.artifactLoadInfo.artifactIdList;
  while (artifacts.size() < points.size()) artifacts.emplace_back();
  // Extra weapon points repeat the last id: ids 7 and 9 on three points give 7, 9, 9. An empty
  // list clears them.
  for (size_t i = 0; i < points.size(); ++i)
    Load(artifacts[i],
         ids.empty() ? "" : InstanceMarkManager::GetAssetBundleNameByResourseId(ids[std::min(i, ids.size() - 1)], true),
         &points[i]->Owner(), &Self::OnArtifactLoaded);
  ArtifactGrade::SetArtifactOnOffByGrade(&body, infoData.artifactLoadInfo.artifactGrade);
  auto suit = EffectTemplateVODataCenter::GetTemplateVO(infoData.suitEffectId);
  Load(suitEffect, suit ? suit->release : "", &body, &Self::OnSuitEffectLoaded, true);

  auto& mount = infoData.warHorseLoadInfo;
  body.SetActive(mount.modelId < 1);  // a rider appears together with the horse
  Load(warHorse, InstanceMarkManager::GetAssetBundleNameByResourseId(mount.modelId, mount.isUseHd), &Owner(),
       &Self::OnMountLoaded);
  Load(harness, InstanceMarkManager::GetAssetBundleNameByResourseId(mount.harnessId, mount.isUseHd), &Owner(),
       &Self::OnMountLoaded);

  sequence.Restart();
  // Also needed when the last body shown was grey: a kept body must get its colours back.
  if (infoData.isGray || isShownGray) ShowGrey(body, infoData.isGray);
  isShownGray = infoData.isGray;
  if (auto* animation = body.GetBelow<Animation>(); animation && bornAnimCallback)
    bornAnimCallback(sequence.BirthTime(*animation));
  // Other parts may still be on their way; this reports the body alone.
  if (createFinishCallback) createFinishCallback(*this);
}
void LoadDisplayModelController::OnArtifactLoaded(Piece& artifact) {
  ArtifactGrade::SetArtifactOnOffByGrade(artifact.object, infoData.artifactLoadInfo.artifactGrade);
}
void LoadDisplayModelController::OnSuitEffectLoaded(Piece& effect) {
  if (effect.object) effect.object->SetActive(false);  // it begins when the hero has entered
}
void LoadDisplayModelController::OnMountLoaded(Piece& mount) {
  // Comes before the check, so a missing mount asset doesn't leave the rider hidden.
  if (baseModel.object) baseModel.object->SetActive(true);
  if (!mount.object) return;
  bool stands = infoData.warHorseLoadInfo.isUseHd;
  mount.object->position = stands ? glm::vec3(0) : glm::vec3(0, 0, -200);
  mount.object->rotation = Upright(stands ? 0 : 45);
  // Starts over so that rider and mount begin the same step together.
  sequence.Restart();
}

void LoadDisplayModelController::SetModelGray(bool isGray) {
  infoData.isGray = isShownGray = isGray;
  if (baseModel.object) ShowGrey(*baseModel.object, isGray);
  sequence.Restart();
}
void LoadDisplayModelController::Step() {
  // A grey model gets no steps; SetModelGray restarts the sequence, so it begins anew when the
  // colour returns.
  auto* model = baseModel.object && !infoData.isGray ? baseModel.object->GetBelow<Animation>() : nullptr;
  auto* step = model ? sequence.Advance(Clock::DeltaTime(), *model) : nullptr;
  if (!step) return;
  ModelSequence::Play(*model, *step);
  for (auto* mount : {&warHorse, &harness})
    if (auto* animation = mount->object ? mount->object->GetBelow<Animation>() : nullptr)
      ModelSequence::Play(*animation, infoData.warHorseLoadInfo.isUseHd ? *step : ModelAnimation(AniType::ZhanDouDaiJi01, 1));
  // Reached only in a frame that starts a step, so the effect appears with the first step found
  // playing the DaiJi01 clip.
  if (suitEffect.object && model->IsPlaying(ClipName(AniType::DaiJi01))) suitEffect.object->SetActive(true);
}
