#pragma once
#include <cstdint>
#include <vector>

#include "core/localization.h"
#include "engine/hook.h"
#include "engine/unique_name.h"
#include "player/function_switches.h"

// Most of the game opens bit by bit as the player comes on; the server says which functions are open. Every feature asks here
// before it shows an entry, sends a request or opens a panel.
namespace RoleDataCenter {
bool IsFunctionOpened(int functionID);
// From some level on the entry of a closed function shows too, so that the player sees what will come.
bool IsFunctionShowed(int functionID);
// Tells the player why it is closed: in a message box, or as a tip.
bool IsFunctionOpenedAndShowTips(int functionID, bool useNotice = false, bool popTips = true);
bool IsOpenYuHunFunction(int heroLv);  // soul gems, which need a grown hero too

void OnOpenedFunctionDataReceived(const std::vector<int32_t>& all);
void OnNewFunctionOpened(const std::vector<int32_t>& opened);

// What the player's guidance does then.
inline Hook<void(int functionID)> functionOpened;  // leads there
inline Hook<void()> announceFunction;              // says that something new can be tried

// What a feature asks the server for as soon as its function opens:
//   WHEN_OPENED(3, RecruitCGMessage::CG_Show_Recruit(true));
bool EnterWhenOpened(int functionID, void (*ask)());
void AskForFunctions(std::initializer_list<int> functions);  // the same again, for those that are open
#define WHEN_OPENED(functionID, ...) \
  [[maybe_unused]] static const bool UNIQUE_NAME(whenOpened_) = RoleDataCenter::EnterWhenOpened(functionID, [] { __VA_ARGS__; })
}  // namespace RoleDataCenter
