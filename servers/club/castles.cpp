#include "battle/duel/pvp_data_center.h"
#include "club/instance/club_battle_data_center.h"
#include "club/instance/club_battle_messages.h"
#include "core/time.h"
#include "servers/club/clubs.h"
#include "servers/gear/gains.h"
#include "servers/promises.h"
#include "servers/pve/campaign.h"
#include "servers/pvp/duel.h"
#include "servers/social/mail.h"
#include "servers/social/rankings.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/static_data_center.h"

COMES_UNASKED(GC_Club_Pvp_Rank_Msg, GC_Club_HeroHelpList_Show_Msg, GC_Club_Help_Hero_Msg, GC_Club_Help_Hero_Update_Msg,
              GC_Club_Help_Hero_Delete_Msg, GC_Club_Battle_FirstKill_Msg);
COMES_WITH(GC_Club_Level_Info_Msg, ClubBattleCGMessage::CG_Club_Enter_Battle);

using namespace ClubBattleDataCenter;

// The castles that clubs attack, with new ones every day. When the day's fights are over, members lend heroes for the next day.
// Residents (players without an account) lend theirs at once and fight an hour after the beginning. At castles where no player
// helps they fight on each hour; after 10 o'clock at all castles that are left.

namespace {
enum : int32_t { NoGold = -2, NoDiamonds = -3 };

struct CastleBoss {
  int64_t hp = 0;
  std::vector<ClubBattlePvpRankInfo> ranks;  // sorted by damage, highest first
  std::map<int64_t, int64_t> hurt;
};
struct ClubCastles {
  int64_t day = -1;
  int32_t openLevel = 1;  // the highest level that the club may fight
  int32_t fightLevel = 1, selectLevel = 1;
  bool isChosen = false;    // a player has chosen the next level
  bool areTaken = false;    // all of today's castles have been taken
  int64_t heldAgainst = 0;  // the power of the lent heroes when the club last failed at a level
  std::vector<ClubHeroHelpInfo> lent;
  std::map<int32_t, CastleBoss> bosses;
  std::map<int64_t, int64_t> fought;  // number of fights of each resident
};
struct AllCastles {
  std::map<int32_t, ClubCastles> byClub;
  GC_Club_Battle_FirstKill_Msg first;  // the club that was the first to take a level most recently
  std::set<int32_t> taken;             // levels that any club has taken
};
struct CastleFights {  // of a player
  int64_t day = -1;
  int32_t fought = 0, bought = 0, inspired = 0;
  std::vector<HeroXYInfo> posts, lineup;
};
struct KnownCastles {  // what the player's client knows
  int32_t club = 0;
  int64_t day = 0;
};

const ClubConstantTemplateVO& Rules() { return *StaticDataCenter::GetClubConstVO(); }
int64_t FightDay() { return (TimeOfRealm().Milliseconds() - Rules().closeTime) / day; }
int64_t SinceBegin() { return TimeOfRealm().Milliseconds() % day - Rules().battleTime; }
bool AreFighting() { return SinceBegin() >= 0 && TimeOfRealm().Milliseconds() % day < Rules().closeTime; }

std::vector<const ClubBattleTemplateVO*> CastlesOf(int32_t level) {
  std::vector<const ClubBattleTemplateVO*> castles;
  for (auto* row : ClubBattleTemplateVODataCenter::Rows())
    if (row->level == level) castles.push_back(&*row);
  return castles;
}
// The highest level that the club may fight. It also depends on the club's own level.
int32_t OpenLevel(const Club& club, const ClubCastles& castles) {
  int32_t open = 1;
  for (auto* row : ClubLevelTemplateVODataCenter::Rows())
    if (row->levelID <= castles.openLevel && row->openLevel <= club.lv) open = std::max(open, row->levelID);
  return open;
}
// Null: the castle doesn't belong to today's level.
Row<ClubBattleTemplateVO> CastleRow(const ClubCastles& castles, int32_t id) {
  auto row = ClubBattleTemplateVODataCenter::GetTemplateVO(id);
  return row && row->level == castles.fightLevel ? row : nullptr;
}
HeroAttributeBean BossOf(const ClubBattleTemplateVO& row) {
  constexpr int64_t whole = 10000, nobody = -1;
  HeroAttributeBean hero{.key = nobody, .heroId = row.PVPBossID, .lv = row.PVPLevelCount};
  FollowTables(hero);
  hero.hp = static_cast<int32_t>(int64_t{hero.hp} * row.PVPBossRatio / whole);
  hero.fightPower = -1;
  return hero;
}

ClubHeroHelpInfo* LentBy(ClubCastles& castles, int64_t role) {
  auto lent = std::ranges::find(castles.lent, role, &ClubHeroHelpInfo::rolekey);
  return lent == castles.lent.end() ? nullptr : &*lent;
}
int HeroesIn(const ClubCastles& castles, int32_t castle) {
  return static_cast<int>(std::ranges::count(castles.lent, castle, &ClubHeroHelpInfo::castleId));
}
// The castle that needs a hero most: one that asks for help, or else the one with the fewest heroes. Castles that have fallen are
// chosen last.
int32_t WhereNeeded(const ClubCastles& castles) {
  auto rows = CastlesOf(castles.fightLevel);
  auto hasFallen = [&](auto* row) { return castles.bosses.at(row->castleID).hp == 0; };
  if (!std::ranges::all_of(rows, hasFallen)) std::erase_if(rows, hasFallen);
  auto needs = std::ranges::find_if(rows, [&](auto* row) { return HeroesIn(castles, row->castleID) < Rules().clubFbHelpTipNum; });
  if (needs == rows.end())
    needs = std::ranges::min_element(rows, {}, [&](auto* row) { return HeroesIn(castles, row->castleID); });
  return (*needs)->castleID;
}
ClubHeroHelpInfo& Lend(ClubCastles& castles, Player& player, const HeroAttributeBean& hero, int32_t castle) {
  AskingAs as(player);
  std::erase_if(castles.lent, [&](auto& lent) { return lent.rolekey == player.id; });
  auto& lent = castles.lent.emplace_back(ClubHeroHelpInfo{.rolekey = player.id,
                                                          .roleName = Role(player).name,
                                                          .castleId = castle,
                                                          .heroDetailed = Make<HeroAttributeBean>(hero),
                                                          .heroEquipInfoList = GearOf(player, hero.key)});
  FollowTables(*lent.heroDetailed);
  return lent;
}
// The player's strongest hero, of all or of one kind.
const HeroAttributeBean* StrongestOf(Player& player, int32_t kind = 0) {
  const HeroAttributeBean* strongest = nullptr;
  for (auto& hero : player.Get<OwnedHeroes>().heroes)
    if ((kind == 0 || hero.heroId == kind) &&
        (!strongest || std::pair(hero.lv, hero.fightPower) > std::pair(strongest->lv, strongest->fightPower)))
      strongest = &hero;
  return strongest;
}

void SendPrize(const Club& club, std::span<const RewardSlot> prize, const char* words, const std::string& name,
               const std::function<bool(Player&)>& isMeant) {
  Email mail{.title = "Mail_ClubCastle_Title", .content = words, .contentParamList = {name}, .rewardDataList = Rewards(prize)};
  for (auto* member : MembersOf(club))
    if (isMeant(*member)) SendWon(*member, mail);
}
// The power of all lent heroes together.
int64_t PowerOf(const ClubCastles& castles) {
  int64_t power = 0;
  for (auto& lent : castles.lent) power += lent.heroDetailed->fightPower;
  return power;
}
// Castles without heroes don't count.
bool AreAllTaken(const ClubCastles& castles) {
  return std::ranges::all_of(castles.bosses,
                             [&](auto& boss) { return boss.second.hp == 0 || HeroesIn(castles, boss.first) == 0; });
}
// The levels, for a member who looks at them. His client sends the ticked level when he leaves, so it must know the choices of
// others.
GC_Club_Level_Info_Msg LevelsOf(const Club& club, const ClubCastles& castles) {
  return {.openLevel = OpenLevel(club, castles), .activeLevel = castles.fightLevel, .selectLevel = castles.selectLevel};
}
// A resident who leads the club chooses the next level, or returns to a lower one until the club has become stronger. He doesn't
// change a choice of his deputies.
void ChooseLevel(const Club& club, ClubCastles& castles) {
  if (castles.isChosen || !LivesHere(LeaderOf(club))) return;
  int64_t power = PowerOf(castles);
  if (!castles.areTaken) {
    castles.heldAgainst = power;
    castles.selectLevel = std::max(castles.fightLevel - 1, 1);
  } else if (power > castles.heldAgainst) {
    castles.selectLevel = OpenLevel(club, castles);
  }
}
CastleFights& FightsOf(Player& player) {
  auto& fights = player.Get<CastleFights>();
  if (fights.day != FightDay()) fights = {.day = FightDay()};
  return fights;
}
bool IsIn(ClubCastles& castles, int32_t castle, const HeroXYInfo& place) {
  auto* lent = LentBy(castles, place.key);
  return lent && lent->castleId == castle;
}
uint8_t FightsLeft(const CastleFights& fights) {
  return static_cast<uint8_t>(std::max(Rules().clubBattleNum + fights.bought - fights.fought, 0));
}

GC_Club_Enter_Battle_Msg SeenBy(Player& player, ClubCastles& castles) {
  auto& fights = FightsOf(player);
  auto* mine = LentBy(castles, player.id);
  GC_Club_Enter_Battle_Msg told;
  for (auto* row : CastlesOf(castles.fightLevel)) {
    auto& boss = castles.bosses[row->castleID];
    bool isMine = mine && mine->castleId == row->castleID, hasFallen = boss.hp == 0;
    told.clubCastleInfoList.push_back({.castleId = row->castleID,
                                       .isHelp = isMine,
                                       .challenge = FightsLeft(fights),
                                       .isCompletePve = isMine && mine->isComplete == 1,
                                       .waveId = row->PVELevelID,
                                       .isFinishPvp = hasFallen,
                                       .isCompletePvP = hasFallen,
                                       .bossId = row->PVPBossID,
                                       .clubBattleRPvpRankInfoList = boss.ranks});
    if (isMine) {
      std::erase_if(fights.lineup, [&](auto& place) { return !IsIn(castles, row->castleID, place); });
      told.clubCastleInfoList.back().heroXYInfoPveList = fights.posts;
      told.clubCastleInfoList.back().heroXYInfoPvpList = fights.lineup;
    }
  }
  return told;
}
// The members who have opened the castles. The others don't need the news.
std::vector<Player*> LookersOf(const Club& club) {
  auto lookers = MembersOf(club);
  std::erase_if(lookers, [&](auto* member) {
    auto& known = member->template Get<KnownCastles>();
    return LivesHere(*member) || known.club != club.id || known.day != FightDay();
  });
  return lookers;
}
template <class M>
void TellLookers(const Club& club, const M& message) {
  for (auto* member : LookersOf(club)) member->Send(message);
}
void TakeCastle(Club& club, ClubCastles& castles, const ClubBattleTemplateVO& row) {
  auto level = ClubLevelTemplateVODataCenter::GetTemplateVO(castles.fightLevel, true);
  auto [byPower, forWinning, forAll] = StaticDataCenter::GetOneLevelRewardData(castles.fightLevel);
  WriteLog(club, CastleTaken, {row.nameID + "_pve"});
  SendPrize(club, forWinning, "Mail_ClubCastle_Won", "$" + row.nameID + "_pve", [&](Player& member) {
    auto* lent = LentBy(castles, member.id);
    return lent && lent->castleId == row.castleID;
  });
  // A member who joins later can still take a castle, but that isn't a second victory.
  if (!AreAllTaken(castles) || std::exchange(castles.areTaken, true)) return;
  auto everybody = [](Player&) { return true; };
  auto name = "$" + std::string(level->levelName);
  Shared<AllCastles> all;
  WriteLog(club, AllCastlesTaken, {level->levelName});
  SendPrize(club, forAll, "Mail_ClubCastle_All", name, everybody);
  if (std::ranges::all_of(all->byClub,
                          [&](auto& other) { return !ClubById(other.first) || PowerOf(other.second) <= PowerOf(castles); }))
    SendPrize(club, byPower, "Mail_ClubCastle_Power", name, everybody);
  if (all->taken.insert(castles.fightLevel).second) {
    SendPrize(club, level->firstPassAward, "Mail_ClubCastle_First", name, everybody);
    all->first = {.feedback = 0, .clubName = club.name, .clubLordName = Role(*MembersOf(club).at(0)).name};
    for (auto& [id, player] : Players())
      if (!LivesHere(player)) player.Send(all->first);
  }
  if (castles.openLevel <= castles.fightLevel && ClubLevelTemplateVODataCenter::CheckHasID(castles.fightLevel + 1))
    castles.openLevel = castles.fightLevel + 1;
  ChooseLevel(club, castles);
}
// The player with heroes lent by other members. Each hero keeps what he wears.
Duelist Leading(Player& player, const std::vector<const ClubHeroHelpInfo*>& lent) {
  auto& role = Role(player);
  Duelist side{.name = role.name, .lv = role.lv, .image = role.image, .headFrame = role.headframeId};
  for (auto* one : lent) {
    auto owner = Duelist::Of(Players().at(one->rolekey), {*one->heroDetailed});
    int64_t key = one->heroDetailed->key;
    side.heroes.push_back(owner.heroes[0]);
    side.heroes.back().key = one->rolekey;  // two members may have heroes with the same key
    side.artifacts[one->rolekey] = owner.ArtifactOf(key);
    side.gems[one->rolekey] = owner.gems[key];
  }
  return side;
}
// A fight against a castle's boss.
GC_PVP_Battle_Msg Strike(Club& club, ClubCastles& castles, const ClubBattleTemplateVO& row, Player& player, const Duelist& side) {
  auto& boss = castles.bosses.at(row.castleID);
  auto guard = BossOf(row);
  int64_t whole = guard.hp;
  guard.hp = static_cast<int32_t>(boss.hp);
  auto& role = Role(player);
  auto record = Fight(side, {.name = "$" + row.nameID + "_pvp", .lv = guard.lv, .heroes = {guard}});
  int64_t hurt = std::min(HurtIn(record), boss.hp);
  boss.hp -= hurt;
  boss.hurt[player.id] += hurt;
  std::erase_if(boss.ranks, [&](auto& one) { return one.rolekey == player.id; });
  boss.ranks.push_back(
      {.rolekey = player.id, .roleName = role.name, .percentageHp = static_cast<int32_t>((boss.hp * 100 + whole - 1) / whole)});
  RankBy(
      boss.ranks, [&](auto& one) { return boss.hurt[one.rolekey]; }, &ClubBattlePvpRankInfo::rank);
  TellLookers(club, GC_Club_Pvp_Rank_Msg{.clubId = club.id, .castleId = row.castleID, .clubBattleRPvpRankInfoList = boss.ranks});
  if (boss.hp == 0) TakeCastle(club, castles, row);
  return record;
}

// The boss that a resident fights next: that of his own castle, and after 10 o'clock any that is left at a castle with heroes.
// Null: there is none.
const ClubBattleTemplateVO* NextBoss(const ClubCastles& castles, int32_t own, bool isOver) {
  auto rows = CastlesOf(castles.fightLevel);
  std::erase_if(rows, [&](auto* row) {
    return castles.bosses.at(row->castleID).hp == 0 ||
           (row->castleID != own && (!isOver || HeroesIn(castles, row->castleID) == 0));
  });
  auto his = std::ranges::find(rows, own, &ClubBattleTemplateVO::castleID);
  return his != rows.end() ? *his : rows.empty() ? nullptr : rows[0];
}
// Residents take the gates of their castles at once and then fight once an hour. If a player helps at their castle they leave the
// boss to him until the day's fights are over.
void LetResidentsFight(Club& club, ClubCastles& castles, bool isOver) {
  int64_t hours = (isOver ? Rules().closeTime - Rules().battleTime : SinceBegin()) / hour;
  if (hours < 1 || !IsOpen(club, ClubFunctions::Instance)) return;
  auto members = MembersOf(club);
  auto isHelped = [&](int32_t castle) {
    return std::ranges::any_of(members, [&](auto* one) {
      auto* his = LivesHere(*one) ? nullptr : LentBy(castles, one->id);
      return his && his->castleId == castle;
    });
  };
  for (auto* member : members) {
    auto* lent = LentBy(castles, member->id);
    if (!lent || !LivesHere(*member)) continue;
    lent->isComplete = 1;
    int64_t most = !isOver && isHelped(lent->castleId) ? 1 : hours;
    for (auto& fought = castles.fought[member->id]; fought < most; ++fought) {
      auto* boss = NextBoss(castles, lent->castleId, isOver);
      if (!boss) break;
      Strike(club, castles, *boss, *member, Leading(*member, {lent}));
    }
  }
}

// The club's castles in their present state.
ClubCastles& CastlesOf(Club& club) {
  auto& castles = Shared<AllCastles>()->byClub[club.id];
  if (castles.day != FightDay()) {
    if (castles.day >= 0) {
      LetResidentsFight(club, castles, true);
      ChooseLevel(club, castles);
    }
    castles.day = FightDay();
    castles.fightLevel = castles.selectLevel;
    castles.isChosen = castles.areTaken = false;
    castles.lent.clear();
    castles.bosses.clear();
    castles.fought.clear();
    for (auto* row : CastlesOf(castles.fightLevel)) castles.bosses[row->castleID].hp = BossOf(*row).hp;
  }
  auto members = MembersOf(club);
  std::erase_if(castles.lent,
                [&](auto& lent) { return std::ranges::none_of(members, [&](auto* one) { return one->id == lent.rolekey; }); });
  for (auto* member : members) {
    auto* lent = LentBy(castles, member->id);
    auto* hero = lent ? nullptr : StrongestOf(*member);
    // members who haven't lent a hero before the fights begin lend their strongest one
    bool comes = hero && (LivesHere(*member) || AreFighting()), isPlaced = lent && lent->castleId == 0 && AreFighting();
    if (comes) lent = &Lend(castles, *member, *hero, WhereNeeded(castles));
    if (isPlaced) lent->castleId = WhereNeeded(castles);
    // the member may have another name now
    if (lent) lent->roleName = Role(*member).name;
    if (comes || isPlaced) TellLookers(club, GC_Club_Help_Hero_Msg{.clubHeroHelpInfo = *lent});
    for (auto& [id, boss] : castles.bosses)
      for (auto& one : boss.ranks)
        if (one.rolekey == member->id) one.roleName = Role(*member).name;
  }
  if (AreFighting()) LetResidentsFight(club, castles, false);
  return castles;
}
void Tell(Club& club) {
  auto& castles = CastlesOf(club);
  Me().Get<KnownCastles>() = {club.id, castles.day};
  Reply(LevelsOf(club, castles));
  Reply(Shared<AllCastles>()->first);
  Reply(GC_Club_HeroHelpList_Show_Msg{.clubHeroHelpInfoList = castles.lent});
  Reply(SeenBy(Me(), castles));
}
void TellChange(const Club& club, const ClubHeroHelpInfo& lent) {
  TellLookers(club, GC_Club_Help_Hero_Update_Msg{.clubHeroHelpChangeList = {{lent.rolekey, lent.castleId, lent.isComplete}}});
}
}  // namespace

void TakeHeroBack(const Club& club, Player& leaver) {
  leaver.Get<KnownCastles>() = {};
  auto isHis = [&](auto& lent) { return lent.rolekey == leaver.id; };
  if (std::erase_if(Shared<AllCastles>()->byClub[club.id].lent, isHis) > 0)
    TellLookers(club, GC_Club_Help_Hero_Delete_Msg{.rolekey = leaver.id});
}
AT_LOGIN(KnownCastles& known) { known = {}; }
// Calculates the club's fights up to now, so that a returning player gets his rewards.
AT_LOGIN(Player& player, Shared<AllCastles> all) {
  auto* club = ClubOf(player);
  if (club && all->byClub.contains(club->id)) CastlesOf(*club);
}
ON(ClubBattleCGMessage::CG_Club_Enter_Battle, int32_t) {
  // Also calculates the fights of the other clubs, to find out which was first and which has the strongest heroes.
  for (auto& other : Shared<Clubs>()->all)
    if (!MembersOf(other).empty()) CastlesOf(other);
  if (auto* club = ClubOf(Me())) return Tell(*club);
  Reply(GC_Club_Enter_Battle_Msg{.feedback = NotAMember});
}
ON(ClubBattleCGMessage::CG_Club_Battle_Status, int32_t) {
  AnswerMember(nullptr, [](Club&) {
    return GC_Club_Battle_Status_Msg{.status = AreFighting() ? CLUB_BATTLE_STATUS_FIGHTING : CLUB_BATTLE_STATUS_PREPARE};
  });
}
ON(ClubBattleCGMessage::CG_Club_Level_Info, int32_t, int32_t level) {
  AnswerMember(&JobTemplateVO::chooseCopy, [&](Club& club) -> GC_Club_Level_Info_Msg {
    auto& castles = CastlesOf(club);
    // The client also sends this when a member has only looked at the levels.
    if (level == castles.selectLevel) return LevelsOf(club, castles);
    if (!AreFighting()) return {.feedback = FightIsOver};
    if (level > OpenLevel(club, castles) || !ClubLevelTemplateVODataCenter::CheckHasID(level)) return {.feedback = NotNow};
    castles.isChosen = true;
    castles.selectLevel = level;
    return LevelsOf(club, castles);
  });
}
ON(ClubBattleCGMessage::CG_Club_Battle_Rank, int32_t) {
  AnswerMember(nullptr, [](Club&) {
    GC_Club_Battle_Rank_Msg told;
    for (auto& club : Shared<Clubs>()->all) {
      auto members = MembersOf(club);
      if (members.empty()) continue;
      told.clubBattleRankInfoList.push_back({.clubId = club.id,
                                             .clubName = club.name,
                                             .clubLordName = Role(*members[0]).name,
                                             .clubPeopleNum = static_cast<int32_t>(members.size()),
                                             .level = club.lv,
                                             .progress = OpenLevel(club, CastlesOf(club))});
    }
    auto farAndStrong = [](auto& one) { return std::pair(one.progress, PowerOf(Shared<AllCastles>()->byClub[one.clubId])); };
    RankBy(told.clubBattleRankInfoList, farAndStrong, &ClubBattleRankInfo::rank);
    return told;
  });
}

// Lending heroes.
ON(ClubBattleCGMessage::CG_Club_Help_Hero, int32_t, int32_t heroId, int32_t castle) {
  auto* club = ClubOf(Me());
  auto* hero = heroId > 0 ? StrongestOf(Me(), heroId) : nullptr;
  if (!club || !hero) return Reply(GC_Club_Help_Hero_Msg{.feedback = club ? NotNow : NotAMember});
  auto& castles = CastlesOf(*club);
  if (AreFighting() || !CastleRow(castles, castle))  // the client still shows yesterday's castles
    return Reply(GC_Club_Help_Hero_Msg{.feedback = NotNow});
  if (!Pay({ItemKinds::Silver, 0, ClubLevelTemplateVODataCenter::GetTemplateVO(castles.fightLevel, true)->helpCost}))
    return Reply(GC_Club_Help_Hero_Msg{.feedback = NoGold});
  TellMembers(*club, GC_Club_Help_Hero_Msg{.clubHeroHelpInfo = Lend(castles, Me(), *hero, castle)});
}
static void Place(int64_t role, int32_t castle) {
  AnswerMember(&JobTemplateVO::changeHero, [&](Club& club) -> GC_Club_Help_Hero_Update_Msg {
    auto& castles = CastlesOf(club);
    auto* lent = LentBy(castles, role);
    if (!lent || AreFighting() || (castle != 0 && !CastleRow(castles, castle)))  // the leader's client shows an old state
      return {.feedback = lent ? NotNow : HasGone};
    lent->castleId = castle;
    TellChange(club, *lent);
    return {};
  });
}
ON(ClubBattleCGMessage::CG_Club_Help_Hero_Up, int32_t, int64_t role, int32_t castle) { Place(role, castle); }
ON(ClubBattleCGMessage::CG_Club_Help_Hero_Down, int32_t, int64_t role, int32_t) { Place(role, 0); }
ON(ClubBattleCGMessage::CG_Club_Get_Help_Hero, int32_t, int64_t role) {
  AnswerMember(nullptr, [&](Club& club) -> GC_Club_Help_Hero_Msg {
    auto* lent = LentBy(CastlesOf(club), role);
    return lent ? GC_Club_Help_Hero_Msg{.clubHeroHelpInfo = *lent} : GC_Club_Help_Hero_Msg{.feedback = NotNow};
  });
}

// The gate of a castle. The client plays this fight.
ON(ClubBattleCGMessage::CG_Club_Battle_Pve_HeroIn, int32_t, int32_t castle, std::vector<HeroXYInfo> posts) {
  FightsOf(Me()).posts = posts;
  Reply(GC_Club_Battle_HeroIn_Msg{.castleId = castle, .clubWaveType = CLUB_BATTLE_TYPE_PVE});
}
static bool JudgeGate(const BattleNormalSetVO& wave, int32_t stars) {
  if (wave.isXtreme != BattleXtreme::CLUB) return false;
  auto* club = ClubOf(Me());
  auto* castles = club && AreFighting() ? &CastlesOf(*club) : nullptr;
  auto* lent = castles ? LentBy(*castles, Me().id) : nullptr;
  // The player has been dismissed from the club, or the castles have changed during his fight. The fight still gets its end.
  if (!lent || CastleRow(*castles, lent->castleId)->PVELevelID != wave.waveID) {
    Reply(GC_War_End_Msg{.waveId = wave.waveID});
    return true;
  }
  auto& fights = FightsOf(Me());
  if (FightsLeft(fights) < 1) throw std::runtime_error("the player has no fights left at the castles");
  ++fights.fought;
  if (stars > 0) {
    lent->isComplete = 1;
    TellChange(*club, *lent);
  }
  Reply(GC_War_End_Msg{.win = stars > 0, .waveId = wave.waveID, .num = 1, .star = stars});
  return true;
}
AT_START { otherFights.push_back(JudgeGate); }

// The boss of a castle. This function tells why the player can't fight: others have beaten the boss, or the time is over. He may
// not know it yet. 0: he can fight.
static int32_t WhyTooLate(Club& club) {
  auto& castles = CastlesOf(club);
  auto* mine = LentBy(castles, Me().id);
  bool hasFallen = mine && mine->castleId != 0 && castles.bosses.at(mine->castleId).hp == 0;
  return !AreFighting() ? FightIsOver : hasFallen ? HasFallen : 0;
}
ON(ClubBattleCGMessage::CG_Club_BuyChallenge_Info, int32_t, int32_t castle) {
  AnswerMember(nullptr, [&](Club& club) -> GC_Club_BuyChallenge_Info_Msg {
    if (int32_t why = WhyTooLate(club)) return {.feedback = why};
    if (!Pay({ItemKinds::Diamond, 0, Rules().clubBattleCost})) return {.feedback = NoDiamonds};
    auto& fights = FightsOf(Me());
    ++fights.bought;
    return {.castleId = castle, .challenge = FightsLeft(fights)};
  });
}
ON(ClubBattleCGMessage::CG_Club_Battle_Inspire, int32_t) {
  AnswerMember(nullptr, [](Club& club) -> GC_Club_Battle_Inspire_Msg {
    if (int32_t why = WhyTooLate(club)) return {.feedback = why};
    auto& fights = FightsOf(Me());
    auto next = ClubInspirePVPTemplateVODataCenter::GetTemplateVO(fights.inspired + 1);
    auto vip = StaticDataCenter::GetVipPrivilegeTemplateVOByVipLv(Role(Me()).vipLv);
    if (!next || !vip || fights.inspired >= vip->clubInspire || !Pay({ItemKinds::Diamond, 0, next->cost}))
      return {.feedback = NoDiamonds};
    return {.clubHeroInspireInfo = {.rolekey = Me().id, .inspireCount = ++fights.inspired}};
  });
}
ON(ClubBattleCGMessage::CG_Club_Battle_Show_Inspire, int32_t, int32_t) {
  AnswerMember(nullptr, [](Club& club) {
    GC_Club_Battle_InspireList_Msg told;
    for (auto* member : MembersOf(club))
      if (int32_t count = FightsOf(*member).inspired; count > 0 || member == &Me())
        told.clubHeroInspireInfoList.push_back({.rolekey = member->id, .inspireCount = count});
    return told;
  });
}
ON(ClubBattleCGMessage::CG_Club_Battle_Pvp_HeroIn, int32_t, int32_t castle, std::vector<HeroXYInfo> lineup) {
  AnswerMember(nullptr, [&](Club& club) -> GC_Club_Battle_HeroIn_Msg {
    constexpr size_t most = 8;
    auto& castles = CastlesOf(club);
    if (!AreFighting()) return {.feedback = FightIsOver};  // the heroes stand at other castles by now
    if (!std::ranges::all_of(lineup, [&](auto& place) { return IsIn(castles, castle, place); })) return {.feedback = HasGone};
    if (lineup.empty() || lineup.size() > most) return {.feedback = NotNow};
    FightsOf(Me()).lineup = lineup;
    return {.castleId = castle, .clubWaveType = CLUB_BATTLE_TYPE_PVP};
  });
}
ON(ClubBattleCGMessage::CG_Club_Battle_Challenge, int32_t, int32_t castle, int32_t) {
  auto* club = ClubOf(Me());
  if (int32_t why = club ? WhyTooLate(*club) : NotAMember) return Reply(GC_Club_Battle_Challenge_Msg{.feedback = why});
  auto& castles = CastlesOf(*club);
  auto* mine = LentBy(castles, Me().id);
  auto& fights = FightsOf(Me());
  // The client still shows yesterday's castles.
  if (!mine || mine->castleId != castle || mine->isComplete != 1 || FightsLeft(fights) < 1)
    return Reply(GC_Club_Battle_Challenge_Msg{.feedback = NotNow});
  std::vector<const ClubHeroHelpInfo*> heroes;
  for (auto& place : fights.lineup)
    if (IsIn(castles, castle, place)) heroes.push_back(LentBy(castles, place.key));
  // All members with a hero here have left the club.
  if (heroes.empty()) return Reply(GC_Club_Battle_Challenge_Msg{.feedback = HasGone});
  ++fights.fought;
  auto side = Leading(Me(), heroes);
  if (auto inspired = ClubInspirePVPTemplateVODataCenter::GetTemplateVO(fights.inspired))
    side.Raise(EmHeroAttributes::Attack, inspired->attribute);
  auto record = Strike(*club, castles, *CastleRow(castles, castle), Me(), side);
  constexpr int32_t won = 37;
  Reply(GC_Club_Battle_Challenge_Msg{.castleId = castle, .clubWaveType = CLUB_BATTLE_TYPE_PVP});
  ShowDuel(record, won);
}
