#pragma once
#include "player/membership_badge.h"
#include "player/vip_widgets.h"

// What the trees of all tournaments share. A template builds one of places, of the styles "bracket line" and of "replay mark".

// A player's place in a round. A tournament derives its own, which knows what a tap on the head tells of him.
class BracketPlaceCtrl : public Component {
 public:
  struct Entrant {
    std::string name;
    std::string note;  // his level or his server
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

// How a line between two rounds looks: nobody has gone there yet, somebody has, a later winner has. It is an object with the
// sprites of its parts.
enum class BracketLine { Faint, Plain, Gold };
void Paint(SceneObject& line, BracketLine look);
