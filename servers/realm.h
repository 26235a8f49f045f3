#pragma once
#include <random>
#include <ranges>

#include "servers/page.h"

// The state of the servers: the players, and the data that they share. Only one thread uses it at a time.
class Realm {
 public:
  // Loads and stores players and shared records below `data`; if that is empty they are only kept in memory. `sample` holds the
  // initial players, and players/new.json, the records of a new player. Another file there can replace it.
  Realm(std::string sample, std::string data, uint64_t seed);
  static Realm& Running();  // the realm that this thread is using

  // Runs a function, optionally for a player. Its changes are stored if it succeeds. They are undone if it throws, or if they
  // can't be stored.
  bool Run(std::string_view what, Player* player, const std::function<void()>& run);
  // Answers a player's message, and adds other news for him.
  WebReply Answer(Player& player, std::string_view post);
  void TellLogin();  // runs AT_LOGIN for the present player
  // Days begin at 5 o'clock, weeks on Monday.
  int64_t Day() const { return SinceFive() / dayLength; }  // a running number
  int64_t Week() const { return (Day() + 3) / 7; }
  int Weekday() const { return static_cast<int>((Day() + 3) % 7) + 1; }  // 1: Monday
  int64_t BeginOf(int64_t day) const { return day * dayLength - AheadOfClock(); }
  // The days that have begun since the last call, which `last` remembers. On each new day the first player's request settles what
  // is due for everybody, including days on which nobody was online.
  std::ranges::iota_view<int64_t, int64_t> NewDays(int64_t& last) const;
  int64_t UntilNextDay() const { return dayLength - SinceFive() % dayLength; }  // milliseconds
  int64_t UntilNextWeek() const { return UntilNextDay() + (7 - Weekday()) * dayLength; }

  Player& AddPlayer();
  // Sends an e-mail to a player. It becomes a file below `data`, named after the address. The log tells where it is.
  void Mail(const std::string& address, const std::string& text);
  // Deletes the messages that wait for the player's last session.
  void BeginSession(Player& player) { SessionLogOf(player) = {}; }

  const std::string sample;
  Kept shared;
  std::map<int64_t, Player> players;  // by their id
  std::mt19937_64 random;
  std::function<int64_t()> clock;
  int zoneMinutes = 0;
  std::string newcomer = "new";
  int refusesOneIn = 0;                     // refuses one of this many requests; 0: none
  bool refuses = false;                     // the present request is being refused
  bool plain = false;                       // messages are neither compressed nor scrambled
  std::map<std::string, std::string> mail;  // the last e-mail for each address
  std::map<int64_t, int64_t> lastRequests;  // time of each player's last request since the servers were started
  std::map<Host, std::string> addresses;    // for example http://127.0.0.1:7700

 private:
  friend class GameServer::Player;
  static constexpr int64_t dayLength = 86'400'000;
  int64_t AheadOfClock() const { return (zoneMinutes - 5 * 60) * 60'000LL; }
  int64_t SinceFive() const { return clock() + AheadOfClock(); }
  void Handle(int id, std::string_view request);
  void BeginChance(const Player& player, int request);
  bool IsRefusedByChance(int request);
  void BeginDay();
  // The steps of Run. Try changes records and collects the messages for players. Keep stores both, and only then are they valid.
  // If either fails, nothing has changed.
  bool Try(std::string_view what, const std::function<void()>& run);
  bool Keep();
  void TellChanges();
  void Undo();
  void UndoRecords();  // keeps the collected messages
  void FinishWriting();
  std::vector<std::string> FilesOf(const std::string& name) const;
  std::string FileOfLine(int32_t player) const;

  const std::string data_;
  const uint64_t seed_;
  std::map<std::pair<int32_t, int>, uint32_t> asked_;  // how often each player has sent each request
  std::map<std::pair<int32_t, int>, uint32_t> drawn_;  // how often it was drawn whether to refuse it
  SessionLog& SessionLogOf(Player& player) { return lines_.try_emplace(&player, player.line_).first->second; }
  std::map<Player*, SessionLog> lines_;  // new states for the players who are affected; Keep makes them valid
};
