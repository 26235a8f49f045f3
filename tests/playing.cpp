/*
 * Puts a test into a logged-in game and takes it out again. SetUp clears what earlier tests left,
 * fetches a guest account from the login server and logs in with it on the game server. Run then
 * drives the frames and the servers' clock together, and TearDown gives back the state that the
 * whole program shares.
 */
#include "tests/playing.h"

#include "core/keys.h"
#include "core/per_player.h"
#include "core/text.h"
#include "engine/clock.h"
#include "engine/frame.h"
#include "engine/preferences.h"
#include "engine/web.h"
#include "hero/lineup/common_formation.h"
#include "net/service.h"
#include "scene/game_state.h"
#include "social/login_centre.h"
#include "tests/host_calls.h"

constexpr int64_t evening = 1'700'000'000'000;  // on which each test begins
static std::function<std::string()> usualCentre;

void Playing::SetUp() {
  Preferences::DeleteAll();
  ForgetOrders();
  Main::SetGameSpeed(1);
  Main::SetGameSlow(false, 1);
  began_ = static_cast<double>(Clock::MonotonicMs());
  servers.SetTime(evening);
  usualCentre = LoginCentre::address.answer();
  LoginCentre::address = [own = servers.AddressOf(Host::Login) + "/"] { return own; };
  auto signature = MUtils::Get16Md5Str("test4" + Keys::Text("signingKey"));
  for (auto& digit : signature) digit = static_cast<char>(std::toupper(digit));
  auto guest = Ask(servers.AddressOf(Host::Login) + "/newQuickerData.py?IDFA=test&gameCode=4&safeMd5=" + signature);
  auto account = MUtils::Split(guest, "&");
  account_ = {account.begin(), account.end()};
  LogIn();
}
void Playing::LogIn() {
  auto game = servers.AddressOf(Host::Game);
  auto login = Ask(Str(game, "/checkLogin?uid=", account_.at(1), "&usercode=", account_.at(2), "&serverId=3"), true);
  // The fifth field of the answer is the player's key. Client and tests must use the same one, or
  // servers.As would change somebody else.
  player = NetService::uniqueId = MUtils::PraseInt(MUtils::Split(login, "&").at(4), 0);
  NetService::SetUrl(Str(game, "/hr?uid=", account_.at(1)));
}
void Playing::TearDown() {
  // These line-ups last as long as the program runs, and the next test's player has the same key.
  using namespace CommonFormation;
  for (auto* tag : {DailyInstanceTag, EliteCopyFormationTarget}) ClearFormation(tag);
  servers.LetGo();
  NetService::ClearAllData();
  Session::Leave();
  Main::curState = Main::prevState = Main::GS_NONE;
  if (usualCentre) LoginCentre::address = std::exchange(usualCentre, nullptr);  // some fixtures begin in their own way
}

void Playing::Run(double seconds, double step) {
  // The thousandth absorbs rounding, which could otherwise add a step. Before each step the loop
  // waits for answers that aren't held back, so that they arrive in the same frame however slow
  // the machine is.
  for (double until = Clock::RealTime() + seconds; Clock::RealTime() < until - 0.001;) {
    while (Web::OnTheWay() > servers.Held()) Web::Wait(0.001);
    Frame::Step(step);
    // Taken from the monotonic clock, so a test can change the device's clock without moving the
    // servers'.
    servers.SetTime(evening + Clock::MonotonicMs() - static_cast<int64_t>(began_));
  }
}
std::string Playing::Ask(const std::string& address, bool saveSession) {
  std::string reply;
  bool came = false;
  // The callback writes to locals of Ask, so Ask must not return before it was called. A failed
  // request leaves an empty text.
  NetService::StartNewCoroutine(
      address,
      [&](auto* text) {
        reply = text ? *text : "";
        came = true;
      },
      saveSession);
  while (!came) Run(0.1);
  return reply;
}
