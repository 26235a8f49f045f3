#include "commerce/activity/games/happy_go_board.h"

#include "city/ids.h"
#include "commerce/activity/activity_requests.h"
#include "commerce/activity/games/ids.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "player/role_data_center.h"
#include "staticdata/static_data_center.h"
#include "ui/help_panel.h"
#include "ui/money_bar.h"
#include "ui/purse.h"
#include "ui/reward_panel.h"
#include "ui/tweens.h"

using HappyGoDataCenter::happyGo;
using NorvikLocalization::Get;

COMPONENT(UIOperationHappyGoGameRoadCellCtrl, Component, OnSpecialSpriteClicked);
COMPONENT(UIOperationHappyGoGameTipDlg, Component, OnClick);
COMPONENT(UIOperationHappyGoGameCtrl, Component, OnPlayBtnClicked);
COMPONENT(UIOperationHappyGoGameCtrlHelper, Component);
COMPONENT(UIOperationHappyGoBox, Component, OnReceiveBtnClick);
COMPONENT(UIOperationHappyGoPanel, UIPanelCtrlBase, OnHelpBtnClick);
COMPONENT(UIOperationHappyGoMorra, UIPanelCtrlBase, OnHandClick);
PANEL(UIOperationHappyGoPanel, UIPanelDefine::OperationHappyGoPanel);
PANEL(UIOperationHappyGoMorra, UIPanelDefine::OperationHappyGoMorraPanel);

static const CommerceConstants& Rules() { return StaticDataCenter::GetConstVO()->commerce; }
// The favour that brings the last reward, and how much of it that is.
static int MostFavor() {
  auto steps = HappyGoDataCenter::GetFavorRewardDataList();
  return steps.empty() ? 0 : HappyGoDataCenter::GetFavorValue(steps.back());
}
static float ShareOf(int favor) {
  int most = MostFavor();
  return most > 0 ? std::min(1.f, static_cast<float>(favor) / static_cast<float>(most)) : 0;
}

void UIOperationHappyGoGameRoadCellCtrl::SetData(Row<HappyGoTemplateVO> row) {
  myTmpl = row;
  bool isItem = row && row->roadType == HappyGoCell::Reward, isPlain = !row || row->roadType == HappyGoCell::Empty;
  itemCtrl->Owner().SetActive(isItem);
  specialSprite->Owner().SetActive(!isItem && !isPlain);
  if (isItem) return itemCtrl->SetInfo(row->item.id, row->item.kind, row->item.count);
  static const std::map<HappyGoCell, const char*> sprites = {{HappyGoCell::ThrowAgain, "icon_happygo_shaizi"},
                                                             {HappyGoCell::Fight, "icon_happygo_mengjiang"},
                                                             {HappyGoCell::DoubleReward, "icon_happygo_double"}};
  if (!isPlain) specialSprite->spriteName = sprites.at(row->roadType);
}
void UIOperationHappyGoGameRoadCellCtrl::OnSpecialSpriteClicked() {
  if (myTmpl) UIPopTipsManager::PopText(Get(Str("HappyGo_Tips", static_cast<int>(myTmpl->roadType))));
}

void UIOperationHappyGoGameTipDlg::Show(HappyGoCell kind) {
  doubleFace->SetActive(kind == HappyGoCell::DoubleReward);
  againFace->SetActive(kind == HappyGoCell::ThrowAgain);
  tipLabel->SetText(Get(Str("HappyGo_Tips", static_cast<int>(kind))));
  Owner().SetActive(true);
}

void UIOperationHappyGoGameCtrl::OnPanelOpened() {
  moving_.Stop();
  isAniamtionPlaying = false;
  tipDlg->Owner().SetActive(false);
}
void UIOperationHappyGoGameCtrl::SetData() {
  auto& detail = happyGo->happyGoDetail;
  if (!detail) return;
  int free = Rules().happyGOFreeTime - detail->count;
  freeTimesLabel->SetText(free > 0 ? MUtils::Format(Get("HappyGo_RemainFreeTimes"), free) : "");
  diceGroup->SetActive(free < 1);
  diceCountLabel->SetText(std::to_string(RoleDataCenter::GetMoneyNum(ItemKinds::NormalItem, Rules().happyGOItemId)));
  if (isAniamtionPlaying) return;
  auto row = HappyGoTemplateVODataCenter::GetTemplateVO(detail->gridId, true);
  if (!row) return;
  curRound = row->level;
  curPos = row->level > MAX_ROUND ? 1 : row->number;
  SetRound();
  moveObject->position = roadCellArray[static_cast<size_t>(curPos - 1)]->Owner().position;
}
void UIOperationHappyGoGameCtrl::SetRound() {
  bool isDone = curRound > MAX_ROUND;
  gameFinishedGroup->SetActive(isDone);
  playBtn->SetActive(!isDone);
  int round = std::min(curRound, MAX_ROUND);
  roundLabel->SetText(Get(Str("HappyGo_Round", round)));
  for (int number = 1; number <= MAX_ROAD_CELL_COUNT; ++number)
    roadCellArray[static_cast<size_t>(number - 1)]->SetData(
        RowsBy<&HappyGoTemplateVO::level, &HappyGoTemplateVO::number>::First(round, number));
}

void UIOperationHappyGoGameCtrl::OnPlayBtnClicked() {
  auto& detail = happyGo->happyGoDetail;
  if (!detail || isAniamtionPlaying) return;
  bool canThrow =
      detail->count < Rules().happyGOFreeTime || RoleDataCenter::GetMoneyNum(ItemKinds::NormalItem, Rules().happyGOItemId) > 0;
  if (!canThrow) return UIPopTipsManager::PopText(Get("HappyGo_NoPlayChance"));
  ActivityCGMessage::CG_HappyGo_Dice();
}
void UIOperationHappyGoGameCtrl::OnPlayResultReceivedFromSvr(int steps) {
  moving_.Stop();
  moving_ = Move(steps);
}
Routine UIOperationHappyGoGameCtrl::Move(int thrown) {
  isAniamtionPlaying = true;
  playBtn->SetActive(false);
  diceNumber->Play(thrown);
  co_await Until([this] { return !diceNumber->IsPlaying(); });
  for (int step = 0; step < thrown && curRound <= MAX_ROUND; ++step) {
    curPos = curPos % MAX_ROAD_CELL_COUNT + 1;
    TweenArray::Begin(moveObject, {{.go = moveObject,
                                    .duration = stepDuration,
                                    .desPos = roadCellArray[static_cast<size_t>(curPos - 1)]->Owner().position}});
    co_await Seconds(stepDuration);
    if (curPos == 1) {
      ++curRound;
      SetRound();
      playBtn->SetActive(false);
    }
  }
  Land();
  isAniamtionPlaying = false;
  HappyGoDataCenter::RequestDataFromServer();
}
void UIOperationHappyGoGameCtrl::Land() {
  auto cell = curRound <= MAX_ROUND ? roadCellArray[static_cast<size_t>(curPos - 1)]->myTmpl : nullptr;
  if (!cell) return;
  if (cell->roadType == HappyGoCell::Reward) {
    RewardSlot item = cell->item;
    if (happyGo->happyGoDetail && happyGo->happyGoDetail->isDouble) item.count *= 2;
    ShowRewards(std::array<RewardSlot, 1>{item});
    if (item.kind == ItemKinds::Diamond) UIMoneyPanel::PlayYuanBaoEffect();
  } else if (cell->roadType == HappyGoCell::ThrowAgain || cell->roadType == HappyGoCell::DoubleReward)
    tipDlg->Show(cell->roadType);
}

void UIOperationHappyGoGameCtrlHelper::Step() {
  if (!setRoadCell) return;
  setRoadCell = false;
  auto* board = Owner().Parent()->Get<UIOperationHappyGoGameCtrl>();
  if (!board) return;
  constexpr float right = 5, bottom = 3;  // in places from the top left one
  glm::vec2 at(0);
  for (auto& place : board->roadCellArray) {
    place->Owner().position = {(at.x - right / 2) * static_cast<float>(cellWidth),
                               (bottom / 2 - at.y) * static_cast<float>(cellHeight), 0};
    if (at.y == 0 && at.x < right)
      ++at.x;
    else if (at.x == right && at.y < bottom)
      ++at.y;
    else if (at.y == bottom && at.x > 0)
      --at.x;
    else
      --at.y;
  }
}

void UIOperationHappyGoBox::SetInfo(const ActivityItemBean& box, int activityId) {
  using enum ActivityItemBean::State;
  box_ = box;
  activityId_ = activityId;
  if (!box.itemRewardList.empty()) award->SetRewardData(box.itemRewardList[0]);
  receiveObj->SetActive(box.rewardState == Reached);
  receivedObj->SetActive(box.rewardState == Taken);
  notYetObj->SetActive(box.rewardState == NotReached);
}
void UIOperationHappyGoBox::OnReceiveBtnClick() { ActivityCGMessage::CG_Get_ActivityReward(activityId_, box_.activityItemId, 1); }

void UIOperationHappyGoPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  gameCtrl->OnPanelOpened();
  Follow(EmDataType::OperationHappyGoDetail, &UIOperationHappyGoPanel::RefreshInterfaceData);
  HappyGoDataCenter::RequestDataFromServer();
}
void UIOperationHappyGoPanel::RefreshInterfaceData() {
  auto& detail = happyGo->happyGoDetail;
  if (!detail) return;
  countDownTimer->CountDownTo(detail->endTime);
  heroIconCtrl->SetInfo(detail->heroId, ItemKinds::Hero);
  heroName->SetText(GetCommonItemInfo(ItemKinds::Hero, detail->heroId).myName);
  for (size_t i = 0; i < boxes; ++i) {
    bool isThere = i < detail->activityItemBeanList.size();
    topRightBoxList[i]->Owner().SetActive(isThere);
    if (isThere) topRightBoxList[i]->SetInfo(detail->activityItemBeanList[i], detail->activityId);
  }
  Rewards won;
  int chance = StaticDataCenter::GetConstVO()->chance;
  for (int entry : detail->allReward)
    if (auto cell = HappyGoTemplateVODataCenter::GetTemplateVO(entry % chance, true))
      won.NewItem(cell->item.kind, cell->item.id, cell->item.count * (entry / chance > 0 ? 2 : 1));
  awardGrid->ShowAwards(won);
  gameCtrl->SetData();

  auto steps = HappyGoDataCenter::GetFavorRewardDataList();
  favorBar->value = ShareOf(detail->favor);
  favorLabel->SetText(Str(detail->favor, '/', MostFavor()));
  for (size_t i = 0; i < favors; ++i) {
    bool isThere = i < steps.size();
    favorBoxes[i]->Owner().SetActive(isThere);
    if (!isThere) continue;
    int value = HappyGoDataCenter::GetFavorValue(steps[i]);
    auto status = steps[i].rewardState == ActivityItemBean::Taken ? BoxStaus::Opened : BoxStaus::close;
    favorBoxes[i]->SetInfo(value, status, Rewards(steps[i].itemRewardList), nullptr);
    favorBoxes[i]->Owner().position.x = (ShareOf(value) - 0.5f) * static_cast<float>(favorWidth);
  }
  if (detail->fingerGuessingId > 0 && !uimgr->IsPanelOpen(UIPanelDefine::OperationHappyGoMorraPanel))
    uimgr->OpenPanel(UIPanelDefine::OperationHappyGoMorraPanel);
}
void UIOperationHappyGoPanel::OnHelpBtnClick() { UIHelpPanel::Show(Get("HappyGo_Help")); }

void UIOperationHappyGoMorra::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  isPlayOverMarra = false;
  leftName->SetText(RoleDataCenter::Info().name);
  if (auto& detail = happyGo->happyGoDetail) {
    heroIconCtrl->SetInfo(detail->heroId, ItemKinds::Hero);
    rightName->SetText(GetCommonItemInfo(ItemKinds::Hero, detail->heroId).myName);
  }
  auto rules = HappyGoScoreTemplateVODataCenter::GetTemplateVO(1, true);
  impressionCangetThisTime->SetText(MUtils::Format(Get("HappyGO_Morra_WinCanGetFavorValue"), rules ? rules->score : 0));
  hands->SetActive(true);
  result->SetActive(false);
  SetLuckyValue();
}
void UIOperationHappyGoMorra::SetLuckyValue() {
  int favor = happyGo->happyGoDetail ? happyGo->happyGoDetail->favor : 0;
  impressionSliderCtrl->value = ShareOf(favor);
  curImpressionPersentLabel->SetText(Str(favor, '/', MostFavor()));
}
void UIOperationHappyGoMorra::OnHandClick(int hand) {
  happyGo->leftMorra = static_cast<MorraType>(hand);
  ActivityCGMessage::CG_HappyGo_Finger_Guessing();
}
void UIOperationHappyGoMorra::StartShowMarraResult(const GC_HappyGo_Finger_Guessing_Msg& message) {
  granted_ = message.activityItemId;
  ShowResult(message.staus);
}
Routine UIOperationHappyGoMorra::ShowResult(int outcome) {
  using namespace OperationHappyGoMorraDataCenter;
  hands->SetActive(false);
  result->SetActive(true);
  resultLabel->SetText("");
  leftItem->spriteName = rightItem->spriteName = GetMorraImageName(ROCK);
  co_await Seconds(0.9f);
  leftItem->spriteName = GetMorraImageName(happyGo->leftMorra);
  rightItem->spriteName = GetMorraImageName(GetMorraTypeByResult(happyGo->leftMorra, outcome));
  resultLabel->SetText(Get(outcome == 1 ? "HappyGo_Won" : outcome == 2 ? "HappyGo_Draw" : "HappyGo_Lost"));
  SetLuckyValue();
  isPlayOverMarra = true;
}
void UIOperationHappyGoMorra::CloseClick() {
  if (!isPlayOverMarra) return;
  UIPanelCtrlBase::CloseClick();
  Rewards won;
  for (auto& step : HappyGoDataCenter::GetFavorRewardDataList())
    if (std::ranges::count(granted_, step.activityItemId) > 0)
      won.insert(won.end(), step.itemRewardList.begin(), step.itemRewardList.end());
  if (!won.empty()) ShowRewards(won);
  HappyGoDataCenter::RequestDataFromServer();
}
