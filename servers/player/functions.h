#pragma once
#include "player/role_records.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/shared/functions.h"

// Whether the player's level is high enough for the function.
inline bool HasReached(const RoleInfoBean& role, int function) {
  auto row = NewFunctionTemplateVODataCenter::GetTemplateVO(function);
  return row && role.lv >= row->openLv;
}
