/*
 * Turns texts and the server's result codes into a passing tip, a message box or nothing at all.
 * The forms of ShowNotice pack their arguments in the order that the box reads them, and set
 * callbacks only after it has opened, since opening clears them. ShowGCMessageError picks one of
 * these forms by the code, adds what has to follow, and is handed to GCMessage at the start.
 */
#include "ui/notices.h"

#include "core/localization.h"
#include "core/td_debug.h"
#include "net/messages.h"
#include "staticdata/shared/texts.h"
#include "ui/ask_until_told.h"
#include "ui/ids.h"
#include "ui/message_box.h"

using NorvikLocalization::Get;

namespace {
// Without the global panel manager the text only goes to the log and null is returned, so whoever
// sets handlers checks the result.
UILogPanel* OpenBox(const Args& args) {
  auto* screens = UIPanelManagerGlobal::instance.Get();
  if (!screens) {
    Log::Warning(args.Get<std::string>(1));
    return nullptr;
  }
  return dynamic_cast<UILogPanel*>(OpenPanel(UIPanelDefine::UILogPanel, args));
}

void CloseLocal(const char* panel) {
  if (UIPanelManagerLocal::instance) UIPanelManagerLocal::instance->ClosePanel(panel);
}
}  // namespace

namespace MUtils {
void ShowNotice(const std::string& info, SceneObject* HandleObj, const std::string& OkFuncName, const std::string& CancelFuncName,
                const std::string& okbtnText, const std::string& cancelText) {
  OpenBox(Args::Of(LogPanelType::type_01, info, HandleObj, OkFuncName, CancelFuncName, okbtnText, cancelText));
}
void ShowNotice(const std::string& info, VoidDelegate okfunc, VoidDelegate cancelfunc, const std::string& okbtnText,
                const std::string& cancelText) {
  if (auto* box = OpenBox(Args::Of(LogPanelType::type_01, info, nullptr, nullptr, nullptr, okbtnText, cancelText)))
    box->SetClickFunc(std::move(okfunc), std::move(cancelfunc));
}
void ShowNotice(const std::string& info, VoidDelegate okfunc, VoidDelegate cancelfunc, LogPanelType panelType, bool showIsTipBtn,
                const std::string& isTipBtnType) {
  auto* box = OpenBox(Args::Of(panelType, info, nullptr, nullptr, nullptr));
  if (!box) return;
  box->SetClickFunc(std::move(okfunc), std::move(cancelfunc));
  box->SetIsTipBtn(showIsTipBtn, isTipBtnType);
}
void ShowNoticeWithoutCancel(const std::string& info, VoidDelegate okfunc) {
  // The empty strings matter: the box drops Cancel only for an operation that is given but empty,
  // whereas nullptr, as above, keeps the button.
  if (auto* box = OpenBox(Args::Of(LogPanelType::type_01, info, nullptr, "", ""))) box->SetClickFunc(std::move(okfunc), nullptr);
}

// Tells whether the code was a failure, not whether something was shown: -1020 shows nothing and
// still returns true.
bool ShowGCMessageError(int32_t feedback) {
  if (feedback == CommonDefine::FEEDBACK_SUCCESS) return false;
  auto row = ErrorTemplateVODataCenter::GetTemplateVO(feedback);
  // A code that the table doesn't know still reaches the player, as its bare number.
  if (!row) {
    Log::Error(Str("error code not exist in staticDataCenter's table : ", feedback));
    ShowNoticeWithoutCancel(Get("Server_ErrorCode") + std::to_string(feedback));
    return true;
  }
  TDDebug::LogNet(Str("feedback=", feedback, " Error:", row->display));

  auto text = Get(row->name);
  // Both ends belong to the range, 14 codes in all, and none of them gets to the switch.
  if (feedback >= -1855 && feedback <= -1842) {
    UIPopTipsManager::PopText(text);
    return true;
  }
  switch (feedback) {
    case -1020:
      break;  // nothing to tell
    case -1832:
    case -1821:
    case -1216:
    case -1210:
    case -1209:
    case -1116:
    case -1015:
      UIPopTipsManager::PopText(text);
      break;
    case -1913:
      Tip("club_name_correct_suc");
      break;
    case -1912:
    case -1219:
    case -1218:
    case -1217:
      UIPopTipsManager::PopText(text);
      CloseLocal(UIPanelDefine::ClubAddUIPanel);
      break;
    case -1428:
    case -1098:
    case -1087:
      // The lambda reads the hook when the player answers, not when the notice opens.
      ShowNoticeWithoutCancel(text, [] { noticeActions::returnToLogin(); });
      break;
    case -1279:
      ShowNoticeWithoutCancel(Get("Club_You_Exited_Club"), [] { noticeActions::quitClub(); });
      break;
    case -1038:
      ShowNoticeWithoutCancel(text);
      noticeActions::fetchOrnamentChips();
      break;
    case -1536:
      ShowNoticeWithoutCancel(text);
      CloseLocal(UIPanelDefine::RoulettePanel);
      break;
    default:
      // IsAskedAgain holds back only this general notice; the codes listed above are shown
      // regardless.
      if (!IsAskedAgain()) ShowNoticeWithoutCancel(text);
  }
  return true;
}
}  // namespace MUtils

AT_START { GCMessage::ShowGCMessageError = MUtils::ShowGCMessageError; }
