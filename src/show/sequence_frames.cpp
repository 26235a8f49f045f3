/*
 * Plays a sheet of frames on a Picture by moving the part of the texture that it shows. OnStart()
 * builds the frames if CanBuildFrames() allows it and sets the pace; Step() then lets
 * UpdatePreviewFrame() choose the index and writes that frame's share of the sheet. newTexList_
 * has the same indexes as frameList_, with empty slots for frames left out. After SetSheet() the
 * picture isn't updated until BuildFrames() has run again.
 */
#include "show/sequence_frames.h"

#include "engine/clock.h"
#include "engine/ui/pictures.h"

COMPONENT(SequenceFrameDivide, Component, RefreshNewList, ReverseFrames);

void SequenceFrameDivide::SetSheet(const std::string& name, int columns, int rows) {
  texture = name;
  width = columns;
  height = rows;
  canUpdate_ = false;
  isDirty_ = true;
}
void SequenceFrameDivide::SetPlayDuration(float seconds) {
  playDuration = seconds;
  UpdateFrameDuration();
}
bool SequenceFrameDivide::CanBuildFrames() const {
  constexpr int most = 100;
  return width >= 1 && width <= most && height >= 1 && height <= most && !texture.empty() && isDirty_;
}
void SequenceFrameDivide::BuildFrames() {
  isDirty_ = false;
  frameList_.clear();
  sheet_ = Pictures::NaturalSize("textures", texture);
  // Rows are cut from the bottom up. Whole-number division drops the rest: 100 pixels in 3 columns
  // give frames of 33.
  for (int row = 0; row < height; ++row)
    for (int column = 0; column < width; ++column)
      frameList_.push_back({column * sheet_.x / width, row * sheet_.y / height, sheet_.x / width, sheet_.y / height});
  RefreshNewList();
  canUpdate_ = true;
}
void SequenceFrameDivide::ReverseFrames() {
  if (frameList_.empty()) return;
  // Each pass moves one row behind all that follow it. Rows 0 1 2 become 0 2 1, then 2 1 0; the
  // order within a row stays.
  for (int row = height - 2; row >= 0; --row) {
    auto from = frameList_.begin() + row * width;
    std::rotate(from, from + width, frameList_.end());
  }
  RefreshNewList();
}
void SequenceFrameDivide::RefreshNewList() {
  newTexList_.assign(frameList_.begin(), frameList_.end());
  avaiableFrameCount_ = static_cast<int>(newTexList_.size());
}
void SequenceFrameDivide::SwitchFrame(int index) {
  auto& slot = newTexList_.at(static_cast<size_t>(index));
  if (slot)
    slot.reset();
  else
    slot = frameList_[static_cast<size_t>(index)];
  avaiableFrameCount_ += slot ? 1 : -1;
  UpdateFrameDuration();
}
void SequenceFrameDivide::UpdateFrameDuration() {
  frameTime_ = avaiableFrameCount_ > 0 ? playDuration / static_cast<float>(avaiableFrameCount_) : 1;
  lastFrameTime_ = Clock::RealTime();
  frameIndex_ = 0;
}
bool SequenceFrameDivide::UpdatePreviewFrame() {
  if (newTexList_.empty()) return canUpdate_ = false;
  auto now = Clock::RealTime();
  auto count = newTexList_.size();
  auto index = static_cast<size_t>(frameIndex_) % count;
  if (newTexList_[index] && now - lastFrameTime_ < frameTime_) return true;
  lastFrameTime_ = now;
  // Looks at each slot once, the current one last, so a single remaining frame is found again.
  for (size_t steps = 0; steps < count; ++steps) {
    index = (index + 1) % count;
    frameIndex_ = static_cast<int>(index);
    if (newTexList_[index]) return true;
  }
  return false;
}

void SequenceFrameDivide::OnStart() {
  if (!CanBuildFrames()) return;
  BuildFrames();
  UpdateFrameDuration();
}
void SequenceFrameDivide::Step() {
  auto* picture = Owner().Get<Picture>();
  if (!canUpdate_ || !picture || !UpdatePreviewFrame()) return;
  auto& now = *newTexList_[static_cast<size_t>(frameIndex_)];
  glm::vec2 whole(sheet_);
  picture->pictureName = texture;
  // Frames count from the bottom, part from the top: in a sheet 100 high, the lower of two rows
  // starts at (100 - 0 - 50) / 100 = 0.5.
  picture->part = {static_cast<float>(now.x) / whole.x, static_cast<float>(sheet_.y - now.y - now.height) / whole.y,
                   static_cast<float>(now.width) / whole.x, static_cast<float>(now.height) / whole.y};
}
