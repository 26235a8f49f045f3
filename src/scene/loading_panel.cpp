/*
 * Shows the loading screen through one shared instance and moves its bar. Callers give a span of
 * percents: the bar jumps to the start of it if it is behind, and Step then lets it creep to the
 * end, one percent a frame. When pictures are wanted, Show also chooses a row of the loading table
 * by wave, game state and chance, and fills the tip and the textures from it.
 */
#include "scene/loading_panel.h"

#include "core/localization.h"
#include "engine/random.h"
#include "scene/game_state.h"
#include "ui/overlay.h"

COMPONENT(UILoadingPanel, Component);

bool UILoadingPanel::IsShown() { return instance && instance->Owner().ActiveSelf(); }

void UILoadingPanel::Show(bool showTex) {
  constexpr int belowMessages = 350;
  if (!Overlay(instance, "Global/UILoadingPanel", belowMessages)) return;
  SetLoadingPercent(0);
  instance->Owner().SetActive(true);
  instance->bg->Owner().SetActive(showTex);
  instance->tipTexture->Owner().SetActive(showTex);
  instance->adTexture->Owner().SetActive(showTex);
  if (showTex) instance->LoadTexture();
}
void UILoadingPanel::Hide() {
  if (!instance) return;
  instance->curPercent_ = 0;
  instance->tipTexture->ReleaseTexture();
  instance->adTexture->ReleaseTexture();
  instance->Owner().SetActive(false);
}
void UILoadingPanel::UpdateLoadingPercent(float from, float to) {
  if (!instance) return;
  instance->targetPercent_ = to;
  // With the bar at 40, a span from 30 to 30 leaves it at 40, and Step rests until a target lies
  // beyond that.
  instance->curPercent_ = std::max(instance->curPercent_, from);
  instance->progressBar->value = instance->curPercent_ / 100;
}
void UILoadingPanel::SetLoadingPercent(float) {
  if (instance) instance->curPercent_ = instance->targetPercent_ = instance->progressBar->value = 0;
}
void UILoadingPanel::ShowDownload(int cur, int total) {
  if (total <= 0) return;
  if (!IsShown()) Show(false);
  // Each file gets an equal share of the bar: cur 1 of 4 files spans 25 to 50.
  float each = 100.0f / static_cast<float>(total), from = static_cast<float>(cur) * each;
  UpdateLoadingPercent(from, from + each);
}
void UILoadingPanel::SetText(const std::string& tip, const std::string& notice) {
  if (!instance) return;
  instance->labelTip->SetText(tip);
  instance->labelNotice->SetText(notice);
}
void UILoadingPanel::Step() {
  if (curPercent_ >= targetPercent_) return;
  // Fractions end on exactly 100: 98.5 would become 99.5, which is past 99, so the bar is filled.
  curPercent_ = curPercent_ + 1 > 99 ? 100 : curPercent_ + 1;
  progressBar->value = curPercent_ / 100;
}

// The first guided waves have pictures of their own, one for the way there and one for the way back. Otherwise chance decides
// among those that suit the player's progress.
Row<LoadingShowTemplateVO> UILoadingPanel::Choose() {
  using Shows = LoadingShowTemplateVODataCenter;
  using namespace Main;
  static const std::map<int, std::pair<int, int>> guided{{100001, {1, 2}}, {10101, {3, 4}}, {10102, {5, 6}}, {10103, {7, 7}}};
  // waveID may be 0 once the fight is over, so the last real one is kept for the way back.
  if (waveID > 0) lastWave_ = waveID;
  // The way back may lead over the level map, where the fight is over.
  if (auto wave = guided.find(prevState == GS_LEVELMAP ? lastWave_ : waveID); wave != guided.end()) {
    // Wave 100001 shows row 1 on the way there and row 2 when the player comes from the battle or
    // the level map. If the row is missing, the choice by chance below takes over.
    bool back = prevState == GS_BATTLE_PVE || prevState == GS_LEVELMAP;
    if (auto row = Shows::GetTemplateVO(back ? wave->second.second : wave->second.first, true)) return row;
  }
  // Kind 2 is for duels and the way from them to the city, kind 1 for everything else.
  int kind = curState == GS_BATTLE_PVP || (curState == GS_CITY && prevState == GS_BATTLE_PVP) ? 2 : 1;
  int wave = highestWave(), total = 0;
  std::vector<Row<LoadingShowTemplateVO>> candidates;
  for (auto* row : Shows::Rows())
    if (row->modeType == kind && row->WaveMin >= 0 && row->WaveMin <= wave && wave <= row->WaveMax) {
      candidates.push_back(row);
      total += row->weight;
    }
  if (candidates.size() == 1) return candidates[0];
  // A draw by weight: with weights 3 and 5, a drawn 2 falls below 0 at the first row, a drawn 4
  // becomes 1 there and falls below 0 at the second. If all weights are 0, no row is returned.
  int drawn = total > 0 ? Random::Seen().Whole(0, total) : 0;
  for (auto row : candidates) {
    drawn -= row->weight;
    if (drawn < 0) return row;
  }
  return {};
}

void UILoadingPanel::LoadTexture() {
  auto show = Choose();
  if (!show) return Log::Error("No loading show found, It should not happen!");
  if (auto tip = LoadingTipsTemplateVODataCenter::GetTemplateVO(show->tipID, true)) {
    SetText(NorvikLocalization::Get(tip->desID));
    if (tip->textureID > 0)
      tipTexture->SetTexture(tip->textureID);
    else
      tipTexture->ReleaseTexture();
  }
  adTexture->SetTexture(show->advertisingID);
}
