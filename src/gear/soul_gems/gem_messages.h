#pragma once
#include "net/add_att.h"
#include "net/messages.h"

// Attributes of a soul gem are AddAtt: `attid` is an EmHeroAttributes, `atttype` an AddAttHelper::EnumAddAttType.
enum class YuHunLockStausType : int32_t { None, Lock, UnLock };
struct YuhunInfoBean {
  int64_t yuhunKey = 0;
  int64_t heroKey = 0;    // the hero who wears it; 0: none
  int32_t yuhunCode = 0;  // SecStoneConfigureTemplateVO
  int32_t yuhunLv = 0, yuhunExp = 0;
  YuHunLockStausType isLock{};
  int64_t getTime = 0;
  std::vector<AddAtt> mainAddAtt, assistantAddAtt;
  Extension extension;
};

enum class GemChange : int32_t { None, AllInfo, AddNew, Delete, PutOn, TakeOff, Lock, Strengthen };
struct GC_Show_YuhunDetail_Msg {
  static constexpr int16_t wireId = 14216, answers[] = {14800, 14801, 14802, 14803, 14804};
  int32_t feedback = 0;
  GemChange status{};
  std::vector<YuhunInfoBean> yuhunInfoBean;  // after a strengthening: the stronger one, then those that were used up
  Extension extension;
};
struct GC_Draw_Yuhun_Msg {
  static constexpr int16_t wireId = 14217, answers[] = {14805};
  int32_t feedback = 0;
  int64_t roleId = 0;
  std::vector<YuhunInfoBean> yuhunInfoBean;
  Extension extension;
};
struct GC_Get_YuhunShop_Info_Msg {
  static constexpr int16_t wireId = 14222, answers[] = {14806};
  int32_t feedback = 0;
  int32_t buyTimes = 0;  // draws left
  int64_t interval = 0;  // ms until it is worth asking again
  Extension extension;
};

class YuhunCGMessage : CGMessage {
 public:
  static constexpr Request<14800, int64_t> CG_Show_YuhunDetail{"yuhunKey"};
  static constexpr Request<14801, int64_t, std::vector<int64_t>> CG_Dress_Yuhun{"heroKey", "yuhunKey"};
  static constexpr Request<14802, int64_t, std::vector<int64_t>> CG_Unsnatch_Yuhun{"heroKey", "yuhunKey"};
  static constexpr Request<14803, int64_t, std::vector<int64_t>> CG_Strengthen_Yuhun{"yuhunKey", "consumeYuhunKeyList"};
  static constexpr Request<14804, int64_t, YuHunLockStausType> CG_Lock_Yuhun{"yuhunKey", "type"};
  static constexpr Request<14805, int32_t, int32_t> CG_Draw_Yuhun{"yuhunType", "yuhunPos"};  // 0, 0: any gem
  static constexpr Request<14806> CG_Get_YuhunShop_Info{};
};
