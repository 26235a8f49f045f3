#include "core/common_define.h"

int32_t CommonDefine::GetTerranoLogSpot(int32_t atype) {
  switch (atype) {
    case -1:
      return 53;  // the first recharge
    case 156:
      return 54;  // LEVEL_GIFT
    case 155:
      return 55;  // COPY_GIFT
    case 153:
      return 56;  // GROWTH_GIFT1
    case 154:
      return 156;  // GROWTH_GIFT2
    case 442:
      return 57;  // BARGAINPRICE_GIFT
    case 24:
      return 61;  // LOGIN_GOAL
    case 5:
      return 62;  // LEVEL_GOAL
    case 440:
      return 63;  // GIFT_ACTIVITY
    case 18:
      return 64;  // RECRUIT_GOAL
    case 439:
      return 65;  // SUBSTITUTION
    case 444:
      return 66;  // RECRUIT_HEROAWARD
    case 151:
      return 67;  // WEEK_GIFT
    case 152:
      return 68;  // MONTH_GIFT
    default:
      return 0;
  }
}
