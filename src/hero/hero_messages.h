/*
 * Gives the client's side of the hero requests and the shape of the replies to some of them. A
 * request constant ties a wire number to the types of its arguments and to a name for each
 * argument, in the same order, so types and names must be changed together. Replies carry
 * `feedback` as their result code, and those that bring nothing else share BareReply.
 */
#pragma once
#include "hero/hero_records.h"
#include "net/messages.h"

// This reply is numbered two above its request, 11316, so `answers` names the request. The other
// numbered replies here are one above theirs, as 11313 is for 11312.
struct GC_Awaken_Hero_Msg {
  static constexpr int16_t wireId = 11318, answers[] = {11316};
  int32_t feedback = 0;
  std::vector<Ptr<RewardData>> ItemData;
  Extension extension;
};
struct GC_Show_Skin_Data_Msg {
  static constexpr int16_t wireId = 11320;
  int32_t feedback = 0;
  int64_t key = 0;
  std::vector<HeroSkin> skinList;
  Extension extension;
};
struct GC_Update_SelfHeroList_Msg {  // no server sends it
  int32_t feedback = 0;
  Extension extension;
};

// Replies that bring nothing but their result code.
using GC_Change_Hero_Msg = BareReply<11313>;
using GC_Exchange_Hero_Index_Msg = BareReply<11315>;
using GC_Lock_Hero_Msg = BareReply<11328>;
using GC_Sell_Herofragment_Msg = BareReply<11334>;

class HeronewCGMessage : CGMessage {
 public:
  static constexpr Request<11300> CG_HeroFragment_ShowList{};
  // The number goes first and the key second here, while CG_LevelUp_HeroInfo takes the key first.
  // Both are plain integers, so check the order at each call.
  static constexpr Request<11305, int32_t, int64_t> CG_Compose_HeroInfo{"num", "key"};
  static constexpr Request<11306, int64_t> CG_UpTrait_HeroInfo{"key"};
  static constexpr Request<11307, int64_t, int32_t> CG_LevelUp_HeroInfo{"key", "isAutomatic"};
  static constexpr Request<11309, int32_t, int32_t> CG_Convert_HeroFragment{"times", "heroId"};  // from universal fragments
  static constexpr Request<11311, int64_t> CG_UpStep_HeroInfo{"key"};
  static constexpr Request<11312, int32_t, int64_t> CG_Change_Hero{"index", "key"};
  static constexpr Request<11314, int32_t, int32_t> CG_Exchange_Hero_Index{"index1", "index2"};
  // The three names belong to the three types by position: the list of consumed things comes last.
  static constexpr Request<11316, int32_t, uint8_t, std::vector<AwakenConsumeBase>> CG_Awaken_Hero{"Id", "type",
                                                                                                   "awakenConsumeBase"};
  static constexpr Request<11319, int64_t> CG_Show_Skin_Data{"key"};
  static constexpr Request<11321, int32_t, int64_t> CG_Wear_Skin{"skinId", "key"};
  static constexpr Request<11323> CG_Open_Hero_Index{};
  static constexpr Request<11325, int32_t, std::vector<HeroUpStarBean>> CG_Hero_Up_Star{"heroType", "heroUpStarBeanList"};
  static constexpr Request<11327, int32_t, int64_t> CG_Lock_Hero{"lockHero", "heroKey"};
  static constexpr Request<11329, int32_t, int64_t> CG_Preview_HeroDetail{"previewType", "heroKey"};
  static constexpr Request<11331> CG_Show_Obtain_HeroIds{};
  static constexpr Request<11333, int64_t, int32_t> CG_Sell_Herofragment{"herofragmentKeyId", "num"};
  static constexpr Request<11335> CG_Hero_Bag_Dilatation{};
  static constexpr Request<11337, int64_t, int64_t> CG_Hero_Info{"uid", "heroKey"};
  static constexpr Request<11339, int64_t> CG_Hero_reset{"resetHeroKey"};
};
