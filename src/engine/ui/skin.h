#pragma once
#include <glm/glm.hpp>
#include <string_view>

#include "engine/ui/painter.h"

// Draws a picture for each name that has no file. Words in the name decide what is drawn, and the rest of the name decides the
// colours. So the same name always gives the same picture:
//   window, title, panel or bg, card, slot, input, line           frames and grounds, of any size
//   button or btn, tab, tab_on, close, arrow_left .. arrow_down   with gold, green, red, blue, purple, grey for their colour
//   bar and bar_fill, check and check_on, thumb, dot, lock, plus, rays, star3, kuang_5 (the frame of an item of quality 5)
//   rune_0 .. rune_11, rune_on_3                                  carved stones, dull or glowing
//   dice1 .. dice5, dice6, dice_cup                               pips, a crown, and what they are shaken in
//   {12}                                                          an emoticon
//   gold, diamond, energy, exp and other words of icons.cpp       a small picture without a ground
//   icon_... and all unknown names                                an item; head_... and the atlases of hero heads: a portrait
//   monster_20010                                                 the portrait of a monster
//   white, rounded_12                                             plain shapes to be tinted
//   town_gate, town_tavern and others of scenery.cpp              buildings, and the land behind and below them
// A picture without an atlas and without a known word in its name is a landscape.
struct Drawing {
  void (*draw)(Painter& to, float width, float height, const Drawing& self) = nullptr;  // null: nothing is drawn
  glm::vec2 size{100, 100};                                                             // natural size in units
  // Width of the border on each side that isn't stretched; negative: nothing can be stretched along that axis.
  float fixedX = -1, fixedY = -1;
  int number = 0;     // the last number in the name
  uint32_t seed = 0;  // depends on the name
  Color color{};      // the colour that the name asks for
};
Drawing DrawingFor(std::string_view atlas, std::string_view name);

// Drawings that have source files of their own.
void DrawItem(Painter& to, float width, float height, const Drawing& self);    // an icon with a background, unless it is small
void DrawSymbol(Painter& to, float width, float height, const Drawing& self);  // an icon without a background
int SymbolFor(std::string_view name);                                          // -1: no word in the name means a symbol
void DrawPortrait(Painter& to, float width, float height, const Drawing& self);
void DrawMonsterPortrait(Painter& to, float width, float height, const Drawing& self);  // the head of the figure of that name
void DrawLandscape(Painter& to, float width, float height, const Drawing& self);
struct Scenery {
  void (*draw)(Painter& to, float width, float height, const Drawing& self) = nullptr;
  glm::vec2 size{0};
};
Scenery SceneryFor(std::string_view name);  // `draw` is null if the name means no scenery

namespace Tone {
constexpr Color Of(uint32_t rgb, float alpha = 1) {
  return {static_cast<float>(rgb >> 16 & 255) / 255, static_cast<float>(rgb >> 8 & 255) / 255,
          static_cast<float>(rgb & 255) / 255, alpha};
}
constexpr Color ink = Of(0x0a0f1e), night = Of(0x182341), steel = Of(0x5a70a6);
constexpr Color goldLight = Of(0xfbe7a8), gold = Of(0xdcae52), goldDark = Of(0x7c5220), ivory = Of(0xf7efdb);
inline Color Mix(Color a, Color b, float share) {
  auto part = [share](float from, float to) { return from + (to - from) * share; };
  return {part(a.r, b.r), part(a.g, b.g), part(a.b, b.b), part(a.a, b.a)};
}
inline Color Lighter(Color c, float share) { return Mix(c, Of(0xffffff).WithAlpha(c.a), share); }
inline Color Darker(Color c, float share) { return Mix(c, ink.WithAlpha(c.a), share); }
Color Hue(float turns, float strength, float light);  // 0 red, 1/3 green, 2/3 blue
}  // namespace Tone
