#pragma once
#include "battle/actor/actor.h"
#include "battle/scene/marks.h"
#include "staticdata/shared/scene_objects.h"

class EffectData;

// An object on the battlefield that casts a skill when the player touches it, or when an actor comes near or casts a skill. After
// that it rests. Some objects disappear after a number of casts.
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
  void Show(int effectId);  // replaces the effect shown; 0: none
  Row<SceneInteractiveTemplateVO> sceneInteractiveTemp;
  int castedTimes = 0;
  Handle<EffectData> shown_;
};

// A treasure box, which the player must touch before it disappears.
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
