/*
 * Fills the details panel with the role's id and the countdowns for stamina and energy, and
 * handles its buttons. Opening the panel fills both parts directly; after that, one bus event
 * refreshes the id and another the countdowns. The name, level and bars are left to the
 * UIRoleAttInfoCtrl child, which listens for itself.
 */
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "host/android_intraction.h"
#include "player/functions.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "player/role_messages.h"
#include "player/role_summary.h"
#include "player/stamina.h"
#include "staticdata/shared/function_ids.h"
#include "ui/countdown.h"
#include "ui/ids.h"
#include "ui/panel.h"

// Shows all data of the player's role, with buttons for the name and the portrait.
class CharacterDetailsInfoPanel : public UIPanelCtrlBase {
 public:
  CHILD(UIRoleAttInfoCtrl, role);
  CHILD(Label, labelUID);
  CHILD(SceneObject, objStrengthYiHuiMan);   // shown when stamina is full
  CHILD(SceneObject, objStrengthWeiHuiMan);  // shown when it isn't
  CHILD(UICountDownTimer, labelStrengthCD);
  CHILD(UICountDownTimer, labelStrengthFullCD);
  CHILD(SceneObject, objEnergyYiHuiMan);
  CHILD(SceneObject, objEnergyWeiHuiMan);
  CHILD(UICountDownTimer, labelEnergyCD);
  CHILD(UICountDownTimer, labelEnergyFullCD);
  CHILD(Button, cdkBtn);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    // This is checked only on opening, so a later switch shows when the panel is opened again.
    cdkBtn->Owner().SetActive(!FunctionOpenMgr::CheckFunctionOffByGM(Functions::CDK));
    SetRoleInfo();
    SetStrengthEnergy();
    Follow(EmDataType::PLAYERINFO, &CharacterDetailsInfoPanel::SetRoleInfo);
    Follow(EmDataType::PLAYER_STRENGTH_ENERY, &CharacterDetailsInfoPanel::SetStrengthEnergy);
  }

  void OnBtnCopyUIDClicked() {
    // Copies the bare number, without the "UID:" that the label shows before it.
    AndroidIntraction::CopyText(std::to_string(RoleDataCenter::Info().roleKey));
    Tip("RoleDetail_button_CopyUID_OK");
  }
  void OnBtnChangeIconClicked() { OpenPanel(UIPanelDefine::ChangeIconPanel); }
  void OnBtnChangeNameClicked() {
    CloseClick();
    RoleCGMessage::CG_ReFreshname(true);  // the answer opens the panel
  }
  void OnBtnCdkCLick() { OpenPanel(UIPanelDefine::CDKPanel); }

 private:
  void SetRoleInfo() { labelUID->SetText(Str("UID:", RoleDataCenter::Info().roleKey)); }
  void SetStrengthEnergy() {
    // Stamina and energy share this function, so a change to the display applies to both.
    auto show = [](const RoleDataCenter::Regained& now, SceneObject& full, SceneObject& notFull, UICountDownTimer& next,
                   UICountDownTimer& last) {
      full.SetActive(now.secondsToFull == 0);
      notFull.SetActive(now.secondsToFull > 0);
      // The timers take milliseconds: 90 seconds become 90000. The factor is a long long, because
      // a 32-bit product would overflow after about 24 days.
      next.StartCountDown(now.secondsToNext * 1000ll);
      last.StartCountDown(now.secondsToFull * 1000ll);
    };
    show(RoleDataCenter::GetStrength(), *objStrengthYiHuiMan, *objStrengthWeiHuiMan, *labelStrengthCD, *labelStrengthFullCD);
    show(RoleDataCenter::GetEnergy(), *objEnergyYiHuiMan, *objEnergyWeiHuiMan, *labelEnergyCD, *labelEnergyFullCD);
  }
};
COMPONENT(CharacterDetailsInfoPanel, UIPanelCtrlBase, OnBtnCopyUIDClicked, OnBtnChangeIconClicked, OnBtnChangeNameClicked,
          OnBtnCdkCLick);
PANEL(CharacterDetailsInfoPanel, UIPanelDefine::CharacterDetailsInfoPanel);
