/*
 * Plays world boss fights end to end and checks what the player is then told and shown. The tests
 * set the stage on the server through WorldBosses, inside servers.As, while worldBoss holds the
 * client's own picture of the same boss. That picture changes only as answers arrive, so a test
 * can put the two sides at odds, then fight or ask again and let Run pass the time the news needs.
 */
#include "world/boss/world_boss.h"

#include "battle/duel/pvp_data_center.h"
#include "core/localization.h"
#include "player/role_data_center.h"
#include "player/role_messages.h"
#include "servers/world/world_boss.h"
#include "social/mail/mail_data_center.h"
#include "tests/playing_duels.h"
#include "tests/touching.h"
#include "ui/ids.h"
#include "ui/purse.h"
#include "world/boss/ids.h"

using namespace WorldBossDataCenter;

namespace {
struct WorldBossPlaying : PlayingDuels {
  void SetUp() override {
    PlayingDuels::SetUp();
    // The answer needs frames to arrive. The tests read curWorldBossInfo without asking for it
    // again, so this wait has to come before them.
    BossCGMessage::CG_Get_CrrBoss(true);
    Run(0.5);
  }
};
}  // namespace

TEST_F(WorldBossPlaying, AFightLowersTheHealthOfTheWorldBossByTheDamageDone) {
  // A copy, since the fight changes curWorldBossInfo and a reference would compare the new values
  // with themselves.
  auto before = worldBoss->curWorldBossInfo.value();
  ASSERT_TRUE(CanBeFought());
  Fight();
  Run(1);
  auto& result = worldBoss->worldBossBattleResult;
  ASSERT_TRUE(result);
  EXPECT_GT(result->hurt, 0);
  auto& now = *worldBoss->curWorldBossInfo;
  EXPECT_EQ(now.hp, before.hp - result->hurt);
  EXPECT_EQ(now.hurt, result->hurt);
  EXPECT_EQ(now.surplustimes, before.surplustimes - 1);
  EXPECT_EQ(PvpDataCenter::duel->rightInfo.heroBeanList.at(0).fightCap, -1);
}
TEST_F(WorldBossPlaying, TheLastBlowBringsTheNextBoss) {
  int code = worldBoss->curWorldBossInfo->code;
  // With 1 health left, whatever damage the fight does is enough to kill. Only the server knows of
  // it.
  servers.As(player, [] { GameServer::World().Get<WorldBosses>().now.hp = 1; });
  Fight();
  Run(1);
  ASSERT_TRUE(worldBoss->worldBossBattleResult);
  EXPECT_EQ(worldBoss->worldBossBattleResult->lastkill, 1);
  EXPECT_NE(worldBoss->curWorldBossInfo->code, code);
  EXPECT_FALSE(CanBeFought());
  EXPECT_EQ(Main::fight.kind.bossLook().model, WorldBossTemplateVODataCenter::GetTemplateVO(code)->model);  // who fell is seen
  ASSERT_TRUE(worldBoss->preWorldBossInfo) << "he is told, for he won't ask again";
  EXPECT_EQ(worldBoss->preWorldBossInfo->bossList.back().code, code);
}
TEST_F(WorldBossPlaying, AFightWithABossThatHasFallenShowsTheNextOneAndCostsNoAttempt) {
  auto before = worldBoss->curWorldBossInfo.value();
  int next = WorldBossTemplateVODataCenter::Rows().back()->ID;
  // Were the last boss already the current one, the checks below could not tell the fallen from
  // the next.
  ASSERT_NE(before.code, next);
  servers.As(player, [=] {  // somebody else brings the boss down
    auto& now = GameServer::World().Get<WorldBosses>().now;
    now.code = next;
    // In milliseconds, so the next boss sleeps for another minute and cannot be fought within this
    // test.
    now.wakesAt = Now() + 60'000;
  });
  Fight();
  Run(1);
  EXPECT_FALSE(worldBoss->worldBossBattleResult);
  EXPECT_EQ(worldBoss->curWorldBossInfo->code, next);
  EXPECT_EQ(worldBoss->curWorldBossInfo->surplustimes, before.surplustimes);
}
TEST_F(WorldBossPlaying, NothingIsLeftOfABossThatOthersBringDownDuringTheReplay) {
  Fight();
  Run(1);
  // The player's own fight must leave the boss alive, so that the zero on the panel can only come
  // from the others.
  ASSERT_EQ(worldBoss->worldBossBattleResult->lastkill, 0);
  servers.As(player, [] {
    auto& now = GameServer::World().Get<WorldBosses>().now;
    auto* next = WorldBossTemplateVODataCenter::Rows().back();
    // The whole record is replaced: fields not named here, the damage done by each player among
    // them, go back to their defaults.
    now = {.code = next->ID, .hp = next->hp};
  });
  auto& result = OpenPanel(UIPanelDefine::WorldBossResultPanel)->Owner();
  Run(8);
  EXPECT_EQ(result.Descendant("lblLeftBlood")->Get<Label>()->text, NorvikLocalization::Get("WorldBossResult_LeftBlood", 0));
}
TEST_F(WorldBossPlaying, OthersBringItDownWhileThePlayerIsAway) {
  int code = worldBoss->curWorldBossInfo->code;
  servers.As(player, [] {
    auto& now = GameServer::World().Get<WorldBosses>().now;
    // Moves the health into the player's damage and leaves 1: a boss with 500 ends with hurt 500
    // and hp 1.
    now.hurt[Me().id] = std::exchange(now.hp, 1);
    // Five hours ago, in milliseconds: the time in which others can have finished it.
    now.struckAt = Now() - 5 * 3'600'000;
  });
  BossCGMessage::CG_Get_CrrBoss(true);
  MailDataCenter::CheckMailList(true);
  Run(1);
  auto& next = *worldBoss->curWorldBossInfo;
  EXPECT_NE(next.code, code);
  EXPECT_FALSE(next.bossRankList.empty());  // they have begun with it
  auto& mails = *MailDataCenter::mails->mailList;
  EXPECT_EQ(std::ranges::count(mails, "Mail_WorldBoss", [](auto& mail) { return mail->content; }), 1);
}
TEST_F(WorldBossPlaying, ABossThatWakesWhileAnotherIsShownCanBeFought) {
  servers.As(player, [] { GameServer::World().Get<WorldBosses>().now.wakesAt = Now() + 5000; });
  OpenPanel(UIPanelDefine::WorldBossUIPanel);
  Run(1);
  ASSERT_FALSE(CanBeFought());
  // Ten seconds on the first entry outlast the five until waking, so the boss wakes while it is
  // out of view.
  Touch(*this, "click City/WorldBossUIPanel/gridWorldBoss/0\nseconds 10\nclick City/WorldBossUIPanel/gridWorldBoss/1\nseconds 1");
  EXPECT_TRUE(CanBeFought());
}
TEST_F(WorldBossPlaying, TheFightButtonShowsAsSoonAsTheWorldBossPageOpens) {
  auto& screen = OpenPanel(UIPanelDefine::WorldBossUIPanel)->Owner();  // before any news are handed out
  EXPECT_TRUE(screen.Descendant("fightBtn")->Active());
  EXPECT_FALSE(screen.Descendant("buyBtn")->Active());
}
TEST_F(WorldBossPlaying, OneMoreFightCostsWhatItsPurchaseSays) {
  servers.As(player, [] {
    Me().Get<RoleInfoBean>().vipLv = 3;
    Give({ItemKinds::Diamond, 0, 1000});
    // Enough health to survive all the free fights, as a kill would bring another boss.
    GameServer::World().Get<WorldBosses>().now.hp = 1'000'000'000;
  });
  RoleCGMessage::CG_Loading_Role(true);
  // The count is taken once, before the fights use up surplustimes.
  for (int free = worldBoss->curWorldBossInfo->surplustimes; free > 0; --free)
    BossCGMessage::CG_Boss_battle(worldBoss->curWorldBossInfo->code, true);
  Run(1);
  Main::StartCityScene();
  // Gives up after 200 steps of 0.1, or 20 seconds, so a city that never loads fails the test
  // instead of hanging it.
  for (int i = 0; i < 200 && (!Main::IsInCity() || LoadingManager::IsLoading()); ++i) Run(0.1);
  auto diamonds = RoleDataCenter::GetMoneyNum(ItemKinds::Diamond);
  OpenPanel(UIPanelDefine::WorldBossUIPanel);
  Touch(*this, "seconds 1\nclick City/WorldBossUIPanel/buyBtn\nseconds 0.3");
  EXPECT_EQ(RoleDataCenter::GetMoneyNum(ItemKinds::Diamond), diamonds) << "he is asked first";
  Touch(*this, "click City/UILogPromptPanel/OnClickSure\nseconds 0.5");
  EXPECT_EQ(RoleDataCenter::GetMoneyNum(ItemKinds::Diamond), diamonds - 20);
}
TEST_F(WorldBossPlaying, OffersPurchasesOnceNoFreeFightIsLeft) {
  auto& boss = *worldBoss->curWorldBossInfo;
  boss.surplustimes = 0;
  EXPECT_EQ(Offer().mostPurchases, 0);  // without VIP there are none
  // 1 of 1,000,000 is 0.0001 percent, yet must show as at least 1: zero is kept for a boss with no
  // health.
  for (int64_t hp : {1, 1'000'000}) EXPECT_GE(PercentOf(hp, 1'000'000), 1);
  EXPECT_EQ(PercentOf(0, 1'000'000), 0);
}
