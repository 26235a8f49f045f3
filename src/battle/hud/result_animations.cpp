#include "battle/hud/result_animations.h"

#include "engine/clock.h"
#include "ui/anim_center.h"

COMPONENT(FbJieSuanStarAnimation, Component);
COMPONENT(FbJieSuanWinAwardGridAnimation, Component);
COMPONENT(FbJieSuanWinBtnAnimation, Component);

void FbJieSuanStarAnimation::Play(int stars, VoidDelegate del) { showing_ = Show(stars, std::move(del)); }
Routine FbJieSuanStarAnimation::Show(int stars, VoidDelegate del) {
  constexpr float apart = 0.3f, growing = 0.2f;
  for (size_t i = 0; i < yellowStarArray.size(); ++i) {
    yellowStarArray[i]->grey = true;
    splashEffectArray[i]->SetActive(false);
  }
  for (int i = 0; i < std::min<int>(stars, static_cast<int>(yellowStarArray.size())); ++i) {
    co_await Seconds(apart);
    yellowStarArray[i]->grey = false;
    UIAnimCenter::StartAnim(this, &yellowStarArray[i]->Owner(), CurveMethod::Scale_Appear, growing);
    co_await Seconds(growing);
    splashEffectArray[i]->SetActive(true);
  }
  if (del) del();
}

void FbJieSuanWinAwardGridAnimation::Play(VoidDelegate del) { showing_ = Show(std::move(del)); }
Routine FbJieSuanWinAwardGridAnimation::Show(VoidDelegate del) {
  constexpr float before = 0.1f, after = 0.3f;
  auto cells = Owner().AllBelow<AwardCtrl>();
  std::vector<Handle<AwardCtrl>> shown;
  for (auto* cell : cells)
    if (cell->Owner().ActiveSelf()) shown.emplace_back(cell), cell->Owner().SetActive(false);
  if (!shown.empty()) co_await Seconds(before);
  for (auto& cell : shown)
    if (cell) cell->Owner().SetActive(true);
  if (!shown.empty()) co_await Seconds(after);
  if (del) del();
}

void FbJieSuanWinBtnAnimation::Play(VoidDelegate del) {
  Owner().SetActive(true);
  showing_ = Show(std::move(del));
}
Routine FbJieSuanWinBtnAnimation::Show(VoidDelegate del) {
  constexpr float growing = 0.2f, after = 0.2f;
  Owner().scale = glm::vec3(0);
  if (startDelay > 0) co_await Seconds(startDelay);
  UIAnimCenter::StartAnim(this, &Owner(), glm::vec3(0.1f), glm::vec3(1), CurveMethod::Scale_Linear, growing);
  co_await Seconds(growing + after);
  if (del) del();
}
