#pragma once
#include <vector>

#include "engine/component.h"
#include "engine/scene_object.h"

class ActorAIBase;
class EndPointAI;
class IrregularObject;
class LevelInfo;
enum class EmBuildingName : int;

// Runs a scene: there is one class for each kind of scene. While a scene loads, LoadingManager calls these steps in this order,
// one a frame.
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
  virtual void OnBuildingFunctionCall(EmBuildingName buldingName, int functionID) {
    (void)buldingName;
    (void)functionID;
  }
  void OnBuildingPress(IrregularObject* building, bool isPress);
  void OnBuildingClick();  // counts only after a press
  LevelInfo* levelInfo();

  // The actors of a battle or duel, and those kept ready for the next one, hidden below this object. The battles know the actors'
  // classes, so these functions are defined there.
  ActorAIBase* GetEnemyById(int id) const;
  ActorAIBase* GetHeroById(int id) const;
  ActorAIBase* GetHeroFromPreload(int heroID, bool remove);
  ActorAIBase* GetHeroFromPreloadByHeroKey(int64_t heroKey, bool remove);
  ActorAIBase* GetHeroActorInPreloadListByHeroKey(int64_t heroKey) const;
  void MoveHeroToPreload(ActorAIBase* hero);
  void UnloadPreloadHeroRes();
  std::vector<Handle<ActorAIBase>> preloadList, heroList, monsterList;
  std::vector<Handle<EndPointAI>> endPointList;

 private:
  Handle<LevelInfo> levelInfo_;
  Handle<IrregularObject> currentPressSceneObj_;
};
