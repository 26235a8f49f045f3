#pragma once
#include "hero/opponents/arena_records.h"
#include "net/messages.h"
#include "net/updates.h"

// Ornaments and their chips in the server's messages.

struct OrnamentsInfo {
  int64_t key = 0;
  int32_t itemId = 0;  // an OrnamentsTemplateVO
  int32_t lv = 0;
  int32_t refinelv = 0;
  int32_t exp = 0;      // towards the next level
  int64_t heroKey = 0;  // the hero who wears it; 0: none
  Extension extension;
};
struct OrnamentsChipInfo {
  int64_t key = 0;
  int32_t code = 0;  // an OrnamentsTemplateVO
  int32_t count = 0;
  Extension extension;
};

struct GC_Get_OrnamentsInfo_List_Msg {
  static constexpr int16_t wireId = 12405, answers[] = {12403};
  int32_t feedback = 0;
  std::vector<OrnamentsInfo> updateOrnamentsList;
  Extension extension;
};
struct GC_UpDate_OrnamentsInfo_List_Msg {
  static constexpr int16_t wireId = 12404;
  int32_t feedback = 0;
  UpdateKind statusType{};  // applies to all listed ornaments
  std::vector<OrnamentsInfo> updateOrnamentsList;
  Extension extension;
};
struct GC_Get_OrnamentsChipInfo_List_Msg {
  static constexpr int16_t wireId = 12402, answers[] = {12400};
  int32_t feedback = 0;
  std::vector<OrnamentsChipInfo> updateOrnamentsChipList;
  Extension extension;
};
struct GC_UpDate_OrnamentsChipInfo_List_Msg {
  static constexpr int16_t wireId = 12401;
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
  static constexpr int16_t wireId = 12417;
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
enum class GrabWay { Duel = 1, FiveTimes, AllChips };  // AllChips is sent with a kind of ornament instead of a chip

// Replies that bring nothing but their result code.
using GC_Dress_Ornaments_Msg = BareReply<12407>;
using GC_Unsnatch_Ornaments_Msg = BareReply<12409>;
using GC_Streng_Ornaments_Msg = BareReply<12411>;
using GC_Refine_Ornaments_Msg = BareReply<12413>;
using GC_Compose_Ornaments_Msg = BareReply<12415>;

class OrnamentCGMessage : CGMessage {
 public:
  static constexpr Request<12400> CG_Get_OrnamentsChipList{};
  static constexpr Request<12403> CG_Get_OrnamentsList{};
  static constexpr Request<12406, int64_t, int64_t> CG_Dress_Ornaments{"heroKey", "ornamentsKey"};
  static constexpr Request<12408, int64_t, int64_t> CG_Unsnatch_Ornaments{"heroKey", "ornamentsKey"};
  static constexpr Request<12410, int64_t, std::vector<int64_t>> CG_Streng_Ornaments{"ornamentsKey", "materialList"};
  static constexpr Request<12412, int64_t> CG_Refine_Ornaments{"ornamentsKey"};
  static constexpr Request<12414, int32_t> CG_Streng_Compose{"ornamentsCode"};
  static constexpr Request<12416, int32_t, int32_t> CG_Grab_RoleList{"ornamentsChipCode", "wantsOthers"};
  static constexpr Request<12418, int64_t, int32_t, GrabWay> CG_Grab_OrnamentsChip{"rolekey", "ornamentsChipCode", "way"};
};
