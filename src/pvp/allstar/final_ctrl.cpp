#include "core/localization.h"
#include "core/text.h"
#include "net/data_bus.h"
#include "pvp/allstar/allstar.h"
#include "pvp/allstar/ids.h"
#include "ui/countdown.h"

using namespace AllStarDataCenter;

namespace {
// The final while its round goes on: the time until it begins, the number of the present fight, and a button to watch the fights
// that are over. Its place in the bracket has no room for all this.
class UIAllStarChampionEndBattleCtrl : public Component {
 public:
  CHILD(SceneObject, objStartTime);
  CHILD(UICountDownTimer, lblStartTime);
  CHILD(SceneObject, objXiaZhu);  // the button to bet
  CHILD(SceneObject, objFightTimes);
  CHILD(Label, lblFightTimes);
  CHILD(UICountDownTimer, lblEndTime);
  CHILD(SceneObject, objView);
  CHILD(SceneObject, objEndTime);  // shown when the final is over

  void OnEnabled() override {
    for (auto& timer : {lblStartTime, lblEndTime}) timer->SetShowTimeFunc(TimeWithDays);
    SetButtonLabelState({});
    DynamicDataCenter::RequestData(EmDataType::ALLSTAR_CHAMPION_DETAIL,
                                   Bound(this, &UIAllStarChampionEndBattleCtrl::OnDataReceived));
  }
  void OnDisabled() override {
    DynamicDataCenter::RemoveCallBack(EmDataType::ALLSTAR_CHAMPION_DETAIL,
                                      Bound(this, &UIAllStarChampionEndBattleCtrl::OnDataReceived));
  }
  void ClickView() { AllstarCGMessage::CG_AllStar_GroupLog(battleinfo_.group, true); }
  void ClickXiaZhu() { RequestGuessInfo(battleinfo_); }

 private:
  static void EndCD() { AllstarCGMessage::CG_AllStar_ChampionGame(true); }
  void OnDataReceived(const Args&) { SetButtonLabelState(*allStar->allStarChampionGameData); }
  void SetButtonLabelState(const GC_AllStar_ChampionGame_Msg& game) {
    constexpr int group = 15, round = 4;
    auto found = std::ranges::find(game.championGameList, group, &AllstarBattleInfo::group);
    bool isNow = found != game.championGameList.end() && game.curRound == round;
    battleinfo_ = isNow ? *found : AllstarBattleInfo();
    auto& players = battleinfo_.allStarRoleList;
    bool isAhead = isNow && game.championStatus == GC_AllStar_ChampionGame_Msg::BeforeFights && players.size() == 2;
    bool isFought = isNow && game.championStatus == GC_AllStar_ChampionGame_Msg::Fights;
    bool isOver = isNow && game.championStatus == GC_AllStar_ChampionGame_Msg::RoundOver;
    objStartTime->SetActive(isAhead);
    objXiaZhu->SetActive(isAhead);
    objFightTimes->SetActive(isFought);
    objView->SetActive(isFought || isOver);
    objEndTime->SetActive(isOver);
    lblFightTimes->SetText(NorvikLocalization::Get("AllStarEndBattleTimes", game.championBttleNum));
    constexpr int64_t leastWait = 1000;  // the server may still send 0
    int64_t left = std::max(game.battleCountdown.Left(), leastWait);
    if (isAhead) lblStartTime->StartCountDown(left, EndCD);
    if (isFought) lblEndTime->StartCountDown(left, EndCD);
  }
  AllstarBattleInfo battleinfo_;
};
COMPONENT(UIAllStarChampionEndBattleCtrl, Component, ClickView, ClickXiaZhu);
}  // namespace
