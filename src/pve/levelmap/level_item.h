#pragma once
#include "engine/hook.h"
#include "pve/levelmap/important_item.h"
#include "ui/images.h"
#include "ui/keep_playing.h"
#include "ui/red_dots.h"

// A wave on the level map. Its picture tells how far the player has come with it, and a tap leads into it.
class FbLevelNormalItem : public Component {
 public:
  CHILD(Sprite, spriteButton);
  CHILD(Label, labelOpenLevel);  // the wave's name, or the player's level that opens it
  CHILD(Sprite, spriteStar);
  CHILD(SceneObject, newMark);  // shown when the player has just reached the wave
  CHILD(UIRedPointServerDetail, redPoint);
  CHILD(Sprite, spriteFirstKill);
  CHILD(Label, labelFirstKill);      // the player who was the first to win this nightmare wave
  CHILD(UIIconCtrl, itemIconCtrl);   // the reward that a hero could earn here
  CHILD(UIImageCtrl, heroIconCtrl);  // the hero who is stationed here
  CHILD(UIParticleEffect, idleEffect);
  CHILD(UIParticleEffect, idleMoveEffect);  // played when the mark of the idle wave comes or goes
  CHILD(UIParticleEffect, selectEffect);    // played while the screen over the map shows this wave
  CHILD(UIParticleEffect, curEffect);
  SETTING(float, idleEnterEffectChangeSpTime, 1.45f);  // seconds until the mark is seen here
  SETTING(float, idleOutEffectTime, 1.1f);             // seconds until the mark is gone
  CHILD(SceneObject, fightBtn);
  CHILD(FbWaveImportentItem, importentItem);
  CHILD(SceneObject, scanObj);  // shown while the wave is being scouted
  CHILD(Sprite, scanProgress);

  void SetWave(int wave);                                        // 0: hides it
  void ShowClosed() { spriteButton->spriteName = Face(false); }  // until the player watches how the wave opens
  bool IsOpen() const;
  void SetIdle(bool isIdling);
  Routine MoveIdleMark(bool comes);
  void BeSelected(bool state) { KeepPlaying(*selectEffect, state); }
  void CurLevel(bool state) { KeepPlaying(*curEffect, state); }
  void StartScan(int wave);
  void ScanOver();
  void ScanCountDown(int64_t left, Label& label);  // ms
  void OnClick();
  void OnFight();

  int waveId = 0;
  static inline Hook<bool()> isCampaignMarked;  // whether the city shows the campaign's red dot; only then the waves show theirs

 private:
  std::string Face(bool isOpen) const;
  void ShowStation();
  Row<BattleNormalSetVO> row_;
};
