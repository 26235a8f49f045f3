/*
 * Paints heroes, monsters and pets as flat, outlined drawings that can be seen from any side.
 * Look::Named derives the appearance from a name, and DrawFigure hands it with a pose and a
 * heading to a Puppet. The Puppet takes its joints from Stance::Of, queues each body part with a
 * depth, sorts the queue and only then paints. Heads are painted as a ball whose features slide
 * around it with the heading. Painter calls change a shared drawing state, so each Save needs its
 * Restore before the next part is painted.
 */
#include "engine/world/puppet.h"

#include <algorithm>
#include <functional>

#include "engine/ui/kept.h"
#include "engine/ui/skin.h"

using namespace Tone;

// Case does not matter. Weapon words are cut out before the seed is made, so "hero_sword" and
// "hero_bow" both leave "hero" and show the same person with other arms. If a name has several
// such words, the one that comes last in the table wins.
Look Look::Named(std::string_view name) {
  std::string lower(name);
  for (auto& letter : lower) letter = static_cast<char>(std::tolower(static_cast<unsigned char>(letter)));
  constexpr std::pair<const char*, Arms> words[] = {{"_sword", Arms::Sword},     {"_hammer", Arms::Hammer},
                                                    {"_bow", Arms::Bow},         {"_staff", Arms::Staff},
                                                    {"_daggers", Arms::Daggers}, {"_claws", Arms::Claws}};
  std::optional<Arms> said;
  for (auto& [word, arms] : words)
    if (auto at = lower.find(word); at != lower.npos) {
      said = arms;
      lower.erase(at, std::string_view(word).size());
    }
  Look look{.kind = lower.starts_with("monster") ? Kind::Monster : lower.starts_with("pet") ? Kind::Pet : Kind::Hero};
  look.seed = static_cast<uint32_t>(Key(std::string_view(lower)));
  // A pet's seed is the last character of its name, counted from '1': "pet3" gives 2. The weapon
  // word has to be gone by now, or the last character would belong to it.
  if (look.kind == Kind::Pet) look.seed = static_cast<uint32_t>(lower.back() - '1');  // number of the pet's picture
  look.face = Face::From(look.seed);
  // Without a weapon word, pets get claws, monsters get a hammer or claws by one bit of the seed,
  // and heroes get one of the Arms values 0 to 3 by two bits. The order of Arms therefore decides
  // what unnamed heroes carry.
  look.arms = said.value_or(look.kind == Kind::Pet       ? Arms::Claws
                            : look.kind == Kind::Monster ? (look.seed & 64 ? Arms::Hammer : Arms::Claws)
                                                         : static_cast<Arms>(look.seed >> 9 & 3));
  return look;
}

namespace {
using glm::vec2, glm::vec3;
// The outline that shows on each side of a shape. Ink is stroked wider by twice this amount and
// then covered: a limb 13 wide gets 18.2 of ink, which leaves 2.6 at either edge.
constexpr float line = 2.6f;

// Draws the parts of one figure, the far ones first.
class Puppet {
 public:
  // Keeps references to the look and the pose instead of copies, so both must live until Draw is
  // done. A pet counts as a monster too, and code that treats them differently has to ask for
  // isPet_ first.
  Puppet(Painter& to, const Look& look, const Pose& pose, float degrees)
      : to_(to),
        look_(look),
        face_(look.face),
        pose_(pose),
        sin_(std::sin(glm::radians(degrees))),
        cos_(std::cos(glm::radians(degrees))),
        at_(Stance::Of(pose)) {
    isPet_ = look.kind == Look::Kind::Pet;
    isMonster_ = look.kind == Look::Kind::Monster || isPet_;
    // The weapon also decides the clothing: a staff brings a robe, a sword or hammer brings plate,
    // and the others plain cloth.
    robe_ = look.arms == Look::Arms::Staff;
    plate_ = look.arms == Look::Arms::Sword || look.arms == Look::Arms::Hammer;
    skin_ = face_.skin;
    cloth_ = face_.cloth;
    second_ = Darker(Hue(face_.hue + 0.55f, 0.4f, 0.55f), 0.25f);
    if (isMonster_) {
      constexpr Color hides[] = {Of(0x86b04c), Of(0x5f93b0), Of(0xc0694a), Of(0x9270c0), Of(0xb59a5c), Of(0x4fa58a)};
      // These draws come from one sequence started by the seed, so their order matters: a new draw
      // between them would change the look of existing monsters.
      Draws draws{look.seed};
      skin_ = hides[draws.Of(6)];
      cloth_ = Of(0x6b4a33);
      second_ = Of(0x4a3526);
      crest_ = draws.Of(3);
      oneEyed_ = draws.Of(4) == 0;
      ears_ = 0.55f + 0.5f * draws.Part();
    }
    constexpr Color coats[] = {Of(0x5cab46), Of(0x4a9ad2), Of(0x9472d6), Of(0xdba038), Of(0xd44c66), Of(0xc8d0e6)};
    // Replaces the hide chosen above. The remainder keeps the index inside the table for seeds
    // beyond its end.
    if (isPet_) skin_ = coats[look.seed % std::size(coats)];
    metal_ = Of(0xc3cfe4);
  }

  // The parts only queue themselves here; nothing is painted before the sort. The sort is stable,
  // so parts of equal depth keep the order in which they were added.
  void Draw() {
    for (int side : {1, -1}) Leg(side);
    Body();
    if (!isMonster_) Cape();
    for (int side : {1, -1}) Arm(side);
    Head();
    std::stable_sort(parts_.begin(), parts_.end(), [](auto& a, auto& b) { return a.near < b.near; });
    for (auto& part : parts_) part.draw();
  }

 private:
  struct Part {
    float near;
    std::function<void()> draw;
  };
  // A greater `near` is painted later and covers what lies below it. The closure runs after the
  // method that made it has returned, so it must hold that method's local values as copies.
  void Add(float near, std::function<void()> draw) { parts_.push_back({near, std::move(draw)}); }

  // The picture's place of a point, and how near it is. It is seen a little from above.
  float Near(vec3 p) const { return p.x * sin_ + p.z * cos_; }
  // At 0 degrees the figure faces the viewer, and a point 10 to its right lands at -10, on the
  // left of the picture. At 90 degrees it faces the right edge. Height is negated because the
  // picture's y grows downward, and nearer points sink by 0.16 of their nearness, which gives the
  // view from above.
  vec2 On(vec3 p) const { return {p.z * sin_ - p.x * cos_, -p.y + Near(p) * 0.16f}; }

  // A limb of two bones.
  void Bones(vec2 a, vec2 b, vec2 c, float width, Color color) {
    // The ink for the whole limb goes first. Outlining each bone by itself would leave a dark line
    // across the joint.
    to_.Through({a, b, c}).Stroke(ink, width + line * 2);
    to_.Through({a, b, c}).Stroke(Lighter(color, 0.12f), Darker(color, 0.22f), width);
  }

  void Leg(int side) {
    // The names follow the order of the fields in Stance::Bones, so reordering those would
    // silently swap joints here. The toes hang on the shin's rotation and turn with it.
    auto [hip, knee, ankle, shin] = at_.legs[side > 0 ? 0 : 1];
    vec3 toes = ankle + shin * vec3(0, -3, 9);
    auto color = isMonster_ ? skin_ : second_;
    // The 8 taken off puts a standing leg behind the body, whose skirt covers the hip. A leg that
    // swings far enough toward the viewer still comes out in front.
    Add(Near((hip + ankle) / 2.f) - 8, [=, this] {
      auto boot = isMonster_ ? Darker(skin_, 0.25f) : plate_ ? Darker(metal_, 0.25f) : Of(0x5b3d2a);
      Bones(On(hip), On(knee), On(ankle), 13, color);
      auto foot = On(ankle), toe = On(toes);
      auto sole = glm::mix(foot, toe, 0.6f) + vec2(0, 1);
      // The foot looks longer the more it points sideways: seen from the front it is about 9, and
      // from the side, with the toes 9 away, about 13. The limit of 5 keeps it below 14.
      float along = 9 + std::min(std::abs(toe.x - foot.x) * 0.45f, 5.f);
      to_.Oval(sole.x, sole.y, along + line, 7.5 + line).Fill(ink);
      to_.Through({glm::mix(On(knee), foot, 0.5f), foot}).Stroke(ink, 13 + line * 2).Stroke(Lighter(boot, 0.12f), boot, 13);
      to_.Oval(sole.x, sole.y, along, 7.5).Fill(Lighter(boot, 0.12f), Darker(boot, 0.3f));
    });
  }

  void Body() {
    Add(Near(glm::mix(at_.hips, at_.chest, 0.5f)), [this] {
      vec2 low = On(at_.hips), high = On(at_.chest);
      vec2 along = high - low;
      // The trunk's drawing is 36 high, the distance from hips to chest, and is stretched to the
      // length seen. An upright trunk gets a factor of 1. The floor of 14 keeps a body that points
      // at the viewer from shrinking to nothing. The angle is 0 when the chest is straight above
      // the hips.
      float length = std::max(glm::length(along), 14.f), angle = glm::degrees(std::atan2(along.x, -along.y));
      float wide = 0.82f + 0.18f * std::abs(cos_);  // seen from the side it is slimmer
      // Moves the details of the chest by up to 7 toward the side that the figure faces, which
      // makes the flat trunk look round.
      auto front = glm::clamp(sin_, -1.f, 1.f) * 7;
      to_.Save().Move(low.x, low.y).Turn(angle).Zoom(wide, length / 36);
      // The skirt hides where the legs begin.
      auto* skirt = robe_ ? "M -17 -20 C -24 8 -28 24 -29 34 C -14 41 14 41 29 34 C 28 24 24 8 17 -20 Z"
                          : "M -17 -12 C -20 2 -22 8 -23 13 C -10 19 10 19 23 13 C 22 8 20 2 17 -12 Z";
      to_.Path(skirt).Stroke(ink, line * 2).Fill(cloth_, Darker(cloth_, 0.4f));
      to_.Path("M -18 -36 C -10 -42 10 -42 18 -36 C 22 -24 19 -10 17 0 C 8 4 -8 4 -17 0 C -19 -10 -22 -24 -18 -36 Z");
      to_.Stroke(ink, line * 2);
      auto chest = isMonster_ ? skin_ : plate_ ? metal_ : cloth_;
      to_.Fill(Lighter(chest, 0.16f), Darker(chest, 0.25f));
      // The trunk's outline becomes the limit for what follows, so the details that slide sideways
      // are cut off at its edge. The inner Restore lifts this limit again before the belt is
      // painted.
      to_.Save().Clip();
      // Holds up to a heading of about 101 degrees; beyond that the chest faces away and its
      // details are left out.
      if (cos_ > -0.2f) {
        to_.Move(front, 0);
        if (isMonster_)
          to_.Oval(0, -14, 12, 16).Fill(Lighter(skin_, 0.3f).WithAlpha(0.7f));
        else if (plate_)
          to_.Path("M -12 -44 H 12 L 9 6 H -9 Z").Fill(Lighter(cloth_, 0.1f), Darker(cloth_, 0.25f)).Stroke(gold, 1.6);
        else
          to_.Path("M -7 -44 L 0 -26 L 7 -44 Z").Fill(Darker(skin_, 0.1f)).Stroke(gold, 2.2);
        if (!isMonster_)
          to_.Path("M 0 -27 L 5 -21 L 0 -15 L -5 -21 Z").Fill(Hue(face_.hue + 0.5f, 0.6f, 1)).Stroke(goldDark, 1.4);
        to_.Move(-front, 0);
      }
      to_.Restore();
      to_.Path("M -18 -5 C -8 0 8 0 18 -5 L 18.5 2 C 8 7 -8 7 -18.5 2 Z").Fill(Of(0x6a452c), Of(0x432a1b)).Stroke(ink, 1.4);
      if (cos_ > -0.2f) to_.Circle(front, 1, 4.6).Fill(goldLight, gold).Stroke(goldDark, 1.2);
      to_.Restore();
    });
  }

  void Cape() {
    // The cape hangs behind the body and follows its movements a little late.
    vec3 back = at_.chest + at_.trunk * vec3(0, 4, -9);
    // The hem trails further back when the trunk leans either way or the body rises.
    vec3 hem = at_.hips + at_.base * vec3(0, -34, -20 - std::abs(pose_.lean) * 0.5f - pose_.rise * 0.6f);
    // Fixed depths take the place of a computed one. From the front, -60 puts the cape below even
    // the long hair at -50. From behind, 26 puts it over the trunk but under the head at 30 and
    // the hair at 40.
    Add(cos_ > 0 ? -60.f : 26.f, [=, this] {
      vec2 top = On(back), low = On(hem);
      float wide = 13 + 9 * std::abs(cos_), flare = wide + 8;
      auto color = Hue(face_.hue + 0.06f, 0.75f, 0.62f);
      to_.Through({top + vec2(-wide, 0), top + vec2(wide, 0), low + vec2(flare, -2), low + vec2(flare * 0.45f, 3),
                   low + vec2(0, -1), low + vec2(-flare * 0.45f, 3), low + vec2(-flare, -2)},
                  true);
      to_.Stroke(ink, line * 2).Fill(color, Darker(color, 0.45f));
    });
  }

  void Arm(int side) {
    auto [shoulder, elbow, hand, fore] = at_.arms[side > 0 ? 0 : 1];
    float grip = glm::radians(pose_.grip);
    // A point one unit along the weapon. With a grip of 90 it stands at right angles to the
    // forearm, and with 0 it continues the forearm's line. Weapon reads both direction and
    // foreshortening from it.
    vec3 tip = hand + fore * vec3(0, -std::cos(grip), std::sin(grip));
    // The extra 10 sets the arm clearly before or behind the trunk, depending on which side of the
    // figure the shoulder is. Without it, an arm close to the body could change layers with small
    // movements.
    float near = Near(glm::mix(shoulder, hand, 0.6f)) + (Near(shoulder) > 0 ? 10.f : -10.f);
    // The right hand holds the weapon, and the left one only a second dagger. Shield and bow
    // belong to the left hand and are painted further down.
    bool holds = side > 0 || look_.arms == Look::Arms::Daggers;
    Add(near, [=, this] {
      // The weapon comes before the fist, so that the fingers close over its handle.
      if (holds) Weapon(On(hand), On(tip) - On(hand));
      auto sleeve = isMonster_ ? skin_ : plate_ ? Darker(metal_, 0.12f) : Lighter(cloth_, 0.08f);
      Bones(On(shoulder), On(elbow), On(hand), robe_ ? 13 : 11, sleeve);
      auto fist = On(hand);
      to_.Circle(fist.x, fist.y, 7.4).Stroke(ink, line * 2).Fill(Lighter(skin_, 0.12f), Darker(skin_, 0.1f));
      if (plate_ && !isMonster_) {
        auto at = On(shoulder);
        to_.Oval(at.x, at.y - 1, 11, 9)
            .Stroke(ink, line * 2)
            .Fill(Lighter(metal_, 0.3f), Darker(metal_, 0.25f))
            .Stroke(gold, 1.8);
      }
      if (look_.arms == Look::Arms::Claws) Claws(fist, On(hand) - On(elbow));
      if (side < 0 && look_.arms == Look::Arms::Sword) Shield(fist);
      if (side < 0 && look_.arms == Look::Arms::Bow) Bow(fist);
    });
  }

  // Points along the forearm, from elbow to hand. The three claws sit 5 apart, at -5, 0 and 5
  // across the fist.
  void Claws(vec2 at, vec2 way) {
    to_.Save().Move(at.x, at.y).Turn(glm::degrees(std::atan2(way.x, -way.y)));
    for (int i : {-1, 0, 1})
      to_.Path("M -2 0 L 0 -9 L 2 0 Z")
          .Save()
          .Move(i * 5, -5)
          .Path("M -2 0 L 0 -9 L 2 0 Z")
          .Fill(ivory)
          .Stroke(ink, 1.2)
          .Restore();
    to_.Restore();
  }
  void Shield(vec2 at) {
    // The shield is narrowest near the side view and never vanishes: the factor is 1 at 0 degrees,
    // about 0.5 at 90 and about 0.89 at 180.
    float wide = 0.45f + 0.55f * std::abs(cos_ * 0.9f + 0.1f);
    to_.Save().Move(at.x, at.y - 4).Zoom(wide, 1);
    to_.Path("M -17 -19 C -8 -18 -4 -21 0 -24 C 4 -21 8 -18 17 -19 C 18 2 12 16 0 24 C -12 16 -18 2 -17 -19 Z");
    to_.Stroke(ink, line * 2.4).Fill(Lighter(cloth_, 0.2f), Darker(cloth_, 0.3f)).Stroke(goldLight, gold, 3);
    to_.Path("M 0 -12 L 7 0 L 0 12 L -7 0 Z").Fill(goldLight, gold).Stroke(goldDark, 1.2).Restore();
  }
  void Bow(vec2 at) {
    float side = sin_ < 0 ? -1 : 1;
    // The pose has no field for a drawn bow, so it is recognised by the arms: left swing between
    // 70 and 110, right swing between 45 and 105. A movement that shoots has to stay within these
    // limits, or string and arrow fall back to rest.
    bool isDrawn = std::abs(pose_.leftArm.swing - 90) < 20 && std::abs(pose_.rightArm.swing - 75) < 30;
    // The middle of the string follows the right hand. At rest it lies on the straight line
    // between the two ends.
    vec2 back = isDrawn ? On(at_.arms[0].to) - at : vec2(-6 * side, 0);
    to_.Save().Move(at.x, at.y);
    to_.Through({{-6 * side, -36}, back, {-6 * side, 36}}).Stroke(ivory, 1.4);
    if (isDrawn) {
      auto tip = -glm::normalize(back) * 22.f;
      to_.Through({back, tip}).Stroke(ink, 5.5).Stroke(Of(0xd8b078), 2.6);
      to_.Circle(tip.x, tip.y, 3).Stroke(ink, 2).Fill(Of(0xe8f0ff));
    }
    // The mirroring starts only here, because the string's points already contain `side` and would
    // otherwise be flipped twice.
    to_.Zoom(side, 1);
    to_.Path("M -6 -36 C 8 -30 4 -10 7 0 C 4 10 8 30 -6 36").Stroke(ink, 8.5).Stroke(Of(0xc98a4a), Of(0x8a5630), 4.6);
    to_.Path("M 6 -6 L 7 6").Stroke(gold, 6).Restore();
  }
  // Each weapon is drawn pointing up, with the hand at 0, 0.
  void Weapon(vec2 at, vec2 way) {
    // The bow and the claws are painted by Arm itself.
    if (look_.arms == Look::Arms::Bow || look_.arms == Look::Arms::Claws) return;
    // `way` is a unit step as seen in the picture, so its length tells how much of the weapon is
    // visible. The floor of 0.35 keeps a weapon that points at the viewer recognisable. The zoom
    // shortens it lengthwise only, and its width stays.
    float seen = std::max(glm::length(way), 0.35f);
    to_.Save().Move(at.x, at.y).Turn(glm::degrees(std::atan2(way.x, -way.y))).Zoom(1, seen);
    switch (look_.arms) {
      case Look::Arms::Sword:
        to_.Path("M -5 -8 L -5.5 -52 L 0 -64 L 5.5 -52 L 5 -8 Z").Stroke(ink, line * 2).Fill(Of(0xf2f7ff), Of(0xa9b8d8));
        to_.Path("M 0 -8 L 0 -62 L 5.5 -52 L 5 -8 Z").Fill(Of(0x8497c0, 0.6f));
        to_.Path("M 0 10 L 0 -4").Stroke(ink, 9).Stroke(Of(0x6a452c), 4.5);
        to_.Path("M -13 -8 L 13 -8").Stroke(ink, 10).Stroke(goldLight, 5.5);
        to_.Circle(0, 12, 4).Stroke(ink, 3).Fill(goldLight, gold);
        break;
      case Look::Arms::Hammer:
        to_.Path("M 0 18 L 0 -40").Stroke(ink, 10.5).Stroke(Of(0x8a5a36), Of(0x5f3b22), 5.4);
        to_.Box(-19, -56, 38, 24, 5)
            .Stroke(ink, line * 2)
            .Fill(isMonster_ ? Of(0xa58a66) : Of(0xd4ddee), isMonster_ ? Of(0x6b5437) : Of(0x7483a6));
        to_.Box(-5, -56, 10, 24).Fill(isMonster_ ? Of(0x54402a) : gold);
        break;
      case Look::Arms::Staff: {
        auto gem = Hue(face_.hue + 0.5f, 0.55f, 1);
        to_.Path("M 0 44 L 0 -44").Stroke(ink, 9.5).Stroke(Of(0x9a6b3f), Of(0x63401f), 4.8);
        // The glow goes down first and stays behind the prongs and the gem.
        to_.Circle(0, -54, 22).Glow(gem.WithAlpha(0.55f), gem.WithAlpha(0), 0, -54, 22);
        to_.Path("M -10 -42 C -18 -54 -10 -66 -4 -68 M 10 -42 C 18 -54 10 -66 4 -68").Stroke(ink, 8).Stroke(goldLight, gold, 4);
        to_.Circle(0, -54, 8).Stroke(ink, 3).Fill(Lighter(gem, 0.5f), gem);
        to_.Circle(-2.5, -57, 2.2).Fill(ivory);
        break;
      }
      case Look::Arms::Daggers:
        to_.Path("M -4 -6 L -4 -26 L 0 -36 L 4 -26 L 4 -6 Z").Stroke(ink, line * 2).Fill(Of(0xf2f7ff), Of(0x9fb0d4));
        to_.Path("M -8 -6 L 8 -6").Stroke(ink, 8).Stroke(gold, 4);
        break;
      default:
        break;
    }
    to_.Restore();
  }

  void Head() {
    // The direction of the head and the place of its top, as seen in the picture.
    vec3 faces = at_.headTurn * vec3(0, 0, 1);
    // After the division below, these are the sine and cosine of the head's heading: at 25
    // degrees, `side` is about 0.42 and `front` about 0.91. A nod shortens the horizontal part,
    // which is why they have to be scaled. A head that looks straight up or down has almost no
    // such part, and the division is skipped.
    float side = faces.z * sin_ - faces.x * cos_, front = faces.x * sin_ + faces.z * cos_;
    vec2 top = On(at_.head + at_.headTurn * vec3(0, 10, 0)) - On(at_.head);
    float tilt = glm::degrees(std::atan2(top.x, -top.y));
    float length = std::sqrt(side * side + front * front);
    if (length > 0.01f) {
      side /= length;
      front /= length;
    }
    vec2 at = On(at_.head);
    // Styles from 3 on have long hair. A hood, gear 3, hides it.
    bool longHair = !isMonster_ && face_.style >= 3 && face_.gear != 3;
    auto hair = face_.hair;
    auto hang = [=, this] {
      to_.Save().Move(at.x - side * 7, at.y).Turn(tilt * 0.5f).Zoom(0.86f + 0.14f * std::abs(front), 1);
      to_.Path(
          "M -35 0 C -37 -46 37 -46 35 0 C 37 22 36 38 28 52 L 18 48 L 9 57 L 0 50 L -9 57 L -18 48 L -28 52 C -36 38 -37 22 -35 "
          "0 Z");
      to_.Stroke(ink, line * 2).Fill(Lighter(hair, 0.14f), Darker(hair, 0.4f)).Restore();
    };
    // Long hair is a part of its own because it changes sides: from the front it falls behind the
    // trunk, and from behind it covers the head.
    if (longHair) Add(front > 0 ? -50.f : 40.f, hang);
    Add(30, [=, this] {
      to_.Save().Move(at.x, at.y).Turn(tilt);
      if (isPet_)
        PetHead(side, front);
      else if (isMonster_)
        MonsterHead(side, front);
      else
        HeroHead(side, front);
      to_.Restore();
    });
  }

  // The horizontal place of a part of the head that lies `degrees` to its right. `seen` is how wide the part looks; below 0 it is
  // on the far side.
  static float Round(float side, float front, float degrees, float& seen) {
    // A worked case: seen from the front, a part 27 degrees to the right gives -0.45, which is
    // left in the picture, and a `seen` of 0.89. Callers multiply the result by their own radius,
    // and `seen` is filled by the same call, so it may be read only after it.
    float angle = std::atan2(side, front) - glm::radians(degrees);
    seen = std::cos(angle);
    return std::sin(angle);
  }

  void Eyes(float side, float front, Color iris, bool slit) {
    for (int eye : {-1, 1}) {
      // A single eye is handled in the first pass, where it is placed at 0 degrees, the middle of
      // the face; the second pass is dropped.
      if (oneEyed_ && eye > 0) break;
      float seen, x = 29 * Round(side, front, oneEyed_ ? 0 : 27.f * static_cast<float>(eye), seen);
      // Leaves out an eye more than about 83 degrees away from the viewer, where it would be a
      // mere sliver on the edge.
      if (seen < 0.12f) continue;
      float size = oneEyed_ ? 1.55f : 1;
      to_.Save().Move(x, oneEyed_ ? 1 : 6).Zoom((0.35f + 0.65f * seen) * size, size);
      // Beyond 0.5 in either direction the open eye gives way to one curved line, arched for
      // laughter and sagging for shut lids. The early `continue` has its own Restore, to match the
      // Save above.
      if (pose_.cheer < -0.5f || pose_.cheer > 0.5f) {
        to_.Path(pose_.cheer > 0 ? "M -6 2 C -3 -5 3 -5 6 2" : "M -6 -1 C -3 4 3 4 6 -1").Stroke(ink, 2.8).Restore();
        continue;
      }
      to_.Oval(0, 0, 6, 8.4).Fill(Of(0xffffff)).Stroke(ink, 1.8);
      to_.Oval(0, 0.8, slit ? 2.2 : 4.4, 6.8).Fill(Darker(iris, 0.55f), iris);
      to_.Circle(-1.6, -2.8, 1.9).Fill(Of(0xffffff));
      to_.Path("M -7 -5 C -4 -10 4 -10 7 -5").Stroke(ink, 2.8).Restore();
    }
  }

  void HeroHead(float side, float front) {
    auto hair = face_.hair;
    bool isHood = face_.gear == 3, isHelmet = face_.gear == 2, isShort = face_.style < 3;
    auto shell = isHood ? Lighter(cloth_, 0.05f) : hair;
    // The ears come before the ball of the head, which covers their inner halves.
    if (isShort && !isHood) Ears(side, front);
    // The ball of the head, all hair; the face is a window in it that opens downward.
    to_.Path("M -35 0 C -38 -48 38 -48 35 0 C 35 20 20 32 0 33 C -20 32 -35 20 -35 0 Z").Stroke(ink, line * 2);
    to_.Fill(Lighter(shell, 0.14f), Darker(shell, 0.3f));
    // The face shows until the head has turned about 117 degrees. After that only hair or hood is
    // left.
    if (front > -0.45f) {
      float wide = 0.42f + 0.58f * std::max(front, 0.f), middle = side * 19;
      auto light = Lighter(skin_, 0.16f);
      // Everything up to the matching Restore is cut off at the ball of the head, so face, beard
      // and fringe can be drawn larger than it without spilling over.
      to_.Save().Clip();
      to_.Save().Move(middle, 0).Zoom(wide, 1);
      to_.Path(isHood ? "M -27 4 C -28 -22 28 -22 27 4 C 27 22 14 33 0 33 C -14 33 -27 22 -27 4 Z"
                      : "M -29 6 C -30 -26 30 -26 29 6 L 35 10 C 37 30 20 42 0 42 C -20 42 -37 30 -35 10 Z");
      to_.Fill(light, Darker(skin_, 0.03f)).Restore();
      for (int cheek : {-1, 1}) {
        float seen, x = 30 * Round(side, front, 38.f * static_cast<float>(cheek), seen);
        if (seen > 0.1f) to_.Oval(x, 17, 5.4 * seen, 3.4).Fill(Of(0xf0665a, 0.33f));
      }
      float seen, x = 32 * Round(side, front, 0, seen);
      // The hair-coloured shape over the jaw belongs to the value 0, and only with short hair. It
      // comes before the mouth, which has to lie on top of it.
      if (face_.beard == 0 && isShort) {
        to_.Save().Move(middle, 0).Zoom(wide, 1);
        to_.Path("M -36 6 C -24 17 -10 14 0 15 C 10 14 24 17 36 6 C 36 28 16 40 0 40 C -16 40 -36 28 -36 6 Z");
        to_.Stroke(Darker(hair, 0.5f), 1.6).Fill(Lighter(hair, 0.1f), Darker(hair, 0.25f)).Restore();
      }
      if (seen > 0.1f) {
        to_.Save().Move(x, 21).Zoom(seen, 1);
        if (pose_.cheer > 0.5f)
          to_.Path("M -6 -2 C -4 7 4 7 6 -2 Z").Fill(Of(0x8e3c38)).Stroke(ink, 1.6);
        else
          to_.Path("M -4 0 C -2 2.4 2 2.4 4 0").Stroke(Of(0x8e3c38), 2.2);
        to_.Path("M -1.4 -7.5 C 0 -6 1 -6 1.8 -7.2").Stroke(Darker(skin_, 0.3f), 1.6).Restore();
      }
      Eyes(side, front, Hue(face_.hue + 0.4f, 0.7f, 0.8f), false);
      for (int brow : {-1, 1}) {
        float broad, at = 29 * Round(side, front, 27.f * static_cast<float>(brow), broad);
        if (broad > 0.12f)
          to_.Save()
              .Move(at, -7)
              .Zoom(brow * broad, 1)
              .Path("M -6 1 C -2 -2.5 3 -2.5 7 0.5")
              .Stroke(Darker(hair, 0.3f), 2.6)
              .Restore();
      }
      // The fringe.
      if (!isHood) {
        // Indexed directly by the face's style, so there must be one entry for each style that
        // Face can give. The last two, 3 and 4, are cut for long hair and reach further down.
        constexpr const char* fringes[] = {
            "M -37 16 C -42 -50 42 -50 37 16 C 34 4 31 -4 24 -10 C 12 -6 0 -10 -8 -18 C -12 -8 -24 -4 -30 -2 C -32 4 -34 10 -37 "
            "16 Z",
            "M -37 14 C -42 -50 42 -50 37 14 C 34 2 30 -6 26 -12 C 20 -9 14 -10 10 -14 C 4 -9 -6 -9 -10 -14 C -16 -9 -22 -9 -26 "
            "-12 C -30 -6 -34 2 -37 14 Z",
            "M -37 16 C -40 -50 40 -50 37 16 L 30 -4 L 25 0 L 19 -11 L 10 -3 L 4 -14 L -6 -3 L -13 -13 L -21 0 L -26 -8 L -31 2 "
            "Z",
            "M -37 30 C -42 -50 42 -50 37 30 C 36 8 30 -4 10 -20 C 0 -8 -20 -4 -29 0 C -32 10 -34 20 -37 30 Z",
            "M -37 30 C -42 -50 42 -50 37 30 C 36 10 28 -4 0 -22 C -28 -4 -36 10 -37 30 Z"};
        // The fringe moves only 0.55 as far as the face and narrows less, so it seems to wrap
        // around the whole head.
        to_.Save().Move(middle * 0.55f, 0).Zoom(0.82f + 0.18f * std::max(front, 0.f), 1);
        to_.Path(fringes[face_.style]).Stroke(Darker(hair, 0.6f), 2.4).Fill(Lighter(hair, 0.24f), Darker(hair, 0.1f)).Restore();
        to_.Path("M -22 -20 C -14 -30 2 -33 12 -29").Stroke(Lighter(hair, 0.55f).WithAlpha(0.6f), 3.6);
      }
      to_.Restore();
    }
    // Gear is painted after the Restore, since crown, horns and helmet reach beyond the ball to
    // which the face was cut.
    Gear(side, front, isHood, isHelmet);
  }

  void Ears(float side, float front) {
    for (int ear : {-1, 1}) {
      float seen, x = Round(side, front, 90.f * static_cast<float>(ear), seen);
      // Ears show only near the outline. With the head turned 45 degrees both stand at about 0.7
      // and are left out; they return toward 90 only if they come out past 0.8, which happens
      // again when the head is seen from behind.
      if (std::abs(x) > 0.8f) to_.Oval(x * 35, 9, 6, 7.5).Stroke(ink, line * 2).Fill(Lighter(skin_, 0.1f), Darker(skin_, 0.1f));
    }
  }

  void Gear(float side, float front, bool isHood, bool isHelmet) {
    // The values of `gear` exclude each other: 0 is a crown, 1 a band with a gem, 2 a helmet and 3
    // a hood. Another value leaves the head bare.
    if (face_.gear == 0) {
      to_.Save().Move(side * 3, -31).Turn(side * 4);
      to_.Path("M -20 6 L -24 -14 L -12 -6 L 0 -20 L 12 -6 L 24 -14 L 20 6 C 10 11 -10 11 -20 6 Z").Stroke(ink, line * 2);
      to_.Fill(goldLight, gold);
      to_.Circle(side * 14, 1, 3.6).Fill(Hue(face_.hue + 0.5f, 0.6f, 1)).Stroke(goldDark, 1).Restore();
    }
    if (face_.gear == 1 && front > -0.4f) {
      to_.Path("M -33 -12 C -18 -22 18 -22 33 -12").Stroke(ink, 7.5).Stroke(goldLight, gold, 4);
      to_.Save()
          .Move(side * 28, -19)
          .Path("M 0 -8 L 6 0 L 0 8 L -6 0 Z")
          .Stroke(ink, 4)
          .Fill(Hue(face_.hue + 0.5f, 0.6f, 1))
          .Restore();
    }
    if (isHelmet) {
      // The horns come before the helmet's shell, which hides their roots.
      for (int horn : {-1, 1}) {
        float seen, x = Round(side, front, 90.f * static_cast<float>(horn), seen);
        float way = std::copysign(std::max(std::abs(x), 0.6f), x);  // a horn that points at the viewer is short, not thin
        to_.Save().Move(x * 31, -18).Zoom(way, 1);
        to_.Path("M -4 -8 C 14 -8 22 -18 20 -32 C 32 -14 24 8 -4 9 Z").Stroke(ink, line * 2).Fill(ivory, Of(0xb39a70)).Restore();
      }
      to_.Path("M -37 -4 C -40 -50 40 -50 37 -4 C 22 -14 -22 -14 -37 -4 Z")
          .Stroke(ink, line * 2)
          .Fill(Of(0xe4ebf8), Of(0x7483a6));
      if (front > -0.3f)
        to_.Save()
            .Move(side * 20, 0)
            .Zoom(0.4f + 0.6f * std::max(front, 0.f), 1)
            .Path("M -5 -38 H 5 V -10 H -5 Z")
            .Fill(goldLight, gold)
            .Restore();
      to_.Path("M -36 -5 C -22 -15 22 -15 36 -5").Stroke(ink, 6.5).Stroke(goldLight, gold, 3.6);
    }
    // Paints only the rim. The hood itself is the ball of the head, which HeroHead has coloured
    // with the cloth.
    if (isHood && front > -0.45f) {
      to_.Save().Move(side * 17, 2).Zoom(0.5f + 0.5f * std::max(front, 0.f), 1);
      to_.Path("M -29 6 C -30 -28 30 -28 29 6 C 29 24 15 34 0 34 C -15 34 -29 24 -29 6 Z")
          .Stroke(ink, 7)
          .Stroke(Lighter(cloth_, 0.35f), cloth_, 4)
          .Restore();
    }
  }

  void PetHead(float side, float front) {
    for (int ear : {-1, 1}) {
      float seen, x = Round(side, front, 45.f * static_cast<float>(ear), seen);
      // One ear is drawn for both sides; the sign of `ear` mirrors it.
      to_.Save().Move(x * 37, -24).Zoom(static_cast<float>(ear) * (0.5f + 0.5f * std::abs(front)), 1);
      to_.Path("M 6 18 L 13 -26 L -17 -5 Z").Stroke(ink, line * 2).Fill(Lighter(skin_, 0.25f), skin_).Restore();
    }
    to_.Path("M -36 2 C -36 -40 36 -40 36 2 C 36 24 20 34 0 34 C -20 34 -36 24 -36 2 Z").Stroke(ink, line * 2);
    to_.Fill(Lighter(skin_, 0.2f), Darker(skin_, 0.3f));
    // From behind, ears and skull are all there is to see. The return stands before the Save, so
    // the drawing state stays balanced.
    if (front <= -0.3f) return;
    to_.Save().Clip();
    float seen, x = 30 * Round(side, front, 0, seen);
    // The muzzle keeps at least 0.4 of its width, even where `seen` drops below 0 on a head that
    // is turned away.
    to_.Save().Move(x, 16).Zoom(0.4f + 0.6f * std::max(seen, 0.f), 1);
    to_.Oval(0, 2, 19, 16).Fill(Of(0xffffff, 0.55f));
    to_.Path("M -6 -5 H 6 L 0 3 Z").Fill(ink);
    to_.Path("M -9 7 C -5 12 5 12 9 7").Stroke(ink, 2.8).Restore();
    for (int eye : {-1, 1}) {
      float wide, at = 29 * Round(side, front, 34.f * static_cast<float>(eye), wide);
      if (wide < 0.12f) continue;
      to_.Save().Move(at, -5).Zoom(0.35f + 0.65f * wide, 1);
      to_.Circle(0, 0, 8).Fill(Of(0xffffff));
      to_.Circle(-static_cast<float>(eye) * 1.4, 0.8, 4.8).Fill(ink).Restore();
    }
    to_.Restore();
  }

  void MonsterHead(float side, float front) {
    // Ears behind, then a broad skull with horns or a tuft, glowing eyes and tusks.
    for (int ear : {-1, 1}) {
      float seen, x = Round(side, front, 90.f * static_cast<float>(ear), seen);
      // An ear that points at the viewer keeps a width of 0.3 and its direction: 0.1 becomes 0.3,
      // and -0.1 becomes -0.3.
      float way = std::abs(x) < 0.3f ? 0.3f * (x < 0 ? -1.f : 1.f) : x;
      to_.Save().Move(x * 32, 0).Zoom(way * ears_, ears_);
      to_.Path("M -6 -10 C 10 -14 24 -22 34 -18 C 30 0 14 14 -6 12 Z")
          .Stroke(ink, line * 2)
          .Fill(Lighter(skin_, 0.1f), Darker(skin_, 0.2f));
      to_.Path("M 2 -5 C 12 -8 20 -13 26 -13 C 22 -2 12 6 2 6 Z").Fill(Of(0xc2655a, 0.6f)).Restore();
    }
    to_.Path("M -36 2 C -36 -40 36 -40 36 2 C 36 24 20 34 0 34 C -20 34 -36 24 -36 2 Z").Stroke(ink, line * 2);
    to_.Fill(Lighter(skin_, 0.2f), Darker(skin_, 0.22f));
    if (front > -0.3f) {
      to_.Save().Clip();
      float seen, x = 30 * Round(side, front, 0, seen);
      to_.Save().Move(x, 18).Zoom(0.4f + 0.6f * std::max(seen, 0.f), 1);
      to_.Path("M -17 -3 C -8 3 8 3 17 -3 C 14 11 -14 11 -17 -3 Z").Fill(Of(0x4a1f26)).Stroke(ink, 2.4);
      for (int tusk : {-1, 1})
        to_.Save().Move(tusk * 10, 3).Path("M -3.4 2 L 0 -11 L 3.4 2 Z").Fill(ivory).Stroke(ink, 1.4).Restore();
      to_.Path("M -3 -9 L -1.5 -6 M 3 -9 L 1.5 -6").Stroke(Darker(skin_, 0.5f), 2).Restore();
      Eyes(side, front, Of(0xffc83a), true);
      for (int brow : {-1, 1}) {
        // A single eye has no brows, as the two would stand at the places of the missing pair.
        if (oneEyed_) break;
        float wide, at = 29 * Round(side, front, 27.f * static_cast<float>(brow), wide);
        if (wide > 0.12f)
          to_.Save().Move(at, -4).Zoom(-brow * wide, 1).Path("M -9 -7 L 8 0").Stroke(Darker(skin_, 0.6f), 5).Restore();
      }
      to_.Restore();
    }
    // The crest is painted outside the clip, so it can rise above the skull. 0 gives a pair of
    // horns that lean apart, 1 a single horn half as large again, and 2 a tuft.
    if (crest_ == 0)
      for (int horn : {-1, 1}) {
        float seen, x = Round(side, front, 45.f * static_cast<float>(horn), seen);
        Horn(x * 26, -26, x * 28, 1);
      }
    else if (crest_ == 1)
      Horn(side * 14, -32, side * 16, 1.5f);
    else {
      to_.Save().Move(-side * 5, -30);
      to_.Path("M -12 4 L -16 -14 L -6 -6 L 0 -22 L 6 -6 L 16 -14 L 12 4 Z").Stroke(ink, line * 2);
      to_.Fill(Of(0xd8503a), Of(0x7a2430)).Restore();
    }
  }
  void Horn(float x, float y, float turn, float size) {
    to_.Save().Move(x, y).Turn(turn).Zoom(size, size);
    // The zoom would thicken the outline too, so its width is divided by the size. At 1.5, a
    // stroke of 3.47 comes out as the usual 5.2.
    to_.Path("M -7 3 C -5 -8 -2 -14 3 -22 C 6 -12 8 -4 7 3 Z").Stroke(ink, line * 2 / size).Fill(ivory, Of(0xa88d62)).Restore();
  }

  Painter& to_;
  const Look& look_;
  const Face& face_;
  const Pose& pose_;
  float sin_, cos_;
  bool isMonster_, isPet_, robe_, plate_;
  int crest_ = 0;  // a monster's horns, tuft or single horn
  bool oneEyed_ = false;
  // Scale of a monster's ears, drawn from the seed between 0.55 and 1.05.
  float ears_ = 1;
  Color skin_, cloth_, second_, metal_;
  Stance at_;
  std::vector<Part> parts_;
};
}  // namespace

// The figure's feet stand at the painter's current origin, so the caller places and scales it
// beforehand. The Puppet lives for this one call and keeps nothing for the next.
void DrawFigure(Painter& to, const Look& look, const Pose& pose, float degrees) { Puppet(to, look, pose, degrees).Draw(); }

// Shows the head and shoulders of the monster that belongs to the drawing's seed, in the default
// pose. The same seed feeds both the face and the monster's own features, so a portrait stays the
// same each time.
void DrawMonsterPortrait(Painter& to, float width, float height, const Drawing& self) {
  Look look{.kind = Look::Kind::Monster, .face = Face::From(self.seed), .seed = self.seed};
  constexpr float across = 104, turned = 25;  // units of the figure that are seen, and how far it looks aside
  float size = std::max(width, height);
  auto ground = Hue(look.face.hue + 0.06f, 0.45f, 0.45f);
  to.Save().Box(0, 0, width, height).Clip();
  to.Box(0, 0, width, height).Glow(Lighter(ground, 0.3f), Darker(ground, 0.65f), width / 2, height * 0.4, size * 0.7);
  // Read from the last step back: the figure is lowered by the height of its head, 125 units in
  // the default pose, so that the head lies at the origin; it is then scaled and set at the
  // middle, 62 percent of the way down. With a longer side of 208 the scale is 2, and 104 units
  // fill it.
  to.Move(width / 2, height * 0.62).Zoom(size / across, size / across).Move(0, Stance::Of({}).head.y);
  DrawFigure(to, look, {}, turned);
  to.Restore();
}
