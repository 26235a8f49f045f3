/*
 * Offers the pieces, artifacts or ornaments that fit one place of a hero. The position decides
 * which of three builders fills the list, and they turn their records into the same BagEntry, so
 * one grid shows them all. A tap looks the record up and opens its details. The details of
 * equipment and artifacts get a callback that closes this panel, while those of ornaments don't,
 * so the list is refreshed underneath them.
 */
#include "core/localization.h"
#include "gear/artifact/artifact_data_center.h"
#include "gear/equip_detail.h"
#include "gear/ids.h"
#include "gear/ornament/ornament_views.h"
#include "hero/bag/bag_panel.h"
#include "hero/ids.h"

// Lists what a hero could wear in one place. Opened with the place, what the hero wears there now, the hero, and the action that
// the chosen piece's button offers (0: Replace).
class ChooseEquipmentPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, titleLbl);
  CHILD(UISuperGrid, equipsGrid);
  TEMPLATE(UIBagItemDetail, itemTemplate);
  CHILD(SceneObject, noEquipTip);
  CHILD(SceneObject, noArtifactTip);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    if (args.empty()) return CloseClick();
    position = args.Get<EmEquipPosition>(0);
    // The second argument may hold a piece of equipment or an artifact. The pointer that doesn't
    // match becomes null, which also clears what an earlier opening left.
    currentEquip = args.Has<Ptr<EquipDataInfo>>(1) ? args.Get<Ptr<EquipDataInfo>>(1) : nullptr;
    currentArtifact = args.Has<Ptr<ArtifactDataInfo>>(1) ? args.Get<Ptr<ArtifactDataInfo>>(1) : nullptr;
    hero = args.Get<Ptr<HeroData>>(2);
    btnType = args.Get<int>(3);
    titleLbl->SetText(NorvikLocalization::Get(IsForArtifact() ? "ArtifactName" : "ChooseEquipmentPanel_title"));
    equipsGrid->SetCallBackFunction(this, &ChooseEquipmentPanel::OnCellClick);
    // The builders read the position, the worn piece and the hero, so those must be set by now.
    Fill(true);
    if (IsForOrnament())
      Follow(EmDataType::ORNAMENT_IN_SLOT, &ChooseEquipmentPanel::Refresh, false);  // ornaments can be raised from their details
  }
  void OnCellClick(UIBagItemDetail* cell) {
    int64_t key = cell->data.key;
    // The cell holds a key and not the ornament itself, so the record is looked up at the tap.
    if (IsForOrnament()) return OpenDetails(OrnamentDataCenter::GetShiPingByKey(key), hero);
    // An action of 0 or less falls back to Replace; it is passed on for equipment only.
    auto action = btnType > 0 ? btnType : EquipmentDetailPanel::Replace;
    auto args = IsForArtifact() ? Args::Of(ArtifactDataCenter::GetArtifactByKey(key), currentArtifact, hero)
                                : Args::Of(cell->data.Piece(), currentEquip, hero, action);
    // If the opened panel isn't of this type the cast gives null, and no callback is set.
    auto* details = dynamic_cast<UIEquipDetailPanel*>(OpenPanel(UIPanelDefine::UIEquipDetailPanel, args));
    if (details) details->handle = Bound<ChooseEquipmentPanel>(this, &UIPanelCtrlBase::CloseClick);
  }

 private:
  void Refresh() { Fill(false); }
  // A refresh passes false to the grid, an opening passes true; the entries are built anew in both
  // cases.
  void Fill(bool fromTheStart) {
    auto entries = IsForArtifact() ? Artifacts() : IsForOrnament() ? Ornaments() : Pieces();
    equipsGrid->SetInfoList(entries, itemTemplate, false, fromTheStart);
    // An empty list shows one of the two tips, depending on the place, and a filled list hides
    // both.
    noEquipTip->SetActive(entries.empty() && !IsForArtifact());
    noArtifactTip->SetActive(entries.empty() && IsForArtifact());
  }
  bool IsForArtifact() const { return position == EmEquipPosition::SHENQI; }
  // Two places take ornaments; which of them an ornament fits is tested in Ornaments().
  bool IsForOrnament() const { return position == EmEquipPosition::FABAO || position == EmEquipPosition::HUFU; }
  std::vector<BagEntry> Pieces() const {
    auto pieces = BagDataCenter::GetEquipsInBagByPos(position);
    // Pieces of the kind that the hero wears now aren't offered, even if their level is higher.
    std::erase_if(pieces,
                  [&](auto& piece) { return currentEquip && piece->equipBagInfo.equipId == currentEquip->equipBagInfo.equipId; });
    // Higher ids come first, and pieces with equal ids keep the order in which the bag gave them.
    std::stable_sort(pieces.begin(), pieces.end(),
                     [](auto& a, auto& b) { return a->equipBagInfo.equipId > b->equipBagInfo.equipId; });
    std::vector<BagEntry> entries;
    for (auto& piece : pieces) entries.emplace_back(*piece);
    return entries;
  }
  std::vector<BagEntry> Artifacts() const {
    std::vector<BagEntry> entries;
    // The artifacts are looked up by the hero's base id, so without a hero the list stays empty
    // and the artifact tip appears.
    if (!hero) return entries;
    for (auto& artifact : ArtifactDataCenter::GetArtifactListByHeroID(hero->heroTmpl->baseheroID))
      entries.push_back(ArtifactDataCenter::EntryOf(*artifact));
    return entries;
  }
  std::vector<BagEntry> Ornaments() const {
    std::vector<BagEntry> entries;
    // Ornaments already worn are left out, and the rest must be made for exactly this place.
    for (auto& ornament : OrnamentDataCenter::GetShiPingsInBagExcludeExp())
      if (!ornament->IsWorn() && ornament->ornamentsTempVO->equipType == position)
        entries.push_back(OrnamentDataCenter::EntryOf(*ornament));
    return entries;
  }
  EmEquipPosition position{};
  Ptr<EquipDataInfo> currentEquip;
  Ptr<ArtifactDataInfo> currentArtifact;
  Ptr<HeroData> hero;
  int btnType = 0;
};
COMPONENT(ChooseEquipmentPanel, UIPanelCtrlBase, OnCellClick);
PANEL(ChooseEquipmentPanel, UIPanelDefine::ChooseEquipmentPanel);
