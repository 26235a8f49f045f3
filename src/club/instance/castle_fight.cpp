// The fight for a castle's gate, with the heroes lent to that castle. The castle's table row scales the enemies' strength.
#include "battle/hud/battle_panel.h"
#include "battle/level/level_manager_battle.h"
#include "battle/level/level_tower_hero.h"
#include "battle/war_messages.h"
#include "club/instance/club_battle_data_center.h"
#include "club/instance/ids.h"
#include "core/localization.h"
#include "core/players_words.h"
#include "core/text.h"
#include "scene/game_state.h"
#include "ui/panel.h"

using namespace ClubBattleDataCenter;

namespace {
// The optional returned here holds a value in both cases: without a castle the caller gets an
// empty list, not an empty optional.
std::optional<std::vector<HeroXYInfo>> SavedPosts() {
  auto castle = GetMyCastleInfo();
  return castle ? castle->heroXYInfoPveList : std::vector<HeroXYInfo>();
}
// Does nothing unless the player has lent his hero to this castle, so nothing is stored or sent
// for a castle where he has no part.
void SavePosts(const std::vector<HeroXYInfo>& posts) {
  auto castle = GetMyCastleInfo();
  if (!castle || castle->isHelp != 1) return;
  // The stored copy changes before the server answers, so SavedPosts gives the new positions at
  // once.
  SetMyCastlePveHero(posts);
  ClubBattleCGMessage::CG_Club_Battle_Pve_HeroIn(ClubId(), castle->castleId, posts, false);
}
// The fighters come strongest first, in the order of GetCastleHeroList. Each one's xyKey is the
// role key of the hero's owner, which is also the key of the stored positions; with another key
// they would no longer match.
std::vector<TowerHeroData> LentFighters() {
  std::vector<TowerHeroData> heroes;
  for (auto& lent : GetCastleHeroList(battle->myCastleId)) {
    auto row = HeroTemplateVODataCenter::GetTemplateVO(lent->heroDetailed->heroId);
    // A hero without a table row is left out, so this list can be shorter than GetHeroHelpNumber
    // says.
    if (!row) continue;
    bool isMine = lent->rolekey == Session::roleKey;
    heroes.push_back({.roleKey = lent->rolekey,
                      .heroTemp = row,
                      .heroName = MUtils::Literal(lent->roleName),
                      .heroBean = isMine ? lent->heroDetailed : LevelTowerHero::OfAnother(*lent->heroDetailed),
                      .xyKey = lent->rolekey});
  }
  return heroes;
}
std::string Difficulty() {
  using NorvikLocalization::Get;
  // Two lookups, the inner one first: for fightLevel 3 the text of Id_General_3 is fetched and
  // then filled into castle_pve_difficult.
  return Get("castle_pve_difficult", Get(Str("Id_General_", battle->fightLevel)));
}
}  // namespace
// The message is copied into the shared state before the panel opens, so the result outlives this
// call and is already in place for the screen.
void ClubBattleDataCenter::ReceiveWarEnd(const GC_War_End_Msg& msg) {
  battle->warEndMsg = Make<GC_War_End_Msg>(msg);
  OpenPanel(UIPanelDefine::ClubFbResultPanel);
}
// The functions for heroes and positions take no castle id. They read battle->myCastleId when they
// are called, so it must name the right castle by then.
const FightKind ClubBattleDataCenter::siege{.battleType = Main::CLUB_BATTLE,
                                            .wayBack = ReturnToCastles,
                                            .levelName = Difficulty,
                                            .heroes = LentFighters,
                                            .savedPosts = SavedPosts,
                                            .savePosts = SavePosts,
                                            .showResult = ReceiveWarEnd};

class LevelManagerCastle : public LevelManagerBattle {
 protected:
  void InitWaveData() override {
    LevelManagerBattle::InitWaveData();
    // PVEFightRatio counts in ten-thousandths: 12000 stands for 1.2 times the strength. Without a
    // table row the ratio stays as the base class left it.
    constexpr int whole = 10000;
    auto row = ClubBattleTemplateVODataCenter::GetTemplateVO(battle->myCastleId);
    if (row) battleRun.enemyRatio.ScaleBy(row->PVEFightRatio, whole);
  }
};
COMPONENT(LevelManagerCastle, LevelManagerBattle);
LEVEL_MANAGER(LevelManagerCastle, Main::GS_CLUB_PVE);
