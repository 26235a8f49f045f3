/*
 * Sends the code a player has typed to the server and shows the result as a tip. The answer does
 * not come back to the screen: CdkGCMessage passes it to GC_Draw_Cdk, which tells the result
 * without touching the panel.
 */
#include "social/gift_codes.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "net/messages.h"
#include "ui/ids.h"
#include "ui/images.h"
#include "ui/panel.h"
#include "ui/panel_gate.h"

// Gift codes, which the publisher hands out to players.

namespace CdkGCHandler {
// The result code becomes part of the tip's key: 2 gives CDKError2. Success has no branch of its
// own.
static void TellResult(int32_t code) { Tip(Str("CDKError", code)); }
static void GC_Draw_Cdk(const GC_Draw_Cdk_Msg& message) { TellResult(message.cdkCode); }
}  // namespace CdkGCHandler

MESSAGES(CdkGCMessage);
void CdkGCMessage::CollectObservers() { On(CdkGCHandler::GC_Draw_Cdk); }

class CDKPanel : public UIPanelCtrlBase {
 public:
  CHILD(TextInput, inputExchange);
  OPTIONAL_CHILD(UITextureCtrl, roleImage);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    constexpr int storyteller = 9000046;
    if (roleImage) roleImage->SetTexture(storyteller);
  }
  void OnButtonExchange() {
    constexpr int unknownCode = 2;
    // An empty field is answered here with code 2, without a request.
    if (inputExchange->value.empty())
      CdkGCHandler::TellResult(unknownCode);
    else
      CdkCGMessage::CG_Draw_Cdk(inputExchange->value, true);
  }
  void OnCloseButton() {
    // _OnOpen does not empty the field, so it is done here.
    inputExchange->value.clear();
    CloseClick();
  }
  void OnClick() { CloseClick(); }  // closes the screen but keeps the typed code
};
COMPONENT(CDKPanel, UIPanelCtrlBase, OnButtonExchange, OnCloseButton, OnClick);
PANEL(CDKPanel, UIPanelDefine::CDKPanel);
BELONGS_TO(UIPanelDefine::CDKPanel, Functions::CDK);
