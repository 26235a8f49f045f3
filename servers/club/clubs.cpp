/*
 * Answers questions about clubs, changes their numbers and tells the members. Rank, member list
 * and leader aren't stored with the club but worked out on each call from the shared list of clubs
 * and the players' own records. Contribute, GainExp and WriteLog change the club first and then
 * send the result through TellMembers, which skips residents. Entering the hall recomputes the
 * player's red dots before the club's data is sent.
 */
#include "servers/club/clubs.h"

#include "club/hall/club_data_center.h"
#include "club/hall/club_messages.h"
#include "core/text.h"
#include "servers/guidance/red_points.h"
#include "servers/hero/heroes.h"
#include "servers/player/vip.h"
#include "servers/promises.h"
#include "servers/pvp/adornments.h"
#include "servers/realm.h"
#include "staticdata/static_data_center.h"

COMES_UNASKED(GC_Update_Club_Info_Msg, GC_Update_My_Club_Info_Msg, GC_Update_Club_Log_Info_Msg);
COMES_WITH(GC_Load_Club_Info_Msg, ClubCGMessage::CG_Enter_Club);
COMES_WITH(GC_Load_Club_Log_Info_Msg, ClubCGMessage::CG_Enter_Club);

using namespace ClubDataCenter;

namespace {
int16_t Count(const std::vector<Player*>& members) { return static_cast<int16_t>(members.size()); }
int64_t LastLogin(Player& player) { return Now() - SincePlaying(player); }

// The place counted from 1: the club found at index 0 has rank 1. Every call sorts all clubs anew.
int16_t RankOf(const Club& club) {
  auto clubs = Ranking();
  return static_cast<int16_t>(std::ranges::find(clubs, club.id, &Club::id) - clubs.begin() + 1);
}

// Needs a club with at least one member, since at(0) throws on an empty list. TellClub checks that
// before it calls.
Ptr<MyClubInfoBean> InfoOf(const Club& club) {
  auto members = MembersOf(club);
  auto gave = std::ranges::count_if(members, [](auto* one) { return one->template Get<ClubDeeds>().today > 0; });
  return Make<MyClubInfoBean>(MyClubInfoBean{.id = club.id,
                                             .rank = RankOf(club),
                                             .clubName = club.name,
                                             .clubFlag = club.flag,
                                             .lv = static_cast<int16_t>(club.lv),
                                             .memberNum = Count(members),
                                             .leadName = Role(*members.at(0)).name,
                                             .clubContribute = club.contribute,
                                             .clubExp = club.exp,
                                             .score = club.score,
                                             .contributeNum = static_cast<int32_t>(gave),
                                             .leadLastLoginTime = LastLogin(*members[0]),
                                             .maxMemberNum = static_cast<int16_t>(LevelOf(club).clubNum),
                                             .clubLimitJoinBean = club.joining});
}
// Works for a club without members too, as it doesn't touch the leader. isApply depends on the
// player who asks.
ClubInfoBean Listed(const Club& club) {
  return {.id = club.id,
          .rank = RankOf(club),
          .clubName = club.name,
          .clubFlag = club.flag,
          .lv = static_cast<int16_t>(club.lv),
          .memberNum = Count(MembersOf(club)),
          .maxMemberNum = static_cast<int16_t>(LevelOf(club).clubNum),
          .isApply = club.HasApplied(Me().id),
          .clubLimitJoinBean = club.joining};
}
// Whether the player's club has a free place for this job.
bool HasRoomFor(int job) {
  auto* club = ClubOf(Me());
  if (!club) return false;
  auto& level = LevelOf(*club);
  // The limit counts the holders of this one job: with job3Num 2 and two holders, 2 < 2 fails and
  // there is no place. Jobs other than the two named here are measured against the size of the
  // club.
  int most = job == JOB_ZHANGLAO ? level.job3Num : job == JOB_HUFA ? level.job4Num : level.clubNum;
  return std::ranges::count(MembersOf(*club), job, [](auto* one) { return int{Role(*one).myInfo.title}; }) < most;
}
void TellAll(const Club& club, bool isAffiche) {
  Reply(GC_Load_Club_Info_Msg{.isAffiche = isAffiche,
                              .clubInfo = InfoOf(club),
                              .myInfo = Role(Me()).myInfo,
                              .noticeInfo = Make<NoticeInfoBean>(NoticeInfoBean{club.affiche, club.notice})});
  Reply(GC_Load_Club_Log_Info_Msg{.logInfoList = club.log});
}
}  // namespace

ClubMemberInfoBean MemberOf(Player& player) {
  AskingAs as(player);
  auto& role = Role(player);
  auto& deeds = player.Get<ClubDeeds>();
  // Five minutes in milliseconds, so a player counts as online up to 299,999 ms after he last
  // played.
  constexpr int64_t justNow = 5 * 60'000;
  ClubMemberInfoBean member{.uid = player.id,
                            .headIcon = role.image,
                            .headFrameId = role.headframeId,
                            .roleName = role.name,
                            .roleLv = role.lv,
                            .vipLv = SeenVip(role),
                            .title = role.myInfo.title,
                            .totalContribute = role.myInfo.totalContribute,
                            .yestContribute = deeds.yesterday,
                            .lastLoginTime = LastLogin(player),
                            .isOnline = SincePlaying(player) < justNow,
                            .fightPower = static_cast<int32_t>(FightPowerOf(player)),
                            .todayContribute = deeds.today,
                            .donateIntegral = deeds.donated,
                            .clubFightStar = deeds.stars};
  Adorn(member, player.id);
  return member;
}
// The pointer leads into the vector of clubs and may become invalid once a club is added or
// removed. Look the club up again after such a change.
Club* ClubById(int32_t id) {
  auto& all = Shared<Clubs>()->all;
  auto found = std::ranges::find(all, id, &Club::id);
  return found == all.end() ? nullptr : &*found;
}
// Level decides, then experience, then contribution. Experience is counted from the last level, so
// it only compares clubs of the same level: level 5 with 10 stands before level 4 with 900. Equal
// clubs keep the order in which they are stored.
std::vector<Club*> Ranking() {
  std::vector<Club*> clubs;
  for (auto& club : Shared<Clubs>()->all) clubs.push_back(&club);
  std::ranges::stable_sort(clubs, std::greater<>(), [](auto* club) { return std::tuple(club->lv, club->exp, club->contribute); });
  return clubs;
}
Club* ClubOf(Player& player) { return ClubById(Role(player).clubId); }
std::string FlagOf(Player& player) {
  auto* club = ClubOf(player);
  return club ? club->flag : "";
}
// club.lv has to be a level that the table knows, since the row is dereferenced at once. GainExp
// keeps to this by looking for the next row before it raises the level.
const ClubTemplateVO& LevelOf(const Club& club) { return *ClubTemplateVODataCenter::GetTemplateVO(club.lv, true); }
bool IsOpen(const Club& club, int function) {
  return club.lv >= ClubFunctionTemplateVODataCenter::GetTemplateVO(function, true)->openLv;
}
// Looks through all players on each call, so keep the result if it is needed repeatedly. Jobs with
// lower numbers are higher, hence sorting by title puts the leader first.
std::vector<Player*> MembersOf(const Club& club) {
  std::vector<Player*> members;
  for (auto& [id, player] : Players())
    if (Role(player).clubId == club.id) members.push_back(&player);
  std::ranges::stable_sort(members, {}, [](auto* one) { return Role(*one).myInfo.title; });
  return members;
}
const JobTemplateVO& JobOf(Player& member) { return *JobTemplateVODataCenter::GetTemplateVO(Role(member).myInfo.title, true); }

// Without a club the member's own numbers still grow. The day's contribution is raised before
// TellClub, because InfoOf counts the members who have given today.
void Contribute(Player& member, int32_t amount) {
  auto& mine = Role(member).myInfo;
  mine.totalContribute += amount;
  member.Get<ClubDeeds>().today += amount;
  if (auto* club = ClubOf(member)) {
    club->contribute += amount;
    TellClub(*club);
  }
}
// Turns experience into levels, several at once if it suffices. If level 1 costs 100 and level 2
// costs 150, a club of level 1 with 260 pays both and ends at level 3 with 10.
void GainExp(Club& club, int32_t exp) {
  club.exp += exp;
  int32_t before = club.lv;
  for (auto next = ClubTemplateVODataCenter::GetTemplateVO(club.lv + 1); next && club.exp >= LevelOf(club).clubExp;
       next = ClubTemplateVODataCenter::GetTemplateVO(club.lv + 1)) {
    // The price is paid before the level rises, since LevelOf would then return the cost of the
    // next level.
    club.exp -= LevelOf(club).clubExp;
    ++club.lv;
    // The members carry a copy of the club's level in their own records, which must follow each
    // step.
    for (auto* member : MembersOf(club)) Role(*member).clubLv = club.lv;
    WriteLog(club, Rose, {std::to_string(club.lv)});
  }
  club.exp = std::min(club.exp, LevelOf(club).clubExp);  // the last level has no next one to collect experience for
  if (club.lv > before) LightDots(club);                 // the new level may open the boss
  TellClub(club);
}
void TellClub(const Club& club) {
  if (!MembersOf(club).empty()) TellMembers(club, GC_Update_Club_Info_Msg{.clubInfo = InfoOf(club)});
}
// One entry comes in, so removing one is enough to keep the limit: with logNumMax 50 the 51st
// entry pushes out the oldest. The members get just the new entry.
void WriteLog(Club& club, ClubEvent event, std::vector<std::string> parameters) {
  LogInfoBean entry{.logTime = Now(), .modelId = event, .parameterList = std::move(parameters)};
  club.log.push_back(entry);
  if (std::ssize(club.log) > StaticDataCenter::GetClubConstVO()->logNumMax) club.log.erase(club.log.begin());
  TellMembers(club, GC_Update_Club_Log_Info_Msg{.logInfo = entry});
}

void Light(ClubDot dot, bool lit) {
  constexpr int anything = 3;
  SetRedPoint(static_cast<int>(dot), lit);
  SetRedPoint(anything, lit, static_cast<int>(dot));
}
void LightDots(Player& player) {
  // Light takes no player, so the switch to this one has to come before the dots are set.
  AskingAs him(player);
  auto* club = ClubOf(player);
  // Without a club all four dots go out, so a call after a player has left clears them. The club
  // is checked first since JobOf and the others are meant for members.
  Light(ClubDot::Apply, club && !club->applicants.empty() && JobOf(player).agree == 1);
  Light(ClubDot::Contribute, club && !HasGiven(player));
  Light(ClubDot::JobAward, club && !HasTakenJobAward(player));
  Light(ClubDot::Boss, club && MayFightBoss(player));
}
void LightDots(const Club& club) {
  for (auto* member : MembersOf(club))
    if (!LivesHere(*member)) LightDots(*member);
}
AT_LOGIN(Player& player) { LightDots(player); }
// Lights the red dots on a new day, when everything that they stand for is available again.
struct ClubDay {
  int64_t day = 0;
};
EVERY_DAY(ClubDay& begun) { begun.day = Realm::Running().Day(); }
CHANGED(ClubDay&) { LightDots(Me()); }
CHANGED(RoleInfoBean& role) {
  if (role.clubId == 0 || LivesHere(Me())) return;
  // A member gets the highest job that he has earned by contributing. Only the leaders' jobs aren't earned. Spending contribution
  // doesn't cost him his job.
  auto& mine = role.myInfo;
  // Lower numbers are higher jobs. The loop goes on after a success or a failure, so the best job
  // that fits wins: from title 6, if JOB_FUZHANGLAO were 2, it would try 5, 4 and 3, and if only 5
  // and 3 fitted he would end with 3.
  for (int job = mine.title - 1; job > JOB_FUZHANGLAO; --job)
    if (mine.curContribute >= JobTemplateVODataCenter::GetTemplateVO(job, true)->FeatsExp && HasRoomFor(job))
      mine.title = static_cast<int16_t>(job);
  mine.rewardTitle = mine.title;
  Reply(GC_Update_My_Club_Info_Msg{.myInfo = mine});
}

// Requests about clubs, the player's own and others.
ON(ClubCGMessage::CG_Enter_Club, const ClubDeeds& deeds, int32_t) {
  AnswerMember(nullptr, [&](Club& club) {
    LightDots(Me());
    // Because the texts themselves are compared, a changed announcement counts as unread again
    // without touching the members' records.
    TellAll(club, deeds.heard != club.affiche);
    return GC_Enter_Club_Msg{};
  });
}
// Leaving the hall. The player has read the announcement there.
ON(ClubCGMessage::CG_Out_Club, Player& player, ClubDeeds& deeds, int32_t) {
  if (auto* club = ClubOf(player)) deeds.heard = club->affiche;
  Reply(GC_Out_Club_Msg{});
}
ON(ClubCGMessage::CG_Get_Club_List) {
  GC_Club_List_Info_Msg list;
  constexpr size_t most = 30;
  for (auto* club : Ranking())
    if (list.clubList.size() < most) list.clubList.push_back(Listed(*club));
  Reply(list);
}
ON(ClubCGMessage::CG_Search_Club, std::string words) {
  GC_Search_Club_Msg list;
  auto part = MUtils::Trim(words);
  // tolower is defined only for values of unsigned char, and bytes outside ASCII can be negative
  // as plain char.
  auto isSame = [](unsigned char one, unsigned char other) { return std::tolower(one) == std::tolower(other); };
  // A name matches by any part of it, an id only as a whole: 12 finds the club with id 12, but not
  // the id 123. If nothing is left after trimming, the search returns an empty range and no club
  // is listed.
  for (auto* club : Ranking())
    if (!std::ranges::search(club->name, part, isSame).empty() || std::to_string(club->id) == part)
      list.clubList.push_back(Listed(*club));
  Reply(list);
}
ON(ClubCGMessage::CG_Show_Club_Info, int32_t id) {
  auto* club = ClubById(id);
  if (!club) return Reply(GC_Show_Club_Info_Msg{.feedback = NoSuchClub});
  auto one = Listed(*club);
  Reply(GC_Show_Club_Info_Msg{.id = id,
                              .leadName = Role(LeaderOf(*club)).name,
                              .notice = club->notice,
                              .rank = one.rank,
                              .clubName = club->name,
                              .clubFlag = club->flag,
                              .memberNum = one.memberNum,
                              .maxMemberNum = one.maxMemberNum});
}
ON(ClubCGMessage::CG_Show_Club_Rank, Player& player) {
  GC_Show_Club_Rank_Msg told;
  for (auto* club : Ranking()) {
    auto& leader = Role(LeaderOf(*club));
    told.clubRankList.push_back({.id = club->id,
                                 .rank = RankOf(*club),
                                 .clubName = club->name,
                                 .lv = static_cast<int16_t>(club->lv),
                                 .leadName = leader.name,
                                 .exp = club->exp,
                                 .leadVip = SeenVip(leader),
                                 .memberNum = Count(MembersOf(*club))});
    // Adorn works on the entry inside the list, so it has to follow push_back.
    Adorn(told.clubRankList.back(), LeaderOf(*club).id);
  }
  if (auto* club = ClubOf(player)) {
    told.myClubName = club->name;
    told.myClubRank = RankOf(*club);
  }
  Reply(told);
}
