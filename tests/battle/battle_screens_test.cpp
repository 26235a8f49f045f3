#include "battle/actor/hero.h"
#include "battle/hud/battle_panel.h"
#include "battle/hud/bubbling.h"
#include "battle/hud/result_panel.h"
#include "battle/hud/skill_bar.h"
#include "battle/ids.h"
#include "battle/level/input_manager.h"
#include "battle/level/level_manager_battle.h"
#include "battle/level/tower.h"
#include "battle/path/pathfinding_center.h"
#include "club/instance/club_battle_data_center.h"
#include "core/localization.h"
#include "engine/fingers.h"
#include "engine/input.h"
#include "engine/ui/canvas.h"
#include "engine/world/camera.h"
#include "guidance/dialogue/dialogue_logic.h"
#include "guidance/guide/beginners_guide.h"
#include "guidance/guide/ids.h"
#include "hero/lineup/formation_panel.h"
#include "hero/lineup/ids.h"
#include "player/role_data_center.h"
#include "player/stamina.h"
#include "pve/campaign/battle_field_data_center.h"
#include "pve/daily/daily_instance_data_center.h"
#include "pve/daily/ids.h"
#include "scene/ids.h"
#include "servers/game.h"
#include "servers/mood.h"
#include "servers/pve/campaign.h"
#include "staticdata/static_data_center.h"
#include "tests/battle/playing_battles.h"
#include "tests/touching.h"
#include "ui/ids.h"
#include "ui/purse.h"

namespace {
struct Fight : PlayingBattles {
  // A touch on each post, and a hero for it while there is one.
  void PostHeroes() {
    for (auto& tower : LevelManagerBattle::towerCtrlList) {
      InputManager::OnClick(OnScreen(tower->Owner()));
      EXPECT_EQ(TowerCtrl::selectedTower, tower);
      auto& heroes = LevelTowerHero::heroList;
      auto free = std::ranges::find_if(heroes, [](auto& hero) { return hero.isFree; });
      if (free != heroes.end()) Panel().heroList->SendHero(TowerHeroData(*free));
    }
    TowerCtrl::ClearSelectTower();
    ASSERT_GT(LevelManagerBattle::instance->HeroNumOnTower(), 0);
  }
  static glm::vec2 OnScreen(const SceneObject& thing) {
    return Camera::Tagged("MainCamera")->WorldToScreen(thing.WorldPosition());
  }
  // The first hero of the list is dragged to this place, where `then` goes on: "seconds 0.2\ndrop".
  void DragHero(glm::vec2 to, const char* then, const char* from = "Battle/UIBattlePanel/heroListTable/heroTowerOnItem") {
    auto cards = Panel().heroList->Owner().AllBelow<UIHeroTowerOnItem>();
    auto card = std::ranges::find_if(cards, [](auto* card) { return card->Owner().Active(); });
    ASSERT_NE(card, cards.end());
    auto way = to - glm::vec2((*card)->Owner().WorldPosition());
    Touch(*this, Str("drag ", from, " ", way.x, ",", way.y, "\n", then));
  }
  static void Shot(const char* name) { Screen::Save(Str("build/gallery/battle_", name, ".png")); }
  UIBattlePanel& Panel() { return *UIBattlePanel::instance; }
};

// From the request to the reward: heroes are placed by touch, the fight is won, and the campaign remembers it.
TEST_F(Fight, IsWonThroughItsScreen) {
  Enter(10101);
  Panel().onFightBtnClick();  // nobody is there yet
  Run(0.2);
  EXPECT_TRUE(LevelManagerBattle::IsFormation());
  UIPanelManagerGlobal::instance->ClearPanel(false);
  Run(0.5);
  Shot("heroes");
  PostHeroes();
  Shot("posting");
  Panel().onFightBtnClick();
  Run(4);
  ASSERT_TRUE(LevelManagerBattle::IsFighting());
  EXPECT_TRUE(Panel().skillBarGo->Owner().Active());
  auto* empty = LevelManagerBattle::GetFirstEmptyTowerCtrl();
  ASSERT_TRUE(empty);  // nobody is left for it, and the skills stay where they are
  InputManager::OnClick(OnScreen(empty->Owner()));
  Run(0.2);
  EXPECT_EQ(TowerCtrl::selectedTower, Handle(empty));
  EXPECT_TRUE(Panel().skillBarGo->Owner().Active());
  for (auto& tower : LevelManagerBattle::towerCtrlList)
    if (auto* hero = tower->myHero.Get()) {
      battleRun.curMana = battleRun.maxMana;
      EXPECT_TRUE(InputManager::PlayHeroSkill(*hero->Owner().Get<SkillAIHero>(), {0, 0, 40})) << hero->actorInfo.name;
      Run(2);  // everybody else holds still meanwhile
    }
  Run(9);
  Shot("fight");
  for (int i = 0; i < 150 && !manager->IsPanelOpen(UIPanelDefine::FbJieSuanUIpanel); ++i) Run(1);
  ASSERT_TRUE(manager->IsPanelOpen(UIPanelDefine::FbJieSuanUIpanel));
  Run(4);
  Shot("won");
  InputManager::OnClick(OnScreen(empty->Owner()));
  EXPECT_FALSE(TowerCtrl::selectedTower) << "it is over";
  EXPECT_TRUE(battleRun.isBattleWin);
  auto* wave = BattleFieldDataCenter::GetWaveStateInfo(10101);
  ASSERT_TRUE(wave);
  EXPECT_GT(wave->star, 0);
}

// Who lets a post go before the fight has the field to himself, until he chooses the next one or takes somebody back.
TEST_F(Fight, TheListOfHeroesHidesWhenThePostIsLetGoAndReturnsWithTheNextOne) {
  Enter(10101);
  auto isListed = [&] {
    Run(0.2);
    return Panel().heroList->Owner().Active();
  };
  auto touch = [](size_t post) {
    auto& tower = *LevelManagerBattle::towerCtrlList.at(post);
    InputManager::OnClick(OnScreen(tower.Owner()));
  };
  EXPECT_TRUE(isListed());
  touch(0);
  EXPECT_TRUE(isListed());
  Touch(*this, "click Battle/UIBattlePanel/heroListTable/heroTowerOnItem");
  EXPECT_EQ(LevelManagerBattle::instance->HeroNumOnTower(), 1);
  EXPECT_FALSE(isListed());
  touch(1);
  EXPECT_TRUE(isListed());
  touch(0);
  Touch(*this, "click Battle/UIBattlePanel/OnHeroSell");
  EXPECT_EQ(LevelManagerBattle::instance->HeroNumOnTower(), 0);
  EXPECT_TRUE(isListed());
}

// What a hero is good for decides on his post, and some posts ask for somebody.
TEST_F(Fight, ACardSaysWhatItsHeroIsGoodFor) {
  Enter(10101);
  std::map<int, UIHeroTowerOnItem*> cards;
  for (auto* card : Panel().heroList->Owner().AllBelow<UIHeroTowerOnItem>())
    if (card->Owner().Active()) cards[card->Data().heroTemp->heroID] = card;
  EXPECT_EQ(cards.at(10010)->heroPortrait->heroCamp->spriteName, "BZ_TY_defense");
  EXPECT_EQ(cards.at(10040)->heroPortrait->heroCamp->spriteName, "BZ_TY_aid");

  auto recommendedAt = [&](size_t post) {
    auto& tower = *LevelManagerBattle::towerCtrlList.at(post);
    InputManager::OnClick(OnScreen(tower.Owner()));
    Run(0.2);
    auto card = std::ranges::find_if(cards, [](auto& each) { return each.second->recommended->ActiveSelf(); });
    return card == cards.end() ? 0 : card->first;
  };
  LevelManagerBattle::towerCtrlList.at(0)->recommendHeroType = EmRecommendHeroType::Tank;
  LevelManagerBattle::towerCtrlList.at(1)->recommendHeroType = EmRecommendHeroType::SUP;
  EXPECT_EQ(recommendedAt(0), 10010);
  EXPECT_EQ(recommendedAt(1), 10040);
}

TEST_F(Fight, NoButtonToRaiseAHeroLiesOverAnother) {
  Enter(10101);
  PostHeroes();
  battleRun.heroRes = 1000;
  auto offered = [&] {
    Run(0.2);
    auto& tips = Panel().battleOperation->LvBtnsParent->Children();
    return std::ranges::count_if(tips, [](auto& tip) { return tip->Active(); });
  };
  auto& towers = LevelManagerBattle::towerCtrlList;
  ASSERT_GT(offered(), 1);
  for (auto& tower : towers)
    if (tower->myHero) tower->myHero->Owner().SetWorldPosition(towers.at(0)->Owner().WorldPosition());
  EXPECT_EQ(offered(), 1);
}

// Where all heroes have their posts, the line-up may still take more: there where nobody stands, once the player's level allows.
TEST_F(Fight, AnEmptyPlaceOfANightmareLeadsToTheLineUp) {
  constexpr int nightmare = 10161;
  servers.As(player, [] {
    Me().Get<RoleInfoBean>().lv = 12;
    auto& war = Me().Get<RoleWarBean>();
    war.maxWave = war.maxTongguanWave = 10304;
    war.maxHardWave = nightmare;
  });
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  BeginnersGuideLogic::guide->guideCache.clear();  // what opened with that level was seen
  Enter(nightmare);
  for (auto& hero : std::vector(LevelTowerHero::heroList)) Panel().heroList->SendHero(hero);
  Run(0.5);
  ASSERT_TRUE(std::ranges::none_of(LevelTowerHero::heroList, [](auto& hero) { return hero.isFree; }));
  Shot("nightmare");
  auto* post = LevelManagerBattle::GetFirstEmptyTowerCtrl();  // nobody can move there
  DragHero(OnScreen(post->Owner()), "seconds 0.2\ndrop\nseconds 0.3");
  auto labels = UIPanelManagerGlobal::instance->Owner().AllBelow<Label>();
  auto refusal = NorvikLocalization::Get("battle_hero_already_sendin");
  EXPECT_TRUE(std::ranges::any_of(labels, [&](auto* label) { return label->Running() && label->text == refusal; }));
  Touch(*this, "click Battle/UIBattlePanel/heroListTable/5\nseconds 1");
  EXPECT_TRUE(LevelManagerBattle::IsFormation()) << "the last place opens later";
  Touch(*this, "click Battle/UIBattlePanel/heroListTable/emptyPlace\nseconds 5");
  ASSERT_TRUE(manager->IsPanelOpen(UIPanelDefine::FormationPanel));
  EXPECT_FALSE(FormationPanel::instance->heroAttributeCtrl->GetHeroData()) << "somebody has this place";
}

// The lesson of a wave holds the fight; a screen that covers it ends both.
TEST_F(Fight, ALessonThatIsCoveredLetsTheFightGoOn) {
  Enter(10101);
  OpenPanel(UIPanelDefine::UIBattleTutorialPanel);
  Run(0.2);
  ASSERT_TRUE(Main::isPause);
  OpenPanel(UIPanelDefine::HeroPanel);
  Run(0.2);
  manager->ClosePanel(UIPanelDefine::HeroPanel);
  Run(0.2);
  EXPECT_FALSE(manager->IsPanelOpen(UIPanelDefine::UIBattleTutorialPanel));
  EXPECT_FALSE(Main::isPause);
}

// The skill can be dragged, and the report counts the attempt. A monster that is new in the wave has a button whenever one of its
// kind appears, until the player has looked at it.
TEST_F(Fight, ASilencedHerosSkillDoesNothing) {
  Enter(10101);
  PostHeroes();
  Panel().StartFight();
  auto hasButton = [&] { return Panel().Owner().Descendant("tutorialMonsterBtn")->Active(); };
  for (int i = 0; i < 100 && !hasButton(); ++i) Run(0.2);
  ASSERT_TRUE(hasButton());
  battleRun.curMana = battleRun.maxMana;
  for (auto& actor : LevelManagerBattle::instance->heroList) ++actor->isSilence;
  int mana = battleRun.curMana;
  Touch(*this, "drag Battle/UIBattlePanel/skillTable/0 0,420\nseconds 0.2\ndrop\nseconds 0.1");
  auto& tried = battleRun.report.warReportUser;
  EXPECT_EQ(tried.dt, 1);
  EXPECT_EQ(tried.ds, 0);
  EXPECT_GE(battleRun.curMana, mana);
  Touch(*this, "click Battle/UIBattlePanel/OnTutorialMonster\nseconds 0.5");
  EXPECT_FALSE(hasButton());
  Touch(*this, "tap -320,80\nseconds 0.5");  // on the newcomer's picture
  EXPECT_FALSE(UIPanelManagerLocal::instance->IsPanelOpen("Battle/MonsterTutorial"));
  int before = battleRun.enemySpawnedNum;
  for (int i = 0; i < 100 && battleRun.enemySpawnedNum < before + 2; ++i) Run(0.1);
  EXPECT_EQ(battleRun.enemySpawnedNum, before + 2);
  EXPECT_TRUE(hasButton()) << "here is another one";
}

// The fight doesn't go on while the player still reads the dialogue at its start.
TEST_F(Fight, BeginsOnlyAfterItsDialogue) {
  servers.As(player, [] { Me().Get<CampaignState>().Wave(10102).star = 1; });
  Enter(10103);
  PostHeroes();
  Panel().StartFight();
  for (int i = 0; i < 100 && !LevelManagerBattle::IsFighting(); ++i) Run(0.1);
  ASSERT_TRUE(DialogueLogic::IsPlaying());
  Run(3);
  EXPECT_EQ(battleRun.battleTime, 0);
  Touch(*this, "click Global/DialoguePanel/OnWordsClicked\nseconds 1");
  if (DialogueLogic::IsPlaying()) Touch(*this, "click Global/DialoguePanel/OnWordsClicked\nseconds 1");
  EXPECT_FALSE(DialogueLogic::IsPlaying());
  EXPECT_GT(battleRun.battleTime, 0);
}

// What a touched skill does is told until its hero falls, and another one takes his place in the row.
TEST_F(Fight, ASkillsDescriptionHidesWhenItsHeroFalls) {
  Enter(10101);
  for (auto& hero : LevelTowerHero::heroList) hero.heroName = "Whoever lends him";  // as in a siege
  PostHeroes();
  Panel().StartFight();
  Run(4);
  Touch(*this, "click Battle/UIBattlePanel/skillTable/0\nseconds 0.1");
  auto* told = Panel().Owner().Descendant("skillTipFrame");
  ASSERT_TRUE(told->Active());
  EXPECT_EQ(told->GetBelow<Label>()->text.find("Whoever lends him"), std::string::npos) << "the hero has a name";
  auto& heroes = LevelManagerBattle::instance->heroList;
  auto isTold = [](auto& hero) {
    return static_cast<HeroAI&>(*hero).heroKey == BattleUISkillCtrl::selectedSkillCtrl->getOwnHeroKey();
  };
  auto hero = std::ranges::find_if(heroes, isTold);
  ASSERT_NE(hero, heroes.end());
  (*hero)->Hurt(nullptr, 1e9f);
  Run(8);
  EXPECT_FALSE(told->Active());
}

// Other fingers on the screen leave it where it is, and cast nothing.
TEST_F(Fight, ASkillStaysUnderTheFingerThatTookIt) {
  Enter(10101);
  PostHeroes();
  Panel().StartFight();
  Run(6);
  battleRun.curMana = battleRun.maxMana;
  Touch(*this, "drag Battle/UIBattlePanel/skillTable/0 0,420\nseconds 0.2");
  for (int finger : {1, 2}) Input::FingerAt(finger, {100 * finger, 100});
  for (int finger : {1, 2}) Input::FingerUp(finger);
  Run(0.1);
  EXPECT_EQ(battleRun.report.warReportUser.dt, 0);
  Touch(*this, "drop\nseconds 0.1");
  EXPECT_EQ(battleRun.report.warReportUser.ds, 1);
}

// When another hero falls, the remaining cards move together.
TEST_F(Fight, AnAimedSkillIsCastByItsHeroThoughAnotherFalls) {
  Enter(10101);
  PostHeroes();
  Panel().StartFight();
  Run(6);
  battleRun.curMana = battleRun.maxMana;
  auto cards = Panel().Owner().AllBelow<BattleUISkillCtrl>();
  std::erase_if(cards, [](auto* card) { return !card->Owner().Active() || !card->Skills(); });
  ASSERT_GE(cards.size(), 2u);
  Handle first = static_cast<HeroAI*>(cards[0]->Skills()->myActor.Get()),
         second = static_cast<HeroAI*>(cards[1]->Skills()->myActor.Get());
  Touch(*this, "drag Battle/UIBattlePanel/skillTable/1 0,420\nseconds 0.2");
  LevelTowerHero::HeroOut(*first->towerCtrl);
  Run(0.5);
  Touch(*this, "drop\nseconds 0.1");
  EXPECT_EQ(battleRun.report.warReportUser.ds, 1);
  EXPECT_GT(second->skillAI->skill1->CDTime, 0);
}

// Also beside the cards, as long as it is on the bar.
TEST_F(Fight, ASkillDroppedBackOnItsBarIsNotCast) {
  Enter(10101);
  PostHeroes();
  Panel().StartFight();
  Run(6);
  battleRun.curMana = battleRun.maxMana;
  Run(0.2);
  for (const char* way : {"10,5", "-400,5", "400,5"}) {
    Touch(*this, Str("drag Battle/UIBattlePanel/skillTable/0 ", way, "\nseconds 0.2\ndrop\nseconds 0.1"));
    EXPECT_EQ(battleRun.report.warReportUser.ds, 0) << way;
  }
}

// The skill hits the place where it was last aimed.
TEST_F(Fight, InTheFirstFightASkillDroppedOnItsBarIsCastAllTheSame) {
  Main::StartBattleScene(BattleFieldDataCenter::campaignFight, LevelManagerBattle::newbieWave);
  for (int i = 0; i < 200 && !LevelManagerBattle::IsFormation(); ++i) Run(0.1);
  auto listen = [&] {
    while (DialogueLogic::IsPlaying()) Touch(*this, "click Global/DialoguePanel/OnWordsClicked\nseconds 0.5");
  };
  Run(1);
  listen();
  Panel().StartFight();
  for (int i = 0; i < 100 && !LevelManagerBattle::IsFighting(); ++i) Run(0.1);
  listen();
  battleRun.curMana = battleRun.maxMana;
  Run(0.2);
  Touch(*this, "drag Battle/UIBattlePanel/skillTable/0 -300,420\nseconds 0.2");
  auto aimedAt = InputManager::clickedGroundPos;
  Input::PointerMove(Screen::ToPixel(glm::vec2(Panel().skillBarGo->skillTable->WorldPosition())));
  Run(0.2);
  Touch(*this, "drop\nseconds 0.1");
  EXPECT_EQ(battleRun.report.warReportUser.ds, 1);
  EXPECT_EQ(InputManager::clickedGroundPos, aimedAt);
}

TEST_F(Fight, AHeroCanBeDroppedOnAPostBehindAnother) {
  Enter(10101);
  auto &own = *LevelManagerBattle::towerCtrlList.at(0), &post = *LevelManagerBattle::towerCtrlList.at(1);
  ASSERT_TRUE(LevelTowerHero::HeroIn(own, TowerHeroData(LevelTowerHero::heroList.at(0))));
  Run(4);
  auto& guard = own.myHero->Owner();
  guard.SetWorldPosition(post.Owner().WorldPosition() + glm::vec3(-50, 0, -60));
  DragHero(OnScreen(guard), "seconds 0.2\ndrop");
  EXPECT_TRUE(post.myHero);
}

// The tap on the place that a lesson shows sends the chosen hero there, though the lesson halts the fight.
TEST_F(Fight, TheGuideShowsWhereToSendAHero) {
  Enter(10101);
  PostHeroes();
  Run(4);
  auto* path = PathfindingCenter::Paths().at(0).Get();
  TowerCtrl* post = nullptr;
  size_t point = 0;
  for (auto& each : LevelManagerBattle::towerCtrlList)
    for (size_t i = 1; !post && i < path->pathPointList.size(); ++i)
      if (each->myHero && each->myHero->isMelee && each->myHero->SetAssemblePos(path->pathPointList[i], false)) {
        post = each.Get();
        point = i;
      }
  ASSERT_TRUE(post);
  post->myHero->SetAssemblePos(post->GuardPoint(), false);
  Run(2);
  InputManager::ClickTower(&post->Owner());
  Run(0.5);
  Table::LoadCsv(
      "BeginnersGuideTemplateVO",
      Str("ID,groupID,stepID,openEvent,finishEvent,finishArgument,finishArgument2,presentation,isPause\n1,200,1,14,1,9004,",
          10000 + path->id * 100 + static_cast<int>(point), ",0,1\n"));
  BeginnersGuideLogic::OnGuideDataReceived({});
  BeginnersGuideLogic::ProcessEvent(EmGuideEvent::GamePrologueFinished, 0);
  Run(2);
  EXPECT_TRUE(Main::isPause);
  Touch(*this, "click Global/BeginnersGuidePanel/clickTransform\nseconds 0.5");
  EXPECT_LT(glm::distance(post->myHero->guardPosition, path->pathPointList[point]), 30);
  EXPECT_TRUE(BeginnersGuideLogic::IsBeginnersGuideFinished());
}

// A lesson names the post by its id, or as the first empty one.
TEST_F(Fight, TheGuideShowsOntoWhichPostAHeroIsDragged) {
  Enter(10101);
  auto &first = *LevelManagerBattle::towerCtrlList.at(0), &third = *LevelManagerBattle::towerCtrlList.at(2);
  for (auto& [post, named] : {std::pair(&third, third.towerID), {&first, 1000}}) {
    Table::LoadCsv("BeginnersGuideTemplateVO",
                   Str("ID,groupID,stepID,openEvent,finishEvent,finishArgument,finishArgument2,presentation\n",
                       "1,200,1,14,36,9001,,1\n2,200,2,9,36,9004,", 20000 + named, ",\n"));
    BeginnersGuideLogic::OnGuideDataReceived({});
    BeginnersGuideLogic::ProcessEvent(EmGuideEvent::GamePrologueFinished, 0);
    Run(1);
    DragHero(OnScreen(post->Owner()), "seconds 0.2\ndrop\nseconds 1", "Global/BeginnersGuidePanel/clickTransform");
    EXPECT_TRUE(post->myHero) << named;
    EXPECT_TRUE(BeginnersGuideLogic::IsBeginnersGuideFinished()) << named;
  }
}

// The post of a hero who was just raised is let go after two seconds. That doesn't take the next hero out of the player's hand.
TEST_F(Fight, AHeldHeroStaysInTheHandWhenAPostIsLetGo) {
  Enter(10101);
  auto &first = *LevelManagerBattle::towerCtrlList.at(0), &second = *LevelManagerBattle::towerCtrlList.at(1);
  Panel().heroList->SendHero(TowerHeroData(LevelTowerHero::heroList.at(0)));
  Run(1);
  InputManager::OnClick(OnScreen(first.Owner()));
  Touch(*this, "seconds 0.5\nclick Battle/UIBattlePanel/OnHeroLevelUp\nseconds 1");
  DragHero(OnScreen(second.Owner()), "seconds 1.5\ndrop");
  EXPECT_FALSE(TowerCtrl::selectedTower);
  EXPECT_TRUE(second.myHero);

  auto listed = [&] {
    auto cards = Panel().heroList->Owner().AllBelow<UIHeroTowerOnItem>();
    return std::ranges::count_if(cards, [](auto* card) { return card->Owner().Active(); });
  };
  Run(0.2);
  auto before = listed();
  Touch(*this, "drag Battle/UIBattlePanel/heroListTable/heroTowerOnItem 0,20\nseconds 0.2");
  LevelTowerHero::HeroOut(first);
  Touch(*this, "seconds 0.2\ndrop\nseconds 0.2");
  EXPECT_EQ(listed(), before + 1) << "who has left his post meanwhile is in the list again";
}

// The post is let go while a hero is still held over it: he isn't sent before the finger says so.
TEST_F(Fight, AHeroIsntSentWhileAFingerHoldsHimOverThePost) {
  Enter(10101);
  Panel().heroList->SendHero(TowerHeroData(LevelTowerHero::heroList.at(0)));
  Panel().StartFight();
  Run(6);
  battleRun.heroRes = 10000;
  auto* post = LevelManagerBattle::GetFirstEmptyTowerCtrl();
  InputManager::OnClick(OnScreen(post->Owner()));
  Run(1);
  DragHero(OnScreen(post->Owner()), "seconds 0.2");
  TowerCtrl::ClearSelectTower();  // as when somebody falls
  Run(0.5);
  EXPECT_EQ(LevelManagerBattle::instance->HeroNumOnTower(), 1);
  Touch(*this, "drop\nseconds 0.1");
}

// Who touches a selected hero once more gets his buttons back, and the next touch of the ground still sends him there.
TEST_F(Fight, AHeroWhoIsTouchedAgainHasHisButtons) {
  Enter(10101);
  PostHeroes();
  battleRun.heroRes = 10000;
  auto& posts = LevelManagerBattle::towerCtrlList;
  auto post = std::ranges::find_if(posts, [](auto& each) { return each->myHero && each->myHero->isMelee; });
  ASSERT_NE(post, posts.end());
  auto& buttons = Panel().battleOperation->followCam->Owner();
  for (auto* hidesThem : {"OnSetGuardPos", "OnHeroLevelUp"}) {
    InputManager::ClickTower(&(*post)->Owner());
    Run(0.5);
    Touch(*this, Str("click Battle/UIBattlePanel/", hidesThem, "\nseconds 0.5"));
    EXPECT_FALSE(buttons.ActiveSelf()) << hidesThem;
    InputManager::ClickTower(&(*post)->Owner());
    Run(3);
    EXPECT_TRUE(buttons.ActiveSelf()) << hidesThem;
    EXPECT_TRUE((*post)->isSettingGuardPos) << hidesThem;
  }
}

// Somebody casts while the last wave is announced: both can be read.
TEST_F(Fight, ASkillsNameKeepsClearOfWhatIsAnnounced) {
  Enter(10101);
  PostHeroes();
  Panel().StartFight();
  Run(6);
  auto& banner = *Panel().banner;
  auto* name = Panel().Owner().Descendant("labelSkillName")->Get<Label>();
  auto half = [](const Label& words) { return words.PrintedSize() / 2.f; };
  for (auto& hero : LevelManagerBattle::instance->heroList) {
    banner.SetText("Battle_LastWave");
    banner.Owner().SetActive(true);
    UIBattleDynamicPanel::ShowSkillName(*hero, "A long name of a skill");
    Run(0.1);
    auto apart = glm::abs(name->Owner().WorldPosition() - banner.Owner().WorldPosition());
    auto room = half(*name) + half(banner) - 1.f;
    EXPECT_TRUE(apart.x > room.x || apart.y > room.y) << hero->Owner().name;
  }
}

// Whoever speaks beside it waits until it has been read.
TEST_F(Fight, ASkillsNameIsntCoveredByWhatIsSaid) {
  Enter(10101);
  PostHeroes();
  Panel().StartFight();
  Run(6);
  auto& hero = dynamic_cast<HeroAI&>(*LevelManagerBattle::instance->heroList.front());
  auto& said = *BubblingMgr::instance;
  BubblingMgr::StopShowBubbling();
  BubblingMgr::CheckTimeShowBubbling(hero, hero.heroTemp->bubbleGroupID);
  UIBattleDynamicPanel::ShowSkillName(hero, "A long name of a skill");
  Run(1.5f);
  auto* name = Panel().Owner().Descendant("labelSkillName")->Get<Label>();
  auto covers = [&] { return said.Covers(name->WorldRect().Center(), name->PrintedSize() / 2.f); };
  EXPECT_FALSE(covers());
  Run(1);
  EXPECT_TRUE(covers()) << "the name has gone";
}

// Speakers crowd together below the counters, where nothing fits above the first bubble.
TEST_F(Fight, WhatSeveralSayAtOnceCanBeRead) {
  Enter(10101);
  PostHeroes();
  battleRun.heroRes = 0;  // else buttons hide what is said
  BubblingMgr::StopShowBubbling();
  auto& heroes = LevelManagerBattle::instance->heroList;
  for (auto& each : heroes) {
    auto& hero = dynamic_cast<HeroAI&>(*each);
    hero.Owner().SetWorldPosition({-300, 0, 420});
    BubblingMgr::CheckTimeShowBubbling(hero, hero.heroTemp->bubbleGroupID);
  }
  Run(1.5f);
  std::vector<Canvas::Rect> said;
  for (auto* item : BubblingMgr::instance->Owner().AllBelow<BubblingItem>())
    if (item->activeObj->Active()) said.push_back(item->text->back->WorldRect());
  ASSERT_GT(said.size(), 1u);
  for (size_t i = 0; i < said.size(); ++i)
    for (size_t j = 0; j < i; ++j) {
      auto apart = glm::abs(said[i].Center() - said[j].Center());
      EXPECT_TRUE(apart.x > (said[i].Width() + said[j].Width()) / 2 - 1 ||
                  apart.y > (said[i].Height() + said[j].Height()) / 2 - 1);
    }
}

// The arrow marks a hero who can be raised. It must not cover another hero's speech bubble, nor the hint over him.
TEST_F(Fight, TheArrowOverAHeroHidesNoSpeechAndNoHint) {
  Enter(10101);
  PostHeroes();
  battleRun.heroRes = 10000;
  auto& heroes = LevelManagerBattle::instance->heroList;
  auto guard = std::ranges::find_if(heroes, [](auto& hero) { return dynamic_cast<HeroAI&>(*hero).isMelee; });
  ASSERT_NE(guard, heroes.end());
  auto& hero = dynamic_cast<HeroAI&>(**guard);
  auto& next = guard == heroes.begin() ? *heroes.back() : *heroes.front();
  auto& arrows = *Panel().battleOperation->LvBtnsParent;
  auto isCovered = [&](const Widget& words) {
    constexpr glm::vec2 reach{20, 18};  // of an arrow, but for its edge
    auto rect = words.WorldRect();
    auto room = glm::vec2(rect.Width(), rect.Height()) / 2.f + reach;
    return std::ranges::any_of(arrows.Children(), [&](auto& arrow) {
      return arrow->Active() && glm::all(glm::lessThan(glm::abs(glm::vec2(arrow->WorldPosition()) - rect.Center()), room));
    });
  };
  auto lookAt = [&](auto words) {
    int seen = 0;
    for (float aside : {-600.f, -150.f, 0.f, 150.f, 600.f})
      for (float behind : {0.f, 60.f, 120.f, 180.f}) {
        next.Owner().SetWorldPosition(hero.Position() + glm::vec3(aside, 0, behind));
        Run(0.1f);
        const Widget* shown = words();
        seen += shown != nullptr;
        EXPECT_FALSE(shown && isCovered(*shown)) << aside << ", " << behind;
      }
    EXPECT_GT(seen, 0);
  };
  BubblingMgr::StopShowBubbling();
  BubblingMgr::CheckTimeShowBubbling(hero, hero.heroTemp->bubbleGroupID);
  Run(1.2f);
  lookAt([]() -> const Widget* {
    for (auto* said : BubblingMgr::instance->Owner().AllBelow<BubblingItem>())
      if (said->activeObj->Active()) return said->text->back;
    return nullptr;
  });
  hero.towerCtrl->SelectTower(true);
  Run(0.5f);
  auto& hint = *Panel().battleOperation->guardTip;
  lookAt([&]() -> const Widget* { return hint.Active() ? hint.Get<Widget>() : nullptr; });
}

// Heroes who stand close together: a name gives way to what the next one says, and comes back.
TEST_F(Fight, AHerosNameHidesWhileAnotherSpeaksInItsPlace) {
  Enter(10101);
  PostHeroes();
  battleRun.heroRes = 0;  // else buttons take the names' places
  auto names = [&] {
    auto all = Panel().Owner().AllBelow<UIHeroTitle>();
    std::erase_if(all, [](auto* name) { return !name->spriteFrame->Owner().Active(); });
    return all;
  };
  Run(2);
  EXPECT_LT(std::ssize(names()), LevelManagerBattle::instance->HeroNumOnTower());
  for (auto* name : names()) {
    auto frame = name->spriteFrame->WorldRect();
    EXPECT_FALSE(BubblingMgr::instance->Covers(frame.Center(), glm::vec2(frame.Width(), frame.Height()) / 2.f));
  }
  Run(4);
  EXPECT_EQ(std::ssize(names()), LevelManagerBattle::instance->HeroNumOnTower());
}

// What his purchase leads to isn't hidden behind it.
TEST_F(Fight, ARestartWithoutStaminaLeadsToTheTreasury) {
  Enter(10101);
  PostHeroes();
  Panel().onFightBtnClick();
  Run(4);
  RoleDataCenter::UpdateRoleStrengthEnergyInfo({});
  RoleDataCenter::role->roleInfoData.roleResBean.diamond = 0;
  Touch(*this, R"(click Battle/UIBattlePanel/OnPauseGame
seconds 0.5
click Battle/UIBattlePausePanel/OnRestartGame
seconds 0.5
click City/StrengthEnergyBuyPanel/OnBuyBtnClicked
seconds 0.5
click City/MaterialOriginPanel/goToBtn
seconds 1
click City/RechargePanel/CloseClick)");
}

// A siege halts below a choice of its own, which can begin it again.
TEST_F(Fight, ASiegeCanBeginAgain) {
  Main::StartClubPVEScene(ClubBattleDataCenter::siege, 1010101);
  for (int i = 0; i < 200 && !LevelManagerBattle::IsFormation(); ++i) Run(0.1);
  ASSERT_TRUE(LevelManagerBattle::IsFormation());
  Run(0.2);
  Panel().StartFight();
  Run(5);
  Touch(*this, "click Battle/UIBattlePanel/OnPauseGame\nseconds 0.5");
  Shot("siege_halts");
  float halted = battleRun.battleTime;
  Run(1);
  EXPECT_EQ(battleRun.battleTime, halted);
  Touch(*this, "click Battle/UIBattlePanel/clubFbPausePanel/OnRestartGame\nseconds 0.5");
  EXPECT_TRUE(LevelManagerBattle::IsFormation());
  EXPECT_FALSE(Panel().clubFbPausePanel->Active());
}

// Money and experience are also counted above the list, where there is room for three.
TEST_F(Fight, AWinTellsAllItsRewards) {
  Main::BeginFight({.waveID = 10101});
  GC_War_End_Msg won{.win = 1, .waveId = 10101, .star = 3};
  auto& rewards = won.RewardsList.emplace_back().rewardDataList;
  for (int kind : {ItemKinds::Silver, ItemKinds::Diamond, ItemKinds::HeroExp, ItemKinds::PlayerExp})
    rewards.push_back({.rewardKind = kind, .rewardCount = 5});
  auto* panel = OpenPanel(UIPanelDefine::FbJieSuanUIpanel, won)->Owner().GetBelow<FbJieSuanWinUIPanel>();
  Run(4);
  auto shown = [](auto& cells) { return std::ranges::count_if(cells, [](auto& cell) { return cell->Owner().Active(); }); };
  EXPECT_EQ(shown(panel->awardCtrlArray), 3);
  EXPECT_EQ(shown(panel->awardGrid->Cells()), 4);

  OpenPanel(UIPanelDefine::FbJieSuanUIpanel, won);
  Run(1);  // its last star is still to come
  won.star = 1;
  OpenPanel(UIPanelDefine::FbJieSuanUIpanel, won);
  Run(4);
  EXPECT_EQ(std::ranges::count_if(panel->starAnimation->yellowStarArray, [](auto& star) { return !star->grey; }), 1);
}

// Hearts that are left don't win a fight whose time is over.
TEST_F(Fight, IsLostWhenItsTimeIsOver) {
  Enter(10101);
  auto& tower = *LevelManagerBattle::towerCtrlList[0];
  ASSERT_TRUE(LevelTowerHero::HeroIn(tower, TowerHeroData(LevelTowerHero::heroList[0])));
  Panel().onFightBtnClick();
  Run(5);
  battleRun.limitTime = 1;
  for (int i = 0; i < 20 && !manager->IsPanelOpen(UIPanelDefine::FbJieSuanUIpanel); ++i) Run(0.5);
  auto* result = manager->TryGetPanel(UIPanelDefine::FbJieSuanUIpanel);
  ASSERT_TRUE(result);
  Run(2);
  Shot("lost");
  EXPECT_TRUE(result->Owner().GetBelow<FbJieSuanLoseUIPanel>()->Owner().Active());
  auto* wave = BattleFieldDataCenter::GetWaveStateInfo(10101);
  EXPECT_TRUE(!wave || wave->star == 0);
  for (auto* way : BattlefailureTemplateVODataCenter::Rows())
    const_cast<BattlefailureTemplateVO*>(way)->closeOpenID = UIPanelDefine::TASKPANEL;
  Touch(*this, "click Battle/FbJieSuanUIpanel/OnClickOrigin2\nseconds 5");
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::FormationPanel)) << "the second way to become stronger";
  manager->ClosePanel(UIPanelDefine::FormationPanel);
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::TASKPANEL)) << "what comes after it";
}

TEST_F(Fight, IsWonThoughTheServerWasBusyAtFirst) {
  Enter(10101);
  auto& tower = *LevelManagerBattle::towerCtrlList[0];
  ASSERT_TRUE(LevelTowerHero::HeroIn(tower, TowerHeroData(LevelTowerHero::heroList[0])));
  Panel().onFightBtnClick();
  Run(5);
  GameServer::Be(GameServer::Mood::Stubborn);
  LevelManagerBattle::instance->WinLose(true);
  for (int i = 0; i < 20 && !manager->IsPanelOpen(UIPanelDefine::FbJieSuanUIpanel); ++i) Run(0.5);
  GameServer::Be(GameServer::Mood::Fair);
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::FbJieSuanUIpanel));
}

// The server may refuse what it is told of a fight. Then no result comes, and the player isn't left on an empty field.
TEST_F(Fight, IsLeftWhenItsRecordIsRefused) {
  Enter(10101);
  auto& tower = *LevelManagerBattle::towerCtrlList[0];
  ASSERT_TRUE(LevelTowerHero::HeroIn(tower, TowerHeroData(LevelTowerHero::heroList[0])));
  Panel().onFightBtnClick();
  Run(5);
  servers.As(player, [] { Me().Get<CampaignState>().fighting = 0; });
  battleRun.limitTime = 1;
  Run(15);
  EXPECT_TRUE(Main::IsInLevelMap());
}

// Some losses have a hint of their own, each once; the others bring any.
TEST_F(Fight, ALossTellsWhatHelps) {
  Main::BeginFight({.waveID = 10103});
  auto hint = [&] {
    auto* panel = OpenPanel(UIPanelDefine::FbJieSuanUIpanel, GC_War_End_Msg{});
    Touch(*this, "seconds 0.5\nclick Battle/FbJieSuanUIpanel/OnClickNextBtn\nseconds 0.2");
    auto told = panel->Owner().GetBelow<FbJieSuanLoseStongerCtrl>()->title->text;
    manager->ClosePanel(UIPanelDefine::FbJieSuanUIpanel);
    Run(0.5);
    return told;
  };
  auto text = [](const char* key) { return NorvikLocalization::Get(key); };
  EXPECT_EQ(hint(), text("LossHint_6b")) << "the first one here";
  EXPECT_NE(hint(), "");
  EXPECT_EQ(hint(), text("LossHint_8b")) << "the third";
}

// Whoever fought with heroes of the fight's own can't raise them, nor choose others: he can only lead them better.
TEST_F(Fight, ALossWithLentHeroesTellsHowToLeadThem) {
  auto waysOf = [&](FightKind kind) {
    Main::BeginFight({.kind = std::move(kind), .waveID = 5170011});
    auto* panel = OpenPanel(UIPanelDefine::FbJieSuanUIpanel, GC_War_End_Msg{});
    Run(1);
    Shot(Str("lost_", Main::battleType).c_str());
    bool areShown = panel->Owner().GetBelow<FbJieSuanLoseStongerCtrl>()->originRoot->Active();
    manager->ClosePanel(UIPanelDefine::FbJieSuanUIpanel);
    Run(0.5);
    return areShown;
  };
  EXPECT_TRUE(waysOf({.battleType = Main::ELITE_BATTLE, .hasOwnLineup = true}));
  EXPECT_FALSE(waysOf({.battleType = Main::WARHIGHEST_BATTLE, .heroes = [] { return std::vector<TowerHeroData>(); }}));
}

// The counter follows each hit, also within one percent of the boss's health.
TEST_F(Fight, ATrialsCounterTellsWhatTheBossHasPaidSoFar) {
  auto step = DailyInstanceTemplateVODataCenter::GetTemplateVO(42);  // a crystal for each 2.77 %
  DailyInstanceDataCenter::daily->curInstance = step;
  DailyInstanceDataCenter::RecevieChallege({});
  for (int i = 0; i < 200 && !LevelManagerBattle::IsFormation(); ++i) Run(0.1);
  Panel().StartFight();
  for (int i = 0; i < 200 && !battleRun.curBossAI; ++i) Run(0.1);
  ASSERT_TRUE(battleRun.curBossAI);
  auto& hp = battleRun.curBossAI->actorInfo;
  for (auto [left, earned] : {std::pair(9730, "0"), std::pair(9720, "1")}) {
    hp.curHp = hp.maxHp * left / 10000 + 1;
    Run(0.1);
    EXPECT_EQ(Panel().levelPanel->daily_earned->lblNumber->text, earned) << left;
  }
}

// Daily fights are for a line-up of their own and pay by their score; who has fought one can sweep it.
TEST_F(Fight, PaysByItsScoreEachDay) {
  servers.As(player, [] { Me().Get<RoleInfoBean>().lv = 15; });
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  OpenPanel(UIPanelDefine::DailyInstance);
  Run(1);
  Shot("daily_kinds");
  constexpr int gold = 1;
  auto* steps = OpenPanel(UIPanelDefine::DailyInstanceChoice, gold);
  Run(1);
  Shot("daily_steps");
  auto silver = [] { return RoleDataCenter::GetMoneyNum(ItemKinds::Silver); };
  int64_t had = silver();
  steps->Call("OnSaoDangClick");
  Run(0.5);
  EXPECT_EQ(silver(), had) << "it was never fought";

  steps->Call("OnChallegeClick");
  Run(0.5);
  auto* lineup = UIPanelManagerGlobal::instance->TryGetPanel(UIPanelDefine::BattleFormationPanel);
  ASSERT_TRUE(lineup);
  lineup->Call("OnSaveFormation");
  for (int i = 0; i < 200 && !LevelManagerBattle::IsFormation(); ++i) Run(0.1);
  ASSERT_TRUE(LevelManagerBattle::IsFormation());
  EXPECT_EQ(Main::battleType, Main::DAILY_BATTLE);
  Run(0.2);
  PostHeroes();
  Panel().onFightBtnClick();
  for (int i = 0; i < 150 && !manager->IsPanelOpen(UIPanelDefine::FbJieSuanUIpanel); ++i) Run(1);
  ASSERT_TRUE(manager->IsPanelOpen(UIPanelDefine::FbJieSuanUIpanel));
  EXPECT_GE(silver(), had + 8000);

  had = silver();
  servers.As(player, [] { Me().Get<RoleInfoBean>().lv = 25; });
  WarDailyCGMessage::CG_WarDaily_Sweeps(12, 1, true);  // which the new level has opened
  Run(1);
  EXPECT_GE(silver(), had + 8000) << "an easier step was fought";
  had = silver();
  WarDailyCGMessage::CG_WarDaily_Sweeps(11, 1, true);
  Run(1);
  EXPECT_EQ(silver(), had) << "two a day";

  constexpr int vip = 12;  // may buy four, one after another for more
  servers.As(player, [] {
    Me().Get<RoleInfoBean>().vipLv = vip;
    Give({ItemKinds::Diamond, 0, 1000});
  });
  RoleCGMessage::CG_Loading_Role(true);
  UIPanelManagerGlobal::instance->ClearPanel(false);
  for (int number : {1, 2}) {
    OpenPanel(UIPanelDefine::DailyInstanceChoice, gold);
    Run(0.5);
    auto diamonds = RoleDataCenter::GetMoneyNum(ItemKinds::Diamond);
    int left = DailyInstanceDataCenter::GetSubCustomsCountData(gold)->surplusFightCount;
    Touch(*this, "click City/DailyInstanceChoice/OnAddChallegeClick\nclick City/UIDailyBuyChallege/OnOkClick\nseconds 0.5");
    auto price = StaticDataCenter::GetBattleResetTemplate(BattleResetType::DailyBuy, number);
    EXPECT_EQ(RoleDataCenter::GetMoneyNum(ItemKinds::Diamond), diamonds - price->useUp) << number;
    EXPECT_EQ(DailyInstanceDataCenter::GetSubCustomsCountData(gold)->surplusFightCount, left + 1);
  }
}
}  // namespace
