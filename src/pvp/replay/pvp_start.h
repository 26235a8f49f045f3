#pragma once
#include "battle/duel/pvp_data_center.h"
#include "hero/hero_portrait.h"
#include "player/pet_icon.h"
#include "ui/panel.h"
#include "ui/super_grid.h"

struct BattlefailurePvpTemplateVO;

// One side of PvpPanelStart.
class PvpPanelStartInfo : public Component {
 public:
  CHILD(Label, labelName);
  CHILD(Label, labelLevel);
  CHILD(Label, labelFightCap);
  CHILD(SceneObject, goFirst);  // shown for the stronger side, which begins
  CHILD(BeastIconCtrl, beastCtrl);
  CHILD(SceneObject, gridCtrl);
  TEMPLATE(HeroPortraitCtrl, itemPrefab);
  void Init(const PvpPlayerInfo& info, bool showFirst);

 private:
  std::vector<Handle<HeroPortraitCtrl>> heroCtrls_;
};

// The screen before a duel that shows both sides. It covers the loading of the scene, then lets the heroes in.
class PvpPanelStart : public UIPanelCtrlBase {
 public:
  CHILD(SceneObject, goVS);
  CHILD(PvpPanelStartInfo, leftInfo);
  CHILD(PvpPanelStartInfo, rightInfo);
  void _OnOpen(const Args& args) override;
  void CloseClick() override {}  // closes by itself
  void Step() override;

 private:
  float vsTimer_ = 0;
  bool isRunning_ = false;
};

// A player, and whether he has won.
class PvpVSRoleInfoCtrl : public Component {
 public:
  CHILD(Label, labelName);
  CHILD(Label, labelLevel);
  CHILD(UIImageCtrl, spriteHead);
  CHILD(Label, labelFightCap);
  CHILD(SceneObject, objWinMark);
  void SetData(const PvpPlayerInfo& info, bool isWin);
};
class PvpVSInfoCtrl : public Component {
 public:
  CHILD(PvpVSRoleInfoCtrl, meInfo);
  CHILD(PvpVSRoleInfoCtrl, otherInfo);
  void SetData(bool isMeWin);
};

// A hint: a picture with up to two speech bubbles in it.
class PvpPanel_BeforTipCtrl : public Component {
 public:
  CHILD(UITextureCtrl, image);
  CHILD(Label, title);
  CHILDREN(Sprite, bubbles, 2);
  CHILDREN(Label, desLab, 2);
  void SetInfo(const BattlefailurePvpTemplateVO& hint);
};
// Hints before a duel, which waits for them. Opened with their ids.
class PvpPanel_BeforTip : public UIPanelCtrlBase {
 public:
  CHILD(PvpPanel_BeforTipCtrl, page);
  CHILD(SceneObject, nextBtn);
  CHILD(SceneObject, prevBtn);
  void _OnOpen(const Args& args) override;
  void _OnClose() override;
  void OnClickNextBtn() { ViewSelect(index_ + 1); }
  void OnClickPrevBtn() { ViewSelect(index_ + hints_.size() - 1); }

 private:
  void ViewSelect(size_t index);
  std::vector<Row<BattlefailurePvpTemplateVO>> hints_;
  size_t index_ = 0;
};
