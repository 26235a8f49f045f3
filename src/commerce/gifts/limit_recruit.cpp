/*
 * Runs a recruitment event in which draws bring points for boxes and a ranking. The server's
 * detail message is kept whole per player in event, and two smaller messages change parts of it.
 * Each handler writes first and then posts an event, because the panel takes no data from the
 * event but reads event->told again in ShowDetail. The panel asks for the details whenever it
 * resumes and once more when the countdown ends. Before the first answer the lists are empty, and
 * the methods that use them allow for that.
 */
#include "commerce/gifts/limit_recruit.h"

#include "battle/duel/pvp_data_center.h"
#include "city/function_button.h"
#include "commerce/activity/activity_requests.h"
#include "commerce/activity/activity_views.h"
#include "commerce/gifts/ids.h"
#include "core/localization.h"
#include "core/per_player.h"
#include "core/quality.h"
#include "core/text.h"
#include "guidance/tasks/points_box.h"
#include "hero/ids.h"
#include "hero/recruit/ids.h"
#include "hero/recruit/recruit_item.h"
#include "net/data_bus.h"
#include "net/server_time.h"
#include "player/functions.h"
#include "player/go_to.h"
#include "player/ids.h"
#include "player/rank_row.h"
#include "player/role_data_center.h"
#include "pvp/rank_prizes.h"
#include "pvp/replay/pvp_result.h"
#include "scene/game_state.h"
#include "show/display_model_manager.h"
#include "staticdata/shared/function_ids.h"
#include "ui/ask_until_told.h"
#include "ui/awards.h"
#include "ui/help_panel.h"
#include "ui/ids.h"

using NorvikLocalization::Get;

namespace {
struct LimitRecruit {
  GC_Show_LimitRecruitDetail_Msg told;
};
PerPlayer<LimitRecruit> event;
bool IsOpen() { return OperationActivityDataCenter::IsActivityOpen(ActivityTypes::LIMIT_RECRUIT); }
OFFERED(Functions::LimitRecruit, IsOpen());
// Leads to the panel while the activity is open; otherwise the jump fails without an attempt to
// open it.
LEADS_TO(UIPanelDefine::LimitRecruitPanel, [](const Args&) { return IsOpen() && OpenPanel(UIPanelDefine::LimitRecruitPanel); });

void ShowLimitRecruitDetail(const GC_Show_LimitRecruitDetail_Msg& message) {
  event->told = message;
  // The number reads the other way round from the flag: 0 sets it to true, any other value to
  // false.
  RecruitDataCenter::recruit->isOpenLimitRecruitVip = message.isOpenVip == 0;
  DynamicDataCenter::ReceiveData(EmDataType::LimitRecruitShowDetail);
}
void UpdateLimitRecruitRank(const GC_Update_LimitRecruitRank_Msg& message) {
  // The two lists named alike differ in content: the message's list holds places with names and
  // scores and goes to limitRecruitRankList. The reward bands in told.limitRecruitRankRewardList
  // stay as they are.
  event->told.limitRecruitRankList = message.limitRecruitRankRewardList;
  event->told.limitRecruitMyRankInfoBean = message.limitRecruitMyRankInfoBean;
  DynamicDataCenter::ReceiveData(EmDataType::LimitRecruitUpdateRank);
}
void UpdateLimitRecruitGetScore(const GC_Update_LimitRecruitGetScore_Msg& message) {
  // A box reported twice does no harm, as ShowBoxes just asks whether its id occurs at all.
  event->told.rewardScoreIdList.push_back(message.scoreId);
  DynamicDataCenter::ReceiveData(EmDataType::LimitRecruitGetScore);
}
}  // namespace
MESSAGES(LimitRecruitGCMessage);
void LimitRecruitGCMessage::CollectObservers() {
  On(ShowLimitRecruitDetail);
  On(UpdateLimitRecruitRank);
  On(UpdateLimitRecruitGetScore);
}

namespace {
// Ranks 4 to 10 give "4~10"; a band with equal ends, such as 1 and 1, gives "1".
std::string BandOf(const LimitRecruitRankRewardBean& band) {
  return band.minRank < band.maxRank ? Str(band.minRank, "~", band.maxRank) : std::to_string(band.minRank);
}
}  // namespace

// The reward for one place of the ranking, or for several.
class UILimitRecruitRewardRankRewardDetail : public Component {
 public:
  CHILD(Label, rankLabel);
  CHILD(AwardGridCtrl, awardGrid);
  void SetInfo(const LimitRecruitRankRewardBean& band, const std::string& text) {
    // The same texts serve the help page, which fills in items and a colour as well. Here the grid
    // shows the rewards, so those two places stay empty.
    rankLabel->SetText(Get(text, BandOf(band), "", ""));
    awardGrid->ShowAwards(band.rewardList);
  }
};
COMPONENT(UILimitRecruitRewardRankRewardDetail, Component);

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
  CHILD(UIRankItemDetail, selfRankScoreDetail);
  CHILDREN(UILimitRecruitRewardRankRewardDetail, rankRewardList, 4);
  CHILD(SceneObject, inputReject);  // blocks touches until the recruited heroes are presented

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    curSelectHeroIndex = 0;
    rankScoreGrid->SetInfoList(std::vector<RankRow>(), rankScoreGo);  // so that the next list starts at its top
    for (auto news : {EmDataType::LimitRecruitShowDetail, EmDataType::LimitRecruitUpdateRank, EmDataType::LimitRecruitGetScore})
      Follow(news, &UILimitRecruitPanel::ShowDetail, false);
    for (auto news : {EmDataType::RECRUIT_SHOW, EmDataType::PLAYERINFO, EmDataType::ITEM_IN_SLOT})
      Follow(news, &UILimitRecruitPanel::RecruitShow);
  }
  void _OnResume() override {
    // Lifts the block that PlayDrawEffect has set. Without this the panel would go on refusing
    // touches and could not be closed after a draw.
    inputReject->SetActive(false);
    Ask();  // asks again after each draw too, as it brings points
  }
  void CloseClick() override {
    // While the block is on, closing is refused too, so the panel stays until the draw has been
    // presented.
    if (!inputReject->ActiveSelf()) UIPanelCtrlBase::CloseClick();
  }
  void PlayDrawEffect() { inputReject->SetActive(true); }
  void OnLeftHeroBtnClick() { SelectHero(curSelectHeroIndex - 1); }
  void OnRightHeroBtnClick() { SelectHero(curSelectHeroIndex + 1); }
  void OnPvpPlayBtnClick() {
    constexpr int ofThisEvent = 1;
    auto& heroes = event->told.heroId;
    // With a non-empty list the index is valid: opening sets it to 0, and each new detail message
    // passes it through SelectHero, which corrects it.
    if (heroes.empty()) return;
    PvpDataCenter::Await({});
    ActivityCGMessage::CG_Activity_Pvp(heroes[curSelectHeroIndex], ofThisEvent);
  }
  void OnSkillBtnClick() {
    if (auto& heroes = event->told.heroId; !heroes.empty())
      OpenPanel(UIPanelDefine::HeroAttributePanel, 1, heroes[curSelectHeroIndex]);
  }
  void OnHelpBtnClick() { UIHelpPanel::Show(Get("limit_recruit_help")); }
  void OnRwardDetailClick() {
    std::string prizes;
    int row = 0;
    for (auto& band : event->told.limitRecruitRankRewardList) {
      constexpr int texts = 3;  // the last text is also used for all further places
      std::string items;
      for (auto& reward : band.rewardList) items += Str(GetCommonItemInfo(reward).myName, "*", reward.rewardCount, " ");
      // The first reward sets the colour for the whole band. An empty list has no first element to
      // read and gets no colour.
      auto color = band.rewardList.empty() ? "" : MUtils::GetHeroQualityColor(GetCommonItemInfo(band.rewardList[0]).grade);
      // Counts the bands from 1 and stops at the last text, so five bands use the texts 1, 2, 3, 3
      // and 3.
      prizes += Get(TextOf(std::min(++row, texts)), BandOf(band), items, color) + " \n";
    }
    UIHelpPanel::Show(Get("RewardRanking_help", prizes));
  }

 private:
  static std::string TextOf(int band) { return Str("Limit_recruit_rank_reward_content_", band); }  // counted from 1
  void Ask() {
    AskUntilTold(*this, [] { return ActivityCGMessage::CG_Show_LimitRecruitDetail(); });
  }
  void RecruitShow() { recruitCtrl->SetData(); }
  void ShowDetail() {
    auto& told = event->told;
    auto& mine = told.limitRecruitMyRankInfoBean;
    selfRankScoreDetail->Show({mine.rank, {.name = RoleDataCenter::Info().name}, std::to_string(mine.score)});
    // A player without a place has rank -1. This has to follow Show, which fills the row from that
    // rank.
    if (mine.rank < 0) selfRankScoreDetail->rankLabel->SetText(Get("Limit_recruit_noinrank"));
    auto& bands = told.limitRecruitRankRewardList;
    // The panel has a fixed number of rows: spare ones are hidden, and bands beyond them appear
    // just on the help page.
    for (size_t i = 0; i < rankRewardList.size(); ++i) {
      rankRewardList[i]->Owner().SetActive(i < bands.size());
      if (i < bands.size()) rankRewardList[i]->SetInfo(bands[i], TextOf(static_cast<int>(i) + 1));
    }
    std::vector<RankRow> rows;
    for (auto& one : told.limitRecruitRankList) rows.push_back({one.rank, {.name = one.roleName}, std::to_string(one.score)});
    rankScoreGrid->SetInfoList(rows, rankScoreGo);
    countDownTimer->SetShowTimeFunc(DaysAndTime);
    // An end time that has passed gives zero or less. Then no callback is set, as an answer that
    // still describes the ended round would otherwise lead to another request, and so on.
    int64_t left = told.endTime - SystemDataCenter::GetServerTime();
    // Afterwards it asks for the next round, which begins without points.
    countDownTimer->StartCountDown(left, left > 0 ? Bound(this, &UILimitRecruitPanel::Ask) : VoidDelegate());
    ShowBoxes();
    // The new list of heroes may be shorter, so the old index is checked again before anything
    // uses it.
    SelectHero(curSelectHeroIndex);
    recruitCtrl->SetData();  // the activity decides who can pay with items
  }
  void ShowBoxes() {
    auto& told = event->told;
    auto& boxes = told.limitRecruitScoreRewardList;
    int score = told.limitRecruitMyRankInfoBean.score;
    // The last box sets the scale of the bar, which relies on the boxes coming in ascending order
    // of score. The minimum of 1 prevents a division by zero.
    float last = boxes.empty() ? 1 : static_cast<float>(std::max(1, boxes.back().score));
    auto* bar = scoreBar->Owner().Get<Widget>();
    for (size_t i = 0; i < boxScoreList.size(); ++i) {
      boxScoreList[i]->Owner().SetActive(i < boxes.size());
      if (i >= boxes.size()) continue;
      auto& box = boxes[i];
      // Places the box along the bar by its share of the last score. With boxes at 100, 200 and
      // 500, the second stands at 0.4 of the width from the left edge.
      boxScoreList[i]->Owner().position.x =
          bar->Owner().position.x + bar->LocalRect().left + bar->LocalRect().Width() * static_cast<float>(box.score) / last;
      bool isOpened = std::ranges::count(told.rewardScoreIdList, box.scoreId) > 0;
      // Opened is tested first, since an opened box also has enough points. Otherwise a box at 200
      // is closed at 199 points and can be opened at 200.
      boxScoreList[i]->SetInfo(box.score,
                               isOpened            ? BoxStaus::Opened
                               : score < box.score ? BoxStaus::close
                                                   : BoxStaus::CanOpen,
                               box.rewardList, [activity = told.activityId, id = box.scoreId] {
                                 OperationActivityDataCenter::ClaimReward(activity, id, 1);
                               });
    }
    // With the last box at 500, 250 points fill half the bar, and 600 are capped at a full one.
    scoreBar->value = boxes.empty() ? 0 : std::min(1.f, static_cast<float>(score) / last);
  }
  // An index out of range becomes 0. This covers the step left from 0, too, where the unsigned
  // value wraps round to a huge number. The arrows are hidden at both ends, so a visible one leads
  // to a neighbour. With an empty list both are hidden, and name and model stay as they were.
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
          OnSkillBtnClick, OnHelpBtnClick, OnRwardDetailClick);
PANEL(UILimitRecruitPanel, UIPanelDefine::LimitRecruitPanel);
