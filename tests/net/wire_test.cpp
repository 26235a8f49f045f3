/*
 * Tests the byte format of messages: MsgReader and BytesWriter turn records into bytes and back,
 * and DataHelper compresses and scrambles whole bodies. Where the layout matters, the expected
 * bytes come from outside the code under test, because reading back what the same code wrote would
 * also succeed with a mistake that both sides share. Damaged input has to end in BadData, in an
 * empty result or in a defined substitute.
 */
#include "net/wire.h"

#include <gtest/gtest.h>

#include "battle/war_messages.h"
#include "net/data_helper.h"

using namespace std::string_literals;

namespace {
enum class Kind : uint8_t { Small = 1, Large = 2 };
struct Bean {
  int64_t uid = 0;
  std::string name;
  Extension extension;
};
// Travels in the order of its members, numbers with the highest byte first. The Local has no bytes
// in wire: the uid 9 of last follows directly on the bean's extension.
struct Message {
  int32_t feedback = 0;
  Kind kind = Kind::Small;
  int16_t level = 0;
  std::vector<int32_t> ids;
  std::vector<Ptr<Bean>> beans;
  Local<int> seen;
  Bean last;
  Extension extension;
};

// Written down by hand.
const std::string wire =
    "\0\0\x03\xE8"
    "\x02"
    "\xFF\xFE"
    "\0\0\0\x02"
    "\0\0\0\x07"
    "\xFF\xFF\xFF\xFF"
    "\0\0\0\x01"
    "\0\0\0\x01\0\0\0\0"
    "\0\0\0\x02"
    "\xC3\xA9"
    "\0\x03"
    "\x01\x02\x03"
    "\0\0\0\0\0\0\0\x09"
    "\0\0\0\0"
    "\0\0"
    "\0\0"s;

TEST(Wire, RecordsTravelAsTheirMembersStand) {
  MsgReader reader(wire);
  auto message = reader.Read<Message>();
  EXPECT_EQ(reader.Left(), 0u);
  EXPECT_EQ(message.feedback, 1000);
  EXPECT_EQ(message.kind, Kind::Large);
  EXPECT_EQ(message.level, -2);
  EXPECT_EQ(message.ids, (std::vector<int32_t>{7, -1}));
  // Only the upper four bytes hold a 1, so an exchange of the halves would show.
  EXPECT_EQ(message.beans.at(0)->uid, 1ll << 32);
  EXPECT_EQ(message.beans.at(0)->name, "é");
  EXPECT_EQ(message.beans.at(0)->extension.optionalData, "\1\2\3");
  EXPECT_EQ(message.last.uid, 9);

  BytesWriter writer;
  writer.writeLong(5);
  writer.ClearStream();
  writer.Write(message);
  EXPECT_EQ(writer.Bytes(), wire);

  message.beans[0]->extension.optionalData.pop_back();  // disagrees with its size, so neither travels
  writer.ClearStream();
  writer.Write(*message.beans[0]);
  EXPECT_EQ(writer.Bytes(),
            "\0\0\0\x01\0\0\0\0"
            "\0\0\0\x02"
            "\xC3\xA9"
            "\0\0"s);
}

// Wherever a message is cut it is refused, but for the bytes of its own extension, of which fewer may come.
TEST(Wire, DamagedMessagesEndInAnError) {
  // Even the piece that lacks only the last byte has to throw, as an empty extension still needs
  // both bytes of its size.
  for (size_t length = 0; length < wire.size(); ++length) {
    MsgReader reader(std::string_view(wire).substr(0, length));
    EXPECT_THROW(reader.Read<Message>(), BadData) << length;
  }
  // Announces 2,147,483,647 elements with four bytes behind them. A text, unlike a list, may not
  // have a length below 0 either.
  EXPECT_THROW(MsgReader("\x7F\xFF\xFF\xFF\0\0\0\0"s).Read<std::vector<int64_t>>(), BadData);
  EXPECT_THROW(MsgReader("\xFF\xFF\xFF\xFF"s).readUTF(), BadData);

  // Below 0 a count stands for an empty list.
  auto empty = "\xFF\xFF\xFF\xFF\0\x07"s;
  MsgReader none(empty);
  EXPECT_TRUE(none.Read<std::vector<int64_t>>().empty());
  // The negative count used up its own four bytes and nothing behind them.
  EXPECT_EQ(none.readShort(), 7);

  // The size says 3 and two bytes follow: those two are kept. A size of -1 stays as it came.
  auto cut = "\0\x03\x01\x02"s, negative = "\xFF\xFF"s;
  EXPECT_EQ(MsgReader(cut).Read<Extension>().optionalData, "\1\2");
  EXPECT_EQ(MsgReader(negative).Read<Extension>().optionalSize, -1);
}

TEST(Wire, TextThatIsNoUtf8IsReplaced) {
  // Each bad byte gets a replacement character of its own: two for the overlong C0 80 and for the
  // cut E6 B1, three for the surrogate ED A0 80. The literal is split behind \xFF because the b
  // would count as another hex digit.
  std::pair<std::string, std::string> cases[] = {{"plain", "plain"},
                                                 {"汉字😀", "汉字😀"},
                                                 {"a\xFF"
                                                  "b",
                                                  "a\xEF\xBF\xBD"
                                                  "b"},
                                                 {"\xC0\x80", "\xEF\xBF\xBD\xEF\xBF\xBD"},
                                                 {"x\xE6\xB1", "x\xEF\xBF\xBD\xEF\xBF\xBD"},
                                                 {"\xED\xA0\x80", "\xEF\xBF\xBD\xEF\xBF\xBD\xEF\xBF\xBD"}};
  for (auto& [bytes, text] : cases) EXPECT_EQ(Wire::Utf8(bytes), text);
}

std::string FromHex(std::string hex) {
  std::erase(hex, ' ');
  std::string bytes;
  // Takes two digits at a time, so their number must be even; the spaces in the callers are for
  // the eye only.
  for (size_t i = 0; i < hex.size(); i += 2) bytes += static_cast<char>(std::stoi(hex.substr(i, 2), nullptr, 16));
  return bytes;
}

// The client and the sample servers share these records, so only bytes that were written down by hand show a member that stands
// in a wrong place.
TEST(Wire, CampaignAnswersAreReadAsTheServersWriteThem) {
  // The value passed in only gives the type. No byte may be left over, which would show a missing
  // member.
  auto read = [](auto to, const char* hex) {
    auto bytes = FromHex(hex);
    MsgReader reader(bytes);
    reader.Read(to);
    EXPECT_EQ(reader.Left(), 0u);
    return to;
  };
  auto expect = [](const RewardData& reward, int kind) {
    EXPECT_EQ(std::tuple(reward.rewardKind, reward.rewardId, reward.rewardCount, reward.quality, reward.param),
              std::tuple(kind, 6, 500, 4, "k"));
  };
  // 0x2775 is 10101 and 0x1F4 is 500. The three extensions at the end belong to the reward, the
  // list entry and the message, from the inside out.
  auto end = read(GC_War_End_Msg(),
                  "000003E8 00000001 00000000 00002775 00000003 00000002"
                  "00000001 00000001 00000005 00000006 000001F4 00000004 00000001 6B 0000 0000 0000");
  EXPECT_EQ(std::tuple(end.feedback, end.win, end.isFast, end.waveId, end.num, end.star), std::tuple(1000, 1, 0, 10101, 3, 2));
  expect(end.RewardsList.at(0).rewardDataList.at(0), 5);

  // Members that stand side by side get different values, so that an exchange of two would show;
  // in the wave these are 10101, 4, 5, 3, 1 and 11.
  auto level = read(GC_War_Info_Msg(),
                    "000003E8 00000065 00002777 00000007"
                    "00000001 0000000000000009 00000002 0000"
                    "00000001 000000000000000A 00000003 0000"
                    "00000001 00000003 00000002 0000"
                    "00000001 00002775 00000004 00000005 00000003 00000001 000000000000000B 0000"
                    "00000001 00002776 00000003 416E6E 00000002 5859 0000 0000");
  EXPECT_EQ(std::tuple(level.LevelId, level.maxWaveId, level.fightNum), std::tuple(101, 10103, 7));
  auto &post = level.HeroXYInfoList.at(0), &elite = level.eliteHeroXYInfoList.at(0);
  EXPECT_EQ(std::tuple(post.key, post.coordId, elite.key, elite.coordId), std::tuple(9, 2, 10, 3));
  EXPECT_EQ(level.GiftInfoList.at(0).giftId, 3);
  EXPECT_EQ(level.GiftInfoList.at(0).state, EmAwardState::ALREADY_GET);
  auto& wave = level.WaveInfoList.at(0);
  EXPECT_EQ(std::tuple(wave.waveId, wave.num, wave.resetTimes, wave.star, wave.isPvp, wave.stationedHeroKey),
            std::tuple(10101, 4, 5, 3, 1, 11));
  auto& first = level.warFirstKillInfoList.at(0);
  EXPECT_EQ(std::tuple(first.waveId, first.roleName, first.clubFlag), std::tuple(10102, "Ann", "XY"));

  // The times have their only set bits in the upper half, so reading them as four bytes would
  // show.
  auto idle = read(GC_On_Hook_Info_Msg(),
                   "000003E8 0000000100000000 0000000200000000 00002775"
                   "00000001 00000001 00000006 000001F4 00000004 00000001 6B 0000"
                   "00000001 00000005 00000006 000001F4 00000004 00000001 6B 0000 0000");
  EXPECT_EQ(std::tuple(idle.beginTime, idle.switchTime, idle.waveId), std::tuple(1ll << 32, 2ll << 32, 10101));
  expect(idle.res.at(0), 1);
  expect(idle.items.at(0), 5);
}

// The expected bytes were made by another program.
TEST(DataHelper, ScramblesAsTheServersDo) {
  const auto body = "The quick brown fox\x00\xFF\x80 jumps"s;
  std::string key;
  // The factor is odd, so all 64 bytes differ.
  for (int i = 0; i < 64; ++i) key += static_cast<char>(i * 37 + 11);
  // Multiplying by d undoes multiplying by e modulo pq: 30023 * 86538 = 16001 * 162373 + 1.
  constexpr int32_t e = 30023, d = 86538, pq = 162373;
  // The result begins with a byte for the serial, with 0x80 set for keys that were handed out: 63
  // is 3F and becomes BF. In the cases with a pq the 28 bytes of the body grow to 42; in the last
  // case they stand there unchanged.
  struct {
    int serial, xorKey;
    bool handedOut;
    ScramblerKeys keys;
    const char* scrambled;
  } cases[] = {
      {5,
       -1000,
       false,
       {0xE0, pq, e, d, ""},
       "059c9035a65750a86838bd794baf61349e75529f6f39d275469e9145b77a36c6683bc08645bc6c53c67137"},
      {200,
       77,
       true,
       {0xF0, 65537, 10007, 24068, key},
       "c8f15c7c65000cbe8a981b2c2aa3923c1241cd80d868da377744db0ed0b099532ae861e9f4cc669066281d"},
      {63,
       -1000,
       true,
       {0xF7, pq, e, d, key},
       "bf184488c5c20f310071f481f974e6c6022d4e5ac8b4152d24cda5062fea5cac7bd77f14d2047a4b7dfe62"},
      {0, 0, true, {0x12, 0, 0, 0, key}, "805f58305aeeb1806d58781fd0a89b7f163defddca10941934f6c5bd81"},
      {72, 5, false, {0x00, 0, 0, 0, ""}, "4854686520717569636b2062726f776e20666f7800ff80206a756d7073"},
  };
  for (auto& one : cases) {
    DataHelper helper(one.handedOut ? ScramblerKeys() : one.keys, one.xorKey);
    if (one.handedOut) { EXPECT_TRUE(helper.Init(one.keys)); }
    EXPECT_EQ(helper.Encode(body, one.serial), FromHex(one.scrambled)) << one.serial;
    EXPECT_EQ(helper.Decode(FromHex(one.scrambled)), body) << one.serial;
  }
}

TEST(DataHelper, AnyMessageBodySurvivesEncodingInBothDirections) {
  DataHelper client, server;
  std::string large;
  for (int i = 0; i < 300'001; ++i) large += static_cast<char>(i ^ i >> 7);
  auto travels = [&](const std::string& body) {
    // 9999 doesn't fit into the single byte that precedes the body.
    for (int serial : {0, 72, 9999}) {
      EXPECT_EQ(server.Decode(client.Encode(body, serial)), body);
      EXPECT_EQ(client.Decode(server.Encode(body, serial)), body);
    }
  };
  for (auto& body : {""s, "a"s, "ab"s, large}) travels(body);

  auto before = client.Encode("said before the keys came", 3);
  ScramblerKeys keys{0xF5, 65537, 10007, 24068, std::string(64, 'k')};
  EXPECT_TRUE(client.Init(keys));
  EXPECT_TRUE(server.Init(keys));
  for (auto& body : {""s, "a"s, "ab"s, large}) travels(body);
  // The built-in keys stay usable beside the new ones, and the first byte tells which of them a
  // body needs.
  EXPECT_EQ(server.Decode(before), "said before the keys came");

  // Keys that could not be undone change nothing.
  for (auto& bad : {ScramblerKeys{0x80, 1000, 1, 1, ""}, ScramblerKeys{0x80, 65537, 10007, 5, ""},
                    ScramblerKeys{0x13, 0, 0, 0, std::string(24, 'k')}})
    EXPECT_FALSE(client.Init(bad));
  // The client still has the keys that it shares with the server. In the second refused set 10007
  // * 5 leaves 50035 modulo 65537, where 10007 * 24068 leaves 1.
  travels(large);
}

// The copy in the raw block is longer than its distance, so it reads bytes that it has just
// written itself: that stretches abc to 10 bytes.
TEST(DataHelper, Compresses) {
  // A raw block by hand: 10 bytes; the literal "abc"; a copy of 7 bytes from 3 back.
  EXPECT_EQ(DataHelper::uncompress("\x0A\x08"
                                   "abc"
                                   "\x0D\x03"s),
            "abcabcabca");
  std::string large(1'000'000, 'x');
  EXPECT_EQ(DataHelper::uncompress(DataHelper::compress(large)), large);
  // Nothing at all, a literal that ends a byte early, and a length of 4,294,967,295 with nothing
  // behind it.
  for (auto& damaged : {""s,
                        "\x0A\x08"
                        "ab"s,
                        "\xFF\xFF\xFF\xFF\x0F"s})
    EXPECT_FALSE(DataHelper::uncompress(damaged));
}
}  // namespace
