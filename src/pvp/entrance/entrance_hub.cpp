// The halls that lead to the competitive modes: one for modes against the game, one for modes against other players.
#include "core/localization.h"
#include "core/notices.h"
#include "core/player_prefer_entries.h"
#include "core/text.h"
#include "player/function_switches.h"
#include "player/functions.h"
#include "player/go_to.h"
#include "pve/dice_tower/ids.h"
#include "pve/elegy/elegy_messages.h"
#include "pve/elegy/ids.h"
#include "pve/elite/ids.h"
#include "pve/tower/ids.h"
#include "pvp/entrance/ids.h"
#include "pvp/ids.h"
#include "scene/game_state.h"
#include "scene/ids.h"
#include "staticdata/shared/functions.h"
#include "staticdata/world/entrances.h"
#include "ui/buttons.h"
#include "ui/ids.h"
#include "ui/images.h"
#include "ui/panel.h"
#include "ui/particle_effects.h"
#include "ui/red_dots.h"
#include "ui/super_grid.h"

using NorvikLocalization::Get;

namespace {
// An entrance with this id is listed in each hall, stands last in the grid and answers a click
// with its own text instead of opening a mode.
constexpr int comingSoon = 999;  // id of the entrance that only announces more modes

// The common form of a row from either entrance table. Both panels below turn their rows into it,
// so the cell and the hub don't depend on which table the data came from.
struct Entrance {
  // The id is compared with comingSoon and nothing else. The function decides whether the entrance
  // is open, which red dot it has and where a click leads.
  int id = 0, function = 0;
  std::array<EntranceLayer, 3> layers;
  TextKey name, about;
  bool tellsLevel = false;  // whether a closed entrance also tells the level that opens it
};

// Shows an entrance in one of three states: open with a button, closed with a lock and grey
// pictures, or an announcement without a button. Show sets each part in both directions, so
// nothing of an earlier entrance stays when the cell gets other data.
class UICompetitiveEntranceItem : public UISuperGridCell<Entrance> {
 public:
  CHILDREN(UITextureCtrl, layers, 3);
  CHILDREN(UIParticleEffect, effects, 3);
  CHILD(Label, nameLabel);
  CHILD(Label, descLabel);
  CHILD(SceneObject, btnEnter);
  CHILD(SceneObject, lockObj);
  CHILD(Label, unlockLbl);
  CHILD(UIRedPointServer, redPoint);

  void Show() override {
    bool isOpen = RoleDataCenter::IsFunctionOpened(data.function), isMode = data.id != comingSoon;
    for (size_t i = 0; i < layers.size(); ++i) {
      auto& layer = data.layers[i];
      // A layer without a picture is hidden, so an entrance may use fewer than three.
      layers[i]->Owner().SetActive(layer.picture > 0);
      if (layer.picture > 0) layers[i]->SetTexture(layer.picture);
      layers[i]->grey = !isOpen;
      // The old effect is cleared before the name changes. A closed entrance gets the new name
      // too, but doesn't play it.
      effects[i]->Clear();
      effects[i]->uiEffectName = layer.effect;
      if (isOpen && !layer.effect.empty()) effects[i]->PlayLoop();
    }
    nameLabel->SetText(Get(data.name));
    descLabel->SetText(Get(data.about));
    // Looked up for closed entrances only. A null here therefore means open or without a row, and
    // in both cases the description set above stays.
    auto function = isOpen ? nullptr : NewFunctionTemplateVODataCenter::GetTemplateVO(data.function);
    unlockLbl->SetText(function && data.tellsLevel ? Get(function->clickTips) : "");
    if (function) {
      // The text's key ends in the function's number, so function 12 would read
      // ActivityCopyOpendate12. If the entrance tells its level, the text is a pattern that openLv
      // is put into; otherwise it is shown as it is.
      auto closed = Get(Str("ActivityCopyOpendate", data.function));
      descLabel->SetText(data.tellsLevel ? MUtils::Format(closed, function->openLv) : closed);
    }
    // The button needs both conditions, the lock just the first. An announcement whose function is
    // open thus shows neither.
    btnEnter->SetActive(isOpen && isMode);
    lockObj->SetActive(!isOpen);
    using namespace Functions;
    // The event that lights the red dot of each function. A mode that isn't listed here gets no
    // dot, so a new mode with a reward to collect needs an entry.
    static const std::map<int, const char*> dots = {
        {Arena, "PvpHaveStrongHero"},         {OrnamentGrab, "OrnementCanComposite"}, {DailyInstance, "DailyInstance"},
        {TeamFighting, "TeamFightingReward"}, {LadderMatch, "LadderMatchReward"},     {EliteCopyNew, "EliteInstanceHasTili"},
        {Mineral, "MineralBuilding"},         {LostBattleHymn, "LostBattleHymn"},     {ClimbTower, "ClimbTowerHaveReward"}};
    auto key = dots.find(data.function);
    // The dot has to leave its old event while eventkey still holds that key, so this comes before
    // the new key is set. The image is hidden in between, because the state of the old entrance
    // says nothing about the new one.
    redPoint->UnRegister();
    redPoint->redPointImage->SetActive(false);
    redPoint->eventkey = isOpen && key != dots.end() ? key->second : "";
    redPoint->Register();
  }
};
COMPONENT(UICompetitiveEntranceItem, UISuperGridItemCtrl);

// Opened with the hall's number.
class EntranceHub : public UIPanelCtrlBase {
 public:
  CHILD(Label, titleLbl);
  CHILD(UISuperGrid, grid);
  TEMPLATE(UICompetitiveEntranceItem, itemPerfab);

  // Collects the hall's entrances anew at each opening, so a function that was switched on or off
  // since the last visit is taken into account.
  void _OnOpen(const Args& args) override {
    constexpr int halls = 4;
    UIPanelCtrlBase::_OnOpen(args);
    int hall = args.empty() ? 1 : args.Get<int>(0);
    // Titles exist for the numbers 1 to 4. Any other number takes the title of hall 1, so 6 gives
    // CompetiveEntrance1.
    titleLbl->SetText(Get(Str("CompetiveEntrance", hall >= 1 && hall <= halls ? hall : 1)));
    std::vector<Entrance> shown;
    // An entrance that is switched off by the GM disappears altogether, whereas one that the
    // player hasn't reached yet stays in the grid with its lock.
    for (auto& entrance : Entrances(hall))
      if (!FunctionOpenMgr::CheckFunctionOffByGM(entrance.function)) shown.push_back(entrance);
    // Moves the announcement to the end and keeps the table's order for the rest: the ids 3, 999,
    // 1 become 3, 1, 999.
    std::ranges::stable_partition(shown, [](auto& entrance) { return entrance.id != comingSoon; });
    grid->SetInfoList(shown, itemPerfab, false, true);
    grid->SetCallBackFunction(this, &EntranceHub::OnEntranceClicked);
  }
  // The announcement is handled first, so its function is not checked here. For the others the
  // function is checked again at the click, not taken from what the cell showed.
  void OnEntranceClicked(UICompetitiveEntranceItem* item) {
    auto& entrance = item->data;
    if (entrance.id == comingSoon) return Tip(entrance.about);
    if (RoleDataCenter::IsFunctionOpenedAndShowTips(entrance.function)) Enter(entrance.function);
  }

 protected:
  // Supplies all entrances of a hall in the order of display, the announcement included. Filtering
  // and moving the announcement are left to _OnOpen.
  virtual std::vector<Entrance> Entrances(int hall) = 0;

 private:
  // Expects that the caller has checked that the function is open. Modes that need more than a
  // plain opening are handled in the switch and return there; the rest are looked up in the table.
  // A function found in neither does nothing.
  void Enter(int function) {
    using namespace Functions;
    static const std::map<int, const char*> panels = {{OrnamentGrab, UIPanelDefine::UIOrnamentPickPanel},
                                                      {DailyInstance, UIPanelDefine::DailyInstance},
                                                      {WorldBoss, UIPanelDefine::WorldBossUIPanel},
                                                      {GrabMineral, UIPanelDefine::GrabMinePanle},
                                                      {TeamFighting, UIPanelDefine::TeamFightingMainPanel},
                                                      {EliteCopyNew, UIPanelDefine::EliteCopyPanel},
                                                      {ArenaNew, UIPanelDefine::ArenaPanelNew},
                                                      {ClimbTower, UIPanelDefine::UIClimbTowerPanel}};
    switch (function) {
      case Arena:
        FollowLead(UIPanelDefine::ArenaPanel);
        return;
      case InfiniteTower:
        FollowLead(UIPanelDefine::InfiniteTowerPanel);
        return;
      case LeiTaiSai:
        FollowLead(UIPanelDefine::CompetitionPanel);
        return;
      case WarHighest:
        // This mode begins with a scene of its own, not with a panel over the hall.
        return Main::StartWarHighestBattleScene();
      case LadderMatch:
        // The one mode here that looks at the result of FollowLead: if it is false, the player
        // gets a tip instead of a click without effect.
        if (!FollowLead(UIPanelDefine::LabberMatchPanel)) Tip("LadderMatch_DontOpen");
        return;
      case LostBattleHymn:
        // The panel is opened before the request goes out, so it is already there when the answer
        // comes.
        OpenPanel(UIPanelDefine::UILostBattleHymnPanel);
        ElegyCGMessage::CG_Request_Elegy(ElegyCGMessage::Enter, 0);
        return;
      case Mineral:
        OpenPanel(KnowsMining() ? UIPanelDefine::MineralPanel : UIPanelDefine::MineralHelpPanel);
        return;
    }
    if (auto panel = panels.find(function); panel != panels.end()) OpenPanel(panel->second);
  }
  // Whether the player knows the rules of mining. The first visit shows them.
  static bool KnowsMining() {
    // The flag is read before it is set, so the first call returns false and later ones true. The
    // question thus has a side effect: asking it anywhere else would use up the first visit, and
    // the player would miss the rules.
    bool knows = PlayerPreferEntries::getMineralHelp() != 0;
    if (!knows) PlayerPreferEntries::setMineralHelp();
    return knows;
  }
};

class UICompetitiveEntrancePanel : public EntranceHub {
 protected:
  // These rows have a picture and an icon, which fill the first two layers without effects; the
  // third keeps its defaults. As tellsLevel stays false, a closed entrance shows its text without
  // a level.
  std::vector<Entrance> Entrances(int hall) override {
    std::vector<Entrance> all;
    for (auto* row : CompetiveEntranceTemplateVODataCenter::Rows())
      if (row->type == hall || row->ID == comingSoon)
        all.push_back({row->ID, row->functionId, {{{row->pictureId}, {row->iconId}}}, row->nameId, row->functionDesID});
    return all;
  }
};
COMPONENT(UICompetitiveEntrancePanel, UIPanelCtrlBase);
PANEL(UICompetitiveEntrancePanel, UIPanelDefine::CompetitiveEntranceUIpanel);

class UICompetitivePVPEntrancePanel : public EntranceHub {
 protected:
  // These rows bring three complete layers, and the last value makes a closed entrance tell the
  // level that opens it.
  std::vector<Entrance> Entrances(int hall) override {
    std::vector<Entrance> all;
    for (auto* row : pvpEntranceTemplateVODataCenter::Rows())
      if (row->type == hall || row->ID == comingSoon)
        all.push_back(
            {row->ID, row->functionId, {row->layers[0], row->layers[1], row->layers[2]}, row->nameId, row->functionDesID, true});
    return all;
  }
};
COMPONENT(UICompetitivePVPEntrancePanel, UIPanelCtrlBase);
PANEL(UICompetitivePVPEntrancePanel, UIPanelDefine::PVPEntranceUIpanel);
}  // namespace
