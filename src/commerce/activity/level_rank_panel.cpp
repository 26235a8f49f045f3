#include "commerce/activity/activity_views.h"
#include "core/localization.h"
#include "core/text.h"
#include "net/data_bus.h"
#include "player/rankings.h"
#include "ui/head_icons.h"
#include "ui/help_panel.h"

using namespace OperationActivityDataCenter;
using NorvikLocalization::Get;

// A place in the race, and what it wins when the race is over.
class LevelRankItemDetail : public UISuperGridCell<RankInfo> {
 public:
  CHILD(Label, rankLbl);
  CHILD(UIImageCtrl, headIcon);
  CHILD(Label, nameLbl);
  CHILD(Label, levelLbl);
  CHILD(AwardGridCtrl, awardList);
  void Show() override {
    rankLbl->SetText(std::to_string(data.rank));
    MUtils::SetHeadIcon(data.image, headIcon);
    nameLbl->SetText(data.name);
    levelLbl->SetText(Str("Lv. ", data.lv));
    auto activity = GetActivityByTYpe(RANK_LEVEL);
    auto* reward = activity ? activity->GetBeanInRange(data.rank) : nullptr;
    awardList->ShowAwards(reward ? Rewards(reward->itemRewardList) : Rewards());
  }
};
COMPONENT(LevelRankItemDetail, UISuperGridItemCtrl);

// The race for levels.
class LevelRankPanel : public UIPanelCtrlBase {
 public:
  CHILD(UICountDownTimer, timeLbl);
  CHILD(Label, myRank);
  CHILD(Label, myLv);
  CHILD(UISuperGrid, rankGrid);
  TEMPLATE(LevelRankItemDetail, rankItem);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    Follow(EmDataType::RANKING_SHOW, &LevelRankPanel::SetData);
    Follow(EmDataType::RANKING_SELF, &LevelRankPanel::SetMyData);
    Follow(EmDataType::OperationActivityShowItemDetail, &LevelRankPanel::SetGMData);
    RankCGMessage::CG_Show_Rank(Rankings::LevelRanking, true);
    RankCGMessage::CG_Self_Rank(Rankings::LevelRanking, true);
    if (auto activity = GetActivityByTYpe(RANK_LEVEL)) activity->AskForDetail(true);
  }
  void OnHelpBtnClick() {
    if (auto activity = GetActivityByTYpe(RANK_LEVEL)) UIHelpPanel::Show(Get(activity->activityListData.activityNotice));
  }

 private:
  template <class Message>
  static Ptr<Message> OfLevels(const Args& args) {
    auto message = args.empty() ? nullptr : args.Get<Ptr<Message>>(0);
    return message && message->rankType == Rankings::LevelRanking ? message : nullptr;
  }
  void SetData(const Args& args) {
    if (auto ranking = OfLevels<GC_Show_Rank_Msg>(args)) rankGrid->SetInfoList(ranking->rankInfoList, rankItem);
  }
  void SetMyData(const Args& args) {
    auto mine = OfLevels<GC_Self_Rank_Msg>(args);
    if (!mine) return;
    myRank->SetText(mine->rank > 0 ? std::to_string(mine->rank) : Get("thorPower_NotOnRank"));
    myLv->SetText(std::to_string(mine->rankValue));
  }
  void SetGMData() {  // the rewards are known now
    rankGrid->RefreshShowingItem();
    auto activity = GetActivityByTYpe(RANK_LEVEL);
    timeLbl->SetShowTimeFunc(UIOperationActivityTemplate::ShowTimeLabel);
    if (activity) timeLbl->CountDownTo(activity->EndTime());
  }
};
COMPONENT(LevelRankPanel, UIPanelCtrlBase, OnHelpBtnClick);
PANEL(LevelRankPanel, UIPanelDefine::LevelRankPanel);
