/*
 * Moves players in and out of clubs, changes their jobs and edits the club's name, texts and
 * conditions. Most handlers for members go through AnswerMember, which takes the job right that
 * the action needs, or null. They check first, pay next and change last, so a refusal costs
 * nothing. Join, Leave and Lead keep roles, log and dots in step, so changes of membership should
 * go through them. Decisions of residents have no timer: TakeIn applies them when the applicant
 * asks again, and Attract brings residents to a club that is new or has changed its conditions.
 */
#include "club/hall/club_data_center.h"
#include "club/hall/club_messages.h"
#include "core/players_words.h"
#include "core/text.h"
#include "servers/club/clubs.h"
#include "servers/promises.h"
#include "servers/pvp/adornments.h"
#include "servers/refused.h"
#include "servers/social/mail.h"
#include "staticdata/static_data_center.h"

COMES_UNASKED(GC_Update_Club_Notice_Info_Msg);

using namespace ClubDataCenter;

// Members, jobs, and the club's texts. Residents can be leaders too; they take some time to decide about applicants.

namespace {
// These values go to the client as `feedback`, where 0 means success, so they can't be renumbered
// on this side alone.
enum : int32_t {
  NotEnoughDiamonds = -3,
  MustWait = -1216,
  IsFull = -1217,
  TooLow = -1218,
  IsClosed = -1219,
  NameIsTaken = -1281,
  HasMembers = -1283,
  HasDeputies = -1284,
  HasClub = -1293  // another leader may have accepted him meanwhile
};
constexpr int64_t thinking = 20'000;

Player* Find(int64_t uid) {
  auto found = Players().find(uid);
  return found == Players().end() || found->first != uid ? nullptr : &found->second;
}
// The member whom the player wants to change. Null: not another member of this club.
Player* OtherMember(const Club& club, int64_t uid) {
  auto* player = uid == Me().id ? nullptr : Find(uid);
  return player && Role(*player).clubId == club.id ? player : nullptr;
}

bool IsFullNow(const Club& club) { return std::ssize(MembersOf(club)) >= LevelOf(club).clubNum; }

void Apply(Club& club, Player& player) {
  // Asking again keeps the time of the first application, so it doesn't restart the wait in
  // TakeIn.
  if (club.HasApplied(player.id)) return;
  club.applicants.push_back({player.id, Now()});
  LightDots(club);
}
ClubLimitJoinBean ConditionOf(int32_t mode, int32_t lv, int32_t vip) {
  // The values come from the client. Clamping before the cast matters: a VIP level of 70000
  // becomes 20, while a bare cast to 16 bits would make it 4464.
  auto within = [](int32_t value, int least, int most) { return static_cast<int16_t>(std::clamp(value, least, most)); };
  constexpr int highestVip = 20;
  return {.limitCond = within(mode, ALLOW_ANYONE_ENTER, FORBIDDEN_ANYONE_ENTER),
          .limitLv = within(lv, 1, StaticDataCenter::GetConstVO()->role.playerEnd),
          .limitVip = within(vip, 0, highestVip)};
}

ApplyMemberInfoBean ApplicantOf(Player& player) {
  auto one = MemberOf(player);
  ApplyMemberInfoBean applicant{.uid = one.uid,
                                .headIcon = one.headIcon,
                                .headFrameId = one.headFrameId,
                                .roleName = one.roleName,
                                .roleLv = one.roleLv,
                                .vipLv = one.vipLv,
                                .fightPower = one.fightPower};
  Adorn(applicant, player.id);
  return applicant;
}

void Appoint(Player& player, Job job) { Role(player).myInfo.title = static_cast<int16_t>(job); }
// The caller has checked that the player has no club and that there is room. He starts as
// JOB_DIZI, so whoever needs another job for him has to appoint him afterwards. His applications
// disappear from all clubs, so no other leader can accept him later; this also changes the
// applicant list that a caller may be walking through.
void Join(Club& club, Player& player) {
  for (auto& other : Shared<Clubs>()->all) {
    auto settled = std::erase_if(other.applicants, [&](auto& applicant) { return applicant.uid == player.id; });
    if (settled > 0) LightDots(other);
  }
  Role(player).clubId = club.id;
  Role(player).clubLv = club.lv;
  Appoint(player, JOB_DIZI);
  WriteLog(club, Joined, {Role(player).name});
  TellClub(club);
  LightDots(club);
}
void Leave(Club& club, Player& player, ClubEvent how) {
  // What the club still owes him is sent while his membership and his ClubDeeds are intact; the
  // lines below clear both.
  SendOpenBoxes(club, player);
  SendBossReward(club, player);
  SendThrow(player);
  auto& role = Role(player);
  role.clubId = role.clubLv = 0;
  // Keeps `curContribute` and resets the rest, including his title and the title for the daily
  // reward.
  role.myInfo = {.curContribute = role.myInfo.curContribute};
  // This clears `barredUntil` too, so a bar has to be set after Leave.
  player.Get<ClubDeeds>() = {};
  TakeHeroBack(club, player);
  LightDots(player);
  WriteLog(club, how, {role.name});
  TellClub(club);
}
void Lead(Club& club, Player& player) {
  // The old leader has to step down first. LeaderOf looks him up in the club, and with the new
  // title already given there would be two leaders. He becomes a normal member, not a deputy.
  Appoint(LeaderOf(club), JOB_DIZI);
  Appoint(player, JOB_ZHANGMEN);
  WriteLog(club, Leads, {Role(player).name});
  TellClub(club);
  LightDots(club);
}
bool MayLead(Player& player) {
  auto rules = StaticDataCenter::GetClubConstVO();
  return Role(player).lv >= rules->createLv || Role(player).vipLv >= rules->createVip;
}
// 0: the player can join.
int32_t WhyNotJoin(const Club& club, Player& player) {
  // The first reason found is the one that the player is told. Level and VIP level must both
  // suffice here, while in MayLead one of them is enough. Whether he already has a club is left to
  // the callers.
  if (player.Get<ClubDeeds>().barredUntil > Now()) return MustWait;
  if (club.joining.limitCond == FORBIDDEN_ANYONE_ENTER) return IsClosed;
  if (Role(player).lv < club.joining.limitLv || Role(player).vipLv < club.joining.limitVip) return TooLow;
  return IsFullNow(club) ? IsFull : 0;
}
// Lets in the applicants about whom residents have decided.
void TakeIn(Player& player) {
  // Clubs are tried in their stored order, and the first that fits wins: its leader is a resident,
  // more than 20 seconds have passed since the application, and there is room. The conditions for
  // joining aren't checked again. The return right after Join is needed because Join removes
  // entries from the list that this loop is reading.
  for (auto& club : Shared<Clubs>()->all)
    for (auto& applicant : club.applicants)
      if (applicant.uid == player.id && LivesHere(LeaderOf(club)) && Now() - applicant.at > thinking && !IsFullNow(club))
        return Join(club, player);
}

bool IsGoodName(const std::string& text, int longest) {
  return !text.empty() && MUtils::PlainName(text) == text && MUtils::GetCharactorCount(text) <= longest;
}
// `own` is the club that is being renamed. Leaving it out lets a club keep its name and change
// just its flag.
bool IsTaken(const std::string& name, int32_t own = 0) {
  return std::ranges::any_of(Shared<Clubs>()->all, [&](auto& club) { return club.name == name && club.id != own; });
}
// 0: the name is allowed.
int32_t WhyNotName(const std::string& name, const std::string& flag, int32_t own) {
  auto& limits = StaticDataCenter::GetConstVO()->club;
  // The flag may be as long as the larger of two limits, because a new club can send its
  // introduction in that field; see CG_Create_Club.
  if (!IsGoodName(name, limits.club_name_max) ||
      !IsGoodName(flag, std::max(limits.club_name_symbol_max, limits.club_name_notice_max)))
    return -1;
  return IsTaken(name, own) ? NameIsTaken : 0;
}
void TellNotice(const Club& club) {
  TellMembers(club,
              GC_Update_Club_Notice_Info_Msg{.noticeInfo = Make<NoticeInfoBean>(NoticeInfoBean{club.affiche, club.notice})});
}
}  // namespace

// Residents without a club come if they meet the conditions: they join an open club at once and
// apply to one that decides for itself. WhyNotJoin is asked anew for each of them, so joining
// stops when the club is full.
void Attract(Club& club) {
  for (auto& [id, player] : Players())
    if (LivesHere(player) && Exists(player) && Role(player).clubId == 0 && WhyNotJoin(club, player) == 0) {
      if (club.joining.limitCond == ALLOW_ANYONE_ENTER)
        Join(club, player);
      else
        Apply(club, player);
    }
}

// Joining a club.
ON(ClubCGMessage::CG_Get_Club_Id, Player& player) {
  // For a waiting applicant this request is what triggers the decision, so it must run before the
  // reply reads `clubId`.
  if (!ClubOf(player)) TakeIn(player);
  Reply(GC_Get_Club_Id_Msg{.clubId = Role(player).clubId});
}
ON(ClubCGMessage::CG_Join_Club, Player& player, int32_t id) {
  auto* club = ClubById(id);
  GC_Join_Club_Msg told{.clubId = id};
  if (club && club->HasApplied(player.id)) {  // asking again tells the leader's decision
    TakeIn(player);
    // TakeIn looks at all clubs, so he may now be in a different one from the one he asked for.
    // The reply names the real one.
    if (auto* own = ClubOf(player)) return Reply(GC_Join_Club_Msg{.state = GC_Join_Club_Msg::Joined, .clubId = own->id});
  }
  // An unknown club gets a feedback too, so `club` isn't null after the return below. An applicant
  // who is still waiting passes through to Apply, which changes nothing for him.
  told.feedback = ClubOf(player) ? HasClub : club ? WhyNotJoin(*club, player) : NoSuchClub;
  if (told.feedback != 0) return Reply(told);
  bool isOpen = club->joining.limitCond == ALLOW_ANYONE_ENTER;
  told.state = isOpen ? GC_Join_Club_Msg::Joined : GC_Join_Club_Msg::HasApplied;
  if (isOpen)
    Join(*club, player);
  else
    Apply(*club, player);
  Reply(told);
}
ON(ClubCGMessage::CG_ReFresh_Club_Name) {
  static constexpr const char *whose[] = {"Amber", "Frost", "Iron", "Raven", "Silver", "Storm", "Thorn", "Winter"},
                              *what[] = {"Banner", "Circle", "Guard", "Hearth", "Lantern", "Oath", "Road", "Watch"};
  // Collects the free names among 8 * 8 = 64 pairs and then draws one, so a taken name is never
  // proposed. "Amber" and "Lantern" give "Amber Lantern" with the flag "AL".
  std::vector<GC_ReFresh_Club_Name_Msg> free;
  for (auto* first : whose)
    for (auto* second : what)
      if (auto name = Str(first, ' ', second); !IsTaken(name))
        free.push_back({.clubName = name, .clubFlag = Str(first[0], second[0])});
  if (free.empty()) return Reply(GC_ReFresh_Club_Name_Msg{.feedback = NameIsTaken});
  Reply(free[static_cast<size_t>(Roll(0, static_cast<int>(free.size()) - 1))]);
}
ON(ClubCGMessage::CG_Create_Club, Player& player, Shared<Clubs> clubs, std::string name, std::string flag, int32_t limitCond,
   int32_t limitLv, int32_t limitVip) {
  GC_Create_Club_Msg told{.feedback = ClubOf(player) ? HasClub : !MayLead(player) ? -6 : WhyNotName(name, flag, 0)};
  // Pay is reached only when the other checks have passed, since it takes the diamonds.
  if (told.feedback == 0 && !Pay({ItemKinds::Diamond, 0, StaticDataCenter::GetClubConstVO()->createMoney}))
    told.feedback = NotEnoughDiamonds;
  if (told.feedback != 0) return Reply(told);
  // A long text can't be the sign. It introduces the club, and the sign is made of the first letters of the name.
  bool isShort = MUtils::GetCharactorCount(flag) <= StaticDataCenter::GetConstVO()->club.club_name_symbol_max;
  told.clubId = ++clubs->lastId;
  constexpr int widest = 2;
  auto& club = clubs->all.emplace_back(
      Club{.id = told.clubId, .name = name, .flag = isShort ? flag : MUtils::TruncateString(name, widest, "")});
  if (!isShort) club.notice = flag;
  club.joining = ConditionOf(limitCond, limitLv, limitVip);
  WriteLog(club, Founded, {Role(player).name});
  // The order matters. Join makes the founder a normal member, so the appointment follows it.
  // Attract comes last: it needs the conditions set above, and the founder must have his place
  // before residents fill the club.
  Join(club, player);
  Appoint(player, JOB_ZHANGMEN);
  Attract(club);
  Reply(told);
}

// Members and applicants.
static GC_Get_Club_Member_Info_Msg ListOf(const Club& club) {
  GC_Get_Club_Member_Info_Msg told;
  for (auto* member : MembersOf(club)) told.clubMemberList.push_back(MemberOf(*member));
  return told;
}
ON(ClubCGMessage::CG_Get_Club_Member_Info, int32_t) { AnswerMember(nullptr, ListOf); }
static GC_Get_Apply_Info_Msg ApplicantsOf(const Club& club) {
  GC_Get_Apply_Info_Msg told;
  for (auto& applicant : club.applicants)
    if (auto* player = Find(applicant.uid)) told.applyMemberList.push_back(ApplicantOf(*player));
  return told;
}
ON(ClubCGMessage::CG_Get_Apply_Info, int32_t) {
  AnswerMember(nullptr, ApplicantsOf);
  LightDots(Me());
}
ON(ClubCGMessage::CG_Accept_Apply, int64_t uid, int32_t) {
  AnswerMember(&JobTemplateVO::agree, [&](Club& club) -> GC_Accept_Apply_Msg {
    auto* player = Find(uid);
    int32_t present = player ? Role(*player).clubId : 0;
    // Another leader may have accepted or refused him already.
    if (present != 0) return {.uid = uid, .applyState = present != club.id};
    // Level, VIP level and bar aren't checked again, as the leader has decided. Room is, since
    // others may have joined since the application.
    if (!player || !club.HasApplied(uid)) return {.feedback = NotNow};
    if (IsFullNow(club)) return {.feedback = IsFull};
    Join(club, *player);
    return {.uid = uid};
  });
}
ON(ClubCGMessage::CG_Reject_Apply, std::vector<int64_t> uids, int32_t) {
  AnswerMember(&JobTemplateVO::refuse, [&](Club& club) {
    std::erase_if(club.applicants, [&](auto& applicant) { return std::ranges::count(uids, applicant.uid) > 0; });
    LightDots(club);
    return GC_Reject_Apply_Msg{.uidList = uids};
  });
}

// Changing jobs. `act` returns whether the change was possible.
template <class Message>
static void ActOn(int JobTemplateVO::*right, int64_t uid, const std::function<bool(Club& club, Player& member)>& act) {
  // `act` runs only for another member of this club. It must return false before it changes
  // something, because false is reported as NotNow.
  AnswerMember(right, [&](Club& club) {
    auto* member = OtherMember(club, uid);
    return Message{.feedback = !member ? HasGone : act(club, *member) ? 0 : NotNow, .uid = uid};
  });
}
ON(ClubCGMessage::CG_Evict_Club, int64_t uid, int32_t) {
  ActOn<GC_Evict_Club_Msg>(&JobTemplateVO::expel, uid, [](Club& club, Player& member) {
    // A smaller jobID is the higher rank. Members of equal rank can't send each other away.
    if (JobOf(member).jobID <= JobOf(Me()).jobID) return false;
    Leave(club, member, SentAway);
    return true;
  });
}
ON(ClubCGMessage::CG_Abdicate_Club, int64_t uid, int32_t) {
  ActOn<GC_Abdicate_Club_Msg>(&JobTemplateVO::demise, uid, [](Club& club, Player& member) {
    // The successor must meet the same level or VIP level as a founder.
    bool may = MayLead(member);
    if (may) Lead(club, member);
    return may;
  });
}
// Makes a member a deputy, or a normal member again. The replies to both requests only hold a result code.
template <class Message>
static void ChangeViceLeader(int JobTemplateVO::*right, int64_t uid, bool isOne) {
  AnswerMember(right, [&](Club& club) -> Message {
    auto* member = OtherMember(club, uid);
    auto members = MembersOf(club);
    auto deputies = std::ranges::count_if(members, [](auto* one) { return Role(*one).myInfo.title == JOB_FUZHANGLAO; });
    if (!member) return {.feedback = HasGone};
    // Refuses when nothing would change: a deputy can't be made one again, and only a deputy can
    // be demoted. This also protects the leader from demotion, as his title is a different one.
    if ((Role(*member).myInfo.title == JOB_FUZHANGLAO) == isOne) return {.feedback = NotNow};
    if (isOne && deputies >= LevelOf(club).job2Num) return {.feedback = HasDeputies};
    Appoint(*member, isOne ? JOB_FUZHANGLAO : JOB_DIZI);
    WriteLog(club, isOne ? IsViceLeader : IsNoViceLeader, {Role(*member).name});
    LightDots(club);
    return {};
  });
}
ON(ClubCGMessage::CG_Appoint_ViceLead, int32_t, int64_t uid) {
  ChangeViceLeader<GC_Appoint_ViceLead_Msg>(&JobTemplateVO::appoint, uid, true);
}
ON(ClubCGMessage::CG_Cancle_ViceLead, int32_t, int64_t uid) {
  ChangeViceLeader<GC_Cancle_ViceLead_Msg>(&JobTemplateVO::demotion, uid, false);
}
ON(ClubCGMessage::CG_Replace_Lead, int32_t) {
  AnswerMember(&JobTemplateVO::replace, [](Club& club) -> GC_Replace_Lead_Msg {
    // Takes over from a leader who has been away. The hours needed come from the job of the member
    // who asks, so they can differ by rank. At `replacetime` 72, he is refused until 72 hours have
    // passed.
    if (!MayLead(Me()) || SincePlaying(LeaderOf(club)) < JobOf(Me()).replacetime * hour) return {.feedback = NotNow};
    if (!Pay({ItemKinds::Diamond, 0, StaticDataCenter::GetClubConstVO()->createMoney})) return {.feedback = NotEnoughDiamonds};
    Lead(club, Me());
    return {.uid = Me().id};
  });
}
ON(ClubCGMessage::CG_Quit_Club, int32_t) {
  AnswerMember(&JobTemplateVO::exit, [](Club& club) {
    Leave(club, Me(), Left);
    // Must follow Leave, which resets ClubDeeds. WhyNotJoin then answers MustWait for a day;
    // members who were sent away get no such bar.
    Me().Get<ClubDeeds>().barredUntil = Now() + day;
    return GC_Quit_Club_Msg{.uid = Me().id};
  });
}
ON(ClubCGMessage::CG_Dissolve_Club, Shared<Clubs> clubs, int32_t) {
  AnswerMember(&JobTemplateVO::dissolution, [&](Club& club) -> GC_Dissolve_Club_Msg {
    if (MembersOf(club).size() > 1) return {.feedback = HasMembers};
    // Leave still needs the club for its last rewards and its log, so the club is erased after it.
    Leave(club, Me(), Left);
    // The id is copied into the lambda because erasing moves elements, and `club` could then refer
    // to another club.
    std::erase_if(clubs->all, [id = club.id](auto& one) { return one.id == id; });
    return {};
  });
}

// The club's name and texts.
ON(ClubCGMessage::CG_Modify_Club_Name, std::string name, std::string flag, int32_t) {
  AnswerMember(&JobTemplateVO::updateName, [&](Club& club) -> GC_Modify_Club_Name_Msg {
    if (int32_t why = WhyNotName(name, flag, club.id)) return {.feedback = why};
    if (!Pay({ItemKinds::Diamond, 0, StaticDataCenter::GetClubConstVO()->costMoney})) return {.feedback = NotEnoughDiamonds};
    club.name = name;
    club.flag = flag;
    WriteLog(club, Renamed, {name});
    TellClub(club);
    return {};
  });
}
template <class Message>
static void Say(std::string Club::*where, const std::string& words, int longest) {
  AnswerMember(&JobTemplateVO::notice, [&](Club& club) -> Message {
    if (MUtils::GetCharactorCount(words) > longest) return {.feedback = -1};
    club.*where = words;
    TellNotice(club);
    return {};
  });
}
ON(ClubCGMessage::CG_Modify_Club_Notice, std::string words, int32_t) {
  // The names cross here: `notice` is limited by declarationCount, and `affiche` below by
  // noticeCount.
  Say<GC_Modify_Club_Notice_Msg>(&Club::notice, words, StaticDataCenter::GetClubConstVO()->declarationCount);
}
ON(ClubCGMessage::CG_Modify_Club_Affiche, std::string words, int32_t) {
  Say<GC_Modify_Club_Affiche_Msg>(&Club::affiche, words, StaticDataCenter::GetClubConstVO()->noticeCount);
}
ON(ClubCGMessage::CG_Modify_Club_Apply, int32_t limitCond, int32_t limitLv, int32_t, int32_t limitVip) {
  AnswerMember(&JobTemplateVO::setup, [&](Club& club) {
    // The reply carries the clamped conditions, so the client sees what really applies. Attract
    // runs at once, as residents may now qualify.
    club.joining = ConditionOf(limitCond, limitLv, limitVip);
    Attract(club);
    TellClub(club);
    return GC_Modify_Club_Apply_Msg{.clubLimitJoinBean = club.joining};
  });
}
ON(ClubCGMessage::CG_Send_Mail, Player& player, std::string words) {
  auto* club = ClubOf(player);
  // This handler doesn't use AnswerMember, so it checks membership and the right itself. A refusal
  // is silent.
  if (!club || JobOf(player).notice != 1 ||
      MUtils::GetCharactorCount(words) > StaticDataCenter::GetConstVO()->club.club_mail_text_max)
    return;
  // Quotation marks keep a player's text from being read as the key of a text.
  for (auto* member : MembersOf(*club))
    SendMail(*member, {.title = "Club_Mail_Title",
                       .titleParamList = {club->name},
                       .content = "Club_Mail",
                       .contentParamList = {Role(player).name, "“" + words + "”"}});
}

// The daily reward for the job that the member has earned.
struct JobAward {
  // The id of the reward taken today, 0 for none. Leave doesn't touch it, so changing clubs gives
  // no second reward on the same day.
  int32_t taken = 0;
};
EVERY_DAY(JobAward& award) { award.taken = 0; }
bool HasTakenJobAward(Player& member) { return member.Get<JobAward>().taken != 0; }
ON(ClubCGMessage::CG_Show_Job_Award, JobAward& award, int32_t) {
  AnswerMember(nullptr, [&](Club&) { return GC_Show_Job_Award_Msg{.myId = award.taken}; });
}
ON(ClubCGMessage::CG_Get_Job_Award, JobAward& award, int32_t id) {
  AnswerMember(nullptr, [&](Club&) -> GC_Get_Job_Award_Msg {
    auto row = ClubJobRewardTemplateVODataCenter::GetTemplateVO(id);
    // The reward follows `rewardTitle`, not the current `title`, so a new job alone doesn't open
    // its reward. A wrong row and a second attempt get the same answer.
    if (!row || row->jobType != Role(Me()).myInfo.rewardTitle || award.taken != 0) return {.feedback = Refused::AlreadyTaken};
    for (auto& reward : row->rewards)
      if (reward) Give(reward);
    Light(ClubDot::JobAward, false);
    return {.myId = award.taken = id};
  });
}
