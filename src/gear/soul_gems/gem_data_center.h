#pragma once
#include "core/per_player.h"
#include "gear/soul_gems/gem_messages.h"
#include "staticdata/gear/soul_gems.h"

// A soul gem, with its kind.
struct YuHunData {
  YuhunInfoBean serverData;
  Row<SecStoneConfigureTemplateVO> templateData;  // missing when the tables don't know it
  std::vector<AddAtt> Attributes() const;         // the main ones first
};

enum class YuhunSortType {
  None,
  StarUp,
  StarDown,
  LvUp,
  LvDown,
  Type,
  Level,
  Speed,
  Star,
  ReboundDamage,
  GainTime,
  AngerreCover,
  DoubleHit,
  Vampire,
  Attack,
  AttackAddition,
  PhyDefense,
  PhyDefenseAddition,
  Hp,
  HpAddition
};

// The player's soul gems, as the game server tells of them. A gem has one of six positions and belongs to a suit.
namespace YuHunDataCenter {
using Gem = Ptr<const YuHunData>;
using GemsByPosition = std::map<int, Gem>;
struct Gems {
  std::map<int64_t, Gem> yuhunInfoBeanDic;
  std::vector<int64_t> selectedYuhunKey;  // chosen to strengthen another gem
};
extern PerPlayer<Gems> gems;

void OnReceiveYuHunMsg(const GC_Show_YuhunDetail_Msg& message);
Gem MakeYuHunData(const YuhunInfoBean& bean);
Gem GetYuHunByKey(int64_t key);
inline size_t GetYuHunCount() { return gems->yuhunInfoBeanDic.size(); }
int GetYuHunBagSize();
GemsByPosition GetHeroYuHunDic(int64_t heroKey);
std::vector<YuhunInfoBean> GetHeroYuHun(int64_t heroKey);  // 0: all that nobody wears

struct GemFilter {
  int position = 0, suit = 0, star = 0;  // 0: any
  bool ignoreOnHeros = true, ignoreLocked = false;
  int64_t ignoreYuhunKey = 0;
};
std::vector<Gem> GetAllYuHunByFilterConditions(const GemFilter& filter);
std::vector<Gem> GetAllYuHunByType(int suit, GemFilter filter = {});  // of this suit only
std::vector<Gem> FilterAndSort(const GemFilter& filter, YuhunSortType sort);
// The attribute by which an order sorts, and how much of it a gem has. For the orders that end in Addition, that is in hundredths
// of a percent.
EmHeroAttributes ChangeAttrSortTypeToHeroAttributes(YuhunSortType sort);
int GetAddAttFromYuHunData(const YuHunData& gem, EmHeroAttributes attribute, YuhunSortType sort);
std::string GetSortTypeTitle(int position, YuhunSortType sort);

// The main attributes as they would be at another level.
std::vector<AddAtt> GetYuHunMainProperty(const YuHunData& gem, int level);

// What a gem reaches when it is strengthened. Experience beyond the highest level is lost.
struct Growth {
  int level = 0;
  int64_t exp = 0;
};
Growth GrowthBy(const YuHunData& gem, int64_t exp);

// The gems that were chosen to strengthen another one, in the order of the choice.
inline const std::vector<int64_t>& GetSelection() { return gems->selectedYuhunKey; }
bool IsSelected(int64_t key);
bool AddSelection(int64_t key);     // false: it was chosen already
bool RemoveSelection(int64_t key);  // false: it wasn't chosen
void ClearSelection();
void ClearSelection(const std::vector<int64_t>& keys);
std::vector<int64_t> GetSelectionFixationnums(int num);  // the first `num` of them
int64_t GetSelectionExp();
int64_t GetSelectionNeedGold();
Asked SendMsgChangeCG_Lock_Yuhun(const YuHunData& gem);
}  // namespace YuHunDataCenter

// Attributes in words and numbers, and their sums.
namespace AddAttHelper {
enum EnumAddAttType { TenThousandPerRatio = 1, CumulativeVal };
std::string GetAttrName(const AddAtt& attribute);
std::string GetAttrVal(const AddAtt& attribute);

using Sum = std::map<std::pair<int, int>, int>;  // by attribute and kind
void ClassifyAttrsByYuHunData(const std::vector<AddAtt>& attributes, Sum& sum);
void ClassifyAttrsByYuHunData(const YuHunData& gem, Sum& sum);
void MargeAddAtt(Sum& sum);  // raises the plain values by the percentages
// What worn gems and their suits add.
Sum OfGems(const YuHunDataCenter::GemsByPosition& worn);
std::map<int, int> CountSuits(const YuHunDataCenter::GemsByPosition& worn);  // the number of gems, by suit
}  // namespace AddAttHelper
