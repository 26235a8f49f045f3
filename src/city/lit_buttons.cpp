/*
 * Answers whether certain places in the city carry a visible red dot. Nothing is stored: each
 * query finds its button through MainCityUIPanel::instance, or takes the whole SceneUIPanel, and
 * IsMarked then searches the dots below it. A missing button or a closed panel counts as unmarked,
 * except that the campaign's query answers true without MainCityUIPanel.
 */
#include "city/lit_buttons.h"

#include "city/main_city_panel.h"
#include "city/scene_ui_panel.h"
#include "pve/levelmap/level_item.h"
#include "staticdata/shared/function_ids.h"

// Whether a red dot is visible below `place`. Only dots whose event key contains `key` count.
static bool IsMarked(const Component* place, std::string_view key = "") {
  if (!place) return false;
  return std::ranges::any_of(place->Owner().AllBelow<UIRedPointBase>(), [key](auto* dot) {
    // An empty key is found at position 0 of every string, so without a key each dot counts.
    return std::string_view(dot->eventkey).find(key) != key.npos && dot->redPointImage->ActiveSelf();
  });
}
static const FunctionBtnCtrl* ButtonOf(int functionID) {
  return MainCityUIPanel::instance ? MainCityUIPanel::instance->GetFunctionBtn(functionID) : nullptr;
}
static const FunctionBtnCtrl* ButtonNamed(const std::string& name) {
  return MainCityUIPanel::instance ? MainCityUIPanel::instance->GetFunctionBtnByName(name) : nullptr;
}

namespace RedPointManager {
bool IsMainUIPanelRedPointActive_Instance() { return !MainCityUIPanel::instance || IsMarked(ButtonNamed("Instance")); }
bool IsMainUIPanelRedPointActive_Activity() { return IsMarked(ButtonOf(Functions::Activity)); }
bool IsMainUIPanelRedPointActive_OperationActivity() { return IsMarked(ButtonOf(Functions::OperationActivity)); }
bool IsMainUIPanelRedPointActive_Formation() { return IsMarked(ButtonNamed("Formation"), "HeroHasBetterEquip"); }
bool IsSceneUIPanelRedPointActive_OrnamentGrab() { return IsMarked(SceneUIPanel::instance.Get(), "OrnementCanComposite"); }
}  // namespace RedPointManager
ANSWERS(FbLevelNormalItem::isCampaignMarked, RedPointManager::IsMainUIPanelRedPointActive_Instance);
