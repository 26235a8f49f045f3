#pragma once
#include "engine/ui/widgets.h"
#include "staticdata/shared/guide.h"

// A place that the guide can point at. It stands on a button, or on whatever is to be touched; steps name it by its number:
//   {"text": "Recruit", "calls": "OnClubBtnClicked", "GuideMountPointCtrl": {"id": 10002}}
class GuideMountPointCtrl : public Component {
 public:
  SETTING(int, id, 0);
  SETTING(int, item, -1);                   // of the list that it stands on, the so-manieth
  SETTING(bool, shades, true);              // all around it grows dark while the guide points at it
  SETTING(std::string, part, "");           // and what of that
  OPTIONAL_CHILD(SceneObject, bindOjbect);  // the object that is touched, if not the one with this component
  OPTIONAL_CHILD(SceneObject, posBindObj);  // the object that the finger points at, if not the one that is touched
  SETTING(bool, bindUIBackground, false);   // it is the battlefield that is touched, unless it lies over a post

  bool IsThere() const;  // and its place can be seen
  SceneObject* Target() const;
  Widget::Rect Area() const;                // on the screen
  void SetSceneGuide(int finishArgument2);  // lays it over something in the battle; see EmGuideBindType
  void Touch(std::string_view operation, const Value& argument = {});
  void OnClick();  // by a player who was quicker than the finger

  void Step() override;
  void OnDisabled() override { Unregister(); }

 private:
  SceneObject* Item() const;
  void Unregister();
  int seenFor_ = 0;  // frames
  bool isHandedOn_ = false;
  EmGuideBindType bound_ = EmGuideBindType::normal;
  Handle<SceneObject> tower_;
  glm::vec3 place_{0};  // in the world, of a point of a path
};

// So many mount points in a row, for the first items of a list that comes and goes.
class GuideMountPointList : public Component {
 public:
  SETTING(int, firstID, 0);
  SETTING(int, count, 1);
  SETTING(std::string, part, "");
  void OnCreate() override;
};

// On a list of heroes, beside its mount point: after a lost battle the guide means a certain hero, which is brought into view.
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
GuideMountPointCtrl* GetMountPoint(int id);                   // null while it isn't seen
bool RegisterMountPoint(int id, GuideMountPointCtrl& point);  // false: the first one counts, until it goes
void UnregisterMountPoint(int id);
void BindUIObject(SceneObject& go, int id, int item = -1, const std::string& part = "");  // makes it one, or an item of it
}  // namespace BeginnersGuideLogic
