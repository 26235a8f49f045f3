/*
 * Lists the open activities and opens the screen of the one that is clicked. UIActivity filters
 * the static table when it opens, gives the rows to the grid, and ties the guide's mount points to
 * the resulting cells. Each cell draws its own row and registers its red dot. The filter runs only
 * at opening, so a race that starts later appears the next time.
 */
#include "city/lit_buttons.h"
#include "commerce/activity/operation_activity_data_center.h"
#include "core/localization.h"
#include "guidance/guide/mount_point.h"
#include "staticdata/commerce/activities.h"
#include "ui/ids.h"
#include "ui/images.h"
#include "ui/panel.h"
#include "ui/panel_gate.h"
#include "ui/red_dots.h"
#include "ui/super_grid.h"

using NorvikLocalization::Get;

class UIActivityItemDetail : public UISuperGridCell<Row<ActivityTemplateVO>> {
 public:
  CHILD(UIImageCtrl, bgImage);
  CHILD(Label, nameLabel);
  CHILD(Label, promptLabel);
  CHILD(UIRedPointServer, redPoint);
  void Show() override {
    bgImage->SetImage(data->pictureId);
    nameLabel->SetText(Get(data->nameId));
    promptLabel->SetText(Get(data->name));
    // The old registration ends before the key changes, and the dot starts hidden. It is
    // registered again only while the main screen's red dot for activities is active.
    redPoint->UnRegister();
    redPoint->redPointImage->SetActive(false);
    redPoint->eventkey = data->redPoint;
    redPoint->panelName = UIPanelDefine::ActivityPanel;
    if (RedPointManager::IsMainUIPanelRedPointActive_Activity()) redPoint->Register();
  }
};
COMPONENT(UIActivityItemDetail, UISuperGridItemCtrl);

// The activities that are always there, each with a screen of its own.
class UIActivity : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, grid);
  TEMPLATE(UIActivityItemDetail, itemPerfab);
  // Where the guide can point: the first, the second and the fourth entry.
  CHILD(GuideMountPointCtrl, signInMountPoint);
  CHILD(GuideMountPointCtrl, worshipMountPoint);
  CHILD(GuideMountPointCtrl, bettingMountPoint);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    grid->SetCallBackFunction(this, &UIActivity::OnActivityItemClick);
    std::vector<Row<ActivityTemplateVO>> entries;
    for (auto* row : ActivityTemplateVODataCenter::Rows())
      if (ActivityTemplateVOExpand::IsFunctionOpen(*row) && IsRunning(row->functionId)) entries.push_back(row);
    grid->SetInfoList(entries, itemPerfab);
    // The cells are looked up by their index in the list, so this must follow SetInfoList.
    Place(*signInMountPoint, 0);
    Place(*worshipMountPoint, 1);
    Place(*bettingMountPoint, 3);
  }
  void OnActivityItemClick(UIActivityItemDetail* item) { OpenPanel(item->data->jumpStr); }

 private:
  void Place(GuideMountPointCtrl& point, int entry) {
    point.bindOjbect = grid->GetItemObjectByDataIndex(entry);
    // Without a cell at that index the mount point is switched off, so the guide has no empty
    // place to point at.
    point.Owner().SetActive(static_cast<bool>(point.bindOjbect));
  }
  static bool IsRunning(int function) {  // races are listed only while they run
    constexpr int levelRace = 146, powerRace = 147;
    using namespace ActivityTypes;
    // Any function that isn't one of the two races counts as running.
    return function == levelRace   ? OperationActivityDataCenter::IsActivityOpen(RANK_LEVEL)
           : function == powerRace ? OperationActivityDataCenter::IsActivityOpen(RANK_POWER)
                                   : true;
  }
};
COMPONENT(UIActivity, UIPanelCtrlBase, OnActivityItemClick);
PANEL(UIActivity, UIPanelDefine::ActivityPanel);
BELONGS_TO(UIPanelDefine::ActivityPanel, Functions::Activity);
