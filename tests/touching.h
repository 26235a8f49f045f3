#pragma once
#include <gtest/gtest.h>

#include "engine/files.h"
#include "engine/input.h"
#include "engine/screen.h"
#include "engine/script.h"
#include "engine/ui/widgets.h"

// Plays lines of a script in a test, so that it touches what stands on the screen; src/engine/script.h lists them:
//   Touch(*this, "click City/UIBagPanel/bagItemGrid/4\nclick City/UIBagPanel/onUseClick");
template <class Game>
void Touch(Game& game, const std::string& lines) {
  auto file = Files::Data() + "/touches.txt";
  Files::Write(file, lines);
  Script script(file);
  auto state = Script::State::Runs;
  while ((state = script.Step()) == Script::State::Runs) game.Run(0.05);
  EXPECT_EQ(state, Script::State::Done) << lines;
}

// Two quick taps on a slow device: the server has answered the first, but no screen has heard of it when the second comes.
template <class Game>
void TapHastily(Game& game, SceneObject& button, SceneObject* second = nullptr) {
  for (SceneObject* tapped : {&button, second ? second : &button}) {
    auto place = Screen::ToPixel(tapped->Get<Widget>()->WorldRect().Center());
    Input::PointerDown(place);
    game.Playing::Run(0.1);
    Input::PointerUp(place);
    game.Playing::Run(0.1);
  }
}
