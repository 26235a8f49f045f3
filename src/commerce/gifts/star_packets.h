#pragma once
#include "net/messages.h"

// Gift bags of an activity. Each can be taken once, from a certain time on.
struct StarGiftBagBean {
  int32_t itemId = 0;
  int32_t picId = 0, voiceId = 0;
  int32_t status = 0;  // 1: it was taken
  int32_t time = 0;    // the time from which it can be taken, in seconds since 1970
  Extension extension;
};
struct GC_GET_STARGIFTBAG_DATA_Msg {
  static constexpr int16_t wireId = 10017;
  int32_t feedback = 0;
  int32_t activityId = 0;
  int32_t startTime = 0, endTime = 0;  // seconds since 1970
  std::string desc;
  std::vector<StarGiftBagBean> beanList;
  Extension extension;
};
struct GC_GET_STARGIFTBAG_Msg {
  static constexpr int16_t wireId = 10019;
  int32_t feedback = 0;
  int32_t itemId = 0;
  Extension extension;
};
