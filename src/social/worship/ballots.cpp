/*
 * Runs the page where the player draws sticks and sees the result. Showing the page resets its
 * views and asks the server for the player's sticks and the ranking; the replies come back through
 * the Show overloads. A draw goes from the button or a shake through Ballot to the server, and its
 * reply starts ShakeAndShow, a routine that rattles the cup, fills the result and then asks for
 * the ranking again. The number of chances left always comes from a reply and is not counted down
 * here.
 */
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "engine/clock.h"
#include "engine/input.h"
#include "net/data_bus.h"
#include "player/role_data_center.h"
#include "scene/frames.h"
#include "social/worship/impress_panel.h"
#include "staticdata/commerce/mini_games.h"
#include "staticdata/static_data_center.h"
#include "ui/anim_center.h"
#include "ui/ask_until_told.h"
#include "ui/help_panel.h"
#include "ui/ids.h"

using NorvikLocalization::Get;

COMPONENT(ImpressBallotRecordItem, UISuperGridItemCtrl);
COMPONENT(ImpressBallotPanel, Component, OnBallotClicked, Ballot, OnHelpClick, CloseResult);

static std::string PlaceOf(const BallotBean& stick) {
  return stick.rank != 0 ? Get("Impress_Result_Rank{0}", stick.rank) : Get("Impress_lable_NoRank");
}
void ImpressBallotRecordItem::Show() {
  auto& stick = data.data;
  lblBallotCode->SetText(stick.BallotCode);
  lblRank->SetText(PlaceOf(stick));
  // The records and the results share this class, but not each template has this label.
  if (lblBallotTime) lblBallotTime->SetText(data.ballotTime);
}

void ImpressBallotPanel::OnStart() {
  // The back key counts as a shake, but here it has just closed the result.
  Owner().GetOrAdd<Shake>()->SetHandler([this] {
    if (!Input::TookKey(Input::Key::Back)) OnBallotClicked();
  });
}
void ImpressBallotPanel::OnEnabled() {
  // A result left open at the last visit would otherwise block OnBallotClicked.
  CloseResult();
  ObjCQList->CloseBallotRankPanel();
  ObjCQList->ShowBallotRankRewards();
  HideRankPanel();
  auto best = LuckDrawTemplateVODataCenter::GetTemplateVO(1);
  constexpr int unit = 10'000;  // the text names the amount in units of 10,000
  lblMaxReward->SetText(best ? Get("Impress_MaxReward_is{0}_Million", best->award.count / unit) : "");
  AskUntilTold(*this, [] { return ImpressCGMessage::CG_Show_Ballot(true); });
  AskUntilTold(*this, [] { return ImpressCGMessage::CG_Show_Ranks(true); });
  // The VIP level decides how many sticks one draw takes, so the buttons follow changes of the
  // player's data.
  DynamicDataCenter::RequestData(EmDataType::PLAYERINFO, Bound(this, &ImpressBallotPanel::UpdateBtnChouQianTimes));
  Main::LockScreenOrientation(true);  // shaking the device must not rotate the screen
}
void ImpressBallotPanel::OnDisabled() {
  showing_.Stop();  // the screen asks the server again when it is shown next
  // OnEnabled registers this callback at each showing, so it has to be removed at each hiding.
  DynamicDataCenter::RemoveCallBack(EmDataType::PLAYERINFO, Bound(this, &ImpressBallotPanel::UpdateBtnChouQianTimes));
  Main::LockScreenOrientation(false);
}
void ImpressBallotPanel::HideRankPanel() {
  if (!rankEffect->isHide) rankEffect->OnBtnClicked();
}
void ImpressBallotPanel::OnHelpClick() { UIHelpPanel::Show(Get("ImpressBallotHelp")); }

int ImpressBallotPanel::TimesAtOnce() const {
  constexpr int most = 5;
  // With 3 chances left, a player from VIP level `impress5` on draws 3 at once, one below it draws
  // 1. With none left the result is 0, which Ballot turns away before it asks.
  return std::min(todayCanChouQianTimes,
                  RoleDataCenter::Info().vipLv < StaticDataCenter::GetConstVO()->commerce.impress5 ? 1 : most);
}
void ImpressBallotPanel::ShowChances(int left) {
  // Stored first, because UpdateBtnChouQianTimes reads it.
  todayCanChouQianTimes = left;
  UpdateBtnChouQianTimes();
  for (auto* label : {lblTodayCanChouQianTimes.Get(), lblResultRemainTimes.Get()})
    label->SetText(Get("Impress_Ballots_Left", left));
  for (auto* button : {btnCQ.Get(), btnDrawAgain.Get()}) button->Owner().SetActive(left > 0);
}
// From a certain VIP level on the player draws several sticks at once.
void ImpressBallotPanel::UpdateBtnChouQianTimes(const Args&) {
  int most = StaticDataCenter::GetConstVO()->commerce.impress5;
  // The hint about the needed VIP level appears just for players who could draw now but are below
  // that level.
  bool drawsSingly = todayCanChouQianTimes > 0 && RoleDataCenter::Info().vipLv < most;
  lblDraw5TimesNotice->SetText(drawsSingly ? Get("Impress_Ballot5Times_VipLev", most) : "");
  for (auto* label : {lblDrawBtnTimes.Get(), lblDrawResultBtnTimes.Get()})
    label->SetText(Get("Impress_BallotTimesPerTime", TimesAtOnce()));
}
void ImpressBallotPanel::OnBallotClicked() {
  // Shakes also arrive while a result or the full ranking covers the cup, and must not draw then.
  // The button on the result calls Ballot directly and so passes by this check.
  if (!resultPanel->ActiveSelf() && !ObjCQList->BallotRankPanel->ActiveSelf()) Ballot();
}
void ImpressBallotPanel::Ballot() {
  constexpr double pause = 2;  // seconds; a shaken device calls this many times
  // One draw at a time: no new request while one is open, while a result is being presented or
  // within the pause after the last request.
  if (drawing_.IsOpen() || showing_.Running() || Clock::RealTime() < mayAskAt_) return;
  if (todayCanChouQianTimes <= 0) return MUtils::ShowNoticeWithoutCancel("Impress_BallotTimes_NotEnough");
  mayAskAt_ = Clock::RealTime() + pause;
  drawing_ = ImpressCGMessage::CG_Ballot(TimesAtOnce(), true);
}

void ImpressBallotPanel::ShowRecords(std::vector<BallotBean> ballots) {
  // The list is a copy, so sorting it leaves the caller's message as it was.
  std::stable_sort(ballots.begin(), ballots.end(), [](auto& a, auto& b) { return a.time > b.time; });
  std::vector<BallotBeanItemData> records;
  for (auto& ballot : ballots) records.push_back({ballot});
  gridCQRecords->SetInfoList(records, record, false, true);  // scrolls to the newest
}
void ImpressBallotPanel::Show(const GC_Show_Ballot_Msg& told) {
  ShowChances(told.canBallot);
  ShowRecords(told.BallotsList);
}
void ImpressBallotPanel::Show(GC_Ballot_Msg told) {
  // The reply ends the pause early; from here on the running routine holds back further draws.
  mayAskAt_ = 0;
  showing_ = ShakeAndShow(std::move(told));
}

// Takes the message by value, because the routine goes on after its caller has returned and still
// needs the data.
Routine ImpressBallotPanel::ShakeAndShow(GC_Ballot_Msg told) {
  HideRankPanel();
  ShowChances(told.canBallot);
  aniQianTong->Rattle();
  if (!resultPanel->ActiveSelf())  // a repeated draw shows the sticks without waiting for the cup
    co_await Until([this] { return !aniQianTong->IsRattling(); });
  // Must come before the list is cut down below, as the records show all sticks of the message.
  ShowRecords(told.BallotsList);
  auto& drawn = told.BallotsList;
  std::stable_sort(drawn.begin(), drawn.end(), [](auto& a, auto& b) { return a.time > b.time; });
  // Keeps the newest `curTimes` sticks. The bounds stop a negative count and a count above the
  // list's size, so resize can only shorten the list.
  drawn.resize(std::min(drawn.size(), static_cast<size_t>(std::max(told.curTimes, 0))));
  // Back to the order of drawing: times 10, 20, 30 and 40 with `curTimes` 3 become 40, 30, 20
  // above and 20, 30, 40 here, numbered 1 to 3.
  std::reverse(drawn.begin(), drawn.end());
  std::vector<BallotBeanItemData> sticks;
  for (auto& stick : drawn) sticks.push_back({stick, static_cast<int>(sticks.size()) + 1});
  bool isOne = sticks.size() == 1;
  objOneTimesResultPanel->SetActive(isOne);
  objManyTimesResultPanel->SetActive(!isOne);
  resultPanel->SetActive(true);
  gridResults->SetInfoList(sticks, result, false, true);
  // The new sticks may have changed the ranking.
  ImpressCGMessage::CG_Show_Ranks(false);
  // The large number is for a single stick. With an empty list the lines below would read past its
  // end.
  if (!isOne) co_return;
  constexpr int thousand = 1000;
  // Integer division: 7421 gives 7.
  firstNumber->SetText(drawn[0].BallotCode / thousand);
  lblResultNuber->SetText(drawn[0].BallotCode);
  lblRank->SetText(PlaceOf(drawn[0]));
  // Hidden for half a second, then it appears at three times its size and shrinks to normal.
  firstNumber->Owner().SetActive(false);
  co_await Seconds(0.5f);
  firstNumber->Owner().SetActive(true);
  UIAnimCenter::StartAnim(this, &firstNumber->Owner(), glm::vec3(3), glm::vec3(1), CurveMethod::Scale_Linear, 0.2f);
}

void ImpressBallotPanel::Show(const GC_Show_Ranks_Msg& told) { ObjCQList->ShowBallotRanks(told.BallotsList, told.isBest); }
