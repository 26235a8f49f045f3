#pragma once
#include "engine/hook.h"
#include "hero/fates.h"
#include "hero/hero_places.h"
#include "hero/hero_sheet.h"
#include "hero/lineup/lineup_slot.h"
#include "ui/flight.h"
#include "ui/panel.h"
#include "ui/text_effects.h"

// By how much the power has changed: a number that rolls and flies away.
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
  CHILD(SceneObject, addHeroTip);  // instead, while nobody stands there
  CHILD(Label, labelLevel);
  CHILD(HeroInfoPanelEquipmentPage, equipSlotInHero);
  CHILD(SceneObject, detailedAttributesObj);
  CHILD(HeroAttributeCtrl, detailedAttributes);  // on it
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
  CHILD(SceneObject, lineUpCtrlDrag);  // lies over it while heroes are rearranged,
  CHILD(SceneObject, lineUpToDrag);    // with slots of its own
  TEMPLATE(ArenaUpHeroItemCtrl, upHeroItem);
  CHILD(Label, totalCount);  // free and all open slots
  CHILD(FormationPanelHeroAttributeCtrl, heroAttributeCtrl);
  CHILD(FightPowerChangeAnimation, fightPowerChangeAnima);
  CHILD(SceneObject, feedUpBtnRedPoint);  // the hero could be raised
  CHILD(SceneObject, equipBtnRedPoint);   // or wear something better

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
  void UpHero(const HeroData& hero);  // into the selected slot
  void OnServerReceivedChangeHero();  // called when the new hero stands in his slot
  // The hero wears something else; what its attack in tower battles was.
  void OnEquipmentChanged(const HeroAttributeBean& before, const HeroAttributeBean& after, int towerBefore) {
    heroAttributeCtrl->OnEquimentChanged(before, after, towerBefore);
  }
  // What lay over the panel is gone: it shows by how much the hero's power has changed meanwhile.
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
