/*
 * Decides whether a function is open, from the ids that the server has sent for this player and
 * the switches that hold for all, and tells the player why a closed one is closed. The full list
 * replaces the ids; a later message appends new ones, sends the requests that features have
 * entered for them, and then reports the change on the data bus. The panel manager uses the same
 * check through the answers given here.
 */
#include "player/functions.h"

#include <algorithm>
#include <map>

#include "core/notices.h"
#include "core/per_player.h"
#include "net/data_bus.h"
#include "player/functions_listed.h"
#include "player/ids.h"
#include "player/notification_manager.h"
#include "player/role_data_center.h"
#include "staticdata/shared/functions.h"
#include "staticdata/static_data_center.h"
#include "ui/panel.h"
#include "ui/why_closed.h"

namespace {
struct OpenFunctions {
  std::vector<int32_t> all;
};
PerPlayer<OpenFunctions> functionOpenStatus;
bool HasFunction(int functionID) {
  return std::count(functionOpenStatus->all.begin(), functionOpenStatus->all.end(), functionID) > 0;
}

// Several features can enter requests for the same id, hence a multimap. It is created on first
// use because entries come from static initializers.
std::multimap<int, void (*)()>& WhenOpened() {
  static std::multimap<int, void (*)()> asks;
  return asks;
}
void Ask(int functionID) {
  for (auto [ask, end] = WhenOpened().equal_range(functionID); ask != end; ++ask) ask->second();
}
}  // namespace

namespace RoleDataCenter {
bool IsFunctionOpened(int functionID) {
  switch (functionID) {
    // Open for everyone, whatever the server's list or switches say.
    case Functions::EquipEnhance:
    case Functions::EquipRefine:
    case Functions::Artifact:
    case Functions::ThorPower:
    case Functions::MysteryLand:
      return true;
    // These ids stand for two functions each.
    case Functions::Trials:
      // One of the two is enough.
      return HasFunction(Functions::DailyInstance) || HasFunction(Functions::WarHighest);
    case Functions::Arenas:
      return HasFunction(Functions::Arena) || HasFunction(Functions::LeiTaiSai);
    case Functions::Grabbing:
      return HasFunction(Functions::GrabMineral) || HasFunction(Functions::OrnamentGrab);
    default:
      // An id of 0 or less counts as open, so callers such as GoToPanel can pass 0 when no
      // function is required.
      return functionID <= 0 || (!FunctionOpenMgr::CheckFunctionOffByGM(functionID) && HasFunction(functionID));
  }
}
bool IsFunctionShowed(int functionID) {
  auto row = NewFunctionTemplateVODataCenter::GetTemplateVO(functionID, true);
  // A function without a row is shown. With a functionShowLv of 20, a player of level 20 sees the
  // button, and one of level 19 only if the function is already open.
  return !row || Info().lv >= row->functionShowLv || IsFunctionOpened(functionID);
}
static std::string WhyClosed(int functionID) {
  // The player has the function, so the server must have switched it off for all.
  if (HasFunction(functionID)) return NorvikLocalization::Get("Function_SwitchedOff");
  auto row = NewFunctionTemplateVODataCenter::GetTemplateVO(functionID, true);
  return row ? NorvikLocalization::Get(row->clickTips) : "";
}
ANSWERS(whyClosed, WhyClosed);
bool IsFunctionOpenedAndShowTips(int functionID, bool useNotice, bool popTips) {
  if (IsFunctionOpened(functionID)) return true;
  auto text = WhyClosed(functionID);
  // The text is empty if the function has no row; the result is then false without a word to the
  // player.
  if (text.empty() || functionID == Functions::Arena) return false;  // the arena's entry says it itself
  if (useNotice)
    MUtils::ShowNoticeWithoutCancel(text);
  else if (popTips)
    UIPopTipsManager::PopText(text);
  return false;
}
bool IsOpenYuHunFunction(int heroLv) {
  return IsFunctionOpened(Functions::YuHun) && heroLv >= StaticDataCenter::GetConstVO()->soulGem.triggerLvl;
}

ANSWERS(UIPanelManagerBase::isFunctionOpen, IsFunctionOpened);
// The default arguments apply here, so the reason appears as a tip and not in a message box.
ANSWERS(UIPanelManagerBase::tellWhyFunctionClosed, [](int functionID) { IsFunctionOpenedAndShowTips(functionID); });

void OnOpenedFunctionDataReceived(const std::vector<int32_t>& all) {
  functionOpenStatus->all = all;
  // The assignment above has dropped these ids along with the old list, so they are added after
  // each full list.
  for (int always : {616, 617, 615}) functionOpenStatus->all.push_back(always);
  functionsListed();
  DynamicDataCenter::ReceiveData(EmDataType::NEW_FUNCTION_OPEN);
  constexpr int daily = 5;
  NotificationManager::SetEveryNotify(daily);
}
void OnNewFunctionOpened(const std::vector<int32_t>& opened) {
  constexpr int lastDescribed = 499;  // functions with higher ids needn't have a row in the table
  bool isAnnounced = false;
  for (int id : opened) {
    functionOpenStatus->all.push_back(id);
    functionOpened(id);
    auto row = NewFunctionTemplateVODataCenter::GetTemplateVO(id, id <= lastDescribed);
    // One announcement serves the whole message, however many of its functions ask for a prompt.
    isAnnounced |= row && row->isPrompt == 1;
  }
  // A loop of its own, so that all new ids are already in the list when the first request goes
  // out.
  for (int id : opened) Ask(id);
  if (isAnnounced) announceFunction();
  DynamicDataCenter::ReceiveData(EmDataType::NEW_FUNCTION_OPEN);
}
void AskForFunctions(std::initializer_list<int> functions) {
  for (int id : functions)
    if (IsFunctionOpened(id)) Ask(id);
}
bool EnterWhenOpened(int functionID, void (*ask)()) {
  WhenOpened().emplace(functionID, ask);
  return true;
}
}  // namespace RoleDataCenter
