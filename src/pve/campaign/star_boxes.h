#pragma once
#include "pve/campaign/battle_field_data_center.h"
#include "ui/awards.h"
#include "ui/panel.h"
#include "ui/particle_effects.h"

// A box that so many stars open.
struct StarBoxInfo {
  int starNum = 0;           // 0: there is no such box
  int levelOrChapterID = 0;  // of the normal, or of the other difficulties
  int boxId = 0;             // from 1 to 3
  EmAwardState awardState = EmAwardState::NONE;
  BattleFieldDataCenter::EmFbDifficulty difficulty{};
  // On the later levels the third box has to be won in a fight of its own.
  bool IsChallenge() const;
  int ChallengeWave() const { return levelOrChapterID * 100 + 70 + boxId; }
  Rewards Gift() const;
};

// Whether a box that the player has earned waits to be opened in these elite or nightmare chapters.
bool HasBoxAmong(BattleFieldDataCenter::EmFbDifficulty difficulty, int firstChapter, int lastChapter);

class FbStarAwardBox : public Component {
 public:
  CHILD(Label, lblStarNumber);
  CHILD(SceneObject, objNotOpen);
  CHILD(SceneObject, objAlreadyOpen);
  CHILD(SceneObject, takenMark);
  CHILD(UIParticleEffect, effectReady);
  CHILD(UIParticleEffect, effectOpen);
  void Show(const StarBoxInfo& shown);
  void HoldBack();           // as if it weren't reached yet, until Open
  void Open(float seconds);  // opens the box, which is ready after so many seconds
  void OnBtnOpenClicked();
  StarBoxInfo info;
};

// The stars of a level or chapter on a bar, and the boxes along it.
class FbStarBoxesCtrl : public Component {
 public:
  CHILD(SceneObject, allStarImg);
  CHILD(Label, lableStarNumber);
  CHILD(ProgressBar, sliderAward);
  CHILD(UIParticleEffect, starProgFullEffect);
  CHILD(UIParticleEffect, starGainEffect);  // played when a new star is counted
  CHILDREN(FbStarAwardBox, awardBoxItems, 3);
  void Show(BattleFieldDataCenter::EmFbDifficulty difficulty, int levelOrChapterID);
  // The same with the stars that there were before a fight, until the new ones have been seen.
  void ShowStars(int stars);
  void Bounce(bool isRewardReady);          // lets the star beside the number bounce
  glm::vec3 EndOfBar() const;               // where its filled part ends
  FbStarAwardBox* Opens(int before) const;  // the box that the new stars have reached, or none

 private:
  int most_ = 0;
  bool bounces_ = false;
};

// What is in a box, and the button that opens it. Opened with a StarBoxInfo.
class FbStarAwardUIpanel : public UIPanelCtrlBase {
 public:
  CHILD(Button, button);
  CHILD(Label, buttonText);
  CHILD(Label, tipText);
  CHILD(AwardGridCtrl, awardGrid);
  void _OnOpen(const Args& args) override;
  void OnBtnGetStarAwardClicked();
  void OnClick() { CloseClick(); }

 private:
  void UpdateAward();
  StarBoxInfo info_;
};
