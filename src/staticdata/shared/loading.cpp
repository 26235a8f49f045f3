/*
 * Registers the tables of the loading screen and the device notifications, and declares which of
 * their fields are ids of tips and textures.
 */
#include "staticdata/shared/loading.h"

TABLE(LoadingShowTemplateVO);
TABLE(LoadingTipsTemplateVO);
TABLE(notificationTemplateVO);
REFERENCE(LoadingShowTemplateVO, tipID, LoadingTipsTemplateVO);
REFERENCE(LoadingShowTemplateVO, advertisingID, TextureData);
REFERENCE(LoadingTipsTemplateVO, textureID, TextureData);
