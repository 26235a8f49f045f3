/*
 * Sends the player to a survey on a web page and hands out a reward for the visit. The activity's
 * detail brings the text, the address and the reward's state to the panel. Opening the page starts
 * a short wait, after which the visit is reported; the server's confirmation makes the client ask
 * for the detail again, and that enables the reward button if the state is now Reached. A red
 * point follows `state`, which is updated when the panel closes.
 */
#include "city/function_button.h"
#include "city/ids.h"
#include "commerce/activity/activity_requests.h"
#include "commerce/activity/operation_activity_data_center.h"
#include "commerce/gifts/ids.h"
#include "commerce/ids.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/per_player.h"
#include "core/time.h"
#include "engine/routine.h"
#include "host/web_page.h"
#include "net/data_bus.h"
#include "net/messages.h"
#include "staticdata/shared/function_ids.h"
#include "ui/ask_until_told.h"
#include "ui/awards.h"
#include "ui/ids.h"
#include "ui/panel.h"
#include "ui/red_points.h"

using OperationActivityDataCenter::GetActivityByTYpe;

OFFERED(Functions::Survey, OperationActivityDataCenter::IsActivityOpen(ActivityTypes::SURVEY));

namespace {
struct SurveyState {
  bool isWaiting = true;  // the player has yet to open the survey, or to take the reward
};
PerPlayer<SurveyState> state;
const RedPointRule surveyDot("Survey", {EmDataType::PLAYERINFO}, [] { return state->isWaiting; });

// Without a running survey this returns an empty Asked, so the message handler can call it without
// checking.
Asked AskForSurvey() {
  auto survey = GetActivityByTYpe(ActivityTypes::SURVEY);
  return survey ? survey->AskForDetail(true) : Asked();
}
}  // namespace
MESSAGES(SurveyGCMessage);
void SurveyGCMessage::CollectObservers() {
  On<GC_Complete_Questionnaire_Msg>([] { AskForSurvey(); });
}

// Questions on a web page. Players who have opened the page can take the reward.
class SurveyPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, desc);
  CHILD(Label, deadLineTime);
  CHILD(AwardGridCtrl, rewardsIcon);
  CHILD(Button, rewardBtn);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    // The button stays off until a detail says that the reward can be taken. _OnClose reads this
    // flag, so it must not keep a value from an earlier opening.
    rewardBtn->SetInteractable(false);
    Follow(EmDataType::OperationActivityShowItemDetail, &SurveyPanel::GetResponse);
    if (!GetActivityByTYpe(ActivityTypes::SURVEY)) return Log::Info("SurveyPanel has no GM data response.");
    AskUntilTold(*this, AskForSurvey);
  }
  void _OnClose() override {
    // Closing the panel during the wait drops the report, and the visit then doesn't count.
    visiting_.Stop();
    // The button is enabled only in the state Reached, so after closing the red point stays only
    // for a reward that is ready to be taken.
    state->isWaiting = rewardBtn->interactable;
    RedPointManager::Publish("Survey", state->isWaiting);
    UIPanelCtrlBase::_OnClose();
  }
  void OnSurveyClick() {
    // A second tap restarts the wait, so two taps in quick succession lead to one report and not
    // two.
    visiting_.Stop();
    if (surveyUrl_.empty()) return Log::Warning("调查问卷未配链接,请检查后台格式");
    if (Host::OpenWebPage(surveyUrl_))
      visiting_ = Visit();
    else
      Tip("Survey_NoBrowser");
  }
  void OnRewardClick() {
    auto survey = GetActivityByTYpe(ActivityTypes::SURVEY);
    // The detail can be absent or carry no reward, and the claim below needs the first entry.
    if (!survey || !survey->activityItemDetail || survey->activityItemDetail->activityItemBeanList.empty()) return;
    auto& detail = *survey->activityItemDetail;
    OperationActivityDataCenter::ClaimReward(detail.activityId, detail.activityItemBeanList[0].activityItemId, 1);
  }

 private:
  // The notice ends with the page's address.
  void GetResponse() {
    auto survey = GetActivityByTYpe(ActivityTypes::SURVEY);
    if (!survey || !survey->activityItemDetail) return;
    auto notice = NorvikLocalization::Get(survey->activityListData.activityNotice);
    // If "http" starts at position 12, the first 12 characters are the description and the rest is
    // the address. Without it, find gives npos, which min turns into the length: the address is
    // then empty and the whole notice is shown. Passing npos itself to substr would throw.
    auto address = std::min(notice.find("http"), notice.size());
    surveyUrl_ = notice.substr(address);
    desc->SetText(notice.substr(0, address));
    auto& detail = *survey->activityItemDetail;
    deadLineTime->SetText(MUtils::GetDateTimeByJAVALong(detail.endTime).Text());
    if (detail.activityItemBeanList.empty()) Log::Warning("SurveyPanel has no reward, check it in GM.");
    // A default entry replaces a missing reward, so that the button and the awards are set again
    // in that case too and keep nothing from an earlier detail.
    auto visit = detail.activityItemBeanList.empty() ? ActivityItemBean() : detail.activityItemBeanList[0];
    rewardBtn->SetInteractable(visit.rewardState == ActivityItemBean::Reached);
    rewardsIcon->ShowAwards(visit.itemRewardList);
  }
  // Reports the visit one second after the page was opened. Stopping the routine before that
  // cancels the report.
  Routine Visit() {
    co_await Seconds(1);
    ActivityCGMessage::CG_Complete_Questionnaire();
  }
  // Empty until a detail has arrived, and also if the notice has no address; a tap then only logs
  // a warning.
  std::string surveyUrl_;
  Routine visiting_;
};
COMPONENT(SurveyPanel, UIPanelCtrlBase, OnSurveyClick, OnRewardClick);
PANEL(SurveyPanel, UIPanelDefine::SurveyPanel);
