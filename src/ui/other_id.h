#pragma once
#include "engine/unique_name.h"

// Another id under which links open a screen, or one of its pages:
//   OTHER_ID("Club/ClubAuditPanel", "Club/ClubSettingUpPanel|3");
bool EnterOtherId(const char* id, const char* opens);
#define OTHER_ID(id, opens) [[maybe_unused]] static const bool UNIQUE_NAME(otherId_) = EnterOtherId(id, opens)
