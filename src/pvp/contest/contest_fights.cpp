/*
 * Shows the player's own fights of today and the review of yesterday, both as pages of the
 * contest's panel. Each page asks the server in Ask and draws in Show from what `contest` holds at
 * that moment, so Show has to cope with answers that haven't come. Today's page shows one fight at
 * a time, chosen by curShowbattleInfoIndex, and hands it to CompetitionMyBattleItemCtrl. The
 * review switches between the bracket of the best eight and a list of the player's fights.
 */
#include "battle/duel/pvp_data_center.h"
#include "core/localization.h"
#include "core/text.h"
#include "hero/opponents/lineup_card.h"
#include "pvp/contest/contest_bracket.h"
#include "ui/anim_manager.h"
#include "ui/ask_until_told.h"

using enum EmCompetitionStatus;
using NorvikLocalization::Get;
using namespace CompetitionDataCenter;

namespace {
// Whether the opponents are drawn, which happens when the first round begins.
bool IsDrawn() { return Status() != CONTEST_STATUS_SIGNUP && Status() != CONTEST_STATUS_SIGNUP_END; }

// One side of a fight. It is empty if the player had no opponent.
class CompetitionRoleInfoCtrl : public Component {
 public:
  CHILD(LineUpCardCtrl, card);
  CHILD(SceneObject, nobody);
  CHILD(SceneObject, unknown);  // shown while the opponents aren't drawn yet
  CHILD(SceneObject, winPic);
  CHILD(SceneObject, losePic);
  void SetContent(const ContestRoleInfo* role, int64_t winner) {
    // A side with the key 0 means that there was no opponent, and is drawn like a missing one.
    if (role && role->roleKey == 0) role = nullptr;
    card->Owner().SetActive(role);
    nobody->SetActive(!role && IsDrawn());
    unknown->SetActive(!role && !IsDrawn());
    if (role) card->Show(role->Card());
    // While the winner is 0 the fight is undecided, and neither picture is shown.
    winPic->SetActive(role && winner != 0 && winner == role->roleKey);
    losePic->SetActive(role && winner != 0 && winner != role->roleKey);
  }
};
COMPONENT(CompetitionRoleInfoCtrl, Component);

// One of the player's own fights, with the player on the left.
class CompetitionMyBattleItemCtrl : public Component {
 public:
  CHILDREN(CompetitionRoleInfoCtrl, compettionRoles, 2);
  CHILD(UICountDownTimer, countDownCtrl);
  CHILD(Label, roundNumLabel);
  CHILD(Label, battleTips);
  CHILD(SceneObject, recordbtn);
  CHILD(SceneObject, rewardBox);
  CHILD(SceneObject, outMark);
  CHILD(SceneObject, vsMark);
  CHILD(SceneObject, battling);  // shown while the fight goes on

  // Needs contest->myCurBattleInfo to be set, which holds because CompetitionMyFightPage calls
  // this only with a fight out of it.
  void SetInfo(const ContestBattleInfo& fight, bool isLatest) {
    fight_ = fight;
    // The isout flag belongs to the whole schedule, not to one fight, so only the latest fight may
    // show it; earlier ones were followed by another.
    bool isOver = fight.winuid != 0, isOut = isLatest && isOver && contest->myCurBattleInfo->isout == 1;
    // A countdown makes sense only if the player has something to wait for: not on an old fight,
    // not after he is out, and not between two contests.
    bool isWaitedFor = isLatest && !isOut && !IsBetweenContests();
    roundNumLabel->SetText(GetFightStateDes(fight.stage, fight.round));
    outMark->SetActive(isOut);
    vsMark->SetActive(!isOver);
    battleTips->SetText(Tips(isLatest, isOut));
    countDownCtrl->Owner().SetActive(isWaitedFor);
    if (isWaitedFor) countDownCtrl->CountDownTo(contest->nextCheckAt);

    auto roles = fight.contestRoleList;
    // Moves the player to the front of the copy, so [opponent, player] becomes [player, opponent].
    // This puts him on the left, and the reward box below relies on roles[0] being him.
    std::ranges::stable_partition(roles, [](auto& role) { return role.roleKey == Session::roleKey; });
    for (size_t i = 0; i < compettionRoles.size(); ++i)
      compettionRoles[i]->SetContent(i < roles.size() ? &roles[i] : nullptr, fight.winuid);
    // A decided fight may lack a battleinfoid, and then there is nothing to replay.
    bool canBeSeen = isOver && fight.battleinfoid != 0;
    bool isFought = Status() == CONTEST_STATUS_AUDITION_START_BATTLE || Status() == CONTEST_STATUS_ELIMINATE_START_BATTLE;
    battling->SetActive(isLatest && isFought && !canBeSeen);
    recordbtn->SetActive(canBeSeen);
    // The reward can be fetched until the player's own entry has givereward set to 1. The check
    // for an empty list guards roles[0].
    rewardBox->SetActive(canBeSeen && !roles.empty() && roles[0].givereward != 1);
  }
  void OnBattleRecordBtnClick() { PvpDataCenter::Watch({}, 0, fight_.battleinfoid); }
  void CompetitcionCheckBattleResult() { ContestCGMessage::CG_Get_ContestStatus(true); }  // called by templates
  void OnGetAwardBtnClick() {
    ContestCGMessage::CG_Get_ContestReward(fight_.stage, fight_.round, true).IfRefused([] {
      // A new day may have begun, before which the server has sent the rewards by itself.
      ContestCGMessage::CG_Get_SelfScheduleInfo(true);
    });
  }

 private:
  // The order of the checks matters: being out comes before the text of the phase, and what
  // remains are older fights. Of these, round 8 of the audition tells that the player advanced,
  // while round 5 merely says that the fight is over.
  std::string Tips(bool isLatest, bool isOut) const {
    constexpr int lastRound = 8;
    bool inAudition = fight_.stage == ContestBattleInfo::Audition;
    if (isOut) return Get(inAudition ? "Competition_Audition_Lose" : "Competition_knockout_Lose");
    if (isLatest) return PhaseText();
    bool hasAdvanced = inAudition && fight_.round == lastRound;  // there is a later fight, so the player has advanced
    return Get(hasAdvanced ? "Competition_Audition_Advance" : "Competition_battleOVer");
  }
  ContestBattleInfo fight_;
};
COMPONENT(CompetitionMyBattleItemCtrl, Component, OnBattleRecordBtnClick, OnGetAwardBtnClick, CompetitcionCheckBattleResult);

// The player's fights of today, one at a time; a drag or a button turns to the next.
class CompetitionMyFightPage : public ContestPage {
 public:
  CHILD(Label, battleResultLabel);
  CHILD(CompetitionMyBattleItemCtrl, mybattleItem);
  CHILD(UIAnimManager, showAnim);
  OPTIONAL_CHILD(UIAnimManager, closeAnim);  // plays first when the player turns to another one
  CHILD(SceneObject, nothingYet);
  CHILD(SceneObject, preBtn);
  CHILD(SceneObject, nextBtn);

  void Ask() override {
    AskUntilTold(*this, [] { return ContestCGMessage::CG_Get_SelfScheduleInfo(true); });
  }
  void Show() override {
    auto& mine = contest->myCurBattleInfo;
    int count = mine ? static_cast<int>(mine->battleInfoList.size()) : 0;
    mybattleItem->Owner().SetActive(count > 0);
    nothingYet->SetActive(count == 0);
    battleResultLabel->SetText(mine ? Get("Competition_XRoundYwin", mine->wincount + mine->failcount, mine->wincount) : "");
    // With an empty schedule the index is -1 and the count 0, so both buttons are hidden: -1 isn't
    // above 0, nor below 0 - 1.
    int index = contest->curShowbattleInfoIndex;
    preBtn->SetActive(index > 0);
    nextBtn->SetActive(index < count - 1);
    // The index is used only when there are fights. The handler of the schedule resets it whenever
    // a new list comes, so it fits the list.
    if (count > 0) mybattleItem->SetInfo(mine->battleInfoList[static_cast<size_t>(index)], index == count - 1);
  }
  void ShowPreItem() { Turn(-1); }
  void ShowNextItem() { Turn(1); }
  void OnDragStart() { drag_ = 0; }
  void OnDrag(glm::vec2 delta) { drag_ += delta.y; }
  // The sum of the vertical movement decides the direction: below 0 turns back, anything else
  // forward.
  void OnDragEnd() { drag_ < 0 ? ShowPreItem() : ShowNextItem(); }

 private:
  // Ignores a step beyond either end, so the buttons and drags needn't check. The choice is stored
  // in `contest`, and a new schedule from the server sets it back to the newest fight.
  void Turn(int by) {
    int index = contest->curShowbattleInfoIndex + by;
    if (!contest->myCurBattleInfo || index < 0 || index >= std::ssize(contest->myCurBattleInfo->battleInfoList)) return;
    contest->curShowbattleInfoIndex = index;
    if (!closeAnim) return ShowTurned();
    // The new fight is drawn only when the closing animation is over, so the old one stays visible
    // while it plays. The callback is set before Play, so that it is there when the animation
    // ends.
    closeAnim->playOverCallBack = Bound(this, &CompetitionMyFightPage::ShowTurned);
    closeAnim->Play();
  }
  void ShowTurned() {
    Show();
    showAnim->Play();
  }
  float drag_ = 0;
};
COMPONENT(CompetitionMyFightPage, Component, ShowPreItem, ShowNextItem, OnDragStart, OnDrag, OnDragEnd);

// A line of the player's fights of yesterday.
class CompetitionMyYesterDayCtrl : public UISuperGridCell<ContestBattleInfo> {
 public:
  CHILDREN(CompetitionRoleCtrl, roleCtrls, 2);
  CHILD(Label, fightRoundLabel);
  CHILD(SceneObject, endMark);
  void Show() override {
    fightRoundLabel->SetText(GetFightStateDes(data.stage, data.round));
    endMark->SetActive(data.battleinfoid > 0);
    for (size_t i = 0; i < roleCtrls.size(); ++i) {
      auto* role = i < data.contestRoleList.size() ? &data.contestRoleList[i] : nullptr;
      // For a missing side the result has no effect, as SetData then shows an empty place.
      roleCtrls[i]->SetData(role, role && role->roleKey == data.winuid ? BracketPlaceCtrl::Won : BracketPlaceCtrl::Lost);
    }
  }
  void ClickView() { PvpDataCenter::Watch({}, 0, data.battleinfoid); }
};
COMPONENT(CompetitionMyYesterDayCtrl, UISuperGridItemCtrl, ClickView);

// Yesterday's knockout, or the player's own fights of that day.
class CompetitionReviewPage : public ContestPage {
 public:
  CHILD(CompetionTop8Ctrl, top8Ctrl);
  CHILD(SceneObject, yesterdayPage);
  CHILD(Label, battleState);
  CHILD(UISuperGrid, grid);
  TEMPLATE(CompetitionMyYesterDayCtrl, fightItem);

  void Ask() override {
    // Set before the questions, so that the first list drawn after opening begins at the top.
    isTurnedTo_ = true;
    AskUntilTold(*this, [] { return ContestCGMessage::CG_Get_LastContest(true); });
    AskUntilTold(*this, [] { return ContestCGMessage::CG_Get_SelfContest(true); });
  }
  void Show() override {
    // The two answers may come in either order. The bracket stays hidden until its fights are
    // there, and the player's list is filled only when his own have come.
    top8Ctrl->Owner().SetActive(isShowTop8_ && !contest->historyKnockout.empty());
    top8Ctrl->SetData(contest->historyKnockout, true);
    yesterdayPage->SetActive(!isShowTop8_);
    if (auto& mine = contest->myhistroyEliminateInfo; mine && !isShowTop8_) {
      battleState->SetText(Get("Competition_XRoundYwin", mine->wincount + mine->failcount, mine->wincount));
      // Copies the fights in reverse order, so the last one sent by the server stands at the top:
      // rounds 1, 2, 3 become 3, 2, 1.
      std::vector fights(mine->histroyEliminateInfoList.rbegin(), mine->histroyEliminateInfoList.rend());
      grid->SetInfoList(fights, fightItem, false, isTurnedTo_);
      // Cleared only once a list was drawn, so the wish to begin at the top outlasts a Show
      // without data. Later updates then pass false.
      isTurnedTo_ = false;
    }
  }
  void OnSwitchClick() {
    isShowTop8_ = !isShowTop8_;
    // The other view counts as newly opened, so its list begins at the top again.
    isTurnedTo_ = true;
    Show();
  }

 private:
  bool isShowTop8_ = true;
  bool isTurnedTo_ = false;  // the page was just opened: its list begins at the top
};
COMPONENT(CompetitionReviewPage, Component, OnSwitchClick);
}  // namespace
