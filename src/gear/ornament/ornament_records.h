#pragma once
#include "hero/opponents/arena_records.h"
#include "net/messages.h"
#include "net/updates.h"

// What the server says of ornaments, and of the chips that make them.

struct OrnamentsInfo {
  int64_t key = 0;
  int32_t itemId = 0;  // an OrnamentsTemplateVO
  int32_t lv = 0;
  int32_t refinelv = 0;
  int32_t exp = 0;      // towards the next level
  int64_t heroKey = 0;  // who wears it; 0: nobody
  Extension extension;
};
struct OrnamentsChipInfo {
  int64_t key = 0;
  int32_t code = 0;  // an OrnamentsTemplateVO
  int32_t count = 0;
  Extension extension;
};

struct GC_Get_OrnamentsInfo_List_Msg {
  int32_t feedback = 0;
  std::vector<OrnamentsInfo> updateOrnamentsList;
  Extension extension;
};
struct GC_UpDate_OrnamentsInfo_List_Msg {
  int32_t feedback = 0;
  UpdateKind statusType{};  // of all
  std::vector<OrnamentsInfo> updateOrnamentsList;
  Extension extension;
};
struct GC_Get_OrnamentsChipInfo_List_Msg {
  int32_t feedback = 0;
  std::vector<OrnamentsChipInfo> updateOrnamentsChipList;
  Extension extension;
};
struct GC_UpDate_OrnamentsChipInfo_List_Msg {
  int32_t feedback = 0;
  UpdateKind statusType{};
  std::vector<OrnamentsChipInfo> updateOrnamentsChipList;
  Extension extension;
};

// Somebody from whom a chip could be snatched.
struct RoleInfo {
  enum Type { Player = 1, Robot };
  int64_t rolekey = 0;
  int32_t type = 0;
  int32_t headpic = 0;
  int32_t lv = 0;
  std::string nickname;
  int64_t battlevalue = 0;
  std::string clubFlag;
  int32_t showBuleVipState = 0, showBuleVipLevel = 0, showYellowVipState = 0, showYellowVipLevel = 0;
  std::vector<ArenaHeroInfo> heroList;
  RolePet pet;
  Extension extension;
};
struct GC_Grab_RoleInfoList_Msg {
  int32_t feedback = 0;
  std::vector<RoleInfo> grabRoleInfoList;
  Extension extension;
};
// Chips by their ids. No message brings it yet.
struct GC_Grab_OrnamentsChipList_Msg {
  int32_t feedback = 0;
  std::vector<int32_t> chipList;
  Extension extension;
};
enum class GrabWay { Duel = 1, FiveTimes, AllChips };  // the last names a kind of ornament in the place of a chip, and nobody

class OrnamentCGMessage : CGMessage {
 public:
  static Asked CG_Get_OrnamentsChipList(bool needWait);
  static Asked CG_Get_OrnamentsList(bool needWait);
  static Asked CG_Dress_Ornaments(int64_t heroKey, int64_t ornamentsKey, bool needWait);
  static Asked CG_Unsnatch_Ornaments(int64_t heroKey, int64_t ornamentsKey, bool needWait);
  static Asked CG_Streng_Ornaments(int64_t ornamentsKey, const std::vector<int64_t>& materialList, bool needWait);
  static Asked CG_Refine_Ornaments(int64_t ornamentsKey, bool needWait);
  static Asked CG_Streng_Compose(int32_t ornamentsCode, bool needWait);
  static Asked CG_Grab_RoleList(int32_t ornamentsChipCode, bool wantsOthers, bool needWait);
  static Asked CG_Grab_OrnamentsChip(int64_t rolekey, int32_t ornamentsChipCode, GrabWay way, bool needWait);
};
