#pragma once
#include "hero/hero_advance_panel.h"
#include "hero/hero_material_chooser.h"
#include "hero/hero_refund.h"
#include "hero/lineup/choose_hero_item.h"
#include "net/asked.h"
#include "ui/parts_animation.h"
#include "ui/tabs.h"

namespace HeroDataCenter {
bool CheckHeroIsUnLocked(int heroID);  // the player has had one of its forms
}  // namespace HeroDataCenter

// A line of the handbook: heroes of one quality, the first with its name.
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

// Heroes become others with more stars by a recipe, which uses up some more of them; and the handbook of all heroes that there
// are. Opened with an EnumCompoundPanelFunc.
class HeroCompoundPanel : public UIPanelCtrlBase {
 public:
  enum EnumCompoundPanelFunc { FuncCompound, FuncHandBook };
  CHILD(UITabCtrl, funcTabCtrl);
  CHILD(UITabCtrl, btnTabCtrl);  // all heroes, and those of each camp
  CHILD(HeroPortraitCtrl, heroBigPhoto);
  CHILD(SceneObject, compoundUnSelectShowObj);  // nobody was chosen yet
  CHILD(Label, compoundTitle);                  // tells what the player should choose from the list
  CHILD(UIParticleEffect, compoundEffect);
  CHILD(PartsAnimationCtrl, uiAnimationCtrl);
  CHILD(SceneObject, inputReject);  // nothing can be touched while a hero rises
  CHILD(SceneObject, cannotUpstarObj);
  CHILD(SceneObject, materialItemTable);
  CHILDREN(ChooseHeroNeedMaterialItem, materialItemArray, 4);  // the hero that rises first
  CHILD(SceneObject, sureBtnObj);
  CHILD(SceneObject, infoBtnObj);
  CHILD(SceneObject, compoundPage);
  CHILD(UISuperGrid, heroSuperGrid);
  TEMPLATE(UIChooseHeroItem, heroTempObj);
  SETTING(std::string, compoundSelectMark_MainMaterial, "");  // on the hero who rises,
  SETTING(std::string, compoundSelectMark_Materials, "");     // and on those who are used up for him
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
  ChooseHeroNeedMaterialItem* SlotFor(const HeroTemplateVO& hero) const;  // a place for this hero, rather a free one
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

// What a recipe would make of a hero. Opened with the hero, what it would be, the name of a precious hero among the materials or
// nothing, and what goes on.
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
