/*
 * Shows the awards of the club's jobs and lets the player take the one he has earned. What he has
 * already taken is kept in taken, which GC_Show_Job_Award fills; the message is passed on as a
 * ClubShowJobAward event that redraws the panel. Receiving an award doesn't change taken directly
 * but requests it again, so the button follows the server's answer. The job he holds (title) and
 * the job whose award he has earned (rewardTitle) are separate fields and may differ.
 */
#include "club/members/job_awards.h"

#include "club/hall/club_data_center.h"
#include "club/hall/club_messages.h"
#include "club/ids.h"
#include "club/members/ids.h"
#include "core/localization.h"
#include "core/text.h"
#include "player/ids.h"
#include "ui/ask_until_told.h"
#include "ui/awards.h"
#include "ui/buttons.h"
#include "ui/panel.h"
#include "ui/reward_panel.h"
#include "ui/super_grid.h"

using namespace ClubDataCenter;
using NorvikLocalization::Get;

namespace ClubJobAwardDataCenter {
// Id of the award that the player has taken, 0: none; unknown until the server has sent it.
static PerMember<std::optional<int32_t>> taken;
// Without clubInfo there is no id to send, so nothing is requested and an empty Asked is returned.
static Asked AskForTaken() { return club->clubInfo ? ClubCGMessage::CG_Show_Job_Award(club->clubInfo->id, true) : Asked(); }
std::string GetNameByType(int jobType) {
  auto job = JobTemplateVODataCenter::GetTemplateVO(jobType, true);
  return job ? Get(job->nameID) : "";
}
// The index counts the rows in the order in which ShowMyJob puts them into the grid, so it can be
// passed to Select.
int FindClubPosition() {
  auto rows = ClubJobRewardTemplateVODataCenter::Rows();
  auto mine = std::ranges::find(rows, club->myInfo ? club->myInfo->title : 0, [](auto* row) { return row->jobType; });
  return mine == rows.end() ? -1 : static_cast<int>(mine - rows.begin());
}
// Goes by rewardTitle, not by the job the player holds now. The loop runs to the end, so if two
// rows had the same job, the later one would count.
int GetClubRewardId() {
  int id = -1;
  for (auto* row : ClubJobRewardTemplateVODataCenter::Rows())
    if (club->myInfo && row->jobType == club->myInfo->rewardTitle) id = row->rewardID;
  return id;
}
void ReceiveClubShowJobAward(const GC_Show_Job_Award_Msg& told) {
  *taken = told.myId;
  // Sent after the id is stored, because ShowMyJob reads taken when it handles this event.
  DynamicDataCenter::ReceiveData(EmDataType::ClubShowJobAward, told.myId);
}
// The parameter hides the variable of the same name: taken.myId is the award in the message. The
// variable changes when the reply to AskForTaken arrives.
void ReceiveClubGetJobAward(const GC_Get_Job_Award_Msg& taken) {
  if (auto row = ClubJobRewardTemplateVODataCenter::GetTemplateVO(taken.myId, true)) ShowRewards(row->rewards);
  AskForTaken();
}
}  // namespace ClubJobAwardDataCenter
using ClubJobAwardDataCenter::taken;

class ClubJobAwardJobCtrl : public UISuperGridCell<Row<ClubJobRewardTemplateVO>> {
 public:
  CHILD(Label, jobName);
  CHILDREN(SceneObject, level, 4);  // icons of the three highest jobs, and one for all others
  void Show() override {
    // Job 2 lights icon 1. Job 7 would be icon 6, which is capped at 3, the icon shared by all
    // lower jobs.
    for (size_t i = 0; i < level.size(); ++i)
      level[i]->SetActive(i == std::min(static_cast<size_t>(data->jobType - 1), level.size() - 1));
    auto name = ClubJobAwardDataCenter::GetNameByType(data->jobType);
    jobName->SetText(club->myInfo && club->myInfo->title == data->jobType ? Str(name, ' ', Get("Club_Job_IsMine")) : name);
  }
};
COMPONENT(ClubJobAwardJobCtrl, UISuperGridItemCtrl);

class ClubJobAwardMainUIPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, clubJobGrid);
  TEMPLATE(ClubJobAwardJobCtrl, clubJobTabItemGO);
  CHILD(AwardGridCtrl, clubJobAwardGridCtrl);
  CHILD(UIButton3, getAwardBtn);
  CHILD(Label, distanceJobContribution);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    clubJobGrid->SetCallBackFunction(this, &ClubJobAwardMainUIPanel::OnJobTabClick);
    Follow(EmDataType::ClubShowJobAward, &ClubJobAwardMainUIPanel::ShowMyJob, false);
    Follow(EmDataType::CLUB_PERSONAL_INFO, &ClubJobAwardMainUIPanel::ShowMyJob, false);
    AskUntilTold(*this, ClubJobAwardDataCenter::AskForTaken);
  }
  void OnJobTabClick(ClubJobAwardJobCtrl* tab) {
    // Asks again only while the answer is unknown. A known 0 is an answer too, since the optional
    // then holds a value.
    if (!*taken) ClubJobAwardDataCenter::AskForTaken();
    Select(tab->nDataIndex);
  }
  void OnGetClubJobAward() {
    int earned = ClubJobAwardDataCenter::GetClubRewardId();
    // The -1 for no award isn't sent. A refusal can mean that taken is out of date, so it is
    // requested again.
    if (earned > 0) ClubCGMessage::CG_Get_Job_Award(earned, true).IfRefused(ClubJobAwardDataCenter::AskForTaken);
  }

 private:
  // Runs on both events and moves the selection back to the player's own job, or to the first row
  // if that job has no award.
  void ShowMyJob() {
    if (!club->myInfo) return;
    std::vector<Row<ClubJobRewardTemplateVO>> rows;
    for (auto* row : ClubJobRewardTemplateVODataCenter::Rows()) rows.push_back(row);
    clubJobGrid->SetInfoList(rows, clubJobTabItemGO);
    Select(std::max(ClubJobAwardDataCenter::FindClubPosition(), 0));
  }
  void Select(int index) {
    clubJobGrid->SelectItem(index);
    selected_ = clubJobGrid->GetBaseData<Row<ClubJobRewardTemplateVO>>(index);
    if (!selected_ || !club->myInfo) return;  // the player may have left the club
    clubJobAwardGridCtrl->ShowAwards(selected_->rewards);
    int job = selected_->jobType, earned = club->myInfo->rewardTitle;
    getAwardBtn->Owner().SetActive(job == earned && *taken);
    // If award 5 has been taken, the row with rewardID 5 says so; another row keeps the ordinary
    // text. An unknown taken equals no id.
    getAwardBtn->disabledText = *taken == selected_->rewardID ? "Club_JobAward_Already_Get" : "Club_JobAward_Get";
    // Enabled only when the server has said 0. Having taken any award, even that of another job,
    // disables the button.
    getAwardBtn->SetState(*taken == 0);
    // Smaller numbers are higher jobs, so the text appears for jobs above the earned one.
    distanceJobContribution->Owner().SetActive(job < earned && *taken);
    auto row = JobTemplateVODataCenter::GetTemplateVO(job);
    // The two highest jobs have fixed texts, since the leader hands them to a member; contribution
    // matters for the others.
    distanceJobContribution->SetText(
        job == JOB_ZHANGMEN     ? Get("Club_Owner")
        : job == JOB_FUZHANGLAO ? Get("Club_OwnerGift")
        : row                   ? Get("Club_Job_NeedContribute", Get(row->jobName), club->myInfo->curContribute - row->FeatsExp)
                                : "");
  }
  Row<ClubJobRewardTemplateVO> selected_;
};
COMPONENT(ClubJobAwardMainUIPanel, UIPanelCtrlBase, OnGetClubJobAward);
PANEL(ClubJobAwardMainUIPanel, UIPanelDefine::ClubJobAwardMainUIPanel);

namespace ClubGCHandler {
static void GC_Show_Job_Award(const GC_Show_Job_Award_Msg& msg) { ClubJobAwardDataCenter::ReceiveClubShowJobAward(msg); }
static void GC_Get_Job_Award(const GC_Get_Job_Award_Msg& msg) { ClubJobAwardDataCenter::ReceiveClubGetJobAward(msg); }
}  // namespace ClubGCHandler
MESSAGES(ClubJobAwardGCMessage);
void ClubJobAwardGCMessage::CollectObservers() {
  On(ClubGCHandler::GC_Show_Job_Award);
  On(ClubGCHandler::GC_Get_Job_Award);
}
