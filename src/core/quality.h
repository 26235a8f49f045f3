#pragma once
#include <string>

#include "engine/color.h"

class Sprite;

// How quality, type and camp look: the colours of names, the frames of icons, the names of their sprites. A value out of range
// looks like the lowest.
namespace MUtils {
Color GetQualityColor(int quality);
// Colour tags that stand before a text; [-] ends them.
const char* GetItemQualityColor(int quality);  // 0 to 6, and 95
const char* GetHeroQualityColor(int quality);  // 10000 to 70000, and 95
const char* ItemEnoughtLabColor(bool isEnough);
std::string GetGradeChineseStr(int quality);  // the colour's name

std::string GetQualityBgName(int quality, bool isGold);
std::string GetFragmentQualityBgName(int quality, bool isGold);
int GetHeroBigQualityBorderID(bool isGoldPurple);
std::string GetBeastMarkName(int grade);
std::string GetBeastOrderSpriteName(int order);
std::string GetPetAdvanceSpriteName(int order);
std::string GetHeroStarSPName(int heroStar);   // a row of up to ten stars; heroStar counts ten-thousandths of a star
std::string GetHeroTypeSpriteName(int nType);  // nothing for an unknown one

// These draw on the sprite; without one nothing happens.
void GetHeroTypeIconName(int nType, Sprite* sprite);
void SetHeroCampIcon(int nType, Sprite* sprite);
std::string GetHeroTypeName(int nType);
std::string GetHeroTypeContent(int nType);
std::string GetCampName(int campType);  // empty for heroes without a camp
}  // namespace MUtils
