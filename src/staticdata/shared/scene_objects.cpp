/*
 * Registers the tables of treasure boxes and interactive battle objects, and declares that their
 * effect fields are ids of EffectTemplateVO.
 */
#include "staticdata/shared/scene_objects.h"

TABLE(SceneBoxTemplateVO);
TABLE(SceneInteractiveTemplateVO);
REFERENCE(SceneBoxTemplateVO, bornEffect, EffectTemplateVO);
REFERENCE(SceneBoxTemplateVO, awaitEffect, EffectTemplateVO);
REFERENCE(SceneBoxTemplateVO, clickEffect, EffectTemplateVO);
REFERENCE(SceneInteractiveTemplateVO, effect1, EffectTemplateVO);
REFERENCE(SceneInteractiveTemplateVO, effect2, EffectTemplateVO);
