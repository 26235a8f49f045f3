// Red dots of city buttons that need rules of their own.
#include "ui/ids.h"
#include "ui/panel.h"
#include "ui/red_dots.h"

namespace {
bool HasPoints(const Args& paras) { return paras.Has<RedPointInfos>(0) && !paras.Get<RedPointInfos>(0)->empty(); }
bool IsLit(const Args& paras) { return paras.Has<int64_t>(0) ? paras.Get<int64_t>(0) > 0 : HasPoints(paras); }
}  // namespace

// A dot for several features behind one button: it is lit while at least one of their keys is.
class UIRedPointActivity : public UIRedPointBase {
 public:
  SETTING(std::vector<std::string>, keys, {"SignInCanSign", "CanStrengthRaise"});
  void OnCreate() override {
    UIRedPointBase::OnCreate();
    RedPointManager::panelCloseDelegate.push_back(Bound(this, &UIRedPointBase::OnPanelClose));
    for (auto& key : keys) RedPointManager::eventDispatcher.RegisterEvent(key, Bound(this, &UIRedPointBase::HandleRedPoint));
  }
  void HandleRedPoint(const Args&) override {
    Show(std::ranges::any_of(keys, [](auto& key) { return IsLit(RedPointManager::eventDispatcher.GetData(key)); }));
  }
};
COMPONENT(UIRedPointActivity, UIRedPointBase);

// Lit while tasks are finished, even before the function "red dots" opens. A button with this dot can open the tasks.
class UIRedPointTask : public UIRedPointBase {
 public:
  void HandleRedPoint(const Args& paras) override { Show(HasPoints(paras)); }
  void OnBtnClick() { OpenPanel(UIPanelDefine::TASKPANEL); }
};
COMPONENT(UIRedPointTask, UIRedPointBase, OnBtnClick);

// The dot of the black market. The client can light it too, with a count.
class UIRedPointBlackMarket : public UIRedPointServer {
 public:
  void HandleRedPoint(const Args& paras) override {
    Show(paras.Has<int64_t>(0) ? IsLit(paras) : HasPoints(paras) && RedPointManager::IsShowRedPoint());
  }
};
COMPONENT(UIRedPointBlackMarket, UIRedPointServer);
