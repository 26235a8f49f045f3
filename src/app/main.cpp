/*
 * Sorts the command line into arguments for the game hall and for the runner, then gives the
 * runner a callback that starts the game at once or after the expansion file screen.
 */
#include "app/game.h"
#include "app/obb_panel.h"
#include "engine/runner.h"
#include "host/application.h"
#include "host/expansion_files.h"
#include "scene/frames.h"

int main(int count, char** arguments) {
  // A game hall starts the program with an argument of its own: "ID=10001,Key=...,PROCPARA=...".
  std::vector<char*> own;
  // Index 0, the program's own name, stays with the runner even if its path contains "ID=".
  for (int i = 0; i < count; ++i)
    if (i > 0 && std::string_view(arguments[i]).find("ID=") != std::string_view::npos)
      Host::launchArguments.emplace_back(arguments[i]);
    else
      own.push_back(arguments[i]);
  auto options = Runner::Parse(static_cast<int>(own.size()), own.data());
  if (!options) return 2;
  options->title = "Tales of the Nine Valleys";
  Main::LockScreenOrientation(false);
  auto start = [&] { Game::Start(options->settings); };
  return Runner::Run(*options, [&] { Host::expansionFiles ? UIObbPanel::Show(options->settings, start) : start(); });
}
