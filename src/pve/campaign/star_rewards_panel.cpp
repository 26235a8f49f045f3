/*
 * Lists the star rewards of the level shown on the map and asks the server for them, one by one or
 * all that are ready together. Refresh turns the level's static rows into StarAwardInfo entries,
 * and the grid draws each through a FbAllStarAwardCtrl. A joint request remembers its ids in ids_,
 * so that the GET_STAR_REWARD event can mark those entries before BATTLE_FIELD_LEVEL_INFO rebuilds
 * the list.
 */
#include "core/localization.h"
#include "core/notices.h"
#include "player/ids.h"
#include "pve/campaign/battle_field_data_center.h"
#include "pve/campaign/ids.h"
#include "pve/ids.h"
#include "pve/levelmap/level_map_view.h"
#include "ui/awards.h"
#include "ui/panel.h"
#include "ui/red_points.h"
#include "ui/super_grid.h"

using namespace BattleFieldDataCenter;

// Reads the campaign's current list, so the answer can be newer than the entries on screen.
static bool IsTaken(int reward) { return std::ranges::count(campaign->starRewardGotIds, reward) > 0; }

// A reward for stars of the shown level.
struct StarAwardInfo {
  // Copied when the list is built; it doesn't follow the campaign until the next Refresh.
  int curStarNum = 0;
  Row<BattleStarRewardTemplateVO> temp;
  bool obtained = false;
  bool IsReached() const { return curStarNum >= temp->chapterGiftSet1; }
  // IsTaken is asked too, because the list is refreshed some frames after the reward was taken.
  bool CanGet() const { return IsReached() && !obtained && !IsTaken(temp->ID); }
};

class FbAllStarAwardCtrl : public UISuperGridCell<StarAwardInfo> {
 public:
  CHILD(AwardGridCtrl, awardGrid);
  CHILD(Label, lblStars);
  CHILD(Label, prograss);        // how many stars are missing
  CHILD(SceneObject, complete);  // shown when the reward was taken
  CHILD(SceneObject, getBtn);
  void Show() override {
    awardGrid->ShowAwards(data.temp->starGift);
    auto& shines = data.temp->Effect;
    // The list of flags and the list of cells may differ in length, so the loop stops at the
    // shorter one. A cell may also have no light.
    for (size_t i = 0; i < std::min(shines.size(), awardGrid->Cells().size()); ++i)
      if (auto& light = awardGrid->Cells()[i]->ImportantEffect) light->SetActive(shines[i] == 1);
    lblStars->SetText(data.temp->chapterGiftSet1);
    prograss->SetText(data.IsReached() ? "" : Str(data.curStarNum, " / ", data.temp->chapterGiftSet1));
    complete->SetActive(data.obtained);
    getBtn->SetActive(data.CanGet());
    // Set in both directions, so a cell that shows another reward later loses the grey again.
    for (auto* sprite : Owner().AllBelow<Sprite>()) sprite->grey = data.obtained;
  }
  void OnObtainClick() {
    // Asked again at the click, since the reward may have been taken after the button was drawn.
    if (data.CanGet()) WarCGMessage::CG_Get_War_Star_Reward({data.temp->ID}, true);
  }
};
COMPONENT(FbAllStarAwardCtrl, UISuperGridItemCtrl, OnObtainClick);

class FbAllStarAwardPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, awardList);
  TEMPLATE(FbAllStarAwardCtrl, cell);
  CHILD(Label, totalStar);
  void _OnOpen(const Args&) override {
    // Ids from an earlier opening must not mark entries of the new list.
    ids_.clear();
    Refresh();
    Follow(EmDataType::GET_STAR_REWARD, &FbAllStarAwardPanel::ObtainAward, false);
    Follow(EmDataType::BATTLE_FIELD_LEVEL_INFO, &FbAllStarAwardPanel::Refresh);
  }
  void OnObtainClick() {
    ids_.clear();
    // Collects afresh what can be taken at this moment. If nothing is ready, a tip is shown and no
    // request is sent.
    for (auto& award : awards_)
      if (award.CanGet()) ids_.push_back(award.temp->ID);
    if (ids_.empty()) return Tip("FB_AwardUIpanel_tips");
    WarCGMessage::CG_Get_War_Star_Reward(ids_, true);
  }

 private:
  void ObtainAward() {  // marks the rewards at once, so that none is asked for twice before the server's list comes
    for (auto& award : awards_) award.obtained |= std::ranges::count(ids_, award.temp->ID) > 0;
  }
  void Refresh() {
    // The level comes from the map's view, so that view has to exist whenever this runs, also when
    // a data event sets it off.
    int level = FbLevelMapView::view->curLevelID, stars = GetNormalStarTotalNumberByLevelID(level);
    totalStar->SetText(Str(stars, " / ", GetNormalLevelTotalStar(level)));
    // The rebuild discards the marks set by ObtainAward; from here on the campaign's own list
    // decides what is taken.
    awards_.clear();
    for (auto& row : RowsBy<&BattleStarRewardTemplateVO::levelID>::All(level)) awards_.push_back({stars, row, IsTaken(row->ID)});
    awardList->SetInfoList(awards_, cell, false, true);
  }
  std::vector<StarAwardInfo> awards_;
  std::vector<int32_t> ids_;  // the rewards that were asked for together
};
COMPONENT(FbAllStarAwardPanel, UIPanelCtrlBase, OnObtainClick);
PANEL(FbAllStarAwardPanel, UIPanelDefine::FbStarAwardPanel);
