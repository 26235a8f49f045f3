/*
 * Opens a headless screen with one camera for each test and steps frames by hand, so time passes
 * only in Run.
 */
#pragma once
#include <gtest/gtest.h>

#include <filesystem>

#include "engine/frame.h"
#include "engine/screen.h"
#include "engine/world/camera.h"

// A world that a camera sees from above, on the whole screen.
struct WorldScene : testing::Test {
  Camera* camera = nullptr;
  void SetUp() override {
    ASSERT_TRUE(Screen::Open({.headless = true}));
    auto* eye = SceneObject::Create("camera");
    eye->tag = "MainCamera";
    eye->position = {0, 800, -1150};
    // 800 up and 1150 back make a slope of about 35 degrees, so the view centres near the origin.
    eye->rotation = glm::quat(glm::radians(glm::vec3(35, 0, 0)));
    camera = eye->Add<Camera>();
    auto* screen = SceneObject::Create("screen");
    screen->Add<Panel>();
    auto* view = screen->Add<WorldView>();
    view->SetSize(1920, 1080);
    view->camera = camera;
  }
  void TearDown() override {
    Scene::Clear();
    Screen::Close();
  }
  static void Run(float seconds) {
    // The margin absorbs float error from the repeated subtraction, which could otherwise add a
    // frame.
    for (; seconds > 0.001f; seconds -= 0.02f) Frame::Step(0.02);
  }
  static void Save(const std::string& name) {  // for looking at: build/gallery/
    std::filesystem::create_directories("build/gallery");
    ASSERT_TRUE(Screen::Save("build/gallery/" + name));
  }
};
