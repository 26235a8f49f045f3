#include "hero/bag/bag_panel.h"

#include "engine/assets/assets.h"
#include "hero/bag/count_panels.h"
#include "player/material_origin_panel.h"
#include "player/role_data_center.h"
#include "player/role_messages.h"
#include "servers/game.h"
#include "tests/playing.h"

namespace {
struct BagScreens : Playing {
  void SetUp() override {
    Table::LoadAll("sample/tables");
    Session::Leave();
    Playing::SetUp();
    Assets::Mount("sample/templates", "PanelPrefab");
    screens = SceneObject::Create("Ui")->Add<UIPanelManagerLocal>();
    RoleCGMessage::CG_Loading_Role(true);
    Run(1);
  }
  void TearDown() override {
    Scene::Clear();
    Assets::Unmount("sample/templates");
    Playing::TearDown();
  }
  void Run(double seconds) {  // with the news that the start-up hands out each frame
    for (; seconds > 0.01; seconds -= 0.05) Playing::Run(0.05, 0.05), DynamicDataCenter::Update();
  }
  template <class T>
  T* Open(const char* id, const Args& args = {}) {
    screens->OpenPanel(id, args);
    Run(0.5);
    return screens->TryGetPanelCtrl<T>(id);
  }
  UIPanelManagerLocal* screens;
};
}  // namespace

TEST_F(BagScreens, SeveralGiftsAreOpenedAtOnce) {
  auto gold = RoleDataCenter::Resources().gold;
  auto* bag = Open<UIBagPanel>(UIPanelDefine::BagPanel);
  auto count = bag->bagItemGrid->Count();
  EXPECT_FALSE(bag->leftDetailTab->Owner().Active());
  bag->bagItemGrid->GetItemObjectByDataIndex(4)->Tell("OnClick");
  EXPECT_TRUE(bag->leftDetailTab->Owner().Active());
  bag->leftDetailTab->useButton->OnClick();

  auto* howMany = screens->TryGetPanelCtrl<UIBagBatchUse>(UIPanelDefine::BagBatchUse);
  ASSERT_TRUE(howMany && howMany->isUIActive());
  howMany->AddCount(-10);
  EXPECT_EQ(howMany->numberInput->value, "1");
  howMany->AddCount(10);
  EXPECT_EQ(howMany->numberInput->value, "3") << "all that there are";
  howMany->OnConfirmClick();
  Run(1);
  EXPECT_FALSE(howMany->isUIActive());
  EXPECT_EQ(RoleDataCenter::Resources().gold, gold + 15000);
  EXPECT_EQ(bag->bagItemGrid->Count(), count - 1);
}

TEST_F(BagScreens, OneThingOfAGiftIsKept) {
  auto* bag = Open<UIBagPanel>(UIPanelDefine::BagPanel);
  bag->bagItemGrid->GetItemObjectByDataIndex(5)->Tell("OnClick");
  bag->leftDetailTab->useButton->OnClick();
  auto* choice = screens->TryGetPanel(UIPanelDefine::GiftpackageChoose);
  ASSERT_TRUE(choice && choice->isUIActive());
  choice->Call("OnClickSureBtn");
  Run(1);
  EXPECT_TRUE(choice->isUIActive()) << "nothing has been chosen";
  for (int index : {0, 1}) choice->Owner().GetBelow<UISuperGrid>()->GetItemObjectByDataIndex(index)->Tell("OnClick");
  choice->Call("OnClickSureBtn");
  Run(1);
  EXPECT_FALSE(choice->isUIActive());
  EXPECT_EQ(BagDataCenter::GetItemNumByID(50001), 20);
  EXPECT_EQ(BagDataCenter::GetItemNumByID(50002), 12);
  EXPECT_EQ(BagDataCenter::GetItemNumByID(50012), 0);
}

TEST_F(BagScreens, TellsWhereToGetThings) {
  auto* origin = Open<MaterialOriginPanel>(UIPanelDefine::MaterialOriginPanel, Args::Of(50001, ItemKinds::NormalItem));
  ASSERT_EQ(origin->ways->Count(), 2);
  auto way = [&](int index) { return origin->ways->GetItemObjectByDataIndex(index)->Get<MaterialOriginListItem>(); };
  EXPECT_TRUE(way(0)->goToBtn->Owner().Active());
  EXPECT_FALSE(way(1)->goToBtn->Owner().Active()) << "a wave that the player hasn't reached";
  EXPECT_FALSE(way(1)->openCondition->text.empty());
  way(0)->goToBtn->OnClick();
  EXPECT_TRUE(screens->IsPanelOpen(UIPanelDefine::UITotalShop));
  EXPECT_FALSE(origin->isUIActive());
}
