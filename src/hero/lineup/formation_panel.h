#pragma once
#include "engine/hook.h"
#include "hero/fates.h"
#include "hero/hero_places.h"
#include "hero/hero_sheet.h"
#include "hero/lineup/lineup_slot.h"
#include "ui/flight.h"
#include "ui/panel.h"
#include "ui/text_effects.h"

// Shows by how much the power has changed: a number that counts up and flies away.
class FightPowerChangeAnimation : public Component {
 public:
  CHILD(NumberEffect, numberAddLabel);
  CHILD(NumberEffect, numberReduceLabel);
  CHILD(MoveToTargetAnimation, moveToTarget);
  void Play(int64_t num);
  void Stop();

 private:
  Routine Fly();
  Routine flying_;
  Handle<NumberEffect> number_;
};

// The hero of a slot, with what it wears and its fates.
class FormationPanelHeroAttributeCtrl : public HeroSheetCtrl {
 public:
  CHILD(SceneObject, heroInfoGroup);
  CHILD(SceneObject, addHeroTip);  // shown instead if the slot is empty
  CHILD(Label, labelLevel);
  CHILD(HeroInfoPanelEquipmentPage, equipSlotInHero);
  CHILD(SceneObject, detailedAttributesObj);
  CHILD(HeroAttributeCtrl, detailedAttributes);  // on detailedAttributesObj
  CHILD(FateListCtrl, fates);
  CHILD(SceneObject, btnSkin);
  CHILD(HeroAttributeChangingAnimation, attributeChangeAnima);

  void SetData(Ptr<HeroData> hero);
  Ptr<HeroData> GetHeroData() const { return herodata; }
  void OnEquimentChanged(const HeroAttributeBean& before, const HeroAttributeBean& after, int towerBefore);
  void OnCardClicked();
  void OnHeroSkinClicked();
  void OnFateListClicked();
  void OnDetailsClicked() { detailedAttributesObj->SetActive(!detailedAttributesObj->ActiveSelf()); }

 private:
  Ptr<HeroData> herodata;
};

// The main line-up in the city: its slots, and the hero of the one that is selected. Opened with a slot, and true when it is for
// the club war.
class FormationPanel : public UIPanelCtrlBase {
 public:
  static inline Handle<FormationPanel> instance;  // while it is open
  CHILD(SceneObject, lineUp);
  CHILD(SceneObject, lineUpCtrlDrag);  // shown over lineUp while heroes are rearranged
  CHILD(SceneObject, lineUpToDrag);    // the slots on lineUpCtrlDrag
  TEMPLATE(ArenaUpHeroItemCtrl, upHeroItem);
  CHILD(Label, totalCount);  // free and all open slots
  CHILD(FormationPanelHeroAttributeCtrl, heroAttributeCtrl);
  CHILD(FightPowerChangeAnimation, fightPowerChangeAnima);
  CHILD(SceneObject, feedUpBtnRedPoint);  // the hero could be raised
  CHILD(SceneObject, equipBtnRedPoint);   // the hero could wear something better

  void _OnOpen(const Args& args) override;
  void _OnPause() override { fightPowerChangeAnima->Stop(); }
  void _OnResume() override;
  void _OnClose() override;
  void OnHeroUpItemClicked(ArenaUpHeroItemCtrl* slot);
  void OnChooseHeroBtnClicked();
  void OnShowLineUpCtrlDragBtnClicked() { Rearrange(true); }
  void OnCloseLineUpCtrlDragBtnClicked() { Rearrange(false); }
  void CloseClick() override;  // asks first whether the club war is to have the line-up, when it was opened for that
  void OnCloseBtnClicked() { CloseClick(); }
  void UpHero(const HeroData& hero);  // puts the hero into the selected slot
  void OnServerReceivedChangeHero();  // called when the new hero is in the slot
  // The hero wears something else now. towerBefore: the old attack in tower battles.
  void OnEquipmentChanged(const HeroAttributeBean& before, const HeroAttributeBean& after, int towerBefore) {
    heroAttributeCtrl->OnEquimentChanged(before, after, towerBefore);
  }
  // Called when a panel above this one has closed. They show by how much the hero's power has changed meanwhile.
  void OnChooseEquipmentPanelClosed() { PlayFightPowerAnima(); }
  void OnHeroInfoPanelClosed() { PlayFightPowerAnima(); }
  void OnChooseHeroPanelClosed() { PlayFightPowerAnima(); }

  static inline Hook<void()> registerForClubWar;  // the club war installs it

 private:
  void MakeSlots();
  void Rearrange(bool begins);
  bool IsRearranging() const { return lineUpCtrlDrag->ActiveSelf(); }
  void Refresh();
  void RefreshRedPoints();
  void PlayFightPowerAnima();
  void OnExhangeHeroPos(int dragged, int target);
  void OnHeroSlotStateUpdate(const Args& args);
  ArenaUpHeroItemCtrl* Slot(int index) const;

  std::vector<Handle<ArenaUpHeroItemCtrl>> arenaUpHeroItemList, slotsToDrag_;
  int maxHeroCount = 0;  // slots that are open
  int selected = 1;
  int64_t curFightPower = 0, shownHero = 0;
  bool openForClubWar = false;
};
