/*
 * Runs one shared stage, with a camera, a light, a background and two places for models, for the
 * screen that asked last. A request looks up its layout, SetDisplayInfo arranges the stage by it,
 * and a DisplayModelController loads the model. A HeroModelView that shows its hero is held in
 * current; meanwhile ShowModel and ShowArtifactModel requests of other screens are kept in below,
 * and LetGo runs the kept one once the stage is free. Layout, types and waiting requests are
 * static, so all screens and views share them.
 */
#include "show/display_model_manager.h"

#include "core/localization.h"
#include "core/scene_helpers.h"
#include "engine/assets/templates.h"
#include "engine/world/camera.h"
#include "net/server_time.h"
#include "net/server_timer.h"
#include "show/attachment_points.h"
#include "show/model_pose.h"
#include "show/more_models.h"
#include "ui/audio_mgr.h"
#include "ui/panel.h"

COMPONENT(DisplayModelManager, Component);
COMPONENT(HeroModelView, WorldView);
COMPONENT(ScreenModelView, WorldView);

DisplayModelManager& DisplayModelManager::Get() {
  // Instantiating the prefab has to run OnCreate at once, since that sets the instance which the
  // next line returns.
  if (!instance) Templates::Instantiate("PanelPrefab/Global/ModelShow", nullptr);
  return *instance;
}

bool DisplayModelManager::Enters(EmModelDisplayType displayType, Row<HeroTemplateVO> heroData) {
  bool isRecruited = displayType == EmModelDisplayType::RecruitModelDisplayInfo;
  // Recruiting reads one column and the other types another. Without a row the answer is false, so
  // the model just stands.
  return heroData && (isRecruited ? heroData->showBirthAction : heroData->showNromalAction) > 0;
}
bool DisplayModelManager::WaitsBelow(std::function<void()> request) {
  bool waits = HeroModelView::current && HeroModelView::current->IsSeen();
  // A view that is no longer seen loses its claim here. When it calls LetGo later, it is not
  // current and so can't release the model that the new screen is about to show.
  if (!waits) HeroModelView::current = nullptr;
  (waits ? below : asked) = std::move(request);
  return waits;
}
void DisplayModelManager::ShowModel(int modelID, bool niceModel, EmModelDisplayType displayType, CheckModelAnimTime callback,
                                    bool isModelGray, Row<HeroTemplateVO> heroData, bool isPlayAni, bool ignoreTimeScale) {
  auto& self = Get();
  // The copy of the request calls ShowModel again from LetGo. By then Release has cleared current,
  // so it doesn't wait a second time.
  if (WaitsBelow(
          [=] { ShowModel(modelID, niceModel, displayType, callback, isModelGray, heroData, isPlayAni, ignoreTimeScale); }))
    return;
  // Set before GetDisplayInfo, which chooses the layout's animations by it.
  isShowBirthAction = Enters(displayType, heroData);
  auto* displayInfo = GetDisplayInfo(displayType);
  // FormationPetDisplayInfo gets the layout of FormationHeroDisplayInfo. OnModelLoaded asks
  // IsShown with the layout's type, so the pet's own type here would have the loaded pet turned
  // away.
  curryDisplayType = displayInfo ? displayInfo->displayType : displayType;  // some types share a layout
  SetDisplayInfo(displayInfo);
  curryShowModelId = std::max(modelID, 0);
  auto& slot = *self.showModelCtrl;
  // Only the flag is set, as the model standing there may be about to go. LoadModel or CreateModel
  // applies it to the right one.
  slot.isModelGray = isModelGray;
  bool isPet = displayType == EmModelDisplayType::FormationPetDisplayInfo;
  // The pet's size and turn sit on the place, not in the layout it shares with heroes, so each
  // request sets them anew.
  slot.Owner().scale = glm::vec3(isPet ? 0.6f : 1);
  slot.Owner().rotation = Upright(isPet ? -40.f : 0);
  slot.LoadModel(modelID, displayInfo ? displayInfo : modelDisplayInfo, niceModel, std::move(callback), isPlayAni,
                 ignoreTimeScale, isShowBirthAction == 1);
}
void DisplayModelManager::ShowSecondModel(int modelID, bool niceModel, EmModelDisplayType displayType,
                                          Row<HeroTemplateVO> heroData) {
  auto* layout = GetDisplayInfo(displayType);
  if (!layout) return;
  // Noted before the load, or IsShown would be false when the model arrives and it would be
  // dropped.
  secondDisplayType = displayType;
  auto& slot = *Get().showModelCtrl1;
  slot.Owner().position = layout->modelPosition.Now();
  slot.LoadModel(modelID, layout, niceModel, nullptr, true, false, Enters(displayType, heroData));
}
void DisplayModelManager::ShowArtifactModel(int modelID, int grade, bool niceModel, EmModelDisplayType displayType) {
  if (WaitsBelow([=] { ShowArtifactModel(modelID, grade, niceModel, displayType); })) return;
  auto* layout = GetDisplayInfo(displayType);
  curryDisplayType = displayType;
  SetDisplayInfo(layout);
  if (modelID > 0 && layout) Get().showModelCtrl->LoadArtifactModel(modelID, grade, niceModel, layout);
}
void DisplayModelManager::ShowModelNextArtifact(int modelID, int grade, bool niceModel, EmModelDisplayType displayType) {
  auto* layout = GetDisplayInfo(displayType);
  if (modelID <= 0 || !layout) return;
  secondDisplayType = displayType;
  Get().showModelCtrl1->Owner().position = layout->modelPosition.Now();
  Get().showModelCtrl1->LoadArtifactModel(modelID, grade, niceModel, layout);
}

void DisplayModelManager::SetDisplayInfo(ModelDisplayInfo* displayInfo) {
  auto& self = Get();
  if (!displayInfo) return self.bgRender->Owner().SetActive(false);
  if (displayInfo->showStage && !self.highQualityModelStandStage)
    AssetBundleLoader::LoadAsset(displayInfo->stageResName, [](Ptr<const Asset> asset) {
      if (!asset || !instance || instance->highQualityModelStandStage) return;
      auto* stage = asset->Instantiate(instance->highQualityModelScene);
      if (stage) MUtils::SetAllChildLayer(stage, "RenderTexture");
      instance->highQualityModelStandStage = stage;
    });
  self.highQualityModelScene->SetActive(displayInfo->enableLight);
  if (self.highQualityModelStandStage) self.highQualityModelStandStage->SetActive(displayInfo->showStage);
  auto& camera = *self.renderCamera;
  camera.Owner().SetActive(true);
  camera.orthographic = displayInfo->cameraOrthographic;
  camera.orthographicSize = displayInfo->cameraOrthographicSize;
  camera.fieldOfView = displayInfo->cameraFieldOfView;
  camera.Owner().rotation = glm::quat(glm::radians(displayInfo->cameraRotation));
  self.SetModel_Stage_Camera_Pos(*displayInfo);
  // For the layout in use only the background is spared. Camera and places were set again above,
  // because they depend on the screen's shape and a layout's values can change between calls.
  if (displayInfo == modelDisplayInfo) return;
  // Has to come before the assignment below, since it sets modelDisplayInfo to null.
  self.ReleaseBackground();
  modelDisplayInfo = displayInfo;
  self.LoadBackground(*displayInfo);
}
void DisplayModelManager::SetModel_Stage_Camera_Pos(const ModelDisplayInfo& displayInfo) {
  renderCamera->Owner().position = displayInfo.cameraPos.Now();
  auto at = displayInfo.modelPosition.Now();
  (displayInfo.isShowModelCtrl1 ? showModelCtrl1 : showModelCtrl)->Owner().position = at;
  highQualityModelScene->position = at;
  if (highQualityModelStandStage) {
    highQualityModelStandStage->position = displayInfo.stagePos.Now();
    highQualityModelStandStage->scale = displayInfo.stageScale.Now();
  }
  for (auto& effect : {heroLevelUpEffect, recruitEffect, heroEquipEffect}) effect->Owner().position = at;
}

void DisplayModelManager::LoadBackground(const ModelDisplayInfo& displayInfo) {
  bgRender->Owner().SetActive(!displayInfo.bgName.empty());
  bgRender->sharedMaterial->mainTexture = displayInfo.bgName;
  // The background fills the view, whatever the screen's shape.
  float away = 400, half = std::tan(glm::radians(displayInfo.cameraFieldOfView / 2)) * (displayInfo.cameraPos.Now().z + away);
  float shape = static_cast<float>(Screen::Width()) / static_cast<float>(Screen::Height());
  // The larger factor wins, so the picture covers both directions and what is left over falls
  // outside the view. With a 90 degree view, the camera at z 600 and a 2:1 screen, half is 1 *
  // (600 + 400) = 1000. A picture of 1000 by 1000 needs 2 for the height and 4 for the width, so
  // it becomes 4000 by 4000.
  float fit = std::max(half * 2 / displayInfo.bgSize.y, half * 2 * shape / displayInfo.bgSize.x);
  bgRender->width = displayInfo.bgSize.x * fit;
  bgRender->height = displayInfo.bgSize.y * fit;
  bgRender->Owner().position = {0, displayInfo.cameraPos.Now().y - bgRender->height / 2, -away};
  if (!displayInfo.bgEffectName.empty()) LoadBackgroundEffect(displayInfo.bgEffectName);
  for (auto& [language, effect] : displayInfo.multilanguageBgEffectName)
    if (language == NorvikLocalization::curLanguage) LoadBackgroundEffect(effect);
}
void DisplayModelManager::LoadBackgroundEffect(const std::string& name) {
  AssetBundleLoader::LoadEffectAsset(name, [this, alive = Handle<DisplayModelManager>(this)](Ptr<const Asset> asset) {
    if (!alive || !asset) return;
    bgEffectGo = asset->Instantiate(&bgRender->Owner());
    if (bgEffectGo) MUtils::SetAllChildLayer(bgEffectGo, bgRender->Owner().layer);
  });
}
void DisplayModelManager::ReleaseBackground() {
  *bgRender->sharedMaterial = {};
  Destroy(bgEffectGo.Get());
  bgEffectGo = nullptr;
  // With no layout in use, the next SetDisplayInfo loads its background even if the layout is the
  // same as before.
  modelDisplayInfo = nullptr;
}

void DisplayModelManager::Release() {
  HeroModelView::current = nullptr;
  asked = below = nullptr;
  if (!instance) return;
  for (auto& effect : {instance->heroLevelUpEffect, instance->heroEquipEffect, instance->recruitEffect}) effect->Clear();
  DestoryModel();
  DisplayModels::ParkModels();
  DisplayModels::ReleaseCustomModel();
  instance->showModelCtrl1->Release();
  instance->ReleaseBackground();
  Destroy(instance->highQualityModelStandStage.Get());
  instance->highQualityModelStandStage = nullptr;
  // None makes IsShown false for every type, so models that are still loading are dropped on
  // arrival. It also tells HeroModelView::Step that the stage is free.
  curryDisplayType = secondDisplayType = EmModelDisplayType::None;
  HideModel();
  soundPlayList.clear();
}
void DisplayModelManager::DestoryModel() {
  if (!instance) return;
  instance->showModelCtrl->Release();
  instance->showModelCtrl->Owner().rotation = {1, 0, 0, 0};
}
void DisplayModelManager::HideModel() {
  if (instance) instance->renderCamera->Owner().SetActive(false);
}
void DisplayModelManager::ClearLoadingResName() {
  if (instance) {
    instance->showModelCtrl->resName.clear();
    instance->showModelCtrl1->resName.clear();
  }
}

void DisplayModelManager::SetArtifactInfo(int tempGrade, int tempId, bool tempLoad) {
  // This comes before ShowModel, so it makes the stage if there is none yet. The setters below
  // only change one that exists.
  Get().showModelCtrl->SetArtifactInfo(tempGrade, tempId, tempLoad);
}
void DisplayModelManager::SetModelGray(bool isGray) {
  if (instance) instance->showModelCtrl->SetModelGray(isGray);
}
void DisplayModelManager::SetModelAlpha(float val) {
  if (instance) instance->showModelCtrl->SetModelAlpha(val);
}
void DisplayModelManager::SetBgColor(Color clr) {
  if (instance) instance->bgRender->sharedMaterial->color = clr;
}

void DisplayModelManager::PlayHeroBornSound(int heroID) {
  auto row = HeroSkillTemplateVODataCenter::GetTemplateVO(heroID);
  auto& isHeard = soundPlayList[heroID];
  if (!row || isHeard || AudioMgr::CheckSoundIsPlaying(row->chusheng)) return;
  isHeard = true;
  // Only a report with time 0 lets the voice be heard again; the timer ends 10000 ms after the
  // current server time.
  auto over = [heroID](double time, const std::string&) {
    if (time == 0) soundPlayList[heroID] = false;
  };
  ServerTimer::AddExecuteTimeList("PlaySound_" + std::to_string(heroID), over,
                                  DateTime::At(SystemDataCenter::GetServerDateTime().Milliseconds() + 10000), 0, true);
  AudioMgr::PlaySound(row->chusheng);
}

void HeroModelView::Show(Row<HeroTemplateVO> row, int model, EmModelDisplayType type, HeldArtifact artifact) {
  if (!row) return;
  if (model == 0) model = row->model;
  bool isSame = model == model_ && type == type_ && artifact == artifact_ && current == this;
  row_ = row;
  model_ = model;
  type_ = type;
  artifact_ = artifact;
  if (!isSame) alpha_ = 1;
  if (isSame || !Running()) return;  // it stands there already, or enters when it is seen
  Take();
  DisplayModelManager::PlayHeroBornSound(row->heroID);
}
void HeroModelView::Take() {
  // Only the change from a screen's own model to a view keeps that screen's request. From one view
  // to the next, below stays as it is, so the screen beneath them gets its model back in the end.
  if (!current) DisplayModelManager::below = DisplayModelManager::asked;
  // Cleared so that ShowModel doesn't make this view's own request wait for the view before it.
  current = nullptr;
  // Has to precede ShowModel, which reads it. A model id of -1 gives an empty name, by which a
  // model that stays loses its old artifact.
  DisplayModelManager::SetArtifactInfo(artifact_.grade, artifact_.model, artifact_.grade >= 1);
  DisplayModelManager::ShowModel(model_, true, type_, onEntered, false, row_);
  current = this;
  DisplayModelManager::SetModelAlpha(alpha_);  // another view may have faded it
  if (auto* turns = Owner().Get<HeroModelRotate>()) turns->Reset();
}
// Unlike alpha, grey isn't kept in the view: without the stage the call does nothing, and Take
// shows the hero in colour again.
void HeroModelView::SetGrey(bool grey) {
  if (current == this) DisplayModelManager::SetModelGray(grey);
}
void HeroModelView::SetAlpha(float alpha) {
  alpha_ = alpha;
  if (current == this) DisplayModelManager::SetModelAlpha(alpha);
}
void HeroModelView::Draw(Canvas& canvas) {
  if (current == this) WorldView::Draw(canvas);
}
void HeroModelView::OnEnabled() {
  if (row_) Take();
}
void HeroModelView::OnDisabled() { LetGo(); }
bool HeroModelView::IsSeen() const {
  auto* screen = Owner().GetInParents<UIPanelCtrlBase>();
  return Running() && (!screen || screen->isUIActive());
}
// A view whose screen is closed or covered gives the model up. Then a view that is seen takes it.
void HeroModelView::Step() {
  if (!IsSeen())
    LetGo();
  else if (row_ && DisplayModelManager::CurryDisplayType() == EmModelDisplayType::None)
    Take();
}
void HeroModelView::LetGo() {
  if (current != this) return;
  // Copied first because Release clears it, and run after Release so that the request finds the
  // stage free.
  auto below = DisplayModelManager::below;
  DisplayModelManager::Release();
  if (below) below();
}

void ScreenModelView::Draw(Canvas& canvas) {
  if (!HeroModelView::current) WorldView::Draw(canvas);
}
