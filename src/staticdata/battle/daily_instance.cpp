#include "staticdata/battle/daily_instance.h"

TABLE(DailyInstanceTemplateVO);
TABLE(BonusTemplateVO);

REFERENCE(DailyInstanceTemplateVO, battleID, BattleNormalSetVO);
REFERENCE(DailyInstanceTemplateVO, rewardType, RewardTemplateVO);
REFERENCE(DailyInstanceTemplateVO, bonusType, BonusTemplateVO);
REFERENCE(DailyInstanceTemplateVO, icon, ImageResData);
REFERENCE(DailyInstanceTemplateVO, backgroundpic, TextureData);
REFERENCE(DailyInstanceTemplateVO, background, ImageResData);
REFERENCE(DailyInstanceTemplateVO, level, ImageResData);
REFERENCE(DailyInstanceTemplateVO, rewardIcon, ImageResData);
REFERENCE(DailyInstanceTemplateVO, monsterIcon, ImageResData);

int DailyInstanceTemplateVO::TypeOfDay(int day) {
  auto open = DailyInstanceTemplateVODataCenter::First(
      [&](auto& row) { return std::find(row.openWeek.begin(), row.openWeek.end(), day) != row.openWeek.end(); });
  return open ? open->instanceType : 0;
}
