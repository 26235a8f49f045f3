/*
 * Plays the year boss activity against the test's own servers and checks what the player gets to
 * see: damage, rank, fights left, prices, mail and the boss's health. The fixture asks for the
 * boss data before a test body starts, and the tests then act through the client's calls or
 * touches. Replies arrive while Run lets time pass, so shared state such as yearBoss is looked at
 * after a Run, not right after the request.
 */
#include "commerce/activity/games/year_boss.h"
#include "battle/duel/pvp_data_center.h"
#include "city/ids.h"
#include "commerce/activity/activity_requests.h"
#include "servers/game.h"
#include "servers/player/bag.h"
#include "social/mail/mail_data_center.h"
#include "tests/changed_table.h"
#include "tests/playing_duels.h"
#include "tests/touching.h"
#include "ui/buttons.h"
#include "ui/ids.h"

using namespace HitPlannnerDataCenter;

namespace {
struct YearBossPlaying : PlayingDuels {
  void SetUp() override {
    PlayingDuels::SetUp();
    ActivityCGMessage::CG_Show_Year_World_Boss_Data();
    Run(0.5);
  }
};
}  // namespace

TEST_F(YearBossPlaying, DamageCountsAndSoDoFights) {
  int fights = GetCanFightCount();
  ASSERT_GT(fights, 0);
  Fight();
  Run(1);
  ASSERT_TRUE(yearBoss->result);
  EXPECT_GT(yearBoss->result->hurt, 0);
  EXPECT_EQ(yearBoss->curPlannnerInfo->myHurt, yearBoss->result->hurt);
  EXPECT_GT(yearBoss->curPlannnerInfo->myRank, 1);  // those who live here have fought it, too
  EXPECT_EQ(GetCanFightCount(), fights - 1);
  EXPECT_EQ(PvpDataCenter::duel->rightInfo.heroBeanList.at(0).fightCap, -1);
}
TEST_F(YearBossPlaying, FightsAreSoldUntilTheLastOfTheDay) {
  servers.As(player, [] { Give({ItemKinds::Diamond, 0, 1000}); });
  auto prices = anniversaryBuyTemplateVODataCenter::Rows();
  for (auto* row : prices) {
    // After n purchases the offer must show row n + 1. The Run below lets the reply arrive;
    // without it the next turn would still compare the old price.
    EXPECT_EQ(Offer().price, row->price);
    ActivityCGMessage::CG_Buy_Fight_Boss();
    Run(1);
  }
  EXPECT_LT(Offer().price, 0) << "not for nothing";
}
TEST_F(YearBossPlaying, ARoundPaysForTheDamage) {
  constexpr double hour = 3600, day = 24 * hour;
  Fight();
  Run(1);
  Run(5 * day, hour);  // it is there for four
  MailDataCenter::CheckMailList(true);
  Run(0.5);
  auto& mails = *MailDataCenter::mails->mailList;
  // Five days outlast one round of four but not a second, which would end after eight, so exactly
  // one such mail is due.
  EXPECT_EQ(std::ranges::count(mails, "Mail_YearBoss", [](auto& mail) { return mail->content; }), 1);
}
TEST_F(YearBossPlaying, SaysEverythingBeforeItRepeatsItself) {
  for (int round = 0; round < 2; ++round) {
    std::set<std::string> lines;
    // Three draws in a row must differ, in both rounds. Independent random picks would manage that
    // in 6 of 27 cases for one round.
    for (int i = 0; i < 3; ++i) lines.insert(GetPopTip(TAKEDAMAGE));
    EXPECT_EQ(lines.size(), 3u);
  }
}
TEST_F(YearBossPlaying, ItsHealthFallsWithinItsQuarter) {
  for (int stage = 1; stage <= 4; ++stage) {
    // Stage 1 gives a top of 1 and stage 4 one of 0.25. The lower end is excluded, so a health of
    // 0.75 belongs to stage 2, and stage 4 stays above 0.
    float top = 1.25f - 0.25f * static_cast<float>(stage), hp = GetCurBossHp(stage);
    EXPECT_LE(hp, top);
    EXPECT_GT(hp, top - 0.25f);
  }
}
TEST_F(YearBossPlaying, TheBossRegainsNoHitPointsBeforeItBeginsAnew) {
  constexpr double hour = 3600;
  float before = 1;
  for (int i = 0; i < 4 * 24; ++i) {
    Run(hour, hour);
    ActivityCGMessage::CG_Show_Year_World_Boss_Data();
    Run(0.5);
    float hp = GetCurBossHp(GetCurPlannnerVO()->stage);
    // A rise passes only if it ends above 0.9, as with a new boss: 0.4 to 0.5 fails, 0.1 to 1
    // passes.
    EXPECT_TRUE(hp <= before || hp > 0.9f) << before << " " << hp;
    before = hp;
  }
}
TEST_F(YearBossPlaying, FightsAreSoldThoughTheirTableNamesNoLimit) {
  LoadChanged("anniversaryBuyTemplateVO", {{"\n3,3,", "\n3,,"}});
  auto& panel = OpenPanel(UIPanelDefine::OperationHitPlannnerPanel)->Owner();
  Run(0.5);
  servers.As(player, [] {
    Reply(GC_Show_Year_World_Boss_Data_Msg{.bossId = 1, .fightNum = 99, .endHour = 24, .nowTime = GameServer::Now()});
  });
  TakeNews();
  auto* buy = panel.Descendant("buyBtn");
  ASSERT_TRUE(buy->Active());
  EXPECT_TRUE(buy->Get<UIButton3>()->isEnabled());
  Touch(*this, "click City/HitDesignerPanel/fights/buyBtn\nseconds 0.5");
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::UILogPromptPanel)) << "whether to pay";
}
