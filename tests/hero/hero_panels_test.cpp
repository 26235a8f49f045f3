/*
 * Plays the hero screens against a running server: the list, the page of a single hero with its
 * tabs, the windows in which helpers are chosen and those that present a result. Most tests
 * prepare the server's state in servers.As, let a request or a full load of the role carry it to
 * the client, give it time with Run and then compare panels with the client's hero data. Input
 * comes either from direct calls of a panel's handlers or from Touch scripts that click through
 * the scene. The player begins with heroes 1 to 3, so granted ones count on from 4, and tests rely
 * on these keys.
 */
#include "core/localization.h"
#include "core/text.h"
#include "guidance/guide/beginners_guide.h"
#include "guidance/guide/mount_point.h"
#include "hero/awake_choose_panel.h"
#include "hero/hero_advance_panel.h"
#include "hero/hero_bag.h"
#include "hero/hero_compose_panel.h"
#include "hero/hero_info_panel.h"
#include "hero/hero_list_panel.h"
#include "hero/hero_messages.h"
#include "hero/hero_notes.h"
#include "hero/ids.h"
#include "hero/lineup/common_formation.h"
#include "player/bag_data_center.h"
#include "player/functions.h"
#include "player/ids.h"
#include "player/material_origin_panel.h"
#include "player/role_data_center.h"
#include "servers/game.h"
#include "servers/hero/heroes.h"
#include "servers/player/bag.h"
#include "show/ar_viewer.h"
#include "staticdata/shared/function_ids.h"
#include "tests/changed_table.h"
#include "tests/playing_screens.h"
#include "tests/touching.h"
#include "ui/ids.h"
#include "ui/purse.h"
#include "ui/reward_panel.h"

using namespace HeroDataCenter;

namespace {
struct HeroPanels : PlayingScreens {};
}  // namespace

TEST_F(HeroPanels, TheListIsSortedAndFilteredAndLeadsToAHero) {
  servers.As(player, [] { Give({ItemKinds::Hero, 10060, 1}); });
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  auto* list = Open<UIHeroPanel>(UIPanelDefine::HeroPanel);
  auto first = [&] { return list->heroListGrid->GetBaseData<Ptr<HeroData>>(0)->heroTmpl->heroID; };
  EXPECT_EQ(list->heroListGrid->Count(), 4);
  EXPECT_EQ(first(), 10060) << "the strongest";
  // The same call switches the filter on and off: choosing the camp that is already chosen shows
  // everybody, so the count goes from four to two and back to four.
  list->OnTabSelected(0);
  EXPECT_EQ(list->heroListGrid->Count(), 2) << "those of the first camp";
  list->OnTabSelected(0);
  EXPECT_EQ(list->heroListGrid->Count(), 4) << "all again";

  Run(0.1);
  // The page takes over the order of the list. One step back from the second cell therefore has to
  // reach 10060, and at this first place there is no button to go back further.
  list->OnHeroListItemClicked(static_cast<HeroListItemCtrl*>(list->heroListGrid->Cells()[1]));
  auto* page = UIHeroInfoPanel::instance.Get();
  auto second = page->GetCurHeroKey();
  page->OnPrevBtnClicked();
  EXPECT_EQ(GetHeroDataByHeroKey(page->GetCurHeroKey())->heroTmpl->heroID, 10060);
  EXPECT_FALSE(page->btnPrev->ActiveSelf());
  page->OnNextBtnClicked();
  EXPECT_EQ(page->GetCurHeroKey(), second);
}
TEST_F(HeroPanels, PlacesForHeroesAreBought) {
  using namespace RoleDataCenter;
  Open<UIHeroPanel>(UIPanelDefine::HeroPanel);
  int room = GetHeroBagCount(), diamonds = Resources().diamond;
  Touch(*this, "click City/HeroPanel/BagAddBtn\nexpect Global/UILogPanel " +
                   MUtils::Format(NorvikLocalization::Get("HeroBagsBuyTips"), 50, 5) +
                   "\nclick Global/UILogPanel/OKBtn\nseconds 0.5");
  EXPECT_EQ(GetHeroBagCount(), room + 5);
  EXPECT_EQ(Resources().diamond, diamonds - 50);
  // The first purchase cost 50, so this pays away all that is left. The client must hear of it
  // before the next click, which then leads to where diamonds are got instead of to five more
  // places.
  servers.As(player, [&] { EXPECT_TRUE(Pay({ItemKinds::Diamond, 0, diamonds - 50})); });
  RoleCGMessage::CG_Update_Role(true);
  Run(0.5);
  Touch(*this, "click City/HeroPanel/BagAddBtn\nclick Global/UILogPanel/OKBtn\nwait City/MaterialOriginPanel");
  EXPECT_EQ(GetHeroBagCount(), room + 5);
}
TEST_F(HeroPanels, TheListLeadsToTheAltarOnceThatIsOpen) {
  Open<UIHeroPanel>(UIPanelDefine::HeroPanel);
  // The closed case has to come first: nothing closes the altar's panel between the rounds, so it
  // would still be open when the empty list is tried.
  for (auto& open : {std::vector<int32_t>(), {Functions::Retrieve}}) {
    RoleDataCenter::OnOpenedFunctionDataReceived(open);
    Touch(*this, "click City/HeroPanel/RetrieveBtn\nseconds 0.5");
    EXPECT_EQ(manager->IsPanelOpen(UIPanelDefine::UIRetrievePanel), !open.empty());
  }
}

TEST_F(HeroPanels, AfterALostBattleTheGuidePointsAtTheHeroThatItMeans) {
  using namespace BeginnersGuideLogic;
  BeginnersGuideTemplateVO step;
  step.openEvent = EmGuideEvent::FirstBattleFiled;
  step.openArgument = 10040;
  GuideGroup group{.groupID = 500, .steps = {&step}};
  auto* list = Open<UIHeroPanel>(UIPanelDefine::HeroPanel);
  // The mount point knows only an index into the list, which is turned into a hero's id here. The
  // short run lets it follow a change of the guide's group.
  auto pointedAt = [&] {
    Run(0.1);
    int at = list->Owner().GetBelow<GuideMountPointCtrl>()->item;
    return list->heroListGrid->GetBaseData<Ptr<HeroData>>(at)->heroTmpl->heroID;
  };
  int first = pointedAt();
  EXPECT_NE(first, 10040);
  guide->curGroup = &group;
  EXPECT_EQ(pointedAt(), 10040);
  // The group and its step are locals of this test, so the guide mustn't be left pointing at them.
  // Without a group the pointer also has to return to where it was.
  guide->curGroup = nullptr;
  EXPECT_EQ(pointedAt(), first);
}

TEST_F(HeroPanels, HoldingTheButtonRaisesLevelsUntilAStepThatIsTakenOnItsOwn) {
  auto* page = Open<UIHeroInfoPanel>(UIPanelDefine::HeroInfoPanel, Args::Of(0, 1));
  auto& hero = *GetHeroDataByHeroKey(1);
  auto gold = RoleDataCenter::Resources().gold;
  // The button is pressed once and never released, so every further level comes from holding it.
  // The climb has to stop by itself at 10, where the next level is only to be had by a step.
  page->attributePage->OnPressUpLevelBtn(true);
  Run(1);
  EXPECT_GT(hero.heroServerData->lv, 2);
  EXPECT_LT(RoleDataCenter::Resources().gold, gold);
  Run(10);
  EXPECT_EQ(hero.heroServerData->lv, 10);
  auto* step = manager->TryGetPanelCtrl<HeroAdvanceUI>(UIPanelDefine::HeroAdvancePanel);
  ASSERT_TRUE(step && step->isUIActive());
  // The step brings a level as well: 10 becomes 11 while stepLv goes from 0 to 1, and the
  // comparison must announce that before the player agrees.
  EXPECT_EQ(step->comparison->after[0]->text, "11");
  step->OnClickSureBtn();
  Run(0.5);
  EXPECT_EQ(hero.heroServerData->lv, 11);
  EXPECT_EQ(hero.heroServerData->stepLv, 1);
  EXPECT_FALSE(step->isUIActive());
  // The skill that the step has opened is unlocked before the player's eyes, once he has been told of it.
  auto* success = manager->TryGetPanelCtrl<HeroAdvanceSuccessPanel>(UIPanelDefine::HeroAdvanceSuccessPanel);
  ASSERT_TRUE(success && success->isUIActive());
  auto& skill = page->attributePage->skills[1]->iconImage;
  // While the success window is open, no amount of waiting may unlock the skill. Counted from the
  // click that closes it, the icon is still grey after 0.5 seconds and no longer so after 2.
  Run(2);
  EXPECT_TRUE(skill->grey);
  success->OnClick();
  Run(0.5);
  EXPECT_TRUE(skill->grey);
  Run(1.5);
  EXPECT_FALSE(skill->grey);
}

TEST_F(HeroPanels, AHeldButtonIsSilentAtTheHighestLevel) {
  int highest = GetHeroMaxLevel(GetHeroDataByHeroKey(1)->heroTmpl->heroID);
  servers.As(player, [&] {
    for (auto& hero : Me().Get<OwnedHeroes>().heroes) {
      // Starting two levels below the limit lets the held button reach it early and stay pressed
      // there for the rest of the time. Silver and material are given in plenty, so that only the
      // limit can end the climb.
      hero.lv = highest - 2;
      UpdateHero(hero);
    }
    Give({ItemKinds::Silver, 0, 10'000'000});
    Give({ItemKinds::NormalItem, heroExpTemplateVODataCenter::GetTemplateVO(highest - 1)->material.id, 1'000'000});
  });
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  auto* page = Open<UIHeroInfoPanel>(UIPanelDefine::HeroInfoPanel, Args::Of(0, 1));
  page->attributePage->OnPressUpLevelBtn(true);
  // A text may vanish again before the end, so the visible labels of all scenes are searched every
  // 0.2 seconds, 20 times, which makes four seconds of holding.
  for (int i = 0; i < 20; ++i) {
    Run(0.2);
    for (auto& top : Scene::Tops())
      for (auto* label : top->AllBelow<Label>())
        EXPECT_FALSE(label->Owner().Active() && label->text.starts_with("HeroSystem_")) << label->text;
  }
  EXPECT_EQ(GetHeroDataByHeroKey(1)->heroServerData->lv, highest);
}

TEST_F(HeroPanels, AHeroWithMoreStarsPassesTheHighestLevelOfThoseWithFewer) {
  constexpr int highestOfThreeStars = 40;
  // Gives level 40 an ordinary price in place of that of a step. The 83 pieces of item 50004 named
  // in the new row are just what the player is given below, so one level can be paid for.
  LoadChanged("heroExpTemplateVO", {{"\n40,,,,4000,8,50005,4", "\n40,8,50004,83,4000,,,"}});  // no step
  servers.As(player, [] {
    auto& hero = GrantHero(10050);
    hero.lv = highestOfThreeStars;
    UpdateHero(hero);
    Give({ItemKinds::NormalItem, 50004, 83});
  });
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  Open<UIHeroInfoPanel>(UIPanelDefine::HeroInfoPanel, Args::Of(0, 4));
  Touch(*this, "click City/HeroInfoPanel/lvupBtnObj\nseconds 1");
  EXPECT_EQ(GetHeroDataByHeroKey(4)->heroServerData->lv, highestOfThreeStars + 1);
}

TEST_F(HeroPanels, QuickTapsRaiseTheTouchedHeroByALevelEach) {
  auto* page = Open<UIHeroInfoPanel>(UIPanelDefine::HeroInfoPanel, Args::Of(0, 1));
  int before = GetHeroDataByHeroKey(1)->heroServerData->lv;
  constexpr int taps = 4;
  // A tap holds for 0.16 seconds and pauses for 0.04, so four taps take 0.8. Each must count once:
  // it may neither be lost for being short nor repeat as a held button does.
  for (int i = 0; i < taps; ++i) {
    page->attributePage->OnPressUpLevelBtn(true);
    Run(0.16);
    page->attributePage->OnPressUpLevelBtn(false);
    Run(0.04);
  }
  Run(1);
  EXPECT_EQ(GetHeroDataByHeroKey(1)->heroServerData->lv, before + taps);
  // The press is never released here, and the page turns to another hero at once. The hold belongs
  // to the hero on whom it began and has to end with the change, or the next one would rise and
  // cost material unasked.
  page->attributePage->OnPressUpLevelBtn(true);
  page->OnNextBtnClicked();
  auto next = page->GetCurHeroKey();
  int level = GetHeroDataByHeroKey(next)->heroServerData->lv;
  Run(1);
  EXPECT_NE(next, 1);
  EXPECT_EQ(GetHeroDataByHeroKey(next)->heroServerData->lv, level) << "nobody has touched the button for this one";
}

TEST_F(HeroPanels, AHeroEntersThePlayersRoomAndEntersAgain) {
  Open<UIHeroInfoPanel>(UIPanelDefine::HeroInfoPanel, Args::Of(0, 1));
  Touch(*this, "click City/HeroInfoPanel/OnClickRoomBtn\nseconds 1\ntap 0,-100\nseconds 0.2");
  auto enters = [] { return ArGameManager::GetInstance()->modelController->isPlayAni("ChuSheng01"); };
  EXPECT_TRUE(enters());
  // The entrance has to be over before the button is tried; otherwise the last check would pass
  // without any replay.
  Run(5);
  EXPECT_FALSE(enters());
  Touch(*this, "click City/ArGamePanel/RePlayModelAnimation\nseconds 0.2");
  EXPECT_TRUE(enters());
}
TEST_F(HeroPanels, ANewSkillIsNotUnlockedOnAnotherHero) {
  auto* page = Open<UIHeroInfoPanel>(UIPanelDefine::HeroInfoPanel, Args::Of(0, 1));
  // Calls the two handlers of the page directly, so an unlocking is under way although no step was
  // taken and the hero's data still has the skill locked.
  auto advance = [&] {
    page->attributePage->OnAdvancePanelOpenLockSkill(Args::Of(30012, 2, 1, true));
    page->attributePage->OnAdvancePanelClose();
  };
  advance();
  // Turns the page before the delayed unlocking can happen. The two seconds below are as long as
  // the unlocking may take in the test of the held button, so a leftover one would show on this
  // hero.
  page->OnNextBtnClicked();
  EXPECT_NE(page->GetCurHeroKey(), 1);
  Run(2);
  EXPECT_TRUE(page->attributePage->skills[1]->iconImage->grey) << "this hero hasn't learnt it yet";
  // The same once more, but now the page is closed instead of turned. The old pointer is used
  // again after reopening, so this relies on the panel living on while it is closed.
  advance();
  page->CloseClick();
  Run(0.5);
  Open<UIHeroInfoPanel>(UIPanelDefine::HeroInfoPanel, Args::Of(0, 1));
  Run(2);
  EXPECT_TRUE(page->attributePage->skills[1]->iconImage->grey);
}

TEST_F(HeroPanels, TheEquipmentPageShowsTheHeroBetweenHisSlots) {
  // The first argument chooses the tab and the second is the key of the hero.
  auto* page = Open<UIHeroInfoPanel>(UIPanelDefine::HeroInfoPanel, Args::Of(UIHeroInfoPanel::EquipmentPage, 1));
  EXPECT_TRUE(page->equipmentPage->Owner().Active());
  EXPECT_FALSE(page->attributePage->rightGroup->Active());
  // The portrait belongs to the attribute page but is shown on this tab too. So that page must
  // stay active and hide only its right-hand group; switching it off altogether would take the
  // hero away from between the slots.
  EXPECT_TRUE(page->attributePage->bigPortraitCtrl->Owner().Active());
  page->equipmentPage->Owner().GetBelow<EquipSlotCtrl>()->OnClick();
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::MaterialOriginPanel)) << "there is no weapon to put on";
  page->CheckTabCanSelected(UIHeroInfoPanel::YuhunPage);
  EXPECT_EQ(page->tabCtrl->curSelect, UIHeroInfoPanel::EquipmentPage) << "the player isn't that far";
}

TEST_F(HeroPanels, AChangedHeroLooksTheSameOnAllOpenScreens) {
  auto* list = Open<UIHeroPanel>(UIPanelDefine::HeroPanel);
  auto* page = Open<UIHeroInfoPanel>(UIPanelDefine::HeroInfoPanel, Args::Of(0, 1));
  servers.As(player, [] {
    auto& hero = Me().Get<OwnedHeroes>().Find(1);
    hero.lv = 7;
    UpdateHero(hero);
  });
  HeronewCGMessage::CG_Lock_Hero(1, 1, true);
  Run(0.5);
  EXPECT_EQ(page->attributePage->labelLevel->text, "7/40");
  EXPECT_TRUE(page->heroLockedObj->ActiveSelf());
  // The list lay open under the page all the time. It must have taken over level 7, and with it
  // the hero's place at the top, without being opened anew.
  page->CloseClick();
  Run(0.5);
  auto* card = list->heroListGrid->Cells()[0]->Owner().Get<HeroListItemCtrl>();
  EXPECT_EQ(card->data->heroServerData->key, 1);
  EXPECT_EQ(card->portrait->heroLevel->text, "7");
}

TEST_F(HeroPanels, ThePoolOfExperienceRaisesHeroesUpToThePlayersLevel) {
  servers.As(player, [] {
    // The player's level is the limit here, and the pool holds far more than the way there costs,
    // so it can't be the pool that ends the rise.
    Me().Get<RoleInfoBean>().lv = 3;
    Give({ItemKinds::HeroExp, 0, 100});
  });
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  constexpr int books = 50004;
  auto held = BagDataCenter::GetItemNumByID(books);
  auto silver = RoleDataCenter::Resources().gold;
  auto* page = Open<UIHeroInfoPanel>(UIPanelDefine::HeroInfoPanel, Args::Of(0, 1));
  EXPECT_TRUE(page->strengthenRedPoint->ActiveSelf()) << "the line-up's dots led here";
  page->OnStrengthenClick();
  // Only two of the four clicks may do anything: level 1 to 2 costs 5 and 2 to 3 costs 7, which
  // leaves 88 of 100. The other two meet the limit and mustn't take from the pool.
  for (int i = 0; i < 4; ++i) {
    page->strengthenPage->OnLevelUpBtnClicked();
    Run(0.5);
  }
  EXPECT_EQ(GetHeroDataByHeroKey(1)->heroServerData->lv, 3) << "no higher than the player";
  EXPECT_EQ(RoleDataCenter::Resources().expPool, 100 - 5 - 7);
  EXPECT_FALSE(page->strengthenRedPoint->ActiveSelf());
  EXPECT_EQ(BagDataCenter::GetItemNumByID(books), held) << "the pool pays alone";
  EXPECT_EQ(RoleDataCenter::Resources().gold, silver);
  servers.As(player, [] {
    auto back = SpentOn(Me().Get<OwnedHeroes>().Find(1));
    // Inside a lambda an ASSERT leaves only the lambda, which is enough to keep the lines below
    // from reading an empty list.
    ASSERT_EQ(back.size(), 1u) << "nor do books and gold come back when the hero goes";
    EXPECT_EQ(back[0].rewardKind, ItemKinds::HeroExp);
    EXPECT_EQ(back[0].rewardCount, 5 + 7);
  });
}

// The refusal comes with the news that would have brought the hero.
TEST_F(HeroPanels, ARefusedStepIsntToldAsDoneLater) {
  servers.As(player, [] {
    auto& hero = Me().Get<OwnedHeroes>().Find(1);
    hero.lv = 10;
    UpdateHero(hero);
    Give({ItemKinds::NormalItem, 50005, 9});
  });
  RoleCGMessage::CG_Update_Role();  // its answer brings them
  Run(0.5);
  Open<UIHeroInfoPanel>(UIPanelDefine::HeroInfoPanel, Args::Of(0, 1));
  auto isTold = [&] { return manager->IsPanelOpen(UIPanelDefine::HeroAdvanceSuccessPanel); };
  // Used twice, for the refused attempt and the successful one, so both take the same way to the
  // panel.
  const std::string step = R"(
    click City/HeroInfoPanel/OnAdvanceBtnClicked
    wait City/HeroEvolutionPanel
    seconds 0.5)";
  Touch(*this, step);
  // Refusing is switched on for the confirming click alone. The lock request further down has to
  // succeed, since its answer is what could be mistaken for the step.
  servers.Refuse(1);
  Touch(*this, "click City/HeroEvolutionPanel/OnClickSureBtn\nclick Global/UILogPanel/OKBtn");
  servers.Refuse(0);
  manager->ClosePanel(UIPanelDefine::HeroAdvancePanel);
  // This brings an update of the same hero. If the refused step were still remembered, the update
  // would be taken for its success and the window would open.
  Touch(*this, "click City/HeroInfoPanel/OnHeroLockClick\nseconds 1");
  EXPECT_EQ(GetHeroDataByHeroKey(1)->heroServerData->lockHero, 1);
  EXPECT_FALSE(isTold());
  // The counter-check: without the refusal the same clicks do open the window, so its absence
  // above wasn't due to the way there.
  Touch(*this, step + "\nclick City/HeroEvolutionPanel/OnClickSureBtn\nseconds 1");
  EXPECT_TRUE(isTold());
}
TEST_F(HeroPanels, AStepIsNeitherMarkedNorAskedForAboveWhatTheStarAllows) {
  servers.As(player, [] {
    auto& hero = Me().Get<OwnedHeroes>().Find(1);
    hero.lv = 40;
    hero.stepLv = 3;
    UpdateHero(hero);
    Give({ItemKinds::NormalItem, 50005, 9});
  });
  HeronewCGMessage::CG_Lock_Hero(1, 2, true);  // its answer brings the news
  Run(1);
  auto& hero = *GetHeroDataByHeroKey(1);
  // The level by itself calls for a step and its material is in the bag. So if CouldTakeStep still
  // says no, the limit set by the star must be the reason.
  ASSERT_TRUE(HeroCanSpecialLvUp(hero.heroServerData->lv));
  EXPECT_FALSE(CouldTakeStep(hero));
  auto* page = Open<UIHeroInfoPanel>(UIPanelDefine::HeroInfoPanel, Args::Of(0, 1));
  page->OnStrengthenClick();
  page->advancePage->OnAdvanceBtnClicked();
  EXPECT_EQ(heroes->advancedHeroHeorKey, 0) << "else its next star would be shown as a step";
}

TEST_F(HeroPanels, LevellingUpWithoutSilverShowsWhereToGetIt) {
  servers.As(player, [] {
    // What ItemKinds calls Silver is kept in the field gold. All of it is paid away, so even the
    // first level is out of reach.
    Pay({ItemKinds::Silver, 0, Me().Get<RoleResBean>().gold > 0 ? static_cast<int>(Me().Get<RoleResBean>().gold) : 0});
  });
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  auto* page = Open<UIHeroInfoPanel>(UIPanelDefine::HeroInfoPanel, Args::Of(0, 1));
  page->attributePage->OnPressUpLevelBtn(true);
  Run(1);
  EXPECT_EQ(GetHeroDataByHeroKey(1)->heroServerData->lv, 1);
  auto* origin = manager->TryGetPanelCtrl<MaterialOriginPanel>(UIPanelDefine::MaterialOriginPanel);
  ASSERT_TRUE(origin && origin->isUIActive());
  EXPECT_GT(origin->ways->Count(), 0) << "somebody knows";
}

TEST_F(HeroPanels, ALentHeroShowsItsFatesAndWhatItWears) {
  // Key 9 belongs to none of the player's heroes, so everything shown has to come from the lent
  // data. The fates are listed out of order on purpose of the check that each is found by its id.
  auto hero = Make<HeroAttributeBean>(HeroAttributeBean{.key = 9, .heroId = 10010, .lv = 20, .hp = 777, .finishFateIds = "3,1"});
  HeroHelpInfo lent{
      .roleName = "Anna", .heroDetailed = hero, .heroEquipInfoList = {{.templateId = 60002, .type = 1, .lv = 4}, {.type = 3}}};
  auto* panel = OpenPanel(UIPanelDefine::HeroDetailedAttributePanel, lent);
  auto text = [&](const char* name) { return panel->Owner().Descendant(name)->Get<Label>()->text; };
  EXPECT_EQ(text("lender"), "Anna");
  EXPECT_EQ(text("labelHealthy"), "777");
  EXPECT_TRUE(text("fateList0").starts_with("[ffd870]")) << "it is active";
  // A type isn't the number of a slot: the piece of type 1 belongs at slotPosition 2. The entry of
  // type 3 has neither template nor level and must leave its place without a text, as must slots
  // with no entry.
  for (auto* place : panel->Owner().AllBelow<EquipSlotCtrl>())
    EXPECT_EQ(place->lblStrengthLv->text, place->slotPosition == 2 ? "Lv.4" : "")
        << "only a helmet, not at " << place->slotPosition;
}

TEST_F(HeroPanels, AHeroRisesToItsNextStarWithTheHelpOfOthers) {
  // The first piece of equipment is put on a hero who will be used up, to see at the end that it
  // doesn't vanish along with him.
  servers.As(player, [] { Me().Get<OwnedItems>().equips[0].heroKey = 2; });
  auto* page = Open<UIHeroInfoPanel>(UIPanelDefine::HeroInfoPanel, Args::Of(UIHeroInfoPanel::UpgradePage, 1));
  auto& upgrade = *page->upgradePage;
  EXPECT_GT(upgrade.starGrid->Count(), 0) << "what its stars bring";
  upgrade.OnUpgradeBtnClicked();
  Run(0.3);
  EXPECT_EQ(GetAllHero().size(), 3u) << "nobody was chosen";

  upgrade.materialItemArray[0]->OnClick();
  auto* chooser = manager->TryGetPanelCtrl<SelectHeroMaterialUI>(UIPanelDefine::ChooseHeroNeedMaterialItemPanel);
  ASSERT_TRUE(chooser && chooser->isUIActive());
  EXPECT_EQ(chooser->heroGrid->Count(), 2) << "all but the one that rises";
  Run(0.1);
  for (auto* cell : chooser->heroGrid->Cells()) chooser->OnClickHero(static_cast<SelectHeroMaterialItem*>(cell));
  chooser->OnClickSureBtn();
  // Goes through three fields by pointer to member, setting one at a time and clearing it before
  // the next, so each has to prevent the rise alone. UpdateHero isn't called, so nothing announces
  // the change to the client and the server itself has to refuse.
  for (auto held : {&HeroAttributeBean::lockHero, &HeroAttributeBean::tavernQuestId, &HeroAttributeBean::elegyAutoId}) {
    servers.As(player, [held] { Me().Get<OwnedHeroes>().Find(2).*held = 1; });
    upgrade.OnUpgradeBtnClicked();
    Run(0.5);
    EXPECT_EQ(GetAllHero().size(), 3u) << "who is locked or away isn't used up";
    servers.As(player, [held] { Me().Get<OwnedHeroes>().Find(2).*held = 0; });
  }
  upgrade.OnUpgradeBtnClicked();
  Run(0.5);
  // Heroes 2 and 3 are used up and the first one remains, risen from 10010 to 10011.
  ASSERT_EQ(GetAllHero().size(), 1u);
  EXPECT_EQ(GetAllHero()[0]->heroTmpl->heroID, 10011);
  EXPECT_EQ(BagDataCenter::GetEquipsNotInHero().size(), 1u) << "what a helper wore is back in the bag";
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::HeroUpgradeSuccessPanel));
  EXPECT_EQ(page->tabCtrl->curSelect, UIHeroInfoPanel::AttributePage) << "there is no further star";
}

TEST_F(HeroPanels, TheNextStarIsMarkedOnlyWhenThePlayerHasAllThatItTakes) {
  constexpr int silver = 20'000;
  servers.As(player, [] {
    GrantHero(10050);
    GrantHero(10050);
    // One coin less than the price of 20000, with helper and material at hand, so the mark depends
    // on that coin alone. The constant needs no capture in the lambda, because only its
    // compile-time value is read.
    Me().Get<RoleResBean>().gold = silver - 1;
    Give({ItemKinds::NormalItem, 50005, 20});
  });
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  auto* page = Open<UIHeroInfoPanel>(UIPanelDefine::HeroInfoPanel, Args::Of(0, 4));
  auto isMarked = [&] {
    Run(0.5);
    return page->upgradeRedPoint->ActiveSelf();
  };
  EXPECT_FALSE(isMarked()) << "a coin is missing";
  servers.As(player, [] { Give({ItemKinds::Silver, 0, 1}); });
  RoleCGMessage::CG_Update_Role();
  EXPECT_TRUE(isMarked());
  // Hero 5 is the helper that 4 needs. Saving the formation has to be enough to clear the mark, as
  // no message to the server follows.
  CommonFormation::SaveFormation(CommonFormation::PVPFormationTag_MineralDefense, {5});
  EXPECT_FALSE(isMarked()) << "who guards a mine isn't used up";
}

TEST_F(HeroPanels, HelpersAreOfferedByLevelAndTheLastOfTheirKindFirst) {
  servers.As(player, [] {
    for (int lv : {2, 1, 1, 1}) {
      auto& hero = GrantHero(10020);
      hero.lv = lv;
      UpdateHero(hero);
    }
  });
  RoleCGMessage::CG_Loading_Role(true);
  Run(1);
  // The keys are collected in the order of the client's own data, and the order expected of the
  // chooser is stated relative to that.
  std::vector<int64_t> keys;
  for (auto& hero : GetHeroData(0))
    if (hero->heroTmpl->heroID == 10020) keys.push_back(hero->heroServerData->key);
  ASSERT_EQ(keys.size(), 4u);
  auto* chooser =
      Open<SelectHeroMaterialUI>(UIPanelDefine::ChooseHeroNeedMaterialItemPanel,
                                 Args::Of(SelectHeroMaterialData{
                                     .material = {.heroID = 10020, .heroNum = 2}, .selectedHeroKey = {keys[1]}, .itemIndex = 1}));
  Run(0.1);
  for (auto* cell : chooser->heroGrid->Cells()) {
    auto key = static_cast<SelectHeroMaterialItem*>(cell)->data->heroServerData->key;
    EXPECT_EQ(cell->selectedMark->ActiveSelf(), key == keys[1]) << "who was chosen before is still ticked";
  }
  std::vector<int64_t> offered;
  for (int i = 0; i < chooser->heroGrid->Count(); ++i)
    offered.push_back(chooser->heroGrid->GetBaseData<Ptr<HeroData>>(i)->heroServerData->key);
  // This isn't simply the reverse: the last key comes first, the two in the middle keep their
  // order and the first one ends the list. Being ticked doesn't bring keys[1] to the front.
  EXPECT_EQ(offered, (std::vector{keys[3], keys[1], keys[2], keys[0]}));
}

TEST_F(HeroPanels, NewHeroesAndItemsAppearInOpenMaterialChoices) {
  // Gives something on the server and has the client take the news at once, while the panels under
  // test stay open.
  auto bring = [this](EItemType kind, int id, int count) {
    servers.As(player, [=] { Give({kind, id, count}); });
    TakeNews();
  };
  auto* helpers = Open<SelectHeroMaterialUI>(UIPanelDefine::ChooseHeroNeedMaterialItemPanel,
                                             Args::Of(SelectHeroMaterialData{.material = {.heroID = 10050, .heroNum = 1}}));
  EXPECT_TRUE(helpers->emptyObj->ActiveSelf()) << "it leads to where heroes are recruited";
  bring(ItemKinds::Hero, 10050, 1);
  EXPECT_EQ(helpers->heroGrid->Count(), 1);
  EXPECT_FALSE(helpers->emptyObj->ActiveSelf());

  auto* chooser = Open<UIAwakeChoosePanel>(UIPanelDefine::UIAwakeChoosePanel, Args::Of(AwakeChoice{.chooseGrade = 5}));
  auto heroes = chooser->grid->Count();
  bring(ItemKinds::NormalItem, GetGeneralCard(50000), 1);
  EXPECT_EQ(chooser->grid->Count(), heroes + 1) << "the card that stands in for a hero";
  chooser->tabs->SelectTab(UIAwakeChoosePanel::Fragments);
  auto stacks = chooser->grid->Count();
  // Five fragments of one kind form a single stack, so the grid grows by one cell and not by five.
  bring(ItemKinds::HeroDebris, 1006000, 5);
  EXPECT_EQ(chooser->grid->Count(), stacks + 1);
}

TEST_F(HeroPanels, AHelperWhoIsGoneOrHasChangedIsNoLongerChosen) {
  // Lets a deed happen on the server and the client learn of it, while the choices made so far
  // stay open.
  auto happens = [this](auto deed) {
    servers.As(player, deed);
    TakeNews();
  };
  auto* page = Open<UIHeroInfoPanel>(UIPanelDefine::HeroInfoPanel, Args::Of(UIHeroInfoPanel::UpgradePage, 1));
  auto& helpers = *page->upgradePage->materialItemArray[0];
  helpers.OnClick();
  auto* chooser = manager->TryGetPanelCtrl<SelectHeroMaterialUI>(UIPanelDefine::ChooseHeroNeedMaterialItemPanel);
  Run(0.1);
  for (auto* cell : chooser->heroGrid->Cells()) chooser->OnClickHero(static_cast<SelectHeroMaterialItem*>(cell));
  EXPECT_TRUE(chooser->IsChosen(2) && chooser->IsChosen(3));
  happens([] {
    auto& hero = Me().Get<OwnedHeroes>().Find(2);
    hero.heroId = 10031;  // with one star more
    UpdateHero(hero);
  });
  EXPECT_FALSE(chooser->IsChosen(2)) << "he couldn't be taken out any more, and would keep the place";
  // Confirming hands the choice over to the slot on the page, which from now on keeps its own list
  // of keys. Only 3 may arrive there.
  chooser->OnClickSureBtn();
  EXPECT_EQ(helpers.selectedList, std::vector<int64_t>{3});
  // The same change again, but now the choice lies in the slot and no longer just in the chooser;
  // both places have to drop a hero who doesn't fit any more.
  happens([] {
    auto& hero = Me().Get<OwnedHeroes>().Find(3);
    hero.heroId = 10031;
    UpdateHero(hero);
  });
  EXPECT_TRUE(helpers.selectedList.empty());

  auto* free = Open<UIAwakeChoosePanel>(
      UIPanelDefine::UIAwakeChoosePanel,
      Args::Of(AwakeChoice{.chooseGrade = 4, .chosen = {{ItemKinds::Hero, 10031, 1}}, .chooseNeedCount = 1}));
  EXPECT_EQ(free->numText->text, "1 / 1");
  OpenPanel(UIPanelDefine::HeroSkinChangePanel, GetHeroDataByHeroKey(3));
  // The choice names the template 10031 and no key. Heroes 2 and 3 both have that template by now,
  // so both must go before nobody is left to stand for it.
  happens([] { UseUp({2, 3}); });
  EXPECT_EQ(free->numText->text, "0 / 1");
  EXPECT_FALSE(manager->IsPanelOpen(UIPanelDefine::HeroSkinChangePanel)) << "nobody is left to wear one";
}

TEST_F(HeroPanels, AHeroAwakensForFiveOthersAndGetsSomethingBack) {
  servers.As(player, [] {
    Give({ItemKinds::Hero, 10020, 1});
    Give({ItemKinds::Hero, 10050, 1});
    Give({ItemKinds::NormalItem, 52302, 1});
    // The fields are set without UpdateHero, which is enough here because the full load below
    // brings all heroes anew. Hero 4 is the one to awaken, while 2 will be among the material.
    auto& owned = Me().Get<OwnedHeroes>();
    owned.Find(4).stepLv = 1;
    owned.Find(2).lv = 5;
  });
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  auto* page = Open<UIHeroInfoPanel>(UIPanelDefine::HeroInfoPanel, Args::Of(UIHeroInfoPanel::AwakenPage, 4));
  auto& awakening = *page->awakenPage;
  awakening.OnAwakenBtnClicked();
  Run(0.3);
  EXPECT_FALSE(manager->IsPanelOpen(UIPanelDefine::HeroAwakeningRestitutionPanel)) << "nobody was chosen";
  // Fragments stand in for the first one, the next two are there; the player chooses the others.
  awakening.ChooseMaterials();
  Run(0.2);
  auto* chooser = manager->TryGetPanelCtrl<UIAwakeChoosePanel>(UIPanelDefine::UIAwakeChoosePanel);
  ASSERT_TRUE(chooser && chooser->isUIActive());
  for (auto* cell : chooser->grid->Cells()) chooser->OnItemClicked(static_cast<UIAwakeChooseItemCtrl*>(cell));
  EXPECT_EQ(chooser->numText->text, "2 / 2") << "a hero and a card, but not who awakens";
  chooser->CloseClick();

  // Whom the player has locked stays, and he is told.
  HeronewCGMessage::CG_Lock_Hero(1, 2, true);
  Run(0.5);
  awakening.OnAwakenBtnClicked();
  // Looks for the localized text among all labels below the global panels, so it doesn't matter
  // which window or line shows the message.
  auto isTold = [] {
    auto labels = UIPanelManagerGlobal::instance->Owner().AllBelow<Label>();
    return std::ranges::count(labels, NorvikLocalization::Get("HeroSystem_HeroLocked"), &Label::text) > 0;
  };
  for (int i = 0; i < 50 && !isTold(); ++i) Run(0.1);  // after what was said before
  EXPECT_TRUE(isTold());
  HeronewCGMessage::CG_Lock_Hero(0, 2, true);
  Run(0.5);
  // So does one who is away, though he is the weaker of two alike.
  servers.As(player, [] {
    auto& away = GrantHero(Me().Get<OwnedHeroes>().Find(2).heroId);
    away.tavernQuestId = 7;
    UpdateHero(away);
  });
  awakening.OnAwakenBtnClicked();
  Run(0.5);
  auto* asks = manager->TryGetPanelCtrl<HeroAwakeningRestitutionPanel>(UIPanelDefine::HeroAwakeningRestitutionPanel);
  ASSERT_TRUE(asks && asks->isUIActive());
  EXPECT_FALSE(asks->itemGrid->Cells().empty());
  // Three heroes from the start, two given and one granted make six, and while the window asks
  // none of them may be gone.
  EXPECT_EQ(GetAllHero().size(), 6u);
  asks->OnOkBtnClicked();
  Run(0.5);
  // Fragments and a card cover two of the five places, so three heroes are used up and three of
  // six remain, among them 4, who awakens, and 6, who was away.
  EXPECT_EQ(GetAllHero().size(), 3u);
  EXPECT_TRUE(GetHeroDataByHeroKey(6));
  EXPECT_EQ(GetHeroDataByHeroKey(4)->heroTmpl->heroID, 10021);
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::UIAwakeModelShowPanel));
  EXPECT_EQ(GetHeroDebrisCountByID(1001000), 35);
  EXPECT_EQ(BagDataCenter::GetItemNumByID(52302), 0);
}

TEST_F(HeroPanels, AnotherPlayersHeroShowsNothingOfTheOwnOneWithHisKey) {
  servers.As(player, [] { Give({ItemKinds::EquipmentAndDebris, 60011, 1}); });
  EquipCGMessage::CG_QuickDress_Equip(1);
  Run(0.5);
  auto& own = *GetHeroDataByHeroKey(1)->heroServerData;
  // The copy is taken before tdAttack is changed and keeps the same key; of the remaining fields
  // only getTime is altered. So the key can't be enough to tell whether a shown hero is the
  // player's own.
  auto foreign = Make<HeroAttributeBean>(own);
  ++foreign->getTime;
  own.tdAttack = 500;  // only shown on the page on which the hero is raised
  // Opens the presentation and from there the attributes, reads one value and closes both again.
  // Each call thus starts from the same state, and it doesn't matter which of the two in the
  // comparison runs first.
  auto towerAttack = [&](const Ptr<HeroAttributeBean>& hero) {
    Show3DHero(hero);
    Run(0.2);
    manager->TryGetPanel(UIPanelDefine::UIHeroComposePanel)->Call("OnClickArrtBtn");
    Run(0.2);
    auto* page = UIPanelManagerGlobal::instance->TryGetPanel(UIPanelDefine::HeroAttributePanel);
    auto text = page->Owner().Descendant("labelTdattack")->Get<Label>()->text;
    UIPanelManagerGlobal::instance->ClosePanel(UIPanelDefine::HeroAttributePanel);
    manager->ClosePanel(UIPanelDefine::UIHeroComposePanel);
    Run(0.2);
    return std::stoi(text);
  };
  EXPECT_EQ(towerAttack(Make<HeroAttributeBean>(own)), towerAttack(foreign) + 10);
}

TEST_F(HeroPanels, TheAwakenedHeroIsPresentedAndNotAnotherOfItsKind) {
  servers.As(player, [] { Give({ItemKinds::Hero, 10020, 2}); });
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  // Set by hand in place of a request to awaken, so that only the arrival of the news is tested.
  heroes->awakenHeroKey = 4;
  servers.As(player, [] {
    auto& other = Me().Get<OwnedHeroes>().Find(5);
    other.heroId = 10021;
    UpdateHero(other);
  });
  HeronewCGMessage::CG_Lock_Hero(1, 1, true);  // the news travel with its answer
  Run(0.5);
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::UIAwakeModelShowPanel));
  EXPECT_EQ(heroes->awakenHeroKey, 0);
}

TEST_F(HeroPanels, NewHeroesArePresentedOneAfterAnother) {
  servers.As(player, [] {
    Give({ItemKinds::Hero, 10050, 1});
    Give({ItemKinds::Hero, 10020, 1});
    Give({ItemKinds::Hero, 10010, 1});
  });
  HeronewCGMessage::CG_Lock_Hero(1, 1, true);  // they travel with its answer
  Run(0.5);
  auto* reveal = manager->TryGetPanelCtrl<UIHeroComposePanel>(UIPanelDefine::UIHeroComposePanel);
  ASSERT_TRUE(reveal && reveal->isUIActive());
  auto shown = [&] { return reveal->resultHeroInfo->heroName->text; };
  auto first = shown();
  // Each hero takes up to two taps: one that ends its show early and one that goes on to the next.
  reveal->OnClick();
  EXPECT_EQ(shown(), first) << "the first tap only brings its show to the end";
  EXPECT_TRUE(reveal->funcGo->ActiveSelf());
  reveal->OnClick();
  EXPECT_NE(shown(), first);
  // This time the show is left to end by itself, after which a single tap is enough to go on.
  // Looking at the attributes in between mustn't count as that tap.
  Run(3);
  EXPECT_TRUE(reveal->funcGo->ActiveSelf());
  Touch(*this, "click City/HeroComposeUIPanel/Attributes\nseconds 0.5\nclick Global/HeroAttributePanel/CloseClick\nseconds 0.5");
  reveal->OnClick();
  EXPECT_FALSE(reveal->isUIActive()) << "the third isn't the first of its kind";
}

TEST_F(HeroPanels, ARewardsDetailsOpenOverTheRewardsWindow) {
  ShowRewards({{ItemKinds::Hero, 10060, 1}});
  // The last tap repeats the first one. The rewards must still be there once everything above them
  // is closed, and their details must open a second time.
  Touch(*this, R"(seconds 1
tap 0,-20
seconds 0.5
click Global/HeroAttributePanel/skills0
seconds 0.5
click City/HeroSkillBook/CloseClick
seconds 0.5
click Global/HeroAttributePanel/CloseClick
seconds 0.5
tap 0,-20
wait Global/HeroAttributePanel)");
}

TEST_F(HeroPanels, PanelsOpenedFromAWindowStandOverIt) {
  OpenPanel(UIPanelDefine::StrengthEnergyBuyPanel, ItemKinds::Strength);
  Run(0.5);
  ShowWhereToGet(ItemKinds::Diamond, 0);
  // The windows are closed from the top down, the one opened last first, so the purchase window
  // has to be still there and within reach after the other has gone.
  Touch(*this, "seconds 0.5\nclick City/MaterialOriginPanel/CloseClick\nclick City/StrengthEnergyBuyPanel/CloseClick");
  OpenPanel(UIPanelDefine::UIFateTriggerPanel, GetHeroDataByHeroId(10010));
  Touch(*this, "seconds 0.5\nclick City/UIFateTriggerPanel/iconCtrl\nseconds 0.5\nclick Global/HeroAttributePanel/CloseClick");
}
