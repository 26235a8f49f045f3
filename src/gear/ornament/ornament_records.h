#pragma once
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

class OrnamentCGMessage : CGMessage {
 public:
  static void CG_Get_OrnamentsChipList(bool needWait);
  static void CG_Get_OrnamentsList(bool needWait);
  static void CG_Dress_Ornaments(int64_t heroKey, int64_t ornamentsKey, bool needWait);
  static void CG_Unsnatch_Ornaments(int64_t heroKey, int64_t ornamentsKey, bool needWait);
  static void CG_Streng_Ornaments(int64_t ornamentsKey, const std::vector<int64_t>& materialList, bool needWait);
  static void CG_Refine_Ornaments(int64_t ornamentsKey, bool needWait);
  static void CG_Streng_Compose(int32_t ornamentsCode, bool needWait);
};
