#include "hero/lineup/my_formation.h"

#include "hero/hero_data_center.h"
#include "scene/game_state.h"

namespace ArenaDataCenter {
namespace {
struct Lineups {
  MyFormation main, other;
  bool isTold = false;
};
PerPlayer<Lineups> lineups;
}  // namespace

MyFormation& GetMyFormation() {
  bool hasOwn = Main::battleType == Main::DAILY_BATTLE || Main::battleType == Main::ELITE_BATTLE;
  return hasOwn ? lineups->other : lineups->main;
}
const ArenaEmbattleInfo* IsHeroInFormation(int64_t heroKey) {
  auto& all = GetMyFormation();
  auto entry = std::ranges::find(all, heroKey, &ArenaEmbattleInfo::heroKey);
  return entry == all.end() ? nullptr : &*entry;
}
int GetMinSendHeroRes() {
  int least = 0;
  for (auto& entry : GetMyFormation())
    if (auto hero = HeroTemplateVODataCenter::GetTemplateVO(entry.heroId); hero && (least == 0 || hero->buildRes < least))
      least = hero->buildRes;
  return least;
}
void SetOtherMyFormation(MyFormation infos) { lineups->other = std::move(infos); }

void RequestArenaEmbattle(bool wait) {
  if (!lineups->isTold) LineupCGMessage::CG_Show_Arena_Embattle(wait);
}
void OnMyFormationDataReceived(MyFormation told) {
  lineups->main = std::move(told), lineups->isTold = true;
  if (!HeroDataCenter::GetAllHero().empty()) OnMyFormationUpdated();
}
void OnMyFormationUpdated() { showMyFormation(); }
}  // namespace ArenaDataCenter
