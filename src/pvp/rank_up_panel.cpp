/*
 * Plays the scene in which the player and a beaten opponent swap ranks. ShowExchange fills in both
 * cards and starts their animations, each of which runs in Step through falling, bouncing and
 * moving across, and then rests. Closing the panel stops its particle effects.
 */
#include "pvp/rank_up_panel.h"

#include "core/localization.h"
#include "engine/clock.h"
#include "engine/curve.h"
#include "player/role_data_center.h"
#include "ui/audio_mgr.h"
#include "ui/head_icons.h"

COMPONENT(ArenaRankUpItemCollideAnimation, Component);
COMPONENT(RankUpPanel, UIPanelCtrlBase);

// Remembers the layout position at the first call only, so a later play starts there and not where
// the last one ended.
void ArenaRankUpItemCollideAnimation::Play() {
  if (!laidOut_) laidOut_ = Owner().position;
  Owner().position = *laidOut_;
  Begin(falldown);
}
void ArenaRankUpItemCollideAnimation::Step() {
  constexpr float longestFrame = 0.04f;
  if (testBtn) {
    testBtn = false;
    Play();
  }
  if (myStatus_ == none) return;
  // A long frame counts as 0.04 s at most, so a hitch can't swallow a whole phase.
  timer_ += std::min(Clock::DeltaTime(), longestFrame);
  float time = myStatus_ == falldown ? falldownTime : myStatus_ == spring ? springTime : exchangeTime;
  // A phase without a duration is finished at once, which also avoids dividing by zero.
  float part = time > 0 ? std::min(timer_ / time, 1.f) : 1;
  if (myStatus_ == exchange)
    Owner().position = glm::mix(Place(collidePos), Place(exchangePos), part);
  else
    Owner().position = glm::mix(*laidOut_, Place(collidePos), myStatus_ == spring ? Sprung(part) : part);
  // Relies on the order of the enum: falldown, spring, exchange. After exchange it goes back to
  // none.
  if (part >= 1) Begin(myStatus_ == exchange ? none : static_cast<EmMyStatus>(myStatus_ + 1));
}
void ArenaRankUpItemCollideAnimation::Begin(EmMyStatus status) {
  myStatus_ = status;
  timer_ = 0;
}
glm::vec3 ArenaRankUpItemCollideAnimation::Place(const std::vector<float>& at) const {
  // A setting with fewer than two numbers means the layout position.
  return at.size() < 2 ? *laidOut_ : glm::vec3(at[0], at[1], 0);
}
float ArenaRankUpItemCollideAnimation::Sprung(float part) const {
  Curve curve;
  for (size_t i = 0; i + 1 < springCurve.size(); i += 2) curve.keys.push_back({springCurve[i], springCurve[i + 1]});
  return std::clamp(curve.At(part), 0.f, 1.f);
}

void RankUpPanel::ShowExchange(int rank, int places, const std::optional<ArenaInfo>& rival) {
  auto& role = RoleDataCenter::Info();
  auto other = rival.value_or(ArenaInfo());
  MUtils::SetHeadIcon(role.image, icon[0]);
  MUtils::SetHeadIcon(other.image, icon[1]);
  for (auto& name : playerName) name->markup = false;
  playerName[0]->SetText(role.name);
  playerName[1]->SetText(other.name);
  playerLv[0]->SetText(Str("Lv.", role.lv));
  playerLv[1]->SetText(Str("Lv.", other.lv));
  playerPower[0]->SetText(role.fightpower);
  playerPower[1]->SetText(other.fightPower);
  playerRank[0]->SetText(rank);
  // The opponent falls to the player's old rank: a new rank of 3 after gaining 2 places gives 5.
  playerRank[1]->SetText(rank + places);
  if (oldLabelMyLv) oldLabelMyLv->SetText(rank + places);
  labeltitle->SetText(NorvikLocalization::Get("ArenabreakRecordRankUp"));
  enemyInfoCtrl->Owner().SetActive(rival.has_value());
  breakOutObj->SetActive(false);
  myInfoCtrl->Play();
  enemyInfoCtrl->Play();
  rankEffect->Play();
  AudioMgr::PlaySound(AudioMgr::AUDIOID_ARENA_RUNKUP);
}
void RankUpPanel::_OnClose() {
  UIPanelCtrlBase::_OnClose();
  rankEffect->Stop();
  rankBreakEffect->Stop();
}
