/*
 * Opens a window with four tabs and fills the page about the player's role. UISetting gives each
 * tab its page object; SettingRolePage then reads RoleDataCenter and PlatformManager anew whenever
 * it is enabled. Most of its buttons only pass the request on to another panel, the host or the
 * platform. The VIP toggle works in both directions: it shows the stored state and also sends
 * changes to the server, so setting it from code must not count as a new wish.
 */
#include "app/login/level_manager_login.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "host/android_intraction.h"
#include "platform/platform_manager.h"
#include "player/functions.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "player/role_messages.h"
#include "player/role_summary.h"
#include "player/vip_messages.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/shared/role.h"
#include "ui/head_icons.h"
#include "ui/ids.h"
#include "ui/panel.h"
#include "ui/panel_gate.h"
#include "ui/tabs.h"

using NorvikLocalization::Get;

// The settings window. Its pages are about the player's role, this device, help, and the other game servers; each loads its
// content when it is shown.
class UISetting : public UIPanelCtrlBase {
 public:
  CHILD(UITabCtrl, tabs);
  CHILD(SceneObject, charactorGo);
  CHILD(SceneObject, setGo);
  CHILD(SceneObject, helpGo);
  CHILD(SceneObject, servGo);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    // The place of Help in the list given to SetTabs, counted from 0: Player 0, Settings 1, Help
    // 2, Servers 3. It must change with the order of the tabs.
    constexpr int helpTab = 2;
    tabs->SetTabs({{Get("Player"), charactorGo}, {Get("Settings"), setGo}, {Get("Help"), helpGo}, {Get("Servers"), servGo}});
    tabs->SetBtnVisable(helpTab, RoleDataCenter::IsFunctionOpened(Functions::Help));
  }
};
COMPONENT(UISetting, UIPanelCtrlBase);
PANEL(UISetting, UIPanelDefine::UIGameSetting);
BELONGS_TO(UIPanelDefine::UIGameSetting, Functions::SetUp);

class SettingRolePage : public Component {
 public:
  CHILD(UIRoleAttInfoCtrl, role);
  CHILD(Label, labelUID);
  CHILD(UIImageCtrl, headImgFrame);
  CHILD(Toggle, HideVipToggle);
  CHILD(SceneObject, cdKeyGroup);
  CHILD(SceneObject, userCenterBtn);  // for shops that have accounts of their own
  CHILD(SceneObject, changeAccountBtn);
  void OnEnabled() override {
    using namespace PlatformManager;
    bool hasCentre = IsSupportUserCenter();
    userCenterBtn->SetActive(hasCentre);
    // Either a logout or a user center that can switch accounts is enough. Support for switching
    // alone, without a center, doesn't show the button.
    changeAccountBtn->SetActive(IsSupportLogout() || (hasCentre && IsSupportSwitchAccount()));
    auto& info = RoleDataCenter::Info();
    // A missing row is only logged; the rest of the page is still filled.
    if (!PlayerExpTemplateVODataCenter::CheckHasID(info.lv))
      Log::Error(MUtils::Format("player exp template id = {0} is not found", info.lv));
    labelUID->SetText(Str("UID:", info.roleKey));
    MUtils::SetHeadIconFrame(info.headframeId, headImgFrame);
    HideVipToggle->Owner().SetActive(info.vipLv > 0 && RoleDataCenter::IsFunctionOpened(Functions::Vip));
    ShowVipSwitch();
    cdKeyGroup->SetActive(RoleDataCenter::IsFunctionOpened(Functions::CDK));
  }

  // Sends real changes only. When ShowVipSwitch puts the toggle at the stored state, hide equals
  // IsVipHidden() and no further request starts, even if the toggle reports that change.
  void OnHideVipToggleChange(bool hide) {
    if (hide != IsVipHidden()) Hide(hide);
  }
  void OnBtnChangeIconClicked() { OpenPanel(UIPanelDefine::ChangeIconPanel); }
  // Closes this window at once, without waiting for the answer.
  void OnBtnChangeNameClicked() {
    UIPanelManagerLocal::instance->ClosePanel(UIPanelDefine::UIGameSetting);
    RoleCGMessage::CG_ReFreshname(true);  // the answer opens the panel
  }
  void OnBtnCopyUIDClicked() {
    AndroidIntraction::CopyText(std::to_string(RoleDataCenter::Info().roleKey));
    Tip("RoleDetail_button_CopyUID_OK");
  }
  void EnterUserCenter() { PlatformManager::EnterUserCenter(); }
  // The flags are cleared before SavePlayerPrefs, which would otherwise run with the old values.
  void ChangeAccount() {
    PlatformManager::ChangeAccount();
    LevelManagerLogin::isFacebookLogin = LevelManagerLogin::isGoogleLogin = false;
    LevelManagerLogin::SavePlayerPrefs();
  }
  void OnBtnCdkCLick() { OpenPanel(UIPanelDefine::CDKPanel); }

 private:
  // Only 1 means hidden; any other value counts as shown.
  static bool IsVipHidden() { return RoleDataCenter::Info().vipSwitch == 1; }
  void ShowVipSwitch() { HideVipToggle->value = IsVipHidden(); }
  // Until the answer comes, the toggle shows what the player chose. If he turns it on and
  // vipSwitch is still 0 afterwards, it goes back to off.
  Routine Hide(bool hide) {
    co_await VipCGMessage::CG_VipSwitch(hide, true);
    ShowVipSwitch();  // shows the state that the server has kept, since it may have refused
  }
};
COMPONENT(SettingRolePage, Component, OnHideVipToggleChange, OnBtnChangeIconClicked, OnBtnChangeNameClicked, OnBtnCopyUIDClicked,
          EnterUserCenter, ChangeAccount, OnBtnCdkCLick);
