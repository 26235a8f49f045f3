#pragma once
#include "engine/ui/widgets.h"

// Shows a club's name, level and number of members. Templates can leave out any of them.
class ClubNameCtrl : public Component {
 public:
  OPTIONAL_CHILD(Label, lblClubName);
  OPTIONAL_CHILD(Label, lblLv);
  OPTIONAL_CHILD(Label, lblMember);
  OPTIONAL_CHILD(SceneObject, selfMark);  // the player's own club
  void SetData(const std::string& clubName, int lv, int memberNumber, bool showSelfMark,
               int maxMemberNum = 0);  // 0: the maximum for a club of this level
};

// The player's club: name, level and progress to the next level. It updates itself.
class ClubInfoCtrl : public Component {
 public:
  CHILD(Label, lblClubName);
  CHILD(Label, lblClubLevel);
  CHILD(Label, lblClubScore);
  CHILD(ProgressBar, sliderClubScore);
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void OnClubInfoReceived(const Args&);
};

// Checks of the names that players type. The first three show the player what is wrong.
namespace ClubNames {
bool IsWritten(const std::string& text, const char* orElse);  // orElse is the key of the message to show
bool IsGoodName(const std::string& name);
bool AreGood(const std::string& name, const std::string& flag);
// Whether the text fits into one line of that length; wide characters count as two.
bool Fits(const std::string& text, int longest);
std::string OneLine(std::string text);  // replaces line breaks by spaces
// Without the prefix with the old server's name, on a server that was merged from several.
std::string Short(const std::string& name);
}  // namespace ClubNames
