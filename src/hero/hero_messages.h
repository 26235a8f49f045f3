#pragma once
#include "hero/hero_records.h"
#include "net/messages.h"

struct GC_Awaken_Hero_Msg {
  int32_t feedback = 0;
  std::vector<Ptr<RewardData>> ItemData;
  Extension extension;
};
struct GC_Show_Skin_Data_Msg {
  int32_t feedback = 0;
  int64_t key = 0;
  std::vector<HeroSkin> skinList;
  Extension extension;
};
struct GC_Update_SelfHeroList_Msg {  // no server sends it
  int32_t feedback = 0;
  Extension extension;
};

class HeronewCGMessage : CGMessage {
 public:
  static Asked CG_HeroFragment_ShowList(bool needWait);
  static Asked CG_Compose_HeroInfo(int32_t num, int64_t key, bool needWait);
  static Asked CG_UpTrait_HeroInfo(int64_t key, bool needWait);
  static Asked CG_LevelUp_HeroInfo(int64_t key, bool isAutomatic, bool needWait);
  static Asked CG_Convert_HeroFragment(int32_t times, int32_t heroId, bool needWait);  // universal ones into the hero's
  static Asked CG_UpStep_HeroInfo(int64_t key, bool needWait);
  static Asked CG_Change_Hero(int32_t index, int64_t key, bool needWait);
  static Asked CG_Exchange_Hero_Index(int32_t index1, int32_t index2, bool needWait);
  static Asked CG_Awaken_Hero(int32_t Id, uint8_t type, const std::vector<AwakenConsumeBase>& awakenConsumeBase, bool needWait);
  static Asked CG_Show_Skin_Data(int64_t key, bool needWait);
  static Asked CG_Wear_Skin(int32_t skinId, int64_t key, bool needWait);
  static Asked CG_Open_Hero_Index(bool needWait);
  static Asked CG_Hero_Up_Star(int32_t heroType, const std::vector<HeroUpStarBean>& heroUpStarBeanList, bool needWait);
  static Asked CG_Lock_Hero(int32_t lockHero, int64_t heroKey, bool needWait);
  static Asked CG_Preview_HeroDetail(int32_t previewType, int64_t heroKey, bool needWait);
  static Asked CG_Show_Obtain_HeroIds(bool needWait);
  static Asked CG_Sell_Herofragment(int64_t herofragmentKeyId, int32_t num, bool needWait);
  static Asked CG_Hero_Bag_Dilatation(bool needWait);
  static Asked CG_Hero_Info(int64_t uid, int64_t heroKey, bool needWait);
  static Asked CG_Hero_reset(int64_t resetHeroKey, bool needWait);
};
