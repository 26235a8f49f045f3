#pragma once
#include "battle/actor/actor.h"
#include "battle/scene/marks.h"
#include "staticdata/shared/scene_objects.h"

class EffectData;

// A thing of the battlefield that casts a skill: when the player touches it, or when somebody comes near or casts. Then it rests,
// and some are used up.
class InteractiveAI : public ActorAIBase {
 public:
  void Init(int id);
  void InitData(int actorId) override;
  void InitAtt() override;
  void StartBattle() override;
  void StepFrame() override;
  void Clear() override;
  void OnMouseClickEvent();
  Ptr<WarReportSkill> GetSkillReport(int skillId) override { return WaveRecord::GetInteractSkill(skillId); }

  void EnterTriggerReady() override { Show(sceneInteractiveTemp->effect2); }
  void UpdateTriggerReady() override;
  void EnterTriggerCast() override;
  void UpdateTriggerCast() override;
  void EnterTriggerCD() override;
  void UpdateTriggerCD() override;

 private:
  bool IsConditionMet() const;
  glm::vec3 CastPlace() const;
  void Show(int effectId);  // in place of what it showed; 0: nothing
  Row<SceneInteractiveTemplateVO> sceneInteractiveTemp;
  int castedTimes = 0;
  Handle<EffectData> shown_;
};

// A treasure box. The player has to touch it before it goes.
class BoxAI : public ActorAIBase {
 public:
  Handle<BoxMark> boxMark;
  Row<SceneBoxTemplateVO> boxTemp;
  void Init(int id);
  void InitData(int boxID) override;
  void InitAtt() override;
  void OnMouseClickEvent();

  void EnterBorn() override;
  void UpdateBorn() override;
  void EnterIdle() override;
  void UpdateIdle() override;
  void EnterDie() override;
  void EnterDisappear() override {}
  void UpdateDisappear() override;

 private:
  Handle<EffectData> awaitEffect_;
};
