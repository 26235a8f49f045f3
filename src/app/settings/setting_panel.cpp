#include "app/login/game_notices.h"
#include "app/login/level_manager_login.h"
#include "app/return_to_login.h"
#include "core/localization.h"
#include "core/text.h"
#include "net/data_bus.h"
#include "player/role_data_center.h"
#include "staticdata/shared/role.h"
#include "ui/panel.h"

// The player's role and account, and what he may set.
class UISetting : public UIPanelCtrlBase {
 public:
  CHILD(Label, labelName);
  CHILD(Sprite, headImg);
  CHILD(Label, labelLevel);
  CHILD(Label, labelUID);
  CHILD(Label, labelExp);
  CHILD(ProgressBar, sliderExp);
  CHILD(SceneObject, AccountBindButton);  // for guests
  CHILD(SceneObject, LogoutButton);       // for all others

  void _OnOpen(const Args&) override {
    DynamicDataCenter::RequestData(EmDataType::PLAYERINFO, Bound(this, &UISetting::SetRoleInfo), true);
  }
  void _OnClose() override { DynamicDataCenter::RemoveCallBack(EmDataType::PLAYERINFO, Bound(this, &UISetting::SetRoleInfo)); }
  void Step() override {  // a guest may become an account while it is open
    AccountBindButton->SetActive(LevelManagerLogin::isYKLogin);
    LogoutButton->SetActive(!LevelManagerLogin::isYKLogin);
  }

  void SetRoleInfo(const Args&) {
    auto& role = RoleDataCenter::Info();
    labelName->markup = false;
    labelName->text = role.name;
    headImg->spriteName = Str("head_", role.image);
    labelLevel->text = Str("Lv.", role.lv);
    labelUID->text = Str("UID:", role.roleKey);
    auto row = PlayerExpTemplateVODataCenter::GetTemplateVO(role.lv);
    if (!row || row->exp <= 0) return;
    labelExp->text = Str(role.curExp, '/', row->exp);
    sliderExp->value = static_cast<float>(role.curExp) / static_cast<float>(row->exp);
  }

  void OnSetLanguage() { UIPanelManagerLocal::instance->OpenPanel(UIPanelDefine::UIMutilanguagePanel); }
  void OnBtnCdkCLick() { UIPanelManagerLocal::instance->OpenPanel(UIPanelDefine::CDKPanel); }
  void OpenAnnouncement() {
    Main::OpenGameNotice(false);
    if (!GameSettingData::AnnouncementSave.empty()) UIPanelManagerGlobal::instance->OpenPanel(UIPanelDefine::Announcement);
  }
  void AccountBind() {
    if (!LevelManagerLogin::isYKLogin) return;
    LevelManagerLogin::isBindAccountIng = true;
    UIPanelManagerLocal::instance->OpenPanel(UIPanelDefine::UIBindAccountRegistpanel);
  }
  void SwitchUser() { Main::ReturnTOLogin(true, true); }
  void LogoutAccount() { Main::ReturnTOLogin(true, false); }
};
COMPONENT(UISetting, UIPanelCtrlBase, OnSetLanguage, OnBtnCdkCLick, OpenAnnouncement, AccountBind, SwitchUser, LogoutAccount);
PANEL(UISetting, UIPanelDefine::UIGameSetting);
