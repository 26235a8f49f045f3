#pragma once
#include "gear/palace/skills_view.h"
#include "net/asked.h"
#include "ui/panel.h"
#include "ui/particle_effects.h"
#include "ui/text_effects.h"

// A guest of the palace: his favour, and what wins it. Opened with the hero's id.
class UIHaremSinglePanel : public UIPanelCtrlBase {
 public:
  static inline Handle<UIHaremSinglePanel> instance;

  CHILD(Label, waveLabel);
  CHILD(ProgressBar, slider);
  CHILD(NumberEffect, rateNum);
  CHILD(SceneObject, heart);
  CHILD(Label, attributeAdd);  // the part of the skills that the favour gives
  CHILD(HaremSkillsContainer, tabPanel);
  CHILD(Label, interactLeftTime);
  CHILD(UIImageCtrl, imgctr);  // the gift
  CHILD(Label, rewardLeftTime);
  CHILD(SceneObject, nextBtn);
  CHILD(SceneObject, prevBtn);
  CHILD(SceneObject, view);                   // the parts of the screen that make room for a game
  OPTIONAL_CHILD(SceneObject, butterflyObj);  // flies around the guest
  CHILD(SceneObject, giftTarget);
  CHILD(UIParticleEffect, successAni);
  CHILD(SceneObject, ShaiziContainer);
  CHILD(Sprite, dice);
  CHILD(SceneObject, nottipsPanel);  // no game counts any more today
  CHILD(SceneObject, nottipsContent);
  CHILD(Toggle, tishiToggle);
  CHILD(SceneObject, dialogCtr);
  CHILD(TypewriterEffectEx, dialogText);
  SETTING(std::string, usualTalk, "");  // after a game, of guests who have no words of their own

  void _OnOpen(const Args& args) override;
  void _OnResume() override;
  void _OnClose() override;
  void OnInteractClicked();
  void OnTipsClosed();
  void OnTipsToggled(bool silenced);
  void OnRewardClicked();
  void OnNextBtnClicked() { SetData(Neighbour(1)); }
  void OnPrevBtnClicked() { SetData(Neighbour(-1)); }
  void OnDialogClicked();
  // The game is over; it counts when it was played to its end.
  void DoSomethingAfterInteract(bool isPlayed);

 private:
  int Neighbour(int by) const;  // 0: there is none
  void SetData(int heroID);
  void ShowModel();
  void ShowFavour();
  void ShowGifts();
  void Harem_Interact(const Args& news);
  void Harem_Reward(const Args& news);
  void Talk();
  void Cheer();
  void PlayOn();  // though no game counts any more
  Routine RollDice();
  Routine rolling_;
  int heroID_ = 0;
  bool hasWonFavour_ = false;  // by the game that is being talked about
  Asked gift_;
  bool isHaveReward = false;  // whether the piece wins something and flies to the guest
};

// What a guest says, or else what all do.
std::string WordsOf(int hero, const char* about, const std::string& usual);

// A short game with a guest, opened with his id over his screen.
class PalaceGamePanel : public UIPanelCtrlBase {
 public:
  void _OnOpen(const Args& args) override;
  void _OnClose() override;

 protected:
  bool isPlayed_ = false;  // whether the game was played to its end: then it counts, however the panel is closed
};
