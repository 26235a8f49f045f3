/*
 * Registers the tables of texts. InitDataMap later adds further rows to messageTemplateVO.
 */
#include "staticdata/shared/texts.h"

TABLE(ErrorTemplateVO);
TABLE(HelpTemplateVO);
TABLE(FriendApplyMsgTemplateVO);
TABLE(messageTemplateVO);
TABLE(mesCountTemplateVO);
TABLE(MailTemplateVO);
TABLE(keyWord);
TABLE(LocalizationTemplateVO);
TABLE(LocalizationoneTemplateVO);
