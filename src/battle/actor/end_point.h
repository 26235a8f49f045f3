#pragma once
#include "battle/actor/actor.h"

// The goal of the monsters, which the player defends. All end points of a level share the same hearts.
class EndPointAI : public ActorAIBase {
 public:
  static constexpr int END_POINT_RANGE = 200;

  void Init(int endPointId);
  void InitData(int actorId) override;
  void InitAtt() override;
  void StartBattle() override { ShowLife(); }
  void StepFrame() override;
  void UpdateDisappear() override;

  bool PlayOnHurt(int damage);  // `damage` is negative; returns false when no hearts are left
  void OnMouseClickEvent();

 private:
  void ShowLife();
  void CheckEnemyInCircle();
};
