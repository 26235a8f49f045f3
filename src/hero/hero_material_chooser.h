#pragma once
#include "hero/hero_growth.h"
#include "hero/hero_portrait.h"
#include "ui/panel.h"
#include "ui/super_grid.h"

// One material of a recipe, and the heroes that the player has chosen for it.
class ChooseHeroNeedMaterialItem : public Component {
 public:
  CHILD(UIImageCtrl, iconSprite);
  CHILD(Label, numText);
  CHILD(Sprite, materialType);  // the camp
  CHILD(HeroStarQualityCtrl, materialStar);
  void SetInfo(const HeroMaterial& material);
  void RefreshInfo(std::vector<int64_t> keys);
  // Opens the choice of heroes for this material. `main`, who gets the star, and heroes chosen for other materials aren't
  // offered.
  void Choose(const HeroData& main, std::span<const Handle<ChooseHeroNeedMaterialItem>> all);
  bool MissesOne() const;  // a chosen hero is gone, or has changed and no longer fits
  void OnClick() { CallAbove(*this, "OnClickMateraialItem", Store(this)); }
  bool IsFull() const { return std::ssize(selectedList) == std::max(material.heroNum, 0); }

  SETTING(int, index, 0);  // of the slot; the first slot lists the highest levels first, the others the lowest
  HeroMaterial material;
  std::vector<int64_t> selectedList;

 private:
  void SetGrey(bool grey);
};

struct SelectHeroMaterialData {
  HeroMaterial material;
  std::vector<int64_t> selectedHeroKey, filterHeroKey;  // filterHeroKey: heroes that aren't offered
  std::function<void(std::vector<int64_t> keys)> action;
  int itemIndex = 0;
};

class SelectHeroMaterialItem : public UISuperGridCell<Ptr<HeroData>> {
 public:
  CHILD(HeroPortraitCtrl, portrait);
  CHILD(SceneObject, exploringMark);  // marks a hero who is away in a dispatch room
  void Show() override;
  void SetSelectedState(bool) override {}  // any number may be chosen, and stays so while the list scrolls
};

// The player chooses heroes to be used up. Opened with SelectHeroMaterialData.
class SelectHeroMaterialUI : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, heroGrid);
  TEMPLATE(SelectHeroMaterialItem, heroCell);
  CHILD(SceneObject, emptyObj);
  CHILD(Label, numText);
  void _OnOpen(const Args& args) override;
  void OnClickHero(SelectHeroMaterialItem* item);
  void OnClickSureBtn();
  bool IsChosen(int64_t key) const;

 private:
  void Refresh() { Fill(false); }
  void Fill(bool fromTheStart);
  void ShowNumber();
  SelectHeroMaterialData data_;
};
