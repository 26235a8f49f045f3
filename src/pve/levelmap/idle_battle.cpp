/*
 * Runs the idle fight. BeginBattle clears the last fight, reads the wave's background and monster
 * models and places the heroes; the manager's Step then sends monsters up to a limit. A hero asks
 * the manager for the nearest monster, turns to it and attacks, and the shot ends in BeAttack,
 * which counts down the monster's hits. Monsters destroy their own objects, so heroes, shots and
 * the manager hold them by handles that can become empty, above all across a co_await.
 */
#include "pve/levelmap/idle_battle.h"

#include "core/text.h"
#include "engine/clock.h"
#include "engine/random.h"
#include "engine/routine.h"
#include "hero/hero_data_center.h"
#include "hero/lineup/common_formation.h"
#include "resources/asset_bundle_loader.h"
#include "show/animation_controller.h"
#include "show/effect_data.h"
#include "staticdata/battle/campaign.h"
#include "staticdata/battle/models.h"
#include "staticdata/shared/pictures.h"
#include "staticdata/static_data_center.h"
#include "ui/audio_mgr.h"

// A hero or a monster of this fight. It begins to act when its model is loaded.
class FbModelAnimation : public ActorBody {
 public:
  void LoadModel(int model) {
    auto begin = Bound(this, [this](Ptr<const Asset> asset) {
      auto* body = asset ? asset->Instantiate(&Owner()) : nullptr;
      // Without a body actorAnim stays empty, so the actor's Step returns at once and a monster
      // does not count as alive.
      if (!body) return;
      actorAnim = body->GetOrAdd<AnimationController>();
      actorAnim->PlayAni(AniType::ZhanDouDaiJi01);
    });
    AssetBundleLoader::LoadAsset(InstanceMarkManager::GetAssetBundleNameByResourseId(model, false), begin);
  }
  // Degrees around the vertical axis: 0 looks along +z, 90 along +x.
  static float Heading(glm::vec3 way) { return glm::degrees(std::atan2(way.x, way.z)); }
  void LookTo(glm::vec3 at) {
    auto way = at - Owner().WorldPosition();
    // A point straight above or below gives no heading, so the rotation is kept.
    if (way.x != 0 || way.z != 0) SetWorldRotation(Owner(), Upright(Heading(way)));
  }

 protected:
  Handle<AnimationController> actorAnim;
};

// A monster that walks to its destination and disappears there, or dies after a few hits.
class FbModelMonsterAnimationCtrl : public FbModelAnimation {
 public:
  Handle<SceneObject> destination;
  float speed = 0;
  bool IsAlive() const { return actorAnim && hits_ > 0; }
  // Sets stateDuration_ to the length of the reaction, which keeps Step from moving or removing
  // the monster until the animation has played. Hits on a dead or unloaded monster are ignored, so
  // several shots may land on the same one.
  void BeAttack(int effectId) {
    if (!IsAlive()) return;
    constexpr int usual = 1;
    if (!EffectController::PlayEffect(effectId, this, EffectPlayType::HITDAMAGE))
      EffectController::PlayEffect(usual, this, EffectPlayType::RELEASE);
    --hits_;
    stateDuration_ = actorAnim->PlayAni(hits_ > 0 ? AniType::BeiJi01 : AniType::SiWang01);
    isWalking_ = hasRested_ = false;
  }
  void Step() override {
    if (!actorAnim) return;
    stateDuration_ -= Clock::DeltaTime();
    if (stateDuration_ > 0) return;
    auto way = destination->position - Owner().position;
    float step = speed * Clock::DeltaTime();
    // Arrival is tested against this frame's step, so the monster cannot overshoot, and a zero
    // distance never reaches the normalize below.
    if (hits_ <= 0 || glm::length(way) <= step) return Destroy(&Owner());
    // After a hit both flags are false: the first pass rests for 0.1 seconds and sets hasRested_,
    // the next one starts to run. A new monster has hasRested_ true and runs at once.
    if (!isWalking_ && !std::exchange(hasRested_, true)) {
      constexpr float rest = 0.1f;
      actorAnim->PlayAni(AniType::ZhanDouDaiJi01);
      stateDuration_ = rest;
      return;
    }
    if (!isWalking_) {
      isWalking_ = true;
      actorAnim->PlayAni(AniType::PaoBu01);
    }
    LookTo(destination->WorldPosition());
    Owner().position += glm::normalize(way) * step;
  }

 private:
  // One to three hits; the upper bound is left out, as the index draws in the manager's Step also
  // need.
  int hits_ = Random::Seen().Whole(1, 4);
  float stateDuration_ = 0;
  bool isWalking_ = false, hasRested_ = true;  // hasRested_: whether it has paused since the last hit
};

// A hero who stands at his place, turns to the nearest monster and attacks it.
class FbModelHeroAnimationCtrl : public FbModelAnimation {
 public:
  void Init(const HeroTemplateVO& hero, FbModelDisplayManager& battle) {
    battle_ = &battle;
    range_ =
        static_cast<float>(hero.range) * (hero.IsMelee() ? battle.meleeHeroAttackRangeMultip : battle.rangeHeroAttackRangeMultip);
    // Stands in for a missing skill row, so that skills_ is never null during an attack.
    static const HeroSkillTemplateVO none;
    skills_ = StaticDataCenter::Get<HeroSkillTemplateVO>(hero.heroID);
    if (!skills_) skills_ = &none;
    LookTo(battle.field->WorldPosition());
    LoadModel(hero.model);
  }
  void Step() override {
    // The attack routine includes the cool-down, so the hero neither turns nor picks a new target
    // before it is over.
    if (!actorAnim || attacking_.Running()) return;
    bool isStillThere = target_ && target_->IsAlive() && glm::distance(target_->Owner().position, Owner().position) <= range_;
    if (!isStillThere) target_ = battle_->LookForTarget(Owner().position, range_);
    if (target_ && TurnTo(target_->Owner().WorldPosition())) attacking_ = Attack(target_);
  }

 private:
  bool TurnTo(glm::vec3 at) {  // true once the hero faces the monster
    auto& constants = StaticDataCenter::GetConstVO()->battle;
    auto way = at - Owner().WorldPosition();
    // The remainder picks the shorter way round: from 170 to -170 degrees the difference is -340,
    // which becomes 20.
    float now = Heading(Owner().WorldRotation() * glm::vec3(0, 0, 1)), left = std::remainder(Heading(way) - now, 360.f);
    float most = static_cast<float>(constants.angularVelocity) * Clock::DeltaTime(), turn = std::clamp(left, -most, most);
    SetWorldRotation(Owner(), Upright(now + turn));
    // Judged by what remains after this frame's turn: with 20 degrees left and a turn of 5, the
    // remaining 15 must be below the constant.
    return std::abs(left - turn) < static_cast<float>(constants.angle);
  }
  Routine Attack(Handle<FbModelMonsterAnimationCtrl> target) {
    float coolDown = battle_->heroAttackCd;
    int effectId = skills_->attackEffects[0];
    float lasts = actorAnim->PlayAniInTime(AniType::GongJi01, coolDown);
    // The strike is capped at the length of the animation, so neither wait below is negative. With
    // a cool-down of 1, a length of 0.8 and a strike at 0.3, the waits are 0.3, 0.5 and 0.2
    // seconds.
    float strikes = std::min(StaticDataCenter::GetFrameTime(skills_->keyFrame[0]), lasts);
    EffectController::PlayEffect(effectId, this, EffectPlayType::RELEASE);
    AudioMgr::PlaySound(skills_->gongji);
    co_await Seconds(strikes);
    // Not awaited: the shot flies on its own while the hero finishes the blow and cools down.
    Shoot(target, effectId, lasts - strikes);
    co_await Seconds(lasts - strikes);
    actorAnim->PlayAni(AniType::ZhanDouDaiJi01);
    co_await Seconds(std::max(coolDown - lasts, 0.f));
  }
  Routine Shoot(Handle<FbModelMonsterAnimationCtrl> target, int effectId, float blowLeft) {
    static constexpr int beams[] = {101100, 101103, 102000, 102002};
    // The monster may have gone during the wait before the strike.
    if (!target) co_return;
    AudioMgr::PlaySound(skills_->gongji);
    Handle<EffectData> flying = EffectController::PlayEffect(effectId, this, EffectPlayType::FLIGHT);
    if (flying && std::ranges::find(beams, effectId) != std::end(beams)) {
      flying->SetConnection(GetPoint(EffectPoint::Weapon), target->GetPoint(EffectPoint::Du));
      co_await Seconds(blowLeft);  // the beam lasts as long as the attack
      if (flying) flying->Stop();
      if (target) target->BeAttack(effectId);
      co_return;
    }
    // Below the field the shot no longer follows the hero. Its world position is put back so that
    // it starts where it was.
    if (flying) {
      auto from = flying->Owner().WorldPosition();
      flying->Owner().SetParent(battle_->field);
      flying->Owner().SetWorldPosition(from);
    }
    // Ends on arrival, or when the effect or the monster is gone. Without a flight effect the loop
    // is skipped and the hit lands at once.
    while (flying && target && target->IsAlive()) {
      auto way = target->GetPoint(EffectPoint::Du)->WorldPosition() - flying->Owner().WorldPosition();
      // The way is measured in world units, so the speed is multiplied by the field's scale.
      float step = static_cast<float>(flying->effectTemp->flySpeed) * battle_->field->scale.x * Clock::DeltaTime();
      if (glm::length(way) <= step) break;
      way = glm::normalize(way);
      SetWorldRotation(flying->Owner(), glm::quatLookAtLH(way, glm::vec3(0, 1, 0)));
      flying->Owner().SetWorldPosition(flying->Owner().WorldPosition() + way * step);
      co_await NextFrame();
    }
    if (flying) flying->Stop();
    if (target) target->BeAttack(effectId);
  }
  Handle<FbModelDisplayManager> battle_;
  Row<HeroSkillTemplateVO> skills_;
  float range_ = 0;
  Handle<FbModelMonsterAnimationCtrl> target_;  // the monster under attack, until it dies or is out of reach
  Routine attacking_;
};

COMPONENT(FbModelMonsterAnimationCtrl, Component);
COMPONENT(FbModelHeroAnimationCtrl, Component);
COMPONENT(FbModelDisplayManager, Component);

void FbModelDisplayManager::BeginBattle(const BattleNormalSetVO& wave) {
  if (wave.waveID == waveId_) return;
  // Must come before the new values are set, because Release clears waveId_ and the monster
  // models.
  Release();
  waveId_ = wave.waveID;
  SetIdleBgTexture(wave.backgroundID);
  wait_ = 1;
  // Pieces that are not positive numbers are skipped: "12,0,x,15" gives 12 and 15. A model listed
  // twice is drawn more often.
  for (auto piece : MUtils::Split(wave.IdleMonster, ","))
    if (int model = MUtils::Parse<int>(piece).value_or(0); model > 0) idleMonsters_.push_back(model);
  size_t heroes = ShowHeroes();
  // Three heroes allow five monsters at a time; without heroes no monster is sent.
  most_ = heroes > 0 ? heroes + 2 : 0;
  if (noHeroes) noHeroes->SetActive(heroes == 0);
}
void FbModelDisplayManager::SetIdleBgTexture(int imageId) {
  // An id below 1 selects the default scene. An id without a row or a picture name leaves the
  // current scene as it is.
  auto row = imageId < 1 ? nullptr : TextureDataDataCenter::GetTemplateVO(imageId, true);
  if (imageId < 1)
    idleSceneBg->pictureName = "t_fb_scene_01";
  else if (row && !row->textureName.empty())
    idleSceneBg->pictureName = row->textureName;
}
void FbModelDisplayManager::DestroyIdle() {
  Release();
  Destroy(&Owner());
}
// Shows up to three heroes of the line-up, melee heroes in front. Of more heroes it prefers one for melee and two who shoot.
size_t FbModelDisplayManager::ShowHeroes() {
  std::vector<Row<HeroTemplateVO>> heroes;
  for (int64_t key : CommonFormation::LoadFormation(CommonFormation::HangUpFormationTag))
    if (auto hero = HeroDataCenter::GetHeroDataByHeroKey(key)) heroes.push_back(hero->heroTmpl);
  auto isMelee = [](auto& hero) { return hero->IsMelee(); };
  // Shuffling comes first; the stable partitions then keep the random order within the melee and
  // the ranged heroes.
  MUtils::Shuffle(heroes);
  std::ranges::stable_partition(heroes, isMelee);
  if (heroes.size() > heroModels.size()) {
    // The first hero, a melee one if there is any, keeps the place, and ranged heroes move up
    // behind. Melee A, B and ranged C, D become A, C, D, B, cut to A, C, D.
    std::stable_partition(heroes.begin() + 1, heroes.end(), [&](auto& hero) { return !isMelee(hero); });
    heroes.resize(heroModels.size());
    // Needed when ranged heroes were too few: melee A, B, C and ranged D were cut to A, D, B and
    // become A, B, D.
    std::ranges::stable_partition(heroes, isMelee);
  }
  for (size_t i = 0; i < heroes.size(); ++i)
    SceneObject::Create("Hero", heroModels[i])->Add<FbModelHeroAnimationCtrl>()->Init(*heroes[i], *this);
  return heroes.size();
}
void FbModelDisplayManager::Release() {
  waveId_ = 0;
  idleMonsters_.clear();
  for (auto& monster : std::exchange(monsters_, {}))
    if (monster) Destroy(&monster->Owner());
  for (auto& place : heroModels)
    for (auto* hero : place->AllBelow<FbModelHeroAnimationCtrl>()) Destroy(&hero->Owner());
}
void FbModelDisplayManager::Step() {
  // Handles of destroyed monsters go first, or they would still count towards most_.
  std::erase_if(monsters_, [](auto& monster) { return !monster; });
  // Keeps running while the field is full, so a replacement can come as soon as there is room
  // again.
  wait_ -= Clock::DeltaTime();
  if (wait_ > 0 || idleMonsters_.empty() || monsters_.size() >= most_) return;
  wait_ = monsterBornDelay;
  auto& random = Random::Seen();
  auto* monster = SceneObject::Create("Monster", field)->Add<FbModelMonsterAnimationCtrl>();
  monster->Owner().position = monsterOrigins[random.Whole(0, static_cast<int>(monsterOrigins.size()))]->position;
  monster->destination = destination;
  monster->speed = monsterMoveSpeed;
  monster->LoadModel(idleMonsters_[static_cast<size_t>(random.Whole(0, static_cast<int>(idleMonsters_.size())))]);
  monsters_.push_back(monster);
}
FbModelMonsterAnimationCtrl* FbModelDisplayManager::LookForTarget(glm::vec3 from, float range) const {
  FbModelMonsterAnimationCtrl* nearest = nullptr;
  for (auto& monster : monsters_) {
    // A monster that is gone, dead or still loading gets the current range as its distance and so
    // fails the test below. Each nearer one shrinks the range: at 250, 120 and 200 the second
    // wins.
    float distance = monster && monster->IsAlive() ? glm::distance(monster->Owner().position, from) : range;
    if (distance < range) {
      nearest = monster.Get();
      range = distance;
    }
  }
  return nearest;
}
