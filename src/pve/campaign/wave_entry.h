#pragma once
#include "pve/campaign/battle_field_data_center.h"
#include "staticdata/battle/waves.h"

class SceneObject;

// The way from a wave of the campaign into its fight, wherever the player comes from.
namespace BattleFieldDataCenter {
bool IsGuarded(const BattleNormalSetVO& wave);  // by a duel that has to be won first
bool CanEnter(const BattleNormalSetVO& wave);
void TellConditions(const BattleNormalSetVO& wave, SceneObject* anchor);  // why it can't be entered yet
// What has to be won before a level's elite, or its nightmare wave can be fought.
std::string WhatComesFirst(EmFbDifficulty difficulty, int level);
// Leads to stamina or to new fights when there aren't enough, else through the line-up into the fight.
void OnFight(const BattleNormalSetVO& wave);
void AskForFight(int waveId);        // with the line-up as it is
inline constexpr int sweeping = 16;  // the function
// Asks for what a wave gives without fighting it, which takes three stars; or says what is missing.
void SaoDang(const BattleNormalSetVO& wave, int times, bool isManyTimes);
// Up to five sweeps, as fights and stamina allow.
int SaoDangTimes(const BattleNormalSetVO& wave);
void OpenReset(const BattleNormalSetVO& wave);  // where its fights of the day begin anew for diamonds
}  // namespace BattleFieldDataCenter
