#pragma once
#include "hero/hero_sheet.h"
#include "hero/ids.h"
#include "ui/buttons.h"

// A button that tells when it is held down and let go: OnPressUpLevelBtn(bool) of the nearest component above.
class HoldButton : public Component {
 public:
  SETTING(std::string, holds, "");
  void OnPress(bool down) { CallAbove(*this, holds, Store(down)); }
};

// A hero as it is, and its way up: each level costs items and gold, some are steps that are looked at first, and the star sets an
// end to them.
class HeroInfoPanelAttributePage : public HeroSheetCtrl {
 public:
  CHILD(SceneObject, rightGroup);  // all but the hero itself, which stays beside the other pages
  CHILD(SceneObject, heroAttrMoreObj);
  CHILD(HeroAttributeCtrl, allAttributes);  // on it
  CHILD(SceneObject, beforeEightButtonGo);  // shows the hero's place among the eight highest
  CHILD(UIImageCtrl, beforeEightUISprite);
  CHILD(Label, beforeEightPlace);
  CHILD(SceneObject, levelUpEffect);
  CHILD(Label, labelLevel);
  CHILD(HeroAttributeChangingAnimation, attributeChangeAnima);
  CHILD(SceneObject, lvupObj);  // with one of two buttons
  CHILD(SceneObject, lvupBtnObj);
  CHILD(SceneObject, specialLvupBtnObj);
  CHILD(SceneObject, advanceBtnRPObj);
  CHILD(UIImageCtrl, lvSpendItemImg1);
  CHILD(Label, lvSpendItemNum1);
  CHILD(Label, lvSpendMoney);
  CHILD(SceneObject, maxLvObj);  // instead, at the star's highest level
  CHILD(Label, maxLvUpStarDes);
  CHILD(UIButton3, maxLvUpStarBtn);
  CHILD(SceneObject, maxLvRedpoint);

  void SetData(Ptr<HeroData> hero);
  void RefreshCosts();
  void OnHeroLevelUp(const HeroAttributeBean& before, const HeroAttributeBean& after);
  void OnHeroAdvanced();
  void OnEquimentChanged(const HeroAttributeBean& before, const HeroAttributeBean& after, int towerBefore);
  // An advance has opened a skill: it stays locked here until the player has been told of it. With the skill, its place among the
  // three of its kind, 2 for those of duels, and whether it is locked.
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
  bool showsQuickClickTip_ = true;  // once in each opening
  double pressedAt_ = -10;
  int newSkillSlot_ = 0;  // the skill slot that the last advance has opened, while it is still locked
};
