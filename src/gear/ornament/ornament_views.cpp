/*
 * Turns an ornament's template and level into attribute lines, and opens the panel where it grows.
 * StatsOf and RefinedOf build callbacks that return an empty string for an attribute to be left
 * out; ShowStats runs such a callback over the stats and packs what it gets into the lines from
 * the top.
 */
#include "gear/ornament/ornament_views.h"

#include "gear/ornament/ids.h"
#include "player/functions.h"
#include "staticdata/shared/function_ids.h"
#include "ui/panel.h"

void ShowStats(std::span<Handle<EquipAttributeCtrl>> lines, const OrnamentText& text) {
  size_t shown = 0;
  for (auto& stat : ornamentStats) {
    // Once the lines are full the callback isn't asked any more, so surplus attributes are dropped
    // instead of indexing past the end.
    auto value = shown < lines.size() ? text(stat) : "";
    if (!value.empty()) lines[shown++]->Show(stat.attribute, value);
  }
  for (; shown < lines.size(); ++shown) lines[shown]->Owner().SetActive(false);
}
OrnamentText StatsOf(const OrnamentsTemplateVO& kind, int level) {
  // The callback holds a reference to `kind`, so the template must outlive it.
  return [&kind, level](auto& stat) {
    int value = stat.At(kind, level), up = kind.*stat.up;
    if (value == 0 && up == 0) return std::string();
    return up == 0 ? stat.Text(value) : Str(stat.Text(value), " [5eff19]+ ", stat.Text(up), "[-]");
  };
}
OrnamentText RefinedOf(const OrnamentsTemplateVO& kind, int refineLevel) {
  return [&kind, refineLevel](auto& stat) {
    int value = stat.Refined(kind.ornamentsID, refineLevel);
    return value == 0 ? "" : "+ " + OrnamentStat::Text(value, true);
  };
}

bool OpenGrowth(const Ptr<OrnamentDataInfo>& ornament, bool isRefining) {
  // Refining needs both functions open; the first one that is closed shows its tip and ends the
  // check.
  if (!RoleDataCenter::IsFunctionOpenedAndShowTips(Functions::Ornament) ||
      (isRefining && !RoleDataCenter::IsFunctionOpenedAndShowTips(Functions::OrnamentRefine)))
    return false;
  OpenPanel(UIPanelDefine::OrnamentStrengthAndRefiningPanel, ornament, isRefining);
  return true;
}
