/*
 * Holds the player's ornaments and chips as the server reports them, and answers what can be worn,
 * raised, refined or composed. The handlers bound in CollectObservers change the lists in the
 * per-player state and then announce the news on the data bus. A whole list clears the old one and
 * takes the same path as a single change. The queries return new lists that share the ornament
 * objects, so sorting or filtering them leaves the bag's order alone. Fetching, red points and
 * counts are registered near the end.
 */
#include "gear/ornament/ornament_data_center.h"

#include "core/bounds.h"
#include "core/format.h"
#include "core/localization.h"
#include "core/notices.h"
#include "gear/equip_views.h"
#include "gear/ids.h"
#include "gear/ornament/ids.h"
#include "gear/ornament/ornament_snatching.h"
#include "hero/ids.h"
#include "net/data_bus.h"
#include "net/messages.h"
#include "player/equip_refine.h"
#include "player/functions.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "player/where.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"
#include "ui/audio_mgr.h"
#include "ui/notices.h"
#include "ui/panel.h"
#include "ui/purse.h"
#include "ui/red_points.h"

using NorvikLocalization::Get;

using Kind = OrnamentsTemplateVO;
using Refined = OrnamentsRefineTemplateVO;
// Each row ties an attribute to its base value, its growth per level and its refining bonus. The
// flag marks values that are shown as percentages.
const std::array<OrnamentStat, 8> ornamentStats{{
    {HeroAttributes::Attack, &Kind::attack, &Kind::attackUp, &Refined::attackUp2, false},
    {HeroAttributes::HP, &Kind::hp, &Kind::hpUp, &Refined::hpUp2, false},
    {HeroAttributes::HitRate, &Kind::hit, &Kind::hitUp, &Refined::hitUp2, true},
    {HeroAttributes::Critical, &Kind::crit, &Kind::critUp, &Refined::critUp2, true},
    {HeroAttributes::Dodge, &Kind::dodge, &Kind::dodgeUp, &Refined::dodgeUp2, true},
    {HeroAttributes::Tenacity, &Kind::tenacity, &Kind::tenacityup, &Refined::tenacityup2, true},
    {HeroAttributes::Parry, &Kind::block, &Kind::blockup, &Refined::blockUp2, true},
    {HeroAttributes::Norvik, &Kind::norvik, &Kind::norvikup, &Refined::norvikUp2, true},
}};
int OrnamentStat::Refined(int kind, int level) const {
  // A level without a row in the refining table adds nothing.
  auto row = StaticDataCenter::GetOrnamentsRefineTemplateVO(kind, level);
  return row ? (*row).*refined : 0;
}
std::string OrnamentStat::Text(int value, bool isShare) {
  // Shares are stored in hundredths of a percent: 1250 is shown as 12.5% and 1000 as 10%. Dividing
  // by a floating-point 100 keeps the fraction.
  return isShare ? MUtils::Format("{0:0.##}%", value / 100.) : std::to_string(value);
}

// The template is looked up through OrnamentBagInfo because told has already been moved from.
// OrnamentBagInfo must therefore stay declared before ornamentsTempVO. An unknown id leaves the
// row empty, which callers have to check.
OrnamentDataInfo::OrnamentDataInfo(OrnamentsInfo told)
    : OrnamentBagInfo(std::move(told)),
      ornamentsTempVO(OrnamentsTemplateVODataCenter::GetTemplateVO(OrnamentBagInfo.itemId, true)) {}
bool OrnamentDataInfo::IsFresh() const {
  return OrnamentBagInfo.lv == 0 && OrnamentBagInfo.refinelv == 0 && OrnamentBagInfo.exp == 0;
}
int OrnamentDataInfo::CalculateProvideExp() const {
  // What was spent on reaching the level counts as well: a base of 100 and a totalExp of 450
  // provide 550. Progress within the current level isn't included.
  auto row = StaticDataCenter::GetOrnamentsUpTemplateData(ornamentsTempVO->grade, OrnamentBagInfo.lv);
  return ornamentsTempVO->exp + (row ? row->totalExp : 0);
}
bool OrnamentDataInfo::BagListSortFunc(const Ptr<OrnamentDataInfo>& OrnamentA, const Ptr<OrnamentDataInfo>& OrnamentB) {
  auto place = [](const OrnamentDataInfo& ornament) {
    auto& told = ornament.OrnamentBagInfo;
    auto& kind = *ornament.ornamentsTempVO;
    // The smallest tuple comes first, so negated members and those passed through Falling put the
    // larger value in front. The wearer outranks everything else, and the id settles ties.
    return std::tuple(RankOfWearer(told.heroKey), kind.equipType, -kind.grade, -kind.isGold, MUtils::Falling(told.refinelv),
                      MUtils::Falling(told.lv), -kind.ornamentsID);
  };
  return place(*OrnamentA) < place(*OrnamentB);
}
bool OrnamentDataInfo::EnhanceChooseMaterialSortFunc(const Ptr<OrnamentDataInfo>& OrnamentA,
                                                     const Ptr<OrnamentDataInfo>& OrnamentB) {
  auto place = [](const OrnamentDataInfo& ornament) {
    // False sorts before true, so ornaments meant for experience lead. The others follow by
    // falling grade and then by falling experience provided; the id keeps equal ones in a fixed
    // order.
    return std::tuple(!ornament.IsForExp(), -ornament.ornamentsTempVO->grade,
                      ornament.IsForExp() ? 0 : -ornament.CalculateProvideExp(), ornament.OrnamentBagInfo.itemId);
  };
  return place(*OrnamentA) < place(*OrnamentB);
}

namespace OrnamentDataCenter {
PerPlayer<State> ornaments;

// Only a whole list marks the data as received. A single change doesn't, so that screens still ask for the list.
void SetOrnamentInBag(const GC_Get_OrnamentsInfo_List_Msg& message) {
  DynamicDataCenter::MarkReceived(EmDataType::ORNAMENT_IN_SLOT);
  // Cleared first, or ornaments that the server no longer lists would remain.
  ornaments->ornamentSlotInBag.clear();
  ornaments->ComposeOrnamentID = 0;  // if it was made, it is in this list
  // Goes through the common update, which also announces the news.
  UpdateOrnamentInBag({.statusType = UpdateKind::Added, .updateOrnamentsList = message.updateOrnamentsList});
}
void UpdateOrnamentInBag(const GC_UpDate_OrnamentsInfo_List_Msg& message) {
  for (auto& told : message.updateOrnamentsList) {
    if (message.statusType == UpdateKind::Deleted) {  // only the key counts then
      std::erase_if(ornaments->ornamentSlotInBag, [&](auto& one) { return one->Key() == told.key; });
      continue;
    }
    OrnamentDataInfo ornament(told);
    // Ornaments of unknown kinds never enter the bag. The sorting and filtering below rely on this
    // and dereference ornamentsTempVO without a check.
    if (!ornament.ornamentsTempVO) continue;
    if (message.statusType == UpdateKind::Added && GetShiPingByKey(told.key))
      Log::Error(MUtils::Format("要增加的饰品本来就存在（这是个bug！！！）：ID={0} key={1}", told.itemId, told.key));
    // An ornament that was already there is logged above but still merged by its key.
    MergeUpdate(ornaments->ornamentSlotInBag, message.statusType, std::move(ornament), &OrnamentDataInfo::Key);
    if (message.statusType != UpdateKind::Added || told.itemId != ornaments->ComposeOrnamentID) continue;
    // Reset before the window opens, so that a second ornament of the same kind in this message
    // doesn't open another one. The ornament is then fetched by key, since the local one has been
    // moved from.
    ornaments->ComposeOrnamentID = 0;
    OpenPanel(UIPanelDefine::OrnamentDetailPanel, ComposeAwardOrnament, GetShiPingByKey(told.key));
  }
  // Announced once after the whole message, so listeners don't see it half applied.
  DynamicDataCenter::ReceiveSubData(EmDataType::ORNAMENT_IN_SLOT);
}
void SetOrnamentChipsData(const GC_Get_OrnamentsChipInfo_List_Msg& message) {
  DynamicDataCenter::MarkReceived(EmDataType::ORNAMENTCHIPS_INFO);
  ornaments->ornamentsChipLst.clear();
  UpdateOrnamentChipsData({.statusType = UpdateKind::Added, .updateOrnamentsChipList = message.updateOrnamentsChipList});
}
void UpdateOrnamentChipsData(const GC_UpDate_OrnamentsChipInfo_List_Msg& message) {
  for (auto& told : message.updateOrnamentsChipList)
    MergeUpdate(ornaments->ornamentsChipLst, message.statusType, OrnamentChipsDataInfo{told}, &OrnamentChipsDataInfo::Key);
  DynamicDataCenter::ReceiveSubData(EmDataType::ORNAMENTCHIPS_INFO);
}

Ptr<OrnamentDataInfo> GetShiPingByKey(int64_t key) {
  for (auto& ornament : GetShiPingsInBag())
    if (ornament->Key() == key) return ornament;
  return nullptr;
}
OrnamentList GetShiPingsInBagExcludeExp() {
  auto all = Where(GetShiPingsInBag(), [](auto& ornament) { return !ornament.IsForExp(); });
  std::ranges::stable_sort(all, OrnamentDataInfo::BagListSortFunc);
  return all;
}
Ptr<OrnamentDataInfo> GetFirstShiPingsInBagExcludeExp() {
  auto& all = GetShiPingsInBag();
  // This is the first in bag order, which can differ from the first of the sorted list.
  auto first = std::ranges::find_if(all, [](auto& ornament) { return !ornament->IsForExp(); });
  return first == all.end() ? nullptr : *first;
}
OrnamentList GetShiPingsInBagExcludeExpAndCanRefine() {
  return Where(GetShiPingsInBagExcludeExp(), [](auto& ornament) { return BagDataCenter::IsOrnamentCanRefine(ornament); });
}
OrnamentList GetShiPingsNotEquipExceptKey(int64_t key) {
  // These are the ornaments that can be used up to raise the one with this key, so that one and
  // all worn ones are left out.
  auto all = Where(GetShiPingsInBag(), [&](auto& ornament) { return !ornament.IsWorn() && ornament.Key() != key; });
  std::ranges::stable_sort(all, OrnamentDataInfo::EnhanceChooseMaterialSortFunc);
  return all;
}
OrnamentList GetSPLessQualityNotEquipExceptKey(int quality, int64_t key) {
  // Ornaments for experience pass whatever their grade; the limit applies only to the others.
  return Where(GetShiPingsNotEquipExceptKey(key),
               [&](auto& ornament) { return ornament.IsForExp() || ornament.ornamentsTempVO->grade <= quality; });
}
std::array<Ptr<OrnamentDataInfo>, 2> GetOrnamentsOnHero(int64_t heroKey) {
  std::array<Ptr<OrnamentDataInfo>, 2> worn;
  for (auto& ornament : GetShiPingsInBag())
    if (heroKey != 0 && ornament->OrnamentBagInfo.heroKey == heroKey && !ornament->IsForExp())
      worn[ornament->ornamentsTempVO->equipType == EmEquipPosition::HUFU] = ornament;
  return worn;
}
Ptr<OrnamentDataInfo> GetShiPingInHeroPosition(EmEquipPosition position, int64_t heroKey) {
  return GetOrnamentsOnHero(heroKey)[position == EmEquipPosition::HUFU];
}
bool IsOrnamentOnHero(int64_t heroKey, int ornamentID) {
  return std::ranges::any_of(GetOrnamentsOnHero(heroKey),
                             [&](auto& ornament) { return ornament && ornament->OrnamentBagInfo.itemId == ornamentID; });
}
std::vector<Asked> TakeOffOrnamentsInHero(int64_t heroKey) {
  std::vector<Asked> asked;
  for (auto& ornament : GetOrnamentsOnHero(heroKey))
    if (ornament) asked.push_back(OrnamentCGMessage::CG_Unsnatch_Ornaments(heroKey, ornament->Key(), true));
  return asked;
}
OrnamentList GetShiPingsInBagByType(EmEquipPosition position) {
  return Where(GetShiPingsInBag(), [&](auto& ornament) { return ornament.ornamentsTempVO->equipType == position; });
}
int GetOrnamentCount(int ornamentID) {
  return static_cast<int>(
      std::ranges::count_if(GetShiPingsInBag(), [&](auto& ornament) { return ornament->OrnamentBagInfo.itemId == ornamentID; }));
}
// Despite its name, this counts the unworn ornaments of a kind; it doesn't look for a key.
int GetShiPingByKeyUnInHero(int ornamentID) {
  return static_cast<int>(std::ranges::count_if(
      GetShiPingsInBag(), [&](auto& ornament) { return !ornament->IsWorn() && ornament->OrnamentBagInfo.itemId == ornamentID; }));
}
OrnamentList GetStrongShiPinsInBagByType(EmEquipPosition position, int64_t heroKey) {
  auto worn = GetShiPingInHeroPosition(position, heroKey);
  // The grade is compared first and the level only breaks ties, so grade 4 at level 1 beats grade
  // 3 at level 30. An equal one isn't stronger. With an empty slot, every unworn ornament of the
  // type qualifies.
  auto worth = [](auto& ornament) { return std::pair(ornament.ornamentsTempVO->grade, ornament.OrnamentBagInfo.lv); };
  return Where(GetShiPingsInBagByType(position),
               [&](auto& ornament) { return !ornament.IsWorn() && (!worn || worth(ornament) > worth(*worn)); });
}
int GetJingLianCaiLiaoCountByID(int kind, int64_t exceptKey) {
  auto& all = GetShiPingsInBag();
  return static_cast<int>(std::count_if(all.begin(), all.end(), [&](auto& ornament) {
    // Only untouched copies count as refining material, so that no levels or experience are lost.
    // The ornament being refined is excluded by its key.
    return ornament->OrnamentBagInfo.itemId == kind && !ornament->IsWorn() && ornament->IsFresh() && ornament->Key() != exceptKey;
  }));
}

Ptr<OrnamentChipsDataInfo> GetOrnamentChipsInBag(int chip) {
  for (auto& stack : ornaments->ornamentsChipLst)
    if (stack->OrnamentChipsInfo.code == chip) return stack;
  return nullptr;
}
int GetOrnamentChipCount(int chip) {
  // A chip may be spread over several stacks, so all of them are added up, whereas
  // GetOrnamentChipsInBag stops at the first.
  int count = 0;
  for (auto& stack : ornaments->ornamentsChipLst)
    if (stack->OrnamentChipsInfo.code == chip) count += stack->OrnamentChipsInfo.count;
  return count;
}
bool IsOrnmentChipsEnough(const OrnamentsTemplateVO& kind) {
  // One of each chip is needed; many of one kind don't make up for a missing other.
  for (int i = 1; i <= kind.stack; ++i) {
    auto stack = GetOrnamentChipsInBag(kind.ornamentsID * 100 + i);
    if (!stack || stack->OrnamentChipsInfo.count < 1) return false;
  }
  return true;
}
std::vector<Row<OrnamentsTemplateVO>> GetShiPingPickItems() {
  std::vector<Row<OrnamentsTemplateVO>> kinds;
  auto add = [&](Row<OrnamentsTemplateVO> kind) {
    if (kind && std::find(kinds.begin(), kinds.end(), kind) == kinds.end()) kinds.push_back(kind);
  };
  // Integer division drops the chip's number: 30503 / 100 is 305. Kinds of which the player has
  // some chip come first, then those with basis 1, which are offered even without chips. The
  // helper add skips unknown kinds and repeats.
  for (auto& stack : ornaments->ornamentsChipLst)
    add(OrnamentsTemplateVODataCenter::GetTemplateVO(stack->OrnamentChipsInfo.code / 100, true));
  for (auto* row : OrnamentsTemplateVODataCenter::Rows())
    if (row->basis == 1) add(OrnamentsTemplateVODataCenter::GetTemplateVO(row->ornamentsID));
  return kinds;
}

int MaxLevel(int grade, int playerLevel) {
  // Stays 0 if no row fits the player's level. If level 20 needs player level 10 and level 40
  // needs 20, a player at 15 gets 20, unless upperLimit is lower.
  int most = 0;
  for (auto* row : OrnamentsUpTemplateVODataCenter::Rows())
    if (row->grade == grade && row->LimitLv <= playerLevel) most = std::max(most, row->lv);
  return std::min(most, StaticDataCenter::GetConstVO()->gear.upperLimit);
}
int MaxRefineLevel(int grade) {
  auto& rules = StaticDataCenter::GetConstVO()->gear;
  // Grade 2 has its own limit; the other grades share one.
  return grade == 2 ? rules.bluerefiningLimit : rules.refiningLimit;
}
int ReachableRefineLevel(int grade, int playerLevel) {
  int most = 0;
  for (auto* row : RefineTemplateVODataCenter::Rows())
    if (row->grade == grade && row->LimitLv <= playerLevel) most = std::max(most, row->refineLv);
  // The player's level decides which rows count, and the grade's own limit still caps the result.
  return std::min(most, MaxRefineLevel(grade));
}
Growth Grown(const OrnamentsTemplateVO& kind, int level, int exp, int playerLevel) {
  int most = MaxLevel(kind.grade, playerLevel);
  // Pays for one level after another. Level 3 with 250 experience, where the next levels cost 100
  // and 200, becomes level 4 with 150 left of the 200 needed.
  for (;; ++level) {
    auto next = StaticDataCenter::GetOrnamentsUpTemplateData(kind.grade, level + 1);
    // The last 0 says that there is no next level. Experience left over is returned, not dropped.
    if (level >= most || !next) return {level, exp, 0};
    if (exp < next->exp) return {level, exp, next->exp};
    exp -= next->exp;
  }
}

std::string NameOf(const OrnamentsTemplateVO& kind) { return MUtils::GetHeroQualityColor(kind.grade) + Get(kind.nameID) + "[-]"; }
std::string TitleOf(const OrnamentsTemplateVO& kind) {
  return MUtils::GetItemQualityColor(kind.grade) + Get(kind.nameID) + "[-]";
}
BagEntry EntryOf(const OrnamentDataInfo& ornament) {
  BagEntry entry;
  entry.thing = {ItemKinds::ornaments, ornament.OrnamentBagInfo.itemId, 0};
  entry.key = ornament.Key();
  entry.looks = GetCommonItemInfo(ItemKinds::ornaments, ornament.OrnamentBagInfo.itemId);
  entry.level = ornament.OrnamentBagInfo.lv;
  entry.refineLevel = ornament.OrnamentBagInfo.refinelv;
  return entry;
}

namespace {
// A player may own ornaments or chips before the function opens.
WHEN_OPENED(Functions::Ornament, AskUntilTold([] { return OrnamentCGMessage::CG_Get_OrnamentsList(false); });
            AskUntilTold([] { return OrnamentCGMessage::CG_Get_OrnamentsChipList(false); }));
// Before the function opens, this sends nothing; the requests under WHEN_OPENED follow once it
// does.
FETCH(ORNAMENT_IN_SLOT, if (RoleDataCenter::IsFunctionOpened(Functions::Ornament)) OrnamentCGMessage::CG_Get_OrnamentsList(true));
FETCH(ORNAMENTCHIPS_INFO,
      if (RoleDataCenter::IsFunctionOpened(Functions::Ornament)) OrnamentCGMessage::CG_Get_OrnamentsChipList(true));
KEEPS(ORNAMENT_IN_SLOT, [](int kind, int id) -> std::optional<int64_t> {
  // No value means that the id belongs to another kind of item, which differs from owning 0 of it.
  if (kind != ItemKinds::ornaments) return std::nullopt;
  // The id may name a chip or a finished ornament, so both are counted.
  return GetOrnamentChipCount(id) + GetOrnamentCount(id);
});
const RedPointRule canCompose("OrnementCanComposite", {EmDataType::ORNAMENTCHIPS_INFO, EmDataType::NEW_FUNCTION_OPEN}, [] {
  std::vector<int64_t> kinds;
  // While the function is closed, no kind is reported. NEW_FUNCTION_OPEN is among the triggers so
  // that the dots appear as soon as it opens.
  if (!RoleDataCenter::IsFunctionOpened(Functions::Ornament)) return kinds;
  for (auto& kind : GetShiPingPickItems())
    if (IsOrnmentChipsEnough(*kind)) kinds.push_back(kind->ornamentsID);
  return kinds;
});
ANSWERS(noticeActions::fetchOrnamentChips, [] {  // the server has found the client's chips to be wrong
  ornaments->ornamentsChipLst.clear();
  // A pending composition was based on the wrong chips, so it is no longer waited for.
  ornaments->ComposeOrnamentID = 0;
  OrnamentCGMessage::CG_Get_OrnamentsChipList(true);
});
// Through this list, the bag's code can take off a hero's ornaments without depending on this
// module.
AT_START { BagDataCenter::takeOffOthers.push_back(TakeOffOrnamentsInHero); }
}  // namespace
}  // namespace OrnamentDataCenter

namespace {
// The sound is a template parameter, so each instance is a plain function without arguments that
// can serve as a message handler.
template <int sound>
void Sound() {
  AudioMgr::PlaySound(sound);
}
void GC_Streng_Ornaments() {
  Tip("Ornament_Strength_Success");
  Sound<AudioMgr::AUDIOID_ORNAMENT_REFINE>();
}
void GC_Grab_RoleInfoList(const GC_Grab_RoleInfoList_Msg& message) {
  // While automatic snatching waits for players, the answer belongs to it alone and is neither
  // stored nor announced here.
  if (AutoSnatch::state->autoStep == AutoSnatch::STEP_REQUEST_PLAYER) return AutoSnatch::SetAutoGrabRoleInfoList(message);
  auto& list = OrnamentDataCenter::ornaments->grabRoleInfoList = message.grabRoleInfoList;
  // The levels are swapped between the two pairs, so types rise while levels fall: type 1 at level
  // 30, type 1 at level 20, then type 2.
  std::stable_sort(list.begin(), list.end(), [](auto& a, auto& b) { return std::pair(a.type, b.lv) < std::pair(b.type, a.lv); });
  // The list of players has no data type of its own and is announced as news about chips.
  DynamicDataCenter::ReceiveSubData(EmDataType::ORNAMENTCHIPS_INFO);
}
}  // namespace
MESSAGES(OrnamentGCMessage);
void OrnamentGCMessage::CollectObservers() {
  using namespace OrnamentDataCenter;
  On(UpdateOrnamentChipsData);
  On(SetOrnamentChipsData);
  On(UpdateOrnamentInBag);
  On(SetOrnamentInBag);
  // Putting on and taking off have no handler here; what they change in the bag arrives through
  // the ornament updates.
  On<GC_Dress_Ornaments_Msg>();
  On<GC_Unsnatch_Ornaments_Msg>();
  On<GC_Streng_Ornaments_Msg>(GC_Streng_Ornaments);
  On<GC_Refine_Ornaments_Msg>(Sound<AudioMgr::AUDIOID_ORNAMENT_REFINE>);
  On<GC_Compose_Ornaments_Msg>(Sound<AudioMgr::AUDIOID_ORNAMENT_COMPOSS>);
  On(GC_Grab_RoleInfoList);
}
