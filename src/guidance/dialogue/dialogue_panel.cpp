// The screen that shows dialogues. Each kind of line has its own view.
#include <regex>

#include "city/scene_ui_panel.h"
#include "core/localization.h"
#include "core/players_words.h"
#include "engine/clock.h"
#include "engine/utf8.h"
#include "guidance/dialogue/dialogue_logic.h"
#include "guidance/guide/beginners_guide.h"
#include "player/role_data_center.h"
#include "pve/elite/elite_copy_panel.h"
#include "scene/game_state.h"
#include "ui/ids.h"
#include "ui/images.h"
#include "ui/panel.h"
#include "ui/text_effects.h"

using NorvikLocalization::Get;

// Replaces [a] and similar marks by the player's name, in green.
static std::string RegexReplaceText(const std::string& text, std::string name = RoleDataCenter::Info().name) {
  static const std::regex place(R"(\[\w\])");
  std::erase_if(name, [](char c) { return c == '[' || c == ']'; });  // brackets in the name would be read as markup
  return std::regex_replace(text, place, "[0eed00]" + std::regex_replace(name, std::regex(R"(\$)"), "$$$$") + "[-]");
}

// The player's name, cut after four letters, for the small name plate.
static std::string ShortName() {
  constexpr int most = 4;
  std::string whole = RoleDataCenter::Info().name, name;
  std::string_view rest = whole;
  for (int letters = 0; !rest.empty(); ++letters) {
    if (letters == most) return name + "...";
    AppendLetter(name, NextLetter(rest));
  }
  return name;
}

// The first tap completes the text at once, the second shows the next line.
class DialogueView : public Component {
 public:
  CHILD(TypewriterEffectEx, words);
  virtual void Show(const DialogueTemplateVO& line) { words->Type(RegexReplaceText(Get(line.textID))); }
  virtual void OnClick() {
    if (words->isActive())
      words->Finish();
    else
      DialogueLogic::GoOn();
  }
};
COMPONENT(DialogueView, Component, OnClick);

// A person speaks. The player may have to choose an answer.
class DialogueShowCtrl : public DialogueView {
 public:
  CHILD(Label, labelSpeakNameL);
  CHILD(SceneObject, portrait);
  CHILD(UIImageCtrl, speakerImageCtrl);
  CHILDREN(SceneObject, choices, 3);
  CHILDREN(Label, answers, 3);
  CHILD(SceneObject, goOnMark);

  void Show(const DialogueTemplateVO& line) override {
    enum { player = 0, nobody = 1 };
    bool isSeen = line.speakerPhotoID != nobody;
    portrait->SetActive(isSeen);
    if (isSeen) speakerImageCtrl->SetImage(line.speakerPhotoID == player ? RoleDataCenter::Info().image : line.speakerPhotoID);
    labelSpeakNameL->Owner().SetActive(isSeen);
    bool isUnnamed = line.speakerPhotoID == player && line.speakerNameID.empty();
    labelSpeakNameL->SetText(isUnnamed ? MUtils::Literal(ShortName()) : RegexReplaceText(Get(line.speakerNameID), ShortName()));
    std::pair<int, const std::string&> offered[] = {
        {line.choiceA, line.choiceATextID}, {line.choiceB, line.choiceBTextID}, {line.choiceC, line.choiceCTextID}};
    mustChoose_ = false;
    for (size_t i = 0; i < choices.size(); ++i) {
      auto& [choice, text] = offered[i];
      choices[i]->SetActive(choice > 0);
      answers[i]->SetText(Get(text.empty() ? "Dialogue_Answer" : text));
      mustChoose_ |= choice > 0;
    }
    goOnMark->SetActive(!mustChoose_);
    DialogueView::Show(line);
  }
  void OnClick() override {
    if (words->isActive() || !mustChoose_) DialogueView::OnClick();
  }
  void DealWithChoice(int answer) { DialogueLogic::Choose(answer); }

 private:
  bool mustChoose_ = false;
};
COMPONENT(DialogueShowCtrl, DialogueView, DealWithChoice);

// A story that covers the whole screen. Two curtains close before it and open after it.
class DialogueStorytellingCtrl : public DialogueView {
 public:
  CHILD(Sprite, blackBg);
  CHILD(SceneObject, tweenUp);
  CHILD(SceneObject, tweenDown);
  CHILD(SceneObject, closeTip);

  void Show(const DialogueTemplateVO& line) override {
    text_ = RegexReplaceText(Get(line.textID));
    words->SetText("");
    closeTip->SetActive(false);
    closing_ = true;
    if (closed_ >= 1) Write();
  }
  void OnClick() override {
    if (!closing_ || closed_ < 1) return;
    if (words->isActive()) return words->Finish();
    if (auto line = DialogueLogic::CurrentLine(); line) closing_ = false;
    closeTip->SetActive(false);
    words->SetText("");
  }
  void Step() override {
    constexpr float seconds = 0.5f;
    float before = closed_;
    closed_ = std::clamp(closed_ + (closing_ ? 1 : -1) * Clock::UnscaledDeltaTime() / seconds, 0.f, 1.f);
    float open = 1 - closed_, height = Screen::Size().y / 2;
    tweenUp->position.y = height + open * height;
    tweenDown->position.y = -height - open * height;
    blackBg->SetAlpha(0.85f * closed_);
    if (closing_ && before < 1 && closed_ >= 1) Write();
    if (!closing_ && before > 0 && closed_ <= 0) DialogueLogic::GoOn();
  }
  // Hides the names of the city's buildings, which would show through.
  void OnEnabled() override { ShowBuildingNames(false); }
  void OnDisabled() override {
    closed_ = 0;
    ShowBuildingNames(true);
  }

 private:
  static void ShowBuildingNames(bool show) {
    if (Main::IsInCity() && SceneUIPanel::instance) SceneUIPanel::instance->Owner().SetActive(show);
  }
  void Write() {
    words->Type(text_);
    closeTip->SetActive(true);
  }
  std::string text_;
  float closed_ = 0;
  bool closing_ = true;
};
COMPONENT(DialogueStorytellingCtrl, DialogueView);

// Whether the current line belongs to the guide's current step. Then the guide ends it.
static bool IsGuides() {
  auto step = BeginnersGuideLogic::GetCurGuideTemplate();
  return step && DialogueLogic::IsPlaying(step->GuideText);
}

// A speech bubble at the side while the game goes on. The guide closes its own bubbles, all others close at a tap.
class DialogueShowTipsCtrl : public DialogueView {
 public:
  CHILD(SceneObject, bubble);
  CHILD(SceneObject, goOnMark);  // hidden if the guide closes the bubble
  CHILD(Sprite, blackMask);

  void Show(const DialogueTemplateVO& line) override {
    constexpr float fromMiddle = 560;
    auto& place = line.displacementA;
    bool isPlaced = place.size() > 1;
    bubble->position = {isPlaced             ? static_cast<float>(place[0])
                        : line.position == 1 ? fromMiddle
                                             : -fromMiddle,
                        isPlaced ? static_cast<float>(place[1]) : 0, 0};
    goOnMark->SetActive(!IsGuides());
    blackFor_ = static_cast<float>(line.loseTime) / 1000;
    blackMask->Owner().SetActive(line.loseTime > 0);
    blackMask->SetAlpha(0);
    DialogueView::Show(line);
  }
  void OnClick() override {
    if (words->isActive() || !IsGuides()) DialogueView::OnClick();
  }
  void Step() override {
    constexpr float dark = 200 / 255.f, light = 10 / 255.f, darkens = 0.3f, lightens = 1.5f;
    float passed = Clock::UnscaledDeltaTime(), wanted = blackFor_ > 0 ? dark : light,
          seconds = blackFor_ > 0 ? darkens : lightens;
    blackFor_ -= passed;
    float step = dark * passed / seconds, now = blackMask->color.a;
    blackMask->SetAlpha(now + std::clamp(wanted - now, -step, step));
  }

 private:
  float blackFor_ = 0;
};
COMPONENT(DialogueShowTipsCtrl, DialogueView);

// A picture, with or without text.
class DialogueShowTypeThree : public DialogueView {
 public:
  CHILD(UITextureCtrl, textureCtrl);
  CHILD(SceneObject, textBg);
  void Show(const DialogueTemplateVO& line) override {
    textureCtrl->SetTexture(line.speakerPhotoID);
    textBg->SetActive(!line.textID.empty());
    DialogueView::Show(line);
  }
};
COMPONENT(DialogueShowTypeThree, DialogueView);

class DialoguePanel : public UIPanelCtrlBase {
 public:
  CHILD(DialogueShowCtrl, dialogueShowCtrl);
  CHILD(DialogueStorytellingCtrl, storytellingCtrl);
  CHILD(DialogueShowTipsCtrl, dialogueShowTipsCtrl);
  CHILD(DialogueShowTypeThree, dialogueShowType3);
  CHILD(SceneObject, dialogueClickArea);  // the whole screen

  void _OnOpen(const Args&) override {
    auto line = DialogueLogic::CurrentLine();
    if (!line) return Log::Error("there is no dialogue to show");
    auto kind = line->dialogueType;
    HideOnBoard();
    board_ = kind == EmDialogueKind::EliteCopy
                 ? UIPanelManagerLocal::instance->TryGetPanelCtrl<EliteCopyPanel>(UIPanelDefine::EliteCopyPanel)
                 : nullptr;
    isOnBoard_ = board_;
    if (board_)
      board_->ShowDialogue(RegexReplaceText(Get(line->textID)), DialogueLogic::GoOn);
    else if (kind == EmDialogueKind::EliteCopy)
      kind = EmDialogueKind::Speaker;
    DialogueView* views[] = {dialogueShowCtrl.Get(), storytellingCtrl.Get(), dialogueShowTipsCtrl.Get(), dialogueShowType3.Get()};
    view_ = views[std::min(static_cast<size_t>(kind), std::size(views) - 1)];
    for (auto* view : views) view->Owner().SetActive(!board_ && view == view_.Get());
    bool waitsForTap = kind != EmDialogueKind::Tip || (Main::isPause && !IsGuides());
    dialogueClickArea->SetActive(!board_ && waitsForTap);
    if (!board_) view_->Show(*line);
  }
  void _OnClose() override {
    UIPanelCtrlBase::_OnClose();
    storytellingCtrl->Owner().SetActive(false);
    HideOnBoard();
  }
  void CloseClick() override {}
  // A dialogue on the elite dungeon's board ends when that screen closes. Otherwise it would block all later dialogues.
  void Step() override {
    auto line = isOnBoard_ ? DialogueLogic::CurrentLine() : nullptr;
    auto* screens = UIPanelManagerLocal::instance.Get();
    if (!line || (screens && screens->IsPanelOpen(UIPanelDefine::EliteCopyPanel))) return;
    while (DialogueLogic::IsPlaying(line->dialogueID)) DialogueLogic::GoOn();
  }
  void OnWordsClicked() { view_->OnClick(); }

 private:
  void HideOnBoard() {
    if (board_) board_->HideDialogue();
  }
  Handle<DialogueView> view_;
  Handle<EliteCopyPanel> board_;  // set while the elite dungeon's screen shows the line itself
  bool isOnBoard_ = false;
};
COMPONENT(DialoguePanel, UIPanelCtrlBase, OnWordsClicked);
PANEL(DialoguePanel, UIPanelDefine::DialoguePanel);
