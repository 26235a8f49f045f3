/*
 * Decides whether a campaign wave can be fought or swept, and then either asks the server for it
 * or shows the player what stands in the way. A fight takes two steps: OnFight makes the checks
 * and passes a callback to the line-up screen, and that callback runs AskForFight, which sends the
 * request. A sweep needs no line-up, so SaoDang sends its request directly. The checks compare the
 * wave's row with the player's own records and with GetWaveState, where a null result counts as no
 * stars and no fights used.
 */
#include "pve/campaign/wave_entry.h"

#include "battle/duel/pvp_data_center.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "hero/hero_data_center.h"
#include "hero/lineup/common_formation.h"
#include "player/functions.h"
#include "player/new_offers.h"
#include "player/role_data_center.h"
#include "player/stamina.h"
#include "player/vip_privileges.h"
#include "pve/campaign/battle_field_data_center.h"
#include "pve/campaign/ids.h"
#include "pve/campaign/wave_limit_tip.h"
#include "scene/game_state.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/static_data_center.h"
#include "ui/ids.h"

using NorvikLocalization::Get;

namespace BattleFieldDataCenter {
namespace {
bool IsLevelReached(const BattleNormalSetVO& wave) { return RoleDataCenter::Info().lv >= wave.activeLevel; }
// Elite and nightmare waves compare their own id with the player's furthest one, but a normal wave
// compares the id of the wave before it, so passing that wave is enough to open it.
bool IsWayOpen(const BattleNormalSetVO& wave) {
  if (EnumCollection::IsElite(wave)) return RoleDataCenter::War().maxWaveEssence >= wave.waveID;
  if (EnumCollection::IsNightmare(wave)) return RoleDataCenter::War().maxHardWave >= wave.waveID;
  return RoleDataCenter::War().maxTongguanWave >= wave.lastWaveID;
}
// A shortage also opens the purchase screen, so a caller that gets false only has to return.
bool HasStamina(const BattleNormalSetVO& wave, int times) {
  if (RoleDataCenter::GetStrength().value >= times * wave.powerCast) return true;
  OpenPanel(UIPanelDefine::StrengthEnergyBuyPanel, ItemKinds::Strength);
  return false;
}
// The power of the heroes who earn on the idle wave; if none were chosen yet, that of the strongest heroes.
int64_t LineUpPower() {
  using namespace CommonFormation;
  UpdateFormationPower(HangUpFormationTag);
  int64_t power = GetFormationPower(HangUpFormationTag);
  if (power > 0) return power;
  constexpr size_t posts = 6;
  auto& strongest = HeroDataCenter::GetAllHero();
  // Adds up the first heroes in the order of the list, so the sum is that of the strongest only as
  // long as GetAllHero puts them first. With fewer than six heroes it takes them all.
  for (size_t i = 0; i < std::min(posts, strongest.size()); ++i) power += strongest[i]->heroServerData->fightPower;
  return power;
}
}  // namespace

std::string WhatComesFirst(EmFbDifficulty difficulty, int level) {
  bool isElite = difficulty == EmFbDifficulty::Elite;
  // Stays 0 for a nightmare wave, and the text then names the level itself without a wave number.
  int opens = isElite ? GetEliteWaveOpenWave(level) : 0;
  auto row = BattleLevelInfoVODataCenter::GetTemplateVO(opens ? LevelOf(opens) : level, true);
  auto name = row ? Get(row->levelInfoName) : "";
  // The last two digits of the wave's id serve as its number within the level: an id that ends in
  // 07 is shown as 7.
  return isElite ? Get("FB_Wave_PassNormalCanFight", name, opens % 100) : Get("FB_Wave_PassNormalAndNightmareCanFight", name);
}
// A wave without a record counts as guarded if the table lists it, because only a record with
// isPvp 1 lifts the guard.
bool IsGuarded(const BattleNormalSetVO& wave) {
  auto* info = GetWaveState(wave);
  return BattlePvPCheckTemplateVODataCenter::CheckHasID(wave.waveID) && !(info && info->isPvp == 1);
}
bool CanEnter(const BattleNormalSetVO& wave) { return IsLevelReached(wave) && IsWayOpen(wave); }
void TellConditions(const BattleNormalSetVO& wave, SceneObject* anchor) {
  bool isGrown = IsLevelReached(wave), isThere = IsWayOpen(wave);
  auto line = [](bool isMet, const std::string& text) { return (isMet ? text : "[ff0000]" + text + "[-]") + "\n"; };
  // An elite wave isn't opened by the one before it, but by a normal wave; a nightmare by an elite one.
  auto way = isThere || EnumCollection::IsNormal(wave) ? Get("FB_PreWaveNotPass")
             : EnumCollection::IsElite(wave)           ? WhatComesFirst(EmFbDifficulty::Elite, wave.levelID)
                                                       : WhatComesFirst(EmFbDifficulty::Nightmare, wave.levelID);
  auto* tip = OpenPanel(UIPanelDefine::FbLockConditionPanel);
  if (!tip) return;
  // The power is listed but never marked red, and CanEnter doesn't ask for it. The last argument
  // starts the countdown: with the way open, a player of level 28 before a wave for level 30
  // passes 30, but with the way closed 0.
  tip->Owner().Get<UIFBTipsPanel>()->SetContent(Get("FBLimitTitle"),
                                                line(isGrown, Get("FB_WaveActiveLv", wave.activeLevel)) + line(isThere, way) +
                                                    Get("FB_WaveActivePower", LineUpPower(), wave.powerLimit),
                                                anchor, isThere && !isGrown ? wave.activeLevel : 0);
}

// The guard comes first, so a guarded wave leads to its duel whatever the stamina. Nightmare waves
// skip the stamina check, and only elite waves are held to their number of fights here.
void OnFight(const BattleNormalSetVO& wave) {
  if (IsGuarded(wave)) {
    OpenPanel(UIPanelDefine::FbChallengeUIpanel, wave.waveID);
    return;
  }
  if (!EnumCollection::IsNightmare(wave) && !HasStamina(wave, 1)) return;
  auto* info = GetWaveState(wave);
  if (EnumCollection::IsElite(wave) && info && info->num >= wave.rePlayTimes) return Tip("Fb_Wave_FightTimes_NotEnough");
  // The callback keeps the id and not the reference, because it runs after OnFight has returned;
  // AskForFight looks the row up again.
  CommonFormation::Edit(CommonFormation::BattleFormationTag, [id = wave.waveID] { AskForFight(id); }, {.wave = wave.waveID});
}
void AskForFight(int waveId) {
  auto wave = BattleNormalSetVODataCenter::GetTemplateVO(waveId, true);
  battleJieSuanMsg->reset();
  // The server decides this fight as a duel, which the client only plays back.
  if (wave && wave->gameMode == EBattleGameMode::PVP)
    PvpDataCenter::Await({.pvpType = EmPVPType::PVE, .wayBack = [] { Main::StartLevelMapScene(-1, -1, false); }}, waveId);
  WarCGMessage::CG_War_Start(0, waveId, 1, true);
  int level = LevelOf(waveId);  // new stars can only be counted if the level's old ones are known
  // -1 means that the old stars are unknown, which must stay distinct from a level known to have
  // 0.
  campaign->starNumBefore = IsExistLevelInfo(level) ? GetNormalStarTotalNumberByLevelID(level) : -1;
  campaign->waveIdBefore = waveId;
  forgetNewOffers();
}

// With 10 fights allowed and 3 used, 7 are left: a normal wave then offers 5, and an elite one
// that costs 12 offers 4 at a stamina of 50.
int SaoDangTimes(const BattleNormalSetVO& wave) {
  constexpr int atOnce = 5;  // sweeps of normal waves; for elite waves stamina is the limit
  auto* info = GetWaveState(wave);
  int left = std::max(wave.rePlayTimes - (info ? info->num : 0), 0);
  if (!EnumCollection::IsElite(wave)) return std::min(left, atOnce);
  // Too little stamina still gives 1, so that a sweep can reach HasStamina and its purchase
  // screen. A wave that costs nothing is kept out of the division.
  int byStamina = wave.powerCast > 0 ? std::max(RoleDataCenter::GetStrength().value / wave.powerCast, 1) : left;
  return std::min(left, byStamina);
}
void SaoDang(const BattleNormalSetVO& wave, int times, bool isManyTimes) {
  if (!RoleDataCenter::IsFunctionOpenedAndShowTips(sweeping)) return;
  auto vip = RoleDataCenter::GetVipPrivilegeTemplateVo();
  if (isManyTimes && (!vip || vip->vip5Sao != 1)) return Tip("FB_SD5_OPEN");
  auto* info = GetWaveState(wave);
  int stars = info ? info->star : 0;
  if (stars < mostStars)
    return MUtils::ShowNoticeWithoutCancel(Get(stars > 0 ? "Fb_Wave_3Star_Can_SaoDang" : "Fb_Wave_Please_Pass_Level"));
  // A record exists here, since without one the stars would be 0 and the check above would have
  // returned. With 3 of 7 fights used, 5 sweeps are refused because 8 exceeds 7.
  if (times < 1 || info->num + times > wave.rePlayTimes) return Tip("Fb_Wave_FightTimes_NotEnough");
  if (!HasStamina(wave, times)) return;
  // A single sweep uses the same message as a fight, with 1 instead of 0 as its first argument.
  isManyTimes ? WarCGMessage::CG_War_Sweeps(1, wave.waveID, times, true)
              : WarCGMessage::CG_War_Start(1, wave.waveID, times, true);
}
void OpenReset(const BattleNormalSetVO& wave) {
  constexpr int reset = 1;
  OpenPanel(UIPanelDefine::FbResetUIPanel, wave.levelID, wave.waveID, reset);
}
}  // namespace BattleFieldDataCenter
