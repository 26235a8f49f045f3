/*
 * Shows three small panels: a help text in a window as high as its text, an underlined word that
 * opens that window, and a picture that may lead to a web page. The word hands its localized text
 * to UIHelpPanel::Show, which passes it through OpenPanel to _OnOpen as the first argument.
 * Opening without arguments leaves the previous text and size.
 */
#include "ui/help_panel.h"

#include "core/localization.h"
#include "host/web_page.h"
#include "ui/ids.h"

using NorvikLocalization::Get;

COMPONENT(UIHelpPanel, UIPanelCtrlBase);
COMPONENT(DetailDescriptionCtrl, Component, OnDetailBtnClick, OnClick);
COMPONENT(UIADPanel, UIPanelCtrlBase, OnClick, OnPicClick);
PANEL(UIHelpPanel, UIPanelDefine::UIHelpPanel);
PANEL(UIADPanel, UIPanelDefine::UIAdPanel);

void UIHelpPanel::Show(const std::string& text) { OpenPanel(UIPanelDefine::UIHelpPanel, text); }
void UIHelpPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  if (args.empty()) return;
  lblHelpInfo->SetText(args.Get<std::string>(0));
  scrollView->ResetPosition();
  // The window is as high as its text; one that is too long scrolls.
  constexpr int around = 180;
  // The height found at the first open becomes the limit, because the next line overwrites
  // window->height. Read again later, a short text would cap each longer one. With a limit of 900,
  // a text 300 high gives 480 and one 800 high gives 900.
  if (highest_ == 0) highest_ = window->height;
  window->height = std::min(highest_, static_cast<int>(lblHelpInfo->PrintedSize().y) + around);
  window->Owner().position.y = static_cast<float>(window->height) / 2;
}

void DetailDescriptionCtrl::OnCreate() {
  Owner().GetOrAdd<Touchable>();
  lblBtnName->SetText("[u]" + Get(nameKey) + "[/u]");
}
void DetailDescriptionCtrl::OnDetailBtnClick() { UIHelpPanel::Show(Get(textKey)); }

void UIADPanel::_OnOpen(const Args& args) {
  constexpr int picture = 9600001;
  UIPanelCtrlBase::_OnOpen(args);
  adPic->SetTexture(picture);
}
void UIADPanel::OnPicClick() {
  if (!page.empty()) Host::OpenWebPage(page);
  CloseClick();
}
