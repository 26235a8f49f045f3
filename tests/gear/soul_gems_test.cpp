/*
 * Plays soul gems from drawing and wearing to strengthening, resets, duels and the guide's lesson.
 * The fixture grants a fixed set of gems whose keys follow the order of granting, and the tests
 * name gems by these keys and work out counts from their kinds. Requests and touches go out from
 * the client, and Run must pass before the client's data or a screen is read. Where a test reaches
 * into the server's state or replaces a handler, it does so around the requests in question.
 */
#include <numeric>

#include "commerce/shops/soul_gem_shop.h"
#include "gear/ids.h"
#include "gear/retrieve/retrieve_ways.h"
#include "gear/retrieve/smelter.h"
#include "gear/soul_gems/hero_gems_page.h"
#include "gear/soul_gems/ids.h"
#include "guidance/guide/beginners_guide.h"
#include "hero/hero_info_panel.h"
#include "hero/hero_messages.h"
#include "hero/ids.h"
#include "player/equip_refine.h"
#include "player/functions.h"
#include "player/ids.h"
#include "player/other_player.h"
#include "servers/hero/heroes.h"
#include "servers/player/bag.h"
#include "servers/pvp/duel.h"
#include "staticdata/static_data_center.h"
#include "tests/gear/playing_gear.h"
#include "tests/touching.h"
#include "ui/ids.h"
#include "ui/purse.h"

using namespace YuHunDataCenter;

namespace {
// Kinds of gems are numbered by suit, position and stars.
struct SoulGems : PlayingGear {
  int64_t hero = 0;
  void SetUp() override {
    PlayingScreens::SetUp();
    servers.As(player, [] {
      for (auto& one : Me().Get<OwnedHeroes>().heroes) one.lv = 80;
    });
    // The keys follow this order: 1 is 115, 2 is 125, 3 is 235, 4 is 116 with six stars, and 5 to
    // 24 are the twenty of 213. The first place thus has 22 gems, the second and third one each,
    // and the others none. Tests rely on these numbers, so a new gem belongs at the end.
    Grant({{ItemKinds::Silver, 0, 90000000},
           {ItemKinds::Yuhun, 115, 1},
           {ItemKinds::Yuhun, 125, 1},
           {ItemKinds::Yuhun, 235, 1},
           {ItemKinds::Yuhun, 116, 1},
           {ItemKinds::Yuhun, 213, 20}});
    hero = HeroDataCenter::GetAllHero()[0]->heroServerData->key;
  }
  // Reads the client's copy, which changes only after the server's answer has come in during a
  // Run.
  int Attack() { return HeroDataCenter::GetHeroDataByHeroKey(hero)->heroServerData->attack; }
};
}  // namespace

TEST_F(SoulGems, AHeroWearsOneInEachPlaceAndSuitsHelp) {
  int before = Attack();
  // Places count from 0 in these arguments but from 1 in the gems' kinds and in the map of worn
  // gems.
  auto* bag = Open<UIPanelCtrlBase>(UIPanelDefine::YuHunBagUIPanel, Args::Of(hero, 0));
  auto* gems = bag->Owner().Descendant("yuhunGridObj")->GetBelow<UISuperGrid>();
  EXPECT_EQ(gems->Count(), 22) << "all of the first position";
  ASSERT_TRUE(Screen::Save("build/gallery/soul_gem_bag.png"));
  gems->Cells()[0]->OnClick();
  ASSERT_TRUE(Shown(UIPanelDefine::YuHunDetailUIPanel));
  Run(0.2);
  ASSERT_TRUE(Screen::Save("build/gallery/soul_gem_details.png"));
  auto* details = &Shown(UIPanelDefine::YuHunDetailUIPanel)->Owner();
  details->Descendant("unlockBtnObj")->Tell("OnClick");
  Run(0.5);
  EXPECT_TRUE(details->Descendant("lockBtnObj")->Active()) << "they follow the gem";
  details->Descendant("putOnBtnObj")->Tell("OnClick");
  Run(0.5);
  ASSERT_EQ(GetHeroYuHunDic(hero).size(), 1u);
  EXPECT_GT(Attack(), before);
  // A gem that is worn leaves the list, so 22 become 21.
  EXPECT_EQ(gems->Count(), 21);

  // Another for the same place takes the first one's.
  YuhunCGMessage::CG_Dress_Yuhun(hero, {1, 2, 3}, true);
  Run(0.5);
  auto worn = GetHeroYuHunDic(hero);
  ASSERT_EQ(worn.size(), 3u);
  EXPECT_EQ(worn[1]->serverData.yuhunKey, 1);
  // Kinds 115 and 125 are both of suit 1 and 235 is of suit 2, which makes two of the one and one
  // of the other.
  EXPECT_EQ(AddAttHelper::CountSuits(worn), (std::map<int, int>{{1, 2}, {2, 1}}));
  auto sum = AddAttHelper::OfGems(worn);
  // In ten-thousandths, 1500 is 15 percent. The extra parentheses keep the macro from splitting
  // its arguments at the comma inside the braces.
  EXPECT_EQ((sum[{HeroAttributes::Attack, AddAttHelper::TenThousandPerRatio}]), 1500) << "two of a suit";

  RoleDataCenter::OnOpenedFunctionDataReceived({202});
  auto* page = Open<UIHeroInfoPanel>(UIPanelDefine::HeroInfoPanel, Args::Of(UIHeroInfoPanel::AttributePage, hero));
  page->tabCtrl->SelectTab(UIHeroInfoPanel::YuhunPage);
  Run(0.3);
  ASSERT_TRUE(Screen::Save("build/gallery/soul_gems_of_hero.png"));
}

TEST_F(SoulGems, AChosenGemHasTheStarsThatTheShopShows) {
  // One piece of material for each of the eight draws.
  Grant({{ItemKinds::NormalItem, StaticDataCenter::GetConstVO()->soulGem.secStoneAdvancedMaterialID, 8}});
  // New gems get higher keys, so the highest one so far separates those already held from those
  // drawn.
  int64_t had = gems->yuhunInfoBeanDic.rbegin()->first;
  for (int i = 0; i < 8; ++i) YuhunCGMessage::CG_Draw_Yuhun(3, 4, true);
  Run(1);
  EXPECT_EQ(gems->yuhunInfoBeanDic.rbegin()->first, had + 8);
  // Older gems pass whatever their kind. The drawn ones must be 345: the suit 3 and place 4 asked
  // for, with five stars.
  for (auto& [key, gem] : gems->yuhunInfoBeanDic)
    EXPECT_TRUE(key <= had || gem->templateData->id == 345) << "suit, place and stars";
}

TEST_F(SoulGems, NoSoulGemIsDrawnThatTheBagHasNoRoomFor) {
  int material = StaticDataCenter::GetConstVO()->soulGem.secStoneAdvancedMaterialID;
  int room = GetYuHunBagSize() - static_cast<int>(GetYuHunCount());
  // Leaves exactly one free place but material for two draws, so that room is the only thing the
  // second draw lacks.
  Grant({{ItemKinds::NormalItem, material, 2}, {ItemKinds::Yuhun, 213, room - 1}});
  // Static, because the handler below is a plain function pointer and its lambda can't capture. It
  // is set to 0 separately, since a static keeps its value when the test is run again in the same
  // process.
  static int refusals;  // that the player hears of
  refusals = 0;
  // The handler is shared by the whole program, so the former one is kept and put back before the
  // results are judged.
  auto* tell = std::exchange(GCMessage::ShowGCMessageError, [](int32_t feedback) {
    bool isRefusal = feedback != 1000;
    refusals += isRefusal;
    return isRefusal;
  });
  // Both requests go out before any answer is taken in. The first fills the bag and pays one piece
  // of material; the second is refused and pays none, so one of the two pieces is left.
  for (int i = 0; i < 2; ++i) YuhunCGMessage::CG_Draw_Yuhun(3, 4, true);
  Run(1);
  GCMessage::ShowGCMessageError = tell;
  EXPECT_EQ(refusals, 1);
  EXPECT_EQ(static_cast<int>(GetYuHunCount()), GetYuHunBagSize());
  EXPECT_EQ(RoleDataCenter::GetMoneyNum(ItemKinds::NormalItem, material), 1) << "nothing is paid for the other";
}

TEST_F(SoulGems, AHeroWhoIsResetTakesThemOff) {
  YuhunCGMessage::CG_Dress_Yuhun(hero, {1, 2, 3}, true);
  Run(0.5);
  ASSERT_EQ(GetHeroYuHunDic(hero).size(), 3u);
  HeronewCGMessage::CG_Hero_reset(hero, true);
  Run(0.5);
  EXPECT_EQ(HeroDataCenter::GetHeroDataByHeroKey(hero)->heroServerData->lv, 1);
  EXPECT_TRUE(GetHeroYuHunDic(hero).empty());
}

// Each is different, so its kind alone would say little.
TEST_F(SoulGems, OneAmongRewardsIsLookedAtByATap) {
  servers.As(player, [] { GiveAndShow({{ItemKinds::Yuhun, 235, 1}}); });
  RoleCGMessage::CG_Loading_Role(true);
  Run(1);
  // Touching the reward must open the details of that very gem, not just a description of its
  // kind.
  Touch(*this, "click Global/CommonRewardPanel/award\nseconds 0.5");
  EXPECT_TRUE(Shown(UIPanelDefine::YuHunDetailUIPanel));
  manager->ClosePanel(UIPanelDefine::YuHunDetailUIPanel);

  YuhunCGMessage::CG_Dress_Yuhun(hero, {1}, true);
  Run(0.5);
  auto gain = HeroDataCenter::GetHeroResetGain(hero);
  auto gem = std::ranges::find(gain, static_cast<int>(ItemKinds::Yuhun), &RewardData::rewardKind);
  // Stops the test before an iterator at the end is read.
  ASSERT_NE(gem, gain.end());
  // The parameter carries the key of the gem as text, here gem 1, which the hero wears. With it
  // the details of that gem can be found.
  EXPECT_EQ(gem->param, "1") << "what comes back from a hero, likewise";
}

TEST_F(SoulGems, APlaceOfTheHeroNarrowsTheBag) {
  auto* bag = Open<UIPanelCtrlBase>(UIPanelDefine::YuHunBagUIPanel, Args::Of(hero, 2));
  auto* listed = bag->Owner().Descendant("yuhunGridObj")->GetBelow<UISuperGrid>();
  EXPECT_EQ(listed->Count(), 1) << "the place that the player came for";
  // The steps build on one another, so their order matters. The first place has 22 gems; suit 1
  // has 115, 125 and 116, which makes 3 whatever their place; the second place then leaves 125
  // alone, and going back to the places keeps it so.
  struct {
    const char* touched;
    int count;
  } steps[] = {{"yuHunSlotCtrls0", 22},
               {"selectToggle/0", 22},  // is on already
               {"selectToggle/1\nseconds 0.5\nclick City/YuHunBagPanel/selectType_typesShowGrid/0", 3},
               {"yuHunSlotCtrls1", 1},
               {"selectToggle/0", 1}};
  for (auto& [touched, count] : steps) {
    Touch(*this, Str("click City/YuHunBagPanel/", touched, "\nseconds 0.5"));
    EXPECT_EQ(listed->Count(), count) << touched;
  }
}

TEST_F(SoulGems, ASoulGemGrowsByOthersUntilItIsFull) {
  auto* panel = OpenPanel(UIPanelDefine::YuHunStrengtheningPanel, int64_t{1});
  // Gem 5 is locked before food is chosen, so that it can be checked at the end that it wasn't
  // used up.
  YuhunCGMessage::CG_Lock_Yuhun(5, YuHunLockStausType::Lock, true);
  Run(0.5);
  size_t held = GetYuHunCount();
  // Static for the listeners below, which are plain function pointers and can't capture. They are
  // cleared here in case the test runs more than once.
  static int choices, emptied;
  choices = emptied = 0;
  DynamicDataCenter::RequestData(
      EmDataType::YuhunStrengthen_AttrUpdate, +[](const Args&) { ++choices; });
  DynamicDataCenter::RequestData(
      EmDataType::YuhunStrengthen_StaticUpdate, +[](const Args&) { ++emptied; });
  // The first touch chooses the gem and the second takes it back. Both report a change of the
  // choice, but only the second leaves it empty: from 1 and 0 the counts go to 2 and 1.
  Touch(*this, "click City/YuHunStrengtheningPanel/YuHunGrid/0\nseconds 0.5");
  EXPECT_EQ(std::pair(choices, emptied), std::pair(1, 0));
  Touch(*this, "click City/YuHunStrengtheningPanel/YuHunGrid/0\nseconds 0.5");
  EXPECT_EQ(std::pair(choices, emptied), std::pair(2, 1)) << "nothing is chosen any more";
  panel->Call("OneKeyLaunch");
  // Noted before strengthening, because the gems chosen are used up by it and the bag must shrink
  // by just as many.
  size_t chosen = gems->selectedYuhunKey.size();
  EXPECT_EQ(GrowthBy(*GetYuHunByKey(1), GetSelectionExp()).level, 1) << "no more than the next level takes";
  Run(0.2);
  ASSERT_TRUE(Screen::Save("build/gallery/soul_gem_strengthening.png"));
  panel->Call("OnStrength");
  Run(3);
  EXPECT_EQ(GetYuHunByKey(1)->serverData.yuhunLv, 1);
  EXPECT_EQ(GetYuHunCount(), held - chosen);
  EXPECT_TRUE(Shown(UIPanelDefine::YuHunStrengtheningSuccessUIPanel));
  ASSERT_TRUE(Screen::Save("build/gallery/soul_gem_grown.png"));
  // The lock is changed on the panel that lies on top, and the slot on the one beneath is then
  // read: both have to follow the same gem.
  Touch(*this, "click City/YuHunStrengtheningSuccessPanel/unLockObj\nseconds 0.5");
  auto* strengthened = panel->Owner().Descendant("headIcon")->Get<YuHunSlotCtrl>();
  EXPECT_EQ(strengthened->data->serverData.isLock, YuHunLockStausType::Lock) << "the screen below shows it too";
  manager->ClosePanel(UIPanelDefine::YuHunStrengtheningSuccessUIPanel);

  // More than one request takes.
  for (int64_t key = 6; key <= 24; ++key)
    if (GetYuHunByKey(key)) AddSelection(key);
  // One request takes ten gems, so with more than ten the panel must send several. Gems already
  // eaten are passed over while choosing.
  ASSERT_GT(gems->selectedYuhunKey.size(), 10u);
  panel->Call("OnStrength");
  Run(3);
  EXPECT_TRUE(GetYuHunByKey(5)) << "locked";
  // With all that was chosen eaten, no more than gems 1 to 5 can be left.
  EXPECT_LE(GetYuHunCount(), 5u);
  EXPECT_GE(GetYuHunByKey(1)->serverData.assistantAddAtt.size(), 1u) << "the third level brings another attribute";
}

// As the screen says before it is strengthened.
TEST_F(SoulGems, SomeLevelsOfASoulGemAddAnAttribute) {
  // The next gem granted gets the key after the highest one. The gem to grow must be granted
  // first; its food then has the twenty keys that follow.
  int64_t key = gems->yuhunInfoBeanDic.rbegin()->first + 1;
  Grant({{ItemKinds::Yuhun, 111, 1}, {ItemKinds::Yuhun, 116, 20}});
  // Twenty gems go in two requests of ten: the first takes the food from key + 1 to key + 10, the
  // second from key + 11 to key + 20.
  for (int64_t first : {key + 1, key + 11}) {
    std::vector<int64_t> food(10);
    std::iota(food.begin(), food.end(), first);
    YuhunCGMessage::CG_Strengthen_Yuhun(key, food, true);
    Run(0.5);
  }
  auto& grown = GetYuHunByKey(key)->serverData;
  // A set drops repeated attributes. If two levels had brought the same one, it would be smaller
  // than the number of levels that unlock one.
  std::set<std::pair<int, int>> gained;
  for (auto& one : grown.assistantAddAtt) gained.emplace(one.attid, one.atttype);
  auto& rules = StaticDataCenter::GetConstVO()->soulGem;
  EXPECT_EQ(grown.yuhunLv, rules.yuhunLevelLimit);
  EXPECT_EQ(gained.size(), rules.yuhunUnlockPro.size());
}

// Young heroes have no page for gems: there they would be out of reach.
TEST_F(SoulGems, AHeroWhoBeginsAnewGivesThemBack) {
  Grant({{ItemKinds::Diamond, 0, 10000}});
  YuhunCGMessage::CG_Dress_Yuhun(hero, {1, 2}, true);
  Run(0.5);
  ASSERT_EQ(GetHeroYuHunDic(hero).size(), 2u);
  std::vector<SmelterInfo> reborn{{.key = hero, .itemType = ItemKinds::Hero, .count = 1}};
  // The rebirth is requested without the altar's panel, and BeginAnew gets the list together with
  // the answer to the request.
  BeginAnew(reborn, SmelterCGMessage::CG_Smelter_Recover(ERetrieveItemType::Hero, reborn, true));
  Run(0.5);
  EXPECT_EQ(HeroDataCenter::GetHeroDataByHeroKey(hero)->heroServerData->lv, 1);
  EXPECT_TRUE(GetHeroYuHunDic(hero).empty());
}

// The numbers in the duels' records must still add up.
TEST_F(SoulGems, ASuitOfFourWorksInDuels) {
  using enum PVPRoundInfo::Flag;
  // Counts rounds in which health was restored over all six suits, so that the sums below are
  // known to have covered such rounds.
  int drunk = 0;
  for (int suit = 1; suit <= 6; ++suit) {
    // Builds a kind with five stars: suit 3 and place 2 give 325.
    auto kind = [suit](int place) { return suit * 100 + place * 10 + 5; };
    for (int place = 1; place <= 4; ++place) Grant({{ItemKinds::Yuhun, kind(place), 1}});
    // The keys are found by kind, and for some kinds the fixture's gem is found beside the new
    // one. That does no harm, as a later gem takes the place of an earlier one; four places are
    // filled in the end.
    std::vector<int64_t> keys;
    for (auto& [key, gem] : gems->yuhunInfoBeanDic)
      for (int place = 1; place <= 4; ++place)
        if (gem->serverData.yuhunCode == kind(place)) keys.push_back(key);
    YuhunCGMessage::CG_Dress_Yuhun(hero, keys, true);
    Run(0.5);
    GC_PVP_Battle_Msg record;
    servers.As(player, [&] {
      // An assertion in a lambda leaves the lambda only. The record would then stay empty and the
      // loop below would have no rounds to check.
      ASSERT_EQ(GemPowersOf(Me(), hero).fourOf, suit);
      record = Fight(Duelist::Of(Me()), Duelist::Of(Me()));
    });
    for (auto& battle : record.battleInfoList) {
      // The first entry holds the health both sides start with, in the fields that later hold what
      // was restored. It is therefore dropped from the rounds that follow.
      int64_t left = battle.roundInfoList[0].myCurehp, right = battle.roundInfoList[0].enemyCurehp;
      for (auto& round : battle.roundInfoList | std::views::drop(1)) {
        // A round is written from the side that acts: in a defender's round "my" means the right
        // one, so the two sums are exchanged.
        auto &own = round.Is(IS_DEFEND_ROUND) ? right : left, &other = round.Is(IS_DEFEND_ROUND) ? left : right;
        // Damage and healing are both signed changes and are simply added: 100 with -30 and 10
        // becomes 80. The running sum must stay between nothing and the maximum given in the same
        // round.
        own += round.myDamagehp + round.myCurehp;
        other += round.enemyDamagehp + round.enemyCurehp;
        EXPECT_TRUE(own >= 0 && own <= round.mymaxhp && other >= 0 && other <= round.enemymaxhp) << "suit " << suit;
        drunk += round.Is(IS_RESERHP);
      }
    }
  }
  EXPECT_GT(drunk, 0);
}

// What others see of a hero is what it wears.
TEST_F(SoulGems, OthersSeeAHeroWithAllThatItWears) {
  YuhunCGMessage::CG_Dress_Yuhun(hero, {1, 2}, true);
  EquipCGMessage::CG_Dress_Equip(hero, 7, true);
  // The player looks himself up as if he were another, so no second player is needed.
  OtherPlayerDataCenter::RequestOtherRole(Session::roleKey, OtherPlayerInfoType::Friend);
  Run(0.5);
  auto* card = Open<OtherPlayerInfoPanel>(UIPanelDefine::OtherPlayerInfoPanel, Args::Of(Session::roleKey));
  Run(0.5);
  auto* panel = OpenPanel(UIPanelDefine::OtherPlayerHeroPanel, card->Data(), hero);
  Run(0.5);
  ASSERT_TRUE(Screen::Save("build/gallery/other_hero.png"));
  auto icons = panel->Owner().AllBelow<UIIconCtrl>();
  auto boots = std::ranges::find(icons, 60002, &UIIconCtrl::itemId);
  ASSERT_NE(boots, icons.end());
  (*boots)->OnClick();
  Run(0.5);
  ASSERT_TRUE(Screen::Save("build/gallery/other_hero_piece.png"));
  EXPECT_TRUE(UIPanelManagerGlobal::instance->IsPanelOpen(UIPanelDefine::UIEquipDetailPanel));
  UIPanelManagerGlobal::instance->ClosePanel(UIPanelDefine::UIEquipDetailPanel);
  auto* tabs = panel->Owner().Descendant("tab")->GetBelow<UITabCtrl>();
  tabs->SelectTab(2);
  Run(0.2);
  ASSERT_TRUE(Screen::Save("build/gallery/other_hero_gems.png"));
  auto slots = panel->Owner().AllBelow<YuHunSlotCtrl>();
  // A slot without data is an empty place, so those with data are the two gems put on above.
  EXPECT_EQ(std::ranges::count_if(slots, [](auto* slot) { return bool(slot->data); }), 2);
}

TEST(SoulGemGrowth, StopsAtTheHighestLevel) {
  // There is no fixture here to load the tables, and the experience for each level is read from
  // them.
  Table::LoadAll("sample/tables");
  auto gem = MakeYuHunData({.yuhunCode = 111});
  int first = GetSecStoneLvTmpl(1, 0)->currentLvlUpExp, second = GetSecStoneLvTmpl(1, 1)->currentLvlUpExp;
  // The borders are taken from the table rather than written out. If the first two levels took 100
  // and 200, then 99 would stay at level 0 with 99 left, 100 would give level 1 with nothing left,
  // and 299 level 1 with 199. Far too much stops at level 15, and the rest is dropped.
  struct {
    int64_t exp;
    int level;
    int64_t left;
  } cases[] = {
      {0, 0, 0}, {first - 1, 0, first - 1}, {first, 1, 0}, {first + second - 1, 1, second - 1}, {int64_t{1} << 40, 15, 0}};
  for (auto& one : cases) {
    auto to = GrowthBy(*gem, one.exp);
    EXPECT_EQ(to.level, one.level) << one.exp;
    EXPECT_EQ(to.exp, one.left) << one.exp;
  }
}

TEST_F(SoulGems, APreciousOneIsntFedUnasked) {
  constexpr int64_t precious = 4;  // with six stars
  OpenPanel(UIPanelDefine::YuHunStrengtheningPanel, int64_t{1});
  AddSelection(precious);
  // Cancelling comes first. The gem is chosen only once, so the second pass also shows that the
  // choice outlives the cancelled question; its first check shows that nothing was eaten.
  for (auto* answer : {"CancelBtn", "OKBtn"}) {
    EXPECT_TRUE(GetYuHunByKey(precious));
    Touch(*this,
          Str("click City/YuHunStrengtheningPanel/OnStrength\nseconds 0.5\nclick Global/UILogPanel/", answer, "\nseconds 3"));
  }
  EXPECT_FALSE(GetYuHunByKey(precious));
}

TEST_F(SoulGems, SoulGemLevelsReachedBeforeARefusalAreShown) {
  auto* panel = OpenPanel(UIPanelDefine::YuHunStrengtheningPanel, int64_t{1});
  // Fifteen gems need two requests, one of ten and one of five.
  for (int64_t key = 5; key < 20; ++key) AddSelection(key);
  int64_t half = 0;  // gold for the first ones only
  // Pays for eleven gems with three stars at level 0. The first request takes the price of ten,
  // and the one that is left can't pay for the five of the second.
  for (int64_t key = 5; key < 16; ++key) half += GetSecStoneLvTmpl(3, 0)->goldCoinsNum;
  // The role isn't loaded again, so the client isn't told of the smaller sum here and the refusal
  // comes from the server.
  servers.As(player, [=] { Me().Get<RoleResBean>().gold = half; });
  panel->Call("OnStrength");
  Run(3);
  EXPECT_GT(GetYuHunByKey(1)->serverData.yuhunLv, 0);
  EXPECT_TRUE(Shown(UIPanelDefine::YuHunStrengtheningSuccessUIPanel));
}
TEST_F(SoulGems, AfterARefusalTheChosenFoodIsStillChosen) {
  OpenPanel(UIPanelDefine::YuHunStrengtheningPanel, int64_t{1});
  Touch(*this, "click City/YuHunStrengtheningPanel/OneKeyLaunch\nseconds 0.5");
  auto count = GetYuHunCount();
  // The server refuses while the panel sends its choice, and is set back to 0 before the second
  // attempt.
  servers.Refuse(1);
  Touch(*this, "click City/YuHunStrengtheningPanel/OnStrength\nseconds 3\nclick Global/UILogPanel/OKBtn\nseconds 0.5");
  servers.Refuse(0);
  ASSERT_EQ(GetYuHunCount(), count);
  // The promised level shows that the food still counts as chosen. The button is then pressed
  // without choosing again, and this time gems are used up.
  Touch(*this, "expect City/YuHunStrengtheningPanel/strengthNextLv +1\nclick City/YuHunStrengtheningPanel/OnStrength\nseconds 3");
  EXPECT_LT(GetYuHunCount(), count);
}

TEST_F(SoulGems, TheShopDrawsAnyOrTheOneThatWasChosen) {
  auto& rules = StaticDataCenter::GetConstVO()->soulGem;
  int any = rules.secStoneRandomMaterialID, chosen = rules.secStoneAdvancedMaterialID;
  auto& page = *OpenPanel(UIPanelDefine::UITotalShop)->Owner().Descendant("soulGemPage")->Get<UIYuhunShopPanel>();
  page.OnOpen(0);
  Run(0.5);
  auto had = GetYuHunCount();
  // Presses the button for a draw and agrees if a question comes up. It also closes the panel that
  // shows the gem, so the next draw begins from the same screen.
  auto draw = [&] {
    page.OnNormalRandom();
    Run(0.5);
    if (Shown(UIPanelDefine::UILogPanel)) Touch(*this, "click Global/UILogPanel/OKBtn\nseconds 1");
    manager->ClosePanel(UIPanelDefine::YuHunShowPanel);
  };
  draw();
  EXPECT_EQ(GetYuHunCount(), had) << "there is nothing to pay with";
  Grant({{ItemKinds::NormalItem, any, 100}, {ItemKinds::NormalItem, chosen, 10}});
  draw();
  EXPECT_EQ(GetYuHunCount(), had + 1);
  // With the one just drawn these make twenty, the last that the day allows. Enough material
  // remains, so lack of it can't be why the next draw fails.
  for (int i = 0; i < 19; ++i) YuhunCGMessage::CG_Draw_Yuhun(0, 0, true);
  // Those draws didn't go through the page, so it has to ask for the current state before it is
  // used again.
  page.Ask();
  Run(1);
  had = GetYuHunCount();
  draw();
  EXPECT_EQ(GetYuHunCount(), had) << "no draw is left today";

  page.OnHighlyRandom();
  Run(0.5);
  // The third cell is the third suit, and slot 3, counted from 0, is the fourth place.
  manager->TryGetPanel(UIPanelDefine::YuHunSelectTypePanel)->Owner().GetBelow<UISuperGrid>()->Cells()[2]->OnClick();
  Touch(*this,
        "seconds 0.5\nclick City/YuHunExchangePosPanel/yuhunSlots3\nclick City/YuHunExchangePosPanel/OnBtnClick\nseconds "
        "0.5\nclick Global/UILogPanel/OKBtn\nseconds 1");
  ASSERT_EQ(GetYuHunCount(), had + 1) << "that holds for the others only";
  // Dividing by 10 drops the stars, so 345 becomes 34. The highest key belongs to the gem drawn
  // last.
  EXPECT_EQ(gems->yuhunInfoBeanDic.rbegin()->second->templateData->id / 10, 34) << "of the third suit, for the fourth place";
}

// The guide's lesson about gems points at the first one in the bag. It ends where there is none to point at.
TEST_F(SoulGems, ALessonPointsAtTheFirstGem) {
  int lesson = StaticDataCenter::GetConstVO()->guide.guideSecStone_GroupID;
  // The lesson is given two steps of its own here, under the group that the rules name for gems.
  // The test then knows which steps it has to go through.
  Table::LoadCsv("BeginnersGuideTemplateVO", Str("ID,groupID,stepID,openEvent,finishEvent,finishArgument,presentation\n", "1,",
                                                 lesson, ",1,16,1,2020003,0\n", "2,", lesson, ",2,9,14,7,2\n"));
  BeginnersGuideLogic::OnGuideDataReceived({.step = 999, .detailedStep = 999});
  BeginnersGuideLogic::TestOpenAGuide(lesson, 1);
  Open<UIPanelCtrlBase>(UIPanelDefine::YuHunBagUIPanel, Args::Of(hero, 0));
  Touch(*this, "seconds 2\nclick Global/BeginnersGuidePanel/clickTransform\nwait City/YuHunDetailPanel\ntap 0,-500\nseconds 0.5");
  EXPECT_TRUE(Shown(UIPanelDefine::YuHunDetailUIPanel)) << "a touch beside the details doesn't close them during the lesson";
  manager->ClosePanel(UIPanelDefine::YuHunDetailUIPanel);
  EXPECT_TRUE(BeginnersGuideLogic::IsPlaying());
  // None of the gems granted is for a place beyond the third, so this choice empties the list and
  // leaves the lesson nothing to point at.
  Touch(*this, "click City/YuHunBagPanel/selectPos_chooseCtrl/5\nseconds 0.5");
  EXPECT_FALSE(BeginnersGuideLogic::IsPlaying());
}
