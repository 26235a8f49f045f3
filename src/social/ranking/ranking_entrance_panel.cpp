/*
 * Shows the entries to the rankings with tasks, each with its leading player. On opening, the
 * panel sends one request, and the single answer brings the leaders for all entries. Each entry
 * for the heroes' camps finds its leader by its own rankingType, while the entry of the tower has
 * a separate field in the answer.
 */
#include "city/ids.h"
#include "core/format.h"
#include "core/localization.h"
#include "core/quality.h"
#include "player/ids.h"
#include "player/rank_row.h"
#include "pve/ids.h"
#include "social/ranking/ids.h"
#include "ui/ask_until_told.h"
#include "ui/help_panel.h"
#include "ui/ids.h"
#include "ui/panel.h"

using NorvikLocalization::Get;

// A ranking with tasks, and its leading player. A tap opens the ranking.
class RankingEntranceItem : public Component {
 public:
  // Serves twice: the panel matches leaders against it, and a tap passes it on to the ranking's
  // screen.
  SETTING(ERankingType, rankingType, ERankingType::None);
  CHILD(PlayerFaceCtrl, player);
  CHILD(Sprite, rankCamp);
  CHILD(Label, desLabel1);

  // A role key of 0 means that nobody leads yet. The face is then hidden and a fixed text replaces
  // the value, so format and value are ignored.
  void SetRankInfo(const RankInfo& leader, const char* format, int value) {
    player->Owner().SetActive(leader.roleKey != 0);
    player->Show(
        {leader.roleKey, leader.name, leader.image, leader.headFrameId, leader.lv, 0, MemberOf(leader), [this] { OnClick(); }});
    desLabel1->SetText(leader.roleKey != 0 ? Get(format, value) : Get("Ranking_NobodyYet"));
  }
  void OnStart() override {
    // CampOf gives 0 for a ranking without a camp, and the icon is then left alone.
    if (int camp = CampOf(rankingType)) MUtils::SetHeroCampIcon(camp, rankCamp);
  }
  void OnClick() { OpenPanel(UIPanelDefine::UIRankingDetailPanel, rankingType); }
};
COMPONENT(RankingEntranceItem, Component, OnClick);

class RankingEntrancePanel : public UIPanelCtrlBase {
 public:
  CHILDREN(RankingEntranceItem, heroCampEntrances, 3);
  CHILD(RankingEntranceItem, elitecopyEntrance);  // the ranking of the dice tower

  void OnCreate() override {
    // An answer without a leader for a camp leaves its entry unchanged, so these entries need a
    // starting state. The tower's entry is set by every answer that has data.
    for (auto& entrance : heroCampEntrances) entrance->SetRankInfo({}, "RankingNew_Score", 0);
  }
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    Follow(EmDataType::RankingNew_GC_Rank_Info_Show, &RankingEntrancePanel::OnReceive_Rank_Info_Show, false);
    AskUntilTold(*this, [] { return RankCGMessage::CG_Rank_Info_Show(true); });
  }
  void OnClickAllRanks() { OpenPanel(UIPanelDefine::UITotalRankPanel); }
  void OnClickHelpBtn() { UIHelpPanel::Show(Get("RankingNew_help")); }

 private:
  void OnReceive_Rank_Info_Show(const Args& args) {
    if (args.empty()) return;
    auto told = args.Get<Ptr<GC_Rank_Info_Show_Msg>>(0);
    for (auto& entrance : heroCampEntrances) {
      auto leader = std::find_if(told->heroCampRankInfo.begin(), told->heroCampRankInfo.end(),
                                 [&](auto& one) { return one.player.rankType == entrance->rankingType; });
      if (leader != told->heroCampRankInfo.end())  // otherwise the entry stays unchanged
        entrance->SetRankInfo(leader->player, "RankingNew_Score", leader->heroPoints);
    }
    elitecopyEntrance->SetRankInfo(told->towerRankInfo.player, "RankingNew_Entrance_elite_1", told->towerRankInfo.towerId);
  }
};
COMPONENT(RankingEntrancePanel, UIPanelCtrlBase, OnClickAllRanks, OnClickHelpBtn);
PANEL(RankingEntrancePanel, UIPanelDefine::UIRankingEntrancePanel);
