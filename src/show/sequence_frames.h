#pragma once
#include "engine/ui/widgets.h"

// Cuts a picture into frames of one size, and shows them one after another on the Picture of its object. Frames can be left out.
class SequenceFrameDivide : public Component {
 public:
  struct Frame {
    int x = 0, y = 0;  // of its lower left corner, from that of the sheet
    int width = 0, height = 0;
    bool operator==(const Frame&) const = default;
  };
  SETTING(std::string, texture, "");
  SETTING(int, width, 1);           // columns
  SETTING(int, height, 1);          // rows
  SETTING(float, playDuration, 2);  // seconds, for all frames that aren't left out

  void SetSheet(const std::string& name, int columns, int rows);
  void SetPlayDuration(float seconds);
  bool CanBuildFrames() const;
  void BuildFrames();
  void ReverseFrames();   // the upper rows come first
  void RefreshNewList();  // all frames are shown again
  void SwitchFrame(int index);
  bool UpdatePreviewFrame();  // false: there is nothing to show
  const std::vector<Frame>& frameList() const { return frameList_; }
  int frameIndex() const { return frameIndex_; }

  void OnStart() override;
  void Step() override;

 private:
  void UpdateFrameDuration();
  std::vector<Frame> frameList_;
  std::vector<std::optional<Frame>> newTexList_;
  glm::ivec2 sheet_{0};
  int avaiableFrameCount_ = 0, frameIndex_ = 0;
  float frameTime_ = 0;
  double lastFrameTime_ = 0;
  bool canUpdate_ = false, isDirty_ = true;
};
