#include "ui/super_grid.h"

// A paragraph in a list: as high as its text.
class UICommonTextItemCtrl : public UISuperGridCell<std::string> {
 public:
  CHILD(Label, lblText);
  void Show() override {
    constexpr float apart = 10;
    lblText->SetText(data);
    lblText->FitContent();
    cellHeight = static_cast<float>(lblText->height) + apart;
  }
};
COMPONENT(UICommonTextItemCtrl, UISuperGridItemCtrl);
