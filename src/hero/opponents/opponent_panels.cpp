/*
 * Shows another player's line-up in two ways: as a screen that goes through it hero by hero or
 * shows the pet, and as a plain card. The screen reads the shared `opponent` record, which must be
 * filled before it opens. It lays out the slots, selects a hero or the pet, and requests a hero's
 * attributes only on selection; the answers arrive as OtherPlayerHeroData events that redraw the
 * selected hero. The card works from the ArenaInfo in its arguments alone.
 */
#include "core/localization.h"
#include "core/notices.h"
#include "core/quality.h"
#include "hero/fates.h"
#include "hero/hero_places.h"
#include "hero/hero_sheet.h"
#include "hero/lineup/lineup_slot.h"
#include "hero/opponents/ids.h"
#include "hero/opponents/lineup_card.h"
#include "hero/opponents/opponent.h"
#include "net/player_names.h"
#include "player/membership_badge.h"
#include "staticdata/gear/pets.h"
#include "staticdata/shared/role.h"
#include "staticdata/static_data_center.h"
#include "ui/list_items.h"
#include "ui/panel.h"
#include "ui/super_grid.h"

using NorvikLocalization::Get;
using namespace OtherPlayerDataCenter;

namespace {
// Another player's pet: its attributes and its model.
class FormationPanelPetAttributeCtrl : public Component {
 public:
  CHILD(Label, petNameLabel);
  CHILD(Label, hpLabel);
  CHILD(Label, attackLabel);
  CHILD(Label, armorLabel);
  CHILD(Label, magicResistanceLabel);
  CHILD(Label, fightPower);
  void SetData(const RolePet& pet) {
    auto row = PetDataCenter::GetPetTempVO(pet.petId, pet.dressId);
    // An unknown pet leaves the labels and the model as they were.
    if (!row) return;
    petNameLabel->SetText(Get(row->sacredNameID));
    petNameLabel->color = MUtils::GetQualityColor(0);
    hpLabel->SetText(row->hp);
    attackLabel->SetText(row->attack);
    armorLabel->SetText(row->armor);
    magicResistanceLabel->SetText(row->magicResistance);
    fightPower->SetText(pet.battleValue);
    // Kept so that the model can be shown again after the panel was paused.
    model_ = row->model;
    ShowModel();
  }
  void ShowModel() {
    // The panel calls this on each resume, even with a hero selected, so a page that isn't running
    // must not bring up a model.
    if (Running()) DisplayModelManager::ShowModel(model_, true, EmModelDisplayType::FormationPetDisplayInfo);
  }
  void HideModel() {
    if (Running()) DisplayModelManager::Release();
  }
  void OnDisabled() override { DisplayModelManager::Release(); }

 private:
  int model_ = 0;
};
COMPONENT(FormationPanelPetAttributeCtrl, Component);

// Another player's line-up, with the attributes and the gear of the selected hero, or with the pet.
class FormationOthersPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, playerName);
  CHILD(HeroSheetCtrl, heroAttributeCtrl);
  CHILD(SceneObject, heroPage);  // shown for a hero, hidden for the pet
  CHILD(Label, labelLevel);      // with the player's level: "30/40"
  CHILD(HeroPlacesPage, equipSlotInHero);
  CHILD(FateListCtrl, fates);
  CHILD(SceneObject, detailedAttributesObj);
  CHILD(HeroAttributeCtrl, detailedAttributes);  // on detailedAttributesObj
  CHILD(SceneObject, lineUp);
  TEMPLATE(ArenaUpHeroItemCtrl, upHeroItem);
  CHILD(BeastIconCtrl, beastIcon);
  CHILD(SceneObject, petSelectedMark);
  CHILD(FormationPanelPetAttributeCtrl, petAttributeCtrl);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    // Returning here leaves the slots untouched and follows no events.
    if (!opponent->othersInfo) return Log::Error("others info has not received");
    auto& player = *opponent->othersInfo;
    playerName->markup = false;
    playerName->SetText(SystemDataCenter::CombineClubAndName(player.name, player.clubFlag));
    UIBlueDiamondCtrl::ShowBefore(*playerName, MemberOf(player));
    bool hasPet = player.godBeast.petId != 0;
    beastIcon->Owner().SetActive(hasPet);
    beastIcon->SetIcon(player.godBeast);
    auto level = PlayerExpTemplateVODataCenter::GetTemplateVO(player.lv);
    // The looked-at player's level decides how many slots are open. Without a row for that level
    // all of them are locked.
    int open = level ? level->pvpPlayer : 0;
    auto& keys = opponent->othersFomation;
    ProvideItems(slots_, *lineUp, upHeroItem, static_cast<int>(keys.size()));
    ArenaUpHeroItemCtrl *first = nullptr, *wanted = nullptr;
    for (size_t i = 0; i < slots_.size(); ++i) {
      auto& slot = *slots_[i];
      slot.Owner().SetActive(true);
      // Slot numbers start at 1. With open = 4 the indexes 0 to 3 are usable and those from 4 on
      // are locked.
      slot.Init(static_cast<int>(i) + 1, static_cast<int>(i) >= open);
      slot.Select(false);
      if (slot.isLocked) continue;
      // No request here, or opening the panel would ask for every hero at once. An empty slot, or
      // a hero that could not be built, gives null.
      slot.SetData(keys[i] != 0 ? GetOthersHeroData(keys[i], false) : nullptr);
      slot.emptyMark->SetActive(false);  // the player can't put a hero there
      if (!slot.thisHeroData) continue;
      // ShowLineup doesn't copy the star into the hero's record, so it is taken from the arena
      // list.
      auto shown = std::ranges::find(player.arenaHeroList, keys[i], &ArenaHeroInfo::key);
      if (shown != player.arenaHeroList.end() && slot.heroPortait->heroStar) slot.heroPortait->heroStar->SetStar(shown->traitLv);
      if (!first) first = &slot;
      if (opponent->heroId > 0 && slot.thisHeroData->heroServerData->heroId == opponent->heroId) wanted = &slot;
    }
    // A selection left from an earlier opening could be the same slot, and OnHeroUpItemClicked
    // would then return without drawing the new hero.
    selected_ = nullptr;
    detailedAttributesObj->SetActive(false);
    Select(false);
    // Select(false) has just switched the hero page on. It goes off again so that a line-up with
    // neither heroes nor pet shows no stale page.
    heroPage->SetActive(false);
    // The wanted hero comes first, then the pet, then the first hero. If the wanted hero is gone
    // and there is a pet, the pet is shown.
    if (wanted || !hasPet) {  // the wanted hero may have left the line-up
      if (first) OnHeroUpItemClicked(wanted ? wanted : first);
    } else {
      OnPetClicked();
    }
    Follow(EmDataType::OtherPlayerHeroData, &FormationOthersPanel::ShowHero, false);
  }
  void _OnResume() override {
    UIPanelCtrlBase::_OnResume();
    // Brings back the model that _OnPause released, provided that the pet page is the visible one.
    petAttributeCtrl->ShowModel();
  }
  void _OnPause() override {  // the screen below may show a model, too
    petAttributeCtrl->HideModel();
    UIPanelCtrlBase::_OnPause();
  }
  void OnHeroUpItemClicked(ArenaUpHeroItemCtrl* slot) {
    if (!slot->thisHeroData) return;
    GetOthersHeroData(slot->thisHeroData->heroServerData->key, true);  // asks again if the server has refused before
    // The hero is already on screen; if the request above brings something new, the event redraws
    // it.
    if (selected_ == Handle(slot)) return;
    if (selected_) selected_->Select(false);
    // Leaves the pet page, which may have been open instead of a hero.
    Select(false);
    selected_ = slot;
    slot->Select(true);
    ShowHero();
  }
  void OnPetClicked() {
    if (selected_) selected_->Select(false);
    // With no selection ShowHero returns at once, so an answer for a hero that arrives late
    // doesn't disturb the pet page.
    selected_ = nullptr;
    // The page must be active before SetData, because ShowModel does nothing on a page that isn't
    // running.
    Select(true);
    petAttributeCtrl->SetData(opponent->othersInfo->godBeast);
  }
  void OnDetailsClicked() { detailedAttributesObj->SetActive(!detailedAttributesObj->ActiveSelf()); }

 private:
  // Hero page and pet page exclude each other. Slot marks are left to the callers.
  void Select(bool pet) {
    petSelectedMark->SetActive(pet);
    petAttributeCtrl->Owner().SetActive(pet);
    heroPage->SetActive(!pet);
  }
  void ShowHero() {
    if (!selected_) return;
    auto& hero = *selected_->thisHeroData->heroServerData;
    heroAttributeCtrl->Show(hero);
    heroAttributeCtrl->bigPortraitCtrl->SetLevel(0);  // labelLevel shows the level
    // The key is cleared in a copy only: the shared record keeps it, and the gear is looked up by
    // it below.
    auto foreign = hero;
    foreign.key = 0;  // one of the own heroes may have the same key
    for (auto* attributes : {heroAttributeCtrl->heroAttributes.Get(), detailedAttributes.Get()})
      attributes->SetData(foreign, false);
    labelLevel->SetText(Str(hero.lv, "/", opponent->othersInfo->lv));
    fates->SetData(HeroDataCenter::GetFateDatList(*selected_->thisHeroData));
    // Until the gear message has come the places are shown empty; its event calls ShowHero again.
    auto* worn = GetOthersEquipmentOrnamentData(hero.key);
    equipSlotInHero->Show(worn ? *worn : std::vector<HeroEquipInfo>());
  }
  std::vector<Handle<ArenaUpHeroItemCtrl>> slots_;
  Handle<ArenaUpHeroItemCtrl> selected_;
};
COMPONENT(FormationOthersPanel, UIPanelCtrlBase, OnHeroUpItemClicked, OnPetClicked, OnDetailsClicked);
PANEL(FormationOthersPanel, UIPanelDefine::FormationOthersPanel);

// A player's card with the heroes of one line-up. Opened with the player's ArenaInfo. With a role key it asks the server instead,
// whose answer opens FormationOthersPanel.
class UIRoleOwnHeroPanel : public UIPanelCtrlBase {
 public:
  CHILD(LineUpCardCtrl, card);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    if (args.empty()) return Log::Error("there is no parameters");
    // The first argument is either an ArenaInfo or a role key as int64_t; anything without an
    // ArenaInfo is read as the key.
    if (!args.Has<ArenaInfo>(0)) {
      RequireOtherPlayInfo(args.Get<int64_t>(0));
      // This card has nothing to show for a mere key, so it makes way for the panel that the
      // answer opens.
      return ClosePanel();
    }
    card->heroListGrid->StartAnew();  // it may still show another player's heroes
    card->Show(args.Get<ArenaInfo>(0));
  }
};
COMPONENT(UIRoleOwnHeroPanel, UIPanelCtrlBase);
PANEL(UIRoleOwnHeroPanel, UIPanelDefine::RankingOwnHeroPanel);
}  // namespace
