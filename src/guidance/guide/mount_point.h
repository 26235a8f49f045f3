#pragma once
#include "engine/ui/widgets.h"
#include "staticdata/shared/guide.h"

// A place that the guide can point at. It is added to a button or another object that the player touches. Steps refer to it by
// its id:
//   {"text": "Recruit", "calls": "OnClubBtnClicked", "GuideMountPointCtrl": {"id": 10002}}
class GuideMountPointCtrl : public Component {
 public:
  SETTING(int, id, 0);
  SETTING(int, item, -1);                   // index of an item if the object is a list
  SETTING(bool, shades, true);              // the rest of the screen darkens while the guide points at it
  SETTING(std::string, part, "");           // name of an object inside that item, if only this is touched
  OPTIONAL_CHILD(SceneObject, bindOjbect);  // the object that is touched, if not the one with this component
  OPTIONAL_CHILD(SceneObject, posBindObj);  // the object that the finger points at, if not the one that is touched
  SETTING(bool, bindUIBackground, false);   // touches go to the battlefield, unless the mount point lies over a post

  bool IsThere() const;  // whether it is on the screen
  SceneObject* Target() const;
  Widget::Rect Area() const;                // on the screen
  void SetSceneGuide(int finishArgument2);  // moves it over an object in the battle; see EmGuideBindType
  void Touch(std::string_view operation, const Value& argument = {});
  void OnClick();  // a touch before the finger has arrived finishes the step as well

  void Step() override;
  void OnDisabled() override { Unregister(); }

 private:
  SceneObject* Item() const;
  void Unregister();
  int seenFor_ = 0;  // frames
  bool isHandedOn_ = false;
  EmGuideBindType bound_ = EmGuideBindType::normal;
  Handle<SceneObject> tower_;
  glm::vec3 place_{0};  // world position of a point on a path
};

// Adds mount points with consecutive ids to the first items of a list.
class GuideMountPointList : public Component {
 public:
  SETTING(int, firstID, 0);
  SETTING(int, count, 1);
  SETTING(std::string, part, "");
  void OnCreate() override;
};

// For a list of heroes that has a mount point. After a lost battle the guide points at a certain hero: this scrolls to the hero
// and moves the mount point there.
class GuideHeroPointCtrl : public Component {
 public:
  void Step() override;
};

// Tells the guide that a button was touched.
class GuideClickEventTriggerCtrl : public Component {
 public:
  SETTING(int, triggerEventParam, 0);
  void OnClick();
};

namespace BeginnersGuideLogic {
GuideMountPointCtrl* GetMountPoint(int id);                   // null while it isn't visible
bool RegisterMountPoint(int id, GuideMountPointCtrl& point);  // returns false if another visible mount point has this id
void UnregisterMountPoint(int id);
void BindUIObject(SceneObject& go, int id, int item = -1, const std::string& part = "");  // adds a mount point
}  // namespace BeginnersGuideLogic
