#pragma once
#include "net/wire.h"

// The server's answers about equipment. The changed pieces themselves come with the bag's messages.

struct GC_Streng_Equip_Msg {
  static constexpr int16_t wireId = 11007;
  int32_t feedback = 0;
  int32_t isCrit = 0;  // 1: as usual, 2: more than a level, 3: much more
  int32_t lvUp = 0;
  Extension extension;
};
struct GC_QuickStreng_Equip_Msg {
  static constexpr int16_t wireId = 11009;
  int32_t feedback = 0;
  int32_t critCount = 0;
  int32_t lvUp = 0;
  Extension extension;
};
struct GC_Compose_Equip_Msg {
  static constexpr int16_t wireId = 11022;
  int32_t feedback = 0;
  Extension extension;
};
// A hero has reached or lost a level of a strengthening master. equipMasterId: a row of EquipMasterTemplateVO.
template <int16_t number>
struct EquipMasterMsg {
  static constexpr int16_t wireId = number;
  int32_t feedback = 0;
  int32_t equipMasterType = 0;
  int32_t equipMasterId = 0;
  Extension extension;
};
using GC_EquipMaster_Active_Msg = EquipMasterMsg<11019>;
using GC_EquipMaster_UnActive_Msg = EquipMasterMsg<11020>;
