#pragma once
#include "pve/campaign/battle_field_data_center.h"
#include "ui/awards.h"
#include "ui/panel.h"
#include "ui/particle_effects.h"

// A reward box that opens when the player has enough stars.
struct StarBoxInfo {
  int starNum = 0;           // 0: there is no such box
  int levelOrChapterID = 0;  // a level for normal waves, a chapter for elite and nightmare ones
  int boxId = 0;             // from 1 to 3
  EmAwardState awardState = EmAwardState::NONE;
  BattleFieldDataCenter::EmFbDifficulty difficulty{};
  // On all levels but the first, the third box has to be won in a fight of its own.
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
  void HoldBack();           // shows the box as not reached yet, until Open
  void Open(float seconds);  // plays the opening; after these seconds the box shines as ready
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
  // Shows this number of stars, while those that a fight has won are still on their way to the bar.
  void ShowStars(int stars);
  void Bounce(bool isRewardReady);          // lets the star beside the number bounce
  glm::vec3 EndOfBar() const;               // where the filled part of the bar ends, in the world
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
