#include "app/game.h"
#include "engine/runner.h"

int main(int count, char** arguments) {
  auto options = Runner::Parse(count, arguments);
  if (!options) return 2;
  return Runner::Run(*options, [&] { Game::Start(options->settings); });
}
