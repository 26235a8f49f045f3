/*
 * Works out what was spent on heroes, equipment and ornaments, or what hero fragments are worth,
 * and returns it when they are split or set back to the beginning. Building a Given goes through
 * the request, throws at the first thing that can't be taken, and collects the returns and the
 * diamond price. The preview requests send that list and stop. The real ones then take or reset
 * the things and call Grant last. Given has to come before the changes, since it reads the levels
 * and refining records that a reset wipes out.
 */
#include "gear/retrieve/smelter.h"
#include "gear/retrieve/retrieve_ways.h"
#include "hero/hero_messages.h"
#include "player/granted_rewards.h"
#include "player/role_records.h"
#include "servers/game.h"
#include "servers/gear/gains.h"
#include "servers/gear/ornaments.h"
#include "servers/gear/soul_gems.h"
#include "servers/hero/fragments.h"
#include "servers/hero/heroes.h"
#include "servers/player/worn.h"
#include "servers/refused.h"
#include "staticdata/battle/heroes.h"
#include "staticdata/gear/rebirth.h"
#include "staticdata/static_data_center.h"

// The altar: splits or resets heroes and equipment, and returns what was spent on them.

namespace {
struct Given {
  OwnedHeroes& heroes = Me().Get<OwnedHeroes>();
  OwnedItems& items = Me().Get<OwnedItems>();
  OwnedOrnaments& ornaments = Me().Get<OwnedOrnaments>();
  // Keys that the request has already named; a failed insert reveals a duplicate.
  // CG_Smelter_Decompose later removes heroes and pieces by these keys.
  std::set<int64_t> heroKeys, pieceKeys, ornamentKeys;
  std::vector<RewardSlot> fragments;
  Rewards gain;
  // The price of a reset, summed over the whole request. Splitting adds nothing to it.
  int diamonds = 0;

  Given(const std::vector<SmelterInfo>& all, bool isSplit) {
    for (auto& one : all) {
      bool isFragments = one.itemType == ItemKinds::HeroDebris || one.itemType == ItemKinds::HeroDebrisNotSingle;
      // Fragments can only be split, and only in a positive number. Any other entry of theirs runs
      // on to the type check below and is refused there.
      if (isFragments && isSplit && one.count > 0) {
        if (one.count > FragmentCount(FragmentOf(one.key))) throw std::invalid_argument("the player hasn't that many");
        AddFragments({ItemKinds::HeroDebris, FragmentOf(one.key), one.count});
        continue;
      }
      // An ornament named twice fails the insert, and one sent for splitting fails the test before
      // it. Both then reach the type check below, which throws.
      if (one.itemType == ItemKinds::ornaments && !isSplit && ornamentKeys.insert(one.key).second) {
        AddOrnament(ornaments.Find(one.key));
        continue;
      }
      bool isHero = one.itemType == ItemKinds::Hero;
      if (!isHero && one.itemType != ItemKinds::EquipmentAndDebris) throw std::invalid_argument("the altar doesn't take that");
      if (!(isHero ? heroKeys : pieceKeys).insert(one.key).second) throw std::invalid_argument("nothing can be given twice");
      isHero ? AddHero(heroes.Find(one.key), isSplit) : AddPiece(items.Equip(one.key), isSplit);
    }
  }
  void AddFragments(const RewardSlot& some) {
    auto row = HeroFragmentTemplateVODataCenter::GetTemplateVO(some.id, true);
    auto worth = row ? ResolveTemplateVODataCenter::GetTemplateVO(row->star, true) : nullptr;
    // A 1 in canresolve forbids splitting, whatever the name suggests.
    if (!worth || row->canresolve == 1) throw std::invalid_argument("these fragments stay");
    fragments.push_back(some);
    auto& souls = worth->items[1];  // the item for fragments; the first one is only for whole heroes
    // With a fragmentResolve of 5, ten fragments bring 50 of the item.
    gain.AddItem(souls.kind, souls.id, worth->fragmentResolve * some.count);
  }
  void AddHero(const HeroAttributeBean& hero, bool isSplit) {
    auto row = HeroTemplateVODataCenter::GetTemplateVO(hero.heroId, true);
    auto worth = row ? ResolveTemplateVODataCenter::GetTemplateVO(row->star, true) : nullptr;
    // The lock, absence and canresolve matter only for splitting. A reset leaves the hero with the
    // player and needs no more than a row in both tables.
    if (!worth || (isSplit && (hero.lockHero || IsAway(hero) || row->canresolve == 1)))
      throw std::invalid_argument("this hero stays");
    for (auto& item : worth->items)
      if (isSplit && item) gain.AddItem(item.kind, item.id, item.count);
    // What was spent comes back in both cases, while the hero's own worth above is paid only if he
    // is given up.
    for (auto& spent : SpentOn(hero)) gain.AddItem(spent.rewardKind, spent.rewardId, spent.rewardCount);
    diamonds += isSplit ? 0 : worth->heroRebirth;
  }
  void AddPiece(const EquipBagInfo& piece, bool isSplit) {
    auto row = EquipTemplateVODataCenter::GetTemplateVO(piece.equipId, true);
    auto worth = row ? ResolveTemplateVODataCenter::GetTemplateVO(row->grade, true) : nullptr;
    auto material = ResolveTemplateVODataCenter::GetTemplateVO(1, true);  // row 1 holds the kind and id for all rows
    // A heroKey other than 0 means that a hero wears the piece, and such a piece is refused.
    if (!worth || !material || piece.heroKey != 0) throw std::invalid_argument("this piece stays");
    if (isSplit) gain.AddItem(material->equipResolve.kind, material->equipResolve.id, worth->equipResolve.count);
    if (auto silver = static_cast<int>(SilverIn(items, piece)); silver > 0)
      gain.AddItem(ItemKinds::Silver, ItemKinds::Silver, silver);
    if (auto refined = items.refined.find(piece.key); refined != items.refined.end()) AddRefining(*row, refined->second);
    diamonds += isSplit ? 0 : worth->equipRebirth;
  }
  // Returns the stones of all tries, and the price of each stage.
  void AddRefining(const EquipTemplateVO& kind, const EquipRefineInfo& refined) {
    auto add = [this](const RewardSlot& cost, int times) {
      if (cost.count * times > 0) gain.AddItem(cost.kind, cost.id, cost.count * times);
    };
    if (auto way = SuccinctIDTemplateVODataCenter::GetTemplateVO(1, true))
      add(way->items[0], refined.equipCurSuccinct.succinctTimes);
    auto& replaced = Me().Get<ReplacedCopies>();
    // Stages count from 1 and the finished one is included: a grade of 3 returns the costs of
    // stages 1, 2 and 3.
    for (int stage = 1; stage <= refined.equipFinishSuccinct.grade; ++stage) {
      if (auto cost = StaticDataCenter::GetPromotionTempVOByGradeAndStage(kind.grade, stage, kind.isGold)) {
        add(cost->item, 1);
        RewardSlot copies{ItemKinds::EquipmentAndDebris, kind.equipID, cost->equipNum};
        // A stage can be paid with copies of the piece or with a replacement item. ReplacedCopies
        // knows which it was, and the same thing goes back.
        add(replaced.Has(refined.equipFinishSuccinct.key, stage) ? RewardSlot(cost->replaceItem) : copies, 1);
      }
      if (auto more = StaticDataCenter::GetPromotionAddVOByEqupId(kind.equipID, stage)) add(more->item, 1);
    }
  }
  // Returns an ornament's experience in the form of training pieces, largest first.
  void AddOrnament(const OrnamentsInfo& ornament) {
    auto row = OrnamentsTemplateVODataCenter::GetTemplateVO(ornament.itemId, true);
    auto worth = row ? ResolveTemplateVODataCenter::GetTemplateVO(row->grade, true) : nullptr;
    if (!worth || ornament.heroKey != 0) throw std::invalid_argument("this ornament stays");
    // If CalculateProvideExp gives 900, the table's own exp is 100 and ornament.exp is 50, then
    // 850 were learnt. Silver starts with the same number, so each point also returns one silver.
    int learnt = OrnamentDataInfo(ornament).CalculateProvideExp() - row->exp + ornament.exp, silver = learnt;
    std::map<int, int, std::greater<>> pieces;  // by their experience
    for (auto* kind : OrnamentsTemplateVODataCenter::Rows())
      if (kind->equipType == EmEquipPosition::JINGYANSHIPING) pieces[kind->exp] = kind->ornamentsID;
    // With pieces of 500 and 100, a learnt 850 gives one large piece and three small ones. The
    // last 50 are too few for a piece and come back only as silver.
    for (auto& [exp, id] : pieces)
      if (int count = exp > 0 ? learnt / exp : 0; count > 0) {
        gain.AddItem(ItemKinds::ornaments, id, count);
        learnt %= exp;
      }
    for (int lv = 1; lv <= ornament.refinelv; ++lv) {
      auto cost = StaticDataCenter::GetRefineTemplateData(row->grade, lv);
      if (!cost) continue;
      gain.AddItem(cost->item.kind, cost->item.id, cost->item.count);
      // Refining also used up copies of the same ornament, so these return as well.
      if (cost->ornaments > 0) gain.AddItem(ItemKinds::ornaments, row->ornamentsID, cost->ornaments);
      silver += cost->money;
    }
    if (silver > 0) gain.AddItem(ItemKinds::Silver, ItemKinds::Silver, silver);
    diamonds += worth->equipRebirth;
  }
  std::vector<Ptr<RewardData>> List() const {
    std::vector<Ptr<RewardData>> list;
    for (auto& reward : gain) list.push_back(Make<RewardData>(reward));
    return list;
  }
  void Grant() const {
    for (auto& reward : gain) Give({static_cast<EItemType>(reward.rewardKind), reward.rewardId, reward.rewardCount});
    if (!gain.empty()) Reply(GC_Sys_Reward_Msg{.rewardList = List()});
  }
};
// Puts the hero's own values back to the start. FollowTables comes last, so that it is given a
// hero whose level is already 1.
void Begin(HeroAttributeBean& hero) {
  hero.lv = 1;
  hero.stepLv = 0;
  hero.exp = 0;
  Me().Get<OwnedHeroes>().learnt.erase(hero.key);
  FollowTables(hero);
}
}  // namespace

ON(SmelterCGMessage::CG_Smelter_Show_Decompose, ERetrieveItemType, std::vector<SmelterInfo> all) {
  Reply(GC_Smelter_Show_Decompose_Msg{.rewardList = Given(all, true).List()});
}
ON(SmelterCGMessage::CG_Smelter_Show_Recover, ERetrieveItemType, std::vector<SmelterInfo> all) {
  Reply(GC_Smelter_Show_Recover_Msg{.rewardList = Given(all, false).List()});
}
ON(SmelterCGMessage::CG_Smelter_Decompose, ERetrieveItemType kind, std::vector<SmelterInfo> all) {
  Given given(all, true);
  // The keys are unique, so equal sizes mean that the whole set of heroes would go.
  if (given.heroKeys.size() == given.heroes.heroes.size()) throw std::invalid_argument("one hero must stay");
  if (!given.heroKeys.empty()) UseUp(given.heroKeys);
  for (int64_t key : given.pieceKeys) Remove(given.items, given.items.Equip(key));
  // The constructor has only compared the numbers; the fragments are taken here.
  for (auto& some : given.fragments)
    if (!Pay(some)) throw std::invalid_argument("the player hasn't that many");
  Reply(GC_Smelter_Decompose_Msg{.smelter = static_cast<int32_t>(kind)});
  given.Grant();
}
ON(SmelterCGMessage::CG_Smelter_Recover, ERetrieveItemType kind, std::vector<SmelterInfo> all) {
  Given given(all, false);
  // Payment comes before the first change, so a player with too few diamonds keeps his things as
  // they were.
  if (!Pay({ItemKinds::Diamond, 0, given.diamonds})) return Reply(GC_Smelter_Recover_Msg{.feedback = Refused::TooFewDiamonds});
  // For a reset the constructor lets through only heroes, ornaments and equipment, so whatever
  // reaches the last branch is a piece of equipment.
  for (auto& one : all) {
    if (one.itemType == ItemKinds::Hero) {
      auto& hero = given.heroes.Find(one.key);
      Begin(hero);
      UpdateHero(hero);
      TakeOffGems(one.key);  // only grown heroes can wear them, and now nobody could take them off
    } else if (one.itemType == ItemKinds::ornaments) {
      auto& ornament = given.ornaments.Find(one.key);
      ornament.lv = ornament.refinelv = ornament.exp = 0;
      TellOrnament(UpdateKind::Changed, ornament);
    } else {
      auto& piece = given.items.Equip(one.key);
      piece.lv = 0;
      // If this entry stayed, AddRefining would return the same stones again at the next reset.
      given.items.refined.erase(one.key);
      given.items.levelSilver.erase(one.key);
      Me().Get<ReplacedCopies>().stages.erase(one.key);
      TellEquip(UpdateKind::Changed, piece);
    }
  }
  Reply(GC_Smelter_Recover_Msg{.smelter = static_cast<int32_t>(kind)});
  given.Grant();
}

// Resets a hero with a request of its own. He loses his levels, and his equipment returns to the bag.
ON(HeronewCGMessage::CG_Hero_reset, OwnedHeroes& heroes, OwnedItems& items, int64_t key) {
  auto& hero = heroes.Find(key);
  if (hero.lv < 2 || hero.lockHero) throw std::invalid_argument("this hero can't be reset");
  if (!Pay({ItemKinds::Diamond, 0, StaticDataCenter::GetConstVO()->hero.resetHeroConsume}))
    return Reply(GC_Hero_reset_Msg{.feedback = Refused::TooFewDiamonds});
  // The request is empty because the altar's checks and prices don't apply here; the object only
  // carries the gain to Grant.
  Given given({}, true);
  // Has to be read before Begin, which sets the level to 1.
  given.gain = HeroDataCenter::SpentOnLevels(hero.lv);  // the altar has shown this amount, which depends only on the tables
  for (auto& piece : items.equips)
    if (piece.heroKey == key) Wear(piece, 0);
  // TakeOffGems is one of these functions; soul_gems.cpp registers it at the start.
  for (auto* takeOff : takesOff) takeOff(key);
  Begin(hero);
  Reply(GC_Hero_reset_Msg{.showHeroDetailedList = {Make<HeroAttributeBean>(hero)}});
  given.Grant();
}
