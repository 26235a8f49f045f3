#pragma once
#include "ui/images.h"

// A player's memberships in the game hall, which sells two kinds. Builds without the hall have none.
struct HallMember {
  // The blue state is one of these, optionally with Year. The yellow state is above 2 for members, optionally with Luxury and
  // Year.
  enum State { None = 1, Grey = 2, LuxuryGrey = 4, SuperGrey = 8, Lit = 16, Luxury = 32, Super = 64, Kind = 127, Year = 128 };
  int32_t blueState = 0, blueLevel = 0, yellowState = 0, yellowLevel = 0;

  bool IsYellow() const { return yellowLevel > 0 && yellowState > Grey; }
  bool IsYellowForYear() const { return yellowState & Year; }
};
template <class Bean>
HallMember MemberOf(const Bean& bean) {
  return {bean.showBuleVipState, bean.showBuleVipLevel, bean.showYellowVipState, bean.showYellowVipLevel};
}

// The badges before a player's name: the blue diamond, or the yellow one if there is no blue one, and the sign of a yearly
// membership.
class UIBlueDiamondCtrl : public Component {
 public:
  static void ShowBefore(Label& name, const HallMember& member);  // call it after the name was set

  // Ids of pictures; -1: none.
  static int GetBlueVipImgID(int level, int state);
  static int GetBlueYearVipImgID(int state) { return state & HallMember::Year ? 9040301 : -1; }
  static int GetYellowVIPImageID(int level, int state);
  static int GetYellowYearImageID(int state) { return state & HallMember::Year ? 9040701 : -1; }
  // Which badges of the blue membership show, and their width.
  static bool IsvipIconShow(int level, int state) { return level > 0 && (state & HallMember::Kind) != HallMember::None; }
  static bool IsyearIconShow(int level, int state) { return level > 0 && state & HallMember::Year; }
  static float GetActiveWidth(int level, int state) {
    constexpr float icon = 30;
    return icon * static_cast<float>(IsvipIconShow(level, state) + IsyearIconShow(level, state));
  }

 private:
  void Show(Label& name, int badge, int year);  // works for hidden labels too
};
