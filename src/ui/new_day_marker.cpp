#include "ui/anim_manager.h"
#include "ui/red_points.h"

// Lets some objects of a screen pulse until the player has closed a certain panel.
class NewDayCtrl : public Component {
 public:
  SETTING(std::vector<std::string>, newDayOnceObjs, {});  // names of the objects, anywhere below this one
  SETTING(std::string, panelName, "");                    // empty: they never stop

  void OnStart() override {
    RedPointManager::panelCloseDelegate.push_back(Bound(this, &NewDayCtrl::OnPanelClose));
    SetData(true);
  }
  void OnDisabled() override { std::erase(RedPointManager::panelCloseDelegate, Bound(this, &NewDayCtrl::OnPanelClose)); }
  void OnPanelClose(const Args& paras) {
    if (!panelName.empty() && paras.Get<std::string>(0) == panelName) SetData(false);
  }

 private:
  void SetData(bool moves) {
    for (auto& name : newDayOnceObjs) {
      auto* object = Owner().Descendant(name);
      if (auto* animation = object ? object->Get<UIAnimManager>() : nullptr) moves ? animation->Play() : animation->Stop();
    }
    Owner().position = glm::vec3(0);
    Owner().rotation = {1, 0, 0, 0};
    Owner().scale = glm::vec3(1);
  }
};
COMPONENT(NewDayCtrl, Component);
