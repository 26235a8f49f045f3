/*
 * Beast soul tests play the client against a game server in one process. A test changes the
 * player's record through `servers.As`, sends requests with the `CG_` calls or through a panel,
 * and lets time pass with `Run` so that answers arrive. Only then does it compare what
 * `GodBeastDataCenter` and the purse hold on the client. Where a record's field is written
 * directly, `CG_Loading_Role` has to follow, so that the client fetches the role anew.
 */
#include "gear/beast_souls/beast_soul_data_center.h"

#include "gear/beast_souls/ids.h"
#include "gear/ids.h"
#include "gear/pets/ids.h"
#include "hero/hero_data_center.h"
#include "player/ids.h"
#include "player/role_records.h"
#include "servers/game.h"
#include "tests/playing_screens.h"
#include "tests/touching.h"
#include "ui/ids.h"
#include "ui/purse.h"
#include "ui/super_grid.h"

using namespace GodBeastDataCenter;

namespace {
// Three souls of one id compound into one of the next, so three of `fang` give one `fangOfTwo`,
// and nine give one 103.
constexpr int fang = 101, fangOfTwo = 102, highestFang = 110;

struct BeastSoulsPlaying : PlayingScreens {
  UIPanelCtrlBase* OpenCompounding(int soul) {
    auto* panel = OpenPanel(UIPanelDefine::CompoundBeastSoulPanel);
    auto* grid = panel->Owner().GetBelow<UISuperGrid>();
    // Choosing goes through the cell's own click, as a player would do it. A soul that isn't in
    // the list clicks nothing, and the panel keeps its choice.
    for (int i = 0; i < grid->Count(); ++i)
      if (grid->GetBaseData<BeastSoulData>(i).tmpl->ID == soul) grid->Cells()[static_cast<size_t>(i)]->OnClick();
    return panel;
  }
  static int64_t Attack() { return HeroDataCenter::GetAllHero().at(0)->heroServerData->attack; }
};
}  // namespace

TEST_F(BeastSoulsPlaying, AnInstalledSoulStrengthensHeroesAndCanBeCompounded) {
  ASSERT_EQ(GetSoulCount(fang), 4);
  EXPECT_TRUE(IsThereHigherLvSoulToEquip(1));
  int64_t before = Attack();
  servers.As(player, [] { Give({ItemKinds::flag, highestFang, 1}); });
  FlagCGMessage::CG_Install_Flag(highestFang, 1, true);
  Run(0.5);
  EXPECT_GT(Attack(), before);
  FlagCGMessage::CG_Install_Flag(fang, 1, true);
  Run(0.5);
  EXPECT_TRUE(IsBeastSoulEquiped(fang));
  // Its kind is taken, and of the others the best is offered.
  for (auto& soul : SoulsFor(2)) EXPECT_NE(soul.tmpl->flagMold, 1);
  EXPECT_EQ(SoulsFor(2).front().tmpl->ID, 302);

  FlagCGMessage::CG_Compose_Flag(fang, true);  // one stays
  Run(0.5);
  // Four less the three used up; the one that stays is the installed one, which the next
  // compounding takes as well.
  EXPECT_EQ(GetSoulCount(fang), 1);
  EXPECT_TRUE(IsBeastSoulEquiped(fang));
  int diamonds = static_cast<int>(RoleDataCenter::GetMoneyNum(ItemKinds::Diamond));
  FlagCGMessage::CG_Compose_Flag(fang, true);  // the last one, and diamonds for two
  Run(0.5);
  EXPECT_EQ(GetSoulCount(fang), 0);
  EXPECT_EQ(GetSoulCount(fangOfTwo), 2);
  // The installed soul was itself used up, so its place has to pass to what it became.
  EXPECT_TRUE(IsBeastSoulEquiped(fangOfTwo));
  int price = FlagTemplateVODataCenter::GetTemplateVO(fang)->buyItemCount;
  EXPECT_EQ(RoleDataCenter::GetMoneyNum(ItemKinds::Diamond), diamonds - 2 * price);
}
TEST_F(BeastSoulsPlaying, VipsCompoundAllSoulsAtOnce) {
  servers.As(player, [] { Give({ItemKinds::flag, fang, 5}); });  // nine now
  FlagCGMessage::CG_Compose_All_Flag(true);
  Run(0.5);
  // Without the VIP level the request changes nothing, though nine would be enough for three
  // compoundings.
  EXPECT_EQ(GetSoulCount(fang), 9);
  auto* panel = OpenPanel(UIPanelDefine::CompoundBeastSoulPanel);
  auto* promise = panel->Owner().Descendant("compoundAllActiveTip")->Get<Label>();
  EXPECT_NE(promise->text, "");
  servers.As(player, [] { Me().Get<RoleInfoBean>().vipLv = 3; });
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  EXPECT_EQ(promise->text, "") << "it is kept";
  panel->Call("OnCompoundAllConfirmDlgOkClicked");
  Run(0.5);
  EXPECT_EQ(GetSoulCount(fang), 0);
  // The results are compounded further: nine of 101 make three of 102, and those make one 103.
  EXPECT_EQ(GetSoulCount(103), 1);
  EXPECT_EQ(GetSoulCount(302), 2);
  EXPECT_TRUE(UIPanelManagerGlobal::instance->IsPanelOpen(UIPanelDefine::CommonRewardPanel));
}
TEST_F(BeastSoulsPlaying, DiamondsAreAskedForWhatIsMissing) {
  int price = 2 * FlagTemplateVODataCenter::GetTemplateVO(302)->buyItemCount;  // there is one
  // Sets the purse to an exact sum, taps the buy button for 302 and returns the diamonds left.
  auto buy = [&](int diamonds) {
    servers.As(player, [=] { Me().Get<RoleResBean>().diamond = diamonds; });
    RoleCGMessage::CG_Loading_Role(true);
    Run(0.5);
    OpenCompounding(302);
    Touch(*this, "click City/CompoundBeastSoulPanel/buyBtn\nseconds 2");
    return RoleDataCenter::GetMoneyNum(ItemKinds::Diamond);
  };
  // One diamond short, nothing may be bought or spent, not even one of the two missing souls.
  EXPECT_EQ(buy(price - 1), price - 1);
  EXPECT_EQ(GetSoulCount(303), 0);
  manager->ClosePanel(UIPanelDefine::MaterialOriginPanel);
  EXPECT_EQ(buy(price), 0);
  EXPECT_EQ(GetSoulCount(303), 1);
}
// The news of what is left may come after the answer.
TEST_F(BeastSoulsPlaying, ASecondQuickTapDoesntPayForMissingSouls) {
  servers.As(player, [] { Me().Get<RoleResBean>().diamond = 10'000; });
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  auto* panel = OpenCompounding(fang);
  for (int taps = 2; taps > 0; --taps) {
    panel->Call("OnCompoundBtnClicked");
    Playing::Run(0.5);  // no screen hears any news
  }
  Run(2);
  // The first tap uses three of four. A second one getting through would use the last and pay
  // diamonds for two.
  EXPECT_EQ(GetSoulCount(fang), 1);
  EXPECT_EQ(RoleDataCenter::GetMoneyNum(ItemKinds::Diamond), 10'000);
}
// What was refused mustn't lead the next tap to another beast soul, which it would use up.
TEST_F(BeastSoulsPlaying, TheChoiceStaysAfterARefusal) {
  servers.As(player, [] {
    Me().Get<RoleInfoBean>().vipLv = 3;
    Give({ItemKinds::flag, fangOfTwo, 1});
    Give({ItemKinds::flag, 302, 10});
  });
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  auto* panel = OpenCompounding(302);
  auto chosen = [&] { return panel->Owner().Descendant("compondStuffArray0")->Get<UIIconCtrl>()->itemId; };
  for (auto* refused : {"OnCompoundAllConfirmDlgOkClicked", "OnCompoundBtnClicked"}) {
    // Just the request sent by this call is refused; the list drawn anew afterwards is answered as
    // usual.
    servers.Refuse(1);
    panel->Call(refused);
    Run(0.5);
    servers.Refuse(0);
    UIPanelManagerGlobal::instance->ClosePanel(UIPanelDefine::UILogPanel);
    FlagCGMessage::CG_Get_PetList(true);  // which tells of the pet, and has the list drawn anew
    Run(0.5);
    EXPECT_EQ(chosen(), 302) << refused;
  }
  panel->Call("OnCompoundBtnClicked");
  Run(2);
  manager->ClosePanel(UIPanelDefine::BeastSoulDetailPanel);
  EXPECT_EQ(chosen(), 302);
  panel->Call("OnCompoundBtnClicked");
  Run(2);
  // Eleven less two compoundings of three; the refused ones cost nothing, and no other soul was
  // touched.
  EXPECT_EQ(GetSoulCount(302), 5);
  EXPECT_EQ(GetSoulCount(fang), 4);
}
TEST_F(BeastSoulsPlaying, ThePetPanelAsksTheServerForThePetsBeastSouls) {
  OpenPanel(UIPanelDefine::PetPanel);
  Run(0.5);
  // The test asks for no pet list itself, so this relies on the panel having done it.
  EXPECT_TRUE(isCurBeastActive());
  FlagCGMessage::CG_Install_Flag(fang, 1, true);
  Run(0.5);
  EXPECT_TRUE(IsBeastSoulEquiped(fang));
}
