#pragma once
#include <cstdint>
#include <vector>

#include "core/localization.h"
#include "engine/hook.h"
#include "engine/unique_name.h"
#include "player/function_switches.h"

// Most features open as the player progresses. The server decides which functions are open. Every feature asks here before it
// shows a button, sends a request or opens a panel.
namespace RoleDataCenter {
bool IsFunctionOpened(int functionID);
// From a certain level on, the button of a closed function shows too, so that the player knows what comes next.
bool IsFunctionShowed(int functionID);
// If the function is closed, tells the player why: in a message box (`useNotice`) or as a tip.
bool IsFunctionOpenedAndShowTips(int functionID, bool useNotice = false, bool popTips = true);
bool IsOpenYuHunFunction(int heroLv);  // soul gems, which also need a hero of a certain level

void OnOpenedFunctionDataReceived(const std::vector<int32_t>& all);
void OnNewFunctionOpened(const std::vector<int32_t>& opened);

// Called when a new function opens. The guidance sets them.
inline Hook<void(int functionID)> functionOpened;  // leads the player to the function
inline Hook<void()> announceFunction;              // announces that there is a new function

// Requests that a feature sends as soon as its function opens:
//   WHEN_OPENED(3, RecruitCGMessage::CG_Show_Recruit(true));
bool EnterWhenOpened(int functionID, void (*ask)());
void AskForFunctions(std::initializer_list<int> functions);  // sends the requests of these functions again if they are open
#define WHEN_OPENED(functionID, ...) \
  [[maybe_unused]] static const bool UNIQUE_NAME(whenOpened_) = RoleDataCenter::EnterWhenOpened(functionID, [] { __VA_ARGS__; })
}  // namespace RoleDataCenter
