#pragma once
#include "battle/hud/followers.h"
#include "battle/level/level_tower_hero.h"
#include "engine/hook.h"
#include "hero/hero_portrait.h"

class HeroAI;
class UIBattleHeroList;

// A hero who can be placed. A tap sends it to the selected post; it can also be dragged onto one, and its figure goes with the
// finger. Where the heroes are chosen for good, those on posts keep their cards, and an empty one leads to the choice.
class UIHeroTowerOnItem : public Component {
 public:
  CHILD(HeroPortraitCtrl, heroPortrait);
  CHILD(SceneObject, cost);
  CHILD(Label, buildRes);
  CHILD(SceneObject, emptyPlace);
  CHILD(Sprite, placeSign);  // a plus, or a lock
  CHILD(Label, unlockLv);    // says when a locked one opens
  OPTIONAL_CHILD(SceneObject, recommended);
  OPTIONAL_CHILD(SceneObject, lent);    // by another player
  SETTING(int, unlockLevel, 0);         // of the player, where the place is locked
  void Init(int index, bool isLocked);  // an empty place of the line-up
  void SetData(const TowerHeroData& data);
  const TowerHeroData& Data() const { return data_; }
  void OnClick();
  void OnDragStart();
  void OnDrag(glm::vec2 units);
  void OnDragEnd();
  void OnOtherFinger() {}                    // doesn't end the drag
  void OnDisabled() override { EndDrag(); }  // nobody is sent who wasn't let go over a post
  void Step() override;

 private:
  void EndDrag();
  void ShowPlace(bool isTaken);
  bool MayBeDragged() const;
  TowerHeroData data_;  // without a hero: empty
  int thisIndex_ = 0;
  bool isLocked_ = false;
  Handle<SceneObject> dragModel_;
};

// The heroes of a fight along the lower edge.
class UIBattleHeroList : public Component {
 public:
  static inline Handle<UIBattleHeroList> instance;
  TEMPLATE(UIHeroTowerOnItem, heroTowerOnItem);
  CHILD(SceneObject, heroListTable);
  CHILD(Label, SendHeroConstTipObj);  // tells the player what to do next
  CHILD(Sprite, animFlash);
  CHILD(Sprite, heroQiziCoverTrans);         // goes as the list comes
  SETTING(int, maxHeroCount, 12);            // cards of the summit's levels and of team fights
  SETTING(bool, isPlayHeroListAnim, false);  // it has come in already: it doesn't slide until it has flashed
  static void RefreshHeroGrid();
  static bool IsReachMaxPveCount();  // no more heroes may stand on posts
  static bool KeepsPosted();         // whether heroes on posts keep their cards in the list
  void ShowHeroListFlash();
  void OnCreate() override { instance = this; }
  void SendHero(const TowerHeroData& hero);  // to the selected post
  void OnEnabled() override;

  // Installed by the guidance: whether its finger points at this card.
  static inline Hook<bool(const SceneObject& card)> isPointedAt;

 private:
  void Fill();
  void RecommendHero();  // for the selected post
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
  void SetDepth();  // puts the name over those of all other heroes, until the depths have run out
  static bool ReachMaxDepth() { return depthNow_ >= DEPTH_MAX; }
  static void ResetDepth() { depthNow_ = DEPTH_MIN; }
  void LateStep() override;

 private:
  static constexpr int DEPTH_MIN = 20, DEPTH_MAX = 80;
  static inline int depthNow_ = DEPTH_MIN;
};
