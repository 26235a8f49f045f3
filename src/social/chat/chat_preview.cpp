#include "core/localization.h"
#include "core/text.h"
#include "engine/routine.h"
#include "net/data_bus.h"
#include "net/system_module.h"
#include "player/ids.h"
#include "player/membership_badge.h"
#include "player/world_chat.h"
#include "staticdata/static_data_center.h"
#include "ui/anim_center.h"

using NorvikLocalization::Get;

// The newest line of the chat, for a moment: it stands beside the chat's button in the city.
class ChatPreviewCtrl : public Component {
 public:
  CHILD(SceneObject, middleWindow);
  CHILD(Label, singleWorldOut);
  CHILD(SceneObject, newRedPacketTip);
  SETTING(float, animationTime, 0.2f);  // in which it grows, or goes

  void OnCreate() override {
    middleWindow->SetActive(false);
    shown_ = Newest() ? Newest()->worldOutId : 0;
    DynamicDataCenter::RequestData(EmDataType::UseHornContent, Bound(this, &ChatPreviewCtrl::OnReceiveWorldOut));
  }
  void OnDisabled() override { middleWindow->SetActive(false); }
  void OnDestroyed() override {
    DynamicDataCenter::RemoveCallBack(EmDataType::UseHornContent, Bound(this, &ChatPreviewCtrl::OnReceiveWorldOut));
  }

 private:
  static Ptr<WorldOutEx> Newest() {
    auto& lines = SystemDataCenter::chat->lists[static_cast<size_t>(EmTalkMsgType::World)];
    return lines.empty() ? nullptr : lines.back();
  }
  void OnReceiveWorldOut(const Args&) {
    auto line = Newest();
    if (!line || shown_ == line->worldOutId) return;
    shown_ = line->worldOutId;
    auto& told = *line->_data;
    if (told.uid == Session::roleKey) return;
    auto words = MUtils::TruncateString(told.content, StaticDataCenter::GetConstVO()->social.hornLengthMax, "...");
    middleWindow->SetActive(true);
    singleWorldOut->markup = false;
    singleWorldOut->SetText(MUtils::Format(Get("UseHorn_single_talk"), told.name, words));
    UIBlueDiamondCtrl::ShowBefore(*singleWorldOut, MemberOf(told));
    newRedPacketTip->SetActive(told.giftKey != 0);
    showing_.Stop();
    showing_ = Show();
  }
  Routine Show() {
    constexpr float stays = 5;
    constexpr glm::vec3 folded{0, 1, 1};
    UIAnimCenter::StartAnim(this, middleWindow, folded, glm::vec3(1), CurveMethod::Scale_EastIn, animationTime);
    co_await Seconds(stays);
    UIAnimCenter::StartAnim(this, middleWindow, glm::vec3(1), folded, CurveMethod::Scale_EastIn, animationTime);
    co_await Seconds(animationTime);
    middleWindow->SetActive(false);
  }
  Routine showing_;
  int32_t shown_ = 0;
};
COMPONENT(ChatPreviewCtrl, Component);
