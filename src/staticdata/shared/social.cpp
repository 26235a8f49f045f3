/*
 * Registers the tables for sharing, invitations, impressions, rankings and comments.
 */
#include "staticdata/shared/social.h"

TABLE(ShareTemplateVO);
TABLE(InviteTemplateVO);
TABLE(FBInvitationTemplateVO);
TABLE(ImpressTemplateVO);
TABLE(RankTemplateVO);
TABLE(RankTaskRewardsTemplateVO);
TABLE(CommentTemplateVO);
