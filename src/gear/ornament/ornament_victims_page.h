#pragma once
#include "gear/ornament/ornament_data_center.h"
#include "guidance/guide/mount_point.h"
#include "hero/hero_portrait.h"
#include "player/pet_icon.h"
#include "ui/item_icon.h"
#include "ui/price.h"
#include "ui/super_grid.h"

class VictimsHeroCtrl : public UISuperGridCell<ArenaHeroInfo> {
 public:
  CHILD(HeroPortraitCtrl, portrait);
  void Show() override;
};

// A player or robot who has the wanted chip.
class UIOrnamentPlayerItemCtrl : public UISuperGridCell<RoleInfo> {
 public:
  CHILD(Label, lblName);
  CHILD(Label, lblLevel);
  CHILD(Label, lblFightValue);
  CHILD(Label, lblProbely);  // how likely the player is to win the chip
  CHILD(UIImageCtrl, headIcon);
  CHILD(UISuperGrid, listGrid);  // all heroes of the chosen player
  TEMPLATE(VictimsHeroCtrl, heroIcon);
  CHILD(BeastIconCtrl, beastIcon);
  CHILD(SceneObject, beastLockMark);  // shown when that player has no pet
  CHILD(SceneObject, btnQiangDuo);
  CHILD(SceneObject, btnQiangWuCi);
  void Show() override;
  void OnBtnQiangDuoClicked();
  void OnBtnQiangWuCiClicked();
  void OnHeadClicked();  // shows that player's line-up
  void OnHeroPortraitCtrl(HeroPortraitCtrl*) { OnHeadClicked(); }
  void OnBeastIconClicked();

 private:
  void QiangDuo();
  void QiangWuCi();
  void AskAboutTruce(Callback<> then);
};

// The players from whom one chip could be snatched.
class UIOrnamentPickChoosePlayerPanel : public Component {
 public:
  CHILD(UIIconCtrl, chipIcon);
  CHILD(Label, chipName);
  CHILD(PriceCtrl, lblConsumeJingLi);
  CHILD(UISuperGrid, grid);
  TEMPLATE(UIOrnamentPlayerItemCtrl, playerItem);
  CHILD(Label, lblChangeCD);
  CHILD(GuideMountPointCtrl, grabMountPoint);  // on the button of the first player

  void OnOpen(int chip);
  void UpdateGridUI();
  void OnClose();  // leads back to the chips
  void OnBtnHuanYiPiClicked();
  void Step() override;

 private:
  std::vector<int64_t> victims_;  // the players who are listed
  Countdown changeRest_;
  std::optional<int64_t> shownLeft_;
};
