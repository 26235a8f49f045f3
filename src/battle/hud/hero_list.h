#pragma once
#include "battle/hud/followers.h"
#include "battle/level/level_tower_hero.h"
#include "engine/hook.h"
#include "hero/hero_portrait.h"

class HeroAI;
class UIBattleHeroList;

// The card of a hero who can be placed. A tap sends the hero to the selected post; the card can also be dragged onto a post, and
// the hero's figure follows the finger. If the choice of heroes is permanent, heroes on posts keep their cards, and an empty card
// opens the choice.
class UIHeroTowerOnItem : public Component {
 public:
  CHILD(HeroPortraitCtrl, heroPortrait);
  CHILD(SceneObject, cost);
  CHILD(Label, buildRes);
  CHILD(SceneObject, emptyPlace);
  CHILD(Sprite, placeSign);  // a plus, or a lock for a locked place
  CHILD(Label, unlockLv);    // the level that unlocks the place
  OPTIONAL_CHILD(SceneObject, recommended);
  OPTIONAL_CHILD(SceneObject, lent);    // shown if another player lends the hero
  SETTING(int, unlockLevel, 0);         // the player's level that unlocks the place
  void Init(int index, bool isLocked);  // for an empty place of the line-up
  void SetData(const TowerHeroData& data);
  const TowerHeroData& Data() const { return data_; }
  static bool IsHeld() { return dragged_ && dragged_->dragModel_; }  // whether the player drags a card
  void OnClick();
  void OnDragStart();
  void OnDrag(glm::vec2 units);
  void OnDragEnd();
  void OnOtherFinger() {}                    // a second finger doesn't end the drag
  void OnDisabled() override { EndDrag(); }  // a drag that is interrupted sends nobody
  void Step() override;

 private:
  void EndDrag();
  void ShowPlace(bool isTaken);
  bool MayBeDragged() const;
  TowerHeroData data_;  // empty: no hero
  int thisIndex_ = 0;
  bool isLocked_ = false;
  Handle<SceneObject> dragModel_;
  static inline Handle<UIHeroTowerOnItem> dragged_;  // the card that was dragged last
};

// The list of heroes at the lower edge of the screen.
class UIBattleHeroList : public Component {
 public:
  static inline Handle<UIBattleHeroList> instance;
  TEMPLATE(UIHeroTowerOnItem, heroTowerOnItem);
  CHILD(SceneObject, heroListTable);
  CHILD(Label, SendHeroConstTipObj);  // a hint about the next step
  CHILD(Sprite, animFlash);
  CHILD(Sprite, heroQiziCoverTrans);         // leaves when the list appears
  SETTING(int, maxHeroCount, 12);            // number of cards in the summit war and in team fights
  SETTING(bool, isPlayHeroListAnim, false);  // the list is already open and doesn't slide in again before it has flashed
  static void RefreshHeroGrid();
  static bool IsReachMaxPveCount();  // the highest number of heroes on posts is reached
  static bool KeepsPosted();         // whether heroes on posts keep their cards in the list
  void ShowHeroListFlash();
  void OnCreate() override { instance = this; }
  void SendHero(const TowerHeroData& hero);  // places the hero on the selected post
  void OnEnabled() override;

  // Installed by the guidance: whether its finger points at this card.
  static inline Hook<bool(const SceneObject& card)> isPointedAt;

 private:
  void Fill();
  void RecommendHero();  // marks the hero who fits the selected post best
  void SetHeroListData(const std::vector<TowerHeroData>& heroes, size_t places);
  void FitTable(size_t places);
  std::optional<glm::vec3> restPlace_;
  std::vector<Handle<UIHeroTowerOnItem>> heroItemList_;
};

// The name over a hero on a post.
class UIHeroTitle : public UIFollowMainCam {
 public:
  CHILD(Label, labelName);
  CHILD(Sprite, spriteFrame);
  void SetActor(HeroAI* hero);
  HeroAI* Hero() const;
  void SetDepth();  // draws this name over all others, as long as there are free depths
  static bool ReachMaxDepth() { return depthNow_ >= DEPTH_MAX; }
  static void ResetDepth() { depthNow_ = DEPTH_MIN; }
  void LateStep() override;

 private:
  static constexpr int DEPTH_MIN = 20, DEPTH_MAX = 80;
  static inline int depthNow_ = DEPTH_MIN;
};
