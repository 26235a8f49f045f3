/*
 * Compares the layout of the network messages with a list kept in a text file. Protocol writes the
 * present layout as text: a line for each message by number, then the records that messages
 * contain. The forms fill a shared map of records while they are written, so the records can't be
 * listed until the messages are done. Both texts are then split into sets of lines, and whatever
 * stands in just one of them is reported.
 */
#include <gtest/gtest.h>

#include "battle/war_messages.h"
#include "club/boss/club_boss_messages.h"
#include "club/instance/club_battle_messages.h"
#include "club/war/club_war.h"
#include "commerce/activity/activity_requests.h"
#include "commerce/payment/growth_fund.h"
#include "engine/files.h"
#include "hero/hero_messages.h"
#include "player/bag_messages.h"
#include "player/rankings.h"
#include "player/role_messages.h"
#include "servers/game.h"
#include "servers/promises.h"
#include "tests/chosen.h"

namespace {
constexpr const char* file = "tests/net/protocol.txt";

// Each message of the client and of the servers by its number, then the records in them.
std::string Protocol() {
  Wire::Records records;
  // Sorted by number, so the text doesn't depend on the order in which messages were registered.
  std::map<int, std::string> lines;
  for (auto& [id, form] : GameServer::RequestForms()) lines[id] = form(records);
  // The requests below have no form among those of the servers, so they are entered by hand; a
  // request that the servers begin to answer is found by RequestForms.
  auto add = [&](auto& request, const char* name) { lines[request.id] = Str(name, '(', request.Form(records), ')'); };
  // The sample servers have no use for these.
#define UNANSWERED(request) add(request, #request)
  UNANSWERED(WarCGMessage::CG_War_End);
  UNANSWERED(WarCGMessage::CG_Show_War_Star_Reward);
  UNANSWERED(ClubbossCGMessage::CG_Get_Club_BossRanking);
  UNANSWERED(ClubbossCGMessage::CG_ClubBoss_Buy_BattleCount);
  UNANSWERED(ClubbossCGMessage::CG_ClubBoss_Lv_Reward_List);
  UNANSWERED(ClubbossCGMessage::CG_Get_ClubBoss_Lv_Reward);
  UNANSWERED(ClubbossCGMessage::CG_Club_Boss_reset);
  UNANSWERED(ClubBattleCGMessage::CG_Club_Battle_Show_Inspire);
  UNANSWERED(ClubBattleCGMessage::CG_Club_Battle_Show_Help_Hero);
  UNANSWERED(ClubfightCGMessage::CG_Show_Club_Fight_Info);
  UNANSWERED(ActivityCGMessage::CG_Activity_Plane);
  UNANSWERED(ActivityCGMessage::CG_Buy_Favorable_Item);
  UNANSWERED(LevelupfundCGMessage::CG_Active_LevelUpFund);
  UNANSWERED(HeronewCGMessage::CG_HeroFragment_ShowList);
  UNANSWERED(HeronewCGMessage::CG_UpTrait_HeroInfo);
  UNANSWERED(HeronewCGMessage::CG_Show_Skin_Data);
  UNANSWERED(HeronewCGMessage::CG_Show_Obtain_HeroIds);
  UNANSWERED(BagInfoCGMessage::CG_Show_BagInfo_List);
  UNANSWERED(BagInfoCGMessage::CG_Sort_BagInfo);
  UNANSWERED(RankCGMessage::CG_Rank_Task_Detial_Show);
  UNANSWERED(RoleCGMessage::CG_Aync_Request);

  std::set<std::string> messages;
  for (auto& [id, reader] : GCMessage::GetObservers()) {
    // This call also enters the message's fields into records, so it must come before
    // records.at(name).
    auto name = reader.form(records);
    messages.insert(name);
    lines[id] = Str(name, '(', records.at(name), ')');
    for (int request : reader.answers) lines[id] += Str(" answers ", request);
    // Besides numbers of requests a promise may hold two special values, for messages that come
    // unasked and for those that come at login. They are written as words.
    if (auto promise = Promises().find(id); promise != Promises().end())
      for (int request : promise->second)
        lines[id] += request == unasked    ? " comes unasked"
                     : request == theLogin ? " comes at login"
                                           : Str(" comes with ", request);
  }
  std::string text;
  // Messages numbered 31900 or higher don't get into the text.
  constexpr int ofTests = 31900;
  for (auto& [id, line] : lines)
    if (id < ofTests) text += Str(id, ' ', line, '\n');
  text += '\n';
  // Messages stand among the records as well; they have their lines above already and are passed
  // over here.
  for (auto& [name, fields] : records)
    if (!messages.contains(name)) text += Str(name, '(', fields, ")\n");
  return text;
}

// As a set it ignores order and repeated lines, so moving a line within the file is no difference.
std::set<std::string> Lines(const std::string& text) {
  std::istringstream from(text);
  std::set<std::string> lines;
  for (std::string line; std::getline(from, line);) lines.insert(line);
  return lines;
}

// A field that was swapped, widened or left out breaks the game with every server that there is. Whoever means it starts this
// with PROTOCOL=1, which writes the list anew.
TEST(Protocol, StaysAsTheServersKnowIt) {
  auto now = Protocol();
  if (Chosen("PROTOCOL", 0) > 0) { ASSERT_TRUE(Files::Write(file, now)); }
  // A missing file counts as an empty one, and then each line of the present layout is reported as
  // new. A changed field gives two reports, the old line as gone and the altered one as new. After
  // writing, the file is read back and the comparison runs all the same.
  auto known = Lines(Files::Read(file).value_or("")), written = Lines(now);
  for (auto& line : known)
    if (!written.contains(line)) ADD_FAILURE() << "not any more: " << line;
  for (auto& line : written)
    if (!known.contains(line)) ADD_FAILURE() << "new: " << line;
}
}  // namespace
