/*
 * Starts servers for each test, talks to them over HTTP as a client would and compares what comes
 * back, often byte by byte. Guest, Register or Login fetch an account from the login centre; a
 * Talk takes that answer, enters the game server and keeps the cookie, the player's id and the
 * running serial for the messages that follow. Servers::As is the way past the messages: it runs
 * code as a given player, to prepare his records or to read them. Tests that restart the servers
 * give both runs the same data folder and go on with the same Talk or account. Time is set by
 * SetTime where a result depends on it.
 */
#include "servers/servers.h"
#include "servers/promises.h"

#include <gtest/gtest.h>
#include <httplib.h>
#include <sys/time.h>
#include <sys/wait.h>

#include <filesystem>
#include <future>
#include <random>

#include "battle/duel/duel_records.h"
#include "commerce/payment/charge_messages.h"
#include "core/keys.h"
#include "core/text.h"
#include "engine/assets/assets.h"
#include "engine/files.h"
#include "guidance/guide_records.h"
#include "net/data_helper.h"
#include "net/system_module.h"
#include "player/role_records.h"
#include "pve/daily/daily_instance_data_center.h"
#include "pvp/arenanew/season_arena.h"
#include "servers/accounts.h"
#include "servers/commerce/payments.h"
#include "servers/hero/heroes.h"
#include "servers/player/bag.h"
#include "servers/pvp/ladder.h"
#include "servers/replies.h"
#include "social/mail/mail_data_center.h"
#include "staticdata/table.h"
#include "tests/errors.h"

namespace {
using namespace std::string_literals;

// They know the game's tables, whatever was tested before.
struct SampleServers : testing::Test {
  // Some tests below replace a single table by LoadCsv, so the sample ones are loaded before each
  // test and not just once.
  void SetUp() override { Table::LoadAll("sample/tables"); }
};

// A lost connection becomes the text "no answer", so that callers can compare strings without
// looking for a missing reply. The status isn't told, only the body.
std::string Get(const Servers& servers, Host host, const std::string& address) {
  auto reply = httplib::Client(servers.AddressOf(host)).Get(address);
  return reply ? reply->body : "no answer";
}
// A request to the login centre as the client signs it.
std::string Ask(const Servers& servers, const std::string& page, std::vector<std::pair<std::string, std::string>> fields,
                const std::string& signedText) {
  // The page's values are joined without separators, then come the game code, which is 4 in the
  // address as well, and the key. The signature is made of the plain values; they are encoded for
  // the address only afterwards. Signing another text than the fields say is how a test sends a
  // bad signature.
  auto signature = MUtils::Get16Md5Str(signedText + "4" + Keys::Text("signingKey"));
  for (auto& digit : signature) digit = static_cast<char>(std::toupper(digit));
  auto address = "//" + page + "?gameCode=4&safeMd5=" + signature;
  for (auto& [name, value] : fields) address += "&" + name + "=" + MUtils::UrlEncode(value);
  return Get(servers, Host::Login, address);
}
std::string Register(const Servers& servers, const std::string& name, const std::string& password) {
  return Ask(servers, "registered.py",
             {{"userName", name}, {"passWord", password}, {"confirmPassWord", password}, {"bindEmail", name + "@a.org"}},
             name + password + password);
}
// A good answer begins with "0&", the account's id and a code, and may go on with his roles. A
// refusal is a bare number such as "11", which a Talk can't be made from.
std::string Login(const Servers& servers, const std::string& name, const std::string& password) {
  return Ask(servers, "login.py", {{"userName", name}, {"passWord", password}}, name + password);
}
// The same device gets the same guest again, until that guest is bound to a registered account;
// then it gets a new one.
std::string Guest(const Servers& servers, const std::string& device) {
  return Ask(servers, "newQuickerData.py", {{"IDFA", device}}, device);
}

// Plays on a game server as the client does, with messages written by hand.
struct Talk {
  // `account` is what the login centre said.
  Talk(const Servers& servers, const std::string& account, int server = 3) : address(servers.AddressOf(Host::Game)) {
    // "0&10001&code" gives the id 10001 and the code. at() throws when the login centre has
    // refused and sent just a number, so a test stops here and not at some later message.
    auto fields = MUtils::Split(account, "&");
    id = fields.at(1);
    code = fields.at(2);
    auto reply = httplib::Client(address).Get(Str("/checkLogin?uid=", id, "&usercode=", code, "&serverId=", server));
    said = reply->body;
    // Empty fields count: in "0&&&1&4711&0&0" the fifth field is 4711. A refusal such as "20001"
    // has a single field and leaves player at 0, while said keeps the text for the test.
    if (auto fields = MUtils::Split(said, "&"); fields.size() > 4) player = MUtils::PraseInt(fields[4], 0);
    // Only the name and value before the first semicolon go back to the server; the attributes
    // behind it are for the client.
    cookie = reply->get_header_value("Set-Cookie");
    cookie = cookie.substr(0, cookie.find(';'));
  }
  // Gives the body of a good reply, the status as text for others, such as "503", and "no answer"
  // if the connection broke. Tests tell the three apart by comparing strings.
  std::string Post(const std::string& bytes) {
    auto reply = httplib::Client(address).Post("/hr?uid=" + id, {{"Cookie", cookie}}, bytes, "application/x-www-form-urlencoded");
    return !reply ? "no answer" : reply->status == 200 ? reply->body : std::to_string(reply->status);
  }
  // Each call takes a new serial. To repeat a request, keep the bytes and post them again; writing
  // the same message anew makes another request, which is carried out as well.
  std::string Written(int id, const std::string& body) {
    BytesWriter post;
    post.writeShort(++serial);
    post.writeInt(player);
    // The length covers its own four bytes, the id's two and the two zeros that end the message:
    // an empty body gives 8.
    post.writeInt(static_cast<int32_t>(body.size()) + 8);
    post.writeShort(static_cast<int16_t>(id));
    // Behind the message stands a second one, 13000, in the shape of a list with one entry: 10
    // bytes follow its length, namely two for the id, four for the count 1, two for the serial and
    // two to end it. The literals need their s, as they would end at the first zero without it.
    post.writeBytes(body + "\0\0"s + "\0\x0a\x32\xc8\0\0\0\x01"s);
    post.writeShort(serial);
    post.writeShort(0);
    return post.Bytes();
  }
  // The messages that answer a request of this id and body, by their own ids.
  std::map<int, std::string> Send(int id, const std::string& body) {
    // The reply has to begin with the serial of the request just written. This also catches a text
    // such as "no answer" or "503", whose first two bytes are read as a wrong serial.
    auto reply = Post(Written(id, body));
    MsgReader reader(reply);
    EXPECT_EQ(reader.readShort(), serial);
    std::map<int, std::string> messages;
    for (int left = reader.readByte(); left > 0; --left) {
      int length = reader.readInt();
      int which = reader.readShort();
      // The length includes the six bytes that have been read by now. If an id comes twice in a
      // reply, the later message replaces the earlier one.
      messages[which] = reader.readBytes(length - 6);
    }
    return messages;
  }
  void TakeNews() { Send(13401, ""); }  // what a new player is told with his first answer
  std::string address, id, code, said, cookie;
  int32_t player = 0;
  int16_t serial = 0;
};

template <class M>
M As(const std::string& bytes) {
  return MsgReader(bytes).Read<M>();
}

TEST_F(SampleServers, TellsTheTime) {
  // The zone is three and a half hours behind Greenwich, so it is 18:43:20 there. Until five in
  // the morning 10:16:40 hours remain, which are 37,000,000 milliseconds, or 02 34 93 40 in the
  // expected bytes.
  Servers servers({.plain = true, .zoneMinutes = -210});
  servers.SetTime(1'700'000'000'000);  // 22:13:20 in Greenwich
  Talk talk(servers, Guest(servers, "phone"));
  EXPECT_EQ(talk.said, "0&&&1&4711&0&0");
  talk.TakeNews();

  // The request for the time with serial 9, while 5 isn't confirmed either: as it is sent first, and again.
  auto ask = "\0\x09\0\0\x12\x67\0\0\0\x08\x34\x59\0\0"s;
  // The confirmation lists two serials, 5 and 9, so its length is 2 + 4 + 2 * 2 + 2 = 12. In the
  // repeated request four bytes stand at the end in place of two, which makes 14.
  auto first = ask + "\0\x0c\x32\xc8\0\0\0\x02\0\x05\0\x09\0\0"s;
  auto again = ask + "\0\x0e\x32\xc8\0\0\0\x02\0\x05\0\x09\0\x02\0\x02"s;
  auto answer =
      "\0\x09\x02"                                            // two messages for serial 9:
      "\0\0\0\x26\x34\x5a\0\0\x03\xe8"                        // the time,
      "\0\0\x01\x8b\xcf\xe5\x68\0"                            //
      "\0\0\0\0\x02\x34\x93\x40"                              // 10:16:40 hours to the refresh,
      "\0\0\0\x06-03:30\0\0"                                  // in the server's zone;
      "\0\0\0\x12\x32\xc9\0\0\x03\xe8\0\0\0\x01\0\x09\0\0"s;  // and that serial 9 has come
  EXPECT_EQ(talk.Post(first), answer);
  // A minute later a newly made answer would hold another time. Getting the same bytes shows that
  // the answer was kept by its serial and not made again, even though the two requests differ at
  // their ends.
  servers.SetTime(1'700'000'060'000);
  EXPECT_EQ(talk.Post(again), answer) << "what is done isn't done again";
  EXPECT_EQ(talk.Post(first), answer) << "also when a copy was long on its way";
}

TEST_F(SampleServers, KeepsWhatAPlayerOwns) {
  ExpectError("test: a handler fails");
  // The folder is emptied first, since what an earlier run left there would make the player an old
  // one.
  auto folder = testing::TempDir() + "servers";
  std::filesystem::remove_all(folder);
  std::string account;
  for (bool restarted : {false, true}) {
    // These servers end with each pass of the loop. The second pass opens the same folder and
    // enters with the account of the first, so whatever it sees has come from the files.
    Servers servers({.data = folder, .plain = true});
    if (!restarted) account = Guest(servers, "phone");
    Talk talk(servers, account);
    auto login = talk.Send(13002, "");
    auto role = As<GC_Loading_Role_Msg>(login[13003]);
    EXPECT_EQ(role.feedback, 1000);
    EXPECT_EQ(role.roleInfoBean.roleKey, 4711);
    EXPECT_EQ(role.roleResBean.diamond, restarted ? 970 : 1000);
    EXPECT_EQ(login.contains(13019), !restarted) << "the first time only";
    for (int id : {13402, 12201, 12202, 13008}) EXPECT_TRUE(login.contains(id)) << id;
    if (restarted) break;

    // From 1000 diamonds 30 are paid and 970 stay. 971 is one more than he has, so that payment is
    // refused and takes nothing.
    EXPECT_TRUE(servers.As(4711, [] {
      EXPECT_TRUE(Pay({ItemKinds::Diamond, 0, 30}));
      EXPECT_FALSE(Pay({ItemKinds::Diamond, 0, 971}));
    }));
    // As tells by false that the work was broken off. The 100 paid before the exception must come
    // back, or the next check would find 870 instead of 970.
    EXPECT_FALSE(servers.As(4711, [] {
      Pay({ItemKinds::Diamond, 0, 100});
      throw BadData("a handler fails");
    }));
    EXPECT_EQ(As<GC_Update_RoleRes_Msg>(talk.Send(13401, "")[13005]).roleResBean.diamond, 970) << "told with the next reply";
    // A change is told once: the next reply without a new change has no 13005.
    EXPECT_FALSE(talk.Send(13401, "").contains(13005));
  }
}

// The servers end after they have done what was asked and before the client hears of it; or they can't write it down.
TEST_F(SampleServers, ARepeatedRequestIsCarriedOutOnceAndOnlyStoredOnesAreConfirmed) {
  auto folder = testing::TempDir() + "line";
  std::filesystem::remove_all(folder);
  auto servers = std::make_unique<Servers>(Servers::Options{.data = folder, .plain = true, .log = [](auto, auto) {}});
  Talk talk(*servers, Guest(*servers, "phone"));
  talk.Send(13002, "");
  auto restart = [&] {
    // The old servers must be gone before new ones open the same folder, hence the reset first.
    // The new ones have another address, while the cookie and the serial in the Talk stay valid.
    servers.reset();
    servers = std::make_unique<Servers>(Servers::Options{.data = folder, .plain = true, .log = [](auto, auto) {}});
    talk.address = servers->AddressOf(Host::Game);
  };
  auto diamonds = [&] {
    int64_t owned = 0;
    servers->As(4711, [&] { owned = Me().Get<RoleResBean>().diamond; });
    return owned;
  };
  // Written raises the serial, so first and second are two purchases, and posting first again is a
  // repetition of one.
  auto recruit = [&] { return talk.Written(12803, "\0\0\0\x02\0\0\0\0\0\0\0\0\0\0\0\x01"s); };
  auto first = recruit();
  constexpr int64_t owned = 1000, price = 280;
  auto answer = talk.Post(first);
  EXPECT_EQ(diamonds(), owned - price);
  restart();
  // The answer must outlast the restart together with the payment. If only the payment had been
  // stored, the repeated request would cost another 280 and leave 440 instead of 720.
  EXPECT_EQ(talk.Post(first), answer);
  EXPECT_EQ(diamonds(), owned - price);

  // The disk is full: a folder stands where the player's file should be written.
  auto inTheWay = folder + "/players/4711.json.next.new";
  std::filesystem::create_directories(inTheWay);
  auto second = recruit();
  // What can't be stored is neither confirmed nor kept: the client gets an error and the diamonds
  // stay at 720. The client may then send the same bytes again.
  EXPECT_EQ(talk.Post(second), "503");
  EXPECT_EQ(diamonds(), owned - price);
  std::filesystem::remove(inTheWay);
  // The very same request is now carried out, so the failed attempt mustn't have marked its serial
  // as done.
  EXPECT_NE(talk.Post(second), "503");
  restart();
  EXPECT_EQ(diamonds(), owned - 2 * price);
  for (auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
    if (!entry.is_regular_file()) continue;
    // Only the owner may read and write the files, whichever of them the servers have made.
    EXPECT_EQ(entry.status().permissions() & std::filesystem::perms::all, std::filesystem::perms(0600)) << entry.path();
  }
}

// They are killed again and again while a player buys, and while his client asks for what he has paid for with money. He asks
// until he is answered, pays once for each thing, gets each order once, and whatever he has been told still holds. KILLS=1000
// does it so often.
TEST_F(SampleServers, GoOnAfterTheyWereKilledAtAnyMoment) {
  auto folder = testing::TempDir() + "killed";
  std::filesystem::remove_all(folder);
  Servers::Options options{.data = folder, .plain = true, .log = [](auto, auto) {}};
  // One purchase takes 2000 gold and brings 10 of item 50004. The sums at the end rest on these
  // numbers, so they must agree with the sample tables.
  constexpr int32_t shop = 3, scrolls = 305, price = 2000, item = 50004, each = 10;
  auto owned = [&](Servers& servers) {
    std::pair<int64_t, int64_t> goldAndItems;
    servers.As(4711, [&] {
      auto& items = Me().Get<OwnedItems>().items;
      auto stack = std::ranges::find(items, item, &ItemBagInfo::itemId);
      // He may have no such item yet; a missing stack counts as 0.
      goldAndItems = {Me().Get<RoleResBean>().gold, stack == items.end() ? 0 : stack->count};
    });
    return goldAndItems;
  };
  auto servers = std::make_unique<Servers>(options);
  Talk talk(*servers, Guest(*servers, "phone"));
  talk.TakeNews();
  constexpr int32_t orders = 20, product = 1, pointsEach = 9;
  auto points = [](Servers& servers) {
    int64_t gained = 0;
    servers.As(4711, [&] { gained = Me().Get<RoleInfoBean>().vipIntegral; });
    return gained;
  };
  servers->As(4711, [] {
    Give({ItemKinds::Silver, 0, 1'000'000'000});
    // This makes 21 orders, from 0 to 20. Number 20 is used up before the counting starts, and the
    // loop below asks for 0 to 19 only.
    for (int32_t number = 0; number <= orders; ++number)
      Shared<Orders>()->all.push_back({.number = number, .player = 4711, .product = product});
  });
  auto ask = [](int32_t order) {
    BytesWriter body;
    body.Write(std::vector<ChargeNoInfo>{{.chargeNo = order}});
    return body.Bytes();
  };
  talk.Send(10606, ask(orders));  // the first purchase brings gifts besides
  auto before = owned(*servers);
  auto pointsBefore = points(*servers);
  // The servers must end before the first fork. A child has only the thread that forked, so
  // running servers wouldn't work on in it, and two of them would hold one folder.
  servers.reset();

  // The seed is fixed, so the choices are the same in each run, but where a kill strikes depends
  // on the machine's speed.
  std::mt19937 random(11);
  int process = 0;
  unsigned longest = 50'000;  // microseconds that they live, of which the first ones pass before they listen
  auto start = [&] {
    // The child picks its port itself and tells the address through this pipe.
    int ends[2];
    ASSERT_EQ(pipe(ends), 0);
    constexpr unsigned second = 1'000'000;
    auto lives = static_cast<unsigned>(random() % longest + 1000);
    if (process = fork(); process == 0) {
      // The timer is set before the servers start, so death can also come while they read their
      // files. A life of 1,250,000 microseconds is split into 1 second and 250,000.
      itimerval end{.it_value = {lives / second, lives % second}};
      if (setitimer(ITIMER_REAL, &end, nullptr) != 0) _exit(1);  // nobody handles its signal
      Servers killed(options);
      auto address = killed.AddressOf(Host::Game);
      std::ignore = write(ends[1], address.data(), address.size());
      // The child must never return from here, or it would go on with the test as a second parent.
      // It waits for the signal while the servers' threads work.
      for (;;) pause();
    }
    // With its own writing end open the parent would wait forever for a child that died before it
    // wrote. Closed, read gives 0 then.
    close(ends[1]);
    char address[100];
    auto length = read(ends[0], address, sizeof address);
    close(ends[0]);
    // Without an address the old one stays, and the next request finds the child dead, which
    // counts as a kill. The longest life then grows by a quarter, from 50,000 to 62,500, so that
    // the servers get to listen sooner or later.
    if (length > 0)
      talk.address.assign(address, static_cast<size_t>(length));
    else
      longest += longest / 4;  // on a slow machine they take longer
  };
  auto* wish = std::getenv("KILLS");
  int kills = 0, bought = 0, asked = 0, tries = 0, again = 0;
  std::string last, told;
  // Once they are killed, their port may belong to those of another test, whose answer doesn't count.
  auto post = [&](const std::string& request) {
    auto answer = talk.Post(request);
    siginfo_t ended{};
    // WNOHANG asks without waiting, and WNOWAIT leaves the dead child for waitpid below. While the
    // child lives, si_pid stays 0. An answer that arrived just before the death is dropped too,
    // which does no harm, as the same bytes are sent again.
    waitid(P_PID, static_cast<id_t>(process), &ended, WEXITED | WNOHANG | WNOWAIT);
    return ended.si_pid == process ? "no answer" : answer;
  };
  for (int wanted = wish ? std::atoi(wish) : 25; kills < wanted;) {
    bool isPaid = random() % 3 == 0;
    BytesWriter order;
    order.writeInt(shop);
    order.writeInt(scrolls);
    order.writeInt(1);
    // The request is written once, outside the loop that repeats it, so all its tries have one
    // serial. Written inside, each try would be a new purchase and the sums would fail. After 20
    // questions the orders come round again, which must bring nothing more.
    auto request = isPaid ? talk.Written(10606, ask(asked % orders)) : talk.Written(11801, order.Bytes());
    for (std::string answer;; ++tries) {
      if (process == 0) start();
      answer = post(request);
      if (answer == "no answer") {
        // Waits for the child's end, should the connection have failed a moment before it, and
        // clears process so that the next try starts new servers.
        waitpid(std::exchange(process, 0), nullptr, 0);
        ++kills;
        continue;
      }
      // An error such as "503" has three characters and would otherwise pass for an answer.
      ASSERT_GT(answer.size(), 3u) << answer;
      last = request;
      told = answer;
      break;
    }
    ++(isPaid ? asked : bought);
    // At times the last request is sent once more after its answer, and must get the same bytes.
    // If the servers are dead by then, nothing is counted here; the next request notices it and
    // starts new ones.
    if (random() % 4 == 0)
      if (auto answer = post(last); answer != "no answer") {
        EXPECT_EQ(answer, told);
        ++again;
      }
  }
  // The last child may still live and hold the folder, so it is ended before the servers that
  // check the records open it.
  if (process != 0) {
    kill(process, SIGKILL);
    waitpid(process, nullptr, 0);
  }
  Servers after(options);
  auto [gold, items] = owned(after);
  // After 3 purchases 6000 gold must be gone and 30 items must have come, however often each was
  // asked for.
  EXPECT_EQ(gold, before.first - int64_t{price} * bought);
  EXPECT_EQ(items, before.second + each * bought);
  // Each order gives 9 points once: 27 questions for 20 orders give 180, not 243.
  EXPECT_EQ(points(after), pointsBefore + pointsEach * std::min(asked, orders));
  if (wish)
    std::cout << kills << " kills, " << tries + bought + asked + again << " requests, " << bought << " things bought, " << asked
              << " times asked for orders\n";
  std::filesystem::remove_all(folder);
}

TEST_F(SampleServers, TellWhoeverPlaysOnThatHisAccountIsUsedElsewhere) {
  Servers servers({.plain = true});
  auto account = Guest(servers, "phone");
  // Both enter with the same account, and the later one takes it over. The first is told with his
  // next request, the second gets the usual answer.
  Talk first(servers, account), second(servers, account);
  EXPECT_EQ(As<GC_User_Unusual_Msg>(first.Send(13401, "")[13403]).feedback, -1098);
  EXPECT_TRUE(second.Send(13401, "").contains(13402));
}

TEST_F(SampleServers, ObeyTestersOnly) {
  Servers servers({.plain = true, .log = [](auto, auto) {}});
  Talk talk(servers, Guest(servers, "phone"));
  auto order = [&](const std::string& cookie) {
    auto reply = httplib::Client(talk.address).Get("/gmCommand?uid=10001&command=%21addDiamond%205", {{"Cookie", cookie}});
    return reply ? reply->status : 0;
  };
  // Neither a tester's mark without his cookie nor the cookie of a player without that mark is
  // enough. The checks go through these cases before the one that is obeyed, where both come
  // together.
  EXPECT_EQ(order(""), 400);
  EXPECT_EQ(order(talk.cookie), 400);
  servers.As(talk.player, [] { Me().Get<Tester>().isKnown = true; });
  EXPECT_EQ(order(""), 400);
  EXPECT_EQ(order(talk.cookie), 200);
}

TEST_F(SampleServers, SilentConnectionsDontDelayOtherPlayers) {
  Servers servers({});
  sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
  auto at = servers.AddressOf(Host::Game);
  // The address ends in the port, so what follows the last colon is taken.
  address.sin_port = htons(static_cast<uint16_t>(std::stoi(at.substr(at.rfind(':') + 1))));
  std::vector<int> silent(20);
  for (int& one : silent) {
    one = socket(AF_INET, SOCK_STREAM, 0);
    ASSERT_EQ(connect(one, reinterpret_cast<sockaddr*>(&address), sizeof address), 0);
  }
  EXPECT_EQ(write(silent.back(), "POST /hr", 8), 8);  // and one stops in the middle of a word
  httplib::Client client(at);
  client.set_read_timeout(60);  // they would be waited for for five seconds each, a hundred together
  for (int i = 0; i < 3; ++i) EXPECT_TRUE(client.Get("/checkLogin"));
  for (int one : silent) close(one);
}

// A feature that counts its requests.
struct Counted {
  // Both grow with a request, but only today is set back when a day begins, which lets the test
  // tell them apart.
  int32_t today = 0, ever = 0;
};
// There is one of these for all players of the server, while each player has a Counted of his own.
struct Everybody {
  std::map<int32_t, std::string> names;
};
template <int16_t number>
struct Sum {
  // One shape serves three ids: 32001 answers the request, 32002 comes by itself when a count has
  // changed, and 32003 is filled from a file in RepliesFromFiles. The handlers leave feedback at
  // 0, and it still arrives as 1000.
  static constexpr int16_t wireId = number;
  int32_t feedback = 0, today = 0, ever = 0, players = 0;
  Extension extension;
};
struct CountCGMessage : CGMessage {
  static constexpr Request<32000, std::string, std::vector<int16_t>> CG_Count{"name", "steps"};
};
EVERY_DAY(Counted& counted) { counted.today = 0; }
COMES_UNASKED(Sum<32002>, Sum<32003>);
// Only ever is set, so in this message today and players arrive as 0.
CHANGED(Counted& counted) { Reply(Sum<32002>{.ever = counted.ever}); }
ON(CountCGMessage::CG_Count, Player& player, Counted& counted, Shared<Everybody> everybody, std::string name,
   std::vector<int16_t> steps) {
  for (int step : steps) {
    counted.today += step;
    counted.ever += step;
  }
  // Keyed by player, so a second request of the same one renames him and doesn't raise the number
  // of players.
  everybody->names[player.id] = name;
  Reply(Sum<32001>{.today = counted.today, .ever = counted.ever, .players = static_cast<int32_t>(everybody->names.size())});
}

TEST_F(SampleServers, KeepsEachFeaturesRecords) {
  Servers servers({.plain = true, .zoneMinutes = 60});
  // A text of two letters, "Jo", and a list of two numbers, 3 and 4: each request adds 7.
  auto steps = "\0\0\0\x02Jo\0\0\0\x02\0\x03\0\x04"s;
  auto sum = [&](Talk& talk, int reply = 32001) {
    auto said = As<Sum<32001>>(talk.Send(32000, steps)[reply]);
    return std::vector{said.feedback, said.today, said.ever, said.players};
  };
  // 20,000 whole days and four hours in Greenwich are five o'clock in a zone 60 minutes ahead,
  // when the day changes.
  constexpr int64_t hour = 3'600'000, fiveOClock = 20'000 * 24 * hour + 4 * hour;
  servers.SetTime(fiveOClock - hour);
  Talk talk(servers, Guest(servers, "phone"));
  EXPECT_EQ(sum(talk), (std::vector{1000, 7, 7, 1}));
  servers.SetTime(fiveOClock - 1);
  EXPECT_EQ(sum(talk), (std::vector{1000, 14, 14, 1}));
  // A millisecond later the new day has begun: today starts again and shows 7, while ever goes on
  // to 21.
  servers.SetTime(fiveOClock);
  EXPECT_EQ(sum(talk), (std::vector{1000, 7, 21, 1}));
  // This request counts as well, so ever is 28 now.
  EXPECT_EQ(sum(talk, 32002), (std::vector{1000, 0, 28, 0}));
  Talk other(servers, Guest(servers, "tablet"));
  EXPECT_EQ(sum(other), (std::vector{1000, 7, 7, 2}));
}

// A day begins at five there where the servers stand, for the trials as for everything else.
TEST_F(SampleServers, OpenEachDaysTrials) {
  // Type 1 is open on day 2 of the week and type 2 on day 3, so the answer shows which day the
  // servers take it to be.
  Table::LoadCsv("DailyInstanceTemplateVO", "ID,instanceType,openLv,openWeek\n11,1,1,2\n21,2,1,3\n");
  for (int zone : {8 * 60, 0, -5 * 60}) {
    Servers servers({.plain = true, .zoneMinutes = zone});
    constexpr int64_t hour = 3'600'000, wednesday = 6 * 24 * hour;
    // The first day of the count was a Thursday, so six days later it is Wednesday, and whole
    // weeks don't change that. For a zone of 480 minutes the hour is 5 - 8 = -3, which is 21:00 on
    // Tuesday in Greenwich; for -300 it is 10:00 on Wednesday.
    int64_t fiveOClock = 1000 * 7 * 24 * hour + wednesday + (5 - zone / 60) * hour;
    servers.SetTime(fiveOClock - 1);
    Talk talk(servers, Guest(servers, "phone"));
    talk.TakeNews();
    auto open = [&] { return As<GC_WarDaily_Info_Msg>(talk.Send(13710, "")[13711]).WarDailyTypes; };
    EXPECT_EQ(open(), std::vector{1}) << zone;
    servers.SetTime(fiveOClock);
    EXPECT_EQ(open(), std::vector{2}) << zone;
  }
}

TEST_F(SampleServers, LiftsTheRoleByExperience) {
  Table::LoadCsv("PlayerExpTemplateVO", "lv,exp\n1,10\n2,20\n3,30\n");
  Servers servers({});
  Talk talk(servers, Guest(servers, "phone"));
  // The steps build on each other. 9 isn't enough for level 2; one more makes 10 and uses them up.
  // 25 less the 20 of level 2 leaves 5 on level 3. There is no level 4, so of 105 only the 30 of
  // the last row are kept.
  for (auto [experience, level, left] : {std::array{9, 1, 9}, {1, 2, 0}, {25, 3, 5}, {100, 3, 30}})
    servers.As(4711, [&] {
      Give({ItemKinds::PlayerExp, 0, experience});
      auto& role = Me().Get<RoleInfoBean>();
      EXPECT_EQ(role.lv, level);
      EXPECT_EQ(role.curExp, left);
    });
}

TEST_F(SampleServers, OpensFunctionsWithTheRolesProgress) {
  // Function 7 needs level 1 and function 8 level 2. Functions 9 and 10 need wave 10101, the
  // former as the highest wave reached in maxWave, the latter in maxTongguanWave; the last column
  // chooses between them.
  Table::LoadCsv("NewFunctionTemplateVO", "ID,openLv,openWave,openWaveType\n7,1,0,0\n8,2,0,0\n9,1,10101,0\n10,1,10101,1\n");
  auto folder = testing::TempDir() + "functions";
  // The folder has to name server 3, which a Talk enters, and new.json gives a new player his
  // first records.
  Files::Write(folder + "/world.json", R"({"GameServers": {"all": [[3, "here", 1]]}})");
  Files::Write(folder + "/players/new.json", R"({"RoleInfoBean": {"lv": 1}})");
  Servers servers({.sample = folder, .plain = true});
  Talk talk(servers, Guest(servers, "phone"));
  // 12202 lists all open functions at login, 12203 only those that opened since the player was
  // last told.
  auto opened = [&](int request, int reply) {
    std::vector<int> ids;
    for (auto& function : As<GC_Update_OpenFunction_Msg>(talk.Send(request, "")[reply]).openFunctionList)
      ids.push_back(function.openFunctionId);
    return ids;
  };
  EXPECT_EQ(opened(13002, 12202), (std::vector{7}));
  servers.As(4711, [] { Me().Get<RoleWarBean>().maxWave = 10101; });
  EXPECT_EQ(opened(13401, 12203), (std::vector{9}));
  servers.As(4711, [] {
    Me().Get<RoleInfoBean>().lv = 2;
    Me().Get<RoleWarBean>().maxTongguanWave = 10101;
  });
  // Two conditions were met at once, and both functions come in one message. 9 isn't told again.
  EXPECT_EQ(opened(13401, 12203), (std::vector{8, 10}));
  EXPECT_EQ(opened(13002, 12202), (std::vector{7, 8, 9, 10}));
}

TEST_F(SampleServers, UnknownAndDamagedRequestsAreAnsweredAndLogged) {
  std::vector<std::string> log;
  Servers servers({.plain = true, .log = [&](Severity, std::string_view line) { log.emplace_back(line); }});
  Talk talk(servers, Guest(servers, "phone"));
  // The news must be out of the way, or the first reply would hold more than the confirmation.
  talk.TakeNews();
  EXPECT_EQ(talk.Send(9999, "123").size(), 1u);  // the confirmation
  // The three bytes sent and the two zeros that end a message make 5.
  EXPECT_EQ(log.back(), "request 9999 is unknown, 5 bytes");
  EXPECT_EQ(talk.Send(13413, "").size(), 1u);
  EXPECT_EQ(log.back(), "request 13413: the message ends early");
  EXPECT_EQ(talk.Send(13401, "\0\0\0\x07"s).size(), 1u);
  EXPECT_EQ(log.back(), "request 13401: 4 bytes more than its handler reads");
  // The cookie is refused although the body is no message at all, so this is 403 and not 500.
  talk.cookie = "SESSION=other";
  EXPECT_EQ(talk.Post("anything"), "403");
}

TEST_F(SampleServers, ScramblesByTheKeysThatItHandsOut) {
  Servers servers({});
  Talk talk(servers, Guest(servers, "phone"));
  // The last two fields are 1 here and 0 for servers started with plain.
  EXPECT_EQ(talk.said, "0&&&1&4711&1&1");
  DataHelper client;
  auto ask = [&](char serial, const std::string& id) {
    // The serial is a single character in the low byte, once in the head and once in the
    // confirmation, so ask works for small serials only.
    auto request = "\0"s + serial + "\0\0\x12\x67\0\0\0\x08"s + id + "\0\0\0\x0a\x32\xc8\0\0\0\x01\0"s + serial + "\0\0"s;
    return talk.Post(client.Encode(DataHelper::compress(request), serial));
  };
  ask(9, "\x34\x59");  // a new player's news come first
  auto keys = *DataHelper::uncompress(client.Decode(ask(1, "\x34\x63")));
  MsgReader reader(keys);
  // Serial 1, two messages, and the first of them has 0x59 = 89 bytes and the id 13410, 0x3462.
  EXPECT_EQ(reader.readBytes(9), "\0\x01\x02\0\0\0\x59\x34\x62"s);
  auto key = reader.Read<GC_Key_Msg>();
  // From here on the client works with the handed out keys. The answers before could be read by a
  // fresh DataHelper.
  EXPECT_TRUE(client.Init({key.b1, key.pq, key.e, key.d, key.extension.optionalData}));
  auto time = ask(2, "\x34\x59");
  EXPECT_TRUE(time[0] & 0x80);
  // Two bytes of serial, one of count and four of length come before the id, so it starts at 7.
  EXPECT_EQ(DataHelper::uncompress(client.Decode(time))->substr(7, 2), "\x34\x5a");
  EXPECT_EQ(talk.Post("what is this"), "500");
}

// Lets a file fill this message by the names of its fields, where others are listed by position.
BY_NAME(Sum<32003>);
TEST_F(SampleServers, RepliesFromFiles) {
  auto folder = testing::TempDir() + "world";
  // No type here has the id 32101, so the values themselves tell how they are written: a number
  // takes four bytes, a text its length and letters, "long" eight bytes and "byte" one, and a list
  // its count. Feedback goes in front and the ending zeros behind, also for the record within the
  // list.
  Files::Write(folder + "/replies/32100.json", R"({"32101": [7, "Bo", {"long": -2}, [[1, {"byte": 5}]]]})");
  Files::Write(folder + "/replies/32102.json", R"({"32003": {"players": 5}})");
  Files::Write(folder + "/world.json", R"({"GameServers": {"all": [[3, "here", 1]]}})");
  Servers servers({.sample = folder, .plain = true});
  Talk talk(servers, Guest(servers, "phone"));
  EXPECT_EQ(talk.Send(32100, "")[32101],
            "\0\0\x03\xe8"
            "\0\0\0\x07\0\0\0\x02"
            "Bo\xff\xff\xff\xff\xff\xff\xff\xfe"
            "\0\0\0\x01\0\0\0\x01\x05\0\0"
            "\0\0"s);
  // Fields that the file doesn't name are 0, but feedback is 1000 as in other answers.
  EXPECT_EQ(talk.Send(32102, "")[32003], "\0\0\x03\xe8\0\0\0\0\0\0\0\0\0\0\0\x05\0\0"s);
}

TEST_F(SampleServers, TestsCanCauseFaultsInReplies) {
  Servers servers({.plain = true});
  Talk talk(servers, Guest(servers, "phone"));
  // The same bytes with serial 9 are posted throughout, so the true answer stays the same and each
  // difference comes from the fault.
  auto ask = "\0\x09\0\0\x12\x67\0\0\0\x08\x34\x59\0\0\0\x0c\x32\xc8\0\0\0\x01\0\x09\0\0"s;
  servers.SetTime(1'700'000'000'000);
  talk.TakeNews();
  auto answer = talk.Post(ask);
  servers.Fail("13401", Fault::Repeat);
  EXPECT_EQ(talk.Post(ask), answer + answer);
  // A fault strikes the next request with this id, or as many as the last number says. Both are
  // used up here before the next fault is set.
  servers.Fail("13401", Fault::Break, 2);
  EXPECT_EQ(talk.Post(ask), "no answer");
  EXPECT_EQ(talk.Post(ask), "no answer");
  servers.Fail("13401", Fault::Damage);
  auto damaged = talk.Post(ask);
  EXPECT_EQ(damaged.size(), answer.size());
  EXPECT_NE(damaged, answer);

  servers.Fail("13401", Fault::Hold);
  // The held request needs a thread of its own, as it gets no answer before LetGo. The loop below
  // waits until the server has it; otherwise the next request might be the one that is held.
  auto held = std::async(std::launch::async, [&] { return talk.Post(ask); });
  while (servers.Held() == 0) std::this_thread::yield();
  EXPECT_EQ(talk.Post(ask), answer) << "the next ones don't wait for it";
  servers.LetGo();
  EXPECT_EQ(held.get(), answer);

  servers.Close(Host::Game);
  EXPECT_EQ(talk.Post(ask), "no answer");
  // The server must come back at its old address, as the Talk still uses that.
  servers.Open(Host::Game);
  EXPECT_EQ(talk.Post(ask), answer);

  servers.Show("clientGameServerData.py", "203");
  EXPECT_EQ(Get(servers, Host::Login, "/clientGameServerData.py"), "203");
  // An empty text takes the shown answer away, and the page speaks for itself again.
  servers.Show("clientGameServerData.py", "");
  EXPECT_EQ(Get(servers, Host::Login, "/clientGameServerData.py"), "201");
}

TEST_F(SampleServers, TheResourceServerDeliversTheSampleFolder) {
  auto folder = testing::TempDir() + "resources";
  std::filesystem::remove_all(folder);
  Files::Write(folder + "/texts/English.txt", "a = b");
  Files::Write(folder + "/tables/OneVO.csv", "id\n1\n");
  Servers servers({.sample = folder});
  auto center = [&] {
    auto signature = MUtils::Get16Md5Str("SAMPLE4" + Keys::Text("signingKey"));
    for (auto& digit : signature) digit = static_cast<char>(std::toupper(digit));
    return Get(servers, Host::Center, "/center.py?clientBatch=SAMPLE&gameCode=4&safeMd5=" + signature);
  };
  EXPECT_EQ(center(), Str("100;", servers.AddressOf(Host::Login), "/;", servers.AddressOf(Host::Resource), ';',
                          servers.AddressOf(Host::Statistics), ";WAN2.5.0_00000_00001"));
  // The name of the list contains the version that the centre has just told, so a client gets the
  // list that belongs to it.
  auto list = Get(servers, Host::Resource, "/MD5/Android/md5InfoFile_WAN2.5.0_00000_00001.txt");
  auto lines = MUtils::Split(list, "\n");
  EXPECT_EQ(lines.at(0), "<WAN2.5.0_00000_00001>");
  // An entry is the name, the MD5 of the content and its size: "a = b" has 5 bytes.
  EXPECT_EQ(lines.at(2), "Language/English.txt@e62d239822831122dd571c0d362408f7@5");
  // Files are fetched by their MD5 in place of their name, so changed content has a new address.
  EXPECT_EQ(Get(servers, Host::Resource, "/Res/Language/" + std::string(MUtils::Split(lines.at(2), "@").at(1))), "a = b");

  auto bundle = MUtils::Split(lines.at(1), "@");
  EXPECT_EQ(bundle.at(0), "Android/StaticDataCenter.bundle");
  auto bytes = Get(servers, Host::Resource, Str("/Res/Android/", bundle.at(1)));
  EXPECT_EQ(MUtils::Md5(bytes), bundle.at(1));
  Files::Write(folder + "/bundle", bytes);
  // The tables come packed in one bundle, which must open again with the same content inside.
  EXPECT_EQ(FileSource::Open(folder + "/bundle")->Read("OneVO.csv"), "id\n1\n");

  Files::Write(folder + "/texts/English.txt", "a = changed");
  // Changed content raises the version by one. Asking again without a change must not raise it, or
  // clients would load everything anew.
  EXPECT_TRUE(center().ends_with("_00002"));
  EXPECT_TRUE(center().ends_with("_00002"));
}

TEST_F(SampleServers, KnowsItsAccounts) {
  Servers servers({});
  auto made = Register(servers, "sample1", "secret12");
  EXPECT_EQ(made.substr(0, 8), "0&10001&");
  // The signature below is written out and not made by Ask, so a change in the way of signing is
  // noticed even if both sides changed alike. With its last character altered it gives 1207,
  // without any 1204.
  auto address = "//login.py?userName=sample1&passWord=secret12&gameCode=4&safeMd5="s;
  EXPECT_EQ(Get(servers, Host::Login, address + "02C9D7AE62396B13").substr(0, 8), "0&10001&");
  EXPECT_EQ(Get(servers, Host::Login, address + "02C9D7AE62396B14"), "1207");
  EXPECT_EQ(Get(servers, Host::Login, "//login.py?userName=sample1"), "1204");
  // A wrong password and an unknown name get the same answer.
  EXPECT_EQ(Login(servers, "sample1", "secret13"), "11");
  EXPECT_EQ(Login(servers, "nobody", "secret12"), "11");
  EXPECT_EQ(Register(servers, "sample1", "another12"), "16");
  EXPECT_EQ(Register(servers, "short", "secret12"), "1008");
  EXPECT_EQ(Register(servers, "sample2", "much too long"), "1011");
  EXPECT_EQ(Talk(servers, "0&10001&wrong").said, "20001");
  EXPECT_EQ(Talk(servers, Login(servers, "sample1", "secret12"), 1).said, "20003") << "closed for maintenance";

  auto find = [&](const std::string& email) {
    return Ask(servers, "findPassWord.py", {{"userName", "sample1"}, {"bindEmail", email}}, "sample1" + email);
  };
  EXPECT_EQ(find("b@a.org"), "2411");
  EXPECT_EQ(find("sample1@a.org"), "2400");
  // The right address has replaced the password at once, and the new one is the last word of the
  // mail. The wrong address before it was answered by 2411.
  EXPECT_EQ(Login(servers, "sample1", "secret12"), "11");
  auto mail = servers.Mail("sample1@a.org");
  EXPECT_EQ(Login(servers, "sample1", mail.substr(mail.rfind(' ') + 1)).substr(0, 8), "0&10001&");
}

TEST_F(SampleServers, RegistersByCode) {
  Servers servers({});
  auto address = "me@a.org"s;
  EXPECT_EQ(Ask(servers, "registerFetchIdentifyCode.py", {{"bindPhone", "me"}}, "me"), "2102");
  EXPECT_EQ(Ask(servers, "registerFetchIdentifyCode.py", {{"bindPhone", address}}, address), "2100");
  auto mail = servers.Mail(address);
  auto send = [&](const std::string& code) {
    return Ask(servers, "newPhoneRegister.py", {{"bindPhone", address}, {"passWord", "secret12"}, {"identifyCode", code}},
               address + "secret12" + code);
  };
  // A wrong code doesn't use up the right one, which still works in the next line. Once the
  // account exists, the answer is 2608 whatever the code.
  EXPECT_EQ(send("1"), "2609");
  EXPECT_EQ(send(mail.substr(mail.rfind(' ') + 1)).substr(0, 5), "2600&");
  EXPECT_EQ(send("1"), "2608");
  EXPECT_EQ(Login(servers, address, "secret12")[0], '0');
}

TEST_F(SampleServers, TellsAShopsPlayersApart) {
  Servers servers({});
  auto account = [&](const std::string& proof) {  // all come by the same app
    auto told = Ask(servers, "loginAndroidgoogle.py", {{"sdkToken", proof}, {"clientId", "app"}}, proof);
    // The last field is cut off and only the rest, which names the account, is compared.
    return told.substr(0, told.rfind('&'));
  };
  auto anna = account("anna");
  EXPECT_NE(account("ben"), anna);
  EXPECT_EQ(account("anna"), anna);
}

TEST_F(SampleServers, SignsPaymentsForTheGameOnly) {
  Servers servers({});
  for (auto [page, code] : {std::pair("juHeAndroidSignature.py", "6500&"s), std::pair("juHeIosSignature.py", "7400&"s)}) {
    EXPECT_TRUE(Ask(servers, page, {{"appId", "7"}}, "7").starts_with(code));
    // The field says 7 but 8 was signed, so no signature is given out.
    EXPECT_FALSE(Ask(servers, page, {{"appId", "7"}}, "8").starts_with(code));
  }
}

TEST_F(SampleServers, BindsAGuestToAnAccount) {
  Servers servers({.plain = true});
  // The guest gets role 4711 on server 2 and 4712 on server 3; the binding is asked for on server
  // 3 only.
  Talk(servers, Guest(servers, "phone"), 2).Send(13002, "");
  Talk guest(servers, Guest(servers, "phone"));
  guest.Send(13002, "");
  Ask(servers, "buildFaceBook.py", {{"passportId", "10001"}, {"fbName", "Anna"}}, "10001Anna");
  auto account = Register(servers, "sample1", "secret12");
  auto code = account.substr(account.rfind('&') + 1);
  auto bind = [&](const std::string& code) {
    // The body is the account's id in eight bytes, 0x2712 = 10002, then the code's length, 0x40 =
    // 64, and the code. A code of another length would need another head.
    return As<GC_Role_Bind_Msg>(guest.Send(13013, "\0\0\0\0\0\0\x27\x12\0\0\0\x40"s + code)[13014]).feedback;
  };
  EXPECT_EQ(bind(std::string(64, 'x')), -1);
  EXPECT_EQ(bind(code), 1000);
  auto login = Login(servers, "sample1", "secret12");
  EXPECT_EQ(login.substr(login.find("&2|")), "&2|Player4711|1|9210010&3|Player4712|1|9210010") << "all his roles have come along";
  // The name was given to the guest's id 10001 and is now found under 10002, so it has come along
  // as well.
  EXPECT_EQ(Ask(servers, "checkFaceBook.py", {{"passportId", "10002"}}, "10002"), "20800;Anna");
  EXPECT_EQ(Talk(servers, login).said, "0&&&0&4712&0&0");
  EXPECT_EQ(Talk(servers, Guest(servers, "phone")).said, "0&&&1&4713&0&0") << "the guest begins anew";
}

// Whoever comes first on a day settles for everybody what it brings, also for the days on which nobody came.
TEST_F(SampleServers, PayThoseWhoStayAway) {
  Servers servers({.seed = 4, .plain = true});                    // with this luck his one stick is among the day's best
  constexpr int64_t day = 86'400'000, begin = 1'700'000'000'000;  // a Tuesday
  servers.SetTime(begin);
  Talk away(servers, Guest(servers, "phone")), here(servers, Guest(servers, "tablet"));
  servers.As(away.player, [] {
    Me().Get<RoleInfoBean>().lv = 10;
    for (auto& hero : Me().Get<OwnedHeroes>().heroes) hero.lv = 60;
  });
  // He opens these screens once, and from then on only the other player sends requests until he
  // comes back.
  for (int show : {13002, 10100, 14700}) away.Send(show, "");
  away.Send(10716, "\0\0\0\x01"s);  // the tower's first pass
  away.Send(11402, "");
  away.Send(11406, "\0\0\0\x01"s);  // the stick that worship brings
  // The gaps between the days are uneven on purpose of the check: after day 5 nobody comes until
  // day 9, and the days between must be settled then.
  for (int days : {1, 2, 5, 9}) {
    servers.SetTime(begin + days * day);
    here.Send(13401, "");
  }
  servers.SetTime(begin + 10 * day);  // he comes back
  using Days = std::vector<int64_t>;
  std::map<std::string, Days> paid;
  std::map<std::string, int32_t> worth;
  for (auto& mail : As<GC_Get_Email_List_Msg>(away.Send(10900, "")[10901]).getEmailList) {
    // Counts whole days since the beginning and rounds down, so a mail written 9 days and some
    // hours later is listed as 9.
    paid[mail->title].push_back((mail->createtime - begin) / day);
    if (!mail->rewardDataList.empty()) worth[mail->content] = mail->rewardDataList[0].rewardCount;
  }
  EXPECT_EQ(paid["Mail_Arena_Title"], Days{9}) << "one mail has the pay of all days";
  // Ten days at 80 each make 800, all in the one mail.
  EXPECT_EQ(worth["Mail_Arena"], 10 * 80);
  EXPECT_EQ(paid["Mail_Season_Title"], (Days{6, 9})) << "seven days and the season's end";
  EXPECT_EQ(worth["Mail_Season_Day"], 7 * 10);
  EXPECT_EQ(paid["Mail_Tower_Title"], Days{1});
  EXPECT_EQ(paid["Mail_Ballot_Title"], Days{1});
  EXPECT_EQ(paid["ArenaGoal_01"], Days{9}) << "for the week that has ended";
  EXPECT_EQ(paid["LevelRace_01"], Days{9}) << "it takes two";
  EXPECT_EQ(paid["PowerRace_01"], (Days{9, 9})) << "for his place, and for his power";
}

// The report shows the result from his own side.
TEST_F(SampleServers, AnAbsentPlayerReadsOfSeasonArenaFightsAgainstHim) {
  Servers servers({.plain = true});
  Talk seeker(servers, Guest(servers, "phone")), sought(servers, Guest(servers, "tablet"));
  // Both open the season arena before one of them seeks the other there.
  for (auto* player : {&seeker, &sought}) player->Send(14700, "");
  BytesWriter rival;
  rival.writeLong(sought.player);
  rival.writeInt(ArenaNewDataCenter::Rival);
  auto fight = As<GC_Challenge_Arenanew_Msg>(seeker.Send(14704, rival.Bytes())[14705]).arenanewRankInfoLowList;
  auto reports = As<GC_ReportAll_Arenanew_Msg>(sought.Send(14708, "")[14709]).arenanewReportInfoList;
  ASSERT_EQ(reports.size(), 1u);
  EXPECT_EQ(reports[0].arenanewRankInfo.player.roleKey, seeker.player);
  EXPECT_EQ(reports[0].arenanewBattleInfo.myAfterPoint, fight.otherAfterPoint);
  // Status 1 is a victory of the sought one, which is the case when the seeker has lost points.
  // Comparing the two works for either outcome of the fight.
  EXPECT_EQ(reports[0].status == 1, fight.myAfterPoint < fight.myBefoPoint);
}

// Nothing tells a player that others have beaten him on the ladder, so it costs him neither points nor promotions.
TEST_F(SampleServers, LeaveTheBeatenTheirLadderPoints) {
  Servers servers({.plain = true});
  constexpr int64_t friday = 1'700'200'000'000;
  servers.SetTime(friday);
  Talk beaten(servers, Guest(servers, "tablet")), winner(servers, Guest(servers, "phone"));
  for (auto* player : {&beaten, &winner}) player->Send(20200, "");
  servers.As(winner.player, [&] {
    for (auto& hero : Me().Get<OwnedHeroes>().heroes) hero.lv = 60;
    // The rivals are set by hand, so that the request names somebody whom the winner has been
    // offered. Heroes of level 60 decide the fight.
    Me().Get<LadderPlayer>().rivals = {{beaten.player, false}};
  });
  auto points = [&] {
    ArenaPoints all;
    // The points are copied out while the work runs as a player, and compared only afterwards.
    servers.As(winner.player, [&] { all = GameServer::World().Get<LadderPoints>().points; });
    return std::pair(all.at(beaten.player), all.at(winner.player));
  };
  auto before = points();
  BytesWriter rival;
  rival.writeLong(beaten.player);
  rival.writeInt(0);
  winner.Send(20212, rival.Bytes());
  EXPECT_EQ(points().first, before.first);
  EXPECT_GT(points().second, before.second);
}

TEST_F(SampleServers, NobodyFightsInTheSeasonArenaForAnAbsentPlayer) {
  Servers servers({.plain = true});
  constexpr int64_t day = 86'400'000, begin = 1'700'000'000'000;
  servers.SetTime(begin);
  Talk first(servers, Guest(servers, "phone")), behind(servers, Guest(servers, "tablet"));
  for (auto* player : {&first, &behind}) player->Send(14700, "");
  servers.SetTime(begin + day);
  auto reports = As<GC_ReportAll_Arenanew_Msg>(first.Send(14708, "")[14709]).arenanewReportInfoList;
  // The player behind sent nothing after his first visit, so the one who sought him must be
  // somebody else.
  ASSERT_EQ(reports.size(), 1u) << "somebody else sought him overnight";
  EXPECT_NE(reports[0].arenanewRankInfo.player.roleKey, behind.player);
}

TEST_F(SampleServers, APlayerWhoLostHisArenaRankReadsOfItAndCanWatch) {
  Servers servers({.plain = true});
  Talk beaten(servers, Guest(servers, "tablet")), winner(servers, Guest(servers, "phone"));  // who came first stands before him
  servers.As(winner.player, [] {
    for (auto& hero : Me().Get<OwnedHeroes>().heroes) hero.lv = 60;
  });
  // The order matters: beaten opens the arena first and so has the better rank, which the winner
  // then takes from him.
  for (auto* player : {&beaten, &winner}) player->Send(10100, "");
  BytesWriter rival;
  rival.writeLong(beaten.player);
  winner.Send(10109, rival.Bytes());
  auto mails = As<GC_Get_Email_List_Msg>(beaten.Send(10900, "")[10901]).getEmailList;
  auto told = std::ranges::find(mails, "Mail_Beaten", [](auto& mail) { return mail->content; });
  ASSERT_NE(told, mails.end());
  BytesWriter duel;
  duel.writeInt(0);
  // The mail carries the id of the fight, by which it can be asked for again. It is shown from the
  // reader's side: the enemy is the one named in the mail, and the fight isn't won.
  duel.writeLong((*told)->battleinfoid);
  auto shown = As<GC_PVP_Battle_Msg>(beaten.Send(12602, duel.Bytes())[12601]);
  EXPECT_EQ(shown.enemyName, (*told)->contentParamList.at(0));
  EXPECT_NE(shown.iswin, 1);
}
}  // namespace
