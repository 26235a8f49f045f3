/*
 * Keeps the VIP button in step with the player's level. Player data, newly opened functions and
 * localization all lead to OnNews, which refills the button through SetIcon and then decides
 * whether it is visible. SetIcon returns false when it has nothing to show, and that hides the
 * button.
 */
#include "city/main_city_panel.h"
#include "core/localization.h"
#include "player/functions.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/static_data_center.h"
#include "ui/ids.h"
#include "ui/images.h"

// Shows picture and name of the next VIP level that has them.
class VipButtonCtrl : public Component {
 public:
  OPTIONAL_CHILD(Label, btnName);
  OPTIONAL_CHILD(UIImageCtrl, btnIcon);

  void OnStart() override {
    for (auto type : {EmDataType::PLAYERINFO, EmDataType::NEW_FUNCTION_OPEN})
      DynamicDataCenter::RequestData(type, Bound(this, &VipButtonCtrl::OnNews));
  }
  void OnLocalize() { OnNews({}); }
  bool SetIcon() {
    // A child that isn't bound is searched for below the owner and kept for later calls.
    if (!btnIcon) btnIcon = Owner().GetBelow<UIImageCtrl>();
    if (!btnName) btnName = Owner().GetBelow<Label>();
    if (!btnIcon || !btnName) {
      Log::Error("the VIP button has no picture or no label");
      return false;
    }
    auto next = StaticDataCenter::GetNextVipWithIcon(RoleDataCenter::Info().vipLv);
    if (!next) return false;
    btnIcon->SetImage(next->iconId);
    btnName->SetText(NorvikLocalization::Get(next->languageId));
    return true;
  }

 private:
  void OnNews(const Args&) {
    // SetIcon stands first so that it runs even while the function is closed.
    bool isShown = SetIcon() && !FunctionOpenMgr::hideInReview && RoleDataCenter::IsFunctionOpened(Functions::Vip);
    Owner().SetActive(isShown);
    if (!isShown && MainCityUIPanel::instance) MainCityUIPanel::instance->EnableFunctionBtn(Functions::Vip, false, false);
  }
};
COMPONENT(VipButtonCtrl, Component, OnLocalize);
