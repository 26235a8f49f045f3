/*
 * Registers the sign-in, online-time and daily-task reward tables and links the sign-in picture to
 * its texture.
 */
#include "staticdata/commerce/daily_rewards.h"

TABLE(Days7CheckinsTemplateVO);
TABLE(Days30CheckinsTemplateVO);
TABLE(timeRewardTemplateVO);
TABLE(dailychestTemplateVO);
TABLE(dailyrewardTemplateVO);
REFERENCE(Days7CheckinsTemplateVO, showPicture, TextureData);
