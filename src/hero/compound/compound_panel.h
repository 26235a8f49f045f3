#pragma once
#include "hero/hero_advance_panel.h"
#include "hero/hero_material_chooser.h"
#include "hero/hero_refund.h"
#include "hero/lineup/choose_hero_item.h"
#include "net/asked.h"
#include "ui/parts_animation.h"
#include "ui/tabs.h"

namespace HeroDataCenter {
bool CheckHeroIsUnLocked(int heroID);  // the player has owned one of its forms
}  // namespace HeroDataCenter

// A line of the handbook: heroes of one quality. The first line of a quality has its name as title.
struct HeroHandBookLine {
  int quality = 0;
  std::string title;
  std::vector<ItemInfo> heroes;
};
class HeroHandBookItem : public UISuperGridCell<HeroHandBookLine> {
 public:
  CHILD(Label, titleLab);
  CHILDREN(UIChooseHeroItem, heroes, 4);
  void Show() override;
};

// Two pages: one gives a hero a new star by a recipe, which uses up other heroes; the other is the handbook of all heroes. Opened
// with an EnumCompoundPanelFunc.
class HeroCompoundPanel : public UIPanelCtrlBase {
 public:
  enum EnumCompoundPanelFunc { FuncCompound, FuncHandBook };
  CHILD(UITabCtrl, funcTabCtrl);
  CHILD(UITabCtrl, btnTabCtrl);  // all heroes, and those of each camp
  CHILD(HeroPortraitCtrl, heroBigPhoto);
  CHILD(SceneObject, compoundUnSelectShowObj);  // no hero is chosen yet
  CHILD(Label, compoundTitle);                  // tells what the player should choose from the list
  CHILD(UIParticleEffect, compoundEffect);
  CHILD(PartsAnimationCtrl, uiAnimationCtrl);
  CHILD(SceneObject, inputReject);  // blocks touches while a hero gets its star
  CHILD(SceneObject, cannotUpstarObj);
  CHILD(SceneObject, materialItemTable);
  CHILDREN(ChooseHeroNeedMaterialItem, materialItemArray, 4);  // the first is the hero that gets the star
  CHILD(SceneObject, sureBtnObj);
  CHILD(SceneObject, infoBtnObj);
  CHILD(SceneObject, compoundPage);
  CHILD(UISuperGrid, heroSuperGrid);
  TEMPLATE(UIChooseHeroItem, heroTempObj);
  SETTING(std::string, compoundSelectMark_MainMaterial, "");  // marks the hero that gets the star
  SETTING(std::string, compoundSelectMark_Materials, "");     // marks the heroes that are used up
  CHILD(Button, oneKeyCompoundBtn);
  CHILD(SceneObject, handBookPage);
  CHILD(UISuperGrid, handBookGrid);
  TEMPLATE(HeroHandBookItem, handBookTempObj);

  void _OnOpen(const Args& args) override;
  void CloseClick() override;
  void OnTabSelectedFunc(int index);
  void OnTabSelected(int index);
  void OnClickHero(UIChooseHeroItem* item);
  void OnClickHandBook(Button* button);
  void OnClickMateraialItem(ChooseHeroNeedMaterialItem* item);
  void OnClickSureBtn();
  void OnClickHeroAttrBtn();
  void OnEmHelpBtnClicked();
  void OnClickOneKey();
  bool IsShown(int heroId) const { return heroId == shownHeroId; }
  void OnComposeRebackMsg(Ptr<GC_Sys_Reward_Msg> message) { composeRebackMsg.Keep(message); }

 private:
  void SetListDataCompound(bool fromStart = false);
  void SetListDataHandBook();
  void SelectMain(Ptr<HeroData> hero);
  void ToggleMaterial(const HeroData& hero);
  void ShowHero(int heroId);
  ChooseHeroNeedMaterialItem* SlotOf(int64_t heroKey) const;              // the place that holds this hero
  ChooseHeroNeedMaterialItem* SlotFor(const HeroTemplateVO& hero) const;  // a place that takes this hero, a free one if possible
  void AskForPreview();
  void OnReceiveHeroAdvancePreviewData(const Args& args);
  void SendCompoundMsg();
  void OnReceiveHeroCompound(const Args& args);
  Routine Present(Ptr<HeroData> hero);
  void OnShowHeroClose();
  void OnReceiveHeroListChange();

  int curryFunc = FuncCompound, camp = 0;
  Ptr<HeroData> mainHero;
  Row<formulaTemplateVO> recipe;
  int shownHeroId = 0;
  Asked raising_;
  bool resultIsNew = false;  // the player has never had what the recipe makes
  HeroRefund composeRebackMsg;
  Routine presenting_;
};

// Shows what a recipe would make of a hero. Opened with the hero, its record afterwards, the name of a precious hero among the
// materials (or an empty one), and a function to call when the player agrees.
class HeroCompoundShowPanel : public UIPanelCtrlBase {
 public:
  CHILD(HeroComparisonCtrl, comparison);
  CHILD(HeroPortraitCtrl, beforHeroPortrait);
  CHILD(HeroPortraitCtrl, afterHeroPortrait);
  void _OnOpen(const Args& args) override;
  void OnClickSureBtn();

 private:
  void Sure();
  std::string heightHeroName;
  VoidDelegate sureCallBack;
};
