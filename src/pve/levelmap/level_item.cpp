/*
 * Draws one wave of the map from the player's progress and answers taps on it. SetWave rebuilds
 * the whole item and may be called again at any refresh; it takes idle, selected and scouted waves
 * from shared data, so items agree without knowing each other. Normal waves lead into a fight or,
 * once passed, to the idle panel, while elite and nightmare waves are handed to a component above.
 */
#include "pve/levelmap/level_item.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/players_words.h"
#include "core/text.h"
#include "engine/utf8.h"
#include "hero/hero_data_center.h"
#include "pve/campaign/hang_up_data_center.h"
#include "pve/campaign/wave_entry.h"
#include "pve/ids.h"
#include "pve/levelmap/level_map_view.h"
#include "staticdata/static_data_center.h"
#include "ui/panel.h"

using namespace BattleFieldDataCenter;
using namespace FbLevelMapView;
using NorvikLocalization::Get;

COMPONENT(FbLevelNormalItem, Component, OnClick, OnFight);

namespace {
// Cuts a long name so short that even Chinese letters fit, which are twice as wide as others.
std::string Shortened(const std::string& name) {
  int most = StaticDataCenter::GetConstVO()->role.player_name_max;
  if (MUtils::GetCharactorCount(name) <= most) return name;
  std::string_view rest = name;
  for (int i = 0; i < most / 2 && !rest.empty(); ++i) NextLetter(rest);
  // The view starts at the first letter left out, so the difference in sizes counts the bytes to
  // keep and no letter is split. With a limit of 14, a longer name keeps seven letters.
  return name.substr(0, name.size() - rest.size()) + "..";
}
}  // namespace

bool FbLevelNormalItem::IsOpen() const {
  // Normal waves need progress alone; the others also need the player's level.
  return row_ && waveId <= Progress() && (isNormal() || RoleDataCenter::Info().lv >= row_->activeLevel);
}
std::string FbLevelNormalItem::Face(bool isOpen) const {
  auto* kind = row_ && EnumCollection::IsNormalBoss(*row_) ? "boss" : isNormal() ? "normal" : isElite() ? "elite" : "nightmare";
  return Str("wave_", kind, isOpen ? "" : "_closed");
}

void FbLevelNormalItem::SetWave(int wave) {
  waveId = wave;
  row_ = wave ? BattleNormalSetVODataCenter::GetTemplateVO(wave) : nullptr;
  // With progress in level 4, special waves of level 5 are shown and those of level 6 are hidden.
  bool isFar = !isNormal() && LevelOf(wave) > LevelOf(Progress()) + 1;
  Owner().SetActive(row_ && !isFar);
  if (!Owner().ActiveSelf()) return;
  bool isOpen = IsOpen();
  auto* info = GetWaveState(*row_);
  // A wave without a state counts as zero stars. The cap keeps the number within the star
  // pictures.
  int stars = info ? std::min(info->star, mostStars) : 0;
  spriteButton->spriteName = Face(isOpen);
  bool isTooEarly = !isNormal() && RoleDataCenter::Info().lv < row_->activeLevel;
  labelOpenLevel->SetText(isNormal() ? Get(row_->levelInfoName) : isTooEarly ? Get("fb_openLevel", row_->activeLevel) : "");
  labelOpenLevel->color = isOpen ? Color{} : Color{0.62f, 0.68f, 0.8f, 1};
  spriteStar->Owner().SetActive(isOpen && stars > 0);
  spriteStar->spriteName = Str("star_00", stars);
  auto* firstKill = isNightmare() && isOpen ? GetFirstKillInfoByWaveID(*row_) : nullptr;
  spriteFirstKill->Owner().SetActive(firstKill != nullptr);
  labelFirstKill->SetText(firstKill ? MUtils::Literal(Shortened(firstKill->roleName)) : "");
  itemIconCtrl->Owner().SetActive(false);
  heroIconCtrl->Owner().SetActive(false);
  // Full stars mean that a state was found, which ShowStation reads without a check.
  if (isNightmare() && stars == mostStars) ShowStation();
  auto& idle = *HangUpDataCenter::hangUp;  // the mark may still be on its way from one wave to another
  // While the mark moves from 101 to 102, hangWaveIDBefore is 101 and hangWaveIDAfter is 102: only
  // 101 shows it. Once both are 0, the wave in told shows it.
  SetIdle(isNormal() && (waveId == idle.hangWaveIDBefore || (waveId == idle.told.waveId && waveId != idle.hangWaveIDAfter)));
  newMark->SetActive(isNormal() && isOpen && IsNewNormalWave(waveId));
  BeSelected(!isNormal() && waveId == view->curWaveID);
  redPoint->SetDetail(waveId, 0, 0, 0, 0);
  redPoint->redPointImage->SetActive(false);
  // Set before Register, as is the detail, so that the dot is registered with the values of this
  // wave.
  redPoint->canHandleRedPoint = isCampaignMarked();
  redPoint->Register();
  StartScan(view->scanWaveID);
  bool isWorthIt = isNormal() && stars == 0 && FbWaveImportentItem::IsTime();
  importentItem->SetData(isWorthIt ? row_->waveShow : 0);
}
// Shows the hero who is stationed at a nightmare wave, or the reward that one could earn there.
void FbLevelNormalItem::ShowStation() {
  auto* info = GetWaveState(*row_);
  auto hero = info->stationedHeroKey > 0 ? HeroDataCenter::GetHeroDataByHeroKey(info->stationedHeroKey) : nullptr;
  auto yield = row_->spoils.empty() ? nullptr : BattleHardTemplateVODataCenter::GetTemplateVO(row_->spoils[0], true);
  heroIconCtrl->Owner().SetActive(hero != nullptr);
  itemIconCtrl->Owner().SetActive(!hero && yield);
  if (hero)
    heroIconCtrl->SetImage(hero->heroTmpl->piture);
  else if (yield)
    itemIconCtrl->SetInfo(yield->rewards[0].item.id, yield->rewards[0].item.kind, yield->rewards[0].item.count);
}

void FbLevelNormalItem::SetIdle(bool isIdling) {
  // The idle wave offers a fight only until it is passed.
  fightBtn->SetActive(isIdling && row_ && !IsPassed(*row_));
  KeepPlaying(*idleEffect, isIdling);
}
// Scouting takes no time: the wave to which heroes were just sent can be fought at once.
void FbLevelNormalItem::StartScan(int wave) {
  if (wave == waveId) ScanOver();
}
void FbLevelNormalItem::ScanOver() {
  fightBtn->SetActive(row_ && !IsPassed(*row_));
  scanObj->SetActive(false);
  // Lets OnClick accept taps on normal waves again.
  view->scanWaveID = 0;
}
void FbLevelNormalItem::ScanCountDown(int64_t left, Label& label) {
  // Milliseconds become started seconds: with 1500 left of 6000 the label shows 2 and the bar is
  // filled to 0.75. A wave without a time gets a full bar.
  label.SetText(left / 1000 + 1);
  int whole = row_ ? row_->waveCD : 0;
  scanProgress->fillAmount = whole > 0 ? 1 - static_cast<float>(left) / static_cast<float>(whole) : 1;
}
Routine FbLevelNormalItem::MoveIdleMark(bool comes) {
  // Hidden first in both directions: a leaving mark goes at once, an arriving one is shown only
  // after the effect has had its time.
  SetIdle(false);
  idleMoveEffect->Play();
  co_await Seconds(comes ? idleEnterEffectChangeSpTime : idleOutEffectTime);
  SetIdle(comes);
}

void FbLevelNormalItem::OnClick() {
  if (!row_) return;
  // Conditions come before the split by difficulty, so a closed wave of either sort explains
  // itself and does nothing else.
  if (!CanEnter(*row_)) return TellConditions(*row_, &Owner());
  if (!isNormal()) {
    CallAbove(*this, "OnSpecialWaveClicked", Store(waveId));
    return;
  }
  // Blocks normal waves only; special ones have returned above.
  if (view->scanWaveID != 0) return;  // a wave is still being scouted
  if (!IsPassed(*row_)) return BattleFieldDataCenter::OnFight(*row_);
  Tip("FbWaveClear");
  OpenPanel(UIPanelDefine::FbWaveDetailAwardpanel, waveId);  // offers to send heroes there, who earn
}
void FbLevelNormalItem::OnFight() {
  if (!row_) return;
  // The idle wave itself may still be closed.
  CanEnter(*row_) ? BattleFieldDataCenter::OnFight(*row_) : TellConditions(*row_, &Owner());
}
