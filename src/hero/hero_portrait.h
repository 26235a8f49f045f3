#pragma once
#include "hero/hero_data_center.h"
#include "show/display_model_manager.h"
#include "ui/images.h"

// A row of stars as one picture, by a star value of the hero tables.
class HeroStarQualityCtrl : public Component {
 public:
  CHILD(Sprite, stars);
  SETTING(bool, playStarColorAnim, false);  // whether the stars change their colours again and again
  SETTING(bool, needEmptyStar, false);      // shows the empty places of the stars instead
  void SetStar(int starNum);                // hidden for a value without stars
  void Step() override;
};

// The steps that a hero has made, out of those that it can make.
class HeroStepsQualityCtrl : public Component {
 public:
  CHILDREN(SceneObject, stars, 5);
  CHILDREN(SceneObject, emptyStars, 5);
  void SetStar(int heroId, int heroStep);
};

// The card by which every screen shows a hero. What its template leaves out isn't shown.
//   card->SetPortrait(*hero);
class HeroPortraitCtrl : public Component {
 public:
  enum ShowType { ST_None, ST_Job, ST_Camp, ST_All };
  static constexpr int64_t unknown = -1;  // a power or a level that isn't known

  OPTIONAL_CHILD(UIImageCtrl, heroIcon);
  OPTIONAL_CHILD(UITextureCtrl, heroPhoto);  // shown instead of the icon
  OPTIONAL_CHILD(HeroModelView, heroModel);  // the hero's model
  OPTIONAL_CHILD(Sprite, bgImage);           // the frame
  OPTIONAL_CHILD(Sprite, heroType);
  OPTIONAL_CHILD(Sprite, heroCamp);
  OPTIONAL_CHILD(Label, heroLevel);
  OPTIONAL_CHILD(HeroStarQualityCtrl, heroStar);
  OPTIONAL_CHILD(HeroStepsQualityCtrl, heroStep);
  OPTIONAL_CHILD(Label, heroName);
  OPTIONAL_CHILD(Label, heroPower);
  OPTIONAL_CHILD(SceneObject, lockObj);
  OPTIONAL_CHILD(Label, lockLbl);
  OPTIONAL_CHILD(Label, posLbl);
  OPTIONAL_CHILD(SceneObject, posObj);  // the background of posLbl
  SETTING(ShowType, showType, ST_Camp);
  SETTING(EmModelDisplayType, displayType, EmModelDisplayType::HeroPanelHeroDisplayInfo);  // of heroModel
  SETTING(std::string, functionName, "");  // called with this card at a tap, on the nearest component above that has it

  // Shows a hero of the player's, or one of the tables, with a level and a power if they are known.
  void SetPortrait(const HeroData& hero) { SetPortrait(hero.heroTmpl, hero.heroServerData.get()); }
  void SetPortrait(Row<HeroTemplateVO> row, const HeroAttributeBean* hero);
  void SetPortrait(Row<HeroTemplateVO> row, const std::vector<HeroSkin>& skins, int64_t power, int step, int64_t level,
                   int64_t heroKey = 0);  // heroKey: the model holds this hero's artifact
  // Anything else that looks like a hero: a fragment, a monster.
  void SetPortrait(int heroId, int pictureId, int type, int camp, int star, int step, int64_t level);
  void SetLevel(int64_t level, const std::string& padLeft = "");  // hidden for 0
  void SetName(const std::string& name);
  void SetPower(int64_t power);
  void SetGrey(bool grey);
  void SetStarGrey(bool grey);
  void SetCampToJob(int job);                           // shows the hero's job in place of the camp
  void SetEmpty(int pos = 0, bool displayPos = false);  // a place without a hero
  void SetPosition(int pos, bool displayPos);

  // Marks a hero that can't be chosen. A tap on the mark tells why.
  enum class Lock { None = 0, Arena = 1, Other = 2, Pve = 3, Locked = 4, Custom = 5, Garden = 6 };
  void SetPortraitLockState(Lock lock, const std::string& mark = "", const std::string& tips = "");
  Lock LockType = Lock::None;

  void OnClick();
  void OnClickLock();
  void OnTypeClick();

 private:
  void ShowBadges(int type, int camp);
  int heroTypeValue = 0;
  std::string customTips;
};
