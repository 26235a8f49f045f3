#pragma once
#include "battle/scene/marks.h"
#include "staticdata/battle/waves.h"

class BoxAI;

// Puts treasure boxes on the free marks of a battlefield, one after the other.
class BoxManager {
 public:
  void Init(SceneObject& level, int waveID);
  void UpdateBoxGeneration(float battleTime);
  static void DestroyBox(BoxAI& box);  // removes the box, and another one may come at its place
  void Release();                      // all boxes go

 private:
  void GenerateBox();
  void CreateBox(BoxMark& mark) const;
  int CalculateBoxID() const;
  std::vector<Handle<BoxMark>> marks_;
  Row<BattleBoxVO> battleBoxTemp_;
  float boxTimer_ = 0;
};
