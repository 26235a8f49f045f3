#include "commerce/gifts/limit_recruit.h"

#include "battle/duel/pvp_data_center.h"
#include "city/function_button.h"
#include "commerce/activity/activity_requests.h"
#include "commerce/activity/activity_views.h"
#include "commerce/gifts/ids.h"
#include "core/localization.h"
#include "core/per_player.h"
#include "core/text.h"
#include "guidance/tasks/points_box.h"
#include "hero/ids.h"
#include "hero/recruit/ids.h"
#include "hero/recruit/recruit_item.h"
#include "net/data_bus.h"
#include "player/functions.h"
#include "player/go_to.h"
#include "player/ids.h"
#include "player/rank_row.h"
#include "pvp/rank_prizes.h"
#include "pvp/replay/pvp_result.h"
#include "scene/game_state.h"
#include "show/display_model_manager.h"
#include "ui/help_panel.h"
#include "ui/ids.h"

using NorvikLocalization::Get;

namespace {
struct LimitRecruit {
  GC_Show_LimitRecruitDetail_Msg told;
};
PerPlayer<LimitRecruit> event;
bool IsOpen() { return OperationActivityDataCenter::IsActivityOpen(ActivityTypes::LIMIT_RECRUIT); }
OFFERED(72, IsOpen());
LEADS_TO(UIPanelDefine::LimitRecruitPanel,
         [](const Args&) { return IsOpen() && UIPanelManagerLocal::instance->OpenPanel(UIPanelDefine::LimitRecruitPanel); });

void ShowLimitRecruitDetail(const GC_Show_LimitRecruitDetail_Msg& message) {
  event->told = message;
  RecruitDataCenter::recruit->isOpenLimitRecruitVip = message.isOpenVip == 0;
  DynamicDataCenter::ReceiveData(EmDataType::LimitRecruitShowDetail);
}
void UpdateLimitRecruitRank(const GC_Update_LimitRecruitRank_Msg& message) {
  event->told.limitRecruitRankList = message.limitRecruitRankList;
  event->told.limitRecruitMyRankInfoBean = message.limitRecruitMyRankInfoBean;
  DynamicDataCenter::ReceiveData(EmDataType::LimitRecruitShowDetail);
}
void UpdateLimitRecruitGetScore(const GC_Update_LimitRecruitGetScore_Msg& message) {
  event->told.rewardScoreIdList.push_back(message.scoreId);
  DynamicDataCenter::ReceiveData(EmDataType::LimitRecruitShowDetail);
}
}  // namespace
MESSAGES(LimitRecruitGCMessage);
void LimitRecruitGCMessage::CollectObservers() {
  On(10008, ShowLimitRecruitDetail);
  On(10009, UpdateLimitRecruitRank);
  On(10010, UpdateLimitRecruitGetScore);
}

class UILimitRecruitPanel : public UIPanelCtrlBase {
 public:
  CHILD(UIRecruitItemCtrl, recruitCtrl);
  CHILD(HeroModelView, stage);
  CHILD(Label, heroName);
  CHILD(SceneObject, leftHeroBtn);
  CHILD(SceneObject, rightHeroBtn);
  CHILD(UICountDownTimer, countDownTimer);
  CHILD(ProgressBar, scoreBar);
  CHILDREN(UIDailyTaskBox, boxScoreList, 5);
  CHILD(UISuperGrid, rankScoreGrid);
  TEMPLATE(UIRankItemDetail, rankScoreGo);
  CHILD(Label, myRank);
  CHILD(Label, myScore);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    curSelectHeroIndex = 0;
    Follow(EmDataType::LimitRecruitShowDetail, &UILimitRecruitPanel::ShowDetail, false);
    for (auto news : {EmDataType::RECRUIT_SHOW, EmDataType::PLAYERINFO, EmDataType::ITEM_IN_SLOT})
      Follow(news, &UILimitRecruitPanel::RecruitShow);
    Ask();
  }
  void _OnResume() override { Ask(); }  // a draw has brought points
  void PlayDrawEffect() {}
  void OnLeftHeroBtnClick() { SelectHero(curSelectHeroIndex - 1); }
  void OnRightHeroBtnClick() { SelectHero(curSelectHeroIndex + 1); }
  void OnPvpPlayBtnClick() {
    constexpr int ofThisEvent = 1;
    auto& heroes = event->told.heroId;
    if (heroes.empty()) return;
    PvpDataCenter::Await({.wayBack = Main::BackTo(UIPanelDefine::LimitRecruitPanel)});
    ActivityCGMessage::CG_Activity_Pvp(heroes[curSelectHeroIndex], ofThisEvent);
  }
  void OnHelpBtnClick() { UIHelpPanel::Show(Get("limit_recruit_help")); }
  void OnRwardDetailClick() {
    std::string prizes;
    for (auto& band : event->told.limitRecruitRankRewardList) {
      prizes += band.minRank < band.maxRank ? Str(band.minRank, "~", band.maxRank, ":") : Str(band.minRank, ":");
      for (auto& reward : band.rewardList) prizes += Str("  ", GetCommonItemInfo(reward).myName, " *", reward.rewardCount);
      prizes += "\n";
    }
    UIHelpPanel::Show(MUtils::Format(Get("RewardRanking_help"), prizes));
  }

 private:
  static void Ask() { ActivityCGMessage::CG_Show_LimitRecruitDetail(); }
  void RecruitShow() { recruitCtrl->SetData(); }
  void ShowDetail() {
    auto& told = event->told;
    auto& mine = told.limitRecruitMyRankInfoBean;
    myRank->SetText(mine.rank < 0 ? Get("Limit_recruit_noinrank") : std::to_string(mine.rank));
    myScore->SetText(std::to_string(mine.score));
    std::vector<RankRow> rows;
    for (auto& one : told.limitRecruitRankList) rows.push_back({one.rank, {.name = one.roleName}, std::to_string(one.score)});
    rankScoreGrid->SetInfoList(rows, rankScoreGo);
    countDownTimer->SetShowTimeFunc(UIOperationActivityTemplate::ShowTimeLabel);
    countDownTimer->CountDownTo(told.endTime);
    ShowBoxes();
    SelectHero(curSelectHeroIndex);
  }
  void ShowBoxes() {
    auto& told = event->told;
    auto& boxes = told.limitRecruitScoreRewardList;
    int score = told.limitRecruitMyRankInfoBean.score;
    for (size_t i = 0; i < boxScoreList.size(); ++i) {
      boxScoreList[i]->Owner().SetActive(i < boxes.size());
      if (i >= boxes.size()) continue;
      auto& box = boxes[i];
      bool isOpened = std::ranges::count(told.rewardScoreIdList, box.scoreId) > 0;
      boxScoreList[i]->SetInfo(box.score,
                               isOpened            ? BoxStaus::Opened
                               : score < box.score ? BoxStaus::close
                                                   : BoxStaus::CanOpen,
                               box.rewardList, [activity = told.activityId, id = box.scoreId] {
                                 ActivityCGMessage::CG_Get_ActivityReward(activity, id, 1);
                               });
    }
    scoreBar->value =
        boxes.empty() ? 0 : std::min(1.f, static_cast<float>(score) / static_cast<float>(std::max(1, boxes.back().score)));
  }
  void SelectHero(size_t index) {
    auto& heroes = event->told.heroId;
    if (index >= heroes.size()) index = 0;
    curSelectHeroIndex = index;
    leftHeroBtn->SetActive(index > 0);
    rightHeroBtn->SetActive(index + 1 < heroes.size());
    auto hero = heroes.empty() ? nullptr : HeroTemplateVODataCenter::GetTemplateVO(heroes[index]);
    if (!hero) return;
    heroName->SetText(Get(hero->nameType));
    stage->Show(hero, 0, EmModelDisplayType::LimitRecruitHeroDisplayInfo);
  }
  size_t curSelectHeroIndex = 0;
};
COMPONENT(UILimitRecruitPanel, UIPanelCtrlBase, PlayDrawEffect, OnLeftHeroBtnClick, OnRightHeroBtnClick, OnPvpPlayBtnClick,
          OnHelpBtnClick, OnRwardDetailClick);
PANEL(UILimitRecruitPanel, UIPanelDefine::LimitRecruitPanel);
