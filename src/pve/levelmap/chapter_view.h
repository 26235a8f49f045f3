#pragma once
#include "engine/routine.h"
#include "pve/campaign/battle_field_data_center.h"
#include "ui/images.h"
#include "ui/particle_effects.h"

// A level on the ring. The one in front can be entered.
class UI3DGridItem : public Component {
 public:
  CHILD(Picture, picture);
  CHILD(Label, levelName);
  CHILD(Label, levelStarNum);
  CHILD(Sprite, lock);
  CHILD(SceneObject, idleBoat);             // shown when heroes earn on this level
  CHILD(SceneObject, rewardDot);            // shown when the level's stars have earned a box
  CHILD(UIParticleEffect, flowEffect);      // played over the picture of a level that has just opened
  OPTIONAL_CHILD(SceneObject, guidePoint);  // where the guide points at the second level
  void SetData(int level);
  void PlayUnLock();
  void OnClick() { CallAbove(*this, "OnItemClicked", Store(this)); }
  bool IsOpen() const;
  int levelID = 0;
};

// A ring of levels around a point behind the screen. It is turned by drags, a level with each swipe, and rests with one in front.
class UI3DGrid : public Component {
 public:
  TEMPLATE(UI3DGridItem, item);
  SETTING(float, radius, 560);
  SETTING(float, _rotSpeed, 0.2f);  // degrees for each unit of a drag
  void SetChapter(int chapter, int selectedLevel);
  void SelectNext(bool order);  // true: the next one, false: the one before
  void Scroll(float increase);
  void FitClosest();
  void OnItemClicked(UI3DGridItem* clicked);

 private:
  void Place();
  void TurnTo(int index);
  Routine Turn(int index);
  Routine Arrive();
  Routine UnLock(int index);
  Routine Enter(Handle<UI3DGridItem> item);
  int Count() const { return std::max(static_cast<int>(items_.size()), 1); }
  std::vector<Handle<UI3DGridItem>> items_;  // those that are shown
  std::vector<Handle<UI3DGridItem>> pool_;
  float turned_ = 0;   // the index of the item in front; a fraction while the ring turns
  float arrived_ = 1;  // how far the items have moved to their places, from 0 to 1
  int selected_ = 0;
  Routine turning_, showing_, arriving_;
};

// Turns the ring with the finger: a short swipe brings the next level, a longer one leaves the closest in front.
class FbWaveDetailPanelMessageHandler : public Component {
 public:
  void OnCreate() override;
  void OnDragStartEvent();
  void OnDragEvent(glm::vec2 delta);
  void OnDragEndEvent();

 private:
  double started_ = 0;
  float last_ = 0;
};

// The chapters: their levels on a ring over the globe, and the ways to the next and the previous one.
class FbChapterView : public Component {
 public:
  CHILD(UI3DGrid, levelList);
  CHILD(SceneObject, chapterBall);
  CHILD(Label, chapterName);
  CHILD(Label, chapterStarNum);
  CHILD(Button, nextChapterBtn);
  CHILD(Button, preChapterBtn);
  CHILD(SceneObject, newChapterEffect);  // shown when a later chapter is new
  CHILD(Label, selectDes);               // tells where enterBtn leads to
  CHILD(SceneObject, enterBtn);
  void Show();      // shows the chapter that FbLevelMapView names
  void ShowWays();  // shows the buttons to the other chapters that are open by now
  void OnEnabled() override;
};
