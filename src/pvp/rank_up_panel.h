#pragma once
#include "hero/opponents/arena_records.h"
#include "ui/images.h"
#include "ui/panel.h"
#include "ui/particle_effects.h"

// Lets its object fall down, bounce where it lands, and then move to another place. All places are relative to the object's
// parent.
class ArenaRankUpItemCollideAnimation : public Component {
 public:
  enum EmMyStatus { none, falldown, spring, exchange };
  SETTING(float, falldownTime, 0.25f);
  SETTING(float, springTime, 0.35f);
  SETTING(float, exchangeTime, 0.4f);
  SETTING(std::vector<float>, collidePos, {0, 0});
  SETTING(std::vector<float>, exchangePos, {0, 0});
  // Pairs of a time and how far the object has come by then.
  SETTING(std::vector<float>, springCurve, {0, 1, 0.4f, 0.92f, 0.8f, 1, 1, 1});
  SETTING(bool, testBtn, false);  // plays the animation once when it is set

  void Play();
  void Step() override;

 private:
  void Begin(EmMyStatus status);
  glm::vec3 Place(const std::vector<float>& at) const;
  float Sprung(float part) const;
  std::optional<glm::vec3> laidOut_;
  EmMyStatus myStatus_ = none;
  float timer_ = 0;
};

// Shows how the player and the one whom he has beaten change places. Its looks are the style "rank up".
class RankUpPanel : public UIPanelCtrlBase {
 public:
  CHILD(ArenaRankUpItemCollideAnimation, myInfoCtrl);
  CHILD(ArenaRankUpItemCollideAnimation, enemyInfoCtrl);
  CHILD(UIParticleEffect, rankEffect);
  CHILD(UIParticleEffect, rankBreakEffect);
  CHILDREN(UIImageCtrl, icon, 2);  // the player, the opponent
  CHILDREN(Label, playerName, 2);
  CHILDREN(Label, playerPower, 2);
  CHILDREN(Label, playerRank, 2);
  CHILDREN(Label, playerLv, 2);
  OPTIONAL_CHILD(Label, oldLabelMyLv);  // the rank that the player had
  CHILD(SceneObject, breakOutObj);
  CHILD(Label, labeltitle);

  void _OnClose() override;

 protected:
  // The new rank, the number of ranks gained, and the opponent who had the rank before; none if the player has moved up without a
  // fight.
  void ShowExchange(int rank, int places, const std::optional<ArenaInfo>& rival);
};
