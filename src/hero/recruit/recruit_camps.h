#pragma once
#include "engine/routine.h"
#include "engine/scene_object.h"

// A camp that the player can choose. A touch calls the operation `func` of a component above, with the camp.
class RecruitFactionItem : public Component {
 public:
  SETTING(int, faction, 0);
  SETTING(std::string, func, "OnFactionPicClick");
  CHILD(SceneObject, effectSelected);
  void SetSelect(bool isSelected) { effectSelected->SetActive(isSelected); }
  void OnClick();
};

// Turns a card over: one face grows narrow, and the other wide.
class UIRecruitFlipAnimation : public Component {
 public:
  SETTING(float, PerTime, 0.15f);  // seconds
  SETTING(float, afterTime, 0.4f);
  Routine StartAnimation(SceneObject* first, SceneObject* second);
};
