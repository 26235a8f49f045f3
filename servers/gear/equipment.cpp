/*
 * Moves equipment between heroes, raises it for silver, turns three pieces into a higher one and
 * works out what worn pieces add to a hero. A piece records its wearer in heroKey, and 0 means
 * that it is free. The function put into heroGains at start reads the worn pieces and the master
 * ids stored in the hero. TellWhoGained therefore brings those ids up to date before it calls
 * FollowTables, and then sends the hero if one of the compared numbers differs.
 */
#include "gear/equip_messages.h"
#include "player/equip_refine.h"
#include "player/role_records.h"
#include "servers/game.h"
#include "servers/gear/gains.h"
#include "servers/player/worn.h"
#include "servers/promises.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/static_data_center.h"

COMES_UNASKED(GC_EquipMaster_Active_Msg, GC_EquipMaster_UnActive_Msg);

// The heroes' equipment: putting it on, raising it, making higher pieces, and its bonuses.

void Add(HeroWorth& worth, EmHeroAttributes attribute, int value) {
  using namespace HeroAttributes;
  static const std::map<int, int HeroWorth::*> places{{Attack, &HeroAttrs::attack},
                                                      {PhyDefense, &HeroAttrs::armor},
                                                      {HP, &HeroAttrs::hp},
                                                      {Critical, &HeroAttrs::crit},
                                                      {Tenacity, &HeroAttrs::tenacity},
                                                      {Dodge, &HeroAttrs::dodge},
                                                      {HitRate, &HeroAttrs::hit},
                                                      {Parry, &HeroAttrs::block},
                                                      {Norvik, &HeroAttrs::norvik},
                                                      {MagDefense, &HeroAttrs::magicResistance},
                                                      {TDAttack, &HeroAttrs::tdAttack},
                                                      {HOLYDAMAGE, &HeroWorth::holyDamage},
                                                      {HOLYDEFENSE, &HeroWorth::holyDefense}};
  // An attribute that isn't in the table is passed over without an error.
  if (auto place = places.find(attribute); place != places.end()) worth.*place->second += value;
}
// Adds 1 to an empty HeroWorth to see which field the attribute belongs to. For the five fields in
// the loop, the share is taken of the value reached so far: attack 2000 and share 500 give 100
// more. For others, such as Critical, `share` is added as plain points. What was added earlier
// enlarges a share, so the order of calls matters.
void AddShare(HeroWorth& worth, EmHeroAttributes attribute, int share) {  // `share`: hundredths of a percent
  auto before = worth;
  HeroWorth one;
  Add(one, attribute, 1);
  for (auto part : {&HeroAttrs::attack, &HeroAttrs::armor, &HeroAttrs::hp, &HeroAttrs::magicResistance, &HeroAttrs::tdAttack})
    if (one.*part) return Add(worth, attribute, static_cast<int>(int64_t{before.*part} * share / 10000));
  Add(worth, attribute, share);
}

namespace {
const EquipTemplateVO& KindOf(const EquipBagInfo& piece) {
  auto row = EquipTemplateVODataCenter::GetTemplateVO(piece.equipId);
  return row ? *row : throw std::logic_error(Str("there is no equipment ", piece.equipId));
}
// Key 0 gives the free pieces. The pointers lead into owned.equips, so they can't be kept while
// pieces are added or removed.
std::vector<EquipBagInfo*> WornBy(OwnedItems& owned, int64_t heroKey) {
  std::vector<EquipBagInfo*> worn;
  for (auto& piece : owned.equips)
    if (piece.heroKey == heroKey) worn.push_back(&piece);
  return worn;
}
// Keeps a position from being filled twice: another piece of the same equipType is taken off
// first. A piece that another hero wears goes over to this one.
void Dress(OwnedItems& owned, int64_t heroKey, EquipBagInfo& piece) {
  for (auto* before : WornBy(owned, heroKey))
    if (before != &piece && KindOf(*before).equipType == KindOf(piece).equipType) Wear(*before, 0);
  Wear(piece, heroKey);
}

AT_START {
  heroGains.push_back([](const HeroAttributeBean& hero, HeroWorth& worth) {
    auto& owned = Me().Get<OwnedItems>();
    std::map<const SuitTemplateVO*, int> suits;
    for (auto* piece : WornBy(owned, hero.key)) {
      auto& kind = KindOf(*piece);
      Add(worth, HeroAttributes::Attack, kind.attack + kind.attackUp * piece->lv);
      Add(worth, HeroAttributes::HP, kind.hp + kind.hpUp * piece->lv);
      Add(worth, HeroAttributes::PhyDefense, kind.armor + kind.armorUp * piece->lv);
      Add(worth, HeroAttributes::MagDefense, kind.magicResistance + kind.magicResistanceUp * piece->lv);
      if (auto suit = StaticDataCenter::GetSuitTempByEquipID(kind.equipID)) ++suits[suit.row];
      auto info = owned.refined.find(piece->key);
      auto refining = SuccinctTemplateVODataCenter::GetTemplateVO(kind.equipID);
      // Stands below the suit count, because a piece that was never refined still counts for its
      // suit.
      if (info == owned.refined.end() || !refining) continue;
      for (auto& one : refining->attributes)
        Add(worth, one.succinct, BagDataCenter::GetEquipmentRefineAttValue(refining, info->second, one.succinct));
      if (auto stage = StaticDataCenter::GetAdvanceTemplateVO(kind.equipID, info->second.equipFinishSuccinct.grade))
        AddShare(worth, stage->succinct, stage->value);
    }
    for (auto& [suit, pieces] : suits) {
      auto add = [&worth](auto& bonuses) {
        for (auto& bonus : bonuses) Add(worth, bonus.attribute, std::atoi(bonus.value.c_str()));
      };
      // The steps add up: three pieces of a suit give the bonuses of `two` and of `three`.
      if (pieces >= 2) add(suit->two);
      if (pieces >= 3) add(suit->three);
      if (pieces >= 4) add(suit->four);
    }
    // Comes last, so that a master's percentages also cover what pieces and suits have added here.
    // The masters of ornaments are handled here as well.
    for (int master : {hero.equipStrengId, hero.equipSuccinctId, hero.ornamentsStrengId, hero.ornamentsRefineId})
      if (auto row = EquipMasterTemplateVODataCenter::GetTemplateVO(master))
        for (auto& bonus : row->bonus)
          bonus.percentage ? AddShare(worth, bonus.attribute, bonus.percentage) : Add(worth, bonus.attribute, bonus.value);
  });
}
}  // namespace

void FollowMaster(int32_t& reached, EquipMasterType master, int lowest) {
  int now = 0;
  // The last fitting row wins, so the rows of a master must come with rising parameters, and
  // higher masters must have higher IDs. With parameters 10, 20 and 30, a lowest level of 25 gives
  // the second row. If none fits, the result is 0.
  for (auto* row : EquipMasterTemplateVODataCenter::Rows())
    if (row->equipMasterType == master && row->parameter <= lowest) now = row->ID;
  if (now == reached) return;
  auto type = static_cast<int32_t>(master);
  if (reached > now)  // the loss is only reported if no higher master was reached
    Reply(GC_EquipMaster_UnActive_Msg{.equipMasterType = type, .equipMasterId = reached});
  if (now) Reply(GC_EquipMaster_Active_Msg{.equipMasterType = type, .equipMasterId = now});
  reached = now;
}

CHANGED(OwnedItems&, OwnedHeroes& heroes) { TellWhoGained(heroes); }
void TellWhoGained(OwnedHeroes& heroes) {
  auto& owned = Me().Get<OwnedItems>();
  for (auto& hero : heroes.heroes) {
    int strengthened = std::numeric_limits<int>::max(), refined = strengthened;
    auto worn = WornBy(owned, hero.key);
    for (auto* piece : worn) {
      auto info = owned.refined.find(piece->key);
      strengthened = std::min(strengthened, piece->lv);
      refined = std::min(refined, info == owned.refined.end() ? 0 : info->second.equipFinishSuccinct.grade);
    }
    // A master needs four worn pieces, and the lowest counts: levels 40, 35, 50 and 30 give 30.
    // With fewer pieces 0 is passed, which also covers a hero without equipment, whose minimum
    // would still be the largest int.
    bool isWhole = worn.size() == 4;
    auto before = hero;
    FollowMaster(hero.equipStrengId, EquipMasterType::Strengthen, isWhole ? strengthened : 0);
    FollowMaster(hero.equipSuccinctId, EquipMasterType::Refine, isWhole ? refined : 0);
    FollowTables(hero);
    auto worth = [](auto& one) {
      return std::tuple(one.tdAttack, one.hoktDamage, one.holyDefense, one.equipStrengId, one.equipSuccinctId, one.fightPower,
                        one.hp, one.attack, one.armor, one.magicResistance);
    };
    if (worth(before) != worth(hero)) TellHeroes({hero}, false);
  }
}
ON(EquipCGMessage::CG_Dress_Equip, OwnedItems& owned, OwnedHeroes& heroes, int64_t heroKey, int64_t key) {
  Dress(owned, heroes.Find(heroKey).key, owned.Equip(key));
  Reply(GC_Dress_Equip_Msg{});
}
ON(EquipCGMessage::CG_Unsnatch_Equip, OwnedItems& owned, int64_t heroKey, std::vector<int64_t> keys) {
  for (int64_t key : keys) {
    auto& piece = owned.Equip(key);
    if (piece.heroKey != heroKey) throw std::invalid_argument("another hero wears that");
    Wear(piece, 0);
  }
  Reply(GC_Unsnatch_Equip_Msg{});
}
ON(EquipCGMessage::CG_QuickDress_Equip, OwnedItems& owned, OwnedHeroes& heroes, int64_t heroKey) {
  heroes.Find(heroKey);
  auto before = GearOf(Me(), heroKey);
  auto worth = [](const EquipBagInfo& piece) {
    auto& kind = KindOf(piece);
    return std::tuple(kind.equipOrder, kind.grade, piece.lv, kind.Power(piece.lv));
  };
  std::map<EmEquipPosition, EquipBagInfo*> best;
  // Worn pieces go in first and a free one has to be strictly better, so equal ones aren't
  // swapped. equipOrder decides first, then grade, level and power.
  for (auto* piece : WornBy(owned, heroKey)) best[KindOf(*piece).equipType] = piece;
  for (auto* piece : WornBy(owned, 0))
    if (auto& there = best[KindOf(*piece).equipType]; !there || worth(*piece) > worth(*there)) there = piece;
  for (auto& [position, piece] : best) Dress(owned, heroKey, *piece);
  for (auto* wear : wearsBest) wear(heroKey);
  // Swapping a piece for one with the same template and levels counts as no change.
  auto look = [](auto& thing) { return std::tuple(thing.templateId, thing.lv, thing.traitLv); };
  constexpr int32_t nothingBetter = -11004;
  bool isSame = std::ranges::equal(before, GearOf(Me(), heroKey), {}, look, look);
  Reply(GC_QuickDress_Equip_Msg{.feedback = isSame ? nothingBetter : 0});
}

namespace {
struct Rise {
  int crit = 1;  // 1: normal, 2: more than one level, 3: much more
  int levels = 0;
};
// Raises a piece by a level. With luck it gains more, as far as the player's VIP level allows.
Rise Raise(OwnedItems& owned, EquipBagInfo& piece, const RoleInfoBean& role) {
  auto& kind = KindOf(piece);
  // A role of level 30 allows pieces up to 60. The price is that of the next level, even if luck
  // then brings several.
  int limit = role.lv * 2, price = EquipMoneyTemplateVO::Of(kind.equipType, kind.grade, piece.lv + 1);
  // The limit is tested first, so a piece that can't rise costs nothing.
  if (piece.lv >= limit || !Pay({ItemKinds::Silver, 0, price})) return {};
  SilverIn(owned, piece) += price;
  auto vip = StaticDataCenter::GetVipPrivilegeTemplateVOByVipLv(role.vipLv);
  // One roll decides both kinds of luck: 1 to 5 gives 3 if the VIP level allows it, and up to 20
  // gives 2. A roll of 4 without repeatedlyCrit can still give 2.
  int chance = Roll(1, 100), crit = vip && vip->repeatedlyCrit && chance <= 5    ? 3
                                    : vip && vip->strengthenCrit && chance <= 20 ? 2
                                                                                 : 1;
  // Kind 3 stands for five levels. At level 58 with a limit of 60 they shrink to 2, and the luck
  // shown becomes 2 as well.
  int levels = std::min(crit == 3 ? 5 : crit, limit - piece.lv);
  piece.lv += levels;
  return {std::min(levels, 3), levels};  // levels beyond the limit aren't shown as luck
}
// Meant for the moment after Raise has failed. That has two reasons, so a piece below the limit
// lacked the silver.
int32_t WhyNot(const EquipBagInfo& piece, const RoleInfoBean& role) {
  constexpr int32_t noGold = -2, roleLevelLow = -6;
  return piece.lv >= role.lv * 2 ? roleLevelLow : noGold;
}
}  // namespace

ON(EquipCGMessage::CG_Streng_Equip, OwnedItems& owned, RoleInfoBean& role, int64_t key) {
  auto& piece = owned.Equip(key);
  auto rise = Raise(owned, piece, role);
  if (rise.levels == 0) return Reply(GC_Streng_Equip_Msg{.feedback = WhyNot(piece, role)});
  TellEquip(UpdateKind::Changed, piece);
  Reply(GC_Streng_Equip_Msg{.isCrit = rise.crit, .lvUp = rise.levels});
}
ON(EquipCGMessage::CG_QuickStreng_Equip, OwnedItems& owned, RoleInfoBean& role, int64_t key) {
  auto& piece = owned.Equip(key);
  GC_QuickStreng_Equip_Msg done;
  constexpr int steps = 5;
  for (int i = 0; i < steps; ++i) {
    // Each step pays its own price, which follows the level reached so far. The first refusal ends
    // the loop, but it is reported only if no level was gained.
    auto rise = Raise(owned, piece, role);
    if (rise.levels == 0) break;
    done.lvUp += rise.levels;
    done.critCount += rise.crit > 1;
  }
  if (done.lvUp == 0)
    done.feedback = WhyNot(piece, role);
  else
    TellEquip(UpdateKind::Changed, piece);
  Reply(done);
}

// Makes a higher piece from three that were neither raised nor refined.
ON(EquipCGMessage::CG_Compose_Equip, OwnedItems&, int32_t id, int32_t count) {
  constexpr int needed = 3;
  auto row = EquipTemplateVODataCenter::GetTemplateVO(id);
  if (!row || row->evolveID < 1 || count < 1) throw std::invalid_argument("nothing is made of that");
  if (!Pay({ItemKinds::EquipmentAndDebris, id, needed}, count) || !Pay({ItemKinds::Silver, 0, row->spendMoney}, count))
    throw std::runtime_error("the player hasn't what it takes");
  Give({ItemKinds::EquipmentAndDebris, row->evolveID, count});
  Reply(GC_Compose_Equip_Msg{});
}
