#include "pvp/contest/podium.h"

COMPONENT(ContestPodium, WorldView);

void ContestPodium::Show(const std::array<int, 3>& heroes) {
  using enum EmModelDisplayType;
  bool isShown = DisplayModelManager::IsShown(competitionDisplayInfoTop1);
  if (isShown && heroes == heroes_) return;
  Release();
  heroes_ = heroes;
  auto row = [&](size_t place) { return heroes[place] > 0 ? HeroTemplateVODataCenter::GetTemplateVO(heroes[place]) : nullptr; };
  DisplayModelManager::ShowModel(row(0) ? row(0)->model : 0, true, competitionDisplayInfoTop1, nullptr, false, row(0));
  auto& manager = *DisplayModelManager::instance;
  constexpr EmModelDisplayType places[] = {competitionDisplayInfoTop2, competitionDisplayInfoTop3};
  for (size_t i = 0; i < beside_.size(); ++i) {
    auto hero = row(i + 1);
    if (!hero) continue;
    auto* place = manager.showModelCtrl1->Owner().Clone(&manager.Owner());
    place->position = DisplayModelManager::GetDisplayInfo(places[i])->modelPosition.Now();
    beside_[i] = place->Get<DisplayModelController>();
    beside_[i]->LoadModel(hero->model, DisplayModelManager::GetDisplayInfo(competitionDisplayInfoTop1), true);
  }
}
void ContestPodium::Release() {
  for (auto& one : beside_)
    if (one) one->Release(), Destroy(&one->Owner());
  beside_ = {};
  if (DisplayModelManager::IsShown(EmModelDisplayType::competitionDisplayInfoTop1)) DisplayModelManager::Release();
}
