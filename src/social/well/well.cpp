/*
 * Shows what the next coin thrown into the well would bring. A reply from the server replaces the
 * stored message and then announces WellData, at which the red point and the open panel look up
 * the next coin again. Throwing a coin sends just a request, so the count changes when a reply
 * arrives.
 */
#include "social/well/well.h"

#include "core/localization.h"
#include "core/per_player.h"
#include "core/text.h"
#include "net/data_bus.h"
#include "social/well/ids.h"
#include "ui/panel.h"
#include "ui/red_points.h"

TABLE(WellTemplateVO);
FETCH(WellData, WellCGMessage::CG_Show_Well(false));

namespace {
PerPlayer<GC_Well_Msg> well;
// After 2 coins this finds row 3; no such row means that the well is dry.
Row<WellTemplateVO> NextCoin() { return WellTemplateVODataCenter::GetTemplateVO(well->coins + 1); }
const RedPointRule dot("WellWaits", {EmDataType::WellData}, [] { return bool(NextCoin()); });

void GC_Well(const GC_Well_Msg& message) {
  *well = message;
  // Announced after the store, since listeners read `well`.
  DynamicDataCenter::ReceiveData(EmDataType::WellData);
}
}  // namespace
MESSAGES(WellGCMessage);
void WellGCMessage::CollectObservers() { On(24501, GC_Well); }

class WellPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, offer);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    Follow(EmDataType::WellData, &WellPanel::Show);
    Show();
  }
  void Throw() { WellCGMessage::CG_Throw_Coin(true); }

 private:
  void Show() {
    auto coin = NextCoin();
    offer->SetText(coin ? MUtils::Format(NorvikLocalization::Get("Well_Offer"), coin->silver) : NorvikLocalization::Get("Well_Dry"));
  }
};
COMPONENT(WellPanel, UIPanelCtrlBase, Throw);
PANEL(WellPanel, UIPanelDefine::WellPanel);
