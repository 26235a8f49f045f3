/*
 * Fills the slots that show a hero's gear and handles the taps on them. Records of different kinds
 * are turned into a WornThing, which EquipSlotCtrl::Show draws; equipment is read from the bag,
 * while ornaments and artifacts go through the GearPlace registered for their position.
 * HeroPlacesPage only displays, and HeroInfoPanelEquipmentPage adds locks, red points, choosing
 * and taking off. A slot has to be locked or unlocked first, then filled, and given its red point
 * last, because each step overwrites part of the one before.
 */
#include "hero/hero_places.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/player_prefer_entries.h"
#include "core/quality.h"
#include "hero/hero_attributes.h"
#include "hero/hero_growth.h"
#include "hero/hero_notes.h"
#include "hero/ids.h"
#include "player/equip_queries.h"
#include "player/functions.h"
#include "scene/game_state.h"
#include "staticdata/gear/ornaments.h"
#include "staticdata/static_data_center.h"
#include "ui/anim_center.h"
#include "ui/panel.h"
#include "ui/purse.h"
#include "ui/red_points.h"

COMPONENT(EquipSlotCtrl, Component, OnClick);
COMPONENT(HeroPlacesPage, Component);
COMPONENT(HeroInfoPanelEquipmentPage, HeroPlacesPage, OnEquipSlotClicked, OnOneKeyPutOnBtnClicked, OnOneKeyTakeOffBtnClicked,
          OnClickEquipmentMaster);

namespace HeroDataCenter {
// The quality must be exactly 3, while the star may be higher than the configured one.
bool IsArtifactOpened(const HeroData& hero) {
  constexpr int legendary = 3;
  return hero.heroTmpl->heroQuality == legendary &&
         hero.heroTmpl->star >= StaticDataCenter::GetConstVO()->gear.artifact_Unlock_Star;
}
// True until the hero's key is in the saved list. A hero whose slot is still closed isn't waiting.
bool IsWaitForPlayArtifactSlotEffect(const HeroData& hero) {
  auto played = PlayerPreferEntries::LoadPlayedArtifactSlotEffect();
  return IsArtifactOpened(hero) && std::find(played.begin(), played.end(), hero.heroServerData->key) == played.end();
}
// The whole list is loaded and saved again, and a key that is already there isn't added twice.
void AritfactSlotEffectPlayed(int64_t heroKey) {
  auto played = PlayerPreferEntries::LoadPlayedArtifactSlotEffect();
  if (std::find(played.begin(), played.end(), heroKey) != played.end()) return;
  played.push_back(heroKey);
  PlayerPreferEntries::SavePlayedArtifactSlotEffect(played);
}
}  // namespace HeroDataCenter

CommonItemInfoBundle InfoOf(const ArtifactTemplateVO& kind, int grade) {
  auto info = GetCommonItemInfo(ItemKinds::Artifact, kind.artifactID);
  info.iconID = ArtifactDataCenter::GetShowIconByGrade(grade, kind);
  info.grade = grade == 2 ? 7 : grade;  // the lowest grade has a frame of its own
  // The colour follows the real grade, not the 7 used for the frame. "[-]" ends the colour after
  // the name.
  info.myName = MUtils::GetItemQualityColor(grade) + info.myName + "[-]";
  return info;
}
// A template that the tables don't know gives an empty thing at position 0. An unknown type is
// logged and has no item id either, so a slot shows both as empty.
WornThing WornThing::Of(const HeroEquipInfo& told) {
  enum { Equipment = 1, Ornament = 2, Artifact = 3 };
  WornThing worn{.lv = told.lv, .refineLv = told.traitLv};
  if (told.type == Equipment) {
    auto row = EquipTemplateVODataCenter::GetTemplateVO(told.templateId, true);
    if (!row) return {};
    worn.info = GetCommonItemInfo(ItemKinds::EquipmentAndDebris, told.templateId);
    worn.position = static_cast<int>(row->equipType);
    worn.isEffect = row->isEffect == 1;
  } else if (told.type == Ornament) {
    auto row = OrnamentsTemplateVODataCenter::GetTemplateVO(told.templateId, true);
    if (!row) return {};
    worn.info = GetCommonItemInfo(ItemKinds::ornaments, told.templateId);
    worn.position = static_cast<int>(row->equipType);
  } else if (told.type == Artifact) {
    auto row = ArtifactTemplateVODataCenter::GetTemplateVO(told.templateId, true);
    if (!row) return {};
    // For an artifact traitLv is the grade. It picks the icon here and the slot's effect through
    // artifactGrade.
    worn.info = InfoOf(*row, told.traitLv);
    worn.position = static_cast<int>(EmEquipPosition::SHENQI);
    worn.artifactGrade = told.traitLv;
  } else {
    Log::Error(Str("InitEquipmentOrnament has wrong type=", told.type));
  }
  return worn;
}

std::map<int, GearPlace>& EquipSlotCtrl::Others() {
  // Created at the first call, so features may add their places during start-up in any order.
  static std::map<int, GearPlace> places;
  return places;
}
// The pointer stays valid when other features add places, since a std::map doesn't move its
// entries.
const GearPlace* EquipSlotCtrl::Other() const {
  auto place = Others().find(slotPosition);
  return place == Others().end() ? nullptr : &place->second;
}

// The same for equipment as GearPlace::looks for other gear.
static WornThing LooksOfEquip(const Value& thing) {
  auto* told = ToldOf(thing, &EquipDataInfo::equipBagInfo);
  if (!told) return {};
  // The refine level isn't taken from this record but looked up in the bag by the piece's key.
  return WornThing::Of(
      {.templateId = told->equipId, .type = 1, .lv = told->lv, .traitLv = BagDataCenter::GetEquipRefineLev(told->key)});
}
static Value WornBy(const HeroData& hero, const EquipSlotCtrl& slot) {
  // Equipment has no GearPlace. A position that is neither equipment nor registered gives an empty
  // value, which is drawn as an empty slot.
  if (slot.IsForEquip())
    return BagDataCenter::GetEquipsInHeroPosition(static_cast<EmEquipPosition>(slot.slotPosition), hero.heroServerData->key);
  auto* other = slot.Other();
  return other ? other->worn(hero) : Value();
}

void EquipSlotCtrl::Show(const WornThing& worn) {
  bool isEmpty = worn.info.itemID == 0;
  equipmentIcon->Owner().SetActive(!isEmpty);
  isEmpty ? equipmentIcon->SetNone() : equipmentIcon->SetInfoWithJudge(worn.info);
  if (emptyIcon) emptyIcon->SetActive(isEmpty);
  if (lblStrengthLv) lblStrengthLv->SetText(isEmpty ? "" : Str("Lv.", worn.lv));
  if (lblRefineLv) lblRefineLv->SetText(isEmpty ? "" : std::to_string(worn.refineLv));
  if (equipEffect) worn.isEffect ? equipEffect->PlayLoop() : equipEffect->Stop();
  PlayArtifactEffect(worn.artifactGrade);
  // Drawing hides the red point, so callers that want one must set it afterwards.
  SetRedPoint(false);
}
void EquipSlotCtrl::SetEquipWithBagInfo(const Value& info, int position) {
  // Setting a record leaves the other two kinds in place, so all three are cleared first.
  // Otherwise a slot could keep what it held before.
  SetClientInfo({});
  SetClientInfo(info);
  SetEquipWithSvrInfo(info, position);
  if (IsForEquip()) SetEquipRedPoint(equipmentData, position);
}
void EquipSlotCtrl::SetEquipWithSvrInfo(const Value& info, int position) {
  // Must be set before the rest, because IsForEquip and Other both go by slotPosition.
  slotPosition = position;
  auto* other = Other();
  Show(IsForEquip() ? LooksOfEquip(info) : other ? other->looks(info) : WornThing());
}
// Keeps only the summary. The three records of the player's own gear are left untouched.
void EquipSlotCtrl::SetEquipWithClubInfo(const HeroEquipInfo& info, int position) {
  slotPosition = position;
  equipInfo = info;
  Show(WornThing::Of(info));
}
void EquipSlotCtrl::SetClientInfo(const Value& info) {
  if (auto* piece = std::any_cast<Ptr<EquipDataInfo>>(&info)) {
    equipmentData = *piece;
  } else if (auto* ornament = std::any_cast<Ptr<OrnamentDataInfo>>(&info)) {
    ornamentData = *ornament;
  } else {
    // The pointer form of any_cast gives null for another type instead of throwing. An empty value
    // also ends up here and clears artifactData.
    auto* artifact = std::any_cast<Ptr<ArtifactDataInfo>>(&info);
    artifactData = artifact ? *artifact : nullptr;
  }
  // Only an empty value goes on to clear the other two records.
  if (info.has_value()) return;
  equipmentData = nullptr;
  ornamentData = nullptr;
}

void EquipSlotCtrl::SetRedPoint(bool isShown) {
  // The general switch for red points can suppress it even when the caller asks for one.
  if (redPoint) redPoint->SetActive(isShown && RedPointManager::IsShowRedPoint());
}
void EquipSlotCtrl::SetEquipRedPoint(const Ptr<EquipDataInfo>& equip, int pos) {
  SetRedPoint(HeroDataCenter::HasBetterEquip(equip, pos));
}
void EquipSlotCtrl::SetArtifactRedPoint(int64_t heroKey) { SetRedPoint(HeroDataCenter::HasStrongArtifact(heroKey)); }
void EquipSlotCtrl::PlayArtifactEffect(int grade) {
  // The first effect belongs to grade 2 and the count rises with each one, so grade 4 plays the
  // third. Grade 0, which stands for no artifact, matches none and stops them all.
  int first = 2;
  if (!artifactEffectList) return;
  for (auto* effect : artifactEffectList->AllBelow<UIParticleEffect>()) first++ == grade ? effect->PlayLoop() : effect->Stop();
}
void EquipSlotCtrl::PlayArtifactUnlock() {
  // Stopped first, so that the effect starts from its beginning if it is still running.
  StopArtifactUnlock();
  if (artifactUnlock) artifactUnlock->Play();
}
void EquipSlotCtrl::StopArtifactUnlock() {
  if (artifactUnlock) artifactUnlock->Stop();
}
void EquipSlotCtrl::Lock(bool state) {
  isLocked = state;
  if (suo) suo->SetActive(state);
  if (emptyIcon) emptyIcon->SetActive(!state);
  equipmentIcon->Owner().SetActive(!state);
}
void EquipSlotCtrl::OnClick() {
  if (handleObj && !handleMsg.empty())
    handleObj->Tell(handleMsg, Store(this));
  else
    clicked(Store(this));
}

void HeroPlacesPage::SetData(const Ptr<HeroData>& hero) {
  for (auto* slot : Owner().AllBelow<EquipSlotCtrl>()) {
    // Unlocking switches on both the item icon and the outline. Filling the slot then hides the
    // one that doesn't apply, so it has to come second.
    slot->Lock(false);
    slot->SetEquipWithBagInfo(WornBy(*hero, *slot), slot->slotPosition);
    slot->SetRedPoint(false);  // nothing can be changed here
  }
}
void HeroPlacesPage::Show(const std::vector<HeroEquipInfo>& worn) {
  std::map<int, HeroEquipInfo> things;
  // Sorted by position for the lookup below. If two things have the same position, the later one
  // wins.
  for (auto& told : worn) things[WornThing::Of(told).position] = told;
  for (auto* slot : Owner().AllBelow<EquipSlotCtrl>()) {
    slot->Lock(false);
    auto thing = things.find(slot->slotPosition);
    // A slot without a thing is emptied explicitly, or the gear of the hero shown before would
    // remain.
    thing == things.end() ? slot->SetEquipWithSvrInfo({}, slot->slotPosition)
                          : slot->SetEquipWithClubInfo(thing->second, slot->slotPosition);
  }
}

void HeroInfoPanelEquipmentPage::Fill(EquipSlotCtrl& slot, bool isAnotherHero) {
  // `clicked` passes a Value, while the method takes a slot pointer; BoundToAny joins the two.
  slot.clicked = BoundToAny(this, &HeroInfoPanelEquipmentPage::OnEquipSlotClicked);
  bool isForNothing = slot.slotPosition == 0;
  // A slot with position 0 is locked for every hero, the artifact slot until this hero qualifies.
  slot.Lock(isForNothing || (slot.IsForArtifact() && !HeroDataCenter::IsArtifactOpened(*herodata)));
  slot.SetEquipWithBagInfo(WornBy(*herodata, slot), slot.slotPosition);
  auto* other = slot.Other();
  // Comes after the filling, which hides the red point.
  if (other) slot.SetRedPoint(other->canImprove(*herodata));
  if (!slot.IsForArtifact()) return;
  // The effect is recorded as played as soon as it starts. On an inactive page the player would
  // miss it for good, so it waits there.
  if (Owner().Active() && HeroDataCenter::IsWaitForPlayArtifactSlotEffect(*herodata)) {
    slot.PlayArtifactUnlock();
    HeroDataCenter::AritfactSlotEffectPlayed(HeroKey());
  } else if (isAnotherHero) {
    // Ends an effect that was started for the previous hero. When the same hero is filled in
    // again, it may play on.
    slot.StopArtifactUnlock();
  }
}
void HeroInfoPanelEquipmentPage::OnEquipSlotClicked(EquipSlotCtrl* slot) {
  if (!herodata) return;
  if (slot->IsForEquip()) return OpenEquip(*slot);
  auto* other = slot->Other();
  if (!other) return;
  if (choosesAtOnce) return other->choose(herodata);
  constexpr int legendary = 3;  // such heroes can still reach the star for an artifact
  // Only an open slot gets past this to `open`.
  if (slot->isLocked)
    return Tip(herodata->heroTmpl->heroQuality == legendary ? "ArtifactLevelUpTo7StarUnlock" : "ArtifactLocked");
  other->open(herodata);
}
void HeroInfoPanelEquipmentPage::OpenEquip(const EquipSlotCtrl& slot) {
  // The panels receive these values to know which actions to offer.
  enum Action { TakeOff, Replace, WhereToGet, PutOn };
  Ptr<EquipDataInfo> none;
  constexpr int equipment = 99999;  // an item that stands for all equipment
  int position = slot.slotPosition;
  auto& usual = StaticDataCenter::GetConstVO()->gear;
  // In the order of the positions, as the index below is position - 1: 1 is the weapon and 4 the
  // shoes. Another position would read outside the array.
  const int pieces[] = {usual.pretermissionWeapon, usual.pretermissionHeadpiece, usual.pretermissionCuirass,
                        usual.pretermissionShoes};
  // The first case that fits wins. With choosesAtOnce but nothing suitable in the bag, a worn
  // piece still opens its details, and only an empty slot leads to where such gear is found.
  if (choosesAtOnce && BagDataCenter::HasEquipmentInBagByType(static_cast<EmEquipPosition>(position)))
    OpenPanel(UIPanelDefine::HeroChooseEquimentPanel, position, slot.equipmentData, herodata, true);
  else if (slot.equipmentData)
    OpenPanel(UIPanelDefine::UIEquipDetailPanel, slot.equipmentData, none, herodata, TakeOff, Replace);
  else if (BagDataCenter::GetEquipsInBagByPos(static_cast<EmEquipPosition>(position)).empty())
    choosesAtOnce ? ShowWhereToGet(ItemKinds::EquipmentAndDebris, pieces[position - 1])
                  : ShowWhereToGet(ItemKinds::NormalItem, equipment);
  else
    OpenPanel(UIPanelDefine::ChooseEquipmentPanel, position, none, herodata, PutOn);
}

void HeroInfoPanelEquipmentPage::SetData(const Ptr<HeroData>& hero) {
  // Must be read before `herodata` is replaced, since HeroKey still gives the previous hero here,
  // or 0 if there was none.
  bool isAnotherHero = HeroKey() != hero->heroServerData->key;
  herodata = hero;
  for (auto* slot : Owner().AllBelow<EquipSlotCtrl>()) Fill(*slot, isAnotherHero);
  // The list can hold null entries, which don't count as pieces.
  equipCount = static_cast<int>(std::ranges::count_if(BagDataCenter::GetEquipsOnHero(hero->heroServerData->key),
                                                      [](auto& piece) { return piece != nullptr; }));
  // Every registered place is asked, but an artifact has another itemType and isn't counted.
  ornamentCount = static_cast<int>(std::ranges::count_if(
      EquipSlotCtrl::Others(), [&](auto& place) { return place.second.WornBy(*hero).info.itemType == ItemKinds::ornaments; }));
  if (takeOffBtn) takeOffBtn->SetActive(!hidesTakeOff || Main::myIcon == 1);
  if (!masterBtn) return;
  // Uses the counts taken just above: four pieces of equipment or two ornaments are enough.
  masterBtn->grey = !isEquipmentMasterEnabled();
  // This runs at each refresh, so the old animation is ended before a new one may start. It also
  // ends when the master is no longer available.
  UIAnimCenter::StopAnim(masterBtn.Get());
  if (isEquipmentMasterEnabled())
    UIAnimCenter::StartAnim(masterBtn.Get(), &masterBtn->Owner(), glm::vec3(1), glm::vec3(1), CurveMethod::Scale_Breath, 2, {},
                            true);
}
void HeroInfoPanelEquipmentPage::PlayHeroEquipmentChangeEffect(const HeroAttributeBean& before, const HeroAttributeBean& after) {
  auto worth = [](auto& hero) { return std::tuple(hero.fightPower, hero.attack, hero.hp, hero.magicResistance, hero.armor); };
  // Compares five values at once. A swap that leaves all of them equal plays nothing.
  if (!equipmentChangeEffect || worth(before) == worth(after)) return;
  equipmentChangeEffect->Stop();
  equipmentChangeEffect->Play();
}
void HeroInfoPanelEquipmentPage::OnOneKeyPutOnBtnClicked() {
  if (!herodata) return;
  // Called before the request is sent, while the record still describes the hero in the old gear.
  // A refusal calls EquipmentStays.
  HeroDataCenter::EquipmentWillChange(*herodata->heroServerData);
  EquipCGMessage::CG_QuickDress_Equip(herodata->heroServerData->key).IfRefused(HeroDataCenter::EquipmentStays);
}
// Each kind of gear is taken off by a request of its own, and the hero changes with each answer. The player sees the sum.
static Routine TakeAllOff(Ptr<HeroData> hero) {
  using namespace HeroDataCenter;
  // Holds the old record across the waits. An update puts another record into the hero, so
  // comparing the pointers later tells whether one has come.
  auto before = hero->heroServerData;
  // Worked out before the first wait, while the gear is still on.
  int towerBefore = GetHeroTDAttack(*before, false);
  auto takingOff = BagDataCenter::TakeOffEquipsInHero(before->key);
  bool anyGoes = false;
  for (auto& one : takingOff) {
    // Waits for each answer in turn, even after a refusal, so that the comparison below covers all
    // of them.
    bool goes = co_await one;
    anyGoes |= goes;
  }
  // The key must still lead to this very object, otherwise the result belongs to a hero that is no
  // longer in use.
  if (GetHeroDataByHeroKey(before->key) != hero) co_return;  // the player has left
  if (hero->heroServerData != before) {
    ShowEquipmentChange(*before, *hero->heroServerData, towerBefore);
  } else if (anyGoes) {  // the server tells of the hero later
    // OnHeroChanged finds this mark when the new record arrives, shows the change and clears it.
    // If nothing was taken off, no mark is left, as it would turn a later, unrelated change into a
    // change of gear.
    heroes->equipmentChangedHeroKey = before->key;
    heroes->equipmentChangedHeroTDAtk = towerBefore;
  }
}
void HeroInfoPanelEquipmentPage::OnOneKeyTakeOffBtnClicked() {
  // The routine goes on by itself after its first wait, and this handler returns without the
  // result.
  if (herodata) TakeAllOff(herodata);
}
void HeroInfoPanelEquipmentPage::OnClickEquipmentMaster() {
  if (!herodata) return;
  if (!isEquipmentMasterEnabled()) return Tip("EquipMaster_EquipAllTip");
  // Passes the counts from the last SetData, the same ones that decided whether the button is
  // grey.
  OpenPanel(UIPanelDefine::EquipmentStrengthenMaster, herodata->heroServerData, equipCount, ornamentCount);
}
