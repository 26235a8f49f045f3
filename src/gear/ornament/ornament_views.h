#pragma once
#include "gear/equip_views.h"
#include "gear/ornament/ornament_data_center.h"

// The first lines get the attributes of which `text` has something to say, the others hide.
using OrnamentText = std::function<std::string(const OrnamentStat& stat)>;
void ShowStats(std::span<Handle<EquipAttributeCtrl>> lines, const OrnamentText& text);

// What an ornament has at a level, and what refining adds to that at one.
OrnamentText StatsOf(const OrnamentsTemplateVO& kind, int level);
OrnamentText RefinedOf(const OrnamentsTemplateVO& kind, int refineLevel);

bool OpenGrowth(const Ptr<OrnamentDataInfo>& ornament, bool isRefining);  // when the function is open; else the player is told

void OpenDetails(const Ptr<OrnamentDataInfo>& ornament, const Ptr<HeroData>& hero = nullptr);  // and who wears it, or could
