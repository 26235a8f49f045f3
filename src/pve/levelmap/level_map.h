#pragma once
#include "pve/levelmap/idle_raises.h"
#include "pve/levelmap/level_item.h"
#include "pve/levelmap/level_map_view.h"

// The waves of a level, or the elite or nightmare waves of a chapter, on a road through a landscape. A template for each map says
// where they stand: BattleLevel/FbLevel 101, FbLevelSpecial 1, FbLevelNightmare 1.
class FbLevelMap : public Component {
 public:
  static inline Handle<FbLevelMap> instance;
  CHILD(Picture, background);
  CHILD(SceneObject, roads);
  CHILD(SceneObject, waves);
  TEMPLATE(Sprite, roadPoint);
  CHILD(UIParticleEffect, effectOpenLevel);
  CHILD(SceneObject, effectArrow);  // points at the wave to play next
  CHILD(HangUpAdvMgr, idleRaises);
  CHILD(SceneObject, raisesBtn);  // shows the last changes of the idle rates again

  void OnCreate() override;
  void Open(int levelOrChapter, FbLevelMapView::EmFbDifficulty difficulty);
  void Close();
  FbLevelNormalItem* GetWaveItem(int waveId) const;  // null when it isn't on this map
  void PlayArrowEffect(int waveId);
  void OpenLevelStart(int waveId);  // the road to a new wave lights up, then the wave
  void ShowHangUpAdv();             // shows how the rates of the idle wave have changed last
  void OnFight();                   // fights the wave that the screen over the map shows
  void MoveIdleMark();              // moves the mark from the previous idle wave to the present one

 private:
  void SaveHangUpAdv(const Args& args);
  using Places = std::vector<FbLevelNormalItem*>;
  Places Items() const { return marks_ ? marks_->AllBelow<FbLevelNormalItem>() : Places(); }
  void LayRoads();
  void ShowOpening();
  Routine LightUp();
  Routine MoveMark();
  Handle<SceneObject> marks_;
  std::string marksName_;
  std::map<int, std::vector<Handle<Sprite>>> roadPoints_;  // by the wave that they lead to
  int openingWave_ = 0, litPoints_ = 0;  // the wave that is just opening, and how many points of the road to it are lit
  Routine opening_, moving_;
};
