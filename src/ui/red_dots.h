#pragma once
#include "engine/ui/widgets.h"
#include "ui/red_points.h"

// The dots that stand on buttons and list entries. In a template:
//   {"style": "dot", "eventkey": "RecruitCanFree", "right": 0, "top": 0}
// Which class to use depends on who lights the key, the client or the server, and on the points' parameters. UIRedPointServer
// is right for most.
class UIRedPointBase : public Component {
 public:
  SETTING(std::string, eventkey, "");
  SETTING(std::string, panelName, "");  // the dot goes out when this panel closes
  SETTING(bool, isEnabled, true);       // false: its owner registers it
  CHILD(SceneObject, redPointImage);

  void OnCreate() override;
  // To follow another key: UnRegister, set it, Register.
  void Register();
  void UnRegister();
  virtual void HandleRedPoint(const Args& paras) { Show(!paras.empty()); }
  void OnPanelClose(const Args& paras);

 protected:
  void Show(bool lit) { redPointImage->SetActive(lit); }
};

// Lit by a count.
class UIRedPoint : public UIRedPointBase {
 public:
  void HandleRedPoint(const Args& paras) override;
};
// Lit by a count or by the server's points.
class UIRedPointServer : public UIRedPointBase {
 public:
  void HandleRedPoint(const Args& paras) override;
};

// Lit by the server's point of just these parameters.
class UIRedPointServerCondition : public UIRedPointBase {
 public:
  SETTING(int64_t, param1, 0);
  SETTING(int64_t, param2, 0);
  SETTING(int64_t, param3, 0);
  SETTING(int64_t, param4, 0);
  SETTING(int64_t, param5, 0);

  void SetParams(int64_t one, int64_t two, int64_t three, int64_t four, int64_t five) {
    param1 = one;
    param2 = two;
    param3 = three;
    param4 = four;
    param5 = five;
  }
  void HandleRedPoint(const Args& paras) override;

 protected:
  const RedPointInfo* FindPoint(const Args& paras) const;
};
// The same for entries of a list. While the list sets canHandleRedPoint to false, the dot stays as it is.
class UIRedPointServerDetail : public UIRedPointServerCondition {
 public:
  bool canHandleRedPoint = true;
  void SetDetail(int64_t one, int64_t two, int64_t three, int64_t four, int64_t five) { SetParams(one, two, three, four, five); }
  void HandleRedPoint(const Args& paras) override;
};
// Lit by the server's points of some activities.
class UIRedPointServerActivity : public UIRedPointBase {
 public:
  using UpdateActivityDataCallBack = std::function<void()>;
  // Called before the points are looked at: it may set other activities.
  void SetDelegate(UpdateActivityDataCallBack callBack) { mUpdateDataCallback = std::move(callBack); }
  void SetActivityID(std::vector<int64_t> list) { activityIDs = std::move(list); }
  void HandleRedPoint(const Args& paras) override;

 private:
  std::vector<int64_t> activityIDs;
  UpdateActivityDataCallBack mUpdateDataCallback;
};

// Dots that follow no key by themselves: the component that owns them lights them. UIRedPointListContains is handed what was
// published, a count and the ids that it is about, and is lit when containId is one of these.
class UIRedPointList : public Component {
 public:
  CHILD(SceneObject, redPointImage);
  void OnCreate() override { redPointImage->SetActive(false); }
};
class UIRedPointListContains : public UIRedPointList {
 public:
  SETTING(std::string, eventkey, "");
  SETTING(int, containId, 0);
  void HandleRedPoint(const Args& paras);
};

// The dot on an entry of a list, say on a hero's card: it is lit when that hero is among those that the key is about. The classes
// below, derived from UIRedPointOf, say what their entry shows.
class UIRedPointOfItem : public UIRedPointBase {
 public:
  void Step() override;
  void HandleRedPoint(const Args& paras) override;

 protected:
  virtual int64_t Shown() const { return 0; }  // 0: the entry shows nothing

 private:
  int64_t shown_ = 0;
};
template <class Item, int64_t (*keyOf)(const Item&)>
class UIRedPointOf : public UIRedPointOfItem {
 protected:
  int64_t Shown() const override {
    auto* item = Owner().GetInParents<Item>();
    return item ? keyOf(*item) : 0;
  }
};
