/*
 * Shows which heroes recruiting can bring. OnTabSelected picks the rows for one tab, sorts them
 * and fills the grid, whose cells open the attributes of a hero when touched. A second panel,
 * opened from the first, presents sample heroes taken from the constants.
 */
#include "core/localization.h"
#include "hero/hero_portrait.h"
#include "hero/recruit/ids.h"
#include "scene/guide_event.h"
#include "staticdata/commerce/recruit.h"
#include "staticdata/static_data_center.h"
#include "ui/ids.h"
#include "ui/panel.h"
#include "ui/super_grid.h"
#include "ui/tabs.h"

class UIRecruitResultItem : public UISuperGridCell<Row<HeroTemplateVO>> {
 public:
  CHILD(HeroPortraitCtrl, portrait);
  void Show() override { portrait->SetPortrait(data, nullptr); }
};
COMPONENT(UIRecruitResultItem, UISuperGridItemCtrl);

// Used both to open the panel and to register it, so the two can't drift apart.
constexpr const char* gradePanel = "City/RecruitHeroGradePanel";

// The heroes that can be recruited, with a tab for each kind of recruiting. Opened with a number above 0 it leads to the grades
// too.
class UIRecruitPreviewPanel : public UIPanelCtrlBase {
 public:
  CHILD(UITabCtrl, tabs);
  CHILD(UISuperGrid, heroGrid);
  TEMPLATE(UIRecruitResultItem, heroCell);
  CHILD(SceneObject, greenRankGo);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    // The recruit panel opens this with 0, which hides the way to the grades.
    greenRankGo->SetActive(args.Get<int>(0) > 0);
    heroGrid->SetCallBackFunction(this, &UIRecruitPreviewPanel::OnHeroClick);
    tabs->SelectTab(0);
  }
  void OnTabSelected(int index) {
    std::vector<Row<HeroTemplateVO>> heroes;
    // Tabs count from 0 and recruit types from 1, so tab 0 takes the rows of type 1. Rows whose
    // hero isn't in the hero table are left out.
    for (auto* row : RecruityPreviewTemplateVODataCenter::Rows())
      if (row->recruitType == index + 1)
        if (auto hero = HeroTemplateVODataCenter::GetTemplateVO(row->heroId, true)) heroes.push_back(hero);
    // Supporters come first, and within one type the highest ids.
    auto place = [](auto& hero) {
      // Indexed by the last digit of heroType; a higher rank comes earlier. Type 12 ends in 2 and
      // gets rank 4, the highest, while digits from 5 up get 0 and go last together with digit 0.
      constexpr int ranks[] = {0, 3, 4, 2, 1};
      int type = hero->heroType % 10;
      return std::pair(type < std::ssize(ranks) ? ranks[type] : 0, hero->heroID);
    };
    // Pairs compare by rank and then by id, so (4, 100) precedes (3, 900), which precedes (3,
    // 200).
    std::sort(heroes.begin(), heroes.end(), [&](auto& a, auto& b) { return place(a) > place(b); });
    heroGrid->SetInfoList(heroes, heroCell, false, true);
  }
  void OnHeroClick(UIRecruitResultItem* cell) { OpenPanel(UIPanelDefine::HeroAttributePanel, 1, cell->data->heroID); }
  void OnGradesClick() { OpenPanel(gradePanel); }
};
COMPONENT(UIRecruitPreviewPanel, UIPanelCtrlBase, OnTabSelected, OnGradesClick);
PANEL(UIRecruitPreviewPanel, UIPanelDefine::RecruitPreviewPanel);

// One hero for each grade that recruits can have.
class UIRecruitHeroGradePanel : public UIPanelCtrlBase {
 public:
  CHILDREN(HeroPortraitCtrl, heroes, 4);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    auto& of = StaticDataCenter::GetConstVO()->hero;
    // The order matches the places in the panel, and the number of ids must cover the four
    // children, since the loop runs over those.
    int ids[] = {of.greenHeroID, of.blueHeroID, of.purpleHeroID1, of.purpleHeroID2};
    for (size_t i = 0; i < heroes.size(); ++i) {
      auto row = HeroTemplateVODataCenter::GetTemplateVO(ids[i], true);
      // A hero missing from the table hides its place, so no old or empty portrait is left there.
      heroes[i]->Owner().SetActive(static_cast<bool>(row));
      if (row) heroes[i]->SetPortrait(row, nullptr);
    }
  }
  void OnClick() {
    CloseClick();
    TellGuide(EmGuideEvent::ClosePanelViaClickScreenBlank);
  }
};
COMPONENT(UIRecruitHeroGradePanel, UIPanelCtrlBase, OnClick);
PANEL(UIRecruitHeroGradePanel, gradePanel);
