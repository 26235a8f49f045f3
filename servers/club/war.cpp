/*
 * Runs a knockout war between up to eight clubs, in rounds of preparing, fighting and accounting,
 * and answers the clients' requests about it. One shared ClubWars holds the state. Nothing here
 * runs on a timer: handlers call GoOn, which makes up for the time since the last call. NextStage
 * moves from stage to stage; Prepare pairs clubs and hands out cities, Settle decides the
 * pairings, and the winners are paired again. Attacks by players and residents both go through
 * Attack, whose fight log also serves to count them. Tell sends a player the present state.
 */
#include "club/war/club_war.h"

#include "core/text.h"
#include "servers/club/clubs.h"
#include "servers/player/vip.h"
#include "servers/promises.h"
#include "servers/pvp/adornments.h"
#include "servers/pvp/duel.h"
#include "servers/social/mail.h"
#include "staticdata/battle/heroes.h"
#include "staticdata/static_data_center.h"
#include "staticdata/world/club_battles.h"

// Tell sends this message also where no request has asked for it: at the login, on joining a club,
// and to both clubs after an attack.
COMES_UNASKED(GC_Show_Club_Fight_Info_Msg);

using ClubWarDataCenter::MAX_MEMBER, ClubWarDataCenter::MAX_STAR;
using enum EmClubWarRoundStatus;

// The club wars, one after another. Residents attack too while the fighting lasts.

namespace {
// A round takes 5 + 20 + 5 = 30 minutes. The rest follows the accounting of the last round, so a
// war of three rounds begins again after 110 minutes.
constexpr int64_t preparing = 5 * minute, fighting = 20 * minute, accounting = 5 * minute, rest = 20 * minute;

struct City {
  int32_t defender = 0;
  std::vector<HeroAttributeBean> registered;  // the heroes that defend the city; empty: the present line-up of their owner
  // Stars lost to attackers, from 0 to MAX_STAR. At MAX_STAR the city has fallen and can't be
  // attacked any more.
  int32_t star = 0;
  std::vector<HeroAttributeBean> Heroes() const { return registered.empty() ? LineUpOf(Players().at(defender)) : registered; }
};
struct Side {  // a club in a pairing
  int32_t club = 0;
  // Copies taken by Enlist, so a club that is dissolved during the war can still be shown.
  std::string name, flag;
  std::vector<City> cities;
  int32_t star = 0;  // stars taken from the other club
};
struct Pairing {
  int32_t round = 0, group = 0;
  Side first, second;  // the second side may be empty
  // Stays 0 until Settle has decided the round.
  int32_t winner = 0;
  // Also the only count of attacks made: AttacksOf counts the entries, so lost attacks must be
  // entered too, and removing an entry would give an attack back.
  std::vector<FightInfo> fights;
  std::map<int32_t, int32_t> killsBy;  // by player
  // An empty second side has the club 0. Without the check for `club > 0`, a player without a club
  // would be found in that pairing.
  bool Has(int32_t club) const { return club > 0 && (first.club == club || second.club == club); }
};
struct ClubWars {
  int32_t round = 0;  // 0: no war has begun
  EmClubWarRoundStatus stage = Accounting;
  // The rest after a war has the stage Accounting as well; only this flag tells it from the
  // accounting of a round.
  bool isOver = true;
  // The initial 0 lies far in the past, so the first GoOn starts a war at once.
  int64_t stageEnds = 0;
  std::string champion;           // of the last war
  std::vector<Pairing> pairings;  // of all rounds so far
};

int32_t AttacksEach() { return StaticDataCenter::GetConstVO()->club.clubWarChallengeNum; }
// The pointers lead into `wars.pairings` and become invalid as soon as Pair adds to it or the list
// is cleared.
std::vector<Pairing*> OfThisRound(ClubWars& wars) {
  std::vector<Pairing*> pairings;
  for (auto& pairing : wars.pairings)
    if (pairing.round == wars.round) pairings.push_back(&pairing);
  return pairings;
}

Pairing* PairingOf(ClubWars& wars, int32_t club) {
  for (auto* pairing : OfThisRound(wars))
    if (pairing->Has(club)) return pairing;
  return nullptr;
}
// The sides of a pairing: the given club's own first.
std::pair<Side*, Side*> SidesFor(Pairing& pairing, int32_t club) {
  // A club on neither side normally gets the first side as its own, and Tell relies on that for
  // spectators. Whoever needs a real member of the pairing must look it up with PairingOf first.
  return pairing.second.club == club ? std::pair(&pairing.second, &pairing.first) : std::pair(&pairing.first, &pairing.second);
}
Side* SideOf(ClubWars& wars, int32_t club) {
  auto* pairing = PairingOf(wars, club);
  return pairing ? SidesFor(*pairing, club).first : nullptr;
}

// Creates the club's cities, one for each member.
void Enlist(Side& side) {
  auto* club = ClubById(side.club);
  // A dissolved club keeps the name, flag and cities it had.
  if (!club) return;
  side.name = club->name;
  side.flag = club->flag;
  // The list is rebuilt in the order of the members: those who have left lose their city, new ones
  // get one, and the others keep theirs with its registered heroes. This is only done up to the
  // beginning of the fighting; after that the cities stay fixed.
  auto before = std::exchange(side.cities, {});
  for (auto* member : MembersOf(*club)) {
    auto city = std::ranges::find(before, member->id, &City::defender);
    side.cities.push_back(city == before.end() ? City{.defender = member->id} : *city);
    // Members beyond this limit have no city, and so can neither attack nor be attacked.
    if (side.cities.size() == MAX_MEMBER) break;
  }
}
void Pair(ClubWars& wars, const std::vector<int32_t>& clubs) {
  // Neighbours in the list fight each other, and groups count from 1. With five clubs, i = 0, 2, 4
  // gives the groups 1, 2, 3, and the fifth club gets an empty opponent. As winners are passed on
  // in this order, those of groups 1 and 2 meet next.
  for (size_t i = 0; i < clubs.size(); i += 2)
    wars.pairings.push_back({.round = wars.round,
                             .group = static_cast<int32_t>(i) / 2 + 1,
                             .first = {.club = clubs[i]},
                             .second = {.club = i + 1 < clubs.size() ? clubs[i + 1] : 0}});
}
// While the first round is being prepared, free places go to the best clubs that aren't taking part.
void Prepare(ClubWars& wars) {
  if (wars.round == 1) {
    // Eight clubs need three rounds (8, 4, 2, 1). GoOn's `longest` counts on that, so it has to
    // grow with this number.
    constexpr size_t most = 8;
    // `known` holds the clubs as they are paired now, `clubs` those that should be. Clubs already
    // paired enter first, so a better club that appears later can't push them out; they only drop
    // out when dissolved or without members.
    std::vector<int32_t> clubs, known;
    auto enter = [&](const Club* club) {
      if (club && clubs.size() < most && !std::ranges::count(clubs, club->id) && !MembersOf(*club).empty())
        clubs.push_back(club->id);
    };
    for (auto& pairing : wars.pairings)
      for (int32_t club : {pairing.first.club, pairing.second.club}) {
        if (club > 0) known.push_back(club);
        enter(ClubById(club));
      }
    for (auto* club : Ranking()) enter(club);
    std::ranges::sort(clubs);  // the oldest clubs fight each other
    // Both lists are in ascending order if nothing has changed, because pairs are made from the
    // sorted list. Then the pairings stay untouched, and repeated calls do no harm.
    if (clubs != known) {
      auto before = std::exchange(wars.pairings, {});
      Pair(wars, clubs);
      // Must come before Enlist below, which looks for registered heroes in the cities that a side
      // already has.
      for (auto& old : before)  // keeps line-ups that are already registered
        for (auto* side : {&old.first, &old.second})
          if (auto* now = SideOf(wars, side->club)) now->cities = side->cities;
    }
  }
  for (auto* pairing : OfThisRound(wars)) {
    Enlist(pairing->first);
    Enlist(pairing->second);
  }
}

// Accepts a null side, so the result of SideOf can be passed on unchecked. The pointer is valid
// until Enlist rebuilds the cities.
City* CityOf(Side* side, int64_t defender) {
  if (!side) return nullptr;
  auto city = std::ranges::find(side->cities, defender, &City::defender);
  return city == side->cities.end() ? nullptr : &*city;
}

// An attack on a city. A victory takes one star, or more if only few of the attacker's heroes have died.
GC_PVP_Battle_Msg Attack(Pairing& pairing, Player& attacker, City& city, int32_t most = MAX_STAR) {
  auto& defender = Players().at(city.defender);
  auto& mine = Role(attacker);
  auto& his = Role(defender);
  auto self = Duelist::Of(attacker), other = Duelist::Of(defender, city.Heroes());
  auto record = Fight(self, other);
  int32_t fallen = 0, killed = 0;
  // Each bout that the attacker doesn't win counts as one of his heroes fallen, each one he wins
  // as a kill.
  for (auto& bout : record.battleInfoList) ++(bout.win == PVPBattleInfo::BATTLE_WIN ? killed : fallen);
  // With five heroes, a victory without losses brings 3 stars, with one or two fallen 2 (2 * 2 <=
  // 5), and with three or more 1 (3 * 2 > 5). A defeat brings none.
  int32_t taken = record.iswin != 1 ? 0 : fallen == 0 ? 3 : fallen * 2 <= std::ssize(self.heroes) ? 2 : 1;
  // A city never loses more than it has left: if it lacks one star to MAX_STAR, even a perfect
  // victory takes only one. `most` is the tighter limit for residents.
  taken = std::min({taken, MAX_STAR - city.star, most});
  city.star += taken;
  // The attacker must have a city in this pairing. If he has none on the first side, the second is
  // taken without a check.
  auto& side = CityOf(&pairing.first, attacker.id) ? pairing.first : pairing.second;
  side.star += taken;
  // Adds up over all rounds of a war, unlike the stars of sides and cities, which start at 0 in
  // each new pairing.
  attacker.Get<ClubDeeds>().stars = static_cast<uint8_t>(attacker.Get<ClubDeeds>().stars + taken);
  if (killed > 0) pairing.killsBy[attacker.id] += killed;
  pairing.fights.push_back({.cludId = side.club,
                            .uid = attacker.id,
                            .name = mine.name,
                            .lv = mine.lv,
                            .vipLv = static_cast<uint8_t>(SeenVip(mine)),
                            .fightPower = self.Power(),
                            .uuid = defender.id,
                            .uName = his.name,
                            .uVipLv = static_cast<uint8_t>(SeenVip(his)),
                            .uLv = his.lv,
                            .UFightPower = other.Power(),
                            .star = static_cast<uint8_t>(taken),
                            .result = record.iswin == 1,
                            .time = Now(),
                            .reportId = Shared<ClubWarDuels>()->Keep(record)});
  return record;
}
int32_t AttacksOf(const Pairing& pairing, int32_t player) {
  return static_cast<int32_t>(std::ranges::count(pairing.fights, player, &FightInfo::uid));
}
// The number of stars that this side can lose.
int32_t StarsOf(const Side& side) { return MAX_STAR * static_cast<int32_t>(side.cities.size()); }
// Residents spread their attacks over the time of the fighting. In clubs with players they wait until these have had their
// choice. They don't take more stars than their own club can lose, otherwise a smaller club could never beat a larger one.
void LetResidentsAttack(Pairing& pairing, double passed) {
  // `passed` is the part of the fighting that is over, from 0 to 1. The function makes up the
  // attacks due by then, less those already logged, so it can be called as often or as rarely as
  // requests come.
  constexpr double waits = 0.75;
  for (auto [side, other] : {std::pair(&pairing.first, &pairing.second), std::pair(&pairing.second, &pairing.first)}) {
    auto livesHere = [](auto& city) { return LivesHere(Players().at(city.defender)); };
    // One player's city is enough to make the whole side's residents wait until minute 15 of 20.
    // Against an empty side there is nothing to attack.
    if (other->cities.empty() || (passed < waits && !std::ranges::all_of(side->cities, livesHere))) continue;
    double turn = 0;  // so that they don't all attack at once
    for (auto& attacker : side->cities) {
      // With 2 attacks each and four cities, `turn` is 0, 0.2, 0.4 and 0.6. At 0.75 this gives
      // 1.5, 1.7, 1.9 and 2.1, so only the fourth is due a second attack. As `turn` stays below 1,
      // everyone ends at exactly AttacksEach() when `passed` is 1.
      auto due = static_cast<int32_t>(passed * AttacksEach() + turn);
      turn += 1. / static_cast<double>(side->cities.size() + 1);
      if (!livesHere(attacker)) continue;
      // `made` also rises when no attack takes place, so the loop ends even if no target is left.
      for (int32_t made = AttacksOf(pairing, attacker.defender); made < due; ++made) {
        // The city that has lost the fewest stars comes first. If even this one has fallen, all
        // have.
        auto city = std::ranges::min_element(other->cities, {}, &City::star);
        int32_t most = StarsOf(*side) - side->star;
        if (city->star < MAX_STAR && most > 0) Attack(pairing, Players().at(attacker.defender), *city, most);
      }
    }
  }
}

// Rewards the winner. Each member gets a share; boxes for members with stars go to the warehouse.
void Reward(const Pairing& pairing) {
  auto row = ClubWarRewardTemplateVODataCenter::First([&](auto& one) { return one.roundsID == pairing.round; });
  bool isFirst = pairing.winner == pairing.first.club;
  auto &side = isFirst ? pairing.first : pairing.second, &other = isFirst ? pairing.second : pairing.first;
  auto* club = ClubById(side.club);
  // A club that advanced against an empty side gets neither a reward nor an entry in the log.
  if (!row || !club || other.club == 0) return;
  WriteLog(*club, WonRound, {std::to_string(pairing.round), other.name});
  Email mail{.title = "Mail_ClubWar_Title", .content = "Mail_ClubWar", .contentParamList = {std::to_string(pairing.round)}};
  for (auto& reward : row->rewards)
    if (reward.kind == ItemKinds::GoodieBag)
      Store(*club, std::array{reward});
    else if (reward)
      mail.rewardDataList.push_back({reward.kind, reward.id, reward.count});
  // The cities decide who gets mail, so somebody who joined after the preparation gets none.
  for (auto& city : side.cities)
    if (auto& member = Players().at(city.defender); !LivesHere(member)) SendWon(member, mail);
}
// The club with more stars wins. With equal stars the club wins that has left its opponent fewer. A club that was dissolved can't
// win.
int32_t WinnerOf(const Pairing& pairing) {
  auto &first = pairing.first, &second = pairing.second;
  // Pairs compare the stars first, then the size of the opponent. If both took 6 stars and the
  // first club has 3 cities, the second 4, the second club wins, since the first has fewer stars
  // left. If the sizes are equal too, the first club wins.
  bool isSecond = std::pair(second.star, -StarsOf(first)) > std::pair(first.star, -StarsOf(second));
  if (!ClubById((isSecond ? second : first).club)) isSecond = !isSecond;
  return (isSecond ? second : first).club;
}
void Settle(ClubWars& wars) {
  for (auto* pairing : OfThisRound(wars)) {
    // Makes up all attacks still due, even if no request came during the fighting. It must precede
    // WinnerOf, which counts the stars, and Reward needs the winner.
    LetResidentsAttack(*pairing, 1);
    pairing->winner = WinnerOf(*pairing);
    Reward(*pairing);
  }
}
void Begin(ClubWars& wars, EmClubWarRoundStatus stage, int64_t lasts) {
  wars.stage = stage;
  // Counts from the planned end of the last stage, not from the present time. So a late call
  // doesn't shift the schedule, and GoOn can go through several stages in one call.
  wars.stageEnds += lasts;
}
void NextStage(ClubWars& wars) {
  if (wars.isOver) {
    wars.isOver = false;
    wars.round = 1;
    // The old pairings are kept until now so that clients can see the results during the rest.
    // Prepare fills the empty list.
    wars.pairings.clear();
    for (auto& [id, player] : Players()) {
      auto& stars = player.Get<ClubDeeds>().stars;
      if (stars > 0) GiveShare(player, true);
      stars = 0;
    }
    return Begin(wars, Preparing, preparing);
  }
  if (wars.stage == Preparing) {
    // The last chance for changes before the cities are fixed. It is also needed if no request
    // came during the preparation, because then nothing has been paired yet.
    Prepare(wars);
    return Begin(wars, Fighting, fighting);
  }
  if (wars.stage == Fighting) {
    Settle(wars);
    return Begin(wars, Accounting, accounting);
  }
  std::vector<int32_t> winners;
  // Clubs dissolved since the settlement drop out here, which may leave no winner at all.
  for (auto* pairing : OfThisRound(wars))
    if (ClubById(pairing->winner)) winners.push_back(pairing->winner);
  if (winners.size() <= 1) {
    wars.isOver = true;
    if (auto* champion = winners.empty() ? nullptr : ClubById(winners[0])) {
      wars.champion = champion->name;
      WriteLog(*champion, IsChampion, {});
    }
    return Begin(wars, Accounting, rest);
  }
  // Comes after collecting the winners, which needs the old round, and before Pair, which marks
  // the new pairings with it.
  ++wars.round;
  Pair(wars, winners);
  Begin(wars, Preparing, preparing);
}
// Brings the war up to the present time. A war that has begun is finished. Wars during which nobody was online are skipped.
void GoOn(ClubWars& wars) {
  constexpr int64_t longest = 3 * (preparing + fighting + accounting);
  int64_t now = Now();
  while (wars.stageEnds <= now) {
    // A war lasts at most 90 minutes. If the rest ended longer ago than that, the clock jumps to
    // now and a new war starts with its full preparation; otherwise the missed war is played
    // through stage by stage.
    if (wars.isOver && now - wars.stageEnds > longest) wars.stageEnds = now;
    NextStage(wars);
  }
  if (wars.isOver) return;
  if (wars.stage == Preparing) Prepare(wars);
  // With 5 of the 20 minutes left, 1 - 5 / 20 = 0.75 has passed, just when the waiting residents
  // begin.
  if (wars.stage == Fighting)
    for (auto* pairing : OfThisRound(wars))
      LetResidentsAttack(*pairing, 1 - static_cast<double>(wars.stageEnds - now) / fighting);
}

int32_t MyClub() { return Role(Me()).clubId; }

// The pairing that the player sees: his own club's, or any other if his club doesn't fight.
Pairing* SeenPairing(ClubWars& wars) {
  auto* own = PairingOf(wars, MyClub());
  auto all = OfThisRound(wars);
  // Null only if this round has no pairings at all.
  return own || all.empty() ? own : all[0];
}
void Tell(ClubWars& wars) {
  auto* pairing = SeenPairing(wars);
  GC_Show_Club_Fight_Info_Msg told{.round = wars.round,
                                   .time = wars.stageEnds - Now(),
                                   .clubFightStatus = wars.isOver ? EmClubWarStatus::Finished : EmClubWarStatus::Opened,
                                   .roundStatus = wars.stage};
  if (!pairing) return Reply(told);
  told.clubId = pairing->winner;
  told.battleNum = static_cast<uint8_t>(AttacksOf(*pairing, Me().id));
  auto [own, other] = SidesFor(*pairing, MyClub());
  if (auto* city = CityOf(own, Me().id)) told.isEmbattle = !city->registered.empty();
  for (auto* side : {own, other}) {
    // Null for a dissolved club, which is still shown with its stored name and flag, but with
    // level 0.
    auto* club = ClubById(side->club);
    if (side->club == 0) continue;
    told.groupClubInfo.push_back(
        {.clubId = side->club,
         .clubName = side->name,
         .clubFlag = side->flag,
         .lv = club ? club->lv : 0,
         .fightNum = static_cast<int32_t>(std::ranges::count(pairing->fights, side->club, &FightInfo::cludId)),
         .memberNum = static_cast<int32_t>(side->cities.size()),
         .star = static_cast<uint8_t>(side->star)});
  }
  for (auto& [player, kills] : pairing->killsBy) told.killHeroCount.push_back({Role(Players().at(player)).name, kills});
  Reply(told);
}
MatchInfo MatchOf(const Pairing& pairing) {
  return {.round = static_cast<uint8_t>(pairing.round),
          .groupId = static_cast<uint8_t>(pairing.group),
          .clubId1 = pairing.first.club,
          .clubName1 = pairing.first.name,
          .clubFlag1 = pairing.first.flag,
          .star1 = pairing.first.star,
          .clubId2 = pairing.second.club,
          .clubName2 = pairing.second.name,
          .clubFlag2 = pairing.second.flag,
          .winClubId = pairing.winner,
          .star2 = pairing.second.star};
}
// For a city without registered heroes this is the power of the present line-up, so it can change
// during the fighting.
int64_t PowerOf(const City& city) {
  int64_t power = 0;
  for (auto& hero : city.Heroes()) power += hero.fightPower;
  return power;
}
void TellCities(const Side& side) {
  GC_Club_Fight_Member_Info_Msg told;
  for (auto& city : side.cities) {
    auto& role = Role(Players().at(city.defender));
    told.ClubMemberInfo.push_back({.clubId = side.club,
                                   .Uid = city.defender,
                                   .vipLv = static_cast<uint8_t>(SeenVip(role)),
                                   .lv = role.lv,
                                   .Name = role.name,
                                   .position = static_cast<uint8_t>(told.ClubMemberInfo.size() + 1),
                                   .star = static_cast<uint8_t>(city.star),
                                   .Battle = PowerOf(city)});
    Adorn(told.ClubMemberInfo.back(), city.defender);
  }
  Reply(told);
}
// Sends an attack to all members of both clubs, also to those without a city.
void TellFighters(ClubWars& wars, const Pairing& pairing) {
  for (auto* side : {&pairing.first, &pairing.second})
    if (auto* club = ClubById(side->club))
      for (auto* member : MembersOf(*club))
        if (!LivesHere(*member)) {
          // Tell reads Me() and replies to him, so each member has to be the one asking while his
          // message is made.
          AskingAs as(*member);
          Tell(wars);
        }
}
std::vector<ClubFightCityHeroInfo> HeroesOf(const City& city) {
  std::vector<ClubFightCityHeroInfo> heroes;
  for (auto& hero : city.Heroes())
    heroes.push_back({.heroId = hero.heroId,
                      .lv = hero.lv,
                      .star = HeroTemplateVODataCenter::GetTemplateVO(hero.heroId, true)->star,
                      .stepLv = hero.stepLv,
                      .status = static_cast<uint8_t>(city.star >= MAX_STAR ? ClubFightCityHeroInfo::Down : 0),
                      .pvpIndex = static_cast<int32_t>(heroes.size()) + 1});
  return heroes;
}
struct WarNews {
  int32_t club = 0;  // the club whose war the client knows
};
int32_t PetAsSeen(int64_t player) {  // with the coat that it wears
  auto pet = AdornmentsOf(player).pet;
  return pet.dressId != 0 ? pet.dressId : pet.petId;
}
}  // namespace

// Sends the war to members at the login, and to new members when they join.
AT_LOGIN(WarNews& known, Shared<ClubWars> wars) {
  known.club = MyClub();
  if (known.club == 0) return;
  GoOn(*wars);
  Tell(*wars);
}
CHANGED(RoleInfoBean& role, WarNews& known, Shared<ClubWars> wars) {
  // Other changes of the role end up here too; only a different club matters. A club of 0 is
  // remembered as well, so that somebody who returns to his old club gets the war again.
  if (known.club == role.clubId) return;
  known.club = role.clubId;
  if (known.club == 0) return;
  GoOn(*wars);
  Tell(*wars);
}
ON(ClubfightCGMessage::CG_Club_Fight_Member_Info, Shared<ClubWars> wars, int32_t, int32_t club) {
  GoOn(*wars);
  // Null if the club isn't fighting in the present round, for example because it has lost the last
  // one.
  auto* side = SideOf(*wars, club);
  Tell(*wars);
  side ? TellCities(*side) : Reply(GC_Club_Fight_Member_Info_Msg());  // the client still shows the last round
}
ON(ClubfightCGMessage::CG_Club_Fight_City_Info, Shared<ClubWars> wars, int32_t, int32_t club, int64_t uid) {
  auto* city = CityOf(SideOf(*wars, club), uid);
  if (!city) {  // the client still shows the last round
    Tell(*wars);
    return Reply(GC_Club_Fight_City_Info_Msg{.feedback = FightIsOver});
  }
  GC_Club_Fight_City_Info_Msg told{.uid = uid, .petId = PetAsSeen(uid), .heroInfo = HeroesOf(*city)};
  // The attacks on this city, not those of its owner. The pairing can't be null here, as the city
  // was found through it.
  for (auto& fight : PairingOf(*wars, club)->fights)
    if (fight.uuid == uid) told.fightInfo.push_back(fight);
  Reply(told);
}
ON(ClubfightCGMessage::CG_Club_Fight_Info, Shared<ClubWars> wars, int32_t club) {
  GoOn(*wars);
  auto* pairing = PairingOf(*wars, club);
  if (!pairing) {  // the round has just ended
    Tell(*wars);
    return Reply(GC_Club_Fight_Info_Msg{.feedback = FightIsOver});
  }
  Reply(GC_Club_Fight_Info_Msg{.matchInfos = MatchOf(*pairing), .fightInfo = pairing->fights});
}
ON(ClubfightCGMessage::CG_Club_Fight_Member_Detail_Info, Shared<ClubWars> wars, int32_t, int32_t club) {
  GC_Club_Fight_Member_Detail_Info_Msg told;
  if (auto* side = SideOf(*wars, club))
    for (auto& city : side->cities) {
      auto& role = Role(Players().at(city.defender));
      told.ClubMemberInfo.push_back({.Uid = city.defender,
                                     .cludId = club,
                                     .vipLv = static_cast<uint8_t>(SeenVip(role)),
                                     .lv = role.lv,
                                     .Name = role.name,
                                     .position = static_cast<uint8_t>(told.ClubMemberInfo.size() + 1),
                                     .star = static_cast<uint8_t>(city.star),
                                     .Battle = PowerOf(city),
                                     .petId = PetAsSeen(city.defender),
                                     .heroList = HeroesOf(city)});
      Adorn(told.ClubMemberInfo.back(), city.defender);
    }
  Reply(told);
}
ON(ClubfightCGMessage::CG_Club_Fight_Match_Info, Shared<ClubWars> wars) {
  GoOn(*wars);
  GC_Club_Fight_Match_Info_Msg told{.clubName = wars->champion};
  // Pairings of earlier rounds are included, so the client gets the whole tree of the war.
  for (auto& pairing : wars->pairings) told.matchInfos.push_back(MatchOf(pairing));
  Tell(*wars);
  Reply(told);
}
ON(ClubfightCGMessage::CG_Club_Fight_battle, Shared<ClubWars> wars, int64_t uid, int32_t) {
  GoOn(*wars);
  auto* pairing = PairingOf(*wars, MyClub());
  auto [own, other] = pairing ? SidesFor(*pairing, MyClub()) : std::pair<Side*, Side*>();
  auto* city = CityOf(other, uid);
  // The client may not know yet what others have done, or that the time is over.
  int32_t why = wars->stage == Preparing                        ? FightHasNotBegun
                : wars->stage != Fighting                       ? FightIsOver
                : !CityOf(own, Me().id)                         ? HasNoCity
                : !city || city->star >= MAX_STAR               ? HasFallen
                : AttacksOf(*pairing, Me().id) >= AttacksEach() ? NoAttacksLeft
                                                                : 0;
  if (why != 0) {
    Reply(GC_Club_Fight_battle_Msg{.feedback = why});
    // Brings the client up to date, as its picture of the war led to the refused attack.
    return Tell(*wars);
  }
  auto record = Attack(*pairing, Me(), *city);
  constexpr int32_t won = 43;
  Reply(GC_Club_Fight_battle_Msg{});
  TellFighters(*wars, *pairing);
  ShowDuel(record, won);
}
ON(ClubfightCGMessage::CG_Club_Fight_Embattle_Hero, Shared<ClubWars> wars) {
  GoOn(*wars);
  auto* city = CityOf(SideOf(*wars, MyClub()), Me().id);
  if (!city || wars->stage != Preparing) {
    Tell(*wars);
    return Reply(GC_Club_Fight_Embattle_Hero_Msg{.feedback = city ? FightHasBegun : HasNoCity});
  }
  // A copy: later changes of the line-up don't affect the city. It holds for this round only, as
  // the next pairing starts with new cities.
  city->registered = LineUpOf(Me());
  Reply(GC_Club_Fight_Embattle_Hero_Msg{});
  Tell(*wars);
}
ON(ClubfightCGMessage::CG_Club_Fight_Member_Star_Info, int32_t) {
  AnswerMember(nullptr, [](Club& club) {
    GC_Club_Fight_Member_Star_Info_Msg told;
    // Goes through the present members and their stars from the whole war, so it doesn't depend on
    // cities or the present pairing.
    for (auto* member : MembersOf(club))
      if (member->Get<ClubDeeds>().stars > 0) told.clubMemberList.push_back(MemberOf(*member));
    return told;
  });
}
