/*
 * Keeps the foreign line-up that is being looked at and fills it in stages. ShowLineup replaces
 * the whole record with sparsely filled heroes and opens the panel. GetOthersHeroData can then
 * request one hero's full attributes, and the message handlers store attributes and gear and
 * announce them on the data bus. All of this shares `opponent`, so a new line-up also drops the
 * old one's gear and request states.
 */
#include "hero/opponents/opponent.h"

#include "hero/opponents/ids.h"
#include "net/data_bus.h"
#include "staticdata/static_data_center.h"
#include "ui/panel.h"

namespace OtherPlayerDataCenter {
PerPlayer<Opponent> opponent;

void RequireOtherPlayInfo(int64_t roleKey, int heroId) {
  *opponent = {.heroId = heroId};
  ArenaCGMessage::CG_Show_RoleHero(roleKey, true);
}
void ShowLineup(const ArenaInfo& player, bool isComplete) {
  auto slots = static_cast<size_t>(StaticDataCenter::GetConstVO()->battle.maxFormationSize);
  // Read before the assignment below wipes it. A line-up from another feature starts without a
  // wanted hero, so that an earlier request can't influence it.
  int first = isComplete ? 0 : opponent->heroId;
  *opponent = {.othersInfo = player, .othersFomation = std::vector<int64_t>(slots), .isComplete = isComplete, .heroId = first};
  if (player.arenaHeroList.empty()) Log::Error("玩家阵容里没有英雄");
  for (auto& shown : player.arenaHeroList) {
    auto hero = HeroData::Of(Make<HeroAttributeBean>(HeroAttributeBean{
        .key = shown.key, .heroId = shown.heroId, .lv = shown.lv, .fightPower = shown.fightPower, .skinList = shown.skinList}));
    if (!hero) continue;
    opponent->othersHeroDataList.push_back(hero);
    // Slots count from 1 and the vector from 0: slot 3 goes to index 2. A hero with slot 0 or one
    // beyond the maximum stays in the hero list but gets no place.
    if (shown.pvpbattle >= 1 && shown.pvpbattle <= slots)
      opponent->othersFomation[shown.pvpbattle - 1u] = shown.key;
    else
      Log::Error(Str("Invalide positon: ", static_cast<int>(shown.pvpbattle)));
  }
  UIPanelManagerLocal::instance->OpenPanel(UIPanelDefine::FormationOthersPanel);
}
Ptr<HeroData> GetOthersHeroData(int64_t heroKey, bool require) {
  if (!opponent->othersInfo) {
    Log::Error("others info has not received");
    return nullptr;
  }
  auto& asked = opponent->requiredHeroDatas[heroKey];
  // One request per hero is enough: none is sent while one is open or after its answer was taken.
  if (require && !opponent->isComplete && !asked.IsOpen() && !asked.WasTaken())
    asked = ArenaCGMessage::CG_Select_RoleHero(opponent->othersInfo->roleKey, heroKey);
  auto& heroes = opponent->othersHeroDataList;
  auto hero = std::ranges::find_if(heroes, [&](auto& one) { return one->heroServerData->key == heroKey; });
  return hero == heroes.end() ? nullptr : *hero;
}
const std::vector<HeroEquipInfo>* GetOthersEquipmentOrnamentData(int64_t heroKey) {
  auto worn = opponent->equipment.find(heroKey);
  return worn == opponent->equipment.end() ? nullptr : &worn->second;
}
}  // namespace OtherPlayerDataCenter

namespace {
using OtherPlayerDataCenter::opponent;
void GC_Show_RoleHero(const GC_Show_RoleHero_Msg& message) {
  DynamicDataCenter::ReceiveData(EmDataType::PVP_SHOW_ROLE_HERO, message);
  OtherPlayerDataCenter::ShowLineup(message.arenaInfo, false);
}
void GC_Select_RoleHero(const GC_Select_RoleHero_Msg& message) {
  auto hero = OtherPlayerDataCenter::GetOthersHeroData(message.showHeroDetailed->key, false);
  if (!hero) return Log::Error(Str("Hero data is not exist, heroID = ", message.showHeroDetailed->heroId));
  // Only the record inside the HeroData is exchanged, so whoever holds the same HeroData sees the
  // full attributes.
  hero->heroServerData = message.showHeroDetailed;
  DynamicDataCenter::ReceiveData(EmDataType::OtherPlayerHeroData);
}
void GC_Get_Equipment_Ornaments(const GC_Get_Equipment_Ornaments_Msg& message) {
  // The first gear received for a hero stays until the next line-up; emplace ignores a second
  // message for the same key.
  opponent->equipment.emplace(message.herokey, message.heroEquipInfoList);
  DynamicDataCenter::ReceiveData(EmDataType::OtherPlayerHeroData);
}
}  // namespace

MESSAGES(OpponentGCMessage);
void OpponentGCMessage::CollectObservers() {
  On(GC_Show_RoleHero);
  On(GC_Select_RoleHero);
  On(GC_Get_Equipment_Ornaments);
}
