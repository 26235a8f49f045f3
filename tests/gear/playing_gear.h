#pragma once
#include "servers/game.h"
#include "tests/playing_screens.h"

// A player who is given what he is to wear.
struct PlayingGear : PlayingScreens {
  void Grant(const std::vector<RewardSlot>& rewards) {
    servers.As(player, [&] {
      for (auto& reward : rewards) Give(reward);
    });
    RoleCGMessage::CG_Loading_Role(true);
    Run(0.5);
  }
  UIPanelCtrlBase* Shown(const char* id) {  // null while it isn't open
    auto* panel = manager->TryGetPanel(id);
    if (!panel) panel = UIPanelManagerGlobal::instance->TryGetPanel(id);
    return panel && panel->isUIActive() ? panel : nullptr;
  }
};
