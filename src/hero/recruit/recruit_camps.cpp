/*
 * Reports a touched camp to a component above, and turns cards by narrowing the front to zero
 * width before the back widens from it.
 */
#include "hero/recruit/recruit_camps.h"

#include "engine/ui/widgets.h"
#include "ui/anim_center.h"

COMPONENT(RecruitFactionItem, Component, OnClick);
COMPONENT(UIRecruitFlipAnimation, Component);

void RecruitFactionItem::OnClick() { CallAbove(*this, func, Store(faction)); }

Routine UIRecruitFlipAnimation::StartAnimation(SceneObject* first, SceneObject* second) {
  Handle<SceneObject> front(first), back(second);
  constexpr glm::vec3 narrow(0, 1, 1), wide(1);
  front->SetActive(true);
  back->SetActive(false);
  UIAnimCenter::StartAnim(this, front, wide, narrow, CurveMethod::Scale_Linear, PerTime);
  // The faces change while the front has no width. With the default times a turn takes 0.15 + 0.4
  // = 0.55 seconds.
  co_await Seconds(PerTime);
  UIAnimCenter::StopAnim(this);
  front->SetActive(false);
  front->scale = wide;  // for the next time
  back->SetActive(true);
  UIAnimCenter::StartAnim(this, back, narrow, wide, CurveMethod::Scale_Linear, afterTime);
}
