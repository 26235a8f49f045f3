/*
 * Lists the players of the level ranking with the reward for each place, next to the player's own
 * place and level. Ranking, own place and rewards come in separate answers whose order isn't
 * fixed, so each handler fills just its part of the panel. The rewards belong to the RANK_LEVEL
 * activity; when they arrive, SetGMData refreshes the visible rows, whose Show looks the rewards
 * up again. UIRaceRankItem also serves another race, chosen by its race field.
 */
#include "commerce/activity/activity_views.h"
#include "commerce/activity/ids.h"
#include "commerce/activity/race_row.h"
#include "commerce/ids.h"
#include "core/localization.h"
#include "core/text.h"
#include "net/data_bus.h"
#include "player/ids.h"
#include "ui/ask_until_told.h"
#include "ui/help_panel.h"

using namespace OperationActivityDataCenter;
using NorvikLocalization::Get;

COMPONENT(UIRaceRankItem, UIRankItemDetail);
void UIRaceRankItem::Show() {
  UIRankItemDetail::Show();
  auto activity = GetActivityByTYpe(race);
  auto* prize = activity ? activity->GetBeanInRange(data.rank) : nullptr;
  // Three cases end without a reward: no activity, details still on their way, and a rank outside
  // the rewarded ranges. Only the last is logged, since the details are there by then.
  if (activity && activity->activityItemDetail && !prize)
    Log::Info(
        Str(race == RANK_LEVEL ? "LevelRankItem" : "PowerRankItem", " rank: ", data.rank, " has no reward, check range in GM."));
  rankRewards->ShowAwards(prize ? Rewards(prize->itemRewardList) : Rewards());
}

// The ranking of an activity in which players compete for the highest level.
class LevelRankPanel : public UIPanelCtrlBase {
 public:
  CHILD(UITextureCtrl, npcImage);  // the activity's picture
  CHILD(UICountDownTimer, timeLbl);
  CHILD(Label, myRank);
  CHILD(Label, myLv);
  CHILD(UISuperGrid, rankGrid);
  TEMPLATE(UIRaceRankItem, rankItem);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    Follow(EmDataType::RANKING_SHOW, &LevelRankPanel::SetData);
    Follow(EmDataType::RANKING_SELF, &LevelRankPanel::SetMyData);
    Follow(EmDataType::OperationActivityShowItemDetail, &LevelRankPanel::SetGMData);
    AskUntilTold(*this, [] { return RankCGMessage::CG_Show_Rank(Rankings::LevelRanking, true); });
    AskUntilTold(*this, [] { return RankCGMessage::CG_Self_Rank(Rankings::LevelRanking, true); });
    timeLbl->SetText("-");
    // The next activity of this kind has other rewards.
    Follow(EmDataType::OperationActivityShowList, &LevelRankPanel::AskForDetail, false);
  }
  void OnHelpBtnClick() {
    if (auto activity = GetActivityByTYpe(RANK_LEVEL)) UIHelpPanel::Show(Get(activity->activityListData.activityNotice));
  }

 private:
  void AskForDetail() {
    // The lambda holds its own handle to the activity, because it can be called again after this
    // method has returned.
    if (auto activity = GetActivityByTYpe(RANK_LEVEL))
      AskUntilTold(*this, [activity] { return activity->AskForDetail(true); });
    else
      Log::Info("LevelRankPanel has no GM data response.");
  }
  template <class Message>
  static Ptr<Message> OfLevels(const Args& args, const char* reader) {
    // News can come without a message or for another ranking; both give null, and the caller
    // leaves its labels as they are. Only a wrong type is logged.
    auto message = args.empty() ? nullptr : args.Get<Ptr<Message>>(0);
    if (!message || message->rankType == Rankings::LevelRanking) return message;
    Log::Info(Str("LevelRankPanel.", reader, " got different TYPE response.", message->rankType));
    return nullptr;
  }
  void SetData(const Args& args) {
    auto ranking = OfLevels<GC_Show_Rank_Msg>(args, "SetData");
    if (!ranking) return;
    std::vector<RankRow> rows;
    for (auto& info : ranking->rankInfoList) rows.push_back(RankRowOf(info, Get("Role_Lv_show", info.lv)));
    rankGrid->SetInfoList(rows, rankItem);
  }
  void SetMyData(const Args& args) {
    auto mine = OfLevels<GC_Self_Rank_Msg>(args, "SetMyData");
    if (!mine) return;
    // A rank of 0 or less means not placed: 3 is written as 3, 0 as the text for players outside
    // the ranking.
    myRank->SetText(mine->rank > 0 ? std::to_string(mine->rank) : Get("thorPower_NotOnRank"));
    myLv->SetText(mine->rankValue);
  }
  void SetGMData() {  // called when the rewards are known
    rankGrid->RefreshShowingItem();
    auto activity = GetActivityByTYpe(RANK_LEVEL);
    if (!activity) return;
    timeLbl->CountDownTo(activity->EndTime());
    npcImage->SetTexture(MUtils::PraseInt(activity->activityListData.activityPic, 0));
  }
};
COMPONENT(LevelRankPanel, UIPanelCtrlBase, OnHelpBtnClick);
PANEL(LevelRankPanel, UIPanelDefine::LevelRankPanel);
