#pragma once
#include "engine/world/visual.h"

enum class ESliderType {
  SliderHeroHp = 1,
  SliderEnemyHp,
  SliderReborn,
  SliderEndPointHp,
  SliderBossHp,
  SliderHeroCastSkill,
  SliderEnemyCastSkill,
  SliderBossCastSkill,
  SliderHpAndMp_Pvp
};

// Bars over actors: their hit points, and the progress of preparing a skill.
namespace HpSliderMgr {
void ShowHpSlider(SceneObject& owner, float share, float height, ESliderType type);
void ShowBossHpSlider(SceneObject& owner, float share, float height, const std::string& name);
void HideBattleHpSlider(SceneObject& owner);
void ShowCastSlider(SceneObject& owner, float progress, float height, ESliderType type);
void HideCastSlider(SceneObject& owner);
}  // namespace HpSliderMgr
