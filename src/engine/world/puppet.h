#pragma once
#include <string>

#include "engine/ui/face.h"
#include "engine/world/pose.h"

// The look of a figure, which its model's name decides: Hero_10010_Bow has the face of the portrait hero_10010 and a bow,
// Monster_... is a monster, and Pet_3 is the creature of the picture pet_3. Everything else is derived from the name, so the same
// name always gives the same look.
struct Look {
  enum class Kind { Hero, Monster, Pet } kind = Kind::Hero;
  enum class Arms { Sword, Hammer, Bow, Staff, Daggers, Claws } arms = Arms::Sword;
  Face face{};
  uint32_t seed = 0;
  bool isGray = false;
  static Look Named(std::string_view name);
};

// Draws it with its feet at the painter's origin, in the figure's units with y down. At 0 degrees it faces the viewer, at 90 it
// looks to the right of the picture.
void DrawFigure(Painter& to, const Look& look, const Pose& pose, float degrees);
