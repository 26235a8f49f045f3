#pragma once
#include "core/per_player.h"
#include "engine/hook.h"
#include "net/messages.h"
#include "player/bag_data_center.h"
#include "staticdata/gear/refining.h"

// The refined values of the player's equipment: four of each piece, and those of the last try, which the player can keep instead.

struct EquipCurSuccinct {
  int64_t key = 0;
  // Changes of the last try that the player hasn't accepted yet; all 0: none.
  int32_t value1 = 0, value2 = 0, value3 = 0, value4 = 0;
  int32_t succinctTimes = 0;
  Extension extension;
};
struct EquipFinishSuccinct {
  int64_t key = 0;
  int32_t curValue1 = 0, curValue2 = 0, curValue3 = 0, curValue4 = 0;
  int32_t grade = 0;  // the refining stage
  Extension extension;

  std::array<int32_t, 4> Values() const { return {curValue1, curValue2, curValue3, curValue4}; }
  // A try that the player didn't keep changes nothing.
  bool IsFresh() const { return grade == 0 && Values() == std::array<int32_t, 4>{}; }
};
struct EquipRefineInfo {
  EquipCurSuccinct equipCurSuccinct;
  EquipFinishSuccinct equipFinishSuccinct;
};

struct GC_Equip_SuccinctInfo_Msg {
  static constexpr int16_t wireId = 11010;
  int32_t feedback = 0;
  std::vector<EquipFinishSuccinct> equipFinishSuccinctList;
  std::vector<EquipCurSuccinct> equipCurSuccinctList;
  Extension extension;
};
struct GC_Succinct_Equip_Msg {
  static constexpr int16_t wireId = 11012;
  int32_t feedback = 0;
  EquipCurSuccinct equipCurSuccinct;
  Extension extension;
};
struct GC_SuccinctConfirm_Equip_Msg {
  static constexpr int16_t wireId = 11014;
  int32_t feedback = 0;
  EquipFinishSuccinct equipFinishSuccinct;
  Extension extension;
};
struct GC_SuccinctPromotion_Equip_Msg {
  static constexpr int16_t wireId = 11016;
  int32_t feedback = 0;
  EquipFinishSuccinct equipFinishSuccinct;
  Extension extension;
};

// Replies that bring nothing but their result code.
using GC_Dress_Equip_Msg = BareReply<11001>;
using GC_Unsnatch_Equip_Msg = BareReply<11003>;
using GC_QuickDress_Equip_Msg = BareReply<11005>;
using GC_Sell_Equip_Msg = BareReply<11024>;

class EquipCGMessage : CGMessage {
 public:
  static constexpr Request<11000, int64_t, int64_t> CG_Dress_Equip{"heroKey", "equipKey"};
  static constexpr Request<11002, int64_t, std::vector<int64_t>> CG_Unsnatch_Equip{"heroKey", "equipKey"};
  static constexpr Request<11004, int64_t> CG_QuickDress_Equip{"heroKey"};  // puts the best pieces of the bag on the hero
  static constexpr Request<11006, int64_t> CG_Streng_Equip{"equipKey"};
  static constexpr Request<11008, int64_t> CG_QuickStreng_Equip{"equipKey"};
  static constexpr Request<11011, int64_t, int32_t, int32_t> CG_Succinct_Equip{"equipKey", "type",
                                                                               "times"};  // type: a SuccinctIDTemplateVO
  static constexpr Request<11013, int64_t> CG_SuccinctConfirm_Equip{"equipKey"};
  static constexpr Request<11015, int64_t> CG_SuccinctPromotion_Equip{"equipKey"};
  static constexpr Request<11021, int32_t, int32_t> CG_Compose_Equip{"equipId", "count"};  // equipId: the piece that is used up
  static constexpr Request<11023, int32_t, int32_t> CG_Sell_Equip{"equipId", "count"};
};

namespace BagDataCenter {
extern PerPlayer<std::map<int64_t, EquipRefineInfo>> equipRefineData;  // by the piece's key
// Called when a piece has reached a new stage, and before the last try is kept. The equipment screens set them.
inline Hook<void(const EquipRefineInfo& piece)> stageReached;
inline Hook<void()> willKeep;

void ReceiveEquipRefineDatas(const GC_Equip_SuccinctInfo_Msg& message);
void UpdateEquipRefineDatas(const GC_Succinct_Equip_Msg& message);
void UpdateEquipRefineDatas(const GC_SuccinctConfirm_Equip_Msg& message);
void UpdateEquipRefineDatas(const GC_SuccinctPromotion_Equip_Msg& message);

inline bool IsEquipRefine(int64_t key) { return equipRefineData->contains(key); }
EquipRefineInfo GetEquipRefineInfoByKey(int64_t key);
int GetEquipRefineLev(int64_t key);  // the refining stage
// How much refining adds to one attribute of the piece.
int GetEquipmentRefineAttValue(Row<SuccinctTemplateVO> row, const EquipRefineInfo& refined, EmHeroAttributes attType);

// Which pieces can be refined.
inline bool IsEquipCanRefine(const EquipDataInfo& piece) { return piece.equipTemplateVO->grade > 1; }
EquipList GetEquipCanRefine();

// The number of pieces or fragments with this id that were neither refined nor strengthened.
int GetNoRefineAndStrengthEquipCountByID(int id);
// Takes all equipment off a hero. Ornaments and artifacts add functions that take theirs off.
inline std::vector<std::vector<Asked> (*)(int64_t heroKey)> takeOffOthers;
std::vector<Asked> TakeOffEquipsInHero(int64_t heroKey);
}  // namespace BagDataCenter
