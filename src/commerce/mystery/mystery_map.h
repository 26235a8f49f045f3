#pragma once
#include "engine/routine.h"
#include "engine/ui/widgets.h"
#include "staticdata/world/mystery_land.h"

class AnimationController;

// A point of the path; its template says where it lies.
class MysteryLandMapItem : public Component {
 public:
  SETTING(int, pointId, 0);
};

// The board of the mystery land, larger than the screen, with the figure that walks it. It knows nothing of the server.
class MysteryLandMap : public Component {
 public:
  CHILD(SceneObject, ground);   // holds everything that moves when the player drags the board
  TEMPLATE(Sprite, roadPoint);  // marks the road between two points
  CHILD(SceneObject, moveToy);
  CHILD(AnimationController, figure);
  CHILDREN(SceneObject, flags, 2);  // shown at a fork, one for each way
  SETTING(float, mapWidth, 1920);
  SETTING(float, mapHeight, 1080);
  SETTING(float, moveToyDuration, 1);
  SETTING(float, moveCameraDuration, 0.3f);
  SETTING(float, moveAutoDuration, 5);

  std::function<void(int pointId)> playOverCallBack;  // called when the figure has arrived at a point

  void OnCreate() override { LayRoads(); }
  void SetWalker(int model);  // the model of the figure that walks the path
  void SetRolePos(int pointId);
  void GoContinue();  // walks to the next point; at a fork the player chooses one
  void OnFlagClickChoosePath(int way);
  void Stop();           // stops the figure
  void InitCameraPos();  // shows the part of the board with the figure
  void OnDrag(glm::vec2 units) {
    if (!sweeping_.Running()) MoveTo(glm::vec2(ground->position) + units, 0);
  }
  void SetCameraAutoMove() { sweeping_ = Sweep(); }  // for designers: shows the board from one corner to the other and back
  void OnFinalAwardClick();

 private:
  SceneObject* GetItemByPointId(int pointId) const;
  Row<MysteryLandPathTemplateVO> Here() const { return MysteryLandPathTemplateVODataCenter::GetTemplateVO(curPointId_, true); }
  void ShowFork(const MysteryLandPathTemplateVO& here);
  void SetFlagOff();
  void WalkTo(int pointId);
  void MoveTo(glm::vec2 place, float seconds);  // moves the view, at most to the edge of the board
  void Arrive();
  void LayRoads();
  Routine Sweep();
  int curPointId_ = 1, nextPointId_ = 1, model_ = 0;
  Routine sweeping_;
};
