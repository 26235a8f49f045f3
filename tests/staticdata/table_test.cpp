/*
 * Tests how CSV text becomes typed rows, and what happens to rows, keys and indexes when tables
 * are loaded again. Types made up for the tests are registered with TABLE and REFERENCE and then
 * read through StaticTable and RowsBy. The fixture keeps the logged errors, so the tests can
 * compare file, line and wording. Bad cells and rows are reported without giving up the rest of
 * the table.
 */
#include "staticdata/table.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "staticdata/shared/reward.h"
#include "tests/errors.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {
struct Picture {
  int imageID = 0;
};
struct Offer {
  RewardSlot reward;
  std::string label;
};
// Has a field of each kind that the reader is tested with: a key inside a struct, text, numbers,
// lists, lists of lists, rewards and numbered slots.
struct LampVO {
  Picture picture;  // its column is the key
  std::string title;
  float power = 0;
  bool on = false;
  std::vector<int> rooms;
  std::vector<std::vector<int>> steps;
  // A number to divide by, with 100 as its default. A 0 in the table is refused, so the default
  // stays.
  Divisor<int, 100> scale;
  int street = 0;
  std::vector<RewardSlot> gifts;
  // The # stands for the number of the slot, counted from 1, so offers[1] is read from
  // rewardType2, reward2ID, rewardNum2 and label_2. The names follow the order of the fields:
  // kind, ID and count of the reward, then the label.
  Slots<Offer, 2, "rewardType#", "reward#ID", "rewardNum#", "label_#"> offers;
};
using LampVODataCenter = StaticTable<LampVO>;
TABLE(LampVO);

struct StreetVO {
  int id = 0;
  int town = 0;
  // Lets several rows share an ID without the error that a repeated key gives in LampVO.
  static constexpr bool keysRepeat = true;
};
TABLE(StreetVO);
REFERENCE(LampVO, street, StreetVO);

class TableTest : public testing::Test {
 protected:
  std::vector<std::string> log;
  int receiver = Log::AddReceiver([this](Severity severity, std::string_view text) {
    if (severity == Severity::Error) log.emplace_back(text);
  });
  ~TableTest() override { Log::RemoveReceiver(receiver); }
};

TEST_F(TableTest, ReadsColumnsByNameAndSaysWhatIsWrong) {
  ExpectAnyErrors();
  // The header begins with a byte order mark, mixes up the order of the columns, lacks rewardNum2
  // and has an unknown column, lamp. The title of the first row holds a comma, doubled quotes and
  // a line break, which the quotes around it allow.
  Table::LoadCsv("LampVO",
                 "\xEF\xBB\xBFtitle,imageID,rooms,power,on,steps,scale,street,gifts,"
                 "reward1ID,rewardType1,rewardNum1,rewardType2,reward2ID,label_1,label_2,lamp\r\n"
                 "\"big, \"\"old\"\"\n lamp\",7,1||3,1.5,1,\"1,2;3\",0,4,\"8,50001,2|11,,1\",11,12,13,21,22,,new,\r\n"
                 "second,7,,0,0,,5,0,,0,0,0,0,0,,,\n"
                 "broken,line\n"
                 "\"open,8,,,,,,,,,,,,\n"
                 "\n"
                 "small,-8,4#5,x,0,,,,\"8,1\",,,,,,,,\n"
                 "half,10,1|x|3,,,,,,,,,,,,,,");
  EXPECT_THAT(log, ElementsAre("LampVO.csv:1: missing columns: rewardNum2",                  //
                               "LampVO.csv:2: scale can't be \"0\"",                         //
                               "LampVO.csv:4: LampVO 出现重复的ID 7",                        //
                               "LampVO.csv:5: 2 cells for 17 columns; the row is left out",  //
                               "LampVO.csv:6: a quote isn't closed; the row is left out",    //
                               "LampVO.csv:8: power can't be \"x\"",                         //
                               "LampVO.csv:8: gifts can't be \"8,1\"",                       //
                               "LampVO.csv:9: rooms can't be \"1|x|3\""));
  // Of two rows with the key 7, the lookup gives the first.
  auto lamp = LampVODataCenter::GetTemplateVO(7);
  EXPECT_EQ(lamp->title, "big, \"old\"\n lamp");
  // An empty part counts as 0 and keeps its place. A part that is no number also becomes 0, but is
  // reported, as for lamp 10 below.
  EXPECT_EQ(lamp->rooms, (std::vector{1, 0, 3}));
  EXPECT_EQ(lamp->steps, (std::vector<std::vector<int>>{{1, 2}, {3}}));
  EXPECT_FLOAT_EQ(lamp->power, 1.5f);
  EXPECT_EQ(700 / lamp->scale, 7);
  ASSERT_EQ(lamp->gifts.size(), 2u);
  EXPECT_EQ(lamp->gifts[0].id, 50001);
  EXPECT_EQ(lamp->gifts[1].count, 1);
  EXPECT_EQ(lamp->offers[0].reward.kind, EItemType::GoodieBag);
  EXPECT_EQ(lamp->offers[1].reward.id, 22);
  EXPECT_EQ(lamp->offers[1].label, "new");
  EXPECT_EQ(LampVODataCenter::Rows().size(), 4u);  // the repeated one too
  EXPECT_EQ(LampVODataCenter::GetTemplateVO(-8)->title, "small");
  EXPECT_EQ(LampVODataCenter::GetTemplateVO(-8)->rooms, (std::vector{4, 5}));
  EXPECT_EQ(LampVODataCenter::GetTemplateVO(10)->rooms, (std::vector{1, 0, 3}));
  EXPECT_FALSE(LampVODataCenter::GetTemplateVO(9));
}

TEST_F(TableTest, KeepsOldRowsAndChecksWhatRowsName) {
  ExpectAnyErrors();
  std::string header = "imageID,title,street\n";
  Table::Load({{"LampVO", header + "7,first,2\n"}, {"StreetVO", "id,town\n2,5\n2,5\n3,6\n"}});
  // This pointer is used again after the next load: old rows must stay readable for those who
  // still hold them, while new lookups find the new row.
  auto old = LampVODataCenter::GetTemplateVO(7);
  EXPECT_EQ(RowsBy<&StreetVO::town>::All(5).size(), 2u);
  EXPECT_EQ((RowsBy<&StreetVO::town, &StreetVO::id>::First(6, 3)->id), 3);

  log.clear();
  Table::Load({{"LampVO", header + "7,again,2\n"}, {"StreetVO", "id,town\n1,6\n"}});
  EXPECT_EQ(old->title, "first");
  EXPECT_EQ(LampVODataCenter::GetTemplateVO(7)->title, "again");
  // The index was already used before the second load, so this shows that it is built anew and
  // doesn't keep the old rows.
  EXPECT_TRUE(RowsBy<&StreetVO::town>::All(5).empty());
  EXPECT_THAT(log, testing::Contains("LampVO.csv:2: street: there is no 2 in StreetVO"));

  // A row added by hand never replaces a loaded one. Under a free key it can be looked up, but
  // Rows() still lists only what came from the file.
  LampVODataCenter::AddTemplateVO(7, {.title = "made"});
  LampVODataCenter::AddTemplateVO(8, {.title = "made"});
  EXPECT_EQ(LampVODataCenter::GetTemplateVO(7)->title, "again");
  EXPECT_EQ(LampVODataCenter::GetTemplateVO(8)->title, "made");
  EXPECT_EQ(LampVODataCenter::Rows().size(), 1u);
}
}  // namespace
