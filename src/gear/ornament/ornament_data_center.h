#pragma once
#include "core/per_player.h"
#include "gear/ornament/ornament_records.h"
#include "hero/bag/bag_entry.h"
#include "staticdata/gear/ornaments.h"

// The player's ornaments and their chips, and the rules of both. Only the replies' handlers change them.

struct OrnamentDataInfo {
  OrnamentsInfo OrnamentBagInfo;
  Row<OrnamentsTemplateVO> ornamentsTempVO;  // never empty for the player's ornaments

  explicit OrnamentDataInfo(OrnamentsInfo told);
  int64_t Key() const { return OrnamentBagInfo.key; }
  bool IsWorn() const { return OrnamentBagInfo.heroKey != 0; }
  bool IsForExp() const { return ornamentsTempVO->equipType == EmEquipPosition::JINGYANSHIPING; }  // only serves as material
  bool IsFresh() const;                                                                            // never raised
  int CalculateProvideExp() const;  // the experience that it gives to another one as material

  // The order of lists of ornaments to wear, and of lists of material for strengthening.
  static bool BagListSortFunc(const Ptr<OrnamentDataInfo>& OrnamentA, const Ptr<OrnamentDataInfo>& OrnamentB);
  static bool EnhanceChooseMaterialSortFunc(const Ptr<OrnamentDataInfo>& OrnamentA, const Ptr<OrnamentDataInfo>& OrnamentB);
};
namespace BagDataCenter {
inline bool IsOrnamentCanRefine(const OrnamentDataInfo& ornament) {
  return !ornament.IsForExp() && ornament.ornamentsTempVO->grade > 1;
}
}  // namespace BagDataCenter
struct OrnamentChipsDataInfo {
  OrnamentsChipInfo OrnamentChipsInfo;
  int64_t Key() const { return OrnamentChipsInfo.key; }
};

namespace OrnamentDataCenter {
using OrnamentList = std::vector<Ptr<OrnamentDataInfo>>;
struct State {
  OrnamentList ornamentSlotInBag;  // worn or not
  std::vector<Ptr<OrnamentChipsDataInfo>> ornamentsChipLst;
  int ComposeOrnamentID = 0;                     // the kind that the player is making; 0: none
  int curQiangDuoOrnamentInfo = 0;               // the kind whose chips the player looks at
  Row<OrnamentsTemplateVO> curQiangDuoSPItemVO;  // the chip that the player wants to snatch from somebody
  std::vector<RoleInfo> grabRoleInfoList;        // the players from whom that chip could be snatched
};
extern PerPlayer<State> ornaments;
inline const OrnamentList& GetShiPingsInBag() { return ornaments->ornamentSlotInBag; }

void SetOrnamentInBag(const GC_Get_OrnamentsInfo_List_Msg& message);
void UpdateOrnamentInBag(const GC_UpDate_OrnamentsInfo_List_Msg& message);
void SetOrnamentChipsData(const GC_Get_OrnamentsChipInfo_List_Msg& message);
void UpdateOrnamentChipsData(const GC_UpDate_OrnamentsChipInfo_List_Msg& message);

Ptr<OrnamentDataInfo> GetShiPingByKey(int64_t key);
OrnamentList GetShiPingsInBagExcludeExp();  // in the order of the lists: what awakened heroes wear, then the strongest
Ptr<OrnamentDataInfo> GetFirstShiPingsInBagExcludeExp();  // the ornament that the player got first
OrnamentList GetShiPingsInBagExcludeExpAndCanRefine();
OrnamentList GetShiPingsNotEquipExceptKey(int64_t key);                    // those that could serve as material, the best first
OrnamentList GetSPLessQualityNotEquipExceptKey(int quality, int64_t key);  // material up to that quality
OrnamentList GetShiPingsInBagByType(EmEquipPosition position);             // worn or not
int GetOrnamentCount(int ornamentID);                                      // worn or not
int GetShiPingByKeyUnInHero(int ornamentID);                               // how many of the kind nobody wears
inline bool HasOrnamenttInBagByType(EmEquipPosition position) { return !GetShiPingsInBagByType(position).empty(); }
OrnamentList GetStrongShiPinsInBagByType(EmEquipPosition position, int64_t heroKey);  // better than what the hero wears there
std::array<Ptr<OrnamentDataInfo>, 2> GetOrnamentsOnHero(int64_t heroKey);
Ptr<OrnamentDataInfo> GetShiPingInHeroPosition(EmEquipPosition position, int64_t heroKey);
bool IsOrnamentOnHero(int64_t heroKey, int ornamentID);
std::vector<Asked> TakeOffOrnamentsInHero(int64_t heroKey);
int GetJingLianCaiLiaoCountByID(int kind, int64_t exceptKey);  // never raised, so that refining can use them up

Ptr<OrnamentChipsDataInfo> GetOrnamentChipsInBag(int chip);  // the first stack of that chip
int GetOrnamentChipCount(int chip);                          // in all stacks
bool IsOrnmentChipsEnough(const OrnamentsTemplateVO& kind);
std::vector<Row<OrnamentsTemplateVO>> GetShiPingPickItems();  // kinds of which the player has chips, or can always get some

// The level to which an amount of experience leads.
struct Growth {
  int level, exp;
  int needed;  // for the next level; 0: there is none
};
Growth Grown(const OrnamentsTemplateVO& kind, int level, int exp, int playerLevel);
int MaxLevel(int grade, int playerLevel);
int MaxRefineLevel(int grade);
int ReachableRefineLevel(int grade, int playerLevel);

std::string NameOf(const OrnamentsTemplateVO& kind);   // as lists show it
std::string TitleOf(const OrnamentsTemplateVO& kind);  // in the colour of its quality, for pages about a single ornament
BagEntry EntryOf(const OrnamentDataInfo& ornament);
}  // namespace OrnamentDataCenter

// An attribute of ornaments, in the order in which they are shown.
struct OrnamentStat {
  EmHeroAttributes attribute;
  int OrnamentsTemplateVO::*base, OrnamentsTemplateVO::*up;
  int OrnamentsRefineTemplateVO::*refined;
  bool isShare;  // in hundredths of a percent, like everything that refining adds

  int At(const OrnamentsTemplateVO& kind, int level) const { return kind.*base + kind.*up * level; }
  int Refined(int kind, int level) const;
  std::string Text(int value) const { return Text(value, isShare); }
  static std::string Text(int value, bool isShare);
};
extern const std::array<OrnamentStat, 8> ornamentStats;
