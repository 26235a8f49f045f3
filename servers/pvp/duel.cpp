/*
 * Plays out a duel between two teams at once and returns it as a record of rounds; the rest keeps
 * such records, mirrors them and sends them again. Fight strengthens copies of both sides by halo
 * and pet, Enter turns their heroes into Fighters, and the two in front meet in a Bout until a
 * side has nobody left. Wounds, mana and burning stay in the Fighters from one Bout to the next.
 * Kept records are numbered, and the handlers at the end choose the store for a replay by the
 * range in which the number lies.
 */
#include "servers/pvp/duel.h"

#include "battle/duel/pvp_data_center.h"
#include "core/common_define.h"
#include "hero/lineup/common_formation.h"
#include "servers/gear/gains.h"
#include "servers/gear/pets.h"
#include "servers/hero/heroes.h"
#include "servers/promises.h"
#include "staticdata/battle/buffs.h"
#include "staticdata/battle/heroes.h"
#include "staticdata/battle/skills.h"
#include "staticdata/static_data_center.h"

COMES_UNASKED(GC_Grab_Result_Msg);

namespace {
using enum PVPRoundInfo::Flag;
constexpr int mostRounds = 20, burning = 40101, rallied = 40105, marked = CommonDefine::BUFF_PVP_BOMBBUFFID, rally = 30995;
// Buffs of certain skills: rising again, protection from death, weaker healing, and blows that get stronger.
constexpr int rises = 40108, unbroken = 40109, cracked = 40110, momentum = 40111, deepRoots = 30066, lastBoulder = 30067;
constexpr int manaForBlow = 50, manaForHurt = 25;
// Of soul gems; the texts SoulGem_Four_1 and following describe the effect of four gems.
enum Suits { Storm = 1, Stone, Heart, Wind, Blood, Thorn };

// A hero in a duel. The winner of a fight keeps his state for the next one.
struct Fighter {
  // Points into the Duelist given to Enter, which must outlive the fighters. Fight keeps both
  // strengthened sides as locals for this reason.
  const HeroAttributeBean* hero;
  Row<HeroTemplateVO> row;
  std::vector<Row<SkillTemplateVO>> skills;  // used in turn
  Row<SkillTemplateVO> aid;                  // with which he helps another hero once
  size_t casts = 0;
  int64_t hp = 0, mostHp = 0;
  int mana = 0;
  int burns = 0;      // remaining rounds of burning
  int marks = 0;      // number of marks that arrows have left on him
  int standsFor = 0;  // remaining rounds in which he can't die
  int blows = 0;      // number of double blows so far
  bool isCracked = false;
  // Goes from Will to May when Bless announces the buff, and from May to Never when Rise uses it.
  // A hero who is still at Will stays dead.
  enum { Never, Will, May } risesAgain = Never;  // he can rise again once, in his first fight
  bool leads = false;                            // he starts his team with an opening effect
  bool holdsArtifact = false;  // his artifact strengthens a skill, as the texts SkillAddDesc_1 and following say
  GemPowers gems;
  int strikes = 0;
  bool isShielded = false;  // ignores the first hit
  uint8_t place = 0;
  bool isLeft = false;
  bool IsAlive() const { return hp > 0; }
  bool Has(Suits suit) const { return gems.fourOf == suit; }
  // A smaller number is faster, so the speed of the gems is subtracted, and Fight lets the hero
  // with the lower pace begin. The left one begins if both are equal.
  int Pace() const { return hero->attackSpeed - gems.speed; }
};
using Fighters = std::vector<Fighter>;

// Chances are in ten-thousandths: 800 means 8 percent. Above `most` they count as `most`, so a
// chance of 7000 has the effect of 5000, and a negative difference such as dodge less hit means no
// chance.
bool Happens(int chance, int most = 5000) { return Roll(1, 10000) <= std::clamp(chance, 0, most); }

bool Heals(const SkillTemplateVO& skill) {
  auto effect = SkillEffectTemplateVODataCenter::GetTemplateVO(skill.parts[0].effectId);
  return effect && (effect->type == SkillEffectPoint::Cure || effect->type == SkillEffectPoint::CurePrecent);
}

// One fight between two heroes. It changes the Fighters through references, so the teams' vectors
// must not grow meanwhile. An object is good for a single call of Fight, because battle_ collects
// the rounds.
class Bout {
 public:
  Bout(Fighters& left, size_t leftPlace, Fighters& right, size_t rightPlace, int mostMana)
      : leftTeam_(left), rightTeam_(right), left_(left[leftPlace]), right_(right[rightPlace]), mostMana_(mostMana) {}
  // The faster hero strikes first, unless `leftBegins` decides.
  PVPBattleInfo Fight(std::optional<bool> leftBegins) {
    battle_.heroIndex = left_.place;
    battle_.enemyHeroIndex = right_.place;
    Begin();
    bool leftFirst = leftBegins.value_or(left_.Pace() <= right_.Pace());
    auto &first = leftFirst ? left_ : right_, &second = leftFirst ? right_ : left_;
    Rally(first, second);
    Rally(second, first);
    Bless(first, second);
    Bless(second, first);
    constexpr int helpComes = 3;
    // Either hero can die in either turn, since burning and returned damage hurt the one who acts.
    // Both are therefore offered to Rise after each turn, and a hero who rises after the first
    // turn still has his own in the same round. Rise also catches a hero killed by a helper.
    for (round_ = 1; round_ <= mostRounds && BothStand(); ++round_) {
      if (round_ == helpComes) CallHelp(first, second);
      if (round_ == helpComes && BothStand()) CallHelp(second, first);
      if (BothStand()) Act(first, second);
      Rise(first, second);
      Rise(second, first);
      if (BothStand()) Act(second, first);
      Rise(first, second);
      Rise(second, first);
    }
    // At the end of the time, or if both die at once, both heroes are out. A fight with a boss simply ends.
    bool isBoss = left_.hero->fightPower == -1 || right_.hero->fightPower == -1;
    if (left_.IsAlive() == right_.IsAlive() && !isBoss) {
      battle_.win = PVPBattleInfo::BATTLE_DRAW;
      left_.hp = right_.hp = 0;
      return battle_;
    }
    // Compares the shares of remaining hit points, multiplied crosswise to avoid fractions. With
    // 300 of 1000 on the left and 500 of 2000 on the right, 600,000 is more than 500,000, and the
    // left hero wins. The loser's hit points then become 0, which tells the loop over the teams to
    // move on.
    bool won = right_.hp == 0 || (left_.hp > 0 && left_.hp * right_.mostHp >= right_.hp * left_.mostHp);
    battle_.win = won ? PVPBattleInfo::BATTLE_WIN : PVPBattleInfo::BATTLE_LOSE;
    (won ? right_ : left_).hp = 0;
    return battle_;
  }

 private:
  bool BothStand() const { return left_.IsAlive() && right_.IsAlive(); }
  // States where both heroes start, because a winner brings his wounds and mana along. In this
  // entry "my" is the left hero and the cure fields hold present hit points, while in later
  // entries they hold what was healed.
  void Begin() {
    PVPRoundInfo entry{.attackType = IS_INIT_ROUND, .round = 1};
    entry.mymp = static_cast<uint8_t>(left_.mana);
    entry.myCurehp = left_.hp;
    entry.mymaxhp = left_.mostHp;
    entry.enemymp = static_cast<uint8_t>(right_.mana);
    entry.enemyCurehp = right_.hp;
    entry.enemymaxhp = right_.mostHp;
    battle_.roundInfoList.push_back(entry);
  }
  // Limits damage to the remaining hit points, so that the numbers in the record add up.
  static int64_t Hurt(Fighter& fighter, int64_t damage) {
    // The shield goes with the first damage of any kind, burning and returned damage included.
    // Otherwise the result is the loss as a negative number. While standsFor is above 0, one hit
    // point remains: with 100 left, a damage of 250 returns -99.
    bool isShielded = std::exchange(fighter.isShielded, false);
    if (isShielded) return 0;
    int64_t lost = std::min(damage, fighter.hp - (fighter.standsFor > 0));
    fighter.hp -= lost;
    return -lost;
  }
  static int64_t Heal(Fighter& fighter, int64_t amount) {
    int64_t most = fighter.mostHp;
    // A cracked hero can be healed only up to a share of his full hit points. If he is above that,
    // the room is negative and is raised to 0; he loses nothing, and clamp gets a valid range.
    // With a limit of 500 and 700 hit points he gains 0.
    if (fighter.isCracked) most = most * SkillBuffTemplateVODataCenter::GetTemplateVO(cracked)->percentValue / 10000;
    int64_t gained = std::clamp<int64_t>(amount, 0, std::max<int64_t>(most - fighter.hp, 0));
    fighter.hp += gained;
    return gained;
  }
  // `from` becomes "my" in the entry, whichever side he is on, and IS_DEFEND_ROUND marks a hero
  // from the right. FromOtherSide and HurtIn depend on this. Mana is stored in a uint8_t, so the
  // full bar must not exceed 255.
  void Tell(PVPRoundInfo entry, const Fighter& from, const Fighter& to) {
    entry.round = static_cast<int16_t>(round_);
    if (!from.isLeft) entry.attackType |= IS_DEFEND_ROUND;
    entry.mymp = static_cast<uint8_t>(from.mana);
    entry.mymaxhp = from.mostHp;
    entry.enemymp = static_cast<uint8_t>(to.mana);
    entry.enemymaxhp = to.mostHp;
    battle_.roundInfoList.push_back(std::move(entry));
  }
  static PVPBuffInfo Buff(PVPBuffInfo::Type type, const Fighter& on, int id = burning, int count = 1) {
    return {.type = type,
            .isMe = !on.isLeft,
            .heroIndex = on.place,
            .buffId = id,
            .stackCount = type == PVPBuffInfo::Remove ? 0 : count};
  }
  // The opening effect, once before the first round.
  void Rally(Fighter& from, const Fighter& to) {
    if (!from.leads) return;
    from.leads = false;
    // Puts the opening effect before round 1. The loop in Fight sets the counter anew.
    round_ = 0;
    PVPRoundInfo entry{.attackType = IS_SKILL, .skillId = rally, .buffList = {Buff(PVPBuffInfo::Add, from, rallied)}};
    entry.myCurehp = Heal(from, from.mostHp / 20);
    Tell(entry, from, to);
  }

  // A round in which only buffs change.
  void Change(Fighter& of, const Fighter& other, PVPBuffInfo::Type type, int buff, int64_t cure = 0) {
    PVPRoundInfo entry{.attackType = IS_BUFF, .buffList = {Buff(type, of, buff)}};
    if (cure > 0) {
      entry.skillId = buff;
      entry.myCurehp = Heal(of, cure);
    }
    Tell(entry, of, other);
  }
  void Bless(Fighter& one, const Fighter& other) {
    if (one.risesAgain != Fighter::Will) return;
    one.risesAgain = Fighter::May;
    Change(one, other, PVPBuffInfo::Add, rises);
  }
  // Heal works on a hero with 0 hit points too, so a quarter of the full number brings him back:
  // 250 of 1000. If he is cracked, the lower limit still holds.
  void Rise(Fighter& one, const Fighter& other) {
    if (one.IsAlive() || one.risesAgain != Fighter::May) return;
    one.risesAgain = Fighter::Never;
    one.burns = 0;
    Change(one, other, PVPBuffInfo::Remove, rises, one.mostHp / 4);
  }
  // A hero of the team who hasn't fought yet can help once.
  void CallHelp(Fighter& from, Fighter& to) {
    auto& team = from.isLeft ? leftTeam_ : rightTeam_;
    // Takes the first hero in line-up order who is alive and isn't fighting now. Beaten heroes
    // have 0 hit points, so these are the ones still waiting. Clearing `aid` makes the help
    // unique, and the blow or cure is worked out from the helper's attack.
    auto helper = std::ranges::find_if(team, [&](auto& one) { return one.aid && one.IsAlive() && &one != &from; });
    if (helper == team.end()) return;
    auto skill = std::exchange(helper->aid, nullptr);
    int share = helper->holdsArtifact ? 450 : 300;
    PVPRoundInfo entry{.attackType = IS_SKILL, .attackHeroIndex = helper->place, .skillId = skill->skillId};
    if (Heals(*skill))
      entry.myCurehp = Heal(from, helper->hero->attack * share / 100);
    else
      entry.enemyDamagehp = Hurt(to, Damage(*helper, to, share, entry.attackType));
    Tell(entry, from, to);
  }
  // The order decides who lives. The protection from death runs out before burning hurts, so in
  // that turn the fire can kill. Recovery comes before it and can just save the hero. If he dies
  // from burning, he doesn't act.
  void Act(Fighter& from, Fighter& to) {
    if (from.standsFor > 0) {
      --from.standsFor;
      if (from.standsFor == 0) Change(from, to, PVPBuffInfo::Remove, unbroken);
    }
    if (from.Has(Heart)) Recover(from, to);
    if (from.burns > 0) Burn(from, to);
    if (!from.IsAlive()) return;
    bool casts = !from.skills.empty() && from.mana >= mostMana_;
    casts ? CastSkill(from, to) : Strike(from, to);
  }
  void Recover(Fighter& from, const Fighter& to) {
    PVPRoundInfo entry{.attackType = IS_BUFF};
    entry.myCurehp = Heal(from, from.mostHp / 25);
    if (entry.myCurehp > 0) Tell(entry, from, to);
  }
  void Burn(Fighter& from, const Fighter& to) {
    auto row = SkillBuffTemplateVODataCenter::GetTemplateVO(burning);
    // percentValue is in ten-thousandths of the full hit points. With 100,000 hit points and a
    // value of 500 the fire would take 5000, but an opponent with an attack of 3000 limits it to
    // 3000.
    PVPRoundInfo entry{.attackType = IS_BUFF | IS_BUFF_DAMAGE};
    // For a boss the damage is limited, because a share of his hit points would be too much.
    entry.myDamagehp = Hurt(from, std::min<int64_t>(from.mostHp * std::abs(row->percentValue) / 10000, to.hero->attack));
    --from.burns;
    entry.buffList.push_back(Buff(from.burns > 0 ? PVPBuffInfo::Update : PVPBuffInfo::Remove, from));
    Tell(entry, from, to);
  }
  int64_t Damage(const Fighter& from, const Fighter& to, int64_t share, int& flags) {
    constexpr int64_t half = 200;  // armour that halves the damage
    auto &a = *from.hero, &b = *to.hero;
    int armor = from.row->AttackType() == ActorType::MeleeMag || from.row->AttackType() == ActorType::RangeMag ? b.magicResistance
                                                                                                               : b.armor;
    // `share` and the roll are both percentages, hence 10,000. An attack of 1000 with a share of
    // 200 and a roll of 100 gives 2000; an armour of 100 leaves 2000 * 200 / 300 = 1333. Negative
    // armour counts as 0 and adds no damage.
    int64_t damage = a.attack * share * Roll(90, 110) / 10000 * half / (half + std::max(armor, 0));
    if (Happens(b.block - a.norvik)) {
      flags |= IS_BLOCK;
      damage /= 2;
    }
    // A blow can be both blocked and critical. critDamage is the extra part in ten-thousandths:
    // 5000 makes 1333 into 1999.
    if (Happens(a.crit - b.tenacity)) {
      flags |= IS_CRIT;
      damage += damage * a.critDamage / 10000;
    }
    // Each earlier double blow adds 5 percent. The fixed values come after all shares, so they
    // aren't multiplied, and at least 1 point of damage remains.
    damage += damage * from.blows / 20;
    return std::max<int64_t>(damage + a.realDamage + a.hoktDamage - b.realAvoid - b.holyDefense, 1);
  }
  // Heals the attacker by a share of the damage, and by more if his opponent dies.
  void TakeLife(Fighter& from, const Fighter& to, PVPRoundInfo& entry) {
    // Reads the loss that Hurt returned, so it must come after it, and damage beyond the last hit
    // point heals nothing. A loss of 800 with a drain of 1500 gives back 120.
    int64_t life = -entry.enemyDamagehp * from.gems.drain / 10000;
    if (from.Has(Blood) && !to.IsAlive()) life += from.mostHp / 5;
    entry.myCurehp = Heal(from, life);
    if (entry.myCurehp > 0) entry.attackType |= IS_RESERHP;
  }
  void Strike(Fighter& from, Fighter& to) {
    constexpr int twice = 1000, share = 200, strikesBack = 800, ofWind = 2000, rounds = 2;
    PVPRoundInfo entry{.attackCount = 1};
    // Granted before the dodge is rolled, so a blow that misses still fills the bar.
    from.mana = std::min(from.mana + manaForBlow, mostMana_);
    if (Happens(to.hero->dodge - from.hero->hit))
      entry.attackType |= IS_DODGE;
    else {
      if (Happens(twice + from.gems.twice + (from.Has(Wind) ? ofWind : 0))) {
        entry.attackType |= IS_DOUBLEHIT;
        entry.attackCount = 2;
      }
      int64_t damage = Damage(from, to, share, entry.attackType);
      ++from.strikes;
      if (from.Has(Storm) && from.strikes % 3 == 0) damage += damage / 2;
      // A double blow stands only if the opponent survives it; otherwise it counts as a single
      // one. Against 500 hit points, 240 becomes 480, while 260 stays 260. Raising `blows` after
      // the damage is set makes the bonus begin with the next attack.
      if (entry.attackCount == 2 && damage * 2 < to.hp)
        damage *= 2;
      else {
        entry.attackCount = 1;
        entry.attackType &= ~IS_DOUBLEHIT;
      }
      if (entry.attackCount == 2) entry.buffList.push_back(Buff(PVPBuffInfo::Add, from, momentum, ++from.blows));
      entry.enemyDamagehp = Hurt(to, damage);
      to.mana = std::min(to.mana + manaForHurt, mostMana_);
      if (from.row->AttackType() == ActorType::RangePhy) entry.buffList.push_back(Buff(PVPBuffInfo::Add, to, marked, ++to.marks));
      TakeLife(from, to, entry);
      if (from.gems.calm > 0 && Happens(from.gems.calm)) {
        entry.attackType |= IS_RESEANGERY;
        from.mana = mostMana_;
      }
      // A third of the calculated damage comes back, even if a shield took the blow or fewer hit
      // points were left. It can kill the attacker, so both heroes may fall in one turn.
      if (Happens(strikesBack + to.gems.reflection)) {
        entry.attackType |= IS_REFECTDAMAGE;
        entry.myDamagehp = Hurt(from, damage / 3);
      }
      if (to.Has(Thorn) && from.IsAlive() && from.burns == 0) {
        from.burns = rounds;
        entry.buffList.push_back(Buff(PVPBuffInfo::Add, from));
      }
    }
    Tell(entry, from, to);
  }
  void CastSkill(Fighter& from, Fighter& to) {
    constexpr int share = 450, fails = 300, ignites = 3500, rounds = 3;
    // Goes round the skills in order and counts a failed cast too. The list must not be empty,
    // which Act has checked. The mana is spent before the failure is rolled.
    auto& skill = *from.skills[from.casts++ % from.skills.size()];
    PVPRoundInfo entry{.attackType = IS_SKILL, .skillId = skill.skillId};
    from.mana = 0;
    if (Happens(fails))
      entry.attackType |= IS_SKILL_FAIL;
    else if (Heals(skill)) {
      entry.myCurehp = Heal(from, from.hero->attack * share / 100);
      if (skill.skillId == deepRoots && from.standsFor == 0) entry.buffList.push_back(Buff(PVPBuffInfo::Add, from, unbroken));
      // The artifact adds one round, so 3 becomes 4. The count goes down at the start of his own
      // turns. A repeated cast starts it again without announcing the buff twice.
      if (skill.skillId == deepRoots) from.standsFor = rounds + from.holdsArtifact;
    } else {
      entry.enemyDamagehp = Hurt(to, Damage(from, to, share, entry.attackType));
      TakeLife(from, to, entry);
      to.mana = std::min(to.mana + manaForHurt, mostMana_);
      if (skill.skillId == lastBoulder && to.IsAlive() && !to.isCracked) {
        to.isCracked = true;
        entry.buffList.push_back(Buff(PVPBuffInfo::Add, to, cracked));
      }
      if (to.IsAlive() && to.burns == 0 && Happens(ignites)) {
        to.burns = rounds;
        entry.buffList.push_back(Buff(PVPBuffInfo::Add, to));
      }
    }
    Tell(entry, from, to);
  }

  Fighters &leftTeam_, &rightTeam_;
  Fighter &left_, &right_;
  int mostMana_, round_ = 1;
  PVPBattleInfo battle_;
};

Fighters Enter(const Duelist& side, bool isLeft) {
  Fighters fighters;
  auto team = static_cast<size_t>(StaticDataCenter::GetConstVO()->pvp.pvpBattleHeroSize);
  for (auto& hero : side.heroes) {
    auto skills = HeroSkillTemplateVODataCenter::GetTemplateVO(hero.heroId, true);
    Fighter fighter{.hero = &hero,
                    .row = HeroTemplateVODataCenter::GetTemplateVO(hero.heroId, true),
                    .hp = hero.hp,
                    .mostHp = hero.hp,
                    .holdsArtifact = side.ArtifactOf(hero.key).templateId != 0,
                    .isLeft = isLeft};
    if (auto gems = side.gems.find(hero.key); gems != side.gems.end()) fighter.gems = gems->second;
    fighter.isShielded = fighter.Has(Stone);
    for (int skill : skills->skillPVP) {
      auto opens = SkillUpTemplateVODataCenter::GetTemplateVO(skill);
      // The first skill that goes into the list needs no level, so a low hero has something to
      // cast. Skills with a helpPosition go to `aid` instead; if there are several, the last one
      // stays.
      bool isKnown = fighter.skills.empty() || (opens && opens->IsOpenAt(hero.lv));
      if (skill == 0 || !isKnown) continue;
      auto row = SkillTemplateVODataCenter::GetTemplateVO(skill, true);
      if (row->helpPosition == 0) {
        fighter.skills.push_back(row);
        continue;
      }
      fighter.aid = row;
      if (Heals(*row)) fighter.risesAgain = Fighter::Will;  // healers rise again themselves
    }
    fighter.place = static_cast<uint8_t>(fighters.size() + 1);
    // Leaders exist only if the side has more heroes than one team. With teams of 6 and 12 heroes,
    // those at positions 0 and 6 lead.
    fighter.leads = side.heroes.size() > team && fighters.size() % team == 0;
    fighters.push_back(fighter);
  }
  return fighters;
}
// Fight calls this before the first Bout, so the record shows the heroes unhurt. `side` is needed
// just for the artifacts; the other values come from the strengthened heroes.
std::vector<HeroBean> BeansOf(const Fighters& fighters, const Duelist& side) {
  std::vector<HeroBean> beans;
  for (auto& one : fighters) {
    auto& hero = *one.hero;
    auto artifact = side.ArtifactOf(hero.key);
    beans.push_back({.heroKey = hero.key,
                     .fightCap = hero.fightPower,
                     .heroId = hero.heroId,
                     .baseHp = one.mostHp,
                     .hp = one.hp,
                     .skillId = one.skills.empty() ? 0 : one.skills[0]->skillId,
                     .traitLv = one.row->star,
                     .stepLv = hero.stepLv,
                     .skillNum = static_cast<int32_t>(one.skills.size()),
                     .artifactId = artifact.templateId,
                     .artifactGrade = artifact.traitLv,
                     .skinList = hero.skinList});
  }
  return beans;
}
// Adds the halo for heroes of the same camps.
Duelist WithHalo(Duelist side) {
  std::vector<int> heroes;
  for (auto& hero : side.heroes) heroes.push_back(hero.heroId);
  auto halo = CommonFormation::FindHalo(heroes);
  auto row = AuroraTemplateVODataCenter::GetTemplateVO(halo.id);
  if (!row) return side;
  auto& constants = StaticDataCenter::GetConstVO()->role;
  // The dark level raises both bonuses. With a value of 1000, a level of 2 and a constant of 100
  // the bonus is 1200, which Raise turns into 600 more for 5000 hit points.
  int dark = row->DarkLevel(halo.darkHeroes);
  side.Raise(row->bonus[0].attribute, row->bonus[0].value + dark * constants.aurora_dark_attValue);
  side.Raise(row->bonus[1].attribute, row->bonus[1].value + dark * constants.aurora_dark_hpValue);
  return side;
}
// The pet doesn't fight. It strengthens each hero of its side.
Duelist WithPet(Duelist side) {
  auto row = side.pet.petId > 0 ? PetTemplateVODataCenter::GetTemplateVO(side.pet.petId, true) : nullptr;
  if (!row) return side;
  constexpr int part = 10;  // the same share as in the text Pet_Describe
  using Hero = HeroAttributeBean;
  const std::pair<int32_t Hero::*, int> worth[] = {{&Hero::hp, row->hp},
                                                   {&Hero::attack, row->attack},
                                                   {&Hero::armor, row->armor},
                                                   {&Hero::magicResistance, row->magicResistance},
                                                   {&Hero::dodge, row->dodge},
                                                   {&Hero::hit, row->hit},
                                                   {&Hero::crit, row->crit},
                                                   {&Hero::critDamage, row->critDamage},
                                                   {&Hero::tenacity, row->tenacity},
                                                   {&Hero::block, row->block},
                                                   {&Hero::realAvoid, row->blockValue},
                                                   {&Hero::norvik, row->norvik}};
  // Whole numbers are divided, so a value of 95 adds 9. Fight applies the halo first; its shares
  // therefore don't enlarge what the pet adds.
  for (auto& hero : side.heroes)
    for (auto [attribute, value] : worth) hero.*attribute += value / part;
  return side;
}
}  // namespace

Duelist Duelist::Of(Player& player, int32_t lineup) { return Of(player, LineUpOf(player, lineup)); }
Duelist Duelist::Of(Player& player, const std::vector<HeroAttributeBean>& heroes) {
  auto& role = player.Get<RoleInfoBean>();
  Duelist duelist{.name = role.name,
                  .lv = role.lv,
                  .image = role.image,
                  .headFrame = role.headframeId,
                  .pet = PetOf(player),
                  .heroes = heroes};
  constexpr int artifact = 3;
  for (auto& hero : duelist.heroes) {
    for (auto& piece : GearOf(player, hero.key))
      if (piece.type == artifact) duelist.artifacts[hero.key] = piece;
    duelist.gems[hero.key] = GemPowersOf(player, hero.key);
  }
  return duelist;
}
int64_t Duelist::Power() const {
  int64_t power = 0;
  for (auto& hero : heroes) power += hero.fightPower;
  return power;
}

HeroEquipInfo Duelist::ArtifactOf(int64_t heroKey) const {
  auto held = artifacts.find(heroKey);
  return held == artifacts.end() ? HeroEquipInfo() : held->second;
}
void Duelist::Raise(EmHeroAttributes attribute, int by) {
  using enum HeroAttributes::EmHeroAttributes;
  for (auto& hero : heroes) {
    std::map<EmHeroAttributes, int32_t*> values = {
        {Attack, &hero.attack}, {PhyDefense, &hero.armor}, {HP, &hero.hp}, {MagDefense, &hero.magicResistance}};
    std::map<EmHeroAttributes, int32_t*> chances = {{Critical, &hero.crit}, {Tenacity, &hero.tenacity}, {Dodge, &hero.dodge},
                                                    {HitRate, &hero.hit},   {Parry, &hero.block},       {Norvik, &hero.norvik}};
    // The four values grow by a share in ten-thousandths, calculated in 64 bits so that the
    // product can't overflow. Chances are in ten-thousandths already and simply get `by` added. An
    // attribute in neither map changes nothing.
    if (auto value = values.find(attribute); value != values.end())
      *value->second += static_cast<int32_t>(int64_t{*value->second} * by / 10000);
    if (auto chance = chances.find(attribute); chance != chances.end()) *chance->second += by;
  }
}

GC_PVP_Battle_Msg Fight(const Duelist& left, const Duelist& right) {
  int mostMana = PvpDataCenter::MostMana();
  auto attacking = WithPet(WithHalo(left)), defending = WithPet(WithHalo(right));
  auto mine = Enter(attacking, true), others = Enter(defending, false);
  GC_PVP_Battle_Msg record{.myName = left.name,
                           .myLv = left.lv,
                           .myImage = left.image,
                           .myHeadFrameId = left.headFrame,
                           .enemyName = right.name,
                           .enemyLv = right.lv,
                           .enemyImage = right.image,
                           .otherHeadFrameId = right.headFrame,
                           .myGodBeast = left.pet,
                           .enemyGodBeast = right.pet,
                           .myHeroList = BeansOf(mine, left),
                           .enemyHeroList = BeansOf(others, right)};
  size_t a = 0, b = 0;
  // Each Bout leaves at least one hero with 0 hit points, so the loop ends. After a draw both
  // sides move on; otherwise the winner meets the next opponent with what he has left. Total power
  // decides who begins the first Bout, and pace the later ones.
  while (a < mine.size() && b < others.size()) {
    std::optional<bool> leftBegins;
    if (record.battleInfoList.empty()) leftBegins = left.Power() >= right.Power();  // as the screen before the duel says
    record.battleInfoList.push_back(Bout(mine, a, others, b, mostMana).Fight(leftBegins));
    bool isBeaten = !mine[a].IsAlive();
    if (!others[b].IsAlive()) ++b;
    if (isBeaten) ++a;
  }
  // The left side wins only if it has a hero left. If the last two fall together, the right side
  // wins.
  record.iswin = a < mine.size();
  return record;
}

void ShowDuel(const GC_PVP_Battle_Msg& record, int32_t won, std::vector<RewardData> prizes) {
  GC_Grab_Result_Msg result{.status = record.iswin == 1 ? won : won + 1};
  if (!prizes.empty()) result.rewardsList = {{.rewardDataList = std::move(prizes)}};
  Reply(result);
  Reply(record);
}

// Numbers rise and aren't used again, so the first entry in the map is the oldest and goes when
// there are more than `most`. An old number then finds nothing, and ShowAgain answers Forgotten.
int64_t FoughtDuels::Keep(const GC_PVP_Battle_Msg& record, size_t most) {
  records[++last] = record;
  if (records.size() > most) records.erase(records.begin());
  return last;
}

void FoughtDuels::Rename(const std::string& before, const std::string& now) {
  for (auto& [id, record] : records)
    for (auto* name : {&record.myName, &record.enemyName})
      if (*name == before) *name = now;
}
// The names must follow, because ShowContestDuel recognises the player by his name in the record.
void RenameInDuels(const std::string& before, const std::string& now) {
  for (auto* duels : {&Me().Get<FoughtDuels>(), &Me().Get<LastingDuels>().duels, &Shared<PublicDuels>()->duels,
                      &Shared<ClubWarDuels>()->duels, &Shared<AllStarDuels>()->duels})
    duels->Rename(before, now);
}

// Mirrors a copy, so the stored record stays as it was. In ordinary rounds "my" is the acting
// hero, and it is enough to flip the side bit. Only the opening entry of a fight has fixed sides
// and needs its numbers exchanged. A draw stays a draw.
GC_PVP_Battle_Msg FromOtherSide(GC_PVP_Battle_Msg record) {
  std::swap(record.myName, record.enemyName);
  std::swap(record.myLv, record.enemyLv);
  std::swap(record.myImage, record.enemyImage);
  std::swap(record.myHeadFrameId, record.otherHeadFrameId);
  std::swap(record.myGodBeast, record.enemyGodBeast);
  std::swap(record.myHeroList, record.enemyHeroList);
  record.iswin = record.iswin != 1;
  for (auto& battle : record.battleInfoList) {
    std::swap(battle.heroIndex, battle.enemyHeroIndex);
    if (battle.win != PVPBattleInfo::BATTLE_DRAW)
      battle.win = battle.win == PVPBattleInfo::BATTLE_WIN ? PVPBattleInfo::BATTLE_LOSE : PVPBattleInfo::BATTLE_WIN;
    for (auto& round : battle.roundInfoList) {
      for (auto& buff : round.buffList) buff.isMe = !buff.isMe;
      if (!round.Is(IS_INIT_ROUND)) {
        round.attackType ^= IS_DEFEND_ROUND;
        continue;
      }  // "my" stands for the acting hero
      std::swap(round.mymp, round.enemymp);
      std::swap(round.myCurehp, round.enemyCurehp);
      std::swap(round.mymaxhp, round.enemymaxhp);
    }
  }
  return record;
}

// Adds up what the right side lost. In rounds of the left side that is the damage to the enemy; in
// rounds of the right it is what the acting hero suffered himself. Losses are negative, hence the
// minus: a blow of -300 and burning of -50 make 350.
int64_t HurtIn(const GC_PVP_Battle_Msg& record) {
  int64_t hurt = 0;
  for (auto& battle : record.battleInfoList)
    for (auto& round : battle.roundInfoList)
      hurt -= round.Is(PVPRoundInfo::IS_DEFEND_ROUND) ? round.myDamagehp : round.enemyDamagehp;
  return hurt;
}

// A friendly duel brings no rewards.
ON(PvpCGMessage::CG_PVP_Battle, int64_t roleId) {
  auto other = Players().find(roleId);
  if (other == Players().end() || &other->second == &Me()) return Reply(GC_PVP_Battle_Msg{.feedback = -1});
  Reply(Fight(Duelist::Of(Me()), Duelist::Of(other->second)));
}
static void ShowAgain(const FoughtDuels& duels, int64_t id) {
  enum { Forgotten = -12601 };
  auto record = duels.records.find(id);
  Reply(record == duels.records.end() ? GC_PVP_Battle_Msg{.feedback = Forgotten} : record->second);
}
// Lasting duels have the highest numbers and the player's other duels lie below the public ones,
// so the number alone tells which of his stores to search.
static void ShowAgainOf(Player& player, int64_t id) {
  ShowAgain(id > LastingDuels::first ? player.Get<LastingDuels>().duels : player.Get<FoughtDuels>(), id);
}
// Sends a duel from the contest's list. The player stands on the left.
static void ShowContestDuel(int64_t id) {
  auto& duels = Shared<PublicDuels>()->duels;
  auto record = duels.records.find(id);
  // If two accounts meet, one of them is on the right in the stored record. He gets the mirrored
  // copy, and everybody else sees it as it was kept.
  bool isGuest = record != duels.records.end() && record->second.enemyName == Me().Get<RoleInfoBean>().name;
  isGuest ? Reply(FromOtherSide(record->second)) : ShowAgain(duels, id);
}
static bool IsPublic(int64_t id) { return id > PublicDuels::first && id < LastingDuels::first; }
static void ShowPublic(int64_t id) {
  // The starting numbers must rise from PublicDuels through ClubWarDuels and AllStarDuels to
  // LastingDuels, because these comparisons cut the range into stores.
  if (id < ClubWarDuels::first) return ShowContestDuel(id);
  ShowAgain(id > AllStarDuels::first ? Shared<AllStarDuels>()->duels : Shared<ClubWarDuels>()->duels, id);
}
ON(PvpCGMessage::CG_PVP_Battle_Report, int32_t, int64_t id) { IsPublic(id) ? ShowPublic(id) : ShowAgainOf(Me(), id); }
ON(PvpCGMessage::CG_PVP_Battle_Report_Other, int64_t otherId, int32_t, int64_t id) {
  if (IsPublic(id)) return ShowPublic(id);
  auto other = Players().find(otherId);
  // For an unknown player an empty store is searched, which gives the same answer as a forgotten
  // duel.
  other == Players().end() ? ShowAgain({}, id) : ShowAgainOf(other->second, id);
}
