#pragma once
#include "engine/routine.h"
#include "gear/ornament/ornament_growth_page.h"
#include "ui/particle_effects.h"
#include "ui/price.h"
#include "ui/progress.h"
#include "ui/super_grid.h"

// A place for an ornament that another one will learn from. An empty one opens the list of those that could serve.
class UIOrnamentStrengthItem : public Component {
 public:
  CHILD(UIIconCtrl, suipianImg);
  CHILD(Label, lblEnhanceLev);
  CHILD(Label, lblStarLev);
  CHILD(SceneObject, addSuiPianImg);
  CHILD(SceneObject, deleteSuiPianImg);
  CHILD(UIParticleEffect, strengthEffect);
  CHILD(UIImageCtrl, moveImg);  // the picture that flies to the ornament; it carries an effect of its own
  Ptr<OrnamentDataInfo> ornamentData;

  void SetBaseData(Ptr<OrnamentDataInfo> ornament);  // or none
  void PlayItemStrengthEffect(SceneObject& target);
  void OnDeleteClick();

 private:
  Routine PlayItemStrengthAnimation(Handle<SceneObject> target);
  Routine flight_;
};

struct OrnamentStrengthChooseItemData {
  Ptr<OrnamentDataInfo> data;
  bool have = false;  // whether it is chosen as material
};
class UIOrnamentStrengthChooseItem : public UISuperGridCell<OrnamentStrengthChooseItemData> {
 public:
  CHILD(UIIconCtrl, iconctrl);
  CHILD(Label, lblName);
  CHILD(Label, lblEnhanceLev);
  CHILD(Label, lblStarLev);
  CHILD(Label, lblExp);
  CHILD(SceneObject, toggle);
  void Show() override;
};

// Lies over the page: what an ornament could learn from, with marks on what is chosen.
class UIOrnamentStrengthChooseListPanel : public Component {
 public:
  static constexpr int most = 5;  // at once
  CHILD(UISuperGrid, grid);
  TEMPLATE(UIOrnamentStrengthChooseItem, chooseItem);
  CHILD(Label, lblNoMaterial);
  CHILD(Label, lblChoosedExp);
  Callback<std::vector<int64_t>> choosedItemEvent;  // OK: the choice as it is now

  void Open(int64_t target, std::vector<int64_t> chosen);
  void Close() { Owner().SetActive(false); }
  void UpdateGridUI(bool fromTheStart = false);
  void CalculateChoosedItemCount(UIOrnamentStrengthChooseItem* item);
  void OnBtnOKClicked();
  void OnBtnCancelClicked() { Close(); }

 private:
  void ShowExp();
  int64_t target_ = 0;
  std::vector<int64_t> chosen_;
  std::vector<OrnamentStrengthChooseItemData> list_;
};

// Other ornaments raise one by levels; what they teach is paid in silver too.
class OrnamentStrengthPanel : public OrnamentGrowthPage {
 public:
  CHILD(Label, lbltOrnamentLev);   // over the limit
  CHILD(Label, lblOrnamentLevTo);  // levels that it will gain
  CHILD(Label, lblOrnamentExp);
  CHILD(ProgressBar, expSlider);
  CHILD(ProgressBar, expSliderTo);
  CHILDREN(EquipAttributeCtrl, property, 3);
  CHILDREN(UIOrnamentStrengthItem, useItems, UIOrnamentStrengthChooseListPanel::most);
  CHILD(PriceCtrl, lblConsumeYinLiang);
  CHILD(Button, btnQiangHua);
  CHILD(Button, btnOneKeyAddMaterial);
  CHILD(UIParticleEffect, strengthEffect);
  CHILD(UIOrnamentStrengthChooseListPanel, ornamentListPanel);

  void OnOpenOrnamentListClicked();
  void OnDeleteOrnamentClicked(UIOrnamentStrengthItem* item);
  void OnAutoAddClicked();  // chooses the ornaments that are good for nothing but material
  void OnQiangHuaClicked();
  void SetStrengthOrnaments(std::vector<int64_t> chosen);

 private:
  void Opened() override;
  void ShowOrnament(const OrnamentsInfo& told, const OrnamentsTemplateVO& kind) override;
  bool IsAtLimit() const;  // the player is told
  int TotalMoney() const;  // and as much experience
  Routine Strengthen();
  std::vector<int64_t> chosen_;
  Routine strengthening_;
};
