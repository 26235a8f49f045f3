#pragma once
#include "engine/hook.h"
#include "staticdata/battle/waves.h"
#include "staticdata/shared/tasks.h"
#include "ui/item_icon.h"
#include "ui/panel.h"
#include "ui/super_grid.h"

// A way to get something, and the button that leads there once it is open.
class MaterialOriginListItem : public UISuperGridCell<ObtainWay> {
 public:
  CHILD(UIImageCtrl, icon);
  CHILD(Label, section);
  CHILD(Label, way);
  CHILD(SceneObject, functionUnopenTip);  // a lock on what is closed,
  CHILD(Label, openCondition);            // and why it is
  CHILD(Button, goToBtn);
  CHILD(Label, instancePlayTimes);  // how often a wave can still be fought today
  void Show() override;
  void OnGoToBtnClicked();

  // How often a wave was fought today, if the server has said so; the campaign installs it.
  static inline Hook<std::optional<int>(const BattleNormalSetVO& wave)> playsToday;

 private:
  void SetLevelInfo();
  std::string panelName;
  int pageId = -1;  // or the campaign's wave; -1: none
};

// Where something can be had. Opened with its id and kind; then, if wanted, whether the player sees how many there are, a quality
// in place of the table's, and the key of another title.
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
  void _OnResume() override { SetData(); }  // the player comes back from there with more
  void _OnClose() override;
  void OnClick() { CloseClick(); }

  // Whether the sign-in has something to give; it installs this.
  static inline Hook<bool()> isSignInShow{[] { return true; }};

 private:
  void SetData();
  int mItemId = 0, mItemType = 0, mItemGrade = 0;
};
