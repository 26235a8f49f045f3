// What players read: numbers, lengths of time, dates, and texts in their language.
#include "core/text.h"

#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

#include "core/localization.h"
#include "core/per_player.h"
#include "core/player_prefer_entries.h"
#include "core/quality.h"
#include "core/time.h"
#include "engine/assets/templates.h"
#include "engine/clock.h"
#include "engine/files.h"
#include "engine/preferences.h"
#include "engine/scene_object.h"
#include "engine/ui/widgets.h"
#include "host/language.h"
#include "tests/errors.h"

using namespace MUtils;

namespace {
struct TextTest : testing::Test {
  // From a device that was never used, in English.
  void SetUp() override { Start("English"); }
  // Time zone and language are shared by the whole process, so both are put back for the tests
  // that follow.
  void TearDown() override {
    Clock::SetZone("");
    Start("English");
  }
  // Starts the language choice as a device would. The stored choice must be deleted first, because
  // it outweighs the device's language, and curLanguage must be empty for a new one to be picked.
  // Init waits for the callback, when the texts have been loaded.
  void Start(const char* deviceLanguage) {
    Preferences::Delete("SivaroMutiLanguageNameTag");
    Host::SetSystemLanguage(deviceLanguage);
    NorvikLocalization::curLanguage.clear();
    NorvikLocalization::ReloadGameUpdateLanguage();
    NorvikLocalization::LoadLanguageAsset([](bool) { NorvikLocalization::Init(); });
  }
};

TEST_F(TextTest, ShortensLargeNumbers) {
  struct {
    int64_t number;
    const char* text;
  } cases[] = {
      {-50000, "-50000"},
      {9999, "9999"},
      {10000, "10K"},
      {10050, "10.0K"},
      {99999, "99.9K"},
      {123456, "123K"},
      {1130000, "1.12M"},
      {1234567, "1.23M"},
      {12345678, "12.3M"},
      {123456789, "123M"},
      {1234567890, "12.3 × 100M"},
      {123456789012, "1234 × 100M"},
  };
  // Digits are cut, not rounded: 99999 gives 99.9K and never reaches 100K. The division is done in
  // floating point, where 1.13 lies slightly below itself, hence 1.12M for 1130000. From a
  // thousand million on the unit is 100M: 1234567890 / 100000000 = 12.3.
  for (auto& one : cases) EXPECT_EQ(FormatNumber(one.number), one.text);
  // The number counts hundredths of a percent. Unlike above it is rounded: 125 is 1.25 and becomes
  // 1.3.
  EXPECT_EQ(GetPercentString(1234), "12.3%");
  EXPECT_EQ(GetPercentString(125), "1.3%");
  EXPECT_EQ(GetPercentString(123456), "1,234.6%");
}

TEST_F(TextTest, ReadsNumbers) {
  ExpectError("str=+-1 is");
  ExpectError("str=1.5 is");
  ExpectError("str=99999999999 is");
  ExpectError("str=x is");
  // Unreadable and empty parts become 0, so the others keep their positions. An empty text gives
  // an empty list, yet a lone comma gives two zeros.
  EXPECT_EQ(SplitToIntList("1,2,,x, 5", ","), (std::vector{1, 2, 0, 0, 5}));
  EXPECT_EQ(SplitToIntList(",", ","), (std::vector{0, 0}));
  EXPECT_EQ(SplitToIntList("", ","), std::vector<int>());
  // This one leaves unreadable parts out, so positions shift.
  EXPECT_EQ(GetIntArrayInString("1,x,+3", ','), (std::vector{1, 3}));
  EXPECT_EQ(PraseInt(" -12 ", 7), -12);
  // The default stands for anything that isn't a whole number within int. 99999999999 is too large
  // and must not wrap round.
  for (auto* none : {"", " ", "x", "99999999999", "1.5", "+-1"}) EXPECT_EQ(PraseInt(none, 7), 7) << none;
  EXPECT_EQ(MathRound(2.5), 3);
  // Matches adding a half and dropping the fraction: -2.7 + 0.5 = -2.2, which gives -2.
  EXPECT_EQ(MathRound(-2.7), -2);
}

TEST_F(TextTest, EncodesForServers) {
  // Takes the middle 16 of the 32 hex digits of the MD5 sum, leaving out eight at either end.
  EXPECT_EQ(Get16Md5Str("abc"), "3cd24fb0d6963f7d");
  EXPECT_EQ(Get16Md5Str(""), "8f00b204e9800998");
  // Each UTF-8 byte is escaped with capital hex digits, so é becomes two escapes. A space is %20,
  // not a plus sign.
  EXPECT_EQ(UrlEncode("a b/?&=+#é~*'()!-_."), "a%20b%2F%3F%26%3D%2B%23%C3%A9~*'()!-_.");
}

TEST_F(TextTest, MeasuresWhatPlayersType) {
  // Characters beyond ASCII count as two: 3 * 2 + 2 = 8. Damaged bytes count as two each.
  EXPECT_EQ(GetCharactorCount("三国志ab"), 8);
  EXPECT_EQ(GetCharactorCount("ÿ"), 2);
  EXPECT_EQ(GetCharactorCount("\xff\xe4"), 4);  // damaged
  // The limit uses the same count, so 6 leaves three characters. The dots come on top of it and
  // are added only if something was cut.
  EXPECT_EQ(TruncateString("一二三四五", 6, "..."), "一二三...");
  EXPECT_EQ(TruncateString("一二三四五", 10, "..."), "一二三四五");
  EXPECT_EQ(Join("12伤", "damage+"), "damage+1damage+2damage+伤");
  for (auto* good : {"a1@mail.com", "a@b-c.d_e.f"}) EXPECT_TRUE(IsEmailAddress(good)) << good;
  for (auto* bad : {"", "a@b", "a.b@c.d", "a@b..c", "a@b.c ", "@b.c"}) EXPECT_FALSE(IsEmailAddress(bad)) << bad;
  // The place matters: a Chinese character at the end counts, one at the start doesn't.
  EXPECT_TRUE(IsChinese("ab国"));
  EXPECT_FALSE(IsChinese("国ab"));
  EXPECT_TRUE(IsNumber("") && IsNumber("012") && !IsNumber("-1"));
}

TEST_F(TextTest, TellsLengthsOfTime) {
  // Takes milliseconds and lets hours run past 24: 90061 seconds are 25:01:01. GetHourMinSecond
  // below takes seconds and drops whole days, so the same length reads 01:01:01.
  EXPECT_EQ(GetHourMinuteSecondString(90061000), "25:01:01");
  EXPECT_EQ(GetHourMinuteSecondString(-5000), "00:00:-05");
  EXPECT_EQ(GetMinuteSecondString(3725000), "62:05");
  EXPECT_EQ(GetTimeString(3725.9f), "01:02:05");
  EXPECT_EQ(GetHourMinSecond(90061), "01:01:01");
  EXPECT_EQ(GetHour(90061), "1 h");
  // Less than a minute gives an empty text, so callers need words of their own for it.
  EXPECT_EQ(GetTimePass(59999), "");
  EXPECT_EQ(GetTimePass(86400000), "1 d ago");
}

TEST_F(TextTest, ShowsDatesAsTheDevicesClockWould) {
  // One moment on each side of the clock change: Berlin is one hour ahead of UTC in the first and
  // two in the second.
  constexpr int64_t winter = 1700000000123, summer = 1720000000000;
  Clock::SetZone("Europe/Berlin");
  EXPECT_EQ(GetTimeStringByJAVALong(winter, "yyyy/MM/dd HH:mm:ss"), "2023/11/14 23:13:20");
  EXPECT_EQ(GetTimeStringByJAVALong(summer, "yyyyMMdd HH"), "20240703 11");
  EXPECT_EQ(GetTimeFormat(summer, false, false, false, true, true, true), "11:46:40");
  // Date and time are joined by a no-break space, so a comparison with a plain space fails.
  EXPECT_EQ(GetTime(summer), "2024/07/03\u00a011:46:40");
  auto at = GetDateTimeByJAVALong(winter);
  EXPECT_EQ(DateTime::At(at.Milliseconds()), at);
  EXPECT_EQ(at.DayOfYear(), 318);
  // Days of the week count from Sunday as 0; this was a Tuesday.
  EXPECT_EQ(at.DayOfWeek(), 2);
  // One millisecond before 1970 must round down to the previous second, not towards zero.
  EXPECT_EQ(DateTime::At(-1).Text(), "1969/12/31 23:59:59");

  for (auto* zone : {"Asia/Shanghai", "Asia/Kolkata", "America/St_Johns", "UTC"}) {
    Clock::SetZone(zone);
    Clock::SetUtc(winter);
    auto text = GetTimeZone();
    // Both parts carry the sign: St. John's is at -3 hours and -30 minutes, in all -210. A
    // positive minute part would give -150.
    int64_t minutes = GetTimeZoneHour(text) * 60 + GetTimeZoneMinute(text);
    EXPECT_EQ(minutes * 60000, Clock::ZoneOffsetMs(winter)) << text;
    EXPECT_EQ(GetLocalDateTimeJAVALong() - Clock::UtcMs(), minutes * 60000);
  }
  EXPECT_EQ(GetTimeZone(), "+00:00");
  for (auto* unreadable : {"", "08:00", "+", "+8:00", "-x"}) EXPECT_EQ(GetTimeZoneHour(unreadable), 0) << unreadable;
}

class Sign : public Component {
 public:
  void OnLocalize() { text = NorvikLocalization::Get("UPPER_NUM_3"); }
  std::string text;
};
COMPONENT(Sign, Component, OnLocalize);

TEST_F(TextTest, SpeaksThePlayersLanguage) {
  auto* sign = SceneObject::Create("sign")->Add<Sign>();
  // Static because the listener is not removed here and may be called after this test has ended.
  static int told = 0;
  NorvikLocalization::AtChange([] { ++told; });
  // The result doesn't tell success: it is false for a switch that did take place, and true
  // further down when Korean is already in use.
  EXPECT_FALSE(NorvikLocalization::SetLanguage("Korean"));
  EXPECT_EQ(sign->text, "3");
  EXPECT_EQ(NorvikLocalization::GetGULK("Id_General_Ok"), "확인");
  EXPECT_EQ(GetTime(1700000000000).substr(0, 7), "2023년");
  EXPECT_TRUE(NorvikLocalization::SetLanguage("Korean"));
  NorvikLocalization::SetLanguage("Thai");  // has no texts
  EXPECT_EQ(NorvikLocalization::curLanguage, "Korean");
  EXPECT_EQ(NorvikLocalization::Get("UPPER_NUM_3"), "3");
  // Neither choosing the current language again nor asking for one without texts tells the
  // listeners.
  EXPECT_EQ(told, 1);
  EXPECT_EQ(NorvikLocalization::Get("no such key"), "no such key");

  // The choice lasts, whatever the device speaks.
  NorvikLocalization::curLanguage.clear();
  NorvikLocalization::ReloadGameUpdateLanguage();
  EXPECT_EQ(NorvikLocalization::curLanguage, "Korean");
  Start("Chinese");
  EXPECT_EQ(NorvikLocalization::curLanguage, "ChineseTraditional");
  Start("French");
  EXPECT_EQ(NorvikLocalization::curLanguage, "English");
  Scene::Clear();
}

// In Korean a rank and a place are one word.
TEST_F(TextTest, TextsThatAreAlikeInOneLanguageAreTranslatedSeparately) {
  NorvikLocalization::SetLanguage("Korean");
  auto* signs = Templates::Instantiate("(signs)", nlohmann::ordered_json::parse(R"({"children": [
    {"name": "rank", "text": "Your rank"}, {"name": "place", "text": "Your place"}, {"name": "filled", "text": "Your place"},
    {"name": "unseen", "text": "Your place", "hidden": true}]})"),
                                       nullptr, false);
  auto says = [&](const char* name) -> std::string& { return signs->Child(name)->Get<Label>()->text; };
  says("filled") = NorvikLocalization::Get("Setting_qqqun");
  // The test depends on this: only if both read the same in Korean can a lookup by the shown text
  // confuse them.
  ASSERT_EQ(says("rank"), says("place"));
  // English comes again after Korean, where rank and place look alike, so a label has to remember
  // its key and not go by its present text.
  for (auto* language : {"Arabic", "English", "Korean", "English"}) {
    NorvikLocalization::SetLanguage(language);
    EXPECT_EQ(says("rank"), NorvikLocalization::Get("Your rank"));
    EXPECT_EQ(says("place"), NorvikLocalization::Get("Your place"));
    // A hidden label is translated as well, so it is right when shown later.
    EXPECT_EQ(says("unseen"), NorvikLocalization::Get("Your place"));
    EXPECT_EQ(says("filled"), NorvikLocalization::Get("Setting_qqqun"));
  }
  Scene::Clear();
}

// What a template says is found again, whatever else is said alike.
TEST_F(TextTest, ButtonsKeepTheirMeaningInAnotherLanguage) {
  for (auto* language : {"Korean", "ChineseSimplified", "Arabic"})
    for (auto* words : {"Recruit", "Activities"}) {
      NorvikLocalization::SetLanguage("English");
      auto* label = SceneObject::Create(words)->Add<Label>();
      label->text = words;
      NorvikLocalization::SetLanguage(language);
      // The text was assigned from code and not by a template, and has to be traced back to the
      // right key from its English words alone.
      EXPECT_EQ(label->text, NorvikLocalization::Get(words)) << language;
    }
  Scene::Clear();
}

TEST_F(TextTest, ReadsLanguageFiles) {
  auto texts =
      ReadKeyTexts("\xEF\xBB\xBF\tgreeting = Hello\\nWorld\r\n// old = x\n= y\nempty =\nno equals\nsum = 1 = 1 \nsum2=a\nsum2=b");
  // Byte order mark, line ends and outer spaces are dropped. The first "=" separates, so "1 = 1"
  // stays whole. Lines without a key, a value or an equals sign are skipped, and the later of two
  // equal keys wins.
  EXPECT_EQ(texts, (KeyTexts{{"greeting", "Hello\nWorld"}, {"sum", "1 = 1"}, {"sum2", "b"}}));
}

TEST_F(TextTest, KeepsPlayersApart) {
  namespace Entries = PlayerPreferEntries;
  // Server 1 with role 23 and server 12 with role 3 both run together to "123". Their entries must
  // still be apart, while the old key ending in 123 is read for the first player.
  Session::serverID = 1;
  Session::roleKey = 23;
  Entries::setMineralHelp();
  Entries::setScanWave(5, true);
  Entries::SavePlayedArtifactSlotEffect({7, -8});
  Preferences::SetInt("NotFullStarTipsShown123", 1);  // of an earlier client
  EXPECT_TRUE(Entries::hasScanWave(5) && !Entries::hasScanWave(6) && Entries::getNotFullStarTipsShown());
  EXPECT_EQ(Entries::LoadPlayedArtifactSlotEffect(), (std::vector<int64_t>{7, -8}));
  Session::serverID = 12;
  Session::roleKey = 3;
  EXPECT_EQ(Entries::getMineralHelp(), 0);
  EXPECT_TRUE(Entries::LoadPlayedArtifactSlotEffect().empty());
  Entries::SetInt("FisrtLimitActivityNew", 2);
  EXPECT_FALSE(Entries::getFisrtLimitActivityNew());
  Entries::SetApplyFriendTextID(9, 5);
  EXPECT_EQ(Entries::GetApplyFriendTextID(9), 5);
  Entries::DeleteApplyFriendTextID(9);
  EXPECT_EQ(Entries::GetApplyFriendTextID(9), 0);
  Session::Leave();
  // The server is put back by hand so that later tests don't use this one's entries.
  Session::serverID = 0;
}

TEST(Quality, LooksLikeTheLowestWhenOutOfRange) {
  struct {
    std::string is, wanted;
  } cases[] = {
      {GetItemQualityColor(95), "[FF47FF]"},
      {GetItemQualityColor(7), "[EAE3C2]"},
      {GetItemQualityColor(-1), "[EAE3C2]"},
      {GetHeroQualityColor(45000), "[FF3768]"},
      {GetHeroQualityColor(45001), "[EAE3C2]"},
      {GetHeroQualityColor(95), "[FF47FF]"},
      {GetQualityBgName(95, true), "BG_kuang_95"},
      {GetQualityBgName(3, true), "BG_kuang_5_001"},
      {GetQualityBgName(8, false), "BG_kuang_8"},
      {GetQualityBgName(117, false), "kuang_empty"},
      {GetQualityBgName(126, false), "icon_yunhun02_bg06"},
      {GetQualityBgName(141, false), "kuang_empty"},
      {GetFragmentQualityBgName(0, false), "BG_kuang_piece_1"},
      {GetBeastMarkName(1), "bg_GodBeast_2"},
      {GetBeastOrderSpriteName(9), "headgrade_09"},
      {GetBeastOrderSpriteName(10), "headgrade_10"},
  };
  // Hero 45000 still has a color of its own, while 45001 falls back to [EAE3C2]. Order names are
  // padded to two digits: 9 gives headgrade_09.
  for (auto& one : cases) EXPECT_EQ(one.is, one.wanted);
}
}  // namespace
