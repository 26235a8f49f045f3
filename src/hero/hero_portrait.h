#pragma once
#include "hero/hero_data_center.h"
#include "show/display_model_manager.h"
#include "ui/images.h"

// A row of stars as one picture, by a star value of the hero tables.
class HeroStarQualityCtrl : public Component {
 public:
  CHILD(Sprite, stars);
  SETTING(bool, playStarColorAnim, false);  // whether the stars change their colours again and again
  SETTING(bool, needEmptyStar, false);      // the row of places that stars fill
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
  static constexpr int64_t unknown = -1;  // a power or a level that nobody knows

  OPTIONAL_CHILD(UIImageCtrl, heroIcon);
  OPTIONAL_CHILD(UITextureCtrl, heroPhoto);  // in place of the icon
  OPTIONAL_CHILD(HeroModelView, heroModel);  // the living hero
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
  OPTIONAL_CHILD(SceneObject, posObj);  // what the position stands on
  SETTING(ShowType, showType, ST_Camp);
  SETTING(EmModelDisplayType, displayType, EmModelDisplayType::HeroPanelHeroDisplayInfo);  // of the living hero
  SETTING(std::string, functionName, "");  // the operation that a tap calls with this card, found as a button's

  // An owned hero; or one by the tables, at a level and with a power if they are known.
  void SetPortrait(const HeroData& hero) { SetPortrait(hero.heroTmpl, hero.heroServerData.get()); }
  void SetPortrait(Row<HeroTemplateVO> row, const HeroAttributeBean* hero);
  void SetPortrait(Row<HeroTemplateVO> row, const std::vector<HeroSkin>& skins, int64_t power, int step, int64_t level,
                   int64_t heroKey = 0);  // the living hero holds its artifact
  // Anything else that looks like a hero: a fragment, a monster.
  void SetPortrait(int heroId, int pictureId, int type, int camp, int star, int step, int64_t level);
  void SetLevel(int64_t level, const std::string& padLeft = "");  // hidden for 0
  void SetName(const std::string& name);
  void SetPower(int64_t power);
  void SetGrey(bool grey);
  void SetStarGrey(bool grey);
  void SetCampToJob(int job);                           // the camp's badge tells the kind of hero
  void SetEmpty(int pos = 0, bool displayPos = false);  // a place without a hero
  void SetPosition(int pos, bool displayPos);

  // Why the hero can't be chosen: the mark says so, and a tap on it more.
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
