// What most screens hold: icons, rewards, tips, the purse, countdowns. The pictures are for looking at: build/gallery/.
#include <gtest/gtest.h>

#include <filesystem>

#include "core/localization.h"
#include "engine/assets/assets.h"
#include "engine/clock.h"
#include "engine/frame.h"
#include "net/server_time.h"
#include "player/bag_data_center.h"
#include "player/role_data_center.h"
#include "staticdata/commerce/gifts.h"
#include "staticdata/static_data_center.h"
#include "ui/countdown.h"
#include "ui/flight.h"
#include "ui/help_panel.h"
#include "ui/ids.h"
#include "ui/item_tips.h"
#include "ui/money_bar.h"
#include "ui/purse.h"
#include "ui/reward_panel.h"

using namespace ItemKinds;

namespace {
// A screen with one of each.
class SharedWidgetsPanel : public UIPanelCtrlBase {
 public:
  CHILDREN(UIIconCtrl, icons, 12);
  CHILD(AwardGridCtrl, row);
  CHILD(AwardGridCtrl, lowRow);
  CHILD(AwardGridCtrl, field);
  CHILD(UICountDownTimer, timer);
};
COMPONENT(SharedWidgetsPanel, UIPanelCtrlBase);
PANEL(SharedWidgetsPanel, "Test/SharedWidgetsPanel");

struct SharedWidgetsTest : testing::Test {
  void SetUp() override {
    // Rewards that fly into the bag fly to the page's timer here. It is looked up on demand,
    // because no page is open yet during SetUp.
    AwardCtrl::findBag = [] { return Scene::Find("timer"); };
    Table::LoadAll("sample/tables");
    NorvikLocalization::curLanguage = "English";
    NorvikLocalization::LoadLanguageAsset([](bool) { NorvikLocalization::Init(); });
    Assets::Mount("tests/ui/templates", "PanelPrefab");
    // The purse tests rest on these two amounts: 3456789 is shown as 3.45M, cut and not rounded,
    // and 1250 is shown in full.
    RoleDataCenter::role->roleInfoData.roleResBean = {.diamond = 1250, .gold = 3456789};
  }
  void TearDown() override {
    Scene::Clear();
    Screen::Close();
    Assets::Unmount("tests/ui/templates");
    Table::Load({});
  }
  // Not part of SetUp, because the tests choose their own screen size. It has to come before
  // Page(), which needs the managers made here. A failed ASSERT_TRUE leaves only this helper, not
  // the test that called it.
  void Open(int width, int height) {
    ASSERT_TRUE(Screen::Open({.width = width, .height = height, .headless = true}));
    global = SceneObject::Create("Global")->Add<UIPanelManagerGlobal>();
    local = SceneObject::Create("Local")->Add<UIPanelManagerLocal>();
    SceneObject::Create("Dark")->Add<UIBlackPanel>();
  }
  // Twenty frames make one second, so Run(40) lets two seconds pass.
  void Run(int frames) {
    while (frames--) Frame::Step(0.05);
  }
  // The width in the name keeps the sizes apart, as in "tip-800.png". Only the saving is checked;
  // nothing compares the picture.
  void Shoot(const std::string& name) {
    auto path = Str("build/gallery/", name, "-", Screen::Width(), ".png");
    EXPECT_TRUE(Screen::Save(path));
  }
  // Fills the twelve icons with a mix of kinds, with and without a count, one greyed and one
  // empty. EquipmentAndDebris covers whole things and pieces alike: 60011 is given without a count
  // and 6001100, the same number with two more digits, with 17.
  SharedWidgetsPanel* Page() {
    auto* panel = dynamic_cast<SharedWidgetsPanel*>(OpenPanel("Test/SharedWidgetsPanel"));
    panel->icons[0]->SetInfo(0, Silver, 12345678);
    panel->icons[1]->SetInfo(0, Diamond, 50);
    panel->icons[2]->SetInfo(50001, NormalItem, 3);
    panel->icons[3]->SetInfo(50007, NormalItem, 12);
    panel->icons[4]->SetInfo(60011, EquipmentAndDebris);
    panel->icons[5]->SetInfo(6001100, EquipmentAndDebris, 17);
    panel->icons[6]->SetInfo(10010, Hero);
    panel->icons[7]->SetInfo(10020, Hero, 1);
    panel->icons[8]->SetInfo(1001000, HeroDebris, 30);
    panel->icons[9]->SetInfo(70001, Artifact);
    panel->icons[10]->SetInfo(50009, GoodieBag, 1);
    panel->icons[10]->SetGrey(true);
    panel->icons[11]->SetNone();
    return panel;
  }
  // The ids go round through 50001 to 50009, while the counts i * i + 1 differ: 1, 2, 5, 10 and so
  // on. A test can therefore tell by its count which reward it sees: 2 is the second and 65 the
  // ninth.
  Rewards Many(int count) {
    Rewards all;
    for (int i = 0; i < count; ++i) all.NewItem(NormalItem, 50001 + i % 9, i * i + 1);
    return all;
  }
  UIPanelManagerGlobal* global = nullptr;
  UIPanelManagerLocal* local = nullptr;
};

TEST_F(SharedWidgetsTest, LookAsTheyShould) {
  // Each size gets a screen, managers and page of its own. Within a round a popup is closed before
  // the next one opens, so that they don't cover each other in the pictures.
  for (auto size : {std::pair(1280, 720), std::pair(800, 480), std::pair(2400, 1080)}) {
    Open(size.first, size.second);
    auto* page = Page();
    page->row->ShowAwards(Many(3));
    page->lowRow->ShowAwards(Many(30));
    page->field->ShowAwards(Many(40));
    // In milliseconds: 1 hour, 2 minutes and 5 seconds.
    page->timer->StartCountDown(3725000);
    Run(3);
    Shoot("shared");
    page->field->Cells()[2]->OnClick();
    Run(2);
    Shoot("tip");
    global->ClosePanel(UIPanelDefine::ITEMPOPTIPS);
    UICommonTipsPanel::Show(NorvikLocalization::Get("Vip_Privilege_1"), &page->timer->Owner());
    Run(2);
    Shoot("common-tip");
    global->ClosePanel(UIPanelDefine::UICommonTips);
    ShowRewards({{Diamond, 0, 50}, {Hero, 10020, 1}, {Silver, 0, 120000}, {NormalItem, 50007, 5}, {HeroDebris, 1001000, 10}});
    Run(20);
    Shoot("rewards");
    global->TryGetPanel(UIPanelDefine::CommonRewardPanel)->CloseClick();
    ShowRewards({{Diamond, 0, 50}, {Silver, 0, 120000}, {NormalItem, 50007, 5}, {HeroDebris, 1001000, 10}}, {.oneByOne = true});
    Run(24);
    Shoot("one-by-one");
    UIMoneyPanel::PlayYuanBaoEffect();
    page->row->PlayItemIntoBagAnimation();
    Run(8);
    Shoot("gain");
    UIHelpPanel::Show(NorvikLocalization::Get("Vip_Privilege_15") + "\n\n" + NorvikLocalization::Get("Vip_Privilege_4"));
    Run(2);
    Shoot("help");
    global->ClosePanel(UIPanelDefine::UIHelpPanel);
    OpenPanel(UIPanelDefine::UICommonAwardShow, Many(9), "Chest of the second wave");
    Run(2);
    Shoot("preview");
    // This one is closed through the local manager, while the tips, rewards and help above were
    // closed through the global one. A panel has to be closed where it was opened.
    local->ClosePanel(UIPanelDefine::UICommonAwardShow);
    UIMoneyTipsPanel::ShowPanel(UIMoneyTipsPanel::GoldEnough, 50);
    Run(2);
    Shoot("money-notice");
    // Open makes new managers in the next round. Until then `global` and `local` point to objects
    // that are gone.
    Scene::Clear();
  }
}

TEST_F(SharedWidgetsTest, ARowWithMoreRewardsThanFitCutsTheLastOne) {
  Open(1280, 720);
  auto& row = *Page()->row;
  auto* frame = row.Owner().Parent()->Get<Panel>();
  // Room for four cells, while six rewards are shown. The fifth, index 4, must begin inside the
  // frame and end outside it, so that the player sees that the row goes on.
  frame->clipWidth = static_cast<int>(4 * row.cellWidth);
  row.ShowAwards(Many(6));
  // Works out the x of one side of a cell, seen from the middle of the frame, with the row's own
  // place and scale counted in. The frame ends at half its clip width; the 1 taken off means that
  // a side lying just on the edge doesn't count as seen.
  auto isSeen = [&](size_t reward, float side) {  // -1: its left side, 1: its right side
    auto& place = row.Cells()[reward]->Owner().position;
    float x = row.Owner().position.x + (place.x + side * row.cellWidth / 2) * row.Owner().scale.x;
    return x < static_cast<float>(frame->clipWidth) / 2 - 1;
  };
  EXPECT_TRUE(isSeen(4, -1));
  EXPECT_FALSE(isSeen(4, 1));
}

TEST_F(SharedWidgetsTest, AnIconKeepsNothingOfTheItemThatItShowedBefore) {
  Open(1280, 720);
  auto& icon = *Page()->icons[0];
  // The cases run one after another on the same icon, so their order matters: the hero leaves
  // stars and a camp that the plain item after it must not show, and the equipment piece leaves a
  // mark that must be gone for Silver. An empty text stands for a part that is switched off. A
  // count of 0 shows no number, a count of 1 does.
  struct {
    int type, id;
    int64_t count;
    const char *frame, *stars, *camp, *piece, *number;
  } cases[] = {{Hero, 10020, 1, "BG_kuang_8", "herostar_04", "herokind02", "", "1"},
               {NormalItem, 50007, 0, "BG_kuang_4", "", "", "", ""},
               {EquipmentAndDebris, 6001100, 17, "BG_kuang_2", "equipment_star02", "", "BG_kuang_piece_2", "17"},
               {Silver, 0, 1234567, "BG_kuang_1", "", "", "", "1.23M"}};
  for (auto& one : cases) {
    icon.SetInfo(one.id, one.type, one.count);
    // A part that is switched off may still hold the sprite or text of an earlier item, so its
    // content counts only while it is active.
    auto shown = [](auto& part) { return part->Owner().ActiveSelf(); };
    EXPECT_EQ(icon.qualityBg->spriteName, one.frame) << one.type;
    EXPECT_EQ(shown(icon.stars) ? icon.stars->spriteName : "", one.stars) << one.type;
    EXPECT_EQ(shown(icon.campType) ? icon.campType->spriteName : "", one.camp) << one.type;
    EXPECT_EQ(shown(icon.heroFragmentMark) ? icon.heroFragmentMark->spriteName : "", one.piece) << one.type;
    EXPECT_EQ(shown(icon.lblNumber) ? icon.lblNumber->text : "", one.number) << one.type;
  }
  // Silver was shown last and has no piece mark, so this call has to switch the mark on again by
  // itself.
  icon.SetFragmentWithOutName(*BagDataCenter::TurnFragmentDataType({.itemId = 6001100, .count = 17}));
  EXPECT_TRUE(icon.heroFragmentMark->Owner().ActiveSelf());
  EXPECT_EQ(icon.lblNumber->text, "17");
  EXPECT_EQ(Rewards(StaticDataCenter::GetGifTemplateVO(2)->contents).size(), 4u);  // only what is in it
  // The quality that comes with a reward becomes its grade.
  EXPECT_EQ(GetCommonItemInfo({.rewardKind = NormalItem, .rewardId = 50007, .rewardCount = 3, .quality = 6}).grade, 6);
}

TEST_F(SharedWidgetsTest, AGridShowsAnyNumberOfRewardsAndKeepsItsCells) {
  Open(1280, 720);
  auto& grid = *Page()->field;
  std::vector<int> taken;
  auto take = [&](const RewardData& reward) { taken.push_back(reward.rewardCount); };
  auto seen = [&] {
    return std::count_if(grid.Cells().begin(), grid.Cells().end(), [](auto& cell) { return cell->Owner().Active(); });
  };
  // Seven cells are made for the first list. The second needs three, so four are switched off but
  // stay in Cells() to be used again.
  grid.ShowAwards(Many(7), take);
  grid.ShowAwards(Many(3), take);
  EXPECT_EQ(seen(), 3);
  EXPECT_EQ(grid.Cells().size(), 7u);
  // Few stand in the middle.
  EXPECT_NEAR(grid.Cells()[0]->Owner().WorldPosition().x, -grid.Cells()[2]->Owner().WorldPosition().x, 1);
  grid.Cells()[1]->OnClick();
  grid.ShowAwards(Many(3));  // now a tap tells what it is
  grid.Cells()[1]->OnClick();
  // Only the first tap reached `take`: cell 1 holds the count 1 * 1 + 1 = 2. The last ShowAwards
  // came without a callback, so the second tap opened the tip instead.
  EXPECT_EQ(taken, std::vector{2});
  EXPECT_TRUE(global->IsPanelOpen(UIPanelDefine::ITEMPOPTIPS));
}

TEST_F(SharedWidgetsTest, RewardsAreSeenInTurnAndThenTheCallerGoesOn) {
  Open(1280, 720);
  std::string told;
  auto tell = [&](const char* what) { return [&told, what] { told += what; }; };
  auto isOpen = [&] { return global->IsPanelOpen(UIPanelDefine::CommonRewardPanel); };
  // With nothing to show the caller is told at once and no panel opens.
  ShowRewards({}, {.closed = tell("none ")});
  EXPECT_FALSE(isOpen());
  // The words depend on whether the panel is open at the moment of the call. Others wait behind
  // this one, so it must still be open here; for the last one, two lines below, it must already be
  // closed.
  ShowRewards(Many(9), {.closed = [&] { told += isOpen() ? "first " : "too late "; }});
  ShowRewards(Many(2), {.oneByOne = true, .closed = tell("floated ")});
  ShowRewards({{Silver, 0, 1}}, {.closed = [&] { told += isOpen() ? "too early " : "last "; }});
  // The three calls above share one panel and wait their turn in it.
  auto* panel = global->TryGetPanelCtrl<CommonRewardPanel>(UIPanelDefine::CommonRewardPanel);
  panel->OnClick();  // the second of two quick taps was meant for a button below
  EXPECT_EQ(panel->awardCtrl->Cells()[0]->rewardData.rewardCount, 1);
  Run(10);
  panel->OnClick();  // the second page
  // 65 is 8 * 8 + 1, the ninth reward, so a page holds eight.
  EXPECT_EQ(panel->awardCtrl->Cells()[0]->rewardData.rewardCount, 65);
  panel->OnOkBtnClick();
  EXPECT_EQ(told, "none first ");
  panel->OnOkBtnClick();  // those that float aren't tapped away
  Run(40);
  EXPECT_EQ(told, "none first floated ");
  panel->OnOkBtnClick();
  EXPECT_EQ(told, "none first floated last ");

  // A hero that had to stay outside isn't shown, but the caller goes on.
  CommonRewardPanel::hasRoomForHero = [](int) { return false; };
  ShowRewards({{Hero, 10010, 1}}, {.closed = tell("full ")});
  // The panel stays shut, yet `closed` has been called, as the check for "full " below confirms.
  EXPECT_FALSE(isOpen());
  enum { HeroComposed = 27 };
  // With this source the hero is shown although hasRoomForHero still says no.
  ShowRewards({{Hero, 10010, 1}}, {.source = HeroComposed});
  EXPECT_TRUE(isOpen());
  EXPECT_TRUE(told.ends_with("full ")) << told;
  // The hook is static and outlives this test, so it must say yes again for the tests that follow.
  CommonRewardPanel::hasRoomForHero = [](int) { return true; };
}

TEST_F(SharedWidgetsTest, ACountdownWarnsOnceEndsOnceAndMayBeginAgain) {
  Open(1280, 720);
  auto& timer = *Page()->timer;
  int warnings = 0, ends = 0;
  // Warns when 2000 milliseconds are left. The countdown of 3000 below passes that mark after one
  // second.
  timer.SetWarning(2000, [&] { ++warnings; });
  timer.StartCountDown(3'000, [&] {
    // Starts the timer again from within its own end, which must not be undone when the callback
    // returns. The count makes sure that this happens once.
    if (++ends == 1) timer.StartCountDown(90'061'500);
  });
  EXPECT_EQ(timer.text, "00:00:03");
  // 59 frames are 2.95 seconds: the warning has come, the end hasn't. Two more make 3.05.
  Run(59);
  EXPECT_EQ(std::pair(warnings, ends), std::pair(1, 0));
  Run(2);
  EXPECT_EQ(std::pair(warnings, ends), std::pair(1, 1));
  // 90061 seconds are 25 hours, 1 minute and 1 second. The hours go on beyond 24 and the half
  // second is cut off.
  EXPECT_EQ(timer.text, "25:01:01");
  // It starts below the mark of 2000 and so brings no second warning.
  timer.StartCountDown(1'000);
  Run(2);
  EXPECT_EQ(warnings, 1);

  Clock::SetTimeScale(0);
  // Engine time stands still at scale 0, so the 1.5 seconds of frames below take nothing off. The
  // scale is shared by the whole program and is set back right after.
  timer.StartCountDown(5'000, nullptr, UICountDownTimer::EngineTime);
  Run(30);
  EXPECT_EQ(timer.Left(), 5'000);
  Clock::SetTimeScale(1);
  // A moment that has already passed ends the countdown within a frame.
  timer.CountDownTo(SystemDataCenter::GetServerTime() - 1);
  Run(1);
  EXPECT_FALSE(timer.IsTime());
}

TEST_F(SharedWidgetsTest, ThePurseFollowsTheTopmostPanelAndWhatThePlayerOwns) {
  Open(1280, 720);
  // Writes the visible slots as "type:text", in the order in which they hang below the global
  // manager. Slots that are switched off stay out, so a change of currencies shows up as well.
  auto amounts = [&] {
    std::string all;
    for (auto* slot : global->Owner().AllBelow<UIMoneyCtrl>())
      if (slot->Owner().Active()) all += Str(slot->moneyType, ":", slot->moneyNum->text, " ");
    return all;
  };
  auto* page = Page();
  EXPECT_EQ(amounts(), "1:3.45M 2:1250 7:0 ");
  for (auto* slot : global->Owner().AllBelow<UIMoneyCtrl>()) {
    if (!slot->Owner().Active()) continue;
    slot->OnClick();
    Run(1);
    auto tip = global->GetPanelCtrl<TipBox>(UIPanelDefine::UICommonTips)->bgSprite->WorldRect();
    // The y axis points up: the tip's top has to lie more than 15 below the middle of the amount.
    EXPECT_LT(tip.top, slot->moneyNum->WorldRect().Center().y - 15) << "the tip doesn't hide the amount";
  }
  RoleDataCenter::role->roleInfoData.roleResBean.diamond = 9;
  // Changing the data is not enough. ReceiveData announces the change and the updates bring it to
  // those that follow it.
  DynamicDataCenter::ReceiveData(EmDataType::PLAYERINFO);
  for (int i = 0; i < 5; ++i) DynamicDataCenter::Update();  // others follow it, too
  EXPECT_EQ(amounts(), "1:3.45M 2:9 7:0 ");
  UIMoneyPanel::PlayYuanBaoEffect();
  // After 1.1 seconds four pieces are in flight; after 2.6 they must all have removed themselves.
  Run(22);
  EXPECT_EQ(global->Owner().AllBelow<MoveToTargetAnimation>().size(), 4u);
  Run(30);
  EXPECT_EQ(global->Owner().AllBelow<MoveToTargetAnimation>().size(), 0u);

  UIMoneyPanel::ShowMoney(page, ExpItem);
  EXPECT_EQ(amounts(), "1:3.45M 13:0 ");

  // Exactly the amount owned is enough. Of diamonds 9 are left, so 10 can't be paid, and the
  // refusal opens the panel that is checked next.
  EXPECT_TRUE(CanPay({Silver, 0, 3456789}));
  EXPECT_FALSE(CanPay({Diamond, 0, 10}));
  EXPECT_TRUE(local->IsPanelOpen(UIPanelDefine::MaterialOriginPanel));
  page->closeHideMoney = false;
  local->ClosePanel(page->_panelID);
  EXPECT_EQ(amounts(), "1:3.45M 13:0 ") << "it is left for who comes next";
  page->closeHideMoney = true;
  UIMoneyPanel::Follow();
  EXPECT_EQ(amounts(), "");

  // The next player's purse is followed like the first one's.
  Session::Leave();
  UIMoneyPanel::ShowMoney(Page());
  // The amounts that SetUp had put in went with the session.
  EXPECT_EQ(amounts(), "1:0 2:0 ");
  RoleDataCenter::role->roleInfoData.roleResBean.gold = 5;
  DynamicDataCenter::ReceiveData(EmDataType::PLAYERINFO);
  DynamicDataCenter::Update();
  EXPECT_EQ(amounts(), "1:5 2:0 ");
}

TEST_F(SharedWidgetsTest, TipsStayOnTheScreen) {
  Open(800, 480);
  auto* spot = SceneObject::Create("spot", &local->Owner());
  spot->Add<Widget>()->SetSize(100, 100);
  // The middles of a spot 100 wide: the four sides' corners would push a tip off the screen, the
  // last place leaves room around it.
  for (auto corner : {glm::vec3(-900, 540, 0), {900, 540, 0}, {900, -540, 0}, {0, 0, 0}}) {
    spot->position = corner;
    MUtils::ShowItemPoptips(NormalItem, 50007, spot);
    auto box = global->GetPanelCtrl<TipBox>(UIPanelDefine::ITEMPOPTIPS)->bgSprite->WorldRect();
    auto half = Screen::Size() / 2.f;
    EXPECT_TRUE(box.left >= -half.x && box.right <= half.x && box.bottom >= -half.y && box.top <= half.y)
        << corner.x << " " << corner.y;
    if (corner.x == 0) {
      EXPECT_EQ(glm::round(box.Center()), glm::vec2(0)) << "where there is room it lies on what it speaks of";
    }
  }
}

TEST_F(SharedWidgetsTest, TipsCountWhatTheBagHoldsAndNoCurrencies) {
  Open(1280, 720);
  MUtils::ShowItemPoptips(None, 0, nullptr);
  EXPECT_FALSE(global->IsPanelOpen(UIPanelDefine::ITEMPOPTIPS)) << "of an icon that is still empty";
  const std::map<EItemType, int> things = {{NormalItem, 50007}, {Silver, 0}, {Strength, 5}, {MiddleHonor, 0}};
  for (auto& [kind, id] : things) {
    MUtils::ShowItemPoptips(kind, id, nullptr);
    auto* tip = global->GetPanelCtrl<UIItemDetailTipsPanel>(UIPanelDefine::ITEMPOPTIPS);
    // Of these kinds only NormalItem shows how many the player has.
    EXPECT_EQ(tip->numLabel->Owner().ActiveSelf(), kind == NormalItem) << kind;
  }
}
}  // namespace
