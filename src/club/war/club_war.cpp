#include "club/war/club_war.h"

#include "battle/duel/pvp_data_center.h"
#include "club/hall/club_data_center.h"
#include "club/war/ids.h"
#include "core/localization.h"
#include "core/notices.h"
#include "hero/lineup/formation_panel.h"
#include "net/data_bus.h"
#include "player/go_to.h"
#include "player/role_data_center.h"
#include "pvp/replay/pvp_result.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"
#include "ui/ids.h"
#include "ui/panel.h"

namespace ClubWarDataCenter {
PerPlayer<ClubWar> war;

static bool IsAt(EmClubWarRoundStatus stage) {
  auto& data = war->clubWarData;
  return data && data->clubFightStatus == EmClubWarStatus::Opened && data->roundStatus == stage;
}
bool IsOpened() { return war->clubWarData && war->clubWarData->clubFightStatus != EmClubWarStatus::Unopen; }
bool IsPreparing() { return IsAt(EmClubWarRoundStatus::Preparing); }
bool IsFighting() { return IsAt(EmClubWarRoundStatus::Fighting); }
bool IsAccounting() {
  auto& data = war->clubWarData;
  return data && (data->roundStatus == EmClubWarRoundStatus::Accounting || data->clubFightStatus == EmClubWarStatus::Finished);
}
bool IsMyClub(int clubId) { return clubId > 0 && clubId == ClubDataCenter::ClubId(); }
bool IsMyClubInMatch() { return ClubAt(0) && IsMyClub(ClubAt(0)->clubId); }
const ClubFightGroupClubInfo* ClubAt(size_t slot) {
  auto& data = war->clubWarData;
  return data && slot < data->groupClubInfo.size() ? &data->groupClubInfo[slot] : nullptr;
}
int64_t LeftOfStage() { return war->clubWarData ? war->clubWarData->time.Left() : 0; }
int AttacksLeft() {
  int used = war->clubWarData ? war->clubWarData->battleNum : 0;
  return std::max(StaticDataCenter::GetConstVO()->club.clubWarChallengeNum - used, 0);
}
const ClubFightMemberInfo* GetMemberInfo(int index, bool findInMyClub) {
  auto& list = findInMyClub ? war->myClubMemberList : war->enemyClubMemberList;
  return index >= 0 && index < std::ssize(list) ? &list[static_cast<size_t>(index)] : nullptr;
}
const GC_Club_Fight_City_Info_Msg* GetCityInfo(int64_t playerKey) {
  auto city = war->cityInfoList.find(playerKey);
  return city == war->cityInfoList.end() ? nullptr : &city->second;
}
// The open panel that shows cities or the list of fighters; null: none is open.
static UIPanelCtrlBase* Watching() {
  auto& screens = UIPanelManagerLocal::instance;
  if (screens)
    for (auto* id : {UIPanelDefine::ClubWarMainPanel, UIPanelDefine::ClubWarMainBattlePanel})
      if (screens->IsPanelOpen(id)) return screens->TryGetPanel(id);
  return nullptr;
}
void RequireMemberList() {
  auto* screen = Watching();
  for (size_t slot : {0, 1}) {
    auto ask = [slot] {
      auto* club = ClubAt(slot);
      return club ? ClubfightCGMessage::CG_Club_Fight_Member_Info(0, club->clubId, true) : Asked();
    };
    screen ? AskUntilTold(*screen, ask) : void(ask());
  }
}
Asked RequestClubWarMemberData() { return ClubfightCGMessage::CG_Club_Fight_Member_Star_Info(ClubDataCenter::ClubId(), true); }
void WatchAgain(int64_t reportId) {
  constexpr int ofWars = 43;
  PvpDataCenter::Watch({}, ofWars, reportId);
}
bool CheckMemberCountAndShowTips() {
  bool areThere = war->clubWarFightMemberInfo && !war->clubWarFightMemberInfo->clubMemberList.empty();
  if (!areThere) Tip("ClubWar_RewardForNextStageTip");
  return areThere;
}

int KillHeroSort(const KillHeroInfo& a, const KillHeroInfo& b) { return b.killHeroCount - a.killHeroCount; }
// The round, its stage, and the clubs with their stars. When any of this changes, the member lists must be requested again.
static std::vector<int32_t> Standing() {
  std::vector<int32_t> all;
  if (war->clubWarData) all = {war->clubWarData->round, static_cast<int32_t>(war->clubWarData->roundStatus)};
  for (size_t slot : {0, 1})
    if (auto* club = ClubAt(slot)) all.insert(all.end(), {club->clubId, club->star});
  return all;
}
void OnClubWarDataRecevied(GC_Show_Club_Fight_Info_Msg msg) {
  auto before = Standing();
  auto& clubs = msg.groupClubInfo;
  if (clubs.size() > 1 && IsMyClub(clubs[1].clubId)) std::swap(clubs[0], clubs[1]);
  if (msg.clubId > 0) msg.roundStatus = EmClubWarRoundStatus::Accounting;
  std::ranges::stable_sort(msg.killHeroCount, [](auto& a, auto& b) { return KillHeroSort(a, b) < 0; });
  auto isSame = [](auto& one, auto& other) { return one.clubId == other.clubId; };
  bool isNewPairing = war->clubWarData && !std::ranges::equal(war->clubWarData->groupClubInfo, clubs, isSame);
  war->clubWarData = std::move(msg);
  if (isNewPairing) {
    war->myClubMemberList.clear();
    war->enemyClubMemberList.clear();
  }
  if (Watching() && Standing() != before) RequireMemberList();
  DynamicDataCenter::ReceiveData(EmDataType::CLUB_WAR_MAIN_DATA);
}
void OnClubWarMemberListReceived(const GC_Club_Fight_Member_Info_Msg& msg) {
  auto& members = msg.ClubMemberInfo;
  auto* mine = ClubAt(0);
  if (!members.empty()) (mine && mine->clubId == members[0].clubId ? war->myClubMemberList : war->enemyClubMemberList) = members;
  DynamicDataCenter::ReceiveData(EmDataType::CLUB_WAR_MEMBER_LIST);
}
void OnCityInfoReceived(GC_Club_Fight_City_Info_Msg msg) {
  std::ranges::stable_sort(msg.fightInfo, std::greater<>(), &FightInfo::time);
  std::ranges::stable_sort(msg.heroInfo, {}, &ClubFightCityHeroInfo::pvpIndex);
  war->cityInfoList[msg.uid] = std::move(msg);
  DynamicDataCenter::ReceiveData(EmDataType::CLUB_WAR_CITY_INFO);
}
void ReceiveClubWarRankData(const GC_Show_Week_Contribute_Rank_Msg& msg) {
  war->clubWarRankInfo = msg;
  DynamicDataCenter::ReceiveData(EmDataType::ClubWarRank);
}
void ReceiveClubStarMemberData(const GC_Club_Fight_Member_Star_Info_Msg& msg) {
  war->clubWarFightMemberInfo = msg;
  DynamicDataCenter::ReceiveData(EmDataType::ClubStarMembers, msg);
}

LEADS_TO(UIPanelDefine::ClubWarMainPanel, [](const Args&) {
  if (IsOpened()) OpenPanel(UIPanelDefine::ClubWarMainPanel);
  return IsOpened();
});
ANSWERS(FormationPanel::registerForClubWar, [] { ClubfightCGMessage::CG_Club_Fight_Embattle_Hero(true); });
}  // namespace ClubWarDataCenter

namespace ClubfightGCHandler {
static void GC_Show_Club_Fight_Info(const GC_Show_Club_Fight_Info_Msg& msg) { ClubWarDataCenter::OnClubWarDataRecevied(msg); }
static void GC_Club_Fight_Member_Info(const GC_Club_Fight_Member_Info_Msg& msg) {
  ClubWarDataCenter::OnClubWarMemberListReceived(msg);
}
static void GC_Club_Fight_City_Info(const GC_Club_Fight_City_Info_Msg& msg) { ClubWarDataCenter::OnCityInfoReceived(msg); }
static void GC_Club_Fight_Info(const GC_Club_Fight_Info_Msg& msg) { OpenPanel(UIPanelDefine::ClubWarSituationDetailsPanel, msg); }
static void GC_Club_Fight_Member_Detail_Info(const GC_Club_Fight_Member_Detail_Info_Msg& msg) {
  OpenPanel(UIPanelDefine::ClubWarDefensiveFormationPanel, msg);
}
static void GC_Club_Fight_Match_Info(const GC_Club_Fight_Match_Info_Msg& msg) {
  OpenPanel(UIPanelDefine::ClubWarQueryTheMatchPanel, msg);
}
static void GC_Club_Fight_Member_Star_Info(const GC_Club_Fight_Member_Star_Info_Msg& msg) {
  ClubWarDataCenter::ReceiveClubStarMemberData(msg);
}
static void GC_Show_Week_Contribute_Rank(const GC_Show_Week_Contribute_Rank_Msg& msg) {
  ClubWarDataCenter::ReceiveClubWarRankData(msg);
}
}  // namespace ClubfightGCHandler

MESSAGES(ClubfightGCMessage);
void ClubfightGCMessage::CollectObservers() {
  using namespace ClubfightGCHandler;
  On(GC_Show_Club_Fight_Info);
  On(GC_Club_Fight_Member_Info);
  On(GC_Club_Fight_City_Info);
  On(GC_Club_Fight_Info);
  On(GC_Club_Fight_Member_Detail_Info);
  On(GC_Club_Fight_Match_Info);
  On<GC_Club_Fight_battle_Msg>();
  On<GC_Club_Fight_Embattle_Hero_Msg>();
  On(GC_Club_Fight_Member_Star_Info);
  On(GC_Show_Week_Contribute_Rank);
}
