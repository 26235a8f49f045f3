/*
 * Sets up the daily instance and bonus tables and links their id columns to the rows and pictures
 * they name. On top of that it turns a step's reward text into records and finds the instance for
 * a weekday.
 */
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

std::vector<DailyInstanceTemplateVO::Preview> DailyInstanceTemplateVO::Pays() const {
  std::vector<Preview> pays;
  if (bounsShow.empty()) return pays;
  auto text = bounsShow;
  // Bars become commas before parsing, so 2|5|1|3 is read as 2,5,1,3, while the semicolons between
  // rewards stay. The copy keeps the row's own text unchanged.
  std::ranges::replace(text, '|', ',');
  Table::ReadText<std::vector<Preview>>(&pays, text);
  return pays;
}
int DailyInstanceTemplateVO::TypeOfDay(int day) {
  // If several rows list the day, the first match decides.
  auto open = DailyInstanceTemplateVODataCenter::First(
      [&](auto& row) { return std::find(row.openWeek.begin(), row.openWeek.end(), day) != row.openWeek.end(); });
  return open ? open->instanceType : 0;
}
