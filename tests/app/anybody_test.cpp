// A player who knows nothing of the game and touches whatever stands there: goes into every mode and out again, leaves the game
// and comes back, or lays it aside for hours. ANYBODY=7 plays with another chance, ANYBODY_MINUTES=60 for longer, and
// ANYBODY_AT=City/ArenaPanel begins again and again at that screen; the log tells what was touched.
#include <random>

#include "app/return_to_login.h"
#include "club/hall/club_data_center.h"
#include "club/hall/club_messages.h"
#include "core/players_words.h"
#include "core/scene_helpers.h"
#include "engine/input.h"
#include "gear/ornament/ornament_data_center.h"
#include "hero/hero_data_center.h"
#include "hero/hero_queries.h"
#include "hero/lineup/common_formation.h"
#include "net/ids.h"
#include "net/system_module.h"
#include "net/wire.h"
#include "player/bag_data_center.h"
#include "player/equip_refine.h"
#include "player/functions.h"
#include "player/held_purse.h"
#include "player/role_data_center.h"
#include "pve/campaign/battle_field_data_center.h"
#include "servers/club/clubs.h"
#include "servers/game.h"
#include "servers/gear/ornaments.h"
#include "servers/hero/fragments.h"
#include "servers/hero/heroes.h"
#include "servers/hero/lineups.h"
#include "servers/mood.h"
#include "servers/player/bag.h"
#include "servers/pve/campaign.h"
#include "servers/pve/elegy.h"
#include "staticdata/shared/function_ids.h"
#include "tests/app/bad_line.h"
#include "tests/app/whole_game.h"
#include "tests/chosen.h"
#include "tests/errors.h"
#include "tests/varied_tables.h"
#include "ui/notices.h"
#include "ui/red_points.h"
#include "ui/sight.h"

namespace {
template <class T>
std::string Bytes(const T& record) {
  BytesWriter writer;
  writer.Write(record);
  return writer.Bytes();
}

constexpr int aWhile = 3;  // minutes in each mood

struct Anybody : WholeGame {
  using WholeGame::WholeGame;
  std::mt19937 chance{static_cast<uint32_t>(Chosen("ANYBODY", 1))};
  std::map<std::string, int> touched;  // how often each thing was
  std::deque<std::string> last;        // what was done, the newest last
  std::set<std::string> told;
  int listener = 0, refused = 0;          // one request in so many is
  std::unique_ptr<BadLine> line;          // to the game server, in place of a good one
  std::vector<std::string_view> excused;  // faults that aren't the game's
  bool isSenseless = false;               // what he is told now
  double played = 0;
  int64_t now = 0;  // the servers' clock; 0: theirs is the machine's

  int Roll(int below) { return static_cast<int>(chance() % static_cast<uint32_t>(below)); }
  void Note(const std::string& deed) {
    Log::Info(Str("anybody: ", deed));
    last.push_back(deed);
    if (last.size() > 6) last.pop_front();
  }
  std::string Before() const {
    std::string all;
    for (auto& deed : last) all += "\n    " + deed;
    return all;
  }

  void SetUp() override {
    WholeGame::SetUp();
    Game::Start(settings);
    Run();
    listener = Log::AddReceiver([this](Severity severity, std::string_view text) {
      // An operation that is called with something else than it takes does something else than was touched.
      bool isFault = severity == Severity::Error || text.find("was read as") != text.npos;
      auto isIn = [&](auto part) { return text.find(part) != text.npos; };
      if (isFault && std::ranges::none_of(excused, isIn) && told.insert(std::string(text)).second)
        ADD_FAILURE() << text << "\n  after" << Before();
    });
  }
  void TearDown() override {
    Log::RemoveReceiver(listener);
    WholeGame::TearDown();
  }
  void Pass(double seconds, double step = 0.05) {
    for (played += seconds; seconds > 0; seconds -= step) {
      while (Web::OnTheWay() > servers.Held() + (line ? line->Held() : 0)) Web::Wait(0.001);
      if (line) line->Pass(step);
      if (now > 0) servers.SetTime(now += std::lround(step * 1000));
      Frame::Step(step);
    }
    // Nothing that he touches asks for what a server takes for nonsense.
    std::lock_guard lock(listening);
    for (auto& complaint : std::exchange(complaints, {}))
      if (!isSenseless && told.insert(complaint).second) ADD_FAILURE() << "the servers: " << complaint << "\n  after" << Before();
  }

  // Whoever wants to comes back to the city, whatever he was refused. Only a longer play than the usual one can tell.
  double lastHome = 0;
  bool WantsHome() const { return refused > 0 && played - lastHome > 90; }
  static bool IsAsked() {  // whether he really wants to leave, for example: going back would only mean that he doesn't
    return std::ranges::any_of(Sight::Places(),
                               [](auto& place) { return place.path.panel.find("/UILogP") != std::string::npos; });
  }
  void LookForTraps() {
    constexpr double longest = 600;
    auto isCity = [](auto& place) { return place.path.panel.starts_with("City/MainCity"); };
    if (Main::curState != Main::GS_CITY || std::ranges::any_of(Sight::Places(), isCity)) lastHome = played;
    if (played - lastHome < longest) return;
    lastHome = played;
    Screen::Save("build/anybody.png");
    ADD_FAILURE() << "he doesn't find back to the city (see build/anybody.png), after" << Before();
  }

  // Touches the thing that was touched least; a finger sometimes slips.
  bool Touch() {
    auto places = Sight::Places();
    std::erase_if(places, [](auto& place) { return place.path.element.ends_with("exitBtn"); });  // the program would end here
    if (places.empty()) return false;
    std::ranges::shuffle(places, chance);
    auto nameOf = [](const Sight::Place& place) { return place.path.panel + " " + place.path.element; };
    auto& place = *std::ranges::min_element(places, {}, [&](auto& one) { return touched[nameOf(one)]; });
    ++touched[nameOf(place)];
    if (place.path.element.empty()) place.at = Anywhere();  // the whole screen: something else may lie in its middle
    Note(Str("touches ", nameOf(place), " at ", std::lround(place.at.x), ",", std::lround(place.at.y)));
    Input::PointerDown(Screen::ToPixel(place.at));
    Pass(0.1);
    if (Roll(12) == 0) Input::PointerMove(Screen::ToPixel(place.at + glm::vec2(Roll(600) - 300, Roll(400) - 200)));
    Input::PointerUp(Input::Pointer());
    if (Roll(2) == 0) Input::Text(std::to_string(Roll(30)));
    return true;
  }
  glm::vec2 Anywhere() { return {Roll(1600) - 800, Roll(900) - 450}; }
  void TapAnywhere() {
    Input::PointerDown(Screen::ToPixel(Anywhere()));
    Pass(0.1);
    Input::PointerUp(Input::Pointer());
    if (Roll(4) == 0) Input::KeyDown(Input::Key::Back);
  }
  // The game lies open for a while. Where a day begins meanwhile, it leads back to the login.
  void Rest() {
    int minutes = Roll(Roll(3) == 0 ? 600 : 30);
    Note(Str("rests for ", minutes, " minutes"));
    double before = played;
    Pass(minutes * 60, 1);
    played = before;
  }
  void Visit(const char* panel) {
    if (Main::curState != Main::GS_CITY || LoadingManager::IsLoading() || !UIPanelManagerLocal::instance) return;
    Note(Str("visits ", panel));
    UIPanelManagerLocal::instance->ClearPanelWithoutMainCity();
    OpenPanel(panel);
    touched.clear();
  }
  void Play(double minutes) {
    auto* favourite = std::getenv("ANYBODY_AT");
    double stuckSince = -1;
    for (double end = played + minutes * 60; played < end;) {
      bool waits = LoadingManager::IsLoading() || UILoadingPanel::IsShown();
      if (!waits && Roll(WantsHome() ? 3 : 25) == 0 && !(WantsHome() && IsAsked())) {
        Note("goes back");
        Input::KeyDown(Input::Key::Back);
      } else if (!waits && Touch()) {
        stuckSince = -1;
      } else {
        if (stuckSince < 0) stuckSince = played;
        if (!waits) TapAnywhere();
      }
      Pass(Roll(4) == 0 ? 0.05 : 0.3 + Roll(10) * 0.1);  // now and then he is in a hurry
      LookForTags();
      if (refused > 0) LookForTraps();
      constexpr double patience = 60;
      if (stuckSince >= 0 && played - stuckSince > patience) {
        Screen::Save("build/anybody.png");
        ADD_FAILURE() << "nothing can be touched for a minute (see build/anybody.png), after" << Before();
        return;
      }
      if (Roll(40) == 0) Compare();
      if (now > 0 && Roll(30) == 0) Rest();
      if (favourite && Roll(40) == 0) Visit(favourite);
    }
    Compare();
  }

  // What players have written is shown as it stands: here each name would make itself invisible.
  static constexpr std::string_view tag = "[01]";
  bool hasSeenTags = false;
  void GiveNamesTags() {
    bool done = servers.As(NetService::uniqueId, [] {
      for (auto& [id, player] : Players()) player.Get<RoleInfoBean>().name.insert(0, tag);
      for (auto& club : Shared<Clubs>()->all)
        for (auto* words : {&club.name, &club.affiche, &club.notice}) words->insert(0, tag);
    });
    EXPECT_TRUE(done);
  }
  void LookForTags() {
    for (auto& top : Scene::Tops())
      for (auto* label : top->AllBelow<Label>()) {
        if (!label->Owner().Active()) continue;
        bool isRaw = label->text.find(tag) != label->text.npos;
        hasSeenTags |= isRaw || label->text.find(MUtils::Literal(tag)) != label->text.npos;
        if (!isRaw || !label->markup) continue;
        auto what = Str(MUtils::GetTransformPath(&label->Owner()), " obeys the tags in \"", label->text, '"');
        if (told.insert(what).second) ADD_FAILURE() << what << ", after" << Before();
      }
  }

  // What the client shows is what the server holds.
  struct Holdings {
    std::map<int32_t, CommonFormation::HeroKeys> lineups;
    std::string purse;
    std::map<int32_t, int64_t> items;
    std::map<int64_t, std::string> heroes;    // by key
    std::map<int32_t, std::string> waves;     // of the campaign, by id
    std::map<std::string, std::string> gear;  // and all that it and heroes are made of
    bool operator==(const Holdings&) const = default;
  };
  static std::string Told(HeroAttributeBean hero) {
    hero.isNew = 0;
    return Bytes(hero);
  }
  static void AddPiece(Holdings& to, const EquipBagInfo& piece, EquipRefineInfo refined) {
    refined.equipCurSuccinct.key = refined.equipFinishSuccinct.key = refined.equipCurSuccinct.succinctTimes = 0;
    to.gear[Str("piece ", piece.key)] = Bytes(piece) + Bytes(refined.equipCurSuccinct) + Bytes(refined.equipFinishSuccinct);
  }
  static void AddCount(Holdings& to, const char* kind, int32_t id, int64_t count) {
    if (count > 0) to.gear[Str(kind, ' ', id)] += Str('+', count);
  }
  Holdings AtTheServer() {
    Holdings held;
    bool knowsOrnaments = RoleDataCenter::IsFunctionOpened(Functions::Ornament);  // they are asked for then
    servers.As(NetService::uniqueId, [&] {
      held = {.lineups = Me().Get<LineUps>().heroes, .purse = Bytes(Me().Get<RoleResBean>())};
      for (auto& item : Me().Get<OwnedItems>().items) held.items[item.itemId] += item.count;
      for (auto hero : Me().Get<OwnedHeroes>().heroes) {
        FollowTables(hero);  // as the next login will tell it
        held.heroes[hero.key] = Told(hero);
      }
      for (auto& [id, wave] : Me().Get<CampaignState>().waves) held.waves[id] = Bytes(wave);
      auto& owned = Me().Get<OwnedItems>();
      for (auto& piece : owned.equips) {
        auto refined = owned.refined.find(piece.key);
        AddPiece(held, piece, refined == owned.refined.end() ? EquipRefineInfo() : refined->second);
      }
      for (auto& parts : owned.fragments) AddCount(held, "parts", parts.itemId, parts.count);
      for (auto* row : HeroFragmentTemplateVODataCenter::Rows())
        AddCount(held, "fragments", row->heroID, FragmentCount(row->heroID));
      if (!knowsOrnaments) return;
      for (auto& ornament : Me().Get<OwnedOrnaments>().ornaments) held.gear[Str("ornament ", ornament.key)] = Bytes(ornament);
      for (auto& chips : Me().Get<OwnedOrnaments>().chips) AddCount(held, "chips", chips.code, chips.count);
    });
    return held;
  }
  static std::vector<WaveInfo> KnownWaves() {
    auto& campaign = *BattleFieldDataCenter::campaign;
    auto waves = campaign.elite.waves;
    waves.insert(waves.end(), campaign.nightmare.waves.begin(), campaign.nightmare.waves.end());
    for (auto& [id, level] : campaign.levels)
      std::ranges::copy_if(level.WaveInfoList, std::back_inserter(waves),
                           [](auto& wave) { return EnumCollection::IsNormalWithout(WaveRow(wave.waveId)); });
    return waves;
  }
  void Compare() {
    if (isSenseless) return;
    Pass(1);
    if (NetService::AwaitsAnswer()) return;
    if (Main::curState != Main::GS_CITY || NetService::uniqueId == 0) return;
    auto held = AtTheServer();
    Pass(0.5);
    if (AtTheServer() != held || RoleDataCenter::heldPurse->isHeld) return;  // something was still going on
    auto differs = [&](const std::string& what) {
      if (told.insert(what).second) ADD_FAILURE() << what << " is not what the server holds, after" << Before();
    };
    if (held.purse != Bytes(RoleDataCenter::Resources())) differs("the purse");
    std::map<int32_t, int64_t> bag;
    for (auto& item : BagDataCenter::GetItemsInBag()) bag[item->itemBagInfo.itemId] += item->itemBagInfo.count;
    if (bag != held.items) differs("the bag");
    std::map<int64_t, std::string> heroes;
    for (auto& hero : HeroDataCenter::GetAllHero()) heroes[hero->heroServerData->key] = Told(*hero->heroServerData);
    if (heroes != held.heroes) differs("the heroes");
    Holdings shown;
    for (auto& piece : BagDataCenter::GetEquipsInBag())
      AddPiece(shown, piece->equipBagInfo, BagDataCenter::GetEquipRefineInfoByKey(piece->equipBagInfo.key));
    for (auto& parts : BagDataCenter::GetFragmentInBag())
      AddCount(shown, "parts", parts->fragmentBagInfo.itemId, parts->fragmentBagInfo.count);
    for (auto& stack : HeroDataCenter::GetHeroDebrisData())
      AddCount(shown, "fragments", stack->heroDebrisServerData.heroFragmentId, stack->heroDebrisServerData.count);
    if (RoleDataCenter::IsFunctionOpened(Functions::Ornament)) {
      for (auto& ornament : OrnamentDataCenter::GetShiPingsInBag())
        shown.gear[Str("ornament ", ornament->Key())] = Bytes(ornament->OrnamentBagInfo);
      for (auto& chips : OrnamentDataCenter::ornaments->ornamentsChipLst)
        AddCount(shown, "chips", chips->OrnamentChipsInfo.code, chips->OrnamentChipsInfo.count);
    }
    for (auto* side : {&held.gear, &shown.gear})
      for (auto& [what, state] : *side)
        if (!held.gear.contains(what) || !shown.gear.contains(what) || held.gear[what] != shown.gear[what])
          differs(what.starts_with("piece") || what.starts_with("ornament")
                      ? what
                      : Str(what, shown.gear[what], " of ", held.gear[what]));
    for (auto* rule : RedPointRule::All()) {  // the red dots are lit as they would be if they were reckoned anew
      auto dot = RedPointManager::eventDispatcher.GetData(rule->key);
      bool onlyReminds = !rule->reminder.seenIn.empty() || !rule->reminder.shownAt.empty();
      bool waitsForDay = std::ranges::count(rule->data, EmDataType::SYSTEM_TIME) > 0;  // of which the server tells
      if (onlyReminds || waitsForDay || !dot.Has<int64_t>(0)) continue;
      if ((dot.Get<int64_t>(0) > 0) != (rule->ask().count > 0)) differs("the dot " + rule->key);
    }
    auto heroesOnly = [](CommonFormation::HeroKeys keys) {
      std::erase_if(keys, [](int64_t key) { return !HeroDataCenter::GetHeroDataByHeroKey(key); });  // used up, or an empty place
      return keys;
    };
    if (refused > 0) return;  // he was told that his line-up wasn't saved, and can try again with what stands there
    for (auto& wave : KnownWaves()) {
      auto real = held.waves.find(wave.waveId);
      if (Bytes(wave) != (real != held.waves.end() ? real->second : Bytes(WaveInfo{.waveId = wave.waveId})))
        differs(Str("wave ", wave.waveId));
    }
    for (auto& [type, heroes] : held.lineups)
      if (auto tag = CommonFormation::ConvertType(type);
          !tag.empty() && heroesOnly(heroes) != heroesOnly(CommonFormation::Load(tag)))
        differs("the line-up " + tag);
  }

  // Whatever has happened, the next login is like any other.
  void ComeBack() {
    servers.Refuse(0);
    GameServer::Be(GameServer::Mood::Fair);
    Note("comes back");
    Main::ReturnTOLogin(true, true);
    WholeGame::Run();
    LogIn("anybody");
    Compare();
  }
  void Begin() {
    LogIn("anybody");
    servers.As(NetService::uniqueId, [] {
      Me().Get<RoleInfoBean>().lv = 60;    // nearly everything is open
      Me().Get<HymnProgress>().now = 401;  // and most hidden rooms are
      Give({ItemKinds::Diamond, 0, 50'000});
      Give({ItemKinds::Silver, 0, 5'000'000});
      for (int piece : {60001, 60011, 60012, 60021}) Give({ItemKinds::EquipmentAndDebris, piece, 3});
      auto& war = Me().Get<RoleWarBean>();  // and so are the elite waves and the nightmares of the first levels
      war.maxWave = 10301;
      war.maxTongguanWave = 10204;
      war.maxWaveEssence = 10251;
      war.maxHardWave = 10261;
      for (int wave : {10101, 10102, 10103, 10151, 10161, 10201, 10202, 10203, 10204, 10251, 10261}) {
        auto& won = Me().Get<CampaignState>().Wave(wave);
        won.star = 3;
        if (!EnumCollection::IsNormal(WaveRow(wave))) TellSpecialWave(won);
      }
    });
    GiveNamesTags();
    SystemCGMessage::CG_Sys_GetTime(false);  // its reply brings the gifts
    ElegyCGMessage::CG_Request_Elegy(ElegyCGMessage::ShowAll, 0, false);
    Pass(1);
    constexpr int32_t openToAll = 1;
    ClubCGMessage::CG_Join_Club(openToAll);
    Pass(1);
    servers.As(NetService::uniqueId, [] { Me().Get<RoleInfoBean>().myInfo.title = ClubDataCenter::JOB_FUZHANGLAO; });
    ClubCGMessage::CG_Enter_Club(openToAll);
    Pass(1);
  }
};
// Of level 12, with most lessons and functions still before him.
struct Learner : Anybody {
  Learner() : Anybody("learner") {}
};
// His line to the game server is bad, once he is in the game.
struct FarAway : Anybody {
  void SetUp() override {
    line = std::make_unique<BadLine>(servers.AddressOf(Host::Game), Chosen("ANYBODY", 1));
    servers.Show("clientGameServerData.py", Str("200;3,Far away,127.0.0.1,", line->Port(), ",2,0,3,3"));
    excused = {"URL", "解压", "web reply"};
    Anybody::SetUp();
  }
  void PlayOver(BadLine::Fault fault, unsigned odds) {
    Begin();
    line->Spoil(fault, odds);
    Play(Chosen("ANYBODY_MINUTES", aWhile));
    line->Spoil(fault, 0);
    constexpr double forEver = 1e9;
    line->Pass(forEver);  // what is late arrives
    ComeBack();
  }
};
}  // namespace

TEST_F(Anybody, FindsNoFaultAndNoDeadEnd) {
  ExpectAnyErrors();
  Begin();
  Play(Chosen("ANYBODY_MINUTES", 8));
  EXPECT_TRUE(hasSeenTags);
}

TEST_F(Anybody, FindsNoFaultWhereHeIsRefused) {
  ExpectAnyErrors();
  Begin();
  servers.Refuse(refused = 4);
  Play(Chosen("ANYBODY_MINUTES", 8));
}

TEST_F(Anybody, FindsNoFaultWhileHoursGoBy) {
  ExpectAnyErrors();
  servers.SetTime(now = 1'699'941'600'000);  // six in the morning
  Begin();
  Play(Chosen("ANYBODY_MINUTES", 8));
}

TEST_F(Learner, FindsNoFaultAmongHisLessons) {
  LogIn("anybody");
  GiveNamesTags();
  Play(Chosen("ANYBODY_MINUTES", 8));
}

// Servers that are as good as any by the protocol.
TEST_F(Anybody, FindsNoFaultWhereAllIsRefusedOnce) {
  ExpectAnyErrors();
  Begin();
  GameServer::Be(GameServer::Mood::Stubborn);
  refused = 1;
  Play(Chosen("ANYBODY_MINUTES", aWhile));
  ComeBack();
}
TEST_F(Anybody, FindsNoFaultInWhateverOrderHeIsAnswered) {
  ExpectAnyErrors();
  Begin();
  GameServer::Be(GameServer::Mood::Untidy);
  Play(Chosen("ANYBODY_MINUTES", aWhile));
  ComeBack();
}
TEST_F(Anybody, FindsNoFaultWhereNewsComeLate) {
  ExpectAnyErrors();
  Begin();
  GameServer::Be(GameServer::Mood::Tardy);
  isSenseless = true;  // he may still see what he has used up, and ask for it again
  refused = 1;
  Play(Chosen("ANYBODY_MINUTES", aWhile));
  isSenseless = false;
  GameServer::Be(GameServer::Mood::Fair);
  ComeBack();
}
TEST_F(FarAway, FindsNoFaultOverABadLine) {
  ExpectAnyErrors();
  PlayOver(BadLine::Fault::Any, 10);
}
TEST_F(FarAway, FindsNoFaultWhereAnswersComeLate) {
  ExpectAnyErrors();
  PlayOver(BadLine::Fault::Late, 1);
}
TEST_F(FarAway, FindsNoFaultWhereAnswersAreLostAndRequestsComeTwice) {
  ExpectAnyErrors();
  PlayOver(BadLine::Fault::Lossy, 5);
}
TEST_F(Anybody, FindsNoFaultWhateverTheTablesSay) {
  ExpectAnyErrors();
  constexpr unsigned odds = 40;
  // What the tables lack is said, and makes the servers stumble.
  excused = {"isn't found", "there is no", "not found",        "doesn't exc",   "not existed",
             "不存在",      "Invalid",     "There is no hero", "pvpBattleList", "ActorList"};
  isSenseless = true;
  Begin();
  LoadVariedTables(static_cast<uint32_t>(Chosen("ANYBODY", 1)), odds);
  Play(Chosen("ANYBODY_MINUTES", aWhile));
  Table::LoadAll("sample/tables");
}
// Servers that have faults of their own may spoil what he sees, but neither hold him nor the next login up.
TEST_F(Anybody, FindsAWayOutOfNonsense) {
  ExpectAnyErrors();
  Begin();
  GameServer::Be(GameServer::Mood::Senseless);
  refused = 1;
  isSenseless = true;
  excused = {""};
  Play(Chosen("ANYBODY_MINUTES", aWhile));
  isSenseless = false;
  excused.clear();
  ComeBack();
}
