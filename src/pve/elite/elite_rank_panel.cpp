/*
 * Shows a ranking list together with the player's own row. Opening the panel registers a handler
 * for each and then asks the server for both; the answers may come in either order, as each fills
 * only its own part.
 */
#include "core/localization.h"
#include "player/rank_row.h"
#include "player/role_data_center.h"
#include "ui/panel.h"

using NorvikLocalization::Get;

// How far the players have come in the elite copy, for whoever links to just that.
class UIEliteCopyRankPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, rankGrid);
  TEMPLATE(UIRankItemDetail, rankItem);
  CHILD(UIRankItemDetail, myRank);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    Follow(EmDataType::RANKING_ELITECOPY, &UIEliteCopyRankPanel::SetData, false);
    Follow(EmDataType::RANKING_SELF, &UIEliteCopyRankPanel::SetMyData, false);
    RankCGMessage::CG_Show_Rank(Rankings::EliteCopyRanking, true);
    RankCGMessage::CG_Self_Rank(Rankings::EliteCopyRanking, true);
  }

 private:
  // Other rankings come as the same events.
  void SetData(const Args& args) {
    // The message type alone tells whether the list belongs to this ranking.
    if (args.Has<Ptr<GC_ElisitcopyShow_Rank_Msg>>(0)) rankGrid->SetInfoList(RankRowsOf(args), rankItem, false, true);
  }
  void SetMyData(const Args& args) {
    if (args.empty()) return;
    auto self = args.Get<Ptr<GC_Self_Rank_Msg>>(0);
    auto& role = RoleDataCenter::Info();
    // The own rank has the same message type for different rankings, so here rankType has to
    // decide.
    if (self->rankType != Rankings::EliteCopyRanking) return;
    // The message gives only rank and value; the rest comes from the local role data. A rank of 0
    // or less shows the text for unranked players.
    myRank->Show({self->rank,
                  {role.roleKey, role.name, role.image, role.headframeId, role.lv, role.vipLv},
                  std::to_string(self->rankValue),
                  self->rank > 0 ? "" : Get("Not_On_paihangbang")});
  }
};
COMPONENT(UIEliteCopyRankPanel, UIPanelCtrlBase);
PANEL(UIEliteCopyRankPanel, UIPanelDefine::EliteCopyPanel_rank);
