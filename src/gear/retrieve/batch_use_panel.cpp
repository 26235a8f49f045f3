#include "core/common_define.h"
#include "gear/retrieve/ids.h"
#include "gear/retrieve/retrieve_data_center.h"
#include "hero/bag/count_panels.h"

// Asks how many of a hero's fragments go on the altar. Opened with the stack, and what to call after OK and after a cancel.
class UIRetrieveBatchUse : public UIBagCountPanel {
 public:
  void _OnOpen(const Args& args) override {
    UIBagCountPanel::_OnOpen(args);
    chosen_ = args.Get<VoidDelegate>(1);
    cancelled_ = args.size() > 2 ? args.Get<VoidDelegate>(2) : nullptr;
    Choose(1);
  }
  void _OnClose() override {
    UIBagCountPanel::_OnClose();
    auto call = std::exchange(cancelled_, nullptr);
    if (call) call();
  }

 private:
  void Confirm() override {
    RetrieveDataCenter::AddToSplitList(entry.thing.id, sellNum);
    cancelled_ = nullptr;
    if (chosen_) chosen_();
  }
  VoidDelegate chosen_, cancelled_;
};
COMPONENT(UIRetrieveBatchUse, UIBagCountPanel);
PANEL(UIRetrieveBatchUse, UIPanelDefine::UIRetrieveBatchUse);
