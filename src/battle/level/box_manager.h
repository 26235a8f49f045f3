#pragma once
#include "battle/scene/marks.h"
#include "staticdata/battle/waves.h"

class BoxAI;

// Lets treasure boxes appear one after another on the free marks of the battlefield.
class BoxManager {
 public:
  void Init(SceneObject& level, int waveID);
  void UpdateBoxGeneration(float battleTime);
  static void DestroyBox(BoxAI& box);  // removes the box; another one may appear in its place
  void Release();                      // removes all boxes

 private:
  void GenerateBox();
  void CreateBox(BoxMark& mark) const;
  int CalculateBoxID() const;
  std::vector<Handle<BoxMark>> marks_;
  Row<BattleBoxVO> battleBoxTemp_;
  float boxTimer_ = 0;
};
