/*
 * Paints the interface's pictures from shapes, choosing each by the name of the sprite it stands
 * for. DrawingFor splits the name into words and a number, then goes through a fixed order of
 * tests; the first that fits fills a Drawing with a painter function, a size and, for pictures
 * that stretch, borders. The painters here keep no state: they work from the width and height they
 * get and from the number and colour in the Drawing. What the number means differs by painter, so
 * DrawingFor often replaces the one found in the name with a state, a direction or a variant.
 */
#include "engine/ui/skin.h"

#include <algorithm>

#include "engine/ui/kept.h"

using namespace Tone;

Color Tone::Hue(float turns, float strength, float light) {
  // One colour channel: full within a sixth of a turn of its own hue, falling to light * (1 -
  // strength) a third of a turn away. Turns of 0 give red, 1/3 green and 2/3 blue, and a strength
  // of 0 gives plain grey. Turns must not be negative, since fmod keeps the sign and the value
  // would not wrap around.
  auto part = [&](float shift) {
    float at = std::abs(std::fmod(turns + shift, 1.f) * 6 - 3) - 1;
    return light * (1 + strength * (std::clamp(at, 0.f, 1.f) - 1));
  };
  return {part(0), part(2 / 3.f), part(1 / 3.f), 1};
}

namespace {
// The colours of qualities, as for names: white, green, blue, purple, red, gold and orange. The last two are for things outside
// of this order.
constexpr Color qualities[] = {Of(0xb9c3d6), Of(0x4fc07a), Of(0x4a9cf0), Of(0xb06cf0), Of(0xee5a4c),
                               Of(0xffd75e), Of(0xf29a38), Of(0xe58cf0), Of(0x7ff0e6)};

// A rim of gold, lit from above.
void Rim(Painter& to, float x, float y, float w, float h, float radius, float width) {
  // Calls in a chain paint the same shape, later ones on top. The ink is 3 wider than the gold, so
  // a thin dark line stays visible on both sides of it; most outlines below are made this way.
  to.Box(x, y, w, h, radius).Stroke(ink.WithAlpha(0.9f), width + 3).Stroke(goldLight, goldDark, width);
}

void White(Painter& to, float w, float h, const Drawing&) { to.Box(0, 0, w, h).Fill({}); }
// Fades from the edges of the screen to its middle.
void Vignette(Painter& to, float w, float h, const Drawing&) {
  for (int side = 0; side < 4; ++side) {
    // The canvas is turned for each side, so for the odd ones width and height change places. At
    // 960 by 540, side 1 is a strip 540 long that starts 480 from the middle.
    float along = side % 2 ? h : w, across = side % 2 ? w : h;
    to.Save().Move(w / 2, h / 2).Turn(side * 90);
    to.Box(-along / 2, -across / 2, along, h * 0.22f).Fill(Of(0xffffff, 0.8f), Of(0xffffff, 0)).Restore();
  }
}
// Here the number is the radius of the corners.
void Rounded(Painter& to, float w, float h, const Drawing& self) { to.Box(0, 0, w, h, self.number).Fill({}); }

void Window(Painter& to, float w, float h, const Drawing&) {
  to.Box(2, 2, w - 4, h - 4, 26).Fill(Of(0x22325c), night);
  // Clip takes the box just drawn, so the light strip at the top follows its round corners.
  // Restore has to come before the rim, or the rim would be clipped too.
  to.Save().Clip().Box(0, 0, w, 84).Fill(steel.WithAlpha(0.35f), steel.WithAlpha(0)).Restore();
  Rim(to, 5, 5, w - 10, h - 10, 23, 4);
  to.Box(13, 13, w - 26, h - 26, 16).Stroke(gold.WithAlpha(0.35f), 1.5);
  for (int corner = 0; corner < 4; ++corner) {
    // One corner ornament, drawn for the top left, is mirrored into the others. Corner 3 starts
    // from (w, h) with both axes flipped, so the path's point (10, 62) lands at (w - 10, h - 62).
    to.Save().Move(corner % 2 ? w : 0, corner / 2 ? h : 0).Zoom(corner % 2 ? -1 : 1, corner / 2 ? -1 : 1);
    to.Path("M 10 62 C 10 36 20 26 26 26 C 26 20 36 10 62 10").Stroke(ink.WithAlpha(0.8f), 6).Stroke(gold, 3);
    to.Path("M 22 10 L 34 22 L 22 34 L 10 22 Z").Fill(goldLight, goldDark).Stroke(ink, 2);
    to.Path("M 22 15 L 29 22 L 22 22 Z").Fill(ivory.WithAlpha(0.8f));
    to.Restore();
  }
}
void Plate(Painter& to, float w, float h, const Drawing&) {
  to.Box(1.5, 1.5, w - 3, h - 3, 16).Fill(Of(0x1c2a4e), Of(0x131d38)).Stroke(Of(0x4a5f94), Of(0x273560), 2);
}
void Card(Painter& to, float w, float h, const Drawing&) {
  to.Box(2, 3, w - 4, h - 4, 14).Fill(ink.WithAlpha(0.6f));
  to.Box(2, 1, w - 4, h - 5, 14).Fill(Of(0x34477a), Of(0x253359)).Stroke(Of(0x7186be), Of(0x3a4c7e), 2);
}
void Slot(Painter& to, float w, float h, const Drawing&) {
  to.Box(2, 2, w - 4, h - 4, 12).Fill(Of(0x0c1328), Of(0x17213f)).Stroke(Of(0x33446f), Of(0x6378ac), 2.5);
}
void Input(Painter& to, float w, float h, const Drawing&) {
  to.Box(2, 2, w - 4, h - 4, 12).Fill(Of(0x0a1022), Of(0x121a33)).Stroke(Of(0x2f3f68), Of(0x8191bd), 2);
}
void Title(Painter& to, float w, float h, const Drawing&) {
  // A plaque with pointed ends and a jewel at each.
  auto outline = [&](float inset) {
    float tip = h / 2;
    auto x = [&](float at) { return std::to_string(at) + " "; };
    auto path = "M " + x(inset * 1.4f) + x(tip) + "L " + x(tip - 4) + x(inset) + "H " + x(w - tip + 4) + "L " +
                x(w - inset * 1.4f) + x(tip) + "L " + x(w - tip + 4) + x(h - inset) + "H " + x(tip - 4) + "Z";
    to.Path(path.c_str());
  };
  outline(4);
  to.Fill(Of(0x4163ae), Of(0x22356a)).Stroke(ink, 7).Stroke(goldLight, gold, 3);
  outline(10);
  to.Stroke(gold.WithAlpha(0.4f), 1.5);
  for (int side = 0; side < 2; ++side) {
    to.Save().Move(side ? w : 0, h / 2).Zoom(side ? -1 : 1, 1);
    to.Path("M 26 0 L 34 -8 L 42 0 L 34 8 Z").Fill(goldLight, gold).Restore();
  }
}
void Line(Painter& to, float w, float h, const Drawing&) { to.Box(0, h / 2 - 1, w, 2, 1).Fill(gold.WithAlpha(0.45f)); }

void Button(Painter& to, float w, float h, const Drawing& self) {
  // The corners grow with the height up to 18: a height of 40 gives 12, and one of 76 stays at 18
  // rather than 22.8.
  float radius = std::min(h * 0.3f, 18.f);
  auto body = self.color;
  to.Box(3, 5, w - 6, h - 7, radius).Fill(ink.WithAlpha(0.75f));
  to.Box(3, 2, w - 6, h - 8, radius).Fill(Darker(body, 0.5f));
  // The face is 5 shorter than the dark body under it, and the strip left showing at the bottom
  // gives the button its thickness.
  to.Box(3, 2, w - 6, h - 13, radius).Fill(Lighter(body, 0.16f), Darker(body, 0.16f));
  to.Box(7, 5, w - 14, (h - 13) * 0.42f, radius * 0.75f).Fill(Of(0xffffff, 0.20f), Of(0xffffff, 0.05f));
  to.Box(3, 2, w - 6, h - 8, radius).Stroke(ink, 4).Stroke(goldLight, gold, 2.2);
}
void Tab(Painter& to, float w, float h, const Drawing& self) {
  // Any number but 0 means the tab is selected; DrawingFor passes 1 or 0.
  bool on = self.number;
  to.Box(3, 3, w - 6, h - 6, 12).Fill(on ? Of(0x4f74c8) : Of(0x1d2a4d), on ? Of(0x2f4a8e) : Of(0x172242));
  to.Stroke(ink, 4).Stroke(on ? goldLight : Of(0x48598a), on ? gold : Of(0x2d3b66), 2);
  if (on) to.Box(16, h - 11, w - 32, 4, 2).Fill(goldLight);
}
void Bar(Painter& to, float w, float h, const Drawing&) {
  to.Box(1, 1, w - 2, h - 2, h / 2).Fill(Of(0x080d1b), Of(0x151f3c)).Stroke(Of(0x2b3960), Of(0x7486b6), 2);
}
void BarFill(Painter& to, float w, float h, const Drawing& self) {
  to.Box(3, 3, w - 6, h - 6, h / 2).Fill(Lighter(self.color, 0.25f), Darker(self.color, 0.2f));
  to.Box(h / 3, 5, w - h * 2 / 3, h * 0.22f, h / 2).Fill(Of(0xffffff, 0.35f));
}
void Thumb(Painter& to, float w, float h, const Drawing&) {
  float r = std::min(w, h) / 2 - 3;
  to.Circle(w / 2, h / 2 + 1.5, r).Fill(ink.WithAlpha(0.7f));
  to.Circle(w / 2, h / 2, r - 1).Fill(ivory, gold).Stroke(goldDark, 2);
  to.Circle(w / 2, h / 2, r * 0.45).Fill(gold, goldLight);
}
void Check(Painter& to, float w, float h, const Drawing& self) {
  float size = std::min(w, h);
  // From here on the shape is laid out on a square of 100 units and scaled to the shorter side, so
  // it keeps its proportions in a box of any form. Line widths scale with it.
  to.Save().Zoom(size / 100, size / 100);
  // 0 is the empty box; any other number is the tick alone, with no box behind it.
  if (self.number == 0)
    to.Box(8, 8, 84, 84, 20).Fill(Of(0x0c1328), Of(0x1a2547)).Stroke(ink, 12).Stroke(goldLight, goldDark, 6);
  else
    to.Path("M 24 52 L 43 71 L 78 30").Stroke(ink, 24).Stroke(Of(0x9dffa8), Of(0x39c463), 14);
  to.Restore();
}
void Close(Painter& to, float w, float h, const Drawing&) {
  float size = std::min(w, h);
  to.Save().Zoom(size / 100, size / 100);
  to.Circle(50, 53, 42).Fill(ink.WithAlpha(0.7f));
  to.Circle(50, 49, 41).Fill(Of(0xd9584c), Of(0x8c2424)).Stroke(ink, 9).Stroke(goldLight, gold, 5);
  to.Path("M 35 34 L 65 64 M 65 34 L 35 64").Stroke(ink.WithAlpha(0.5f), 15).Stroke(ivory, 9);
  to.Restore();
}
void Arrow(Painter& to, float w, float h, const Drawing& self) {
  float size = std::min(w, h);
  // The shape points left and the number counts quarter turns clockwise: 1 is up, 2 right and 3
  // down, the same numbers DrawingFor gives for the words of direction.
  to.Save().Move(w / 2, h / 2).Zoom(size / 100, size / 100).Turn(self.number * 90);
  to.Path("M 16 -34 L -20 0 L 16 34").Stroke(ink, 30).Stroke(goldLight, gold, 17);
  to.Restore();
}
void Plus(Painter& to, float w, float h, const Drawing&) {
  float size = std::min(w, h);
  to.Save().Zoom(size / 100, size / 100);
  to.Box(8, 8, 84, 84, 26).Fill(Of(0x5cb86a), Of(0x2f7a40)).Stroke(ink, 10).Stroke(goldLight, gold, 5);
  to.Path("M 50 28 V 72 M 28 50 H 72").Stroke(ink.WithAlpha(0.5f), 20).Stroke(ivory, 12);
  to.Restore();
}
// Rays of light behind precious things.
void Rays(Painter& to, float w, float h, const Drawing&) {
  float r = std::min(w, h) / 2;
  to.Save().Move(w / 2, h / 2).Zoom(r / 100, r / 100);
  to.Circle(0, 0, 100).Glow(goldLight.WithAlpha(0.55f), goldLight.WithAlpha(0), 0, 0, 70);
  for (int i = 0; i < 12; ++i) {
    // The turns add up, so twelve of 30 degrees go once around. Long and short rays alternate, and
    // each glow fades out 2 units before its ray ends, which hides the ray's straight edge.
    to.Turn(30).Path(i % 2 ? "M 0 0 L -7 -78 L 7 -78 Z" : "M 0 0 L -11 -98 L 11 -98 Z");
    to.Glow(goldLight.WithAlpha(0.5f), goldLight.WithAlpha(0), 0, 0, i % 2 ? 76 : 96);
  }
  to.Restore();
}
// The halo of heroes who belong together: a ring, and a stone for each of its steps.
void Halo(Painter& to, float w, float h, const Drawing& self) {
  float r = std::min(w, h) / 2;
  // Steps of 5/12 of a turn keep neighbouring numbers far apart in hue: 1, 2 and 3 give 5/12,
  // 10/12 and 3/12. As 5 and 12 share no factor, twelve numbers in a row all differ before the
  // hues repeat.
  auto light = Tone::Hue(static_cast<float>(self.number * 5 % 12) / 12, 0.6f, 0.65f);
  to.Save().Move(w / 2, h / 2).Zoom(r / 100, r / 100);
  to.Circle(0, 0, 100).Glow(light.WithAlpha(0.7f), light.WithAlpha(0), 0, 0, 100);
  to.Circle(0, 0, 68).Stroke(Lighter(light, 0.5f), light, 14);
  to.Circle(0, 0, 60).Stroke(goldDark, 2);
  for (int i = 0; i < 5; ++i) {
    to.Turn(72).Circle(0, -68, 15).Fill(Lighter(light, 0.8f), light);
    to.Stroke(goldLight, 3);
  }
  to.Restore();
}
void Dot(Painter& to, float w, float h, const Drawing&) {
  float r = std::min(w, h) / 2;
  to.Circle(w / 2, h / 2, r - 1).Fill(ivory);
  to.Circle(w / 2, h / 2, r * 0.8).Fill(Of(0xff6a55), Of(0xc81e1e));
  to.Box(w / 2 - r * 0.1, h / 2 - r * 0.48, r * 0.2, r * 0.56, r * 0.1).Fill(ivory);
  to.Circle(w / 2, h / 2 + r * 0.36, r * 0.12).Fill(ivory);
}
// A small face: its number picks the eyes, the mouth and the colour of the mood.
void Emoticon(Painter& to, float w, float h, const Drawing& self) {
  float size = std::min(w, h), x = w / 2, y = h / 2, r = size / 2 - 1;
  constexpr Color moods[] = {Of(0xffd24a), Of(0xffb45a), Of(0x9fd86a), Of(0xff8f7a), Of(0x8fc4ff)};
  to.Circle(x, y, r).Fill(Lighter(moods[self.number / 10 % 5], 0.25f), moods[self.number / 10 % 5]).Stroke(goldDark, size * 0.04);
  // The last digit holds both eyes and mouth, the tens the mood. 37 takes mood 3, curved eyes (7
  // is odd) and mouth 3 (7 / 2).
  int eyes = self.number % 2, mouth = self.number % 10 / 2;
  for (float side : {-1.f, 1.f}) {
    float ex = x + side * r * 0.36f, ey = y - r * 0.2f;
    if (eyes == 0)
      to.Oval(ex, ey, r * 0.1, r * 0.16).Fill(ink);
    else
      to.Through({{ex - r * 0.14f, ey}, {ex, ey - r * 0.12f}, {ex + r * 0.14f, ey}}).Stroke(ink, size * 0.05);
  }
  // With y pointing down, a positive bend puts the middle of the mouth below its ends. Mouth 0
  // bends by 0.3 of the radius, 2 is straight and 4 bends by -0.3.
  float bend = r * (0.3f - 0.15f * static_cast<float>(mouth)), my = y + r * 0.38f;  // from a smile to a pout
  to.Through({{x - r * 0.42f, my - bend / 2}, {x, my + bend / 2}, {x + r * 0.42f, my - bend / 2}}).Stroke(ink, size * 0.06);
}
// A spirit's mask: calm, angry, casting, hurt.
void SpiritMask(Painter& to, float w, float h, const Drawing& self) {
  struct Mood {
    const char *eyes, *mouth;
    Color glow;
  };
  constexpr Color dark = Of(0x2a1838), glows = Of(0x9a5cff);
  constexpr Mood moods[] = {
      {"M 20 51 Q 32 42 43 53 Q 31 60 20 51 Z M 80 51 Q 68 42 57 53 Q 69 60 80 51 Z", "M 38 75 H 62 L 58 80 H 42 Z", dark},
      {"M 17 40 L 44 55 Q 27 62 17 40 Z M 83 40 L 56 55 Q 73 62 83 40 Z", "M 32 74 Q 50 67 68 74 L 61 86 H 39 Z", glows},
      {"M 18 50 Q 31 34 44 50 Q 31 66 18 50 Z M 82 50 Q 69 34 56 50 Q 69 66 82 50 Z",
       "M 42 75 Q 50 66 58 75 Q 57 89 50 89 Q 43 89 42 75 Z", glows},
      {"M 20 42 L 43 51 L 20 60 L 30 51 Z M 80 42 L 57 51 L 80 60 L 70 51 Z", "M 33 84 Q 50 64 67 84 Q 50 75 33 84 Z", dark}};
  // Numbers start at 1; a name without a number arrives as 0 and gets the first mood, and those
  // above 4 get the last.
  auto& mood = moods[std::clamp(self.number, 1, 4) - 1];
  to.Save().Zoom(w / 100, h / 100);
  to.Path("M 50 4 C 74 4 90 18 90 44 C 90 72 70 92 50 97 C 30 92 10 72 10 44 C 10 18 26 4 50 4 Z").Stroke(ink, 6);
  to.Fill(Of(0xf6ecd6), Of(0xb39f7c));
  to.Path("M 50 10 L 58 24 L 50 40 L 42 24 Z").Stroke(goldDark, 3).Fill(goldLight, gold);
  to.Path(mood.eyes).Stroke(ink, 4).Fill(mood.glow).Path(mood.mouth).Stroke(ink, 3).Fill(dark).Restore();
}
// A die with one to five pips; its sixth side bears a crown.
void Die(Painter& to, float w, float h, const Drawing& self) {
  constexpr glm::vec2 pips[] = {{50, 50}, {28, 28}, {72, 72}, {28, 72}, {72, 28}};
  constexpr int crowned = 6;
  bool isCrowned = self.number == crowned;
  // Width and height are scaled apart, so unlike the square signs above this one fills its whole
  // box and is distorted if the box is not square.
  to.Save().Zoom(w / 100, h / 100);
  to.Box(5, 5, 90, 90, 18).Stroke(ink, 8).Fill(isCrowned ? Of(0xffdf7a) : Of(0xfffaf0), isCrowned ? Of(0xd98a20) : Of(0xc9c2b4));
  if (isCrowned)
    to.Path("M 24 70 L 18 32 L 36 48 L 50 24 L 64 48 L 82 32 L 76 70 Z").Stroke(ink, 6).Fill(Of(0xff6a55), Of(0xc81e1e));
  int odd = self.number % 2;  // odd numbers have a pip in the middle
  // Entry 0 of pips is the middle, and the others come in opposite pairs. 3 draws entries 0 to 2,
  // a diagonal; 4 draws 1 to 4, the corners. The number must not exceed 6, because pips has only
  // five entries; DrawingFor picks Die for 1 to 6 alone.
  for (int i = 1 - odd; !isCrowned && i <= self.number - odd; ++i) to.Circle(pips[i].x, pips[i].y, 10).Fill(Of(0x26355f));
  to.Restore();
}
// The cup in which dice are shaken.
void Cup(Painter& to, float w, float h, const Drawing&) {
  to.Save().Zoom(w / 100, h / 100);
  to.Path("M 18 92 L 28 14 C 30 4 70 4 72 14 L 82 92 C 82 99 18 99 18 92 Z").Stroke(ink, 6).Fill(Of(0xa8643a), Of(0x5a2f1a));
  to.Path("M 25 38 H 75 L 77 50 H 23 Z").Fill(goldLight, gold);
  to.Path("M 17 84 H 83 L 84 95 H 16 Z").Stroke(ink, 5).Fill(goldLight, goldDark);
  to.Path("M 34 16 L 28 80 H 34 L 41 16 Z").Fill(Of(0xffffff, 0.22f)).Restore();
}
// A banner with a number of stages in Roman letters.
void Stage(Painter& to, float w, float h, const Drawing& self) {
  constexpr std::pair<int, const char*> worths[] = {{10, "X"}, {9, "IX"}, {5, "V"}, {4, "IV"}, {1, "I"}};
  std::string letters;
  // The table has no sign for 40, so 39 is the highest number that can be written properly.
  int left = std::clamp(self.number, 1, 39);
  // Takes the largest worth that still fits, so the table must stay in falling order with 9 and 4
  // among the rest: 14 becomes X, then IV.
  for (auto& [worth, letter] : worths)
    for (; left >= worth; left -= worth) letters += letter;
  constexpr float wide = 30, slim = 10, gap = 7;
  // Starts one gap below zero because the loop adds a gap before every letter, the first included.
  // XIV comes to 30 + 7 + 10 + 7 + 30 = 84.
  float width = -gap;
  for (char letter : letters) width += gap + (letter == 'I' ? slim : wide);
  to.Save().Zoom(w / 140, h / 100);
  to.Path("M 6 14 H 134 L 120 50 L 134 86 H 6 L 20 50 Z")
      .Stroke(ink, 8)
      .Fill(Of(0xb23f38), Of(0x6a1d22))
      .Stroke(goldLight, gold, 4);
  // Long numbers are squeezed in width only, so that all letters keep their height. XXXVIII is 192
  // wide and shrinks to about 0.48; XIV fits as it is.
  float zoom = std::min(1.f, 92 / width);
  to.Move(70, 50).Zoom(zoom, 1).Move(-width / 2, 0);
  for (char letter : letters) {
    to.Path(letter == 'I' ? "M 5 -20 V 20" : letter == 'V' ? "M 3 -20 L 15 20 L 27 -20" : "M 3 -20 L 27 20 M 27 -20 L 3 20");
    // Moves the origin on to the next letter, by the same widths and gap that were summed above;
    // the two must agree or the number will not be centred.
    to.Stroke(ink, 14).Stroke(ivory, 7).Move((letter == 'I' ? slim : wide) + gap, 0);
  }
  to.Restore();
}
void Lock(Painter& to, float w, float h, const Drawing& self) {
  bool isOpen = self.number == 1;
  float size = std::min(w, h);
  to.Save().Move((w - size) / 2, (h - size) / 2).Zoom(size / 100, size / 100);
  // The closed shackle runs down to 50, behind the body that is painted over it from 46 on. The
  // open one is raised, and its right leg ends at 32, clear of the body.
  to.Path(isOpen ? "M 30 50 V 24 C 30 -2 70 -2 70 24 V 32" : "M 30 50 V 34 C 30 8 70 8 70 34 V 50")
      .Stroke(ink, 20)
      .Stroke(Of(0xd6dff2), Of(0x8794b4), 11);
  to.Box(18, 46, 64, 46, 10).Fill(goldLight, gold).Stroke(ink, 5);
  to.Circle(50, 64, 7).Fill(ink);
  to.Box(46.5, 64, 7, 16, 3).Fill(ink);
  to.Restore();
}
void Stars(Painter& to, float w, float h, const Drawing& self) {
  bool half = self.number > 10;  // 45 means four and a half stars
  // 45 gives 4 whole stars and one more for the half. Numbers up to 10 are plain counts, and 0
  // shows one star.
  int count = half ? self.number / 10 + 1 : std::clamp(self.number, 1, 10);
  // Each star gets a square as large as height and width allow, and the row is centred in what is
  // left.
  float step = std::min(h, w / static_cast<float>(count)), left = (w - step * static_cast<float>(count)) / 2;
  for (int i = 0; i < count; ++i) {
    float x = left + step * (static_cast<float>(i) + 0.5f);
    // Only the left half of the last star passes this clip. It is the last thing drawn, so the
    // Restore after the loop can undo it.
    if (half && i == count - 1) to.Save().Box(x - step, 0, step, h).Clip();
    to.Star(x, h / 2 + step * 0.04, step * 0.46).Stroke(ink, step * 0.13).Fill(Of(0xfff2a8), Of(0xf0a02c));
    to.Star(x, h / 2 + step * 0.02, step * 0.22).Fill(Of(0xffffff, 0.5f));
  }
  if (half) to.Restore();
}

Color QualityColor(int quality) {
  // Larger numbers count by their last digit, so 23 has the colour of 3, purple; 95 is an
  // exception and takes entry 7. A last digit of 9 is brought down to 8 by the clamp.
  if (quality > 8) quality = quality == 95 ? 7 : quality % 10;
  return qualities[std::clamp(quality, 0, 8)];
}
void Quality(Painter& to, float w, float h, const Drawing& self) {
  auto color = QualityColor(self.number);
  to.Box(4, 4, w - 8, h - 8, 12).Stroke(ink, 8).Stroke(Lighter(color, 0.35f), Darker(color, 0.25f), 5);
  to.Box(8, 8, w - 16, h - 16, 9).Stroke(Of(0xffffff, 0.25f), 1);
}
void Fragment(Painter& to, float w, float h, const Drawing& self) {
  to.Save().Zoom(w / 100, h / 100);
  to.Path("M 10 26 H 36 C 26 4 66 4 56 26 H 82 V 50 C 104 42 104 80 82 72 V 94 H 10 Z");
  to.Stroke(ink, 9).Fill(Lighter(QualityColor(self.number), 0.3f), Darker(QualityColor(self.number), 0.2f)).Restore();
}
void Camp(Painter& to, float w, float h, const Drawing& self) {
  constexpr Color camps[] = {Of(0x98a4c0), Of(0x3f8ce8), Of(0x3fae62), Of(0xe2533f), Of(0xe7b13c), Of(0x9a5be0), Of(0x30b6b2)};
  constexpr const char* signs[] = {
      "",
      "M 50 18 C 66 42 76 52 76 64 C 76 92 24 92 24 64 C 24 52 34 42 50 18 Z",
      "M 24 76 C 18 40 40 22 78 22 C 80 60 60 84 32 72 L 56 46 L 24 76 Z",
      "M 52 16 C 60 36 80 46 76 68 C 72 92 28 92 26 66 C 25 54 34 48 36 38 C 44 44 46 48 46 52 C 54 42 54 30 52 16 Z",
      "M 56 14 L 28 56 H 46 L 40 86 L 72 42 H 54 Z",
      "M 62 18 C 34 18 22 40 28 60 C 34 82 62 88 78 70 C 56 72 42 46 62 18 Z",
      "M 50 16 L 80 50 L 50 84 L 20 50 Z"};
  // Camps outside 0 to 6 take the nearest end, which keeps both tables within bounds. They must
  // have the same length and order, as one index serves both.
  int camp = std::clamp(self.number, 0, 6);
  to.Save().Zoom(w / 100, h / 100);
  to.Circle(50, 50, 44)
      .Fill(Lighter(camps[camp], 0.15f), Darker(camps[camp], 0.45f))
      .Stroke(ink, 9)
      .Stroke(goldLight, goldDark, 5);
  to.Path(signs[camp]).Fill(ivory, Mix(ivory, camps[camp], 0.35f)).Restore();
}

// A stone with one of twelve signs, dull or glowing.
void Rune(Painter& to, float w, float h, const Drawing& self) {
  constexpr const char* signs[] = {"M 36 24 V 76 M 36 26 L 62 38 L 36 52 L 62 76",
                                   "M 44 24 V 76 M 44 40 L 66 26 M 44 56 L 66 42",
                                   "M 36 24 V 76 M 36 26 L 64 44 V 76",
                                   "M 40 24 V 76 M 40 36 L 62 48 L 40 62",
                                   "M 62 24 L 38 50 L 62 76",
                                   "M 34 26 L 66 74 M 66 26 L 34 74",
                                   "M 36 24 V 76 M 64 24 V 76 M 36 42 L 64 58",
                                   "M 50 24 V 76 M 34 58 L 66 42",
                                   "M 62 24 L 40 40 L 60 58 L 38 76",
                                   "M 50 24 V 76 M 32 42 L 50 24 L 68 42",
                                   "M 50 24 V 76 M 34 24 L 50 44 L 66 24",
                                   "M 50 26 L 68 50 L 50 74 L 32 50 Z"};
  // Only the alpha of the colour counts here: DrawingFor passes ivory for a lit rune and a fully
  // transparent colour for a dull one.
  bool isLit = self.color.a > 0;
  to.Save().Zoom(w / 100, h / 100);
  if (isLit) to.Glow(Of(0x8fe4ff, 0.7f), Of(0x3fa8ff, 0), 50, 50, 50);
  to.Circle(50, 50, 38)
      .Fill(isLit ? Of(0x3a6fb4) : Of(0x3a4668), isLit ? Of(0x1d3f78) : Of(0x222b47))
      .Stroke(ink, 7)
      .Stroke(steel, 3);
  // Numbers wrap around, so 12 shows the first sign again. They must not be negative, which
  // DrawingFor ensures for runes.
  to.Path(signs[self.number % 12]).Stroke(isLit ? Of(0xe9fbff) : Of(0x8f9cc0), 7);
  to.Restore();
}

// --- what a name means ---

struct Words {
  std::vector<std::string> all;
  int number = -1;
  bool Has(std::string_view word) const { return std::find(all.begin(), all.end(), word) != all.end(); }
  template <class... A>
  bool HasAny(const A&... words) const {
    return (Has(words) || ...);
  }
};
Words Split(std::string_view name) {
  Words words;
  char before = 0;
  for (char c : name) {
    // The character functions are undefined for negative values, which a plain char can have for
    // bytes outside ASCII; hence the cast.
    auto is = [](int (*kind)(int), char letter) { return kind(static_cast<unsigned char>(letter)) != 0; };
    if (is(std::isdigit, c)) {
      // Each new group of digits starts again from 0, so the last group wins: "kuang_5_001" gives
      // 1.
      if (!is(std::isdigit, before)) words.number = 0;
      // Keeps the last six digits, so a long number can't overflow the int: 1234567 becomes
      // 234567.
      words.number = words.number % 100000 * 10 + (c - '0');
    } else if (is(std::isalpha, c)) {
      // A word begins after anything that is not a letter, or where a capital follows a small
      // letter. "btnOK2" gives "btn" and "ok" with the number 2, while "HPBar" stays a single
      // word, "hpbar".
      if (!is(std::isalpha, before) || (is(std::isupper, c) && is(std::islower, before))) words.all.emplace_back();
      words.all.back() += static_cast<char>(std::tolower(c));
    }
    before = c;
  }
  return words;
}

// The first group with a match decides, so the order matters: a name with both "red" and "ok"
// becomes amber. The caller's colour is used only when no word fits.
Color ButtonColor(const Words& words, Color otherwise) {
  constexpr Color blue = Of(0x3f69b8), amber = Of(0xb97a22), green = Of(0x3c8f4e), red = Of(0xb23f38), purple = Of(0x7a4fc0),
                  grey = Of(0x69748e);
  if (words.HasAny("blue", "lan")) return blue;
  if (words.HasAny("gold", "yellow", "orange", "huang", "ok", "yes", "confirm", "buy", "start", "fight", "go", "recharge",
                   "queding"))
    return amber;
  if (words.HasAny("green", "lv", "get", "getaward", "claim", "accept", "lingguo", "lingqu", "join")) return green;
  if (words.HasAny("red", "hong", "delete", "no", "cancel", "quxiao", "quit", "refuse")) return red;
  if (words.HasAny("purple", "zi")) return purple;
  if (words.HasAny("grey", "gray", "hui", "dark")) return grey;
  return otherwise;
}
}  // namespace

// Turns a sprite's name, and for some kinds its atlas, into a Drawing. The tests run from special
// to general and the first match returns, so moving one changes what names with several words
// become: "head_frame" is a frame, not a portrait, because frames are tested first. A new kind
// belongs above any test whose words its names also contain.
Drawing DrawingFor(std::string_view atlas, std::string_view name) {
  auto words = Split(name);
  Drawing d{.number = std::max(words.number, 0), .seed = static_cast<uint32_t>(Key(name))};
  // These helpers all change the one d and return a copy of it. A number or colour must therefore
  // be set before the call whose result is returned.
  auto stretches = [&](auto* draw, glm::vec2 size, float x, float y) {
    d.draw = draw;
    d.size = size;
    d.fixedX = x;
    d.fixedY = y;
    return d;
  };
  auto fixed = [&](auto* draw, glm::vec2 size) {
    d.draw = draw;
    d.size = size;
    return d;
  };
  auto numbered = [&](int number) {
    d.number = number;
    return d;
  };
  // Words for the lit, chosen or filled state, shared by runes, checks, tabs and bars.
  bool on = words.HasAny("on", "fill", "fg", "foreground", "select", "selected", "active", "xuanzhong");

  if (words.Has("empty")) return d;
  // Scenery is asked for before any other word, so a name it knows never reaches the tests below.
  if (auto scenery = SceneryFor(name); scenery.draw) return fixed(scenery.draw, scenery.size);
  if (words.Has("rune")) {
    d.color = on ? ivory : Color{0, 0, 0, 0};
    return fixed(Rune, {80, 80});
  }
  if (words.Has("white")) return stretches(White, {8, 8}, 0, 0);
  if (words.Has("vignette")) return fixed(Vignette, {960, 540});
  // The borders are one more than the radius, so the round corners lie wholly inside the parts
  // that don't stretch: "rounded_12" has a radius of 12 and borders of 13.
  if (words.Has("rounded"))
    return stretches(Rounded, {60, 60}, static_cast<float>(d.number) + 1, static_cast<float>(d.number) + 1);
  if (name.starts_with("spirit_mask")) return fixed(SpiritMask, {100, 100});
  if (words.Has("cup")) return fixed(Cup, {200, 220});
  // Dice with no number, or one above 6, go on to the later tests, as Die can't draw them.
  if (words.Has("dice") && d.number > 0 && d.number <= 6) return fixed(Die, {90, 90});
  if (words.HasAny("grade", "headgrade")) return fixed(Stage, {98, 70});
  if (words.Has("piece")) return fixed(Fragment, {36, 36});
  if (name.ends_with("kuang_5_001")) numbered(5);  // the gold edge
  if (words.HasAny("kuang", "quality", "yunhun", "frame")) return stretches(Quality, {110, 110}, 20, 20);
  if (words.HasAny("hongdian", "reddot", "dot")) return fixed(Dot, {30, 30});
  if (name.starts_with('{')) return fixed(Emoticon, {40, 40});
  if (words.HasAny("lock", "suo", "suotou")) {
    // The state replaces the number found in the name, so "lock_2" is drawn closed.
    numbered(words.Has("open") || name.starts_with("ty_suotou1"));
    return fixed(Lock, {48, 56});
  }
  if (words.HasAny("close", "guanbi")) return fixed(Close, {64, 64});
  if (words.HasAny("arrow", "jiantou")) {
    numbered(words.HasAny("up", "shang") ? 1 : words.HasAny("right", "you", "next") ? 2 : words.HasAny("down", "xia") ? 3 : 0);
    return fixed(Arrow, {56, 56});
  }
  if (words.HasAny("plus", "jia")) return fixed(Plus, {40, 40});
  if (words.HasAny("aurora", "halo")) return fixed(Halo, {110, 110});
  if (words.HasAny("rays", "shine", "guang")) return fixed(Rays, {400, 400});
  if (words.HasAny("check", "checkbox", "checkmark", "gou", "tick")) {
    numbered(on || words.HasAny("checkmark", "gou", "tick"));
    return fixed(Check, {52, 52});
  }
  if (words.Has("herokind")) return fixed(Camp, {44, 44});
  if (words.HasAny("star", "xing", "herostar", "heroupstar")) {
    // Split sees "4.5" as two groups of digits and keeps the 5, so the half has to be put back as
    // 45, the form Stars expects.
    if (name.ends_with("4.5")) numbered(45);
    // One square of 28 for each star. Halves always get room for five: 45 fills the 140 exactly,
    // and fewer stars are centred in it.
    return fixed(Stars, {28.f * static_cast<float>(d.number > 10 ? 5 : std::clamp(d.number, 1, 10)), 28});
  }
  if (words.HasAny("tab", "yeqian")) {
    numbered(on);
    return stretches(Tab, {180, 64}, 20, -1);
  }
  if (words.HasAny("button", "btn", "anniu")) {
    constexpr Color byNumber[] = {Of(0x3f69b8), Of(0x3f69b8), Of(0xb97a22), Of(0x3c8f4e), Of(0xb23f38)};
    // A colour word in the name goes before the number, which only picks the fallback: "btn_3" is
    // green, but "btn_red_3" is red. Numbers from 5 on wrap around, so 7 is amber like 2.
    d.color = ButtonColor(words, byNumber[d.number % 5]);
    return stretches(Button, {220, 76}, 26, -1);
  }
  if (words.HasAny("thumb", "handle")) return fixed(Thumb, {44, 44});
  if (words.HasAny("bar", "jindu", "jindutiao", "progress", "slider")) {
    if (!on) return stretches(Bar, {300, 26}, 16, -1);
    d.color = ButtonColor(words, Of(0xe0a032));
    return stretches(BarFill, {300, 26}, 16, -1);
  }
  if (words.Has("nuqi")) {  // the bar of a fighter's rage: its background, the first and the second layer
    if (d.number == 1) return stretches(Bar, {300, 26}, 16, -1);
    d.color = d.number == 2 ? Of(0xd8433a) : Of(0xe0a032);
    return stretches(BarFill, {300, 26}, 16, -1);
  }
  if (words.Has("input")) return stretches(Input, {300, 64}, 16, 16);
  if (words.HasAny("title", "mingzibg")) return stretches(Title, {480, 64}, 50, -1);
  if (words.HasAny("line", "divider")) return stretches(Line, {300, 4}, 2, -1);
  if (words.HasAny("slot", "gezi")) return stretches(Slot, {110, 110}, 16, 16);
  if (words.HasAny("card", "server")) return stretches(Card, {300, 120}, 18, 18);
  if (words.HasAny("window", "dialog", "popup")) return stretches(Window, {900, 600}, 66, 86);
  bool isHead =
      words.HasAny("head", "touxiang", "portrait", "avatar", "hero", "role", "photo") || atlas.find("touxiang") != atlas.npos;
  if (isHead) {
    // The atlas decides the variant, and the number from the name is dropped; the name still tells
    // portraits apart through the seed.
    numbered(atlas.ends_with("_yuan") ? 1 : atlas.ends_with("_ling") ? 2 : 0);
    return fixed(DrawPortrait, {110, 110});
  }
  if (name.starts_with("monster_") && d.number > 0) return fixed(DrawMonsterPortrait, {110, 110});
  bool isGround = words.HasAny("panel", "bg", "di", "back", "background");
  if (atlas == "textures" && words.Has("event")) {
    numbered(SymbolFor(name));
    return fixed(DrawItem, {110, 110});
  }
  // Comes before the test for grounds, so a "bg" in this atlas becomes a landscape and not a
  // plate.
  if (atlas == "textures") return fixed(DrawLandscape, {1920, 1080});
  if (isGround) return stretches(Plate, {300, 200}, 20, 20);
  // Last resort: the name is looked up as a symbol, and a result below 0 counts as none. "icon"
  // and "item" names are drawn as items even if a symbol is found, and so is every name that
  // nothing above has matched.
  d.number = SymbolFor(name);
  if (d.number >= 0 && !words.HasAny("icon", "item")) return fixed(DrawSymbol, {48, 48});
  return fixed(DrawItem, {110, 110});
}
