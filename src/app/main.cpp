#include "app/game.h"
#include "app/obb_panel.h"
#include "engine/runner.h"
#include "host/expansion_files.h"

int main(int count, char** arguments) {
  auto options = Runner::Parse(count, arguments);
  if (!options) return 2;
  options->title = "Tales of the Nine Valleys";
  auto start = [&] { Game::Start(options->settings); };
  return Runner::Run(*options, [&] { Host::expansionFiles ? UIObbPanel::Show(options->settings, start) : start(); });
}
