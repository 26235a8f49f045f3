#pragma once
#include <string>

#include "core/common_define.h"
#include "core/held.h"
#include "core/localization.h"

class SceneObject;

// How the game speaks to the player. Every floor may ask for it; the UI shows it (src/ui), and where there is no screen it is
// logged.

// A short sentence over everything. Flying ones rise one after another, the other kind replaces what it showed before.
namespace UIPopTipsManager {
void PopText(const std::string& notice, bool bfly = true, const std::string& color = "ffffff");
}
// The same with a text of the player's language, its places filled: Tip("Friend_Added", name);
template <class... Values>
void Tip(std::string_view key, const Values&... values) {
  UIPopTipsManager::PopText(NorvikLocalization::Get(key, values...));
}

// Covers the screen and takes all touches while the player must wait, for a login or a payment. Message boxes stand above it.
namespace ForceInputCtrl {
// The cover stays while the result is held, and a second longer. If `closeAuto` is above 0.5, it never stays for more seconds
// than that.
[[nodiscard]] Held ShowForceInputPanel(const std::string& showStr = "", float closeAuto = 0);
void Hide();  // ends that second at once
bool IsActive();
}  // namespace ForceInputCtrl

enum class LogPanelType { type_01, type_02 };  // the second has a check box against further reminders

namespace MUtils {
// The message box, with a text or the key of one. Its buttons call operations of an object, by name; without a name for Cancel
// there is only OK. Buttons without a text of their own say OK and Cancel.
void ShowNotice(const std::string& info, SceneObject* HandleObj, const std::string& OkFuncName, const std::string& CancelFuncName,
                const std::string& okbtnText = "", const std::string& cancelText = "");
// The same with two buttons and callbacks, either of which may be null.
void ShowNotice(const std::string& info, VoidDelegate okfunc, VoidDelegate cancelfunc, const std::string& okbtnText = "",
                const std::string& cancelText = "");
void ShowNotice(const std::string& info, VoidDelegate okfunc, VoidDelegate cancelfunc, LogPanelType panelType, bool showIsTipBtn,
                const std::string& isTipBtnType);
void ShowNoticeWithoutCancel(const std::string& info, VoidDelegate okfunc = nullptr);

// Takes the result code that every reply begins with: false for success. Any other has been told to the player, and the reply's
// handler isn't called.
bool ShowGCMessageError(int32_t feedback);
}  // namespace MUtils
