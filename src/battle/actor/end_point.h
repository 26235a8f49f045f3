#pragma once
#include "battle/actor/actor.h"

// What the player defends. All end points of a level share their hearts.
class EndPointAI : public ActorAIBase {
 public:
  static constexpr int END_POINT_RANGE = 200;

  void Init(int endPointId);
  void InitData(int actorId) override;
  void InitAtt() override;
  void StartBattle() override { ShowLife(); }
  void StepFrame() override;
  void UpdateDisappear() override;

  bool PlayOnHurt(int damage);  // below 0; false when these were the last hearts
  void OnMouseClickEvent();

 private:
  void ShowLife();
  void CheckEnemyInCircle();
};
