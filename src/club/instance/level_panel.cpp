/*
 * Lists the club's battle levels with their rewards and keeps the player's tick locally until the
 * panel closes. Clicking a cell only shows its rewards, while its check box goes through Choose,
 * which tests the rights and conditions and sets chosen_. ShowChoice merges the level known to the
 * server into chosen_, and _OnClose sends the result, at most once for each opening.
 */
#include "club/instance/club_battle_data_center.h"
#include "club/instance/ids.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "staticdata/static_data_center.h"
#include "ui/awards.h"
#include "ui/panel.h"
#include "ui/super_grid.h"

using namespace ClubBattleDataCenter;
using NorvikLocalization::Get;

// One cell's data: the level's static row and whether it is the ticked one. The two openLevel
// fields differ: the one in battle is the highest level id that is open, so with 3 the levels 1 to
// 3 are open, while the one in the row is a club level. Without clubInfo, NeedsHigherClub is false
// and the cell gives the other reason.
struct ClubBattleLevel {
  Row<ClubLevelTemplateVO> row;
  bool isChosen = false;
  bool IsOpen() const { return row->levelID <= battle->openLevel; }
  bool NeedsHigherClub() const { return ClubDataCenter::club->clubInfo && ClubDataCenter::club->clubInfo->lv < row->openLevel; }
};

class ClubSelectedLevelItemCtrl : public UISuperGridCell<ClubBattleLevel> {
 public:
  CHILD(Label, levelNameLable);
  CHILD(Label, openLevel);  // why the level isn't open yet
  CHILD(SceneObject, alreadyOpen);
  CHILD(SceneObject, checkBox);
  CHILD(SceneObject, checkmark);
  void Show() override {
    levelNameLable->SetText(Get(data.row->levelName));
    openLevel->SetText(data.IsOpen()            ? ""
                       : data.NeedsHigherClub() ? Get("CLUB_SELECTEDLEVEL_SHOWLEVEL", data.row->openLevel)
                                                : Get("club_selectedlevel_openlevel_limit_byWave"));
    alreadyOpen->SetActive(data.IsOpen());
    // Members without the right to choose see a box only on the chosen level, so they can tell
    // which one it is.
    checkBox->SetActive(ClubDataCenter::MayI(&JobTemplateVO::chooseCopy) || data.isChosen);
    checkmark->SetActive(data.isChosen);
  }
  void OnClickCheckBox();
};
COMPONENT(ClubSelectedLevelItemCtrl, UISuperGridItemCtrl, OnClickCheckBox);

// Shows the rewards of each level and lets a leader choose the club's next level. The choice is sent when the panel closes.
class UIClubBattleSelectedPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, battlesSuperGrid);
  TEMPLATE(ClubSelectedLevelItemCtrl, levelItem);
  CHILD(AwardGridCtrl, awardAllPass);
  CHILD(AwardGridCtrl, awardWin);
  CHILD(AwardGridCtrl, awardPower);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    // Forgetting what was told before makes ShowChoice take over the club's current level.
    told_ = 0;
    hasTicked_ = false;
    battlesSuperGrid->SetCallBackFunction(this, &UIClubBattleSelectedPanel::OnLevelClicked);
    Follow(EmDataType::CLUB_BATTLE_SEL_LEVEL, &UIClubBattleSelectedPanel::ShowChoice, false);
    ShowChoice();
    auto levels = ClubLevelTemplateVODataCenter::Rows();
    auto chosen = std::ranges::find(levels, chosen_, [](auto* row) { return row->levelID; });
    // When no row has the chosen id, nothing is selected and no rewards are filled in.
    if (chosen == levels.end()) return;
    battlesSuperGrid->SelectItem(static_cast<int>(chosen - levels.begin()));
    ShowLevelAwards(chosen_);
  }
  void _OnClose() override {
    UIPanelCtrlBase::_OnClose();
    int chosen = std::exchange(chosen_, 0);  // the end of the scene closes the panel a second time
    // The right is checked again because the player may have lost it since he ticked the level. A
    // panel that was opened just to look at rewards sends nothing.
    if (chosen == 0 || !hasTicked_ || !ClubDataCenter::MayI(&JobTemplateVO::chooseCopy)) return;
    if (!IsFighting()) return Tip("club_selectedlevel_fighttime_limit");  // the fights have ended since he ticked it
    ClubBattleCGMessage::CG_Club_Level_Info(ClubId(), chosen, true);
  }
  void OnLevelClicked(ClubSelectedLevelItemCtrl* item) {
    battlesSuperGrid->SelectItem(item->nDataIndex, false, false);
    ShowLevelAwards(item->data.row->levelID);
  }
  void ShowLevelAwards(int levelID) {
    auto [power, win, pass] = StaticDataCenter::GetOneLevelRewardData(levelID);
    awardPower->ShowAwards(power);
    awardWin->ShowAwards(win);
    awardAllPass->ShowAwards(pass);
  }
  // Checks the right, then the time, then the level, and stops at the first that fails. Success
  // only moves the tick; the request waits for _OnClose, so the player can change his mind without
  // sending anything.
  void Choose(const ClubBattleLevel& level) {
    if (!ClubDataCenter::MayI(&JobTemplateVO::chooseCopy)) return;
    if (!IsFighting()) return Tip("club_selectedlevel_fighttime_limit");
    if (!level.IsOpen())
      return UIPopTipsManager::PopText(level.NeedsHigherClub() ? Get("club_selectedlevel_openlevel_limit", level.row->openLevel)
                                                               : Get("club_selectedlevel_openlevel_limit_byWave"));
    // level refers to the data of the clicked cell, which ShowBattleList may refill, so its id is
    // read first.
    chosen_ = level.row->levelID;
    hasTicked_ = true;
    ShowBattleList();
  }

 private:
  void ShowChoice() {  // another leader's new choice replaces the player's; other events don't
    // told_ is the level last heard from the server. If it was 2 and is now 3, chosen_ becomes 3;
    // if the next event brings 3 again, a tick the player has since put on 4 stays.
    if (std::exchange(told_, battle->selectLevel) != battle->selectLevel) chosen_ = battle->selectLevel;
    ShowBattleList();
  }
  void ShowBattleList() {
    std::vector<ClubBattleLevel> levels;
    for (auto* row : ClubLevelTemplateVODataCenter::Rows()) levels.push_back({row, row->levelID == chosen_});
    battlesSuperGrid->SetInfoList(levels, levelItem);
  }
  int chosen_ = 0, told_ = 0;
  bool hasTicked_ = false;  // without it, closing the panel sends nothing
};
COMPONENT(UIClubBattleSelectedPanel, UIPanelCtrlBase);
PANEL(UIClubBattleSelectedPanel, UIPanelDefine::ClubFBSelectedLevelPanel);

// Defined down here because it needs the complete panel class.
void ClubSelectedLevelItemCtrl::OnClickCheckBox() { Owner().GetInParents<UIClubBattleSelectedPanel>()->Choose(data); }

// Changes only the rewards on display, not the selected cell or the tick. Does nothing when the
// manager returns no panel.
void ClubBattleDataCenter::ShowOneLevelReward(int levelID) {
  auto* panel = UIPanelManagerLocal::instance->GetPanelCtrl<UIClubBattleSelectedPanel>(UIPanelDefine::ClubFBSelectedLevelPanel);
  if (panel) panel->ShowLevelAwards(levelID);
}
