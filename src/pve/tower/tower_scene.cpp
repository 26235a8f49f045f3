/*
 * Runs the tower's scene, with its panel in front and the bosses of the floor behind it. The level
 * manager opens the panel and asks for the tower's state, and its callback has the stage component
 * place the bosses. That component remembers what each place should show, so only places that have
 * changed load a new model.
 */
#include "net/data_bus.h"
#include "pve/tower/ids.h"
#include "pve/tower/infinite_tower.h"
#include "resources/asset_bundle_loader.h"
#include "scene/game_state.h"
#include "scene/level_manager.h"
#include "show/model_pose.h"
#include "show/model_sequence.h"
#include "staticdata/battle/heroes.h"
#include "staticdata/battle/models.h"
#include "ui/audio_mgr.h"
#include "ui/panel.h"

using namespace InfiniteTowerDataCenter;

// The places in the scene where the bosses of a floor stand, and the fires that burn for passes that are won.
class InfiniteTowerBossStagesMark : public Component {
 public:
  CHILDREN(SceneObject, towerMarks, passes);
  CHILDREN(SceneObject, ghostFireArray, passes);

  // Bosses that were beaten are gone, the next one is in colour, and the later ones are grey.
  void Show() {
    auto& climb = tower->climbInfo;
    for (int i = 0; i < passes; ++i) {
      int pass = i + 1;
      // If climb.pass is 2, the first place has a fire and no boss, the second a boss in colour
      // and the third a grey one. Once the climb has ended, no boss stands anywhere.
      bool isThere = climb.GoesOn() && pass >= climb.pass;
      ghostFireArray[i]->SetActive(pass < climb.pass);
      towerMarks[i]->SetActive(climb.GoesOn());
      Stand(i, isThere ? BossOf(pass) : 0, pass != climb.pass);
    }
  }

 private:
  void Stand(int place, int heroId, bool isGrey) {
    auto& boss = bosses_[static_cast<size_t>(place)];
    // Leaves an unchanged boss alone, including one whose model is still loading.
    if (boss.heroId == heroId && boss.isGrey == isGrey) return;
    Destroy(boss.model);
    // Notes the new boss before loading and empties the model handle. The callback below compares
    // itself with this entry.
    boss = {heroId, isGrey};
    auto row = heroId > 0 ? HeroTemplateVODataCenter::GetTemplateVO(heroId, true) : nullptr;
    auto asset = row ? InstanceMarkManager::GetAssetBundleNameByResourseId(row->model, false) : "";
    if (asset.empty()) return;
    // Loading may end after the place has changed. If it went from one boss to another and back,
    // two loads of the first may arrive, and the check for an existing model keeps the second from
    // adding a copy.
    auto taken = Bound(this, [this, place, heroId, isGrey](Ptr<const Asset> loaded) {
      if (!loaded) return;
      auto& waiting = bosses_[static_cast<size_t>(place)];
      if (waiting.heroId != heroId || waiting.isGrey != isGrey || waiting.model) return;  // another boss stands here by now
      waiting.model = loaded->Instantiate(towerMarks[static_cast<size_t>(place)]);
      ShowGrey(*waiting.model, isGrey);
      if (!isGrey) waiting.model->GetOrAdd<ModelPose>()->StartModelPos('A');
    });
    AssetBundleLoader::LoadAsset(asset, taken);
  }
  struct Boss {
    int heroId = 0;
    bool isGrey = false;
    Handle<SceneObject> model;
  };
  // What each place should show, counted from 0. The model is empty while it loads or if there is
  // none.
  std::array<Boss, passes> bosses_;
};
COMPONENT(InfiniteTowerBossStagesMark, Component);

class LevelManagerInfiniteTower : public LevelManagerBase {
 public:
  void InitUIPanel() override {
    if (UIPanelManagerLocal::instance) UIPanelManagerLocal::Release();
  }
  void StartLevel() override {
    tower->fight = {};
    AudioMgr::PlayBackGround(AudioMgr::MUSIC_PVPCITY);
    OpenPanel(UIPanelDefine::InfiniteTowerPanel);
    DynamicDataCenter::RequestData(EmDataType::INFINITE_TOWER_INFO, Bound(this, &LevelManagerInfiniteTower::CreateBosses));
  }
  void Release(bool half) override {
    LevelManagerBase::Release(half);
    // Must name the same data type and method as StartLevel, so that the callback registered there
    // is the one removed.
    DynamicDataCenter::RemoveCallBack(EmDataType::INFINITE_TOWER_INFO, Bound(this, &LevelManagerInfiniteTower::CreateBosses));
  }

 private:
  void CreateBosses(const Args&) {
    if (auto* stages = Scene::FindComponent<InfiniteTowerBossStagesMark>()) stages->Show();
  }
};
COMPONENT(LevelManagerInfiniteTower, LevelManagerBase);
LEVEL_MANAGER(LevelManagerInfiniteTower, Main::GS_TOWER);
