/*
 * Checks single pieces of a shown model by setting a component's fields, letting simulated time
 * pass where the piece works over time, and reading where things ended up. The fixture adds the
 * sample folders to what WorldScene prepares and makes one plain object, which most tests use as
 * the carrier or parent of what they examine. Positions, sizes and frame numbers are compared with
 * values worked out from the inputs, so a changed input needs its expectation changed too.
 */
#include <nlohmann/json.hpp>

#include "engine/assets/assets.h"
#include "engine/assets/templates.h"
#include "engine/clock.h"
#include "engine/ui/widgets.h"
#include "engine/world/figure.h"
#include "engine/world/places.h"
#include "show/baked_animation.h"
#include "show/lines.h"
#include "show/particle_controls.h"
#include "show/sequence_frames.h"
#include "tests/world_scene.h"
#include "ui/parts_animation.h"

namespace {
struct ModelParts : WorldScene {
  SceneObject* object = nullptr;
  void SetUp() override {
    WorldScene::SetUp();
    Assets::Mount("sample/AnimationData", "AnimationData");
    Assets::Mount("sample/templates", "PanelPrefab");
    Assets::Mount("sample/assets/models", "models");
    object = SceneObject::Create("object");
  }
  // Takes away the folders mounted in SetUp, by folder and not by the name they were mounted
  // under. A folder added there has to be added to this list as well.
  void TearDown() override {
    for (auto* folder : {"sample/AnimationData", "sample/templates", "sample/assets/models"}) Assets::Unmount(folder);
    WorldScene::TearDown();
  }
};

TEST_F(ModelParts, ABakedFigureMovesAndCarriesWhatHangsOnIt) {
  auto* model = Templates::Instantiate("models/Monster_20003", nullptr, false);
  auto* figure = model->Get<Figure>();
  auto* baked = model->Get<BaseAnimation>();
  Run(0.02f);
  EXPECT_NEAR(baked->AnimLength("GongJi01"), 0.8f, 0.001f);
  // The answer is a string, and an empty one means that the figure has no such animation.
  EXPECT_EQ(baked->HasAnimation("FeiXing01"), "");

  baked->changeAnimation("DaiJi01");
  Run(0.3f);
  auto* point = model->Descendant("mountPoint0");
  ASSERT_TRUE(point);
  // The height is copied here and compared 0.2 s later. If the two moments fell on equal heights
  // of the movement the test would fail, so the times matter.
  float height = point->position.y;
  Run(0.2f);
  EXPECT_NE(point->position.y, height) << "it rises and falls with the breath";
  EXPECT_GT(height, Figure::height) << "over its head";

  model->position.x = -900;  // at the side of the picture
  // The inverse of the camera's world matrix turns world positions into positions as the camera
  // sees them.
  View view{.toEye = glm::inverse(camera->Owner().WorldMatrix()), .zoom = 1000, .perspective = true};
  auto foot = view.Find(model->WorldPosition()), carried = Places(*point, view).Find(point->WorldPosition());
  EXPECT_NEAR(carried.at.x, foot.at.x, 10);
  // In the picture the point has to be as far above the foot as its world height times the scale
  // at the foot. With a height of 200 and a scale of 0.5 that would be 100, give or take 1.
  EXPECT_NEAR(carried.at.y - foot.at.y, point->WorldPosition().y * foot.scale, 1) << "no shorter than the figure";

  baked->changeAnimation("GongJi01");
  // The blow lasts 0.8 s, so after a whole second it is over and the arm must hold exactly still
  // from then on.
  Run(1);
  float ended = figure->pose.rightArm.swing;
  Run(0.2f);
  EXPECT_EQ(figure->pose.rightArm.swing, ended) << "a blow is struck once";
}

TEST_F(ModelParts, AnEffectIsScaledFromWhatItWasAtFirst) {
  auto* spark = SceneObject::Create("spark", object);
  spark->position = {10, 0, 0};
  auto* system = spark->Add<ParticleSystem>();
  system->startSize = {20};
  system->speed = {60};
  auto* size = object->Add<ParticleSize>();
  // Each factor counts from the first size and not from the last one: x goes 20, 20, 5. Factors
  // that piled up would give 20, 40, 20, which is why 2 comes twice.
  for (float by : {2.f, 2.f, 0.5f}) {
    size->Resize(by);
    EXPECT_FLOAT_EQ(spark->position.x, 10 * by);
    EXPECT_FLOAT_EQ(system->startSize[0], 20 * by);
    EXPECT_FLOAT_EQ(system->speed[0], 60 * by);
  }
}

TEST_F(ModelParts, ALineConnectsItsTwoObjects) {
  auto *from = SceneObject::Create("from"), *to = SceneObject::Create("to");
  to->position = {300, 0, 0};
  auto* line = object->Add<ConnectEffectEditor>();
  line->StartPosition = from;
  line->EndPostion = to;
  line->yOffset = 10;
  Run(0.04f);
  // The ends are read next, and front() and back() need a list that isn't empty.
  ASSERT_GT(line->points.size(), 4u);
  // The start object was never moved from the origin, so the height of 10 comes from yOffset
  // alone.
  EXPECT_EQ(line->points.front(), glm::vec3(0, 10, 0));
  EXPECT_EQ(line->points.back(), glm::vec3(300, 10, 0));

  line->lineType = ConnectEffectEditor::LineType::LT_Curve;
  line->offset = 100;
  line->displacement = 4;
  Run(0.02f);
  float highest = 0;
  for (auto& point : line->points) highest = std::max(highest, point.y);
  // The ends lie at 10 and the curve is pulled up by 100, of which its middle gets half: 10 + 100
  // / 2 = 60.
  EXPECT_FLOAT_EQ(highest, 60) << "half of what pulls it up, over its ends";

  // With one end gone there is nothing to connect, and the line must drop its points and not keep
  // the last ones.
  Destroy(to);
  Run(0.04f);
  EXPECT_TRUE(line->points.empty());
}

TEST_F(ModelParts, FramesOfASheetFollowEachOtherWithoutThoseLeftOut) {
  object->Add<Picture>();
  auto* frames = object->Add<SequenceFrameDivide>();
  frames->SetSheet("Loading_TheFord", 2, 2);
  frames->SetPlayDuration(0.3f);
  Run(0.02f);
  ASSERT_EQ(frames->frameList().size(), 4u);
  // This takes frame 1 out of the round, so 0 is followed by 2.
  frames->SwitchFrame(1);
  std::vector<int> seen;
  for (int i = 0; i < 40; ++i) {
    Run(0.02f);
    // A frame stays for several steps, so its number is noted only when it differs from the last
    // one noted.
    if (seen.empty() || seen.back() != frames->frameIndex()) seen.push_back(frames->frameIndex());
  }
  // Fewer than four entries would let begin() + 4 below run past the end.
  ASSERT_GE(seen.size(), 4u);
  EXPECT_EQ(std::vector(seen.begin(), seen.begin() + 4), (std::vector{0, 2, 3, 0}));

  auto lower = frames->frameList()[0];
  frames->ReverseFrames();
  // With two columns, frames 0 and 2 begin the two rows. The rows change places while the order
  // within them stays; a plain reversal would have put this frame at 3.
  EXPECT_EQ(frames->frameList()[2], lower) << "the upper row comes first";
}

TEST_F(ModelParts, APartSlidesInAtFirstAndAtEachClick) {
  auto* part = SceneObject::Create("part", object);
  part->position = {50, 0, 0};
  auto* slides = part->Add<PartsAnimationCtrl>();
  slides->partsAnimationDValue = -200;
  slides->partsAnimationTime = 0.2f;
  slides->clickObject = object;
  // The first round sees the slide that starts by itself, the second the one started by the click
  // at the end of the first. Both must end exactly at 50, so a click may not shift the part's own
  // place.
  for (int i = 0; i < 2; ++i) {
    Run(0.06f);
    EXPECT_LT(part->position.x, 40);
    Run(0.3f);
    EXPECT_FLOAT_EQ(part->position.x, 50);
    object->Tell("OnClick");
  }
}
}  // namespace
