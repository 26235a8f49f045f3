#pragma once
#include "core/per_player.h"
#include "net/messages.h"
#include "staticdata/gear/pets.h"

// A stack of beast souls of one kind and level.
struct Flag {
  enum Change { Deleted, Added, Modified };
  int32_t id = 0;  // FlagTemplateVO
  int32_t count = 0;
  int32_t statusType = Added;
  Extension extension;
};
// The pet and the beast souls that it carries.
struct Pet {
  int32_t petid = 0;
  int64_t battlevalue = 0;
  int32_t flagid1 = 0, flagid2 = 0, flagid3 = 0, flagid4 = 0, flagid5 = 0;  // 0: nothing
  Extension extension;
  std::array<int32_t, 5> Souls() const { return {flagid1, flagid2, flagid3, flagid4, flagid5}; }
};
template <int16_t number, int16_t... requests>
struct BeastSoulsMsg {
  static constexpr int16_t wireId = number;
  static constexpr std::array<int16_t, sizeof...(requests)> answers{requests...};
  int32_t feedback = 0;
  std::vector<Flag> flagList;
  Extension extension;
};
using GC_Get_FlagList_Msg = BeastSoulsMsg<11210, 11213>;
using GC_Update_FlagList_Msg = BeastSoulsMsg<11211>;
template <int16_t number, int16_t... requests>
struct SoulPetMsg {
  static constexpr int16_t wireId = number;
  static constexpr std::array<int16_t, sizeof...(requests)> answers{requests...};
  int32_t feedback = 0;
  Pet pet;
  Extension extension;
};
using GC_Get_PetList_Msg = SoulPetMsg<11208, 11215>;
using GC_Update_PetList_Msg = SoulPetMsg<11212>;
// Replies that bring nothing but their result code.
using GC_Install_Flag_Msg = BareReply<11205>;
using GC_Compose_Flag_Msg = BareReply<11207>;
using GC_Compose_All_Flag_Msg = BareReply<11214>;

class FlagCGMessage : CGMessage {
 public:
  static constexpr Request<11204, int32_t, int32_t> CG_Install_Flag{"flag1id", "position"};
  static constexpr Request<11206, int32_t> CG_Compose_Flag{"flagcodeid"};
  static constexpr Request<11213> CG_Compose_All_Flag{};
  static constexpr Request<11215> CG_Get_PetList{};
};

// Beast souls are the pet's equipment: it carries five of different kinds, and three equal ones make one of the next level. The
// server sends them without being asked.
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
  Asked compoundAll;
};
extern PerPlayer<BeastSouls> souls;

const BeastSoulData* GetBeasSoulDataById(int id);  // null: the player has none
int GetSoulCount(int soulID);
int GetSoulType(int id);  // its kind; 0: the tables don't know it
bool IsBeastSoulEquiped(int id);
bool ThereIsBeastSoulToCompound();
bool CouldRaiseEquiped(const BeastSoulData& soul);  // compounding it could improve what the pet carries
bool IsAnyEquipedSoulTypeCouldCompound();
void Carry(int id, int position);  // changes the pet at once, until the server says what it carries
// What position 1 to 5 could carry: first the soul that is there now, then the best soul of each kind that no other position has,
// the highest level first.
std::vector<BeastSoulData> SoulsFor(int position);
bool IsThereHigherLvSoulToEquip(int position);
std::vector<int64_t> IsThereHigherLvSoulToEquip();  // the positions that could get a higher one
inline bool isCurBeastActive() { return souls->pet.petid > 0; }
inline int curBeastID() { return std::max(souls->pet.petid, 1); }
std::string AttributeOf(const FlagTemplateVO& soul);
}  // namespace GodBeastDataCenter
