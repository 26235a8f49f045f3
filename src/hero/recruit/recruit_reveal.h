#pragma once
#include "engine/routine.h"
#include "hero/hero_portrait.h"
#include "hero/recruit/recruit_messages.h"
#include "show/display_model_manager.h"
#include "ui/item_icon.h"

// Who a hero is: the name on a ribbon of its quality, then the stars. With four stars and more light goes before it.
class UIRecruitResultHeroInfo : public Component {
 public:
  CHILD(Sprite, qualityBg);
  CHILD(Label, heroNameValue);
  CHILD(HeroStarQualityCtrl, heroStar);
  CHILD(Sprite, heroCamp);
  CHILD(UIParticleEffect, saoguang4star);  // goes before the name of four stars,
  CHILD(UIParticleEffect, saoguang5star);  // and of more
  CHILD(UIParticleEffect, star4effect);    // comes with the stars
  CHILD(UIParticleEffect, star5effect);
  void SetInfo(int heroId);

 private:
  Routine Appear(int star);
  Routine showing_;
};

// Presents a hero that the player hasn't had before: alone, for some seconds or until it is tapped away.
class UIRecruitResultShowHeroCtrl : public Component {
 public:
  CHILD(HeroModelView, heroModel);
  CHILD(UIRecruitResultHeroInfo, resultHeroInfo);
  CHILD(UIParticleEffect, normalEffect);  // the light around it
  CHILD(UIParticleEffect, rareEffect);    // and that of legends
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
  bool isShared_ = false;  // then the hero stays until it is tapped away: the player is in the chat
  float entrance_ = 0;     // how long the hero's takes
};
