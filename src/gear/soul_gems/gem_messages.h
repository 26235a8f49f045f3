#pragma once
#include "net/add_att.h"
#include "net/messages.h"

// Attributes of a soul gem are AddAtt: `attid` is an EmHeroAttributes, `atttype` an AddAttHelper::EnumAddAttType.
enum class YuHunLockStausType : int32_t { None, Lock, UnLock };
struct YuhunInfoBean {
  int64_t yuhunKey = 0;
  int64_t heroKey = 0;    // who wears it; 0: nobody
  int32_t yuhunCode = 0;  // SecStoneConfigureTemplateVO
  int32_t yuhunLv = 0, yuhunExp = 0;
  YuHunLockStausType isLock{};
  int64_t getTime = 0;
  std::vector<AddAtt> mainAddAtt, assistantAddAtt;
  Extension extension;
};

enum class GemChange : int32_t { None, AllInfo, AddNew, Delete, PutOn, TakeOff, Lock, Strengthen };
struct GC_Show_YuhunDetail_Msg {
  int32_t feedback = 0;
  GemChange status{};
  std::vector<YuhunInfoBean> yuhunInfoBean;  // after a strengthening: the stronger one, then those that were used up
  Extension extension;
};
struct GC_Draw_Yuhun_Msg {
  int32_t feedback = 0;
  int64_t roleId = 0;
  std::vector<YuhunInfoBean> yuhunInfoBean;
  Extension extension;
};
struct GC_Get_YuhunShop_Info_Msg {
  int32_t feedback = 0;
  int32_t buyTimes = 0;  // draws left
  int64_t interval = 0;  // ms until it is worth asking again
  Extension extension;
};

class YuhunCGMessage : CGMessage {
 public:
  static Asked CG_Show_YuhunDetail(int64_t yuhunKey, bool needWait);
  static Asked CG_Dress_Yuhun(int64_t heroKey, const std::vector<int64_t>& yuhunKey, bool needWait);
  static Asked CG_Unsnatch_Yuhun(int64_t heroKey, const std::vector<int64_t>& yuhunKey, bool needWait);
  static Asked CG_Strengthen_Yuhun(int64_t yuhunKey, const std::vector<int64_t>& consumeYuhunKeyList, bool needWait);
  static Asked CG_Lock_Yuhun(int64_t yuhunKey, YuHunLockStausType type, bool needWait);
  static Asked CG_Draw_Yuhun(int32_t yuhunType, int32_t yuhunPos, bool needWait);  // 0, 0: whatever comes
  static Asked CG_Get_YuhunShop_Info(bool needWait);
};
