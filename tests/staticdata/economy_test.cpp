/*
 * Proves that the sample world is closed: what its tables define can also be obtained. GivenThings
 * collects what the tables and the world file hand out, and the test then adds what can be made
 * from that, until the rows left over are those without a source. The set only grows, and things
 * are made only from what is already in it, so sources have to be added before the steps that
 * build on them.
 */
#include <gtest/gtest.h>

#include <regex>
#include <set>

#include "core/text.h"
#include "engine/files.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/gear/equipment.h"
#include "staticdata/gear/items.h"
#include "staticdata/gear/ornaments.h"
#include "staticdata/shared/reward.h"
#include "staticdata/world/team_fighting.h"

namespace {
using Thing = std::pair<std::string, int>;  // a table and a row of it

// Columns that name what is paid or used up, or that only show a thing. All others give it.
bool Gives(const std::string& table, const std::string& column) {
  // Matched against the whole of table name, space and column name. A column that isn't listed
  // counts as a source, so a new column for a price has to be added here, or it would hide that a
  // thing can't be obtained.
  static const std::regex takes(
      "(ActivityExchange|EquipExchange|Lottery|Offer)TemplateVO itemType.*|PubFreeTemplateVO (itme|roundItem)Type|"
      "PvPshopTemplateVO sellType|LotteryTemplateVO showType|ArenaSeasonTimeTemplateVO .*|MysteryLandEventTemplateVO costType.*|"
      "(Artifact\\w+|BlackMarketSetting|MysticalShopSetting|GrowupAdvance|GrowupNewStar|HeroBagNum|Promotion\\w*|Refine|"
      "SuccinctID|"
      "Pet|ArenaLv|LevelRecommend|elegyAutoPay|formula|heroExp|mine|obtain)(TemplateVO)? .*");
  return !std::regex_match(table + " " + column, takes);
}
std::set<Thing> GivenThings() {
  std::set<Thing> given;
  auto add = [&](const RewardSlot& slot) {
    if (auto target = slot.Target(); target.id > 0) given.emplace(target.table, target.id);
  };
  // Goes by the layout that each table describes, so a new table takes part without a change here.
  // Links are single columns that point to a row elsewhere, and lists of rewards are handled
  // separately below.
  for (auto& [name, store] : Table::All()) {
    auto layout = store->describe();
    for (size_t i = 0; i < store->count; ++i) {
      const char* row = store->rows + i * store->rowSize;
      for (auto& link : layout.links)
        if (auto target = link.target(row + link.offset); target.id > 0 && Gives(name, layout.columns[link.column].name))
          given.emplace(target.table, target.id);
      for (auto& column : layout.columns)
        if (column.read == &Table::ReadText<std::vector<RewardSlot>>)
          for (auto& slot : *reinterpret_cast<const std::vector<RewardSlot>*>(row + column.offset)) add(slot);
    }
  }
  auto world = Files::Read("sample/world.json").value();
  // Rewards in the world file are triples of kind, id and count. The pattern wants exactly one
  // blank after each comma, so a file that is formatted otherwise would yield nothing.
  const std::regex slot(R"(\[(\d+), (\d+), \d+\])");
  for (std::sregex_iterator found(world.begin(), world.end(), slot), end; found != end; ++found)
    add({static_cast<EItemType>(MUtils::PraseInt((*found)[1].str(), 0)), MUtils::PraseInt((*found)[2].str(), 0), 1});
  return given;
}

// Whatever a player can see or need comes from somewhere: it is won, sold or given, or made of what is.
TEST(SampleWorld, EveryItemCanBeObtained) {
  Table::LoadAll("sample/tables");
  auto given = GivenThings();
  for (auto* row : VipPrivilegeTemplateVODataCenter::Rows()) given.emplace("ItemTemplateVO", row->vipDailyGift);
  for (auto* row : TeamFightingTemplateVODataCenter::Rows())
    for (int box : MUtils::GetIntArrayInString(row->bonus, '|')) given.emplace("ItemTemplateVO", box);

  // Adds a thing only if what it is made from is already given. A target of 0 means that nothing
  // is made.
  auto make = [&](const std::string& table, int from, int to) {
    if (to > 0 && given.contains({table, from})) given.emplace(table, to);
  };
  constexpr int grades = 5, ofParts = 100;
  // Parts carry the id of the whole followed by two digits, so 12345 would belong to 123. This
  // runs before the upgrades, which may start from a piece put together here.
  for (auto* row : EquipTemplateVODataCenter::Rows()) make("EquipTemplateVO", row->equipID, row->equipID / ofParts);
  // One pass may miss a step whose source appears later in the table. Each further pass carries a
  // chain on by at least one grade, whatever the order of the rows.
  for (int i = 0; i < grades; ++i)
    for (auto* row : EquipTemplateVODataCenter::Rows()) make("EquipTemplateVO", row->equipID, row->evolveID);
  for (auto* row : OrnamentsTemplateVODataCenter::Rows())
    make("OrnamentsTemplateVO", row->ornamentsID, row->ornamentsID / ofParts);
  for (auto* row : ItemTemplateVODataCenter::Rows()) make("ItemTemplateVO", row->itmeID, row->syntheticID);

  const std::set<int> onlyShown{39999, 99999,  // stand for any soul gem and any gear
                                1008};         // ten fragments open a box in its place
  // Gathers the missing rows in one text, so that a single failure names all of them.
  std::string missing;
  for (std::string table :
       {"ItemTemplateVO", "EquipTemplateVO", "OrnamentsTemplateVO", "HeroFragmentTemplateVO", "ArtifactTemplateVO"})
    for (auto& [id, row] : Table::All().at(table)->index)
      if (!given.contains({table, id}) && !onlyShown.contains(id)) missing += Str(table, " ", id, "\n");
  EXPECT_EQ(missing, "") << "needed, and never given";
  Table::Load({});
}
}  // namespace
