/*
 * Takes the game from one scene to the next as a state machine: Step runs the handler of the
 * present state once a frame, and a handler goes on by raising loadingStep_ or by Enter, which
 * sets the step back to 0. A full load removes the old scene, loads the new one, lets its level
 * manager prepare itself and finishes. The fast path does all its work in one call, as soon as no
 * assets are pending. State and step are static, while the scene and its name belong to the
 * instance.
 */
#include "scene/loading_manager.h"

#include "engine/clock.h"
#include "resources/asset_bundle_loader.h"
#include "scene/frames.h"
#include "scene/guide_event.h"
#include "scene/level_manager.h"
#include "scene/loading_panel.h"

COMPONENT(LoadingManager, Component);

namespace {
constexpr double forceAfterSeconds = 5;  // slow models don't hold up a level for longer

// The kind of scene is told by a part of its name; for a name with neither part the guide hears
// nothing.
void TellGuideOfLoading(EmGuideEvent event, const std::string& level) {
  if (level.find("City") != level.npos)
    TellGuide(event, 1);
  else if (level.find("Battle") != level.npos)
    TellGuide(event, Main::waveID);
}
}  // namespace

void LoadingManager::OnCreate() { instance_ = this; }
// The state is static and would outlive this object, leaving IsLoading true for good.
void LoadingManager::OnDestroyed() { End(); }
bool LoadingManager::IsLoading() { return loadState != LS_IDLE; }
int LoadingManager::loadingStep() { return loadingStep_; }
bool LoadingManager::IsSameLevel(const std::string& levelName) { return instance_->targetLevelName_ == levelName; }
void LoadingManager::Enter(LoadState state) {
  loadState = state;
  loadingStep_ = 0;
}
void LoadingManager::End() {
  Enter(LS_IDLE);
  Main::ChangeFPS(false);
}
void LoadingManager::UpdateLoadingProgress(float from, float to) { UILoadingPanel::UpdateLoadingPercent(from, to); }

void LoadingManager::Begin() {
  Log::Info("================= LoadingManger: Begin");
  TellGuideOfLoading(EmGuideEvent::LoadingStart, targetLevelName_);
  Main::CreateLevelManager();
  Main::ShowLoadingBgCamera(true);
}

void LoadingManager::StartLoad(const std::string& levelName) {
  auto& self = *instance_;
  Log::Info(Str("=================  LoadingManger: StartLoad: + targetLevelName:", self.targetLevelName_,
                " new levelName:", levelName));
  // Asking again for the scene that is on its way changes nothing; another name starts over, even
  // in the middle of a load.
  if (IsLoading() && levelName == self.targetLevelName_) return;
  Main::ChangeFPS(true);
  self.loadingStartTime_ = Clock::RealTime();
  // Compared before the name is overwritten. When it is the same scene, its objects stay and
  // LoadScene is skipped.
  self.isSameLevel_ = levelName == self.targetLevelName_;
  self.targetLevelName_ = levelName;
  self.Begin();
  UpdateLoadingProgress(0, 3);
  Enter(LS_DESTROY_OLD);
}
void LoadingManager::FastLoad(int where) {
  Log::Info(Str("================= LoadingManger: FastLoad ", where));
  Enter(LS_FASTLOAD);
  instance_->switching_ = false;
  // Tried at once; if assets are still pending, Step repeats it with the same switching_.
  instance_->RunFast();
}
void LoadingManager::FastSwitch() {
  Enter(LS_FASTLOAD);
  instance_->switching_ = true;
  instance_->RunFast();
}

void LoadingManager::Step() {
  switch (loadState) {
    case LS_IDLE:
      break;
    case LS_DESTROY_OLD:
      DestroyOld();
      break;
    case LS_LOAD_LEVEL:
      LoadLevel();
      break;
    case LS_LOAD_ASSETS:
      LoadAssets();
      break;
    case LS_FINISH:
      Finish();
      break;
    case LS_FASTLOAD:
      RunFast();
      break;
  }
}

void LoadingManager::RunFast() {
  if (!AssetBundleLoader::IsLoadAssetOver()) return;  // asked again next frame
  if (switching_) {
    Begin();
    Main::DestroyLevelManager();
  } else {
    Begin();
    // Begin has already told the guide the old name. Clearing the flag makes DestroyOldLevel
    // really destroy the scene, and with an empty name the next StartLoad can't take its scene for
    // one that is still there.
    isSameLevel_ = false;
    targetLevelName_.clear();
    if (auto* left = Main::GetLevelManager(Main::prevState)) left->Release(true);
    DestroyOldLevel();
    AssetBundleLoader::ClearAsset();
    Main::EndFight();
  }
  Main::OpenChangeScenePanel();
  if (auto* level = Main::GetLevelManager()) level->StartLevel();
  Finish();
}

void LoadingManager::DestroyOldLevel() {
  if (!isSameLevel_) Destroy(level_);
}
void LoadingManager::DestroyOld() {
  switch (loadingStep_) {
    case 0:
      UpdateLoadingProgress(4, 4);
      if (AssetBundleLoader::IsLoadAssetOver()) ++loadingStep_;
      break;
    case 1:
      UpdateLoadingProgress(5, 7);
      Main::DestroyLevelManager();
      DestroyOldLevel();
      ++loadingStep_;
      break;
    case 2:
      UpdateLoadingProgress(8, 10);
      // Goes on only when the handle to the old scene is empty, so that the old and the new one
      // don't overlap.
      if (isSameLevel_ || !level_) ++loadingStep_;
      break;
    default:
      UpdateLoadingProgress(11, 11);
      Enter(LS_LOAD_LEVEL);
  }
}

void LoadingManager::LoadLevel() {
  UpdateLoadingProgress(12, 18);
  ++loadingStep_;
  // Step comes here each frame while the scene loads, but only the first call may ask for it. The
  // counter rises until Enter resets it.
  if (loadingStep_ > 1) return;  // the callback goes on
  if (isSameLevel_) return Enter(LS_LOAD_ASSETS);
  auto taken = Bound(this, [this, wanted = targetLevelName_](SceneObject* level) {
    // An answer for a scene that is no longer wanted is dropped, as another StartLoad may have
    // come in between.
    if (targetLevelName_ != wanted) return;
    level_ = level;
    level ? Enter(LS_LOAD_ASSETS) : Fail();
  });
  AssetBundleLoader::LoadScene(targetLevelName_, taken);
}
void LoadingManager::Fail() {
  Log::Error("The scene " + targetLevelName_ + " can't be loaded");
  // Without a name, a new try for the same scene loads it instead of counting it as present.
  targetLevelName_.clear();
  End();
  if (onFailure) onFailure();
}

void LoadingManager::LoadAssets() {
  auto* level = Main::GetLevelManager();
  if (!level) {
    Main::OpenChangeScenePanel();
    return Enter(LS_FINISH);
  }
  // Steps 0 to 6 show 20 to 26 percent; the later ones set their own.
  float percent = static_cast<float>(20 + loadingStep_);
  if (loadingStep_ < 7) UpdateLoadingProgress(percent, percent);
  switch (loadingStep_) {
    case 0:
      level->InitializeLevel();
      break;
    case 1:
      level->InitLevelAttData();
      break;
    case 2:
      if (!isSameLevel_ && beginLoadMarkAssets) beginLoadMarkAssets();
      level->GetMainFilesToBeDownload();
      break;
    case 3:
      level->PreLoadUI();
      break;
    case 4:
      level->LoadSoundFile();
      break;
    case 5:
      level->PreLoadMonsters();
      break;
    case 6:
      level->PreLoadNewGuideHeros();
      break;
    case 7:
      UpdateLoadingProgress(27, 50);
      // Returning here leaves the step as it is, so the question comes again next frame. The time
      // counts from StartLoad, not from this step.
      if (!level->PreLoadInHeros(Clock::RealTime() - loadingStartTime_ > forceAfterSeconds)) return;
      break;
    case 8: {
      // Half of the assets loaded gives 30 + 35 = 65 percent. If the bar has already crept
      // further, it stays there.
      auto loaded = std::floor(30 + 70 * AssetBundleLoader::LoadAssetProgress());
      UpdateLoadingProgress(loaded, loaded);
      if (!AssetBundleLoader::IsLoadAssetOver()) return;
      break;
    }
    case 9:
      UpdateLoadingProgress(100, 100);
      level->StartLevel();
      break;
    default:
      // Step 10, which repeats until the level says that its start is over.
      if (!level->StartLevelOver()) return;
      Main::OpenChangeScenePanel();
      return Enter(LS_FINISH);
  }
  ++loadingStep_;
}

void LoadingManager::Finish() {
  if (Main::curState != Main::GS_LOGIN) UILoadingPanel::Hide();  // the login hides it when it is ready
  // Loading is over before the guide hears of it, so what it starts in answer isn't refused by
  // IsLoading.
  End();
  Main::ShowLoadingBgCamera(false);
  TellGuideOfLoading(EmGuideEvent::LoadingFinish, targetLevelName_);
}
