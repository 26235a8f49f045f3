#include "core/localization.h"
#include "engine/clock.h"
#include "net/data_bus.h"
#include "net/server_time.h"
#include "net/server_timer.h"
#include "pvp/contest/contest.h"
#include "pvp/contest/ids.h"
#include "pvp/ids.h"
#include "ui/anim_center.h"
#include "ui/panel.h"

using namespace CompetitionDataCenter;

namespace {
// The contest's button in the city: it pops up while the player can sign up, and while there are fights.
class CompetitionMainUICtrl : public Component {
 public:
  CHILD(Label, noticeLabel);
  SETTING(float, flyTime, 0.3f);

  void OnCreate() override {
    Owner().scale = glm::vec3(0);
    AskWhetherOpen();
    auto& rules = Rules();
    constexpr int fights = 11;
    CheckDaily("checkTimeOnSignUp", rules.signupStart);
    CheckDaily("checkTimeOnSignOver", rules.signupEnd);
    CheckDaily("checkTimeOnBattleBegin", rules.auditionStart);
    CheckDaily("checkTimeOnBattleEnd", rules.auditionStart + fights * rules.roundTime);
    for (auto type : followed) DynamicDataCenter::RequestData(type, Bound(this, &CompetitionMainUICtrl::Refresh));
    DynamicDataCenter::RequestData(EmDataType::Competition_MeetCondition,
                                   Bound(this, &CompetitionMainUICtrl::OnConditionStateReceive));
  }
  void OnDestroyed() override {
    for (auto type : followed) DynamicDataCenter::RemoveCallBack(type, Bound(this, &CompetitionMainUICtrl::Refresh));
    DynamicDataCenter::RemoveCallBack(EmDataType::Competition_MeetCondition,
                                      Bound(this, &CompetitionMainUICtrl::OnConditionStateReceive));
  }
  void Step() override {  // after a long frame the game was in the background, and much may have begun meanwhile
    constexpr int64_t longFrame = 5'000;
    int64_t now = Clock::MonotonicMs(), before = std::exchange(lastSeen_, now);
    if (now - before > longFrame) AskWhetherOpen();
  }
  void OnClick() { OpenPanel(UIPanelDefine::CompetitionPanel); }

 private:
  static constexpr DataType followed[] = {EmDataType::Competition_Status, EmDataType::Competition_SignState};

  // Asks every day, a minute after this time, when the server has surely entered the next phase.
  static void CheckDaily(const std::string& key, int timeOfDay) {
    constexpr int64_t minute = 60'000;
    constexpr double day = 86'400;
    ServerTimer::AddExecuteTimeList(
        key,
        [](double left, auto&) {
          if (left <= 0) AskWhetherOpen();
        },
        SystemDataCenter::NextTimeOfDay((timeOfDay / minute + 1) * minute), day, false);
  }
  void OnConditionStateReceive(const Args&) {
    if (!contest->isMeetCondition) return;
    isInvited_ = true;
    ContestCGMessage::CG_Get_MainContestInfo(true);
    ContestCGMessage::CG_Get_ContestStatus(true);
  }
  void Refresh(const Args&) {
    if (!isInvited_) return;
    bool canSignUp = contest->mainMsg && Status() == EmCompetitionStatus::CONTEST_STATUS_SIGNUP && !HasSignUp();
    bool isFought = contest->mainMsg && GetFightstate() != NoFight, isWanted = canSignUp || isFought;
    if (isWanted) noticeLabel->SetText(NorvikLocalization::Get(canSignUp ? "Compeition_IWantSignUp" : "Compeition_isFighting"));
    if (isShown_ != isWanted) {
      isShown_ = isWanted;
      UIAnimCenter::StartAnim(this, &Owner(), glm::vec3(isWanted ? 1 : 0), CurveMethod::Scale_EastOut, flyTime);
    }
  }
  bool isInvited_ = false;  // once the player was allowed to take part, the button follows the contest
  bool isShown_ = false;
  int64_t lastSeen_ = Clock::MonotonicMs();
};
COMPONENT(CompetitionMainUICtrl, Component, OnClick);
}  // namespace
