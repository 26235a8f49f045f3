#include "scene/level_manager.h"

#include "scene/building.h"
#include "scene/level_info.h"

COMPONENT(LevelActor, Component);
COMPONENT(LevelManagerBase, Component);

namespace {
using Actors = std::vector<Handle<LevelActor>>;
template <class T, class V>
auto Find(T& actors, V LevelActor::Info::*member, V value) {
  return std::ranges::find_if(actors, [&](auto& actor) { return actor && actor->actorInfo.*member == value; });
}
template <class V>
LevelActor* First(const Actors& actors, V LevelActor::Info::*member, V value) {
  auto at = Find(actors, member, value);
  return at == actors.end() ? nullptr : at->Get();
}
template <class V>
LevelActor* Take(Actors& actors, V LevelActor::Info::*member, V value, bool remove) {
  auto at = Find(actors, member, value);
  if (at == actors.end()) return nullptr;
  auto* actor = at->Get();
  if (remove) actors.erase(at);
  return actor;
}
}  // namespace

void LevelManagerBase::OnBuildingPress(IrregularObject* building, bool isPress) {
  if (isPress) currentPressSceneObj_ = building;
}
void LevelManagerBase::OnBuildingClick() {
  if (auto pressed = std::exchange(currentPressSceneObj_, nullptr))
    OnBuildingFunctionCall(pressed->buldingName, pressed->functionID);
}

LevelInfo* LevelManagerBase::levelInfo() {
  if (!levelInfo_) levelInfo_ = LevelInfo::instance;
  return levelInfo_;
}
LevelActor* LevelManagerBase::GetEnemyById(int id) const { return First(monsterList, &LevelActor::Info::myId, id); }
LevelActor* LevelManagerBase::GetHeroById(int id) const { return First(heroList, &LevelActor::Info::myId, id); }
LevelActor* LevelManagerBase::GetHeroFromPreload(int heroID, bool remove) {
  return Take(preloadList, &LevelActor::Info::myId, heroID, remove);
}
LevelActor* LevelManagerBase::GetHeroFromPreloadByHeroKey(int64_t heroKey, bool remove) {
  return heroKey == -1 ? nullptr : Take(preloadList, &LevelActor::Info::myKey, heroKey, remove);
}
LevelActor* LevelManagerBase::GetHeroActorInPreloadListByHeroKey(int64_t heroKey) const {
  return First(preloadList, &LevelActor::Info::myKey, heroKey);
}
void LevelManagerBase::MoveHeroToPreload(LevelActor* hero) {
  hero->Clear();
  hero->Owner().SetActive(false);
  hero->Owner().SetParent(&Owner());
  if (std::ranges::find(preloadList, Handle(hero)) == preloadList.end()) preloadList.emplace_back(hero);
}
void LevelManagerBase::UnloadPreloadHeroRes() {
  for (auto& hero : std::exchange(preloadList, {})) {
    if (!hero) continue;
    hero->Release(false);
    Destroy(&hero->Owner());
  }
}
