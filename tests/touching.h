#pragma once
#include <gtest/gtest.h>

#include "engine/files.h"
#include "engine/script.h"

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
