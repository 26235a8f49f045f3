/*
 * Rolls the die: ten random faces fill two thirds of the throw, then the given face lies still for
 * the rest before the callback runs.
 */
#include "commerce/activity/games/die.h"

#include "engine/random.h"

COMPONENT(UIOperationHappyGoGameDiceAnima, Label);

void UIOperationHappyGoGameDiceAnima::Play(int face, VoidDelegate ended) { rolling_ = Roll(face, std::move(ended)); }
Routine UIOperationHappyGoGameDiceAnima::Roll(int face, VoidDelegate ended) {
  constexpr int faces = 6, turns = 10;
  constexpr float rest = 1 / 3.f;  // share of the throw in which the die lies still
  for (int i = 0; i < turns; ++i) {
    SetText(Random::Seen().Whole(1, faces + 1));
    // With a duration of 1.2 seconds each face shows for 0.08 seconds.
    co_await Seconds(duration * (1 - rest) / turns);
  }
  SetText(face);
  co_await Seconds(duration * rest);
  if (ended) ended();
}
