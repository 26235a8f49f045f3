/*
 * Checks the data under "sample" against itself: tables against texts and other tables, templates
 * against the texts of the languages, and names against their neighbours. The tests of tables
 * begin with Table::LoadAll and end by loading an empty list, because the tables are global.
 * Several tests gather their findings in a list, from log messages or their own search, and
 * compare it with an empty one at the end, so that one run shows them together. The folders are
 * walked by relative paths, so the working directory has to be the one that holds "sample".
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <nlohmann/json.hpp>
#include <regex>
#include <set>

#include "battle/level/wave_spawn.h"
#include "core/text.h"
#include "engine/assets/assets.h"
#include "engine/assets/templates.h"
#include "engine/files.h"
#include "engine/scene_object.h"
#include "engine/ui/widgets.h"
#include "staticdata/battle/campaign.h"
#include "staticdata/battle/daily_instance.h"
#include "staticdata/battle/heroes.h"
#include "staticdata/battle/waves.h"
#include "staticdata/commerce/daily_rewards.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/gear/drops.h"
#include "staticdata/shared/functions.h"
#include "staticdata/shared/tasks.h"
#include "staticdata/static_data_center.h"

namespace {
// What the tables of the sample world name is there: rows, texts and pictures.
TEST(SampleWorld, WhatItsTablesNameExists) {
  std::vector<std::string> faults;
  // Added before the tables are loaded, because loading itself logs what is wrong with them, such
  // as a row that names an absent one.
  int receiver = Log::AddReceiver([&](Severity severity, std::string_view text) {
    if (severity != Severity::Info) faults.emplace_back(text);
  });
  Table::LoadAll("sample/tables");
  auto texts = MUtils::ReadKeyTexts(*Files::Read("sample/texts/English.txt"));
  for (auto& [name, store] : Table::All())
    for (auto& column : store->describe().columns)
      for (size_t i = 0; column.isTextKey && i < store->count; ++i) {
        // The rows are untyped memory, so a cell is found by its distance from the start: with
        // rows of 64 bytes and a column at 16, row 2 has it at 2 * 64 + 16 = 144. The cast holds
        // only for columns marked isTextKey, which the loop's condition makes sure of.
        auto& key = *reinterpret_cast<const TextKey*>(store->rows + i * store->rowSize + column.offset);
        if (!key.empty() && !texts.contains(key))
          faults.push_back(Str(name, ".csv:", store->lines[i], ": ", column.name, ": no text for ", key));
      }
  // The receiver writes to a local list, so it has to go before this function ends.
  Log::RemoveReceiver(receiver);
  EXPECT_EQ(faults, std::vector<std::string>());
  EXPECT_EQ(StaticDataCenter::GetConstVO()->chance, 10000);
  Table::Load({});
}

// The page of a hero tells of no star that none of its forms has.
TEST(SampleWorld, HeroesReachTheStarsThatTheyPromise) {
  Table::LoadAll("sample/tables");
  // The star column counts in steps of 10000, and the division drops the rest: 35000 is three
  // stars.
  constexpr int oneStar = 10000;
  std::map<int, int> highest;
  // The forms of a hero share a baseheroID and may stand in any order, so the highest star is
  // gathered from all rows before any promise is compared.
  for (auto* hero : HeroTemplateVODataCenter::Rows())
    highest[hero->baseheroID] = std::max(highest[hero->baseheroID], hero->star / oneStar);
  for (auto* hero : HeroTemplateVODataCenter::Rows()) EXPECT_LE(hero->maxStar, highest[hero->baseheroID]) << hero->heroID;
  Table::Load({});
}

// Who does all that a daily fight asks for earns what it promises at most.
TEST(SampleWorld, DailyFightsPayWhatTheyPromise) {
  Table::LoadAll("sample/tables");
  // A fight that isn't scored by kills is scored by life, and this is all of it. A rule that gives
  // one item for each 1250 then pays 10000 / 1250 = 8.
  constexpr int wholeLife = 10000;
  for (auto* fight : DailyInstanceTemplateVODataCenter::Rows()) {
    auto wave = BattleNormalSetVODataCenter::GetTemplateVO(fight->battleID);
    auto rule = RewardTemplateVODataCenter::GetTemplateVO(fight->rewardType);
    // Stops here if a row is absent or the fight pays nothing, as the lines below use both
    // pointers and the first payment.
    ASSERT_TRUE(wave && rule && !fight->Pays().empty()) << fight->ID;
    bool countsKills = wave->gameMode == EBattleGameMode::DAILY_SILVER || wave->gameMode == EBattleGameMode::DAILY_EXP;
    WaveSpawn monsters;
    monsters.Init(wave->monster, nullptr);
    int earned = rule->CalculateScore(countsKills ? monsters.GetTotalScoreMonster() : wholeLife);
    // The promise may be off by one percent: 3000 allows from 2970 to 3030.
    EXPECT_NEAR(earned, fight->Pays()[0].most, fight->Pays()[0].most / 100.0) << fight->ID;
  }
  Table::Load({});
}

// Who does all of a day's tasks opens all of its boxes, from the level on at which the day has tasks.
TEST(SampleWorld, TheDaysTasksOpenAllOfItsBoxes) {
  Table::LoadAll("sample/tables");
  // This level is the hardest case, since a higher one can only add tasks. If the day's tasks open
  // at level 10, the points of a task that opens at 20 don't count.
  int lv = NewFunctionTemplateVODataCenter::GetTemplateVO(Functions::DailyTask)->openLv, points = 0;
  for (auto* task : dailytaskTemplateVODataCenter::Rows())
    if (task->openlv <= lv) points += task->points;
  for (auto* box : dailychestTemplateVODataCenter::Rows()) EXPECT_LE(box->code, points) << "at level " << lv;
  Table::Load({});
}

// A hero is never above his player's level.
TEST(SampleWorld, SoulGemsCanBeWornOnceTheyAreAnnounced) {
  Table::LoadAll("sample/tables");
  // Gems that need a higher level than the one which opens the function would be announced to
  // players whose heroes can't wear them yet.
  EXPECT_LE(StaticDataCenter::GetConstVO()->soulGem.triggerLvl,
            NewFunctionTemplateVODataCenter::GetTemplateVO(Functions::YuHun)->openLv);
  Table::Load({});
}

// Prices are looked up by the kind of reset and by which time it is, counted from 1. A level that
// allows three resets needs rows for 1, 2 and 3, and one that allows none needs no row.
TEST(SampleWorld, EveryResetThatAVipLevelAllowsHasAPrice) {
  Table::LoadAll("sample/tables");
  for (auto* vip : VipPrivilegeTemplateVODataCenter::Rows()) {
    using enum BattleResetType;
    // Pairs each kind with the column that limits it. A new kind of reset is checked only once it
    // has a pair here.
    const std::pair<BattleResetType, int> allowed[] = {{NormalReset, vip->replicaReset}, {EliteBuy, vip->replicaReset2},
                                                       {EliteReset, vip->replicaReset3}, {DailyBuy, vip->buyDailyInstance},
                                                       {NightmareBuy, vip->hardReset1},  {NightmareReset, vip->hardReset2}};
    for (auto [type, most] : allowed)
      for (int time = 1; time <= most; ++time)
        EXPECT_TRUE(StaticDataCenter::GetBattleResetTemplate(type, time)) << "VIP " << vip->vipLv << ", " << time;
  }
  Table::Load({});
}

// All its screens can be built as their templates say.
TEST(SampleWorld, TemplatesAreWhole) {
  std::vector<std::string> faults;
  // Takes warnings as well as errors, but only those whose text begins with the path of a
  // template.
  int receiver = Log::AddReceiver([&](Severity severity, std::string_view text) {
    if (severity != Severity::Info && text.starts_with("PanelPrefab/")) faults.emplace_back(text);
  });
  Assets::Mount("sample/templates", "PanelPrefab");
  std::filesystem::path top = "sample/templates";
  for (auto& file : std::filesystem::recursive_directory_iterator(top)) {
    // The place below the top folder, without its extension, is the template's name:
    // City/MailPanel is asked for as PanelPrefab/City/MailPanel.
    auto path = file.path().lexically_relative(top).replace_extension().string();
    // The walk also yields the folders themselves, which can't be built. What lies in Styles isn't
    // built as a screen either.
    if (!file.is_regular_file() || path.starts_with("Styles")) continue;
    auto* panel = Templates::Instantiate("PanelPrefab/" + path, nullptr, true);
    EXPECT_TRUE(panel) << path;
    // What has no size takes no touches, and keeps none from what lies below.
    for (auto* touched : panel ? panel->AllBelow<Touchable>() : std::vector<Touchable*>())
      EXPECT_TRUE(touched->Owner().GetBelow<Widget>()) << path << ": " << touched->Owner().name;
    // Each template starts with an empty scene, so screens don't pile up over the whole walk.
    Scene::Clear();
  }
  Assets::Unmount("sample/templates");
  Log::RemoveReceiver(receiver);
  EXPECT_EQ(faults, std::vector<std::string>());
}

// Of two with a name only the last one counts, and nobody is told.
TEST(SampleWorld, NamesEverythingOnce) {
  using Json = nlohmann::json;
  std::vector<std::string> doubled;
  for (auto& file : std::filesystem::recursive_directory_iterator("sample")) {
    auto path = file.path().string();
    bool isJson = path.ends_with(".json");
    if (!isJson && !path.ends_with(".txt")) continue;
    // A stack with a set of names for each object that is open, so the same name may occur at
    // different depths: {"a": {"a": 1}} is fine, {"a": 1, "a": 2} is reported. The first set is
    // there from the start and serves the text files, which have no depth.
    std::vector<std::set<std::string>> names(1);
    auto enter = [&](std::string_view name) {
      if (!names.back().emplace(name).second) doubled.push_back(Str(path, ": ", name));
    };
    // The finished Json no longer shows a repeated key, so the keys are caught while it is parsed.
    // Returning true keeps each value in the result, which is checked below.
    auto watch = [&](int, Json::parse_event_t event, Json& parsed) {
      if (event == Json::parse_event_t::object_start) names.emplace_back();
      if (event == Json::parse_event_t::object_end) names.pop_back();
      if (event == Json::parse_event_t::key) enter(parsed.get<std::string>());
      return true;
    };
    auto text = *Files::Read(path);
    // The last two arguments let the parser throw on bad input and skip comments. In a text file
    // the name is what stands before the first equals sign, trimmed, so "Yes = a" and "Yes=b"
    // clash.
    if (isJson)
      EXPECT_TRUE(Json::parse(text, watch, true, true).is_structured()) << path;
    else
      for (auto line : MUtils::Split(text, "\r\n"))
        if (auto equals = line.find('='); equals != line.npos && !line.starts_with("//"))
          enter(MUtils::Trim(line.substr(0, equals)));
  }
  EXPECT_EQ(doubled, std::vector<std::string>());
}

// What templates say in English is a key of the other languages.
TEST(SampleWorld, SpeaksAllLanguages) {
  std::set<std::string> said;
  // Takes values that begin with a capital and have a small letter later on. "Buy now" is taken,
  // while "OK" and a key such as "buy_now" are not.
  const std::regex spoken(R"re("(?:text|title|caption)": "([A-Z][^"]*[a-z][^"]*)")re");
  for (auto& file : std::filesystem::recursive_directory_iterator("sample/templates")) {
    if (!file.is_regular_file()) continue;
    // Has to be a variable of its own, because the matches point into this text while the loop
    // runs.
    auto text = Files::Read(file.path().string()).value();
    for (std::sregex_iterator found(text.begin(), text.end(), spoken), end; found != end; ++found) said.insert((*found)[1]);
  }
  // If the pattern found nothing, the loops below would pass without checking a single text.
  ASSERT_FALSE(said.empty());
  // Checks the form of each line before handing over the keys: it is empty, a comment, or has an
  // equals sign with a space on both sides.
  auto read = [](std::string file) {
    auto all = *Files::Read("sample/texts/" + file + ".txt");
    for (auto line : MUtils::Split(all, "\n"))
      EXPECT_TRUE(line.empty() || line.starts_with("//") || line.find(" = ") != line.npos) << file << " says: " << line;
    return MUtils::ReadKeyTexts(all);
  };
  // Each language has a second file with this ending. Its keys are compared with those of the
  // English one, not with what the templates say.
  const std::string ofTheStart = "_GameUpdate";
  for (std::string language : {"Arabic", "ChineseSimplified", "ChineseTraditional", "Korean"}) {
    auto texts = read(language), start = read(language + ofTheStart);
    for (auto& text : said) EXPECT_TRUE(texts.contains(text)) << language << " lacks: " << text;
    for (auto& [key, text] : read("English" + ofTheStart)) EXPECT_TRUE(start.contains(key)) << language << " lacks: " << key;
  }
}

// Each screen is built as its template says, also those that only a victory opens.
TEST(SampleWorld, HasATemplateForEachThingItSays) {
  std::vector<std::string> faults;
  // Counts errors from any source, whatever their text begins with, but no warnings.
  int receiver = Log::AddReceiver([&](Severity severity, std::string_view text) {
    if (severity == Severity::Error) faults.emplace_back(text);
  });
  const std::filesystem::path folder = "sample/templates";
  Assets::Mount(folder, "PanelPrefab");
  for (auto& file : std::filesystem::recursive_directory_iterator(folder)) {
    auto name = std::filesystem::relative(file.path(), folder).replace_extension().string();
    if (file.is_regular_file() && !name.starts_with("Styles"))
      Destroy(Templates::Instantiate("PanelPrefab/" + name, nullptr, true));
  }
  Scene::Clear();
  Assets::Unmount(folder);
  Log::RemoveReceiver(receiver);
  EXPECT_EQ(faults, std::vector<std::string>());
}
}  // namespace
