#pragma once
#include "player/membership_badge.h"
#include "player/vip_widgets.h"

// What the brackets of all tournaments share. Their templates consist of places, and of objects of the styles "bracket line" and
// "replay mark".

// A player's place in a round. Each tournament derives a class that decides what a tap on the head shows.
class BracketPlaceCtrl : public Component {
 public:
  struct Entrant {
    std::string name;
    std::string note;  // the player's level or server
    int32_t image = 0, headFrame = 0;
    int64_t power = 0;
    HallMember member;
    int32_t vip = 0;
  };
  enum Result { Open = -1, Lost, Won, Champion };
  CHILD(SceneObject, roleEmpty);
  CHILD(SceneObject, roleFill);
  CHILD(UIImageCtrl, roleImage);
  CHILD(UIImageCtrl, roleHeadFrame);
  CHILD(Sprite, sprIconBg);
  CHILD(Label, roleNameLabel);
  CHILD(Label, roleLvLabel);
  CHILD(Label, rolePowerLabel);
  CHILD(UIVIPCtrl, vipCtrl);
  CHILD(SceneObject, winMark);

  void Show(const Entrant& entrant, Result result);
  void ShowNobody();
  virtual void ClickInfo() {}
};

// The look of a line between two rounds: nobody has come this far yet, a player has, or the later winner has. The line is an
// object with several sprites.
enum class BracketLine { Faint, Plain, Gold };
void Paint(SceneObject& line, BracketLine look);
