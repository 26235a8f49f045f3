#pragma once
#include "battle/hud/changed.h"
#include "battle/hud/fly_balls.h"

// Shows the remaining hearts, the resource for posting heroes, and the number of the wave.
class BattleInfo : public Component {
 public:
  static inline Handle<BattleInfo> instance;
  CHILD(Label, labelEndPointHp);
  CHILD(SceneObject, goldTran);
  CHILD(Label, labelResources2);
  CHILD(Label, labelWaveNumber);
  OPTIONAL_CHILD(Label, labelCurryWaveNum);  // shows the same number elsewhere
  CHILD(FlyBallManager, flyBallManager);
  void ShowGoldTrans();                                  // slides the counter of the resource in
  static void ShowMoneyBall(glm::vec3 from, int value);  // the value is added when the ball arrives
  void OnCreate() override;
  void Step() override;

 private:
  void RefreshHp();
  void RefreshRes();
  void RefreshWave();
  Changed<std::pair<int, int>> hearts_;
  Changed<int> resource_, wave_;
};
