/*
 * Sets up the tables of dialogues, remarks and provided heroes, and names the columns that refer
 * to other tables.
 */
#include "staticdata/shared/dialogues.h"

TABLE(DialogueTemplateVO);
TABLE(WaveDialogueTemplateVO);
TABLE(BubbleTemplateVO);
TABLE(BubbleDialogueTemplateVO);
TABLE(GMTemplateVO);
TABLE(SpeakTemplateVO);
TABLE(BattleTipsTemplateVO);
REFERENCE(WaveDialogueTemplateVO, wave, BattleNormalSetVO);
REFERENCE(BubbleDialogueTemplateVO, wave, BattleNormalSetVO);
REFERENCE(GMTemplateVO, wave, BattleNormalSetVO);
// Here itemID is the key of a guide hero.
REFERENCE(GMTemplateVO, itemID, GuideHeroTemplateVO);
// The row's own ID is the wave's number.
REFERENCE(BattleTipsTemplateVO, ID, BattleNormalSetVO);
REFERENCE(BattleTipsTemplateVO, pictureID, TextureData);
