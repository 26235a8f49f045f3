/*
 * Draws the buildings, field plants, battle props and landscape layers of a night town as vector
 * pictures, and finds one by its name. A lookup strips the name down to a key and returns a
 * drawing function with a picture size from a fixed table. Most entries go through a wrapper that
 * scales the given pixel size to a field 100 wide or 100 high and then calls the function that
 * paints the subject; a few scale for themselves. Small helpers for walls, roofs, windows and
 * lights do most of the painting. Nothing is kept between drawings, and apparent randomness comes
 * from arithmetic on loop counters, so a picture looks the same each time. Within a picture the
 * order of calls is the depth: what is painted later covers what came before.
 */
#include <algorithm>
#include <cmath>
#include <map>

#include "engine/log.h"
#include "engine/ui/skin.h"

using namespace Tone;

// A town at night, under the same moon as the landscapes. Buildings are drawn in a field 100 wide and stand on its lower edge.
namespace {
// Colours shared by the whole town. The dark edge serves as the outline of nearly everything, so
// changing it changes every building at once.
constexpr Color edge = Of(0x0d1229), stone = Of(0x6d77ab), darkStone = Of(0x474f80), plaster = Of(0xa898b4),
                timber = Of(0x59405a);
constexpr Color red = Of(0xa8485c), blue = Of(0x4667b0), teal = Of(0x36858f), violet = Of(0x7453b4), fire = Of(0xff9a3c);

// The outline is stroked first and the fill laid over it, so the inner half of the stroke
// disappears and about 1 unit of the 2 stays visible outside the shape. Swapping the two calls
// would make outlines twice as thick.
void Shape(Painter& to, const char* path, Color color) {
  to.Path(path).Stroke(edge, 2).Fill(Lighter(color, 0.2f), Darker(color, 0.3f));
}
// A wall: dark on the left, lit by the moon on the right, with some of its stones.
void Wall(Painter& to, double x, double y, double w, double h, Color color) {
  to.Box(x, y, w, h, 0.6).Stroke(edge, 2).Fill(Lighter(color, 0.14f), Darker(color, 0.32f));
  to.Box(x, y, w * 0.28, h).Fill(ink.WithAlpha(0.2f));
  to.Box(x + w - 1.1, y, 1.1, h).Fill(Of(0xdfe6ff, 0.35f));
  // Stones sit on a grid 9 wide and 6 high, and the remainder test picks about a quarter of the
  // places. Row 0 gets one at i = 3, row 1 at i = 0 and 4, row 2 at i = 1. Odd rows shift by 2 so
  // that the joints don't line up. Walls up to 6 high get no stones, which keeps ledges and steps
  // plain.
  for (int row = 0; row * 6 + 6 < h; ++row)
    for (int i = 0; i * 9 + 6 < w; ++i)
      if ((row * 5 + i * 3) % 4 == 1)
        to.Box(x + 2.5 + i * 9 + row % 2 * 2, y + 3 + row * 6, 4, 1.6, 0.6).Fill(ink.WithAlpha(0.2f));
}
// The teeth are spread so that the last one ends exactly at x + w. For w = 40 there are 5 gaps of
// 7.2 and so 6 teeth. The width must be at least 7, or the division by teeth is by zero. The ledge
// comes last and hides the feet of the teeth.
void Battlements(Painter& to, double x, double y, double w, Color color) {
  int teeth = static_cast<int>(w / 7);
  double step = (w - 4) / teeth;
  for (int i = 0; i <= teeth; ++i) to.Box(x + i * step, y - 4, 4, 6, 0.5).Stroke(edge, 1.6).Fill(Lighter(color, 0.25f), color);
  Wall(to, x - 1, y, w + 2, 5, color);
}
// Here x is the middle and y the top, unlike the boxes, which start at their left side. The path
// is one unit high and wide: its curve peaks at 0.25 * 0.42 - 0.75 * 0.14 = 0, so the arch fills y
// to y + h exactly.
void Arch(Painter& to, double x, double y, double w, double h, Color top, Color bottom) {
  to.Save().Move(x, y).Zoom(w, h).Path("M -0.5 1 V 0.42 C -0.5 -0.14 0.5 -0.14 0.5 0.42 V 1 Z").Fill(top, bottom).Restore();
}
// A round light. It ends below the picture's upper edge, which would otherwise cut it off in a straight line.
void Light(Painter& to, double x, double y, double radius, Color color, float strength = 0.5f) {
  constexpr double marginAbove = 2;
  // The margin of 2 fits the inset made by Stand: a glow reaching up to y = -2 lands at 2 - 2 *
  // 0.96 = 0.08, just inside the picture. A light of radius 52 at height 44 shrinks to 46. The
  // centre has to lie below -2 for any radius to remain.
  radius = std::min(radius, y + marginAbove);
  to.Circle(x, y, radius).Glow(color.WithAlpha(strength), color.WithAlpha(0), x, y, radius);
}
// Takes the middle and the top, as Arch does. The glow is painted first so that it falls on the
// wall around the window and not over the panes. The dark arch behind is larger on all sides and
// leaves a frame.
void Window(Painter& to, double x, double y, double w, double h) {
  Light(to, x, y + h / 2, w * 1.9, fire, 0.4f);
  Arch(to, x, y - 1.2, w + 2.4, h + 2.2, edge, edge);
  Arch(to, x, y, w, h, Of(0xfff2b4), Of(0xf59f43));
  to.Box(x - 0.45, y, 0.9, h).Fill(timber.WithAlpha(0.75f));
  to.Box(x - w / 2, y + h * 0.52, w, 0.9).Fill(timber.WithAlpha(0.75f));
}
// The frame starts 1.8 higher but is also 1.8 taller, so frame and door end on the same line y +
// h. Pass the ground or the top step as that line, as in the tavern, where 71 + 25 = 96 is the
// foot of the wall.
void Door(Painter& to, double x, double y, double w, double h) {
  Arch(to, x, y - 1.8, w + 3.6, h + 1.8, Of(0x8c93bd), darkStone);
  Arch(to, x, y, w, h, Of(0x7d5560), Of(0x42304a));
  to.Box(x - 0.4, y + 1, 0.8, h - 1).Fill(ink.WithAlpha(0.6f));
  to.Circle(x + w * 0.16, y + h * 0.58, 0.9).Fill(goldLight);
}
// Tiles run along a roof's shape.
void Roof(Painter& to, const char* path, Color color) {
  Shape(to, path, color);
  // The clip keeps the tile rows inside the roof, so they can be plain bars across the whole
  // field. It has to be undone by the Restore below, or all later painting would be cut to this
  // roof. The last row is at 29 * 4.4 = 127.6, so a roof lower than that would have no tiles
  // there.
  to.Save().Path(path).Clip();
  for (int row = 0; row < 30; ++row) to.Box(0, row * 4.4, 110, 0.8).Fill(ink.WithAlpha(0.16f));
  to.Restore();
}
// The point given is the foot of the pole, which rises 14 from there with the cloth to its right.
// Callers place the foot a little inside a roof or wall.
void Flag(Painter& to, double x, double y, Color color) {
  to.Save().Move(x, y).Path("M 0 0 V -14").Stroke(edge, 2).Stroke(gold, 1);
  // The same path is stroked here and filled by the next statement, so no other path may be put
  // between them.
  to.Path("M 0.6 -13.5 C 4 -16 7 -11 12 -13.5 L 9.5 -9.5 L 12 -6 C 7 -4 4 -8.5 0.6 -6 Z").Stroke(edge, 1.2);
  to.Fill(Lighter(color, 0.25f), Darker(color, 0.1f)).Restore();
}
// x is the middle of the upper edge. The cloth is designed 10 wide and 20 high and stretched to w
// and h, and the diamond on it stretches along because it is painted before the Restore.
void Banner(Painter& to, double x, double y, double w, double h, Color color) {
  to.Save()
      .Move(x, y)
      .Zoom(w / 10, h / 20)
      .Path("M -5 0 H 5 V 20 L 0 16 L -5 20 Z")
      .Fill(Lighter(color, 0.2f), Darker(color, 0.3f));
  to.Path("M 0 4 L 3 8.5 L 0 13 L -3 8.5 Z").Fill(goldLight, gold).Restore();
}
void Lantern(Painter& to, double x, double y, double size) {
  Light(to, x, y, size * 4.5, fire, 0.55f);
  to.Box(x - size * 0.6, y - size * 0.8, size * 1.2, size * 1.6, size * 0.4).Stroke(edge, 1).Fill(Of(0xfff2b4), fire);
}
// The shadow on the ground under a building. The lower edge is passed in because fields differ in
// height: 100 for a square picture, 160 for the tower.
void Shade(Painter& to, double bottom) { to.Oval(50, bottom - 3, 50, 4.5).Fill(ink.WithAlpha(0.4f)); }

// Painted from back to front: the middle wall, the two towers, their roofs, then the gateway. The
// towers are 24 wide, so their middles are x + 12, which gives 19 and 81; the roofs and flags
// below repeat those numbers and must move with the towers.
void Gate(Painter& to) {
  Wall(to, 28, 42, 44, 54, darkStone);
  Battlements(to, 30, 38, 40, darkStone);
  for (double x : {7., 69.}) {
    Wall(to, x, 34, 24, 62, stone);
    Battlements(to, x - 1, 32, 26, stone);
    Window(to, x + 12, 46, 6, 11);
    Banner(to, x + 12, 64, 9, 21, red);
  }
  Roof(to, "M 8 28 L 19 11 L 30 28 Z", blue);
  Roof(to, "M 70 28 L 81 11 L 92 28 Z", blue);
  Flag(to, 19, 14, red);
  Flag(to, 81, 14, red);
  Arch(to, 50, 56, 31, 40, Of(0x8c93bd), darkStone);
  Arch(to, 50, 59, 25, 37, Of(0x9fd0ff), Of(0x3d4f9c));
  Light(to, 50, 80, 20, Of(0xbfe0ff), 0.6f);
  // Five bars 4.6 apart, from 40.8 to 59.2, stay within the opening, which runs from 37.5 to 62.5.
  // They stop at 73, so the gate looks raised.
  for (int i = -2; i <= 2; ++i) to.Box(50 + i * 4.6 - 0.5, 59, 1, 14).Fill(edge);
  to.Box(38, 66, 24, 1).Fill(edge);
  to.Star(50, 50, 4.6).Stroke(edge, 1.4).Fill(goldLight, gold);
}

void Arena(Painter& to) {
  constexpr Color sand = Of(0x9d8aa6);
  // Flags come first so that the back wall hides the feet of their poles. The outer two stand 5
  // lower because the rim curves down towards the sides.
  for (double x : {12., 35., 65., 88.}) Flag(to, x, x < 20 || x > 80 ? 38 : 33, x < 50 ? red : blue);
  Shape(to, "M 3 46 C 3 28 97 28 97 46 V 70 H 3 Z", Darker(sand, 0.35f));
  to.Oval(50, 46, 43, 11).Stroke(edge, 1.5).Glow(Of(0xffdf96), Of(0x96465a), 50, 50, 42);
  Shape(to, "M 3 46 C 8 62 92 62 97 46 V 88 C 88 98 12 98 3 88 Z", sand);
  to.Path("M 3 46 C 8 62 92 62 97 46").Stroke(edge, 5).Stroke(Lighter(sand, 0.35f), 2.6);
  to.Path("M 3 68 C 12 79 88 79 97 68").Stroke(edge, 3).Stroke(Lighter(sand, 0.2f), 1.6);
  for (int i = 0; i < 7; ++i) {
    // The sag makes the openings follow the curved front, which hangs lowest in the middle: 0.35
    // at i = 0, 4.6 at i = 1, 7.15 at i = 2 and 8 at the centre. The centre place, at x = 50, is
    // left out below because the main gate fills it.
    double x = 11 + i * 13, sag = 8 - std::abs(i - 3) * std::abs(i - 3) * 0.85;
    if (i != 3) Window(to, x, 55 + sag, 6, 9);
    if (i != 3) Arch(to, x, 73 + sag, 8, 13, edge, Of(0x4a2f48));
  }
  Arch(to, 50, 62, 21, 35, goldLight, goldDark);
  Arch(to, 50, 65, 16, 32, Of(0xffe2a0), Of(0xa84a3a));
  for (int i = -1; i <= 1; ++i) to.Box(50 + i * 4 - 0.5, 65, 1, 32).Fill(edge);
  to.Path("M 42 49 L 58 62 M 58 49 L 42 62").Stroke(edge, 4.4).Stroke(ivory, Of(0x9fb0dc), 2.4);
}

void Tavern(Painter& to) {
  // Four puffs of smoke climb from 13 to -0.5, growing from radius 3 to 6.3 while their opacity
  // falls from 0.28 to 0.13. They come before the chimney, and the chimney before the roof that
  // hides its foot.
  for (int i = 0; i < 4; ++i)
    to.Circle(74 + i * 3.4, 7 - i * 4.5 + 6, 3 + i * 1.1).Fill(Of(0xaab0d8, 0.28f - 0.05f * static_cast<float>(i)));
  Wall(to, 68, 14, 9, 22, darkStone);
  Wall(to, 17, 64, 66, 32, stone);
  to.Box(11, 42, 78, 24).Stroke(edge, 2).Fill(plaster, Darker(plaster, 0.35f));
  for (double x : {11., 35., 62., 86.}) to.Box(x, 42, 3, 24).Fill(timber);
  to.Box(11, 63, 78, 3.4).Fill(Lighter(timber, 0.15f), timber);
  to.Path("M 15 63 L 34 44 M 85 63 L 66 44").Stroke(timber, 2);
  // The roofs go over the upper floor and its beams, and the gable over the main roof. Windows
  // follow later, so that their glow falls on the finished front.
  Roof(to, "M 3 45 L 22 18 H 78 L 97 45 Z", red);
  Roof(to, "M 33 45 L 50 20 L 67 45 Z", Lighter(red, 0.1f));
  Shape(to, "M 40 45 L 50 29 L 60 45 Z", plaster);
  Window(to, 50, 35, 5.5, 8);
  Window(to, 25, 48, 8, 12);
  Window(to, 50, 49, 8, 11);
  Window(to, 75, 48, 8, 12);
  Window(to, 69, 73, 11, 13);
  Door(to, 45, 71, 15, 25);
  // The sign with its mug.
  to.Path("M 17 70 H 4").Stroke(edge, 2.6).Stroke(gold, 1.2);
  to.Box(3, 73, 13, 13, 2).Stroke(edge, 1.6).Fill(Lighter(timber, 0.2f), timber);
  to.Path("M 10.5 78 H 13.5 V 82.5 H 10.5").Stroke(goldLight, 1.2);
  to.Box(6, 76.4, 5, 7, 0.8).Fill(goldLight, gold);
  to.Box(5.4, 75.4, 6.2, 2, 1).Fill(ivory);
  for (double x : {84., 91.}) {
    to.Box(x, 84, 7.5, 12, 2.4).Stroke(edge, 1.6).Fill(Of(0x94627a), Of(0x4f3449));
    to.Box(x, 87, 7.5, 1).Fill(gold);
    to.Box(x, 92, 7.5, 1).Fill(gold);
  }
  Lantern(to, 58, 74, 2.4);
}

void Smithy(Painter& to) {
  Light(to, 71, 17, 18, fire, 0.7f);
  // Sparks over the chimney. The remainders scatter them without random numbers: x runs over 66,
  // 77, 75, 73, 71, 69, 67 while the height jumps between 18 and 5.
  for (int i = 0; i < 7; ++i) to.Circle(66 + i * 37 % 13, 18 - i * 23 % 14, 0.8).Fill(goldLight);
  Wall(to, 62, 23, 18, 29, darkStone);
  Wall(to, 59, 20, 24, 6, stone);
  Wall(to, 12, 56, 76, 40, stone);
  Roof(to, "M 3 58 L 20 32 H 80 L 97 58 Z", Of(0x4d5b96));
  Arch(to, 36, 61, 38, 35, Of(0x9aa2cc), darkStone);
  Arch(to, 36, 65, 31, 31, Of(0x5a2030), Of(0xff8a2c));
  Light(to, 36, 86, 22, Of(0xffd070), 0.95f);
  // The anvil is a plain dark shape because it stands in front of the fire, so it has to come
  // after the arch and the light.
  to.Path("M 24 82 H 47 C 46 86 42 87 40 88 V 91 H 44 V 95 H 29 V 91 H 33 V 88 C 28 87 25 85 24 82 Z").Fill(edge);
  Window(to, 72, 68, 12, 13);
  // The hammer is drawn upright around its own origin and then leans 35 degrees as a whole. Handle
  // and head share one Save and Restore, and the head is painted second to cover the end of the
  // handle.
  to.Save().Move(72, 46).Turn(35).Box(-1.3, -6, 2.6, 15, 1).Stroke(edge, 1.6).Fill(Of(0xc08a68), timber);
  to.Box(-6.5, -8.5, 13, 6.5, 1).Stroke(edge, 1.6).Fill(ivory, Of(0x8a97c4)).Restore();
  Shape(to, "M 60 88 H 84 L 82 96 H 62 Z", timber);
  for (int i = 0; i < 3; ++i)
    to.Path(i == 0 ? "M 65 88 V 74" : i == 1 ? "M 72 88 V 78" : "M 79 88 V 75").Stroke(edge, 3).Stroke(ivory, Of(0x8a97c4), 1.6);
}

// The only building in a field taller than wide: its foot is at 156, which needs the 260 by 416
// size in the table, giving a height of 160.
void Tower(Painter& to) {
  Shape(to, "M 27 156 L 34 66 H 66 L 73 156 Z", stone);
  to.Path("M 27 156 L 34 66 H 43 L 40 156 Z").Fill(ink.WithAlpha(0.22f));
  // Wall can't be used on a shaft with sloping sides, so the stones are placed here. The test
  // leaves exactly one per row, stepping to the right and starting over every three rows: 37, 49
  // and 55 for the first three.
  for (int row = 0; row < 11; ++row)
    for (int i = 0; i < 3; ++i)
      if ((row + i * 2) % 3 == 0) to.Box(37 + i * 9 + row % 2 * 3, 74 + row * 7, 5, 2, 0.8).Fill(ink.WithAlpha(0.2f));
  Wall(to, 29, 108, 42, 5, darkStone);
  Battlements(to, 26, 62, 48, stone);
  Wall(to, 33, 38, 34, 22, stone);
  Roof(to, "M 26 40 C 40 35 46 25 50 15 C 54 25 60 35 74 40 Z", violet);
  Window(to, 50, 44, 8, 12);
  Window(to, 50, 80, 8, 13);
  Window(to, 50, 118, 7, 10);
  Door(to, 50, 136, 14, 20);
  Wall(to, 70, 96, 14, 20, darkStone);
  Roof(to, "M 66 97 L 77 78 L 88 97 Z", violet);
  Window(to, 77, 101, 5, 8);
  Light(to, 50, 15, 16, Of(0x9fe8ff), 0.8f);
  to.Circle(50, 15, 3.6).Stroke(edge, 1.4).Fill(Of(0xffffff), Of(0x6cc8ff));
}

void Portal(Painter& to) {
  Light(to, 50, 46, 50, Of(0x9d6bff), 0.5f);
  Wall(to, 12, 89, 76, 7, darkStone);
  Wall(to, 20, 83, 60, 7, stone);
  to.Circle(50, 46, 35).Stroke(edge, 16).Stroke(Lighter(stone, 0.25f), darkStone, 12.5);
  to.Circle(50, 46, 29).Glow(Of(0xf4e8ff), Of(0x4b2aa8), 50, 46, 30);
  // The clip holds the swirl inside the ring. It is set before the Move because the circle is
  // given in field coordinates, while the arms are drawn around the origin.
  to.Save().Circle(50, 46, 29).Clip().Move(50, 46);
  // Turn adds to the turns before it, so five times 72 degrees spread the arms over the full
  // circle.
  for (int arm = 0; arm < 5; ++arm)
    to.Turn(72)
        .Path("M 0 0 C 8 -4 17 2 16 14 C 15 21 8 27 -2 29")
        .Stroke(Of(0x8feaff, 0.25f), 5)
        .Stroke(Of(0xe8f8ff, 0.65f), 1.6);
  to.Restore();
  to.Save().Move(50, 46);
  // Each rune is drawn at the top of the ring, centred on its radius of 35, and the growing turn
  // carries it round in steps of 30 degrees. Every third one is gold, which makes four.
  for (int rune = 0; rune < 12; ++rune)
    to.Turn(30).Path("M 0 -38.5 L 2.4 -35 L 0 -31.5 L -2.4 -35 Z").Fill(rune % 3 ? Of(0x9fe8ff) : goldLight);
  to.Restore();
  for (double x : {16., 84.}) {
    Wall(to, x - 5, 64, 10, 26, stone);
    Lantern(to, x, 60, 3);
  }
}

void Tree(Painter& to) {
  constexpr Color leaves = Of(0x2f8f96);
  Light(to, 50, 44, 52, Of(0x52e0d0), 0.35f);
  Shape(to,
        "M 30 96 C 42 88 42 76 41 62 L 30 46 L 35 43 L 46 56 L 49 40 H 54 L 55 56 L 66 42 L 71 46 L 59 63 C 58 78 60 89 72 96 "
        "C 62 93 58 94 52 97 C 46 94 40 93 30 96 Z",
        Of(0x7a5d78));
  struct {
    double x, y, r;
  } crown[] = {{24, 46, 17}, {76, 46, 17}, {36, 28, 19}, {65, 27, 19}, {50, 17, 16}, {50, 38, 19}};
  // Three passes over the same circles: all outlines, then all leaves, then all highlights. In a
  // single pass the dark edge of each circle would cut across its neighbours; this way it shows
  // only around the whole crown.
  for (auto& c : crown) to.Circle(c.x, c.y, c.r + 1).Fill(edge);
  for (auto& c : crown) to.Circle(c.x, c.y, c.r).Fill(Lighter(leaves, 0.22f), Darker(leaves, 0.45f));
  for (auto& c : crown) to.Oval(c.x + c.r * 0.3, c.y - c.r * 0.45, c.r * 0.45, c.r * 0.25).Fill(Of(0xb8fff0, 0.28f));
  // Lights on a spiral. Steps of 2.4 radians, close to the golden angle, keep them from forming
  // rows, and the square root keeps them evenly dense. At i = 4 the distance is 18, which puts the
  // light at about 30.5, 30.6. Counting starts at 1 so that none sits at the very centre.
  for (int i = 1; i < 15; ++i) {
    double away = 9 * std::sqrt(i), x = 50 + std::cos(i * 2.4) * away * 1.1, y = 33 + std::sin(i * 2.4) * away * 0.75;
    Light(to, x, y, 5, goldLight, 0.8f);
    to.Circle(x, y, 1.5).Fill(ivory, gold);
  }
  to.Path("M 50 66 L 54 72 L 50 78 L 46 72 Z").Fill(Of(0xe8fffa), Of(0x52e0d0));
  Light(to, 50, 72, 12, Of(0x52e0d0), 0.6f);
}

// Plants and stones of the fields. Each is drawn on the lower edge of its own picture.
void Blades(Painter& to, double x, double size, Color color) {
  // The blades grow upwards from the origin, so Zoom leaves their roots at 98 whatever the size.
  // The tallest reaches 44 times the size, about 48 for the flowers.
  to.Save().Move(x, 98).Zoom(size, size);
  to.Path(
      "M -16 0 C -14 -14 -20 -24 -26 -30 C -14 -26 -8 -14 -7 0 Z M -5 0 C -6 -18 -2 -34 4 -44 C 4 -30 6 -14 5 0 Z "
      "M 6 0 C 8 -14 14 -24 24 -28 C 18 -20 16 -10 16 0 Z");
  to.Fill(Lighter(color, 0.25f), Darker(color, 0.25f)).Restore();
}
void Grass(Painter& to) {
  Blades(to, 34, 0.9, Of(0x4f8a55));
  Blades(to, 66, 1.15, Of(0x5f9a5c));
}
void Flowers(Painter& to) {
  Blades(to, 50, 1.1, Of(0x4f8a55));
  struct {
    double x, y;
    Color color;
  } heads[] = {{26, 70, Of(0xf0b6dc)}, {50, 52, Of(0xffe08a)}, {72, 66, Of(0xbfd4ff)}, {40, 80, Of(0xffe08a)}};
  for (auto& head : heads) {
    // Stems lean together towards the middle: a head at 26 has its foot at 50 - 24 * 0.4 = 40.4.
    // The text made by Str lives until the end of this statement, so the path must be stroked
    // within it.
    to.Path(Str("M ", head.x, " ", head.y, " L ", 50 + (head.x - 50) * 0.4, " 98").c_str()).Stroke(Of(0x3f7048), 2);
    // Five petals; 1.257 radians is a fifth of a turn. The middle is painted last and covers where
    // they meet.
    for (int i = 0; i < 5; ++i)
      to.Circle(head.x + std::cos(i * 1.257) * 4.6, head.y + std::sin(i * 1.257) * 4.6, 3.6).Fill(head.color);
    to.Circle(head.x, head.y, 2.8).Fill(Of(0xfff6d8));
  }
}
void Bush(Painter& to) {
  constexpr Color leaves = Of(0x3b7f62);
  // Bush and stones bring a shadow of their own, as their table entries switch off the one in
  // Stand.
  to.Oval(50, 94, 46, 6).Fill(ink.WithAlpha(0.35f));
  struct {
    double x, y, r;
  } crown[] = {{24, 76, 18}, {77, 77, 17}, {50, 64, 24}, {40, 80, 16}, {62, 81, 15}};
  for (auto& c : crown) to.Circle(c.x, c.y, c.r + 1.6).Fill(edge);
  for (auto& c : crown) to.Circle(c.x, c.y, c.r).Fill(Lighter(leaves, 0.28f), Darker(leaves, 0.35f));
  // Berries scattered by remainder, as with the sparks: the height moves through 66, 83, 77, 71,
  // 88, 82 and 76 from left to right.
  for (int i = 0; i < 7; ++i) to.Circle(22 + i * 9.3, 66 + i * 17 % 23, 2.2).Fill(Of(0xff9ab0), Of(0xd0506c));
}
void Stones(Painter& to) {
  to.Oval(50, 94, 44, 5).Fill(ink.WithAlpha(0.3f));
  Shape(to, "M 14 95 C 12 78 24 66 40 68 C 54 70 60 82 58 95 Z", Of(0x7c8698));
  Shape(to, "M 50 96 C 50 84 60 76 72 79 C 84 82 88 90 86 96 Z", Of(0x929bab));
  to.Path("M 22 80 C 28 73 36 72 42 74").Stroke(Of(0xe8eefc, 0.5f), 2.4);
}
// The stone slab under a hero's post in a battle, seen from above.
void Slab(Painter& to, float w, float h, const Drawing&) {
  // Not wrapped by Stand, so it fills its picture without inset or ground shadow. Width and height
  // scale separately, and a picture that isn't square gives an oval slab.
  to.Save().Zoom(w / 100, h / 100);
  to.Circle(50, 50, 48).Fill(edge.WithAlpha(0.7f)).Circle(50, 50, 45).Fill(Of(0x9aa3b8), Of(0x6d768f));
  // Each joint has its own Save and Restore, so the turn doesn't add up and has to be the full i *
  // 30. The joints run from radius 45 to 34, from the rim to the inner circle.
  for (int i = 0; i < 12; ++i) to.Save().Move(50, 50).Turn(i * 30).Box(-0.9, -45, 1.8, 11).Fill(edge.WithAlpha(0.55f)).Restore();
  to.Circle(50, 50, 34).Stroke(edge.WithAlpha(0.6f), 2.4).Fill(Of(0x7d87a0), Of(0x5c6580));
  to.Restore();
}

void Shop(Painter& to) {
  for (double x : {9., 88.}) to.Box(x, 40, 3.4, 56).Stroke(edge, 1.6).Fill(Lighter(timber, 0.3f), timber);
  to.Box(12, 46, 76, 32).Fill(Of(0x2b1f3f), Of(0x6b3d4c));
  Light(to, 50, 62, 40, fire, 0.6f);
  // Its goods on a shelf.
  to.Box(16, 63, 68, 1.6).Fill(timber);
  constexpr Color flasks[] = {Of(0x63e0b8), Of(0xff6f86), Of(0x82a8ff), Of(0xffd566), Of(0xc98bff)};
  for (int i = 0; i < 5; ++i) {
    // The flasks stand at 23, 36.5, 50, 63.5 and 77. Their round bodies end at 59 + 3.9 = 62.9,
    // right on the shelf at 63.
    double x = 23 + i * 13.5;
    to.Box(x - 1.1, 52, 2.2, 5).Fill(ivory);
    to.Circle(x, 59, 3.9).Stroke(edge, 1).Fill(Lighter(flasks[i], 0.4f), flasks[i]);
  }
  Shape(to, "M 6 75 H 94 V 96 H 6 Z", Of(0x8a5f72));
  for (int i = 0; i < 7; ++i) to.Box(6 + i * 12.6, 76, 0.9, 20).Fill(ink.WithAlpha(0.35f));
  to.Box(3, 72, 94, 5, 1).Stroke(edge, 1.6).Fill(Lighter(timber, 0.45f), timber);
  Shape(to, "M 12 18 H 88 L 98 44 H 2 Z", violet);
  // Eight hanging flaps, each 12 wide, fill the awning's lower edge from 2 to 98. Violet ones need
  // no stripe above them because the awning already has that colour.
  for (int i = 0; i < 8; ++i) {
    auto color = i % 2 ? ivory : violet;
    double x = 2 + i * 12;
    // The Move places the flap. For odd flaps the branch first undoes it, since the stripes are
    // given in field coordinates, and then saves and moves again, so the single Restore after the
    // flap fits both cases.
    to.Save().Move(x, 0);
    if (i % 2)
      to.Restore()
          .Save()
          .Path(i == 1   ? "M 21.5 18 H 31 L 26 44 H 14 Z"
                : i == 3 ? "M 40.5 18 H 50 V 44 H 38 Z"
                : i == 5 ? "M 59.5 18 H 69 L 74 44 H 62 Z"
                         : "M 78.5 18 H 88 L 98 44 H 86 Z")
          .Fill(Of(0xd9d2e8), Of(0x9a93ba))
          .Restore()
          .Save()
          .Move(x, 0);
    to.Path("M 0 43 H 12 V 47 C 12 54 0 54 0 47 Z").Stroke(edge, 1.4).Fill(color, Darker(color, 0.35f)).Restore();
  }
  to.Box(10, 15, 80, 4, 2).Stroke(edge, 1.4).Fill(goldLight, gold);
  Flag(to, 50, 15, teal);
  Lantern(to, 8, 58, 2.8);
  Lantern(to, 92, 58, 2.8);
  to.Circle(50, 86, 6.4).Stroke(edge, 1.4).Fill(goldLight, gold);
  to.Star(50, 86, 4).Fill(goldDark);
}

void Hall(Painter& to) {
  Wall(to, 8, 46, 84, 44, stone);
  Roof(to, "M 1 48 L 50 14 L 99 48 Z", teal);
  Shape(to, "M 17 47 L 50 24 L 83 47 Z", Lighter(stone, 0.15f));
  to.Circle(50, 38, 6).Stroke(edge, 1.6).Fill(goldLight, gold);
  to.Star(50, 38, 4).Fill(goldDark);
  for (double x : {31., 69.}) Window(to, x, 60, 8, 16);
  Door(to, 50, 60, 18, 30);
  Light(to, 50, 84, 16, fire, 0.4f);
  // Columns come after the door and windows and cover the sides of the door frame. Their feet at
  // 90 are hidden in turn by the steps painted below, the first of which begins at 89.
  for (double x : {12., 36.5, 57.5, 82.}) {
    to.Box(x, 50, 6, 40).Stroke(edge, 1.6).Fill(Of(0xc4cbec), Of(0x6a73a8));
    to.Box(x - 1.5, 47, 9, 4, 0.8).Stroke(edge, 1.4).Fill(ivory, Of(0x9aa2cc));
    to.Box(x, 50, 1.8, 40).Fill(ink.WithAlpha(0.25f));
  }
  Banner(to, 24.8, 53, 8, 24, red);
  Banner(to, 75, 53, 8, 24, red);
  Wall(to, 5, 89, 90, 4, Lighter(stone, 0.2f));
  Wall(to, 1, 92.5, 98, 4, stone);
  Flag(to, 50, 16, red);
}

// Where heroes are called: a crystal under an open dome.
void Shrine(Painter& to) {
  // The beam of light is clear at the top and strongest at the ground. It is painted first so that
  // columns, dome and crystal stand in front of it.
  to.Path("M 38 0 H 62 L 70 84 H 30 Z").Fill(Of(0xbfe6ff, 0), Of(0xbfe6ff, 0.42f));
  Wall(to, 14, 84, 72, 6, stone);
  Wall(to, 7, 90, 86, 6, darkStone);
  for (double x : {16., 78.}) {
    to.Box(x, 42, 6.5, 42).Stroke(edge, 1.6).Fill(Of(0xc4cbec), Of(0x6a73a8));
    to.Box(x, 42, 2, 42).Fill(ink.WithAlpha(0.25f));
    to.Box(x - 1.6, 80, 9.7, 4).Stroke(edge, 1.4).Fill(ivory, Of(0x9aa2cc));
  }
  // The dome and its golden ring cover the tops of the columns at 42, so the parts need no exact
  // fit.
  Shape(to, "M 10 42 C 14 16 36 9 50 9 C 64 9 86 16 90 42 Z", blue);
  to.Path("M 30 42 C 32 24 42 12 50 9 M 70 42 C 68 24 58 12 50 9 M 50 9 V 42").Stroke(gold.WithAlpha(0.8f), 1.1);
  to.Box(8, 39, 84, 5, 1.4).Stroke(edge, 1.6).Fill(goldLight, gold);
  to.Circle(50, 7, 3).Stroke(edge, 1.4).Fill(goldLight, gold);
  Light(to, 50, 62, 30, Of(0x8fdcff), 0.85f);
  to.Path("M 50 47 L 59 61 L 50 80 L 41 61 Z").Stroke(edge, 1.8).Fill(Of(0xf0fbff), Of(0x4fa8ff));
  // A pale layer over the left half alone gives the crystal its two faces.
  to.Path("M 50 47 L 50 80 L 41 61 Z").Fill(Of(0xffffff, 0.45f));
  for (double x : {34., 66.})
    to.Save().Move(x, 66).Path("M 0 -5 L 3 0 L 0 6 L -3 0 Z").Stroke(edge, 1).Fill(Of(0xf0fbff), Of(0x8b7bff)).Restore();
}

// A great bowl of fire over steps.
void Altar(Painter& to) {
  Light(to, 50, 26, 42, Of(0x58e8ff), 0.5f);
  for (double x : {8., 82.}) {
    Wall(to, x, 46, 10, 46, stone);
    Wall(to, x - 2, 42, 14, 5, Lighter(stone, 0.2f));
    Lantern(to, x + 5, 37, 3.2);
  }
  Wall(to, 26, 74, 48, 8, Lighter(stone, 0.15f));
  Wall(to, 18, 81, 64, 8, stone);
  Wall(to, 4, 88, 92, 8, darkStone);
  Shape(to, "M 42 74 L 45 60 H 55 L 58 74 Z", gold);
  // Both flames are painted before the bowl, whose rim at 40 hides their lower ends, so the fire
  // seems to rise from inside.
  to.Path("M 51 4 C 55 18 72 26 69 42 C 67 52 33 52 31 41 C 29 30 40 28 40 16 C 45 20 46 25 46 28 C 51 20 52 12 51 4 Z")
      .Stroke(edge, 1.6)
      .Fill(Of(0xb8f6ff), Of(0x2f7de8));
  to.Path("M 51 24 C 53 31 61 35 59 43 C 57 49 43 49 42 43 C 41 37 47 36 51 24 Z").Fill(Of(0xffffff), Of(0xa8f4ff));
  Shape(to, "M 24 42 H 76 C 76 56 62 63 50 63 C 38 63 24 56 24 42 Z", Of(0x9a7440));
  to.Box(21, 40, 58, 5, 2.4).Stroke(edge, 1.6).Fill(goldLight, gold);
  to.Path("M 50 49 L 54 53.5 L 50 58 L 46 53.5 Z").Fill(Of(0xb8f6ff), Of(0x2f7de8));
}

// Standing stones around a sign that glows in the ground.
void Circle(Painter& to) {
  Light(to, 50, 66, 48, Of(0xff8ad0), 0.4f);
  // Draws one stone from the middle of its foot, designed 10 wide and 30 high and stretched to w
  // and h. The Save here is closed by the Restore two statements later, so the shading and the
  // rune stretch with the stone.
  auto standing = [&](double x, double bottom, double w, double h) {
    to.Save().Move(x, bottom).Zoom(w / 10, h / 30).Path("M -5 0 L -4 -27 L 1 -30 L 4.5 -25 L 5 0 Z").Stroke(edge, 1.8);
    to.Fill(Lighter(stone, 0.2f), darkStone).Path("M -5 0 L -4 -27 L -1 -28 L -2 0 Z").Fill(ink.WithAlpha(0.25f));
    to.Path("M 1 -21 L 3 -17 L 1 -13 L -1 -17 Z").Fill(Of(0xffd0ee), Of(0xff6abf)).Restore();
  };
  // The three far stones come before the sign and the two near ones after it, which gives the ring
  // its depth.
  standing(30, 62, 9, 30);
  standing(50, 58, 10, 36);
  standing(70, 62, 9, 30);
  to.Oval(50, 78, 44, 15).Stroke(edge, 2).Fill(Of(0x51477e), Of(0x332c58));
  // The sign is drawn as a flat circle and star and squashed to about a third of its height, so it
  // lies on the ground in the same proportion as the slab around it, 15 to 44.
  to.Save().Move(50, 78).Zoom(1, 0.34);
  to.Circle(0, 0, 36).Stroke(Of(0xff9ad8, 0.4f), 6).Stroke(Of(0xffe0f4), 1.8);
  to.Star(0, 0, 35, 5, 0.4).Stroke(Of(0xff9ad8, 0.4f), 6).Stroke(Of(0xffe0f4), 1.8);
  to.Circle(0, 0, 12).Glow(Of(0xffffff), Of(0xff9ad8, 0), 0, 0, 14).Restore();
  Light(to, 50, 74, 16, Of(0xffb8e4), 0.7f);
  standing(10, 86, 11, 38);
  standing(90, 86, 11, 38);
}

// Drawn in a field 50 wide and 100 high, with its own shadow and no inset. The number of the
// drawing picks the cloak, so one citizen keeps its colour: number 7 gives 7 % 5 = 2, violet. It
// must not be negative.
void Citizen(Painter& to, float w, float h, const Drawing& self) {
  constexpr Color cloaks[] = {red, teal, violet, blue, Of(0x9a7440)};
  auto cloak = cloaks[self.number % 5];
  to.Save().Zoom(w / 50, h / 100);
  Light(to, 42, 62, 22, fire, 0.55f);
  to.Oval(24, 96, 16, 3).Fill(ink.WithAlpha(0.4f));
  to.Path("M 24 26 C 36 30 40 66 42 94 H 6 C 8 66 12 30 24 26 Z").Stroke(edge, 4).Fill(Lighter(cloak, 0.2f), Darker(cloak, 0.4f));
  to.Circle(24, 20, 12).Stroke(edge, 4).Fill(Lighter(cloak, 0.3f), Darker(cloak, 0.1f));
  to.Circle(26, 21, 7.5).Fill(Of(0xf3cba8), Of(0xc08a70));
  to.Path("M 32 50 L 42 52 V 56").Stroke(edge, 3);
  Lantern(to, 42, 62, 4);
  to.Restore();
}

// --- the landscape behind and below the buildings, farthest layers first; in a field 100 high ---

// A line of hills across the layer; `height` says how far it rises at each place.
std::string Line(float wide, auto height) {
  std::string path;
  // Goes one step past the width so that the line reaches the right edge even when the width isn't
  // whole: for 333.33 the last point is at 334. Heights count downwards, so a smaller value is a
  // higher hill.
  for (float x = 0; x <= wide + 1; x += 1) path += Str(x == 0 ? "M " : " L ", x, " ", height(x));
  return path;
}
// Closes the line into a filled area. Its lower edge is at 101, just outside the field, so no gap
// shows along the bottom. The line must begin with its own M, as those from Line do.
void Land(Painter& to, float wide, const std::string& line, Color high, Color low) {
  to.Path((line + Str(" L ", wide, " 101 L 0 101 Z")).c_str()).Fill(high, low);
}

void Sky(Painter& to, float wide) {
  to.Box(0, 0, wide, 100).Fill(Of(0x0e1738), Of(0x6a66a8));
  // Stars are spread by remainders over the full width and the upper 62 parts. In a sky 333.33
  // wide, star 6 lies at 370.82 - 333.33 = 37.49 across and 133.2 - 124 = 9.2 down. Size repeats
  // every 4 stars and brightness every 5, so the pairing repeats only after 20.
  for (int i = 0; i < 160; ++i) {
    float x = std::fmod(static_cast<float>(i) * 61.8034f, wide), y = std::fmod(static_cast<float>(i * i) * 3.7f, 62.f);
    to.Circle(x, y, 0.07 + 0.05 * (i % 4)).Fill(ivory.WithAlpha(0.35f + 0.12f * static_cast<float>(i % 5)));
  }
  // The moon is high, between the player's card and the middle, where no label covers it.
  float moon = wide * 0.6f - 44, high = 5;
  to.Circle(moon, high, 48).Glow(ivory.WithAlpha(0.32f), ivory.WithAlpha(0), moon, high, 48);
  to.Circle(moon, high, 4).Fill(Of(0xfffaea), Of(0xd8cfe2));
  for (int i = 0; i < 3; ++i) to.Circle(moon - 1.4 + i * 1.3, high - 1 + i * 37 % 3, 0.5 + 0.2 * i).Fill(Of(0xb9aecb, 0.5f));
  // Thin clouds, each of two overlapping ovals, at heights from 14 up to 43. They are painted
  // after the moon and may drift across it.
  for (int i = 0; i < 9; ++i) {
    float x = std::fmod(static_cast<float>(i) * 47, wide), y = 14 + static_cast<float>(i * 7 % 30);
    to.Oval(x, y, 16, 0.9).Fill(Of(0xb9b4e0, 0.10f)).Oval(x + 7, y + 1.3, 10, 0.7).Fill(Of(0xb9b4e0, 0.09f));
  }
}
void Mountains(Painter& to, float wide) {
  // Returns the height function of one range. It must capture by value, because base and phase are
  // gone once the outer call returns. The line stays between base - 16 and base + 11, and the
  // absolute sine puts sharp creases in the low places.
  auto range = [](float base, float phase) {
    return [=](float x) {
      return base - std::sin(x * 0.037f + phase) * 7 - std::sin(x * 0.09f + phase * 3) * 4 -
             std::abs(std::sin(x * 0.21f + phase)) * 5;
    };
  };
  Land(to, wide, Line(wide, range(34, 1)), Of(0x7f7bc0), Of(0x5a58a0));
  Land(to, wide, Line(wide, range(48, 4)), Of(0x6462a8), Of(0x4a4990));
  // Old castles on hills of their own.
  for (auto [place, size] : {std::pair(0.335f, 0.5f), {0.74f, 0.36f}}) {
    to.Save().Move(wide * place, 37).Zoom(size, size);
    to.Path(
          "M -30 20 V -14 H -27 V -20 L -21 -32 L -15 -20 V -14 H -10 V -34 H -13 L -3 -58 L 7 -34 H 4 V -18 H 10 V -26 L 17 -40 "
          "L 24 -26 V -10 H 30 V 20 Z")
        .Fill(Of(0x3d3c78), Of(0x454484));
    for (auto at : {glm::vec2(-4.5, -28), {15.5, -20}, {-22.5, -14}}) to.Box(at.x, at.y, 3, 5, 1.5).Fill(Of(0xffd98a));
    // The hill is painted last, over the foot of the castle, so the castle seems to stand behind
    // its crest.
    to.Path("M -120 100 C -64 80 -60 2 0 2 C 60 2 64 80 120 100 Z").Fill(Of(0x5654a0), Of(0x474688)).Restore();
  }
}
void Woods(Painter& to, float wide) {
  // One function serves both the trees and the ground, so the trees follow the ridge when it is
  // changed.
  auto ridge = [](float x) { return 40 - std::sin(x * 0.04f + 2) * 6 - std::sin(x * 0.1f) * 3; };
  for (float x = 1; x < wide; x += 2.6f) {
    // Heights vary between 9 and 16: the first tree, at 1, gets 9.3, and the next, at 3.6, about
    // 14.3. The tree is designed 10 high above its origin, hence the division by 10. Its foot is
    // set 3 below the ridge, where the land painted afterwards hides it.
    float tall = 9 + std::fmod(x * 7.3f, 7.f);
    to.Save().Move(x, ridge(x) + 3).Zoom(tall / 12, tall / 10);
    to.Path("M 0 -10 L 2 -6 H 1.2 L 3 -3 H 2 L 4 1 H -4 L -2 -3 H -3 L -1.2 -6 H -2 Z")
        .Fill(Of(0x3b3d78), Of(0x30336a))
        .Restore();
  }
  Land(to, wide, Line(wide, ridge), Of(0x363971), Of(0x2a2d5c));
}
// Two terraces, each with a paved street and its lamps.
void Ground(Painter& to, float wide) {
  constexpr float betweenLamps = 72.6f;
  // Paints one terrace, from its edge down to the bottom of the field; the nearer one then covers
  // the lower part of the farther. It must therefore be called from back to front.
  auto terrace = [&](float top, float street, float firstLamp, Color high, Color low) {
    // The top also shifts the phase of the wave, so the two edges don't run in parallel.
    auto line = Line(wide, [&](float x) { return top - std::sin(x * 0.05f + top) * 1.3f; });
    Land(to, wide, line, high, low);
    to.Path(line.c_str()).Stroke(Lighter(high, 0.3f).WithAlpha(0.6f), 0.5);
    to.Box(0, street, wide, 5.6).Fill(Of(0x7d7aac), Of(0x53518a));
    to.Box(0, street, wide, 0.4).Fill(Of(0xc8c4ea, 0.5f));
    to.Box(0, street + 5.2, wide, 0.6).Fill(ink.WithAlpha(0.35f));
    // Three rows of paving, the middle one shifted by half a stone. The remainder varies the
    // brightness from stone to stone between 0.08 and 0.24.
    for (int row = 0; row < 3; ++row)
      for (float x = static_cast<float>(row % 2) * 2.4f; x < wide; x += 4.8f)
        to.Box(x + 0.3, street + 0.7 + row * 1.5, 4, 1.2, 0.5).Fill(Of(0xb5b1dc, 0.08f + 0.16f * std::fmod(x * 1.7f, 1.f)));
    // Tufts of grass below the street at uneven gaps of 3 to 9: after the first at 3 comes one at
    // 9.9. The fixed 3 in the step guarantees that the loop ends.
    for (float x = 3; x < wide; x += 3 + std::fmod(x * 5.3f, 6.f)) {
      to.Save().Move(x, street + 8 + std::fmod(x * x * 0.31f, 9.f));
      to.Path("M -1 0 L -0.7 -1.4 L -0.2 0 L 0.2 -1.9 L 0.5 0 L 1 -1.2 L 1.2 0 Z").Fill(Lighter(high, 0.12f)).Restore();
    }
    for (float x = firstLamp; x < wide; x += betweenLamps) {
      to.Oval(x, street + 2.6, 11, 2.4).Glow(fire.WithAlpha(0.4f), fire.WithAlpha(0), x, street + 2.6, 11);
      to.Box(x - 0.35, street - 12, 0.7, 13.5, 0.2).Stroke(edge, 0.4).Fill(Of(0x6d77ab), edge);
      Lantern(to, x, street - 13, 1.3);
    }
  };
  // The lower street has a lamp exactly in the middle of the picture, and the upper one has its
  // lamps halfway between those. For a width of 514.29 the middle is 257.14, so the first lamp is
  // at 39.34 below and, after 75.64 - 72.6, at 3.04 above.
  float middle = std::fmod(wide / 2, betweenLamps);
  terrace(20, 30.6f, std::fmod(middle + betweenLamps / 2, betweenLamps), Of(0x3f4d86), Of(0x2e3769));
  terrace(48.5f, 65.1f, middle, Of(0x303f6e), Of(0x131a36));
}

// The stage on which heroes are shown. It is drawn in a field 100 wide and 43 high, with its middle at height 17.
void Stage(Painter& to, float w, float, const Drawing&) {
  // Both directions scale by the width, and the height is ignored, so the stage keeps its shape.
  // The table's 300 by 130 gives a field height of 43.3.
  to.Save().Zoom(w / 100, w / 100);
  to.Path("M 3 17 V 27 C 3 46 97 46 97 27 V 17 Z").Stroke(edge, 1.6).Fill(darkStone, Darker(darkStone, 0.6f));
  to.Path("M 3 24 C 3 43 97 43 97 24").Stroke(gold.WithAlpha(0.8f), 1.2);
  // Seven gems along the curved front, at equal angles, so they crowd together towards the sides
  // as on a round wall: the middle one is at 50, 35 and the outermost at about 94, 26.
  for (int i = -3; i <= 3; ++i) {
    double x = 50 + 46 * std::sin(i * 0.42), y = 26 + 13 * std::cos(i * 0.42);
    to.Save().Move(x, y - 4).Path("M 0 -3 L 1.6 0 L 0 3 L -1.6 0 Z").Fill(Of(0x9fd8ff)).Restore();
  }
  to.Oval(50, 17, 47, 14.5).Stroke(edge, 2).Fill(Lighter(stone, 0.25f), Darker(stone, 0.1f)).Stroke(goldLight, gold, 1.1);
  to.Oval(50, 17, 38, 11.4).Stroke(Of(0x9fd8ff, 0.7f), 0.8);
  to.Oval(50, 17, 46, 14).Glow(Of(0xbfe4ff, 0.55f), Of(0xbfe4ff, 0), 50, 17, 42);
  to.Restore();
}
void Shadow(Painter& to, float w, float h, const Drawing&) {
  to.Save().Zoom(w / 100, h / 100).Circle(50, 50, 50).Glow(ink.WithAlpha(0.75f), ink.WithAlpha(0), 50, 50, 50).Restore();
}
// Turns a building into a function of the form that the table stores. The building is a template
// argument, so each one becomes a plain function with nothing to capture.
template <void (*Building)(Painter&), bool isLarge = true>
void Stand(Painter& to, float w, float h, const Drawing&) {
  to.Save().Zoom(w / 100, w / 100);
  // The field height follows from the proportions: 416 / 260 * 100 = 160 for the tower. The shadow
  // is painted before the inset below, so it spreads over the full width of the picture.
  if (isLarge) Shade(to, h / w * 100);
  // Leaves a margin of 2 so that outlines and glows at the edge of the field aren't cut off. The
  // foot of a wall at 96 comes to 94.16, within the shadow of a square picture.
  to.Move(2, 2).Zoom(0.96, 0.96);
  Building(to);
  to.Restore();
}
// Layers scale by their height, and the width is passed on in the same units. A wider picture
// shows more land and doesn't stretch it: 3600 by 700 gives a width of about 514.
template <void (*Layer)(Painter&, float)>
void Spread(Painter& to, float w, float h, const Drawing&) {
  to.Save().Zoom(h / 100, h / 100);
  Layer(to, w / h * 100);
  to.Restore();
}
}  // namespace

Scenery SceneryFor(std::string_view name) {
  // Built once, at the first call. The transparent comparison lets find take a string_view without
  // making a string. Proportions matter more than size here: each must fit the field its function
  // draws in. Keys can't contain an underscore, because the lookup cuts the name there.
  static const std::map<std::string, Scenery, std::less<>> all = {{"gate", {Stand<Gate>, {360, 360}}},
                                                                  {"arena", {Stand<Arena>, {380, 380}}},
                                                                  {"tavern", {Stand<Tavern>, {340, 340}}},
                                                                  {"smithy", {Stand<Smithy>, {320, 320}}},
                                                                  {"tower", {Stand<Tower>, {260, 416}}},
                                                                  {"portal", {Stand<Portal>, {300, 300}}},
                                                                  {"tree", {Stand<Tree>, {360, 360}}},
                                                                  {"shop", {Stand<Shop>, {300, 300}}},
                                                                  {"hall", {Stand<Hall>, {360, 360}}},
                                                                  {"shrine", {Stand<Shrine>, {340, 340}}},
                                                                  {"altar", {Stand<Altar>, {300, 300}}},
                                                                  {"circle", {Stand<Circle>, {320, 320}}},
                                                                  {"citizen", {Citizen, {50, 100}}},
                                                                  {"grass", {Stand<Grass, false>, {80, 80}}},
                                                                  {"flowers", {Stand<Flowers, false>, {80, 80}}},
                                                                  {"bush", {Stand<Bush, false>, {130, 130}}},
                                                                  {"stones", {Stand<Stones, false>, {80, 80}}},
                                                                  {"post", {Slab, {200, 200}}},
                                                                  {"stage", {Stage, {300, 130}}},
                                                                  {"shadow", {Shadow, {100, 100}}},
                                                                  {"sky", {Spread<Sky>, {3600, 1080}}},
                                                                  {"mountains", {Spread<Mountains>, {3600, 700}}},
                                                                  {"woods", {Spread<Woods>, {3600, 500}}},
                                                                  {"ground", {Spread<Ground>, {3600, 700}}}};
  constexpr std::string_view prefix = "town_";
  // Names outside the town get an empty Scenery, the same answer as an unknown town name, so
  // callers have one case to check.
  if (!name.starts_with(prefix)) return {};
  name = name.substr(prefix.size());
  // Anything after the next underscore is dropped, so variants share a picture: "town_tower_2"
  // becomes "tower_2" and then "tower". Without another underscore, find gives npos and substr
  // keeps the whole rest. The prefix must be gone by now, as it ends in an underscore itself.
  auto found = all.find(name.substr(0, name.find('_')));
  return found == all.end() ? Scenery{} : found->second;
}
