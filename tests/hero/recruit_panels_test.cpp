/*
 * Plays the recruiting screens as a player would: opens a panel, clicks, lets time run and then
 * looks at the open panels, the bag and the heroes. A recruit is a request whose answer leads to
 * the result panel, so the seconds given to Run decide which stage a check sees. Letters and
 * diamonds are given or taken on the server, and the client keeps its old figures until news
 * arrives; some tests use that gap to get a recruit refused. Others hand a made-up reply straight
 * to the result panel.
 */
#include "engine/input.h"
#include "hero/bag/bag_panel.h"
#include "hero/ids.h"
#include "hero/recruit/ids.h"
#include "hero/recruit/recruit_data_center.h"
#include "hero/recruit/recruit_item.h"
#include "hero/recruit/recruit_runes.h"
#include "net/service.h"
#include "player/ids.h"
#include "player/role_messages.h"
#include "player/role_records.h"
#include "servers/hero/heroes.h"
#include "show/display_model_manager.h"
#include "tests/instead.h"
#include "tests/playing_screens.h"
#include "tests/touching.h"
#include "ui/awards.h"
#include "ui/ids.h"

namespace {
struct RecruitPanels : PlayingScreens {
  // Collects template ids, so several heroes of one kind count once.
  std::set<int> Owned() {
    std::set<int> ids;
    for (auto& hero : HeroDataCenter::GetAllHero()) ids.insert(hero->heroTmpl->heroID);
    return ids;
  }
};
}  // namespace

TEST_F(RecruitPanels, AWritBringsAHeroOfTheChosenCamp) {
  auto before = Owned();
  auto* panel = OpenPanel(UIPanelDefine::UIItemRecruitPanel);
  panel->Call("OnConfirmClick");
  EXPECT_TRUE(panel->isUIActive()) << "no camp is chosen";
  // The second toggle chooses camp 2, which the recruited hero's campType has to confirm.
  panel->Owner().AllBelow<Toggle>().at(1)->OnClick();
  panel->Call("OnConfirmClick");
  Run(1);
  EXPECT_FALSE(panel->isUIActive());
  EXPECT_EQ(BagDataCenter::GetItemNumByID(50015), 0);
  auto after = Owned();
  // What remains after the earlier ids are taken out is the newcomer; this works only for a hero
  // whose id wasn't owned before.
  for (int id : before) after.erase(id);
  ASSERT_EQ(after.size(), 1);
  EXPECT_EQ(HeroTemplateVODataCenter::GetTemplateVO(*after.begin())->campType, 2);
}

TEST_F(RecruitPanels, AHeroGainedAfterARefusedRecruitIsPresented) {
  servers.As(player, [] { Pay({ItemKinds::NormalItem, 50015, 1}); });  // the client still believes in the writ
  auto* panel = OpenPanel(UIPanelDefine::UIItemRecruitPanel);
  panel->Owner().AllBelow<Toggle>().at(1)->OnClick();
  panel->Call("OnConfirmClick");
  Run(1);
  // This hero has nothing to do with the recruit, and the refused request must not keep it from
  // being presented.
  servers.As(player, [] { GrantHero(10050); });
  RoleCGMessage::CG_Update_Role(true);
  Run(1);
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::UIHeroComposePanel));
}

TEST_F(RecruitPanels, ThePanelStaysOpenUntilTheRecruitedHeroesCome) {
  for (auto* id : {UIPanelDefine::RecruitPanel, UIPanelDefine::LimitRecruitPanel}) {
    auto* panel = OpenPanel(id);
    Run(0.5);
    panel->Owner().GetBelow<UIRecruitItemCtrl>()->OnRecruitOnceClick();
    Run(0.7);
    // The heroes are still on their way 0.7 seconds after the click, so closing must do nothing
    // yet. The same click works below, once the result has been seen and closed.
    panel->CloseClick();
    EXPECT_TRUE(panel->isUIActive()) << id;
    Run(2);
    auto* result = manager->TryGetPanel(UIPanelDefine::RecruitResultPanel);
    ASSERT_TRUE(result && result->isUIActive()) << id;
    result->CloseClick();
    Run(0.5);
    panel->CloseClick();
    Run(0.5);
    EXPECT_FALSE(panel->isUIActive()) << id;
  }
}

TEST_F(RecruitPanels, ASecondQuickTapRecruitsNobody) {
  servers.As(player, [] { Give({ItemKinds::Diamond, 0, 9000}); });
  RoleCGMessage::CG_Update_Role();  // its answer brings them
  int draws = 0;
  Instead answered(NetService::screens::answered, [&](const MsgWriter& request, int64_t) {
    // The comparison adds 1 for a recruit and 0 for other requests, so only recruits are counted.
    draws += request.messageID == RecruitCGMessage::CG_Hero_Recruit.id;
  });
  for (auto* id : {UIPanelDefine::RecruitPanel, UIPanelDefine::LimitRecruitPanel}) {
    SCOPED_TRACE(id);
    auto* panel = OpenPanel(id);
    Run(0.5);
    // Each panel is counted by itself, without the recruit made on the one before.
    draws = 0;
    TapHastily(*this, *panel->Owner().GetBelow<UIRecruitItemCtrl>()->Owner().Descendant("btnOnce"));
    Run(2);
    EXPECT_EQ(draws, 1);
    EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::RecruitResultPanel));
    manager->ClosePanel(UIPanelDefine::RecruitResultPanel);
    manager->ClosePanel(id);
  }
}

TEST_F(RecruitPanels, ThePanelCanBeClosedAfterARefusedRecruit) {
  constexpr int letters = 1005;
  auto* panel = OpenPanel(UIPanelDefine::DirectionalRecruitPanel);
  Run(0.5);
  auto held = static_cast<int>(BagDataCenter::GetItemNumByID(letters));
  // No time runs between this and the click, so the client still counts the letters and sends a
  // recruit that the server has to refuse.
  servers.As(player, [held] { Pay({ItemKinds::NormalItem, letters, held}); });
  panel->Owner().GetBelow<UIRecruitItemCtrl>()->OnRecruitOnceClick();
  Run(1.5);
  EXPECT_EQ(BagDataCenter::GetItemNumByID(letters), 0);
  // No result panel will come after a refusal, so the wait for it must be over, or the player
  // could never leave.
  panel->CloseClick();
  EXPECT_FALSE(panel->isUIActive());
}

TEST_F(RecruitPanels, AProphetsTreeRecruitIsPaidAfterASecondOfAnimation) {
  constexpr int letters = 1005, price = 3;
  servers.As(player, [] { Give({ItemKinds::NormalItem, letters, 2 * price}); });
  RoleCGMessage::CG_Loading_Role(true);
  auto* panel = OpenPanel(UIPanelDefine::DirectionalRecruitPanel);
  Run(0.5);
  auto held = BagDataCenter::GetItemNumByID(letters);
  auto paid = [&] { return held - BagDataCenter::GetItemNumByID(letters); };
  auto call = [&] { panel->Owner().GetBelow<UIRecruitItemCtrl>()->OnRecruitOnceClick(); };
  call();
  Run(0.5);
  // Half of the second has passed. Leaving now has to drop the recruit, so nothing is paid during
  // the two seconds that follow.
  manager->ClosePanel(UIPanelDefine::DirectionalRecruitPanel);
  Run(2);
  EXPECT_EQ(paid(), 0) << "the screen was left before";

  OpenPanel(UIPanelDefine::DirectionalRecruitPanel);
  Run(0.5);
  call();
  Run(0.8);
  EXPECT_EQ(paid(), 0);
  EXPECT_TRUE(panel->Owner().Descendant("zheZhao")->ActiveSelf());
  // Another click during the animation must change nothing. If it started the second anew, nothing
  // would be paid 0.6 seconds later; if it counted as a recruit of its own, the total at the end
  // would be 9 and not 6.
  call();
  Run(0.6);
  EXPECT_EQ(paid(), price);
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::RecruitResultPanel)) << "at once";
  Run(3);
  manager->TryGetPanel(UIPanelDefine::RecruitResultPanel)->Call("OnAgainClick");
  EXPECT_TRUE(panel->isUIActive()) << "to see it call again";
  // The repeated recruit plays the animation again before it is paid, so it needs more than a
  // second too.
  Run(1.5);
  EXPECT_EQ(paid(), 2 * price);
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::RecruitResultPanel));
}

TEST_F(RecruitPanels, HurriedTapsOnARecruitedHeroBuyNoFurtherRecruits) {
  constexpr int letters = 50001;
  servers.As(player, [] { Give({ItemKinds::NormalItem, letters, 20}); });
  auto* panel = OpenPanel(UIPanelDefine::RecruitPanel);
  Run(0.5);
  panel->Owner().GetBelow<UIRecruitItemCtrl>()->OnRecruitOnceClick();
  Run(2);
  auto* result = manager->TryGetPanel(UIPanelDefine::RecruitResultPanel);
  ASSERT_TRUE(result && result->isUIActive());
  auto held = BagDataCenter::GetItemNumByID(letters);
  // Returns the letters spent since `held` was read, not only those of this call. A tap takes 0.3
  // seconds, so twenty of them go on for six.
  auto tap = [&](glm::vec2 place, int times) {
    for (; times > 0; --times) {
      Input::PointerDown(Screen::ToPixel(place));
      Run(0.1);
      Input::PointerUp(Screen::ToPixel(place));
      Run(0.2);
    }
    return held - BagDataCenter::GetItemNumByID(letters);
  };
  constexpr glm::vec2 onceMore(-245, -445);
  EXPECT_EQ(tap(onceMore, 20), 0) << "in a hurry, where a button appears";
  // The buttons have appeared while the taps went on, and still none of these taps was taken as a
  // click on them.
  EXPECT_TRUE(result->Owner().Descendant("btnGroup")->ActiveSelf());
  Run(1);
  EXPECT_EQ(tap({0, -480}, 5), 0) << "where the screen says so";
  EXPECT_TRUE(result->isUIActive());
  Run(1);
  // A single tap after a rest does buy, which also proves that the place is right and that the
  // zeros above weren't mere misses.
  EXPECT_EQ(tap(onceMore, 1), 1);
}

// What each known hero brings is told by itself; a draw's lucky gift comes after the cards.
TEST_F(RecruitPanels, TheLuckyGiftIsShownAlsoIfThePlayerClosesTheCardsAtOnce) {
  Instead gift(RecruitDataCenter::luckyGift, [] { return RewardSlot{ItemKinds::Diamond, 0, 50}; });
  auto reply = Make<GC_Hero_Recruit_Msg>();
  RecruitHeroInfo known{.isFragment = 1, .heroId = 10010, .count = 1, .heroGift = {ItemKinds::Diamond, 0, 100}};
  reply->recruitHeroList = {known, known, {.heroId = 1001000, .count = 3}};
  // Three gifts of 50 make the 150 expected below. The 100 of each known hero must not be added,
  // or it would be 350.
  reply->luckGiftCount = 3;
  auto* result = OpenPanel(UIPanelDefine::RecruitResultPanel, reply);
  Run(0.1);
  // The cards are still being dealt after 0.1 seconds, so this click doesn't close the panel, and
  // the gift must follow all the same.
  result->CloseClick();
  EXPECT_TRUE(result->isUIActive());
  Run(1);
  auto* rewards = UIPanelManagerGlobal::instance->TryGetPanel(UIPanelDefine::CommonRewardPanel);
  ASSERT_TRUE(rewards && rewards->isUIActive());
  std::vector<int> diamonds;
  for (auto* award : rewards->Owner().AllBelow<AwardCtrl>())
    if (award->Owner().Active()) diamonds.push_back(award->rewardData.rewardCount);
  EXPECT_EQ(diamonds, std::vector{150});
  rewards->CloseClick();
  result->CloseClick();
  EXPECT_FALSE(result->isUIActive());
}

TEST_F(RecruitPanels, RewardsForRecruitPointsWaitUntilTheRecruitedHeroWasSeen) {
  // Puts the score where a single recruit is enough to earn a reward.
  servers.As(player, [] { Me().Get<RoleResBean>().pubscore = 990; });
  auto* panel = OpenPanel(UIPanelDefine::RecruitPanel);
  Run(0.5);
  panel->Owner().GetBelow<UIRecruitItemCtrl>()->OnRecruitOnceClick();
  auto isTold = [] { return UIPanelManagerGlobal::instance->IsPanelOpen(UIPanelDefine::CommonRewardPanel); };
  // The result is on the screen by now, and a reward shown at this moment would cover the hero.
  Run(1.7);
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::RecruitResultPanel));
  EXPECT_FALSE(isTold());
}

TEST_F(RecruitPanels, AHeroOutOfAGiftIsShownAsRecruitsAre) {
  auto heroes = HeroDataCenter::GetAllHero().size();
  BagEntry(*BagDataCenter::GetItemByID(50014)).Use();
  Run(0.3);
  auto* result = manager->TryGetPanel(UIPanelDefine::RecruitResultPanel);
  ASSERT_TRUE(result && result->isUIActive());
  EXPECT_EQ(HeroDataCenter::GetAllHero().size(), heroes + 1);
  EXPECT_EQ(manager->GetTopPanel(), result);
  // Gives the buttons time to appear; without it, the hidden btnGroup would prove nothing.
  Run(6);
  EXPECT_FALSE(result->Owner().Descendant("btnGroup")->ActiveSelf()) << "there is nothing to repeat";
  EXPECT_TRUE(result->Owner().Descendant("btnGroupOnlyOk")->ActiveSelf());
}

TEST_F(RecruitPanels, ShowThePossibleHeroesAndThePriceOfTenRecruits) {
  auto* panel = OpenPanel(UIPanelDefine::RecruitPanel);
  Run(0.5);
  auto runes = panel->Owner().AllBelow<UIRecruitRune>();
  ASSERT_EQ(runes.size(), 12);
  // Four of the twelve runes are lit, though nothing has been clicked yet.
  EXPECT_EQ(std::count_if(runes.begin(), runes.end(), [](auto* rune) { return rune->selected; }), 4);

  panel->Call("OnPreviewClick");
  auto* grid = manager->TryGetPanel(UIPanelDefine::RecruitPreviewPanel)->Owner().GetBelow<UISuperGrid>();
  ASSERT_EQ(grid->Count(), 2);
  EXPECT_EQ(grid->GetBaseData<Row<HeroTemplateVO>>(0)->heroID, 10010) << "the second type goes before those without one";

  // The hero among the runes makes room for one that is looked at, and comes back.
  auto isOnStage = [] { return DisplayModelManager::IsShown(EmModelDisplayType::HeroRecruitPanel); };
  // The preview is still open here and leaves the hero on the stage; only the attribute panel
  // opened below sends it away.
  EXPECT_TRUE(isOnStage());
  auto& screens = *UIPanelManagerGlobal::instance;
  OpenPanel(UIPanelDefine::HeroAttributePanel, 1, 10010);
  Run(0.2);
  EXPECT_FALSE(isOnStage());
  screens.ClosePanel(UIPanelDefine::HeroAttributePanel);
  Run(0.2);
  EXPECT_TRUE(isOnStage());
}

TEST_F(RecruitPanels, ADrawThatBringsNothingShowsNoneOfTheLastHeroes) {
  // Counts the visible cards before closing the result, so that the next call opens the panel
  // again with its own reply.
  auto shownBy = [this](const std::vector<RecruitHeroInfo>& drawn) {
    auto reply = Make<GC_Hero_Recruit_Msg>();
    reply->recruitHeroList = drawn;
    auto* result = OpenPanel(UIPanelDefine::RecruitResultPanel, reply);
    Run(2);
    auto cards = result->Owner().Descendant("cards")->AllBelow<UIIconCtrl>();
    auto shown = std::ranges::count_if(cards, [](auto* card) { return card->Owner().Active(); });
    result->CloseClick();
    return shown;
  };
  // The order matters: the first draw leaves a card behind in the panel, which the empty draw has
  // to hide. It also shows that the count finds cards when there are some.
  EXPECT_GT(shownBy({RecruitHeroInfo{.heroId = 1001000, .count = 3}}), 0);
  EXPECT_EQ(shownBy({}), 0);
}
