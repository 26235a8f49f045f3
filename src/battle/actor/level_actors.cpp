// Creating the actors of a level, and loading those that will appear later.
#include "battle/actor/actor.h"
#include "scene/level_manager.h"

namespace {
using Actors = std::vector<Handle<ActorAIBase>>;
// The field to compare is passed as a member pointer, so one search serves both ids and keys.
// Empty handles in the list are skipped.
template <class T, class V>
auto Find(T& actors, V ActorInfo::*member, V value) {
  return std::ranges::find_if(actors, [&](auto& actor) { return actor && actor->actorInfo.*member == value; });
}
template <class V>
ActorAIBase* First(const Actors& actors, V ActorInfo::*member, V value) {
  auto at = Find(actors, member, value);
  return at == actors.end() ? nullptr : at->Get();
}
// The pointer is read before erasing, which invalidates the iterator. Removing takes the actor off
// the list but doesn't destroy it, so the caller has to look after it.
template <class V>
ActorAIBase* Take(Actors& actors, V ActorInfo::*member, V value, bool remove) {
  auto at = Find(actors, member, value);
  if (at == actors.end()) return nullptr;
  auto* actor = at->Get();
  if (remove) actors.erase(at);
  return actor;
}
}  // namespace

ActorAIBase* LevelManagerBase::GetEnemyById(int id) const { return First(monsterList, &ActorInfo::myId, id); }
ActorAIBase* LevelManagerBase::GetHeroById(int id) const { return First(heroList, &ActorInfo::myId, id); }
ActorAIBase* LevelManagerBase::GetHeroFromPreload(int heroID, bool remove) {
  return Take(preloadList, &ActorInfo::myId, heroID, remove);
}
ActorAIBase* LevelManagerBase::GetHeroFromPreloadByHeroKey(int64_t heroKey, bool remove) {
  // A key of -1 means no particular hero and must not match an entry.
  return heroKey == -1 ? nullptr : Take(preloadList, &ActorInfo::myKey, heroKey, remove);
}
ActorAIBase* LevelManagerBase::GetHeroActorInPreloadListByHeroKey(int64_t heroKey) const {
  return First(preloadList, &ActorInfo::myKey, heroKey);
}
// The hero is parked, not destroyed: hidden and hung below the level, he no longer depends on his
// post. The search keeps him from being listed twice.
void LevelManagerBase::MoveHeroToPreload(ActorAIBase* hero) {
  hero->Clear();
  hero->Owner().SetActive(false);
  hero->Owner().SetParent(&Owner());
  if (std::ranges::find(preloadList, Handle(hero)) == preloadList.end()) preloadList.emplace_back(hero);
}
void LevelManagerBase::UnloadPreloadHeroRes() {
  // The list is emptied before the loop, so nothing that runs during Release or Destroy can find a
  // half-removed hero in it.
  for (auto& hero : std::exchange(preloadList, {})) {
    if (!hero) continue;
    hero->Release();
    Destroy(&hero->Owner());
  }
}
