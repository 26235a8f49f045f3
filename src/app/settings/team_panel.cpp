/*
 * Builds the lines from one localized text and moves their common root in each frame, so that
 * their distances stay the same. CreateTeamLabels and Step meet in isStart: it is set when the
 * list is rebuilt or has left the screen, and the next Step then puts the root back at the lower
 * edge. The counts of corner taps are independent of the scrolling.
 */
#include "app/settings/ids.h"
#include "commerce/payment/ids.h"
#include "core/common_define.h"
#include "core/localization.h"
#include "core/text.h"
#include "engine/clock.h"
#include "engine/screen.h"
#include "player/function_switches.h"
#include "staticdata/shared/function_ids.h"
#include "ui/images.h"
#include "ui/panel.h"

// The credits: lines that scroll up in an endless loop, faster while the panel is touched.
class UITeamPanel : public UIPanelCtrlBase {
 public:
  CHILD(SceneObject, teamLabelRoot);
  CHILD(Label, teamGo);  // the first line; the others are copies of it
  CHILD(UITextureCtrl, roleImage);
  static constexpr float SCROLL_SPEED = 100, LINE_HEIGHT = 45;

  void OnCreate() override {
    UIPanelCtrlBase::OnCreate();
    roleImage->SetTexture(CommonDefine::IMAGE_ID_JIESHAO);
    CreateTeamLabels();
  }
  void OnLocalize() { CreateTeamLabels(); }
  void _OnClose() override {
    UIPanelCtrlBase::_OnClose();
    clickA = clickB = clickC = 0;
  }
  void OnPress(bool pressed) { isPressing = pressed; }
  void Step() override {
    // A frame counts for at most 0.1 s, so a long stall moves the list by no more than 10 units,
    // or 30 while pressed, instead of skipping lines.
    constexpr float faster = 3, longestFrame = 0.1f;
    float half = Screen::Size().y / 2, below = teamGo->Owner().position.y;
    auto& y = teamLabelRoot->position.y;
    // Puts the first line at the lower edge: root plus below gives -half.
    if (isStart)
      y = -half - below;
    else
      y += SCROLL_SPEED * (isPressing ? faster : 1) * std::min(Clock::UnscaledDeltaTime(), longestFrame);
    // True once the last line is more than one line height above the upper edge. With half = 360,
    // below = 0 and 9 copies, the root runs from -360 to just over 360 + 45 * 10 = 810; the last
    // line is then at 810 - 405 = 405.
    isStart = y > half - below + LINE_HEIGHT * static_cast<float>(lines_.size() + 1);
  }

  // Tapping three corners in the right order (once, twice, three times) opens the shop for testers.
  void OnBtnLeftTopPress() { ++clickA; }
  // Counts only while clickA is exactly 1. A surplus tap on the first corner therefore spoils the
  // attempt until the panel is closed, which clears the counts.
  void OnBtnLeftDownPress() { clickB += clickA == 1; }
  void OnBtnRightDownPress() {
    clickC += clickB == 2;
    if (clickA != 1 || clickB != 2 || clickC != 3 || FunctionOpenMgr::CheckFunctionOffByGM(Functions::DirectRecharge)) return;
    clickA = clickB = clickC = 0;
    OpenPanel(UIPanelDefine::UITempRechargePanel);
  }

 private:
  void CreateTeamLabels() {
    // Removes the copies of the previous text first, since OnLocalize can call this again; the
    // first line is kept and reused.
    for (auto& line : lines_) Destroy(&line->Owner());
    lines_.clear();
    auto text = NorvikLocalization::Get("Production_Team_List");
    auto pieces = MUtils::Split(text, "|");
    teamGo->text = pieces[0];
    for (size_t i = 1; i < pieces.size(); ++i) {
      auto* line = teamGo->Owner().Clone(teamLabelRoot);
      line->name = Str("Line ", i);
      // The copy starts at the first line's position, so piece 2 is moved 2 * 45 = 90 down.
      line->position.y -= LINE_HEIGHT * static_cast<float>(i);
      lines_.emplace_back(line->Get<Label>())->text = pieces[i];
    }
    isStart = true;
  }
  std::vector<Handle<Label>> lines_;  // all lines except the first
  int clickA = 0, clickB = 0, clickC = 0;
  bool isPressing = false, isStart = true;
};
COMPONENT(UITeamPanel, UIPanelCtrlBase, OnLocalize, OnPress, OnBtnLeftTopPress, OnBtnLeftDownPress, OnBtnRightDownPress);
PANEL(UITeamPanel, UIPanelDefine::UITeamPanel);
