#pragma once
#include <memory>

// What is held up for somebody: the game stands still, the screen takes no touches, a sign says that it waits. It lasts as long
// as he keeps this, or a copy of it, so it ends with him, whatever ends him:
//   Held stands_;                 // a member
//   stands_ = Main::Pause();      // until `stands_ = {}`, or until the object is gone
//   WhileOpen(Main::Pause());     // in a panel's _OnOpen
//   auto blocked = ForceInputCtrl::ShowForceInputPanel();  // in a routine, which may be stopped at any wait
using Held = std::shared_ptr<const void>;
