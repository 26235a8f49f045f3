#include "engine/hook.h"

#include <gtest/gtest.h>

// What a lower floor asks and nobody answers fails in silence: the screen shows nothing, the fight goes on as if nobody had won.
TEST(Hooks, AreAllAnswered) {
  for (auto* hook : HookBase::All())
    EXPECT_TRUE(hook->isAnswered) << hook->at.file_name() << ":" << hook->at.line() << " asks, and nobody answers";
}
