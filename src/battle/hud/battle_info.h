#pragma once
#include "battle/hud/changed.h"
#include "battle/hud/fly_balls.h"

// The hearts that are left, what pays for heroes, and the wave.
class BattleInfo : public Component {
 public:
  static inline Handle<BattleInfo> instance;
  CHILD(Label, labelEndPointHp);
  CHILD(SceneObject, goldTran);
  CHILD(Label, labelResources2);
  CHILD(Label, labelWaveNumber);
  OPTIONAL_CHILD(Label, labelCurryWaveNum);  // the same at another place
  CHILD(FlyBallManager, flyBallManager);
  void ShowGoldTrans();                                  // lets the gold slide in
  static void ShowMoneyBall(glm::vec3 from, int value);  // is added when it arrives
  void OnCreate() override;
  void Step() override;

 private:
  void RefreshHp();
  void RefreshRes();
  void RefreshWave();
  Changed<std::pair<int, int>> hearts_;
  Changed<int> resource_, wave_;
};
