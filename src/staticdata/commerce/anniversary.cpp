/*
 * Registers the anniversary tables and links a year boss to its hero, skill, pictures and phrases.
 */
#include "staticdata/commerce/anniversary.h"

TABLE(anniversaryBossTemplateVO);
TABLE(anniversarSpeakdeployTemplateVO);
TABLE(anniversarySpeakTemplateVO);
TABLE(anniversaryBuyTemplateVO);
TABLE(anniversaryRewardTemplateVO);
TABLE(AnniversaryTemplateVO);
TABLE(WinAnniversaryTemplateVO);
TABLE(VIPAnniversaryTemplateVO);
// The phrase groups behind this row get no REFERENCE: speakLibrary1 and speakLibrary2 hold group
// numbers, which several phrases can share, not row IDs.
REFERENCE(anniversaryBossTemplateVO, speakLibraryID, anniversarSpeakdeployTemplateVO);
REFERENCE(anniversaryBossTemplateVO, heroId, HeroTemplateVO);
REFERENCE(anniversaryBossTemplateVO, skill1, SkillTemplateVO);
REFERENCE(anniversaryBossTemplateVO, bosstype, ImageResData);
REFERENCE(anniversaryBossTemplateVO, faceID1, TextureData);
REFERENCE(anniversaryBossTemplateVO, faceID2, TextureData);
REFERENCE(anniversaryBossTemplateVO, faceID3, TextureData);
REFERENCE(anniversaryBossTemplateVO, faceID4, TextureData);
