#include "hero/hero_compose_panel.h"

#include "core/localization.h"

COMPONENT(UIHeroComposePanel, UIPanelCtrlBase, OnClick);
PANEL(UIHeroComposePanel, UIPanelDefine::UIHeroComposePanel);

void UIHeroComposePanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  if (auto hero = args.Get<Ptr<HeroData>>(0)) waiting_.push_back(hero);
  if (waiting_.empty()) return CloseClick();
  portrait->SetPortrait(*waiting_.front());
  heroDescription->SetText(NorvikLocalization::Get(waiting_.front()->heroTmpl->typeID));
}
void UIHeroComposePanel::OnClick() {
  waiting_.pop_front();
  waiting_.empty() ? CloseClick() : _OnOpen({});
}
void UIHeroComposePanel::_OnClose() {
  UIPanelCtrlBase::_OnClose();
  waiting_.clear();
}
