/*
 * Fills the panel once, at opening, from one of two sources that the type of the argument tells
 * apart; later news about the pet doesn't redraw it.
 */
#include "core/text.h"
#include "gear/beast_souls/beast_soul_views.h"
#include "gear/pets/pet_data_center.h"
#include "player/ids.h"
#include "player/pet_icon.h"
#include "staticdata/shared/bonus_names.h"
#include "ui/panel.h"

// Shows what a pet adds to its owner's heroes. Opened with somebody's RolePet, or with the player's own Pet, whose beast souls
// are shown too.
class RoleGodBeastDetailPanel : public UIPanelCtrlBase {
 public:
  CHILD(BeastIconCtrl, beastIcon);
  CHILD(Label, powerLabel);
  CHILD(Label, attribute1Label);
  CHILD(Label, attribute2Label);
  CHILD(SceneObject, soulsObj);
  CHILDREN(BeastSoulIconCtrl, soulList, 5);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    bool isOwn = args.Has<Pet>(0);
    auto own = isOwn ? args.Get<Pet>(0) : Pet();
    // Form, dress and power of the player's own pet come from PetDataCenter; the Pet that was
    // passed serves for its souls alone.
    auto pet = isOwn ? RolePet{PetDataCenter::pet->curPetID, PetDataCenter::pet->curUnrealID, PetDataCenter::pet->curPetPower}
                     : args.Get<RolePet>(0);
    beastIcon->SetIcon(pet);
    powerLabel->SetText(pet.battleValue);
    auto row = SacredTemplateVODataCenter::GetTemplateVO(pet.petId, true);
    auto bonus = [](int type, int value) {
      // Values are hundredths of a percent: 1250 becomes +12.5%, and 500 becomes +5%.
      return MUtils::Format("{0} +{1:0.#}%", MUtils::GetAttributeName(type), value / 100.);
    };
    attribute1Label->SetText(row ? bonus(row->propertyType1, row->propertyValue1) : "");
    attribute2Label->SetText(row ? bonus(row->propertyType2, row->propertyValue2) : "");
    soulsObj->SetActive(isOwn);
    // Runs for other players' pets too, with the souls of an empty Pet, but soulsObj is hidden
    // then. Souls() needs an entry for each of the five icons.
    for (size_t i = 0; i < soulList.size(); ++i) soulList[i]->SetInfo(own.Souls()[i]);
  }
};
COMPONENT(RoleGodBeastDetailPanel, UIPanelCtrlBase);
PANEL(RoleGodBeastDetailPanel, UIPanelDefine::RoleGodBeastDetailPanel);
