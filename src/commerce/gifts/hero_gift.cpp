#include "commerce/gifts/hero_gift.h"

#include "commerce/activity/activity_requests.h"
#include "commerce/gifts/ids.h"
#include "commerce/payment/charge_data_center.h"
#include "core/localization.h"
#include "core/text.h"
#include "net/data_bus.h"
#include "player/granted_rewards.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"
#include "ui/awards.h"
#include "ui/countdown.h"
#include "ui/help_panel.h"
#include "ui/ids.h"
#include "ui/panel.h"
#include "ui/reward_panel.h"

using NorvikLocalization::Get;

namespace {
struct HeroGiftState {
  GC_Show_Hero_Gift_Data_Msg heroGift;
  bool IsSoldOut() const { return heroGift.status == 1 || heroGift.buyNUm >= HeroGift::mostPurchases; }
  bool CanTakeLargeBox() const { return heroGift.buyNUm >= HeroGift::mostPurchases && heroGift.boxStatus == 0; }
};
PerPlayer<HeroGiftState> gift;
}  // namespace

void HeroGiftDataCenter::ReceiveHeroGiftData(const GC_Show_Hero_Gift_Data_Msg& message) {
  gift->heroGift = message;
  DynamicDataCenter::ReceiveData(EmDataType::HeroGiftInfo);
}
// If the panel is open, it presents a drawn box. The large box is presented at once, but not over the cards of a grabbed
// ornament.
void HeroGiftDataCenter::ReceiveHeroGiftLargeAwardData(const Ptr<GC_Get_Hero_Gift_Award_Msg>& message) {
  constexpr int largeBox = 2;
  auto* scene = UIPanelManagerLocal::instance.Get();
  auto isOpen = [=](const char* panel) { return scene && scene->IsPanelOpen(panel); };
  if (message->type != largeBox && isOpen(UIPanelDefine::HeroGiftUIPanel))
    scene->TryGetPanel(UIPanelDefine::HeroGiftUIPanel)->Owner().Tell("OpenHeroGift", Store(message));
  else if (!isOpen(UIPanelDefine::UIOrnamentPickPanel))
    SystemGCHandler::ShowGranted(message->rewardList);
  ActivityCGMessage::CG_Show_Hero_Gift_Data();  // until this answer the box still looks full
}
MESSAGES(HeroGiftGCMessage);
void HeroGiftGCMessage::CollectObservers() {
  On(HeroGiftDataCenter::ReceiveHeroGiftData);
  On(HeroGiftDataCenter::ReceiveHeroGiftLargeAwardData);
}

// One of the boxes. A tap shows its possible contents.
class HeroGiftBoxCtrl : public Component {
 public:
  CHILD(SceneObject, selectGO);
  CHILD(SceneObject, openBox);
  CHILD(SceneObject, closeBox);
  CHILD(Label, giftLabel);
  SETTING(float, remainTime, 0.3f);  // seconds that the light stays
  void SetInfo(size_t place) {
    place_ = place;
    auto& boxes = gift->heroGift.list;
    bool isKnown = place < boxes.size();
    Owner().SetActive(isKnown || boxes.empty());  // closed boxes show until the server has sent their contents
    bool isOpen =
        isKnown && (boxes[place].id == gift->heroGift.modelId || (place == HeroGift::drawBoxes && gift->heroGift.boxStatus != 0));
    openBox->SetActive(isOpen);
    closeBox->SetActive(!isOpen);
    selectGO->SetActive(false);
    giftLabel->SetText(Name());
  }
  // Lights the box for a moment. On the drawn box the light stays, and the box opens.
  void SetSelect(bool isDrawn) { lighting_ = Light(isDrawn); }
  void HeroGiftClick() {
    auto& boxes = gift->heroGift.list;
    if (place_ < boxes.size()) OpenPanel(UIPanelDefine::HeroGiftBoxPanel, Rewards(boxes[place_].rewardList), Name());
  }

 private:
  std::string Name() const { return Get(Str("OperationHeroGift_Box_Name0", place_ + 1)); }
  Routine Light(bool isDrawn) {
    selectGO->SetActive(true);
    co_await Seconds(remainTime);
    selectGO->SetActive(isDrawn);
    if (!isDrawn) co_return;
    co_await Seconds(0.2f);
    openBox->SetActive(true);
    closeBox->SetActive(false);
    selectGO->SetActive(false);
  }
  Routine lighting_;
  size_t place_ = 0;
};
COMPONENT(HeroGiftBoxCtrl, Component, HeroGiftClick);

class HeroGiftUIPanel : public UIPanelCtrlBase {
 public:
  CHILD(UICountDownTimer, heroGiftcountDownTimer);
  CHILDREN(HeroGiftBoxCtrl, heroGiftBoxCtrlList, HeroGift::drawBoxes);
  CHILD(HeroGiftBoxCtrl, largeBox);
  CHILD(ProgressBar, uislider);
  CHILDREN(SceneObject, alreadybuyTag, HeroGift::mostPurchases);  // mark the purchases along the bar
  CHILDREN(SceneObject, waitbuyTag, HeroGift::mostPurchases);     // highlight the next purchase
  CHILD(Button, btnBuy);
  CHILD(Label, priceLabel);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    Follow(EmDataType::HeroGiftInfo, &HeroGiftUIPanel::RefreshUI);
    RefreshUI();
    AskUntilTold(*this, [] { return ActivityCGMessage::CG_Show_Hero_Gift_Data(true); });
  }
  void _OnClose() override {
    UIPanelCtrlBase::_OnClose();
    EndDrawing();
  }
  void HerfoGiftBagBuy() { ChargeDataCenter::ChooseWayToCharge(Product()); }
  void GetLargeGift() {
    if (gift->CanTakeLargeBox())
      ActivityCGMessage::CG_Get_Hero_Gift_Award(true).IfRefused([] { ActivityCGMessage::CG_Show_Hero_Gift_Data(true); });
    else
      largeBox->HeroGiftClick();
  }
  void OnHeroGiftHelpClick() { UIHelpPanel::Show(Get("HeroGift_Help_Info")); }
  void OpenHeroGift(Ptr<GC_Get_Hero_Gift_Award_Msg> award) {
    EndDrawing();  // the platform may report two purchases at once
    drawn_ = std::move(award);
    drawing_ = RandomHeroGiftBoxAnim(drawn_);
  }

 private:
  static Row<ChargeTemplateVO> Product() {
    return ChargeDataCenter::GetChargeTemplateVOByStatus(StaticDataCenter::GetConstVO()->commerce.heroSendGiftStatusId);
  }
  void RefreshUI() {
    ShowOffer();
    if (drawing_.Running()) return;
    auto& told = gift->heroGift;
    for (size_t i = 0; i < heroGiftBoxCtrlList.size(); ++i) heroGiftBoxCtrlList[i]->SetInfo(i);
    largeBox->SetInfo(HeroGift::drawBoxes);
    largeBox->selectGO->SetActive(gift->CanTakeLargeBox());
    uislider->value = std::max(0.f, static_cast<float>(told.buyNUm - 1) / (HeroGift::mostPurchases - 1));
    for (int i = 0; i < HeroGift::mostPurchases; ++i) {
      alreadybuyTag[static_cast<size_t>(i)]->SetActive(i < told.buyNUm);
      waitbuyTag[static_cast<size_t>(i)]->SetActive(i == told.buyNUm);
    }
  }
  void ShowOffer() {
    heroGiftcountDownTimer->StartCountDown(gift->heroGift.lastTime.Left());
    auto product = Product();
    btnBuy->SetInteractable(product && !gift->IsSoldOut());
    priceLabel->SetText(gift->IsSoldOut() ? Get("Shop_SoldOut") : product ? ChargeDataCenter::PriceOf(*product) : "");
  }
  // Ends the animation and shows the reward at once.
  void EndDrawing() {
    if (!drawing_.Running()) return;
    drawing_.Stop();
    ShowRewards(drawn_->rewardList);
  }
  // A light runs over the boxes and stops at the one that was drawn.
  Routine RandomHeroGiftBoxAnim(Ptr<GC_Get_Hero_Gift_Award_Msg> award) {
    // Waits until the other rewards of the purchase are closed, as they cover the boxes.
    co_await Until([this] { return UIPanelManagerBase::Topmost([](auto&) { return true; }) == this; });
    auto& list = gift->heroGift.list;
    auto drawn = static_cast<size_t>(std::ranges::find(list, award->id, &HeroGiftBean::id) - list.begin());
    bool isShown = drawn < heroGiftBoxCtrlList.size();  // false if there is no box at which the light could stop
    size_t steps = heroGiftBoxCtrlList.size() + drawn;
    for (size_t i = 0; isShown && i <= steps; ++i) {
      heroGiftBoxCtrlList[i % heroGiftBoxCtrlList.size()]->SetSelect(i == steps);
      co_await Seconds(0.3f);
    }
    ShowRewards(award->rewardList);
    ActivityCGMessage::CG_Show_Hero_Gift_Data(true);
  }
  Ptr<GC_Get_Hero_Gift_Award_Msg> drawn_;
  Routine drawing_;
};
COMPONENT(HeroGiftUIPanel, UIPanelCtrlBase, HerfoGiftBagBuy, GetLargeGift, OnHeroGiftHelpClick, OpenHeroGift);
PANEL(HeroGiftUIPanel, UIPanelDefine::HeroGiftUIPanel);

class HeroGiftAwardPanel : public UIPanelCtrlBase {
 public:
  CHILD(AwardGridCtrl, awardGrid);
  CHILD(Label, boxTitle);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    awardGrid->ShowAwards(args.Get<Rewards>(0));
    boxTitle->SetText(args.Get<std::string>(1));
  }
};
COMPONENT(HeroGiftAwardPanel, UIPanelCtrlBase);
PANEL(HeroGiftAwardPanel, UIPanelDefine::HeroGiftBoxPanel);
