/*
 * Passes the server's answers about equipment on to the enhancing panel, the tips of the
 * strengthening master or the data center. The handlers are local to this file and are reached
 * only through their registration in CollectObservers, so a new one needs its own On line there.
 */
#include "gear/equip_messages.h"

#include "gear/enhance/equip_enhance_panel.h"
#include "gear/ids.h"
#include "gear/strengthen_master.h"
#include "net/data_bus.h"
#include "net/messages.h"

static void GC_Streng_Equip(const GC_Streng_Equip_Msg& message) {
  // The panel may be closed by the time the answer arrives; the answer is then dropped.
  if (auto* panel = UIEquipEnhanceAndRefiningPanel::instance.Get()) panel->OnStrengthenSucced(message);
}
static void GC_QuickStreng_Equip(const GC_QuickStreng_Equip_Msg& message) {
  if (auto* panel = UIEquipEnhanceAndRefiningPanel::instance.Get()) panel->OnAutoStrengthenFinished(message);
}
static void GC_EquipMaster_Active(const GC_EquipMaster_Active_Msg& message) {
  EquipmentStrengthenMaster::SetMasterUpTip(message.equipMasterId);
}
static void GC_EquipMaster_UnActive(const GC_EquipMaster_UnActive_Msg& message) {
  EquipmentStrengthenMaster::SetMasterDownTip(message.equipMasterId);
}
static void GC_Compose_Equip(const Ptr<GC_Compose_Equip_Msg>& message) {
  DynamicDataCenter::ReceiveData(EmDataType::EquipCompoundData, message);
}

MESSAGES(EquipGCMessage);
void EquipGCMessage::CollectObservers() {
  On(GC_Streng_Equip);
  On(GC_QuickStreng_Equip);
  On(GC_EquipMaster_Active);
  On(GC_EquipMaster_UnActive);
  On(GC_Compose_Equip);
}
