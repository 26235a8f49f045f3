#pragma once
#include "engine/unique_name.h"
#include "staticdata/shared/function_ids.h"

// A screen may belong to a function of the game, or to one of the player's club: links lead to it only while that is open. It
// says so beside its PANEL:
//   BELONGS_TO(UIPanelDefine::BagPanel, Functions::Bag);
bool EnterGate(const char* panel, int function);
bool EnterClubGate(const char* panel, int clubFunction);
#define BELONGS_TO(panel, function) [[maybe_unused]] static const bool UNIQUE_NAME(gate_) = EnterGate(panel, function)
#define BELONGS_TO_CLUB(panel, clubFunction) \
  [[maybe_unused]] static const bool UNIQUE_NAME(clubGate_) = EnterClubGate(panel, clubFunction)
