/*
 * Keeps the state of the dice game up to date from the server's replies and tells the screens
 * about it. The reply to entering replaces the whole state; those to a throw, a change and a
 * settlement only patch it, and are ignored until a whole state is there. After a patch the
 * ShakeData event carries the deed and the previous number of heroes, after a full reply it
 * carries nothing, so a listener can tell a fresh throw from dice already lying there.
 */
#include "club/dice/dice.h"

#include "club/ids.h"
#include "net/data_bus.h"
#include "net/server_time.h"
#include "staticdata/world/club_dice.h"

namespace ClubShakeDiceDataCenter {
void ForgetYesterday() {
  // dayEnds starts at 0, so the mark is also removed before the first full reply.
  if (SystemDataCenter::Now() >= dice->dayEnds) DynamicDataCenter::RemoveDataMark(EmDataType::ShakeData);
}
int PriceOfChange() {
  // payChangeShakeTimes works here as the number of paid changes already made: at 2, the price is
  // that of the third.
  return dice->shakeDiceData ? RepeatPrice<ClubDodHeroChangeTemplateVO>(dice->shakeDiceData->payChangeShakeTimes + 1) : 0;
}

namespace {
void SetShakeDiceInfo(const GC_Club_Enter_Dice_Msg& msg) {
  dice->shakeDiceData = msg;
  // The countdown is added to the time of the time message, not to the present: 1000 + 500 gives
  // 1500 however late this reply comes.
  dice->dayEnds = SystemDataCenter::receiveSerTimeMsgSerTime + SystemDataCenter::refreshCountDown;
  DynamicDataCenter::ReceiveData(EmDataType::ShakeData);
}
// Replies to the other requests update a part of shakeDiceData.
template <class Message>
void Update(const Message& msg, Deed deed) {
  if (!dice->shakeDiceData) return;
  auto& now = *dice->shakeDiceData;
  int before = std::exchange(now.imageCount, msg.imageCount);
  // A field that the reply type lacks keeps its old value.
  if constexpr (requires { msg.gameStatus; }) now.gameStatus = msg.gameStatus;
  if constexpr (requires { msg.gameTimes; }) now.gameTimes = msg.gameTimes;
  if constexpr (requires { msg.changeShakeTimes; }) {
    now.changeShakeTimes = msg.changeShakeTimes;
    now.payChangeShakeTimes = msg.payChangeShakeTimes;
  }
  // The settlement reply has no count of paid changes, so it is reset here and the next price is
  // again that of the first change.
  if (deed == Deed::Settlement) now.payChangeShakeTimes = 0;
  DynamicDataCenter::ReceiveData(EmDataType::ShakeData, deed, before);
}
void UpdateShakeOneTimesInfo(const GC_Club_Start_Dice_Msg& msg) { Update(msg, Deed::Throw); }
void UpdateChangeOneTimesInfo(const GC_Club_Change_Dice_Msg& msg) { Update(msg, Deed::Change); }
void UpdateCompleteOneTimesInfo(const GC_Club_Accounts_Dice_Msg& msg) { Update(msg, Deed::Settlement); }
void SetShakeDiceBestPlayerInfo(const GC_Club_Dice_Best_Msg& msg) {
  dice->shakeDiceBestPlayerData = msg;
  DynamicDataCenter::ReceiveData(EmDataType::ShakeBestPlayer);
}
}  // namespace
}  // namespace ClubShakeDiceDataCenter

using namespace ClubShakeDiceDataCenter;
namespace ClubDiceGCHandler {
static void GC_Club_Enter_Dice(const GC_Club_Enter_Dice_Msg& msg) { SetShakeDiceInfo(msg); }
static void GC_Club_Start_Dice(const GC_Club_Start_Dice_Msg& msg) { UpdateShakeOneTimesInfo(msg); }
static void GC_Club_Change_Dice(const GC_Club_Change_Dice_Msg& msg) { UpdateChangeOneTimesInfo(msg); }
static void GC_Club_Accounts_Dice(const GC_Club_Accounts_Dice_Msg& msg) {
  UpdateCompleteOneTimesInfo(msg);
  ClubDiceCGMessage::CG_Club_Dice_Rank(true);
  ClubDiceCGMessage::CG_Club_Show_Image(true);
}
static void GC_Club_Dice_Best(const GC_Club_Dice_Best_Msg& msg) { SetShakeDiceBestPlayerInfo(msg); }
}  // namespace ClubDiceGCHandler
MESSAGES(ClubDiceGCMessage);
void ClubDiceGCMessage::CollectObservers() {
  using namespace ClubDiceGCHandler;
  On(GC_Club_Enter_Dice);
  On(GC_Club_Start_Dice);
  On(GC_Club_Change_Dice);
  On(GC_Club_Accounts_Dice);
  On(GC_Club_Dice_Best);
}
