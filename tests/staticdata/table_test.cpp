#include <gtest/gtest.h>

#include "staticdata/table.h"

namespace {
struct Reward {
  int kind = 0, id = 0;
};
struct Offer {
  Reward reward;
  std::string label;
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
  std::vector<Reward> gifts;
  Slots<Offer, 2, "rewardType#", "reward#ID", "label_#"> offers;
};
using LampVODataCenter = StaticTable<LampVO>;
TABLE(LampVO);

TEST(Table, ReadsColumnsByName) {
  Table::LoadCsv("LampVO",
                 "title,imageID,rooms,power,on,reward1ID,rewardType1,rewardType2,reward2ID,gifts,label_1,label_2\n"
                 "\"big, \"\"old\"\"\",7,1|2|3,1.5,1,11,12,21,22,\"8,50001|11,10010\",,new\n"
                 "second,7,,0,0,0,0,0,0,,,\n"
                 "broken,line\n"
                 "small,-8,4,x,0,0,0,0,0,8,,\n");
  auto lamp = LampVODataCenter::GetTemplateVO(7);
  EXPECT_EQ(lamp->title, "big, \"old\"");  // of two rows with one key the first counts
  EXPECT_EQ(lamp->rooms, (std::vector{1, 2, 3}));
  EXPECT_FLOAT_EQ(lamp->power, 1.5f);
  EXPECT_EQ(lamp->offers[0].reward.kind, 12);
  EXPECT_EQ(lamp->offers[1].reward.id, 22);
  EXPECT_EQ(lamp->offers[1].label, "new");
  ASSERT_EQ(lamp->gifts.size(), 2u);
  EXPECT_EQ(lamp->gifts[1].id, 10010);
  EXPECT_EQ(LampVODataCenter::Rows().size(), 3u);
  EXPECT_EQ(LampVODataCenter::GetTemplateVO(-8)->title, "small");  // good cells of a bad row stay
  EXPECT_FALSE(LampVODataCenter::GetTemplateVO(9));
}
}  // namespace
