#pragma once
#include "player/role_records.h"
#include "ui/countdown.h"
#include "ui/images.h"
#include "ui/panel.h"
#include "ui/super_grid.h"

// The portraits that the player owns. Some expire.

struct GC_Update_Head_Msg {
  static constexpr int16_t wireId = 13036;
  int32_t feedback = 0;
  int32_t status = 0;  // 1 and 2: these were added, 3: these were removed
  std::vector<HeadBean> headBeanList;
  Extension extension;
};

namespace RoleDataCenter {
const HeadBean* GetHeadBeadData(int32_t headId);  // null: the player doesn't own it
void AddToHeadDic(int32_t headId, const HeadBean& head);
void RemoveFromHeadDic(int32_t headId);
void OnReceiveHeroHeadIconMsg(const GC_Update_Head_Msg& message);
}  // namespace RoleDataCenter

struct HeroIconData {
  int32_t heroPic = 0;
  bool isRoleHave = false;
  bool isNewGained = false;  // the player hasn't seen it yet
  int64_t endTime = 0;       // server time; 0: it doesn't expire
};
class HeroIconItemCtrl : public UISuperGridCell<HeroIconData> {
 public:
  CHILD(UIImageCtrl, qualityBg);
  CHILD(UIImageCtrl, heroImg);
  CHILD(SceneObject, heroNotHaveImg);
  CHILD(SceneObject, redpoint);
  CHILD(UICountDownTimer, countDownCtrl);
  void Show() override;
};

// Shows all portraits, the owned ones first. A tap selects one.
class UIChangeIconPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, heroListGrid);
  TEMPLATE(HeroIconItemCtrl, heroIcon);
  SETTING(std::string, developersCode, "");  // which of the first three portraits to tap, in order, before the fourth
  void _OnOpen(const Args& args) override;
  void _OnClose() override;
  void OnHeroItemClicked(HeroIconItemCtrl* item);

 private:
  void Refresh();
  bool TurnDeveloper(int position);
  std::string chosen_;         // taps since the last one on the fourth portrait
  std::vector<int64_t> seen_;  // portraits that the player knew before the panel opened
};
