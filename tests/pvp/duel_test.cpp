#include "servers/pvp/duel.h"
#include "battle/duel/pvp_data_center.h"
#include "engine/clock.h"
#include "engine/random.h"
#include "pvp/replay/ids.h"
#include "pvp/replay/level_manager_pvp.h"
#include "pvp/replay/pvp_actor.h"
#include "pvp/replay/pvp_panel.h"
#include "staticdata/static_data_center.h"
#include "tests/playing_duels.h"

namespace {
struct Duels : PlayingDuels {
  void SetUp() override {
    PlayingDuels::SetUp();
    Random::Seed(7);
    servers.As(player, [] {
      for (int hero : {10050, 10060}) Give({ItemKinds::Hero, hero, 1});
      Me().Get<RoleInfoBean>().lv = 12;
    });
  }
  void TearDown() override {
    Main::SetGameSpeed(1);
    PlayingDuels::TearDown();
  }
  static void Shot(const char* name) { Screen::Save(Str("build/gallery/duel_", name, ".png")); }
  static LevelManagerPVP& Level() { return *LevelManagerPVP::instance; }
  bool IsOver() { return manager->IsPanelOpen(UIPanelDefine::PVPResultPanel); }
};

// Whatever the server fights out is seen to its end, and the bars end where the record does.
TEST_F(Duels, ArePlayedAsTheServerFoughtThem) {
  servers.As(player, [] { Me().Get<RoleInfoBean>().lv = 30; });
  PvpCGMessage::CG_PVP_Battle(100, true);
  Run(1);
  Shot("start");
  ASSERT_FALSE(PvpDataCenter::duel->pvpBattleList.empty());
  EXPECT_EQ(PvpDataCenter::duel->leftInfo.godBeast.petId, 1);   // it comes along
  EXPECT_EQ(PvpDataCenter::duel->rightInfo.godBeast.petId, 0);  // who is too young has none yet
  for (int i = 0; i < 100 && Level().state != LevelManagerPVP::STATE_IN_BORN; ++i) Run(0.1);
  Run(5);
  Shot("first");
  int64_t lowest = 1;
  bool isShot = false;
  for (int i = 0; i < 4000 && !IsOver(); ++i) {
    Run(0.1);
    if (auto* hero = Level().Fighter(true)) lowest = std::min(lowest, hero->curHp);
    auto* hero = Level().Fighter(true);
    if (!isShot && hero && hero->curState == ActorStatus::CastSkill && hero->stateTimer > 0.3) {
      isShot = true;
      Shot("skill");
    }
  }
  ASSERT_TRUE(IsOver());
  EXPECT_GE(lowest, 0);
  Run(5);
  Shot("result");
}

// Counters, bars and figures: nothing is left of the first showing.
TEST_F(Duels, BeginAnewWhenTheyAreShownAgain) {
  static bool isOver;
  isOver = false;
  servers.As(player, [] { Me().Get<RoleInfoBean>().lv = 30; });
  PvpDataCenter::Await({.pvpType = EmPVPType::Arena, .showDuelResult = [] { return isOver = true; }});
  PvpCGMessage::CG_PVP_Battle(100, true);
  Run(1);
  PvpDataCenter::duel->pvpBattleResult.reset();  // it would be shown on the usual screen, which leaves nothing standing
  auto beginning = [this] {
    for (int i = 0; i < 400 && Level().state != LevelManagerPVP::STATE_IN_BORN; ++i) Run(0.1);
    std::string seen;
    for (bool isLeft : {true, false}) {
      for (auto& actor : Level().Side(isLeft).actors) {
        auto& object = actor->Owner();
        seen += Str(isLeft, " ", actor->curHp, "/", actor->maxHp, " ", actor->curMp, " ", actor->killNum, " ",
                    actor->GetStackCount(), " ", object.scale.x, " ", actor->InLoseState(), "\n");
      }
      auto& panel = *Level().pvpPanel->Side(isLeft);
      seen += Str(panel.killObj->Active(), panel.damageCtrl->Owner().Active(), "\n");
    }
    return seen;
  };
  auto first = beginning();
  for (int i = 0; i < 4000 && !isOver; ++i) Run(0.1);
  ASSERT_TRUE(isOver);
  Level().Replay();
  EXPECT_EQ(beginning(), first);
}
}  // namespace
