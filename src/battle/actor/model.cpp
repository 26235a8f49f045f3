// The appearance of an actor: the model, the points for effects, the shadow and the health bar.
#include "battle/actor/actor.h"
#include "battle/hud/hp_slider.h"
#include "core/scene_helpers.h"
#include "engine/world/particles.h"
#include "engine/world/shapes.h"
#include "resources/asset_bundle_loader.h"
#include "show/display_model_manager.h"
#include "show/effect_data.h"
#include "staticdata/battle/models.h"

namespace {
constexpr Color plain{0, 0, 0}, colder{0.05f, 0.05f, 0.5f};  // colours that are mixed into the model's own
constexpr float inColours = 0, recoloured = 2;

void SetGreyOf(const SceneObject& model, float grey) {
  for (auto* visual : model.AllBelow<Visual>()) visual->sharedMaterial->isGray = grey == 1;
}
// Lowers each channel by how far it lies below the strongest one. For colder, red and green become
// 1 - (0.5 - 0.05) * 0.9 = 0.595 and blue stays 1; plain gives 1 for all three, which removes the
// tint. Alpha is kept.
void SetTintOf(const SceneObject& model, Color tint) {
  constexpr float strength = 0.9f;
  float most = std::max({tint.r, tint.g, tint.b});
  auto left = [&](float part) { return 1 - (most - part) * strength; };
  for (auto* visual : model.AllBelow<Visual>()) {
    auto& color = visual->sharedMaterial->color;
    color = Color{left(tint.r), left(tint.g), left(tint.b), color.a};
  }
}

// Some models serve for several kinds of monsters. This component changes the colours for a variant. If a texture has 4 x 4 cells
// it shows one of them.
class ActorChange : public Component {
 public:
  SETTING(bool, changeColor, false);
  SETTING(bool, changeGrey, false);
  SETTING(bool, changeMainTexOff, false);
  void OnStart() override {
    if (auto* actor = Owner().GetInParents<ActorAIBase>()) Change(actor->resChange);
  }
  void Change(int c) {
    if (changeColor) SetTintOf(Owner(), c < 1 ? plain : colder);
    if (changeGrey) SetGreyOf(Owner(), c < 1 ? inColours : recoloured);
    // The integer division is intended: variant 6 gives cell (1, 2) and so an offset of (0.25,
    // 0.5).
    if (changeMainTexOff)
      for (auto* visual : Owner().AllBelow<Visual>()) visual->sharedMaterial->mainTextureOffset = glm::vec2(c / 4, c % 4) * 0.25f;
  }
};
COMPONENT(ActorChange, Component, Change);
}  // namespace

// An asset on the device is loaded during the call. If it has to be downloaded, a stand-in is shown until it comes.
void ActorAIBase::LoadActorAsset(int assetID) {
  auto name = InstanceMarkManager::GetAssetBundleNameByResourseId(assetID, false);
  // The same model is still there, for instance hidden after a death, so it is shown again without
  // loading.
  if (resObject && name == resName) {
    resObject->SetActive(true);
    return InitAtt();
  }
  resName = name;
  // An actor without a model must still get his attributes and state.
  if (name.empty()) return InitAtt();
  // Set before loading, because ActorChange reads it from the actor when the new model starts.
  resChange = InstanceMarkManager::GetModelChangeByResourseId(assetID);
  auto take = Bound(this, [this, name](const Ptr<const Asset>& asset) {
    // The asset may arrive late. It is ignored if another model was asked for meanwhile, or if the
    // actor has left or died.
    if (resName != name || hasLeft || (isInited && !IsAlive())) return;
    if (!asset && resObject) return;  // the download has failed, so the stand-in stays
    Destroy(resObject.Get());
    resObject = asset ? asset->Instantiate(&Owner()) : nullptr;
    if (resObject) {
      RemoveAttackTarget();
      // Has to come before GetPoint and CreateWeapon search for points, since the old model has
      // just been destroyed.
      ClearPoint();
      resObject->scale = glm::vec3(modelScale);
      actorAnim = resObject->GetOrAdd<AnimationController>();
      constexpr int colderKind = 1;
      if (resChange == colderKind) {
        SetColor(colder);
        if (auto* shine = GetPoint(EffectPoint::Weapon)->GetBelow<ParticleSystem>()) shine->Owner().SetActive(false);
      }
      if (!asset->IsTemporary()) CreateWeapon();
    }
    SetName(actorInfo.myId);
    InitAtt();
  });
  PreloadEffects();
  AssetBundleLoader::LoadAsset(name, take, AssetBundleLoader::TemporaryAssetType::Model);
}
void ActorAIBase::PreloadEffects() {
  for (int id : attackEffect) EffectController::PreloadEffect(this, id, true);
  if (!skillAI) return;
  skillAI->PreloadActiveEffect();
  skillAI->PreloadPassiveEffect();
}
// Call this before LoadActorAsset, because CreateWeapon reads both values as soon as the model is
// there.
void ActorAIBase::SetArtifactLoadInfo(const HeldArtifact& artifact) {
  artifactGrade_ = artifact.grade;
  artifactName_ = artifact.model > 0 ? InstanceMarkManager::GetAssetBundleNameByResourseId(artifact.model, false) : "";
}
void ActorAIBase::CreateWeapon() {
  if (artifactGrade_ < 0) return;
  ArtifactGrade::SetArtifactOnOffByGrade(resObject, artifactGrade_);
  auto* point = resObject->GetBelow<WeaponPoint>();
  // Grade 0 only switches the parts of the hero's own model. A higher grade also loads a separate
  // weapon, if there is a name for it and a point to hang it on.
  if (artifactGrade_ == 0 || artifactName_.empty() || !point) return;
  auto take = Bound(this, [this, on = Handle(point), name = artifactName_](const Ptr<const Asset>& asset) {
    if (!on || !asset || artifactName_ != name) return;  // the actor has another model or artifact by now
    auto* weapon = asset->Instantiate(&on->Owner());
    ArtifactGrade::SetArtifactOnOffByGrade(weapon, artifactGrade_);
    // The weapon may come after the model was set up, so it takes over the actor's layer here.
    if (weapon) MUtils::SetAllChildLayer(weapon, Owner().layer);
  });
  AssetBundleLoader::LoadAsset(artifactName_, take);
}
void ActorAIBase::SetName(int id) { Owner().name = Str(resName, resName.empty() ? "" : "_", id); }

// A point that turns out to be the actor object itself is skipped, because searching below it
// would stop every effect on the actor.
void ActorAIBase::ClearPointChildren() {
  for (auto point :
       {EffectPoint::Jiao, EffectPoint::Tou, EffectPoint::Shou, EffectPoint::Du, EffectPoint::Weapon, EffectPoint::Halo})
    if (auto* at = GetPoint(point); at != &Owner())
      for (auto* effect : at->AllBelow<EffectData>()) effect->Stop();
}
void ActorAIBase::SetAlpha(float a) {
  if (resObject)
    for (auto* visual : resObject->AllBelow<Visual>()) visual->sharedMaterial->color.a = a;
}
void ActorAIBase::SetGrey(float grey) {
  if (resObject) SetGreyOf(*resObject, grey);
}
void ActorAIBase::SetColor(Color tint) {
  if (resObject) SetTintOf(*resObject, tint);
}
// Effects below the model keep their own layer. The actor's own layer isn't touched, so it can
// serve to restore the model.
void ActorAIBase::SetInvisible(bool invisible) {
  for (auto* visual : resObject ? resObject->AllBelow<Visual>() : std::vector<Visual*>())
    if (!visual->Owner().GetInParents<EffectData>()) visual->Owner().layer = invisible ? "Invisible" : Owner().layer;
  ShowShadow(!invisible);
}
void ActorAIBase::HideActorObject() {
  if (resObject) resObject->SetActive(false);
  ShowShadow(false);
}
// The shadow is created when it is first shown, with the actorSize of that moment; hiding one that
// doesn't exist creates nothing.
void ActorAIBase::ShowShadow(bool shown) {
  if (!shadow_ && shown && actorInfo.colliderRadius > 0) {
    shadow_ = SceneObject::Create("Shadow", &Owner());
    auto* spot = shadow_->Add<Mesh>();
    spot->order = -1;
    spot->MakeSector(actorSize, 360, {0, 0, 0, 0});
    // Every point starts transparent and the first is darkened, so the spot fades out from there.
    spot->points[0].color.a = 0.7f;
  }
  if (shadow_) shadow_->SetActive(shown);
}

void ActorAIBase::CreateSkillCD() {
  if (!skillCD_) {
    skillCD_ = SceneObject::Create("SkillCD", &Owner())->Add<Mesh>();
    skillCD_->order = -1;
  }
  skillCD_->Owner().SetActive(true);
}
// Does nothing until CreateSkillCD has made the ring.
void ActorAIBase::UpdateSkillCD() {
  if (!skillCD_) return;
  constexpr float radius = 200;
  skillCD_->Owner().rotation = glm::inverse(Owner().WorldRotation());  // keeps the ring from turning with the actor
  // Cancels the actor's height, so the ring stays on the ground when he is above it.
  skillCD_->Owner().position.y = -Position().y;
  // A dead actor, or one without an active skill, gets an angle of 0 and so an empty ring; 0.5
  // gives a half circle.
  float left = skillAI && skillAI->skill1 && IsAlive() ? skillAI->skill1->CDPercent() : 0;
  skillCD_->MakeSector(radius, 360 * left, {0.5f, 0.8f, 1, 0.35f});
}

void ActorAIBase::UpdateHpSlider() {
  auto& info = actorInfo;
  bool isWounded = info.curHp < info.maxHp;
  // A boss shows his bar even at full health. Others get one only when wounded: 500 of 500 shows
  // none, 499 does. Unavailable actors lose theirs.
  if (!IsAvaliable() || (!isBoss && !isWounded)) return HpSliderMgr::HideBattleHpSlider(Owner());
  if (isBoss) return HpSliderMgr::ShowBossHpSlider(Owner(), info.hpPer1(), actorHeight, info.name);
  auto type = isCampHero ? ESliderType::SliderHeroHp : ESliderType::SliderEnemyHp;
  HpSliderMgr::ShowHpSlider(Owner(), info.hpPer1(), actorHeight, type);
}
