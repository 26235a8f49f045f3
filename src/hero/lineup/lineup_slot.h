#pragma once
#include "hero/hero_portrait.h"
#include "ui/particle_effects.h"
#include "ui/red_dots.h"

// A slot of a line-up: its hero, room for one, or what opens it. A tap calls `msgFunction` of the nearest component above with
// the slot; the hero can be dragged onto another slot.
class ArenaUpHeroItemCtrl : public Component {
 public:
  CHILD(HeroPortraitCtrl, heroPortait);
  CHILD(SceneObject, emptyMark);
  CHILD(SceneObject, lockMark);
  CHILD(SceneObject, selectedMark);
  CHILDREN(UIRedPoint, redPoints, 6);  // there is something to do for the hero, or somebody who could stand here
  CHILD(Label, labelUnlockLevel);
  CHILD(Label, posNumLabel);
  OPTIONAL_CHILD(UIParticleEffect, effectSlot);  // when it opens; its layerWidget says over what
  OPTIONAL_CHILD(UIParticleEffect, effectUp);    // when somebody comes
  SETTING(bool, showUnlockLv, true);
  SETTING(bool, enableDrag, true);
  SETTING(std::string, msgFunction, "OnHeroUpItemClicked");
  // How the slots lie beside and below each other. From this and the way that a card was dragged follows the slot where it lands.
  // With itemHeight 0 a card can't leave its row.
  SETTING(int, columnCount, 5);
  SETTING(int, itemWidth, 0);
  SETTING(int, itemHeight, 0);
  SETTING(int, itemGapX, 0);
  SETTING(int, itemGapY, 0);

  using ExhangeHeroPosDelegate = std::function<void(int dragged, int target)>;
  void Init(int index, bool lock, ExhangeHeroPosDelegate exchange = nullptr);  // counted from 1
  void SetData(Ptr<HeroData> hero);                                            // null: nobody
  void Select(bool selected) { selectedMark->SetActive(selected); }
  void FollowRedPoints();  // of this slot of the main line-up
  bool HasBetterEquip() const;
  void PlayEffectSlot();       // played when the slot has opened
  void PlayEffectUp();         // played when a hero has come into the slot
  void FlyIn(glm::vec3 from);  // the same, from a place in the world

  int thisIndex = 0;
  Ptr<HeroData> thisHeroData;
  bool isLocked = false;
  int unlockLevel = 0;

  void OnClick();
  void OnDragStart();
  void OnDrag(glm::vec2 units);
  void OnDragEnd();
  void OnDisabled() override { PutBack(); }

 private:
  bool CanDrag() const { return thisHeroData && !isLocked && enableDrag; }
  void Land();
  void Lift(bool isUp);  // the card, while it moves
  glm::vec2 PutBack();   // returns how far the card was dragged
  ExhangeHeroPosDelegate exchange_;
  std::optional<glm::vec3> rest_;  // where the card belongs, while it is dragged
};
