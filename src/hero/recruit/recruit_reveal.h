#pragma once
#include "engine/routine.h"
#include "hero/hero_portrait.h"
#include "hero/recruit/recruit_messages.h"
#include "show/display_model_manager.h"
#include "ui/item_icon.h"

// A hero's name on a ribbon of its quality, and then the stars. For four stars and more an effect plays first.
class UIRecruitResultHeroInfo : public Component {
 public:
  CHILD(Sprite, qualityBg);
  CHILD(Label, heroNameValue);
  CHILD(HeroStarQualityCtrl, heroStar);
  CHILD(Sprite, heroCamp);
  CHILD(UIParticleEffect, saoguang4star);  // plays before the name, for four stars
  CHILD(UIParticleEffect, saoguang5star);  // and for more
  CHILD(UIParticleEffect, star4effect);    // comes with the stars
  CHILD(UIParticleEffect, star5effect);
  void SetInfo(int heroId);

 private:
  Routine Appear(int star);
  Routine showing_;
};

// Presents a new hero alone, for some seconds or until the player taps.
class UIRecruitResultShowHeroCtrl : public Component {
 public:
  CHILD(HeroModelView, heroModel);
  CHILD(UIRecruitResultHeroInfo, resultHeroInfo);
  CHILD(UIParticleEffect, normalEffect);  // around the hero
  CHILD(UIParticleEffect, rareEffect);    // the same for legendary heroes
  CHILD(SceneObject, clickToSkipTip);
  CHILD(SceneObject, shareBtn);
  CHILD(SceneObject, activityObj);  // a gift that comes with the hero
  CHILD(UIIconCtrl, activityAward);
  CHILD(Label, activityTip);

  void Show(const RecruitHeroInfo& info);
  bool IsShowing() const { return Owner().ActiveSelf(); }
  void Hide();
  void OnSkipClick() {
    if (canSkip) Hide();
  }
  void OnShareClick();

 private:
  Routine Play();
  Routine showing_;
  int heroId = 0;
  bool canSkip = false;
  bool isShared_ = false;  // the player is in the chat, so the hero stays until a tap
  float entrance_ = 0;     // how long the hero's entrance takes
};
