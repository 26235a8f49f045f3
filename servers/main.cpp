/*
 * Reads the options, loads the tables, starts the servers and then sleeps until SIGINT or SIGTERM
 * arrives. Both signals are blocked before the servers exist and are fetched with sigwait, so no
 * signal handler is needed. Wrong options end the program with 2, a failed start with 1.
 */
#include <csignal>
#include <cstring>
#include <ctime>
#include <iostream>

#include "servers/mood.h"
#include "servers/servers.h"
#include "staticdata/table.h"

constexpr const char* usage =
    "sample_servers [--port N] [--data DIR] [--seed N] [--newcomer led] [--mood stubborn|untidy|senseless]";

// Starts the servers, and runs until a signal ends the program.
int main(int count, char** arguments) {
  std::time_t now = std::time(nullptr);
  std::tm local{};
  localtime_r(&now, &local);
  // The offset from UTC is given in seconds, so UTC+5:30 turns 19800 into 330 minutes. The seed is
  // the time of the start unless --seed sets it; pass one to repeat a run.
  Servers::Options options{.data = "data/servers",
                           .port = 7700,
                           .seed = static_cast<uint64_t>(now),
                           .zoneMinutes = static_cast<int>(local.tm_gmtoff / 60)};
  for (int i = 1; i + 1 < count; i += 2) {
    std::string_view name = arguments[i], value = arguments[i + 1];
    if (name == "--port")
      options.port = std::atoi(arguments[i + 1]);
    else if (name == "--data")
      options.data = value;
    else if (name == "--seed")
      options.seed = std::strtoull(arguments[i + 1], nullptr, 10);
    else if (name == "--newcomer")
      options.newcomer = value;
    else if (auto mood = GameServer::moods.find(value); name == "--mood" && mood != GameServer::moods.end())
      GameServer::Be(mood->second);
    else {
      // An unknown mood ends up here too, not just an unknown option.
      std::cerr << "usage: " << usage << '\n';
      return 2;
    }
  }
  sigset_t ends;
  sigemptyset(&ends);
  for (int signal : {SIGINT, SIGTERM}) sigaddset(&ends, signal);
  pthread_sigmask(SIG_BLOCK, &ends, nullptr);  // before other threads exist, because they inherit it
  Table::LoadAll(options.sample + "/tables");
  try {
    Servers servers(options);
    std::cout << "The sample servers are ready: center " << servers.AddressOf(Host::Center) << ", login "
              << servers.AddressOf(Host::Login) << ", resources " << servers.AddressOf(Host::Resource) << ", statistics "
              << servers.AddressOf(Host::Statistics) << ", game " << servers.AddressOf(Host::Game) << std::endl;
    int signal;
    // A signal that came during the start is still pending and is taken at once. Leaving the block
    // then destroys the servers before the program ends.
    sigwait(&ends, &signal);
  } catch (const std::exception& error) {
    std::cerr << "The sample servers can't start: " << error.what() << '\n';
    return 1;
  }
}
