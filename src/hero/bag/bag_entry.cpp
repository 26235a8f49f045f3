/*
 * Turns each stack or piece that the player owns into one value type, and uses or sells it through
 * the message that fits its kind. An entry is a snapshot: its id, count and key are copied when it
 * is built, and Now() searches the bag for the same key later on. Use() decides whether to refuse,
 * to open a screen or to act at once, and Use(count) sends the message. The branches tell the
 * kinds apart by which table row is set, not by thing.kind.
 */
#include "hero/bag/bag_entry.h"

#include "core/format.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "hero/bag/ids.h"
#include "hero/hero_bag.h"
#include "hero/hero_messages.h"
#include "hero/hero_queries.h"
#include "player/bag_messages.h"
#include "player/equip_refine.h"
#include "player/functions.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "staticdata/commerce/gifts.h"
#include "ui/panel.h"

using NorvikLocalization::Get;

// Both halves of the key must match, so a piece whose wearer has changed since the key was taken
// gives null.
Ptr<EquipDataInfo> BagDataCenter::GetEquipByKey(std::pair<int64_t, int64_t> key) {
  auto all = GetEquipsInBag();
  auto found = std::ranges::find(all, key, [](auto& piece) { return piece->Key(); });
  return found == all.end() ? nullptr : *found;
}

// Without a table row the stack passes for a normal item. It keeps its id and count, but the entry
// is then false as a bool.
BagEntry::BagEntry(const ItemDataInfo& stack)
    : thing{stack.itemTemplateVO && stack.itemTemplateVO->type == ItemKinds::TimeItem ? ItemKinds::TimeItem
                                                                                      : ItemKinds::NormalItem,
            stack.itemBagInfo.itemId, stack.itemBagInfo.count},
      key(stack.Key()),
      goesBadAt(stack.GoesBadAt()),
      item(stack.itemTemplateVO),
      isGiftToOpen(stack.IsGiftToOpen()) {}
BagEntry::BagEntry(const HeroDebrisData& stack)
    : thing{stack.heroDebrisTmpl && stack.heroDebrisTmpl->herocampType != 0 ? ItemKinds::HeroDebrisNotSingle
                                                                            : ItemKinds::HeroDebris,
            stack.heroDebrisServerData.heroFragmentId, stack.heroDebrisServerData.count},
      key(stack.Key()),
      fragments(stack.heroDebrisTmpl) {}
// The refine level is looked up with the member key. That works because key is declared before
// refineLevel in the struct, and members are initialised in that order.
BagEntry::BagEntry(const EquipDataInfo& piece)
    : thing{ItemKinds::EquipmentAndDebris, piece.equipBagInfo.equipId, piece.equipBagInfo.count},
      key(piece.equipBagInfo.key),
      heroKey(piece.equipBagInfo.heroKey),
      equip(piece.equipTemplateVO),
      level(piece.equipBagInfo.lv),
      refineLevel(BagDataCenter::GetEquipRefineLev(key)),
      price(piece.equipBagInfo.price) {}
BagEntry::BagEntry(const FragmentDataInfo& stack)
    : thing{ItemKinds::EquipmentAndDebris, stack.fragmentBagInfo.itemId, stack.fragmentBagInfo.count},
      key(stack.Key()),
      equip(stack.fragmentTemplateVO) {}

// Searches only the items and the pieces that nobody wears, the kinds that CanSell() accepts.
// Fragments of either sort give an empty entry.
BagEntry BagEntry::Now() const {
  if (item)
    for (auto& stack : BagDataCenter::GetItemsInBag())
      if (stack->Key() == key) return BagEntry(*stack);
  if (equip && !IsFragment())
    for (auto& piece : BagDataCenter::GetEquipsNotInHero())
      if (piece->equipBagInfo.key == key) return BagEntry(*piece);
  return {};
}
Ptr<EquipDataInfo> BagEntry::Piece() const {
  return equip && !IsFragment() ? BagDataCenter::GetEquipByKey({key, heroKey}) : nullptr;
}
// With 30 needed and 75 in the stack, Makes() gives 75 / 30 = 2 and 15 fragments are left over.
int BagEntry::Needed() const { return fragments ? fragments->synthesis : IsFragment() ? equip->stack : 0; }
std::string BagEntry::Growth() const {
  if (level <= 0 && refineLevel <= 0) return "";
  return Str("Lv.", level, refineLevel > 0 ? Str(" +", refineLevel) : "");
}
int BagEntry::Price() const { return item ? item->recyclingPrice : equip ? equip->sell : fragments ? fragments->thePrice : 0; }

// For equipment fragments the count is ignored, since the message takes only the key. A finished
// piece sends nothing.
void BagEntry::Use(int count) const {
  if (fragments) {
    HeroDataCenter::CompoundHero(key, count);
  } else if (equip) {
    if (IsFragment()) BagInfoCGMessage::CG_Compose_BagInfo(key, true);
  } else if (item) {
    auto used = BagInfoCGMessage::CG_UseItem_BagInfo(key, count);
    if (item->type == ItemKinds::HeroGiftBag) BagDataCenter::bag->heroGiftBag = used;
  }
}

void BagEntry::Sell(int count) const {
  if (item)
    BagInfoCGMessage::CG_BatchSell_BagInfo({{BagKind::Item, key, count}}, true);
  else if (fragments)
    HeronewCGMessage::CG_Sell_Herofragment(key, count, true);
  else if (equip && !IsFragment())
    EquipCGMessage::CG_Sell_Equip(equip->equipID, count, true);
}

namespace {
// Why the player can't use the item now. Empty if it can be used.
std::string Refusal(const ItemTemplateVO& item) {
  constexpr int horn = 48;
  auto& role = RoleDataCenter::Info();
  // The first check that fails supplies the text, so a player whose level is too low hears of that
  // before anything else.
  if (role.lv < item.uselevel) return Get("BagUseLevelPrompt", item.uselevel);
  if (item.usePanelID == horn && role.lastShieldTime > 0) return Get("UseHorn_ForbidTips");
  if (!item.usePanel.empty() && !RoleDataCenter::IsFunctionOpened(item.usePanelID)) return Get("BagItemFunctionOpen");
  if (item.type == ItemKinds::SyntheseItem && item.usePanel.empty() &&
      !BagDataCenter::CheckItemIsEnough(item.itmeID, item.synthetic))
    return Get("Bag_Prompt_SyntheseNotEnoughTip", item.synthetic);
  return "";
}
}  // namespace

// The order of the cases matters: fragments are settled first, so that all code after the test of
// item can rely on its row.
void BagEntry::Use() const {
  if (fragments && Makes() > 1) {
    OpenPanel(UIPanelDefine::BagBatchUse, *this);
    return;
  }
  // Reached with enough for exactly one hero, or for one or more pieces of equipment, which are
  // composed without asking for a number.
  if (IsFragment() && Makes() > 0) return Use(1);
  if (!item) return;
  if (auto refusal = Refusal(*item); !refusal.empty()) return UIPopTipsManager::PopText(refusal);
  if (!item->usePanel.empty()) {
    // The setting holds a panel's name and perhaps a page after a comma: "SomePanel,2" opens
    // SomePanel with page 2, while "SomePanel" alone opens it without arguments.
    auto parts = MUtils::Split(item->usePanel, ",");
    int page = parts.size() > 1 ? MUtils::PraseInt(parts[1], -1) : -1;
    OpenPanel(std::string(parts[0]), page < 0 ? Args() : Args::Of(page));
    return;
  }
  if (item->type == ItemKinds::SyntheseItem) {
    OpenPanel(UIPanelDefine::UISynthesePanel, *this);
    return;
  }
  auto gift =
      item->type == ItemKinds::GoodieBag ? giftTemplateVODataCenter::GetTemplateVO(item->useID, item->useID > 0) : nullptr;
  if (gift && gift->openType == 2) {
    OpenPanel(UIPanelDefine::GiftpackageChoose, key, gift->giftID);
    return;
  }
  // A single item, or one whose row doesn't allow batches, is used at once without a question.
  if (thing.count > 1 && item->batchUse == 1)
    OpenPanel(UIPanelDefine::BagBatchUse, *this);
  else
    Use(1);
}
