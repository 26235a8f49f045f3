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
  CHILD(Label, attributeAdd);  // how much of the skills' full effect the favour gives
  CHILD(HaremSkillsContainer, tabPanel);
  CHILD(Label, interactLeftTime);
  CHILD(UIImageCtrl, imgctr);  // the gift
  CHILD(Label, rewardLeftTime);
  CHILD(SceneObject, nextBtn);
  CHILD(SceneObject, prevBtn);
  CHILD(SceneObject, view);                   // the parts of the screen that are hidden during a game
  OPTIONAL_CHILD(SceneObject, butterflyObj);  // flies around the guest
  CHILD(SceneObject, giftTarget);
  CHILD(UIParticleEffect, successAni);
  CHILD(SceneObject, ShaiziContainer);
  CHILD(Sprite, dice);
  CHILD(SceneObject, nottipsPanel);  // says that games win no more favour today
  CHILD(SceneObject, nottipsContent);
  CHILD(Toggle, tishiToggle);
  CHILD(SceneObject, dialogCtr);
  CHILD(TypewriterEffectEx, dialogText);
  SETTING(std::string, usualTalk, "");  // said after a game by guests who have no words of their own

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
  // Called when a game has ended. It only counts if it was played to its end.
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
  void PlayOn();  // starts a game although it wins no more favour today
  Routine RollDice();
  Routine rolling_;
  int heroID_ = 0;
  bool hasWonFavour_ = false;  // the game that the guest talks about has won favour
  Asked gift_;
  bool isHaveReward = false;  // the gift still flies to the guest
};

// What a guest says about something, or `usual` if the tables have no words for this guest.
std::string WordsOf(int hero, const char* about, const std::string& usual);

// The base of the short games with a guest. Opened over the guest's screen with the hero's id.
class PalaceGamePanel : public UIPanelCtrlBase {
 public:
  void _OnOpen(const Args& args) override;
  void _OnClose() override;

 protected:
  bool isPlayed_ = false;  // whether the game was played to its end: then it counts, however the panel is closed
};
