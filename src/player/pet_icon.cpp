/*
 * Draws a pet's icon and decides what a tap on it does. SetIcon keeps the pet, and OnClick uses
 * what was kept, so a tap concerns the pet shown last.
 */
#include "player/pet_icon.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/quality.h"
#include "player/ids.h"
#include "staticdata/gear/pets.h"
#include "ui/panel.h"

COMPONENT(BeastIconCtrl, Component, OnClick);
void BeastIconCtrl::SetIcon(const RolePet& pet) {
  pet_ = pet;
  // No pet, or an id without a row, leads to the placeholder picture and grade 0.
  auto row = pet.petId > 0 ? PetDataCenter::GetPetTempVO(pet.petId, pet.dressId) : nullptr;
  iconImage->SetImage(row ? row->headIcon : CommonDefine::IMAGE_ID_NOBEAST);
  if (iconBg) iconBg->spriteName = MUtils::GetQualityBgName(row ? row->grade : 0, false);
  for (Widget* part : {static_cast<Widget*>(iconAdvance), static_cast<Widget*>(iconMark), static_cast<Widget*>(beastName)})
    if (part) part->Owner().SetActive(row != nullptr);
  if (!row) return;
  // A coat has no stages, so the pet's own row tells the stage.
  auto staged = row->sacredLv > 0 ? row : PetDataCenter::GetPetTempVO(pet.petId, 0);
  // The second lookup, with dress 0, can fail as well, and then the old sprite stays.
  if (iconAdvance && staged) iconAdvance->spriteName = MUtils::GetBeastOrderSpriteName(staged->sacredLv);
  if (iconMark) iconMark->spriteName = MUtils::GetBeastMarkName(row->grade);
  if (beastName) beastName->SetText(NorvikLocalization::Get(row->sacredNameID));
}
void BeastIconCtrl::OnClick() {
  // A functionName wins even when there is no pet.
  if (!functionName.empty()) return static_cast<void>(CallAbove(*this, functionName, {}));
  if (pet_.petId < 1) return Tip("Arena_BeastLocked");
  OpenPanel(UIPanelDefine::RoleGodBeastDetailPanel, pet_);
}
