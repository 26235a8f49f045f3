#pragma once
#include <random>
#include <ranges>

#include "servers/page.h"

// What the servers know: the players and what they share. One thing runs at a time.
class Realm {
 public:
  // Players and shared records are kept below `data`, or only here when that is empty. `sample` holds those that are there from
  // the beginning, and players/new.json, what a new one has. Another file there may say what a newcomer has instead.
  Realm(std::string sample, std::string data, uint64_t seed);
  static Realm& Running();  // on this thread

  // Runs a piece of the servers, perhaps for a player. What it changed is kept when it ends well, undone when it throws or when
  // it can't be written down.
  bool Run(std::string_view what, Player* player, const std::function<void()>& run);
  // Answers the message that a player sent, and tells what else there is to say.
  WebReply Answer(Player& player, std::string_view post);
  void TellLogin();  // to who asks: all that AT_LOGIN says
  // Days begin at 5 o'clock, weeks on Monday.
  int64_t Day() const { return SinceFive() / dayLength; }  // counted from some day on,
  int64_t Week() const { return (Day() + 3) / 7; }
  int Weekday() const { return static_cast<int>((Day() + 3) % 7) + 1; }  // from Monday, 1
  int64_t BeginOf(int64_t day) const { return day * dayLength - AheadOfClock(); }
  // Those that have begun since it was asked last, which `last` remembers: the first player of a day settles for everybody what
  // it brings, also for days on which nobody came.
  std::ranges::iota_view<int64_t, int64_t> NewDays(int64_t& last) const;
  int64_t UntilNextDay() const { return dayLength - SinceFive() % dayLength; }  // ms
  int64_t UntilNextWeek() const { return UntilNextDay() + (7 - Weekday()) * dayLength; }

  Player& AddPlayer();
  // Sends an e-mail to a player: it becomes a file below `data` that is named after the address. The log says where it lies.
  void Mail(const std::string& address, const std::string& text);
  // Forgets the messages that still wait for the player's earlier session.
  void BeginSession(Player& player) { SessionLogOf(player) = {}; }

  const std::string sample;
  Kept shared;
  std::map<int64_t, Player> players;  // by their id
  std::mt19937_64 random;
  std::function<int64_t()> clock;
  int zoneMinutes = 0;
  std::string newcomer = "new";
  int refusesOneIn = 0;                     // requests, whatever they ask; 0: none
  bool refuses = false;                     // the present one
  bool plain = false;                       // messages travel neither compressed nor scrambled
  std::map<std::string, std::string> mail;  // the last one by address
  std::map<int64_t, int64_t> lastRequests;  // when they came, by player; those of this run of the servers
  std::map<Host, std::string> addresses;    // http://127.0.0.1:7700

 private:
  friend class GameServer::Player;
  static constexpr int64_t dayLength = 86'400'000;
  int64_t AheadOfClock() const { return (zoneMinutes - 5 * 60) * 60'000LL; }
  int64_t SinceFive() const { return clock() + AheadOfClock(); }
  void Handle(int id, std::string_view request);
  void BeginChance(const Player& player, int request);
  void BeginDay();
  // The steps of Run. Try changes records and notes the messages that players get of it; Keep writes both down, and only then do
  // they count. When either fails, nothing has changed.
  bool Try(std::string_view what, const std::function<void()>& run);
  bool Keep();
  void TellChanges();
  void Undo();
  void UndoRecords();  // the messages that were noted stay
  void FinishWriting();
  std::vector<std::string> FilesOf(const std::string& name) const;
  std::string FileOfLine(int32_t player) const;

  const std::string data_;
  const uint64_t seed_;
  std::map<std::pair<int32_t, int>, uint32_t> asked_;  // how often each player has sent each request
  SessionLog& SessionLogOf(Player& player) { return lines_.try_emplace(&player, player.line_).first->second; }
  std::map<Player*, SessionLog> lines_;  // of the players whom the present run concerns; Keep makes them the valid ones
};
