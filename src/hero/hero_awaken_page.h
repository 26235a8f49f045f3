#pragma once
#include "hero/hero_material_chooser.h"
#include "ui/awards.h"

// The way to a hero's awakened form. It takes a step that the hero must have made, and five heroes: some by name, for whom their
// fragments do as well, and some of the hero's own star.
class HeroInfoPanelAwakenPage : public Component {
 public:
  CHILD(Label, qualityDescLabel);
  CHILD(Label, skillDescLabel);
  CHILD(Label, insufficientAdvanceLvTip);
  CHILDREN(ChooseHeroNeedMaterialItem, materialArray, 5);

  void SetData(const Ptr<HeroData>& hero);
  void OnClickMateraialItem(ChooseHeroNeedMaterialItem* item) { item->Choose(*heroData, materialArray, true); }
  void OnAwakenBtnClicked();                 // the server says first what it gives back
  void OnHeroAwakeningRestitutionPanelOk();  // the player agrees
  void OnHelpBtnClicked();

 private:
  std::vector<AwakenConsumeBase> BuildAwakenConsumeList() const;
  bool UsesFragments(size_t place) const;
  bool UsesCard(size_t place) const { return cards_[place] && materialArray[place]->selectedList.empty(); }
  std::array<bool, 5> cards_{};  // where one stands in, unless the player chooses somebody
  Ptr<HeroData> heroData;
  Row<GrowupAwakenVO> row_;
};

// What the player gets back for the heroes that an awakening uses up, and whether to go on. Opened with the rewards.
class HeroAwakeningRestitutionPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, titleLabel);
  CHILD(AwardGridCtrl, itemGrid);
  void _OnOpen(const Args& args) override;
  void OnOkBtnClicked();
  void OnCancelBtnClicked() { CloseClick(); }
};
