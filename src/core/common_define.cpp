/*
 * Translates an activity's type into the number under which the statistics count its opening. The
 * pairs stand in a table that is built at the first call and only read afterwards, so one more
 * counted activity means one more line there.
 */
#include "core/common_define.h"

#include <map>

#include "core/analytics.h"

int32_t CommonDefine::GetTerranoLogSpot(int32_t atype) {
  // Each type may stand here once, since a map keeps a single entry per key.
  static const std::map<int32_t, int32_t> logSpotDic{
      {-1, TerranoActivityLogSpot_Gift_FirstRecharge},
      {156, TerranoActivityLogSpot_Gift_Level},                     // LEVEL_GIFT
      {155, TerranoActivityLogSpot_Gift_Wave},                      // COPY_GIFT
      {153, TerranoActivityLogSpot_Gift_Growth},                    // GROWTH_GIFT1
      {154, TerranoActivityLogSpot_Gift_Growth2},                   // GROWTH_GIFT2
      {442, TerranoActivityLogSpot_Gift_PriceOff},                  // BARGAINPRICE_GIFT
      {24, TerranoActivityLogSpot_WonderfulActivity_Login},         // LOGIN_GOAL
      {5, TerranoActivityLogSpot_WonderfulActivity_Level},          // LEVEL_GOAL
      {440, TerranoActivityLogSpot_WonderfulActivity_Gift},         // GIFT_ACTIVITY
      {18, TerranoActivityLogSpot_WonderfulActivity_Recall},        // RECRUIT_GOAL
      {439, TerranoActivityLogSpot_WonderfulActivity_FixedRecall},  // SUBSTITUTION
      {444, TerranoActivityLogSpot_WonderfulActivity_LimitedGod},   // RECRUIT_HEROAWARD
      {151, TerranoActivityLogSpot_WonderfulActivity_WeekGift},     // WEEK_GIFT
      {152, TerranoActivityLogSpot_WonderfulActivity_MonthGift},    // MONTH_GIFT
  };
  // 442 gives TerranoActivityLogSpot_Gift_PriceOff; 7 isn't in the table and gives 0.
  auto spot = logSpotDic.find(atype);
  return spot == logSpotDic.end() ? 0 : spot->second;
}
