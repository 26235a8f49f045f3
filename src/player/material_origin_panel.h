#pragma once
#include "engine/hook.h"
#include "staticdata/battle/waves.h"
#include "staticdata/shared/tasks.h"
#include "ui/item_icon.h"
#include "ui/panel.h"
#include "ui/super_grid.h"

// One source of an item, with a button that leads there if it is open.
class MaterialOriginListItem : public UISuperGridCell<ObtainWay> {
 public:
  CHILD(UIImageCtrl, icon);
  CHILD(Label, section);
  CHILD(Label, way);
  CHILD(SceneObject, functionUnopenTip);  // a lock, shown while the source is closed
  CHILD(Label, openCondition);            // the reason why it is closed
  CHILD(Button, goToBtn);
  CHILD(Label, instancePlayTimes);  // how often the wave can still be fought today
  void Show() override;
  void OnGoToBtnClicked();

  // How often a wave was fought today. Empty: the server hasn't said. The campaign sets it.
  static inline Hook<std::optional<int>(const BattleNormalSetVO& wave)> playsToday;

 private:
  void SetLevelInfo();
  std::string panelName;
  int pageId = -1;  // the panel's page or the campaign's wave; -1: none
};

// Shows where an item can be obtained. Arguments: its id and kind, and optionally whether the owned number shows, a quality that
// replaces the table's, and the key of another title.
class MaterialOriginPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, title);
  CHILD(UIIconCtrl, materialIcon);
  CHILD(Label, materialName);
  CHILD(Label, materialDesc);
  CHILD(Label, materialOwnedCount);
  CHILD(UISuperGrid, ways);
  TEMPLATE(MaterialOriginListItem, wayItem);
  CHILD(SceneObject, emptyObj);

  void _OnOpen(const Args& args) override;
  void _OnResume() override { SetData(); }  // the player may own more now
  void _OnClose() override;
  void OnClick() { CloseClick(); }

  // Whether the player can still sign in today. The sign-in sets it.
  static inline Hook<bool()> isSignInShow{[] { return true; }};

 private:
  void SetData();
  int mItemId = 0, mItemType = 0, mItemGrade = 0;
};
