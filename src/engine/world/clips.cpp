/*
 * Builds the movements of all figures in code, as poses at certain times, and finds them by name.
 * MakeClips first describes the poses, then joins them into clips, deriving some poses from others
 * by With, breathe and mirrored. Clip::Find runs it once, at the first search, and hands out
 * pointers into the finished list. Times in a clip rise from 0 to its length, and each repeating
 * clip ends in the pose with which it begins, so that it starts again without a jump.
 */
#include <algorithm>

#include "engine/world/pose.h"

namespace {
// The stances that movements begin and end with.
// clang-format off
constexpr Pose rest{};
// Blows, hits and deaths start from this stance, so a fighter can pass from one to another without
// a jump. Changing it changes all those clips.
constexpr Pose guard{.rise = -3, .lean = 6, .twist = -14, .look = 10, .grip = 84,
    .rightArm = {-14, 34, 66}, .leftArm = {40, 10, 60}, .rightLeg = {-14, 10, 12}, .leftLeg = {16, 10, 10}};
// `pose` is a copy, so the pose that was passed in stays as it was.
constexpr Pose With(Pose pose, auto change) { change(pose); return pose; }

// Winds up for about a third of the time, hits quickly, holds the hit, then returns to guard. With
// a length of 0.8 the wind-up is complete at 0.256, the hit lands at 0.384 and is held until
// 0.528.
Clip Strike(std::string_view name, float length, Pose wind, Pose hit) {
  return {
      name, length, false, {{0, guard}, {length * 0.32f, wind}, {length * 0.48f, hit}, {length * 0.66f, hit}, {length, guard}}};
}

std::vector<Clip> MakeClips() {
  std::vector<Clip> all;
  // The same pose a little lower, with the head further down and the arms further out. `by` scales
  // all of it: guard with 1.3 sinks from -3 to -5.6.
  auto breathe = [](Pose pose, float by) {
    return With(pose,
                [by](Pose& p) { p.rise -= 2 * by;
p.nod += 3 * by;
p.rightArm.spread += 4 * by;
p.leftArm.spread += 4 * by; });
  };
  all.push_back({"DaiJi01", 1.8f, true, {{0, rest}, {0.9f, breathe(rest, 1)}, {1.8f, rest}}});
  all.push_back({"ZhanDouDaiJi01", 1.2f, true, {{0, guard}, {0.6f, breathe(guard, 1.3f)}, {1.2f, guard}}});
  Pose stride{.rise = 1, .lean = 12, .twist = 12, .grip = 80,
      .rightArm = {-38, 10, 50}, .leftArm = {42, 10, 60}, .rightLeg = {42, 4, 12}, .leftLeg = {-32, 4, 40}};
  Pose passing{.rise = -4, .lean = 12, .grip = 80,
      .rightArm = {0, 12, 55}, .leftArm = {0, 12, 55}, .rightLeg = {6, 4, 6}, .leftLeg = {24, 4, 70}};
  // Swaps the sides of a pose and turns the twist round. `look` isn't touched, and neither stride
  // nor passing sets it.
  auto mirrored = [](Pose p) {
    std::swap(p.rightArm, p.leftArm); std::swap(p.rightLeg, p.leftLeg); p.twist = -p.twist; return p;
  };
  // Two steps of 0.3 seconds, the second a mirror image of the first. The last stride equals the
  // first one, which closes the circle.
  all.push_back({"PaoBu01", 0.6f, true,
                 {{0, stride}, {0.15f, passing}, {0.3f, mirrored(stride)}, {0.45f, mirrored(passing)}, {0.6f, stride}}});

  Pose hurt{.rise = -4, .step = -6, .lean = -18, .nod = 16, .cheer = -1,
      .rightArm = {30, 45, 40}, .leftArm = {30, 45, 40}, .rightLeg = {14, 10, 20}, .leftLeg = {-10, 12, 20}};
  // Thrown back within 0.12 seconds, then a slower return over the other 0.28.
  all.push_back({"BeiJi01", 0.4f, false, {{0, guard}, {0.12f, hurt}, {0.4f, guard}}});

  Pose over{.rise = 4, .lean = -10, .twist = -34, .look = 24, .grip = 60,
      .rightArm = {190, -24, 20}, .leftArm = {50, 20, 50}, .rightLeg = {-22, 8, 16}, .leftLeg = {20, 8, 8}};
  Pose cut{.rise = -7, .step = 10, .lean = 26, .twist = 26, .look = -16, .grip = 60,
      .rightArm = {62, 4, 12}, .leftArm = {-30, 24, 40}, .rightLeg = {-34, 8, 10}, .leftLeg = {42, 8, 34}};
  Pose side{.rise = -2, .lean = 4, .twist = -55, .look = 44, .grip = 96,
      .rightArm = {40, 80, 30}, .leftArm = {60, 10, 60}, .rightLeg = {-20, 10, 14}, .leftLeg = {20, 10, 8}};
  Pose sweep{.rise = -6, .step = 8, .lean = 14, .twist = 60, .look = -44, .grip = 30,
      .rightArm = {84, 10, 8}, .leftArm = {-20, 40, 30}, .rightLeg = {-30, 8, 10}, .leftLeg = {36, 8, 30}};
  Pose drawn{.rise = -3, .lean = 2, .twist = -30, .look = 26, .grip = 80,
      .rightArm = {60, 30, 110}, .leftArm = {96, 0, 0}, .rightLeg = {-16, 10, 10}, .leftLeg = {18, 10, 10}};
  Pose thrust{.rise = -6, .step = 12, .lean = 20, .twist = 30, .look = -20, .grip = 4,
      .rightArm = {92, 0, 0}, .leftArm = {-40, 20, 50}, .rightLeg = {-36, 8, 8}, .leftLeg = {44, 8, 36}};
  Pose raised{.rise = 6, .lean = -8, .nod = -10, .grip = 10,
      .rightArm = {165, -38, 8}, .leftArm = {150, -45, 20}, .rightLeg = {-8, 10, 4}, .leftLeg = {8, 10, 4}};
  Pose cast{.rise = -4, .step = 4, .lean = 16, .grip = 40,
      .rightArm = {100, 8, 6}, .leftArm = {100, 10, 6}, .rightLeg = {-24, 10, 10}, .leftLeg = {28, 10, 22}};
  // Each row gives one movement two names. The references point to the local poses above, which
  // outlive the table, and Strike takes copies.
  const struct {
    const char *one, *two;
    float length;
    const Pose &wind, &hit;
  } strikes[] = {{"GongJi01", "GongJi01_PVP", 0.8f, over, cut},     {"GongJi02", "GongJi02_PVP", 0.8f, side, sweep},
                 {"GongJi03", "GongJi03_PVP", 0.9f, drawn, thrust}, {"JiNeng01", "JiNeng01_PVP", 1.3f, raised, cast},
                 {"JiNeng02", "JiNeng02_PVP", 1.2f, raised, cut},   {"JiNeng03", "JiNeng03_PVP", 1.2f, side, cast},
                 {"JiNeng04", "JiNeng01_Shen", 1.4f, raised, sweep}};
  for (auto& s : strikes) {
all.push_back(Strike(s.one, s.length, s.wind, s.hit));
all.push_back(Strike(s.two, s.length, s.wind, s.hit));
}
  // Archers aim, let go, and take the next arrow.
  Pose aim{.rise = -3, .lean = -2, .twist = 8, .cheer = 0,
      .rightArm = {66, 30, 92}, .leftArm = {92, 0, 0}, .rightLeg = {-18, 10, 10}, .leftLeg = {20, 10, 10}};
  // The same draw just after the arrow has left: the right hand springs back while the left arm
  // hardly moves.
  Pose loosed{.rise = -3, .lean = -4, .twist = 8,
      .rightArm = {40, 50, 130}, .leftArm = {88, 0, 4}, .rightLeg = {-18, 10, 10}, .leftLeg = {20, 10, 10}};
  // These share their names with the common strikes and differ by the last value, forArchers,
  // which Clip::Find compares. The aim is held from 0.22 to 0.4, and the shot takes only 0.05
  // seconds.
  for (auto* name : {"GongJi01", "GongJi02", "GongJi03", "GongJi01_PVP", "GongJi02_PVP", "GongJi03_PVP"})
    all.push_back({name, 0.8f, false, {{0, guard}, {0.22f, aim}, {0.4f, aim}, {0.45f, loosed}, {0.6f, loosed}, {0.8f, guard}}, true});
  // Holds the wind-up of the JiNeng strikes for as long as it is played, rising and sinking
  // between 6 and 2.
  all.push_back({"JiNeng01_XuLi_PVP", 0.8f, true, {{0, raised}, {0.4f, breathe(raised, 2)}, {0.8f, raised}}});

  Pose curled{.rise = 40, .lean = 40, .nod = 20,
      .rightArm = {60, 20, 80}, .leftArm = {60, 20, 80}, .rightLeg = {70, 6, 90}, .leftLeg = {70, 6, 90}};
  Pose crouched{.rise = -16, .lean = 28, .nod = 10,
      .rightArm = {30, 30, 40}, .leftArm = {30, 30, 40}, .rightLeg = {50, 12, 90}, .leftLeg = {50, 12, 90}};
  Pose hurray{.rise = 14, .lean = -6, .nod = -12, .grip = 10, .cheer = 1,
      .rightArm = {165, -42, 6}, .leftArm = {160, -46, 16}, .rightLeg = {10, 14, 30}, .leftLeg = {-10, 14, 30}};
  // Drops from a height of 40 into a crouch, holds it, jumps up cheering and ends in rest, with
  // which DaiJi01 begins.
  all.push_back({"ChuSheng01", 1.6f, false,
                 {{0, curled}, {0.35f, crouched}, {0.6f, crouched}, {0.95f, hurray}, {1.2f, hurray}, {1.6f, rest}}});
  all.push_back({"TiaoYue01", 0.8f, false, {{0, crouched}, {0.35f, curled}, {0.7f, crouched}, {0.8f, guard}}});
  // The cheer between two jumps, with the body down from 14 to -4 and both legs alike.
  auto landed = With(hurray, [](Pose& p) { p.rise = -4;
p.rightLeg = p.leftLeg = {4, 10, 10}; });
  all.push_back({"ShengLi01", 1.0f, true, {{0, landed}, {0.4f, hurray}, {0.9f, landed}, {1.0f, landed}}});
  Pose beaten{.rise = -22, .lean = 34, .nod = 26, .grip = 60, .cheer = -1,
      .rightArm = {34, 8, 10}, .leftArm = {34, 8, 10}, .rightLeg = {82, 8, 120}, .leftLeg = {20, 8, 100}};
  all.push_back({"ShiBai01", 2, true, {{0, beaten}, {1, breathe(beaten, 1)}, {2, beaten}}});
  Pose down{.rise = -42, .fall = 88, .cheer = -1,
      .rightArm = {20, 60, 10}, .leftArm = {20, 60, 10}, .rightLeg = {6, 14, 10}, .leftLeg = {-4, 14, 20}};
  // The last two poses are equal, so the body lies still from 0.6 on. The clip doesn't repeat, and
  // Animation leaves the figure in this pose.
  all.push_back({"SiWang01", 1, false, {{0, guard}, {0.2f, hurt}, {0.6f, down}, {1, down}}});
  // Like beaten but 4 lower, a stop on the way down before the fall.
  auto knees = With(beaten, [](Pose& p) { p.rise = -26; });
  all.push_back({"SiWang02", 1.3f, false, {{0, guard}, {0.4f, knees}, {0.7f, knees}, {1.1f, down}, {1.3f, down}}});
  return all;
}
// clang-format on
}  // namespace

const Clip* Clip::Find(std::string_view name, bool forArchers) {
  // The list never changes after it is made, so the pointers that this returns, which Animation
  // keeps in its States, stay valid.
  static const auto clips = MakeClips();
  auto find = [&](bool archers) {
    auto found = std::ranges::find_if(clips, [&](auto& clip) { return clip.name == name && clip.forArchers == archers; });
    return found == clips.end() ? nullptr : &*found;
  };
  // An archer gets the archers' clip if there is one, otherwise the common one: "GongJi03" lasts
  // 0.8 seconds for an archer and 0.9 for others, while "JiNeng02" is the same for both. Null
  // means that neither exists.
  auto* own = forArchers ? find(true) : nullptr;
  return own ? own : find(false);
}
