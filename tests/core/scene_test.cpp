// Helpers and small behaviours of scene objects.
#include <gtest/gtest.h>

#include "core/scene_helpers.h"
#include "engine/frame.h"

namespace {
struct SceneTest : testing::Test {
  // Gives the same number to each setting of the component, whatever its name. The object is
  // created inactive and activated last, so the component starts with its settings already in
  // place.
  SceneObject* Make(const char* component, float lifetime) {
    auto* object = SceneObject::Create("object", nullptr, true);
    auto* made = object->Add(component);
    for (auto& setting : made->Class().settings) setting.set(setting.In(*made), Store(lifetime));
    object->SetActive(true);
    return object;
  }
  void TearDown() override { Scene::Clear(); }
};

TEST_F(SceneTest, HidesWidgetsByMovingThemAway) {
  auto* root = SceneObject::Create("Root");
  auto* leaf = SceneObject::Create("Leaf", SceneObject::Create("Child", root));
  leaf->position.x = 5;
  MUtils::SetActive(leaf, false);
  // Hiding adds 20000 to x, and a second call must not add it again: 5 becomes 20005, not 40005.
  // Showing twice must likewise give back exactly 5.
  MUtils::SetActive(leaf, false);
  EXPECT_FALSE(MUtils::IsActive(leaf));
  EXPECT_EQ(leaf->position.x, 20005);
  MUtils::SetActive(leaf, true);
  MUtils::SetActive(leaf, true);
  EXPECT_EQ(leaf->position.x, 5);
  EXPECT_FALSE(MUtils::IsActive(nullptr));
  EXPECT_EQ(MUtils::GetTransformPath(leaf), "Root/Child/Leaf");
  MUtils::SetAllChildLayer(root, "Model");
  EXPECT_EQ(leaf->layer, "Model");
  auto* copy = MUtils::InstantiatePar(root->Child("Child"), root, {1, 2, 3}, glm::vec3(2));
  // The copy stands at x = 1 with scale 2, and the leaf is 5 away from its parent: 1 + 2 * 5 = 11.
  EXPECT_EQ(copy->Child("Leaf")->WorldPosition(), glm::vec3(11, 2, 3));
}

TEST_F(SceneTest, ShowsAndHidesByTheClock) {
  // Handles turn false once their object is destroyed, which a plain pointer couldn't tell.
  Handle<SceneObject> delayed = Make("Delay", 1), shortLived = Make("DelayInactive", 1), ending = Make("Destroy", 1),
                      staying = Make("DelayInactive", 0);
  Frame::Step(0.1);
  EXPECT_TRUE(!delayed->Active() && shortLived->Active() && ending);
  Frame::Step(1);
  // 1.1 seconds have passed, more than the lifetime of 1. A lifetime of 0 means that the object
  // stays.
  EXPECT_TRUE(delayed->Active() && !shortLived->Active() && !ending && staying->Active());
  // Activation starts the countdown afresh: still there after 0.5 seconds, gone after 1.1.
  shortLived->SetActive(true);
  Frame::Step(0.5);
  EXPECT_TRUE(shortLived->Active());
  Frame::Step(0.6);
  EXPECT_FALSE(shortLived->Active());
  EXPECT_TRUE(delayed->Active());  // once only
}

TEST_F(SceneTest, TurnsAboutItsOwnAxes) {
  auto* object = Make("RotateThis", 0);
  auto* turning = object->Components()[0].get();
  auto& rotation = *turning->Class().FindSetting("rotation");
  rotation.set(rotation.In(*turning), Store(std::vector<float>{0, 90, 0}));
  // Ten steps of 0.1 make one second, at 90 degrees a second about y, which carries z onto x.
  for (int i = 0; i < 10; ++i) Frame::Step(0.1);
  auto ahead = object->rotation * glm::vec3(0, 0, 1);
  EXPECT_NEAR(ahead.x, 1, 1e-4);  // a quarter turn
}
}  // namespace
