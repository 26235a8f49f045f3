#include "core/localization.h"
#include "core/notices.h"
#include "hero/hero_sheet.h"
#include "hero/lineup/lineup_slot.h"
#include "hero/opponents/ids.h"
#include "hero/opponents/lineup_card.h"
#include "hero/opponents/opponent.h"
#include "net/player_names.h"
#include "player/membership_badge.h"
#include "staticdata/shared/role.h"
#include "staticdata/static_data_center.h"
#include "ui/item_icon.h"
#include "ui/list_items.h"
#include "ui/panel.h"
#include "ui/super_grid.h"

using NorvikLocalization::Get;
using namespace OtherPlayerDataCenter;

namespace {
// Another player's line-up, and what the selected hero is worth and wears.
class FormationOthersPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, playerName);
  CHILD(HeroSheetCtrl, heroAttributeCtrl);
  CHILDREN(UIIconCtrl, worn, 7);
  CHILD(SceneObject, lineUp);
  TEMPLATE(ArenaUpHeroItemCtrl, upHeroItem);
  CHILD(BeastIconCtrl, beastIcon);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    if (!opponent->othersInfo) return Log::Error("others info has not received");
    auto& player = *opponent->othersInfo;
    playerName->markup = false;
    playerName->SetText(SystemDataCenter::CombineClubAndName(player.name, player.clubFlag));
    UIBlueDiamondCtrl::ShowBefore(*playerName, MemberOf(player));
    beastIcon->SetIcon(player.godBeast);
    auto level = PlayerExpTemplateVODataCenter::GetTemplateVO(player.lv);
    int open = level ? level->pvpPlayer : 0;
    auto& keys = opponent->othersFomation;
    ProvideItems(slots_, *lineUp, upHeroItem, static_cast<int>(keys.size()));
    ArenaUpHeroItemCtrl* first = nullptr;
    for (size_t i = 0; i < slots_.size(); ++i) {
      auto& slot = *slots_[i];
      slot.Owner().SetActive(true);
      slot.Init(static_cast<int>(i) + 1, static_cast<int>(i) >= open);
      slot.Select(false);
      if (slot.isLocked) continue;
      slot.SetData(keys[i] != 0 ? GetOthersHeroData(keys[i], false) : nullptr);
      auto shown = std::ranges::find(player.arenaHeroList, keys[i], &ArenaHeroInfo::key);
      if (slot.thisHeroData && shown != player.arenaHeroList.end() && slot.heroPortait->heroStar)
        slot.heroPortait->heroStar->SetStar(shown->traitLv);
      if (slot.thisHeroData && (!first || slot.thisHeroData->heroServerData->heroId == opponent->heroId)) first = &slot;
    }
    selected_ = nullptr;
    heroAttributeCtrl->Owner().SetActive(first);
    if (first) OnHeroUpItemClicked(first);
    Follow(EmDataType::OtherPlayerHeroData, &FormationOthersPanel::ShowHero, false);
  }
  void OnHeroUpItemClicked(ArenaUpHeroItemCtrl* slot) {
    if (!slot->thisHeroData || selected_ == Handle(slot)) return;
    if (selected_) selected_->Select(false);
    selected_ = slot;
    slot->Select(true);
    GetOthersHeroData(slot->thisHeroData->heroServerData->key, true);
    ShowHero();
  }

 private:
  void ShowHero() {
    if (!selected_) return;
    auto& hero = *selected_->thisHeroData->heroServerData;
    heroAttributeCtrl->Show(hero);
    enum { Equipment = 1, Ornament, Artifact };
    static const std::map<int, EItemType> kinds = {
        {Equipment, ItemKinds::EquipmentAndDebris}, {Ornament, ItemKinds::ornaments}, {Artifact, ItemKinds::Artifact}};
    auto* pieces = GetOthersEquipmentOrnamentData(hero.key);
    for (size_t i = 0; i < worn.size(); ++i) {
      bool isWorn = pieces && i < pieces->size() && kinds.contains((*pieces)[i].type);
      worn[i]->Owner().SetActive(isWorn);
      if (isWorn) worn[i]->SetInfo((*pieces)[i].templateId, kinds.at((*pieces)[i].type));
    }
  }
  std::vector<Handle<ArenaUpHeroItemCtrl>> slots_;
  Handle<ArenaUpHeroItemCtrl> selected_;
};
COMPONENT(FormationOthersPanel, UIPanelCtrlBase, OnHeroUpItemClicked);
PANEL(FormationOthersPanel, UIPanelDefine::FormationOthersPanel);

// A player's card with the heroes of one line-up. Opened with the player's ArenaInfo, or with a role key: then the server is
// asked, and its answer opens the panel above.
class UIRoleOwnHeroPanel : public UIPanelCtrlBase {
 public:
  CHILD(LineUpCardCtrl, card);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    if (args.empty()) return Log::Error("there is no parameters");
    if (!args.Has<ArenaInfo>(0)) {
      RequireOtherPlayInfo(args.Get<int64_t>(0));
      return ClosePanel();
    }
    card->Show(args.Get<ArenaInfo>(0));
  }
};
COMPONENT(UIRoleOwnHeroPanel, UIPanelCtrlBase);
PANEL(UIRoleOwnHeroPanel, UIPanelDefine::RankingOwnHeroPanel);
}  // namespace
