// How an actor looks: its model, the points that effects hang on, its shadow and its bar.
#include "battle/actor/actor.h"
#include "battle/hud/hp_slider.h"
#include "engine/world/figure.h"
#include "engine/world/shapes.h"
#include "resources/asset_bundle_loader.h"
#include "show/effect_data.h"
#include "staticdata/battle/models.h"

// What is on the device comes within the call; a model that has to be fetched first replaces a stand-in later.
void ActorAIBase::LoadActorAsset(int assetID) {
  auto name = InstanceMarkManager::GetAssetBundleNameByResourseId(assetID, false);
  if (resObject && name == resName) {
    resObject->SetActive(true);
    return InitAtt();
  }
  resName = name;
  if (name.empty()) return InitAtt();
  auto row = InstanceMarkTemplateVODataCenter::GetTemplateVO(assetID);
  bool isOther = row && row->change == 1;  // the same model, of a colder kind
  auto take = [self = Handle(this), name, isOther](const Ptr<const Asset>& asset) {
    if (!self || self->resName != name || (self->isInited && !self->IsAlive())) return;
    Destroy(self->resObject.Get());
    self->resObject = asset ? asset->Instantiate(&self->Owner()) : nullptr;
    if (self->resObject) {
      float fits = self->actorHeight > 0 ? self->actorHeight / Figure::height : self->modelScale;
      self->resObject->scale = glm::vec3(fits);
      self->actorAnim = self->resObject->GetOrAdd<AnimationController>();
      if (isOther)
        for (auto* visual : self->resObject->AllBelow<Visual>()) visual->sharedMaterial->color = {0.6f, 0.65f, 1};
    }
    self->SetName(self->actorInfo.myId);
    self->InitAtt();
  };
  AssetBundleLoader::LoadAsset(name, take, AssetBundleLoader::TemporaryAssetType::Model);
}
void ActorAIBase::SetName(int id) { Owner().name = Str(resName, resName.empty() ? "" : "_", id); }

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
void ActorAIBase::SetInvisible(bool invisible) {
  if (resObject) resObject->SetActive(!invisible);
  ShowShadow(!invisible);
}
void ActorAIBase::ShowShadow(bool shown) {
  if (!shadow_ && shown && actorInfo.colliderRadius > 0) {
    shadow_ = SceneObject::Create("Shadow", &Owner());
    auto* spot = shadow_->Add<Mesh>();
    spot->order = -1;
    spot->MakeSector(actorSize, 360, {0, 0, 0, 0});
    spot->points[0].color.a = 0.7f;
  }
  if (shadow_) shadow_->SetActive(shown);
}

void ActorAIBase::UpdateHpSlider() {
  auto& info = actorInfo;
  bool isWounded = info.curHp < info.maxHp;
  if (!IsAvaliable() || (!isBoss && !isWounded)) return HpSliderMgr::HideBattleHpSlider(Owner());
  if (isBoss) return HpSliderMgr::ShowBossHpSlider(Owner(), info.hpPer1(), actorHeight, info.name);
  auto type = isCampHero ? ESliderType::SliderHeroHp : ESliderType::SliderEnemyHp;
  HpSliderMgr::ShowHpSlider(Owner(), info.hpPer1(), actorHeight, type);
}
