/*
 * Puts up to three heroes on the stage that screens share through DisplayModelManager. Show only
 * notes the heroes and clears the stage if they have changed; Step then finds it empty and sets
 * the models up while the podium's screen is active.
 */
#include "pvp/contest/podium.h"

#include "ui/panel.h"

COMPONENT(ContestPodium, WorldView);
using enum EmModelDisplayType;

void ContestPodium::Show(const std::array<int, 3>& heroes) {
  if (heroes_ != heroes) {
    heroes_ = heroes;
    LeaveStage();
  }
}
void ContestPodium::Step() {
  auto* screen = Owner().GetInParents<UIPanelCtrlBase>();
  bool isSeen = !screen || screen->isUIActive();
  // Another screen that closes leaves the stage empty, or brings back only the first hero.
  bool isGone = DisplayModelManager::CurryDisplayType() == EmModelDisplayType::None ||
                (!isOnStage_ && DisplayModelManager::IsShown(competitionDisplayInfoTop1));
  // Leaving comes first, so that old copies are destroyed before EnterStage makes new ones.
  if (!isSeen || isGone) LeaveStage();
  if (isSeen && isGone) EnterStage();
}
void ContestPodium::EnterStage() {
  isOnStage_ = true;
  auto row = [&](size_t place) { return heroes_[place] > 0 ? HeroTemplateVODataCenter::GetTemplateVO(heroes_[place]) : nullptr; };
  DisplayModelManager::ShowModel(row(0) ? row(0)->model : 0, true, competitionDisplayInfoTop1, nullptr, false, row(0));
  auto& manager = *DisplayModelManager::instance;
  constexpr EmModelDisplayType places[] = {competitionDisplayInfoTop2, competitionDisplayInfoTop3};
  for (size_t i = 0; i < beside_.size(); ++i) {
    auto hero = row(i + 1);
    if (!hero) continue;
    // The first hero uses the manager's own model; the other two are copies of it, moved to their
    // places.
    auto* place = manager.showModelCtrl1->Owner().Clone(&manager.Owner());
    place->position = DisplayModelManager::GetDisplayInfo(places[i])->modelPosition.Now();
    beside_[i] = place->Get<DisplayModelController>();
    beside_[i]->LoadModel(hero->model, DisplayModelManager::GetDisplayInfo(competitionDisplayInfoTop1), true);
  }
}
void ContestPodium::LeaveStage() {
  isOnStage_ = false;
  for (auto& one : beside_) {
    if (!one) continue;
    one->Release();
    Destroy(&one->Owner());
  }
  beside_ = {};
  // Another screen may be using the stage by now, so it is released only while it still shows the
  // first hero.
  if (DisplayModelManager::IsShown(competitionDisplayInfoTop1)) DisplayModelManager::Release();
}
