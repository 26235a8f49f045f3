#pragma once
#include "staticdata/table.h"

// A small picture: a sprite of an atlas. Four tables hold such pictures; loading puts them all into this one, from which
// StaticDataCenter::GetIconImageData reads.
struct ImageResData {
  int imageID = 0;
  std::string atlasName;
  std::string imageName;
};
using ImageResDataDataCenter = StaticTable<ImageResData>;
struct IconImageData {
  ImageResData image;
};
struct OtherImageData {
  ImageResData image;
};
struct HeadIconImageData {
  ImageResData image;
};
struct FIXIDIMAGE {  // pictures that the code names by id
  ImageResData image;
};
using IconImageDataDataCenter = StaticTable<IconImageData>;
using OtherImageDataDataCenter = StaticTable<OtherImageData>;
using HeadIconImageDataDataCenter = StaticTable<HeadIconImageData>;
using FIXIDIMAGEDataCenter = StaticTable<FIXIDIMAGE>;

// A large picture: a whole texture, or the part given by x, y, w and h as fractions of its size.
struct TextureData {
  int textureID = 0;
  std::string textureName;
  bool bWhole = true;
  float x = 0, y = 0, w = 1, h = 1;
};
using TextureDataDataCenter = StaticTable<TextureData>;

// Replaces a picture or texture by another one for each language.
struct LanguagePictures {
  int ID = 0;
  int English = 0, ChineseTraditional = 0, Korean = 0, ChineseSimplified = 0;

  // The picture's id for this language. A language without a column uses the original id.
  int In(std::string_view language) const;
};
struct multiLanguageIconTemplateVO {
  LanguagePictures pictures;
};
struct multiLanguageTextureTemplateVO {
  LanguagePictures pictures;
};
using multiLanguageIconTemplateVODataCenter = StaticTable<multiLanguageIconTemplateVO>;
using multiLanguageTextureTemplateVODataCenter = StaticTable<multiLanguageTextureTemplateVO>;

// A frame for a player's portrait.
struct HeadPortraitFrameTemplateVO {
  int ID = 0;
  int Type = 0;
  int pictureID = 0;
  std::string Name, chName;
  int isLimit = 0, limitType = 0, limitTime = 0;
  std::string effectname;
};
using HeadPortraitFrameTemplateVODataCenter = StaticTable<HeadPortraitFrameTemplateVO>;

// The badges for the player's heroes with the highest levels.
struct LevelIconTemplateVO {
  int ID = 0;  // 1 is for the highest
  int icon = 0;
};
using LevelIconTemplateVODataCenter = StaticTable<LevelIconTemplateVO>;

// The model of a decoration in a battle scene.
struct DecorationMarkTemplateVO {
  int instanceID = 0;
  std::string assetBundleName;
};
using DecorationMarkTemplateVODataCenter = StaticTable<DecorationMarkTemplateVO>;
