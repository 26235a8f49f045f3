// Anything may come over the line: each request is sent numbers, keys and texts that no client sends. ABSURD=7 sends others.
#include <gtest/gtest.h>

#include <ctime>

#include "hero/hero_records.h"
#include "player/role_records.h"
#include "servers/accounts.h"
#include "servers/hero/heroes.h"
#include "servers/player/bag.h"
#include "servers/realm.h"
#include "servers/social/mail.h"
#include "staticdata/battle/heroes.h"
#include "staticdata/gear/items.h"
#include "tests/chosen.h"
#include "tests/servers/post.h"

namespace {
struct AbsurdRequests : testing::Test {
  std::string fault;  // of the last request
  Realm realm = (Table::LoadAll("sample/tables"), Realm("sample", "", 1));
  Player &player = realm.AddPlayer(), &neighbour = realm.AddPlayer();
  const std::string secret = "between these walls";  // stands in the neighbour's mail, and in what opens his session
  int64_t now = 1'700'000'000'000;
  int16_t serial = 0;
  std::mt19937 random{static_cast<uint32_t>(Chosen("ABSURD", 1))};

  void SetUp() override {
    Log::OfThisThread([this](Severity, std::string_view line) { fault = line; });
    realm.clock = [this] { return now; };
    int account = 0;
    auto enrich = [&] {
      Me().Get<Admission>() = {.account = ++account, .server = 3, .cookie = "here" + std::to_string(account)};
      Me().Get<RoleInfoBean>().lv = 60;
      Me().Get<RoleInfoBean>().vipLv = 10;
      Give({ItemKinds::Silver, 0, 100'000'000});
      Give({ItemKinds::Diamond, 0, 1'000'000});
      for (auto* row : ItemTemplateVODataCenter::Rows()) Give({ItemKinds::NormalItem, row->itmeID, 1000});
      for (auto* row : HeroFragmentTemplateVODataCenter::Rows()) Give({ItemKinds::HeroDebris, row->heroID, 1000});
    };
    for (auto* one : {&player, &neighbour}) realm.Run("wealth", one, enrich);
    realm.Run("secrets", &neighbour, [this] {
      SendMail(Me(), {.title = secret, .content = secret});
      Me().Get<Admission>().cookie = secret;
    });
    Send(13002, "");
  }
  void TearDown() override { Log::OfThisThread({}); }

  void Send(int id, const std::string& body) {
    serial = static_cast<int16_t>((serial + 1) % 10'000);
    fault.clear();
    now += 1000;
    auto reply = realm.Answer(player, Post(player.id, serial, id, body));
    EXPECT_EQ(reply.body.find(secret), reply.body.npos) << "what is the neighbour's is told to others";
  }
  // Seconds of work, which don't pass while others keep the machine busy.
  static double Worked() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) / 1e9;
  }
  // How many bytes the handler reads when all lists and texts are empty.
  size_t LengthOf(int id) {
    auto isTooShort = [&](size_t length) {
      Send(id, std::string(length, '\0'));
      return fault.ends_with("the message ends early");
    };
    size_t least = 0, most = 64;
    while (least < most)
      if (size_t middle = (least + most) / 2; isTooShort(middle))
        least = middle + 1;
      else
        most = middle;
    isTooShort(least);
    return fault.empty() ? least - 2 : least;  // the last two end it
  }
  int64_t Wealth(Player& of) {
    int64_t sum = 0;
    realm.Run("count", &of, [&] {
      auto& purse = Me().Get<RoleResBean>();
      sum = purse.gold / 100 + purse.diamond;
      for (auto& item : Me().Get<OwnedItems>().items) sum += item.count;
      sum += std::ssize(Me().Get<OwnedHeroes>().heroes) * 100 + std::ssize(Me().Get<OwnedItems>().equips) * 100;
    });
    return sum;
  }
};

TEST_F(AbsurdRequests, AreAnsweredAtOnceAndBringNothing) {
  constexpr int32_t least = std::numeric_limits<int32_t>::min(), most = std::numeric_limits<int32_t>::max();
  // Two of them are small once they are multiplied; the last ones are ids and keys that there are.
  constexpr int32_t numbers[] = {
      0,       1,  -1, 2,     3,     5,     7,   10,   least,    least + 1, most, most - 1, 429'496'730, 1'431'655'766,
      100'000, 12, 3,  10010, 50001, 10101, 101, 4711, 1'120'001};
  int64_t before = Wealth(player), others = Wealth(neighbour);
  for (int id : Requests()) {
    SCOPED_TRACE(id);
    size_t length = LengthOf(id);
    auto begun = Worked();
    const int each = length == 0 ? 1 : 12;  // another choice for each request
    for (int i = 0; i < each; ++i) {
      BytesWriter body;
      auto any = [&] { return numbers[random() % std::size(numbers)]; };
      // All the same, or each another; at times with something behind that a list or a text may hold.
      int32_t same = any();
      size_t more = i % 3 == 2 ? random() % 12 * 4 : 0;
      while (body.Bytes().size() < length + more) body.writeInt(i % 2 == 0 ? same : any());
      Send(id, body.Bytes().substr(0, length + more) + std::string(2, '\0'));
    }
    constexpr double patience = 20;
    EXPECT_LT(Worked() - begun, patience);
    int64_t after = Wealth(player);
    EXPECT_LT(after, before + 1'000'000);
    before = after;
  }
  EXPECT_GE(Wealth(neighbour), others) << "he lives next door and did nothing";
}
}  // namespace
