#include "core/common_define.h"
#include "gear/retrieve/ids.h"
#include "gear/retrieve/retrieve_data_center.h"
#include "hero/bag/count_panels.h"

// Asks how many of a hero's fragments go on the altar. Opened with the stack, and what to call then.
class UIRetrieveBatchUse : public UIBagCountPanel {
 public:
  void _OnOpen(const Args& args) override {
    UIBagCountPanel::_OnOpen(args);
    chosen_ = args.Get<VoidDelegate>(1);
    Choose(Most());
  }

 private:
  void Confirm() override {
    RetrieveDataCenter::AddToSplitList(entry.thing.id, sellNum);
    if (chosen_) chosen_();
  }
  VoidDelegate chosen_;
};
COMPONENT(UIRetrieveBatchUse, UIBagCountPanel);
PANEL(UIRetrieveBatchUse, UIPanelDefine::UIRetrieveBatchUse);
