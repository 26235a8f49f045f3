#pragma once
#include "core/per_player.h"
#include "net/asked.h"
#include "ui/images.h"

// Follows the link of a table, a panel's id with or without a number: "City/UIFbLevelPanel,3". A closed function says why
// instead, on request in a message box.
bool GoToPanel(const std::string& link, int functionID = 0, bool useNotice = false);
bool LeadsSomewhere(const std::string& link);  // whether there is such a panel or lead

// Some links don't simply open a panel: an arena has a scene of its own, an activity must be running. Their features say what
// happens, and answer whether the player gets there:
//   LEADS_TO("City/ArenaPanel", [](const Args&) { return Main::StartArenaScene(), true; });
using Lead = bool (*)(const Args& page);
bool EnterLead(const std::string& panel, Lead lead);
bool FollowLead(const std::string& panel, const Args& page = {});  // false, without a word, when the player can't get there
#define LEADS_TO(panel, ...) [[maybe_unused]] static const bool UNIQUE_NAME(leadsTo_) = EnterLead(panel, __VA_ARGS__)

// The way into the player's club, or to the clubs that can be joined: the lead of "Club". There the panel opens, if one is named.
bool GoToClub(const std::string& panel = "", const Args& args = {});
struct WantedInClub {
  std::string panel;  // or empty
  Args args;
  Asked entry;
};
inline PerPlayer<WantedInClub> wantedInClub;

// What an empty list shows: why there is nothing, and the way to where something can be had.
class UIEmptyGoToCtrl : public Component {
 public:
  CHILD(Label, emptyTip);
  CHILD(UITextureCtrl, photoTexture);
  SETTING(int, goToID, 0);  // of EmptyGoToTemplateVO
  void SetData();
  void OnEnabled() override { SetData(); }
  void ClickGoToBtn();
};
