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
  CHILD(Label, labelOpenLevel);  // its name, or the level that opens it
  CHILD(Sprite, spriteStar);
  CHILD(SceneObject, newMark);  // the player has just reached it
  CHILD(UIRedPointServerDetail, redPoint);
  CHILD(Sprite, spriteFirstKill);
  CHILD(Label, labelFirstKill);      // the player who was the first to win this nightmare;
  CHILD(UIIconCtrl, itemIconCtrl);   // the thing that can be won there,
  CHILD(UIImageCtrl, heroIconCtrl);  // or the hero who earns it
  CHILD(UIParticleEffect, idleEffect);
  CHILD(UIParticleEffect, idleMoveEffect);  // the mark of the idle wave comes or goes
  CHILD(UIParticleEffect, selectEffect);    // the screen over the map is about it
  CHILD(UIParticleEffect, curEffect);
  SETTING(float, idleEnterEffectChangeSpTime, 1.45f);  // the mark is seen after so many seconds
  SETTING(float, idleOutEffectTime, 1.1f);             // and gone after so many
  CHILD(SceneObject, fightBtn);
  CHILD(FbWaveImportentItem, importentItem);
  CHILD(SceneObject, scanObj);  // while it is looked at
  CHILD(Sprite, scanProgress);

  void SetWave(int wave);                                        // 0: hides it
  void ShowClosed() { spriteButton->spriteName = Face(false); }  // until the player sees it open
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
  static inline Hook<bool()> isCampaignMarked;  // in the city; only then the waves show their dots

 private:
  std::string Face(bool isOpen) const;
  void ShowStation();
  Row<BattleNormalSetVO> row_;
};
