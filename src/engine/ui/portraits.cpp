/*
 * Draws portraits and landscapes from plain vector shapes, with their variety taken from a seed.
 * The random choices come one after another from a Draws, so adding, removing or moving one
 * changes those after it. Both drawings use a space of their own, 100 units across for a portrait
 * and 100 high for a landscape, and zoom it to the wanted size. Shapes are laid from back to
 * front, so the order of the calls decides what covers what.
 */
#include <cmath>

#include "engine/ui/face.h"
#include "engine/ui/skin.h"

using namespace Tone;

Face Face::From(uint32_t seed) {
  Draws draws{seed};
  constexpr Color skins[] = {Of(0xf6cfae), Of(0xeab98f), Of(0xd39a6c), Of(0xa56f48), Of(0x7a4e35)};
  constexpr Color hairs[] = {Of(0x2c2230), Of(0x5b3a24), Of(0xa8622c), Of(0xe2b45c),
                             Of(0xd8dce8), Of(0x8c2f2a), Of(0x3d5fa8), Of(0x6b4aa0)};
  Face face{.hue = draws.Part()};
  face.cloth = Hue(face.hue, 0.62f, 0.72f);
  // The limits here and for the hair match the lengths of the tables above and must change with
  // them.
  face.skin = skins[draws.Of(5)];
  face.hair = hairs[draws.Of(8)];
  // Used as an index into the five fringes in DrawPortrait. Styles 3 and 4 also get long hair
  // behind the shoulders and no beard.
  face.style = draws.Of(5);
  // Values 4 and 5 have no shape in DrawPortrait, so these heads stay bare.
  face.gear = draws.Of(6);
  face.beard = draws.Of(5);
  return face;
}

void DrawPortrait(Painter& to, float width, float height, const Drawing& self) {
  auto [hue, cloth, skin, hair, style, gear, beard] = Face::From(self.seed);
  auto ground = Hue(hue + 0.06f, 0.5f, 0.5f);
  // The larger side, so that the picture covers the whole field and the clip cuts off what sticks
  // out. A field of 100 by 200 gets size 200, moved left by 50.
  float size = std::max(width, height);
  to.Save();
  // Number 1 passes a radius that Box cuts down, which gives a circle in a square field. Other
  // numbers give a plain rectangle.
  if (self.number == 2) {  // a diamond
    to.Move(width / 2, height / 2).Turn(45).Box(size * -0.35f, size * -0.35f, size * 0.7f, size * 0.7f, size * 0.06f).Clip();
    // Only the clip should be tilted. It stays in place when the turn and the move are taken back.
    to.Turn(-45).Move(-width / 2, -height / 2);
  } else
    to.Box(0, 0, width, height, self.number == 1 ? size : 0).Clip();
  to.Move((width - size) / 2, (height - size) / 2).Zoom(size / 100, size / 100);
  to.Box(0, 0, 100, 100).Glow(Lighter(ground, 0.3f), Darker(ground, 0.65f), 50, 38, 70);
  // Hair behind, shoulders, neck.
  if (style >= 3)
    to.Path("M 25 42 C 20 8 80 8 75 42 C 82 64 78 82 72 90 H 28 C 22 82 18 64 25 42 Z").Fill(hair, Darker(hair, 0.4f));
  // The fill covers the inner half of the stroke, so 1.5 of the 3 units remain as an outline.
  to.Path("M 4 104 C 6 84 26 76 50 76 C 74 76 94 84 96 104 Z").Stroke(ink, 3).Fill(Lighter(cloth, 0.18f), Darker(cloth, 0.4f));
  to.Path("M 40 58 H 60 V 76 C 60 84 40 84 40 76 Z").Fill(Darker(skin, 0.28f), Darker(skin, 0.12f));
  to.Path("M 30 80 C 36 94 64 94 70 80 L 76 83 C 68 102 32 102 24 83 Z").Fill(goldLight, gold);
  to.Path("M 50 88 L 56 95 L 50 102 L 44 95 Z").Fill(Hue(hue + 0.5f, 0.6f, 1)).Stroke(goldDark, 1);
  // Face.
  to.Circle(29.5, 47, 4.5).Fill(Darker(skin, 0.1f));
  to.Circle(70.5, 47, 4.5).Fill(Darker(skin, 0.1f));
  to.Path("M 30 40 C 30 16 70 16 70 40 C 71 56 62 69 50 70 C 38 69 29 56 30 40 Z").Fill(Lighter(skin, 0.1f), Darker(skin, 0.06f));
  // Save keeps the face as the current path, so Clip holds the shading of the right half within
  // the face.
  to.Save().Clip().Path("M 50 10 H 80 V 75 H 50 C 60 60 60 30 50 10 Z").Fill(Darker(skin, 0.35f).WithAlpha(0.22f)).Restore();
  for (int side : {-1, 1}) {
    double x = 50 + side * 9;
    to.Oval(x, 47, 3.6, 3).Fill(Of(0xffffff));
    to.Circle(x, 47.2, 2.4).Fill(Darker(Hue(hue + 0.4f, 0.6f, 0.7f), 0.3f));
    // The glint is on the same side in both eyes, unlike the brow below, which is mirrored by a
    // zoom of -1.
    to.Circle(x + 0.8, 46.3, 0.8).Fill(Of(0xffffff));
    to.Save().Move(50, 0).Zoom(side, 1).Path("M 4.5 42 C 7 39 12 39 14.5 41.5").Stroke(Darker(hair, 0.3f), 2.2).Restore();
  }
  to.Path("M 50 49 C 52 53 52 55 49 55.5").Stroke(Darker(skin, 0.35f), 1.2);
  to.Path("M 44.5 61 C 48 63.5 52 63.5 55.5 61").Stroke(Of(0x8e3c38), 1.8);
  if (beard == 0 && style < 3)
    to.Path(
          "M 30 48 C 34 60 40 56 50 56.5 C 60 56 66 60 70 48 C 72 68 60 82 50 84 C 40 82 28 68 30 48 Z M 43 60 C 46 65 54 65 57 "
          "60 C 52 58 48 58 43 60 Z")
        .Fill(Lighter(hair, 0.08f), Darker(hair, 0.25f));
  // Hair in front.
  constexpr const char* fringes[] = {
      "M 27 44 C 22 12 50 8 58 14 C 78 14 76 36 73 46 C 70 34 64 28 54 27 C 44 32 34 32 27 44 Z",
      "M 28 42 C 24 20 38 10 50 11 C 66 9 76 22 72 42 C 68 30 60 26 50 26 C 40 26 32 30 28 42 Z",
      "M 27 40 L 22 24 L 34 22 L 34 8 L 46 15 L 56 4 L 60 16 L 74 12 L 70 25 L 79 32 L 73 42 C 66 30 36 28 27 40 Z",
      "M 26 56 C 20 14 50 8 52 16 C 80 8 80 40 74 56 C 74 40 66 30 52 24 C 44 34 32 36 26 56 Z",
      "M 26 54 C 22 14 44 10 50 13 C 56 10 78 14 74 54 C 70 38 62 30 50 18 C 40 30 30 38 26 54 Z"};
  to.Path(fringes[style]).Fill(Lighter(hair, 0.2f), Darker(hair, 0.2f));
  // What marks the hero: a crown, a circlet, a horned helmet, a hood, or nothing.
  if (gear == 0)
    to.Path("M 30 26 L 26 6 L 40 16 L 50 2 L 60 16 L 74 6 L 70 26 C 60 21 40 21 30 26 Z").Stroke(ink, 2.5).Fill(goldLight, gold);
  if (gear == 1) {
    // The narrower gold line leaves one unit of ink visible on each side.
    to.Path("M 28 36 C 38 27 62 27 72 36").Stroke(ink, 5).Stroke(goldLight, gold, 3);
    to.Path("M 50 24 L 55 31 L 50 38 L 45 31 Z").Fill(Hue(hue + 0.5f, 0.6f, 1)).Stroke(goldDark, 1.2);
  }
  if (gear == 2) {
    // Both horns are one path, drawn before the helmet so that it covers their roots.
    to.Path("M 30 26 C 12 24 8 12 12 2 C 18 14 26 14 36 16 Z M 70 26 C 88 24 92 12 88 2 C 82 14 74 14 64 16 Z")
        .Stroke(ink, 2.5)
        .Fill(ivory, Of(0xb39a70));
    to.Path("M 26 42 C 24 12 40 8 50 8 C 60 8 76 12 74 42 C 66 32 34 32 26 42 Z")
        .Stroke(ink, 2.5)
        .Fill(Of(0xd4ddee), Of(0x7483a6));
    to.Path("M 46 8 H 54 V 36 H 46 Z").Fill(goldLight, gold);
  }
  if (gear == 3)
    to.Path(
          "M 18 78 C 12 20 34 3 50 3 C 66 3 88 20 82 78 C 76 76 76 60 74 44 C 72 24 60 18 50 18 C 40 18 28 24 26 44 C 24 60 24 "
          "76 18 78 Z")
        .Stroke(ink, 2.5)
        .Fill(Lighter(cloth, 0.1f), Darker(cloth, 0.5f));
  to.Restore();
}

void DrawLandscape(Painter& to, float width, float height, const Drawing& self) {
  Draws draws{self.seed};
  float hue = 0.55f + draws.Part() * 0.25f;
  auto sky = Hue(hue, 0.68f, 0.36f), haze = Hue(hue + 0.42f * draws.Part(), 0.42f, 0.78f);
  to.Save().Zoom(height / 100, height / 100);
  // The width in the same units: a field of 1600 by 900 is about 178 wide.
  float wide = width / height * 100;
  to.Box(0, 0, wide, 100).Fill(Darker(sky, 0.55f), Mix(sky, haze, 0.5f));
  for (int i = 0; i < 70; ++i) {
    // The product of two fractions is smaller than either, so the stars gather towards the top.
    float y = draws.Part() * draws.Part() * 60;
    to.Circle(draws.Part() * wide, y, 0.1 + 0.2 * draws.Part()).Fill(ivory.WithAlpha(0.3f + 0.5f * draws.Part()));
  }
  float moon = wide * (0.2f + 0.6f * draws.Part());
  // The halo ends in the same ivory with alpha 0, so it shows no rim.
  to.Circle(moon, 26, 40).Glow(ivory.WithAlpha(0.28f), ivory.WithAlpha(0), moon, 26, 40);
  to.Circle(moon, 26, 7).Fill(ivory, Mix(ivory, haze, 0.4f));
  for (int range = 0; range < 4; ++range) {
    // From the farthest ridge to the nearest, `depth` goes from 0 to 1 and `base` from 58 down the
    // picture to 84, while the colour turns from haze to dark sky.
    float depth = static_cast<float>(range) / 3, base = 58 + depth * 26, phase = draws.Part() * 10;
    auto color = Mix(Mix(haze, sky, 0.45f), Darker(sky, 0.8f), depth);
    // The outline starts and ends at 101, just below the picture, so no gap shows at the bottom.
    std::string path = "M 0 101";
    for (float x = 0; x <= wide + 2; x += 2) {
      // Waves of different lengths keep the ridge from looking regular. The third adds sharp
      // notches, which fade out towards the nearest ridge.
      float ridge = std::sin(x * 0.05f + phase) * 7 + std::sin(x * 0.13f + phase * 3) * 3.5f +
                    std::abs(std::sin(x * 0.31f + phase)) * 2.5f * (1 - depth);
      path += " L " + std::to_string(x) + " " + std::to_string(base - ridge);
    }
    path += " L " + std::to_string(wide) + " 101 Z";
    to.Path(path.c_str()).Fill(Lighter(color, 0.08f), Darker(color, 0.3f));
    if (range == 1) {
      // A castle on the second ridge.
      to.Save().Move(wide * (0.25 + 0.5 * draws.Part()), 64).Zoom(0.42, 0.42);
      to.Path(
            "M -30 20 V -14 H -27 V -20 L -21 -32 L -15 -20 V -14 H -10 V -34 H -13 L -3 -58 L 7 -34 H 4 V -18 H 10 V -26 L 17 "
            "-40 L 24 -26 V -10 H 30 V 20 Z")
          .Fill(Darker(color, 0.35f), Darker(color, 0.1f));
      to.Box(-4.5, -28, 3, 5, 1.5).Fill(Of(0xffd98a));
      to.Box(15.5, -20, 3, 5, 1.5).Fill(Of(0xffd98a));
      to.Box(-22.5, -14, 3, 5, 1.5).Fill(Of(0xffd98a));
      // Drawn after the castle, so that it hides the castle's foot, and in the ridge's colour, so
      // that it blends in.
      to.Path("M -110 90 C -60 80 -50 8 0 8 C 50 8 60 80 110 90 Z").Fill(color, Darker(color, 0.3f));  // its hill
      to.Restore();
    }
  }
  to.Restore();
}
