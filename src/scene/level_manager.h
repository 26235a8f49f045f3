#pragma once
#include <vector>

#include "engine/component.h"
#include "engine/scene_object.h"

class IrregularObject;
class LevelInfo;
enum class EmBuildingName : int;

// Who takes part in a level: the battle's heroes and monsters, and its end points.
class LevelActor : public Component {
 public:
  struct Info {
    int32_t myId = 0;   // of the hero or monster
    int64_t myKey = -1;  // of a hero that is somebody's
  };
  Info actorInfo;
  virtual void Clear() {}              // forgets what happened to it, to be used again
  virtual void Release(bool half) { (void)half; }
};

// What makes a scene run: one class for each kind of scene. The loading drives it through its steps, one a frame, in the order in
// which they stand here.
class LevelManagerBase : public Component {
 public:
  virtual void InitUIPanel() {}  // as soon as it is made current
  virtual void InitializeLevel() {}
  virtual void InitLevelAttData() {}
  virtual void GetMainFilesToBeDownload() {}
  virtual void PreLoadUI() {}
  virtual void LoadSoundFile() {}
  virtual void PreLoadMonsters() {}
  virtual void PreLoadNewGuideHeros() {}
  virtual bool PreLoadInHeros(bool force) { return force || true; }  // asked each frame until it is done
  virtual void StartLevel() {}
  virtual bool StartLevelOver() { return true; }  // asked each frame until it is done
  // `half`: the state is left, but its objects stay.
  virtual void Release(bool half) { (void)half; }

  // A building of the city or the club was clicked.
  virtual void OnBuildingFunctionCall(EmBuildingName buldingName, int functionID) { (void)buldingName, (void)functionID; }
  void OnBuildingPress(IrregularObject* building, bool isPress);
  void OnBuildingClick();  // counts only after a press

  // The actors of a battle or duel, and those kept ready for the next one, hidden below this object.
  LevelInfo* levelInfo();
  LevelActor* GetEnemyById(int id) const;
  LevelActor* GetHeroById(int id) const;
  LevelActor* GetHeroFromPreload(int heroID, bool remove);
  LevelActor* GetHeroFromPreloadByHeroKey(int64_t heroKey, bool remove);  // -1 is nobody's key
  LevelActor* GetHeroActorInPreloadListByHeroKey(int64_t heroKey) const;
  void MoveHeroToPreload(LevelActor* hero);
  void UnloadPreloadHeroRes();
  std::vector<Handle<LevelActor>> preloadList, heroList, monsterList, endPointList;

 private:
  Handle<LevelInfo> levelInfo_;
  Handle<IrregularObject> currentPressSceneObj_;
};
