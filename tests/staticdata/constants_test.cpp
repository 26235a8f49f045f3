/*
 * Changes one constant at a time, refuses the client's requests for 20 seconds and counts what it
 * sends meanwhile. It has to go on asking, but with pauses, even if the table sets the pause to 0.
 */
#include "net/messages.h"
#include "player/horns.h"
#include "pvp/team/ids.h"
#include "pvp/team/team_fighting.h"
#include "social/chat/ids.h"
#include "tests/changed_table.h"
#include "tests/playing_screens.h"

// The servers are asked again and again for what they don't tell by themselves.
TEST_F(PlayingScreens, NoConstantMakesTheGameAskWithoutAPause) {
  struct {
    const char *from, *to;
    std::function<void()> begin;
  } cases[] = {
      {",30000,5000,", ",0,5000,", [] { RoleDataCenter::RequestLouder(); }},
      {",5,5000", ",5,500",
       [] { OpenPanel(UIPanelDefine::TeamFightingTimePanel, TeamFightingDataCenter::GetTeamMainList()[0]->id); }},
  };
  for (auto& [from, to, begin] : cases) {
    LoadAllWithChanged("constantTemplateVO", {{from, to}});
    servers.Refuse(1);
    // The serial number rises with the messages that are sent, so the difference is their count.
    // Between 6 and 49 are allowed, which is less than 2.5 a second.
    int before = MsgWriter::serialNumber;
    begin();
    Run(20);
    int asked = MsgWriter::serialNumber - before;
    EXPECT_GT(asked, 5) << to;
    EXPECT_LT(asked, 50) << to;
    servers.Refuse(0);
    manager->ClearPanel(false);
  }
}
