/*
 * Leads players into the tournament: a list of its stages, the screen before an edition with its
 * help page, and the ranking of the season arena. The stage list compares the period in
 * allStar->entranceData with each item's own stage, both to choose the look of the item and to
 * decide whether a tap opens its panel. It asks for that data again on resume and redraws when
 * news comes. The arena ranking works alike: it follows its data type first, then asks until an
 * answer arrives, and builds its rows from the message.
 */
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "player/functions.h"
#include "player/go_to.h"
#include "player/ids.h"
#include "player/rank_row.h"
#include "pvp/allstar/ids.h"
#include "pvp/allstar/step_panel.h"
#include "pvp/arenanew/season_arena.h"
#include "pvp/ids.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"
#include "ui/help_panel.h"

using NorvikLocalization::Get;
using namespace AllStarDataCenter;

namespace {
// A stage on the way to the champion: still to come, running or past.
class UIAllStarEnterItem : public Component {
 public:
  SETTING(int, itemStep, 0);  // an AllStarStage
  CHILD(SceneObject, objGragBg);
  CHILD(SceneObject, objViewBtn);
  CHILD(SceneObject, objEnterBtn);
  CHILD(Label, lblStateName);
  // Exactly one of the three marks is active: grey before the stage, enter while it runs, view
  // afterwards. This needs the stage values to grow in the order in which the stages are held. The
  // step is kept for OnItemClicked.
  void SetInfo(int step) {
    curActivityStep_ = step;
    lblStateName->SetText(StageName(itemStep));
    objGragBg->SetActive(step < itemStep);
    objEnterBtn->SetActive(step == itemStep);
    objViewBtn->SetActive(step > itemStep);
  }
  void OnItemClicked() {
    // Without entrance data the current stage is unknown, so the tap only asks for it and opens
    // nothing.
    if (!allStar->entranceData) {
      AllstarCGMessage::CG_AllStar_Entrance(true);
      return;
    }
    static const std::map<int, const char*> panels = {
        {AllStarStage::STATUS_TOP10_ING, UIPanelDefine::AllStarPanel},
        {AllStarStage::STATUS_TOP32_ING, UIPanelDefine::UIAllStar32TopPanel},
        // In this stage players only draw their places, so the ranking is shown.
        {AllStarStage::STATUS_TOP16_ING, "City/UIAllStarRankingPanel|2"},
        {AllStarStage::STATUS_CHAMPION_ING, UIPanelDefine::AllStarChampionBattlePanel}};
    // Past stages open as well as the running one; only those still to come are refused. A stage
    // missing from the map opens nothing.
    if (curActivityStep_ < itemStep) return Tip("AllStarEnter_NotReach");
    if (auto panel = panels.find(itemStep); panel != panels.end()) OpenPanel(panel->second);
  }

 private:
  int curActivityStep_ = 0;
};
COMPONENT(UIAllStarEnterItem, Component, OnItemClicked);

class UIAllStarEnterPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, lblActivityDes);
  CHILDREN(UIAllStarEnterItem, items, 4);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    lblActivityDes->SetText(activityNotice());
    // Shows at once what is already known; later news of the same data type runs it again.
    RefreshUI();
    Follow(EmDataType::ALLSTAR_ENTERINFO, &UIAllStarEnterPanel::RefreshUI, false);
  }
  void _OnResume() override {  // another stage may have begun meanwhile
    AskUntilTold(*this, [] { return AllstarCGMessage::CG_AllStar_Entrance(true); });
  }
  void OnYaZhuBtnClicked() { OpenPanel(UIPanelDefine::AllStarGuessHistoryPanel); }
  void OnRankBtnClicked() { OpenPanel(UIPanelDefine::AllStarRankingPanel); }
  void OnHelpClicked() { UIHelpPanel::Show(Get("AllStarEnterViewhelp")); }

 private:
  void RefreshUI() {
    // Until the data have come the step is 0, which leaves stages with a higher number looking as
    // if they were still to come.
    for (auto& item : items) item->SetInfo(allStar->entranceData ? allStar->entranceData->period : 0);
  }
};
COMPONENT(UIAllStarEnterPanel, UIPanelCtrlBase, OnYaZhuBtnClicked, OnRankBtnClicked, OnHelpClicked);
PANEL(UIAllStarEnterPanel, UIPanelDefine::AllStarEnterPanel);

// The screen before an edition: what it is about, and who may take part.
class UIAllStarPreheatPanel : public AllStarStepPanel {
 public:
  void OnClickArena() {
    // The check itself tells the player why the arena isn't open yet, so nothing more is needed
    // when it fails.
    if (RoleDataCenter::IsFunctionOpenedAndShowTips(Functions::ArenaNew)) OpenPanel(UIPanelDefine::UIAllStarArenaRankPanel);
  }
  void OnClickHelp() { OpenPanel(UIPanelDefine::UIAllStarPreheatHelpPanel); }
  void OnClickStages() { OpenPanel(UIPanelDefine::AllStarEnterPanel); }

 private:
  // Between editions it is shown if the last one had no winners.
  bool Stays() const override { return IsBetweenEditions() || AllStarStepPanel::Stays(); }
  std::vector<const char*> SubPanels() const override {
    return {UIPanelDefine::UIAllStarArenaRankPanel, UIPanelDefine::UIAllStarPreheatHelpPanel,
            UIPanelDefine::OtherPlayerInfoPanel};
  }
};
COMPONENT(UIAllStarPreheatPanel, AllStarStepPanel, OnClickArena, OnClickHelp, OnClickStages);
PANEL(UIAllStarPreheatPanel, UIPanelDefine::UIAllStarPreheatPanel);

class UIAllStarPreheatHelpPanel : public UIPanelCtrlBase {
 public:
  CHILD(ScrollView, scrollView);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    // Begins at the top again, wherever the text was left at the last opening.
    scrollView->ResetPosition();
  }
};
COMPONENT(UIAllStarPreheatHelpPanel, UIPanelCtrlBase);
PANEL(UIAllStarPreheatHelpPanel, UIPanelDefine::UIAllStarPreheatHelpPanel);

// The ranking of the season arena, whose best players are invited.
class UIAllStarArenaRankPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, rankGrid);
  TEMPLATE(UIRankItemDetail, rankItem);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    rankGrid->StartAnew();
    // Following comes before asking, so that the answer can't arrive unnoticed.
    Follow(EmDataType::RANKING_ARENANEW, &UIAllStarArenaRankPanel::OnReceiveRanking, false);
    AskUntilTold(*this, [] { return RankCGMessage::CG_Show_Rank(Rankings::ArenaNewRanking, true); });
  }
  void OnClickArenaButton() { GoToPanel(UIPanelDefine::ArenaPanelNew); }

 private:
  void OnReceiveRanking(const Args& news) {
    // News without this message is ignored, and the rows already shown stay.
    if (!news.Has<GC_ArenanewShow_Rank_Msg>(0)) return;
    auto places = news.Get<GC_ArenanewShow_Rank_Msg>(0).rankInfoList;
    // The minimum keeps resize from adding blank rows: with a limit of 20, 30 places are cut to
    // 20, while 12 remain 12.
    places.resize(std::min(places.size(), static_cast<size_t>(StaticDataCenter::GetAllStarVO()->rankingListNum)));
    std::vector<RankRow> rows;
    for (auto& place : places) {
      rows.push_back(
          RankRowOf(place.player, std::to_string(place.point), Str(Get("Ranking_Power"), ' ', place.player.fightPower)));
      // The key is captured by value because places is gone by the time a row is tapped.
      rows.back().player.tapped = [key = place.player.roleKey] {
        OpenPanel(UIPanelDefine::OtherPlayerInfoPanel, key, OtherPlayerInfoType::ArenaNew);
      };
    }
    rankGrid->SetInfoList(rows, rankItem);
  }
};
COMPONENT(UIAllStarArenaRankPanel, UIPanelCtrlBase, OnClickArenaButton);
PANEL(UIAllStarArenaRankPanel, UIPanelDefine::UIAllStarArenaRankPanel);
}  // namespace
