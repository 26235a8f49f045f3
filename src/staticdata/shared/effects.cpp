/*
 * Sets up the tables of visible effects, sounds and animation clips.
 */
#include "staticdata/shared/effects.h"

TABLE(EffectTemplateVO);
TABLE(SoundTemplateVO);
TABLE(AnimationTemplateVO);
