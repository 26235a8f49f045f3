/*
 * Two screens that differ only in the ranking they ask for and in how they write the player's own
 * value. SingleRankingPanel does the work: it follows the events, sends the requests and drops
 * answers for other rankings. The subclasses supply Type() and ValueOf().
 */
#include "core/localization.h"
#include "core/text.h"
#include "player/ids.h"
#include "player/rank_row.h"
#include "player/role_data_center.h"
#include "pve/levelmap/ids.h"
#include "social/ranking/ids.h"
#include "staticdata/battle/waves.h"
#include "ui/ask_until_told.h"
#include "ui/panel.h"

using NorvikLocalization::Get;

// A screen with a single ranking and the player's own place in it.
class SingleRankingPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, rankGrid);
  TEMPLATE(UIRankItemDetail, rankItem);
  CHILD(UIRankItemDetail, myRank);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    rankGrid->StartAnew();
    // A list can arrive by either event, depending on the ranking, so one handler serves both.
    for (auto news : {EmDataType::RANKING_SHOW, EmDataType::RANKING_ELITECOPY}) Follow(news, &SingleRankingPanel::SetData, false);
    Follow(EmDataType::RANKING_SELF, &SingleRankingPanel::SetMyData, false);
    AskUntilTold(*this, [this] { return RankCGMessage::CG_Show_Rank(Type(), true); });
    AskUntilTold(*this, [this] { return RankCGMessage::CG_Self_Rank(Type(), true); });
  }

 protected:
  virtual ERankingType Type() const = 0;
  // Called for the player's own line only. The values of the other lines come ready-made from
  // RankRowsOf.
  virtual std::string ValueOf(int64_t score) const = 0;

 private:
  // The same events also bring other rankings.
  template <class Message>
  bool Brings(const Args& news) const {
    return news.Has<Ptr<Message>>(0) && news.Get<Ptr<Message>>(0)->rankType == Type();
  }
  void SetData(const Args& news) {
    // The two messages are different types, so each has to be tested by itself.
    if (Brings<GC_Show_Rank_Msg>(news) || Brings<GC_ElisitcopyShow_Rank_Msg>(news))
      rankGrid->SetInfoList(RankRowsOf(news), rankItem);
  }
  void SetMyData(const Args& news) {
    if (!Brings<GC_Self_Rank_Msg>(news)) return;
    auto self = news.Get<Ptr<GC_Self_Rank_Msg>>(0);
    auto& role = RoleDataCenter::Info();
    // A place of 0 or less means the player isn't ranked, and the note on the line says so.
    myRank->Show({self->rank,
                  {role.roleKey, role.name, role.image, role.headframeId, role.lv, role.vipLv},
                  ValueOf(self->rankValue),
                  self->rank > 0 ? "" : Get("Not_On_paihangbang")});
  }
};

// Players by their progress in the campaign.
class UIFbRankPanel : public SingleRankingPanel {
  ERankingType Type() const override { return Rankings::FbRanking; }
  // The score is ignored: the name of the level comes from the player's own highest wave. This
  // works because ValueOf isn't used for other players. An unknown wave gives an empty text.
  std::string ValueOf(int64_t) const override {
    auto wave = BattleNormalSetVODataCenter::GetTemplateVO(RoleDataCenter::War().maxWave);
    return wave ? Get(wave->levelInfoName) : "";
  }
};
COMPONENT(UIFbRankPanel, UIPanelCtrlBase);
PANEL(UIFbRankPanel, UIPanelDefine::FbRankPanel);

// Players by their progress in the elite dungeon. Only links open this screen.
class UIEliteCopyRankPanel : public SingleRankingPanel {
  ERankingType Type() const override { return Rankings::EliteCopyRanking; }
  std::string ValueOf(int64_t score) const override { return Get("RankingDetailPanel_elitecopy_lv", score); }
};
COMPONENT(UIEliteCopyRankPanel, UIPanelCtrlBase);
PANEL(UIEliteCopyRankPanel, UIPanelDefine::EliteCopyPanel_rank);
