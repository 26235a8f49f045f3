#pragma once
#include "engine/ui/widgets.h"

// A club's name plate. It has the parts that its template gives it.
class ClubNameCtrl : public Component {
 public:
  OPTIONAL_CHILD(Label, lblClubName);
  OPTIONAL_CHILD(Label, lblLv);
  OPTIONAL_CHILD(Label, lblMember);
  OPTIONAL_CHILD(SceneObject, selfMark);  // the player's own club
  void SetData(const std::string& clubName, int lv, int memberNumber, bool showSelfMark,
               int maxMemberNum = 0);  // 0: what clubs of its level take
};

// The player's club: its name, its level and how far the next one is. It follows the news by itself.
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

// What players write of their clubs. The first three say what is wrong.
namespace ClubNames {
bool IsWritten(const std::string& text, const char* orElse);  // the key of what is said then
bool IsGoodName(const std::string& name);
bool AreGood(const std::string& name, const std::string& flag);
bool Fits(const std::string& text, int longest);  // whether the text fits into one line of that length; wide characters count two
std::string OneLine(std::string text);            // with blanks for its line breaks
std::string Short(const std::string& name);       // without the old server's name, on a server that was joined from several
}  // namespace ClubNames
