/*
 * Sets up the club tables and ties levels to score boxes, job rewards to jobs, and jobs and red
 * packets to their pictures.
 */
#include "staticdata/world/clubs.h"

TABLE(ClubConstantTemplateVO);
TABLE(ClubTemplateVO);
TABLE(ClubScoreTemplateVO);
TABLE(OfferTemplateVO);
TABLE(JobTemplateVO);
TABLE(ClubJobRewardTemplateVO);
TABLE(ClubFunctionTemplateVO);
TABLE(ClubLogTemplateVO);
TABLE(ClubFeeTemplateVO);
REFERENCE(ClubJobRewardTemplateVO, jobType, JobTemplateVO);
REFERENCE(ClubTemplateVO, scoreBoxes, ClubScoreTemplateVO);
REFERENCE(JobTemplateVO, jobIcon, ImageResData);
REFERENCE(ClubFeeTemplateVO, packetPic, ImageResData);
