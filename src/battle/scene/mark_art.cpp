// Shows the assets of marks. The tables hold their names.
#include "battle/scene/path_entrance.h"
#include "engine/world/visual.h"
#include "resources/asset_bundle_loader.h"
#include "scene/level_info.h"
#include "scene/loading_manager.h"
#include "staticdata/battle/models.h"
#include "staticdata/shared/pictures.h"
#include "staticdata/shared/scene_objects.h"

COMPONENT(BackgroundMark, InstanceMark);
COMPONENT(AnimBackgroundMark, InstanceMark);
COMPONENT(AnimObjectMark, InstanceMark);
COMPONENT(DecorationMark, InstanceMark);
COMPONENT(ActorMark, InstanceMark);
COMPONENT(EnemyMark, ActorMark);
COMPONENT(BossMark, ActorMark);
COMPONENT(SummonMark, ActorMark);

// The art is put in when the loader calls back. Without an asset the old art stays; otherwise it
// is destroyed first, so that the new one replaces it.
void InstanceMark::ShowAsset(const std::string& assetBundleName, bool keepsSize) {
  auto show = Bound(this, [this, keepsSize](Ptr<const Asset> asset) {
    if (!asset) return;
    Destroy(resObj.Get());
    auto* art = asset->Instantiate(&Owner());
    if (!art) return;
    art->position = {0, 0, 0};
    if (!keepsSize) art->scale = {1, 1, 1};
    // Art that is hidden by default is loaded all the same; for an AnimObjectMark,
    // ShowDefaultHideObjects switches it on later.
    art->SetActive(isDefaultShow);
    resObj = art;
    // Has to come after Instantiate, because SetRenderQueue goes through the visuals that are
    // below this mark by then.
    if (auto* decoration = dynamic_cast<DecorationMark*>(this)) decoration->SetRenderQueue();
  });
  AssetBundleLoader::LoadAsset(assetBundleName, show);
}
void DecorationMark::SetRenderQueue() {
  // A negative order counts as not set; visuals with an order of their own keep it.
  for (auto* visual : Owner().AllBelow<Visual>())
    if (visual->order < 0) visual->order = GroundOrder(layer, depth);
}
void PathEntranceMark::LoadActorAsset() {
  if (id < 1) return;
  // Art from an earlier call is switched on again instead of being loaded once more.
  if (resObj) return resObj->SetActive(true);
  auto name = InstanceMarkManager::GetAssetBundleNameByResourseId(id, false);
  if (!name.empty()) ShowAsset(name);
}
void ShowDefaultHideObjects() {
  if (!LevelInfo::instance) return;
  for (auto* mark : LevelInfo::instance->Owner().AllBelow<AnimObjectMark>())
    if (mark->resObj) mark->resObj->SetActive(true);
}

static void ShowModel(InstanceMark& mark, int model, bool keepsSize = false) {
  // 0 or less stands for no model and is passed over in silence, while an id without an asset name
  // is logged as an error.
  if (model <= 0) return;
  auto name = InstanceMarkManager::GetAssetBundleNameByResourseId(model, false);
  if (name.empty()) return Log::Error(Str("InstanceMarkTemplateVO ID=", mark.id, " assetBundleName is null."));
  mark.ShowAsset(name, keepsSize);
}
static void ShowDecoration(DecorationMark& mark) {
  auto row = DecorationMarkTemplateVODataCenter::GetTemplateVO(mark.id);
  // Without a row, the mark's id is taken as the model id. Both ways keep the scale of the asset.
  if (!row) return ShowModel(mark, mark.id, true);
  if (row->assetBundleName.empty()) return Log::Error(Str("DecorationMarkTemplateVO ID=", mark.id, " assetBundleName is null."));
  mark.ShowAsset(row->assetBundleName, true);
}
static void BeginLoadMarkAssets() {
  if (!LevelInfo::instance) return;
  auto& scene = LevelInfo::instance->Owner();
  for (auto* mark : scene.AllBelow<BackgroundMark>()) ShowModel(*mark, mark->id);
  for (auto* mark : scene.AllBelow<AnimBackgroundMark>()) ShowModel(*mark, mark->id);
  for (auto* mark : scene.AllBelow<AnimObjectMark>()) ShowModel(*mark, mark->id);
  // Here `id` selects a table row, and its showID is the model; marks without a row get no art.
  for (auto* mark : scene.AllBelow<InteractiveMark>())
    if (auto row = SceneInteractiveTemplateVODataCenter::GetTemplateVO(mark->id)) ShowModel(*mark, row->showID);
  for (auto* mark : scene.AllBelow<DecorationMark>()) ShowDecoration(*mark);
}
ANSWERS(LoadingManager::beginLoadMarkAssets, BeginLoadMarkAssets);
