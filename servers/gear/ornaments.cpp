/*
 * Keeps whole ornaments and the chips they are made of, and lets players take chips from each
 * other. Both arrive through one KEEPS_KIND function, which tells them apart by id: the chips of
 * ornament 12345 are 1234501, 1234502 and so on. Worn ornaments add to their hero through
 * heroGains, and a change of them ends in new master ids and TellWhoGained. A grab pays effort and
 * leaves the rewards to Search, which notes a chip that was won in WonChip. The daily function
 * reads that note and sends a resident after the chip.
 */
#include "servers/gear/ornaments.h"

#include "gear/ornament/ornament_records.h"
#include "player/role_records.h"
#include "servers/gear/gains.h"
#include "servers/player/bag.h"
#include "servers/player/truce.h"
#include "servers/promises.h"
#include "servers/pvp/adornments.h"
#include "servers/pvp/cards.h"
#include "servers/pvp/opponents.h"
#include "servers/realm.h"
#include "servers/refused.h"
#include "servers/social/mail.h"
#include "servers/social/residents.h"
#include "staticdata/commerce/gifts.h"
#include "staticdata/static_data_center.h"
#include "staticdata/world/robots.h"

COMES_UNASKED(GC_UpDate_OrnamentsChipInfo_List_Msg, GC_UpDate_OrnamentsInfo_List_Msg);

// The reference points into `ornaments` and may be lost when one is added or erased, so callers
// look the ornament up again after UseUp.
OrnamentsInfo& OwnedOrnaments::Find(int64_t key) {
  auto found = std::find_if(ornaments.begin(), ornaments.end(), [&](auto& one) { return one.key == key; });
  return found == ornaments.end() ? throw std::invalid_argument("the player has no such ornament") : *found;
}
void TellOrnament(UpdateKind kind, const OrnamentsInfo& ornament) {
  Reply(GC_UpDate_OrnamentsInfo_List_Msg{.statusType = kind, .updateOrnamentsList = {ornament}});
}

namespace {
using OrnamentDataCenter::MaxRefineLevel;
const OrnamentsTemplateVO& KindOf(const OrnamentsInfo& ornament) {
  auto row = OrnamentsTemplateVODataCenter::GetTemplateVO(ornament.itemId, true);
  return row ? *row : throw std::logic_error("there is no such ornament");
}
// Key 0 means that nobody wears it. If nothing changes, the client isn't told, so callers may move
// an ornament that is already in its place.
void Move(OrnamentsInfo& ornament, int64_t heroKey) {
  if (ornament.heroKey == heroKey) return;
  ornament.heroKey = heroKey;
  TellOrnament(UpdateKind::Changed, ornament);
}
void UseUp(OwnedOrnaments& owned, const std::set<int64_t>& keys) {
  // Deletions are told before erasing, while Find can still reach the ornaments. An unknown key
  // throws before any of them is gone.
  for (int64_t key : keys) TellOrnament(UpdateKind::Deleted, owned.Find(key));
  std::erase_if(owned.ornaments, [&](auto& ornament) { return keys.contains(ornament.key); });
}
// Ornaments of this kind that were never improved. Empty if there are fewer than `count`.
std::set<int64_t> FreshOnes(const OwnedOrnaments& owned, int kind, int64_t count, int64_t exceptKey) {
  // Takes neither worn ornaments nor exceptKey. The result is all or nothing: with two fitting
  // ones and a count of three it is empty. A count of 0 gives an empty set too, so callers compare
  // the size with what they asked for.
  std::set<int64_t> keys;
  for (auto& ornament : owned.ornaments)
    if (std::ssize(keys) < count && ornament.itemId == kind && ornament.key != exceptKey && ornament.heroKey == 0 &&
        OrnamentDataInfo(ornament).IsFresh())
      keys.insert(ornament.key);
  return std::ssize(keys) == count ? keys : std::set<int64_t>();
}
int ChipsOf(const OwnedOrnaments& owned, int chip) {
  for (auto& stack : owned.chips)
    if (stack.code == chip) return stack.count;
  return 0;
}
bool KeepChips(Player& owner, int chip, int64_t by) {
  auto& owned = owner.Get<OwnedOrnaments>();
  auto stack = std::find_if(owned.chips.begin(), owned.chips.end(), [&](auto& one) { return one.code == chip; });
  bool isNew = stack == owned.chips.end();
  // Tested before a stack is made, so a refused amount changes nothing. A missing stack counts as
  // 0.
  if ((isNew ? 0 : stack->count) + by < 0) return false;
  if (isNew) stack = owned.chips.insert(stack, {.key = ++owned.lastKey, .code = chip});
  stack->count += static_cast<int32_t>(by);
  auto kind = isNew ? UpdateKind::Added : stack->count > 0 ? UpdateKind::Changed : UpdateKind::Deleted;
  if (!LivesHere(owner))
    owner.Send(GC_UpDate_OrnamentsChipInfo_List_Msg{.statusType = kind, .updateOrnamentsChipList = {*stack}});
  std::erase_if(owned.chips, [](auto& one) { return one.count == 0; });
  return true;
}

KEEPS_KIND(ItemKinds::ornaments, const RewardSlot& what, int64_t by) {
  auto& owned = Me().Get<OwnedOrnaments>();
  constexpr int lastWhole = 999999;
  if (!OrnamentsTemplateVODataCenter::GetTemplateVO(what.id)) return false;
  if (what.id > lastWhole) return KeepChips(Me(), what.id, by);
  if (by > mostAtOnce) return false;
  // With `by` at -2, two unimproved ornaments are wanted, and an empty set makes the next line
  // refuse. With a positive `by` the count is 0, so nothing is used up and the loop below adds the
  // new ones singly.
  auto given = FreshOnes(owned, what.id, std::max<int64_t>(-by, 0), 0);
  if (std::ssize(given) < -by) return false;
  UseUp(owned, given);
  for (; by > 0; --by) {
    owned.ornaments.push_back({.key = ++owned.lastKey, .itemId = what.id});
    TellOrnament(UpdateKind::Added, owned.ornaments.back());
  }
  return true;
}

void Dress(OwnedOrnaments& owned, int64_t heroKey, OrnamentsInfo& wanted) {
  auto position = KindOf(wanted).equipType;
  for (auto& ornament : owned.ornaments)
    if (ornament.heroKey == heroKey && &ornament != &wanted && KindOf(ornament).equipType == position) Move(ornament, 0);
  Move(wanted, heroKey);
}
void WearBestOrnaments(int64_t heroKey) {
  auto& owned = Me().Get<OwnedOrnaments>();
  // Tuples are compared from left to right. The last part lets the ornament that the hero already
  // wears win a tie, so that equal ones aren't swapped.
  auto worth = [&](auto& one) { return std::tuple(KindOf(one).grade, one.lv, one.refinelv, one.heroKey == heroKey); };
  std::map<EmEquipPosition, OrnamentsInfo*> best;
  for (auto& ornament : owned.ornaments)
    if ((ornament.heroKey == 0 || ornament.heroKey == heroKey) && !OrnamentDataInfo(ornament).IsForExp())
      if (auto& there = best[KindOf(ornament).equipType]; !there || worth(ornament) > worth(*there)) there = &ornament;
  for (auto& [position, ornament] : best) Dress(owned, heroKey, *ornament);
}

AT_START {
  heroGains.push_back([](const HeroAttributeBean& hero, HeroWorth& worth) {
    for (auto& ornament : Me().Get<OwnedOrnaments>().ornaments) {
      if (ornament.heroKey != hero.key) continue;
      for (auto& stat : ornamentStats) {
        Add(worth, stat.attribute, stat.At(KindOf(ornament), ornament.lv));
        // Comes after the plain bonus of the same stat, so a share taken as a percentage covers
        // that as well.
        AddShare(worth, stat.attribute, stat.Refined(ornament.itemId, ornament.refinelv));
      }
    }
  });
  takesOff.push_back([](int64_t hero) {
    for (auto& ornament : Me().Get<OwnedOrnaments>().ornaments)
      if (ornament.heroKey == hero) Move(ornament, 0);
  });
  wearsBest.push_back(WearBestOrnaments);
}
}  // namespace

CHANGED(OwnedOrnaments& owned, OwnedHeroes& heroes) {
  for (auto& hero : heroes.heroes) {
    // A hero needs two ornaments for a master, and the lower value counts: levels 12 and 8 give 8.
    // With one or none, FollowMaster gets 0.
    int lv = std::numeric_limits<int>::max(), refined = lv, count = 0;
    for (auto& ornament : owned.ornaments)
      if (ornament.heroKey == hero.key) {
        ++count;
        lv = std::min(lv, ornament.lv);
        refined = std::min(refined, ornament.refinelv);
      }
    FollowMaster(hero.ornamentsStrengId, EquipMasterType::OrnamentStrengthen, count == 2 ? lv : 0);
    FollowMaster(hero.ornamentsRefineId, EquipMasterType::OrnamentRefine, count == 2 ? refined : 0);
  }
  TellWhoGained(heroes);
}
CHANGED(OwnedHeroes& heroes, OwnedOrnaments& owned) {
  // Frees ornaments whose hero is gone. Free ones match no hero either, but Move returns at once
  // for them.
  for (auto& ornament : owned.ornaments)
    if (std::none_of(heroes.heroes.begin(), heroes.heroes.end(), [&](auto& hero) { return hero.key == ornament.heroKey; }))
      Move(ornament, 0);
}

ON(OrnamentCGMessage::CG_Get_OrnamentsChipList, OwnedOrnaments& owned) {
  Reply(GC_Get_OrnamentsChipInfo_List_Msg{.updateOrnamentsChipList = owned.chips});
}
ON(OrnamentCGMessage::CG_Get_OrnamentsList, OwnedOrnaments& owned) {
  Reply(GC_Get_OrnamentsInfo_List_Msg{.updateOrnamentsList = owned.ornaments});
}

ON(OrnamentCGMessage::CG_Dress_Ornaments, OwnedOrnaments& owned, OwnedHeroes& heroes, int64_t heroKey, int64_t key) {
  if (OrnamentDataInfo(owned.Find(key)).IsForExp()) throw std::invalid_argument("nobody wears that");
  Dress(owned, heroes.Find(heroKey).key, owned.Find(key));
  Reply(GC_Dress_Ornaments_Msg{});
}
ON(OrnamentCGMessage::CG_Unsnatch_Ornaments, OwnedOrnaments& owned, int64_t heroKey, int64_t key) {
  if (owned.Find(key).heroKey != heroKey) throw std::invalid_argument("another hero wears that");
  Move(owned.Find(key), 0);
  Reply(GC_Unsnatch_Ornaments_Msg{});
}

ON(OrnamentCGMessage::CG_Streng_Ornaments, OwnedOrnaments& owned, RoleInfoBean& role, int64_t key,
   std::vector<int64_t> materials) {
  // The set drops repeated keys, so that an ornament given twice counts once.
  std::set<int64_t> given(materials.begin(), materials.end());
  int gain = 0;
  for (int64_t material : given) {
    if (material == key || owned.Find(material).heroKey != 0) throw std::invalid_argument("that can't be used up");
    gain += OrnamentDataInfo(owned.Find(material)).CalculateProvideExp();
  }
  auto& kind = KindOf(owned.Find(key));
  // Refuses before paying, so no material is lost on an ornament that can't grow.
  if (given.empty() || owned.Find(key).lv >= OrnamentDataCenter::MaxLevel(kind.grade, role.lv))
    return Reply(GC_Streng_Ornaments_Msg{-1});
  constexpr int32_t noGold = -2;
  if (!Pay({ItemKinds::Silver, 0, gain})) return Reply(GC_Streng_Ornaments_Msg{noGold});
  UseUp(owned, given);
  // Looked up anew because UseUp has erased from the same container. `kind` is a row of the static
  // tables and isn't touched by that.
  auto& ornament = owned.Find(key);
  auto grown = OrnamentDataCenter::Grown(kind, ornament.lv, ornament.exp + gain, role.lv);
  ornament.lv = grown.level;
  ornament.exp = grown.exp;
  Reply(GC_Streng_Ornaments_Msg{});
  TellOrnament(UpdateKind::Changed, ornament);
}

ON(OrnamentCGMessage::CG_Refine_Ornaments, OwnedOrnaments& owned, RoleInfoBean& role, int64_t key) {
  // A copy, which outlives the erasing in UseUp. The level is therefore raised through Find below.
  auto told = owned.Find(key);
  auto& kind = KindOf(told);
  auto cost = StaticDataCenter::GetRefineTemplateData(kind.grade, told.refinelv + 1);
  if (!cost || !BagDataCenter::IsOrnamentCanRefine(OrnamentDataInfo(told)) || told.refinelv >= MaxRefineLevel(kind.grade) ||
      role.lv < cost->LimitLv)
    return Reply(GC_Refine_Ornaments_Msg{-1});
  auto copies = FreshOnes(owned, told.itemId, cost->ornaments, key);
  if (std::ssize(copies) < cost->ornaments || !Pay(cost->item) || !Pay({ItemKinds::Silver, 0, cost->money}))
    throw std::runtime_error("the player can't pay that");
  UseUp(owned, copies);
  ++owned.Find(key).refinelv;
  Reply(GC_Refine_Ornaments_Msg{});
  TellOrnament(UpdateKind::Changed, owned.Find(key));
}

// Makes an ornament of one chip of each sort. Another player may have snatched a chip since the player looked.
ON(OrnamentCGMessage::CG_Streng_Compose, OwnedOrnaments& owned, int32_t id) {
  auto kind = OrnamentsTemplateVODataCenter::GetTemplateVO(id);
  if (!kind || kind->stack < 1) throw std::invalid_argument("nothing is made of chips there");
  constexpr int32_t chipIsGone = -1038;
  // All chips are checked before the first is paid. For ornament 12345 with a `stack` of 4, these
  // are 1234501 to 1234504.
  for (int i = 1; i <= kind->stack; ++i)
    if (ChipsOf(owned, id * 100 + i) < 1) return Reply(GC_Compose_Ornaments_Msg{chipIsGone});
  for (int i = 1; i <= kind->stack; ++i) Pay({ItemKinds::ornaments, id * 100 + i, 1});
  Reply(GC_Compose_Ornaments_Msg{});
  Give({ItemKinds::ornaments, id, 1});
}

namespace {
RoleInfo InfoOf(int64_t key) {
  auto duelist = DuelistOf(key);
  RoleInfo info{.rolekey = key,
                .type = key < firstRobot ? RoleInfo::Player : RoleInfo::Robot,
                .headpic = duelist.image,
                .lv = duelist.lv,
                .nickname = duelist.name,
                .battlevalue = duelist.Power(),
                .heroList = HeroesOf(duelist)};
  Adorn(info, key);
  return info;
}
bool PayEffort(bool drinksTea = false) {
  auto& rules = StaticDataCenter::GetConstVO()->role;
  RewardSlot effort{ItemKinds::Energy, 0, rules.energyConsumption};
  if (Pay(effort)) return true;
  auto tea = drinksTea ? ItemTemplateVODataCenter::GetTemplateVO(rules.energyCode) : nullptr;
  auto gift = tea ? giftTemplateVODataCenter::GetTemplateVO(tea->useID) : nullptr;
  // The tea is paid for once its contents are known. At most one is drunk, so the second try can
  // still fail if it gave too little.
  if (!gift || !Pay({ItemKinds::NormalItem, rules.energyCode, 1})) return false;
  for (auto& content : gift->contents)
    if (content.item) Give(content.item);
  return Pay(effort);
}
// Writes a mail to a player who was attacked for a chip. He can watch the duel. If he has lost it, he has lost the chip too.
void TellAttacked(Player& owner, const std::string& by, int chip, const GC_PVP_Battle_Msg& duel) {
  // `duel` has to be seen from the owner's side, so that iswin 1 means he kept the chip.
  std::string text = duel.iswin == 1 ? "Mail_ChipKept" : "Mail_ChipLost";
  auto row = OrnamentsTemplateVODataCenter::GetTemplateVO(chip, true);
  SendMail(owner, {.title = text + "_Title",
                   .content = text,
                   .contentParamList = {by, "$" + std::string(row->nameID)},
                   .battleinfoid = owner.Get<FoughtDuels>().Keep(duel)});
}
// The last chip that the player has won, and the time at which a resident will try to get it.
struct WonChip {
  int32_t chip = 0;
  int64_t wantedAt = 0;
};
// The winner turns a card, under which he may find the chip. The other player loses it then.
RewardsList Search(bool isWon, int64_t key, int chip) {
  RewardsList found;
  auto give = [&](const RewardSlot& reward) {
    Give(reward);
    found.rewardDataList.push_back({.rewardKind = reward.kind, .rewardId = reward.id, .rewardCount = reward.count});
  };
  give({ItemKinds::Silver, ItemKinds::Silver, isWon ? 1000 : 300});
  give({ItemKinds::PlayerExp, ItemKinds::PlayerExp, isWon ? 20 : 10});
  if (isWon) found.cardId = TurnCard();
  auto row = OrnamentsTemplateVODataCenter::GetTemplateVO(chip, true);
  constexpr int all = 10'000;
  // The chances are parts of 10,000 and differ for players and robots: a `player` of 2500 succeeds
  // on rolls 1 to 2500, one time in four.
  if (!isWon || !row || Roll(1, all) > (key < firstRobot ? row->player : row->robot)) return found;
  // The chip is taken from the other player first. If he has none left, none is given, so this way
  // no chip is doubled.
  if (key < firstRobot && !KeepChips(Players().at(key), chip, -1)) return found;
  give({ItemKinds::ornaments, chip, 1});
  auto& realm = Realm::Running();
  Me().Get<WonChip>() = {chip, realm.BeginOf(realm.Day() + 1)};
  return found;
}
// Has to be asked before anything else is appended, such as the reward of a card. The list isn't
// empty, because Search begins with silver and experience.
bool HasChip(const RewardsList& found) { return found.rewardDataList.back().rewardKind == ItemKinds::ornaments; }
}  // namespace

// At night a resident attacks the player for the chip that he has won last. The resident also gets a chip if he loses, so the
// player can win it again.
EVERY_DAY(const OwnedOrnaments& owned, const Truce& truce, WonChip& won) {
  // Emptied at once, so that a chip is pursued one time, even if the function ends early below.
  auto [chip, wantedAt] = std::exchange(won, {});
  std::vector<int64_t> residents;
  for (auto& [id, player] : Players())
    if (LivesHere(player) && !player.Get<OwnedHeroes>().heroes.empty()) residents.push_back(id);
  if (chip == 0 || residents.empty()) return;
  int64_t robber = Draw(residents);
  // Stands before the checks, so the resident gets his chip even if a truce prevents the duel.
  KeepChips(Players().at(robber), chip, 1);
  // The truce is measured against the time noted with the chip, not the time at which this runs.
  if (truce.ends > wantedAt || ChipsOf(owned, chip) < 1) return;
  auto other = DuelistOf(robber);
  // The resident attacks, so the duel is turned to the player's side before iswin is read.
  auto duel = FromOtherSide(Fight(other, Duelist::Of(Me())));
  if (duel.iswin != 1) KeepChips(Me(), chip, -1);
  TellAttacked(Me(), other.name, chip, duel);
}

// Players who have the chip, and computer players, who have every chip.
ON(OrnamentCGMessage::CG_Grab_RoleList, int32_t chip, int32_t) {
  constexpr size_t shown = 6;
  constexpr int ring = 12;
  // At most three players are shown, and robots fill the list up to six. With five victims, two
  // are dropped by lot.
  std::vector<int64_t> victims;
  for (auto& [id, player] : Players())
    if (id != Me().id && player.Get<Truce>().ends < Now() && ChipsOf(player.Get<OwnedOrnaments>(), chip) > 0)
      victims.push_back(id);
  while (victims.size() > shown / 2) victims.erase(victims.begin() + Roll(0, static_cast<int>(victims.size()) - 1));
  GC_Grab_RoleInfoList_Msg told;
  for (int64_t id : victims) told.grabRoleInfoList.push_back(InfoOf(id));
  auto robots = ArenaRobotTemplateLVODataCenter::Rows();
  // Starts at a random row and wraps around: from row 8 of 10 come 8, 9, 0 and so on, and no row
  // is used twice. Without rows the loop doesn't start, so nothing is divided by 0.
  for (int from = Roll(0, std::max<int>(std::ssize(robots) - 1, 0)), i = 0;
       i < std::ssize(robots) && told.grabRoleInfoList.size() < shown; ++i)
    told.grabRoleInfoList.push_back(InfoOf(RingRobot(ring, robots[static_cast<size_t>(from + i) % robots.size()]->robot.ID)));
  Reply(told);
}
AT_START {
  auto use = [](const ItemTemplateVO& item, int count) {
    Me().Get<Truce>().Extend(hour * (item.itmeID == StaticDataCenter::GetConstVO()->gear.mianzhan2 ? 8 : 1) * count);
  };
  itemUses.emplace(52201, use);
  itemUses.emplace(52202, use);
}
ON(OrnamentCGMessage::CG_Grab_OrnamentsChip, OwnedOrnaments& owned, Truce& truce, int64_t key, int32_t chip, GrabWay way) {
  // With AllChips there is no opponent, and `key` serves as a switch for the tea.
  bool drinksTea = way == GrabWay::AllChips && key == 1;
  if (key == Me().id) throw std::invalid_argument("nobody robs himself");
  auto* victim = way != GrabWay::AllChips && key < firstRobot ? &Players().at(key) : nullptr;
  constexpr int32_t hasTruce = -12419, hasNoChip = -12420;  // this may have changed since the player looked
  // These refusals come before PayEffort, so that they cost nothing.
  if (victim && victim->Get<Truce>().ends > Now()) return Reply(GC_Grab_Result_Msg{.feedback = hasTruce});
  if (victim && ChipsOf(victim->Get<OwnedOrnaments>(), chip) < 1) return Reply(GC_Grab_Result_Msg{.feedback = hasNoChip});
  if (!PayEffort(drinksTea)) return Reply(GC_Grab_Result_Msg{.feedback = Refused::ItemMissing});
  if (victim && truce.ends > Now()) truce.Extend(0);
  GC_Grab_Result_Msg result;
  constexpr int tries = 5;
  if (way == GrabWay::Duel) {
    auto record = Fight(Duelist::Of(Me()), DuelistOf(key));
    bool isWon = record.iswin == 1;
    constexpr int won = 12;
    auto found = Search(isWon, key, chip);
    if (auto* robbed = AccountOf(key); robbed && HasChip(found))
      TellAttacked(*robbed, Me().Get<RoleInfoBean>().name, chip, FromOtherSide(record));
    if (auto card = CardTemplateVODataCenter::GetTemplateVO(found.cardId))
      found.rewardDataList.push_back({.rewardKind = card->item.kind, .rewardId = card->item.id, .rewardCount = card->item.count});
    return ShowDuel(record, won, found.rewardDataList);
  }
  if (way == GrabWay::FiveTimes) {
    result.status = 11;
    // One duel decides for all tries. The first was paid above. PayEffort stands last in the
    // condition, so nothing is paid once the chip is found or five tries are used.
    bool isWon = Fight(Duelist::Of(Me()), DuelistOf(key)).iswin == 1;
    do {
      result.rewardsList.push_back(Search(isWon, key, chip));
    } while (!HasChip(result.rewardsList.back()) && std::ssize(result.rewardsList) < tries && PayEffort());
    return Reply(result);
  }
  // Here `chip` is the id of the whole ornament, from which the ids of its chips are made.
  auto kind = OrnamentsTemplateVODataCenter::GetTemplateVO(chip);
  bool isPaid = true, hasAll = true;  // the first try is paid already
  for (int i = 1; kind && i <= kind->stack; ++i)
    while (hasAll && ChipsOf(owned, chip * 100 + i) == 0) {
      // The first pass uses up the try paid above, later ones pay anew. When that fails, hasAll
      // stops the search for the remaining sorts too.
      hasAll = std::exchange(isPaid, false) || PayEffort(drinksTea);
      // Searches as if a robot had been beaten, so no duel is fought and no player loses a chip.
      if (hasAll) result.rewardsList.push_back(Search(true, firstRobot, chip * 100 + i));
    }
  result.status = hasAll ? 14 : 15;
  Reply(result);
}
