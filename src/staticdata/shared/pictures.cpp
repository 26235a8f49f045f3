/*
 * Registers the tables of pictures, textures, frames and badges, and selects the id of a picture
 * for a language.
 */
#include "staticdata/shared/pictures.h"

TABLE(ImageResData);
TABLE(IconImageData);
TABLE(OtherImageData);
TABLE(HeadIconImageData);
TABLE(FIXIDIMAGE);
TABLE(TextureData);
TABLE(multiLanguageIconTemplateVO);
TABLE(multiLanguageTextureTemplateVO);
TABLE(HeadPortraitFrameTemplateVO);
TABLE(LevelIconTemplateVO);
TABLE(DecorationMarkTemplateVO);
// ImageResData is the table into which InitDataMap merges the four picture tables, so these ids
// may come from any of them.
REFERENCE(HeadPortraitFrameTemplateVO, pictureID, ImageResData);
REFERENCE(LevelIconTemplateVO, icon, ImageResData);

// The names must match exactly, including case. A column is returned as it stands, even if it
// holds 0.
int LanguagePictures::In(std::string_view language) const {
  if (language == "English") return English;
  if (language == "ChineseTraditional") return ChineseTraditional;
  if (language == "Korean") return Korean;
  if (language == "ChineseSimplified") return ChineseSimplified;
  return ID;
}
