#include <gtest/gtest.h>

#include "staticdata/table.h"

namespace {
struct Reward {
  int kind = 0, id = 0;
};
struct Picture {
  int imageID = 0;
};
struct LampVO {
  Picture picture;  // its column is the key
  std::string title;
  float power = 0;
  bool on = false;
  std::vector<int> rooms;
  Slots<Reward, 2, "rewardType#", "reward#ID"> rewards;
};
using LampVODataCenter = StaticTable<LampVO>;
TABLE(LampVO);

TEST(Table, ReadsColumnsByName) {
  Table::LoadCsv("LampVO",
                 "title,imageID,rooms,power,on,reward1ID,rewardType1,rewardType2,reward2ID\n"
                 "\"big, \"\"old\"\"\",7,1|2|3,1.5,1,11,12,21,22\n"
                 "second,7,,0,0,0,0,0,0\n"
                 "broken,line\n"
                 "small,-8,4,x,0,0,0,0,0\n");
  auto lamp = LampVODataCenter::GetTemplateVO(7);
  EXPECT_EQ(lamp->title, "big, \"old\"");  // of two rows with one key the first counts
  EXPECT_EQ(lamp->rooms, (std::vector{1, 2, 3}));
  EXPECT_FLOAT_EQ(lamp->power, 1.5f);
  EXPECT_EQ(lamp->rewards[0].kind, 12);
  EXPECT_EQ(lamp->rewards[1].id, 22);
  EXPECT_EQ(LampVODataCenter::Rows().size(), 3u);
  EXPECT_EQ(LampVODataCenter::GetTemplateVO(-8)->title, "small");  // good cells of a bad row stay
  EXPECT_FALSE(LampVODataCenter::GetTemplateVO(9));
}
}  // namespace
