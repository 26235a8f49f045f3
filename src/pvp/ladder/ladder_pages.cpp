/*
 * Draws three pages of the ladder's panel: the ranking, the rewards to claim and the list of dans.
 * The pages read the shared ladder store each time they are shown and keep no copy of it; a tap
 * sends a request, and the server's answer changes the store. Both reward lists come from
 * GetLadderMatchRewardListByType and are drawn by the same LadderRewardItem, which therefore has
 * to handle each kind of reward. Missing ladder info is normal here and shows as zeros or empty
 * texts.
 */
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "net/player_names.h"
#include "player/membership_badge.h"
#include "player/role_data_center.h"
#include "player/vip_widgets.h"
#include "pvp/ladder/ladder.h"
#include "ui/ask_until_told.h"
#include "ui/awards.h"
#include "ui/buttons.h"
#include "ui/head_icons.h"
#include "ui/medal.h"
#include "ui/red_points.h"
#include "ui/super_grid.h"
#include "ui/tabs.h"

using NorvikLocalization::Get;
using namespace LadderDataCenter;

namespace {
constexpr int podium = 3;

// The three best players have a frame around their heads.
void ShowFrame(UIImageCtrl& frame, int place) {
  // Place 0, a negative place and places from 4 on give no row, which hides the frame.
  auto row = place >= 1 && place <= podium ? RankPictureTemplateVODataCenter::GetTemplateVO(place, true) : nullptr;
  frame.Owner().SetActive(static_cast<bool>(row));
  if (row) frame.SetImage(row->rankPictureID);
}

// A place of the ranking: the first three have medals and can be worshipped.
class UILabberRankItemUI : public UISuperGridCell<LadderMatchRank> {
 public:
  CHILD(Label, rankLabel);
  CHILD(RankMedal, rankIcon);
  CHILD(Label, levellabel);
  CHILD(Label, nameLabel);
  CHILD(Label, fightLabel);
  CHILD(UIVIPCtrl, vipCtrl);
  CHILD(UIImageCtrl, headImage);
  CHILD(UIImageCtrl, headKuangImage);
  CHILD(Label, lblOfficial);
  CHILD(Label, lblHonorCount);
  CHILD(Label, lblDianZanCount);
  CHILD(UIButton3, goDianZan);

  // The first three get the worship button, the others the name of their dan; isBest switches the
  // two in opposite directions.
  void Show() override {
    auto dan = LadderDanTemplateVO::OfPoints(data.integral);
    bool isBest = data.ranking >= 1 && data.ranking <= podium;
    rankIcon->Show(data.ranking);
    rankLabel->SetText(data.ranking);
    levellabel->SetText(Str("LV.", data.lv));
    // Players choose their names, so codes within a name must appear as plain text and not format
    // the label.
    nameLabel->markup = false;
    nameLabel->SetText(SystemDataCenter::CombineLadderPlayerName(data.name, data.serverID));
    fightLabel->SetText(data.fightPower);
    vipCtrl->SetVIP(data.vipLevel);
    headImage->SetImage(data.image);
    ShowFrame(*headKuangImage, data.ranking);
    lblOfficial->Owner().SetActive(!isBest);
    lblOfficial->SetText(dan ? Get(dan->ladderNameID) : "");
    lblHonorCount->SetText(data.integral);
    lblDianZanCount->SetText(data.kneelNum);
    goDianZan->Owner().SetActive(isBest);
    // The button is on until the player has worshipped this one.
    goDianZan->SetState(!RankIsDianZan(data.rolekey));
  }
  void OnLookOtherInfoClick() { OtherPlayerDataCenter::RequireOtherPlayInfoInLadderMatch(data.rolekey, data.serverID); }
  // Changes nothing on the screen by itself: the count and the button follow once the answer has
  // updated the store.
  void OnDianZanClick() { LadderMatchCGMessage::CG_Kneel(data.rolekey, data.serverID, data.serverName, true); }
};
COMPONENT(UILabberRankItemUI, UISuperGridItemCtrl, OnLookOtherInfoClick, OnDianZanClick);

// Takes the player's own data from the role and not from the ladder, so it works before the
// ladder's info has come.
void ShowMyName(Label& name, UIVIPCtrl& vip) {
  auto& role = RoleDataCenter::Info();
  name.markup = false;
  name.SetText(role.name);
  UIBlueDiamondCtrl::ShowBefore(name, MemberOf(role));
  vip.SetVIP(role.vipLv);
}
class UILadderRankPage : public LadderPage {
 public:
  CHILD(UISuperGrid, rankGrid);
  TEMPLATE(UILabberRankItemUI, goItem);
  CHILD(UIImageCtrl, headImage);
  CHILD(UIImageCtrl, headKuangImage);
  CHILD(Label, rankLabel);
  CHILD(Label, levellabel);
  CHILD(Label, nameLabel);
  CHILD(Label, fightLabel);
  CHILD(UIVIPCtrl, vipCtrl);
  CHILD(Label, lblOfficial);
  CHILD(Label, lblHonorCount);

  void Ask() override {
    AskUntilTold(*this, [] { return LadderMatchCGMessage::CG_Show_Ladder_Match_Rank(true); });
  }
  void Show() override {
    // The rank that came with the ranking goes first, so that it fits the list below it; the one
    // from the ladder's info stands in until then, and 0 if neither has come.
    int rank = ladder->ranking ? ladder->ranking->rank : ladder->info ? ladder->info->ranking : 0;
    auto dan = GetMyDanVO();
    auto& role = RoleDataCenter::Info();
    MUtils::SetHeadIcon(role.image, headImage);
    ShowFrame(*headKuangImage, rank);
    ShowMyName(*nameLabel, *vipCtrl);
    levellabel->SetText(Str("LV.", role.lv));
    fightLabel->SetText(role.fightpower);
    // A negative rank stands for a place that isn't given exactly, and shows a text instead of the
    // number.
    rankLabel->SetText(rank < 0 ? Get("UILadderMatchPanel_FuzzyRank") : std::to_string(rank));
    lblOfficial->SetText(dan ? Get(dan->ladderNameID) : "");
    lblHonorCount->SetText(ladder->info ? ladder->info->integral : 0);
    // Until the ranking has come, the grid is left as it is.
    if (ladder->ranking) rankGrid->SetInfoList(ladder->ranking->ladderMatchRankList, goItem, false, true);
  }
};
COMPONENT(UILadderRankPage, Component);

struct LadderMatchRewardData {
  Row<RankRewardTemplateVO> localData;
  int lastCondition = 0;  // the condition of the row before, after which this row's ranks begin
};
// The rewards in the table's order, but those that can be claimed come first, and claimed ones last.
std::vector<LadderMatchRewardData> GetLadderMatchRewardListByType(LadderReward kind) {
  std::vector<LadderMatchRewardData> rows;
  // The condition of the row before is noted while the rows are still in the table's order. Doing
  // it after the sort would give wrong ranges. Conditions 1, 2, 3 and 10 get 0, 1, 2 and 3 as
  // their lastCondition.
  for (auto* row : RankRewardTemplateVODataCenter::Rows())
    if (row->rewardType == kind) rows.push_back({row, rows.empty() ? 0 : rows.back().localData->rewardConditions});
  static const std::map<RewardState, int> order = {{Reached, 0}, {NotReached, 1}, {Received, 2}};
  // The sort must be stable to keep the table's order among rewards of the same state. Kinds after
  // Promotion are received throughout, so their order doesn't change.
  std::ranges::stable_sort(rows, {}, [](auto& row) { return order.at(StateOf(*row.localData)); });
  return rows;
}

// One line of a reward list. What rewardConditions means depends on the kind: a number of medals,
// the id of a dan or the last rank that wins the reward.
class LadderRewardItem : public UISuperGridCell<LadderMatchRewardData> {
 public:
  CHILD(Label, lblCondition);
  CHILD(RankMedal, rankIcon);  // shown instead of lblCondition for the best ranks
  CHILD(UITextureCtrl, danPicture);
  CHILD(UIImageCtrl, headKuang);  // the frame that the best ranks win
  CHILD(AwardGridCtrl, awardCtrl);
  CHILD(UIButton3, btnGet);
  CHILD(SceneObject, btnShow);  // tells what is missing
  CHILD(SceneObject, btnGot);
  CHILD(Sprite, bgWidget);

  void Show() override {
    auto& row = *data.localData;
    auto state = StateOf(row);
    // Tells whether this kind is claimed by hand, not whether this reward was taken. Without it,
    // rewards that the server pays by itself would show as got, since StateOf calls them received.
    bool isClaimed = row.rewardType <= LadderReward::Promotion;
    auto dan = row.rewardType == LadderReward::Promotion || row.rewardType == LadderReward::Dan
                   ? LadderDanTemplateVODataCenter::GetTemplateVO(row.rewardConditions)
                   : nullptr;
    danPicture->Owner().SetActive(static_cast<bool>(dan));
    if (dan) danPicture->SetTexture(dan->ladderPicture);
    // With 3 before and a condition of 10 the line reads "4~10". With 2 before and a condition of
    // 3 both ends are 3, and a single number is shown.
    int from = data.lastCondition + 1;
    lblCondition->SetText(dan                                      ? Get(dan->ladderNameID)
                          : row.rewardType == LadderReward::Honour ? Get("LadderMatch_Medals", row.rewardConditions)
                          : from < row.rewardConditions            ? Str(from, "~", row.rewardConditions)
                                                                   : std::to_string(row.rewardConditions));
    // Other kinds pass 0, so that a number of medals or a dan's id isn't taken for a rank.
    int rank = row.rewardType == LadderReward::Rank ? row.rewardConditions : 0;
    rankIcon->Show(rank);
    // Must follow the medal's Show, which decides whether the medal is visible; the text fills in
    // when it isn't.
    lblCondition->Owner().SetActive(!rankIcon->Owner().ActiveSelf());
    // A list of its own, so that cutting it below leaves the table's row whole.
    Rewards shown(row.rewards);
    if (row.rewardType == LadderReward::Dan) {
      // The higher a dan, the higher its line, which has room for two rewards.
      constexpr int highest = 262, less = 16, gap = 6;
      constexpr size_t room = 2;
      if (shown.size() > room) shown.resize(room);
      // Dan 1 gets 262 - 16 = 246 and a background of 240; dan 5 gets 262 - 80 = 182 and 176.
      int height = highest - less * row.rewardConditions;
      Owner().Get<Widget>()->height = height;
      bgWidget->height = height - gap;
    }
    awardCtrl->ShowAwards(shown);
    ShowFrame(*headKuang, rank);
    // At most one of the three buttons is visible. A medal reward out of reach shows btnShow,
    // while a promotion out of reach shows btnGet switched off.
    btnGot->SetActive(isClaimed && state == Received);
    bool tellsWhy = row.rewardType == LadderReward::Honour && state == NotReached;
    btnShow->SetActive(tellsWhy);
    btnGet->Owner().SetActive(isClaimed && state != Received && !tellsWhy);
    btnGet->SetState(state == Reached);
  }
  // Asks for the state again, as the store may have changed since the line was drawn. A reward
  // already received, or a promotion not reached, does nothing.
  void OnGetClick() {
    auto state = StateOf(*data.localData);
    if (state == Reached) Claim({data.localData->ladderRewardID});
    if (state == NotReached && data.localData->rewardType == LadderReward::Honour) Tip("LadderMatch_Not_Medal");
  }
};
COMPONENT(LadderRewardItem, UISuperGridItemCtrl, OnGetClick);

// The rewards for medals, promotions and ranks.
class UILadderRewardPage : public LadderPage {
 public:
  CHILD(UITabCtrl, kinds);
  CHILD(UISuperGrid, rewardGrid);
  TEMPLATE(LadderRewardItem, goItem);
  CHILD(Label, lblMine);
  CHILD(SceneObject, btnGetAll);

  void Ask() override {
    // The tabs must stand in the same order as the kinds in OnTabSelected, and kind_ must start
    // with the first of them.
    kinds->SetTabs({{Get("LadderMatch_Honour")}, {Get("LadderMatch_Promotion")}, {Get("LadderMatch_RankReward")}});
    kind_ = LadderReward::Honour;
  }
  void Show() override {
    rewardGrid->SetInfoList(GetLadderMatchRewardListByType(kind_), goItem, false, true);
    int medals = ladder->info ? ladder->info->medalDay : 0, rank = ladder->info ? ladder->info->ranking : 0;
    lblMine->SetText(kind_ == LadderReward::Promotion ? MyDanAndRank()
                     : kind_ == LadderReward::Honour  ? Get("LadderMatch_MyMedals", medals)
                                                      : Get("LadderMatch_MyRank", rank));
    // Rewards for ranks aren't claimed by hand, so there is nothing to collect at once.
    btnGetAll->SetActive(kind_ != LadderReward::Rank);
    // Counts both kinds whichever tab is open, so the red point of the other tab is right too. The
    // number of the kind is part of the red point's name, so renumbering LadderReward would change
    // these names.
    for (auto kind : {LadderReward::Honour, LadderReward::Promotion})
      RedPointManager::Publish(Str("LadderMatchReward", static_cast<int>(kind)), std::ssize(GetCurCanGetReward(kind)));
  }
  // The index picks from three kinds and isn't checked; a further tab needs a further entry here.
  void OnTabSelected(int index) {
    constexpr LadderReward shown[] = {LadderReward::Honour, LadderReward::Promotion, LadderReward::Rank};
    kind_ = shown[index];
    Show();
  }
  // May pass an empty list, which Claim answers with a tip.
  void OnAllGetClick() { Claim(GetCurCanGetReward(kind_)); }

 private:
  LadderReward kind_ = LadderReward::Honour;
};
COMPONENT(UILadderRewardPage, Component, OnTabSelected, OnAllGetClick);

// All dans, from the lowest up, and what each brings.
class UILadderOfficialPage : public LadderPage {
 public:
  CHILD(UISuperGrid, rewardGrid);
  TEMPLATE(LadderRewardItem, goItem);
  CHILD(UITextureCtrl, myStageCtrl);
  CHILD(Label, lblCurStage);
  CHILD(Label, lblName);
  CHILD(UIVIPCtrl, vipCtrl);
  void Show() override {
    ShowMyName(*lblName, *vipCtrl);
    lblCurStage->SetText(MyDanAndRank());
    // Without a dan the picture stays as it was.
    if (auto dan = GetMyDanVO()) myStageCtrl->SetTexture(dan->ladderPicture);
    auto rewards = GetLadderMatchRewardListByType(LadderReward::Dan);
    // The list has the highest dan first; turned round, it climbs from the lowest, with lines that
    // grow taller.
    std::ranges::reverse(rewards);
    rewardGrid->SetInfoList(rewards, goItem, true, true);
  }
};
COMPONENT(UILadderOfficialPage, Component);
}  // namespace
