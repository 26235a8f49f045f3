#include "servers/realm.h"

#include <filesystem>

#include "engine/files.h"
#include "net/system_module.h"
#include "player/role_records.h"
#include "servers/replies.h"

namespace {
thread_local Realm* realm;
thread_local Player* me;

std::multimap<std::string, GameServer::Half>& Halves(When when) {
  static std::map<When, std::multimap<std::string, GameServer::Half>> all;
  return all[when];
}
// Those that are called without a request.
void RunAll(When when, const std::string& key = "") {
  MsgReader nothing("");
  for (auto [half, end] = Halves(when).equal_range(key); half != end; ++half) half->second(nothing);
}

struct DayState {
  int64_t day = 0;  // the last one on which the player was here
};
}  // namespace

Realm& Realm::Running() { return *realm; }
bool GameServer::Enter(When when, std::string key, Half half) {
  if (when == When::Request && Halves(when).contains(key)) throw std::logic_error("two handlers for request " + key);
  return Halves(when).emplace(std::move(key), half), true;
}
void GameServer::Player::Send(int id, const std::string& bytes) {
  realm->letters_.push_back({*this, static_cast<int16_t>(id), bytes});
}
Player& GameServer::Me() { return me ? *me : throw EmptyUse("no player asks"); }
GameServer::AskingAs::AskingAs(Player& player) : before_(std::exchange(me, &player)) {}
GameServer::AskingAs::~AskingAs() { me = before_; }
std::map<int32_t, Player>& GameServer::Players() { return realm->players; }

Kept& GameServer::World() { return realm->shared; }
int64_t GameServer::Now() { return realm->clock(); }
int GameServer::Roll(int from, int to) { return from + static_cast<int>(realm->random() % static_cast<uint64_t>(to - from + 1)); }

Realm::Realm(std::string sampleFolder, std::string data, uint64_t seed)
    : sample(std::move(sampleFolder)), random(seed), data_(std::move(data)) {
  shared = Kept(FilesOf("world"));
  for (auto& folder : {data_, sample}) {
    std::error_code none;
    for (auto& entry : std::filesystem::directory_iterator(folder + "/players", none))
      if (int32_t id = std::atoi(entry.path().stem().c_str()); id > 0 && !players.contains(id))
        players.try_emplace(id, id, FilesOf("players/" + std::to_string(id)));
  }
}

std::vector<std::string> Realm::FilesOf(const std::string& name) const {
  return {data_.empty() ? "" : data_ + "/" + name + ".json", sample + "/" + name + ".json"};
}
Player& Realm::AddPlayer() {
  int32_t id = std::max(4711, players.empty() ? 0 : players.rbegin()->first + 1);
  auto files = FilesOf("players/" + std::to_string(id));
  files.back() = sample + "/players/" + newcomer + ".json";
  files.push_back(sample + "/players/new.json");
  return players.try_emplace(id, id, files).first->second;
}
void Realm::Mail(const std::string& address, const std::string& text) {
  mail[address] = text;
  if (data_.empty() || !Files::IsSafe(address)) return;
  auto file = data_ + "/mail/" + address + ".txt";
  if (Files::Write(file, text + "\n")) Log::Info("there is mail: " + file);
}

bool Realm::Run(std::string_view what, Player* player, const std::function<void()>& run) {
  auto* before = std::exchange(me, player);
  realm = this;
  bool well = Guard(what, [&] {
    try {
      if (player) BeginDay();
      run();
      Commit();
      for (auto& letter : letters_) letter.to.waiting_.emplace_back(letter.id, std::move(letter.bytes));
      letters_.clear();
    } catch (...) {
      shared.Undo();
      for (auto& [id, one] : players) one.Undo();
      letters_.clear();
      throw;
    }
  });
  me = before;
  return well;
}
void Realm::BeginDay() {
  if (std::exchange(me->Get<DayState>().day, Day()) != Day()) RunAll(When::Day);
}
void Realm::Commit() {
  // Who hears of a change may change something else.
  for (bool again = true; std::exchange(again, false);) {
    shared.Commit();
    for (auto& [id, one] : players)
      for (auto& name : one.Commit()) {
        me = &one;
        RunAll(When::Change, name);
        again = true;
      }
  }
}

void Realm::TellLogin() { RunAll(When::Login); }

void Realm::Handle(Player& player, int id, MsgReader& request) {
  auto half = Halves(When::Request).find(std::to_string(id));
  Run(Str("request ", id), &player, [&] {
    if (half == Halves(When::Request).end()) {
      if (!ReplyByFile(Str(sample, "/replies/", id, ".json")))
        Log::Info(Str("request ", id, " is unknown, ", request.Left(), " bytes"));
      return;
    }
    half->second(request);
    request.Read<Extension>();
    if (request.Left() > 0) throw BadData(Str(request.Left(), " bytes more than its handler reads"));
  });
}

// A post is the request (serial, player, length, id, body) and a list of the serials that the client has no confirmation of.
WebReply Realm::Answer(Player& player, std::string_view post) {
  MsgReader reader(post);
  auto serial = reader.readShort();
  if (reader.readInt() != player.id) throw BadData("another player's request");
  auto length = reader.readInt();
  auto id = reader.readShort();
  if (length < 6 || reader.Left() < static_cast<size_t>(length - 6)) throw BadData("the request ends early");
  MsgReader body(reader.readBytes(length - 6));
  reader.readShort(), reader.readShort();
  auto unconfirmed = reader.Read<std::vector<int16_t>>();
  bool again = reader.Read<Extension>().optionalSize > 0;

  auto answered = [&](int16_t one) {
    return std::find_if(player.answered_.rbegin(), player.answered_.rend(), [&](auto& answer) { return answer.serial == one; });
  };
  // What was done already is not done twice, however often the client asks.
  WebReply reply{.name = std::to_string(id)};
  if (auto found = answered(serial); again && found != player.answered_.rend() && found->id == id)
    return reply.body = found->block, reply;

  Handle(player, id, body);
  std::erase_if(unconfirmed, [&](int16_t one) { return one != serial && answered(one) == player.answered_.rend(); });
  BytesWriter confirmation, block;
  confirmation.Write(GC_Aync_Request_Msg{1000, unconfirmed});
  auto& waiting = player.waiting_;
  auto count = std::min<size_t>(waiting.size(), 254);  // a byte counts them
  block.writeShort(serial);
  block.writeByte(static_cast<uint8_t>(count + 1));
  auto write = [&](int16_t id, const std::string& bytes) {
    block.writeInt(static_cast<int32_t>(bytes.size()) + 6), block.writeShort(id), block.writeBytes(bytes);
  };
  for (size_t i = 0; i < count; ++i) write(waiting[i].first, waiting[i].second);
  write(13001, confirmation.Bytes());
  waiting.erase(waiting.begin(), waiting.begin() + static_cast<ptrdiff_t>(count));
  player.answered_.push_back({serial, id, block.Bytes()});
  if (player.answered_.size() > 100) player.answered_.pop_front();
  return reply.body = block.Bytes(), reply;
}
