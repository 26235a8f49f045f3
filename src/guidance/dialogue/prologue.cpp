// The prologue: the story so far, a voice in the dark, the player's eyes open in a palace, and the first fight begins.
#include "battle/actor/hero.h"
#include "battle/hud/battle_panel.h"
#include "battle/level/level_manager_battle.h"
#include "battle/level/tower.h"
#include "core/localization.h"
#include "engine/clock.h"
#include "guidance/dialogue/blur.h"
#include "guidance/dialogue/dialogue_logic.h"
#include "guidance/dialogue/ids.h"
#include "guidance/guide/beginners_guide.h"
#include "ui/panel.h"
#include "ui/text_effects.h"

// A screen that plays dialogues one after another and calls a function after each.
class ScenePanel : public UIPanelCtrlBase {
 protected:
  template <class T>
  void Play(int dialogID, void (T::*next)()) {
    DialogueLogic::PlayDialog(dialogID, false, Bound(this, [this, next] { (static_cast<T*>(this)->*next)(); }));
  }
};

// Types a story letter by letter. Opened with the text, and with true to fade the background in first. The first tap completes
// the text, the second continues to the next scene.
class StorytellingPanel : public UIPanelCtrlBase {
 public:
  CHILD(TypewriterEffectEx, labelText);
  CHILD(Widget, bgTweener);
  CHILD(SceneObject, closeTip);
  SETTING(float, fadeTime, 1.2f);

  void _OnOpen(const Args& args) override {
    text_ = args.Get<std::string>(0);
    labelText->Owner().SetActive(false);
    closeTip->SetActive(false);
    isBgTweenFinished_ = false;
    if (args.Get<bool>(1))
      fading_ = FadeIn();
    else
      OnBgTweenerFinished();
  }
  void _OnClose() override {}
  void OnClick() {
    if (!isBgTweenFinished_) return;
    if (labelText->isActive()) return labelText->Finish();
    if (BeginnersGuideLogic::IsBeginnersGuideFinished()) return Log::Info("StoryTellingPanel.OnClick: unhandled");
    ClosePanel();
    OpenPanel(UIPanelDefine::WakeUpInPalacePanel);
    BeginnersGuideLogic::ProcessEvent(EmGuideEvent::GamePrologueFinished, 0);
  }
  void CloseClick() override { OnClick(); }

 private:
  Routine FadeIn() {
    for (float time = 0; time < fadeTime; time += Clock::DeltaTime()) {
      bgTweener->SetAlpha(time / fadeTime);
      co_await NextFrame();
    }
    OnBgTweenerFinished();
  }
  void OnBgTweenerFinished() {
    bgTweener->SetAlpha(1);
    closeTip->SetActive(true);
    labelText->Owner().SetActive(true);
    labelText->Type(text_);
    isBgTweenFinished_ = true;
  }
  std::string text_;
  bool isBgTweenFinished_ = false;
  Routine fading_;
};
COMPONENT(StorytellingPanel, UIPanelCtrlBase, OnClick);
PANEL(StorytellingPanel, UIPanelDefine::StorytellingPanel);

class WakeUpInPalacePanel : public ScenePanel {
 public:
  SETTING(int, blackScreenDlgId, 0);
  SETTING(int, wakeUpDlgId, 0);
  SETTING(float, openEyeTime, 1.8f);
  CHILD(Sprite, upperLid);
  CHILD(Sprite, lowerLid);
  CHILD(BlurOptimizedMore, veil);

  void _OnOpen(const Args&) override {
    LookOut(0);
    veil->SetBlur(1);
    Play(blackScreenDlgId, &WakeUpInPalacePanel::OnBlackScreenDlgPlayEnd);
  }
  void CloseClick() override {}

 private:
  void OnBlackScreenDlgPlayEnd() { opening_ = OpenEyes(); }
  // The eyes open a little, close again a little and then open fully.
  Routine OpenEyes() {
    constexpr float most = 0.04f;
    for (float time = 0; time < openEyeTime; time += std::min(Clock::DeltaTime(), most)) {
      float share = time / openEyeTime;
      LookOut(share < 0.35f ? share : share < 0.5f ? 0.7f - share : (share - 0.3f) / 0.7f);
      co_await NextFrame();
    }
    LookOut(1);
    veil->PlayBlurAnimation(Bound(this, [this] { OnCameraBlurFinished(); }));
  }
  void OnCameraBlurFinished() { Play(wakeUpDlgId, &WakeUpInPalacePanel::OnWakeUpDlgPlayEnd); }
  void OnWakeUpDlgPlayEnd() {
    ClosePanel();
    BeginnersGuideLogic::EnterNewbeWave();
  }
  void LookOut(float open) {
    float from = static_cast<float>(upperLid->height) / 2 + open * Screen::Size().y / 2;
    upperLid->Owner().position.y = from;
    lowerLid->Owner().position.y = -from;
  }
  Routine opening_;
};
COMPONENT(WakeUpInPalacePanel, UIPanelCtrlBase);
PANEL(WakeUpInPalacePanel, UIPanelDefine::WakeUpInPalacePanel);

// A dialogue, a hero who steps forward, a second dialogue, and then the fight begins.
class PrologueDuelPanel : public ScenePanel {
 public:
  SETTING(int, beforeFightDlgId, 0);
  SETTING(int, heroDlgId, 0);
  SETTING(float, heroMoveDuration, 2);
  SETTING(std::vector<float>, heroMovePos, {0, 0, 0});

  void _OnOpen(const Args&) override { Play(beforeFightDlgId, &PrologueDuelPanel::OnBeforeFightDlgPlayEnd); }
  void _OnClose() override {}
  void CloseClick() override {}
  void OnHeroMoveEnd() { Play(heroDlgId, &PrologueDuelPanel::OnHeroDialogPlayEnd); }

 private:
  void OnBeforeFightDlgPlayEnd() {
    auto& posts = LevelManagerBattle::towerCtrlList;
    auto post = std::ranges::find_if(posts, [](auto& tower) { return tower && tower->myHero; });
    if (post != posts.end() && heroMovePos.size() == 3) {
      auto& hero = *(*post)->myHero;
      hero.SetAssemblePos({heroMovePos[0], heroMovePos[1], heroMovePos[2]}, true);
      Log::Info(Str("found hero: ", hero.actorInfo.myId, " ", hero.Owner().name));
    }
    CallLater(&PrologueDuelPanel::OnHeroMoveEnd, heroMoveDuration);
  }
  void OnHeroDialogPlayEnd() {
    ClosePanel();
    if (!UIBattlePanel::instance) return;
    UIBattlePanel::instance->Owner().SetActive(true);
    LevelManagerBattle::instance->AutoStartBattale();
  }
};
COMPONENT(PrologueDuelPanel, UIPanelCtrlBase);
PANEL(PrologueDuelPanel, UIPanelDefine::PrologueDuelPanel);
