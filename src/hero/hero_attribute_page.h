#pragma once
#include "hero/hero_sheet.h"
#include "hero/ids.h"
#include "ui/buttons.h"

// A button that calls the operation `holds` of the nearest component above: with true when it is pressed, with false when it is
// released.
class HoldButton : public Component {
 public:
  SETTING(std::string, holds, "");
  void OnPress(bool down) { CallAbove(*this, holds, Store(down)); }
};

// The page with a hero's attributes, on which the hero is raised. Each level costs items and silver. Some levels are steps, which
// a panel shows first. The hero's star limits the level.
class HeroInfoPanelAttributePage : public HeroSheetCtrl {
 public:
  CHILD(SceneObject, rightGroup);  // all but the hero itself, which stays beside the other pages
  CHILD(SceneObject, heroAttrMoreObj);
  CHILD(HeroAttributeCtrl, allAttributes);  // on heroAttrMoreObj
  CHILD(SceneObject, beforeEightButtonGo);  // shows the hero's place among the eight highest
  CHILD(UIImageCtrl, beforeEightUISprite);
  CHILD(Label, beforeEightPlace);
  CHILD(SceneObject, levelUpEffect);
  CHILD(Label, labelLevel);
  CHILD(HeroAttributeChangingAnimation, attributeChangeAnima);
  CHILD(SceneObject, lvupObj);  // what a level costs, with one of the next two buttons
  CHILD(SceneObject, lvupBtnObj);
  CHILD(SceneObject, specialLvupBtnObj);
  CHILD(SceneObject, advanceBtnRPObj);
  CHILD(UIImageCtrl, lvSpendItemImg1);
  CHILD(Label, lvSpendItemNum1);
  CHILD(Label, lvSpendMoney);
  CHILD(SceneObject, maxLvObj);  // shown instead at the highest level
  CHILD(Label, maxLvUpStarDes);
  CHILD(UIButton3, maxLvUpStarBtn);
  CHILD(SceneObject, maxLvRedpoint);

  void SetData(Ptr<HeroData> hero);
  void RefreshCosts();
  void OnHeroLevelUp(const HeroAttributeBean& before, const HeroAttributeBean& after);
  void OnHeroAdvanced();
  void OnEquimentChanged(const HeroAttributeBean& before, const HeroAttributeBean& after, int towerBefore);
  // Called when a step has opened a skill. It stays locked here until the player has seen the panel about it. The arguments are
  // the skill, its place among the three of its kind, the kind (2: for duels), and whether it is locked.
  void OnAdvancePanelOpenLockSkill(const Args& args);
  void OnAdvancePanelClose();
  void OnFirstOpen();

  void OnPressUpLevelBtn(bool isPress);
  void SendLevelUp();
  void RepeatLevelUp();
  void OnAdvanceBtnClicked();
  void OnUpStarBtnClicked();
  void OnAllAttribtnClick() { heroAttrMoreObj->SetActive(!heroAttrMoreObj->ActiveSelf()); }
  void OnDetailsClick() { OpenPanel(UIPanelDefine::HeroDetailedAttributePanel, herodata); }
  void OnBeforeEightButtonClick() { OpenPanel(UIPanelDefine::AverageLevelPanel); }
  void UnlockSkill();
  void OnDisabled() override { isLvUpBtnPressed = false; }

 private:
  Ptr<HeroData> herodata;
  bool CanPayLevel() const;
  void StopRaising();
  Row<heroExpTemplateVO> lvUpTmpl;  // the price of the next level; none at the highest
  bool isLvUpBtnPressed = false;
  bool showsQuickClickTip_ = true;  // the tip comes once for each opening
  double pressedAt_ = -10;
  int newSkillSlot_ = 0;  // the skill slot that the last advance has opened, while it is still locked
};
