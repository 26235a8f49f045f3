/*
 * Plays models whose movements lie on one baked time line, and moves the things mounted on them.
 * Both components read their texts in OnCreate. changeAnimation picks a part of the line, passes
 * the name to MountData and fills block_; Step then freezes, blends or ends the animation by
 * changing block_, and PoseAt turns it into the pose that the Figure gets.
 */
#include "show/baked_animation.h"

#include <boost/algorithm/string/predicate.hpp>

#include "core/text.h"
#include "engine/assets/assets.h"
#include "engine/clock.h"
#include "engine/scene_object.h"
#include "engine/world/figure.h"

COMPONENT(MountData, Component);
COMPONENT(BaseAnimation, Component);

static std::string TextOf(const std::string& name) { return Assets::Read("AnimationData/" + name + ".txt").value_or(""); }

// "(0,92,10)"
static std::vector<float> Numbers(std::string_view vector) {
  std::vector<float> numbers;
  if (vector.size() < 2) return numbers;
  for (auto part : MUtils::Split(vector.substr(1, vector.size() - 2), ","))
    numbers.push_back(MUtils::Parse<float>(part).value_or(0));
  return numbers;
}
void MountData::OnCreate() {
  for (size_t i = 0; i < mountTexts.size(); ++i) {
    auto point = Str("mountPoint", i);
    auto* made = Owner().Child(point);  // the model may have hung something there already
    mountPoints_.emplace_back(made ? made : SceneObject::Create(point, &Owner()));
    auto text = TextOf(mountTexts[i]);
    if (text.empty()) Log::Error("there is no track " + mountTexts[i]);
    for (auto line : MUtils::Split(text, "\n")) {
      auto fields = MUtils::Split(MUtils::Trim(line), ":");
      if (fields.size() < 5) continue;
      auto at = Numbers(fields[2]), turn = Numbers(fields[3]), size = Numbers(fields[4]);
      if (at.size() < 3 || turn.size() < 4 || size.size() < 3) {
        Log::Error(Str(mountTexts[i], ": not a place: ", line));
        continue;
      }
      // The order of the lines is the order of the frames; Step doesn't read time. The text gives
      // a rotation as x, y, z, w, while glm::quat takes w first.
      tracks_[Str(i, fields[0])].push_back({.animationName = std::string(fields[0]),
                                            .time = MUtils::Parse<float>(fields[1]).value_or(0),
                                            .pos = {at[0], at[1], at[2]},
                                            .r = glm::quat(turn[3], turn[0], turn[1], turn[2]),
                                            .scale = {size[0], size[1], size[2]}});
    }
  }
}
void MountData::setNowAnimation(const std::string& name) {
  constexpr float firstFrames = 7 / 120.f;
  nowAnimation_ = name;
  // Starts 1.75 frames below zero. Step takes negative times as frame 0, so the first place is
  // held a little longer.
  time_ = -firstFrames;
}
void MountData::Step() {
  constexpr float framesPerSecond = 30;
  if (nowAnimation_.empty()) return;
  time_ += Clock::DeltaTime();
  auto frame = static_cast<size_t>(std::max(time_ * framesPerSecond, 0.f));
  for (size_t i = 0; i < mountPoints_.size(); ++i) {
    auto track = tracks_.find(Str(i, nowAnimation_));
    if (track == tracks_.end() || !mountPoints_[i]) continue;
    // Wraps round: at 1.5 seconds, which is frame 45, a track of 40 places shows number 5.
    auto& now = track->second[frame % track->second.size()];
    mountPoints_[i]->position = now.pos;
    mountPoints_[i]->rotation = now.r;
    mountPoints_[i]->scale = now.scale;
  }
}

void BaseAnimation::OnCreate() {
  render_ = Owner().GetBelow<Figure>();
  auto text = TextOf(animationFileName + "AnimationData");
  for (auto line : MUtils::Split(text, "\n")) {
    auto fields = MUtils::Split(line, "|");
    if (fields.size() < 4) continue;
    auto start = MUtils::Parse<float>(fields[1]), end = MUtils::Parse<float>(fields[2]);
    auto loops = MUtils::Trim(fields[3]);
    bool isTrue = boost::iequals(loops, "true");
    // A bad line ends the reading: the animations above it remain, those below are missing.
    if (!start || !end || !(isTrue || boost::iequals(loops, "false")))
      return Log::Error(Str(animationFileName, ": not an animation: ", line));
    dic_[std::string(fields[0])] = {*start, *end, isTrue};
  }
}
float BaseAnimation::AnimLength(const std::string& clipName) const {
  auto data = dic_.find(clipName);
  return data == dic_.end() ? 0 : data->second.endNum - data->second.startNum;
}
void BaseAnimation::changeAnimation(const std::string& animationName, float off, bool needBlend) {
  if (mountdata) mountdata->setNowAnimation(animationName);
  auto found = dic_.find(animationName);
  if (found == dic_.end()) return;
  auto& data = found->second;
  timer_ = 0;
  isFrezz_ = false;
  maxTime_ = data.endNum - data.startNum;
  isLoop = data.isLoop;
  // Must come before the new part is written below, or the blend would go from the new animation
  // to itself.
  if (needBlend) {
    block_._OldAnimStart = block_._AnimStart;
    block_._OldAnimEnd = block_._AnimEnd;
    block_._OldAnimOff = block_._AnimOff;
    block_._Blend = 0;
    isBlend_ = true;
  }
  block_._AnimStart = data.startNum;
  block_._AnimEnd = data.endNum;
  // Makes game time plus _AnimOff equal to off now. At game time 100 with off 0 it is -100, so at
  // 101.5 and speed 1 the animation is 1.5 seconds in.
  block_._AnimOff = off - static_cast<float>(Clock::GameTime());
  block_._Pause = 0;
}
void BaseAnimation::changeSpeed(float speed) {
  auto now = static_cast<float>(Clock::GameTime());
  // Keeps the present place: at time 10 with _AnimOff -8 and speed 1 it is 2; speed 2 gives -9,
  // and (10 - 9) * 2 is 2 again.
  if (speed > 0) block_._AnimOff = (now + block_._AnimOff) * block_._Speed / speed - now;
  block_._Speed = speed;
}
void BaseAnimation::Step() {
  constexpr float blendSpeed = 0.8f;
  float passed = Clock::DeltaTime();
  // The offset falls as fast as game time rises, so their sum stands still.
  if (isFrezz_) block_._AnimOff -= passed;
  if (isBlend_) {
    block_._Blend = std::min(block_._Blend + passed * blendSpeed, 1.f);
    isBlend_ = block_._Blend < 1;
  }
  timer_ += passed;
  if (timer_ > maxTime_ && !isLoop) block_._Pause = 1;
  // Before the first animation both are 0, and PoseAt divides by the length between them.
  if (!render_ || block_._AnimEnd <= block_._AnimStart) return;
  auto pose = PoseAt(block_._AnimStart, block_._AnimEnd, block_._AnimOff);
  if (block_._Blend < 1) pose = Mix(PoseAt(block_._OldAnimStart, block_._OldAnimEnd, block_._OldAnimOff), pose, block_._Blend);
  render_->pose = pose;
}
// Does a shader's work: returns the pose at this moment, on the part of the time line between start and end.
Pose BaseAnimation::PoseAt(float start, float end, float off) const {
  // The start serves as the key, so two animations of a table must not share one.
  auto baked = std::ranges::find_if(dic_, [start](auto& entry) { return entry.second.startNum == start; });
  auto* clip = baked == dic_.end() ? nullptr : Clip::Find(baked->first, render_->IsArcher());
  if (!clip) return render_->pose;
  float length = end - start, at = (static_cast<float>(Clock::GameTime()) + off) * block_._Speed;
  bool holds = !baked->second.isLoop && (block_._Pause == 1 || at >= length);
  // The part in the table and the clip may differ in length: 0.5 of 2 seconds is shown as 0.25 of
  // a clip of 1 second.
  return clip->At((holds ? length : std::fmod(std::max(at, 0.f), length)) * clip->length / length);
}
