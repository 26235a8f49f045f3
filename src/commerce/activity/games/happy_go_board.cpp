/*
 * Runs the happy-go screens: the ring of places with its piece and dice, the boxes for rounds and
 * favour, and the game of hands against the hero. A throw is only requested here. The server's
 * answer starts the dice, their end starts the piece, and the piece reports each arrival to the
 * board, which shows the item and then asks for a new detail. While isAniamtionPlaying is set,
 * details refresh the counts but leave the piece alone. The hand game opens from a detail once the
 * piece stands, and closing it asks for the detail again.
 */
#include "commerce/activity/games/happy_go_board.h"

#include "city/ids.h"
#include "commerce/activity/activity_requests.h"
#include "commerce/activity/games/ids.h"
#include "commerce/activity/operation_activity_data_center.h"
#include "core/curve.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "engine/clock.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"
#include "ui/help_panel.h"
#include "ui/money_bar.h"
#include "ui/purse.h"
#include "ui/reward_panel.h"

using namespace HappyGoDataCenter;
using NorvikLocalization::Get;

COMPONENT(UIOperationHappyGoGameRoadCellCtrl, Component, OnSpecialSpriteClicked);
COMPONENT(UIOperationHappyGoGameTipDlg, Component, OnClick);
COMPONENT(UIOperationHappyGoGameMoveObjectCtrl, Component);
COMPONENT(UIOperationHappyGoGameCtrl, Component, OnPlayBtnClicked);
COMPONENT(UIOperationHappyGoGameCtrlHelper, Component);
COMPONENT(UIOperationHappyGoBox, Component, OnReceiveBtnClick);
COMPONENT(UIOperationHappyGoPanel, UIPanelCtrlBase, OnHelpBtnClick);
COMPONENT(UIOperationHappyGoMorra, UIPanelCtrlBase, OnHandClick);
PANEL(UIOperationHappyGoPanel, UIPanelDefine::OperationHappyGoPanel);
PANEL(UIOperationHappyGoMorra, UIPanelDefine::OperationHappyGoMorraPanel);

static const CommerceConstants& Rules() { return StaticDataCenter::GetConstVO()->commerce; }
// Part of the favour bar that is filled, at most 1. With 30 of 120 it is 0.25; without any steps
// the maximum is 0, and the result is 0 instead of a division by zero.
static float ShareOf(float favor) {
  float most = GetMaxFavorValue();
  return most > 0 ? std::min(1.f, favor / most) : 0;
}
static std::string FavorText() { return MUtils::Format("{0}/{1:0.##}", GetMyFavorValue(), GetMaxFavorValue()); }

// A null row hides both the item and the sprite, and so does a type that is neither an item nor in
// the map.
void UIOperationHappyGoGameRoadCellCtrl::SetData(Row<HappyGoTemplateVO> row) {
  myTmpl = row;
  static const std::map<EmHappyGoGameRoadCellType, const char*> sprites = {
      {EmHappyGoGameRoadCellType::PlayAgain, "icon_happygo_shaizi"},
      {EmHappyGoGameRoadCellType::Fight, "icon_happygo_mengjiang"},
      {EmHappyGoGameRoadCellType::DoubleAward, "icon_happygo_double"}};
  bool isItem = row && row->roadType == EmHappyGoGameRoadCellType::Item;
  auto sprite = row ? sprites.find(row->roadType) : sprites.end();
  itemCtrl->Owner().SetActive(isItem);
  specialSprite->Owner().SetActive(sprite != sprites.end());
  if (isItem) itemCtrl->SetInfo(row->item.id, row->item.kind, row->item.count);
  if (sprite != sprites.end()) specialSprite->spriteName = sprite->second;
}
void UIOperationHappyGoGameRoadCellCtrl::OnSpecialSpriteClicked() {
  if (myTmpl) Tip(Str("HappyGo_Tips", static_cast<int>(myTmpl->roadType)));
}

void UIOperationHappyGoGameTipDlg::Show(EmHappyGoGameRoadCellType kind) {
  doubleAwardGo->SetActive(kind == EmHappyGoGameRoadCellType::DoubleAward);
  playAgainGo->SetActive(kind == EmHappyGoGameRoadCellType::PlayAgain);
  tipLabel->SetText(Get(Str("HappyGo_Tips", static_cast<int>(kind))));
  Owner().SetActive(true);
}

// The piece has to be placed below the board in the scene, as the result is dereferenced
// unchecked.
UIOperationHappyGoGameCtrl& UIOperationHappyGoGameMoveObjectCtrl::GameCtrl() const {
  return *Owner().GetInParents<UIOperationHappyGoGameCtrl>();
}
// Places count from 1 and form a ring: 15 % 16 + 1 = 16, then 16 % 16 + 1 = 1.
static int PlaceAfter(int pos) { return pos % UIOperationHappyGoGameCtrl::MAX_ROAD_CELL_COUNT + 1; }
glm::vec3 UIOperationHappyGoGameMoveObjectCtrl::GetPos(int pos, float way) const {
  auto at = [&](int place) { return GameCtrl().roadCellArray[static_cast<size_t>(place - 1)]->Owner().position; };
  return way > 0 ? glm::mix(at(pos), at(PlaceAfter(pos)), std::min(way, 1.f)) : at(pos);
}
void UIOperationHappyGoGameMoveObjectCtrl::SetPos(int pos) {
  // Making both equal ends a walk in progress, so neither its arrival nor its end is reported to
  // the board.
  curPos = targetPos = pos;
  timer = 0;
  Owner().scale = glm::vec3(1);
  Owner().position = GetPos(pos, 0);
}
void UIOperationHappyGoGameMoveObjectCtrl::Move(int stepCount) {
  timer = 0;
  // Counted one by one to wrap at the end of the ring: 4 steps from place 14 lead over 15, 16 and
  // 1 to 2.
  for (int i = 0; i < stepCount; ++i) targetPos = PlaceAfter(targetPos);
  // With no steps the piece is already at its target, and Step would return early and never report
  // the end. The throw button would then stay hidden.
  if (!isMoving()) GameCtrl().OnMoveEnd();
}
void UIOperationHappyGoGameMoveObjectCtrl::Step() {
  if (!isMoving()) return;
  constexpr float longest = 0.05f;  // limits the jump after a slow frame
  timer += std::min(Clock::DeltaTime(), longest);
  if (timer < stepDuration) {
    float share = timer / stepDuration;
    Owner().position = GetPos(curPos, CurveAt(speedCurve, share));
    if (!scaleCurve.empty()) Owner().scale = glm::vec3(CurveAt(scaleCurve, share));
    return;
  }
  // The walk goes on from the exact place, with the full stepDuration for the next one. Time left
  // over from this frame is dropped.
  timer = 0;
  Owner().scale = glm::vec3(1);
  curPos = PlaceAfter(curPos);
  Owner().position = GetPos(curPos, 0);
  bool isThere = !isMoving();
  if (isThere) GameCtrl().OnArrivedAtTargetPos(curPos);  // before a new round changes the places
  // Comes after the target's report, since SetRound fills the places with the rows of the next
  // round. A piece that walks past the first place gets its item from the new round, one that
  // stops on it from the old round.
  if (curPos == 1) GameCtrl().OnArrivedAtStartPos();
  if (isThere) GameCtrl().OnMoveEnd();
}

void UIOperationHappyGoGameCtrl::Rest() {
  isAniamtionPlaying = false;
  playResult = 0;
  // The board's curPos changes only with a detail or on arrival at the target, so an interrupted
  // piece returns to where its walk began until a detail places it again.
  moveObject->SetPos(curPos);
  playBtn->SetActive(true);
  tipDlg->Owner().SetActive(false);
}
// Presents the item of a place, doubled if the place before has said so.
static void ShowItem(const Row<HappyGoTemplateVO>& place, bool isDouble) {
  if (!place || place->roadType != EmHappyGoGameRoadCellType::Item) return;
  // A copy, so that doubling leaves the template row as it is.
  RewardSlot item = place->item;
  if (isDouble) item.count *= 2;
  ShowRewards(std::array<RewardSlot, 1>{item});
  if (item.kind == ItemKinds::Diamond) UIMoneyPanel::PlayYuanBaoEffect();
}
void UIOperationHappyGoGameCtrl::Step() {
  // Each switch is cleared as it is read, so ticking it acts once and not in every frame.
  if (std::exchange(testBtn, false)) SetData();
  if (std::exchange(testMoveBtn, false)) OnPlayResultReceivedFromSvr(testMoveStepCount);
  if (!std::exchange(testMoveToBtn, false) || !GetHappyGoDetail()) return;
  // Rows are taken to be numbered through all rounds: place 5 in round 2 is 5 + 1 * 16 = 21. This
  // overwrites the stored detail until the server sends another.
  GetHappyGoDetail()->gridId = testMvoeToPos + (testRound - 1) * MAX_ROAD_CELL_COUNT;
  SetData();
}
void UIOperationHappyGoGameCtrl::SetRemainTimes() {
  auto& detail = GetHappyGoDetail();
  if (!detail) return;
  // Throws made today count against the free ones first. When none are left, the label is emptied
  // and the number of dice the player owns appears instead.
  int free = Rules().happyGOFreeTime - detail->count;
  freeTimesLabel->SetText(free > 0 ? Get("HappyGo_RemainFreeTimes", free) : "");
  diceGroup->SetActive(free < 1);
  diceCountLabel->SetText(RoleDataCenter::GetMoneyNum(ItemKinds::NormalItem, Rules().happyGOItemId));
}
void UIOperationHappyGoGameCtrl::SetData() {
  auto& detail = GetHappyGoDetail();
  if (!detail) return;
  SetRemainTimes();
  // The detail may already name the place that the piece is still walking to; setting it now would
  // make the piece jump. OnMoveEnd asks for a new detail afterwards.
  if (isAniamtionPlaying) return;
  auto row = HappyGoTemplateVODataCenter::GetTemplateVO(detail->gridId, true);
  if (!row) return;
  curRound = row->level;
  // A level above MAX_ROUND means that all rounds are over, and the piece then rests at the start.
  // Otherwise the clamp keeps the number a valid index for roadCellArray.
  curPos = row->level > MAX_ROUND ? 1 : std::clamp(row->number, 1, MAX_ROAD_CELL_COUNT);
  SetRound();
  moveObject->SetPos(curPos);
}
void UIOperationHappyGoGameCtrl::SetRound() {
  bool isStageCleared = curRound > MAX_ROUND;
  gameNormalGroup->SetActive(!isStageCleared);
  gameFinishedGroup->SetActive(isStageCleared);
  // After the last round curRound is MAX_ROUND + 1, which has no places of its own, so those of
  // the last round stay.
  int round = std::min(curRound, MAX_ROUND);
  roundLabel->SetText(Get(Str("HappyGo_Round", round)));
  for (auto& row : RowsBy<&HappyGoTemplateVO::level>::All(round))
    if (row->number > MAX_ROAD_CELL_COUNT) Log::Error("格子编号大于格子总数");
  for (int number = 1; number <= MAX_ROAD_CELL_COUNT; ++number)
    roadCellArray[static_cast<size_t>(number - 1)]->SetData(
        RowsBy<&HappyGoTemplateVO::level, &HappyGoTemplateVO::number>::First(round, number));
}

void UIOperationHappyGoGameCtrl::OnPlayBtnClicked() {
  auto& detail = GetHappyGoDetail();
  if (!detail) return static_cast<void>(RequestDataFromServer());  // the first request was refused
  if (isAniamtionPlaying) return;
  bool canThrow =
      detail->count < Rules().happyGOFreeTime || RoleDataCenter::GetMoneyNum(ItemKinds::NormalItem, Rules().happyGOItemId) > 0;
  if (!canThrow) return Tip("HappyGo_NoPlayChance");
  // Only the server's answer starts the animation, through OnPlayResultReceivedFromSvr. After a
  // refusal the detail is asked for again, to bring the counts up to date.
  ActivityCGMessage::CG_HappyGo_Dice().IfRefused([] { RequestDataFromServer(); });
}
void UIOperationHappyGoGameCtrl::OnPlayResultReceivedFromSvr(int stepNum) {
  isAniamtionPlaying = true;
  playBtn->SetActive(false);
  isDouble_ = GetHappyGoDetail() && GetHappyGoDetail()->isDouble;
  // Steps from here to the first place: from place 14 it is 16 + 1 - 14 = 3. In the last round a
  // throw of 5 then moves the piece 3 places, though the dice still show 5.
  int toStart = MAX_ROAD_CELL_COUNT + 1 - curPos;
  playResult = curRound == MAX_ROUND ? std::min(stepNum, toStart) : stepNum;  // the last round ends at the start
  diceAnima->Play(stepNum, Bound(this, &UIOperationHappyGoGameCtrl::OnDiceAnimaPlayEnd));
}
void UIOperationHappyGoGameCtrl::OnDiceAnimaPlayEnd() {
  if (!isAniamtionPlaying) return;  // false if the screen was closed and opened again meanwhile
  moveObject->Move(playResult);
}
void UIOperationHappyGoGameCtrl::OnArrivedAtStartPos() {
  // In the last round this lifts curRound above MAX_ROUND, and SetRound switches to the finished
  // view.
  ++curRound;
  SetRound();
}
void UIOperationHappyGoGameCtrl::OnArrivedAtTargetPos(int pos) {
  // The next throw measures its way to the start from here, and Rest returns the piece to this
  // place.
  curPos = pos;
  auto cell = roadCellArray[static_cast<size_t>(pos - 1)]->myTmpl;
  if (!cell) return;
  ShowItem(cell, isDouble_);
  if (cell->roadType == EmHappyGoGameRoadCellType::PlayAgain || cell->roadType == EmHappyGoGameRoadCellType::DoubleAward)
    tipDlg->Show(cell->roadType);
}
void UIOperationHappyGoGameCtrl::OnMoveEnd() {
  // Cleared before asking, because the answer would otherwise neither place the piece nor open the
  // hand game.
  isAniamtionPlaying = false;
  playBtn->SetActive(true);
  AskUntilTold(*this, RequestDataFromServer);  // a hero may wait at the new place
}

void UIOperationHappyGoGameCtrlHelper::Step() {
  if (!setRoadCell) return;
  setRoadCell = false;
  auto* board = Owner().Parent()->Get<UIOperationHappyGoGameCtrl>();
  if (!board) return;
  // Six columns and four rows have 2 * (5 + 3) = 16 places on their edge, which has to match
  // MAX_ROAD_CELL_COUNT.
  constexpr float right = 5, bottom = 3;  // columns and rows, counted from the top left place
  glm::vec2 at(0);
  for (auto& place : board->roadCellArray) {
    // Centres the ring on the board's origin: with cells of 100 by 100 the first place is at
    // (-250, 150).
    place->Owner().position = {(at.x - right / 2) * static_cast<float>(cellWidth),
                               (bottom / 2 - at.y) * static_cast<float>(cellHeight), 0};
    // The order of the tests turns the corners. Place 6 is at (5, 0), where the first test fails
    // and the way goes down; place 9 at (5, 3) turns left, and place 14 at (0, 3) turns up, ending
    // with place 16 at (0, 1).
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
  // Kept because a later tap claims the reward by these ids.
  box_ = box;
  activityId_ = activityId;
  auto& rewards = box.itemRewardList;
  award->Owner().SetActive(!rewards.empty());
  // A box shows just the first of its rewards, and its name comes from that one too.
  if (!rewards.empty()) award->SetRewardData(rewards[0]);
  lblBoxName->SetText(rewards.empty() ? "" : GetCommonItemInfo(rewards[0]).myName);
  receiveObj->SetActive(box.rewardState == Reached);
  receivedObj->SetActive(box.rewardState == Taken);
  noOverObj->SetActive(box.rewardState == NotReached);
}
void UIOperationHappyGoBox::OnReceiveBtnClick() { OperationActivityDataCenter::ClaimReward(activityId_, box_.activityItemId, 1); }

// Changes nothing if no hero is known.
static void ShowFavorHero(UIIconCtrl& icon, Label& name) {
  auto hero = GetFavorHeroVO();
  if (!hero) return;
  icon.SetInfo(hero->heroID, ItemKinds::Hero);
  name.SetText(Get(hero->nameType));
}

void UIOperationHappyGoPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  // Clears what an earlier showing may have left, before any data arrives.
  gameCtrl->Rest();
  Follow(EmDataType::OperationHappyGoDetail, &UIOperationHappyGoPanel::RefreshInterfaceData);
  Follow(EmDataType::ITEM_IN_SLOT, &UIOperationHappyGoPanel::RefreshDice, false);
  AskUntilTold(*this, RequestDataFromServer);
}
void UIOperationHappyGoPanel::_OnClose() {
  UIPanelCtrlBase::_OnClose();
  gameCtrl->Rest();  // otherwise the hidden piece would walk on, and its reward would appear over the city
}
void UIOperationHappyGoPanel::RefreshInterfaceData(const Args& args) {
  auto& detail = GetHappyGoDetail();
  if (args.empty() || !detail) return;  // old data may belong to an activity that has ended
  countDownTimer->CountDownTo(detail->endTime);
  ShowFavorHero(*heroIconCtrl, *heroName);
  for (size_t i = 0; i < boxes; ++i) {
    // Boxes that the server sent no reward for are hidden, and rewards beyond the number of boxes
    // aren't shown.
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
  RefreshScoreBox();
  bool waitsForHand = detail->fingerGuessingId > 0 && !gameCtrl->IsAnimationPlaying();  // the piece has to arrive first
  // Details can arrive while the hand game is open, and it must not be opened a second time.
  if (waitsForHand && !uimgr->IsPanelOpen(UIPanelDefine::OperationHappyGoMorraPanel))
    OpenPanel(UIPanelDefine::OperationHappyGoMorraPanel);
}
void UIOperationHappyGoPanel::RefreshDice() { gameCtrl->SetRemainTimes(); }  // the player may have bought dice
void UIOperationHappyGoPanel::RefreshScoreBox() {
  auto steps = GetFavorRewardDataList();
  favorBar->value = ShareOf(static_cast<float>(GetMyFavorValue()));
  favorLabel->SetText(FavorText());
  for (size_t i = 0; i < favors; ++i) {
    bool isThere = i < steps.size();
    favorBoxes[i]->Owner().SetActive(isThere);
    if (!isThere) continue;
    float value = GetFavorValue(steps[i]);
    // A reward that is reached but not taken yet is drawn closed, like one that isn't reached.
    auto status = steps[i].rewardState == ActivityItemBean::Taken ? BoxStaus::Opened : BoxStaus::close;
    favorBoxes[i]->SetInfo(static_cast<int>(value), status, Rewards(steps[i].itemRewardList), nullptr);
    // Puts each box where the bar will be when its favour is reached, measured from the middle.
    // With a width of 400, a share of 0.25 gives -100, and the last step is at 200.
    favorBoxes[i]->Owner().position.x = (ShareOf(value) - 0.5f) * static_cast<float>(favorWidth);
  }
}
void UIOperationHappyGoPanel::OnHelpBtnClick() { UIHelpPanel::Show(Get("HappyGo_Help")); }

using namespace OperationHappyGoMorraDataCenter;

void UIOperationHappyGoMorra::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  isPlayOverMarra = false;
  // Forgets an earlier request; otherwise its refusal would let the player close this game before
  // playing.
  hand_ = {};
  leftName->SetText(RoleDataCenter::Info().name);
  ShowFavorHero(*heroIconCtrl, *rightName);
  auto rules = HappyGoScoreTemplateVODataCenter::GetTemplateVO(1, true);
  impressionCangetThisTime->SetText(Get("HappyGO_Morra_WinCanGetFavorValue", rules ? rules->score : 0));
  hands->SetActive(true);
  result->SetActive(false);
  SetLuckyValue();
}
void UIOperationHappyGoMorra::SetLuckyValue() {
  impressionSliderCtrl->value = ShareOf(static_cast<float>(GetMyFavorValue()));
  curImpressionPersentLabel->SetText(FavorText());
}
void UIOperationHappyGoMorra::OnHandClick(int hand) {
  // The request carries no hand. The choice is just stored, and the hero's hand is later derived
  // from it and the result. `hand` has to be a value of MorraType.
  morra->leftMorra = static_cast<MorraType>(hand);
  // While a request is open, another tap changes the stored hand but sends nothing. After a
  // refusal a tap can ask again.
  if (!hand_.IsOpen()) hand_ = ActivityCGMessage::CG_HappyGo_Finger_Guessing();
}
void UIOperationHappyGoMorra::StartShowMarraResult() { ShowResult(); }
Routine UIOperationHappyGoMorra::ShowResult() {
  hands->SetActive(false);
  result->SetActive(true);
  resultLabel->SetText("");
  // Both sides show a fist during the pause, and the real hands replace it afterwards.
  leftItem->spriteName = rightItem->spriteName = GetMorraImageName(ROCK);
  co_await Seconds(0.9f);
  leftItem->spriteName = GetMorraImageName(morra->leftMorra);
  rightItem->spriteName = GetMorraImageName(morra->rightMorra);
  resultLabel->SetText(Get(morra->result == WON ? "HappyGo_Won" : morra->result == DRAW ? "HappyGo_Draw" : "HappyGo_Lost"));
  // The favour changed when the message came, but the bar shows it only now, so it doesn't give
  // the result away.
  SetLuckyValue();
  // Set last, so that the panel can't be closed before the result is visible.
  isPlayOverMarra = true;
}
void UIOperationHappyGoMorra::CloseClick() {
  // A refused request brings no result, so the player may leave in that case too; otherwise he
  // would be stuck here.
  if (!isPlayOverMarra && !hand_.WasRefused()) return;
  UIPanelCtrlBase::CloseClick();
  // Rewards belong to a finished game. After a refusal `morra` may still hold those of the game
  // before.
  if (isPlayOverMarra) CheckShowAward();
  // The stored detail is from before this game, so the board needs a new one to learn whether the
  // hero still waits.
  if (auto* board = uimgr->TryGetPanel(UIPanelDefine::OperationHappyGoPanel)) AskUntilTold(*board, RequestDataFromServer);
}
