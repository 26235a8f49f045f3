/*
 * Plays a client against the game's servers and checks what a line of chat leads to: an entry in
 * chat->lists, a cell in the talk panel, a spent horn or an opened panel. Lines go out through the
 * panel, through SystemDataCenter or from the server's side, and their effect is read after Run
 * has given the answers time to arrive. The lists are indexed by channel, and world lines arrive
 * in list 0. Code passed to servers.As runs on the server as the player, which is how the tests
 * change what a client can't.
 */
#include "servers/social/chat.h"

#include "core/localization.h"
#include "gear/soul_gems/gem_data_center.h"
#include "hero/ids.h"
#include "net/server_time.h"
#include "player/bag_data_center.h"
#include "player/role_data_center.h"
#include "player/role_messages.h"
#include "player/role_records.h"
#include "player/vip_messages.h"
#include "servers/club/clubs.h"
#include "servers/game.h"
#include "social/chat/ids.h"
#include "social/chat/talk_panel.h"
#include "social/chat/translation.h"
#include "social/login_centre.h"
#include "social/red_packets/ids.h"
#include "social/red_packets/red_packets.h"
#include "staticdata/static_data_center.h"
#include "tests/playing_screens.h"
#include "tests/touching.h"
#include "ui/ids.h"

using SystemDataCenter::chat;

TEST_F(PlayingScreens, ALineReachesEveryoneWithTheHeroThatGoesWithIt) {
  // The panel starts with this text in its input field. The name in brackets becomes the link, and
  // only the rest is shown as content.
  auto* talk = Open<UITalkPanel>(UIPanelDefine::TalkPanel, Args::Of("[Borrumgar] has arrived"));
  Run(0.5);
  // The hero is chosen by key 1, but the line carries his number 10010, as readers don't know the
  // player's keys.
  chat->shareHeroKey = 1;
  talk->OnItemClick();
  talk->OnItemClick();  // nothing is typed now
  Run(1);
  auto& lines = chat->lists[0];
  ASSERT_EQ(lines.size(), 2) << "the line, and an answer to it";
  EXPECT_EQ(lines[0]->_data->chatParam.intParamList, std::vector<int32_t>{10010});
  // A cell has two halves: mine for the player's own lines, other for those of everybody else.
  auto* shown = dynamic_cast<UIUseHornItem*>(talk->grid->Cells().at(0));
  EXPECT_TRUE(shown->mine->link->Owner().ActiveSelf());
  EXPECT_EQ(shown->mine->contentLabel->text, "has arrived");
  shown->mine->link->OnClick();
  Run(0.5);
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::UIHeroComposePanel)) << "who touches the link sees the hero";

  talk->inputWords->value = "again";
  // Only about 1.5 s have passed since the first line. The line is held back, and its text must
  // stay so that the player can send it later.
  talk->OnItemClick();
  Run(0.5);
  EXPECT_EQ(talk->inputWords->value, "again") << "too soon after the one before";
}

TEST_F(PlayingScreens, AWorldMessageShowsAlthoughTheTeamChannelGetsOneToo) {
  auto* talk = Open<UITalkPanel>(UIPanelDefine::TalkPanel);
  Run(0.5);
  servers.As(player, [] {
    // The same words go to two channels while the panel shows the world's, so exactly one cell is
    // right: none would mean the team's line drove it out, two that the channels mix.
    for (auto channel : {EmTalkMsgType::World, EmTalkMsgType::Team}) {
      WorldOut line{.msgtype = static_cast<int32_t>(channel), .uid = 2, .name = "Yrsa", .content = "Well met!"};
      Me().Send(GC_WorldOut_Content_Msg{.worldOutList = {Make<WorldOut>(line)}});
    }
  });
  Run(6);
  EXPECT_EQ(talk->grid->Cells().size(), 1);
}

TEST_F(PlayingScreens, AfterSendingAMessageThePlayerCanTypeTheNext) {
  auto* talk = Open<UITalkPanel>(UIPanelDefine::TalkPanel);
  Touch(*this, "click City/UITalkPanel/inputWords");
  Input::Text("hello");
  Input::KeyDown(Input::Key::Enter);
  Run(0.5);
  // The field isn't touched again, so this arrives only if it kept the focus. If "hello" had
  // stayed, both texts would stand there together.
  Input::Text("and more");
  Run(0.5);
  EXPECT_FALSE(chat->lists[0].empty());
  EXPECT_EQ(talk->inputWords->value, "and more");
}

TEST_F(PlayingScreens, ARefusedMessageStaysInTheInputField) {
  auto* talk = Open<UITalkPanel>(UIPanelDefine::TalkPanel);
  // A thousand letters are more than a line may have. Nothing may reach the list, and the player
  // must not lose what was written.
  std::string story(1000, 'a');
  talk->inputWords->value = story;
  talk->OnItemClick();
  Run(0.5);
  EXPECT_TRUE(chat->lists[0].empty());
  EXPECT_EQ(talk->inputWords->value, story);
}

TEST_F(PlayingScreens, AHiddenVipLevelIsntShownInTheChat) {
  servers.As(player, [] { Me().Get<RoleInfoBean>().vipLv = 3; });
  // Says something and gives the VIP level on the player's newest line. The search runs from the
  // end, as older lines and answers from others are in the list too. No line gives -1, which can't
  // be mistaken for the 0 of a hidden level.
  auto seen = [&] {
    SystemDataCenter::Say(EmTalkMsgType::World, "hello");
    Run(0.5);
    auto& lines = chat->lists[0];
    auto own = std::find_if(lines.rbegin(), lines.rend(), [](auto& line) { return line->_data->uid == Session::roleKey; });
    return own == lines.rend() ? -1 : (*own)->_data->vip;
  };
  EXPECT_EQ(seen(), 3);
  VipCGMessage::CG_VipSwitch(1, true);
  EXPECT_EQ(seen(), 0);
}

TEST_F(PlayingScreens, HornsAreUsedUpOnceTheFreeOnesAre) {
  auto horns = [] { return BagDataCenter::GetItemNumByID(StaticDataCenter::GetConstVO()->social.worldoutid); };
  // One horn is given on the server. The player must have had none before, since exactly 1 is
  // expected below.
  servers.As(player, [] { Give({ItemKinds::NormalItem, StaticDataCenter::GetConstVO()->social.worldoutid, 1}); });
  int free = StaticDataCenter::GetConstVO()->social.freetalknum;
  // Uses up the free lines. The horn must still be there afterwards, because free ones go first.
  for (int i = 0; i < free; ++i) {
    SystemDataCenter::Say(EmTalkMsgType::World, "hello");
    Run(0.2);
  }
  EXPECT_EQ(chat->freeChatTimes, 0);
  EXPECT_EQ(horns(), 1);
  // With no free line left this one costs the horn, and the next, with neither, must not appear at
  // all.
  SystemDataCenter::Say(EmTalkMsgType::World, "hello");
  Run(0.5);
  EXPECT_EQ(horns(), 0);
  auto said = chat->lists[0].size();
  SystemDataCenter::Say(EmTalkMsgType::World, "hello");
  Run(0.5);
  EXPECT_EQ(chat->lists[0].size(), said);
}

TEST_F(PlayingScreens, FreeHornsAreKnownAlsoWhenTheServerFirstRefusesToTell) {
  chat->freeChatTimes = 0;  // nobody has said anything since the login
  // The panel asks when it opens and is refused. It isn't opened again later, so the number can
  // only come from asking once more by itself within the 6 s.
  servers.Refuse(1);
  OpenPanel(UIPanelDefine::UseHornPanel);
  Run(1);
  EXPECT_EQ(chat->freeChatTimes, 0);
  servers.Refuse(0);
  Run(6);
  EXPECT_GT(chat->freeChatTimes, 0);
}

TEST_F(PlayingScreens, AClubsCallInTheChatOpensThatClub) {
  constexpr int club = 7;
  // A reference to the list itself, so it also shows calls that arrive later.
  auto& calls = chat->lists[static_cast<size_t>(EmTalkMsgType::ClubJoin)];
  EXPECT_FALSE(calls.empty()) << "those of the day";
  // The calls of the day are removed so that the sizes below count only those made here.
  calls.clear();
  SystemDataCenter::ClubAdvertisment(club, "Wolves", "Join us!");
  Run(0.5);
  EXPECT_TRUE(calls.empty()) << "only members may call";
  // Membership is set on the server, which decides whether a call is let through.
  servers.As(player, [] { Me().Get<RoleInfoBean>().clubId = club; });
  SystemDataCenter::ClubAdvertisment(club, "Wolves", "Join us!");
  Run(0.5);
  ASSERT_EQ(calls.size(), 1);
  // The club's name stands in brackets before the text, and its number goes along for the link to
  // open.
  EXPECT_EQ(calls[0]->_data->content, "[Wolves]Join us!");
  EXPECT_EQ(calls[0]->_data->chatParam.intParamList, std::vector<int32_t>{club});

  // This name has brackets of its own, which gives "[[WW] Wolves]Join us!". Cutting at the first
  // closing bracket would leave " Wolves]Join us!" as the text.
  SystemDataCenter::ClubAdvertisment(club, "[WW] Wolves", "Join us!");
  auto* talk = Open<UITalkPanel>(UIPanelDefine::TalkPanel);
  talk->tabCtrl->SelectTab(static_cast<int>(EmTalkMsgType::ClubJoin));
  Run(1);
  ASSERT_EQ(talk->grid->Cells().size(), 2);
  for (auto* line : talk->grid->Cells())
    EXPECT_EQ(dynamic_cast<UIUseHornItem*>(line)->mine->contentLabel->text, "Join us!") << "beside the link";
}

TEST_F(PlayingScreens, TouchingAClubsCallInTheChatAppliesForIt) {
  servers.As(player, [] { Me().Get<RoleInfoBean>().clubId = 0; });
  Open<UITalkPanel>(UIPanelDefine::TalkPanel);
  // Touches a call that is there from the start, in its other half since somebody else made it.
  // The number after tabCtrl is the tab's and the one after grid the row's.
  Touch(*this, "click City/UITalkPanel/tabCtrl/3\nclick City/UITalkPanel/grid/1/other/link");
  Run(1);
  // The application is looked up in the server's own clubs, so a mere change on the screen
  // wouldn't pass.
  servers.As(player,
             [] { EXPECT_TRUE(std::ranges::any_of(Shared<Clubs>()->all, [](auto& club) { return club.HasApplied(Me().id); })); });
}

TEST_F(PlayingScreens, AClubsWordsWaitForItsMembersOnly) {
  auto& said = chat->lists[static_cast<size_t>(EmTalkMsgType::Club)];
  // Changes the club on the server, loads the role anew and counts the club lines that come with
  // it.
  auto comeBackAs = [&](int club) {
    servers.As(player, [=] { Me().Get<RoleInfoBean>().clubId = club; });
    // Without this, lines from before the login would be counted as if the server had sent them.
    said.clear();
    RoleCGMessage::CG_Loading_Role(true);
    Run(0.5);
    return said.size();
  };
  servers.As(player, [] { Me().Get<RoleInfoBean>().clubId = 7; });
  SystemDataCenter::Say(EmTalkMsgType::Club, "hello");
  Run(0.5);
  EXPECT_EQ(comeBackAs(7), 1);
  // The line was said in club 7, so a member of club 8 must find nothing.
  EXPECT_EQ(comeBackAs(8), 0);
}

TEST_F(PlayingScreens, AGiftIsFoundAtTheNextLoginWhateverWasSaidSince) {
  servers.As(player, [] {
    PostRedPacket(1);
    // A hundred lines after the gift would push it out of a history that kept only the latest
    // lines of all channels together.
    for (int i = 0; i < 100; ++i) PostWords("hello");
  });
  RoleCGMessage::CG_Update_Role(true);  // who is there hears it at once
  Run(0.5);
  // Empties every channel, so that what is found below came with the login.
  chat->lists = {};
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  EXPECT_EQ(chat->lists[static_cast<size_t>(EmTalkMsgType::RedPacket)].size(), 2) << "this one, and that of the day";
  EXPECT_FALSE(chat->lists[static_cast<size_t>(EmTalkMsgType::World)].empty());
}

TEST_F(PlayingScreens, EachDaySomebodyBringsAGiftThatOthersOpenToo) {
  auto& gifts = chat->lists[static_cast<size_t>(EmTalkMsgType::RedPacket)];
  for (size_t day : {1, 2}) {
    // There is one gift on the first day. On the second there are two, because the login brings
    // yesterday's again along with the new one.
    ASSERT_EQ(gifts.size(), day);
    chat->curPickingRedInfo = gifts.back()->_data;
    auto diamonds = RoleDataCenter::Resources().diamond;
    ChargefeeCGMessage::CG_Rob_ChargeFee(gifts.back()->_data->giftKey, ChargefeeCGMessage::Take, true);
    Run(0.5);
    EXPECT_GT(RoleDataCenter::Resources().diamond, diamonds);
    auto* shares = manager->TryGetPanel(UIPanelDefine::UIRedPacketDetailPanel)->Owner().Descendant("gridRedPacket");
    // More than one share means that others have taken from the gift and not just the player.
    EXPECT_GT(shares->GetBelow<UISuperGrid>()->Cells().size(), 1);
    gifts.clear();
    // The server's clock counts milliseconds, so this is one day. The login after it brings the
    // new gift.
    servers.SetTime(SystemDataCenter::Now() + 86'400'000);
    RoleCGMessage::CG_Loading_Role(true);
    Run(0.5);
  }
}

TEST_F(PlayingScreens, ASoulGemIsShownToAll) {
  constexpr int kind = 115;
  servers.As(player, [] { Give({ItemKinds::Yuhun, kind, 1}); });
  RoleCGMessage::CG_Update_Role(true);
  Run(0.5);
  // The player has no gem with this key, so nothing may be sent. A line for it would come first
  // and fail the check of lines[0] below.
  SystemDataCenter::ShareYuhun(404, "look!");  // somebody else's
  auto& own = YuHunDataCenter::gems->yuhunInfoBeanDic;
  // The key is taken from the first entry next, so there has to be one.
  ASSERT_EQ(own.size(), 1);
  SystemDataCenter::ShareYuhun(own.begin()->first, "look!");
  Run(0.5);
  auto& lines = chat->lists[0];
  ASSERT_FALSE(lines.empty());
  // Others get the gem's kind, 115, and not the key, which means something only among the player's
  // own gems.
  EXPECT_EQ(lines[0]->_data->chatParam.intParamList, std::vector<int32_t>{kind});
  auto* talk = Open<UITalkPanel>(UIPanelDefine::TalkPanel);
  Run(0.5);
  auto* shown = dynamic_cast<UIUseHornItem*>(talk->grid->Cells().at(0));
  EXPECT_TRUE(shown->mine->link->Owner().ActiveSelf());
  EXPECT_EQ(shown->mine->contentLabel->text, "look!");
}

TEST_F(PlayingScreens, OtherPlayersChatLinesCanBeTranslated) {
  auto* talk = Open<UITalkPanel>(UIPanelDefine::TalkPanel);
  servers.As(player, [] {
    WorldOut line{.uid = 2, .name = "Yrsa", .content = "Qui vient au boss ce soir ?"};
    Me().Send(GC_WorldOut_Content_Msg{.worldOutList = {Make<WorldOut>(line)}});
  });
  Run(1);
  // Presses the translate button of the first cell and gives what its line holds a second later,
  // which is empty if no translation came.
  auto translate = [&] {
    dynamic_cast<UIUseHornItem*>(talk->grid->Cells().at(0))->other->OnTranslateClick();
    Run(1);
    return chat->lists[0].at(0)->translated;
  };
  servers.Show("rtmLogin.py", "token error");
  int refusals = 0;
  // Adds 1 for each log line that has the error in it. It writes into a local variable and so has
  // to be removed before the test ends.
  auto listener = Log::AddReceiver([&](Severity, std::string_view line) { refusals += line.find("token error") != line.npos; });
  // Closing and starting again forces a new login, which now meets the error.
  RtmTool::CloseRtm();
  RtmTool::StartRtm();
  Run(4);
  Log::RemoveReceiver(listener);
  // Two attempts in 4 s show that it tries again, but with a pause between.
  EXPECT_EQ(refusals, 2) << "it isn't asked all the time";
  EXPECT_EQ(translate(), "") << "the service doesn't know the player";
  servers.Show("rtmLogin.py", "");
  Run(5);
  EXPECT_EQ(translate(), "Who comes to the boss tonight?") << "another token was asked for";

  servers.As(player, [] {
    // Twenty lines more fill the grid beyond what it shows at once, so that there is something to
    // scroll.
    for (int i = 0; i < 20; ++i) {
      WorldOut line{.uid = 2, .name = "Yrsa", .content = "Qui vient au boss ce soir ?"};
      Me().Send(GC_WorldOut_Content_Msg{.worldOutList = {Make<WorldOut>(line)}});
    }
  });
  RoleCGMessage::CG_Update_Role(false);
  Run(1);
  // The translation is held back while the player scrolls from the last line to the first, and
  // comes only after that.
  servers.Fail("translate.py", Fault::Hold);
  dynamic_cast<UIUseHornItem*>(talk->grid->Cells().back())->other->OnTranslateClick();
  Run(0.5);
  talk->grid->SelectItem(0, false, true, false);
  Run(0.5);
  servers.LetGo();
  Run(1);
  // The translation must really have arrived, or the unchanged place below would prove nothing.
  EXPECT_NE(chat->lists[0].back()->translated, "");
  EXPECT_EQ(talk->grid->GetOffsetNow(), 0) << "who has scrolled on stays there";
}
