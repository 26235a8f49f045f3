#pragma once
#include "ui/images.h"
#include "ui/panel.h"

// Rules and explanations: UIHelpPanel::Show(Get("Arena_Help")).
class UIHelpPanel : public UIPanelCtrlBase {
 public:
  static void Show(const std::string& text);

  CHILD(Widget, window);
  CHILD(Label, lblHelpInfo);
  CHILD(ScrollView, scrollView);
  void _OnOpen(const Args& args) override;

 private:
  int highest_ = 0;
};

// An underlined word that opens a UIHelpPanel.
class DetailDescriptionCtrl : public Component {
 public:
  CHILD(Label, lblBtnName);
  SETTING(std::string, nameKey, "Refund_BtnName");
  SETTING(std::string, textKey, "Refund_DetailDescription");
  void OnCreate() override;
  void OnDetailBtnClick();
  void OnClick() { OnDetailBtnClick(); }
};

// A picture that leads to a page of the publisher's.
class UIADPanel : public UIPanelCtrlBase {
 public:
  CHILD(UITextureCtrl, adPic);
  void _OnOpen(const Args& args) override;
  void OnClick() { CloseClick(); }
  void OnPicClick();
  static inline std::string page;  // its address, from the settings; without one a tap only closes the panel
};
