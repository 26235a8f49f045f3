#pragma once
#include "hero/hero_portrait.h"
#include "ui/particle_effects.h"
#include "ui/red_dots.h"

// A slot of a line-up: with a hero, empty or locked. A tap calls `msgFunction` of the nearest component above with the slot. The
// hero can be dragged onto another slot.
class ArenaUpHeroItemCtrl : public Component {
 public:
  CHILD(HeroPortraitCtrl, heroPortait);
  CHILD(SceneObject, emptyMark);
  CHILD(SceneObject, lockMark);
  CHILD(SceneObject, selectedMark);
  CHILDREN(UIRedPoint, redPoints, 6);  // something can be done for the hero, or a hero could be put here
  CHILD(Label, labelUnlockLevel);
  CHILD(Label, posNumLabel);
  OPTIONAL_CHILD(UIParticleEffect, effectSlot);  // plays when the slot opens; drawn over its layerWidget
  OPTIONAL_CHILD(UIParticleEffect, effectUp);    // plays when a hero comes
  SETTING(bool, showUnlockLv, true);
  SETTING(bool, enableDrag, true);
  SETTING(std::string, msgFunction, "OnHeroUpItemClicked");
  // How the slots are arranged. That decides in which slot a dragged card lands. With itemHeight 0 a card can't leave its row.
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
  void FlyIn(glm::vec3 from);  // the same, after the hero has flown here from a place in the world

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
  void Lift(bool isUp);  // draws the card above the others while it moves
  glm::vec2 PutBack();   // returns how far the card was dragged
  ExhangeHeroPosDelegate exchange_;
  std::optional<glm::vec3> rest_;  // where the card belongs, while it is dragged
};
