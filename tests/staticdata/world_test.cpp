/*
 * Checks how ranks and points find their row, what repeated purchases cost and how many choices an
 * event offers. Small tables are loaded with LoadCsv, and the lookups are tried at the edges of
 * ranges, beyond them and, for prices, on an empty table. The event is filled in by hand and needs
 * no table.
 */
#include <gtest/gtest.h>

#include "pvp/arenanew/season_arena.h"
#include "staticdata/world/arena.h"
#include "staticdata/world/club_boss.h"
#include "staticdata/world/ladder.h"
#include "staticdata/world/mystery_land.h"

namespace {
// Turns a row that wasn't found into 0, so that hits and misses fit into one list of numbers.
int KeyOf(auto row) { return row ? row->ID : 0; }

TEST(Ranks, EachRankHasThePrizeOfItsRange) {
  // Both ends of a range belong to it. Rank 10 at level 12 lies in rows 2 and 4, and the earlier
  // one wins; at level 13 only row 3 fits.
  Table::LoadCsv("ArenaRewardTemplateVO", "ID,rankedCap,rankedBottom,arenaLv\n1,1,1,12\n2,2,10,12\n3,1,10,13\n4,5,20,12\n");
  Table::LoadCsv("ArenaDailyRewardTemplateVO", "ID,seasonRankMinLevel,seasonRankMaxLevel\n1,1,1\n2,2,50\n3,51,999\n");
  // Here the lower end is left out: 100 points still belong to row 1, and 0 points to none.
  Table::LoadCsv("ArenaCardRewardTemplateVO", "ID,scoreLevelMin,scoreLevelMax\n1,0,100\n2,100,200\n");
  // The larger number stands first in these rows, so ranks 2 and 3 belong to row 2.
  Table::LoadCsv("ArmyBossRankingTemplateVO", "ID,topLimit,lowerLimit\n1,1,1\n2,3,2\n");
  struct {
    int got, expected;
  } cases[] = {
      {KeyOf(ArenaRewardTemplateVO::OfRank(1, 12)), 1},
      {KeyOf(ArenaRewardTemplateVO::OfRank(10, 12)), 2},
      {KeyOf(ArenaRewardTemplateVO::OfRank(10, 13)), 3},
      {KeyOf(ArenaRewardTemplateVO::OfRank(21, 12)), 0},
      {KeyOf(ArenaRewardTemplateVO::OfRank(0, 12)), 0},
      {ArenaNewDataCenter::GetArenaDailyRewardByRank(50)->ranks.ID, 2},
      {ArenaNewDataCenter::GetArenaDailyRewardByRank(0)->ranks.ID, 3},  // no rank yet
      {KeyOf(ArenaCardRewardTemplateVO::OfPoints(100)), 1},
      {KeyOf(ArenaCardRewardTemplateVO::OfPoints(0)), 0},
      {KeyOf(ArmyBossRankingTemplateVO::GetArmyBossRankingDataByLv(2)), 2},
      {KeyOf(ArmyBossRankingTemplateVO::GetArmyBossRankingDataByLv(4)), 0},
  };
  for (auto& one : cases) EXPECT_EQ(one.got, one.expected) << "case " << &one - cases;
}

TEST(Ladder, FindsDansAndPrices) {
  // The dans go from the highest down, and the points of a dan are the least it takes. Fewer
  // points than the lowest asks for still give the lowest, and the next dan after the highest is
  // itself.
  Table::LoadCsv("LadderDanTemplateVO", "ladderID,ladderIntegral\n1,3000\n2,2000\n3,1000\n4,500\n");
  EXPECT_EQ(LadderDanTemplateVO::OfPoints(2500)->ladderID, 2);
  EXPECT_EQ(LadderDanTemplateVO::OfPoints(2000)->ladderID, 2);
  EXPECT_EQ(LadderDanTemplateVO::OfPoints(0)->ladderID, 4);
  EXPECT_EQ(LadderDanTemplateVO::OfPoints(0)->Next()->ladderID, 3);
  EXPECT_EQ(LadderDanTemplateVO::OfPoints(9000)->Next()->ladderID, 1);

  // The rows are out of order on purpose: a fifth time costs 30, the price of the highest num, not
  // the 20 of the last row.
  Table::LoadCsv("LadderDanChangeTemplateVO", "num,cost\n1,10\n3,30\n2,20\n");
  EXPECT_EQ(RepeatPrice<LadderDanChangeTemplateVO>(2), 20);
  EXPECT_EQ(RepeatPrice<LadderDanChangeTemplateVO>(5), 30);
  Table::LoadCsv("LadderDanChangeTemplateVO", "num,cost\n");
  EXPECT_EQ(RepeatPrice<LadderDanChangeTemplateVO>(1), 0);
}

// The count goes up to the last choice with a label, so a label on choices[3] gives 4 although
// choices[2] has none, and without labels it is 1. CostOf counts from 1 and reads choices[1] for
// 2, but an event of the kind Rob has two choices and reads choices[2] for it.
TEST(MysteryLand, AnEventOffersOnlyChoicesWithALabel) {
  MysteryLandEventTemplateVO incident;
  EXPECT_EQ(incident.ChoiceCount(), 1);
  incident.choices[1].label = "pay";
  EXPECT_EQ(incident.ChoiceCount(), 2);
  incident.choices[3].label = "run";
  EXPECT_EQ(incident.ChoiceCount(), 4);
  incident.choices[1].cost.count = 2;
  incident.choices[2].cost.count = 3;
  EXPECT_EQ(incident.CostOf(2).count, 2);
  incident.eventType = EmMysteryLandEvent::Rob;
  EXPECT_EQ(incident.ChoiceCount(), 2);
  EXPECT_EQ(incident.CostOf(2).count, 3);
}
}  // namespace
