#include "club/hall/club_messages.h"
#include "club/ids.h"
#include "club/score/contribution.h"
#include "club/score/ids.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "guidance/tasks/points_box.h"
#include "player/role_data_center.h"
#include "staticdata/world/clubs.h"
#include "ui/ask_until_told.h"
#include "ui/help_panel.h"
#include "ui/ids.h"
#include "ui/panel_gate.h"
#include "ui/particle_effects.h"
#include "ui/purse.h"
#include "ui/super_grid.h"

using namespace ClubDataCenter;
using NorvikLocalization::Get;

// Asks for the present state, also after a refused request: the player may have used another device, or the club has reached a
// level with other boxes.
static Asked AskForState() { return ClubCGMessage::CG_Get_Contribute_State(ClubId(), true); }

// A kind of contribution: its price, and what the player and the club get for it.
class UIClubContributeItem : public UISuperGridCell<Row<OfferTemplateVO>> {
 public:
  CHILD(Label, title);
  CHILD(Label, addScore);
  CHILD(Label, addExp);
  CHILD(Label, addContribution);
  CHILD(Label, addCurrency);
  CHILD(SceneObject, costBtn);
  CHILD(UIImageCtrl, costIcon);
  CHILD(Label, costNum);
  CHILD(SceneObject, alreadyBtn);  // the player has given it today
  CHILD(Label, heightVipTipLab);
  OPTIONAL_CHILD(SceneObject, superValueObj);  // shown on contributions that are still available

  void Show() override {
    bool isAllowed = RoleDataCenter::Info().vipLv >= data->vipLevel;
    bool isFinish = std::ranges::count(contributions->contributeFinishIdList, data->offerID) > 0;
    title->SetText(Get(data->nameID));
    addScore->SetText(Str('+', data->score));
    addExp->SetText(Str('+', data->clubExp));
    addContribution->SetText(Str('+', data->ownOffer));
    addCurrency->SetText(Str('+', data->reward.count));
    costIcon->SetImage(GetCommonItemInfo(data->item.kind, data->item.id).iconID);
    costNum->SetText(data->item.count);
    costBtn->SetActive(isAllowed && !isFinish);
    alreadyBtn->SetActive(isAllowed && isFinish);
    if (superValueObj) superValueObj->SetActive(isAllowed && !isFinish);
    heightVipTipLab->SetText(isAllowed ? "" : Get("Club_Contribute_Vip", data->vipLevel));
  }
  void OnContributeBtnClick() {
    if (RoleDataCenter::Info().vipLv < data->vipLevel) return Tip("Club_contribute_viplv_less");
    if (!CanPay({data->item.kind, 0, data->item.count})) return;
    ClubContributionCGMessage::CG_Contribution(data->offerID, ClubId(), true).IfRefused(AskForState);
    auto& own = club->clubInfo;
    if (own && own->contributeNum < own->memberNum) Tip("Club_contribution_feedback");
  }
};
COMPONENT(UIClubContributeItem, UISuperGridItemCtrl, OnContributeBtnClick);

// How full the score bar is, 0 to 1. The boxes stand at even distances on it, however much score each of them needs.
static float ScoreBar(int score, const std::vector<int>& grades) {
  int before = 0, passed = 0;
  for (int grade : grades) {
    if (grade >= score)
      return (static_cast<float>(passed) + static_cast<float>(score - before) / static_cast<float>(std::max(grade - before, 1))) /
             static_cast<float>(grades.size());
    before = grade;
    ++passed;
  }
  return 1;
}

// Opened with arguments when the state has just arrived. Without arguments the panel asks for it.
class UIClubContributionPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, clubScore);
  CHILD(Label, todayContributePersonNum);
  CHILD(ProgressBar, scoreSlider);
  CHILDREN(UIDailyTaskBox, scoreBoxList, 4);
  CHILD(UISuperGrid, contributeGrid);
  TEMPLATE(UIClubContributeItem, contributeItem);
  CHILD(UIParticleEffect, sucEffect);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    Follow(EmDataType::CLUB_PUBLIC_INFO, &UIClubContributionPanel::RefreshScore, false);
    Follow(EmDataType::CLUB_SCORE_REWARD, &UIClubContributionPanel::RefreshScore, false);
    Follow(EmDataType::CLUB_CONTRIBUTION_STATE, &UIClubContributionPanel::Refresh, false);
    Follow(EmDataType::PLAYERINFO, &UIClubContributionPanel::Refresh, false);  // a higher VIP level allows more
    Follow(EmDataType::CLUB_CONTRIBUTION, &UIClubContributionPanel::OnContributed, false);
    if (args.empty()) AskUntilTold(*this, AskForState);
    Refresh();
  }
  void OnHelpClick() { UIHelpPanel::Show(Get("club_contribute_help")); }

 private:
  void Refresh() {
    auto offers = OfferTemplateVODataCenter::Rows();
    contributeGrid->SetInfoList(std::vector<Row<OfferTemplateVO>>(offers.begin(), offers.end()), contributeItem);
    RefreshScore();
  }
  void OnContributed(const Args& news) {
    Refresh();
    if (!news.empty()) sucEffect->Play();
  }
  void RefreshScore() {
    auto& own = club->clubInfo;
    if (!own) return;
    clubScore->SetText(own->score);
    todayContributePersonNum->SetText(Str(own->contributeNum, '/', own->memberNum));
    auto level = ClubTemplateVODataCenter::GetTemplateVO(contributions->scoreLv);
    // Hidden until the server has told the level.
    for (auto& box : scoreBoxList) box->Owner().SetActive(static_cast<bool>(level));
    if (!level) return;
    std::vector<int> grades;
    for (size_t i = 0; i < scoreBoxList.size(); ++i) {
      int id = level->scoreBoxes[i];
      auto box = ClubScoreTemplateVODataCenter::GetTemplateVO(id);
      if (!box) Log::Error("ClubScoreTemplateVO tmpl is null");
      scoreBoxList[i]->Owner().SetActive(static_cast<bool>(box));
      if (!box) continue;
      bool isTaken = std::ranges::count(contributions->rewardScoreIdList, id) > 0;
      auto status = isTaken ? BoxStaus::Opened : own->score >= box->scoreGrade ? BoxStaus::CanOpen : BoxStaus::close;
      scoreBoxList[i]->SetInfo(box->scoreGrade, status, box->rewards, [id, club = own->id] {
        ClubContributionCGMessage::CG_Get_Score_Reward(id, club, true).IfRefused(AskForState);
      });
      grades.push_back(box->scoreGrade);
    }
    scoreSlider->value = ScoreBar(own->score, grades);
  }
};
COMPONENT(UIClubContributionPanel, UIPanelCtrlBase, OnHelpClick);
PANEL(UIClubContributionPanel, UIPanelDefine::ClubContributePanel);
BELONGS_TO(UIPanelDefine::ClubContributePanel, Functions::Club);
BELONGS_TO_CLUB(UIPanelDefine::ClubContributePanel, ClubFunctions::Contribution);

void ClubDataCenter::GetContributState(const GC_Get_Contribute_State_Msg& told) {
  *contributions = told;
  DynamicDataCenter::ReceiveData(EmDataType::CLUB_CONTRIBUTION_STATE, told);
}
void ClubDataCenter::GetScoreReward(const GC_Get_Score_Reward_Msg& taken) {
  contributions->rewardScoreIdList.push_back(taken.scoreId);
  DynamicDataCenter::ReceiveData(EmDataType::CLUB_SCORE_REWARD, taken);
}
void ClubDataCenter::GetContribution(const GC_Contribution_Msg& given) {
  contributions->contributeFinishIdList.push_back(given.contributeId);
  DynamicDataCenter::ReceiveData(EmDataType::CLUB_CONTRIBUTION, given);
}

static void GC_Get_Contribute_State(const GC_Get_Contribute_State_Msg& msg) {
  GetContributState(msg);
  auto& screens = UIPanelManagerLocal::instance;
  if (screens && !screens->IsPanelOpen(UIPanelDefine::ClubContributePanel)) OpenPanel(UIPanelDefine::ClubContributePanel, true);
}
static void GC_Get_Score_Reward(const GC_Get_Score_Reward_Msg& msg) { GetScoreReward(msg); }
static void GC_Contribution(const GC_Contribution_Msg& msg) { GetContribution(msg); }
MESSAGES(ClubContributionGCMessage);
void ClubContributionGCMessage::CollectObservers() {
  On(GC_Get_Contribute_State);
  On(GC_Get_Score_Reward);
  On(GC_Contribution);
}
