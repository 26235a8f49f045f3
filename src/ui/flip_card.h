#pragma once
#include "ui/item_icon.h"
#include "ui/particle_effects.h"

// The two faces of a card. It turns over about its upright axis.
class TurnCardCtrl : public Component {
 public:
  static constexpr float TURNCARD_BACKTURN_TIME = 0.3f, TURNCARD_FRONTTURN_TIME = 0.3f;
  CHILD(SceneObject, cardBack);
  CHILD(SceneObject, cardFront);
  void InitUI();  // shows the back
  void PlayTurnCardAni();
  void TurnFrontCard();
};

// A reward card after a fight. It swells now and then until it is opened.
class OrnamentPickResultCard : public Component {
 public:
  static constexpr float TWEENCARD_INTERVAL = 2, TWEENCARD_TIME = 0.1f;
  CHILD(UIIconCtrl, awardItem);
  CHILD(TurnCardCtrl, turnCard);
  CHILD(UIParticleEffect, openedEffect);
  SETTING(int, index, 0);  // its place in the row; the cards begin to swell one after another
  bool isOpen = false, isClickedCard = false;

  void InitUI();
  void SetMsgAndHandler(SceneObject* hand, std::string msg);  // a tap calls this operation with the card
  void OnBtnOpenCardClicked();
  void OpenCard(int id, float delayTime);  // the id of a CardTemplateVO
  void StopCardRoutines();

  void PlayTweenAnimation();
  void PlayTweenSmallAnimation();
  void PlayTurnCardAnimation();
  void PlayOpenedEffect();

 private:
  Handle<SceneObject> handler_;
  std::string openMsg_;
};
