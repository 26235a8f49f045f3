/*
 * Merges rewards into lists and gathers what views show of a kind and id. GetCommonItemInfo lets
 * RewardSlot turn the pair into a table name and a row id, and finds the reader for that table.
 * ReadRow fetches the row and hands it to the matching Read, which fills the common fields through
 * Describe and then adds its own.
 */
#include "ui/rewards.h"

#include "core/localization.h"
#include "staticdata/battle/heroes.h"
#include "staticdata/gear/artifacts.h"
#include "staticdata/gear/equipment.h"
#include "staticdata/gear/items.h"
#include "staticdata/gear/ornaments.h"
#include "staticdata/gear/pets.h"
#include "staticdata/gear/soul_gems.h"
#include "staticdata/static_data_center.h"
#include "ui/purse.h"

using namespace ItemKinds;
using NorvikLocalization::Get;

// Equal means the same kind and id; quality isn't compared. Adding 10 and then 5 of one item
// leaves a single entry of 15.
void Rewards::AddItem(int kind, int id, int count) {
  auto same = std::find_if(begin(), end(), [&](auto& one) { return one.rewardKind == kind && one.rewardId == id; });
  if (same == end())
    NewItem(kind, id, count);
  else
    same->rewardCount += count;
}

bool CommonItemInfoBundle::isHeroFragment() const {
  // For gear and ornaments the id tells pieces from whole ones: 999999 is still whole, 1000000 is
  // a fragment.
  constexpr int lastWhole = 999999;
  return itemType == HeroDebris || itemType == HeroDebrisNotSingle ||
         ((itemType == EquipmentAndDebris || itemType == ornaments) && itemID > lastWhole);
}
bool CommonItemInfoBundle::isImportant() const {
  // Normal items need one grade more than the kinds below, and kinds in neither line are never
  // important.
  if (itemType == NormalItem) return grade >= 4;
  return (itemType == EquipmentAndDebris || itemType == HeroDebris || itemType == ornaments || itemType == flag) && grade >= 3;
}

namespace {
using Info = CommonItemInfoBundle;
// Given to heroes and their fragments in place of a grade from the row.
constexpr int heroGrade = 8;

void Describe(Info& info, int icon, const TextKey& name, int grade, const TextKey& text) {
  info.iconID = icon;
  info.nameID = name;
  info.myName = Get(name);
  info.grade = grade;
  info.desc = Get(text);
}
void Read(Info& info, const coinTemplateVO& row) { Describe(info, row.piture, row.nameID, row.trait, row.typeID); }
void Read(Info& info, const ItemTemplateVO& row) {
  Describe(info, row.piture, row.nameID, row.trait, row.displayID);
  // Goodie bags keep the defaults: no upper icon, no gold edge and an itemStar of -1.
  if (info.itemType == GoodieBag) return;
  info.heroLevelIconID = row.uppicture;
  info.isGoldEdge = row.isGold == 1;
  info.itemStar = row.starLvl;
}
void Read(Info& info, const EquipTemplateVO& row) {
  Describe(info, row.piture, row.nameID, row.grade, row.typeID);
  info.isGoldEdge = row.isGold == 1;
  info.textStar = row.star;
}
void Read(Info& info, const HeroFragmentTemplateVO& row) {
  Describe(info, row.piture, row.nameID, heroGrade, row.typeID);
  info.textStar = row.star;
  info.campType = row.campType;
}
void Read(Info& info, const HeroTemplateVO& row) {
  Describe(info, row.piture, row.nameType, heroGrade, row.typeID);
  info.textStar = row.star;
  info.campType = row.campType;
}
void Read(Info& info, const OrnamentsTemplateVO& row) {
  Describe(info, row.piture, row.nameID, row.grade, row.ornamentsTypeID);
  info.isGoldEdge = row.isGold == 1;
}
void Read(Info& info, const FlagTemplateVO& row) {
  Describe(info, row.picture, row.flagNameID, row.grade, row.flagInfoID);
  info.textStar = row.flagLv;
}
void Read(Info& info, const ArtifactTemplateVO& row) {
  Describe(info, row.Icon[0], row.artifactName, row.basicgrade, row.artifactDes);
}
void Read(Info& info, const SecStoneConfigureTemplateVO& row) {
  auto type = StaticDataCenter::Get<SecStoneTypeTemplateVO>(row.typeID);
  // The name comes from the type's row, so without it nothing is filled in, not even the icon.
  if (!type) return;
  Describe(info, row.icon, type->typeName, 0, row.secDescribe);
  info.yuHunPosImgID = row.positionFrame;
  info.yuHunFrameID = row.frame;
  info.itemStar = row.starLv;
}

// An id without a row leaves the info at its defaults, with no message from here. The Read
// overloads must be declared above this template, or it won't find them.
template <class T>
void ReadRow(Info& info, int id) {
  if (auto row = StaticDataCenter::Get<T>(id)) Read(info, *row);
}
// The keys must match the table names that Target gives. A new table needs a Read overload and an
// entry here, else its items end in the warning of GetCommonItemInfo.
const std::map<std::string_view, void (*)(Info&, int)> readers = {
    {"coinTemplateVO", ReadRow<coinTemplateVO>},
    {"ItemTemplateVO", ReadRow<ItemTemplateVO>},
    {"EquipTemplateVO", ReadRow<EquipTemplateVO>},
    {"HeroFragmentTemplateVO", ReadRow<HeroFragmentTemplateVO>},
    {"HeroTemplateVO", ReadRow<HeroTemplateVO>},
    {"OrnamentsTemplateVO", ReadRow<OrnamentsTemplateVO>},
    {"FlagTemplateVO", ReadRow<FlagTemplateVO>},
    {"ArtifactTemplateVO", ReadRow<ArtifactTemplateVO>},
    {"SecStoneConfigureTemplateVO", ReadRow<SecStoneConfigureTemplateVO>},
};
}  // namespace

CommonItemInfoBundle GetCommonItemInfo(int itemType, int itemId, bool getOwnCount) {
  CommonItemInfoBundle info{.itemType = itemType, .itemID = itemId};
  auto target = RewardSlot{static_cast<EItemType>(itemType), itemId}.Target();
  // This kind is read from no table: the id itself serves as the icon.
  if (itemType == ActivityCondition) {
    info.iconID = itemId;
    info.myName = "activityConditionDayName";
  } else if (auto reader = readers.find(target.table); reader != readers.end())
    reader->second(info, target.id);
  else
    Log::Warning(Str("unkown item : type = ", itemType, " id = ", itemId));
  if (getOwnCount) info.ownCount = RoleDataCenter::GetMoneyNum(itemType, itemId);
  return info;
}
CommonItemInfoBundle GetCommonItemInfo(const RewardData& reward) {
  auto info = GetCommonItemInfo(reward.rewardKind, reward.rewardId);
  // Here ownCount holds how many the reward gives, not how many the player has.
  info.ownCount = reward.rewardCount;
  // A quality of 0 leaves the grade from the table.
  if (reward.quality > 0) info.grade = reward.quality;
  return info;
}

bool IsCurrency(int itemType) {
  // The ranges depend on the order of the enum's values: a kind inserted between two ends counts
  // as a currency too.
  return (itemType >= Silver && itemType <= Honor) || itemType == vipnumber || (itemType >= Essence && itemType <= ShakeDice) ||
         itemType == CompetitionJiFen || itemType == RouletteScore || itemType == Mineral || itemType == WuExploit ||
         itemType == LadderMatchMedal || itemType == LadderMatchScore;
}
