/*
 * Turns the numbers for quality, type, camp and stars into colours, colour tags, sprite names and
 * texts. Small qualities index a list through At, which gives the first entry for an index outside
 * of it, while hero qualities and stars come in ten-thousands and are matched by value. The two
 * functions that take a sprite change it through Show.
 */
#include "core/quality.h"

#include "core/format.h"
#include "core/localization.h"
#include "engine/ui/widgets.h"

using NorvikLocalization::Get;

namespace {
constexpr int mixed = 95;  // a special quality outside of the range

template <class T, size_t N>
T At(const T (&list)[N], int index) {
  return list[index >= 0 && index < static_cast<int>(N) ? index : 0];
}

// Hero types and camps lie in one atlas, which the template's sprite may name already.
void Show(Sprite& sprite, std::string name) {
  if (sprite.atlas.empty()) sprite.atlas = "Icon_Shuxing";
  sprite.spriteName = std::move(name);
}
}  // namespace

namespace MUtils {
Color GetQualityColor(int quality) {
  // The first colour stands twice so that the quality can be the index: 0 and 1 look alike.
  static const Color colors[] = {ParseColor("0eed00"), ParseColor("0eed00"), ParseColor("00def2"), ParseColor("fc62eb"),
                                 ParseColor("ff4c46"), ParseColor("ffff00"), ParseColor("ff7d00")};
  return At(colors, quality);
}
const char* GetItemQualityColor(int quality) {
  constexpr const char* colors[] = {"[EAE3C2]", "[4DFF30]", "[1CAEFA]", "[FF47FF]", "[FF3030]", "[FEF82A]", "[FF7410]"};
  // At would give 95 the first colour, so it is sent to index 3 and looks like quality 3.
  return At(colors, quality == mixed ? 3 : quality);
}
const char* GetHeroQualityColor(int quality) {
  switch (quality) {
    case 20000:
      return "[4DFF30]";
    case 30000:
      return "[1CAEFA]";
    case mixed:
    case 40000:
      return "[FF47FF]";
    case 45000:
      return "[FF3768]";
    case 50000:
      return "[FF3030]";
    case 60000:
      return "[FEF82A]";
    case 70000:
      return "[FF7410]";
    default:
      return "[EAE3C2]";
  }
}
const char* ItemEnoughtLabColor(bool isEnough) { return isEnough ? "[4dff30]" : "[ff1800]"; }
std::string GetGradeChineseStr(int quality) {
  constexpr const char* names[] = {"White", "Green", "Blue", "Purple", "Red", "Gold", "Orange"};
  return Get(std::string("Grade_Color_") + At(names, quality));
}

std::string GetQualityBgName(int quality, bool isGold) {
  // The order matters: 95 keeps its own frame even when isGold is set, and gold goes before the
  // number.
  if (quality == mixed) return "BG_kuang_95";
  if (isGold) return "BG_kuang_5_001";
  // Soul gems have three rows of six.
  if (int row = quality / 10 - 10, place = quality % 10; row >= 1 && row <= 3 && place >= 1 && place <= 6)
    return Format("icon_yunhun0{0}_bg0{1}", row, place);
  // The rows above take 111 to 116, 121 to 126 and 131 to 136: 123 has row 12 - 10 = 2 and place
  // 3, which gives icon_yunhun02_bg03. What fits neither them nor 1 to 8, such as 117, gets the
  // empty frame.
  return quality >= 1 && quality <= 8 ? Format("BG_kuang_{0}", quality) : "kuang_empty";
}
std::string GetFragmentQualityBgName(int quality, bool isGold) {
  // Gold takes frame 5 whatever the quality.
  return Format("BG_kuang_piece_{0}", isGold ? 5 : quality >= 1 && quality <= 6 ? quality : 1);
}
int GetHeroBigQualityBorderID(bool isGoldPurple) { return isGoldPurple ? 9800205 : 9800202; }
std::string GetBeastMarkName(int grade) { return Format("bg_GodBeast_{0}", grade >= 3 && grade <= 6 ? grade : 2); }
std::string GetBeastOrderSpriteName(int order) { return Format("headgrade_{0:00}", order); }
std::string GetHeroStarSPName(int heroStar) {
  // Asked for first, since 45000 is no multiple of 10000 and would give an empty name below. 30000
  // gives herostar_03 and 100000 gives herostar_10.
  if (heroStar == 45000) return "herostar_4.5";
  return heroStar >= 10000 && heroStar <= 100000 && heroStar % 10000 == 0 ? Format("herostar_{0:00}", heroStar / 10000) : "";
}
std::string GetPetAdvanceSpriteName(int order) { return Format("grade_{0:00}", order); }

std::string GetHeroTypeSpriteName(int nType) {
  constexpr const char* names[] = {"BZ_TY_attack", "BZ_TY_attack_maney", "BZ_TY_defense", "BZ_TY_aid", "BZ_TY_attack"};
  return nType >= 0 && nType <= 4 ? names[nType] : "";
}
void GetHeroTypeIconName(int nType, Sprite* sprite) {
  if (auto name = GetHeroTypeSpriteName(nType); sprite && !name.empty()) Show(*sprite, name);
}
void SetHeroCampIcon(int nType, Sprite* sprite) {
  // Camp 0 empties the sprite's name, so a sprite that is used again doesn't keep the former camp.
  if (sprite) Show(*sprite, nType == 0 ? "" : Format("herokind0{0}", nType));
}
std::string GetHeroTypeName(int nType) { return Get(Format("HeroTypePromptName{0}", nType)); }
std::string GetHeroTypeContent(int nType) { return Get(Format("HeroTypePromptText{0}", nType)); }
std::string GetCampName(int campType) { return campType >= 1 && campType <= 5 ? Get(Format("campType_camp{0}", campType)) : ""; }
}  // namespace MUtils
