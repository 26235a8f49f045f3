/*
 * Loads small tables and checks what StaticDataCenter and the message table make of them: lists of
 * waves, units, pictures, extra messages, tower locks and VIP icons. The fixture gathers the log,
 * so the tests can check messages as well as results. Tables and language are global, so the
 * fixture puts the language back and loads an empty list after each test.
 */
#include "staticdata/static_data_center.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/localization.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/shared/texts.h"
#include "tests/errors.h"

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {
// Takes messages of any severity, unlike a receiver that filters for errors.
class StaticDataCenterTest : public testing::Test {
 protected:
  std::vector<std::string> log;
  // Stands after the log that it writes to, so the list exists before the first message can come.
  // The destructor removes the receiver while the list is still alive.
  int receiver = Log::AddReceiver([this](Severity, std::string_view text) { log.emplace_back(text); });
  std::string language = NorvikLocalization::curLanguage;
  ~StaticDataCenterTest() override {
    Log::RemoveReceiver(receiver);
    NorvikLocalization::curLanguage = language;
    Table::Load({});
  }
};

// The same files are loaded twice, so lists that grew with each load would show their waves
// doubled. The column isXtreme sorts them: 0 and 3 are in the list of the level, 3 is also a
// special of the chapter, and 4 is a nightmare and missing from the level's list.
TEST_F(StaticDataCenterTest, ListsWavesOnceHoweverOftenTablesAreLoaded) {
  // The waves name levels 12 and 13, but no table of levels is loaded with them.
  ExpectError("there is no 12 in BattleLevelInfoVO");
  ExpectError("there is no 13 in BattleLevelInfoVO");
  std::vector<Table::File> files{
      {"BattleNormalSetVO", "waveID,chapter,levelID,isXtreme\n1201,1,12,0\n1202,1,12,3\n1203,1,12,4\n1301,1,13,5\n"}};
  Table::Load(files);
  Table::Load(files);
  EXPECT_THAT(StaticDataCenter::GetBattleNormalsInLevel(12), ElementsAre(1201, 1202));
  EXPECT_THAT(StaticDataCenter::GetBattleSpecialsInChapter(1), ElementsAre(1202));
  EXPECT_THAT(StaticDataCenter::GetBattleNightmaresInChapter(1), ElementsAre(1203));
  EXPECT_TRUE(StaticDataCenter::GetBattleNormalsInLevel(14).empty());
}

// A chance of 0 is refused and the default of 10000 stays, so 2500 becomes 0.25. The other cells
// of the row still count: 250 / 500 = 0.5 and 5 / 25 = 0.2.
TEST_F(StaticDataCenterTest, ConvertsUnitsAndNeverDividesByZero) {
  ExpectError("chance can't be");
  Table::Load({{"constantTemplateVO", "id,time,chance,frameRate\n1,500,0,25\n"}});
  EXPECT_THAT(log, Contains("constantTemplateVO.csv:2: chance can't be \"0\""));
  EXPECT_FLOAT_EQ(StaticDataCenter::GetTime(250), 0.5f);
  EXPECT_FLOAT_EQ(StaticDataCenter::GetFrameTime(5), 0.2f);
  EXPECT_FLOAT_EQ(StaticDataCenter::GetPercent(2500), 0.25f);
  EXPECT_EQ(StaticDataCenter::GetMana(-15000), -1);

  // With a header but no row, the defaults have to serve: 250 then means a quarter, so the default
  // for time is 1000.
  Table::Load({{"constantTemplateVO", "id,time\n"}});
  EXPECT_THAT(log, Contains("Id=1 isn't found in constantTemplateVO"));
  EXPECT_EQ(StaticDataCenter::GetConstVO()->chance, 10000);
  EXPECT_FLOAT_EQ(StaticDataCenter::GetTime(250), 0.25f);
}

// The picture tables share one set of IDs, in which the first 300 stays and the later one is
// reported. In Korean 300 leads to 310, which comes from another table. Arabic has no column, so
// the picture keeps its own ID.
TEST_F(StaticDataCenterTest, FindsAPictureInTheLanguageOfThePlayer) {
  ExpectError("ID is exist in this Dic!300");
  ExpectError("imageId=7");
  Table::Load({{"IconImageData", "imageID,atlasName,imageName\n300,icons,plain\n"},
               {"HeadIconImageData", "imageID,atlasName,imageName\n310,heads,korean\n"},
               {"FIXIDIMAGE", "imageID,atlasName,imageName\n300,fixed,late\n"},
               {"multiLanguageIconTemplateVO", "ID,English,ChineseTraditional,Korean,ChineseSimplified\n300,300,300,310,300\n"}});
  EXPECT_THAT(log, Contains("FIXIDIMAGEDataCenter, ID is exist in this Dic!300"));
  NorvikLocalization::curLanguage = "Korean";
  EXPECT_EQ(StaticDataCenter::GetIconImageData(300)->imageName, "korean");
  NorvikLocalization::curLanguage = "Arabic";
  EXPECT_EQ(StaticDataCenter::GetIconImageData(300)->imageName, "plain");
  // Drops the messages of loading, so that the checks below see only those of the lookups. An ID
  // of -1 finds nothing silently, while an unknown 7 is reported once.
  log.clear();
  EXPECT_FALSE(StaticDataCenter::GetIconImageData(-1));
  EXPECT_TRUE(log.empty());
  EXPECT_FALSE(StaticDataCenter::GetIconImageData(7));
  EXPECT_THAT(log, ElementsAre("GetIconImageData: image is not existed. imageId=7"));
}

// The parameters in otherid become messages with the IDs that follow, and take over the priority.
// The 7 would be 5001, but that row exists and wins; the 8 becomes 5002. Rows() lists the two
// loaded rows without the made one.
TEST_F(StaticDataCenterTest, MakesAMessageOfEachParameter) {
  ExpectError("重复的ID 5001");
  Table::Load({{"messageTemplateVO", "ID,parameter1,priority,otherid\n5000,1,9,7||8\n5001,2,3,\n"}});
  EXPECT_THAT(log, Contains("messageTemplateVO 出现重复的ID 5001"));
  EXPECT_EQ(messageTemplateVODataCenter::GetTemplateVO(5001)->parameter1, 2);
  auto second = messageTemplateVODataCenter::GetTemplateVO(5002);
  EXPECT_EQ(second->parameter1, 8);
  EXPECT_EQ(second->priority, 9);
  EXPECT_EQ(second->ID, 5002);
  EXPECT_EQ(messageTemplateVODataCenter::Rows().size(), 2u);
}

TEST_F(StaticDataCenterTest, LooksUpTowerPostsAndVipIcons) {
  ExpectError("in ImageResData");
  Table::Load({{"BattleTowerTemplateVO", "ID,levelID,towerID,openType,openArgument\n1,12,3,1,30\n"},
               {"VipTemplateVO", "vipLv,vipIntegral,iconId\n4,1,0\n5,2,0\n6,3,77\n8,4,78\n"}});
  // The answer is the level still needed, or 0 if the post is open. A post without a row counts as
  // open.
  EXPECT_EQ(StaticDataCenter::IsTowerLocked(3, 12, 29), 30);
  EXPECT_EQ(StaticDataCenter::IsTowerLocked(3, 12, 30), 0);
  EXPECT_EQ(StaticDataCenter::IsTowerLocked(4, 12, 1), 0);
  // The search goes up one level at a time and passes over 4 and 5, whose icon is 0. It ends at
  // the first level without a row, so from 6 it never gets to the icon of 8.
  EXPECT_EQ(StaticDataCenter::GetNextVipWithIcon(3)->vipLv, 6);
  EXPECT_FALSE(StaticDataCenter::GetNextVipWithIcon(6));  // 7 is missing
}
}  // namespace
