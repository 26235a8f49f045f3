#pragma once
#include "hero/lineup/my_formation.h"
#include "tests/playing_screens.h"

// A new day leads everybody through the login. Nothing is known of him then but what the start-up and the city ask for.
inline void LogInAgain(PlayingScreens& game) {
  Session::Leave();
  game.LogIn();
  RoleCGMessage::CG_Loading_Role(true);
  ArenaDataCenter::RequestArenaEmbattle(true);
  game.Run(0.5);
}
