#pragma once
#include "core/per_player.h"
#include "net/messages.h"
#include "staticdata/gear/pets.h"

// So many beast souls of a kind and level.
struct Flag {
  enum Change { Deleted, Added, Modified };
  int32_t id = 0;  // FlagTemplateVO
  int32_t count = 0;
  int32_t statusType = Added;
  Extension extension;
};
// The pet and what it carries.
struct Pet {
  int32_t petid = 0;
  int64_t battlevalue = 0;
  int32_t flagid1 = 0, flagid2 = 0, flagid3 = 0, flagid4 = 0, flagid5 = 0;  // 0: nothing
  Extension extension;
  std::array<int32_t, 5> Souls() const { return {flagid1, flagid2, flagid3, flagid4, flagid5}; }
};
struct GC_FlagList_Msg {
  int32_t feedback = 0;
  std::vector<Flag> flagList;
  Extension extension;
};
struct GC_PetList_Msg {
  int32_t feedback = 0;
  Pet pet;
  Extension extension;
};
class FlagCGMessage : CGMessage {
 public:
  static Asked CG_Install_Flag(int32_t flag1id, int32_t position, bool needWait) {
    return Send(11204, needWait, flag1id, position);
  }
  static Asked CG_Compose_Flag(int32_t flagcodeid, bool needWait) { return Send(11206, needWait, flagcodeid); }
  static Asked CG_Compose_All_Flag(bool needWait) { return Send(11213, needWait); }
  static Asked CG_Get_PetList(bool needWait) { return Send(11215, needWait); }
};

// Beast souls are pieces of the pet: it carries five of different kinds, and three of one make the next level. The server tells
// of them by itself.
namespace GodBeastDataCenter {
constexpr int MAX_SOUL_LV = 10, stuff = 3;

struct BeastSoulData {
  Row<FlagTemplateVO> tmpl;
  int count = 0;
  bool CouldCompound() const { return count >= stuff && tmpl->flagLv < MAX_SOUL_LV; }
};
struct BeastSouls {
  std::map<int, BeastSoulData> beastSoulDict;  // by their ids
  Pet pet;
  bool isCompoundAll = false;  // was asked for, and the answer is on its way
};
extern PerPlayer<BeastSouls> souls;

const BeastSoulData* GetBeasSoulDataById(int id);  // null: the player has none
int GetSoulCount(int soulID);
int GetSoulType(int id);  // its kind; 0: the tables don't know it
bool IsBeastSoulEquiped(int id);
bool ThereIsBeastSoulToCompound();
bool CouldRaiseEquiped(const BeastSoulData& soul);  // it can be compounded, and the pet carries one of its kind
bool IsAnyEquipedSoulTypeCouldCompound();
// What a position from 1 to 5 could carry: what it does, then the best of each kind that no other one has, the highest first.
std::vector<BeastSoulData> SoulsFor(int position);
bool IsThereHigherLvSoulToEquip(int position);
std::vector<int64_t> IsThereHigherLvSoulToEquip();  // the positions
inline bool isCurBeastActive() { return souls->pet.petid > 0; }
inline int curBeastID() { return std::max(souls->pet.petid, 1); }
std::string AttributeOf(const FlagTemplateVO& soul);
}  // namespace GodBeastDataCenter
