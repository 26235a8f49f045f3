/*
 * Asks for the campaign ranking and the player's own place when the screen opens, and draws each
 * answer as it comes. The two answers fill separate parts, so their order does not matter. Both
 * name their ranking, and those for another one are ignored.
 */
#include "core/localization.h"
#include "player/role_data_center.h"
#include "player/rank_row.h"
#include "staticdata/battle/waves.h"
#include "ui/panel.h"

using NorvikLocalization::Get;

// Who has come furthest in the campaign, and the player's own place.
class UIFbRankPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, rankGrid);
  TEMPLATE(UIRankItemDetail, rankItem);
  CHILD(UIRankItemDetail, myRank);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    Follow(EmDataType::RANKING_SHOW, &UIFbRankPanel::SetData, false);
    Follow(EmDataType::RANKING_SELF, &UIFbRankPanel::SetMyData, false);
    RankCGMessage::CG_Show_Rank(Rankings::FbRanking, true);
    RankCGMessage::CG_Self_Rank(Rankings::FbRanking, true);
  }

 private:
  static std::string Progress(int wave) {
    // A wave without a template gives an empty text instead of a null access.
    auto row = BattleNormalSetVODataCenter::GetTemplateVO(wave);
    return row ? Get(row->levelInfoName) : "";
  }
  void SetData(const Args& args) {
    auto list = args.Has<Ptr<GC_Show_Rank_Msg>>(0) ? args.Get<Ptr<GC_Show_Rank_Msg>>(0) : nullptr;
    if (!list || list->rankType != Rankings::FbRanking) return;
    std::vector<RankRow> rows;
    // In this ranking `star` is used as the number of the wave reached.
    for (auto& info : list->rankInfoList) rows.push_back(RankRowOf(info, Progress(info.star)));
    rankGrid->SetInfoList(rows, rankItem);
  }
  void SetMyData(const Args& args) {
    auto self = args.Has<Ptr<GC_Self_Rank_Msg>>(0) ? args.Get<Ptr<GC_Self_Rank_Msg>>(0) : nullptr;
    if (!self || self->rankType != Rankings::FbRanking) return;
    // The answer is used for the rank alone; face, name and progress come from the client's own
    // role data.
    auto& role = RoleDataCenter::Info();
    myRank->Show({self->rank,
                  {role.roleKey, role.name, role.image, role.headframeId, role.lv, role.vipLv},
                  Progress(RoleDataCenter::War().maxWave)});
  }
};
COMPONENT(UIFbRankPanel, UIPanelCtrlBase);
PANEL(UIFbRankPanel, UIPanelDefine::FbRankPanel);
