/*
 * Plays a club member's dice, red packets, donations and contributions through the client and
 * checks its data centers and panels afterwards. The fixture puts the player with 2000 diamonds
 * into club 1 and its hall, and each test starts from there. A test usually sends a CG_ message,
 * gives the answer time with Run, and then reads what the client holds. With servers.As it steps
 * past the client and reads or changes the server's own state, so the two sides can disagree until
 * a later answer brings the client up to date. Expected amounts are mostly differences from values
 * read beforehand, so those readings must stay ahead of the request they measure.
 */
#include "club/dice/dice.h"
#include "club/donation/donation.h"
#include "club/donation/ids.h"
#include "club/hall/club_messages.h"
#include "club/ids.h"
#include "club/members/job_awards.h"
#include "club/red_packet/ids.h"
#include "club/red_packet/red_packet.h"
#include "club/score/contribution.h"
#include "core/text.h"
#include "guidance/tasks/points_box.h"
#include "net/service.h"
#include "player/granted_rewards.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "scene/game_state.h"
#include "servers/club/clubs.h"
#include "servers/game.h"
#include "servers/hero/fragments.h"
#include "servers/social/residents.h"
#include "social/mail/mail_data_center.h"
#include "staticdata/battle/heroes.h"
#include "staticdata/static_data_center.h"
#include "tests/instead.h"
#include "tests/playing_screens.h"
#include "tests/touching.h"
#include "ui/ids.h"
#include "ui/red_points.h"
#include "ui/super_grid.h"
#include "ui/tabs.h"

namespace {
// In the hall of the club that takes everybody.
struct ClubGames : PlayingScreens {
  // Leaves the hall before the base fixture takes down its part, in the reverse order of SetUp.
  void TearDown() override {
    Main::ChangeGameState(Main::GS_NONE);
    PlayingScreens::TearDown();
  }
  void SetUp() override {
    PlayingScreens::SetUp();
    Main::ChangeGameState(Main::GS_CLUB);
    servers.As(player, [] { Give({ItemKinds::Diamond, 0, 2000}); });
    ClubCGMessage::CG_Join_Club(1, true);
    Run(1);
    // A fatal failure in SetUp keeps the test body from running, so the tests can take it for
    // granted that the client knows of club 1.
    ASSERT_EQ(RoleDataCenter::Info().clubId, 1);
  }
  static int64_t Diamonds() { return RoleDataCenter::Resources().diamond; }
  // Tells whether the red point is lit. The event may have no data yet, so that is asked before
  // the first argument is read, and a list that is there but empty counts as unlit too.
  static bool AsksForAGift() {  // today's, with a dot
    auto points = RedPointManager::eventDispatcher.GetData("CLUB_CONTRIBUTE");
    return !points.empty() && !points.Get<RedPointInfos>(0)->empty();
  }
  // Counts the fragments on the server, so a test doesn't depend on whether the client has heard
  // of them yet.
  int Owned(int chip) {
    int owned = 0;
    servers.As(player, [&] { owned = FragmentCount(chip); });
    return owned;
  }
  // Two members have given when he has heard of it.
  void IsGivenTwo(int chip) {
    ClubDonationCGMessage::CG_Request_Donate(chip, "Please!", true);
    // Callers reckon with exactly two gifts, as in owned + 2. A much longer wait could bring more:
    // in 300 seconds the whole request is filled, as MembersGiveWhatIsAskedFor shows.
    Run(70, 10);
    ClubDonationCGMessage::CG_Show_DonateData(true);
    Run(0.5);
  }
};
}  // namespace

// Follows one throw through its stages: thrown, not thrown a second time, changed for free,
// changed for diamonds, paid out, and begun anew.
TEST_F(ClubGames, DiceThatShowNoHeroAreThrownAgain) {
  auto& dice = *ClubShakeDiceDataCenter::dice;
  ClubDiceCGMessage::CG_Club_Enter_Dice(true);
  Run(0.5);
  // Both counts are read after entering, since that answer brings them, and before the throw that
  // lowers the first.
  int throws = dice.shakeDiceData->gameTimes, free = dice.shakeDiceData->changeShakeTimes;
  ClubDiceCGMessage::CG_Club_Start_Dice(true);
  Run(0.5);
  EXPECT_EQ(dice.shakeDiceData->gameTimes, throws - 1);
  // The first throw isn't paid out yet, so this one is refused and costs no turn: the count stays
  // at throws - 1 instead of falling to throws - 2.
  ClubDiceCGMessage::CG_Club_Start_Dice(true);
  Run(0.5);
  EXPECT_EQ(dice.shakeDiceData->gameTimes, throws - 1) << "one throw lies there already";
  // Taken ahead of the free change as well, so the later comparison with before - price also shows
  // that the free one cost no diamonds.
  auto before = Diamonds();
  int heroes = dice.shakeDiceData->imageCount;
  // With 1 the change uses up a free one, with 0 further down it is paid in diamonds.
  ClubDiceCGMessage::CG_Club_Change_Dice(1, true);
  Run(0.5);
  EXPECT_EQ(dice.shakeDiceData->changeShakeTimes, free - 1);
  // A change may turn up further heroes but must not lose one, hence at least as many and not an
  // exact number.
  EXPECT_GE(dice.shakeDiceData->imageCount, heroes) << "heroes stay";
  // Has to be read before the paid change, because that change raises the price for the next one.
  int price = ClubShakeDiceDataCenter::PriceOfChange();
  ClubDiceCGMessage::CG_Club_Change_Dice(0, true);
  Run(0.5);
  EXPECT_EQ(Diamonds(), before - price);
  EXPECT_GT(ClubShakeDiceDataCenter::PriceOfChange(), price);
  ClubDiceCGMessage::CG_Club_Accounts_Dice(true);
  Run(0.5);
  EXPECT_GT(RoleDataCenter::Resources().goldPetScore, 0);
  ClubDiceCGMessage::CG_Club_Enter_Dice(true);  // as after the next login
  Run(0.5);
  EXPECT_EQ(ClubShakeDiceDataCenter::PriceOfChange(), price) << "the next throw begins anew";
}

// He has thrown with another device, and this one doesn't know it.
TEST_F(ClubGames, ARefusedThrowShowsTheThrowThatWasMadeElsewhere) {
  // Closes what the fixture's joining has opened, so that nothing lies over the buttons touched
  // below.
  manager->ClearPanelWithoutMainCity();
  UIPanelManagerGlobal::instance->ClearPanel(false);
  OpenPanel(UIPanelDefine::ShakeDicePanel);
  ClubDiceCGMessage::CG_Club_Start_Dice(true);
  Run(1);
  auto& table = *ClubShakeDiceDataCenter::dice->shakeDiceData;
  // Sets back the client's copy alone, while the server still has the throw. ReceiveData then
  // tells the open panel, which offers a new throw again.
  table.gameStatus = 0;
  DynamicDataCenter::ReceiveData(EmDataType::ShakeData);
  // The shake is refused and its box confirmed. The award button can pay out afterwards only if
  // the refusal has brought the server's throw to this screen.
  Touch(*this,
        "seconds 1\nclick Club/ShakeDicePanel/OnBtnShakeClicked\nseconds 1\nclick Global/UILogPanel/OKBtn\nseconds 1\n"
        "click Club/ShakeDicePanel/OnBtnGetAwardClicked\nseconds 1");
  EXPECT_EQ(table.gameStatus, 0);
  // The status was set to 0 by hand above, so 0 alone would prove little; the score shows that the
  // throw was really paid out.
  EXPECT_GT(RoleDataCenter::Resources().goldPetScore, 0);
}

// Sent away in the city, he follows a call in the chat before he has looked for his club.
TEST_F(ClubGames, TheDiceOfTheOldClubAreGoneInTheNext) {
  constexpr int32_t other = 2;
  auto& dice = *ClubShakeDiceDataCenter::dice;
  // Fetches how things stand in club 1, so that there is something which has to be gone after the
  // change of clubs.
  ClubCGMessage::CG_Get_Contribute_State(1, true);
  Run(0.5);
  // The first pass leads from club 1 into club 2. The second leaves club 2 and enters it again,
  // where equal ids could hide from the client that he was away.
  for (int32_t next : {other, other}) {  // into another one, and back into his own
    ClubDiceCGMessage::CG_Club_Enter_Dice(true);
    ClubDiceCGMessage::CG_Club_Start_Dice(true);
    Run(0.5);
    ASSERT_EQ(dice.shakeDiceData->gameStatus, 1);
    // All of this happens on the server: the club's joining condition is emptied so that he gets
    // in at once, his throw is sent to him, and his membership ends. The client still holds
    // gameStatus 1 until the next join.
    servers.As(player, [] {
      ClubById(other)->joining = {};
      SendThrow(Me());
      Me().Get<RoleInfoBean>().clubId = 0;
    });
    ClubCGMessage::CG_Join_Club(next, true);
    Run(1);
    ASSERT_EQ(RoleDataCenter::Info().clubId, next);
    EXPECT_EQ(ClubDataCenter::contributions->scoreLv, 0) << "nothing of the former club is left";
    EXPECT_EQ(ClubRedPacketDataCenter::redPackets->clubGiftInfoList.size(), 3);
    OpenPanel(UIPanelDefine::ShakeDicePanel);
    Run(1);
    EXPECT_EQ(dice.shakeDiceData->gameStatus, 0) << "that throw was paid by mail";
  }
}

// There the leader has to decide first, and he hears of the packets before he looks for his club.
TEST_F(ClubGames, RedPacketsOfANewClubAreThereWhenItsLeaderLetsThePlayerIn) {
  constexpr int32_t asks = 2;
  // The fixture has made him a member of club 1, which would stand in the way of an application
  // elsewhere.
  servers.As(player, [] { Me().Get<RoleInfoBean>().clubId = 0; });
  ClubCGMessage::CG_Join_Club(asks, true);
  Run(0.5);
  // The client believed in club 1 until now, so 0 shows both that it has heard of the loss and
  // that the application alone doesn't make him a member.
  ASSERT_EQ(RoleDataCenter::Info().clubId, 0);
  // Stands for the leader's consent. The client isn't told, and finds out with CG_Get_Club_Id.
  servers.As(player, [] { Me().Get<RoleInfoBean>().clubId = asks; });
  ClubCGMessage::CG_Get_Club_Id(true);
  Run(1);
  ASSERT_EQ(ClubDataCenter::club->clubInfo->id, asks);
  EXPECT_EQ(ClubRedPacketDataCenter::redPackets->clubGiftInfoList.size(), 3);
}

TEST_F(ClubGames, APacketIsSharedOutWhole) {
  auto& packets = *ClubRedPacketDataCenter::redPackets;
  ASSERT_EQ(packets.clubGiftInfoList.size(), 3);
  // The first diamond row of the table gives both the price of the packet and the feeType that
  // picking it up needs.
  auto row = StaticDataCenter::GetClubFeeTemplateVOByType(ClubRedPacketDataCenter::REDPACKET_ROLE_DIAMOND)[0];
  auto before = Diamonds();
  ClubRedPacketDataCenter::Send(row);
  Run(0.5);
  EXPECT_EQ(Diamonds(), before - row->costNum);
  ASSERT_EQ(packets.sendTimes, 1);
  // The list holds pointers, and the projection reads the name through them. The player's own
  // packet is the one that bears his name.
  auto mine = std::ranges::find(packets.roleGiftInfoList, RoleDataCenter::Info().name, &RoleGiftInfoBean::giftRoleName);
  ASSERT_NE(mine, packets.roleGiftInfoList.end());
  ASSERT_TRUE(ClubRedPacketDataCenter::CanBePicked(**mine));
  // A copy, because the answer to the pick may change the list that the iterator points into.
  auto key = (*mine)->giftKey;
  ClubGiftCGMessage::CG_GetClubGift(key, row->feeType, true);
  Run(0.5);
  // Fatal, since back() on an empty list is undefined.
  ASSERT_FALSE(packets.myGiftInfoList.empty());
  // The sender may take a share of his own packet. With 2000 diamonds, a cost of 100 and a share
  // of 12 he would have 1900 after sending and 1912 now.
  EXPECT_EQ(Diamonds(), before - row->costNum + packets.myGiftInfoList.back().itemCount);
  ClubGiftCGMessage::CG_GetClubGift(key, row->feeType, true);
  Run(0.5);
  EXPECT_EQ(packets.getTimes, 1) << "one share each";
}

TEST_F(ClubGames, TheRedPacketRankingListsEachSender) {
  auto& gifts = ClubRedPacketDataCenter::redPackets->roleGiftInfoList;
  // Which day a member sends a packet isn't fixed, so days go by until one is there, but nine at
  // most, so that the test ends in any case.
  for (int days = 0; days < 9 && gifts.empty(); ++days) Run(86400, 3600);
  // A set, since a member who has sent several packets still has a single row in the ranking.
  std::set<std::string> senders;
  for (auto& gift : gifts) senders.insert(gift->giftRoleName);
  ASSERT_FALSE(senders.empty());
  ClubGiftCGMessage::CG_Show_RoleSendGiftRank(ClubGiftCGMessage::Senders, true);
  Run(1);
  auto* panel = manager->TryGetPanel(UIPanelDefine::ClubRPSendTotalRankPanel);
  ASSERT_TRUE(panel);
  // ssize gives a signed number, as Count is compared with it.
  EXPECT_EQ(panel->Owner().Descendant("grid")->GetBelow<UISuperGrid>()->Count(), std::ssize(senders));
}

TEST_F(ClubGames, MembersOpenTheClubsPacketsToo) {
  auto& gifts = ClubRedPacketDataCenter::redPackets->clubGiftInfoList;
  // Asks anew at each call, because useNum changes while the days go by.
  auto isOpened = [&] { return std::ranges::any_of(gifts, [](auto& gift) { return gift->useNum > 0; }); };
  for (int days = 0; days < 9 && !isOpened(); ++days) Run(86400, 3600);
  EXPECT_TRUE(isOpened());
  // The third packet stays untouched through the same days in which another was opened, so time
  // alone doesn't open it.
  EXPECT_EQ(gifts.at(2)->useNum, 0) << "the club is too small for it";
}

TEST_F(ClubGames, MembersGiveWhatIsAskedFor) {
  constexpr int chip = 1004000;
  // Read before the request: the template tells how many fragments one request asks for, and the
  // server how many he has already.
  int wanted = HeroFragmentTemplateVODataCenter::GetTemplateVO(chip)->Donation, owned = Owned(chip);
  ClubDonationCGMessage::CG_Request_Donate(chip, "Please!", true);
  Run(0.5);
  Run(300, 10);
  // The first look brings the fragments and the panel that names the givers. The second look,
  // after closing it, must not bring them again, or the count would be owned + 2 * wanted.
  ClubDonationCGMessage::CG_Show_DonateData(true);
  Run(1);
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::ClubDonationReceivedDebrisPanel));
  manager->ClosePanel(UIPanelDefine::ClubDonationReceivedDebrisPanel);
  ClubDonationCGMessage::CG_Show_DonateData(true);
  Run(1);
  servers.As(player, [&] { EXPECT_EQ(FragmentCount(chip), owned + wanted) << "once"; });
  // Enough time for a further request to be accepted after the first.
  Run(5 * 3600, 600);
  ClubDonationCGMessage::CG_Request_Donate(chip, "Once more!", true);
  Run(0.5);
  auto* panel = Open<UIPanelCtrlBase>(UIPanelDefine::ClubDonationPanel);
  Run(1);
  auto* grid = panel->Owner().Descendant("requestGrid")->GetBelow<UISuperGrid>();
  // The grid also shows what other members ask for, so each row is compared with the player's own
  // key.
  bool isAsked = false;
  for (int i = 0; i < grid->Count(); ++i)
    isAsked |= grid->GetBaseData<DonateRequestInfo>(i).requestUid == RoleDataCenter::Info().roleKey;
  EXPECT_TRUE(isAsked) << "though he never closed what told him who had given";
}

// Where too few are left to bring all that he wants.
TEST_F(ClubGames, ANewRequestForDonationsFirstBringsWhatWasGivenForTheLast) {
  // Two different fragments, so that the new request in the grid can't be mistaken for the old
  // one.
  constexpr int chip = 1004000, next = 1002000;
  int owned = Owned(chip);
  IsGivenTwo(chip);
  // Takes the server's own players out of their clubs. Nobody is left to give a third fragment or
  // to ask for something himself, which is why the grid must hold exactly one row below.
  servers.As(player, [] {
    for (auto& [id, one] : Players())
      if (LivesHere(one)) one.Get<RoleInfoBean>().clubId = 0;
  });
  Run(5 * 3600, 600);
  ClubDonationCGMessage::CG_Request_Donate(next, "And now these!", true);
  Run(1);
  // The old request was never filled, so the two gifts must have come along with the new request.
  EXPECT_EQ(Owned(chip), owned + 2);
  auto* panel = Open<UIPanelCtrlBase>(UIPanelDefine::ClubDonationPanel);
  Run(1);
  auto* grid = panel->Owner().Descendant("requestGrid")->GetBelow<UISuperGrid>();
  ASSERT_EQ(grid->Count(), 1);
  EXPECT_EQ(grid->GetBaseData<DonateRequestInfo>(0).chipId, next);
}
TEST_F(ClubGames, DonatedChipsStayWithAMemberWhoLeaves) {
  constexpr int chip = 1004000;
  // Read before anything is asked for, so that after leaving the gain must be exactly the two
  // gifts.
  int owned = Owned(chip);
  IsGivenTwo(chip);
  ClubCGMessage::CG_Quit_Club(1, true);
  Run(0.5);
  EXPECT_EQ(Owned(chip), owned + 2);
}

TEST_F(ClubGames, ADonorIsThankedAndGivesOneFragmentToEachRequest) {
  ClubDonationCGMessage::CG_Show_DonateData(true);
  Run(0.5);
  auto* panel = Open<UIPanelCtrlBase>(UIPanelDefine::ClubDonationPanel);
  Run(1);
  auto* grid = panel->Owner().Descendant("requestGrid")->GetBelow<UISuperGrid>();
  ASSERT_GT(grid->Count(), 0);
  // A copy, which keeps chipNum as it was before the gift. It is what the donor himself owns of
  // this fragment, as the server's count confirms below.
  auto request = grid->GetBaseData<DonateRequestInfo>(0);
  // Without a fragment of his own he could give nothing, and the comparison with chipNum - 1 would
  // mean nothing.
  ASSERT_GT(request.chipNum, 0);
  ClubDonationCGMessage::CG_Answer_Donate(request.requestUid, true);
  Run(0.5);
  servers.As(player, [&] { EXPECT_EQ(FragmentCount(request.chipId), request.chipNum - 1); });
  // The same request again is refused: he keeps chipNum - 1 and doesn't fall to chipNum - 2.
  ClubDonationCGMessage::CG_Answer_Donate(request.requestUid, true);
  Run(0.5);
  servers.As(player, [&] { EXPECT_EQ(FragmentCount(request.chipId), request.chipNum - 1) << "one to each"; });

  Run(300, 10);
  ClubDonationCGMessage::CG_Show_DonateData(true);
  Run(1);
  auto* thanks = manager->TryGetPanel(UIPanelDefine::ClubDonationThanksPanel);
  // The manager may know a panel that isn't shown, so finding it isn't enough.
  ASSERT_TRUE(thanks && thanks->isUIActive());
  thanks->CloseClick();
  Run(1);
  ClubDonationCGMessage::CG_Show_DonateData(true);
  Run(1);
  EXPECT_FALSE(manager->IsPanelOpen(UIPanelDefine::ClubDonationThanksPanel)) << "once";
}

TEST_F(ClubGames, TheScoreOpensBoxes) {
  auto& club = *ClubDataCenter::club;
  ClubCGMessage::CG_Get_Contribute_State(1, true);
  Run(0.5);
  // Nobody opens this panel here; the answer to CG_Get_Contribute_State has brought it.
  auto* panel = manager->TryGetPanel(UIPanelDefine::ClubContributePanel);
  ASSERT_TRUE(panel);
  // Reads the slider at each call, since it has to move while the panel stays open.
  auto bar = [&] { return panel->Owner().Descendant("scoreSlider")->Get<ProgressBar>()->value; };
  int score = club.clubInfo->score, exp = club.clubInfo->clubExp, purse = club.myInfo->curContribute;
  float before = bar();
  EXPECT_TRUE(AsksForAGift());
  // Row 2 describes the contribution that is sent with 2 as its first argument, and so tells what
  // each sum has to grow by.
  auto offer = OfferTemplateVODataCenter::GetTemplateVO(2);
  ClubContributionCGMessage::CG_Contribution(2, 1, true);
  Run(0.5);
  EXPECT_EQ(club.clubInfo->score, score + offer->score);
  EXPECT_EQ(club.clubInfo->clubExp, exp + offer->clubExp);
  EXPECT_EQ(club.myInfo->curContribute, purse + offer->reward.count) << "no more than he is told";
  EXPECT_GT(bar(), before);
  EXPECT_FALSE(AsksForAGift());
  // The second one on the same day is refused: the score stays at score + offer->score and isn't
  // raised twice.
  ClubContributionCGMessage::CG_Contribution(2, 1, true);
  Run(0.5);
  EXPECT_EQ(club.clubInfo->score, score + offer->score) << "each once a day";
  ClubContributionCGMessage::CG_Get_Score_Reward(1, 1, true);
  Run(0.5);
  EXPECT_EQ(ClubDataCenter::contributions->rewardScoreIdList, std::vector{1});
  // The fourth box needs more than one contribution brings, so the list keeps the single entry
  // from before.
  ClubContributionCGMessage::CG_Get_Score_Reward(4, 1, true);
  Run(0.5);
  EXPECT_EQ(ClubDataCenter::contributions->rewardScoreIdList.size(), 1) << "the score isn't there yet";
}

// A link leads there before the server has said how things stand.
TEST_F(ClubGames, NoBoxLooksTakenBeforeItIs) {
  auto* panel = OpenPanel(UIPanelDefine::ClubContributePanel);
  auto boxes = panel->Owner().AllBelow<UIDailyTaskBox>();
  // The mark of a box that has been taken, as opposed to whether the box itself is shown.
  auto taken = [&] { return std::ranges::count_if(boxes, [](auto* box) { return box->awardedObj->Active(); }); };
  auto shown = [&] { return std::ranges::count_if(boxes, [](auto* box) { return box->Owner().Active(); }); };
  // Must stand before Run: at this point no answer has come in yet, and the boxes show what the
  // panel assumes by itself.
  EXPECT_EQ(taken(), 0);
  Run(1);
  EXPECT_EQ(taken(), 0);
  EXPECT_EQ(shown(), 4);
}

TEST_F(ClubGames, BoxesThatNobodyOpenedAreSentAfterTheMembers) {
  // Set on the server, so that the score is enough for the first two boxes without any
  // contribution.
  servers.As(player, [] { ClubOf(Me())->score = 100; });
  ClubContributionCGMessage::CG_Get_Score_Reward(1, 1, true);
  Run(0.5);
  Playing::Run(24 * 3600, 600);
  EmailCGMessage::CG_Get_EmailList(true);
  Run(0.5);
  // A copy of the list, so the iterator found in it stays valid whatever mail comes in.
  auto box = MailDataCenter::mails->mailList.value();
  auto mail = std::ranges::find(box, "Club_Building_Contribution", [](auto& one) { return one->title; });
  ASSERT_NE(mail, box.end());
  auto second = ClubScoreTemplateVODataCenter::GetTemplateVO(2);
  // Box 1 was taken by hand. If the mail brought it once more, its reward would stand first here
  // instead of that of box 2.
  EXPECT_EQ((*mail)->rewardDataList.at(0).rewardCount, second->rewards[0].count) << "the first was opened";
}

// He can become a VIP from these screens, by the purse above them or where he is told how to get diamonds.
TEST_F(ClubGames, VipContributionsAndPacketsUnlockOnOpenScreens) {
  // Each row names a panel, the label that speaks of the lock there, and what the panel is opened
  // with.
  struct {
    const char *panel, *lockedFrom;
    Args args;
  } screens[]{{UIPanelDefine::ClubContributePanel, "heightVipTipLab", {}},
              {UIPanelDefine::ClubRedPacketSendChoosePanel, "lblOpenLevel", Args::Of(ItemKinds::Silver)}};
  for (auto& [id, lockedFrom, args] : screens) {
    // Changes the level on the server and then loads the role, because the client wouldn't hear of
    // it otherwise.
    auto becomes = [&](int vipLevel) {
      servers.As(player, [=] { Me().Get<RoleInfoBean>().vipLv = vipLevel; });
      RoleCGMessage::CG_Loading_Role(true);
      Run(0.5);
    };
    becomes(0);
    auto* panel = OpenPanel(id, args);
    // A label counts if it bears the name, is active and has a text, so a panel may lift the lock
    // by hiding the label or by emptying it.
    auto locked = [&] {
      return std::ranges::count_if(panel->Owner().AllBelow<Label>(), [&](auto* label) {
        return label->Owner().name == lockedFrom && label->Owner().Active() && !label->text.empty();
      });
    };
    Run(0.5);
    EXPECT_GT(locked(), 0) << id;
    // The panel stays open from the first count to the second, so it has to follow the role's news
    // by itself.
    becomes(5);
    EXPECT_EQ(locked(), 0) << id;
  }
}

TEST_F(ClubGames, ANewDayBringsNewThrowsAndPackets) {
  auto& dice = *ClubShakeDiceDataCenter::dice;
  auto& packets = *ClubRedPacketDataCenter::redPackets;
  // Opening the panel makes the client ask for the dice. It is closed again so that the next look
  // asks anew.
  auto look = [&] {
    OpenPanel(UIPanelDefine::ShakeDicePanel);
    Run(1);
    manager->ClosePanel(UIPanelDefine::ShakeDicePanel);
  };
  look();
  int throws = dice.shakeDiceData->gameTimes;
  ClubDiceCGMessage::CG_Club_Start_Dice(true);
  ClubGiftCGMessage::CG_GetClubGift(packets.clubGiftInfoList.at(0)->giftKey, ClubRedPacketDataCenter::REDPACKET_SYSTEM_COIN,
                                    true);
  Run(1);
  look();
  EXPECT_EQ(dice.shakeDiceData->gameTimes, throws - 1);
  EXPECT_EQ(packets.getTimes, 1);
  // Puts out the dot, so that its return tells of the new day.
  ClubContributionCGMessage::CG_Contribution(1, 1, true);
  Run(1);
  EXPECT_FALSE(AsksForAGift());
  Playing::Run(24 * 3600, 600);
  Run(1);
  // Checked before the next look, so the packets must have been renewed without any panel being
  // opened.
  EXPECT_EQ(packets.getTimes, 0) << "though the player has stayed";
  EXPECT_EQ(packets.clubGiftInfoList.at(0)->isGet, 0);
  EXPECT_TRUE(AsksForAGift());
  look();
  // The turns are back at throws and not at throws - 1, while the unpaid throw survives the change
  // of day.
  EXPECT_EQ(dice.shakeDiceData->gameTimes, throws);
  EXPECT_EQ(dice.shakeDiceData->gameStatus, 1) << "yesterday's throw is still to be paid";
}

TEST_F(ClubGames, OnlyMembersSeeTheClubsShops) {
  // Opens the shop afresh for each count, since its tabs depend on membership, and counts them
  // before the panel closes.
  auto shops = [&] {
    auto* panel = Open<UIPanelCtrlBase>(UIPanelDefine::CombineShopPanel);
    auto count = panel->Owner().Descendant("rightTabCtrl")->GetBelow<UITabCtrl>()->cellList.size();
    Run(1);
    panel->CloseClick();
    Run(1);
    return count;
  };
  auto before = shops();
  ClubCGMessage::CG_Quit_Club(1, true);
  Run(0.5);
  ASSERT_EQ(RoleDataCenter::Info().clubId, 0);
  EXPECT_EQ(shops(), before - 2) << "the club's own, and that of its dice";
}

// Each asks once: a second answer would refuse what is done, or take another payment for what nobody has seen yet.
TEST_F(ClubGames, ASecondQuickTapSendsNoOtherRequest) {
  // Level 5 unlocks what VIPs alone may use, so no lock keeps a button in the table below from
  // being tapped.
  servers.As(player, [] { Me().Get<RoleInfoBean>().vipLv = 5; });
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  Instead waits(SystemGCHandler::waitForNewHeroes, [](auto&) { return true; });  // no news of rewards lies over the buttons
  // Declared before the replacement that writes into it: locals go in reverse order, so the map
  // outlives the lambda.
  std::map<int, int> asked;
  Instead answered(NetService::screens::answered, [&](const MsgWriter& request, int64_t) { ++asked[request.messageID]; });
  using Dice = ClubDiceCGMessage;
  // A button is found by the name of what it calls, and request is the message that two quick taps
  // may send once. The order of the dice rows matters: the shake makes the throw that the next two
  // change and the last one pays out.
  struct {
    const char *panel, *button;
    int request;
    Args args;
  } taps[]{{UIPanelDefine::ClubContributePanel, "OnContributeBtnClick", ClubContributionCGMessage::CG_Contribution.id},
           {UIPanelDefine::ClubDonationPanel, "OnGiveClick", ClubDonationCGMessage::CG_Answer_Donate.id},
           {UIPanelDefine::ClubJobAwardMainUIPanel, "OnGetClubJobAward", ClubCGMessage::CG_Get_Job_Award.id},
           {UIPanelDefine::ClubRedPacketSendChoosePanel, "OnSendRedPackageBtnClicked", ClubGiftCGMessage::CG_SendClubGift.id,
            Args::Of(ItemKinds::Silver)},
           {UIPanelDefine::ClubRedPacket, "OnRedPacketClicked", ClubGiftCGMessage::CG_GetClubGift.id},
           {UIPanelDefine::ShakeDicePanel, "OnBtnShakeClicked", Dice::CG_Club_Start_Dice.id},
           {UIPanelDefine::ShakeDicePanel, "OnBtnFreeChangeAwardClicked", Dice::CG_Club_Change_Dice.id},
           {UIPanelDefine::ShakeDicePanel, "OnBtnDiamondChangeAwardClicked", Dice::CG_Club_Change_Dice.id},
           {UIPanelDefine::ShakeDicePanel, "OnBtnGetAwardClicked", Dice::CG_Club_Accounts_Dice.id}};
  for (auto& [panel, calls, request, args] : taps) {
    manager->ClearPanelWithoutMainCity();
    UIPanelManagerGlobal::instance->ClearPanel(false);
    // The button for diamonds isn't to be had while free changes are left, so they are used up
    // first. The loop ends because each answer lowers changeShakeTimes.
    if (std::string_view(calls) == "OnBtnDiamondChangeAwardClicked")
      while (ClubShakeDiceDataCenter::dice->shakeDiceData->changeShakeTimes > 0) {
        ClubDiceCGMessage::CG_Club_Change_Dice(1, true);
        Run(0.5);
      }
    auto& screen = OpenPanel(panel, args)->Owner();
    Run(3);
    auto buttons = screen.AllBelow<Button>();
    auto button = std::ranges::find_if(buttons, [&](auto* one) { return one->calls == calls && one->Owner().Active(); });
    ASSERT_NE(button, buttons.end()) << calls;
    // Cleared after the panel has opened and settled, so that what it asks for by itself isn't
    // counted as a tap.
    asked.clear();
    TapHastily(*this, (*button)->Owner());
    Run(1);
    EXPECT_EQ(asked[request], 1) << calls;
    // An open box would mean that a request was refused, as the second of two would be.
    EXPECT_FALSE(UIPanelManagerGlobal::instance->IsPanelOpen(UIPanelDefine::UILogPanel)) << calls;
  }
}

// With another device, say, while the screen stands open on this one.
TEST_F(ClubGames, ARefusalShowsWhatWasGivenOrTakenElsewhere) {
  manager->ClearPanelWithoutMainCity();
  UIPanelManagerGlobal::instance->ClearPanel(false);
  // Enough for the first box, so that it can be taken without the score being earned.
  servers.As(player, [] { ClubOf(Me())->score = 50; });
  auto& state = *ClubDataCenter::contributions;
  ClubCGMessage::CG_Get_Contribute_State(1, true);
  Run(1);
  // A copy, while state refers to the live data. It is the picture of the club before anything was
  // given or taken.
  auto ofBefore = state;
  ClubContributionCGMessage::CG_Contribution(1, 1, true);
  ClubContributionCGMessage::CG_Get_Score_Reward(1, 1, true);
  ClubCGMessage::CG_Get_Job_Award(ClubDataCenter::JOB_DIZI, true);
  Run(1);
  for (auto* touch :
       {"click Club/Clubcontribution/contributeGrid/0/OnContributeBtnClick",
        "click Club/Clubcontribution/scoreBoxList0\nseconds 1\nclick City/DailyTaskBoxAwardPanel/OnBtnGetAwardClick"}) {
    // Puts the old picture back into the client, though the server has already done all three. The
    // buttons look free again, the touch is refused, and the refusal has to correct both lists.
    ClubDataCenter::GetContributState(ofBefore);
    UIPanelManagerGlobal::instance->ClearPanel(false);
    Touch(*this, Str("seconds 1\n", touch, "\nseconds 1\nclick Global/UILogPanel/OKBtn\nseconds 1"));
    EXPECT_EQ(state.contributeFinishIdList, std::vector{1});
    EXPECT_EQ(state.rewardScoreIdList, std::vector{1});
  }
  auto* award = OpenPanel(UIPanelDefine::ClubJobAwardMainUIPanel)->Owner().Descendant("getAwardBtn")->Get<Button>();
  Run(1);
  // An empty answer makes the panel believe that today's award is still waiting, although the
  // server has paid it.
  ClubJobAwardDataCenter::ReceiveClubShowJobAward({});
  Run(1);
  ASSERT_TRUE(award->interactable);
  Touch(*this, "click Club/ClubOfficeAwardPanel/getAwardBtn\nseconds 1\nclick Global/UILogPanel/OKBtn\nseconds 1");
  EXPECT_FALSE(award->interactable);
}
