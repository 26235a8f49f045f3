#pragma once
#include <deque>
#include <map>

#include "resources/asset_bundle_loader.h"
#include "show/attachment_points.h"
#include "show/lines.h"

// An effect of the tables as it is seen in the world, in one of the ways to play it. It comes out of the pool, loads its asset at
// its first play, and goes back when its time is over:
//   auto* effect = EffectController::PlayEffect(skill.effectId, actor, EffectPlayType::RELEASE);
class EffectData : public Component {
 public:
  Row<EffectTemplateVO> effectTemp;
  EffectPlayType playType{};
  EffectPoint pointType{};
  int key = 0;         // names its queue in the pool
  float duration = 0;  // seconds; 0: until it is stopped

  void Play();  // loads it first when need be
  void InitEffectAndHide();
  void Stop();
  void Release();
  void SetTransform(ActorBody& actor);  // puts the effect on its point of the actor, with which most effects then move
  void Ejection();                      // leaves the actor and stays where it is
  void LastUntilStopped();              // whatever the table's duration; the caller must stop the effect
  void SetLocalScale(float scale);
  void ScaleParticle(float scale);                         // of stretched particles, as a beam has
  void SetConnection(SceneObject* from, SceneObject* to);  // stretches the effect between two objects, as a beam
  void BreakConnection();
  bool IsCreated() const { return resObject; }
  int GetEffectId() const { return effectTemp->effectID; }
  static std::string AssetOf(const EffectTemplateVO& row, EffectPlayType type);  // empty: the effect isn't played in this way

  // The component that moves the effect as a projectile. One of another class is replaced.
  template <class T>
  T* GetAttackAI() {
    auto* has = attackAI.Get();
    if (has && typeid(*has) == typeid(T)) return static_cast<T*>(has);
    ::Destroy(has);
    auto* made = Owner().Add<T>();
    attackAI = made;
    return made;
  }

 private:
  void PlayEffect();
  void Load(bool thenHide);
  void Take(Ptr<const Asset> asset, bool thenHide);
  void Fit();
  Handle<SceneObject> resObject, transFollow, connectFrom, connectTo;
  Handle<Component> attackAI;
  Ptr<const Asset> resource_;  // held as long as it may be played again
  bool isLoading = false, lasts_ = false;
  float size = 1, localScale = 1;
};

// Keeps effects for the next time: one queue for each effect and way to play it.
class EffectPoolManager {
 public:
  static EffectData* GetEffectData(Row<EffectTemplateVO> temp, EffectPlayType type);
  static void RecycleEffect(EffectData* effect);
  static void RemoveFromUse(EffectData* ed);  // the caller ends the effect; StopAllEffect doesn't
  static void StopAllEffect();                // called when a battle ends
  static void DestroyAllEffect(bool destroyObj);

 private:
  static EffectData* GetEffectNotInUse(int key);
  static inline std::vector<Handle<EffectData>> useEffectList;
  static inline std::map<int, std::deque<Handle<EffectData>>> effectDic;
};

// Plays the effects of the tables. All functions return null for an effect that isn't played in this way.
class EffectController {
 public:
  static EffectData* PlayEffect(int effectID, ActorBody* actor, EffectPlayType efPoType, bool must = false);
  static EffectData* PlayEffect(int effectID, glm::vec3 pos, glm::quat rot, EffectPlayType epType);
  static EffectData* PlayEffectPlace(int effectID, glm::vec3 pos, glm::quat rot) {
    return PlayEffect(effectID, pos, rot, EffectPlayType::PLACEMENT);
  }
  static EffectData* PlayEffectFly(int effectID, glm::vec3 pos) {
    return PlayEffect(effectID, pos, {1, 0, 0, 0}, EffectPlayType::FLIGHT);
  }
  static EffectData* PlayEffectRelease(int effectID, glm::vec3 pos) {
    return PlayEffect(effectID, pos, {1, 0, 0, 0}, EffectPlayType::RELEASE);
  }
  // Plays an effect until the caller stops it, whatever the table's duration. If it ended by itself, the pool might have
  // given it to somebody else by the time the caller stops it.
  static EffectData* PlayUntilStopped(int effectID, ActorBody* actor, EffectPlayType type);
  static EffectData* PlayUntilStopped(int effectID, glm::vec3 pos);
  static void PreloadEffect(ActorBody* actor, int effectID, bool must);
  static void HotEffect(int effectID, EffectPlayType efPoType);
  static void LoadEffectAsset(ActorBody* actor, const std::string& assetName);  // calls the actor's EffectLoaded in the end

 private:
  static EffectData* Take(int effectID, EffectPlayType type, bool must);
};
