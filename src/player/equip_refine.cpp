/*
 * Keeps the refining state of the player's equipment by piece key, as the server reports it, and
 * lists or counts pieces by that state. The full list replaces the map, while the later messages
 * change one entry each; all of them call Tell last, so that listeners read the finished state.
 * The counting queries join this map with the bag through the piece's key.
 */
#include "player/equip_refine.h"

#include "net/data_bus.h"
#include "player/equip_queries.h"
#include "player/ids.h"
#include "player/where.h"

namespace BagDataCenter {
PerPlayer<std::map<int64_t, EquipRefineInfo>> equipRefineData;

static void Tell() { DynamicDataCenter::ReceiveData(EmDataType::EQUIP_REFINE_DATA); }

void ReceiveEquipRefineDatas(const GC_Equip_SuccinctInfo_Msg& message) {
  equipRefineData->clear();
  // Both lists are merged by key. A piece that is in only one of them keeps zeros in the other
  // half.
  for (auto& tried : message.equipCurSuccinctList) (*equipRefineData)[tried.key].equipCurSuccinct = tried;
  for (auto& kept : message.equipFinishSuccinctList) (*equipRefineData)[kept.key].equipFinishSuccinct = kept;
  Tell();
}
void UpdateEquipRefineDatas(const GC_Succinct_Equip_Msg& message) {
  (*equipRefineData)[message.equipCurSuccinct.key].equipCurSuccinct = message.equipCurSuccinct;
  Tell();
}
void UpdateEquipRefineDatas(const GC_SuccinctConfirm_Equip_Msg& message) {
  // Runs before the entry changes, so that the hook still finds the tried values that are reset
  // below.
  willKeep();
  auto& piece = (*equipRefineData)[message.equipFinishSuccinct.key];
  piece.equipFinishSuccinct = message.equipFinishSuccinct;
  auto& tried = piece.equipCurSuccinct;
  // Four zeros mean that no try is waiting. The key and succinctTimes stay as they are.
  tried.value1 = tried.value2 = tried.value3 = tried.value4 = 0;
  Tell();
}
void UpdateEquipRefineDatas(const GC_SuccinctPromotion_Equip_Msg& message) {
  auto& piece = (*equipRefineData)[message.equipFinishSuccinct.key];
  piece.equipFinishSuccinct = message.equipFinishSuccinct;
  // Comes after the assignment, so the hook gets the piece with its new grade.
  stageReached(piece);
  Tell();
}

// Returns a copy. An unknown key gives stage 0 and zero values, and isn't added to the map.
EquipRefineInfo GetEquipRefineInfoByKey(int64_t key) {
  auto piece = equipRefineData->find(key);
  return piece == equipRefineData->end() ? EquipRefineInfo() : piece->second;
}
int GetEquipRefineLev(int64_t key) { return GetEquipRefineInfoByKey(key).equipFinishSuccinct.grade; }
int GetEquipmentRefineAttValue(Row<SuccinctTemplateVO> row, const EquipRefineInfo& refined, EmHeroAttributes attType) {
  if (!row) return 0;
  auto& kept = refined.equipFinishSuccinct;
  // An attribute's position in the row selects the kept value: a match at the third place gives
  // curValue3 plus what the attribute has at the kept grade.
  for (size_t i = 0; i < row->attributes.size(); ++i)
    if (auto& attribute = row->attributes[i]; attribute.succinct == attType)
      return kept.Values()[i] + attribute.AtStage(kept.grade);
  return 0;
}

EquipList GetEquipCanRefine() { return Where(GetEquipsInBag(), IsEquipCanRefine); }

int GetNoRefineAndStrengthEquipCountByID(int id) {
  int sum = 0;
  for (auto& piece : GetEquipsNotInHero()) {
    auto& told = piece->equipBagInfo;
    // Adds the size of the stack: 5 equal pieces in one entry count as 5. A waiting try doesn't
    // matter, since only kept values are compared.
    if (told.equipId == id && told.lv == 0 && GetEquipRefineInfoByKey(told.key).equipFinishSuccinct.IsFresh()) sum += told.count;
  }
  return sum;
}
int GetEquipNumByIdNotInHeroAndNoStar(int id) {
  constexpr int fragments = 100;  // ids of fragments are multiples of 100
  // An id like 300 that the equipment table knows is counted as fragments, while 301 goes on to
  // the pieces below.
  if (id % fragments == 0 && EquipTemplateVODataCenter::CheckHasID(id)) return GetFragmentDataCountByID(id);
  int sum = 0;
  for (auto& piece : GetEquipsNotInHero())
    if (auto& told = piece->equipBagInfo; told.equipId == id && GetEquipRefineLev(told.key) == 0) sum += told.count;
  return sum;
}
std::vector<Asked> TakeOffEquipsInHero(int64_t heroKey) {
  std::vector<Asked> asked;
  std::vector<int64_t> keys;
  for (auto& piece : Where(GetEquipsInBag(), [&](auto& one) { return one.equipBagInfo.heroKey == heroKey; }))
    keys.push_back(piece->equipBagInfo.key);
  // A hero without equipment causes no request here, but the functions in takeOffOthers are still
  // called.
  if (!keys.empty()) asked.push_back(EquipCGMessage::CG_Unsnatch_Equip(heroKey, keys, true));
  for (auto takeOff : takeOffOthers) std::ranges::copy(takeOff(heroKey), std::back_inserter(asked));
  return asked;
}
}  // namespace BagDataCenter

MESSAGES(EquipRefineGCMessage);
void EquipRefineGCMessage::CollectObservers() {
  using namespace BagDataCenter;
  On(ReceiveEquipRefineDatas);
  On<const GC_Succinct_Equip_Msg&>(UpdateEquipRefineDatas);
  On<const GC_SuccinctConfirm_Equip_Msg&>(UpdateEquipRefineDatas);
  On<const GC_SuccinctPromotion_Equip_Msg&>(UpdateEquipRefineDatas);
  On<GC_Dress_Equip_Msg>();
  On<GC_Unsnatch_Equip_Msg>();
  On<GC_QuickDress_Equip_Msg>();
  On<GC_Sell_Equip_Msg>();
}
