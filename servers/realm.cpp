#include "servers/realm.h"

#include <atomic>
#include <filesystem>

#include "core/text.h"
#include "engine/files.h"
#include "net/messages.h"
#include "servers/accounts.h"
#include "servers/mood.h"
#include "servers/presence.h"
#include "servers/promises.h"
#include "servers/replies.h"

namespace {
thread_local Realm* realm;
thread_local Player* me;

std::multimap<std::string, GameServer::Half>& Halves(When when) {
  static std::map<When, std::multimap<std::string, GameServer::Half>> all;
  return all[when];
}
// Calls all handlers of AT_LOGIN, EVERY_DAY or CHANGED, which read no request.
void RunAll(When when, const std::string& key = "") {
  MsgReader nothing("");
  for (auto [half, end] = Halves(when).equal_range(key); half != end; ++half) half->second(nothing);
}

// Endings of the files that hold the next state, and the list of these files.
constexpr const char *nextEnding = ".next", *nextList = "/next";

struct DayState {
  int64_t day = 0;  // the last day on which the player was online
};

thread_local const Player* asker;
thread_local int asked;              // the number of his request
thread_local bool tellsAll = false;  // for tests that play a part of the server: all messages are allowed
std::mutex unpromisedLock;
std::vector<std::string> unpromised;

std::atomic<Mood> mood = Mood::Fair;
// True for the first request of each kind.
bool IsRefusedOnce(int request) {
  static std::mutex lock;
  static std::set<int> all;
  std::lock_guard locked(lock);
  if (mood != Mood::Stubborn) all.clear();
  return mood == Mood::Stubborn && all.insert(request).second;
}
// Shuffles the messages of a reply. Messages of the same kind keep their order, so that an old state can't replace a newer one.
void Mix(std::vector<SessionLog::Message>& messages, std::mt19937_64& chance) {
  std::map<int16_t, uint64_t> places;
  for (auto& message : messages) places.try_emplace(message.id, chance());
  std::ranges::stable_sort(messages, {}, [&](auto& message) { return places[message.id]; });
}
bool IsAnswer(int message) {  // whether the message answers the present request
  auto& readers = GCMessage::GetObservers();
  auto reader = readers.find(message);
  auto answers = reader == readers.end() ? std::span<const int16_t>() : reader->second.answers;
  return answers.empty() ? asked == message - 1 : std::ranges::count(answers, asked) > 0;
}
// Removes and returns the messages, from position `from` on, that could also come without a request.
std::vector<SessionLog::Message> TakeNews(std::vector<SessionLog::Message>& messages, size_t from) {
  auto news = std::stable_partition(
      messages.begin() + static_cast<std::ptrdiff_t>(std::min(from, messages.size())), messages.end(), [](auto& message) {
        auto promise = Promises().find(message.id);
        return IsAnswer(message.id) || promise == Promises().end() || !promise->second.contains(unasked);
      });
  std::vector<SessionLog::Message> taken(news, messages.end());
  messages.erase(news, messages.end());
  return taken;
}
bool IsPromised(const Player& player, int message) {
  bool wasAsked = &player == asker;
  if (tellsAll || (wasAsked && IsAnswer(message))) return true;
  auto promise = Promises().find(message);
  return promise != Promises().end() && (promise->second.contains(unasked) || (wasAsked && promise->second.contains(asked)));
}
}  // namespace

Realm& Realm::Running() { return *realm; }
bool GameServer::Enter(When when, std::string key, Half half) {
  constexpr std::string_view onlyRead = "const ";  // CHANGED can have a const parameter, but the record's name lacks it
  if (key.starts_with(onlyRead)) key.erase(0, onlyRead.size());
  if (when == When::Request && Halves(when).contains(key)) throw std::logic_error("two handlers for request " + key);
  Halves(when).emplace(std::move(key), half);
  return true;
}
std::map<int, std::set<int>>& GameServer::Promises() {
  static std::map<int, std::set<int>> all;
  return all;
}
std::map<int, GameServer::RequestForm>& GameServer::RequestForms() {
  static std::map<int, RequestForm> forms;
  return forms;
}
std::vector<int> GameServer::Requests() {
  std::vector<int> ids;
  for (auto& [id, half] : Halves(When::Request)) ids.push_back(std::stoi(id));
  return ids;
}
std::vector<std::string> GameServer::TakeUnpromised() {
  std::lock_guard lock(unpromisedLock);
  return std::exchange(unpromised, {});
}
void GameServer::Player::Send(int id, const std::string& bytes) {
  constexpr size_t most = 1000;
  auto& session = Get<Admission>();
  if (session.cookie.empty()) return;  // the player isn't logged in
  if (!IsPromised(*this, id)) {
    auto fault = Str("message ", id, " isn't promised with request ", asked, this == asker ? "" : " of another player");
    Log::Error(fault);
    std::lock_guard lock(unpromisedLock);
    return unpromised.push_back(fault);
  }
  auto& waiting = realm->SessionLogOf(*this).waiting;
  waiting.push_back({static_cast<int16_t>(id), bytes});
  if (waiting.size() <= most) return;
  Get<EndedSessions>().Add(session, EndedSessions::TooLong);  // a player who is away for so long must log in again
  waiting.clear();
}
Player& GameServer::Me() { return me ? *me : throw EmptyUse("no player asks"); }
GameServer::AskingAs::AskingAs(Player& player) : before_(std::exchange(me, &player)) {}
GameServer::AskingAs::~AskingAs() { me = before_; }
std::map<int64_t, Player>& GameServer::Players() { return realm->players; }

Kept& GameServer::World() { return realm->shared; }
int32_t GameServer::Verdict() {
  constexpr int32_t done = 1000, busy = -1;
  return realm->refuses ? busy : done;
}
void GameServer::Be(Mood to) { mood = to; }
int64_t GameServer::Now() { return realm->clock(); }
DateTime GameServer::TimeOfRealm() { return DateTime::At(Now() + realm->zoneMinutes * 60'000LL); }
int GameServer::Roll(int from, int to) {
  if (to < from) throw std::invalid_argument("there is nothing to draw from");
  return from + static_cast<int>(realm->random() % static_cast<uint64_t>(to - from + 1));
}

Realm::Realm(std::string sampleFolder, std::string data, uint64_t seed)
    : sample(std::move(sampleFolder)), random(seed), data_(std::move(data)), seed_(seed) {
  FinishWriting();
  shared = Kept(FilesOf("world"));
  for (auto& folder : {data_, sample}) {
    std::error_code none;
    for (auto& entry : std::filesystem::directory_iterator(folder + "/players", none))
      if (int32_t id = std::atoi(entry.path().stem().c_str());
          id > 0 && entry.path().extension() == ".json" && !players.contains(id)) {
        auto& player = players.try_emplace(id, id, FilesOf("players/" + std::to_string(id))).first->second;
        if (auto line = data_.empty() ? std::nullopt : Files::Read(FileOfLine(id))) player.line_ = SessionLog::Read(*line);
      }
  }
}

std::vector<std::string> Realm::FilesOf(const std::string& name) const {
  return {data_.empty() ? "" : data_ + "/" + name + ".json", sample + "/" + name + ".json"};
}
Player& Realm::AddPlayer() {
  constexpr int32_t first = 4711;
  int32_t id = players.empty() ? first : std::max(first, players.rbegin()->second.id + 1);
  auto files = FilesOf("players/" + std::to_string(id));
  files.back() = sample + "/players/" + newcomer + ".json";
  files.push_back(sample + "/players/new.json");
  auto& player = players.try_emplace(id, id, files).first->second;
  player.OwnAll();
  return player;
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
  bool well = Try(what,
                  [&] {
                    tellsAll = player != nullptr;
                    run();
                    tellsAll = false;
                  }) &&
              Keep();
  tellsAll = false;
  me = before;
  return well;
}
bool Realm::Try(std::string_view what, const std::function<void()>& run) {
  return Guard(what, [&] {
    try {
      if (me) {
        me->Get<Presence>().Ask(clock());
        BeginDay();
      }
      run();
      TellChanges();
    } catch (...) {
      Undo();
      throw;
    }
  });
}
void Realm::UndoRecords() {
  shared.Undo();
  for (auto& [id, one] : players) one.Undo();
}
void Realm::Undo() {
  UndoRecords();
  lines_.clear();
  refuses = false;
}
void Realm::BeginDay() {
  auto& day = me->Get<DayState>().day;
  if (day == Day()) return;
  day = Day();
  RunAll(When::Day);
}
std::ranges::iota_view<int64_t, int64_t> Realm::NewDays(int64_t& last) const {
  constexpr int64_t most = 30;  // limits the days after a long time, for example if the clock was wrong for years
  int64_t next = Day() + 1, before = std::exchange(last, Day());
  return {before == 0 ? next - 1 : std::clamp(before + 1, next - most, next), next};
}
void Realm::TellChanges() {
  constexpr size_t mostOfAPlayer = 4 << 20;  // the most that a feature can store for one player
  // A CHANGED handler may change other records, so this is repeated until nothing changes any more.
  auto* before = me;
  for (bool again = true; again;) {
    again = false;
    shared.Changed();
    for (auto& [id, one] : players)
      for (auto& name : one.Changed(mostOfAPlayer)) {
        me = &one;
        RunAll(When::Change, name);
        again = true;
      }
  }
  me = before;
}

// Writes several files as one change. First the new files are written next to the old ones. They become valid as soon as the list
// of them has been written.
bool Realm::Keep() {
  std::vector<Kept*> all{&shared};
  for (auto& [id, one] : players) all.push_back(&one);
  std::vector<std::pair<std::string, std::string>> files;
  for (auto* kept : all)
    if (kept->IsToWrite()) files.emplace_back(kept->File(), kept->Text());
  if (!data_.empty())
    for (auto& [player, line] : lines_) files.emplace_back(FileOfLine(player->id), line.Bytes());

  if (!files.empty()) {
    std::string list;
    bool written = std::ranges::all_of(files, [&](auto& file) {
      list += file.first + '\n';
      return Files::Write(file.first + nextEnding, file.second);
    });
    if (!written || !Files::Write(data_ + nextList, list)) {
      std::error_code none;
      for (auto& [path, text] : files) std::filesystem::remove(path + nextEnding, none);
      Undo();
      return false;
    }
    FinishWriting();
  }
  for (auto* kept : all) kept->Commit();
  for (auto& [player, line] : std::exchange(lines_, {})) player->line_ = std::move(line);
  return true;
}
void Realm::FinishWriting() {
  auto list = data_.empty() ? std::nullopt : Files::Read(data_ + nextList);
  if (!list) return;
  std::error_code error;
  for (auto path : MUtils::Split(*list, "\n")) {
    if (path.empty()) continue;
    std::filesystem::rename(Str(path, nextEnding), path, error);
    // A file that is missing was already renamed before an interruption.
    if (error && error != std::errc::no_such_file_or_directory) Log::Error(Str("can't write ", path, ": ", error.message()));
  }
  std::filesystem::remove(data_ + nextList, error);
}
std::string Realm::FileOfLine(int32_t player) const { return Str(data_, "/players/", player, ".line"); }

void Realm::TellLogin() { RunAll(When::Login); }

// Draws anew each time, although a request that was refused keeps its random numbers for the next time.
bool Realm::IsRefusedByChance(int id) {
  if (refusesOneIn == 0) return false;
  auto chance = random;
  chance.discard(static_cast<unsigned long long>(drawn_[{asker->id, id}]++));
  return chance() % static_cast<uint64_t>(refusesOneIn) == 0;
}

void Realm::Handle(int id, std::string_view body) {
  auto half = Halves(When::Request).find(std::to_string(id));
  if (half == Halves(When::Request).end()) {
    if (!ReplyByFile(Str(sample, "/replies/", id, ".json")))
      Log::Info(Str("request ", id, " is unknown, ", body.size(), " bytes"));
    return;
  }
  MsgReader request(body);
  refuses = IsRefusedOnce(id) || IsRefusedByChance(id);
  half->second(request);
  if (refuses) UndoRecords(), --asked_[{asker->id, id}];  // its luck is still to come
  refuses = false;
  request.Read<Extension>();
  if (request.Left() > 0) throw BadData(Str(request.Left(), " bytes more than its handler reads"));
}

// The same seed gives the same random numbers for the same request, whatever other requests came before.
void Realm::BeginChance(const Player& player, int request) {
  std::seed_seq sequence{seed_, seed_ >> 32, static_cast<uint64_t>(player.id), static_cast<uint64_t>(request),
                         static_cast<uint64_t>(asked_[{player.id, request}]++)};
  random.seed(sequence);
}

// The request consists of serial, player, length, id and body, and a list of the serials that the client has no confirmation of.
WebReply Realm::Answer(Player& player, std::string_view post) {
  MsgReader reader(post);
  auto serial = reader.readShort();
  if (reader.readInt() != player.id) throw BadData("another player's request");
  auto length = reader.readInt();
  if (length < 6 || reader.Left() < static_cast<size_t>(length) - 4) throw BadData("the request ends early");
  auto request = reader.readBytes(static_cast<size_t>(length) - 4);
  MsgReader from(request);
  auto id = from.readShort();
  reader.readShort();
  reader.readShort();
  auto unconfirmed = reader.Read<std::vector<int16_t>>();
  if (unconfirmed.size() > MsgWriter::SERIAL_NUMBER_MAX) throw BadData("more is unconfirmed than there are serials");

  lastRequests[player.id] = clock();

  // A repeated request isn't carried out again. It gets the same answer.
  WebReply reply{.name = std::to_string(id)};
  auto* known = player.line_.Find(serial);
  if (!known || known->request != request) {
    if (player.line_.IsPast(serial)) {
      reply.status = 410;
      return reply;
    }
    auto* before = std::exchange(me, &player);
    realm = this;
    BeginChance(player, id);
    asker = &player;
    asked = id;
    auto waited = SessionLogOf(player).waiting.size();
    Try(Str("request ", id), [&] { Handle(id, from.readBytes(from.Left())); });  // invalid requests are answered too
    if (mood == Mood::Untidy && id != theLogin) Mix(SessionLogOf(player).waiting, random);
    if (mood == Mood::Senseless)
      for (auto& message : SessionLogOf(player).waiting)
        message.bytes = Distort(message.id, message.bytes, random).value_or(message.bytes);
    std::vector<SessionLog::Message> later;
    if (mood == Mood::Tardy && id != theLogin) later = TakeNews(SessionLogOf(player).waiting, waited);
    SessionLogOf(player).Give(serial, std::string(request), unconfirmed);
    std::ranges::move(later, std::back_inserter(SessionLogOf(player).waiting));
    bool kept = Keep();
    me = before;
    asker = nullptr;
    asked = 0;
    if (!kept) {
      reply.status = 503;
      return reply;
    }
  }
  // Answers may get lost or arrive in a different order. So each reply also contains the earlier answers that the client hasn't
  // confirmed, in their order.
  auto& line = player.line_;
  for (auto& answer : line.answers)
    if ((answer.serial == serial || std::ranges::count(unconfirmed, answer.serial) > 0) && &answer == line.Find(answer.serial))
      reply.body += answer.block;
  return reply;
}
