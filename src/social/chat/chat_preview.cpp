/*
 * Turns arriving chat data into a short preview that unfolds and folds away again.
 * OnReceiveWorldOut() takes the line from Newest(), fills the window and starts Show() as a
 * routine that times the rest. The id in shown is kept per player and outlives the component, so
 * that the same line isn't previewed twice in a row.
 */
#include "core/localization.h"
#include "core/text.h"
#include "engine/routine.h"
#include "net/data_bus.h"
#include "net/system_module.h"
#include "player/ids.h"
#include "player/membership_badge.h"
#include "player/world_chat.h"
#include "scene/game_state.h"
#include "social/chat/chat_line.h"
#include "staticdata/static_data_center.h"
#include "staticdata/world/clubs.h"
#include "ui/anim_center.h"

using NorvikLocalization::Get;

// Id of the line that was shown last; 0: the text that invites the player to chat.
static PerPlayer<std::optional<int32_t>> shown;

// Shows the newest chat line for some seconds beside the chat button in the city.
class ChatPreviewCtrl : public Component {
 public:
  CHILD(SceneObject, middleWindow);
  CHILD(Label, singleWorldOut);
  CHILD(SceneObject, newRedPacketTip);
  SETTING(float, animationTime, 0.2f);  // seconds in which the line unfolds or folds

  void OnCreate() override {
    middleWindow->SetActive(false);
    DynamicDataCenter::RequestData(EmDataType::UseHornContent, Bound(this, &ChatPreviewCtrl::OnReceiveWorldOut));
  }
  void OnDisabled() override { middleWindow->SetActive(false); }
  void OnDestroyed() override {
    // Undoes the request of OnCreate() with the same pair; a callback left behind would reach a
    // component that is gone.
    DynamicDataCenter::RemoveCallBack(EmDataType::UseHornContent, Bound(this, &ChatPreviewCtrl::OnReceiveWorldOut));
  }

 private:
  static Ptr<WorldOutEx> Newest() {
    // Outside the city the club's channel is watched instead.
    auto channel = Main::IsInCity() ? EmTalkMsgType::World : EmTalkMsgType::Club;
    auto& lines = SystemDataCenter::chat->lists[static_cast<size_t>(channel)];
    return lines.empty() ? nullptr : lines.back();
  }
  static std::string Words(const WorldOut& line) {
    auto made = SystemDataCenter::WordsOfFeature(line);
    int most = made.empty() ? StaticDataCenter::GetConstVO()->social.hornLengthMax
                            : StaticDataCenter::GetClubConstVO()->donationMessageNum;
    return MUtils::TruncateString(made.empty() ? line.content : made, most, "...");
  }
  void OnReceiveWorldOut(const Args&) {
    auto line = Newest();
    int32_t id = line ? line->worldOutId : 0;
    // shown starts out empty, which differs from 0, so the invitation appears once even if there
    // are no lines.
    if (*shown == id) return;
    *shown = id;
    // The id has been noted by now, so the player's own line counts as seen and leaves the window
    // as it was.
    if (line && line->_data->uid == Session::roleKey) return;
    middleWindow->SetActive(true);
    singleWorldOut->markup = false;
    singleWorldOut->SetText(line ? Get("UseHorn_single_talk", line->_data->name, Words(*line->_data))
                                 : Get("UseHorn_DesDefault"));
    UIBlueDiamondCtrl::ShowBefore(*singleWorldOut, line ? MemberOf(*line->_data) : HallMember());
    newRedPacketTip->SetActive(line && line->_data->giftKey != 0 && Main::IsInCity());
    showing_ = Show();
  }
  Routine Show() {
    constexpr float stays = 5;
    constexpr glm::vec3 folded{0, 1, 1};
    UIAnimCenter::StartAnim(this, middleWindow, folded, glm::vec3(1), CurveMethod::Scale_EastIn, animationTime);
    // The wait includes the unfolding: with an animationTime of 0.2 the line stands open for 4.8
    // seconds, and the window is hidden after 5.2.
    co_await Seconds(stays);
    UIAnimCenter::StartAnim(this, middleWindow, glm::vec3(1), folded, CurveMethod::Scale_EastIn, animationTime);
    co_await Seconds(animationTime);
    middleWindow->SetActive(false);
  }
  Routine showing_;
};
COMPONENT(ChatPreviewCtrl, Component);
