#pragma once
#include "gear/equip_views.h"
#include "gear/ornament/ornament_data_center.h"

// Fills the lines with the attributes for which `text` returns something, and hides the lines that are left over.
using OrnamentText = std::function<std::string(const OrnamentStat& stat)>;
void ShowStats(std::span<Handle<EquipAttributeCtrl>> lines, const OrnamentText& text);

// Texts for an ornament's attributes at a level, and for what refining adds to them.
OrnamentText StatsOf(const OrnamentsTemplateVO& kind, int level);
OrnamentText RefinedOf(const OrnamentsTemplateVO& kind, int refineLevel);

bool OpenGrowth(const Ptr<OrnamentDataInfo>& ornament, bool isRefining);  // false: the function isn't open, and a tip says so

void OpenDetails(const Ptr<OrnamentDataInfo>& ornament, const Ptr<HeroData>& hero = nullptr);  // hero: who wears it or could
