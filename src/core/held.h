#pragma once
#include <memory>

// A pause of the game, a block on touches or a waiting sign. It lasts for as long as somebody keeps this object or a copy of it.
// A screen or a routine keeps it as a member or a local variable, so it can't outlast them, however they end:
//   Held stands_;                 // a member
//   stands_ = Main::Pause();      // until `stands_ = {}`, or until the object is gone
//   WhileOpen(Main::Pause());     // in a panel's _OnOpen
//   auto blocked = ForceInputCtrl::ShowForceInputPanel();  // in a routine, which may be stopped at any wait
using Held = std::shared_ptr<const void>;
