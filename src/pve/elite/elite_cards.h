#pragma once
#include "core/common_define.h"
#include "engine/routine.h"
#include "pve/elite/elite_copy_manager.h"
#include "ui/buttons.h"

// A card of the elite copy, which shows its back or its face. Go moves it to another place.
class EliteCopyCardsCtrl : public Component {
 public:
  CHILD(Sprite, bgMask);
  CHILD(SceneObject, contents);
  CHILD(Sprite, iconImg);
  CHILD(Sprite, iconType);                 // the event that it brings
  OPTIONAL_CHILD(SceneObject, bossPoint);  // where the guide points at the boss

  std::optional<CheckpointBoxBean> cardData;
  // Null: an empty place; isNew: the card was just turned and isn't dark yet.
  void SetInfo(const CheckpointBoxBean* card, bool isNew = false);
  void OnHoverIconType();
  void OnClick() { CallAbove(*this, "OnClickCard", Store(this)); }

  struct Place {
    glm::vec2 at{0};
    float size = 1, width = 1, alpha = 1;  // a width of 0 is a card seen from its edge
  };
  void Go(Place to, float seconds);
  void GoHome(float seconds) { Go({home_}, seconds); }
  // Turn the card over: the first large in the middle of the board, the second at the card's own place.
  Routine OneOpenDoTween(VoidDelegate turned);
  Routine OneByOneDoTween(VoidDelegate turned = nullptr);
  void OnCreate() override { home_ = Owner().position; }
  void Step() override;

 private:
  void ResetObj(bool isOpenState);  // shows the card's face, or its back
  bool IsUsedUp() const;
  void Darken(float to);
  glm::vec2 home_{0};
  Place from_, to_;
  float time_ = 0, seconds_ = 0;
  bool isGoing_ = false;
  float shade_ = 1;
  bool darkens_ = false;  // whether the card was turned and has nothing more to give
};
