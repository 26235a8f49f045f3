/*
 * Brings table effects into the world and keeps their objects for reuse. A request looks up the
 * row, gives up if it names no asset for that way to play, and otherwise takes an effect from the
 * pool, places it and plays it. The first play loads the asset and starts it on arrival; later
 * plays restart the object already there. A timer or the caller ends it through Stop, and Release
 * queues it again.
 */
#include "show/effect_data.h"

#include "core/scene_helpers.h"
#include "core/td_debug.h"
#include "engine/clock.h"
#include "engine/random.h"
#include "engine/world/particles.h"
#include "scene/level_info.h"
#include "show/ids.h"
#include "show/particle_controls.h"
#include "staticdata/static_data_center.h"
#include "ui/panel.h"

COMPONENT(EffectData, Component, Stop, Release);

// --- EffectData ---

static SceneObject* EffectRoot() { return LevelInfo::instance ? LevelInfo::instance->GetEffectRoot() : nullptr; }

std::string EffectData::AssetOf(const EffectTemplateVO& row, EffectPlayType type) {
  switch (type) {
    case EffectPlayType::RELEASE:
      return row.release;
    case EffectPlayType::FLIGHT:
      return row.flight;
    case EffectPlayType::PLACEMENT:
      return row.placement;
    case EffectPlayType::HITDAMAGE:
      return row.hitDamage;
    case EffectPlayType::HITCURE:
      return row.hitCure;
  }
  return "";
}

void EffectData::Play() {
  Owner().SetActive(true);
  resObject ? PlayEffect() : Load(false);
}
void EffectData::InitEffectAndHide() {
  Owner().SetActive(false);
  Load(true);
}
void EffectData::Load(bool thenHide) {
  // A play during loading needs no second request: Take starts the effect on arrival if its object
  // is active by then.
  if (isLoading) return;
  isLoading = true;
  auto name = AssetOf(*effectTemp, playType);
  Owner().name = Str(GetEffectId(), "_", EnumNames::NameOf(playType), "_", name);
  auto take = Bound(this, &EffectData::Take);
  AssetBundleLoader::LoadEffectAsset(name, [=](Ptr<const Asset> asset) { take(asset, thenHide); });
}
void EffectData::Take(Ptr<const Asset> asset, bool thenHide) {
  isLoading = false;
  resource_ = asset;
  resObject = asset ? asset->Instantiate(&Owner(), true) : nullptr;
  if (asset && !resObject) Log::Error("InstanceEffect Error: " + asset->name);
  if (resObject) {
    MUtils::SetAllChildLayer(resObject, "Effect");
    resObject->SetActive(true);
    Fit();
    if (connectFrom && connectTo) SetConnection(connectFrom, connectTo);
  }
  // A preloaded effect goes to the pool unplayed. One stopped while loading keeps its new object
  // for the next play.
  if (thenHide)
    Release();
  else if (resObject && Owner().Active())
    PlayEffect();  // it may have been stopped by now
}

void EffectData::PlayEffect() {
  TDDebug::LogEffect(Str("EffectData:Play ", Owner().name, " Time=", Clock::GameTime()));
  // The time runs from the moment the asset is there, not from the call of Play. A lasting effect
  // whose asset comes late gets no timer, because lasts_ is already set.
  if (duration > 0 && !lasts_) CallLater(&EffectData::Stop, duration);
  Fit();
  ParticleSystem::Restart(*resObject);
}
void EffectData::Stop() {
  if (!Owner().ActiveSelf()) return;
  // A timer left from this play would cut short the next one, since the pool hands out the same
  // component again.
  CancelCalls();
  BreakConnection();
  TDDebug::LogEffect(Str("EffectData:Stop ", Owner().name, " Time=", Clock::GameTime()));
  Release();
}
// Leaves timers and beam ends alone, so whoever calls this directly on a running effect must
// cancel its timer first, as StopAllEffect does.
void EffectData::Release() {
  if (Owner().layer == "CastSkillPlayer") MUtils::SetAllChildLayer(&Owner(), "Effect");
  Owner().SetActive(false);
  lasts_ = false;
  EffectPoolManager::RecycleEffect(this);
}

// Comes before Play, which may start the effect at once. The size is relative: an actor twice the
// standard size gives 2, which Fit uses only for rows with canResize 1.
void EffectData::SetTransform(ActorBody& actor) {
  auto& self = Owner();
  transFollow = actor.GetPoint(pointType);
  size = actor.actorSize / ActorBody::ACTOR_STANDARD_SIZE;
  bool isHit = playType == EffectPlayType::HITDAMAGE || playType == EffectPlayType::HITCURE;
  // Placed effects, those bound to Ground or JiaoG, and hits with hitDamageStop 1 go under the
  // effect root; the others become children of their point.
  bool stays = playType == EffectPlayType::PLACEMENT || pointType == EffectPoint::Ground || pointType == EffectPoint::JiaoG ||
               (isHit && effectTemp->hitDamageStop == 1);
  self.SetParent(stays ? EffectRoot() : transFollow.Get());
  self.scale = glm::vec3(1);
  if (stays) {
    self.SetWorldPosition(transFollow->WorldPosition());
    SetWorldRotation(self, Upright(playType == EffectPlayType::PLACEMENT ? 0 : Heading(actor.Owner().WorldRotation())));
  } else {
    // These count from the parent, so zero means exactly on the point. At Tou the point's full
    // rotation stays; elsewhere only its heading is kept and the effect stands upright.
    self.position = {};
    self.rotation = {1, 0, 0, 0};
    if (pointType != EffectPoint::Tou) SetWorldRotation(self, Upright(Heading(transFollow->WorldRotation())));
  }
}
void EffectData::Ejection() {
  auto at = transFollow ? transFollow->WorldPosition() : Owner().WorldPosition();
  Owner().SetParent(EffectRoot());
  Owner().SetWorldPosition(at);
}
// Works on both sides of loading: a timer already started is cancelled, and the flag keeps a later
// PlayEffect from starting one.
void EffectData::LastUntilStopped() {
  lasts_ = true;
  CancelCalls(&EffectData::Stop);
}
void EffectData::SetLocalScale(float scale) {
  localScale = scale;
  Fit();
}
void EffectData::Fit() {
  if (!resObject) return;
  resObject->scale = glm::vec3(localScale);
  if (effectTemp->canResize == 1) resObject->GetOrAdd<ParticleSize>()->Resize(size);
}
// Sets the size instead of multiplying it, so repeated calls don't add up: 0.5 gives 50, whatever
// it was before.
void EffectData::ScaleParticle(float scale) {
  constexpr float whole = 100;
  if (!resObject) return;
  for (auto* system : resObject->AllBelow<ParticleSystem>())
    if (system->stretch > 0) system->startSize = {whole * scale};
}

void EffectData::SetConnection(SceneObject* from, SceneObject* to) {
  connectFrom = from;
  connectTo = to;
  if (!resObject) return;  // it is connected once the asset is loaded
  auto* beam = resObject->GetOrAdd<ConnectEffectEditor>();
  beam->StartPosition = from;
  beam->EndPostion = to;
  resObject->SetActive(true);
}
void EffectData::BreakConnection() {
  connectFrom = connectTo = nullptr;
  // Without both ends the beam draws no points, so the next play doesn't stretch to the old
  // objects.
  if (auto* beam = resObject ? resObject->Get<ConnectEffectEditor>() : nullptr) beam->StartPosition = beam->EndPostion = nullptr;
}

// --- the pool ---

EffectData* EffectPoolManager::GetEffectNotInUse(int key) {
  auto& free = effectDic[key];
  // Queued effects may have been destroyed meanwhile; their empty handles are dropped until a
  // living one turns up.
  while (!free.empty()) {
    auto* effect = free.front().Get();
    free.pop_front();
    if (effect) return effect;
  }
  return nullptr;
}
EffectData* EffectPoolManager::GetEffectData(Row<EffectTemplateVO> temp, EffectPlayType type) {
  // The type sits above the lowest 24 bits: effect 7 with type value 2 gives 33554432 + 7 =
  // 33554439. Keys stay distinct as long as ids are from 0 to 16777215.
  int key = temp->effectID + (static_cast<int>(type) << 24);
  auto* effect = GetEffectNotInUse(key);
  if (!effect) {
    effect = SceneObject::Create("effect", nullptr, true)->Add<EffectData>();
    effect->effectTemp = temp;
    effect->playType = type;
    effect->key = key;
    effect->duration = StaticDataCenter::GetTime(temp->totalLen);
    effect->pointType = type == EffectPlayType::RELEASE     ? temp->bindRelease
                        : type == EffectPlayType::FLIGHT    ? temp->bindFlight
                        : type == EffectPlayType::PLACEMENT ? EffectPoint::Ground
                                                            : EffectPoint::Du;
  }
  useEffectList.push_back(effect);
  return effect;
}
void EffectPoolManager::RecycleEffect(EffectData* effect) {
  if (!effect) return;
  auto& free = effectDic[effect->key];
  RemoveFromUse(effect);
  // Release can run twice for one effect; queued twice, it would be handed to two callers at once.
  if (std::ranges::find(free, Handle<EffectData>(effect)) == free.end()) free.push_back(effect);
}
void EffectPoolManager::RemoveFromUse(EffectData* ed) { std::erase(useEffectList, Handle<EffectData>(ed)); }
void EffectPoolManager::StopAllEffect() {
  // Release takes the effect out of useEffectList, so the loop runs over a list moved out
  // beforehand.
  for (auto& effect : std::exchange(useEffectList, {}))
    if (effect) {
      effect->CancelCalls();
      effect->Release();
    }
}
void EffectPoolManager::DestroyAllEffect(bool destroyObj) {
  auto end = [destroyObj](auto effects) {
    for (auto& effect : effects)
      if (destroyObj && effect) Destroy(&effect->Owner());
  };
  end(std::exchange(useEffectList, {}));
  for (auto& [key, free] : std::exchange(effectDic, {})) end(free);
}

// --- the controller ---

EffectData* EffectController::Take(int effectID, EffectPlayType type, bool must) {
  auto row = effectID == 0 ? nullptr : EffectTemplateVODataCenter::GetTemplateVO(effectID, must);
  if (!row) return nullptr;
  if (!EffectData::AssetOf(*row, type).empty()) return EffectPoolManager::GetEffectData(row, type);
  TDDebug::LogEffect(Str("EffectTemplateVO effectId=", effectID, " type=", EnumNames::NameOf(type), " is null!"));
  return nullptr;
}
EffectData* EffectController::PlayEffect(int effectID, ActorBody* actor, EffectPlayType efPoType, bool must) {
  auto* effect = actor ? Take(effectID, efPoType, must) : nullptr;
  if (!effect) return nullptr;
  effect->SetTransform(*actor);
  effect->Play();
  return effect;
}
EffectData* EffectController::PlayEffect(int effectID, glm::vec3 pos, glm::quat rot, EffectPlayType epType) {
  auto* effect = Take(effectID, epType, false);
  if (!effect) return nullptr;
  if (effect->pointType == EffectPoint::Screen && UIPanelManagerLocal::instance) {
    effect->Owner().SetParent(nullptr);
    effect->Owner().SetWorldPosition(pos);
    auto* panel = UIPanelManagerLocal::instance->OpenPanelIndependent(UIPanelDefine::UIScreenEffectPanel,
                                                                      Args::Of(effect->effectTemp->totalLen));
    if (panel) panel->Owner().Tell("SetEffect", Store(&effect->Owner()));
  } else {
    effect->Owner().SetParent(EffectRoot());
    effect->Owner().SetWorldPosition(pos);
    SetWorldRotation(effect->Owner(), rot);
  }
  effect->Play();
  return effect;
}

static EffectData* Last(EffectData* effect) {
  if (effect) effect->LastUntilStopped();
  return effect;
}
EffectData* EffectController::PlayUntilStopped(int effectID, ActorBody* actor, EffectPlayType type) {
  return Last(PlayEffect(effectID, actor, type));
}
EffectData* EffectController::PlayUntilStopped(int effectID, glm::vec3 pos) { return Last(PlayEffectRelease(effectID, pos)); }

void EffectController::PreloadEffect(ActorBody* actor, int effectID, bool must) {
  if (effectID == 0 || !actor || !EffectTemplateVODataCenter::GetTemplateVO(effectID, must)) return;
  for (int type = 1; type <= 5; ++type) HotEffect(effectID, static_cast<EffectPlayType>(type));
}
void EffectController::HotEffect(int effectID, EffectPlayType efPoType) {
  auto* effect = Take(effectID, efPoType, false);
  if (!effect) return;
  effect->Owner().SetParent(EffectRoot());
  // A pooled effect that has its object goes straight back; a new one loads hidden and returns to
  // the pool in Take.
  effect->IsCreated() ? effect->Release() : effect->InitEffectAndHide();
}
void EffectController::LoadEffectAsset(ActorBody* actor, const std::string& assetName) {
  if (assetName.empty() || !actor) return;
  // Counted before the request, so that an answer that comes at once finds it counted.
  // EffectLoaded is called even for a null asset, because the pointer is ignored.
  ++actor->effectToLoad;
  auto loaded = Bound(actor, &ActorBody::EffectLoaded);
  AssetBundleLoader::LoadEffectAsset(assetName, [=](Ptr<const Asset>) { loaded(assetName); });
}
