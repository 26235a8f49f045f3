#include "engine/world/animation.h"
#include "engine/world/figure.h"
#include "engine/world/particles.h"
#include "engine/world/shapes.h"
#include "tests/world_scene.h"

namespace {
struct World : WorldScene {
  static Figure* Put(const std::string& model, glm::vec3 at, float degrees, const char* clip = "DaiJi01") {
    auto* object = SceneObject::Create(model);
    object->position = at;
    object->rotation = glm::quat(glm::radians(glm::vec3(0, degrees, 0)));
    auto* figure = object->Add<Figure>();
    figure->model = model;
    object->Add<Animation>()->Play(clip);
    return figure;
  }
};

TEST_F(World, TheCameraProjectsPlacesOntoTheScreenAndBack) {
  auto middle = camera->WorldToScreen({0, 0, 0}), far = camera->WorldToScreen({0, 0, 600}),
       right = camera->WorldToScreen({300, 0, 0});
  EXPECT_NEAR(middle.x, 0, 0.01f);
  EXPECT_GT(far.y, middle.y);
  EXPECT_GT(far.z, middle.z);
  EXPECT_GT(right.x, middle.x);
  EXPECT_LT(camera->WorldToScreen({0, 2000, -2000}).z, 0) << "behind the eye";
  auto ground = camera->ScreenToRay(glm::vec2(right)).OnGround();
  ASSERT_TRUE(ground);
  EXPECT_NEAR(glm::length(*ground - glm::vec3(300, 0, 0)), 0, 0.5f) << "a touch finds the ground that is seen there";

  auto* range = SceneObject::Create("range")->Add<Mesh>();
  range->MakeSector(260, 360, ParseColor("4fc07a90"));
  range->order = -1;
  const char* heroes[] = {"Hero_10010_Sword", "Hero_10020_Bow", "Hero_10030_Staff", "Hero_10040_Hammer", "Hero_10050_Daggers"};
  const char* clips[] = {"GongJi01", "GongJi03", "JiNeng01", "ZhanDouDaiJi01", "ShengLi01"};
  for (int i = 0; i < 5; ++i) Put(heroes[i], {-500 + i * 250, 0, 100 - i % 2 * 160}, 90, clips[i]);
  for (int i = 0; i < 8; ++i) Put("Monster_2000" + std::to_string(i), {-700 + i * 190, 0, 450 + i % 3 * 60}, -90, "PaoBu01");
  auto* fire = SceneObject::Create("fire");
  fire->position = {350, 0, -250};
  auto* flames = fire->Add<ParticleSystem>();
  flames->picture = "flame";
  flames->rate = 40;
  flames->speed = {60, 110};
  flames->startSize = {30, 60};
  flames->radius = 20;
  flames->colors = {"ffd24a", "ff7a2a", "c0302000"};
  flames->sizes = {0.6f, 1, 0.2f};
  Run(0.4f);
  Save("world.png");
}
}  // namespace
