/*
 * Stores a player's soul gems and handles wearing, feeding, locking and drawing them. New gems
 * come in through Add, which gives them a key and their main attributes and tells the client. The
 * heroKey in a gem names the hero who wears it, and 0 means that it is free; there is no second
 * list to keep in step. Hooks registered at the start pass the gems on to hero attributes, to
 * views of a hero and to hero resets. Feeding and drawing take the payment before they change any
 * gem.
 */
#include "servers/gear/soul_gems.h"

#include "gear/soul_gems/gem_data_center.h"
#include "gear/soul_gems/gem_messages.h"
#include "player/role_records.h"
#include "servers/draw.h"
#include "servers/game.h"
#include "servers/gear/gains.h"
#include "servers/promises.h"
#include "servers/realm.h"
#include "servers/refused.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/static_data_center.h"

COMES_UNASKED(GC_Show_YuhunDetail_Msg);

// The player's soul gems.

namespace {
constexpr int drawsADay = 20;
struct OwnedGems {
  // The key given last. Keys start at 1 and aren't used again after a gem is gone, which leaves 0
  // free to mean no gem.
  int64_t lastKey = 0;
  // In the order of arrival: Add appends, and feeding erases without reordering. NewestGem relies
  // on this.
  std::vector<YuhunInfoBean> gems;
  int32_t drawsLeft = drawsADay;
  YuhunInfoBean& Find(int64_t key) {
    auto found = std::ranges::find(gems, key, &YuhunInfoBean::yuhunKey);
    return found == gems.end() ? throw std::invalid_argument("the player has no such soul gem") : *found;
  }
};
// The gem's kind must have a row in the table, because the pointer is followed without a test.
// Gems get their kind from a checked id or from a row itself.
const SecStoneConfigureTemplateVO& KindOf(const YuhunInfoBean& gem) {
  return *SecStoneConfigureTemplateVODataCenter::GetTemplateVO(gem.yuhunCode, true);
}
bool CanWear(const HeroAttributeBean& hero) { return hero.lv >= StaticDataCenter::GetConstVO()->soulGem.triggerLvl; }
void Tell(GemChange change, std::vector<YuhunInfoBean> gems) {
  Reply(GC_Show_YuhunDetail_Msg{.status = change, .yuhunInfoBean = std::move(gems)});
}

// Sets the main attributes to the values of the gem's level.
void SetMain(YuhunInfoBean& gem) {
  // The list is rebuilt from nothing, so SetMain can be called again after each change of level
  // without doubling entries.
  gem.mainAddAtt.clear();
  for (auto& entry : KindOf(gem).mainPro)
    if (auto row = SecStoneMainProTemplateVODataCenter::GetTemplateVO(entry.at(0), true)) {
      // A gem of level 0 has the base value; the formula for levels is used from 1 on.
      int value = gem.yuhunLv > 0 ? YuHunDataCenter::GetSecStoneMainProTempLevelProperty(row, gem.yuhunLv) : row->base.value;
      gem.mainAddAtt.push_back({row->base.attribute, row->base.type, value});
    }
}
// Adds an attribute that the gem doesn't have yet.
void GainAttribute(YuhunInfoBean& gem) {
  std::vector<const SecStoneAssistantProTemplateVO*> open;
  // Attribute and type are compared together, so a gem can have the same attribute once for each
  // type.
  for (auto* row : SecStoneAssistantProTemplateVODataCenter::Rows())
    if (std::ranges::none_of(gem.assistantAddAtt, [&](auto& one) { return one.attid == row->pro && one.atttype == row->type; }))
      open.push_back(row);
  if (open.empty()) return;
  auto* row = Draw(open, [](auto* one) { return one->appearOdds; });
  // The values are stored for one to five stars, at index 0 to 4. A gem of six stars is clamped to
  // 5 and gets the value at index 4.
  gem.assistantAddAtt.push_back({row->pro, row->type, row->add[static_cast<size_t>(std::clamp(KindOf(gem).starLv, 1, 5)) - 1]});
}
// The result refers to an element of the vector, so it is valid only until the next gem is added
// or erased.
YuhunInfoBean& Add(OwnedGems& owned, int kind) {
  auto& gem = owned.gems.emplace_back();
  gem.yuhunKey = ++owned.lastKey;
  gem.yuhunCode = kind;
  gem.isLock = YuHunLockStausType::UnLock;
  gem.getTime = Now();
  SetMain(gem);
  Tell(GemChange::AddNew, {gem});
  return gem;
}

KEEPS_KIND(ItemKinds::Yuhun, const RewardSlot& what, int64_t by) {
  // Gems can't be taken away by this path, since a negative number is refused. Zero is accepted
  // for a known kind and adds nothing.
  if (by < 0 || by > mostAtOnce || !SecStoneConfigureTemplateVODataCenter::CheckHasID(what.id)) return false;
  for (auto& owned = Me().Get<OwnedGems>(); by > 0; --by) Add(owned, what.id);
  return true;
}

YuHunDataCenter::GemsByPosition WornBy(Player& player, int64_t hero) {
  YuHunDataCenter::GemsByPosition worn;
  for (auto& gem : player.Get<OwnedGems>().gems)
    if (gem.heroKey == hero) worn.emplace(KindOf(gem).position, YuHunDataCenter::MakeYuHunData(gem));
  return worn;
}
// Frees the worn gems that isOff picks, and tells the client in one message, or not at all if none
// was freed. Free gems are skipped before isOff is asked; otherwise the check for heroes who no
// longer exist would pick them too, as no hero has the key 0.
void TakeOff(OwnedGems& owned, auto isOff) {
  std::vector<YuhunInfoBean> free;
  for (auto& gem : owned.gems)
    if (gem.heroKey != 0 && isOff(gem)) {
      gem.heroKey = 0;
      free.push_back(gem);
    }
  if (!free.empty()) Tell(GemChange::TakeOff, free);
}

AT_START {
  heroGains.push_back([](const HeroAttributeBean& hero, HeroWorth& worth) {
    for (auto [what, value] : AddAttHelper::OfGems(WornBy(Me(), hero.key))) {
      auto attribute = static_cast<EmHeroAttributes>(what.first);
      // Ratios go to AddShare and the rest is added as plain values. The leading colons choose the
      // global Add, not the one above that creates gems.
      what.second == AddAttHelper::TenThousandPerRatio ? AddShare(worth, attribute, value) : ::Add(worth, attribute, value);
    }
  });
  heroLooks.push_back([](Player& owner, int64_t hero, GC_Requset_Hero_Data_Msg& seen) {
    for (auto& gem : owner.Get<OwnedGems>().gems)
      if (gem.heroKey == hero) seen.yuHunInfoList.push_back(gem);
  });
  takesOff.push_back(TakeOffGems);
}

// Worn gems count as well, because they stay in the same list. With a maximum of 100 and 20 more
// for the VIP level, there is room at 119 gems and none at 120.
bool HasRoom(const OwnedGems& owned) {
  auto vip = StaticDataCenter::GetVipPrivilegeTemplateVOByVipLv(Me().Get<RoleInfoBean>().vipLv);
  return std::ssize(owned.gems) < StaticDataCenter::GetConstVO()->soulGem.bagMaximumNum + (vip ? vip->secStoneBagNum : 0);
}
}  // namespace

int32_t KindOfGem(Player& player, int64_t key) {
  auto& gems = player.Get<OwnedGems>().gems;
  auto found = std::ranges::find(gems, key, &YuhunInfoBean::yuhunKey);
  return found == gems.end() ? 0 : found->yuhunCode;
}
int64_t NewestGem(int32_t kind) {
  auto& gems = Me().Get<OwnedGems>().gems;
  auto newest = std::find_if(gems.rbegin(), gems.rend(), [=](auto& gem) { return gem.yuhunCode == kind; });
  return newest == gems.rend() ? 0 : newest->yuhunKey;
}

void TakeOffGems(int64_t hero) {
  TakeOff(Me().Get<OwnedGems>(), [=](auto& gem) { return gem.heroKey == hero; });
}
GemPowers GemPowersOf(Player& player, int64_t hero) {
  using namespace HeroAttributes;
  auto worn = WornBy(player, hero);
  auto sum = AddAttHelper::OfGems(worn);
  // Reads only the plain values; ratios of the same attribute are left out.
  auto of = [&](EmHeroAttributes attribute) { return sum[{static_cast<int>(attribute), AddAttHelper::CumulativeVal}]; };
  // The values are assigned by position, so their order must match the fields of GemPowers.
  GemPowers powers{of(SPEED), of(VAMPIRE), of(REBOUNDDAMAGE), of(ANGERRECOVER), of(DOUBLEHIT)};
  for (auto [suit, count] : AddAttHelper::CountSuits(worn))
    if (count >= 4) powers.fourOf = suit;
  return powers;
}

AT_LOGIN(OwnedGems& owned) { Tell(GemChange::AllInfo, owned.gems); }
EVERY_DAY(OwnedGems& owned) { owned.drawsLeft = drawsADay; }
CHANGED(OwnedGems&, OwnedHeroes& heroes) { TellWhoGained(heroes); }
CHANGED(OwnedHeroes& heroes, OwnedGems& owned) {  // gems of a hero who no longer exists return to the bag
  TakeOff(owned, [&](auto& gem) {
    return std::ranges::find(heroes.heroes, gem.heroKey, &HeroAttributeBean::key) == heroes.heroes.end();
  });
}

ON(YuhunCGMessage::CG_Show_YuhunDetail, OwnedGems& owned, int64_t key) { Tell(GemChange::AllInfo, {owned.Find(key)}); }
ON(YuhunCGMessage::CG_Dress_Yuhun, OwnedGems& owned, OwnedHeroes& heroes, int64_t heroKey, std::vector<int64_t> keys) {
  if (!CanWear(heroes.Find(heroKey))) throw std::invalid_argument("this hero can't wear soul gems yet");
  std::vector<YuhunInfoBean> off, on;
  for (int64_t key : keys) {
    auto& gem = owned.Find(key);
    // Frees the place that the new gem needs. The gem itself is left out, so putting on a gem that
    // the hero already wears doesn't take it off.
    for (auto& other : owned.gems)
      if (other.heroKey == heroKey && other.yuhunKey != key && KindOf(other).position == KindOf(gem).position) {
        other.heroKey = 0;
        off.push_back(other);
      }
    gem.heroKey = heroKey;
    on.push_back(gem);
  }
  if (!off.empty()) Tell(GemChange::TakeOff, off);
  Tell(GemChange::PutOn, on);
}
ON(YuhunCGMessage::CG_Unsnatch_Yuhun, OwnedGems& owned, int64_t heroKey, std::vector<int64_t> keys) {
  std::vector<YuhunInfoBean> off;
  // Gems that this hero doesn't wear are passed over, but a key that the player doesn't own
  // throws.
  for (int64_t key : keys)
    if (auto& gem = owned.Find(key); gem.heroKey == heroKey) {
      gem.heroKey = 0;
      off.push_back(gem);
    }
  Tell(GemChange::TakeOff, off);
}

ON(YuhunCGMessage::CG_Strengthen_Yuhun, OwnedGems& owned, int64_t key, std::vector<int64_t> eaten) {
  auto& rules = StaticDataCenter::GetConstVO()->soulGem;
  // The set drops repeated keys, so a gem sent twice feeds only once: 5, 5 and 7 count as two
  // gems.
  std::set<int64_t> food(eaten.begin(), eaten.end());
  if (food.empty() || food.contains(key) || std::ssize(food) > rules.yuHunStrengthOnceUseMax)
    throw std::invalid_argument("these can't be fed to it");
  int64_t exp = 0;
  int gold = 0;
  std::vector<YuhunInfoBean> told;
  // This loop only checks and adds up. The gems are erased further down, after the payment.
  for (int64_t one : food) {
    auto& gem = owned.Find(one);
    if (gem.heroKey != 0 || gem.isLock == YuHunLockStausType::Lock) throw std::invalid_argument("this soul gem isn't free");
    if (auto row = YuHunDataCenter::GetSecStoneLvTmpl(KindOf(gem).starLv, gem.yuhunLv)) {
      exp += row->provideExp;
      gold += row->goldCoinsNum;
    }
    told.push_back(gem);
  }
  // A copy, because the old level is still needed after the gem has grown.
  auto before = owned.Find(key);
  if (before.yuhunLv >= rules.yuhunLevelLimit) return Reply(GC_Show_YuhunDetail_Msg{.feedback = -1});
  if (!Pay({ItemKinds::Silver, 0, gold})) return Reply(GC_Show_YuhunDetail_Msg{.feedback = Refused::TooLittleGold});
  std::erase_if(owned.gems, [&](auto& gem) { return food.contains(gem.yuhunKey); });
  // Looked up anew, since erasing the eaten gems may have moved this one within the vector.
  auto& gem = owned.Find(key);
  auto to = YuHunDataCenter::GrowthBy(*YuHunDataCenter::MakeYuHunData(gem), exp);
  gem.yuhunLv = to.level;
  gem.yuhunExp = static_cast<int32_t>(to.exp);
  SetMain(gem);
  // One attribute for each listed level that was passed: with 3, 6 and 9 in the list, growing from
  // 2 to 7 brings two.
  for (int level : rules.yuhunUnlockPro)
    if (level > before.yuhunLv && level <= gem.yuhunLv) GainAttribute(gem);
  // The grown gem goes first, followed by the copies of the eaten ones.
  told.insert(told.begin(), gem);
  Tell(GemChange::Strengthen, told);
}
ON(YuhunCGMessage::CG_Lock_Yuhun, OwnedGems& owned, int64_t key, YuHunLockStausType state) {
  auto& gem = owned.Find(key);
  gem.isLock = state;
  Tell(GemChange::Lock, {gem});
}

// The player can choose a suit and a place, for a higher price.
ON(YuhunCGMessage::CG_Draw_Yuhun, OwnedGems& owned, int32_t suit, int32_t position) {
  auto& rules = StaticDataCenter::GetConstVO()->soulGem;
  bool isAnything = suit == 0;
  constexpr int noDrawsLeft = -14217, noRoom = -14216;
  if (isAnything && owned.drawsLeft < 1) return Reply(GC_Draw_Yuhun_Msg{.feedback = noDrawsLeft});
  // Asked before the payment, so a full bag costs nothing.
  if (!HasRoom(owned)) return Reply(GC_Draw_Yuhun_Msg{.feedback = noRoom});
  RewardSlot price{ItemKinds::NormalItem, rules.secStoneAdvancedMaterialID, rules.secStoneAdvancedMaterialQuantity};
  if (isAnything) {
    price.id = rules.secStoneRandomMaterialID;
    price.count = rules.secStoneRandomMaterialQuantity;
  }
  int stars = rules.gemstoneShopInitialSelectStarLevel;
  std::vector<const SecStoneConfigureTemplateVO*> pool;
  // A chosen suit and place offer only gems of the shop's fixed star level; a draw without a
  // choice can bring any row.
  for (auto* row : SecStoneConfigureTemplateVODataCenter::Rows())
    if (isAnything || (row->typeID == suit && row->position == position && row->starLv == stars)) pool.push_back(row);
  if (pool.empty() || !Pay(price)) return Reply(GC_Draw_Yuhun_Msg{.feedback = Refused::ItemMissing});
  if (isAnything) --owned.drawsLeft;
  // Three stars on average, as the shop says. Six are very rare.
  constexpr std::array odds{15, 20, 30, 21, 12, 2};
  // The weights belong to rows, not to star levels. If all star levels have equally many rows, the
  // average is (15 + 40 + 90 + 84 + 60 + 12) / 100 = 3.01. In a pool of one star level, all rows
  // weigh the same.
  auto* drawn = Draw(pool, [&](auto* row) { return odds.at(static_cast<size_t>(row->starLv) - 1); });
  auto& gem = Add(owned, drawn->id);
  Reply(GC_Draw_Yuhun_Msg{.roleId = Me().id, .yuhunInfoBean = {gem}});
}
ON(YuhunCGMessage::CG_Get_YuhunShop_Info, const OwnedGems& owned) {
  // The field buyTimes carries the draws that are left, not those already made.
  Reply(GC_Get_YuhunShop_Info_Msg{.buyTimes = owned.drawsLeft, .interval = Realm::Running().UntilNextDay()});
}
