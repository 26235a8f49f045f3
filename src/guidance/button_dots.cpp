// Dots with rules of their own, for buttons of the city.
#include "ui/ids.h"
#include "ui/panel.h"
#include "ui/red_dots.h"

namespace {
bool HasPoints(const Args& paras) { return paras.Has<RedPointInfos>(0) && !paras.Get<RedPointInfos>(0)->empty(); }
bool IsLit(const Args& paras) { return paras.Has<int64_t>(0) ? paras.Get<int64_t>(0) > 0 : HasPoints(paras); }
}  // namespace

// Of a button behind which several things wait: it is lit as long as one of them does.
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

// Of tasks that are done: from the beginning on, before other dots are shown. A button under it can lead to them.
class UIRedPointTask : public UIRedPointBase {
 public:
  void HandleRedPoint(const Args& paras) override { Show(HasPoints(paras)); }
  void OnBtnClick() { OpenPanel(UIPanelDefine::TASKPANEL); }
};
COMPONENT(UIRedPointTask, UIRedPointBase, OnBtnClick);

// Of the black market, which the client itself may light too.
class UIRedPointBlackMarket : public UIRedPointServer {
 public:
  void HandleRedPoint(const Args& paras) override {
    Show(paras.Has<int64_t>(0) ? IsLit(paras) : HasPoints(paras) && RedPointManager::IsShowRedPoint());
  }
};
COMPONENT(UIRedPointBlackMarket, UIRedPointServer);
