/*
 * Shows how players placed in the tournament: the rankings by edition and stage, and the best
 * eight of the last edition with a model of the champion's hero. In the ranking, a received list
 * becomes the edition tabs, the chosen edition is copied and becomes the stage tabs, and the
 * chosen stage becomes the rows of the grid. The screen of the best eight draws what is already
 * stored and draws again when the answer arrives. Both follow their data event before they send
 * the request.
 */
#include "core/localization.h"
#include "core/text.h"
#include "net/player_names.h"
#include "player/ids.h"
#include "player/other_player.h"
#include "player/rank_row.h"
#include "pvp/allstar/edition.h"
#include "pvp/allstar/ids.h"
#include "pvp/allstar/step_panel.h"
#include "pvp/ids.h"
#include "show/display_model_manager.h"
#include "ui/ask_until_told.h"
#include "ui/help_panel.h"
#include "ui/tabs.h"

using NorvikLocalization::Get;
using namespace AllStarDataCenter;

namespace {
// The rankings of all editions, the newest first, and of their stages.
class UIAllStarRankingPanel : public UIPanelCtrlBase {
 public:
  CHILD(UITabCtrl, editions);
  CHILD(UITabCtrl, stages);
  CHILD(UISuperGrid, rankGrid);
  TEMPLATE(UIRankItemDetail, rankItem);
  CHILD(SceneObject, emptyObj);

  void _OnOpen(const Args& args) override {  // args: the stage to begin with, from 0; optional
    UIPanelCtrlBase::_OnOpen(args);
    firstStage_ = args.empty() ? 0 : args.Get<int>(0);
    edition_ = {};
    shownStage_ = 0;
    rankGrid->SetInfoList(std::vector<RankRow>(), rankItem);  // removes the stage that was shown before
    // Until an answer has come nothing is known, so the sign for an empty list stays hidden;
    // ShowPlaces decides about it later.
    emptyObj->SetActive(false);
    Follow(EmDataType::ALLSTAR_RANKING, &UIAllStarRankingPanel::OnRankListReceived, false);
    AskUntilTold(*this, [] { return AllstarCGMessage::CG_AllStar_Rank_List(true); });
  }
  void OnEditionSelected(int index) { ShowEdition(allStar->allStarRankData.allStarList.at(static_cast<size_t>(index))); }
  // The index counts the stage tabs, which ShowEdition builds in the order of
  // edition_.allStarLevelList.
  void OnStageSelected(int index) {
    auto& stage = edition_.allStarLevelList.at(static_cast<size_t>(index));
    shownStage_ = stage.rankType;
    // In the knockout the first four get medals. The others are only told by how far they have come.
    bool isKnockout = stage.rankType >= AllStarStage::STATUS_TOP16_ING;
    constexpr int semiFinalists = 4;
    std::vector<RankRow> rows;
    for (auto& one : stage.rankList) {
      PlayerFaceCtrl::Player player{
          one.roleKey,  SystemDataCenter::CombineClubAndName(one.name, one.clubFlag), one.image, 0, one.lv, one.vip,
          MemberOf(one)};
      player.tapped = LineUpOf(one.roleKey);
      rows.push_back({one.rank, player, std::to_string(one.fightPower)});
      if (!isKnockout) continue;
      rows.back().medals = semiFinalists;
      // Rank 3 gets no text here, while rank 5 gets the text with the key "allstar_rank_5".
      if (one.rank > semiFinalists) rows.back().place = Get(Str("allstar_rank_", one.rank));
    }
    ShowPlaces(rows);
  }

 private:
  void ShowEdition(const AllStarGameBean& edition) {
    std::vector<UITabCtrl::Tab> tabs;
    // A copy, so the stage tabs keep matching their data when a newer list replaces the stored
    // one. It has to be set before SelectTab, since OnStageSelected reads it.
    edition_ = edition;
    for (auto& stage : edition_.allStarLevelList) tabs.push_back({StageName(stage.rankType)});
    stages->SetTabs(tabs);
    // Without stages there is no tab to select, so the places of the edition shown before are
    // cleared here.
    if (tabs.empty()) return ShowPlaces({});
    auto& all = edition_.allStarLevelList;
    // Stage types start at 1 and firstStage_ at 0: a 2 looks for rankType 3. The exchange uses the
    // wish up, so an edition chosen later looks for rankType 1. A stage that isn't found falls
    // back to the first tab.
    auto wanted = std::ranges::find(all, std::exchange(firstStage_, 0) + 1, &AllStarLevelBean::rankType);
    stages->SelectTab(wanted == all.end() ? 0 : static_cast<int>(wanted - all.begin()));
  }
  void ShowPlaces(const std::vector<RankRow>& rows) {
    emptyObj->SetActive(rows.empty());
    rankGrid->SetInfoList(rows, rankItem, false, true);
  }
  // Shows the new list, but keeps the edition and the stage that the player has chosen.
  void OnRankListReceived() {
    auto& all = allStar->allStarRankData.allStarList;
    auto shown = std::ranges::find(all, edition_.sortId, &AllStarGameBean::sortId);
    // Undoes the + 1 of ShowEdition: a shown stage 3 becomes 2 and is found again as 3. While no
    // stage has been shown, the one from the arguments stays.
    if (shown != all.end() && shownStage_ > 0) firstStage_ = shownStage_ - 1;
    std::vector<UITabCtrl::Tab> tabs;
    for (auto& edition : all) tabs.push_back({Get("AllStarRankActivity", edition.sortId)});
    editions->SetTabs(tabs);
    if (tabs.empty())
      ShowEdition({});  // the first one hasn't begun
    else
      editions->SelectTab(shown == all.end() ? 0 : static_cast<int>(shown - all.begin()));
  }
  AllStarGameBean edition_;
  int shownStage_ = 0;  // an AllStarStage; 0: none yet
  int firstStage_ = 0;  // the stage with which the next edition is shown, from 0
};
COMPONENT(UIAllStarRankingPanel, UIPanelCtrlBase, OnEditionSelected, OnStageSelected);
PANEL(UIAllStarRankingPanel, UIPanelDefine::AllStarRankingPanel);

// A place among the eight best of the last edition.
class UIAllStarRankRoleCtrl : public Component {
 public:
  CHILD(UIImageCtrl, roleImage);
  CHILD(UIImageCtrl, roleHeadImageCtrl);
  CHILD(Label, roleNameLabel);
  CHILD(Label, rankLabel);
  void SetData(const AllStarEightStrongBean& info) {
    roleKey_ = info.roleKey;
    MUtils::SetHeadIcon(info.image, roleImage);
    MUtils::SetHeadIconFrame(info.headframeId, roleHeadImageCtrl);
    // Names are chosen by players, so they are shown literally and not read as markup.
    roleNameLabel->markup = false;
    roleNameLabel->SetText(info.roleName);
    rankLabel->SetText(Get(Str("allstar_rank_", info.rank)));
  }
  void OnShowDetailTeam() {
    // Decides under which type the other player's details are opened; between editions it is the
    // arena and not the tournament.
    auto from = IsBetweenEditions() ? OtherPlayerInfoType::ArenaNew : OtherPlayerInfoType::AllStar;
    OpenPanel(UIPanelDefine::OtherPlayerInfoPanel, roleKey_, from);
  }

 private:
  int64_t roleKey_ = 0;
};
COMPONENT(UIAllStarRankRoleCtrl, Component, OnShowDetailTeam);

// Adds the best eight to the step logic of the base class, which still asks for the current step
// and leaves this screen when another one is due.
class UIAllStarLastRankPanel : public AllStarStepPanel {
 public:
  CHILDREN(UIAllStarRankRoleCtrl, places, 8);  // the champion first
  CHILD(HeroModelView, model);
  void _OnOpen(const Args& args) override {
    ShowBest();
    Follow(EmDataType::ALLSTAR_EIGHTSTRONG, &UIAllStarLastRankPanel::ShowBest, false);
    AllStarStepPanel::_OnOpen(args);
    AskUntilTold(*this, [] { return AllstarCGMessage::CG_AllStar_EightStrong(true); });
  }
  // Opens the rules in spite of its name; the ranking opens through OnClickRanking.
  void OnRankBtnClick() { UIHelpPanel::Show(Get("allstarExplain1")); }
  void OnClickRanking() { OpenPanel(UIPanelDefine::AllStarRankingPanel); }
  void OnClickPlayback() {
    allStar->OpenAllStarPanelMark = true;
    OpenPanel(UIPanelDefine::AllStarChampionBattlePanel);
  }

 private:
  std::vector<const char*> SubPanels() const override { return {UIPanelDefine::AllStarGuessHistoryPanel}; }
  void ShowBest() {
    auto& best = allStar->lastBest;
    for (size_t i = 0; i < places.size(); ++i) {
      // With five known players the last three places are hidden, which also keeps best[i] within
      // its range.
      places[i]->Owner().SetActive(i < best.size());
      if (i < best.size()) places[i]->SetData(best[i]);
    }
    // Without a champion or a template for the hero, the model is left as it is and no sound is
    // played.
    auto hero = best.empty() ? 0 : static_cast<int>(best[0].heroCode);
    if (auto row = hero > 0 ? HeroTemplateVODataCenter::GetTemplateVO(hero) : nullptr) {
      model->Show(row, 0, EmModelDisplayType::AllStarTop8RankInfo);
      DisplayModelManager::PlayHeroBornSound(hero);
    }
  }
};
COMPONENT(UIAllStarLastRankPanel, AllStarStepPanel, OnRankBtnClick, OnClickRanking, OnClickPlayback);
PANEL(UIAllStarLastRankPanel, UIPanelDefine::UIAllStarLastRankPanel);
}  // namespace
