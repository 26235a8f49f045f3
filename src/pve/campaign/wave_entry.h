#pragma once
#include "pve/campaign/battle_field_data_center.h"
#include "staticdata/battle/waves.h"

class SceneObject;

// Leads from any screen into the fight of a campaign wave.
namespace BattleFieldDataCenter {
bool IsGuarded(const BattleNormalSetVO& wave);  // whether a duel has to be won first
bool CanEnter(const BattleNormalSetVO& wave);
void TellConditions(const BattleNormalSetVO& wave, SceneObject* anchor);  // shows what the wave requires of the player
// What has to be won before a level's elite, or its nightmare wave can be fought.
std::string WhatComesFirst(EmFbDifficulty difficulty, int level);
// Opens the duel that guards the wave, or the purchase of missing stamina, or else the line-up and then the fight.
void OnFight(const BattleNormalSetVO& wave);
void AskForFight(int waveId);        // starts the fight with the present line-up
inline constexpr int sweeping = 16;  // id of the function that allows sweeps
// Sweeps a wave: collects its rewards without a fight. This takes three stars; the player is told what is missing.
void SaoDang(const BattleNormalSetVO& wave, int times, bool isManyTimes);
// How many sweeps are possible at once: up to five of a normal wave, of an elite one as many as the stamina allows.
int SaoDangTimes(const BattleNormalSetVO& wave);
void OpenReset(const BattleNormalSetVO& wave);  // opens the screen that resets the wave's fights of the day for diamonds
}  // namespace BattleFieldDataCenter
