#include "engine/hook.h"
#include "tests/app/whole_game.h"

// What a lower floor asks and nobody answers fails in silence: the screen shows nothing, the fight goes on as if nobody had won.
// Most answers stand there from the beginning, some come with the game's start.
TEST_F(WholeGame, AnswersWhateverIsAsked) {
  Game::Start(settings);
  Run();
  for (auto* hook : HookBase::All())
    EXPECT_TRUE(hook->isAnswered) << hook->at.file_name() << ":" << hook->at.line() << " asks, and nobody answers";
}
