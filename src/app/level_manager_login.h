#pragma once
#include "scene/level_manager.h"

// The scene in which the player logs in. What it knows of the login stays for the process.
class LevelManagerLogin : public LevelManagerBase {
 public:
  static inline std::string userID, userCode;  // issued by the login centre

  void InitUIPanel() override;
  void StartLevel() override;

  static void YKLogin();          // as a guest
  static void LoginGameServer();
  static void LoginAuthenSucc();  // the game server has handed out its keys
};
