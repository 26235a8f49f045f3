#pragma once
#include "engine/routine.h"
#include "gear/ornament/ornament_growth_page.h"
#include "ui/particle_effects.h"
#include "ui/price.h"
#include "ui/progress.h"
#include "ui/super_grid.h"

// A place for an ornament that will be used up as material. Touching an empty place opens the list of materials.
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

  void SetBaseData(Ptr<OrnamentDataInfo> ornament);  // null: empties the place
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

// A list over the page: the ornaments that could be used up as material, with marks on the chosen ones.
class UIOrnamentStrengthChooseListPanel : public Component {
 public:
  static constexpr int most = 5;  // materials at once
  CHILD(UISuperGrid, grid);
  TEMPLATE(UIOrnamentStrengthChooseItem, chooseItem);
  CHILD(Label, lblNoMaterial);
  CHILD(Label, lblChoosedExp);
  Callback<std::vector<int64_t>> choosedItemEvent;  // called with the choice when the player touches OK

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

// Raises an ornament by levels. Other ornaments are used up for it, and the experience that they give costs as much silver.
class OrnamentStrengthPanel : public OrnamentGrowthPage {
 public:
  CHILD(Label, lbltOrnamentLev);   // with the limit: "Lv.3/40"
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
  void OnAutoAddClicked();  // chooses ornaments that only serve as material, and those of low grades
  void OnQiangHuaClicked();
  void SetStrengthOrnaments(std::vector<int64_t> chosen);

 private:
  void Opened() override;
  void ShowOrnament(const OrnamentsInfo& told, const OrnamentsTemplateVO& kind) override;
  bool IsAtLimit() const;  // if so, a notice tells the player
  int TotalMoney() const;  // the experience that the materials give is the same number
  Routine Strengthen();
  std::vector<int64_t> chosen_;
  Routine strengthening_;
};
