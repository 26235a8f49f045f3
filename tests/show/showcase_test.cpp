/*
 * Steps real frames on a headless screen and checks which model the display slots hold, how it
 * looks and which animation it plays. The slots belong to the one DisplayModelManager, so a hero
 * view, a pet screen and a boss screen compete for the same first slot, and several tests are
 * about who gets it and who has it back afterwards. Other tests use a loader of their own, which
 * doesn't go through the slots. Some also save pictures for the gallery.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <nlohmann/json.hpp>

#include "engine/assets/assets.h"
#include "engine/assets/templates.h"
#include "engine/frame.h"
#include "engine/world/figure.h"
#include "show/display_model_manager.h"
#include "show/model_loader.h"
#include "show/model_pose.h"

namespace {
struct Showcase : testing::Test {
  HeroModelView* view = nullptr;
  void SetUp() override {
    Table::LoadAll("sample/tables");
    Assets::Mount("sample/templates", "PanelPrefab");
    // A failed assertion here skips the test itself, yet TearDown still runs, so that must cope
    // with a half finished setup.
    ASSERT_TRUE(Screen::Open({.headless = true}));
    auto written = nlohmann::ordered_json::parse(R"({"Panel": {}, "width": 1920, "height": 1080, "children": [
        {"spriteName": "window", "size": [900, 1000]}, {"name": "model", "style": "HeroModelView", "size": [840, 940]}]})");
    view = Templates::Instantiate("test/Showcase", written, nullptr, false)->GetBelow<HeroModelView>();
    ASSERT_TRUE(view);
  }
  void TearDown() override {
    // The scene is cleared while the screen is still open, so that what it holds is gone before
    // the screen is.
    Scene::Clear();
    Screen::Close();
    Assets::Unmount("sample/templates");
  }
  // Steps frames of 0.02 s until the time is used up. Zero or less makes no step, and rounding of
  // the float may add one at the end.
  static void Run(float seconds) {
    for (; seconds > 0; seconds -= 0.02f) Frame::Step(0.02);
  }
  // The first slot; the second one is showModelCtrl1.
  static DisplayModelController& Slot() { return *DisplayModelManager::instance->showModelCtrl; }
  // A failed assertion leaves only this function, so the test that called it goes on and is still
  // reported as failed.
  static void Save(const std::string& name) { ASSERT_TRUE(Screen::Save("build/gallery/" + name)); }
};

TEST_F(Showcase, AHeroEntersStandsAndTurns) {
  // The checks follow one timeline: the entrance at 0.8 s, standing at 2.8 s, the battle stance at
  // 6.8 s and standing again at 10.8 s.
  view->Show(HeroTemplateVODataCenter::GetTemplateVO(10020));
  Run(0.8f);
  Save("hero_enters.png");
  ASSERT_TRUE(Slot().modelObj);
  EXPECT_TRUE(Slot().isPlayAni("ChuSheng01"));
  Run(2);
  EXPECT_TRUE(Slot().isPlayAni("DaiJi01"));
  Save("hero_stands.png");
  Run(4);
  EXPECT_TRUE(Slot().isPlayAni("ZhanDouDaiJi01"));
  Run(4);
  EXPECT_TRUE(Slot().isPlayAni("DaiJi01")) << "it doesn't enter again";

  auto* turns = view->Owner().Get<HeroModelRotate>();
  // The two drags add up to 60 to one side. No value is compared; the saved picture shows the
  // result.
  turns->OnDrag({70, 0});
  turns->OnDrag({-10, 0});
  Run(0.1f);
  Save("hero_turned.png");

  // A handle turns false when its object is destroyed, which a plain pointer could not tell.
  Handle<SceneObject> model = Slot().modelObj;
  view->Owner().SetActive(false);
  Run(0.1f);
  EXPECT_FALSE(model);
  EXPECT_EQ(DisplayModelManager::CurryDisplayType(), EmModelDisplayType::None);
}

TEST_F(Showcase, AScreensOwnModelIsThereAgainOnceNoHeroStandsBeforeIt) {
  constexpr int pet = 30001, nextPet = 30002;
  auto show = [](int model) { DisplayModelManager::ShowModel(model, true, EmModelDisplayType::PetModelDisplayInfo); };
  auto hero = HeroTemplateVODataCenter::GetTemplateVO(10020);
  // In the first round the pet comes back as it was; in the second, 30002 is asked for while the
  // hero stands in front and must be there once he goes.
  for (bool hasNews : {false, true}) {  // that tell the screen below of another pet
    show(pet);
    view->Show(hero);
    // The view was hidden at the end of the first round, so the second has to switch it on again.
    view->Owner().SetActive(true);
    Run(0.2f);
    if (hasNews) {
      show(nextPet);
      Run(0.2f);
    }
    // The request for the next pet may be remembered but must not push the hero out.
    EXPECT_EQ(DisplayModelManager::CurryShowModelId(), hero->model);
    view->Owner().SetActive(false);
    Run(0.2f);
    EXPECT_EQ(DisplayModelManager::CurryShowModelId(), hasNews ? nextPet : pet);
    EXPECT_TRUE(Slot().modelObj);
  }
}

TEST_F(Showcase, AHeroIsHimselfThoughTheBossBelowLooksLikeHim) {
  auto hero = HeroTemplateVODataCenter::GetTemplateVO(10060);
  // Boss and hero have the same model number and differ only in the display type. A slot that
  // compared numbers alone would keep the boss's size and extra parts.
  DisplayModelManager::ShowModel(hero->model, true, EmModelDisplayType::WorldBossModelDisplayInfo);
  Run(0.2f);
  // Size and part count are copied as plain numbers, since the model they belong to is replaced
  // when the hero is shown.
  float bossSize = Slot().modelObj->scale.x;
  auto parts = Slot().modelObj->Children().size();
  view->Show(hero);
  Run(0.2f);
  EXPECT_LT(Slot().modelObj->scale.x, bossSize);
  EXPECT_LT(Slot().modelObj->Children().size(), parts) << "he has the boss's glow";
}

TEST_F(Showcase, AGreyModelStandsStillAndLivesOnceItIsShownInColour) {
  auto* loader = SceneObject::Create("loader")->Add<LoadDisplayModelController>();
  // Grey twice shows that repeating it changes nothing. Then the same model numbers come in
  // colour, which has to take effect although the models are there already.
  for (bool isGray : {true, true, false}) {
    loader->LoadModel({.modelID = 10010, .isGray = isGray, .animationArray = ModelDisplayInfo::animationArrayB});
    // The loader's body is looked at without a frame in between, so LoadModel must have finished
    // it when it returns.
    EXPECT_EQ(loader->Body()->GetBelow<Figure>()->sharedMaterial->isGray, isGray);
    DisplayModelManager::ShowModel(10060, true, EmModelDisplayType::WorldBossModelDisplayInfo, nullptr, isGray);
    Run(0.5f);
    ASSERT_TRUE(Slot().modelObj);
    EXPECT_EQ(Slot().modelObj->GetBelow<Figure>()->sharedMaterial->isGray, isGray);
    EXPECT_EQ(Slot().modelObj->GetBelow<Animation>()->IsPlaying(), !isGray);
  }
}

TEST_F(Showcase, TwoHeroesStandSideBySide) {
  auto wide = SceneObject::Create("both", view->Owner().Parent())->Add<WorldView>();
  wide->SetSize(1400, 900);
  wide->cameraTag = "ModelCamera";
  using enum EmModelDisplayType;
  DisplayModelManager::ShowModel(10030, true, HeroSubstitution1);
  // The second model goes into a slot of its own and so leaves the first one where it is.
  DisplayModelManager::ShowSecondModel(10060, true, HeroSubstitution2);
  Run(0.5f);
  Save("heroes_side_by_side.png");
  auto& manager = *DisplayModelManager::instance;
  ASSERT_TRUE(manager.showModelCtrl->modelObj && manager.showModelCtrl1->modelObj);
  // Gives the place across the picture at which a slot's model is seen; the smaller number is
  // further left.
  auto seen = [&](DisplayModelController& slot) { return manager.renderCamera->WorldToScreen(slot.modelObj->WorldPosition()).x; };
  EXPECT_LT(seen(*manager.showModelCtrl), seen(*manager.showModelCtrl1));
  // A plain camera that was told nothing about the models stands for the one of a fight.
  auto* battle = SceneObject::Create("battle")->Add<Camera>();
  EXPECT_TRUE(manager.renderCamera->Sees(*manager.showModelCtrl->modelObj));
  EXPECT_FALSE(battle->Sees(*manager.showModelCtrl->modelObj)) << "a fight behind the screen doesn't show them too";
  DisplayModelManager::Release();
  EXPECT_FALSE(manager.showModelCtrl1->modelObj);
}

TEST_F(Showcase, AnArtifactShowsThePartsOfItsGrade) {
  auto* loader = SceneObject::Create("loader")->Add<LoadDisplayModelController>();
  float born = 0;
  // The callback writes into a local variable, so the loader may load nothing more once this test
  // has returned.
  loader->SetBornAnimCallback([&](float seconds) { born = seconds; });
  LoadDisplayModelInfoData hero{
      .modelID = 10010, .artifactLoadInfo = {3, {70001}}, .animationArray = ModelDisplayInfo::animationArrayA};
  loader->LoadModel(hero);
  ASSERT_TRUE(loader->Body());
  EXPECT_NEAR(born, 1.6f, 0.01f);
  auto parts = loader->Body()->AllBelow<ArtifactGrade>();
  // The lambda below reads exactly these two parts by index.
  ASSERT_EQ(parts.size(), 2u);
  // Reads the parts afresh at each call. The pointers hold only as long as the body stays, so it
  // isn't called after the other hero is loaded.
  auto seen = [&] { return std::pair(parts[0]->Owner().ActiveSelf(), parts[1]->Owner().ActiveSelf()); };
  EXPECT_EQ(seen(), std::pair(true, true));
  Handle<SceneObject> body = loader->Body();
  // Only the grade changes, from 3 to 2. The body must be kept and just its second part hidden.
  hero.artifactLoadInfo.artifactGrade = 2;
  loader->LoadModel(hero);
  EXPECT_EQ(loader->Body(), body) << "the same model stays";
  EXPECT_EQ(seen(), std::pair(true, false));
  // Another model and no artifact: now the old body has to go, and the new one may bring no graded
  // parts with it.
  hero.modelID = 10020;
  hero.artifactLoadInfo = {};
  loader->LoadModel(hero);
  Run(0.1f);
  EXPECT_FALSE(body);
  EXPECT_TRUE(loader->Body() && loader->Body()->AllBelow<ArtifactGrade>().empty());
}
}  // namespace
