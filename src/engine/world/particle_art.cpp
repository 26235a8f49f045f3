/*
 * Draws the small pictures of particles from shapes in code and keeps them. ParticleArt looks a
 * name up in the table of drawings, lets the function found there paint into a new bitmap, and
 * remembers the result by name and size. The drawings know nothing of pixels, as the painter
 * scales their square to the bitmap.
 */
#include "engine/world/particle_art.h"
#include "engine/ui/kept.h"
#include "engine/ui/skin.h"

namespace {
using namespace Tone;
// `none` is white too, so a glow that runs out into it loses only opacity and doesn't turn darker
// at the edge.
constexpr Color white = Of(0xffffff), none = Of(0xffffff, 0);

// Each drawing fills a square of 100. White areas get the particle's colour.
const std::pair<const char*, void (*)(Painter&)> drawings[] = {
    {"glow", [](Painter& to) { to.Circle(50, 50, 50).Glow(white, none, 50, 50, 50); }},
    {"spark",
     [](Painter& to) {
       to.Circle(50, 50, 30).Glow(white.WithAlpha(0.7f), none, 50, 50, 30);
       to.Path("M 50 0 Q 54 46 100 50 Q 54 54 50 100 Q 46 54 0 50 Q 46 46 50 0 Z").Fill(white);
     }},
    {"star", [](Painter& to) { to.Star(50, 52, 46).Fill(white, Of(0xd8d8d8)).Stroke(white, 5); }},
    {"ring",
     [](Painter& to) {
       to.Circle(50, 50, 44).Stroke(white.WithAlpha(0.25f), 12);
       // Strokes the same circle again, a narrow bright line over the wide faint one.
       to.Stroke(white, 4);
     }},
    {"smoke",
     [](Painter& to) {
       // Three soft circles overlap, so the cloud is denser in the middle and uneven at its edge.
       for (auto at : {glm::vec3(38, 56, 34), {62, 60, 32}, {52, 38, 34}})
         to.Circle(at.x, at.y, at.z).Glow(white.WithAlpha(0.6f), none, at.x, at.y, at.z);
     }},
    {"flame",
     [](Painter& to) {
       to.Path(
           "M 50 2 C 60 28 84 42 80 68 C 77 88 64 98 50 98 C 36 98 23 88 20 68 C 18 52 32 46 36 30 C 42 36 44 40 46 46 C 52 34 "
           "53 18 50 2 Z");
       to.Glow(white, white.WithAlpha(0.25f), 50, 72, 60);
     }},
    {"leaf",
     [](Painter& to) {
       to.Path("M 50 4 C 86 30 84 70 50 96 C 16 70 14 30 50 4 Z").Fill(white, Of(0xb8b8b8));
       to.Path("M 50 10 L 50 92").Stroke(Of(0x808080), 4);
     }},
    {"feather",
     [](Painter& to) {
       to.Path("M 50 2 C 72 22 70 66 54 84 L 52 98 H 48 L 46 84 C 30 66 28 22 50 2 Z").Fill(white, Of(0xc8c8d8));
     }},
    {"shard",
     [](Painter& to) {
       to.Path("M 50 2 L 70 40 L 56 98 L 34 52 Z").Fill(white);
       // Covers the right half with grey, so that the shard seems to have two faces.
       to.Path("M 50 2 L 70 40 L 56 98 Z").Fill(Of(0xa8a8b8));
     }},
    {"arrow",
     [](Painter& to) {
       // The brown line of 5 over the dark one of 9 leaves a border of 2 on each side.
       to.Path("M 50 24 L 50 96").Stroke(ink, 9).Stroke(Of(0xc99a62), 5);
       // The fill comes after the stroke and covers its inner half, so only the outer half remains
       // as an outline.
       to.Path("M 50 0 L 60 26 L 50 21 L 40 26 Z").Stroke(ink, 4).Fill(white);
       to.Path("M 50 78 L 60 88 V 100 L 50 90 L 40 100 V 88 Z").Fill(Of(0xe6584c));
     }},
    {"cross", [](Painter& to) { to.Path("M 38 8 H 62 V 38 H 92 V 62 H 62 V 92 H 38 V 62 H 8 V 38 H 38 Z").Fill(white); }},
    {"bubble",
     [](Painter& to) {
       to.Circle(50, 50, 44).Fill(white.WithAlpha(0.18f)).Stroke(white, 5);
       to.Circle(36, 34, 8).Fill(white);
     }},
    {"slash",
     [](Painter& to) {
       to.Path("M 4 78 C 20 30 56 8 98 6 C 66 22 40 46 30 84 C 24 74 14 72 4 78 Z").Fill(white, white.WithAlpha(0.5f));
     }},
    {"bolt", [](Painter& to) { to.Path("M 58 0 L 28 54 L 48 54 L 38 100 L 74 38 L 52 38 L 66 0 Z").Fill(white, Of(0xe0e8ff)); }}};
}  // namespace

std::shared_ptr<const Bitmap> ParticleArt(std::string_view name, int pixels) {
  static Remembered<std::shared_ptr<const Bitmap>> made;
  // The size is part of the key, so each size is drawn afresh and not scaled from another.
  return made.Get(Key(name, pixels), [&] {
    auto bitmap = std::make_shared<Bitmap>(pixels, pixels);
    // With 64 pixels, one unit of a drawing is 0.64 pixels.
    Painter to(*bitmap, pixels / 100.);
    // An unknown name falls back to the first entry, so "glow" must stay at the front of the
    // table.
    auto* known = std::find_if(std::begin(drawings), std::end(drawings), [&](auto& one) { return one.first == name; });
    (known == std::end(drawings) ? drawings[0] : *known).second(to);
    return std::shared_ptr<const Bitmap>(std::move(bitmap));
  });
}
