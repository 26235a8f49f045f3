/*
 * Turns the server's ranking messages into rows of one form and draws such a row. RankRowsOf finds
 * out which message an event carries, the RowOf overload for its entries picks the value and the
 * note, and RankRowOf fills in the player. UIRankItemDetail::Show needs no knowledge of the
 * message, since it hides or blanks the parts whose fields are empty.
 */
#include "player/rank_row.h"

#include "core/localization.h"
#include "core/quality.h"
#include "core/text.h"
#include "net/player_names.h"
#include "staticdata/battle/waves.h"
#include "ui/medal.h"

using namespace Rankings;
using NorvikLocalization::Get;

COMPONENT(UIRankItemDetail, UISuperGridItemCtrl);

// The inner braces fill PlayerFaceCtrl::Player in the order of its fields, so the two must change
// together. tapped stays empty, so a tap opens the player by roleKey.
RankRow RankRowOf(const RankInfo& info, std::string value, std::string note, int heroId) {
  auto name = SystemDataCenter::CombineClubAndName(info.name, info.clubFlag);
  return {info.rank,
          {info.roleKey, name, info.image, info.headFrameId, info.lv, info.vip, MemberOf(info)},
          std::move(value),
          std::move(note),
          heroId};
}

int CampOf(ERankingType type) {
  // The second of the three gives 1 + 1 = 2. This relies on their values following one another.
  return type >= HeroCampRanking_1 && type <= HeroCampRanking_3 ? type - HeroCampRanking_1 + 1 : 0;
}

namespace {
RankRow RowOf(const RankInfo& info) {
  if (info.rankType == FbRanking) {
    // Here star holds the id of a wave's row. Without a row the value stays blank.
    auto wave = BattleNormalSetVODataCenter::GetTemplateVO(info.star);
    return RankRowOf(info, wave ? Get(wave->levelInfoName) : "");
  }
  bool byStars =
      info.rankType == TowerStarRanking || (info.rankType >= PveStarsLowRanking && info.rankType <= PveStarsAdvanceRanking);
  return RankRowOf(info, byStars ? Get("Ranking_Stars_Value", info.star) : std::to_string(info.fightPower));
}
RankRow RowOf(const HeroRankInfo& info) {
  auto row = RankRowOf(info.player, std::to_string(info.heroFightPower), Get("Role_Lv_show", info.heroLv), info.heroId);
  // Stars and power go along as plain numbers too, besides the texts.
  row.heroStars = info.traitLv;
  row.heroPower = info.heroFightPower;
  return row;
}
RankRow RowOf(const EquipOrnamentsRankInfo& info) {
  // Relies on the ornament rankings having higher values than the equipment rankings.
  bool isOrnament = info.player.rankType >= OrnamentLowRanking;
  // With no piece of either quality the note is left out instead of showing two zeros.
  if (info.orange + info.purple == 0) return RankRowOf(info.player, std::to_string(info.score));
  return RankRowOf(info.player, std::to_string(info.score),
                   Str(Get(isOrnament ? "Ranking_OrangeOrnament" : "Ranking_OrangeEquipment", info.orange), ", ",
                       Get(isOrnament ? "Ranking_PurpleOrnament" : "Ranking_PurpleEquipment", info.purple)));
}
RankRow RowOf(const HeroCampRankInfo& info) {
  auto row = RankRowOf(info.player, std::to_string(info.heroPoints));
  row.camp = CampOf(static_cast<ERankingType>(info.player.rankType));
  return row;
}
RankRow RowOf(const ElisitcopyRankInfo& info) {
  return RankRowOf(info.player, Get("RankingDetailPanel_elitecopy_lv", info.checkpointIdNum));
}
RankRow RowOf(const TowerRankInfo& info) { return RankRowOf(info.player, Get("爬塔层数：{0}", info.towerId)); }

template <class Message>
bool Take(const Args& news, std::vector<RankRow>& rows) {
  // Tests the type of the event's first argument. Without a match rows stays untouched.
  if (!news.Has<Ptr<Message>>(0)) return false;
  for (auto& info : news.Get<Ptr<Message>>(0)->rankInfoList) rows.push_back(RowOf(info));
  return true;
}
template <class... Message>
std::vector<RankRow> TakeAny(const Args& news) {
  // The tries below stop at the first message type that fits.
  std::vector<RankRow> rows;
  (Take<Message>(news, rows) || ...);
  return rows;
}
}  // namespace

std::vector<RankRow> RankRowsOf(const Args& news) {
  return TakeAny<GC_Show_Rank_Msg, GC_HeroShow_Rank_Msg, GC_EquipOrnamentsShow_Rank_Msg, GC_HeroCampShow_Rank_Msg,
                 GC_ElisitcopyShow_Rank_Msg, GC_TowerShow_Rank_Msg>(news);
}

void UIRankItemDetail::Show() {
  constexpr int bronze = 3;
  // With medals at 5, place 4 gives min(4, 3) = 3, so it shows bronze, while place 6 is passed on
  // as 6.
  ShowMedal(*rankIcon, data.rank <= data.medals ? std::min(data.rank, bronze) : data.rank);
  auto number = data.rank > 0 ? std::to_string(data.rank) : Get("RankingNew_NoRank");
  rankLabel->SetText(data.place.empty() ? number : data.place);
  player->Show(data.player);
  // A role key of 0 marks the row of a club.
  if (clubFlag) clubFlag->SetActive(data.player.roleKey == 0);
  heroIcon->Owner().SetActive(data.heroId != 0);
  if (data.heroId != 0) heroIcon->SetInfo(data.heroId, ItemKinds::Hero);
  heroCampSprite->Owner().SetActive(data.camp != 0);
  if (data.camp != 0) MUtils::SetHeroCampIcon(data.camp, heroCampSprite);
  valueLabel->SetText(data.value);
  noteLabel->SetText(data.note);
}
