#pragma once
#include "core/per_player.h"
#include "net/asked.h"
#include "ui/images.h"

// Follows a link of the tables: a panel's id, and optionally a number, like "City/UIFbLevelPanel,3". If the function is closed
// the player is told why, with `useNotice` in a message box.
bool GoToPanel(const std::string& link, int functionID = 0, bool useNotice = false);
bool LeadsSomewhere(const std::string& link);  // whether the link's panel exists

// Some links don't simply open a panel: the arena has a scene of its own, an activity must be running. Their features define what
// happens, and return whether the player gets there:
//   LEADS_TO("City/ArenaPanel", [](const Args&) { return Main::StartArenaScene(), true; });
using Lead = bool (*)(const Args& page);
bool EnterLead(const std::string& panel, Lead lead);
bool FollowLead(const std::string& panel, const Args& page = {});  // false if the player can't get there; he isn't told why
#define LEADS_TO(panel, ...) [[maybe_unused]] static const bool UNIQUE_NAME(leadsTo_) = EnterLead(panel, __VA_ARGS__)

// Leads to the player's club, or to the list of clubs if he has none. `panel` opens there, unless it is empty.
bool GoToClub(const std::string& panel = "", const Args& args = {});
struct WantedInClub {
  std::string panel;  // empty: none
  Args args;
  Asked entry;
};
inline PerPlayer<WantedInClub> wantedInClub;

// Shown in place of an empty list: the reason, and a button that leads to where the missing things can be obtained.
class UIEmptyGoToCtrl : public Component {
 public:
  CHILD(Label, emptyTip);
  CHILD(UITextureCtrl, photoTexture);
  SETTING(int, goToID, 0);  // a row of EmptyGoToTemplateVO
  void SetData();
  void OnEnabled() override { SetData(); }
  void ClickGoToBtn();
};
