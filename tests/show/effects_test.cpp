/*
 * Plays battle effects from the sample tables and templates on actors in a world scene. It checks
 * that finished effects are reused, that lower graphics settings give fewer particles, and saves
 * pictures of twelve effects. Tables and templates have to be loaded before an actor is put up or
 * an effect is played.
 */
#include "core/game_settings.h"
#include "engine/assets/assets.h"
#include "engine/world/figure.h"
#include "engine/world/particles.h"
#include "show/animation_controller.h"
#include "show/effect_data.h"
#include "staticdata/battle/models.h"
#include "tests/world_scene.h"

namespace {
struct Effects : WorldScene {
  void SetUp() override {
    Table::LoadAll("sample/tables");
    Assets::Mount("sample/templates", "PanelPrefab");
    WorldScene::SetUp();
  }
  void TearDown() override {
    // Effects go first, while the scene and the templates are still there. The rest undoes SetUp
    // from the end backwards.
    EffectPoolManager::DestroyAllEffect(false);
    WorldScene::TearDown();
    Assets::Unmount("sample/templates");
  }
  static ActorBody* Put(int modelId, glm::vec3 at, float degrees) {
    auto* object = SceneObject::Create("actor");
    object->position = at;
    object->rotation = Upright(degrees);
    auto* actor = object->Add<ActorBody>();
    // A failed assertion leaves only the lambda, so the actor is returned even without its model.
    AssetBundleLoader::LoadAsset(InstanceMarkManager::GetAssetBundleNameByResourseId(modelId, false),
                                 [&](Ptr<const Asset> asset) { ASSERT_TRUE(asset && asset->Instantiate(object)); });
    return actor;
  }
};

TEST_F(Effects, GoBackToThePoolAndComeAgain) {
  auto* actor = Put(10010, {0, 0, 0}, 90);
  auto* first = EffectController::PlayEffect(104, actor, EffectPlayType::RELEASE);
  ASSERT_TRUE(first && first->IsCreated());
  EXPECT_EQ(first->Owner().Parent(), &actor->Owner().GetBelow<WeaponPoint>()->Owner()) << "it follows the weapon";
  EXPECT_FALSE(EffectController::PlayEffect(104, actor, EffectPlayType::FLIGHT)) << "nothing flies in this one";
  Run(1);
  EXPECT_FALSE(first->Owner().Active()) << "its 0.8 seconds are over";
  // The ended effect is handed out again as the same object. Now that it is in use, the next
  // request must get another one.
  EXPECT_EQ(EffectController::PlayEffect(104, actor, EffectPlayType::RELEASE), first);
  EXPECT_NE(EffectController::PlayEffect(104, actor, EffectPlayType::RELEASE), first) << "one that is in use isn't given away";
  EffectPoolManager::StopAllEffect();
  EXPECT_FALSE(first->Owner().Active());
}

TEST_F(Effects, LowerGraphicsSettingsShowFewerParticles) {
  auto particles = [](GameGraphicsType graphics) {
    GameSettingData::SetGraphicsType(graphics);
    size_t count = 0;
    // `count` is returned right after this call, so the callback has to run before LoadEffectAsset
    // returns. Ten steps of 0.1 simulate one second before counting.
    AssetBundleLoader::LoadEffectAsset("Burning", [&](Ptr<const Asset> asset) {
      auto* effect = asset->Instantiate(nullptr);
      for (int i = 0; i < 10; ++i)
        for (auto* system : effect->AllBelow<ParticleSystem>()) system->Simulate(0.1f);
      for (auto* system : effect->AllBelow<ParticleSystem>()) count += system->Count();
    });
    return count;
  };
  size_t rich = particles(GameGraphicsType::HIGH), spare = particles(GameGraphicsType::LOW);
  // The setting is static and would otherwise stay low for later tests.
  GameSettingData::SetGraphicsType(GameGraphicsType::HIGH);
  EXPECT_GT(spare, 0u);
  EXPECT_LT(spare, rich);
}

TEST_F(Effects, AreSeen) {
  int id = 1;
  for (int i = 0; i < 12; ++i, ++id) {
    // Six columns and two rows: i = 7 stands at x = -430, z = 270 with model 10020, turned by 90
    // degrees. Actors 0, 3, 6 and 9 get model 20001.
    auto* actor = Put(i % 3 ? 10010 + i % 6 * 10 : 20001 + i % 3, {-720 + i % 6 * 290, 0, i / 6 * 420 - 150}, i % 2 ? 90 : -90);
    for (auto type : {EffectPlayType::RELEASE, EffectPlayType::PLACEMENT, EffectPlayType::HITDAMAGE, EffectPlayType::HITCURE})
      EffectController::PlayEffect(id, actor, type);
    auto at = actor->Owner().position + glm::vec3(130, 80, 0);
    EffectController::PlayEffect(id, at, Upright(90), EffectPlayType::FLIGHT);
  }
  for (float at : {0.12f, 0.4f}) {
    // The runs add up, so the second picture shows about 0.52 seconds, though its name says 0.4.
    // Nothing is compared here; the pictures are for looking at.
    Run(at);
    Save(Str("effects_", at, ".png"));
  }
}
}  // namespace
